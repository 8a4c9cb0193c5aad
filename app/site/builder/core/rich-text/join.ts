import { sameJson } from '../../../lib/store/json';
import type { RichText } from '../types';
import { parseInitialContent, type RichNode } from './tree';

/**
 * Joins two versions of a rich text: by paragraphs, and within a paragraph by sentences. Nothing where both have changed
 * one sentence, which then would be one that nobody has written.
 */
export function joinTexts(was: RichText, here: RichText, there: RichText): RichText | undefined {
  const [before, ours, others] = [was, here, there].map(
    (text) => parseInitialContent(text).content ?? [],
  ) as [RichNode[], RichNode[], RichNode[]];
  const content = joinLists(before, ours, others, joinParagraphs);
  return content && JSON.stringify({ type: 'doc', content });
}

/** Joins two versions of a list of rich texts, and by `join` those that both have changed. */
export function joinTextLists(
  was: RichText[],
  here: RichText[],
  there: RichText[],
  join: typeof joinTexts,
): RichText[] | undefined {
  return joinLists(was, here, there, (before, ours, others) => {
    const [[text], [mine], [theirs]] = [before, ours, others];
    const areSingle = before.length === 1 && ours.length === 1 && others.length === 1;
    const both = areSingle && join(text ?? '', mine ?? '', theirs ?? '');
    return both ? [both] : undefined;
  });
}

/** What one version has put in the place of some parts of the text before: of none, where it has only added. */
interface Change<Part> {
  from: number;
  to: number;
  parts: Part[];
}

/** Joins what two versions have made of the same parts. */
type JoinBoth<Part> = (before: Part[], ours: Part[], others: Part[]) => Part[] | undefined;

/** Joins two versions of a list, part by part; `joinBoth` what both have changed. Nothing where that gives nothing. */
export function joinLists<Part>(
  before: Part[],
  ours: Part[],
  others: Part[],
  joinBoth: JoinBoth<Part> = () => undefined,
): Part[] | undefined {
  const [mine, theirs] = [changesOf(before, ours), changesOf(before, others)];
  const joined: Part[] = [];
  let at = 0;
  for (const { from, to } of placesOf([...mine, ...theirs])) {
    const made = (changes: Change<Part>[]) => versionOf(before, from, to, changes);
    const parts = joinPlace(before.slice(from, to), made(mine), made(theirs), joinBoth);
    if (!parts) return undefined;
    joined.push(...before.slice(at, from), ...parts);
    at = to;
  }
  return [...joined, ...before.slice(at)];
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
  const parts: Part[] = [];
  let at = from;
  for (const change of changes) {
    const isHere =
      from === to ? change.from === from && change.to === to : change.from < to && change.to > from;
    const isAdded = from < to && change.from === change.to && change.from > from && change.from < to;
    if (!isHere && !isAdded) continue;
    parts.push(...before.slice(at, change.from), ...change.parts);
    at = change.to;
  }
  return [...parts, ...before.slice(at, to)];
}

function joinPlace<Part>(
  before: Part[],
  ours: Part[],
  others: Part[],
  joinBoth: JoinBoth<Part>,
): Part[] | undefined {
  if (sameJson(ours, before)) return others;
  if (sameJson(others, before) || sameJson(ours, others)) return ours;
  // Where both have added something, it all stays, and what they have in common stands there once.
  return joinBoth(before, ours, others) ?? (before.length === 0 ? withAll(ours, others) : undefined);
}

function withAll<Part>(ours: Part[], others: Part[]): Part[] {
  const all: Part[] = [];
  let [mine, theirs] = [0, 0];
  for (const [here, there] of [...commonParts(ours, others), [ours.length, others.length] as const]) {
    all.push(...ours.slice(mine, here), ...others.slice(theirs, there), ...ours.slice(here, here + 1));
    [mine, theirs] = [here + 1, there + 1];
  }
  return all;
}

/** The longest row of parts that two lists have in common, as pairs of their places. */
export function commonParts<Part>(one: Part[], other: Part[]): (readonly [number, number])[] {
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

function joinParagraphs(before: RichNode[], ours: RichNode[], others: RichNode[]): RichNode[] | undefined {
  const [was, here, there] = [before[0], ours[0], others[0]];
  const areSingle = before.length === 1 && ours.length === 1 && others.length === 1;
  if (!areSingle || !was || !here || !there || !isOfWords(was) || !isOfWords(here) || !isOfWords(there))
    return undefined;
  const kind = ({ type, attrs }: RichNode) => ({ type, attrs });
  if (!sameJson(kind(was), kind(here)) || !sameJson(kind(was), kind(there))) return undefined;
  const sentences = joinLists(sentencesOf(was), sentencesOf(here), sentencesOf(there));
  return sentences && [{ ...here, content: withoutSeams(sentences.flat()) }];
}

const isOfWords = ({ content = [] }: RichNode) =>
  content.every(({ type }) => type === 'text' || type === 'hardBreak');

/** Runs that look the same are one run again, as the editor writes them. */
export function withoutSeams(runs: RichNode[]): RichNode[] {
  const whole: RichNode[] = [];
  for (const run of runs) {
    const last = whole.at(-1);
    const goesOn = last?.text !== undefined && run.text !== undefined && sameJson(last.marks, run.marks);
    if (goesOn) whole[whole.length - 1] = { ...last, text: `${last.text}${run.text}` };
    else whole.push(run);
  }
  return whole;
}

/** A paragraph's sentences, each with the space before it. */
function sentencesOf({ content = [] }: RichNode): RichNode[][] {
  const sentences: RichNode[][] = [];
  let isEnded = true;
  for (const run of content) {
    for (const text of run.text?.split(/(?<=[.!?…]["'”’)]*)(?=\s)/) ?? [undefined]) {
      if (isEnded && (text === undefined || sentences.length === 0 || /^\s/.test(text))) sentences.push([]);
      sentences.at(-1)?.push(text === undefined ? run : { ...run, text });
      isEnded = text !== undefined && /[.!?…]["'”’)]*$/.test(text);
    }
  }
  return sentences;
}
