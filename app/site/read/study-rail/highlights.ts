import { asColour, type Colour } from '../../highlights/core/colours';
import type { LibraryItem } from '../../highlights/core/items';
import { contains, overlap, type Passage, passagesWithout } from '../../lib/bible/passage';
import { holdsRef, writePassages } from '../../lib/bible/references';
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
    takeColourOff(marksInBook('highlight'), verse);
  } else if (current && asColour(current.color) === colour) {
    takeColourOff([current], verse);
  } else {
    const within = marksInBook('highlight').filter((item) =>
      passagesOf(item).every((own) => passages.some((passage) => contains(passage, own))),
    );
    for (const item of within) if (item.ref !== ref) window.ZanLibrary?.toggleHighlight(item.ref);
    if (within.some((item) => item.ref === ref)) window.ZanLibrary?.recolour(ref, colour);
    else window.ZanLibrary?.toggleHighlight(ref, colour);
  }
}

/** Takes the colour off what is chosen. The other verses of each highlight keep it. */
function takeColourOff(highlights: LibraryItem[], verse: number): void {
  const passages = chosen(verse);
  const marked = highlights.filter((item) =>
    passagesOf(item).some((own) => passages.some((passage) => overlap(own, passage))),
  );
  window.ZanLibrary?.unmark(marked, (item) => {
    const own = passagesOf(item);
    const left = passagesWithout(loadedRows(reader.state.bid) ?? [], own, passages);
    return writePassages(own.slice(0, 1).flatMap(({ book }) => left.map((one) => ({ book, ...one }))));
  });
}

/** The bookmarks on what is chosen, and on no more: a longer passage is one thing, and its verses can be saved by themselves. */
const bookmarksOn = (verse: number) =>
  covering('bookmark', verse).filter((item) => holdsRef([item], chosenRef(verse)));

export const isBookmarked = (verse: number): boolean => bookmarksOn(verse).length > 0;

export function toggleBookmarkVerse(verse: number): void {
  const bookmarks = bookmarksOn(verse);
  if (bookmarks.length === 0) window.ZanLibrary?.toggleBookmark(chosenRef(verse));
  else window.ZanLibrary?.unmark(bookmarks);
}
