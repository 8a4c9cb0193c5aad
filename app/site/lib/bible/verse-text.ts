import { phrase } from '../page/translate';

/**
 * A verse as the verse files hold it: its tokens (words and punctuation), and by a token's place among them the
 * Strong's number it carries ("G26"). A first token "¶" opens a paragraph; from "+" on follow the margin notes, and
 * first among them a psalm's title.
 */
export type VerseRow = [chapter: number, verse: number, tokens: string[], strongs?: Record<string, string>];

/** The verse as a reader reads it. `write` turns each token into what the text shall hold, such as escaped markup. */
export function verseText(tokens: string[], write = (token: string) => token): string {
  let text = '';
  // Not the whole text: looking at its end would copy it for every word.
  let last = '';
  for (const token of tokens) {
    if (token === '¶') continue;
    if (token === '+') break;
    const written = write(token);
    text += standsApart(token, last) ? ` ${written}` : written;
    last = written || last;
  }
  return text;
}

/** The running text of verses. */
export function runningText(rows: VerseRow[]): string {
  return rows.map(([, , tokens]) => verseText(tokens)).join(' ');
}

/** The verses of one passage, with the name of its book where those of another book may stand beside them. */
export interface PassageVerses {
  book?: string;
  rows: VerseRow[];
}

export interface NumberedVerse {
  /** Its reference, where the book's name is given. */
  ref: string;
  number: string;
  text: string;
}

/**
 * The verses of passages, each with the number that tells it from the one before: "12", in another chapter "4:1", and in
 * another book "Acts 2:38", in the page's language. The first has what tells it from those: "3:36".
 */
export function numberedVerses(...passages: PassageVerses[]): NumberedVerse[] {
  const verses = passages.flatMap(({ book, rows }) => rows.map((row) => ({ book, row })));
  const [first] = verses;
  const another =
    verses.find(({ book }) => book !== first?.book) ?? verses.find(({ row: [c] }) => c !== first?.row[0]);
  return verses.map(({ book, row: [chapter, verse, tokens] }, index) => {
    const before = verses[index - 1] ?? another ?? { book, row: [chapter] };
    const isSameBook = before.book === book;
    const place = isSameBook && before.row[0] === chapter ? String(verse) : `${chapter}:${verse}`;
    return {
      ref: `${book ?? ''} ${chapter}:${verse}`,
      number: isSameBook ? place : phrase(`${book} ${place}`),
      text: verseText(tokens),
    };
  });
}

/**
 * The text of passages that will be read aloud: "… two sons: [12] And the younger …". The first verse is known by the
 * reference.
 */
export function numberedText(...passages: PassageVerses[]): string {
  return numberedVerses(...passages)
    .map(({ number, text }, index) => (index > 0 ? `[${number}] ${text}` : text))
    .join(' ');
}

/** The text of passages as people hand it on, with a line for each verse: "11. And he said, …". A single one has no number. */
export function textByLines(...passages: PassageVerses[]): string {
  const verses = numberedVerses(...passages);
  if (verses.length === 1) return verses[0]?.text ?? '';
  return verses.map(({ number, text }) => `${number}. ${text}`).join('\n');
}

/**
 * Such a text where somebody writes on in it: the space behind its numbers doesn't break. With another one, notes would take the verses
 * for a list, and count them anew.
 */
export const withFirmNumbers = (text: string): string => text.replace(/^(\d+\.) /gm, '$1\u00a0');

const NUMBER = /^((?:(?:\d )?\p{Lu}[\p{L} ]+ )?[\d:]+)\.\s/u;

/** The number before a verse in its line, or nothing. */
export const numberOfVerse = (line: string): string => NUMBER.exec(line)?.[1] ?? '';

/** Such a text in one paragraph, as quotations and points of a list have it: "And he said, … [12] And the younger …". */
export const inOneParagraph = (text: string): string =>
  text
    .split('\n')
    .map((line, index) => line.replace(NUMBER, index > 0 ? '[$1] ' : ''))
    .join(' ');

/** The words of such a text alone, for a sentence that they are a part of. */
export const inOneSentence = (text: string): string =>
  text
    .split('\n')
    .map((line) => line.replace(NUMBER, ''))
    .join(' ');

/** The places of a verse's own tokens: what follows them are notes. */
export function versePlaces(tokens: string[]): number[] {
  const end = tokens.indexOf('+');
  return [...(end < 0 ? tokens : tokens.slice(0, end)).keys()];
}

/** The places of what is noted above a verse: "+ 23.0 A Psalm of David .", "+ 119.0 א ALEPH .". */
function placesAbove(tokens: string[]): number[] {
  const start = tokens.indexOf('+') + 2;
  if (start < 2 || !tokens[start - 1]?.endsWith('.0')) return [];
  const end = tokens.indexOf('+', start);
  return Array.from({ length: (end < 0 ? tokens.length : end) - start }, (_, place) => start + place);
}

const isTitle = ([first = -1]: number[], tokens: string[]) => /^[A-Z]/.test(tokens[first] ?? '');

/** The places of a psalm's title among the tokens of its first verse. */
export function titlePlaces(tokens: string[]): number[] {
  const places = placesAbove(tokens);
  return isTitle(places, tokens) ? places : [];
}

/** The places of all that counts as the Bible's text: a psalm's title does, the other notes don't. */
export const textPlaces = (tokens: string[]): number[] => [...versePlaces(tokens), ...titlePlaces(tokens)];

/** "A Psalm of David.", or nothing. It stands above the psalm, and is no part of what its first verse says. */
export function titleText(tokens: string[]): string {
  return verseText(titlePlaces(tokens).map((place) => tokens[place] ?? ''));
}

/** "א ALEPH.", where a stanza begins that is called by its letter, or nothing. */
export function stanzaText(tokens: string[]): string {
  const places = placesAbove(tokens);
  return isTitle(places, tokens) ? '' : verseText(places.map((place) => tokens[place] ?? ''));
}

/** What a search reads: a verse with the title above it. */
export function searchedText(tokens: string[]): string {
  const title = titleText(tokens);
  return title ? `${title} ${verseText(tokens)}` : verseText(tokens);
}

/** Whether a space goes between a token and what stands before it. */
export function standsApart(token: string, before: string): boolean {
  return before !== '' && (token.startsWith('(') || (/[\p{L}\p{N}]/u.test(token) && !before.endsWith('(')));
}
