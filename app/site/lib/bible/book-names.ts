import { type Book, books } from './books';
import { misspeltBook, onlyOne, soundOf } from './misspelt-book';
import { hasPlace, withChapter } from './passage';

/**
 * What people write for a book beside its name and its code. The numbered ones stand here without their number. A small
 * first letter marks what may well be something else: "so", "mar" for March. Such a name counts where nothing but
 * references is typed, and in prose before a verse.
 */
const SPELLINGS: Record<string, string> = {
  GEN: 'Ge,Gn,genes',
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
  SNG: 'Song,Song of Songs,cant,Canticles,SoS,SS,so,songs,Songs of Solomon',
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
  MIC: 'Mi,mich',
  NAM: 'Na,Nah',
  HAB: 'Habak,hb',
  ZEP: 'Zp,Zeph',
  HAG: 'hg,Hagg',
  ZEC: 'Zc,Zech,Zecha,zach',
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
  REV: 'Rv,Apoc,Apocalypse,Revelations,Revelation of John,re',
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
  HAG: 'Hageo,Ageo,ag',
  ZEC: 'Zacarías,Zac',
  MAL: 'Malaquías',
  MAT: 'Mateo',
  MRK: 'Marcos,mc',
  LUK: 'Lucas,Luc,Lc',
  JHN: 'Juan',
  ACT: 'Hechos,Hechos de los Apóstoles,Hech,Hch,Hec',
  ROM: 'Romanos',
  CO: 'Corintios',
  GAL: 'Gálatas,Gál,Gá',
  EPH: 'Efesios,Efes,Ef,Efe',
  PHP: 'Filipenses,Flp,fil',
  COL: 'Colosenses',
  TH: 'Tesalonicenses,Tes,Ts',
  TI: 'Timoteo,Tm',
  TIT: 'Tito,Tt',
  PHM: 'Filemón,Filem,Flm',
  HEB: 'Hebreos',
  JAS: 'Santiago,Stg,Stgo,sant,Sgo',
  PE: 'Pedro,Ped',
  JN: 'Juan',
  // He who betrayed Jesus is better known than the letter.
  JUD: 'judas,Jds',
  REV: 'Apocalipsis,ap,Apo',
};

/**
 * German, French, Portuguese and Italian names that nobody would recognise by those above. They count as they are written, or
 * without accents: near to them lie too many other words.
 */
const ELSEWHERE: Record<string, string> = {
  GEN: '1. Mose,1. Mos,1. Buch Mose',
  EXO: '2. Mose,2. Mos,2. Buch Mose',
  LEV: '3. Mose,3. Mos,3. Buch Mose',
  NUM: 'Numeri,Nombres,4. Mose,4. Mos,4. Buch Mose',
  DEU: '5. Mose,5. Mos,5. Buch Mose',
  JOS: 'Giosuè',
  JDG: 'richter,ri,Juízes,Jz,Giudici',
  RUT: 'Rute',
  KI: 'Könige,Kön,Rois,Reis,Rs',
  CH: 'Chronik,Cronache',
  EZR: 'Esra,Esr',
  JOB: 'Hiob,Ijob,Jó,Giobbe',
  PSA: 'Psalmen,Psaume,Psaumes,Salmi',
  PRO: 'Sprüche,Sprichwörter,Spr,Proverbi',
  ECC: 'Prediger,Pred,Kohelet,Qohelet,Qoelet',
  SNG: 'Hohelied,Hoheslied,Hohes Lied,Hld,Cantique,Cantique des cantiques,Cântico dos cânticos,Cantico,Cantico dei cantici',
  ISA: 'Jesaja,Jes,Ésaïe',
  LAM: 'Klagelieder,Klgl',
  EZK: 'Hesekiel,hes,Ezechiele',
  HOS: 'Osée',
  JOL: 'Gioele',
  OBA: 'Obadja',
  JON: 'Giona',
  MIC: 'Michée,Michea,Mq',
  HAB: 'Habacuque',
  ZEP: 'Zefanja',
  HAG: 'Aggée,Aggeo,Ageu',
  ZEC: 'Sacharja,Sach',
  MAT: 'Matthäus,Matthieu,Mateus',
  MRK: 'markus,marc',
  JHN: 'johannes,jean,João,giovanni',
  ACT: 'Apostelgeschichte,Apg,Actes,Actes des Apôtres,Atos,Atos dos Apóstolos,Atti,Atti degli Apostoli',
  ROM: 'Römer',
  CO: 'Korinther,Kor,Corinzi',
  GAL: 'Galater',
  EPH: 'Epheser,Efesini',
  PHP: 'Philipper,Filippesi',
  COL: 'Kolosser,Kol,Colossesi',
  TH: 'Thessalonicher,Tessalonicesi',
  TI: 'Timotheus',
  TIT: 'tite',
  HEB: 'Hebräer,Hébreux,Ebrei',
  JAS: 'Jakobus,Jak,jacques,tiago,Tg,giacomo',
  PE: 'Petrus,Petr,Pierre,Pietro',
  JN: 'Johannes,Jean,João,Giovanni',
  JUD: 'giuda',
  REV: 'Offenbarung,Offb,Apocalypse de Jean',
};

