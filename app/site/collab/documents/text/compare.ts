import { countWords } from '../../../lib/basics/wording';
import { commonParts } from '../../../lib/store/join-lists';
import type { Run } from './runs';
import { cutRuns } from './shared-text';

/** A stretch of the past text, and what the other version has in its place. */
export interface Stretch {
  from: number;
  to: number;
  runs: Run[];
}

/** Whoever writes also deletes so many words. More are a loss. */
export const MOST_LOST_IN_WRITING = 4;

/** So much of a section may be corrected after the end of its session. Of more, all words stay. */
const MOST_CORRECTED = 12;

/**
 * A later version of a text with all that it has taken out of the earlier one. A sentence that was added to, corrected or
 * moved stands once; one that was written anew follows the earlier one.
 */
export function withAllOf(before: Run[], after: Run[]): Run[] {
  const earlier = textOf(before);
  const { kept, changes: stretches } = compare(earlier, after, sentencesOf);
  const changes = stretches.flatMap((stretch) => byVersions(earlier, stretch));
  const sentencesIn = (text: string) => sentencesOf(text).map((sentence) => sentence.trim());
  const added = new Set(changes.flatMap(({ runs }) => sentencesIn(textOf(runs))));
  const places = changes.map((stretch) => {
    const was = earlier.slice(stretch.from, stretch.to);
    const isMoved = sentencesIn(was).every((sentence) => added.has(sentence));
    return { stretch, was, lost: isMoved ? 0 : countLost(was, stretch.runs) };
  });
  const isCorrected = ({ was, lost }: (typeof places)[0]) => lost * 3 <= countWords(was);
  const corrected = places.filter(isCorrected).reduce((sum, { lost }) => sum + lost, 0);
  const whole = places.map((place): Stretch => {
    const { stretch, was, lost } = place;
    if (lost === 0 || (isCorrected(place) && corrected <= MOST_CORRECTED)) return stretch;
    const runs = [
      ...cutRuns(before, stretch.from, stretch.to),
      ...gapBetween(was, textOf(stretch.runs)),
      ...stretch.runs,
    ];
    return { ...stretch, runs };
  });
  return inOrder([...kept, ...whole]).flatMap(({ runs }) => runs);
}

/** Of sentences side by side that have all changed, each with its later version, and what has none between them. */
function byVersions(earlier: string, { from, to, runs }: Stretch): Stretch[] {
  const fresh = sentencesOf(textOf(runs));
  const parts: Stretch[] = [];
  let [start, end, next, at] = [from, from, 0, 0];
  const lengthOf = (sentences: string[]) => sentences.join('').length;
  function add(upTo: number, length: number): void {
    if (upTo > start || length > 0)
      parts.push({ from: start, to: upTo, runs: cutRuns(runs, at, at + length) });
    start = upTo;
    at += length;
  }
  for (const sentence of sentencesOf(earlier.slice(from, to))) {
    const later = fresh.findIndex((text, index) => index >= next && isLaterVersion(sentence, text));
    if (later >= 0) {
      add(end, lengthOf(fresh.slice(next, later)));
      add(end + sentence.length, lengthOf(fresh.slice(later, later + 1)));
      next = later + 1;
    }
    end += sentence.length;
  }
  add(to, lengthOf(fresh.slice(next)));
  return parts;
}

/** What keeps two words apart that come to stand side by side. */
export const gapBetween = (before: string, after: string): Run[] =>
  /\S$/.test(before) && /^\S/.test(after) ? [{ text: ' ', attributes: {} }] : [];

/** Whether a text has a sentence, be it corrected or gone on with. */
export const isLaterVersion = (sentence: string, text: string): boolean =>
  countLost(sentence, [{ text, attributes: {} }]) * 3 <= countWords(sentence) && countWords(sentence) > 0;

/** How many words are gone. One that goes on isn't. */
function countLost(before: string, after: Run[]): number {
  const lost = compare(before, after).changes.map(({ from, to, runs }) => {
    const was = before.slice(from, to);
    return textOf(runs).startsWith(was) ? 0 : countWords(was);
  });
  return lost.reduce((sum, count) => sum + count, 0);
}

/** Parts a text into the stretches that are the same in a later version, but for their looks, and those that aren't. */
export function compare(
  before: string,
  after: Run[],
  partsOf = wordsOf,
): Record<'kept' | 'changes', Stretch[]> {
  const [was, is] = [before, textOf(after)].map(partsOf) as [string[], string[]];
  const kept: Stretch[] = [];
  const changes: Stretch[] = [];
  let [from, at] = [0, 0];
  function add(stretches: Stretch[], old: string[], fresh: string[]): void {
    const [length, newLength] = [old, fresh].map((words) => words.join('').length) as [number, number];
    const runs = cutRuns(after, at, at + newLength);
    if (length + newLength > 0) stretches.push({ from, to: from + length, runs });
    from += length;
    at += newLength;
  }
  let [old, fresh] = [0, 0];
  for (const [oldEnd, freshEnd, length] of [...sameWords(was, is), [was.length, is.length, 0] as const]) {
    add(changes, was.slice(old, oldEnd), is.slice(fresh, freshEnd));
    [old, fresh] = [oldEnd + length, freshEnd + length];
    add(kept, was.slice(oldEnd, old), is.slice(freshEnd, fresh));
  }
  return { kept, changes };
}

