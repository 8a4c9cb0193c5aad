import { followMarks } from '../../highlights/core/follow-marks';
import { type Book, books } from '../../lib/bible/books';
import { createLoader } from '../../lib/bible/data-file';
import { loadMemoryAids, rememberedVerses } from '../../lib/bible/remembered';
import {
  markedWords,
  mayMeanOthers,
  readingsOf,
  type TextTerms,
  versesWith,
} from '../../lib/bible/text-search';
import { searchedText, type VerseRow } from '../../lib/bible/verse-text';
import { queryBox, select } from '../frame/elements';
import type { ExplorerModes, QvKjvSearch } from '../frame/page-names';
import { typedPassages } from '../study/references';
import { verses } from '../study/verses';
import { drawSearch, type KjvHit, RESULT_CAP, type Search } from './results';

const MIN_QUERY = 2;
/** How many books are fetched ahead while one is searched. */
const BOOKS_AHEAD = 10;

/** The latest search. An earlier one that is still scanning stops at its next book. */
let search: Search = { q: '', terms: [], hits: [], refs: [], isWhole: true };

const draw = () => drawSearch(search);

function run(text = queryBox().value): void {
  const q = text.trim();
  const isQuery = q.length >= MIN_QUERY;
  const isWhole = booksInScope().length === books.length;
  search = { q: isQuery ? q : '', terms: [], hits: [], refs: typedPassages(q), isWhole };
  if (isQuery && search.refs.length === 0) read(search);
  else draw();
}

/** Lists what has the words as they were typed. Where nothing has, a verse may be remembered nearly right. */
async function read(own: Search): Promise<void> {
  const isOpen = () => search === own && !own.hasFailed;
  for (const reading of readingsOf(own.q)) {
    own.hasFailed = true;
    await scan(own, reading);
    if (!isOpen() || own.hits.length > 0) break;
  }
  if (isOpen() && mayMeanOthers(own.q, own.hits.length)) {
    own.waitsFor = 'all verses';
    draw();
    const found = rememberedVerses(own.q, booksInScope(), verses.loaded, await loadMemoryAids());
    const others = found.map(({ book, row }) => hitOf(book, row));
    own.hits = [...own.hits, ...others.filter(({ ref }) => own.hits.every((hit) => hit.ref !== ref))];
    own.terms = [...own.terms, ...markedWords(own.q)];
  }
  if (search !== own) return;
  own.waitsFor = undefined;
  draw();
}

function booksInScope(): Book[] {
  const scope = select('kjvScope').value.toUpperCase();
  return books.filter(({ test }) => scope === 'ALL' || test === scope);
}

async function scan(own: Search, terms: TextTerms): Promise<void> {
  const inScope = booksInScope();
  // A book that can't be had is passed over, and asked for once.
  const load = createLoader((id: string) => verses.load(id).catch(() => undefined));
  own.terms = terms.pos;
  for (const [place, book] of inScope.entries()) {
    if (own.hits.length === RESULT_CAP) break;
    let rows = verses.loaded(book.id);
    if (!rows) {
      own.waitsFor = book.name;
      draw();
      // The first book is fetched alone: it brings the first rows, and of a common word all of them.
      const ahead = place === 0 ? 0 : BOOKS_AHEAD;
      for (const { id } of inScope.slice(place, place + 1 + ahead)) load(id);
      rows = await load(book.id);
      if (search !== own) return;
    }
    if (!rows) continue;
    own.hasFailed = false;
    const hits = versesWith(terms, rows, RESULT_CAP - own.hits.length).map((row) => hitOf(book, row));
    own.hits = [...own.hits, ...hits];
  }
}

function hitOf({ id, name }: Book, [c, v, tokens]: VerseRow): KjvHit {
  return { id, c, v, text: searchedText(tokens), ref: `${name} ${c}:${v}` };
}

export function createBibleSearch(modes: ExplorerModes): QvKjvSearch {
  select('kjvScope').addEventListener('change', () => run(search.q));
  // A verse may be bookmarked anywhere.
  modes.whenReady().then(() => followMarks(draw));
  return { version: 1, run, render: draw, clear: () => run('') };
}
