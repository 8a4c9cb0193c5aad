/*
 * Finds Bible references in running text and splits each into its book and the numbers after it.
 * `findRefs` casts a wide net with a pattern, and `parseRef` then decides what counts, by a table
 * of names that is built once as the module loads. The table's keys and the names looked up both
 * go through `normKey`, so the lookup ignores case, spaces and dots. Whether the book has such a
 * chapter or verse isn't checked.
 */
import { type Book, books } from '../../lib/bible/books';

export interface Reference {
  book: Book;
  /** What follows the book: "3:16", "13:4-7", "23". */
  spec: string;
}

/** What people write for a book. Its code is understood as well. */
const FORMS: Record<string, string> = {
  GEN: 'Genesis, Gen, Ge',
  EXO: 'Exodus, Exod, Exo, Ex',
  LEV: 'Leviticus, Lev, Lv',
  NUM: 'Numbers, Num, Nu, Nm',
  DEU: 'Deuteronomy, Deut, Deu, Dt',
  JOS: 'Joshua, Josh',
  JDG: 'Judges, Judg, Jdg, Jgs',
  RUT: 'Ruth, Rut, Ru',
  '1SA': '1 Samuel, 1 Sam, 1Sam, 1Sa, 1S',
  '2SA': '2 Samuel, 2 Sam, 2Sam, 2Sa, 2S',
  '1KI': '1 Kings, 1 Kgs, 1Ki, 1Kgs, 1Kings, 1K',
  '2KI': '2 Kings, 2 Kgs, 2Ki, 2Kgs, 2Kings, 2K',
  '1CH': '1 Chronicles, 1 Chron, 1 Chr, 1Chr, 1Ch',
  '2CH': '2 Chronicles, 2 Chron, 2 Chr, 2Chr, 2Ch',
  EZR: 'Ezra, Ezr',
  NEH: 'Nehemiah, Neh, Ne',
  EST: 'Esther, Esth, Est',
  JOB: 'Job, Jb',
  PSA: 'Psalms, Psalm, Ps, Pss',
  PRO: 'Proverbs, Prov, Prv, Pr',
  ECC: 'Ecclesiastes, Eccles, Eccl, Ecc, Ec, Qoh',
  SNG: 'Song of Solomon, Song of Songs, Song, SoS, So, Cant, Canticles',
  ISA: 'Isaiah, Isa, Is',
  JER: 'Jeremiah, Jer, Jerem',
  LAM: 'Lamentations, Lam, Lm',
  EZK: 'Ezekiel, Ezek, Eze, Ez',
  DAN: 'Daniel, Dan, Dn',
  HOS: 'Hosea, Hos',
  JOL: 'Joel, Jl',
  AMO: 'Amos, Am',
  OBA: 'Obadiah, Obad, Ob',
  JON: 'Jonah, Jon, Jnh',
  MIC: 'Micah, Mic',
  NAM: 'Nahum, Nah, Na',
  HAB: 'Habakkuk, Hab',
  ZEP: 'Zephaniah, Zeph, Zp',
  HAG: 'Haggai, Hag',
  ZEC: 'Zechariah, Zech, Zc',
  MAL: 'Malachi, Mal',
  MAT: 'Matthew, Matt, Mat, Mt',
  MRK: 'Mark, Mk, Mar',
  LUK: 'Luke, Luk, Lk',
  JHN: 'John, Jn, Joh',
  ACT: 'Acts, Act',
  ROM: 'Romans, Rom, Ro',
  '1CO': '1 Corinthians, 1 Cor, 1Cor, 1Co',
  '2CO': '2 Corinthians, 2 Cor, 2Cor, 2Co',
  GAL: 'Galatians, Gal',
  EPH: 'Ephesians, Eph',
  PHP: 'Philippians, Phil, Php',
  COL: 'Colossians, Col',
  '1TH': '1 Thessalonians, 1 Thess, 1Thess, 1Th',
  '2TH': '2 Thessalonians, 2 Thess, 2Thess, 2Th',
  '1TI': '1 Timothy, 1 Tim, 1Tim, 1Ti',
  '2TI': '2 Timothy, 2 Tim, 2Tim, 2Ti',
  TIT: 'Titus, Ti',
  PHM: 'Philemon, Phlm, Phm, Philem',
  HEB: 'Hebrews, Heb',
  JAS: 'James, Jas, Jm',
  '1PE': '1 Peter, 1 Pet, 1Pet, 1Pe, 1P',
  '2PE': '2 Peter, 2 Pet, 2Pet, 2Pe, 2P',
  '1JN': '1 John, 1 Jn, 1Jn, 1Jo',
  '2JN': '2 John, 2 Jn, 2Jn, 2Jo',
  '3JN': '3 John, 3 Jn, 3Jn, 3Jo',
  JUD: 'Jude, Jud, Jd',
  REV: 'Revelation, Rev, Rv, Apoc',
};

const aliases = new Map<string, Book>();
// `normKey` is used here above its declaration, which works only because it is a function
// declaration: as a `const` it would throw while the module loads. Where two books had the same
// form, the later one would win.
for (const book of books) {
  for (const form of [book.id, ...(FORMS[book.id] ?? '').split(', ')]) aliases.set(normKey(form), book);
}

/**
 * "Song of Solomon" becomes "songofsolomon".
 */
function normKey(name: string): string {
  return name.toLowerCase().replace(/[\s.]/g, '');
}

/**
 * What looks like a reference in a running text. It takes in more numerals than are understood ("II Kings 2:11"), so
 * that no part of such a reference is taken for another one.
 */
const REF_RE =
  /(?:(?:1st|2nd|3rd|I{1,3}|[123])\s*(?:\.\s*)?)?(?:[A-Z][a-z]+(?:\s+of\s+[A-Z][a-z]+)?|[A-Z][a-z]{1,4}\.?)\s+\d{1,3}(?::\d{1,3}(?:-\d{1,3})?)?/g;

/**
 * `index` is the place in the text as given, and `ref` is the exact wording there, so a caller can
 * cut the text by them. "II Kings 2:11" is matched as a whole and then dropped, because `parseRef`
 * takes no Roman numerals.
 */
export function findRefs(text: string): { ref: string; index: number }[] {
  return [...text.matchAll(REF_RE)]
    .map(({ 0: ref, index }) => ({ ref, index }))
    .filter(({ ref }) => parseRef(ref));
}

/**
 * Runs of white space become one space first, since the pattern below allows for single spaces
 * only. "1 Sam. 3:1 - 4" gives the name "1 Sam" and the spec "3:1-4".
 */
export function parseRef(text: string): Reference | null {
  const written = text.trim().replace(/\s+/g, ' ');
  const [, name = '', spec = ''] =
    /^((?:[1-3] )?[a-z]+(?: of [a-z]+)?) ?\.? ?(\d[\d:,\- ]*)$/i.exec(written) ?? [];
  const book = aliases.get(normKey(name));
  return book ? { book, spec: spec.replaceAll(' ', '') } : null;
}
