/*
 * Keeps the user's reading positions in a synced store and lists them in the rail, followed by the
 * verses that are bookmarked in the library. The toolbar button adds a bookmark for the reader's
 * current place or removes the one that is there, and a redraw then brings list and button in line
 * with the store. The verses are not in this store: they are read from window.ZanLibrary at each
 * drawing, and followMarks asks for a new drawing.
 */
import { followMarks, LIBRARY_KEY } from '../../highlights/core/follow-marks';
import type { LibraryItem } from '../../highlights/core/items';
import { writePassages } from '../../lib/bible/references';
import { bookName } from '../../lib/bible/shown-name';
import { html, nothing, render, whenParsed } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { latestFirst } from '../../lib/store/latest';
import { createStore } from '../../lib/store/synced-store';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { noneHereYet } from '../../lib/ui/none-yet';
import { toast, toastAction } from '../../lib/ui/overlays/notice';
import { closeRails } from '../../lib/ui/rails';
import { displayRef } from '../chapter/loaded-books';
import { passagesOf } from '../chapter/marks';
import { scrolledPercent } from '../chapter/reading-area';
import { placeNamed } from '../core/address';
import { bookmarksStore, type PositionBookmark, placeId, withBookmark } from '../core/kept-places';
import { element } from '../elements';
import { reader } from '../page-names';
import { openPlace } from '../search/search';

/** So many verses are listed. The library has them all. */
const MOST_VERSES = 8;

const store = createStore({ ...bookmarksStore, onNews: redraw });

export function initBookmarks(): void {
  element('btnBookmarkPos').addEventListener('click', toggleBookmark);
  redraw();
  // What is marked shows in the text first: the rail has to look through thousands of marks.
  whenParsed(() => followMarks(() => requestIdleCallback(renderBookmarks)));
}

function toggleBookmark(): void {
  const bookmark = bookmarkHere();
  if (bookmark) {
    remove(bookmark);
    return;
  }
  // The toast depends on what the write reports, but the redraw does not: after a failed write the
  // button must show what the store really holds.
  const isKept = store.write(withBookmark(store.read(), reader.state, scrolledPercent()));
  if (isKept) toast(t('reader.bookmark.added', 'Bookmark saved'));
  redraw();
}

/**
 * Finds the bookmark by the same placeId that remove() hands to the store, so what lights the
 * button is also what a second press removes.
 */
function bookmarkHere(): PositionBookmark | undefined {
  const here = placeId(reader.state);
  return store.read().find((bookmark) => placeId(bookmark) === here);
}

function remove(bookmark: PositionBookmark): void {
  store.remove(placeId(bookmark));
  redraw();
  toastAction(t('reader.bookmark.removed', 'Bookmark removed'), 'Undo', () => {
    // Undo reads the store when it is clicked, not when the bookmark was removed, so bookmarks
    // saved in between stay.
    store.write(bookmarksStore.merge([bookmark], store.read()));
    redraw();
  });
}

function redraw(): void {
  renderBookmarks();
  updateBookmarkBtn();
}

/**
 * The button depends on the reader's place as well as on the store, so it has to be updated after
 * a move to another place, too.
 */
export function updateBookmarkBtn(): void {
  const isBookmarked = bookmarkHere() !== undefined;
  const button = element('btnBookmarkPos');
  button.classList.toggle('pinned', isBookmarked);
  button.ariaPressed = String(isBookmarked);
}

/** Lists where the user stopped reading, and then the verses that are bookmarked themselves. */
export function renderBookmarks(): void {
  // The newest bookmark shows twice, as the card for reading on and as a row of its own. While the
  // library's module is not there, its verses count as none.
  const bookmarks = store.read();
  const [newest] = latestFirst(bookmarks, ({ at }) => at);
  const verses = window.ZanLibrary?.list('bookmark') ?? [];
  const empty = t(
    'reader.bookmark.empty',
    'No bookmarks yet. Tap the bookmark icon in the toolbar to save your place.',
  );
  // With 11 bookmarked verses, eight rows and a button for all 11 are drawn; with exactly eight
  // there is no button. The two nested noneHereYet calls let the hint through only when neither
  // the bookmarks nor the library are still being fetched.
  render(
    newest || verses.length > 0
      ? [
          newest ? continueCard(newest) : nothing,
          bookmarks.map(placeRow),
          verses.slice(0, MOST_VERSES).map(verseRow),
          verses.length > MOST_VERSES ? allVerses(verses.length) : nothing,
        ]
      : noneHereYet(bookmarksStore.key, noneHereYet(LIBRARY_KEY, html`<p class="hub-hint">${empty}</p>`)),
    element('bookmarkList'),
  );
}

function continueCard(bookmark: PositionBookmark) {
  return html`<button type="button" class="rail-action refchip" @click=${() => openBookmark(bookmark)}>
    <span>▶ ${t('reader.bookmark.continue', 'Continue reading')}</span>
    <small>${displayRef(bookmark)} · ${bookmark.scrollPct}%</small>
  </button>`;
}

const placeRow = (bookmark: PositionBookmark) =>
  row(
    displayRef(bookmark),
    t('reader.bookmark.saved', 'Saved'),
    () => openBookmark(bookmark),
    () => remove(bookmark),
  );

function verseRow(item: LibraryItem) {
  const ref = writePassages(passagesOf(item), ({ id }) => bookName(id)) || item.ref;
  const open = () => {
    const place = placeNamed(item.ref);
    if (place) openPlace(place);
  };
  // The library hands back the function that undoes the removal, or nothing, and then no Undo is
  // offered.
  const removeVerse = () => {
    const takeBack = window.ZanLibrary?.remove(item.id);
    if (takeBack) toastAction(t('reader.bookmark.removed', 'Bookmark removed'), 'Undo', takeBack);
  };
  return row(ref, '★', open, removeVerse);
}

/**
 * The listener for second clicks sits on the whole row, so it covers both buttons. After a removal
 * the next row can move up under the pointer.
 */
function row(ref: string, mark: string, open: () => unknown, removeIt: () => void) {
  return html`<div class="rail-row" @click=${ignoreSecondClick}>
    <button type="button" class="rail-entry hub-row compact" aria-label=${ref} @click=${open}>
      <span class="hub-row-main">${ref}</span> <small>${mark}</small>
    </button>
    <button type="button" class="hub-icon-btn hub-btn-small" aria-label=${t('reader.bookmark.remove', 'Remove bookmark')} @click=${removeIt}>✕</button>
  </div>`;
}

function allVerses(count: number) {
  return html`<button type="button" class="hub-btn-text hub-accent" @click=${() => window.ZanLibrary?.open('bookmark')}>
    ${t('reader.bookmark.all', 'All {n} bookmarked verses', { n: count })}
  </button>`;
}

async function openBookmark({ bid, c, v, scrollPct }: PositionBookmark): Promise<void> {
  // This must be awaited: rails closed before the verse is reached could be opened again by it.
  await reader.goToBook(bid, c, v, { bid, c, v, scrollPct });
  // A verse opens the study rail on a narrow screen, over the text that the user wants to go on reading.
  closeRails();
}
