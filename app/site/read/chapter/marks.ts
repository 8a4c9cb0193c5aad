import type { LibraryItem } from '../../highlights/core/items';
import { spanishName } from '../../lib/bible/book-names';
import { bookById } from '../../lib/bible/books';
import { type BookPassage, readPassages } from '../../lib/bible/references';
import { reader } from '../page-names';

/** A highlight or a bookmark, and which verses of the chapter on screen it covers. */
export interface Mark {
  item: LibraryItem;
  first: number;
  last: number;
}

/** What the references of marks name. There may be thousands in a book, and each is asked for at every redraw. */
const passages = new Map<string, BookPassage[]>();

function passagesOf(ref: string): BookPassage[] {
  const known = passages.get(ref) ?? readPassages(ref);
  passages.set(ref, known);
  return known;
}

/** The marks of the chapter on screen, the newest first. Some were made in the page's other language. */
export function marksOnScreen(type: 'highlight' | 'bookmark'): Mark[] {
  const { bid, c } = reader.state;
  const book = bookById(bid);
  if (!book) return [];
  const items = window.ZanLibrary?.inBook([book.name, spanishName(book)]) ?? [];
  return items
    .filter((item) => item.type === type)
    .flatMap((item) =>
      passagesOf(item.ref)
        .filter((passage) => passage.book === book && passage.c <= c && c <= (passage.c2 ?? passage.c))
        .map((passage) => ({ item, ...versesIn(passage, c) })),
    );
}

function versesIn({ c, v, c2 = c, v2 }: BookPassage, chapter: number): Omit<Mark, 'item'> {
  const end = v2 ?? v ?? Number.POSITIVE_INFINITY;
  return {
    first: chapter === c ? (v ?? 1) : 1,
    last: chapter === c2 ? end : Number.POSITIVE_INFINITY,
  };
}
