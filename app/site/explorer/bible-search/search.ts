import { type Book, books } from '../../lib/bible/books';
import { createLoader } from '../../lib/bible/data-file';
import { versesWith } from '../../lib/bible/text-search';
import { searchedText, type VerseRow } from '../../lib/bible/verse-text';
import { queryBox, select } from '../frame/elements';
import type { ExplorerModes, QvKjvSearch } from '../frame/page-names';
import { resolveTypedRef } from '../study/references';
import { verses } from '../study/verses';
import { drawSearch, type KjvHit, RESULT_CAP, type Search } from './results';
import { parseTerms } from './terms';

const MIN_QUERY = 2;
/** How many books are fetched ahead while one is searched. */
const BOOKS_AHEAD = 10;

/** The latest search. An earlier one that is still scanning stops at its next book. */
let search: Search = { q: '', terms: [], hits: [] };

const draw = () => drawSearch(search);

function run(text = queryBox().value): void {
  const q = text.trim();
  const isQuery = q.length >= MIN_QUERY;
  search = { q: isQuery ? q : '', terms: parseTerms(q).pos, hits: [], ref: resolveTypedRef(q) ?? undefined };
  if (isQuery && !search.ref) scan(search);
  else draw();
}

async function scan(own: Search): Promise<void> {
  const terms = parseTerms(own.q);
  const scope = select('kjvScope').value.toUpperCase();
  const inScope = books.filter(({ test }) => scope === 'ALL' || test === scope);
  // A book that can't be had is passed over, and asked for once.
  const load = createLoader((id: string) => verses.load(id).catch(() => undefined));
  own.hasFailed = true;
  for (const [place, book] of inScope.entries()) {
    if (own.hits.length === RESULT_CAP) break;
    let rows = verses.loaded(book.id);
    if (!rows) {
      own.waitsFor = book.name;
      draw();
      // The first book is fetched alone: it brings the first rows, and of a common word all of them.
      for (const { id } of inScope.slice(place, place + 1 + Math.min(place, BOOKS_AHEAD))) load(id);
      rows = await load(book.id);
      if (search !== own) return;
    }
    if (!rows) continue;
    own.hasFailed = false;
    own.hits.push(...versesWith(terms, rows, RESULT_CAP - own.hits.length).map((row) => hitOf(book, row)));
  }
  own.waitsFor = undefined;
  draw();
}

function hitOf({ id, name }: Book, [c, v, tokens]: VerseRow): KjvHit {
  return { id, c, v, text: searchedText(tokens), ref: `${name} ${c}:${v}` };
}

export function createBibleSearch(modes: ExplorerModes): QvKjvSearch {
  select('kjvScope').addEventListener('change', () => run(search.q));
  // A verse may be bookmarked anywhere.
  modes.whenReady().then(() => window.ZanLibrary?.onChange(draw));
  return { version: 1, run, render: draw, clear: () => run('') };
}
