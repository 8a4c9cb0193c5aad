/*
 * Moves the reader from place to place: goToBook jumps, navigate turns the page, and prevChap and
 * nextChap work out the neighbouring chapter and leave the rest to reader.navigate. Both goToBook
 * and navigate wait for arrive, which gets the book and then writes the place into reader.state
 * and the history. They draw only when it answers true, so the drawing finds the new state in
 * place.
 */
import { renderBookmarks, updateBookmarkBtn } from './bookmarks';
import { bookName, loadBook, loadedRows, maxChapter } from './books';
import { element } from './elements';
import { startMovement, writeHistory } from './movement';
import { neighbours } from './neighbours';
import { reader, type ScrollRestore } from './page-names';
import { updatePinBtn } from './passages';
import { closeMobileRails } from './rails';
import { setPendingRestore } from './render';
import { syncSelectors } from './selectors';
import { toast } from './toast';

/** Jumps to a place. With a restore record it scrolls to where the reader once was. */
export async function goToBook(
  bid: string,
  c = 1,
  v: number | null = null,
  restore?: ScrollRestore,
): Promise<void> {
  closeMobileRails();
  // The default covers only a chapter left out; a 0 becomes chapter 1 here.
  if (await arrive(bid, c || 1, v)) {
    setPendingRestore(restore);
    reader.renderRead();
    // With a verse or a restore record the scroll position is not reset, since the place to show
    // may lie further down.
    if (!restore && !v) element('readWrap').scrollTop = 0;
    updatePlaceButtons();
  }
}

/** Turns the page to a chapter, which slides in from the side it lies on. */
export async function navigate(
  bid: string,
  c: number,
  v: number | null = null,
  direction = 0,
): Promise<void> {
  // A restore record belongs to the jump that brought it, and must not carry over to this chapter.
  setPendingRestore(undefined);
  if (await arrive(bid, c, v)) {
    reader.renderRead(direction);
    if (!v) element('readWrap').scrollTop = 0;
    updatePlaceButtons();
  }
}

/** Takes the reader's state to a place as soon as its book is there. False when it can't be, or others came first. */
async function arrive(bid: string, c: number, v: number | null): Promise<boolean> {
  const isLatest = startMovement();
  try {
    const rows = loadedRows(bid) ?? (await loadBook(bid));
    if (!isLatest()) return false;
    // The last chapter is known only from the rows, so the limit comes after loading: chapter 30
    // of a book with 28 becomes 28. The history gets this place, not the one asked for.
    const place = { bid, c: Math.min(c, maxChapter(rows)), v };
    // An open edit, a note about to be deleted and a selected range belong to the place being
    // left, so they end here.
    Object.assign(reader.state, {
      ...place,
      view: 'read',
      editing: null,
      deletingNote: null,
      rangeEnd: null,
    });
    writeHistory(place, 'pushState');
    syncSelectors();
    return true;
  } catch (error) {
    console.error('A book could not be loaded:', error);
    if (isLatest()) setPendingRestore(undefined);
    toast(`Could not load ${bookName(bid)}`);
    return false;
  }
}

function updatePlaceButtons(): void {
  updatePinBtn();
  updateBookmarkBtn();
  renderBookmarks();
}

export async function prevChap(): Promise<void> {
  const { bid, c } = reader.state;
  const { previous } = neighbours(bid);
  if (c > 1) {
    await reader.navigate(bid, c - 1, null, -1);
  } else if (previous) {
    const isLatest = startMovement();
    try {
      // Going back from chapter 1 leads to the end of the book before, whose last chapter is
      // counted from its rows. So that book is loaded before the turn.
      const last = maxChapter(await loadBook(previous.id));
      if (isLatest()) await reader.navigate(previous.id, last, null, -1);
    } catch {
      toast(`Could not load ${bookName(previous.id)}`);
    }
  }
}

export async function nextChap(): Promise<void> {
  const { bid, c } = reader.state;
  const { next } = neighbours(bid);
  // After the last chapter comes chapter 1 of the next book. At the end of the last book nothing
  // happens.
  if (c < maxChapter(loadedRows(bid))) await reader.navigate(bid, c + 1, null, 1);
  else if (next) await reader.navigate(next.id, 1, null, 1);
}
