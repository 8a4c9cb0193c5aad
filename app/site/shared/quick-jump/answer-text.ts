import { cutAtMatches } from '../../lib/basics/pieces';
import { oneLine } from '../../lib/basics/wording';
import { books } from '../../lib/bible/books';
import { anyNameOf } from '../../lib/bible/cited-names';

/** A stretch of an answer: plain words, or a reference as it was written with the `ref` that it means. */
export interface Piece {
  text: string;
  ref?: string;
}

const ABBREVIATIONS = `Psalm, Gen, Exo, Exod, Lev, Num, Deut, Deu, Josh, Jos, Judg, Jdg, Rth, 1 Sam, 2 Sam, 1 Kgs, 2 Kgs,
  1 Chr, 2 Chr, Neh, Est, Ps, Prov, Pro, Prv, Eccl, Ecc, Song, SS, Isa, Jer, Lam, Ezek, Eze, Dan, Hos, Obad, Oba, Jon,
  Mic, Nah, Hab, Zeph, Zep, Hag, Zech, Zec, Mal, Matt, Mat, Mrk, Mk, Lk, Jn, Rom, 1 Cor, 2 Cor, Gal, Eph, Phil, Php,
  Col, 1 Thess, 2 Thess, 1 Thes, 2 Thes, 1 Tim, 2 Tim, Tit, Phlm, Phm, Heb, Jas, 1 Pet, 2 Pet, 1 Pt, 2 Pt, 1 Jn, 2 Jn,
  3 Jn, Jud, Rev, Rv`;

/** What an answer calls the books, in just this spelling: "job 3" and "mark 2" are ordinary words. */
export const BOOK_NAMES = [...books.map(({ name }) => name), ...ABBREVIATIONS.split(/,\s+/)];

const REFERENCE = new RegExp(
  `\\b(${anyNameOf(BOOK_NAMES)})\\.?\\s+(\\d{1,3}(?::\\d{1,3}(?:-\\d{1,3})?)?)\\b`,
  'g',
);

/** An answer's paragraphs, each with its references found. Single line feeds stay in the text. */
export function paragraphize(answer: string): Piece[][] {
  return answer.split(/\n{2,}/).map(linkifyRefs);
}

function linkifyRefs(paragraph: string): Piece[] {
  return cutAtMatches(paragraph, REFERENCE, ([text, book = '', numbers]) => ({
    text,
    ref: `${oneLine(book)} ${numbers}`,
  })).map((piece) => (typeof piece === 'string' ? { text: piece } : piece));
}
