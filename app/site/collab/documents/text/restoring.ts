import type { ID, Text as SharedText, Snapshot } from 'yjs';
import { compare, gapBetween, isLaterVersion, type Stretch, sentencesOf, textOf } from './compare';
import type { createFreshWords } from './fresh-words';
import type { Run } from './runs';
import { cutRuns, insertRuns, restyle } from './shared-text';

type Library = typeof import('yjs');
type FreshWords = ReturnType<typeof createFreshWords>;
type Differences = ReturnType<typeof compare>;
type Range = [from: number, to: number];
/** Of a text, what is in it now, or was in a state, and what has become of that since. */
interface Part {
  insert: string;
  attributes?: { ychange?: 'added' | 'removed' | 'removed lately' };
}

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
  state: Snapshot,
  earlier: Run[],
  lately: Snapshot['ds'],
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
  let [at, was] = [0, 0];
  for (const { insert, attributes } of parts) {
    const how = attributes?.ychange;
    const [from, start] = [at, was];
    if (how === undefined || how === 'added') at += insert.length;
    if (how !== 'added') was += insert.length;
    if (how === 'removed lately') continue;
    (how ? changes : kept).push({ from, to: at, runs: cutRuns(earlier, start, was) });
  }
  return { kept, changes };
}

/** The same by whole sentences. One that somebody is changing stands there already. */
function changesBeside(now: string, earlier: Run[], free: Range[]): Differences {
  const { kept, changes } = compare(now, earlier, sentencesOf);
  const isFree = (at: number) => free.some(([from, to]) => from <= at && at < to);
  const missing = changes.map(({ from, to, runs }) => {
    const letters = now.slice(from, to).split('');
    const staying = letters.filter((_, index) => !isFree(from + index)).join('');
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
