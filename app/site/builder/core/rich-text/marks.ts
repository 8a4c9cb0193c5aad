import { commonParts, wordEnds } from '../../../lib/store/join/lists';
import { sameJson } from '../../../lib/store/json';
import { compareTexts } from '../../../lib/store/latest';
import type { RichMark, RichNode } from './tree';

/**
 * Lays over some words what somebody has changed in the marks alone of the words before. Words in the place of others get what all of
 * those have got, and added ones what both their neighbours have.
 */
export function withMarksOf(words: RichNode[], before: RichNode[], marked: RichNode[]): RichNode[] {
  const [letters, was, is] = [words, before, marked].map(lettersIn) as [RichNode[], RichNode[], RichNode[]];
  const [present, old] = [letters, was].map(wordsIn) as [string[], string[]];
  // A space between other words is no part of what both have in common.
  const isKept = ([here]: readonly [number, number], at: number, all: (readonly [number, number])[]) =>
    present[here]?.trim() || all[at - 1]?.[0] === here - 1 || all[at + 1]?.[0] === here + 1;
  const kept = commonParts(present, old).filter(isKept);

  const changed: RichNode[][] = [];
  let [done, at] = [0, 0];
  /** So many letters stand where these stood before. */
  const changeNext = (length: number, from: number, to: number) => {
    const [before, after] = [was, is].map((all) => all.slice(Math.max(from, 0), to)) as [
      RichNode[],
      RichNode[],
    ];
    changed.push(letters.slice(done, done + length).map(changeOf(before, after)));
    done += length;
  };
  let [next, nextOld] = [0, 0];
  for (const [here, there] of [...kept, [present.length, old.length] as const]) {
    const fresh = present.slice(next, here).join('').length;
    const gone = old.slice(nextOld, there).join('').length;
    if (gone > 0) changeNext(fresh, at, at + gone);
    else changeNext(fresh, at - 1, at + 1);
    at += gone;
    for (const end = at + (old[there]?.length ?? 0); at < end; at++) changeNext(1, at, at + 1);
    [next, nextOld] = [here + 1, there + 1];
  }
  return withoutSeams(changed.flat());
}

const lettersIn = (runs: RichNode[]): RichNode[] =>
  runs.flatMap((run) => run.text?.split('').map((text) => ({ ...run, text })) ?? [run]);

const wordsIn = (letters: RichNode[]): string[] =>
  letters
    .map(({ text = '\n' }) => text)
    .join('')
    .split(wordEnds());

/** Gives to a letter the marks that all of some others have got, and takes from it what those have lost. */
function changeOf(before: RichNode[], after: RichNode[]): (letter: RichNode) => RichNode {
  const [was, is] = [before, after].map((letters) => letters.map(({ marks = [] }) => marks)) as [
    RichMark[][],
    RichMark[][],
  ];
  const isIn = (marks: RichMark[], mark: RichMark) => marks.some((other) => sameJson(other, mark));
  const given = (is[0] ?? []).filter(
    (mark) => is.every((marks) => isIn(marks, mark)) && !was.every((marks) => isIn(marks, mark)),
  );
  const taken = was.flat().filter((mark) => !isIn(is.flat(), mark));
  if (given.length + taken.length === 0) return (letter) => letter;
  return ({ marks = [], ...letter }) => {
    const left = marks.filter((mark) => !isIn(taken, mark) && !given.some(({ type }) => type === mark.type));
    const all = [...left, ...given].sort((one, other) => compareTexts(one.type, other.type));
    return { ...letter, ...(all.length > 0 && { marks: all }) };
  };
}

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
