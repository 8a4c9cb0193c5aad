import type { ContentString, Item, Text as SharedText, Snapshot } from 'yjs';
import { compare, gapBetween, isLaterVersion, type Stretch, sentencesOf, textOf } from './compare';
import type { createFreshWords } from './fresh-words';
import type { Run } from './runs';
import { cutRuns, insertRuns, restyle } from './shared-text';

type Library = typeof import('yjs');
type FreshWords = ReturnType<typeof createFreshWords>;
type Differences = ReturnType<typeof compare>;
type Range = [from: number, to: number];

/**
 * Puts an earlier version in the place of a text. What others have written or deleted since a time, or just before, stays as
 * it is, letter by letter: they may be in the midst of a word. `state` is that of the text when it said the earlier version.
 */
export function restore(
  Y: Library,
  text: SharedText,
  earlier: Run[],
  { fresh, since, state }: { fresh: FreshWords; since: number; state: Snapshot | undefined },
): void {
  const free = fresh.withoutThoseSince(since);
  const { kept, changes } =
    (state && changesSince(Y, text, state, earlier, fresh.deletedSince(since))) ??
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
  { sv, ds }: Snapshot,
  earlier: Run[],
  deletions: Snapshot['ds'][],
): Differences | undefined {
  const kept: Stretch[] = [];
  const changes: Stretch[] = [];
  let [at, said] = [0, ''];
  /** Where the last letters began that are in both texts, or came later. */
  let same: [at: number, was: number] | undefined;
  let added: number | undefined;
  /** What is to come back, as stretches of the earlier version. */
  let gone: Range[] = [];
  let last: Item['id'] | undefined;

  function endStretch(): void {
    if (same) kept.push({ from: same[0], to: at, runs: cutRuns(earlier, same[1], same[1] + at - same[0]) });
    if (added !== undefined) changes.push({ from: added, to: at, runs: [] });
    [same, added] = [undefined, undefined];
  }
  function bringBack(): void {
    if (gone.length === 0) return;
    endStretch();
    changes.push({ from: at, to: at, runs: gone.flatMap(([from, to]) => cutRuns(earlier, from, to)) });
    gone = [];
  }

  for (let item: Item | null = text._start; item; item = item.right) {
    const letters = (item.content as Partial<ContentString>).str ?? '';
    for (let index = 0; index < letters.length; index++) {
      const id = Y.createID(item.id.client, item.id.clock + index);
      const isThen = id.clock < (sv.get(id.client) ?? 0) && !Y.isDeleted(ds, id);
      const was = said.length;
      if (isThen) said += letters[index];
      if (item.deleted) {
        if (!isThen || deletions.some((lately) => Y.isDeleted(lately, id))) continue;
        const before = gone.at(-1);
        if (before?.[1] === was) before[1]++;
        else gone.push([was, was + 1]);
        continue;
      }
      // Who has gone on with a word since may have done so behind what was gone.
      const goesOn = !isThen && last?.client === id.client && last.clock < id.clock;
      if (!goesOn) bringBack();
      if (isThen ? !same || was !== same[1] + at - same[0] : added === undefined) endStretch();
      if (isThen) same ??= [at, was];
      else added ??= at;
      at++;
      last = id;
    }
  }
  bringBack();
  endStretch();
  return said === textOf(earlier) ? { kept, changes } : undefined;
}

/** The same by whole sentences. One that somebody is changing stands there already. */
function changesBeside(now: string, earlier: Run[], free: Range[]): Differences {
  const { kept, changes } = compare(now, earlier, sentencesOf);
  const isFree = (at: number) => free.some(([from, to]) => from <= at && at < to);
  const missing = changes.map(({ from, to, runs }) => {
    // By the same units as the places are counted in.
    const letters = Array.from({ length: to - from }, (_, index) => from + index);
    const staying = letters.flatMap((at) => (isFree(at) ? [] : [now[at]])).join('');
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
