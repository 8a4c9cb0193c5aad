import { isWithin } from '../basics/misspelt';
import { isFiller } from './filler';
import { END_OF_VERSE, isWord, numbered, vocabulary, writtenWords } from './numbered-text';
import type { MemoryAids } from './remembered';
import { isKnownWord, respellIn } from './respell';
import { stem } from './stem';
import { mayBeOne } from './text-search';
import type { VerseRow } from './verse-text';

/** Of fewer letters, too many words can be made by chance. */
const SHORTEST_PART = 3;

/**
 * A text in which those words are parted that the Bible has only apart: "foot washing" for "footwashing". Both stand in one
 * verse: there is no "butter fly". What `isKnown` knows is a word by itself.
 */
export function withWordsApart(
  text: string,
  texts: VerseRow[][],
  meanings: MemoryAids['meanings'],
  isKnown = (_word: string) => false,
): string {
  for (const rows of texts) numbered(rows);
  const respell = respellIn(text, meanings);
  const isPart = (word: string) => !isFiller(word) && writtenWords().has(word);
  const isSlip = (word: string) => respell(word) !== word && isWithin(1, word, respell(word));
  return text.replace(/(?<![\p{L}'’-])[a-z]+(?![\p{L}'’-])/giu, (typed) => {
    const word = typed.toLowerCase();
    if (word.length < 2 * SHORTEST_PART || isKnown(word) || isKnownWord(word, meanings)) return typed;
    for (let end = word.length - SHORTEST_PART; end >= SHORTEST_PART; end--) {
      const [first, second] = [word.slice(0, end), word.slice(end)];
      if (isPart(first) && isPart(second) && areInOneVerse(first, second, texts) && !isSlip(word))
        return `${first} ${second}`;
    }
    return typed;
  });
}

/** The same for words that it has only as one: "birthright" for "birth right". But "a good man" is no "goodman". */
export function withWordsTogether(text: string, texts: VerseRow[][]): string {
  for (const rows of texts) numbered(rows);
  return text.replace(/(?<![\p{L}'’-])([a-z]+) ([a-z]+)(?![\p{L}'’-])/giu, (typed, ...found) => {
    const [word = '', next = ''] = found.map((one) => String(one).toLowerCase());
    const isOne = mayBeOne(word, next) && writtenWords().has(word + next);
    return isOne && !areNeighbours(word, next, texts) ? word + next : typed;
  });
}

/** Whether two words stand beside each other in one of the texts, in whatever form. */
function areNeighbours(word: string, next: string, texts: VerseRow[][]): boolean {
  const [first, second] = [word, next].map((one) => new Set(vocabulary.get(stem(one))));
  for (const rows of texts) {
    let isNext = false;
    for (const place of numbered(rows)) {
      if (!isWord(place)) continue;
      if (isNext && second?.has(place)) return true;
      isNext = first?.has(place) ?? false;
    }
  }
  return false;
}

function areInOneVerse(word: string, other: string, texts: VerseRow[][]): boolean {
  const [first, second] = [word, other].map((one) => new Set(vocabulary.get(stem(one))));
  for (const rows of texts) {
    let [hasFirst, hasSecond] = [false, false];
    for (const place of numbered(rows)) {
      if (first?.has(place)) hasFirst = true;
      if (second?.has(place)) hasSecond = true;
      if (hasFirst && hasSecond) return true;
      if (place === END_OF_VERSE) [hasFirst, hasSecond] = [false, false];
    }
  }
  return false;
}
