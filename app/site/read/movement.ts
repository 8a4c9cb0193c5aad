import { type Position, readerHash } from './address';

/** Written with every history entry of the page. */
const TOOL = 'bible';

/** Raised with every movement: a book that arrives for an older one changes nothing. */
let movements = 0;

/** Begins a movement; the answer tells whether it is still the latest. */
export function startMovement(): () => boolean {
  const number = ++movements;
  return () => number === movements;
}

export function writeHistory(position: Position, method: 'pushState' | 'replaceState'): void {
  history[method]({ tool: TOOL, depth: 0 }, '', readerHash(position));
}
