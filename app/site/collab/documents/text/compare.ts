import { countWords } from '../../../lib/basics/wording';
import { sameParts, sentencesOf, wordsOf } from '../../../lib/live/same-words';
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

/** A later version of a text without what has come to sentences that `own` hasn't any more. */
export function withoutDeleted(before: Run[], after: Run[], own: Run[]): Run[] {
  const earlier = textOf(before);
  const sentences = sentencesOf(textOf(own));
  // One that was parted by a sentence in its midst has the better half of its words in one of both parts.
  const isGone = (was: string) =>
    sentences.every((text) => countLost(was, [{ text, attributes: {} }]) * 2 > countWords(was));
  const { kept, changes } = compare(earlier, after, sentencesOf);
  const left = changes
    .flatMap((stretch) => byVersions(earlier, stretch))
    .map((stretch) => {
      const was = earlier.slice(stretch.from, stretch.to);
      const isDropped = isLaterVersion(was, textOf(stretch.runs)) && isGone(was);
      return isDropped ? { ...stretch, runs: cutRuns(before, stretch.from, stretch.to) } : stretch;
    });
  return inOrder([...kept, ...left]).flatMap(({ runs }) => runs);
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
  for (const [oldEnd, freshEnd, length] of [...sameParts(was, is), [was.length, is.length, 0] as const]) {
    add(changes, was.slice(old, oldEnd), is.slice(fresh, freshEnd));
    [old, fresh] = [oldEnd + length, freshEnd + length];
    add(kept, was.slice(oldEnd, old), is.slice(freshEnd, fresh));
  }
  return { kept, changes };
}

/** Where the sentences of a text stand. */
export function sentenceRanges(text: string): [from: number, to: number][] {
  let end = 0;
  return sentencesOf(text).map(({ length }) => {
    end += length;
    return [end - length, end];
  });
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

export const inOrder = (stretches: Stretch[]) =>
  stretches.sort((one, other) => one.from - other.from || one.to - other.to);
