import { absentBook, missingFor } from '../../lib/bible/absent-books';
import { booksAsked } from '../../lib/bible/asked';
import { bookById, books, chapterName, englishName } from '../../lib/bible/books';
import { numbersOf, type Passage, passagesWithout, readNumbers, spanOf } from '../../lib/bible/passage';
import {
  type BookPassage,
  beginningOf,
  byChapter,
  firstReference,
  isEmptyRange,
  missingOf,
  passagesMeant,
  passagesOf,
  type Reference,
  readPassages,
  readReference,
  unknownBookIn,
  writePassages,
} from '../../lib/bible/references';
import type { VerseRow } from '../../lib/bible/verse-text';

/** A verse of another chapter than the one on screen. */
interface Elsewhere {
  c: number;
  v: number;
}

/** The other end of a range: a verse of the same chapter, which may lie before the first, or one of a later chapter. */
export type RangeEnd = number | Elsewhere;

export interface Position {
  bid: string;
  c: number;
  v: number | null;
  /** Where a range begins that comes from an earlier chapter. `v` is then the first verse of this one. */
  rangeStart?: Elsewhere | null;
  rangeEnd?: RangeEnd | null;
  /** What else is selected: verses 38-39 of "Romans 8:28, 38-39". */
  others?: Passage[] | null;
}

export const NO_RANGE = { rangeStart: null, rangeEnd: null, others: null };

/** What an address asks for. */
export interface Asked extends Position {
  /** Why there is nothing to open: its book or chapter ends before what a reference names. */
  missing?: string | undefined;
  /** What a stored place names in vain: "John 3 has 36 verses." The nearest one opens. */
  beyond?: string;
  /** All that the address names, where one chapter doesn't hold it. The first opens. */
  list?: string;
  /** Where several whole chapters end, of which the first opens. */
  lastChapter?: number;
}

/** Behind a verse: all that follows in its chapter. */
const TO_THE_END = 999;

/** The first and last verse of a range, as far as it lies in this chapter; nothing where at most one verse is meant. */
export function boundsOf({ v, rangeStart, rangeEnd }: Position): { a: number; b: number } | null {
  if (!v || !rangeEnd || (v === rangeEnd && !rangeStart)) return null;
  if (typeof rangeEnd === 'object') return { a: v, b: TO_THE_END };
  return { a: Math.min(v, rangeEnd), b: Math.max(v, rangeEnd) };
}

/** All that a position names. */
export function passagesAt(position: Position): [Passage, ...Passage[]] {
  const passages: [Passage, ...Passage[]] = [passageAt(position), ...((position.v && position.others) || [])];
  // Before a range that comes from an earlier chapter, others may be selected there.
  return position.rangeStart ? passages.sort((one, other) => spanOf(one)[0] - spanOf(other)[0]) : passages;
}

/** The chapter, verse or range that a position names, or the first of several. */
export function passageAt(position: Position): Passage {
  const { c, v, rangeStart, rangeEnd } = position;
  const bounds = boundsOf(position);
  if (!bounds) return { c, v: v || null, v2: null };
  const end = typeof rangeEnd === 'object' && rangeEnd;
  if (!rangeStart && !end) return { c, v: bounds.a, v2: bounds.b };
  return { ...(rangeStart ?? { c, v }), c2: end ? end.c : c, v2: end ? end.v : bounds.b };
}

/** Another chapter of the book, with what is selected where a range of that reaches from one to the other. */
export function turnedTo(c: number, position: Position): Position {
  const { bid } = position;
  const passages = passagesAt(position);
  const here = passages.find(({ c: first, c2: last = first }) => first <= c && c <= last);
  if (!here?.v || passages.every(({ c2 }) => !c2)) return { bid, c, v: null };
  const { c: first, v, c2: last = first, v2 } = here;
  const others = passages.filter((passage) => passage !== here);
  return {
    ...{ bid, c, v: c === first ? v : 1 },
    rangeStart: c === first ? null : { c: first, v },
    rangeEnd: c === last || !v2 ? v2 : { c: last, v: v2 },
    ...(others.length > 0 && { others }),
  };
}

