import { type Book, bookById, books } from './books';

/**
 * By a book's code, what people write for it, parted by commas: `{ PSA: 'Psalm, Ps' }`. Each tool has a table of its
 * own: "Is" and "So" are welcome in a field for references, and a nuisance elsewhere.
 */
export type AliasTable = Record<string, string>;

export interface BookLookupOptions {
  /** Knows "II Kings" as well. */
  romanNumerals?: boolean;
  /** What makes two spellings one. */
  keyOf?(name: string): string;
}

/** Makes the function that finds a book by its English name, its code, or one of its aliases. */
export function createBookLookup(
  aliases: AliasTable,
  { romanNumerals = false, keyOf = nameKey }: BookLookupOptions = {},
): (name: string) => Book | undefined {
  const byKey = new Map<string, Book | undefined>();
  function fill(): void {
    for (const book of books) {
      byKey.set(keyOf(book.id), book).set(keyOf(book.name), book);
      if (romanNumerals) byKey.set(keyOf(withRomanNumeral(book.name)), book);
    }
    for (const [alias, id] of aliasPairs(aliases)) byKey.set(keyOf(alias), bookById(id));
  }
  return (name) => {
    // Not before: a page has many of these, and asks few of them while it opens.
    if (byKey.size === 0) fill();
    return byKey.get(keyOf(name));
  };
}

export function aliasPairs(aliases: AliasTable): [alias: string, id: string][] {
  return Object.entries(aliases).flatMap(([id, forms]) =>
    forms.split(', ').map((alias): [string, string] => [alias, id]),
  );
}

/** "1 Sam.", "1Sam" and "1 sam" are one name. */
function nameKey(name: string): string {
  return name.toLowerCase().replace(/[\s.]/g, '');
}

/** Without accents too: they are often left out. */
export function unaccentedKey(name: string): string {
  return nameKey(name).normalize('NFD').replace(/\p{M}/gu, '');
}

function withRomanNumeral(name: string): string {
  return name.replace(/^[123]/, (digit) => 'I'.repeat(Number(digit)));
}
