import { readDoc } from '../../builder/core/normalise';
import type { Doc } from '../../builder/core/types';
import { parseList } from '../../lib/store/records';
import { keepJson, readJson, removeKey, writeJson } from '../../lib/store/storage';
import { besideText, isBeside, textIn } from './live-stamp';

/**
 * Documents as closed windows have left them, with words that weren't in their session's text yet. Another window that has
 * the text writes over what stands beside that in storage, so it brings them in from here.
 */
export const LEFT_KEY = 'qv_collab_left_v1';
const ROOM_KEY = `${LEFT_KEY}:room`;

export const leftWords = (): Doc[] => parseList(readJson(LEFT_KEY), readDoc);

/** Of documents, what their sessions' texts lack. Years of work leave little room in storage, and the rest stands there. */
const besideIn = (docs: Doc[]) =>
  docs
    .map((doc) => {
      const live = besideText(doc, textIn(doc));
      return {
        id: doc.id,
        liveText: doc.liveText,
        live,
        sections: doc.sections.filter(({ id }) => id in live),
      };
    })
    .filter(isBeside);

/** To be called when a window closes. */
export function leaveWords(docs: Doc[]): void {
  const own = besideIn(docs);
  if (own.length > 0) writeJson(LEFT_KEY, [...besideIn(leftWords()), ...own]);
}

/** Whether storage would take what a window leaves. To leave it already would hand it to others while the window may stay open. */
export function hasRoomToLeave(docs: Doc[]): boolean {
  const own = besideIn(docs);
  if (own.length === 0) return true;
  const hasRoom = writeJson(ROOM_KEY, own);
  removeKey(ROOM_KEY);
  return hasRoom;
}

export function takeLeftWords(isTaken: (doc: Doc) => boolean): Doc[] {
  const left = leftWords();
  const others = left.filter((doc) => !isTaken(doc));
  if (others.length > 0) keepJson(LEFT_KEY, others);
  else if (left.length > 0) removeKey(LEFT_KEY);
  return left.filter(isTaken);
}

/** To be called with what is stored when a page opens: unless another one has written over it, what was left stands there. */
export function adoptWords(docs: Doc[]): void {
  const isOverwritten = ({ id }: Doc) => docs.some((doc) => doc.id === id && doc.live && !isBeside(doc));
  takeLeftWords((doc) => !isOverwritten(doc));
}
