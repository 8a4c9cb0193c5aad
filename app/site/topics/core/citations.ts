import { inTurn } from '../../lib/basics/in-turn';
import { bookById, verseCount } from '../../lib/bible/books';
import { overlap, readNumbers, versesOf } from '../../lib/bible/passage';
import type { BookPassage } from '../../lib/bible/references';
import { stem } from '../../lib/bible/stem';
import { runningText, type VerseRow } from '../../lib/bible/verse-text';
import { type CrossReferences, type TopicRef, topicRef } from './topic-files';

const OLDER_CODES = new Map([
  ['EZE', 'EZK'],
  ['NAH', 'NAM'],
  ['PSM', 'PSA'],
]);

/** Reads "JHN|3", "JHN|3:16" and "JHN|3:16-18". */
export function parseTopicRef(ref: TopicRef): BookPassage | undefined {
  const [code = '', numbers = '', rest] = ref.split('|');
  const book = bookById(OLDER_CODES.get(code) ?? code);
  const [passage] = (rest === undefined && readNumbers(numbers)) || [];
  return book && passage && { book, ...passage };
}

/** The codes under which the files may cite a book. */
export function codesOf(id: string): string[] {
  return [id, ...[...OLDER_CODES.keys()].filter((code) => OLDER_CODES.get(code) === id)];
}

/** What can be read of a list of references. */
export function citationsOf(refs: TopicRef[] = []): BookPassage[] {
  return refs.flatMap((ref) => parseTopicRef(ref) ?? []);
}

/** The passages that belong with a verse, the closest first; with a longer passage or several, the closest of each verse. */
export function xrefsOf(xrefs: CrossReferences, ...passages: BookPassage[]): BookPassage[] {
  const lists = passages.flatMap((passage) =>
    versesIn(passage).map((verse) => xrefs[topicRef(passage.book.id, verse.c, verse.v)] ?? []),
  );
  return citationsOf([...new Set(inTurn(lists))]);
}

function versesIn(passage: BookPassage): { c: number; v: number }[] {
  const { book, c: first, c2 = first } = passage;
  return Array.from({ length: c2 - first + 1 }, (_, index) => first + index)
    .flatMap((c) => Array.from({ length: verseCount(book, c) }, (_, index) => ({ c, v: index + 1 })))
    .filter((verse) => overlap({ ...verse, v2: null }, passage));
}

export const EXCERPT_VERSES = 3;
/** So much of an excerpt is seen where its line is cut. */
const IN_SIGHT = 70;
/** And so many letters are in the two lines that a list has for a passage. */
const IN_LINES = 120;

/**
 * What a list shows of a passage: its first three verses, and "…" when it goes on. Where words were sought, given as stems,
 * it begins where most of them are seen together.
 */
export function excerptOf(rows: VerseRow[], passage: BookPassage, sought?: Set<string>): string {
  const verses = versesOf(rows, passage);
  const first = sought ? placeWithMost(sought, verses) : 0;
  const text = runningText(verses.slice(first, first + EXCERPT_VERSES));
  const begun = sought ? beginningWith(sought, text) : text;
  const isCut = first > 0 && begun === text;
  return `${isCut ? '… ' : ''}${begun}${verses.length > first + EXCERPT_VERSES ? '…' : ''}`;
}

function placeWithMost(sought: Set<string>, verses: VerseRow[]): number {
  const counts = verses.map((verse) => mostTogether(runningText([verse]), sought).count);
  return Math.max(0, counts.indexOf(Math.max(...counts)));
}

/** A text from the clause on in which most of the sought words stand, unless they are in sight anyway. */
function beginningWith(sought: Set<string>, text: string): string {
  const { from, to } = mostTogether(text, sought);
  if (to <= IN_LINES) return text;
  const clause = text.slice(0, from).search(/[^,;:.?!]*$/);
  const start = Math.max(clause, text.indexOf(' ', to - IN_SIGHT - 1));
  return start > 0 ? `… ${text.slice(start).trimStart()}` : text;
}

/** The first stretch in sight of which most different words are sought. */
function mostTogether(text: string, sought: Set<string>): { from: number; to: number; count: number } {
  let best = { from: 0, to: 0, count: 0 };
  // A topic may have thousands of passages, in which nothing is sought.
  if (sought.size === 0) return best;
  const places = [...text.matchAll(/[\p{L}'’]+/gu)]
    .map(({ 0: word, index }) => ({ word: stem(word.toLowerCase()), from: index, to: index + word.length }))
    .filter(({ word }) => sought.has(word));
  for (const { from } of places) {
    const inSight = places.filter((one) => one.from >= from && one.to <= from + IN_SIGHT);
    const seen = inSight.filter((one, at) => inSight.findIndex(({ word }) => word === one.word) === at);
    if (seen.length > best.count) best = { from, to: seen.at(-1)?.to ?? from, count: seen.length };
  }
  return best;
}
