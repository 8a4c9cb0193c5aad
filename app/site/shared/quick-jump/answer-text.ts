import { oneLine } from '../../lib/basics/wording';
import { cutAtLists } from '../../lib/bible/references';

/** A stretch of an answer: plain words, or a reference as it was written with the `ref` that it means. */
export interface Piece {
  text: string;
  ref?: string;
}

/** The pieces of an answer, with its references found. */
export function linkifyRefs(answer: string): Piece[] {
  return cutAtLists(answer).map((piece) =>
    typeof piece === 'string'
      ? { text: piece }
      : { text: piece.text, ref: oneLine(piece.text).replace('.', '') },
  );
}
