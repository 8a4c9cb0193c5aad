import { type Position, readAddress } from '../../read/core/address';

/** The place at which the reader in a pane stands. */
export interface PaneReaderRef {
  book: string;
  chapter: number;
  verse: number | null;
}

/** The place that a reader's fragment names, with all that is selected there. */
export function positionOf(hash: string): Position | undefined {
  const fields = fieldsOf(hash);
  const book = fields.get('b')?.toUpperCase();
  if (!book || !(Number.parseInt(fields.get('c') ?? '', 10) > 0)) return undefined;
  return { ...readAddress(hash, ''), bid: book };
}

export function readerRefOf(hash: string): PaneReaderRef | undefined {
  const position = positionOf(hash);
  return position && { book: position.bid, chapter: position.c, verse: position.v };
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
