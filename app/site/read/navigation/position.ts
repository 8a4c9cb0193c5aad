import { englishName } from '../../lib/bible/books';
import type { VerseRow } from '../../lib/bible/verse-text';
import { whenListedHaveRun } from '../../lib/page/load-script';
import { html, render } from '../../lib/page/page';
import { phrase, t } from '../../lib/page/translate';
import { closeAllFleeting } from '../../lib/ui/overlays/layers';
import { toast } from '../../lib/ui/overlays/notice';
import { returnToPlace } from '../chapter/hold-place';
import { displayRef, loadBook, loadedRows } from '../chapter/loaded-books';
import { noteReading, startDrawing } from '../chapter/render';
import { type Position, positionName, readerHash, withinBook } from '../core/address';
import { isUnasked, openingPosition } from '../core/last-place';
import { element } from '../elements';
import { isWritingNote } from '../notes/note-drafts';
import { reader } from '../page-names';
import { offerAll } from '../search/search';
import { startOver, writeHistory } from './movement';
import { syncSelectors } from './selectors';

/** Goes to the position that the address names, or on from where the reader was left. */
export async function loadFromHash(): Promise<void> {
  const { missing, beyond, list, isUnasked: isBeginning, ...position } = openingPosition();
  const movement = startOver(position.bid);
  const editing = isWritingNote() ? reader.state.editing : null;
  reader.state = { view: 'read', ...position, editing, deletingNote: null };
  writeHistory(position, 'replaceState', { isUnasked: isBeginning });
  // A page that is being turned stays where it was: its chapter is no longer the one to be drawn.
  startDrawing();
  if (reader.curRows.length > 0 && !loadedRows(position.bid)) leaveChapter();
  const rows = loadedRows(position.bid) ?? (await loadBook(position.bid).catch(() => undefined));
  if (!rows) {
    if (movement.fails()) showFailure();
  } else if (movement.arrives()) {
    keepWithin(rows, position);
    syncSelectors();
    if (missing) {
      showMissing(missing);
      return;
    }
    reader.renderRead();
    if (!reader.state.v) returnToPlace();
    if (beyond) toast(beyond);
    if (list) offerAll(list);
    if (isBeginning) awaitReader();
    else noteOpening();
  }
}

/** What nobody has asked for was read once somebody moves or clicks in its text. */
function awaitReader(): void {
  const text = element('readWrap');
  const begin = () => {
    for (const type of ['scroll', 'click']) text.removeEventListener(type, begin);
    if (!isUnasked()) return;
    writeHistory(reader.state, 'replaceState', { isUnasked: false });
    noteReading();
    noteOpening();
  };
  for (const type of ['scroll', 'click']) text.addEventListener(type, begin);
}

function noteOpening(): void {
  if (window.ActivityLog) logOpening();
  else void whenListedHaveRun().then(logOpening);
}

/** Takes the last place's verse from the rail: what is written there now would be a note on the next place's. */
function leaveChapter(): void {
  reader.curRows = [];
  reader.renderStudy();
}

function keepWithin(rows: VerseRow[], position: Position): void {
  Object.assign(reader.state, withinBook(rows, position));
  if (location.hash !== readerHash(reader.state)) writeHistory(reader.state, 'replaceState');
}

/** Says that the book ends before what was asked for. Nothing else is opened in its place, but for the asking. */
function showMissing(reason: string): void {
  leaveChapter();
  render(
    html`<p class="rp-empty">${phrase(reason)}</p>
      <button type="button" @click=${() => reader.renderRead()}>${t('reader.search.goTo', 'Go to {ref}', { ref: displayRef(reader.state) })}</button>`,
    element('readPane'),
  );
}

function showFailure(): void {
  render(
    html`<p class="rp-empty">${t('reader.loadFailed', 'Could not load Bible text.')}</p>
      <button type="button" @click=${() => reader.loadFromHash()}>${t('common.tryAgain', 'Try again')}</button>`,
    element('readPane'),
  );
  syncSelectors();
}

/** Follows back and forward, and links that set the fragment. The page's own rewrites need nothing done. */
export function handleHashChange(): void {
  if (history.state && location.hash === readerHash(reader.state)) return;
  // A menu may be for the verse that is being left.
  closeAllFleeting();
  reader.loadFromHash();
}

function logOpening(): void {
  const { bid, c, v } = reader.state;
  const book = englishName(bid);
  window.ActivityLog?.log('reader_open', {
    ref: positionName(reader.state),
    book,
    book_code: bid,
    chapter: c,
    verse: v,
    canonical: `${bid}.${c}.${v ?? 1}`,
    url: `/read/${readerHash(reader.state)}`,
  });
}
