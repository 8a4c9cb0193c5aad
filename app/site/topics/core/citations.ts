import { inTurn } from '../../lib/basics/in-turn';
import { bookById, verseCount } from '../../lib/bible/books';
import { overlap, readNumbers, versesOf } from '../../lib/bible/passage';
import type { BookPassage } from '../../lib/bible/references';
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

const EXCERPT_VERSES = 3;

/** What a list shows of a passage: its first three verses, and "…" when it goes on. */
export function excerptOf(rows: VerseRow[], passage: BookPassage): string {
  const verses = versesOf(rows, passage);
  const text = runningText(verses.slice(0, EXCERPT_VERSES));
  return verses.length > EXCERPT_VERSES ? `${text}…` : text;
}
