import { onceEach } from '../basics/once-each';
import { type Book, books, chapterCount, verseCount } from './books';
import { createLoader, fetchDataFile, fetchFile } from './data-file';
import { END_OF_VERSE, isStrongs, placeOf, setNumbered } from './numbered-text';
import type { BookPassage } from './references';
import { soughtIn, type TextTerms } from './text-search';
import { titlePlaces, type VerseRow, versePlaces } from './verse-text';

/**
 * The whole Bible for searches, in a quarter of what its books take: `/strongs/idx/text.bin` has each word and each Strong's
 * number by its place in the list `/strongs/idx/text_words.js`, from 1 on, and a 0 at the end of each verse.
 */
export interface WholeText {
  words: string[];
  numbers: Uint16Array;
}

/** Without the Strong's numbers in their places, and the notes of the margin. */
export type RowsOf = (id: string) => VerseRow[] | undefined;

export function packText(rows: VerseRow[]): WholeText {
  const places = new Map<string, number>();
  const placeFor = (word: string) => {
    const place = places.get(word) ?? places.size + 1;
    places.set(word, place);
    return place;
  };
  const numbers = rows.flatMap(([, , tokens, strongs = {}]) => {
    const title = titlePlaces(tokens);
    const first = title[0] ?? 0;
    // A title is known by the two tokens before it.
    const kept = [...versePlaces(tokens), ...(title.length > 0 ? [first - 2, first - 1, ...title] : [])];
    const words = kept.flatMap((place) => [tokens[place] ?? '', strongs[place] ?? '']).filter(Boolean);
    return [...words.map(placeFor), END_OF_VERSE];
  });
  return { words: [...places.keys()], numbers: Uint16Array.from(numbers) };
}

/** The books' verses. Their words needn't be numbered again for `rememberedVerses`. */
export function unpackText({ words, numbers }: WholeText): RowsOf {
  const own = Uint16Array.from([END_OF_VERSE, ...words.map(placeOf)]);
  const tokens = ['', ...words.map((word) => (isStrongs(word) ? '' : word))];
  const numbered = numbers.map((number) => own[number] ?? 0);
  const titleMark = placeOf('+');
  const titleMarks = new Set(words.filter((word) => /^(?:\+|\d+\.0)$/.test(word)).map(placeOf));
  let at = 0;
  const rowsOfBook = (book: Book): VerseRow[] => {
    const start = at;
    const rows: VerseRow[] = [];
    for (let chapter = 1; verseCount(book, chapter) > 0; chapter++) {
      for (let verse = 1; verse <= verseCount(book, chapter); verse++) {
        const text: string[] = [];
        for (; numbers[at]; at++) {
          const token = tokens[numbers[at] ?? 0];
          if (token) text.push(token);
        }
        at++;
        rows.push([chapter, verse, text]);
      }
    }
    const text = numbered.subarray(start, at);
    // What a title is known by is none of its words.
    setNumbered(rows, text.includes(titleMark) ? text.filter((place) => !titleMarks.has(place)) : text);
    return rows;
  };
  const all = new Map(books.map((book) => [book.id, rowsOfBook(book)]));
  return (id) => all.get(id);
}

/** For a few verses, which are read where they lie: to unpack all would hold up the page. */
function verseReader({ words, numbers }: WholeText): (id: number) => string[] {
  const tokens = ['', ...words.map((word) => (isStrongs(word) ? '' : word))];
  /** Where each verse begins, and the last one ends. */
  const starts = [0];
  for (let end = numbers.indexOf(END_OF_VERSE); end >= 0; end = numbers.indexOf(END_OF_VERSE, end + 1)) {
    starts.push(end + 1);
  }
  return (id) => [...numbers.subarray(starts[id], starts[id + 1])].flatMap((number) => tokens[number] || []);
}

/** The first verses of a book that the terms find. */
export type TextSearch = (terms: TextTerms, book: Book, limit: number) => VerseRow[];

/** So many have a bit of their own in a number. The others are looked for in the verses that have these. */
const MOST_WORDS = 31;

