import type { ID, Text as SharedText, Snapshot } from 'yjs';
import { countWords } from '../../../lib/basics/wording';
import { sentencesOf } from '../../../lib/live/same-words';
import {
  compare,
  gapBetween,
  isLaterVersion,
  MOST_LOST_IN_WRITING,
  type Stretch,
  sentenceRanges,
  textOf,
} from './compare';
import type { createFreshWords } from './fresh-words';
import type { Run } from './runs';
import { cutRuns, insertRuns, restyle } from './shared-text';

type Library = typeof import('yjs');
type FreshWords = ReturnType<typeof createFreshWords>;
type Differences = ReturnType<typeof compare>;
type Range = [from: number, to: number];
type Fate = 'added' | 'removed' | 'removed lately';
/** Of a text, what is in it now, or was in a state, and what has become of that since. */
interface Part {
  insert: string;
  attributes?: { ychange?: Fate };
}

/**
 * Puts an earlier version in the place of a text. What others have written since a time, or just before, stays as it is, letter
 * by letter, and so do the words that they have corrected there: they may be in the midst of one. `state` is that of the text
 * when it said the earlier version.
 */
export function restore(
  Y: Library,
  text: SharedText,
  earlier: Run[],
  { fresh, since, state }: { fresh: FreshWords; since: number; state: Snapshot | undefined },
): void {
  const free = fresh.withoutThoseSince(since);
  const { kept, changes } =
    (state && changesSince(Y, text, state, earlier, fresh.deletedSince(since), free)) ??
    changesBeside(text.toString(), earlier, free);
  for (const { from, runs } of kept) restyle(text, runs, from);
  for (const { from, to, runs } of changes.toReversed()) {
    for (const [start, end] of free.toReversed()) {
      const [first, last] = [Math.max(start, from), Math.min(end, to)];
      if (first < last) text.delete(first, last - first);
    }
    if (runs.length === 0) continue;
    insertRuns(text, from, runs);
    fresh.noteRestored(from, textOf(runs));
  }
}

/** Tells the letters of a text in a state from those that have come or gone since. Nothing where it said something else then. */
function changesSince(
  Y: Library,
  text: SharedText,
  state: Snapshot,
  earlier: Run[],
  lately: Snapshot['ds'],
  free: Range[],
): Differences | undefined {
  const { doc } = text;
  if (!doc) return undefined;
  // So that what was deleted lately is a part of its own.
  doc.transact((transaction) => Y.iterateDeletedStructs(transaction, lately, () => {}));
  const parts: Part[] = text.toDelta(Y.snapshot(doc), state, (how: 'added' | 'removed', id: ID) =>
    how === 'removed' && Y.isDeleted(lately, id) ? 'removed lately' : how,
  );
  const then = parts.filter(({ attributes }) => attributes?.ychange !== 'added');
  if (then.map(({ insert }) => insert).join('') !== textOf(earlier)) return undefined;
  const kept: Stretch[] = [];
  const changes: Stretch[] = [];
  const now = text.toString();
  const lostBetween = lossesFrom(earlier, now, free);
  const stretches = stretchesOf(parts);
  const isReplaced = replacementsIn(stretches, now, free);
  let [at, was] = [0, 0];
  for (const [index, { how, length }] of stretches.entries()) {
    const [from, start] = [at, was];
    if (how === undefined || how === 'added') at += length;
    if (how !== 'added') was += length;
    if (how === 'removed' && isReplaced(index, from)) continue;
    if (how !== 'removed lately') {
      (how ? changes : kept).push({ from, to: at, runs: cutRuns(earlier, start, was) });
      continue;
    }
    const lost = lostBetween(at, start, was);
    const isFresh = (place: number, letter: number) =>
      stretches[place]?.how === 'added' && !isIn(free, letter);
    const gapBefore = isFresh(index - 1, at - 1) ? gapBetween(now.slice(0, at), textOf(lost)) : [];
    const gapAfter = isFresh(index + 1, at) ? gapBetween(textOf(lost), now.slice(at)) : [];
    changes.push({ from, to: at, runs: [...gapBefore, ...lost, ...gapAfter] });
  }
  return { kept, changes };
}

