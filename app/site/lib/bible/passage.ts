import { type Book, chapterCount, verseCount } from './books';
import type { VerseRow } from './verse-text';

/** A chapter, a verse, or all from one place to another: "3", "3:16", "3:16-18", "3-6", "52:13-53:12". */
export interface Passage {
  c: number;
  v: number | null;
  v2: number | null;
  /** The chapter in which it ends, where that is another one. */
  c2?: number;
}

/**
 * The numbers that follow a book's name, with the chapter that a book of one chapter is cited without: "Jude 24" is
 * 1:24, and "Jude 1-3" is 1:1-3. "Jude 1" stays the chapter. Whoever reads references passes their numbers through here.
 */
export function withChapter(book: Book, numbers: string): string {
  if (chapterCount(book) > 1) return numbers;
  const [, first, next] = /^(\d+)\s*(?:([-–:.])\s*\d)?/.exec(numbers) ?? [];
  const isRange = next === '-' || next === '–';
  const namesVerse = isRange || (!next && Number(first) > 1);
  return namesVerse ? `1:${numbers}` : numbers;
}

/** Whether a book has the chapter or verse with which numbers begin. */
export function hasPlace(book: Book, numbers: string): boolean {
  const [, c, v = 0] = /^(\d+)(?:[\s:.]+(\d+))?/.exec(numbers) ?? [];
  const last = verseCount(book, Number(c));
  return last > 0 && Number(v) <= last;
}

/** The passage that the numbers after a book's name begin with: "23", "3:16", "52:13-53:12". What follows it is left. */
export function readPassage(book: Book, numbers: string): Passage | null {
  const plain = withChapter(book, numbers).replace(/\s*([-–:])\s*/g, (_, sign) => (sign === ':' ? ':' : '-'));
  const [beginning = ''] = /^\d+(?::\d+)?(?:-\d+(?::\d+)?)?/.exec(plain) ?? [];
  const [passage] = readNumbers(plain) ?? readNumbers(beginning) ?? [];
  return passage ?? null;
}

const PIECE = /^(?:(\d{1,3}):)?(\d{1,3})[a-d]?(?:-(?:(\d{1,3}):)?(\d{1,3})[a-d]?)?$/;

/**
 * All passages that a list of numbers names: "28:16,30-31", "3:16;4:1,3", "3,8". Bare numbers are chapters until one is
 * named with a verse, and then verses of that chapter; after a semicolon they are chapters again. Nothing where a piece
 * has another form.
 */
export function readNumbers(numbers: string): Passage[] | undefined {
  const passages: Passage[] = [];
  for (const part of numbers.split(/; ?/)) {
    let chapter: number | undefined;
    for (const piece of part.split(',').filter(Boolean)) {
      const [, named, first, lastChapter, last] = PIECE.exec(piece) ?? [];
      if (!first) return undefined;
      const passage = passageOf(
        named ? Number(named) : chapter,
        Number(first),
        Number(lastChapter),
        Number(last),
      );
      if (passage.v !== null) chapter = passage.c2 ?? passage.c;
      const before = passages.at(-1);
      if (before && follows(passage, before)) before.v2 = passage.v2 ?? passage.v;
      else passages.push(passage);
    }
  }
  return passages;
}

/** Whether a passage goes on where another one ends, so that both are one: "3:5,6" is "3:5-6". */
function follows({ c, v, c2 }: Passage, before: Passage): boolean {
  return (
    !c2 &&
    !before.c2 &&
    c === before.c &&
    v !== null &&
    before.v !== null &&
    v === (before.v2 ?? before.v) + 1
  );
}

/** From the first number to the last; without a chapter both are chapters. An end that isn't there is no number. */
function passageOf(chapter: number | undefined, first: number, lastChapter: number, end: number): Passage {
  const last = lastChapter ? end : inFull(first, end);
  const [c, v] = chapter !== undefined ? [chapter, first] : [first, lastChapter ? 1 : null];
  const c2 = lastChapter || (v === null ? last : c);
  const v2 = v === null ? null : last || null;
  if (c2 > c) return { c, v, v2, c2 };
  return { c, v, v2: v2 && v && v2 > v ? v2 : null };
}

