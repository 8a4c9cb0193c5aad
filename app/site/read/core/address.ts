import { bookById, books, englishName } from '../../lib/bible/books';
import { missingChapter, numbersOf, readPassage } from '../../lib/bible/passage';
import { type BookPassage, firstReference, type Reference } from '../../lib/bible/references';

export interface Position {
  bid: string;
  c: number;
  v: number | null;
  /** The other end of a range, which may lie before the verse. */
  rangeEnd?: number | null;
}

/** What an address asks for. */
export interface Asked extends Position {
  /** Why there is nothing to open: the book ends before the chapter that a reference names. */
  missing?: string;
}

/** Behind a verse: all that follows in its chapter. */
const TO_THE_END = 999;

/** The first and last verse of a range; nothing where at most one verse is meant. */
export function boundsOf({ v, rangeEnd }: Pick<Position, 'v' | 'rangeEnd'>): { a: number; b: number } | null {
  if (!v || !rangeEnd || v === rangeEnd) return null;
  return { a: Math.min(v, rangeEnd), b: Math.max(v, rangeEnd) };
}

/** The address fragment of a position, as the page writes it. */
export function readerHash(position: Position): string {
  const { bid, c, v } = position;
  const { a, b } = boundsOf(position) ?? {};
  return `#b=${bid}&c=${c}${v ? `&v=${a ? `${a}-${b}` : v}` : ''}`;
}

/** A position as people write it: "John 3", "John 3:16-18". */
export function positionName(position: Position, nameOf = englishName): string {
  const { a = position.v || null, b = null } = boundsOf(position) ?? {};
  return `${nameOf(position.bid)} ${numbersOf({ c: position.c, v: a, v2: b })}`;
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
  const reference = firstReference(text);
  return reference ? askedBy(reference) : { bid: 'GEN', c: 1, v: null };
}

/** What a reference asks for. A book alone is its first chapter. */
export function askedBy({ book, spec }: Reference): Asked {
  const passage = readPassage(book, spec) ?? { c: 1, v: null, v2: null };
  const missing = passage.c > 0 ? missingChapter(book, passage) : undefined;
  const position = positionAt({ book, ...passage });
  return missing ? { bid: book.id, c: position.c, v: null, missing } : position;
}

/** Where a passage begins, with as much of it as stands in that chapter. */
export function positionAt({ book, c, v, c2, v2 }: BookPassage): Position {
  const rangeEnd = c2 ? TO_THE_END : v2;
  return { bid: book.id, c: Math.max(1, c), v: v || null, ...(v && rangeEnd && { rangeEnd }) };
}

function fromFields(fields: Map<string, string>): Position {
  const whole = (key: string) => Math.max(0, Number.parseInt(fields.get(key) ?? '', 10) || 0);
  const v = whole('v') || null;
  const rangeEnd = Number(/^\d+-(\d+)$/.exec(fields.get('v') ?? '')?.[1]);
  return { bid: bookOf(fields.get('b') ?? ''), c: whole('c') || 1, v, ...(v && rangeEnd && { rangeEnd }) };
}

/** A book's id exactly as it is written, or its place in the Bible: 43 is John. */
function bookOf(named: string): string {
  if (bookById(named)) return named;
  return books[Number.parseInt(named, 10) - 1]?.id ?? 'GEN';
}
