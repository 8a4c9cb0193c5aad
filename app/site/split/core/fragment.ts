import { readAddress } from '../../read/core/address';

/** The place at which the reader in a pane stands. */
export interface PaneReaderRef {
  book: string;
  chapter: number;
  verse: number | null;
}

/** The place that a reader's fragment names. */
export function readerRefOf(hash: string): PaneReaderRef | undefined {
  const fields = fieldsOf(hash);
  const book = fields.get('b')?.toUpperCase();
  if (!book || !(Number.parseInt(fields.get('c') ?? '', 10) > 0)) return undefined;
  const { c, v } = readAddress(hash, '');
  return { book, chapter: c, verse: v };
}

/** What a fragment says, by its names. Of two values with one name the last holds. */
export function fieldsOf(hash: string): Map<string, string> {
  const pairs = hash.replace(/^#/, '').split('&');
  return new Map(
    pairs
      .filter((pair) => pair.includes('='))
      .map((pair) => [pair.slice(0, pair.indexOf('=')), pair.slice(pair.indexOf('=') + 1)]),
  );
}