/** The address fragment of a position, as the page writes it. */
export function readerHash(position: Position): string {
  const { bid, c } = position;
  const passage = passageAt(position);
  const numbers = numbersAt(position, ',');
  const verses = passage.c === c ? numbers.replace(/^\d+:/, '') : numbers;
  return `#b=${bid}&c=${c}${passage.v ? `&v=${verses}` : ''}`;
}

/** A position as people write it: "John 3", "John 3:16-18", "Romans 8:28, 38-39". */
export function positionName(position: Position, nameOf = englishName): string {
  const { bid, c, v } = position;
  return v ? `${nameOf(bid)} ${numbersAt(position, ', ')}` : chapterName(bid, c, nameOf(bid));
}

/** The key of a position, which every tool reads as a reference: "LUK.15.11-13". */
export function positionKey(position: Position): string {
  return `${position.bid}.${numbersAt(position, ',').replaceAll(':', '.')}`;
}

/** The key of where a position begins, as older versions know it too: "LUK.15.11". */
export const beginningKey = ({ bid, c, v }: Position): string => [bid, c, v].filter(Boolean).join('.');

function numbersAt(position: Position, sign: string): string {
  const passages = passagesAt(position);
  const numbers = passages.map((passage, index) => {
    const { c, c2 = c } = passages[index - 1] ?? { c: 0 };
    return c2 === passage.c ? numbersOf(passage).replace(/^\d+:/, '') : numbersOf(passage);
  });
  return numbers.join(sign);
}

/** The position that an address names. A fragment wins over the query, even one that names nothing. */
export function readAddress(hash: string, search: string): Asked {
  const fragment = hash.replace(/^#/, '');
  const query = new URLSearchParams(search);
  if (fragment.startsWith('ref=')) return positionOf(decode(fragment.slice(4)));
  if (fragment) return fromFields(new Map(fragment.split('&').map((pair) => split(pair))));
  if (query.has('ref')) return positionOf(query.get('ref') ?? '');
  return fromFields(new Map(query));
}

function split(pair: string): [string, string] {
  const [key = '', ...value] = pair.split('=');
  return [key, value.join('=')];
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text).replaceAll('+', ' ');
  } catch {
    return '';
  }
}

const BEGINNING = { bid: 'GEN', c: 1, v: null };

/** A book of other Bibles, or of none: there is nothing to open. */
const absentPlace = (text: string): Asked | undefined =>
  absentBook(text) || unknownBookIn(text) ? { ...BEGINNING, missing: missingFor(text) } : undefined;

function positionOf(text: string): Asked {
  const place = absentPlace(text) ?? placeNamed(text) ?? BEGINNING;
  return isEmptyRange(text) ? { ...place, missing: 'This is no passage of the Bible.' } : place;
}

/** The first place that a text names, with all that it names there. */
export function placeNamed(text: string): Asked | undefined {
  const together = askedTogether(readPassages(text));
  if (together) return together;
  // "Ruth; Jonah" names both whole, and a book alone its first chapter.
  const books = readReference(text) ? undefined : askedTogether(booksAsked(text));
  if (books) return books;
  const reference = firstReference(text);
  return reference && askedBy(reference);
}

/** What a reference asks for. A book alone is its first chapter. */
export function askedBy(reference: Reference): Asked {
  return askedTogether(passagesOf(reference)) ?? askedAt(beginningOf(reference));
}

function askedTogether(passages: BookPassage[]): Asked | undefined {
  const [together, another] = byChapter(passages);
  return together && { ...askedAt(...together), ...(another && { list: writePassages(passages) }) };
}

function askedAt(first: BookPassage, ...others: BookPassage[]): Asked {
  const missing = first.c > 0 ? missingOf([first, ...others]) : undefined;
  const position = positionAt(first, ...others);
  if (missing) return { bid: position.bid, c: position.c, v: null, missing };
  return isOfChapters(first) ? { ...position, list: writePassages([first]) } : position;
}

/** Whether a passage is several whole chapters, of which the reader shows one at a time. */
const isOfChapters = ({ v, c2 }: Passage) => v === null && c2 !== undefined;

