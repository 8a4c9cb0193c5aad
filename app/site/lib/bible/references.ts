import { cutAtMatches } from '../basics/pieces';
import { capitalised, counted } from '../basics/wording';
import { phrase } from '../page/translate';
import {
  findBook,
  findBookBeforeNumber,
  findTitledBook,
  isEverydayWord,
  isNumbered,
  spellingsOf,
} from './book-names';
import { type Book, books, chapterCount, verseCount } from './books';
import { hasPlace, numbersOf, type Passage, readNumbers, withChapter } from './passage';
import { bookName } from './shown-name';
import { asWritten } from './spoken';

/** A book, and the chapters and verses that follow its name: "3:16-18,20", or nothing. */
export interface Reference {
  book: Book;
  spec: string;
}

/**
 * What was stored or sent may be no text at all, or have blanks without end: most of what is looked for may begin with any
 * number of them.
 */
const textOf = (typed: unknown): string =>
  String(typed ?? '')
    .trim()
    .replace(/\s{2,}/g, (blanks) => (blanks.includes('\n') ? '\n' : ' '));

const TYPED = /^(\d?\D+)(\d(?:[\d\s:;,.‐-―−-]|(?<=\d)[a-d])*)?$/;

/** Reads what is typed where a reference is asked for: "1cor13:4–7", "Jn 3.16", "ACT.2.38", "isiah chapter 53", "Genesis". */
export function readReference(typed: string): Reference | undefined {
  const whole = textOf(typed);
  const [following, all] = FOLLOWING.exec(whole) ?? [];
  const begun = whole.replace(following ? FOLLOWING : TO_END, '');
  const [, name = '', numbers = ''] = TYPED.exec(asWritten(begun)) ?? [];
  const book = numbers ? findBookBeforeNumber(name, numbers) : (findBook(name) ?? findTitledBook(name));
  if (!book) return undefined;
  const isShort = name.trim().toLowerCase() !== book.name.toLowerCase();
  const spec = withChapter(book, plainNumbers(withColon(book, numbers, isShort)));
  return { book, spec: begun === whole ? spec : toEnd(book, spec, all === '') };
}

/** "Proverbs 31:10 to the end", "Prov 31 10-end". */
const TO_END =
  /(?<=\d)\s*(?:[‐-―−-]|to|through|thru|until|till?)\s*(?:the\s+)?end(?:\s+of\s+(?:the\s+)?(?:chapter|book))?$/i;

/** "Romans 8:28f" is two verses, and "8:28ff" all that follow in the chapter. */
const FOLLOWING = /(?<=\d\s*[:.,\s]\s*\d{1,3})\s*f(f?)\.?$/i;

/** From a verse to the next one, or the end of its chapter; from a chapter to the end of the book. */
function toEnd(book: Book, spec: string, isNext: boolean): string {
  const [, chapter, verse] = /^(\d+)(?::(\d+))?$/.exec(spec) ?? [];
  const end = verse ? verseCount(book, Number(chapter)) : chapterCount(book);
  const first = Number(verse ?? chapter);
  return first < end ? `${spec}-${isNext ? first + 1 : end}` : spec;
}

/**
 * In many countries a comma stands before the verse: "Jn 3,16", "Psalm 119, 105". Two chapters are meant where there is no
 * such verse, where a later chapter follows a whole name, as in "Acts 3,8", or the next one a blank, as in "Gen 1, 2". A
 * semicolon without a blank is a slip for the colon on its key: "john 3;16". A list has one behind it.
 */
function withColon(book: Book, numbers: string, isShort: boolean): string {
  const [, chapter, sign, verse, others] = /^(\d+)(;|,\s*)(\d+)(?:-\d+)?((?:,\d+)*)\s*$/.exec(numbers) ?? [];
  const [c, v] = [Number(chapter), Number(verse)];
  // "Ps 1,2,3" are three chapters, and "Eph 4,26,32" two verses.
  if (others && sign !== ';' && v <= chapterCount(book)) return numbers;
  const isNext = sign !== ',' && v === c + 1;
  const mayBeVerse = sign === ';' || (isShort && !isNext) || v <= c || v > chapterCount(book);
  const isVerse = v <= verseCount(book, c) && mayBeVerse;
  return isVerse ? numbers.replace(/[,;]/, ':') : numbers;
}