/** Looks for the terms' words in the list of all words first, so that only the verses that have them are read. */
export function textSearch(text: WholeText): TextSearch {
  const read = verseReader(text);
  /** Without the Strong's numbers: "40" stands in many of them. */
  const written = text.words.map((word) => (isStrongs(word) ? '' : word.toLowerCase()));
  /** The same words are looked for side by side, and then apart. */
  let latest: { sought: string; verses: boolean[] } | undefined;
  /** The verses that have those, each unpacked once. */
  let known: string[][] = [];
  const tokensOf = (id: number) => {
    known[id] ??= read(id);
    return known[id];
  };
  const haveWords = onceEach((terms: TextTerms) => {
    const { numbers, words } = soughtIn(terms);
    const bits = new Int32Array(written.length + 1);
    if (numbers.length > 0) {
      for (const number of numbers) bits[text.words.indexOf(number) + 1] = 1;
      return haveAll(text.numbers, bits, 1);
    }
    const wanted = words.slice(0, MOST_WORDS).map(({ inWord }) => inWord);
    const sought = wanted.map(String).sort().join(' ');
    if (latest?.sought === sought) return latest.verses;
    known = [];
    written.forEach((word, place) => {
      if (word)
        bits[place + 1] = wanted.reduce((bits, one, bit) => (one.test(word) ? bits | (1 << bit) : bits), 0);
    });
    latest = { sought, verses: haveAll(text.numbers, bits, 2 ** wanted.length - 1) };
    return latest.verses;
  });
  return (terms, book, limit) => {
    const { numbers, isIn } = soughtIn(terms);
    const areIn = haveWords(terms);
    const found: VerseRow[] = [];
    for (let id = book.offset; id < book.offset + book.vcount && found.length < limit; id++) {
      const tokens = areIn[id] ? tokensOf(id) : undefined;
      if (tokens && (numbers.length > 0 || isIn(tokens))) found.push([...placeOfVerse(book, id), tokens]);
    }
    return found;
  };
}

/** For each verse of the Bible, whether its words have all of the bits. Without any, none does. */
function haveAll(numbers: Uint16Array, bits: Int32Array, all: number): boolean[] {
  const verses: boolean[] = [];
  let has = 0;
  for (let at = 0; at < numbers.length; at++) {
    const number = numbers[at] ?? 0;
    if (number === END_OF_VERSE) {
      verses.push(all > 0 && has === all);
      has = 0;
    } else {
      has |= bits[number] ?? 0;
    }
  }
  return verses;
}

/** Reads the verses of a passage alone. Old records, and those of friends, may name some that the book lacks. */
export function passageReader(text: WholeText): (passage: BookPassage) => VerseRow[] {
  const tokensOf = verseReader(text);
  return ({ book, c, v, c2 = c, v2 }) => {
    const end = v2 ?? (v === null || c2 > c ? verseCount(book, c2) : v);
    const rows: VerseRow[] = [];
    for (let chapter = c; chapter <= Math.min(c2, chapterCount(book)); chapter++) {
      const count = verseCount(book, chapter);
      const last = chapter === c2 ? Math.min(end, count) : count;
      for (let verse = chapter === c ? v || 1 : 1; verse <= last; verse++)
        rows.push([chapter, verse, tokensOf(verseId(book, chapter, verse))]);
    }
    return rows;
  };
}

/** The verse's place in the whole Bible, from 0 on. */
function verseId(book: Book, chapter: number, verse: number): number {
  let id = book.offset + verse - 1;
  for (let before = 1; before < chapter; before++) id += verseCount(book, before);
  return id;
}

/** The other way round. */
function placeOfVerse(book: Book, id: number): [chapter: number, verse: number] {
  let [chapter, verse] = [1, id - book.offset + 1];
  while (verse > verseCount(book, chapter)) verse -= verseCount(book, chapter++);
  return [chapter, verse];
}

const loadPacked = createLoader<void, WholeText>(async () => {
  const [words, file] = await Promise.all([
    fetchDataFile<string[]>('/strongs/idx/text_words.js', 'TEXT_WORDS'),
    fetchFile('/strongs/idx/text.bin'),
  ]);
  return { words, numbers: new Uint16Array(await file.arrayBuffer()) };
});

export const loadWholeText = createLoader<void, RowsOf>(() => loadPacked().then(unpackText));
export const loadTextSearch = createLoader<void, TextSearch>(() => loadPacked().then(textSearch));
export const loadPassageReader = createLoader<void, ReturnType<typeof passageReader>>(() =>
  loadPacked().then(passageReader),
);
