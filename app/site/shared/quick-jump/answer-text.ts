import { oneLine } from '../../lib/basics/wording';
import { cutAtRefs } from '../../lib/bible/references';

/** A stretch of an answer: plain words, or a reference as it was written with the `ref` that it means. */
export interface Piece {
  text: string;
  ref?: string;
}

/** An answer's paragraphs, each with its references found. Single line feeds stay in the text. */
export function paragraphize(answer: string): Piece[][] {
  return answer.split(/\n{2,}/).map(linkifyRefs);
}

function linkifyRefs(paragraph: string): Piece[] {
  return cutAtRefs(paragraph).map((piece) =>
    typeof piece === 'string'
      ? { text: piece }
      : { text: piece.text, ref: oneLine(piece.text).replace('.', '') },
  );
}
