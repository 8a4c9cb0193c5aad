import { createBookLookup } from '../../lib/bible/book-names';
import type { Book } from '../../lib/bible/books';
import { withChapter } from '../../lib/bible/passage';

/** Neither chapter nor verse is checked against the book. */
export interface ParsedRef {
  id: string;
  name: string;
  c: number;
  /** 1 where none is named. */
  v: number;
  v2: number | null;
}

export interface RefMatch {
  /** As it is written. */
  ref: string;
  index: number;
  len: number;
  parsed: ParsedRef;
}

/** Beside the codes and the full names. */
const findBook = createBookLookup({
  GEN: 'ge, gn',
  EXO: 'ex, exod',
  LEV: 'lv',
  NUM: 'nu',
  DEU: 'deut, dt',
  JOS: 'josh',
  JDG: 'judg',
  RUT: 'rth',
  '1SA': '1sam',
  '2SA': '2sam',
  '1CH': '1chron',
  '2CH': '2chron',
  EST: 'esth',
  PSA: 'psalm, ps, pss',
  PRO: 'prov',
  ECC: 'eccl, qoh',
  SNG: 'songofsongs, canticles, song',
  EZK: 'eze, ezek',
  JOL: 'joe',
  OBA: 'obad',
  NAM: 'nah',
  ZEP: 'zeph',
  ZEC: 'zech',
  MAT: 'matt',
  MRK: 'mar',
  JHN: 'joh, jn',
  '1CO': '1cor',
  '2CO': '2cor',
  PHP: 'phi, phil',
  '1TH': '1thess',
  '2TH': '2thess',
  '1TI': '1tim',
  '2TI': '2tim',
  PHM: 'phile',
  JAS: 'jam',
  '1PE': '1pet',
  '2PE': '2pet',
  '1JN': '1jo',
  '2JN': '2jo',
  '3JN': '3jo',
  REV: 'revelations, apoc',
});

function cleanRef(text: string): string {
  return text
    .replace(/[\u2012-\u2015\u2212]/g, '-')
    .replace(/\s+/g, ' ')
    .trim()
    .replace(/ ?[([][^)\]]*[)\]]$/, '')
    .replace(/^[ "'“”‘’]+|[ "'“”‘’]+$/g, '')
    .replace(/[.,;:]+$/, '')
    .replace(/^(first|1st|I) /i, '1 ')
    .replace(/^(second|2nd|II) /i, '2 ')
    .replace(/^(third|3rd|III) /i, '3 ')
    .trim();
}

const CODE_FORM = /^([123]?[a-z]{2,3}) ?[.:] ?(\d+ ?[.:].*)$/i;
const HUMAN_FORM = /^(\d?) ?([a-z][a-z.]*(?: [a-z][a-z.]*)*) ?(\d.*)$/i;
const NUMBERS = /^(\d{1,3})(?: ?[.:] ?(\d{1,3})(?: ?- ?(\d{1,3}))?)?$/;

/** Reads "1 Cor. 13:4–7" and "1CO.13.4-7": one verse, or verses of one chapter. */
export function parseRef(text?: string | null): ParsedRef | null {
  const clean = cleanRef(text ?? '');
  const [, code = '', afterCode = ''] = CODE_FORM.exec(clean) ?? [];
  const coded = findBook(code);
  if (coded) return passageOf(coded, afterCode);
  const [, digit = '', words = '', numbers = ''] = HUMAN_FORM.exec(clean) ?? [];
  // The last word alone finds the book in "Saint John" and "See John".
  const book = findBook(digit + words) ?? findBook(words.split(' ').at(-1) ?? '');
  return book ? passageOf(book, numbers) : null;
}

function passageOf(book: Book, numbers: string): ParsedRef | null {
  const [, c, v, v2] = NUMBERS.exec(withChapter(book, numbers)) ?? [];
  return c ? { id: book.id, name: book.name, c: Number(c), v: Number(v) || 1, v2: Number(v2) || null } : null;
}

export function displayRef({ name, c, v, v2 }: ParsedRef): string {
  return `${name} ${c}:${v}${v2 ? `-${v2}` : ''}`;
}

const IN_TEXT = /(?:\b\d\s*)?[A-Z][a-z]+(?:\s+[A-Z][a-z]+)?\.?\s+\d+(?::\d+(?:\s*[-–]\s*\d+)?)?/g;

export function findRefsInText(text?: string | null): RefMatch[] {
  return [...(text ?? '').matchAll(IN_TEXT)].flatMap(({ 0: ref, index }) => {
    const parsed = parseRef(ref);
    return parsed ? [{ ref, index, len: ref.length, parsed }] : [];
  });
}

const AT_END = /((?:\d\s*)?[A-Z][a-z]{2,}\.?(?:\s+[A-Z][a-z]{2,}\.?)?\s+\d+:\d+(?:\s*[-–]\s*\d+)?)\s*$/;

/** The reference, with a verse, in which a text ends. */
export function refAtEnd(text: string): string | undefined {
  return AT_END.exec(text)?.[1];
}
