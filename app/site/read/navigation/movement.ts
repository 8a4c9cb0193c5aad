import { type Position, readerHash } from '../core/address';

/** Written with every history entry of the page. */
const TOOL = 'bible';

/** On the way to a place in a book that may still have to come. */
export interface Movement {
  /** The book is there. False when a later movement has brought the reader elsewhere: then nothing must change. */
  arrives(): boolean;
  /** The book can't be had. False when nobody waits for it any more. */
  fails(): boolean;
}

/** In the order in which they began. */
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

/** For a movement that changes the reader's state at once: those before it are off. */
export function startOver(bid: string): Movement {
  underway = [];
  return startMovement(bid);
}

/** An entry that is replaced keeps what else it holds. */
export function writeHistory(position: Position, method: 'pushState' | 'replaceState'): void {
  const kept = method === 'replaceState' ? history.state : undefined;
  history[method]({ ...kept, tool: TOOL, depth: 0 }, '', readerHash(position));
}
