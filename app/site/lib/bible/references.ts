import { cutAtMatches } from '../basics/pieces';
import { capitalised, counted } from '../basics/wording';
import { phrase } from '../page/translate';
import {
  findBook,
  findBookBeforeNumber,
  findTitledBook,
  isEverydayWord,
  isNameElsewhere,
  isNumbered,
  namesakesOf,
  spellingsOf,
} from './book-names';
import { type Book, books, chapterCount, chapterName, verseCount } from './books';
import { isFiller } from './filler';
import { parseStrongsId } from './lexicon';
import { hasPlace, numbersOf, type Passage, readNumbers, readPassage, spanOf, withChapter } from './passage';
import { bookName } from './shown-name';
import { asWritten } from './spoken';
import { plainNumbers } from './written-numbers';

/** A book, and the chapters and verses that follow its name: "3:16-18,20", or nothing. */
export interface Reference {
  book: Book;
  spec: string;
  /**
   * What else may be meant, where the number of the book or the colon is left out: 2 Timothy 3:16 by "Timothy 3:16", Genesis 11:1
   * by "Genesis 111".
   */
  other?: Reference;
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

/**
 * Reads what is typed where a reference is asked for: "1cor13:4–7", "Jn 3.16", "ACT.2.38", "isiah chapter 53", "Genesis". A
 * book of one chapter is that chapter: "Jude".
 */
export function readReference(typed: string): Reference | undefined {
  const [reference, another] = readOneOrRange(typed);
  return another ? undefined : reference;
}

function readOneOrRange(typed: string): Reference[] {
  const reference = readOne(typed);
  return reference ? [reference] : readToBook(typed);
}

function readOne(typed: string): Reference | undefined {
  const whole = textOf(typed);
  const [following, all] = FOLLOWING.exec(whole) ?? [];
  const begun = whole.replace(following ? FOLLOWING : TO_END, '');
  const [, name = '', numbers = ''] = TYPED.exec(asWritten(begun)) ?? [];
  const book = numbers ? findBookBeforeNumber(name, numbers) : (findBook(name) ?? findTitledBook(name));
  // "Hebrew 430" is a word.
  if (!book || parseStrongsId(whole)) return undefined;
  if (!numbers) return { book, spec: chapterCount(book) === 1 ? '1' : '' };
  // In English, another chapter follows: "Gen 1, 2".
  const isBeforeVerse = /^\d+,\s/.test(numbers) && isNameElsewhere(name, book);
  const written = isBeforeVerse ? numbers.replace(/(?<=(?:^|;\s*)\d+,)\s+/g, '') : numbers;
  const spec = withChapter(book, plainNumbers(book, written));
  const references = namesakesOf(name, book).map((one): Reference => {
    return { book: one, spec: begun === whole ? spec : toEnd(one, spec, all === '') };
  });
  const there = references.length > 1 ? references.filter(isThere) : [];
  const [meant = references[0], other] = there.length > 0 ? there : references.flatMap(withColon);
  return meant && other ? { ...meant, other } : meant;
}

function isThere(reference: Reference): boolean {
  const passages = passagesOf(reference);
  return passages.length > 0 && !missingOf(passages);
}

/**
 * What a number may be meant for that is typed without its colon, where the book has no such chapter: "John 316" is 3:16, and
 * "Genesis 111" is 1:11 or 11:1. Who looks for "John 25" or "Psalm 151" only thinks that the book is longer.
 */
function withColon({ book, spec }: Reference): Reference[] {
  const [, number = '', rest = ''] = /^(\d{3,6})(-\d+)?$/.exec(spec) ?? [];
  if (Number(number) <= chapterCount(book) + 1) return [];
  return [1, 2, 3]
    .filter((length) => /^[1-9]/.test(number.slice(length)))
    .map((length) => ({ book, spec: `${number.slice(0, length)}:${number.slice(length)}${rest}` }))
    .filter(isThere);
}

const TO_BOOK = /^([^‐-―−-]*\d[a-d]?)[^\S\n]*[‐-―−-][^\S\n]*((?:[1-3]\s*)?\p{L}.*)$/su;

/**
 * A range that names a book at its end as well: "1 John 4:7-1 John 4:21". One that ends in the next book is two, to the end of
 * the first and from the beginning of the second: "Genesis 50:24-Exodus 1:5".
 */
function readToBook(typed: string): Reference[] {
  const [, from = '', to = ''] = TO_BOOK.exec(asWritten(textOf(typed))) ?? [];
  const [first, last] = [readOne(from), readOne(to)];
  const [start, end] = [readNumbers(first?.spec ?? '')?.at(-1), readNumbers(last?.spec ?? '')?.[0]];
  if (!first || !last || !start || !end || !/^\d+(?:$|:)/.test(last.spec)) return [];
  /** A range from a verse ends in one, and be it the last of a chapter. */
  const upTo = (book: Book, c: number) =>
    inOrder(book, `${first.spec}-${c}${start.v ? `:${verseCount(book, c)}` : ''}`);
  if (first.book === last.book) {
    if (spanOf(start)[0] > spanOf(end)[0]) return [];
    return end.v ? inOrder(last.book, `${first.spec}-${last.spec}`) : upTo(last.book, end.c);
  }
  const isNext = books.indexOf(last.book) === books.indexOf(first.book) + 1;
  const rest = isNext ? inOrder(last.book, `1-${last.spec}`) : [];
  return rest.length > 0 ? [...upTo(first.book, chapterCount(first.book)), ...rest] : [];
}

/** "4:7-4:21" as "4:7-21". Nothing where the numbers can't be read. */
function inOrder(book: Book, numbers: string): Reference[] {
  const passages = (readNumbers(numbers) ?? []).map((passage) => ({ book, ...passage }));
  const spec = writePassages(passages).slice(book.name.length + 1);
  return passages.length > 0 ? [{ book, spec: spec.replaceAll(', ', ',') || '1' }] : [];
}

/** "Proverbs 31:10 to the end", "Prov 31 10-end". */
const TO_END =
  /(?<=\d)\s*(?:[‐-―−-]|(?:(?:through|thru|on|up)\s+)?to|through|thru|until|till?)\s*(?:the\s+)?end(?:\s+of\s+(?:the\s+)?(?:chapter|book))?$/i;

/** "Romans 8:28f" is two verses, and "8:28ff" all that follow in the chapter. */
const FOLLOWING = /(?<=\d\s*[:.,\s]\s*\d{1,3})\s*f(f?)\.?$/i;

/** From a verse to the next one, or the end of its chapter; from a chapter to the end of the book. */
function toEnd(book: Book, spec: string, isNext: boolean): string {
  const [, chapter, verse] = /^(\d+)(?::(\d+))?$/.exec(spec) ?? [];
  const end = verse ? verseCount(book, Number(chapter)) : chapterCount(book);
  const first = Number(verse ?? chapter);
  return first < end ? `${spec}-${isNext ? first + 1 : end}` : spec;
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
  /(?<![\s,;&+/])[^\S\n]*(?:(?:[,;&+/\n]|\b(?:and|y|und|et|cf)\b\.?)[^\S\n]*)+(?=(?:[1-3]\s*|[1-5]\.\s*)?\p{L})/u;

/** Where it begins in a list without signs: "gen 1:1 john 1:1", "rom 8:28 1 cor 13". Its own number isn't the verse before. */
const BETWEEN_BOOKS = /(?<=\d)(?<!(?:^|[^\p{L}.\s]\s+)[1-3])\s+(?=(?:[1-3]\s*)?\p{L})/u;

/**
 * The references to one book or several that a typed text consists of. Nothing unless the whole of it can be read. `asMeant`
 * completes each, where a field knows more of what is meant.
 */
export function readReferences(typed: string, asMeant = (reference: Reference) => reference): Reference[] {
  const references = asWritten(textOf(typed))
    .replace(/^["'“‘(]+|(?<![,;.?!)"'”’\s])[,;.?!)"'”’\s]+$/g, '')
    .split(BEFORE_BOOK)
    .flatMap((part) => {
      const references = readOneOrRange(part);
      return references.length > 0 ? references : readWithoutSigns(part);
    })
    .map((reference) => reference && asMeant(reference));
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
    const before = parts[place - 1] ?? '';
    const [, first, last] = /(\d+)[‐-―−-]([1-3])$/.exec(before) ?? [];
    // In "1 John 4:7-1 John 4:21" the second 1 is no verse.
    if (last && (Number(last) <= Number(first) || !findBook(name))) return true;
    const mayBeVerse = number && place > 0 && !/\d[:.\s]+\d/.test(before);
    return mayBeVerse ? findBook(name) : isEverydayWord(name) && !/\d\s*[:.]\s*\d/.test(part);
  };
  return parts.some(isUnclear) ? [undefined] : parts.map(readReference);
}

/** As most references are stored. A list may have thousands, and all else that may be typed takes far longer to read. */
const ONE_VERSE = /^((?:[1-3] )?[a-z]+) ([1-9]\d{0,2}):(\d{1,3})$/i;

/** A single name: before "psalm of 3:4" and "lunch at 12:30" stand ordinary words. */
const NAME_AND_VERSE = /^((?:[1-5]\.?\s*)?\p{L}[\p{L}\p{M}]+)\.?\s*\d{1,3}\s*[:.,]\s*[1-9][\d:.,;–-]*$/u;

/** Of a numbered book, the chapter is enough: "3 Corinthians 1". */
const NUMBERED_AND_CHAPTER = /^([1-5]\.?\s*(\p{L}[\p{L}\p{M}]+))\.?\s*\d{1,3}$/u;

/** What stands before a text's chapter and verse where no book is called so: "Hezekiah" of "Hezekiah 3:16". */
export function unknownBookIn(text: string): string | undefined {
  const written = asWritten(text.trim());
  const [, numbered, bare] = NUMBERED_AND_CHAPTER.exec(written) ?? [];
  const name = findBook(`1 ${bare}`) ? numbered : NAME_AND_VERSE.exec(written)?.[1];
  return name && !isFiller(name.toLowerCase()) && !readReference(text) ? name : undefined;
}

/** All passages that a typed text names. Nothing unless the whole of it is references. */
export function readPassages(typed: string): BookPassage[] {
  const [, name = '', c, v] = ONE_VERSE.exec(typed) ?? [];
  const book = name && findBook(name);
  if (book && hasPlace(book, `${c}:${v}`)) return [{ book, c: Number(c), v: Number(v), v2: null }];
  return readReferences(typed).flatMap(passagesOf);
}

export const passagesOf = ({ book, spec }: Reference): BookPassage[] =>
  (readNumbers(spec) ?? []).map((passage) => ({ book, ...passage }));

/** Where a reference begins, also one that is still being typed, "John 3:", or that has more than any book: "Acts 2000". */
export const beginningOf = ({ book, spec }: Reference): BookPassage => ({
  book,
  ...(readPassage(book, spec) ?? { c: Number.parseInt(spec, 10) || 1, v: null, v2: null }),
});

/** Whether a passage begins in the chapter in which the one before it ends, as verses 7-12 of "Isaiah 52:13-53:5, 7-12". */
const isSameChapter = (before: BookPassage, { book, c, v }: BookPassage): boolean =>
  before.book === book && before.v !== null && v !== null && (before.c2 ?? before.c) === c;

/** All passages that a typed text may mean: of "Timothy 3:16" those in both letters. */
export const passagesMeant = (typed: string): BookPassage[] =>
  readReferences(typed).flatMap((one) => [...passagesOf(one), ...(one.other ? passagesOf(one.other) : [])]);

/**
 * The passages that a search names. A book's name alone is a word there, and often a person's: of "Obadiah" one wants to find
 * more than the book.
 */
export const passagesSought = (typed: string): BookPassage[] =>
  /\d/.test(asWritten(textOf(typed))) ? passagesMeant(typed) : [];

/** Those of them that the Bible has: of several, one with a slip hides none of the others. */
export const passagesThere = (typed: string): BookPassage[] =>
  passagesSought(typed).filter((passage) => !missingOf([passage]));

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

/** A passage as every tool shows it and reads it back: "John 3", "Jude", "John 3:16-18", "Isaiah 52:13-53:12". */
export function writePassage(passage: BookPassage, nameOf = ({ name }: Book) => name): string {
  const { book, c, v, c2 } = passage;
  return v === null && !c2 ? chapterName(book.id, c, nameOf(book)) : `${nameOf(book)} ${numbersOf(passage)}`;
}

/** Several as one text, which `readPassages` reads back: "Acts 28:16, 30-31; Romans 8:28". */
export function writePassages(passages: BookPassage[], nameOf?: (book: Book) => string): string {
  return passages
    .map((passage, index) => {
      const before = passages[index - 1];
      if (before && isSameChapter(before, passage)) return `, ${numbersOf(passage).replace(/^\d+:/, '')}`;
      const isNamed = before?.book === passage.book && chapterCount(passage.book) > 1;
      return (before ? '; ' : '') + (isNamed ? numbersOf(passage) : writePassage(passage, nameOf));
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

/** What is typed to look for something, in full: "1 Timothy 3:16; 2 Timothy 3:16" for "timothy 3:16". */
export const soughtInFull = (typed: string) => writePassages(passagesMeant(typed)) || typed;

/** What passages have in common with all that name the same verses: "Psalm 23:1-6" is the whole chapter. */
export function sameFor(passages: BookPassage[]): string {
  const isWhole = ({ book, c, v, c2 = c, v2 }: BookPassage) => v === 1 && v2 === verseCount(book, c2);
  return writePassages(passages.map((one) => (isWhole(one) ? { ...one, v: null, v2: null } : one)));
}

/** The ways in which tools write what a reference names: "Psalms 23" is "Psalms 23:1-6" where its verses were selected. */
export function writingsOf(ref: string): string[] {
  const passages = readPassages(ref);
  const inVerses = ({ c2, ...one }: BookPassage): BookPassage =>
    one.v === null ? { ...one, v: 1, c2, v2: verseCount(one.book, c2 ?? one.c) } : { c2, ...one };
  return [ref, sameFor(passages), writePassages(passages.map(inVerses))];
}

/** Whether one of the entries has a reference, in whatever way either was written. */
export function holdsRef(entries: { ref: string }[], ref: string): boolean {
  if (entries.some((entry) => entry.ref === ref)) return true;
  const wanted = sameFor(readPassages(ref));
  return wanted !== '' && entries.some((entry) => sameFor(readPassages(entry.ref)) === wanted);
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
    const pieces = cutAtMatches(text, pattern, ({ 0: written, index }) => {
      const after = text.slice(index + written.length);
      return isHour(after) || isAmount(written, after) ? undefined : citedAs(written);
    });
    return withRanges(pieces);
  };
}

const BETWEEN_ENDS = /^[^\S\n]*(?:[-–]|through|thru|hasta)[^\S\n]*$/;

/** Makes one reference of two that are the ends of a range: "1 John 4:7-1 John 4:21". */
function withRanges(pieces: (string | CitedReference)[]): (string | CitedReference)[] {
  const joined: (string | CitedReference)[] = [];
  for (const piece of pieces) {
    const [first, sign] = [joined.at(-2), joined.at(-1)];
    const areEnds =
      typeof first === 'object' &&
      typeof piece === 'object' &&
      first.book === piece.book &&
      BETWEEN_ENDS.test(String(sign));
    const range = areEnds && citedAs(first.text + sign + piece.text);
    if (range) joined.splice(-2, 2, range);
    else joined.push(piece);
  }
  return joined;
}

const BEHIND_HOUR =
  /^(?:[:.]\d\d)?(?:\s*(?:[-–]|to)\s*\d{1,2}(?:[:.]\d\d)?)?\s*(?:[ap]\.?\s?m\b(?!\s+I\b)|o['’]?\s?clock\b)/i;

/** Whether the numbers before these words are a time of day: "Luke 7:30 pm". In "John 3 am I" it is a verb. */
const isHour = (after: string) => BEHIND_HOUR.test(after);

/** "John 3:16", "John 3 v 16". */
const NAMES_VERSE = /:|(?<![a-z])v(?:ers[a-zí]*|ss?|v)?(?![a-z])/i;

const COUNTED =
  /^\s+(?:(?:minute|hour|day|week|month|year|time|cent|dollar|euro|pound|mile|cup|chair|ticket)s?|people|kids|children|verses\s+of)\b/i;

/** Whether a number without a verse tells how much there is of something: "James 5 minutes late", "Ruth 2 cups". */
const isAmount = (written: string, after: string) => !NAMES_VERSE.test(written) && COUNTED.test(after);

/**
 * In prose, a number past a book's end is something else: "Ruth 21 today", "Phil 20 dollars". A verse that its chapter lacks is
 * still meant as one, and whoever follows it is told.
 */
function citedAs(text: string): CitedReference | undefined {
  const reference = readReference(text);
  if (!reference) return undefined;
  const { book, spec } = reference;
  const isWithoutColon = spec.includes(':') && text.endsWith(spec.replace(':', ''));
  const isThere = hasPlace(book, NAMES_VERSE.test(text) ? spec.replace(/:.*/, '') : spec);
  return isThere && !isWithoutColon ? { ...reference, text } : undefined;
}

/**
 * Cuts prose into its references and what stands between them. Names count only as they are written above: "mark 3" and
 * "job 2" are seldom references.
 */
export const cutAtRefs = /* @__PURE__ */ createRefCutter('g');

/** What a citation may go on with, and the word behind it: ", 9", ",38-39", "; 13:21", " and 8 say". */
const ANOTHER =
  / ?(?:([,;&])(?: ?(?:and|y)\b)?|(?:and|y)\b) ?(v(?:erses?|ers[ií]culos?|ersos?|ss?|v)?(?![a-z])\.? ?)?(?:(\d{1,3}):)?(\d{1,3})[a-d]?(?: ?[-–] ?(?:(\d{1,3}):)?(\d{1,3})[a-d]?)?(?![\p{L}\d]|[:.]\d|,0| ?[-–] ?\d)(?= ?(\p{L}{0,9}))/giuy;

/** What goes on where a comma stands before the verse: "; 6,9-13". */
const ANOTHER_WITH_COMMA = /^(?:; ?\d{1,3},(?!0)\d\d?(?:[-–.](?:\d{1,3},)?\d\d?)*(?![\p{L}\d]|[-–.:,]\d))+/u;

/** Behind a lone number, any other word is what it counts: "In Matthew 10:1, 12 disciples". */
const BEHIND_VERSE = /^(?:|and|or|y|o|is|are|in|says?|tells?|shows?|speaks?)$/i;

/** "And verse 17 of chapter 4" stands elsewhere. */
const BEHIND_CALLED = /^(?!(?:of|del?)$)/i;

/** A citation with the verses that stand apart from its first ones: "Romans 12:1-2, 9", "Exodus 12:41; 13:21". */
function withOthers(cited: CitedReference, after: string): CitedReference {
  const { book, spec, text } = cited;
  const last = readNumbers(spec)?.at(-1);
  if (!last) return cited;
  if (text.includes(',')) {
    const [others = ''] = ANOTHER_WITH_COMMA.exec(after) ?? [];
    return others && !missingOf(readPassages(text + others)) ? (citedAs(text + others) ?? cited) : cited;
  }
  const whole = chapterCount(book) > 1 ? Number.POSITIVE_INFINITY : 1;
  let [chapter, verse] = [last.c2 ?? last.c, last.v2 ?? last.v ?? whole];
  let end = 0;
  for (const match of after.matchAll(ANOTHER)) {
    const [written, sign, called, c, v, c2, v2, word = ''] = match;
    const isMeant = c
      ? !isHour(after.slice(match.index + written.length))
      : sign !== ';' && Number(v) >= verse && (called ? BEHIND_CALLED : BEHIND_VERSE).test(word);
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
  const cited = cutAtLists(text).find((piece) => typeof piece !== 'string');
  const [beginning = ''] = /^\s*\d?\D+\d+(:\d+)?/.exec(text) ?? [];
  const isBeginning = cited && text.trimStart().startsWith(cited.text);
  return readReference(text) ?? (isBeginning ? cited : (readReference(beginning) ?? cited));
}

/**
 * Whether a text is a range that has no passage: it goes back, or over more than two books. Its beginning alone would be another
 * passage.
 */
export function isEmptyRange(text: string): boolean {
  const [before, , sign, , after] = cutInAnyCase(text.trim());
  return before === '' && after === '' && BETWEEN_ENDS.test(String(sign)) && readPassages(text).length === 0;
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
  const word = String.raw`(?:${words})\.?\s*(?=\d+(?::\d|,\d\d?[-–]\d+,\d\d?\b))`;
  // In "Genesis 1 John 1:9" the first number belongs to the second book, and so does the 2 of "Genesis 1:1 – 2 Peter 3:5".
  const ofNextBook = String.raw`(?!${numbered}\.?\s+\d)`;
  // "Ps 1,2,3" are three chapters.
  const ofList = String.raw`(?!\d+(?:\s*[-–]\s*\d+)?,${ofNextBook}\d)`;
  const toChapter = String.raw`(?:[-–]${ofNextBook}\d{1,3}(?::\d{1,3}[a-d]?)?)`;
  // Not "Luke 3 vs 2 Kings 4". All names once more would cost too much.
  const verse = String.raw`(?![1-3]\s+(?!and\b|to\b)[A-Z]\w+\.?\s+\d)\d{1,3}[a-d]?`;
  const toVerse = String.raw`\d{1,3}[a-d]?(?:\s*[-–]\s*${ofNextBook}\d{1,3}(?::\d{1,3})?[a-d]?)?`;
  // "Mt 27,57-28,10", "Mt 5,3-12.14".
  const overChapter = String.raw`\d{1,3}[a-d]?\s*[-–]\s*\d{1,3},(?!0)${verse}`;
  const behindDot = String.raw`(?:\.${verse}(?:[-–]${verse})?(?!:?\d))*`;
  const withComma = `,(?!0)(?:${overChapter}|${ofNextBook}${ofList}${toVerse})${behindDot}`;
  // "John 3 v 16", "Romans chapter 8, verses 1 to 4".
  const called = String.raw`(?:[Vv](?:erses?|ers[ií]culos?|ersos?)|vss?|vv?)(?![a-z])\.?[^\S\n]*`;
  const upTo = String.raw`[^\S\n]*(?:[-–]|(?:through[^\S\n]+)?to|through|thru|al|hasta(?:[^\S\n]+el)?)[^\S\n]*`;
  const verses = `${called}${verse}(?:${upTo}(?:${called})?${verse}(?!:))?`;
  const numbers = String.raw`(?:(?:[Cc]hapter|[Cc]h(?:ap)?\.)\s+)?\d{1,3}(?::${toVerse}(?:${upTo}${called}${verse}(?!:))?|${withComma}|${toChapter}|,?[^\S\n]*(?:from[^\S\n]+)?${verses})?\b`;
  const inOnlyChapter = String.raw`(?:${namesOf(books.filter((book) => chapterCount(book) === 1))})\s+${verses}\b`;
  // "Verses 1-4 of Psalm 23".
  const versesOf = String.raw`(?:${verses}[^\S\n]+(?:of|in|from)[^\S\n]+(?=(?:[1-3]\s)?\D{3,20}\d{1,3}(?![\d:]|,?\s*v)))?`;
  // To a pattern, "É" isn't part of a word.
  return String.raw`(?<![\wÀ-ÿ])${versesOf}(?:(?:${sureName}|${word})${ofNextBook}${numbers}|${inOnlyChapter})`;
}
