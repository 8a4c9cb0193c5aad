import { type Book, books, verseCount } from './books';
import { createLoader, fetchDataFile, fetchFile } from './data-file';
import { END_OF_VERSE, isStrongs, placeOf, setNumbered } from './numbered-text';
import type { BookPassage } from './references';
import { titlePlaces, titleText, type VerseRow, versePlaces, verseText } from './verse-text';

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
    setNumbered(rows, numbered.subarray(start, at));
    return rows;
  };
  const all = new Map(books.map((book) => [book.id, rowsOfBook(book)]));
  return (id) => all.get(id);
}

/** What a passage says, and the titles of the psalms that begin in it, by which people know it, too. */
export interface PassageWords {
  text: string;
  titles: string;
}

/** For a few verses, which are read where they lie: to unpack all would hold up the page. */
export function passageReader({ words, numbers }: WholeText): (passage: BookPassage) => PassageWords {
  const tokens = ['', ...words.map((word) => (isStrongs(word) ? '' : word))];
  /** Where each verse begins, and the last one ends. */
  const starts = [0];
  for (let end = numbers.indexOf(END_OF_VERSE); end >= 0; end = numbers.indexOf(END_OF_VERSE, end + 1)) {
    starts.push(end + 1);
  }
  function verse(start: number, id: number): string[] {
    const places = [...numbers.subarray(start, starts[id + 1])];
    return places.flatMap((place) => tokens[place] || []);
  }
  return ({ book, c, v, c2 = c, v2 }) => {
    const first = verseId(book, c, v ?? 1);
    const end = v2 ?? (v === null || c2 > c ? verseCount(book, c2) : v);
    const verses = starts
      .slice(first, verseId(book, c2, end) + 1)
      .map((start, index) => verse(start, first + index));
    return {
      text: verses.map((own) => verseText(own)).join(' '),
      titles: verses.flatMap((own) => titleText(own) || []).join(' '),
    };
  };
}

/** The verse's place in the whole Bible, from 0 on. */
function verseId(book: Book, chapter: number, verse: number): number {
  let id = book.offset + verse - 1;
  for (let before = 1; before < chapter; before++) id += verseCount(book, before);
  return id;
}

async function fetchWholeText(): Promise<WholeText> {
  const [words, file] = await Promise.all([
    fetchDataFile<string[]>('/strongs/idx/text_words.js', 'TEXT_WORDS'),
    fetchFile('/strongs/idx/text.bin'),
  ]);
  return { words, numbers: new Uint16Array(await file.arrayBuffer()) };
}

export const loadWholeText = createLoader<void, RowsOf>(async () => unpackText(await fetchWholeText()));
export const loadPassageReader = createLoader<void, ReturnType<typeof passageReader>>(async () =>
  passageReader(await fetchWholeText()),
);
