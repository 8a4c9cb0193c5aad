import { whenNeeded } from '../../basics/when-needed';
import { sameJson } from '../json';

/** What one version has put in the place of some parts of the text before: of none, where it has only added. */
interface Change<Part> {
  from: number;
  to: number;
  parts: Part[];
}

/** Joins what two versions have made of the same parts. */
export type JoinBoth<Part> = (before: Part[], ours: Part[], others: Part[]) => Part[] | undefined;
type JoinAdded<Part> = (ours: Part[], others: Part[]) => Part[] | undefined;

/**
 * Joins two versions of a list, part by part; `joinBoth` what both have changed. Nothing where that gives nothing. What both
 * have added in one place all stays there, unless `joinAdded` knows better.
 */
export function joinLists<Part>(
  before: Part[],
  ours: Part[],
  others: Part[],
  joinBoth: JoinBoth<Part> = () => undefined,
  joinAdded: JoinAdded<Part> = withAll,
): Part[] | undefined {
  const [mine, theirs] = [changesOf(before, ours), changesOf(before, others)];
  const joined: Part[][] = [];
  let at = 0;
  for (const { from, to } of placesOf([...mine, ...theirs])) {
    const made = (changes: Change<Part>[]) => versionOf(before, from, to, changes);
    const parts = joinPlace(before.slice(from, to), made(mine), made(theirs), joinBoth, joinAdded);
    if (!parts) return undefined;
    joined.push(before.slice(at, from), parts);
    at = to;
  }
  return [...joined, before.slice(at)].flat() as Part[];
}

function changesOf<Part>(before: Part[], after: Part[]): Change<Part>[] {
  const changes: Change<Part>[] = [];
  let [from, begin] = [0, 0];
  for (const [to, end] of [...commonParts(before, after), [before.length, after.length] as const]) {
    const parts = after.slice(begin, end);
    // So many for so many: each has been written anew in its own place.
    if (parts.length > 0 && parts.length === to - from)
      changes.push(
        ...parts.map((part, index) => ({ from: from + index, to: from + index + 1, parts: [part] })),
      );
    else if (to > from || parts.length > 0) changes.push({ from, to, parts });
    [from, begin] = [to + 1, end + 1];
  }
  return changes;
}

/** Where the text has changed. Changes that touch the same parts share a place; neighbours don't. */
function placesOf(changes: Change<unknown>[]): { from: number; to: number }[] {
  const places: { from: number; to: number }[] = [];
  for (const { from, to } of changes.toSorted((a, b) => a.from - b.from || a.to - b.to)) {
    const last = places.at(-1);
    const isSame = last && (from < last.to || (from === last.from && to === last.to));
    if (isSame) last.to = Math.max(last.to, to);
    else places.push({ from, to });
  }
  return places;
}

function versionOf<Part>(before: Part[], from: number, to: number, changes: Change<Part>[]): Part[] {
  const parts: Part[][] = [];
  let at = from;
  for (const change of changes) {
    const isHere =
      from === to ? change.from === from && change.to === to : change.from < to && change.to > from;
    const isAdded = from < to && change.from === change.to && change.from > from && change.from < to;
    if (!isHere && !isAdded) continue;
    parts.push(before.slice(at, change.from), change.parts);
    at = change.to;
  }
  return [...parts, before.slice(at, to)].flat() as Part[];
}

function joinPlace<Part>(
  before: Part[],
  ours: Part[],
  others: Part[],
  joinBoth: JoinBoth<Part>,
  joinAdded: JoinAdded<Part>,
): Part[] | undefined {
  if (sameJson(ours, before)) return others;
  if (sameJson(others, before) || sameJson(ours, others)) return ours;
  return joinBoth(before, ours, others) ?? (before.length === 0 ? joinAdded(ours, others) : undefined);
}

/** All of both; what they have in common stands there once. */
function withAll<Part>(ours: Part[], others: Part[]): Part[] {
  const all: Part[][] = [];
  let [mine, theirs] = [0, 0];
  for (const [here, there] of [...commonParts(ours, others), [ours.length, others.length] as const]) {
    all.push(ours.slice(mine, here), others.slice(theirs, there), ours.slice(here, here + 1));
    [mine, theirs] = [here + 1, there + 1];
  }
  return all.flat() as Part[];
}

/** So many pairs are compared at most: of more, a page would stand still. */
const MAX_PAIRS = 10_000_000;

/**
 * The longest row of parts that two lists have in common, as pairs of their places. Very long lists have in common what they
 * begin and end with, and more only where little is left between.
 */
export function commonParts<Part>(one: Part[], other: Part[]): (readonly [number, number])[] {
  if (one.length * other.length <= MAX_PAIRS) return longestRow(one, other);
  const least = Math.min(one.length, other.length);
  let head = 0;
  while (head < least && sameJson(one[head], other[head])) head++;
  let tail = 0;
  while (tail < least - head && sameJson(one.at(-1 - tail), other.at(-1 - tail))) tail++;
  const [rest, others] = [one, other].map((list) => list.slice(head, list.length - tail)) as [Part[], Part[]];
  const between = rest.length * others.length <= MAX_PAIRS ? longestRow(rest, others) : [];
  const pairsFrom = (here: number, there: number, length: number) =>
    Array.from({ length }, (_, index) => [here + index, there + index] as const);
  return [
    ...pairsFrom(0, 0, head),
    ...between.map(([here, there]) => [head + here, head + there] as const),
    ...pairsFrom(one.length - tail, other.length - tail, tail),
  ];
}

function longestRow<Part>(one: Part[], other: Part[]): (readonly [number, number])[] {
  const [names, otherNames] = [one, other].map((list) => list.map((part) => JSON.stringify(part))) as [
    string[],
    string[],
  ];
  // How many parts the rests of both lists have in common, from each pair of places on.
  const lengths = names.map(() => new Uint16Array(other.length + 1));
  lengths.push(new Uint16Array(other.length + 1));
  const from = (here: number, there: number) => lengths[here]?.[there] ?? 0;
  for (let here = one.length - 1; here >= 0; here--) {
    for (let there = other.length - 1; there >= 0; there--) {
      const length =
        names[here] === otherNames[there]
          ? from(here + 1, there + 1) + 1
          : Math.max(from(here + 1, there), from(here, there + 1));
      (lengths[here] as Uint16Array)[there] = length;
    }
  }
  const pairs: (readonly [number, number])[] = [];
  for (let here = 0, there = 0; here < one.length && there < other.length; ) {
    if (names[here] === otherNames[there]) pairs.push([here++, there++]);
    else if (from(here + 1, there) >= from(here, there + 1)) here++;
    else there++;
  }
  return pairs;
}

/**
 * Between a word and what isn't one, and before a space behind a sign or another space: a text that ends in a comma is gone on from,
 * not changed. Vowel signs belong to the word.
 */
export const wordEnds = /* @__PURE__ */ whenNeeded(
  () =>
    /(?<=[\p{L}\p{M}\p{N}])(?=[^\p{L}\p{M}\p{N}])|(?<=[^\p{L}\p{M}\p{N}])(?=[\p{L}\p{M}\p{N}])|(?<=[^\p{L}\p{M}\p{N}])(?=\s)/u,
);

/** Whether at least half of the words are still there. A sentence that was written anew takes none from the other's. */
export function goesOnFrom(before: string[], after: string[]): boolean {
  const [was, is] = [before, after].map((texts) => texts.join('').match(/[\p{L}\p{M}\p{N}]+/gu) ?? []);
  const present = new Set<string>(is);
  return 2 * (was ?? []).filter((word) => present.has(word)).length >= (was ?? []).length;
}
