import { type Position, readerHash } from '../core/address';
import { isUnasked, keepPlace } from '../core/last-place';

/** The reader's name in the history entries that it writes. */
const TOOL = 'bible';

/** A way to a place, whose book may still have to come. */
export interface Movement {
  /** To be called when the book is there. False when a later movement has come first: then nothing must change. */
  arrives(): boolean;
  /** To be called when the book can't be had. False when nobody waits for it any more. */
  fails(): boolean;
}

/** The movements whose book is still to come, in the order in which they began. */
let underway: (Movement & { bid: string })[] = [];

export function startMovement(bid: string): Movement {
  const movement = {
    bid,
    arrives() {
      const place = underway.indexOf(movement);
      if (place < 0) return false;
      underway = underway.slice(place + 1);
      // Another one to the same book arrives together with this one, and counts in its place.
      return !underway.some((later) => later.bid === bid);
    },
    fails() {
      const isAwaited = underway.includes(movement);
      underway = underway.filter((other) => other !== movement);
      return isAwaited;
    },
  };
  underway.push(movement);
  return movement;
}

/** Starts a movement that changes the reader's state at once, and calls off those before it. */
export function startOver(bid: string): Movement {
  underway = [];
  return startMovement(bid);
}

/** Writes a position into the history. An entry that is replaced keeps what else it holds. */
export function writeHistory(
  position: Position,
  method: 'pushState' | 'replaceState',
  more?: { isUnasked: boolean },
): void {
  const kept = method === 'replaceState' ? history.state : undefined;
  history[method]({ ...kept, tool: TOOL, depth: 0, ...more }, '', readerHash(position));
  if (!isUnasked()) keepPlace(position);
}
