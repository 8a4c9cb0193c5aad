import { englishName } from '../../lib/bible/books';
import { versesOf } from '../../lib/bible/passage';
import { type VerseRow, verseText } from '../../lib/bible/verse-text';
import { type CrossReferences, type TopicRef, topicRef } from './topic-files';

/** A verse, the verses from `v` to `v2`, or a whole chapter, which its first verse stands for. */
export interface Citation {
  /** The book's code. */
  id: string;
  c: number;
  v: number;
  v2: number | null;
  whole?: true;
}

const OLDER_CODES = new Map([
  ['EZE', 'EZK'],
  ['NAH', 'NAM'],
  ['PSM', 'PSA'],
]);

/** Reads "JHN|3", "JHN|3:16" and "JHN|3:16-18"; of a list, "JHN|3:16,18", the first item. */
export function parseTopicRef(ref: TopicRef): Citation | null {
  const [, code, chapter, verse, last] = /^([^|]*)\|(\d+)(?:[^:|]*$|:(\d+)(?:-(\d+))?[^|]*$)/.exec(ref) ?? [];
  if (code === undefined) return null;
  const id = OLDER_CODES.get(code) ?? code;
  const c = Number(chapter);
  return verse
    ? { id, c, v: Number(verse), v2: Number(last) || null }
    : { id, c, v: 1, v2: null, whole: true };
}

/** The codes under which the files may cite a book. */
export function codesOf(id: string): string[] {
  return [id, ...[...OLDER_CODES.keys()].filter((code) => OLDER_CODES.get(code) === id)];
}

/** What can be read of a list of references. */
export function citationsOf(refs: TopicRef[] = []): Citation[] {
  return refs.flatMap((ref) => parseTopicRef(ref) ?? []);
}

/** The passages that belong with a verse, the closest first. */
export function xrefsOf(xrefs: CrossReferences, { id, c, v }: Pick<Citation, 'id' | 'c' | 'v'>): Citation[] {
  return citationsOf(xrefs[topicRef(id, c, v)]);
}

/** A citation as tools hand it to each other: always one verse, "John 3:16". */
export function refString({ id, c, v }: Citation): string {
  return `${englishName(id)} ${c}:${v}`;
}

/** A citation as people read it: "John 3", "John 3:16" or "John 3:16-18". */
export function refDisplay(citation: Citation): string {
  const { id, c, v2, whole } = citation;
  return whole ? `${englishName(id)} ${c}` : refString(citation) + (v2 ? `-${v2}` : '');
}

/** The text of every verse that is cited, out of its book's rows. Empty where the book has no such verse. */
export function citedText(rows: VerseRow[], { c, v, v2 }: Citation): string {
  return versesOf(rows, { c, v, v2: Math.max(v, v2 ?? v) })
    .map(([, , tokens]) => verseText(tokens))
    .join(' ');
}

const EXCERPT_VERSES = 3;

/** What a list shows of a citation: its first three verses, and "…" when it goes on. */
export function excerptOf(rows: VerseRow[], citation: Citation): string {
  const last = citation.v2 ?? citation.v;
  const lastShown = Math.min(last, citation.v + EXCERPT_VERSES - 1);
  const text = citedText(rows, { ...citation, v2: lastShown });
  const goesOn = last > lastShown && text !== citedText(rows, { ...citation, v2: null });
  return goesOn ? `${text}…` : text;
}
