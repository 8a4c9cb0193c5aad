import { asText, asTime } from '../../lib/basics/values';
import { changeTime } from '../../lib/store/latest';
import { randomTail } from '../../lib/store/record-id';
import { listOf } from '../../lib/store/records';
import type { StoreParts } from '../../lib/store/synced-store';

export interface Chapter {
  bid: string;
  c: number;
}

/** A chapter that the user wants at hand. */
export interface PinnedPassage extends Chapter {
  /** When it was pinned. The oldest don't say, and have their place in the list instead. */
  at: number;
}

/** Where the user stopped reading. */
export interface PositionBookmark extends Chapter {
  id: string;
  /** The verse that was selected. */
  v: number | null;
  /** How far the chapter was scrolled, in percent. */
  scrollPct: number;
  at: number;
}

type Place = Pick<PositionBookmark, 'bid' | 'c' | 'v'>;

export const passageId = ({ bid, c }: Chapter) => `${bid}.${c}`;
/** One chapter may have a bookmark with a verse beside one without. */
export const placeId = ({ v, ...chapter }: Place) => `${passageId(chapter)}.${v ?? ''}`;

/** Nothing where no chapter is named. */
function chapterIn({ bid, c }: Record<string, unknown>): Chapter | undefined {
  return typeof bid === 'string' && bid && Number.isInteger(c) ? { bid, c: c as number } : undefined;
}

function asBookmark(found: Record<string, unknown>): PositionBookmark | undefined {
  const chapter = chapterIn(found);
  if (!chapter) return undefined;
  const v = Number.isInteger(found.v) ? (found.v as number) : null;
  const place = { ...chapter, v };
  return {
    ...place,
    id: asText(found.id) || placeId(place),
    scrollPct: Number(asText(found.scrollPct)) || 0,
    at: asTime(found.at),
  };
}

function asPinned(found: Record<string, unknown>): PinnedPassage | undefined {
  const chapter = chapterIn(found);
  return chapter && { ...chapter, at: asTime(found.at) };
}

const bookmarks = listOf<PositionBookmark>(asBookmark, { id: placeId, time: 'at' });
const pins = listOf<PinnedPassage>(asPinned, { id: passageId, time: 'at' });

/** The newest first, and each place once. */
export const bookmarksStore: StoreParts<PositionBookmark[]> = {
  ...storedAs('zan_reader_bookmarks_v1'),
  ...bookmarks,
  parse: (found) => bookmarks.merge(bookmarks.parse(found), []),
};

/** The newest first, and each chapter once. */
export const pinsStore: StoreParts<PinnedPassage[]> = {
  ...storedAs('qv_pinned_passages_v1'),
  ...pins,
  parse(found) {
    const list = pins.parse(found);
    return pins.merge(
      list.map((pin, index) => ({ ...pin, at: pin.at || list.length - index })),
      [],
    );
  },
};

export function withBookmark(list: PositionBookmark[], { bid, c, v }: Place, scrollPct: number) {
  const at = changeTime(list[0]?.at);
  return [{ id: at.toString(36) + randomTail(5), bid, c, v, scrollPct, at }, ...list];
}

export function withPinned(list: PinnedPassage[], { bid, c }: Chapter): PinnedPassage[] {
  return [{ bid, c, at: changeTime(list[0]?.at) }, ...list];
}

function storedAs(key: string) {
  return { key, tool: key, onlyAdded: true };
}