const wordsOf = (text: string): string[] => text.match(/\S+|\s/g) ?? [];
/** Each with the space before it. The ends of blocks are parts of their own. */
export const sentencesOf = (text: string): string[] =>
  text.split(/(?=[\n\u2028])|(?<=[\n\u2028])|(?<=[.!?…]["'”’)]*)(?=\s)/).filter(Boolean);

/** Where the sentences of a text stand. */
export function sentenceRanges(text: string): [from: number, to: number][] {
  let end = 0;
  return sentencesOf(text).map(({ length }) => {
    end += length;
    return [end - length, end];
  });
}

/** A row of words that both texts have: its place in the one and in the other, and how many they are. */
type Row = [at: number, inOther: number, length: number];

/** The rows of words that both texts have. Most of a long text is the same at both ends. */
function sameWords(one: string[], other: string[]): Row[] {
  const shorter = Math.min(one.length, other.length);
  let begin = 0;
  while (begin < shorter && one[begin] === other[begin]) begin++;
  let end = 0;
  while (end < shorter - begin && one.at(-1 - end) === other.at(-1 - end)) end++;
  const [restOfOne, restOfOther] = [one, other].map((words) => words.slice(begin, words.length - end)) as [
    string[],
    string[],
  ];
  const rows: Row[] = [[0, 0, begin]];
  for (const [here, there] of commonParts(restOfOne, restOfOther)) {
    const [last] = rows.slice(-1);
    const [at, inOther] = [begin + here, begin + there];
    if (last && last[0] + last[2] === at && last[1] + last[2] === inOther) last[2]++;
    else rows.push([at, inOther, 1]);
  }
  // A mere space between two changed words would let others' words come between them. Between sentences they may.
  const isOfWords = ([at, inOther, length]: Row, index: number) =>
    index === 0 ||
    /[^ ]/.test(one.slice(at, at + length).join('')) ||
    (isAtEnd(one[at - 1]) && isAtEnd(other[inOther - 1]));
  const found: Row[] = [...rows.filter(isOfWords), [one.length - end, other.length - end, end]];
  for (const [index, row] of found.entries()) keepWhole(row, found[index + 1], one);
  return found.flatMap((row, index) => withSentencesApart(row, found[index + 1], one, other));
}

const isAtEnd = (word = '') => /[.!?…]["'”’)]*$/.test(word);
const isBeginning = (words: string[], at: number) =>
  at === 0 || /[\n\u2028]/.test(words[at - 1] ?? '') || (words[at - 1] === ' ' && isAtEnd(words[at - 2]));

/**
 * Where a sentence has come before one in which words have changed, it begins with its own first words, though these may be
 * those of the other one, too. Gives the row, and the beginning of the changed sentence.
 */
function withSentencesApart(row: Row, next: Row | undefined, one: string[], other: string[]): Row[] {
  const [end, endInOther] = [row[0] + row[2], row[1] + row[2]];
  if (!next || next[2] === 0 || next[0] === end || isAtEnd(one[next[0] - 1])) return [row];
  const [from, fromInOther] = [beginningOf(one, next[0]), beginningOf(other, next[1])];
  const length = end - from;
  if (length <= 0 || length > row[2] || fromInOther <= endInOther) return [row];
  const isSame =
    fromInOther + length <= next[1] &&
    one.slice(from, end).every((word, index) => word === other[fromInOther + index]);
  return [
    [row[0], row[1], row[2] - length],
    [from, fromInOther, isSame ? length : 0],
  ];
}

function beginningOf(words: string[], at: number): number {
  while (!isBeginning(words, at)) at--;
  return at;
}

/**
 * Where words stand twice and one copy goes, the other stays as a whole: with its beginning from the copy that goes, what
 * somebody else has written between the two would part it.
 */
function keepWhole(row: Row, next: Row | undefined, words: string[]): void {
  const isOneGone = next && row[1] + row[2] === next[1] && row[0] + row[2] < next[0];
  while (isOneGone && row[2] > 0 && words[row[0] + row[2] - 1] === words[next[0] - 1]) {
    row[2]--;
    next[0]--;
    next[1]--;
    next[2]++;
  }
}

export const textOf = (runs: Run[]) => runs.map(({ text }) => text).join('');

/** What two versions have in common. */
export const sharedRuns = (one: Run[], other: Run[]): Run[] =>
  compare(textOf(one), other).kept.flatMap(({ runs }) => runs);

/** A stretch of a text, and what became of it. */
export interface Piece {
  text: string;
  is: 'same' | 'removed' | 'added';
}

/** What a later version says, with what it has taken out. */
export function piecesOf(before: Run[], after: Run[]): Piece[] {
  const earlier = textOf(before);
  const { kept, changes } = compare(earlier, after);
  return inOrder([...kept, ...changes])
    .flatMap((stretch): Piece[] => {
      const text = textOf(stretch.runs);
      if (kept.includes(stretch)) return [{ text, is: 'same' }];
      const removed = earlier.slice(stretch.from, stretch.to);
      return [
        { text: removed, is: 'removed' },
        { text, is: 'added' },
      ];
    })
    .filter(({ text }) => text);
}

const inOrder = (stretches: Stretch[]) =>
  stretches.sort((one, other) => one.from - other.from || one.to - other.to);
