import { bookById, englishName } from '../../../lib/bible/books';
import { readerHash } from '../../../read/core/address';

export interface VerseKey {
  bid: string;
  c: number;
  v: number;
}

/** A verse's key, "JHN.3.16", and nothing more. Whether there is such a book is not asked. */
const WHOLE_KEY = /^([a-z\d]{2,4})\.(\d+)\.(\d+)$/i;

export function readKey(key: string, form = WHOLE_KEY): VerseKey | undefined {
  const [, code, c, v] = form.exec(key) ?? [];
  return code ? { bid: code.toUpperCase(), c: Number(c), v: Number(v) } : undefined;
}

export const readerLink = (verse: VerseKey) => `/read/${readerHash(verse)}`;

/** The service writes some books by their names. */
const NAMED_KEY = /^([a-z\d]{2,10})\.(\d+)\.(\d+)$/i;
const BOOK_ALIASES: Record<string, string> = {
  PSALM: 'PSA',
  PSALMS: 'PSA',
  PS: 'PSA',
  SONG: 'SNG',
  MARK: 'MRK',
  MATT: 'MAT',
  LUKE: 'LUK',
  JOHN: 'JHN',
  ACTS: 'ACT',
  REVELATION: 'REV',
};

/** The verse that a service's key names. */
export function parseCanonical(key: string): VerseKey | undefined {
  const verse = readKey(key.trim(), NAMED_KEY);
  const book = verse && bookById(BOOK_ALIASES[verse.bid] ?? verse.bid);
  return book && { ...verse, bid: book.id };
}

/** How a verse is called that may come without its reference. */
export function labelOf({ ref, canonical }: { ref: string; canonical: string }): string {
  const verse = parseCanonical(canonical);
  return ref || (verse ? `${englishName(verse.bid)} ${verse.c}:${verse.v}` : canonical);
}