interface BookName {
  book: Book;
  /** It may well be something else. */
  isWord: boolean;
}

/**
 * As the application writes them. Most references are stored so: a list may have thousands, and a page has many copies of this,
 * which then need none of the other names.
 */
const ownNames = new Map(books.map((book): [string, BookName] => [book.name, { book, isWord: false }]));
const bookNames = new Map<string, BookName>();
const namesElsewhere = new Map<string, BookName>();
/** "Seconds" and "its" are words. */
const ORDINAL =
  /^(?:(iii|3(?:rd|e?ra|a\b)|(?:third|tercera)\b|3 ?ª?)|(ii|2(?:nd|da|a\b)|(?:second|segunda)\b|2 ?ª?)|i(?!ts\b)|1(?:st|e?ra|a\b)|(?:first|primera)\b|1 ?ª?) ?/;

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
  for (const book of books) {
    for (const spelling of ELSEWHERE[codeOf(book)]?.split(',') ?? []) {
      const name = (isNumbered(book) ? book.id.charAt(0) : '') + spelling.toLowerCase();
      const found = { book, isWord: /^[a-z]/.test(spelling) };
      namesElsewhere.set(name, found);
      // "Jó" is Job, but "Jo" is John.
      if (name.length <= 2) continue;
      const bare = withoutUmlauts(plain(name));
      namesElsewhere.set(bare, found).set(bare.replaceAll(' ', ''), found);
    }
  }
}

const withoutAccents = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '');

function findName(typed: string): BookName | undefined {
  const own = ownNames.get(typed);
  if (own) return own;
  if (bookNames.size === 0) fillBookNames();
  const written = typed.trim().toLowerCase();
  return (
    bookNames.get(written) ??
    bookNames.get(written.replace(/^(\d) /, '$1')) ??
    namesElsewhere.get(written) ??
    bookNames.get(plain(written)) ??
    bookNames.get(numbered(written)) ??
    namesElsewhere.get(withoutUmlauts(plain(written))) ??
    namesElsewhere.get(withoutUmlauts(numbered(written)))
  );
}

/** "Römer", "Roemer" and "Romer" alike. */
const withoutUmlauts = (name: string) => name.replace(/(?<=[aou])e+/g, '');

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

/** Less begins too many words. */
const ENOUGH_OF_NAME = 4;
/** What begins a book's name, and is a word or a name by itself. */
const WORDS_WITHIN =
  /^(?:cant|ecclesia|galatia|hebrew|hose|judge|lame|lament|levi|numb|number|philip|philippi|prove|roman|songs)$/;

/**
 * The book whose name somebody has begun to type, in English or as `nameOf` has it: "1 corinth", "song of sol". With `isWord`, it
 * may well be something else.
 */
export function bookBegunBy(typed: string, nameOf: (book: Book) => string): BookName | undefined {
  const name = plain(typed);
  const start = /^\d|\s/.test(name) ? numbered(name) : name;
  if (start.length < ENOUGH_OF_NAME) return undefined;
  const book = books.find((one) => {
    const number = isNumbered(one) ? one.id.charAt(0) : '';
    const names = [...englishSpellings(one), nameOf(one).replace(/^\d /, '')];
    return names.some((other) => (number + plain(other)).startsWith(start));
  });
  return book && { book, isWord: WORDS_WITHIN.test(start) };
}

