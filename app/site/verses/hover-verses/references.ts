import { type AliasTable, createBookLookup } from '../../lib/bible/book-names';
import type { Book } from '../../lib/bible/books';
import { withChapter } from '../../lib/bible/passage';

export interface Reference {
  book: Book;
  /** What follows the book: "3:16", "13:4-7", "23". */
  spec: string;
}

/** What people write for a book beside its name and its code. */
const FORMS: AliasTable = {
  GEN: 'Gen, Ge',
  EXO: 'Exod, Exo, Ex',
  LEV: 'Lev, Lv',
  NUM: 'Num, Nu, Nm',
  DEU: 'Deut, Deu, Dt',
  JOS: 'Josh',
  JDG: 'Judg, Jdg, Jgs',
  RUT: 'Rut, Ru',
  '1SA': '1 Sam, 1Sam, 1Sa, 1S',
  '2SA': '2 Sam, 2Sam, 2Sa, 2S',
  '1KI': '1 Kgs, 1Ki, 1Kgs, 1Kings, 1K',
  '2KI': '2 Kgs, 2Ki, 2Kgs, 2Kings, 2K',
  '1CH': '1 Chron, 1 Chr, 1Chr, 1Ch',
  '2CH': '2 Chron, 2 Chr, 2Chr, 2Ch',
  EZR: 'Ezr',
  NEH: 'Neh, Ne',
  EST: 'Esth, Est',
  JOB: 'Jb',
  PSA: 'Psalm, Ps, Pss',
  PRO: 'Prov, Prv, Pr',
  ECC: 'Eccles, Eccl, Ecc, Ec, Qoh',
  SNG: 'Song of Songs, Song, SoS, So, Cant, Canticles',
  ISA: 'Isa, Is',
  JER: 'Jer, Jerem',
  LAM: 'Lam, Lm',
  EZK: 'Ezek, Eze, Ez',
  DAN: 'Dan, Dn',
  HOS: 'Hos',
  JOL: 'Jl',
  AMO: 'Am',
  OBA: 'Obad, Ob',
  JON: 'Jon, Jnh',
  MIC: 'Mic',
  NAM: 'Nah, Na',
  HAB: 'Hab',
  ZEP: 'Zeph, Zp',
  HAG: 'Hag',
  ZEC: 'Zech, Zc',
  MAL: 'Mal',
  MAT: 'Matt, Mat, Mt',
  MRK: 'Mk, Mar',
  LUK: 'Luk, Lk',
  JHN: 'Jn, Joh',
  ACT: 'Act',
  ROM: 'Rom, Ro',
  '1CO': '1 Cor, 1Cor, 1Co',
  '2CO': '2 Cor, 2Cor, 2Co',
  GAL: 'Gal',
  EPH: 'Eph',
  PHP: 'Phil, Php',
  COL: 'Col',
  '1TH': '1 Thess, 1Thess, 1Th',
  '2TH': '2 Thess, 2Thess, 2Th',
  '1TI': '1 Tim, 1Tim, 1Ti',
  '2TI': '2 Tim, 2Tim, 2Ti',
  TIT: 'Ti',
  PHM: 'Phlm, Phm, Philem',
  HEB: 'Heb',
  JAS: 'Jas, Jm',
  '1PE': '1 Pet, 1Pet, 1Pe, 1P',
  '2PE': '2 Pet, 2Pet, 2Pe, 2P',
  '1JN': '1 Jn, 1Jn, 1Jo',
  '2JN': '2 Jn, 2Jn, 2Jo',
  '3JN': '3 Jn, 3Jn, 3Jo',
  JUD: 'Jud, Jd',
  REV: 'Rev, Rv, Apoc',
};

const findBook = createBookLookup(FORMS);

/**
 * What looks like a reference in a running text. It takes in more numerals than are understood ("II Kings 2:11"), so
 * that no part of such a reference is taken for another one.
 */
const REF_RE =
  /(?:(?:1st|2nd|3rd|I{1,3}|[123])\s*(?:\.\s*)?)?([A-Z][a-z]+(?:\s+of\s+[A-Z][a-z]+)?|[A-Z][a-z]{1,4}\.?)\s+(\d{1,3}(?::\d{1,3}(?:-\d{1,3})?)?)/;

export function findRefs(text: string): { ref: string; index: number }[] {
  const found = [];
  const candidates = new RegExp(REF_RE, 'g');
  for (let match = candidates.exec(text); match; match = candidates.exec(text)) {
    const { 0: ref, 2: numbers = '', index } = match;
    const isRef = parseRef(ref) !== null;
    // The number may be the next book's: in "See 1 John 4:8", and even in "So 1 John 4:8", though "So" is a book.
    const numbersAt = candidates.lastIndex - numbers.length;
    const [next, word] = candidateAt(text, numbersAt) ?? [];
    if (next && (isRef ? parseRef(next) : findBook(`1 ${word}`))) candidates.lastIndex = numbersAt;
    else if (isRef) found.push({ ref, index });
  }
  return found;
}

function candidateAt(text: string, index: number): RegExpExecArray | null {
  const candidate = new RegExp(REF_RE, 'y');
  candidate.lastIndex = index;
  return candidate.exec(text);
}

export function parseRef(text: string): Reference | null {
  const written = text.trim().replace(/\s+/g, ' ');
  const [, name = '', spec = ''] =
    /^((?:[1-3] )?[a-z]+(?: of [a-z]+)?) ?\.? ?(\d[\d:,\- ]*)$/i.exec(written) ?? [];
  const book = findBook(name);
  return book ? { book, spec: withChapter(book, spec.replaceAll(' ', '')) } : null;
}

/** As every tool understands it, whatever was written: "Song of Solomon 2:1" for "Cant 2:1". */
export function inFull({ book, spec }: Reference): string {
  return `${book.name} ${spec}`;
}
