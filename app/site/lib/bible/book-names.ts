import { asHeard, isWithin } from '../basics/misspelt';
import { type Book, books } from './books';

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
  SNG: 'Song,Song of Songs,Cant,Canticles,SoS,SS,so,songs,Songs of Solomon',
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

/**
 * The names of the books in the pages' other language, and what is written for them there and not here. Where English has
 * the letters for another book, that one counts.
 */
const SPANISH: Record<string, string> = {
  GEN: 'Génesis,Gén',
  EXO: 'Éxodo,Éx',
  LEV: 'Levítico',
  NUM: 'Números,Núm',
  DEU: 'Deuteronomio',
  JOS: 'Josué',
  JDG: 'Jueces,jue,Jc',
  RUT: 'Rut,rt',
  SA: 'Samuel',
  KI: 'Reyes,Rey,Re,Ry,R',
  CH: 'Crónicas,Crón,Cró,Cr',
  EZR: 'Esdras,Esdr,Esd',
  NEH: 'Nehemías',
  EST: 'Ester',
  JOB: 'Job',
  PSA: 'Salmos,Salmo,Slm,Sl,sal',
  PRO: 'Proverbios',
  ECC: 'Eclesiastés,Ecles,Ecl,Qo',
  SNG: 'Cantares,Cantar de los Cantares,Cantar,Cnt,ct',
  ISA: 'Isaías',
  JER: 'Jeremías',
  LAM: 'Lamentaciones',
  EZK: 'Ezequiel,Ezeq',
  DAN: 'Daniel',
  HOS: 'Oseas,os',
  JOL: 'Joel',
  AMO: 'Amós',
  OBA: 'Abdías,Abd,ab',
  JON: 'Jonás',
  MIC: 'Miqueas,Miq',
  NAM: 'Nahúm',
  HAB: 'Habacuc',
  ZEP: 'Sofonías,sof',
  HAG: 'Hageo,ag',
  ZEC: 'Zacarías,Zac',
  MAL: 'Malaquías',
  MAT: 'Mateo',
  MRK: 'Marcos,mc',
  LUK: 'Lucas,Luc,Lc',
  JHN: 'Juan',
  ACT: 'Hechos,Hechos de los Apóstoles,Hech,Hch',
  ROM: 'Romanos',
  CO: 'Corintios',
  GAL: 'Gálatas,Gál,Gá',
  EPH: 'Efesios,Efes,Ef',
  PHP: 'Filipenses,Flp,fil',
  COL: 'Colosenses',
  TH: 'Tesalonicenses,Tes,Ts',
  TI: 'Timoteo,Tm',
  TIT: 'Tito,Tt',
  PHM: 'Filemón,Filem,Flm',
  HEB: 'Hebreos',
  JAS: 'Santiago,Stg,sant',
  PE: 'Pedro,Ped',
  JN: 'Juan',
  // He who betrayed Jesus is better known than the letter.
  JUD: 'judas,Jds',
  REV: 'Apocalipsis,ap',
};

interface BookName {
  book: Book;
  /** It may well be something else. */
  isWord: boolean;
}

const bookNames = new Map<string, BookName>();
const ORDINAL =
  /^(?:(iii|3rd|third|tercera|3 ?ª?)|(ii|2nd|second|segunda|2 ?ª?)|i|1st|first|primera|1 ?ª?) ?/;

export const isNumbered = ({ id }: Book) => /^\d/.test(id);

const codeOf = ({ id }: Book) => id.replace(/^\d/, '');
const withCapital = (word: string) => word.charAt(0).toUpperCase() + word.slice(1);

function englishSpellings(book: Book): string[] {
  const code = codeOf(book);
  const capitalised = withCapital(code.toLowerCase());
  return [book.name.replace(/^\d /, ''), capitalised, ...(SPELLINGS[code]?.split(',') ?? [])];
}

/** Many leave the accents out. */
const spanishSpellings = (book: Book): string[] =>
  (SPANISH[codeOf(book)]?.split(',') ?? []).flatMap((one) => [one, withoutAccents(one)]);

/** All that stands for a book, without its number. */
export const spellingsOf = (book: Book): string[] => [
  ...new Set([...englishSpellings(book), ...spanishSpellings(book)]),
];

