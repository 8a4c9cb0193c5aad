import { commonParts } from '../store/join/lists';
import type { TextEdit } from './text-edit';

// What two versions of a text have in common, word by word.

export const wordsOf = (text: string): string[] => text.match(/\S+|\s/g) ?? [];
/** Each with the space before it. The ends of blocks are parts of their own. */
export const sentencesOf = (text: string): string[] =>
  text.split(/(?=[\n\u2028])|(?<=[\n\u2028])|(?<=[.!?…]["'”’)]*)(?=\s)/).filter(Boolean);

/** A row of words that both texts have: its place in the one and in the other, and how many they are. */
export type Row = [at: number, inOther: number, length: number];

/** The rows of words that both texts have. Most of a long text is the same at both ends. */
export function sameParts(one: string[], other: string[]): Row[] {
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
  for (const [here, there] of commonWords(restOfOne, restOfOther)) {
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
  for (const [index, row] of found.entries()) {
    keepWhole(row, found[index + 1], one);
    takeSpaceBefore(row, found[index + 1], one, other);
  }
  return found.flatMap((row, index) => withSentencesApart(row, found[index + 1], one, other));
}

/** Of more pairs of words, whole sentences are compared first: a long text would have nothing in common but its ends. */
const MOST_PAIRS = 1_000_000;

function commonWords(one: string[], other: string[]): (readonly [number, number])[] {
  if (one.length * other.length <= MOST_PAIRS) return commonParts(one, other);
  const [here, there] = [one, other].map(sentencesIn) as [Sentence[], Sentence[]];
  const same = commonParts(
    here.map(({ words }) => words),
    there.map(({ words }) => words),
  ).map(([mine, theirs]) => [here[mine], there[theirs]] as [Sentence, Sentence]);
  const ends = [one, other].map(({ length }) => ({ at: length, words: [] }) as Sentence);
  let [begin, beginInOther] = [0, 0];
  return [...same, ends as [Sentence, Sentence]].flatMap(([{ at, words }, { at: inOther }]) => {
    const [from, fromInOther] = [begin, beginInOther];
    [begin, beginInOther] = [at + words.length, inOther + words.length];
    return [
      ...commonParts(one.slice(from, at), other.slice(fromInOther, inOther)).map(
        ([mine, theirs]) => [from + mine, fromInOther + theirs] as const,
      ),
      ...words.map((_, index) => [at + index, inOther + index] as const),
    ];
  });
}

interface Sentence {
  at: number;
  words: string[];
}

function sentencesIn(words: string[]): Sentence[] {
  const sentences: Sentence[] = [];
  for (const [at, word] of words.entries()) {
    const last = sentences.at(-1);
    if (last && !isAtEnd(words[at - 1]) && !/[\n\u2028]/.test(words[at - 1] ?? '')) last.words.push(word);
    else sentences.push({ at, words: [word] });
  }
  return sentences;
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

/** Words that were added take the space before them along, and not the one behind: that is the next word's, which may go. */
function takeSpaceBefore(row: Row, next: Row | undefined, one: string[], other: string[]): void {
  const [end, endInOther] = [row[0] + row[2], row[1] + row[2]];
  const isAdded = next && end === next[0] && endInOther < next[1];
  if (!isAdded || row[2] === 0 || one[end - 1] !== ' ' || other[next[1] - 1] !== ' ') return;
  row[2]--;
  next[0]--;
  next[1]--;
  next[2]++;
}

/** The edits that turn one text into another word by word, from the last to the first: what others write between them stays. */
export function wordEdits(before: string, after: string): TextEdit[] {
  const [was, is] = [before, after].map(wordsOf) as [string[], string[]];
  const edits: TextEdit[] = [];
  let [at, old, fresh] = [0, 0, 0];
  for (const [oldEnd, freshEnd, length] of sameParts(was, is)) {
    const removed = was.slice(old, oldEnd).join('').length;
    const inserted = is.slice(fresh, freshEnd).join('');
    if (removed > 0 || inserted) edits.unshift({ at, removed, inserted });
    [old, fresh] = [oldEnd + length, freshEnd + length];
    at += removed + was.slice(oldEnd, old).join('').length;
  }
  return edits;
}
