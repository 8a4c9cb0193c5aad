import { grouped } from '../../basics/grouped';
import { commonParts } from './lists';
import type { Name } from './types';

export interface Sentence<Word> {
  row: number;
  /** In which part of the text it stands. */
  part?: string | undefined;
  words: Word[];
  text: string;
  /** Whether it has words by which it is known again when some of them have changed. */
  isWritten: boolean;
}

/** Names sentences like those that they were made of, and new ones like the same ones that the other version has `added` there. */
export function namesOf<Word>(
  sentences: Sentence<Word>[],
  before: Sentence<Word>[],
  old: Name[],
  newName: () => Name,
  added?: Map<string, Name[]>,
): Name[] {
  const origins = originsOf(before, sentences);
  const known = sentences.map((_, at) => old[origins.get(at) ?? -1]);
  const places = placesIn(known, sentences);
  const taken = new Set<Name>();
  return known.map((name, at) => {
    if (name !== undefined) return name;
    const found = places[at]?.flatMap((place) => added?.get(place) ?? []).find((same) => !taken.has(same));
    if (found !== undefined) taken.add(found);
    return found ?? newName();
  });
}

/** What a version has added, by its places. */
export function addedTo<Word>(old: Name[], sentences: Sentence<Word>[], names: Name[]): Map<string, Name[]> {
  const were = new Set(old);
  const known = names.map((name) => (were.has(name) ? name : undefined));
  const added = placesIn(known, sentences).flatMap((places, at) =>
    known[at] === undefined ? places.map((place) => [place, names[at] as Name] as const) : [],
  );
  const byPlace = [...grouped(added, ([place]) => place)];
  return new Map(byPlace.map(([place, all]) => [place, all.map(([, name]) => name)]));
}

/** For each sentence two names of its place: by the last one before it that is known, and by the next. */
function placesIn<Word>(known: (Name | undefined)[], sentences: Sentence<Word>[]): string[][] {
  const lastKnown = (names: (Name | undefined)[]) => {
    let last: Name | undefined;
    return names.map((name) => {
      last = name ?? last;
      return last;
    });
  };
  const before = lastKnown(known);
  const behind = lastKnown(known.toReversed()).reverse();
  return sentences.map(({ text }, at) => [`>${before[at]} ${text}`, `<${behind[at]} ${text}`]);
}

/** By the places of a version's sentences, which one each was before: also if it was moved, or changed. */
function originsOf<Word>(before: Sentence<Word>[], after: Sentence<Word>[]): Map<number, number> {
  const origins = new Map<number, number>();
  const taken = new Set<number>();
  const pair = (was: number | undefined, is: number | undefined) => {
    if (was === undefined || is === undefined || taken.has(was) || origins.has(is)) return;
    taken.add(was);
    origins.set(is, was);
  };
  const gone = () => [...before.keys()].filter((at) => !taken.has(at));
  const fresh = () => [...after.keys()].filter((at) => !origins.has(at));
  const texts = [before, after].map((sentences) => sentences.map(({ text }) => text)) as [string[], string[]];

  const kept = commonParts(...texts);
  for (const [was, is] of kept) pair(was, is);

  const movable = grouped(gone(), (at) => before[at]?.text);
  for (const is of fresh()) pair(movable.get(after[is]?.text)?.shift(), is);

  const written = (sentences: Sentence<Word>[]) => (at: number) => sentences[at]?.isWritten;
  const gaps = [before, after].map((sentences, side) => gapsBetween(kept, side, sentences)) as [
    string[],
    string[],
  ];
  for (const [was, is] of likely(texts, gaps, gone().filter(written(before)), fresh().filter(written(after))))
    pair(was, is);

  // So many for so many in one place of one line: each was written anew.
  const rowsOf = (were: boolean) => grouped(origins, ([is, was]) => (were ? before[was] : after[is])?.row);
  const [rows, rowsAfter] = [rowsOf(true), rowsOf(false)];
  const isInLine = (was: number, is = -1) => {
    const [line, lineAfter] = [before[was]?.row, after[is]?.row];
    const [known, knownAfter] = [rows.get(line) ?? [], rowsAfter.get(lineAfter) ?? []];
    return (
      known.every(([other]) => after[other]?.row === lineAfter) &&
      knownAfter.every(([, other]) => before[other]?.row === line)
    );
  };
  const anew = grouped(fresh().filter(written(after)), (at) => gaps[1][at]);
  for (const [gap, all] of grouped(gone().filter(written(before)), (at) => gaps[0][at])) {
    const others = anew.get(gap) ?? [];
    if (all.length !== others.length) continue;
    for (const [index, was] of all.entries()) if (isInLine(was, others[index])) pair(was, others[index]);
  }
  return origins;
}

/** For each sentence, how many of those that were kept stand before it, and its part of the text. */
function gapsBetween<Word>(
  kept: (readonly [number, number])[],
  side: number,
  sentences: Sentence<Word>[],
): string[] {
  let gap = 0;
  return sentences.map(({ part }, at) => {
    while ((kept[gap]?.[side] ?? sentences.length) <= at) gap++;
    return `${gap} ${part}`;
  });
}

/** So many pairs are compared at most. */
export const MAX_PAIRS = 250_000;

/** Pairs of sentences of which one may have become the other, the likeliest first. */
function likely(
  [before, after]: [string[], string[]],
  [gaps, gapsAfter]: [string[], string[]],
  gone: number[],
  fresh: number[],
): [number, number][] {
  if (gone.length * fresh.length > MAX_PAIRS) return [];
  const wordsOf = (text = '') => new Set(text.toLowerCase().match(/[\p{L}\p{M}\p{N}]+/gu));
  const present = fresh.map((is) => [is, wordsOf(after[is])] as const);
  const pairs = gone.flatMap((was) => {
    const words = wordsOf(before[was]);
    return present.flatMap(([is, others]) => {
      const common = [...words].filter((word) => others.has(word)).length;
      const share = common / Math.max(words.size, others.size);
      const isNear = gaps[was] === gapsAfter[is];
      // Half a sentence may have been finished where it has come to.
      const isKnown = share > 0.6 || after[is]?.startsWith(before[was] ?? '');
      const isLike = isNear ? common > 0 && 2 * common >= words.size : common > 2 && isKnown;
      return isLike ? [{ pair: [was, is] as [number, number], likeness: share + Number(isNear) }] : [];
    });
  });
  return pairs.sort((one, other) => other.likeness - one.likeness).map(({ pair }) => pair);
}