function fillBookNames(): void {
  for (const spellings of [englishSpellings, spanishSpellings]) {
    const known = new Set(bookNames.keys());
    for (const book of books) {
      for (const spelling of spellings(book)) {
        const name = (isNumbered(book) ? book.id.charAt(0) : '') + spelling.toLowerCase();
        if (known.has(name)) continue;
        const found = { book, isWord: /^[a-z]/.test(spelling) };
        bookNames.set(name, found).set(name.replaceAll(' ', ''), found);
      }
    }
  }
}

const withoutAccents = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '');

function findName(typed: string): BookName | undefined {
  // Not before: a page has many copies of this, and asks few of them while it opens.
  if (bookNames.size === 0) fillBookNames();
  const written = typed.trim().toLowerCase();
  // Most references are stored as the application spells them, and a list may have thousands.
  const found = bookNames.get(written) ?? bookNames.get(written.replace(/^(\d) /, '$1'));
  if (found) return found;
  return bookNames.get(plain(written)) ?? bookNames.get(numbered(written));
}

const plain = (name: string) =>
  withoutAccents(
    name
      .toLowerCase()
      .replace(/[\s.,:]+/g, ' ')
      .trim(),
  );

/** With its number as a digit: "3john" for "III John". */
function numbered(name: string): string {
  return plain(name).replace(ORDINAL, (_, third, second) => (third ? '3' : second ? '2' : '1'));
}

export function spanishName(book: Book): string {
  const [name = ''] = spanishSpellings(book);
  return (isNumbered(book) ? `${book.id.charAt(0)} ` : '') + withCapital(name);
}

/** The book that a name stands for in a field for references: "1 Cor.", "first corinthians", "is". */
export function findBook(typed: string): Book | undefined {
  return findName(typed)?.book;
}

/** Whether a book's name is also an everyday word, or short for something else. */
export function isEverydayWord(typed: string): boolean {
  return findName(typed)?.isWord ?? false;
}

/** What people say before a name: "the Gospel of John 3", "first letter to the Corinthians 13", "San Juan 3". */
const TITLES =
  /^((?:[1-3](?:\.?ª)?|i{1,3}|1st|first|2nd|second|3rd|third|primera|segunda|tercera) )?(?:(?:the|book|gospel|letter|epistle|prophet|of|to|according|saint|st|san|el|la|los|libro|evangelio|carta|de|a|seg[uú]n)\b[\s.]*)+/i;

/** The book that somebody calls one: "the book of Ruth", "Gospel of John". */
export function findTitledBook(typed: string): Book | undefined {
  if (
    !/^(?:the |el |la )?(?:\w+ )?(?:book|gospel|letter|epistle|libro|evangelio|carta)\b/i.test(typed.trim())
  )
    return undefined;
  const bare = typed.trim().replace(TITLES, '$1');
  return findBook(bare) ?? findBook(`1 ${bare}`);
}

/**
 * The book before a chapter's number, where a name may also be long or misspelt: "isiah", "the book of Ruth". Of several
 * books, "corinthians" is the first.
 */
export function findBookBeforeNumber(typed: string, numbers: string): Book | undefined {
  const known = findBook(typed);
  if (known) return known;
  const bare = typed.trim().replace(TITLES, '$1');
  const isVerse = /\d\s*[:.]\s*\d/.test(numbers);
  const mayBeSlip = isVerse || !NO_SLIPS.test(bare);
  return findBook(bare) ?? findBook(`1 ${bare}`) ?? (mayBeSlip ? misspeltBook(bare, isVerse) : undefined);
}

/** Everyday words that are a slip away from a name, as in "number 666". Before a verse the book is meant all the same. */
const NO_SLIPS =
  /^(?:colon|colors?|colts|contains|cornices|crinkles|cronies|denial|easter|eater|echoe?s|either|enter|ether|filed?|files|filipinos?|fillip|film|guesses|gushes|heckles|herb|icon|iron|laments?|maladies|mate|number|numerous|pile|proper|properties|proved?|ransom|relations?|reversion|revolution|revulsion|safaris|salaries|salmon|sings|sons|este|estar)$/i;

/** Below this length another word is meant as often as a name: "room", "like". */
const LONG_ENOUGH = 5;
/** From this length on a name may have two slips. */
const LONG = 8;

/** A name as it is compared with others, without the book's number. */
interface Heard {
  number: string;
  letters: string;
  sound: string;
  /** "He chose" are two words, and no slip for "Hechos". */
  hasBlank: boolean;
}

