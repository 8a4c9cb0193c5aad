import { spanishName } from '../../lib/bible/book-names';
import { type Book, chapterCount, verseCount } from '../../lib/bible/books';
import { contains, passagesWithout } from '../../lib/bible/passage';
import { type BookPassage, readPassages, writePassages } from '../../lib/bible/references';
import type { VerseRow } from '../../lib/bible/verse-text';
import { type LibraryItem, visibleItems, withNewMark, withoutMarks, withRestored } from './items';

/**
 * The items with a new mark. Coloured verses that were taken from another highlight go back into that; else it takes the place of
 * its own pieces, but for those with a note. Each bookmark stays as it was made.
 */
export function withJoined(items: LibraryItem[], item: LibraryItem, now: number): LibraryItem[] {
  const wanted = readPassages(item.ref);
  const book = wanted[0]?.book;
  if (!book || item.type === 'bookmark') return withNewMark(items, item);
  const alike = items.filter(
    ({ type, color, deleted }) => color === item.color && type === item.type && !deleted,
  );
  const former = alike.find((one) => one.whole && isWithin(wanted, readPassages(one.whole)));
  if (former) {
    const ref = withPassages(former, wanted, book);
    return withRestored(withoutMarks(items, [former], now), { ...former, ref }, now);
  }
  // To read the references of thousands would hold up the page.
  const beginning = beginningIn(wanted);
  const pieces = alike.filter(
    (one) => beginning.test(one.ref) && !one.note && isWithin(readPassages(one.ref), wanted),
  );
  const [newest] = visibleItems(pieces);
  if (!newest) return withNewMark(items, item);
  const { ref, at } = item;
  const joined = pieces.flatMap((one) => [one.id, ...(one.joined ?? [])]).filter((id) => id !== newest.id);
  const whole = { ...newest, ref, at, ...(joined.length > 0 && { joined }) };
  return withRestored(withoutMarks(items, pieces, now), whole, now);
}

const isWithin = (some: BookPassage[], others: BookPassage[]) =>
  some.every((one) => others.some((other) => other.book === one.book && contains(other, one)));

/** How references begin that name a verse in the chapters of passages. */
function beginningIn(passages: BookPassage[]): RegExp {
  const chapters = passages.flatMap(({ book, c, c2 = c }) =>
    Array.from({ length: c2 - c + 1 }, (_, index) => `(?:${book.name}|${spanishName(book)}) ${c + index}`),
  );
  return new RegExp(`^(?:${[...new Set(chapters)].join('|')})\\b`);
}

/** What a mark covers once it has some of its former verses again. */
function withPassages({ ref, whole = '' }: LibraryItem, back: BookPassage[], book: Book): string {
  const rows = rowsOf(book);
  const covered = [...readPassages(ref), ...back];
  if (passagesWithout(rows, readPassages(whole), covered).length === 0) return whole;
  return writePassages(passagesWithout(rows, covered, []).map((one) => ({ book, ...one })));
}

/** The verses of a book, or of some of its chapters, without their words. */
export const rowsOf = (book: Book, first = 1, last = chapterCount(book)): VerseRow[] =>
  Array.from({ length: last - first + 1 }, (_, index) => first + index).flatMap((chapter) =>
    Array.from({ length: verseCount(book, chapter) }, (_, index): VerseRow => [chapter, index + 1, []]),
  );
