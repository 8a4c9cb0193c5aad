import { type Book, books } from '../../lib/bible/books';
import { createLoader } from '../../lib/bible/data-file';
import { readingsOf, type TextTerms, versesWith } from '../../lib/bible/text-search';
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
let search: Search = { q: '', terms: [], hits: [], refs: [] };

const draw = () => drawSearch(search);

function run(text = queryBox().value): void {
  const q = text.trim();
  const isQuery = q.length >= MIN_QUERY;
  search = { q: isQuery ? q : '', terms: [], hits: [], refs: typedPassages(q) };
  if (isQuery && search.refs.length === 0) read(search);
  else draw();
}

/** Lists what has the words as they were typed, then what has them all. Where nothing has, the next readings are tried. */
async function read(own: Search): Promise<void> {
  const [asTyped, ...others] = readingsOf(own.q);
  own.hasFailed = true;
  if (asTyped) await scan(own, [asTyped, ...others.splice(0, 1)]);
  for (const reading of others) {
    if (search !== own || own.hits.length > 0 || own.hasFailed) break;
    await scan(own, [reading]);
  }
  if (search !== own) return;
  own.waitsFor = undefined;
  draw();
}

/** Goes through the books for several readings at once. The hits of the first one stand first. */
async function scan(own: Search, readings: TextTerms[]): Promise<void> {
  const scope = select('kjvScope').value.toUpperCase();
  const inScope = books.filter(({ test }) => scope === 'ALL' || test === scope);
  // A book that can't be had is passed over, and asked for once.
  const load = createLoader((id: string) => verses.load(id).catch(() => undefined));
  const found = readings.map((): KjvHit[] => []);
  own.terms = readings.flatMap(({ pos }) => pos);
  for (const [place, book] of inScope.entries()) {
    if (found[0]?.length === RESULT_CAP) break;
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
    const known = new Set<VerseRow>();
    for (const [rank, terms] of readings.entries()) {
      const hits = found[rank] ?? [];
      const more = versesWith(terms, rows, RESULT_CAP - hits.length).filter((row) => !known.has(row));
      for (const row of more) known.add(row);
      hits.push(...more.map((row) => hitOf(book, row)));
    }
    own.hits = found.flat().slice(0, RESULT_CAP);
  }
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
