import { type AliasTable, createBookLookup, unaccentedKey } from '../../lib/bible/book-names';
import { books } from '../../lib/bible/books';
import { readPassage } from '../../lib/bible/passage';

/** A place in the Bible as the reader understands it. */
export interface Place {
  id: string;
  c: number;
  v: number | null;
}

/** What people write for a book beside its name and its code, without blanks and dots. */
const ABBREVIATIONS: AliasTable = {
  GEN: 'gn, genes',
  EXO: 'ex, exod',
  LEV: 'lv, levit',
  NUM: 'nm, nb, nu, numb',
  DEU: 'dt, deut, deuter',
  JOS: 'jsh, josh',
  JDG: 'jg, judg, jdgs',
  RUT: 'ru, rth',
  '1SA': '1sam, 1sm',
  '2SA': '2sam, 2sm',
  '1KI': '1kgs, 1kings, 1kin',
  '2KI': '2kgs, 2kings, 2kin',
  '1CH': '1chr, 1chron',
  '2CH': '2chr, 2chron',
  EZR: 'ezr',
  NEH: 'ne, nehem',
  EST: 'es, esth',
  JOB: 'jb',
  PSA: 'psalm, ps, pss, pslm',
  PRO: 'pr, prv, prov, prover',
  ECC: 'ec, eccl, eccles, qoh',
  SNG: 'song, songs, canticles, sos, songofsongs, ss',
  ISA: 'is, isai',
  JER: 'je, jr, jerem',
  LAM: 'la, lm, lament',
  EZK: 'eze, ezek',
  DAN: 'da, dn',
  HOS: 'ho, hosea',
  JOL: 'jl, joe',
  AMO: 'am, amos',
  OBA: 'ob, obad',
  JON: 'jonah',
  MIC: 'mi, micah',
  NAM: 'nah, na, nahum',
  HAB: 'hb, habak',
  ZEP: 'zp, zeph',
  HAG: 'hg, haggai',
  ZEC: 'zc, zech, zecha',
  MAL: 'ml, malachi',
  MAT: 'mt, matt',
  MRK: 'mk, mar, mr',
  LUK: 'lk, lu',
  JHN: 'jn, joh',
  ACT: 'ac, acts',
  ROM: 'ro, rm',
  '1CO': '1cor',
  '2CO': '2cor',
  GAL: 'ga, galat',
  EPH: 'ep, ephes',
  PHP: 'pp, phl, phil, philip',
  COL: 'colos',
  '1TH': '1thess, 1thes',
  '2TH': '2thess, 2thes',
  '1TI': '1tim',
  '2TI': '2tim',
  TIT: 'ti',
  PHM: 'phlm, philem',
  HEB: 'he, hebr',
  JAS: 'jm, jam',
  '1PE': '1p, 1pt, 1pet',
  '2PE': '2p, 2pt, 2pet',
  '1JN': '1jo, 1joh',
  '2JN': '2jo, 2joh',
  '3JN': '3jo, 3joh',
  JUD: 'jude, jd',
  REV: 're, rv, apoc, revelations',
};

/** Book names of the pages' other language: places kept under them still open after a change of language. */
const SPANISH_NAMES =
  'Génesis|Éxodo|Levítico|Números|Deuteronomio|Josué|Jueces|Rut|1 Samuel|2 Samuel|1 Reyes|2 Reyes|1 Crónicas|2 Crónicas|Esdras|Nehemías|Ester|Job|Salmos|Proverbios|Eclesiastés|Cantares|Isaías|Jeremías|Lamentaciones|Ezequiel|Daniel|Oseas|Joel|Amós|Abdías|Jonás|Miqueas|Nahúm|Habacuc|Sofonías|Hageo|Zacarías|Malaquías|Mateo|Marcos|Lucas|Juan|Hechos|Romanos|1 Corintios|2 Corintios|Gálatas|Efesios|Filipenses|Colosenses|1 Tesalonicenses|2 Tesalonicenses|1 Timoteo|2 Timoteo|Tito|Filemón|Hebreos|Santiago|1 Pedro|2 Pedro|1 Juan|2 Juan|3 Juan|Judas|Apocalipsis'.split(
    '|',
  );

const findBook = createBookLookup(ABBREVIATIONS, { romanNumerals: true });
const findSpanishBook = createBookLookup(
  Object.fromEntries(books.map(({ id }, index) => [id, SPANISH_NAMES[index] ?? id])),
  { keyOf: unaccentedKey },
);

export function resolveBook(text: string): string | null {
  return findBook(text)?.id ?? null;
}

/** Reads a reference as people write it: "John 3:16", "1 Cor. 13:4-7", "III John". Of a range, its beginning. */
export function parseRef(text: string): Place | null {
  return parse(text, findBook);
}

/** The same, with Spanish book names as well. */
export function parseAnyRef(text: string): Place | null {
  return parseRef(text) ?? parse(text, findSpanishBook);
}

/**
 * A reference as the reader writes it, which every tool can read: "1 Kgs. 5:1–12" is "1 Kings 5:1-12". Empty for what
 * is no reference.
 */
export function spelledOut(text: string): string {
  const { name, numbers } = partsOf(text);
  const book = findBook(name);
  return book ? `${book.name} ${numbers}`.trim() : '';
}

/** A list, piece by piece: "Acts 28:16,30-31" is "Acts 28:16" and "Acts 28:30-31". */
export function listedPassages(text: string): string[] {
  const { name, numbers } = partsOf(text);
  if (!numbers.includes(',')) return [text];
  let chapter = '';
  return (numbers.match(/[^,\s][^,]*/g) ?? []).map((piece) => {
    const named = piece.match(/\d+:/g)?.at(-1);
    const passage = `${name} ${named ? '' : chapter}${piece.trim()}`;
    chapter = named ?? chapter;
    return passage;
  });
}

function partsOf(text: string): { name: string; numbers: string } {
  const written = String(text ?? '')
    .replace(/[–—]/g, '-')
    .trim();
  const [, name = written, numbers = ''] = /^(.*?)\s+(\d[\d:,.\-\s]*)$/.exec(written) ?? [];
  return { name, numbers };
}

function parse(text: string, find: typeof findBook): Place | null {
  const { name, numbers } = partsOf(text);
  const book = find(name);
  if (!book) return null;
  const { c = 1, v = null } = readPassage(book, numbers) ?? {};
  return { id: book.id, c, v };
}
