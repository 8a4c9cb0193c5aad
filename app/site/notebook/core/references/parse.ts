import { type Passage, versesOf } from '../../../lib/bible/passage';
import { type Reference, readReference } from '../../../lib/bible/references';
import { type VerseRow, verseText } from '../../../lib/bible/verse-text';

/** A book alone is none: a card quotes chapters or verses. */
export function parseRefStr(text: string): Reference | undefined {
  const reference = readReference(text);
  return reference?.spec ? reference : undefined;
}

/** Numbers stand for whole chapters until one is named with a verse; from then on for verses of that chapter. */
export function parseSpec(spec: string): Passage[] {
  let chapter: number | undefined;
  return spec
    .split(',')
    .filter(Boolean)
    .flatMap((piece): Passage[] => {
      const [first = '', second] = piece.split(':');
      if (second !== undefined) chapter = wholeNumber(first);
      if (chapter === undefined) return [{ c: wholeNumber(piece), v: null, v2: null }];
      const [from = Number.NaN, to = from] = (second ?? first).split('-').map(wholeNumber);
      return [{ c: chapter, v: from, v2: to }];
    });
}

/** What is no number equals no chapter and no verse. */
function wholeNumber(text: string): number {
  return /^\d+$/.test(text) ? Number(text) : Number.NaN;
}

/** The verses that the numbers name, in the order of the book; one that is named twice comes twice. */
export function resolveVerses(rows: VerseRow[], spec: string): VerseRow[] {
  return parseSpec(spec)
    .flatMap((passage) => versesOf(rows, passage))
    .sort(([chapterA, verseA], [chapterB, verseB]) => chapterA - chapterB || verseA - verseB);
}

/** "John 3:16-18", "Psalms Chapter 23" */
export function formatRef({ book, spec }: Reference): string {
  return `${book.name} ${spec.includes(':') ? '' : 'Chapter '}${spec}`;
}

export function cardText(verses: VerseRow[]): string {
  return verses.map(([chapter, verse, tokens]) => `${chapter}:${verse} ${verseText(tokens)}`).join('\n\n');
}

/** The text of a card with these verses; empty where the numbers name none. */
export function quote(rows: VerseRow[], spec: string): string {
  return cardText(resolveVerses(rows, spec));
}

/**
 * What another tool sends may run over several chapters: "3-6", "3:1-4:22". Its card quotes the first and shows that
 * more follows, since a few cards of a dozen chapters would outgrow what the account keeps of a notebook.
 */
export function quoteOpening(rows: VerseRow[], spec: string): string {
  const [, chapter, verse = 1] = /^(\d+)(?:-\d+|:(\d+)-\d+:\d+)$/.exec(spec) ?? [];
  if (!chapter) return quote(rows, spec);
  const text = cardText(versesOf(rows, { c: Number(chapter), v: Number(verse), v2: Infinity }));
  return text && `${text}\n\n…`;
}

/** Where the reader shows what a card names. It doesn't know the word "Chapter". */
export function readerLink(ref: string): string {
  return `/bible/?ref=${encodeURIComponent(ref.replace(' Chapter ', ' '))}`;
}
