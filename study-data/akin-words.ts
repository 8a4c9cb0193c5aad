/*
 * Tallies how much each telling word form is said of every known passage and every subject, and
 * writes the directions worked out from these tallies as one data file. Passages draw on their
 * phrases and, if short, on their verses; subjects on the ways they are asked for. Both add up
 * their worths through `count`.
 */
import { tellingForms } from '../app/site/lib/bible/akin-words';
import { books } from '../app/site/lib/bible/books';
import { dataFileText } from '../app/site/lib/bible/data-file';
import { readPassages } from '../app/site/lib/bible/references';
import { placesOf } from '../app/site/lib/bible/verse-places';
import { verseText } from '../app/site/lib/bible/verse-text';
import { readSubjects } from '../app/site/topics/core/subjects';
import { directionsOf, type Told } from './akin-words/directions';
import { readBook, verseFiles } from './bible';
import { ownFolder, readLines } from './known-passages';
import type { Step } from './step';

/** Which words people use of the same things, by the passages and subjects of which they tell. */
export const akinWords: Step<'lines' | 'subjects' | 'text'> = {
  name: 'akin-words',
  title: 'the words for the same things',
  sources: {
    lines: ownFolder('study-data/known-passages'),
    subjects: ownFolder('app/site/topics/core'),
    text: verseFiles,
  },
  credits: [],
  make({ lines, text }) {
    // `toldOfPassages` cuts verses out of this list by place, so the order of books and verses
    // matters.
    const verses = books.flatMap((book) => readBook(text, book)).map(([, , tokens]) => verseText(tokens));
    const told = [...toldOfPassages(lines, verses), ...toldOfSubjects()];
    return new Map([['sermon/akin_words.js', dataFileText('AKIN_WORDS', directionsOf(told))]]);
  },
};

/** What a verse says itself counts less than what people say of it, and a long story has any word. */
const OF_VERSE = 0.3;
const LONG = 12;

function toldOfPassages(folder: string, verses: string[]): Told[] {
  return readLines(folder).map(({ ref, phrases }) => {
    const told: Told = new Map();
    for (const phrase of phrases) count(told, tellingForms(phrase), 1);
    const [first, last] = readPassages(ref).flatMap(placesOf) as [number, number];
    // Both ends belong to the passage: places 100 to 111 are twelve verses and count, 100 to 112
    // don't. The set keeps a word at 0.3 for each verse, however often the verse repeats it.
    if (last - first < LONG)
      for (const verse of verses.slice(first, last + 1)) count(told, new Set(tellingForms(verse)), OF_VERSE);
    return told;
  });
}

const toldOfSubjects = (): Told[] =>
  readSubjects().map(({ asked }) => {
    const told: Told = new Map();
    // Four forms weigh 0.5 each, a single one weighs 1, so a long wording doesn't drown a short
    // one.
    for (const words of asked.map(tellingForms)) count(told, words, 1 / Math.sqrt(words.length));
    return told;
  });

function count(told: Told, words: Iterable<string>, worth: number): void {
  for (const word of words) told.set(word, (told.get(word) ?? 0) + worth);
}
