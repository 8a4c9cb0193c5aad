import type { Text as SharedText } from 'yjs';
import { commonParts } from '../../builder/core/rich-text/join';
import type { Run } from './runs';
import { cutRuns, insertRuns, restyle } from './shared-text';

type Library = typeof import('yjs');

interface Versions {
  /** The text as all have it now. */
  target: SharedText;
  /** The same text as it was when somebody began to write beside the others. It is changed. */
  past: SharedText;
  /** What they have made of it. */
  runs: Run[];
}

/** A stretch of the past text, and what the other version has in its place. */
interface Stretch {
  from: number;
  to: number;
  runs: Run[];
}

/**
 * Brings what was written beside the others into the text: just the words that were changed, each at its place. Such
 * words may come on two ways, so what stands there already isn't added again.
 */
export function joinRuns(Y: Library, { target, past, runs }: Versions): void {
  const [now, then] = [target.doc, past.doc];
  if (!now || !then) return;
  const known = Y.encodeStateVector(then);
  const { kept, changes } = compare(past.toString(), runs);
  const places = changes.map(({ from, to }) => [
    Y.createRelativePositionFromTypeIndex(past, from, -1),
    Y.createRelativePositionFromTypeIndex(past, to),
  ]);
  for (const stretch of kept) restyle(past, stretch.runs, stretch.from);
  for (const { from, to } of changes.toReversed()) if (to > from) past.delete(from, to - from);
  Y.applyUpdate(now, Y.encodeStateAsUpdate(then, known));
  now.transact(() => {
    for (const [index, { runs }] of changes.entries()) {
      const [from = 0, to = from] = (places[index] ?? []).map(
        (place) => Y.createAbsolutePositionFromRelativePosition(place, now)?.index,
      );
      addMissing(target, from, to, runs);
    }
  });
}

function addMissing(target: SharedText, from: number, to: number, runs: Run[]): void {
  const [there, words] = [target.toString().slice(from, to), textOf(runs)];
  if (there.includes(words)) return;
  // Words that were still being typed when they came first.
  if (there.trim() && words.startsWith(there)) insertRuns(target, to, cutRuns(runs, there.length));
  else insertRuns(target, from, runs);
}

/**
 * A later version of a text with all that it has taken out of the earlier one. A sentence that was only added to stands
 * once; one that was written anew follows the earlier one.
 */
export function withAllOf(before: Run[], after: Run[]): Run[] {
  const earlier = textOf(before);
  const { kept, changes } = compare(earlier, after, sentencesOf);
  const inOrder = [...kept, ...changes].sort((one, other) => one.from - other.from || one.to - other.to);
  return inOrder.flatMap(({ from, to, runs }) => {
    const [was, is] = [earlier.slice(from, to), textOf(runs)];
    if (hasAllWords(was, runs)) return runs;
    const gap = /\S$/.test(was) && /^\S/.test(is) ? [{ text: ' ', attributes: {} }] : [];
    return [...cutRuns(before, from, to), ...gap, ...runs];
  });
}

const hasAllWords = (before: string, after: Run[]) =>
  compare(before, after).changes.every(({ from, to, runs }) =>
    textOf(runs).startsWith(before.slice(from, to)),
  );

/** Parts a text into the stretches that are the same in a later version, but for their looks, and those that aren't. */
function compare(before: string, after: Run[], partsOf = wordsOf): Record<'kept' | 'changes', Stretch[]> {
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
const sentencesOf = (text: string): string[] =>
  text.split(/(?=\n)|(?<=\n)|(?<=[.!?…]["'”’)]*)(?=\s)/).filter(Boolean);

/** The rows of words that both texts have, by their places and lengths. Most of a long text is the same at both ends. */
function sameWords(one: string[], other: string[]): [at: number, inOther: number, length: number][] {
  const shorter = Math.min(one.length, other.length);
  let begin = 0;
  while (begin < shorter && one[begin] === other[begin]) begin++;
  let end = 0;
  while (end < shorter - begin && one.at(-1 - end) === other.at(-1 - end)) end++;
  const [restOfOne, restOfOther] = [one, other].map((words) => words.slice(begin, words.length - end)) as [
    string[],
    string[],
  ];
  const rows: [number, number, number][] = [[0, 0, begin]];
  for (const [here, there] of commonParts(restOfOne, restOfOther)) {
    const [last] = rows.slice(-1);
    const [at, inOther] = [begin + here, begin + there];
    if (last && last[0] + last[2] === at && last[1] + last[2] === inOther) last[2]++;
    else rows.push([at, inOther, 1]);
  }
  return [...rows, [one.length - end, other.length - end, end]];
}

const textOf = (runs: Run[]) => runs.map(({ text }) => text).join('');
