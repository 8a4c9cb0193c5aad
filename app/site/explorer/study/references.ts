import { type AliasTable, createBookLookup } from '../../lib/bible/book-names';
import { createRefCutter } from '../../lib/bible/cited-names';
import { type Passage, readPassage } from '../../lib/bible/passage';
import { html } from '../../lib/page/page';
import { readerHash } from '../../read/core/address';

/** A reference that was typed in the place of a search. */
export interface TypedRef extends Passage {
  /** The book's code. */
  id: string;
  name: string;
  /** "1 Corinthians 13:4-7" */
  ref: string;
}

/** Beside the books' names. They are looked for in prose too, so none is an everyday word. */
const BOOK_NAMES: AliasTable = {
  '1SA': 'I Samuel, 1Sam, 1 Sam',
  '2SA': 'II Samuel, 2Sam, 2 Sam',
  '1KI': 'I Kings, 1Kgs, 1 Kgs',
  '2KI': 'II Kings, 2Kgs, 2 Kgs',
  '1CH': 'I Chronicles, 1Chron, 1 Chron, 1Chr, 1 Chr',
  '2CH': 'II Chronicles, 2Chron, 2 Chron, 2Chr, 2 Chr',
  EST: 'Esth',
  PSA: 'Psalm, Ps, Pss',
  PRO: 'Prov',
  ECC: 'Eccl',
  SNG: 'Song of Songs',
  ISA: 'Isa',
  JER: 'Jer',
  LAM: 'Lam',
  EZK: 'Ezek',
  DAN: 'Dan',
  OBA: 'Obad',
  ZEP: 'Zeph',
  ZEC: 'Zech',
  MAL: 'Mal',
  MAT: 'Matt',
  ROM: 'Rom',
  '1CO': 'I Corinthians, 1Cor, 1 Cor',
  '2CO': 'II Corinthians, 2Cor, 2 Cor',
  GAL: 'Gal',
  EPH: 'Eph',
  PHP: 'Phil',
  COL: 'Col',
  '1TH': 'I Thessalonians, 1Thess, 1 Thess',
  '2TH': 'II Thessalonians, 2Thess, 2 Thess',
  '1TI': 'I Timothy, 1Tim, 1 Tim',
  '2TI': 'II Timothy, 2Tim, 2 Tim',
  PHM: 'Phlm',
  HEB: 'Heb',
  JAS: 'Jas',
  '1PE': 'I Peter, 1Pet, 1 Pet',
  '2PE': 'II Peter, 2Pet, 2 Pet',
  '1JN': 'I John',
  '2JN': 'II John',
  '3JN': 'III John',
  REV: 'Rev',
};

const findBook = createBookLookup(BOOK_NAMES, {
  keyOf: (name) => name.replaceAll('.', '').replace(/\s+/g, ' ').trim().toLowerCase(),
});

export const cutAtRefs = createRefCutter(BOOK_NAMES);

const MAX_TYPED = 48;
const TYPED =
  /^((?:[123]\s*)?[a-z][a-z.]*(?:\s+[a-z][a-z.]*)*)\s*(\d{1,3}(?:\s*[:.]\s*\d{1,3}(?:\s*[-–]\s*\d{1,3})?)?)$/i;

/** The reference that a text is; null unless the whole text is one: "John 3:16", "1Cor13", "Romans 8.28". */
export function resolveTypedRef(text: string): TypedRef | null {
  const typed = text.trim();
  const [, name = '', numbers = ''] = (typed.length <= MAX_TYPED && TYPED.exec(typed)) || [];
  const book = findBook(name);
  const passage = book && readPassage(book, numbers.replace('.', ':'));
  if (!book || !passage) return null;
  const [c, v, v2] = [passage.c || 1, passage.v || null, passage.v2 || null];
  const verses = v ? `:${v}${v2 ? `-${v2}` : ''}` : '';
  return { id: book.id, name: book.name, c, v, v2, ref: `${book.name} ${c}${verses}` };
}

/** A text whose references are links. The verse panel takes their clicks. */
export function linkifyRefs(text: string) {
  return cutAtRefs(text).map((piece) => {
    if (typeof piece === 'string') return piece;
    const { id, c, v } = piece;
    return html`<a class="exp-ref" href="/read/${readerHash({ bid: id, c, v })}" data-book=${id} data-ch=${c} data-v=${v ?? ''}>${piece.text}</a>`;
  });
}
