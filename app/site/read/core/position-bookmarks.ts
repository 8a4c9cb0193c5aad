import { randomTail } from '../../lib/store/record-id';
import { keepJson } from '../../lib/store/storage';
import { readPlaces } from './stored-places';

/** Where the user stopped reading. Kept on this device only. */
export interface PositionBookmark {
  id: string;
  bid: string;
  c: number;
  /** The verse that was selected. */
  v: number | null;
  /** How far the chapter was scrolled, in percent. */
  scrollPct: number;
  at: number;
}

type Place = Pick<PositionBookmark, 'bid' | 'c' | 'v'>;

export const BOOKMARKS_KEY = 'zan_reader_bookmarks_v1';

/** All bookmarks, the newest first. */
export function loadBookmarks(): PositionBookmark[] {
  return readPlaces<PositionBookmark>(BOOKMARKS_KEY).sort((a, b) => b.at - a.at);
}

/** The bookmark at a place. One chapter may have one with a verse beside one without. */
export function findBookmark({ bid, c, v }: Place): PositionBookmark | undefined {
  return loadBookmarks().find((other) => other.bid === bid && other.c === c && other.v === v);
}

/** Adds a bookmark; false when storage is full. */
export function addBookmark(place: Place, scrollPct: number): boolean {
  const at = Date.now();
  const id = at.toString(36) + randomTail(5);
  const { bid, c, v } = place;
  return keepJson(BOOKMARKS_KEY, [{ id, bid, c, v, scrollPct, at }, ...loadBookmarks()]);
}

export function removeBookmark({ id }: PositionBookmark): void {
  keepJson(
    BOOKMARKS_KEY,
    loadBookmarks().filter((bookmark) => bookmark.id !== id),
  );
}

export function restoreBookmark(bookmark: PositionBookmark): void {
  keepJson(BOOKMARKS_KEY, [bookmark, ...loadBookmarks()]);
}
