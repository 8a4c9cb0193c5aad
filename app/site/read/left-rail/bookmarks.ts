import { html, render } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { followStored } from '../../lib/store/storage';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { toast, toastAction } from '../../lib/ui/overlays/notice';
import { closeRails } from '../../lib/ui/rails';
import { displayRef } from '../chapter/loaded-books';
import { scrolledPercent } from '../chapter/reading-area';
import { element } from '../elements';
import { reader } from '../page-names';
import {
  addBookmark,
  BOOKMARKS_KEY,
  findBookmark,
  loadBookmarks,
  type PositionBookmark,
  removeBookmark,
  restoreBookmark,
} from './bookmark-store';

export function initBookmarks(): void {
  element('btnBookmarkPos').addEventListener('click', toggleBookmark);
  followStored(BOOKMARKS_KEY, redraw);
  redraw();
}

function toggleBookmark(): void {
  const bookmark = findBookmark(reader.state);
  if (bookmark) {
    remove(bookmark);
    return;
  }
  if (addBookmark(reader.state, scrolledPercent())) {
    toast(t('reader.bookmark.added', 'Bookmark saved'));
  }
  redraw();
}

function remove(bookmark: PositionBookmark): void {
  removeBookmark(bookmark);
  redraw();
  toastAction(t('reader.bookmark.removed', 'Bookmark removed'), 'Undo', () => {
    restoreBookmark(bookmark);
    redraw();
  });
}

function redraw(): void {
  renderBookmarks();
  updateBookmarkBtn();
}

export function updateBookmarkBtn(): void {
  const isBookmarked = findBookmark(reader.state) !== undefined;
  const button = element('btnBookmarkPos');
  button.classList.toggle('pinned', isBookmarked);
  button.ariaPressed = String(isBookmarked);
}

export function renderBookmarks(): void {
  const bookmarks = loadBookmarks();
  const [newest] = bookmarks;
  const empty = t(
    'reader.bookmark.empty',
    'No bookmarks yet. Tap the bookmark icon in the toolbar to save your place.',
  );
  render(
    newest ? [continueCard(newest), bookmarks.map(bookmarkRow)] : html`<p class="hub-hint">${empty}</p>`,
    element('bookmarkList'),
  );
}

function continueCard(bookmark: PositionBookmark) {
  return html`<button type="button" class="rail-action refchip" @click=${() => openBookmark(bookmark)}>
    <span>▶ ${t('reader.bookmark.continue', 'Continue reading')}</span>
    <small>${displayRef(bookmark)} · ${bookmark.scrollPct}%</small>
  </button>`;
}

function bookmarkRow(bookmark: PositionBookmark) {
  const ref = displayRef(bookmark);
  return html`<div class="rail-row" @click=${ignoreSecondClick}>
    <button type="button" class="rail-entry hub-row compact" aria-label=${ref} @click=${() => openBookmark(bookmark)}>
      <span class="hub-row-main">${ref}</span> <small>${t('reader.bookmark.saved', 'Saved')}</small>
    </button>
    <button type="button" class="hub-icon-btn hub-btn-small" aria-label=${t('reader.bookmark.remove', 'Remove bookmark')} @click=${() => remove(bookmark)}>✕</button>
  </div>`;
}

async function openBookmark({ bid, c, v, scrollPct }: PositionBookmark): Promise<void> {
  await reader.goToBook(bid, c, v, { bid, c, v, scrollPct });
  // A verse opens the study rail on a narrow screen, over the text that the user wants to go on reading.
  closeRails();
}
