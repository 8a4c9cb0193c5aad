import { cutAtMatches } from '../basics/pieces';
import { type Book, books } from './books';
import { type Passage, readPassage, withChapter } from './passage';

/**
 * What people write for a book beside its name and its code. The numbered ones stand here without their number. A small
 * first letter marks what may well be something else: "so", "mar" for March. Such a name counts where nothing but
 * references is typed, and in prose before a verse.
 */
const SPELLINGS: Record<string, string> = {
  GEN: 'Ge,Gn,Genes',
  EXO: 'Ex,Exod',
  LEV: 'Lv,Levit',
  NUM: 'Nu,Nm,nb,numb',
  DEU: 'Dt,Deut,Deuter',
  JOS: 'Josh,Jsh',
  JDG: 'Judg,Jgs,Jdgs,jg',
  RUT: 'Ru,Rth',
  SA: 'Sam,Sm,S',
  KI: 'Kgs,Kin,K',
  CH: 'Chr,Chron',
  NEH: 'Ne,Nehem',
  EST: 'Esth,es',
  JOB: 'Jb',
  PSA: 'Ps,Psalm,Pss,Pslm,psm',
  PRO: 'Pr,Prv,Prov,Prover',
  ECC: 'Ec,Eccl,Eccles,Qoh',
  SNG: 'Song,Song of Songs,Cant,Canticles,SoS,SS,so,songs',
  ISA: 'Isai,is',
  JER: 'Je,Jerem,jr',
  LAM: 'Lm,la,lament',
  EZK: 'Ez,Eze,Ezek',
  DAN: 'Dn,da',
  HOS: 'ho',
  JOL: 'Jl,Joe',
  AMO: 'am',
  OBA: 'Ob,Obad',
  JON: 'Jnh',
  MIC: 'Mi',
  NAM: 'Na,Nah',
  HAB: 'Habak,hb',
  ZEP: 'Zp,Zeph',
  HAG: 'hg',
  ZEC: 'Zc,Zech,Zecha',
  MAL: 'ml',
  MAT: 'Mt,Matt',
  MRK: 'Mk,mar,mr',
  LUK: 'Lk,Lu',
  JHN: 'Jn,Joh',
  ACT: 'Ac,Acts of the Apostles',
  ROM: 'Ro,rm',
  CO: 'Cor',
  GAL: 'Ga,Galat',
  EPH: 'Ephes,ep',
  PHP: 'Phil,Phi,Phl,philip,pp',
  COL: 'Colos,co',
  TH: 'Thess,Thes,Ths',
  TI: 'Tim',
  TIT: 'Ti',
  PHM: 'Phlm,Philem,Phile,pm',
  HEB: 'Hebr,he',
  JAS: 'Jm,jam,ja',
  PE: 'Pet,Pt,P',
  JN: 'Jo,Joh,Jhn',
  JUD: 'Jd',
  REV: 'Rv,Apoc,Apocalypse,Revelations,re',
};

/** The names of the books in the pages' other language, in their order. */
const SPANISH_NAMES =
  'Génesis|Éxodo|Levítico|Números|Deuteronomio|Josué|Jueces|Rut|1 Samuel|2 Samuel|1 Reyes|2 Reyes|1 Crónicas|2 Crónicas|Esdras|Nehemías|Ester|Job|Salmos|Proverbios|Eclesiastés|Cantares|Isaías|Jeremías|Lamentaciones|Ezequiel|Daniel|Oseas|Joel|Amós|Abdías|Jonás|Miqueas|Nahúm|Habacuc|Sofonías|Hageo|Zacarías|Malaquías|Mateo|Marcos|Lucas|Juan|Hechos|Romanos|1 Corintios|2 Corintios|Gálatas|Efesios|Filipenses|Colosenses|1 Tesalonicenses|2 Tesalonicenses|1 Timoteo|2 Timoteo|Tito|Filemón|Hebreos|Santiago|1 Pedro|2 Pedro|1 Juan|2 Juan|3 Juan|Judas|Apocalipsis';

interface BookName {
  book: Book;
  /** It may well be something else. */
  isWord: boolean;
}

const bookNames = new Map<string, BookName>();
const ORDINAL = /^(?:(iii|3rd|third|3)|(ii|2nd|second|2)|i|1st|first|1) ?/;

const isNumbered = ({ id }: Book) => /^\d/.test(id);

/** All that stands for a book, without its number. */
function spellingsOf({ id, name }: Book): string[] {
  const code = id.replace(/^\d/, '');
  const capitalised = code.replace(/\B./g, (letter) => letter.toLowerCase());
  return [name.replace(/^\d /, ''), capitalised, ...(SPELLINGS[code]?.split(',') ?? [])];
}

function fillBookNames(): void {
  for (const book of books) {
    for (const spelling of spellingsOf(book)) {
      const name = (isNumbered(book) ? book.id.charAt(0) : '') + spelling.toLowerCase();
      const found = { book, isWord: /^[a-z]/.test(spelling) };
      bookNames.set(name, found).set(name.replaceAll(' ', ''), found);
    }
  }
  for (const [place, spanish] of SPANISH_NAMES.split('|').entries()) {
    const name = withoutAccents(spanish.toLowerCase());
    const book = books[place];
    if (!book || bookNames.has(name)) continue;
    // He who betrayed Jesus is better known than the letter.
    const found = { book, isWord: name === 'judas' };
    bookNames.set(name, found).set(name.replaceAll(' ', ''), found);
  }
}

