import type { ID } from 'yjs';
import type { Piece } from './letters';

/** The end of a line that an undo has left, and the one that it has taken out in its place. */
export interface LeftEnd {
  left: ID;
  cut: ID;
}

/**
 * Whoever goes on below a line of another's writes before the end that this has brought along. An undo of that line takes out the other's end then,
 * and leaves an empty line.
 */
export function leftEndsIn(pieces: Piece[]): LeftEnd[] {
  const ends: LeftEnd[] = [];
  /** What is left of the line so far, and whether the undo has taken out its words. */
  let [line, isEmptied] = ['', false];
  let left: ID | undefined;
  for (const { words, state, client, clock } of pieces) {
    if (state === 'cut') {
      if (left && words === '\n') ends.push({ left, cut: { client, clock } });
      const hasEnd = words.includes('\n');
      if (hasEnd) left = undefined;
      isEmptied = (isEmptied && !hasEnd) || /\p{L}[^\n]*$/u.test(words);
      continue;
    }
    for (const [at, letter] of [...words].entries()) {
      if (letter !== '\n') line += letter;
      else {
        if (isEmptied && /^[\d.)\s•-]*$/.test(line)) left = { client, clock: clock + at };
        [line, isEmptied] = ['', false];
      }
    }
  }
  return ends;
}
