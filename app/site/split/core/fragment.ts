/** The place at which the reader in a pane stands. */
export interface PaneReaderRef {
  book: string;
  chapter: number;
  verse: number | null;
}

/** The place that a reader's fragment names. */
export function readerRefOf(hash: string): PaneReaderRef | undefined {
  const fields = fieldsOf(hash);
  const whole = (key: string) => Number.parseInt(fields.get(key) ?? '', 10);
  const book = fields.get('b')?.toUpperCase();
  if (!book || !(whole('c') > 0)) return undefined;
  return { book, chapter: whole('c'), verse: whole('v') > 0 ? whole('v') : null };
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