/**
 * Chapters and verses with hyphens and without blanks: "3.16", "3 16" and "3 : 16" are "3:16", "28 19 20" is "28:19,20". Only
 * of two chapters the second keeps its blank, "3; 16", or it would be read as a verse.
 */
function plainNumbers(written: string): string {
  return written
    .replace(/[‐-―−]/g, '-')
    .replace(/(\d)[.:\s]+(?=\d)/g, '$1:')
    .replace(/^(\d+:\d+):(?=\d)/, '$1,')
    .replace(/[.\s]/g, '')
    .replace(/^(\d+;)(?!\d+:)/, '$1 ');
}

/** What people mean by a reference, in the one form that tools hand to each other. */
export interface BookPassage extends Passage {
  book: Book;
}

/**
 * Where the next book begins in a list: "Acts 2:38, Romans 8:28 and 1 John 1:9". It is looked for from the first of several
 * signs alone: a stranger's text may have thousands, and each would be tried with all that follow.
 */
const BEFORE_BOOK =
  /(?<![\s,;&+/])[^\S\n]*(?:(?:[,;&+/\n]|\b(?:and|y|cf)\b\.?)[^\S\n]*)+(?=(?:[1-3]\s*)?\p{L})/u;

/** Where it begins in a list without signs: "gen 1:1 john 1:1", "rom 8:28 1 cor 13". Its own number isn't the verse before. */
const BETWEEN_BOOKS = /(?<=\d)(?<!(?:^|[^\p{L}.\s]\s+)[1-3])\s+(?=(?:[1-3]\s*)?\p{L})/u;

/** The references to one book or several that a typed text consists of. Nothing unless the whole of it can be read. */
export function readReferences(typed: string): Reference[] {
  const references = asWritten(textOf(typed))
    .replace(/^["'“‘(]+|(?<![,;.?!)"'”’\s])[,;.?!)"'”’\s]+$/g, '')
    .split(BEFORE_BOOK)
    .flatMap((part) => readReference(part) ?? readWithoutSigns(part));
  const isRead = (one?: Reference): one is Reference => Boolean(one?.spec && readNumbers(one.spec));
  return references.every(isRead) ? references : [];
}

/**
 * Without a sign between them, a name counts as it does in prose, since "am 3 is 5" are words. Of "romans 8 1 john 4" nobody
 * knows whether the 1 is a verse.
 */
function readWithoutSigns(text: string): (Reference | undefined)[] {
  const parts = text.split(BETWEEN_BOOKS);
  const isUnclear = (part: string, place: number) => {
    const [, number, name = ''] = /^([1-3]\s+)?(\D+)/.exec(part) ?? [];
    const mayBeVerse = number && place > 0 && !/\d[:.\s]+\d/.test(parts[place - 1] ?? '');
    return mayBeVerse ? findBook(name) : isEverydayWord(name) && !/\d\s*[:.]\s*\d/.test(part);
  };
  return parts.some(isUnclear) ? [undefined] : parts.map(readReference);
}

/** As most references are stored. A list may have thousands, and all else that may be typed takes far longer to read. */
const ONE_VERSE = /^((?:[1-3] )?[a-z]+) ([1-9]\d{0,2}):(\d{1,3})$/i;

/** All passages that a typed text names. Nothing unless the whole of it is references. */
export function readPassages(typed: string): BookPassage[] {
  const [, name = '', c, v] = ONE_VERSE.exec(typed) ?? [];
  const book = name && findBook(name);
  if (book && hasPlace(book, `${c}:${v}`)) return [{ book, c: Number(c), v: Number(v), v2: null }];
  return readReferences(typed).flatMap(({ book, spec }) =>
    (readNumbers(spec) ?? []).map((passage) => ({ book, ...passage })),
  );
}

