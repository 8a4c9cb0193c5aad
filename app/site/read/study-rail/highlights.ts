import { asColour, type Colour } from '../../highlights/core/colours';
import type { LibraryItem } from '../../highlights/core/items';
import { contains, overlap, type Passage, passagesWithout } from '../../lib/bible/passage';
import { writePassages } from '../../lib/bible/references';
import { loadedRows } from '../chapter/loaded-books';
import { covers, marksInBook, passagesOf } from '../chapter/marks';
import { isRangeSelected, selectedPassages, selectionResource, verseRef } from '../chapter/verse-resource';
import { reader } from '../page-names';

/** What is marked: all that is selected, else the verse. */
const chosen = (verse: number): Passage[] =>
  isRangeSelected() ? selectedPassages() : [{ c: reader.state.c, v: verse, v2: null }];

const chosenRef = (verse: number) => (isRangeSelected() ? (selectionResource().ref ?? '') : verseRef(verse));

const covering = (type: 'highlight' | 'bookmark', verse: number) =>
  marksInBook(type).filter((item) => chosen(verse).every((passage) => covers(item, passage)));

export function currentHighlight(verse: number): Colour | 'none' {
  const [item] = covering('highlight', verse);
  return item ? asColour(item.color) : 'none';
}

/** Highlights all that is selected, or a verse. Choosing the colour that it has takes that away. */
export function setHighlightVerse(verse: number, colour: Colour | 'none'): void {
  const [passages, ref, [current]] = [chosen(verse), chosenRef(verse), covering('highlight', verse)];
  if (colour === 'none') {
    for (const item of marksInBook('highlight')) unmark(item, passages);
  } else if (current && asColour(current.color) === colour) {
    unmark(current, passages);
  } else {
    const within = marksInBook('highlight').filter((item) =>
      passagesOf(item).every((own) => passages.some((passage) => contains(passage, own))),
    );
    for (const item of within) if (item.ref !== ref) window.ZanLibrary?.toggleHighlight(item.ref);
    if (within.some((item) => item.ref === ref)) window.ZanLibrary?.recolour(ref, colour);
    else window.ZanLibrary?.toggleHighlight(ref, colour);
  }
}

/** Takes a colour or a bookmark off passages. Its other verses keep it. */
function unmark(item: LibraryItem, passages: Passage[]): void {
  const own = passagesOf(item);
  const [book] = own.map(({ book }) => book);
  const isMarked = own.some((one) => passages.some((passage) => overlap(one, passage)));
  if (!book || !isMarked) return;
  const left = passagesWithout(loadedRows(book.id) ?? [], own, passages);
  if (left.length === 0) toggle(item);
  else window.ZanLibrary?.narrow(item, writePassages(left.map((one) => ({ book, ...one }))));
}

function toggle({ type, ref }: LibraryItem): void {
  if (type === 'bookmark') window.ZanLibrary?.toggleBookmark(ref);
  else window.ZanLibrary?.toggleHighlight(ref);
}

export const isBookmarked = (verse: number): boolean => covering('bookmark', verse).length > 0;

export function toggleBookmarkVerse(verse: number): void {
  const bookmarks = covering('bookmark', verse);
  for (const bookmark of bookmarks) unmark(bookmark, chosen(verse));
  if (bookmarks.length === 0) window.ZanLibrary?.toggleBookmark(chosenRef(verse));
}
