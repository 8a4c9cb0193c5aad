import {
  type Around,
  hasWords,
  isExplaining,
  isItem,
  isList,
  isNumbered,
  isPlain,
  isSameSort,
  itemOf,
  type Line,
} from '../../core/rich-text/lines';
import { isVerse } from '../../core/rich-text/tree';

// How far in lines stand where they are put, and in which lists.

/** Whether a line is only words: it takes on the looks of its place. */
export const isText = (line: Line) => isPlain(line) && line.within === undefined;

export const pointsIn = (around: Around[]) => around.filter(isItem).length;

/** The blocks around a line, down to the given number of points in which it is, or to the last one. */
function downTo(around: Around[], points: number): Around[] {
  const ends = around.flatMap((node, depth) => (isItem(node) ? [depth + 1] : []));
  return around.slice(0, points > 0 ? (ends[points - 1] ?? ends.at(-1) ?? 0) : 0);
}

/**
 * In how many points lines have to stand between two others, and in how many numbers do. An empty point has been made for whatever comes, and
 * only another number parts a point from what explains it, be it further below.
 */
export function heldBetween(
  lines: Line[],
  next: number,
  [above, below]: [Around[], Around[]],
  isAwaited: boolean,
): Held {
  const points = above.filter((node) => isItem(node) && below.includes(node));
  const isExplained = (item: Around) =>
    lines.some((line, index) => index >= next && itemOf(line) === item && isExplaining(lines, index));
  return {
    others: isAwaited ? points.length : points.findLastIndex(isExplained) + 1,
    numbers: isAwaited ? points.length : 0,
  };
}

/** What is around the lines above and below a place, and around the last one that goes there. */
interface Beside {
  above: Around[];
  gone: Around[];
  below: Around[];
}

interface Held {
  others: number;
  numbers: number;
}

/**
 * Lines at a new place. Each keeps its kind, its sort of list, and how far in it stood, where there are points above that are so
 * far in. Only words without a line of their own take on the looks of the place, where they become items in a list. And a single
 * point takes the place of one that has been made for it.
 */
export function linesIn(
  place: Line,
  lines: Line[],
  beside: Beside,
  held: Held,
  isInPoint: boolean,
  isForPoint: boolean,
): Line[] {
  const list = isInPoint ? -1 : place.around.findLastIndex(isList);
  let [outer, around]: [Around[], Around[]] = [[], beside.above];
  /** What grows by the lines. */
  let into: Around | undefined;
  /** How many points around them have none here. The next ones don't find these among those that have come. */
  let missing = 0;
  const areVerses = areFree(lines);
  return lines.map((line, index) => {
    const { within, ...own } = line;
    const [before, block] = [lines[index - 1], line.around[0]];
    if (isText(line)) {
      // What stands below a verse that has come into a point explains that, too.
      if (!isFree(before))
        around = list < 0 ? place.around : [...place.around.slice(0, list + 1), { type: 'listItem' }];
      return { ...own, around };
    }
    const isNext = before?.within === within && before?.around[0] === block && (block || within);
    if (!isNext) {
      const own = pointsIn(place.around);
      // Those that come below others stand beside these as they did.
      const above = index === 0 ? around : [];
      const stood = { ...line, within: Math.max(0, (within ?? 0) - missing) };
      const points = areVerses && isFree(line) ? own : pointsFor(stood, above, place.around, held);
      outer = isForPoint ? place.around.slice(0, list) : downTo(around, points);
      missing += Math.max(0, points - pointsIn(outer));
      into = isForPoint ? place.around[list] : growing(block, lines, outer.length, place.around, beside);
    }
    around = [...outer, ...(into && block ? line.around.with(0, into) : line.around)];
    return { ...own, around };
  });
}

/**
 * What grows by a block that is put in so far in: a quotation by the first other one, and bullets by the numbers right above them, which
 * would have none there to go on from. Bullets among numbers explain those.
 */
function growing(
  block: Around | undefined,
  lines: Line[],
  depth: number,
  place: Around[],
  { gone, below }: Beside,
): Around | undefined {
  if (isQuote(block)) {
    const isFirst = block === lines.find(({ around }) => isQuote(around[0]))?.around[0];
    return isFirst && isQuote(place[depth]) ? place[depth] : undefined;
  }
  const isLast = block === lines.findLast(hasWords)?.around[0];
  const isAmid = gone[depth]
    ? gone[depth] === below[depth]
    : depth > 0 && gone[depth - 1] === below[depth - 1];
  return isNumbered(block) && isLast && isAmid && below[depth]?.type === 'bulletList'
    ? below[depth]
    : undefined;
}

export const isQuote = (node?: Around) => node?.type === 'blockquote';

/** Whether a line explains whatever point it is put behind, unless other lines come with it. */
export const isFree = (line?: Line) => !!line && isVerse(line.kind) && line.around.length === 0;
export const areFree = (lines: Line[]) =>
  isFree(lines[0]) &&
  lines.every((line) => (isFree(line) && line.within === lines[0]?.within) || !hasWords(line));

/**
 * In how many points a line is to stand: as many as it did, or more where only those further in are of its sort. What only explains one
 * comes into no list below which it is put.
 */
function pointsFor(
  { around: [block], within: stood = 0 }: Line,
  above: Around[],
  place: Around[],
  held: Held,
): number {
  const within = isList(block) ? stood : Math.min(stood, pointsIn(place));
  const least = Math.max(within, held.numbers);
  const isAlike = (list: Around, depth: number) => depth >= least && isSameSort(list, block);
  if (place.filter(isList).findIndex(isAlike) === least) return least;
  const sameSort = above.filter(isList).findIndex(isAlike);
  return sameSort >= 0 ? sameSort : Math.max(within, isNumbered(block) ? held.numbers : held.others);
}