/** Whether a passage begins in the chapter in which the one before it ends, as verses 7-12 of "Isaiah 52:13-53:5, 7-12". */
const isSameChapter = (before: BookPassage, { book, c, v }: BookPassage): boolean =>
  before.book === book && before.v !== null && v !== null && (before.c2 ?? before.c) === c;

/** Passages as they are read together: verses of one chapter, also where a longer passage begins or ends there. */
export function byChapter(passages: BookPassage[]): [BookPassage, ...BookPassage[]][] {
  const groups: [BookPassage, ...BookPassage[]][] = [];
  for (const passage of passages) {
    const group = groups.find((one) => isSameChapter(one.at(-1) ?? one[0], passage));
    if (group) group.push(passage);
    else groups.push([passage]);
  }
  return groups;
}

/** Reads a typed reference that is one passage. Of a list it makes nothing. */
export function readBookPassage(typed: string): BookPassage | undefined {
  const [passage, another] = readPassages(typed);
  return another ? undefined : passage;
}

/**
 * Says where the Bible ends before what is asked for: "Psalms has 150 chapters.", "John 3 has 36 verses." Nothing where all
 * of the passages are there.
 */
export function missingOf(passages: BookPassage[]): string | undefined {
  return passages.map(missingOfOne).find(Boolean);
}

function missingOfOne({ book, c, v, c2 = c, v2 }: BookPassage): string | undefined {
  const chapters = chapterCount(book);
  if (c < 1 || c2 > chapters)
    return phrase`${bookName(book.id)} has ${phrase(counted(chapters, 'chapter'))}.`;
  const ends: [chapter: number, verse: number][] =
    v === null
      ? []
      : [
          [c, v],
          [c2, v2 ?? v],
        ];
  const [past] = ends.filter(([chapter, verse]) => verse < 1 || verse > verseCount(book, chapter));
  return (
    past &&
    phrase`${bookName(book.id)} ${past[0]} has ${phrase(counted(verseCount(book, past[0]), 'verse'))}.`
  );
}

/** A passage as every tool shows it and reads it back: "John 3", "John 3:16-18", "Isaiah 52:13-53:12". */
export function writePassage(passage: BookPassage, nameOf = ({ name }: Book) => name): string {
  return `${nameOf(passage.book)} ${numbersOf(passage)}`;
}

/** Several as one text, which `readPassages` reads back: "Acts 28:16, 30-31; Romans 8:28". */
export function writePassages(passages: BookPassage[], nameOf?: (book: Book) => string): string {
  return passages
    .map((passage, index) => {
      const before = passages[index - 1];
      if (before?.book !== passage.book) return (before ? '; ' : '') + writePassage(passage, nameOf);
      return isSameChapter(before, passage)
        ? `, ${numbersOf(passage).replace(/^\d+:/, '')}`
        : `; ${numbersOf(passage)}`;
    })
    .join('');
}

/** Where passages are that one reads who reads only so many verses of these. */
export function firstVerses([passage, ...others]: BookPassage[], count: number): BookPassage[] {
  if (!passage || count < 1) return [];
  const { book, c, v, c2 = c, v2 } = passage;
  const first = v ?? 1;
  let [chapter, verse] = [c, first + count - 1];
  while (chapter < c2 && verse > verseCount(book, chapter)) {
    verse -= verseCount(book, chapter);
    chapter++;
  }
  const last = v2 ?? (v === null ? verseCount(book, c2) : v);
  if (chapter === c2 && verse >= last) return [passage, ...firstVerses(others, verse - last)];
  if (chapter > c) return [{ book, c, v: first, c2: chapter, v2: verse }];
  return [{ book, c, v: first, v2: verse > first ? verse : null }];
}

/** References as every tool writes them. What is none stays as it is. */
export const inFull = (written: string) => writePassages(readPassages(written)) || written;

