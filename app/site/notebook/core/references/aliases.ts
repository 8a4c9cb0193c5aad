/*
 * Builds two lookups from a book's written name to the book, one for the drawer and one for the
 * page. Both ask the shared table first and turn to a small table of their own where that finds
 * nothing.
 */
import { type AliasTable, createBookLookup } from '../../../lib/bible/book-names';

/** Beside each book's name and code. */
const ALIASES: AliasTable = {
  EXO: 'Exod, Ex',
  DEU: 'Deut',
  JOS: 'Josh',
  JDG: 'Judg',
  RUT: 'Ru',
  '1SA': '1 Sam',
  '2SA': '2 Sam',
  '1KI': '1 Kgs',
  '2KI': '2 Kgs',
  '1CH': '1 Chron, 1Chr',
  '2CH': '2 Chron, 2Chr',
  EST: 'Esth',
  PSA: 'Psalm, Ps, Pss',
  PRO: 'Prov, Pr',
  ECC: 'Eccles, Eccl',
  SNG: 'Song of Songs, Song, So, Cant',
  ISA: 'Is',
  JER: 'Je',
  EZK: 'Ezek, Eze',
  DAN: 'Dn',
  HOS: 'Ho',
  JOL: 'Jl',
  AMO: 'Am',
  OBA: 'Obad',
  JON: 'Jnh',
  MIC: 'Mi',
  NAM: 'Nah, Na',
  ZEP: 'Zeph',
  ZEC: 'Zech',
  MAT: 'Matt, Mt',
  MRK: 'Mk, Mar',
  LUK: 'Lk, Lu',
  JHN: 'Jn, Joh',
  ACT: 'Ac',
  ROM: 'Ro',
  '1CO': '1 Cor',
  '2CO': '2 Cor',
  GAL: 'Ga',
  PHP: 'Phil',
  '1TH': '1 Thess',
  '2TH': '2 Thess',
  '1TI': '1 Tim',
  '2TI': '2 Tim',
  TIT: 'Ti',
  PHM: 'Phlm',
  JAS: 'Ja',
  '1PE': '1 Pet',
  '2PE': '2 Pet',
  '1JN': '1Jo',
  REV: 'Re',
};

const DRAWER_ONLY: AliasTable = {
  ECC: 'Ec',
  SNG: 'Canticles',
  OBA: 'Ob',
  ZEC: 'Zc',
  PHM: 'Philem',
  '2JN': '2Jo',
  '3JN': '3Jo',
  REV: 'Apoc',
};

const PAGE_ONLY: AliasTable = { JUD: 'Jd' };

function lookupWith(own: AliasTable) {
  // Both tables are turned into lookups here, once for each call of `drawerBooks` or `pageBooks`,
  // so keep the returned function instead of making one for each name.
  const [common, further] = [createBookLookup(ALIASES), createBookLookup(own)];
  // An alias that the shared table knows wins over the same one in a small table.
  return (name: string) => common(name) ?? further(name);
}

export const drawerBooks = () => lookupWith(DRAWER_ONLY);
export const pageBooks = () => lookupWith(PAGE_ONLY);
