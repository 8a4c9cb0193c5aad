import { isWithin } from '../basics/misspelt';
import { isFiller } from './filler';
import { END_OF_VERSE, isWord, numbered, vocabulary, writtenWords } from './numbered-text';
import type { MemoryAids } from './remembered';
import { isKnownWord, respellIn } from './respell';
import { stem } from './stem';
import { withoutGaps } from './text-search';
import type { VerseRow } from './verse-text';

/** Of fewer letters, too many words can be made by chance. */
const SHORTEST_PART = 3;

/**
 * A text in which those words are parted that the Bible has only apart: "foot washing" for "footwashing". Both stand in one
 * verse: there is no "butter fly". What `isKnown` knows is a word by itself, and `isPhrase` knows what people call something by two
 * words.
 */
export function withWordsApart(
  text: string,
  texts: VerseRow[][],
  meanings: MemoryAids['meanings'],
  isKnown = (_word: string) => false,
  isPhrase = (_word: string, _next: string) => false,
): string {
  for (const rows of texts) numbered(rows);
  const respell = respellIn(text, meanings);
  const isPart = (word: string) =>
    !isFiller(word) && (writtenWords().has(word) || vocabulary.has(stem(word)));
  const isSlip = (word: string) => respell(word) !== word && isWithin(1, word, respell(word));
  return text.replace(/(?<![\p{L}'’-])[a-z]+(?![\p{L}'’-])/giu, (typed) => {
    const word = typed.toLowerCase();
    if (word.length < 2 * SHORTEST_PART || isKnown(word) || isKnownWord(word, meanings)) return typed;
    for (let end = word.length - SHORTEST_PART; end >= SHORTEST_PART; end--) {
      const [first, second] = [word.slice(0, end), word.slice(end)];
      if (isPhrase(first, second)) return `${first} ${second}`;
      if (!isPart(first) || !isPart(second) || isSlip(word)) continue;
      if ((isCommon(first) && isCommon(second)) || areInOneVerse(first, second, texts))
        return `${first} ${second}`;
    }
    return (!isSlip(word) && runTogether(word, texts)) || typed;
  });
}

/** Two words that the Bible has so often are written together by whoever forgets the blank: "gracealone". */
const isCommon = (word: string) => (writtenWords().get(word) ?? 1) < COMMON;
const COMMON = 0.32;

/** Two or three words that follow on each other in the Bible, and were typed without blanks: "bestill", "godislove". */
function runTogether(word: string, texts: VerseRow[][], before = ''): string | undefined {
  const isNext = (next: string) =>
    writtenWords().has(next) && (!before || areNeighbours(before, next, texts));
  for (let end = word.length - 2; end >= 2; end--) {
    const [first, rest] = [word.slice(0, end), word.slice(end)];
    if (!isNext(first)) continue;
    if (writtenWords().has(rest) && areNeighbours(first, rest, texts)) return `${first} ${rest}`;
    const others = before ? undefined : runTogether(rest, texts, first);
    if (others) return `${first} ${others}`;
  }
  return undefined;
}

/** The same for words that it has only as one: "birthright" for "birth right". But "a good man" is no "goodman". */
export function withWordsTogether(text: string, texts: VerseRow[][]): string {
  for (const rows of texts) numbered(rows);
  const isWritten = (word: string) => writtenWords().has(word);
  const isOne = (word: string, next: string) =>
    isWritten(word + next)
      ? !areNeighbours(word, next, texts)
      : !(isWritten(word) && isWritten(next)) && isSlipOfLongWord(word + next);
  return withoutGaps(text, isOne);
}

/** Shorter words are near to too many others. */
const LONG = 9;

/** Whether one slip makes a long word of it: "foregiveness", typed as two. */
const isSlipOfLongWord = (word: string) =>
  word.length >= LONG && [...writtenWords().keys()].some((one) => isWithin(1, word, one));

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
