/*
 * Turns the page's address into the reader's state, loads the book, corrects the position to what
 * the book holds, and then draws. The state is replaced before the loading, so it names the new
 * place while the old text may still show.
 */
import { html, render } from '../lib/page';
import { t } from '../lib/text';
import type {} from '../shared/activity-log';
import { readAddress, readerHash } from './address';
import { renderBookmarks, updateBookmarkBtn } from './bookmarks';
import { loadBook, maxChapter } from './books';
import { element } from './elements';
import { startMovement, writeHistory } from './movement';
import { reader } from './page-names';
import { syncSelectors } from './selectors';

/** Goes to the position that the address names. */
export async function loadFromHash(): Promise<void> {
  const isLatest = startMovement();
  const position = readAddress(location.hash, location.search);
  reader.state = { view: 'read', ...position, editing: null, deletingNote: null };
  writeHistory(position, 'replaceState');
  try {
    const rows = await loadBook(position.bid);
    // Another movement has begun during the loading; drawing now would overwrite it.
    if (!isLatest()) return;
    // Chapter 99 of a book with 50 becomes 50, and a verse not found there becomes null.
    const c = Math.min(position.c, maxChapter(rows));
    const v = rows.some(([chapter, verse]) => chapter === c && verse === position.v) ? position.v : null;
    Object.assign(reader.state, { c, v });
    if (c !== position.c || v !== position.v) writeHistory({ ...position, c, v }, 'replaceState');
    syncSelectors();
    reader.renderRead();
    updateBookmarkBtn();
    renderBookmarks();
    logOpening();
  } catch (error) {
    // A failure of an overtaken movement stays silent.
    if (!isLatest()) return;
    console.error('A book could not be loaded:', error);
    const message = t('reader.loadFailed', 'Could not load Bible text.');
    render(html`<p class="rp-empty">${message}</p>`, element('readPane'));
    syncSelectors();
  }
}

/** Back and forward, and links that set the fragment, come this way; the page's own rewrites need nothing done. */
export function handleHashChange(): void {
  if (location.hash !== readerHash(reader.state)) reader.loadFromHash();
}

function logOpening(): void {
  // Without a verse, `ref` reads "John 3" while `canonical` falls back to verse 1: "JHN.3.1".
  const { bid, c, v } = reader.state;
  const book = reader.BOOKS.find(({ id }) => id === bid)?.name ?? bid;
  window.ActivityLog?.log('reader_open', {
    ref: `${book} ${c}${v ? `:${v}` : ''}`,
    book,
    book_code: bid,
    chapter: c,
    verse: v,
    canonical: `${bid}.${c}.${v ?? 1}`,
    url: `/read/${readerHash({ bid, c, v })}`,
  });
}
