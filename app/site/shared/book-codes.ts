import { escapeHtml } from '../lib/basics/markup';

/** Older book codes, and what people write for a book of the Bible. */
export interface BibleUtils {
  _v: 1;
  esc(value: unknown): string;
  LEGACY_TO_USFM: Record<string, string>;
  /** The standard code for an older one; any other code as it is. */
  canonizeId(code: string): string;
  /** Lower-case book names and abbreviations with the code each stands for. */
  BOOK_ALIASES: Record<string, string>;
}

declare global {
  interface Window {
    BibleUtils?: BibleUtils;
  }
}

const LEGACY_TO_USFM: Record<string, string> = { EZE: 'EZK', NAH: 'NAM' };

const aliasesByCode: Record<string, string> = {
  GEN: 'gen',
  EXO: 'ex, exo',
  LEV: 'lev',
  NUM: 'num',
  DEU: 'deu, deut',
  JOS: 'jos, josh',
  JDG: 'jdg, judg',
  RUT: 'rut',
  '1SA': '1sam, 1 sam, 1 samuel',
  '2SA': '2sam, 2 sam, 2 samuel',
  '1KI': '1kings, 1 kings, 1ki',
  '2KI': '2kings, 2 kings, 2ki',
  '1CH': '1chron, 1 chron, 1 chronicles, 1ch',
  '2CH': '2chron, 2 chron, 2 chronicles, 2ch',
  EZR: 'ezra',
  NEH: 'neh',
  EST: 'est, esth',
  PSA: 'psalm, psalms, ps, pss',
  PRO: 'pro, prov',
  ECC: 'ecc, eccl, qoh',
  SNG: 'song of songs, canticles, sng, song, song of solomon',
  ISA: 'isa, isaiah',
  JER: 'jer',
  LAM: 'lam',
  EZK: 'ezk, ezek, ezekiel',
  DAN: 'dan',
  HOS: 'hos',
  JOL: 'joe, joel',
  AMO: 'amo, amos',
  OBA: 'oba, obad',
  JON: 'jon, jonah',
  MIC: 'mic, micah',
  NAM: 'nah, nahum',
  HAB: 'hab, habakkuk',
  ZEP: 'zep, zeph, zephaniah',
  HAG: 'hag, haggai',
  ZEC: 'zec, zech, zechariah',
  MAL: 'mal, malachi',
  MAT: 'mat, matt, matthew',
  MRK: 'mrk, mar, mark',
  LUK: 'luk, luke',
  JHN: 'jhn, joh, john',
  ACT: 'act, acts',
  ROM: 'rom, romans',
  '1CO': '1cor, 1 cor, 1 corinthians, 1co',
  '2CO': '2cor, 2 cor, 2 corinthians, 2co',
  GAL: 'gal, galatians',
  EPH: 'eph, ephesians',
  PHP: 'phi, php, phil, philippians',
  COL: 'col, colossians',
  '1TH': '1th, 1 thess, 1 thessalonians, 1ths',
  '2TH': '2th, 2 thess, 2 thessalonians, 2ths',
  '1TI': '1tim, 1 tim, 1 timothy, 1ti',
  '2TI': '2tim, 2 tim, 2 timothy, 2ti',
  TIT: 'tit, titus',
  PHM: 'phm, phile, philemon',
  HEB: 'heb, hebrews',
  JAS: 'jam, jas, james',
  '1PE': '1pe, 1 pet, 1 peter, 1pet',
  '2PE': '2pe, 2 pet, 2 peter, 2pet',
  '1JN': '1jn, 1 john, 1jo',
  '2JN': '2jn, 2 john, 2jo',
  '3JN': '3jn, 3 john, 3jo',
  JUD: 'jud, jude',
  REV: 'revelation, revelations, rev, apoc',
};

const BOOK_ALIASES: Record<string, string> = Object.fromEntries(
  Object.entries(aliasesByCode).flatMap(([code, aliases]) =>
    aliases.split(', ').map((alias) => [alias, code]),
  ),
);

if (window.BibleUtils?._v !== 1) {
  window.BibleUtils = {
    _v: 1,
    esc: (value) => escapeHtml(String(value ?? '')),
    LEGACY_TO_USFM,
    canonizeId: (code) => (Object.hasOwn(LEGACY_TO_USFM, code) && LEGACY_TO_USFM[code]) || code,
    BOOK_ALIASES,
  };
}
