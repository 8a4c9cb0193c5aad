import type { LibraryItem } from '../../highlights/core/items';
import { spanishName } from '../../lib/bible/book-names';
import { bookById } from '../../lib/bible/books';
import { contains, type Passage } from '../../lib/bible/passage';
import { type BookPassage, readPassages } from '../../lib/bible/references';
import { reader } from '../page-names';

/** What the references of marks name. There may be thousands in a book, and each is asked for at every redraw. */
const passages = new Map<string, BookPassage[]>();

export function passagesOf({ ref }: Pick<LibraryItem, 'ref'>): BookPassage[] {
  const known = passages.get(ref) ?? readPassages(ref);
  passages.set(ref, known);
  return known;
}

/** The marks of the book on screen, or one kind of them, the newest first. Some were made in the page's other language. */
export function marksInBook(type?: 'highlight' | 'bookmark'): LibraryItem[] {
  const book = bookById(reader.state.bid);
  const items = (book && window.ZanLibrary?.inBook([book.name, spanishName(book)])) ?? [];
  return items.filter((item) => !type || item.type === type);
}

/** Whether a mark covers all of a passage. */
export const covers = (item: LibraryItem, passage: Passage): boolean =>
  passagesOf(item).some((own) => contains(own, passage));
