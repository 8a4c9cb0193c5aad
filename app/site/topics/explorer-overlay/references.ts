import { type AliasTable, createBookLookup } from '../../lib/bible/book-names';
import { readPassage } from '../../lib/bible/passage';
import type { Citation } from '../core/citations';

/** Beside a book's name and its code. A field that takes nothing but references can afford "is" and "so". */
const ALIASES: AliasTable = {
  GEN: 'ge, gn',
  EXO: 'ex, exod',
  LEV: 'lv',
  NUM: 'nu, nm, nb',
  DEU: 'deut, dt',
  JOS: 'josh, jsh',
  JDG: 'judg, jg, jdgs',
  RUT: 'rth, ru',
  '1SA': '1sam, 1s, 1sm',
  '2SA': '2sam, 2s, 2sm',
  '1KI': '1kgs, 1k',
  '2KI': '2kgs, 2k',
  '1CH': '1chr, 1chron',
  '2CH': '2chr, 2chron',
  NEH: 'ne',
  EST: 'esth, es',
  JOB: 'jb',
  PSA: 'psalm, ps, psm, pss',
  PRO: 'prov, prv, pr',
  ECC: 'eccl, ec, qoh',
  SNG: 'songofsongs, song, canticles, sos, so',
  ISA: 'is',
  JER: 'je, jr',
  LAM: 'la',
  EZK: 'ezek, eze',
  DAN: 'da, dn',
  HOS: 'ho',
  JOL: 'jl, joe',
  AMO: 'am',
  OBA: 'obad, ob',
  JON: 'jnh',
  MIC: 'mi',
  NAM: 'nah, na',
  ZEP: 'zeph, zp',
  HAG: 'hg',
  ZEC: 'zech, zc',
  MAL: 'ml',
  MAT: 'matt, mt',
  MRK: 'mk, mar, mr',
  LUK: 'lk, lu',
  JHN: 'jn, joh',
  ACT: 'actsoftheapostles, ac',
  ROM: 'ro, rm',
  '1CO': '1cor',
  '2CO': '2cor',
  GAL: 'ga',
  EPH: 'ephes',
  PHP: 'phil, phi, pp',
  COL: 'co',
  '1TH': '1thes, 1thess',
  '2TH': '2thes, 2thess',
  '1TI': '1tim',
  '2TI': '2tim',
  TIT: 'ti',
  PHM: 'phlm, philem, pm',
  HEB: 'he',
  JAS: 'jm',
  '1PE': '1pet, 1p, 1pt',
  '2PE': '2pet, 2p, 2pt',
  '1JN': '1jo, 1jhn',
  '2JN': '2jo, 2jhn',
  '3JN': '3jo, 3jhn',
  JUD: 'jd',
  REV: 'revelations, apocalypse, rv, re, apoc',
};

const findBook = createBookLookup(ALIASES);

const REFERENCE = /^((?:\d\s?)?[a-z.]+(?: [a-z.]+)*)\s+(\d+(?::\d+(?:-\d+)?)?)$/i;

/** Reads "John 3", "Jn 3:16" and "1 Cor 13:4-7". The book need not have that chapter and verse. */
export function parseNaturalRef(text: string): Citation | null {
  const [, name = '', numbers = ''] = REFERENCE.exec(text.trim()) ?? [];
  const book = findBook(name);
  const passage = book && readPassage(book, numbers);
  if (!book || !passage) return null;
  const { c, v, v2 } = passage;
  return { id: book.id, c, v: v || 1, v2: v2 || null, ...(v === null && { whole: true }) };
}
