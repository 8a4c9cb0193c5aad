import { bookById, books, englishName } from '../../lib/bible/books';
import { numbersOf, type Passage, readPassage } from '../../lib/bible/passage';
import {
  type BookPassage,
  firstReference,
  missingOf,
  type Reference,
  readPassages,
  readReference,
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
}

export const NO_RANGE = { rangeStart: null, rangeEnd: null };

/** What an address asks for. */
export interface Asked extends Position {
  /** Why there is nothing to open: its book or chapter ends before what a reference names. */
  missing?: string;
  /** What a stored place names in vain: "John 3 has 36 verses." The nearest one opens. */
  beyond?: string;
  /** All that the address names, where that is more than one passage. It opens the first. */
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

/** What a position names: a chapter, a verse, or all of its range. */
export function passageAt(position: Position): Passage {
  const { c, v, rangeStart, rangeEnd } = position;
  const bounds = boundsOf(position);
  if (!bounds) return { c, v: v || null, v2: null };
  const end = typeof rangeEnd === 'object' && rangeEnd;
  if (!rangeStart && !end) return { c, v: bounds.a, v2: bounds.b };
  return { ...(rangeStart ?? { c, v }), c2: end ? end.c : c, v2: end ? end.v : bounds.b };
}

/** Another chapter of the book, with the selected range where that reaches there. */
export function turnedTo(c: number, position: Position): Position {
  const { bid } = position;
  const { c: first, v, c2: last = first, v2 } = passageAt(position);
  if (first === last || c < first || c > last || !v || !v2) return { bid, c, v: null };
  return {
    ...{ bid, c, v: c === first ? v : 1 },
    rangeStart: c === first ? null : { c: first, v },
    rangeEnd: c === last ? v2 : { c: last, v: v2 },
  };
}

/** The address fragment of a position, as the page writes it. */
export function readerHash(position: Position): string {
  const { bid, c } = position;
  const passage = passageAt(position);
  const numbers = numbersOf(passage);
  const verses = passage.c === c ? numbers.replace(/^\d+:/, '') : numbers;
  return `#b=${bid}&c=${c}${passage.v ? `&v=${verses}` : ''}`;
}

/** A position as people write it: "John 3", "John 3:16-18". */
export function positionName(position: Position, nameOf = englishName): string {
  return `${nameOf(position.bid)} ${numbersOf(passageAt(position))}`;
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

function positionOf(text: string): Asked {
  const [first, ...others] = readPassages(text);
  if (first && others.length > 0) return { ...askedAt(first), list: writePassages([first, ...others]) };
  const reference = firstReference(text);
  return reference ? askedBy(reference) : { bid: 'GEN', c: 1, v: null };
}

/** What a reference asks for. A book alone is its first chapter. */
export function askedBy({ book, spec }: Reference): Asked {
  return askedAt({ book, ...(readPassage(book, spec) ?? { c: 1, v: null, v2: null }) });
}

function askedAt(passage: BookPassage): Asked {
  const missing = passage.c > 0 ? missingOf([passage]) : undefined;
  const position = positionAt(passage);
  return missing ? { bid: position.bid, c: position.c, v: null, missing } : position;
}

/** All places that are asked for where a reference may be typed: of a list, one for each passage. */
export function placesAsked(typed: string): Asked[] {
  const passages = readPassages(typed);
  if (passages.length > 0)
    return passages.map((one) => ({ ...askedAt(one), ...(!one.v && one.c2 && { lastChapter: one.c2 }) }));
  const reference = readReference(typed);
  return reference ? [askedBy(reference)] : [];
}

/** Where a passage begins, with its verses as a range. */
export function positionAt({ book, c, v, c2, v2 }: BookPassage): Position {
  const rangeEnd = c2 && v2 ? { c: c2, v: v2 } : v2;
  return { bid: book.id, c: Math.max(1, c), v: v || null, ...(v && rangeEnd && { rangeEnd }) };
}

/** Takes the last chapter for one that the book lacks, no verse for one that the chapter lacks, and the end for a later one. */
export function withinBook(rows: VerseRow[], position: Position): Required<Omit<Position, 'bid'>> {
  const lastOf = (chapter: number) => rows.findLast(([c]) => c <= chapter) ?? [1, 1];
  const [c, last] = lastOf(position.c);
  const v = rows.some(([chapter, verse]) => chapter === c && verse === position.v) ? position.v : null;
  const { rangeEnd = null } = position;
  if (!v || !rangeEnd) return { c, v, ...NO_RANGE };
  const start = position.rangeStart ?? null;
  const rangeStart = start && { c: start.c, v: Math.min(start.v, lastOf(start.c)[1]) };
  if (typeof rangeEnd === 'number') return { c, v, rangeStart, rangeEnd: Math.min(rangeEnd, last) };
  const [endChapter, end] = lastOf(rangeEnd.c);
  const verse = Math.min(rangeEnd.v, end);
  return { c, v, rangeStart, rangeEnd: endChapter > c ? { c: endChapter, v: verse } : verse };
}

function fromFields(fields: Map<string, string>): Asked {
  const whole = (key: string) => Math.max(0, Number.parseInt(fields.get(key) ?? '', 10) || 0);
  const [bid, c] = [bookOf(fields.get('b') ?? ''), whole('c') || 1];
  const [, ...numbers] = /^(?:(\d+):)?(\d+)(?:-(?:(\d+):)?(\d+))?/.exec(fields.get('v') ?? '') ?? [];
  const [first = c, v = 0, last, end] = numbers.map((number) => (number ? Number(number) : undefined));
  const rangeEnd = last && end ? { c: last, v: end } : end;
  const position = { bid, c: first, v: v || null, ...(v && rangeEnd && { rangeEnd }) };
  const book = bookById(bid);
  const beyond = book && missingOf([{ book, ...passageAt(position) }]);
  return { ...(first === c ? position : turnedTo(c, position)), ...(beyond && { beyond }) };
}

/** A book's id exactly as it is written, or its place in the Bible: 43 is John. */
function bookOf(named: string): string {
  if (bookById(named)) return named;
  return books[Number.parseInt(named, 10) - 1]?.id ?? 'GEN';
}
