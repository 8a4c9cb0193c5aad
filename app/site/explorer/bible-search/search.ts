import { followMarks } from '../../highlights/core/follow-marks';
import { missingFor } from '../../lib/bible/absent-books';
import { type Book, books } from '../../lib/bible/books';
import { loadNearestAids, nearestVerses, withNearest } from '../../lib/bible/nearest-verses';
import {
  mayMeanOthers,
  readingsOf,
  type TextTerms,
  tellingTerms,
  versesWith,
  wholeWordsFirst,
  wordsApart,
} from '../../lib/bible/text-search';
import { searchedText, type VerseRow, verseText } from '../../lib/bible/verse-text';
import { loadTextSearch, loadWholeText, type TextSearch } from '../../lib/bible/whole-text';
import { queryBox, select } from '../frame/elements';
import type { ExplorerModes, QvKjvSearch } from '../frame/page-names';
import { typedPassages } from '../study/references';
import { verses } from '../study/verses';
import { drawSearch, type KjvHit, RESULT_CAP, type Search } from './results';

const MIN_QUERY = 2;

/** Once the first search has loaded the text. */
let searchText: TextSearch | undefined;
/** The latest search. An earlier one that still waits for the text stops then. */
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

async function read(own: Search): Promise<void> {
  own.hasFailed = await find(own).then(
    () => false,
    () => true,
  );
  own.waitsFor = undefined;
  if (search === own) draw();
}

/**
 * Lists what has the words as they were typed, and then what has them apart. Where nothing has the first, a verse may be remembered
 * nearly right.
 */
async function find(own: Search): Promise<void> {
  const inScope = booksInScope();
  for (const reading of readingsOf(own.q)) {
    own.terms = reading.pos;
    for (const terms of wholeWordsFirst(reading)) await scan(own, terms, inScope);
    if (search !== own) return;
    if (own.hits.length > 0) break;
  }
  const quoted = own.hits;
  const words = wordsApart(own.q);
  if (words) {
    own.terms = [...own.terms, ...tellingTerms(words)];
    await scan(own, words, inScope);
    if (search !== own) return;
  }
  // "The wisdom of Solomon" is a book of other Bibles, and stands in verses of this one.
  if (missingFor(own.q) || !mayMeanOthers(own.q, quoted.length)) return;
  showWaiting(own, 'all verses');
  const [rowsOf, aids] = await Promise.all([loadWholeText(), loadNearestAids()]);
  const nearest = nearestVerses(own.q, own.hits.length, inScope, rowsOf, aids);
  const found = { quoted, apart: own.hits.slice(quoted.length) };
  Object.assign(
    own,
    withNearest(found, words, nearest, hitOf, ({ ref }) => ref, RESULT_CAP),
  );
  own.terms = [...own.terms, ...nearest.terms];
}

async function scan(own: Search, terms: TextTerms, inScope: Book[]): Promise<void> {
  for (const [place, book] of inScope.entries()) {
    const left = RESULT_CAP - own.hits.length;
    if (left === 0) return;
    // The first book is there sooner than the whole text. It brings the first rows, and of a common word all of them.
    const isAhead = place === 0 && !searchText;
    if (!searchText) showWaiting(own, isAhead ? book.name : 'all verses');
    if (!isAhead) searchText ??= await loadTextSearch();
    const rows = searchText?.(terms, book, left) ?? versesWith(terms, await verses.load(book.id), left);
    if (search !== own) return;
    own.hits = [...own.hits, ...rows.map((row) => hitOf(book, row))];
  }
}

function showWaiting(own: Search, waitsFor: string): void {
  own.waitsFor = waitsFor;
  if (search === own) draw();
}

function booksInScope(): Book[] {
  const scope = select('kjvScope').value.toUpperCase();
  return books.filter(({ test }) => scope === 'ALL' || test === scope);
}

function hitOf({ id, name }: Book, [c, v, tokens]: VerseRow): KjvHit {
  return { id, c, v, text: searchedText(tokens), said: verseText(tokens), ref: `${name} ${c}:${v}` };
}

export function createBibleSearch(modes: ExplorerModes): QvKjvSearch {
  select('kjvScope').addEventListener('change', () => run(search.q));
  // A verse may be bookmarked anywhere.
  modes.whenReady().then(() => followMarks(draw));
  return { version: 1, run, render: draw, clear: () => run('') };
}