/** The end of a range, of which people may write only the last figures: "119:105-6", "Psalms 104-6". */
function inFull(first: number, last: number): number {
  const written = `${last}`;
  return last < first ? Number(`${first}`.slice(0, -written.length) + written) : last;
}

/** Ranges that go back, the other way round: "3:18-16" is "3:16-18", and "4:2-3:16" is "3:16-4:2". */
export function forwards(numbers: string): string {
  return numbers.replace(
    /(\d+:)?(\d+[a-d]?)-(\d+:)?(\d+[a-d]?)/g,
    (range, chapter = '', first, lastChapter = '', last) => {
      const [from, to] = [Number.parseInt(first, 10), Number.parseInt(last, 10)];
      const isBack = lastChapter
        ? placeOf(Number.parseInt(lastChapter, 10), to) < placeOf(Number.parseInt(chapter, 10), from)
        : to > 0 && inFull(from, to) < from;
      return isBack ? `${lastChapter || chapter}${last}-${lastChapter && chapter}${first}` : range;
    },
  );
}

/** The numbers as they stand behind a book's name, in the form that every tool reads. */
export function numbersOf({ c, v, c2, v2 }: Passage): string {
  if (c2) return v === null ? `${c}-${c2}` : `${c}:${v}-${c2}:${v2}`;
  return v === null ? String(c) : `${c}:${v}${v2 ? `-${v2}` : ''}`;
}

/** More than any chapter has verses. */
const VERSES = 1000;

const placeOf = (chapter: number, verse: number) => chapter * VERSES + verse;

/** From where to where a passage goes, by numbers that grow through the book. */
export function spanOf({ c, v, c2 = c, v2 }: Passage): [first: number, last: number] {
  const last = v2 ?? (v === null || c2 > c ? VERSES - 1 : v);
  return [placeOf(c, v ?? 0), placeOf(c2, last)];
}

/** Whether two passages of one book have a verse in common. */
export function overlap(one: Passage, other: Passage): boolean {
  const [[first, last], [begin, end]] = [spanOf(one), spanOf(other)];
  return first <= end && begin <= last;
}

export function contains(one: Passage, other: Passage): boolean {
  const [[first, last], [begin, end]] = [spanOf(one), spanOf(other)];
  return first <= begin && end <= last;
}

/** What both lists of passages of one book name, in its order. */
export function commonPassages(some: Passage[], others: Passage[]): Passage[] {
  const spans = some.flatMap((one) =>
    others.flatMap((other) => {
      const [[first, last], [begin, end]] = [spanOf(one), spanOf(other)];
      return first <= end && begin <= last ? [[Math.max(first, begin), Math.min(last, end)] as const] : [];
    }),
  );
  return spans
    .sort(([a, b], [c, d]) => a - c || b - d)
    .filter(([first, last], index) => String(spans[index - 1]) !== String([first, last]))
    .map(([first, last]) => fromTo(first, last));
}

function fromTo(first: number, last: number): Passage {
  const [c, v] = [Math.floor(first / VERSES), first % VERSES || null];
  const [c2, v2] = [Math.floor(last / VERSES), v && last % VERSES];
  if (c2 > c) return { c, v, v2, c2 };
  return { c, v, v2: v2 === v ? null : v2 };
}

/** The verses of passages that aren't in others, as passages. `rows` are those of the book. */
export function passagesWithout(rows: VerseRow[], passages: Passage[], taken: Passage[]): Passage[] {
  const versesIn = (some: Passage[]) => some.flatMap((passage) => versesOf(rows, passage));
  const kept = new Set(versesIn(passages));
  for (const row of versesIn(taken)) kept.delete(row);
  const runs: [first: VerseRow, last: VerseRow][] = [];
  for (const [index, row] of rows.entries()) {
    if (!kept.has(row)) continue;
    const run = runs.at(-1);
    if (run && run[1] === rows[index - 1]) run[1] = row;
    else runs.push([row, row]);
  }
  return runs.map(([[c, v], [c2, v2]]) => fromTo(placeOf(c, v), placeOf(c2, v2)));
}

/** The verses of a passage, out of its book's. */
export function versesOf(rows: VerseRow[], passage: Passage): VerseRow[] {
  const [first, last] = spanOf(passage);
  return rows.filter(([chapter, verse]) => {
    const place = placeOf(chapter, verse);
    return first <= place && place <= last;
  });
}