/** Whether one of the entries has a reference, in whatever way either was written. */
export function holdsRef(entries: { ref: string }[], ref: string): boolean {
  if (entries.some((entry) => entry.ref === ref)) return true;
  const wanted = inFull(ref);
  return entries.some((entry) => inFull(entry.ref) === wanted);
}

/** A reference within a text, as it is written there. */
export interface CitedReference extends Reference {
  text: string;
}

function createRefCutter(flags: string) {
  let pattern: RegExp | undefined;
  return (text: string): (string | CitedReference)[] => {
    // Most texts of a page have no number, and to look for all names in them takes long.
    if (!/\d/.test(text)) return [text];
    pattern ??= new RegExp(citationPattern(), flags);
    return cutAtMatches(text, pattern, ({ 0: written, index }) => {
      const after = text.slice(index + written.length);
      return isHour(after) || isAmount(written, after) ? undefined : citedAs(written);
    });
  };
}

const BEHIND_HOUR =
  /^(?:[:.]\d\d)?(?:\s*(?:[-–]|to)\s*\d{1,2}(?:[:.]\d\d)?)?\s*(?:[ap]\.?\s?m\b(?!\s+I\b)|o['’]?\s?clock\b)/i;

/** Whether the numbers before these words are a time of day: "Luke 7:30 pm". In "John 3 am I" it is a verb. */
const isHour = (after: string) => BEHIND_HOUR.test(after);

const COUNTED =
  /^\s+(?:(?:minute|hour|day|week|month|year|time|cent|dollar|euro|pound|mile|cup|chair|ticket)s?|people|kids|children)\b/i;

/** Whether a number without a verse tells how much there is of something: "James 5 minutes late", "Ruth 2 cups". */
const isAmount = (written: string, after: string) => !written.includes(':') && COUNTED.test(after);

/**
 * In prose, a number past a book's end is something else: "Ruth 21 today", "Phil 20 dollars". A verse that its chapter lacks is
 * still meant as one, and whoever follows it is told.
 */
function citedAs(text: string): CitedReference | undefined {
  const reference = readReference(text);
  if (!reference) return undefined;
  const { book, spec } = reference;
  const isThere = hasPlace(book, text.includes(':') ? spec.replace(/:.*/, '') : spec);
  return isThere ? { ...reference, text } : undefined;
}

/**
 * Cuts prose into its references and what stands between them. Names count only as they are written above: "mark 3" and
 * "job 2" are seldom references.
 */
export const cutAtRefs = /* @__PURE__ */ createRefCutter('g');

/** What a citation may go on with, and the word behind it: ", 9", ",38-39", "; 13:21", " and 8 say". */
const ANOTHER =
  / ?(?:([,;&])(?: ?(?:and|y)\b)?|(?:and|y)\b) ?(?:(\d{1,3}):)?(\d{1,3})[a-d]?(?: ?[-–] ?(?:(\d{1,3}):)?(\d{1,3})[a-d]?)?(?![\p{L}\d]|[:.]\d|,0| ?[-–] ?\d)(?= ?(\p{L}{0,9}))/giuy;

/** Behind a lone number, any other word is what it counts: "In Matthew 10:1, 12 disciples". */
const BEHIND_VERSE = /^(?:|and|or|y|o|is|are|in|says?|tells?|shows?|speaks?)$/i;

/** A citation with the verses that stand apart from its first ones: "Romans 12:1-2, 9", "Exodus 12:41; 13:21". */
function withOthers(cited: CitedReference, after: string): CitedReference {
  const { book, spec, text } = cited;
  const last = readNumbers(spec)?.at(-1);
  // In "Jn 3,16" the comma has another meaning.
  if (!last || text.includes(',')) return cited;
  let [chapter, verse] = [last.c2 ?? last.c, last.v2 ?? last.v ?? Number.POSITIVE_INFINITY];
  let end = 0;
  for (const match of after.matchAll(ANOTHER)) {
    const [written, sign, c, v, c2, v2, word = ''] = match;
    const isMeant = c
      ? !isHour(after.slice(match.index + written.length))
      : sign !== ';' && Number(v) >= verse && BEHIND_VERSE.test(word);
    const next = {
      c: Number(c) || chapter,
      v: Number(v),
      v2: Number(v2) || null,
      c2: Number(c2) || undefined,
    };
    if (!isMeant || missingOf([{ book, ...next }])) break;
    [chapter, verse] = [next.c2 ?? next.c, next.v2 ?? next.v];
    end += written.length;
  }
  return (end > 0 && citedAs(text + after.slice(0, end))) || cited;
}

/** Lengthens each reference by what is named besides. Behind it stands a text, however short. */
function withLists(pieces: (string | CitedReference)[]): (string | CitedReference)[] {
  let taken = 0;
  return pieces.map((piece, place) => {
    const after = pieces[place + 1];
    if (typeof piece === 'string') return piece.slice(taken);
    const whole = typeof after === 'string' ? withOthers(piece, after) : piece;
    taken = whole.text.length - piece.text.length;
    return whole;
  });
}

/** The same as `cutAtRefs`, for whoever takes up what a text names: verses that stand apart are one reference. */
export const cutAtLists = (text: string) => withLists(cutAtRefs(text));

const cutInAnyCase = /* @__PURE__ */ createRefCutter('gi');

/** The references in a text that is searched. Capitals don't count there, and "mark 3" may well be one. */
export const citedIn = (text: string): string[] =>
  withLists(cutInAnyCase(text)).flatMap((piece) => (typeof piece === 'string' ? [] : piece.text));

/**
 * The passage that a text of the user's is about: the one that it is, or begins with, or the first that it cites. So
 * "acts 2 and 3" and "Read Acts 2 aloud" are both Acts 2.
 */
export function firstReference(text: string): Reference | undefined {
  const [beginning = ''] = /^\s*\d?\D+\d+(:\d+)?/.exec(text) ?? [];
  const cited = () => cutAtRefs(text).find((piece) => typeof piece !== 'string');
  return readReference(text) ?? readReference(beginning) ?? cited();
}

function citationPattern(): string {
  const namesOf = (some: Book[]) =>
    some
      .flatMap(spellingsOf)
      .filter(({ length }) => length > 1)
      .join('|')
      .replaceAll(' ', String.raw`\s+`);
  const ordinal = String.raw`(?:[1-3]ª?|I{1,3}|1st|2nd|3rd|First|Second|Third)\s*`;
  const numbered = `${ordinal}(?:${namesOf(books.filter(isNumbered))})`;
  const others = namesOf(books.filter((book) => !isNumbered(book)));
  const sure = others.replace(/\|[a-z][^|]*/g, '');
  // Each name stands here once: to compile them takes longer than to search a page.
  const words = others
    .match(/(?<=\|)[a-z][^|]*/g)
    ?.map(capitalised)
    .join('|');
  const sureName = String.raw`(?:${numbered}|${sure})\.?(?:\s+|(?=\d+:\d))`;
  const word = String.raw`(?:${words})\.?\s*(?=\d+:\d)`;
  // In "Genesis 1 John 1:9" the first number belongs to the second book, and so does the 2 of "Genesis 1:1 – 2 Peter 3:5".
  const ofNextBook = String.raw`(?!${numbered}\.?\s+\d)`;
  // "Ps 1,2,3" are three chapters.
  const ofList = String.raw`(?!\d+(?:\s*[-–]\s*\d+)?,${ofNextBook}\d)`;
  const toVerse = String.raw`(?:(?::|,(?!0)${ofNextBook}${ofList})\d{1,3}[a-d]?(?:\s*[-–]\s*${ofNextBook}\d{1,3}(?::\d{1,3})?[a-d]?)?)`;
  const toChapter = String.raw`(?:[-–]${ofNextBook}\d{1,3}(?::\d{1,3}[a-d]?)?)`;
  const numbers = String.raw`\d{1,3}(?:${toVerse}|${toChapter})?\b`;
  // To a pattern, "É" isn't part of a word.
  return String.raw`(?<![\wÀ-ÿ])(?:${sureName}|${word})${ofNextBook}${numbers}`;
}
