import { bookById, chapterCount } from '../../lib/bible/books';
import { bookName } from '../../lib/bible/shown-name';
import { phrase } from '../../lib/page/translate';
import { toast } from '../../lib/ui/overlays/notice';
import { closeRails } from '../../lib/ui/rails';
import { isLoading, loadBook, loadedRows, maxChapter } from '../chapter/loaded-books';
import { setPendingRestore } from '../chapter/render';
import { type Position, type RangeEnd, turnedTo, withinBook } from '../core/address';
import { element } from '../elements';
import { reader, type ScrollRestore } from '../page-names';
import { neighbours } from './adjacent-books';
import { startMovement, writeHistory } from './movement';
import { syncSelectors } from './selectors';

/** Jumps to a place, to a range, or to several of a chapter. With a restore record it scrolls to where the reader once was. */
export async function goToBook(
  bid: string,
  c = 1,
  v: number | null = null,
  restore?: ScrollRestore,
  rangeEnd: RangeEnd | null = null,
  others: Position['others'] = null,
): Promise<void> {
  closeRails();
  await arrive({ bid, c: c || 1, v, rangeEnd, others }, () => {
    setPendingRestore(restore);
    reader.renderRead();
  });
}

/** Turns the page to a chapter, which slides in from the side it lies on. A range that goes on there stays selected. */
export async function navigate(
  bid: string,
  c: number,
  v: number | null = null,
  direction = 0,
): Promise<void> {
  const position = v || bid !== reader.state.bid ? { bid, c, v } : turnedTo(c, reader.state);
  await arrive(position, () => reader.renderRead(direction));
}

/** Takes the reader to a place: at once, or as soon as its book is there and the user hasn't gone on. */
async function arrive(position: Position, draw: () => void): Promise<void> {
  const { bid } = position;
  const movement = startMovement(bid);
  const rows = loadedRows(bid) ?? (await loadBook(bid).catch(() => undefined));
  if (!rows) {
    movement.fails();
    toast(phrase`Could not load ${bookName(bid)}`);
    return;
  }
  if (!movement.arrives()) return;
  // Before anything is drawn, this costs no layout.
  if (!position.v) element('readWrap').scrollTop = 0;
  const place = { ...position, ...withinBook(rows, position) };
  Object.assign(reader.state, place, { view: 'read', editing: null, deletingNote: null });
  writeHistory(place, 'pushState');
  syncSelectors();
  draw();
}

export async function prevChap(): Promise<void> {
  const { bid, c } = reader.state;
  const { previous } = neighbours(bid);
  if (c > 1) await reader.navigate(bid, c - 1, null, -1);
  else if (previous) await reader.navigate(previous.id, chapterCount(previous), null, -1);
}

export async function nextChap(): Promise<void> {
  const { bid, c } = reader.state;
  const { next } = neighbours(bid);
  const book = bookById(bid);
  // A book that can't be had is passed over as a whole.
  const last = isLoading(bid) && book ? chapterCount(book) : maxChapter(loadedRows(bid));
  if (c < last) await reader.navigate(bid, c + 1, null, 1);
  else if (next) await reader.navigate(next.id, 1, null, 1);
}