const withoutAccents = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '');

function findName(typed: string): BookName | undefined {
  // Not before: a page has many copies of this, and asks few of them while it opens.
  if (bookNames.size === 0) fillBookNames();
  const written = typed.trim().toLowerCase();
  // Most references are stored as the application spells them, and a list may have thousands.
  const found = bookNames.get(written);
  if (found) return found;
  const name = withoutAccents(written.replace(/[\s.:]+/g, ' ').trim());
  const numbered = name.replace(ORDINAL, (_, third, second) => (third ? '3' : second ? '2' : '1'));
  return bookNames.get(name) ?? bookNames.get(numbered);
}

export function spanishName({ id }: Book): string {
  return SPANISH_NAMES.split('|')[books.findIndex((book) => book.id === id)] ?? '';
}

/** The book that a name stands for in a field for references: "1 Cor.", "first corinthians", "is". */
export function findBook(typed: string): Book | undefined {
  return findName(typed)?.book;
}

/** Whether a book's name is also an everyday word, or short for something else. */
export function isEverydayWord(typed: string): boolean {
  return findName(typed)?.isWord ?? false;
}

/** A book, and the chapters and verses that follow its name: "3:16-18,20", or nothing. */
export interface Reference {
  book: Book;
  spec: string;
}

const TYPED = /^(\d?\D+)(\d(?:[\d\s:,.‐-―−-]|(?<=\d)[a-d])*)?$/;

/** Reads what is typed where a reference is asked for: "1cor13:4–7", "Jn 3.16", "ACT.2.38", "Genesis". */
export function readReference(typed: string, find = findBook): Reference | undefined {
  // What was stored or sent may be no text at all.
  const [, name = '', numbers = ''] = TYPED.exec(String(typed ?? '').trim()) ?? [];
  const book = find(name);
  return book && { book, spec: withChapter(book, plainNumbers(numbers)) };
}

/** Chapters and verses with hyphens and without blanks: "3.16", "3 16" and "3 : 16" are "3:16". */
function plainNumbers(written: string): string {
  return written
    .replace(/[‐-―−]/g, '-')
    .replace(/(\d)[.\s]+(?=\d)/g, '$1:')
    .replace(/[.\s]/g, '');
}

export interface BookPassage extends Passage {
  book: Book;
}

/** Reads a typed reference that is a chapter, a verse, or verses of one chapter. Of anything more it makes nothing. */
export function readBookPassage(typed: string): BookPassage | undefined {
  const { book, spec = '' } = readReference(typed) ?? {};
  const passage = book && /^\d{1,3}(:\d{1,3}(-\d{1,3})?)?$/.test(spec) && readPassage(book, spec);
  return passage ? { book, ...passage } : undefined;
}

/** A reference within a text, as it is written there. */
export interface CitedReference extends Reference {
  text: string;
}

/** What may follow a book's name in prose. */
const NUMBERS = String.raw`\d{1,3}(?::\d{1,3}(?:\s*[-–]\s*\d{1,3})?)?\b`;

/**
 * Makes the function that cuts prose into its references and what stands between them. Names count only as they are
 * written above: "mark 3" and "job 2" are seldom references. A caller may add everyday words that name a book even
 * before a mere chapter, and say by a pattern which numbers may follow a name.
 */
export function createRefCutter(words: string[] = [], numbers = NUMBERS) {
  let pattern: RegExp | undefined;
  return (text: string): (string | CitedReference)[] => {
    pattern ??= citationPattern(words, numbers);
    return cutAtMatches(text, pattern, ([written]) => {
      const reference = readReference(written);
      return reference && { ...reference, text: written };
    });
  };
}

export const cutAtRefs = /* @__PURE__ */ createRefCutter();

/**
 * The passage that a text of the user's is about: the one that it is, or begins with, or the first that it cites. So
 * "acts 2 and 3" and "Read Acts 2 aloud" are both Acts 2.
 */
export function firstReference(text: string): Reference | undefined {
  const [beginning = ''] = /^\s*\d?\D+\d+(:\d+)?/.exec(text) ?? [];
  const cited = () => cutAtRefs(text).find((piece) => typeof piece !== 'string');
  return readReference(text) ?? readReference(beginning) ?? cited();
}

function citationPattern(words: string[], numbers: string): RegExp {
  const namesOf = (some: Book[]) =>
    some
      .flatMap(spellingsOf)
      .filter(({ length }) => length > 1)
      .join('|')
      .replaceAll(' ', String.raw`\s+`);
  const ordinal = String.raw`(?:[1-3]|I{1,3}|1st|2nd|3rd|First|Second|Third)\s*`;
  const numbered = `${ordinal}(?:${namesOf(books.filter(isNumbered))})`;
  const others = namesOf(books.filter((book) => !isNumbered(book)));
  const sure = [others.replace(/\|[a-z][^|]*/g, ''), ...words].join('|');
  const any = others.replace(/\|[a-z]/g, (initial) => initial.toUpperCase());
  const beforeChapter = String.raw`(?:${numbered}|${sure})\.?\s+`;
  const beforeVerse = String.raw`(?:${numbered}|${any})\.?\s*(?=\d+:\d)`;
  // In "Genesis 1 John 1:9" the first number belongs to the second book.
  const ofNextBook = String.raw`(?!${numbered}\.?\s+\d)`;
  return new RegExp(String.raw`\b(?:${beforeChapter}|${beforeVerse})${ofNextBook}${numbers}`, 'g');
}