interface Fates {
  how: Fate | undefined;
  length: number;
}

/**
 * Tells whether a stretch has given way to other words in an earlier sentence in which others are writing now. That stays as it stands: with both
 * words, nobody could read it.
 */
function replacementsIn(stretches: Fates[], now: string, free: Range[]) {
  let end = 0;
  const kept = stretches.flatMap(({ how, length }): Range[] => {
    const from = end;
    if (how === undefined || how === 'added') end += length;
    return how === undefined && /\p{L}/u.test(now.slice(from, end)) ? [[from, end]] : [];
  });
  const isBesideNew = (index: number) => [index - 1, index + 1].some((at) => stretches[at]?.how === 'added');
  const written = sentencesBeside(now, free).filter(([start, end]) =>
    kept.some(([from, to]) => from < end && to > start),
  );
  return (index: number, at: number) =>
    isBesideNew(index) && written.some(([from, to]) => from <= at && at < to);
}

/** The parts as long as one thing has become of them, whatever their looks. */
function stretchesOf(parts: Part[]): Fates[] {
  const stretches: Fates[] = [];
  for (const { insert, attributes } of parts) {
    const [how, last] = [attributes?.ychange, stretches.at(-1)];
    if (last && last.how === how) last.length += insert.length;
    else stretches.push({ how, length: insert.length });
  }
  return stretches;
}

/**
 * Gives what comes back of a stretch that others have deleted lately, at a place of the text as it is now. A few words stay
 * away where they are writing, and so does a sentence that stands there corrected, or has moved there.
 */
function lossesFrom(earlier: Run[], now: string, free: Range[]) {
  const written = sentencesBeside(now, free);
  const stands = (sentence: string) =>
    written.some(([from, to]) => isLaterVersion(sentence, now.slice(from, to)));
  const before = textOf(earlier);
  const sentences = sentenceRanges(before);
  return (at: number, start: number, end: number): Run[] => {
    const isWritten = written.some(([from, to]) => from <= at && at <= to);
    if (isWritten && countWords(before.slice(start, end)) <= MOST_LOST_IN_WRITING) return [];
    let isBack = true;
    return sentences.flatMap(([from, to]) => {
      if (to <= start || from >= end) return [];
      const lost = cutRuns(earlier, Math.max(from, start), Math.min(to, end));
      // The space behind a sentence, or the end of its paragraph, goes with it.
      if (textOf(lost).trim()) isBack = !stands(before.slice(from, to));
      return isBack ? lost : [];
    });
  };
}

/** The sentences in which others are writing. */
const sentencesBeside = (now: string, free: Range[]) =>
  sentenceRanges(now).filter(([start, end]) => !free.some(([from, to]) => from <= start && end <= to));

const isIn = (ranges: Range[], at: number) => ranges.some(([from, to]) => from <= at && at < to);

/** The same by whole sentences. One that somebody is changing stands there already. */
function changesBeside(now: string, earlier: Run[], free: Range[]): Differences {
  const { kept, changes } = compare(now, earlier, sentencesOf);
  const missing = changes.map(({ from, to, runs }) => {
    const letters = now.slice(from, to).split('');
    const staying = letters.filter((_, index) => !isIn(free, from + index)).join('');
    let end = 0;
    const added = sentencesOf(textOf(runs)).flatMap((sentence) => {
      const start = end;
      end += sentence.length;
      return staying.trim() && isLaterVersion(sentence, staying) ? [] : cutRuns(runs, start, end);
    });
    return { from, to, runs: [...added, ...gapBetween(textOf(added), staying)] };
  });
  return { kept, changes: missing };
}
