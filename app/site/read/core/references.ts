import { readPassage } from '../../lib/bible/passage';
import { type Reference, readReference } from '../../lib/bible/references';

/** A place in the Bible as the reader understands it. */
export interface Place {
  id: string;
  c: number;
  v: number | null;
}

/** Without blanks, dots and accents, which are often left out. */
export function unaccentedKey(name: string): string {
  return name
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\s.\p{M}]/gu, '');
}

/** Reads a reference as people write it: "John 3:16", "1 Cor. 13:4-7", "III John". Of a range, its beginning. */
export function parseRef(text: string): Place | null {
  const reference = readReference(text);
  return reference ? placeOf(reference) : null;
}

/**
 * A reference as the reader writes it, which every tool can read: "1 Kgs. 5:1–12" is "1 Kings 5:1-12". Empty for what
 * is no reference.
 */
export function spelledOut(text: string): string {
  const { book, spec = '' } = readReference(text) ?? {};
  return book ? `${book.name} ${spec}`.trim() : '';
}

/** The place of a reference, or its beginning. A book alone is its first chapter. */
export function placeOf({ book, spec }: Reference): Place {
  const { c = 1, v = null } = readPassage(book, spec) ?? {};
  return { id: book.id, c, v };
}
