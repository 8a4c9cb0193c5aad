/**
 * The pairs of a table of verses: "MAT 4:7 DEU 6:16; 4:15-16 ISA 9:1-2; 8:4 LEV 14:2, LEV 13:2" is five, of which the
 * first is ["MAT|4:7", "DEU|6:16"]. A verse without a book is of the same one as that before it.
 */
export function pairsOf(table: string): [ref: string, other: string][] {
  let book = '';
  return table.split(';').flatMap((item) => {
    const [, named = book, place = '', others = ''] = /^\s*(?:(\w{3}) )?(\d\S+) (.+)$/s.exec(item) ?? [];
    book = named;
    return others.split(/,\s+/).flatMap((other) => {
      const [otherBook = '', otherPlace = ''] = other.split(' ');
      const otherRefs = refsOf(otherBook, otherPlace);
      return refsOf(book, place).map((ref, at): [string, string] => [ref, otherRefs[at] ?? '']);
    });
  });
}

/** "MAT|4:15" and "MAT|4:16" of "4:15-16". */
function refsOf(bookId: string, place: string): string[] {
  const [chapter, first = '', last = first] = place.split(/[:-]/);
  const count = Number(last) - Number(first) + 1;
  return Array.from({ length: count }, (_, step) => `${bookId}|${chapter}:${Number(first) + step}`);
}
