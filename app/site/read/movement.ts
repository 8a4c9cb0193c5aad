import { type Position, readerHash } from './address';

/** Written with every history entry of the page. */
const TOOL = 'bible';

/** On the way to a place whose book may still have to come. */
export interface Movement {
  /** The book is there. False when the user has gone on since: then nothing must change. */
  arrives(): boolean;
  /** The book can't be had, so the movement before this one counts again. False when nobody waits for it any more. */
  fails(): boolean;
}

/** The latest last. */
let underway: Movement[] = [];

export function startMovement(): Movement {
  const movement = {
    arrives() {
      const isLatest = underway.at(-1) === movement;
      if (isLatest) underway = [];
      return isLatest;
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
export function startOver(): Movement {
  underway = [];
  return startMovement();
}

export function writeHistory(position: Position, method: 'pushState' | 'replaceState'): void {
  history[method]({ tool: TOOL, depth: 0 }, '', readerHash(position));
}