/** What people say before a name: "the Gospel of John 3", "first letter to the Corinthians 13", "San Juan 3". */
const TITLES =
  /^(?:the )?((?:[1-3](?:\.?ª|e?ra|da|a)?|i{1,3}|1st|first|2nd|second|3rd|third|primera|segunda|tercera) )?(?:(?:the|book|gospel|letter|epistle|prophecy|prophet|of|to|according|saint|st|s(?=\.)|san|el|la|los|libro|evangelio|carta|de|a|seg[uú]n)\b[\s.]*)+/i;

/** Whether a book's name is written as in a language that has a comma before the verse: "San Juan 10, 11". */
export function isNameElsewhere(typed: string, book: Book): boolean {
  const name = plain(typed.trim().replace(TITLES, '$1')).replace(/^\d ?/, '');
  const isAmong = (names: string[]) => names.some((one) => plain(one) === name);
  const elsewhere = ELSEWHERE[codeOf(book)]?.split(',') ?? [];
  return isAmong([...spanishSpellings(book), ...elsewhere]) && !isAmong(englishSpellings(book));
}

/** The book that somebody calls one: "the book of Ruth", "Gospel of John". */
export function findTitledBook(typed: string): Book | undefined {
  if (
    !/^(?:the |el |la )?(?:\w+ )?(?:book|gospel|letter|epistle|libro|evangelio|carta)\b/i.test(typed.trim())
  )
    return undefined;
  const bare = typed.trim().replace(TITLES, '$1');
  return findBook(bare) ?? findBook(`1 ${bare}`);
}

/** The books of one name, where it is typed without their number: both letters for "Timothy". */
export function namesakesOf(typed: string, book: Book): Book[] {
  const isMeant = !isNumbered(book) || ORDINAL.test(plain(typed.trim().replace(TITLES, '$1')));
  return isMeant ? [book] : books.filter((one) => codeOf(one) === codeOf(book));
}

/**
 * The book before a chapter's number, where a name may also be long or misspelt: "isiah", "the book of Ruth". Of several
 * books, "corinthians" is the first.
 */
export function findBookBeforeNumber(typed: string, numbers: string): Book | undefined {
  const known = findBook(typed);
  if (known) return isWhole(typed, known) ? known : meantFor(known, typed, numbers);
  const bare = typed.trim().replace(TITLES, '$1');
  const first = findBook(`1 ${bare}`);
  // "Jo" is short for the letters alone, and before a number for the gospel.
  const named = findBook(bare) ?? (first && findBook(first.name.slice(2))) ?? first;
  if (named) return named;
  // "3,16" is a verse as well, but "5,000" is an amount.
  const isVerse = /\d\s*(?:[:.]\s*\d|,[1-9]\d?(?!\d))/.test(numbers);
  if (!isVerse && NO_SLIPS.test(bare)) return undefined;
  return misspeltBook(bookNames, [...new Set([plain(bare), numbered(bare)])], numbers, isVerse);
}

const isWhole = (typed: string, { name }: Book) => typed.trim().toLowerCase() === name.toLowerCase();

/**
 * Of the books that a short name may stand for, the one that has the place: "Jud 6:12" is in Judges, and "jon 3:16" in John.
 * Where there is none, the name means what it always does.
 */
function meantFor(known: Book, typed: string, numbers: string): Book {
  if (hasPlace(known, withChapter(known, numbers))) return known;
  const name = plain(typed);
  const fits = (other: string) => other.startsWith(name) || soundOf(other) === soundOf(name);
  const others = books.filter((book) => fits(book.name.toLowerCase()) && hasPlace(book, numbers));
  return onlyOne(others, numbers) ?? known;
}

/** Everyday words that are a slip away from a name, as in "number 666". Before a verse the book is meant all the same. */
const NO_SLIPS =
  /^(?:colon|colors?|colts|contains|cornices|crinkles|cronies|denial|easter|eater|echoe?s|either|enter|ether|filed?|files|filipinos?|fillip|film|guesses|gushes|heckles|herb|icon|iron|laments?|maladies|mate|number|numerous|pile|proper|properties|proved?|ransom|relations?|reversion|revolution|revulsion|safaris|salaries|salmon|sings|sons|este|estar)$/i;