/** All that a list names, with each chapter by itself: "Matthew 5; 6; 7" for "Matthew 5-7". */
export function chapterByChapter(list: string): string {
  const passages = readPassages(list).flatMap((passage): BookPassage[] => {
    const { book, c, c2 = c } = passage;
    if (!isOfChapters(passage)) return [passage];
    return Array.from({ length: c2 - c + 1 }, (_, index) => ({ book, c: c + index, v: null, v2: null }));
  });
  return writePassages(passages);
}

/** All places that are asked for where a reference may be typed: of a list, one for each chapter. */
export function placesAsked(typed: string): Asked[] {
  const absent = absentPlace(typed);
  if (absent) return [absent];
  const places = byChapter(passagesMeant(typed)).map((passages) => {
    const [{ v, c2 }] = passages;
    return { ...askedAt(...passages), ...(!v && c2 && { lastChapter: c2 }) };
  });
  if (places.length > 0) return places;
  const reference = readReference(typed);
  return reference ? [askedBy(reference)] : [];
}

/** Where a passage begins, with its verses as a range, and with others of its chapter. */
export function positionAt({ book, c, v, c2, v2 }: BookPassage, ...others: Passage[]): Position {
  const rangeEnd = c2 && v2 ? { c: c2, v: v2 } : v2;
  return {
    ...{ bid: book.id, c: Math.max(1, c), v: v || null },
    ...(v && rangeEnd && { rangeEnd }),
    ...(others.length > 0 && { others }),
  };
}

/** Takes the last chapter for one that the book lacks, no verse for one that the chapter lacks, and the end for a later one. */
export function withinBook(rows: VerseRow[], position: Position): Required<Omit<Position, 'bid'>> {
  const lastOf = (chapter: number) => rows.findLast(([c]) => c <= chapter) ?? [1, 1];
  const [c, last] = lastOf(position.c);
  const v = rows.some(([chapter, verse]) => chapter === c && verse === position.v) ? position.v : null;
  const { rangeEnd = null } = position;
  const there = passagesWithout(rows, position.others ?? [], []);
  const others = v && there.length > 0 ? there : null;
  if (!v || !rangeEnd) return { c, v, ...NO_RANGE, others };
  const start = position.rangeStart ?? null;
  const rangeStart = start && { c: start.c, v: Math.min(start.v, lastOf(start.c)[1]) };
  if (typeof rangeEnd === 'number') return { c, v, rangeStart, rangeEnd: Math.min(rangeEnd, last), others };
  const [endChapter, end] = lastOf(rangeEnd.c);
  const verse = Math.min(rangeEnd.v, end);
  return { c, v, rangeStart, rangeEnd: endChapter > c ? { c: endChapter, v: verse } : verse, others };
}

function fromFields(fields: Map<string, string>): Asked {
  const whole = (key: string) => Math.max(0, Number.parseInt(fields.get(key) ?? '', 10) || 0);
  const [bid, c] = [bookOf(fields.get('b') ?? ''), whole('c') || 1];
  const verses = fields.get('v') ?? '';
  const [, ...numbers] = /^(?:(\d+):)?(\d+)(?:-(?:(\d+):)?(\d+))?/.exec(verses) ?? [];
  const [first = c, v = 0, last, end] = numbers.map((number) => (number ? Number(number) : undefined));
  const rangeEnd = last && end ? { c: last, v: end } : end;
  const [, more] = /,(.+)/.exec(verses) ?? [];
  const others = more && readNumbers(/^\d+:/.test(more) ? more : `${last ?? first}:${more}`);
  const position = {
    ...{ bid, c: first, v: v || null },
    ...(v && rangeEnd && { rangeEnd }),
    ...(others && { others }),
  };
  const book = bookById(bid);
  const beyond = book && missingOf(passagesAt(position).map((passage) => ({ book, ...passage })));
  return { ...(first === c ? position : turnedTo(c, position)), ...(beyond && { beyond }) };
}

/** A book's id exactly as it is written, or its place in the Bible: 43 is John. */
function bookOf(named: string): string {
  if (bookById(named)) return named;
  return books[Number.parseInt(named, 10) - 1]?.id ?? 'GEN';
}