function heard(name: string): Heard {
  const [, number = '', letters = ''] = /^(\d?) ?(.*)$/.exec(name) ?? [];
  const joined = letters.replaceAll(' ', '');
  return { number, letters: joined, sound: soundOf(joined), hasBlank: letters.includes(' ') };
}

interface HeardName extends Heard {
  book: Book;
}

/** The names that are heard to begin alike. Only those are taken apart that somebody may mean: it takes a while. */
const heardNames = new Map<string, HeardName[]>();

function namesLike(typed: string): HeardName[] {
  const start = startOf(typed);
  const beginning = `${start} ${beginningOf(typed)}`;
  const known = heardNames.get(beginning);
  if (known) return known;
  const alike = [...bookNames].filter(
    ([name]) => startOf(name) === start || beginningOf(name) === beginningOf(typed),
  );
  const found = alike.map(([name, { book }]) => ({ ...heard(name), book }));
  heardNames.set(beginning, found);
  return found;
}

/** A name's number, which few have, or its first letter. */
const startOf = (name: string) => name.charAt(0);

const beginnings = new Map<string, string>();

/** A name's number and its first sound. Any vowel may be another. */
function beginningOf(name: string): string {
  const start = name.replace(' ', '').slice(0, 3);
  const known = beginnings.get(start);
  if (known !== undefined) return known;
  const { number, sound } = heard(start);
  const beginning = number + sound.charAt(0).replace(/[eiouy]/, 'a');
  beginnings.set(start, beginning);
  return beginning;
}

const lettersOf = (name: string) => [...name].sort().join('');

/** Whether a name is meant by what is typed, from the surest test to the last. Before a verse shorter ones are. */
const TESTS: ((known: Heard, typed: Heard, isVerse: boolean) => boolean)[] = [
  ({ letters }, typed) =>
    letters.length >= LONG_ENOUGH - 1 &&
    letters.length === typed.letters.length &&
    letters[0] === typed.letters[0] &&
    lettersOf(letters) === lettersOf(typed.letters),
  ({ number, letters }, typed, isVerse) =>
    number.length + letters.length >= LONG_ENOUGH + (isVerse || letters[0] === typed.letters[0] ? 0 : 1) &&
    isWithin(1, letters, typed.letters),
  ({ letters }, typed) =>
    letters.length >= LONG && letters[0] === typed.letters[0] && isWithin(2, letters, typed.letters),
  ({ letters, sound }, typed, isVerse) =>
    Math.min(letters.length, typed.letters.length) >= (isVerse ? LONG_ENOUGH - 1 : LONG_ENOUGH + 1) &&
    sound === typed.sound,
  ({ sound }, typed) => sound.length >= LONG - 1 && isWithin(1, sound, typed.sound),
  ({ sound }, typed, isVerse) => sound.length >= LONG + (isVerse ? 0 : 1) && isWithin(2, sound, typed.sound),
];

/**
 * The one book whose name has the same letters in another order, or is a slip of the keys away, or two where it is long; or
 * which sounds so.
 */
function misspeltBook(typed: string, isVerse: boolean): Book | undefined {
  const names = [...new Set([plain(typed), numbered(typed)])];
  // Of "corinthans" the first is meant, too, but hardly of "this".
  const first = names.filter((name) => /^\D{7}/.test(name)).map((name) => `1${name}`);
  const pairs = [...names, ...first].flatMap((one) => {
    const name = heard(one);
    const alike = namesLike(one).filter(({ hasBlank }) => hasBlank === name.hasBlank);
    return alike.map((known) => ({ known, name }));
  });
  for (const isMeant of TESTS) {
    const found = new Set(
      pairs.flatMap(({ known, name }) => (isMeant(known, name, isVerse) ? known.book : [])),
    );
    if (found.size > 0) return found.size === 1 ? [...found][0] : undefined;
  }
  return undefined;
}

/** How a name is heard: "filipians" and "Philippians" are one, and so are "ebrews" and "Hebrews". */
const soundOf = (name: string) =>
  asHeard(name.replace(/^g/, 'j').replace(/(?:[st]i|sh)(?=[aeou]+ns?$)/, 's'))
    .replace(/h/g, '')
    .replace(/[aeiouy]+w?/g, (vowels) => (/[iy]/.test(vowels) ? 'i' : vowels.charAt(0)))
    .replace(/(.)\1/g, '$1');
