/*
 * Translates between the app's books and verses and their OSIS names. Both directions go by
 * position: an abbreviation belongs to the book at the same index of `books`, so the two lists
 * must keep one order.
 */
import { type Book, books } from './books';

interface VerseKey {
  bid: string;
  c: number;
  v: number;
}

/** The books in their order as the OSIS standard abbreviates them. */
const ABBREVIATIONS = [
  'Gen Exod Lev Num Deut Josh Judg Ruth 1Sam 2Sam 1Kgs 2Kgs 1Chr 2Chr Ezra Neh Esth Job Ps Prov Eccl Song Isa Jer',
  'Lam Ezek Dan Hos Joel Amos Obad Jonah Mic Nah Hab Zeph Hag Zech Mal',
  'Matt Mark Luke John Acts Rom 1Cor 2Cor Gal Eph Phil Col 1Thess 2Thess 1Tim 2Tim Titus Phlm Heb Jas 1Pet 2Pet',
  '1John 2John 3John Jude Rev',
].flatMap((line) => line.split(' '));

export function osisName(book: Book): string {
  return ABBREVIATIONS[books.indexOf(book)] ?? book.id;
}

/** A verse as the website's services name it: "John.3.16". */
export function osisKey({ bid, c, v }: VerseKey): string {
  return `${ABBREVIATIONS[books.findIndex(({ id }) => id === bid)]}.${c}.${v}`;
}

/**
 * A key of another form ends like an unknown abbreviation: indexOf gives -1, no book is there, and
 * the result is undefined.
 */
export function readOsisKey(key: string): VerseKey | undefined {
  const [, abbreviation = '', c, v] = /^([1-3]?[A-Za-z]+)\.(\d+)\.(\d+)$/.exec(key) ?? [];
  const book = books[ABBREVIATIONS.indexOf(abbreviation)];
  return book && { bid: book.id, c: Number(c), v: Number(v) };
}
