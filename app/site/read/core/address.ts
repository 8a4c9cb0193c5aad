import { bookById, books } from '../../lib/bible/books';
import { firstReference } from '../../lib/bible/references';
import { placeOf } from './references';

export interface Position {
  bid: string;
  c: number;
  v: number | null;
}

/** The address fragment of a position, as the page writes it. */
export function readerHash({ bid, c, v }: Position): string {
  return `#b=${bid}&c=${c}${v ? `&v=${v}` : ''}`;
}

/** The position that an address names. A fragment wins over the query, even one that names nothing. */
export function readAddress(hash: string, search: string): Position {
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

function positionOf(text: string): Position {
  const reference = firstReference(text);
  if (!reference) return { bid: 'GEN', c: 1, v: null };
  const { id, c, v } = placeOf(reference);
  return { bid: id, c: Math.max(1, c), v: v || null };
}

function fromFields(fields: Map<string, string>): Position {
  const whole = (key: string) => Math.max(0, Number.parseInt(fields.get(key) ?? '', 10) || 0);
  return { bid: bookOf(fields.get('b') ?? ''), c: whole('c') || 1, v: whole('v') || null };
}

/** A book's id exactly as it is written, or its place in the Bible: 43 is John. */
function bookOf(named: string): string {
  if (bookById(named)) return named;
  return books[Number.parseInt(named, 10) - 1]?.id ?? 'GEN';
}
