import {
  type Around,
  apart,
  blocksOf,
  canExplain,
  goingOn,
  goingOnBelow,
  hasWords,
  isItem,
  isList,
  isNumbered,
  isSameSort,
  type Line,
  nextNumber,
  placeAt,
  rowOf,
  startOf,
} from '../../core/rich-text/lines';

// An explanation between two points parts their list into two. For whoever writes it is one, and what stands between
// belongs to the point above.

/**
 * The last line of the point above a place so deep in lists, be it above an explanation, or bullets among the numbers. -1 where there is
 * none: a list that doesn't go on with the numbers above it may be parted from those by an empty line, and bullets at the margin by
 * prose, which is more than a single paragraph.
 */
export function pointAbove(lines: Line[], index: number, depth: number, list?: Around): number {
  const outer = lines[index]?.around.slice(0, depth) ?? [];
  const isWithin = ({ around }: Line) => outer.every((node, at) => around[at] === node);
  const isPart = (line: Line) => isWithin(line) && canExplain(line);
  const [above, row] = [lines.slice(0, index), rowOf(list)];
  const own = above.findLastIndex((line) => row && isWithin(line) && rowOf(line.around[depth]) === row);
  if (own >= 0 && above.slice(own + 1).every(isPart)) return own;
  const nearest = above.findLastIndex((line) => !isPart(line) || isList(line.around[depth]));
  const point = above[nearest];
  if (!point || !isWithin(point) || !isList(point.around[depth])) return -1;
  const between = above.slice(nearest + 1);
  const isExplained = depth > 0 || isNumbered(point.around[depth]) || between.length < 2;
  return isExplained && between.every(hasWords) ? nearest : -1;
}

/**
 * The same for points that are to join that one, with what stands between. A paragraph at the margin stays there, unless the numbers go
 * on below it.
 */
export function pointToJoin(lines: Line[], index: number, depth: number, list?: Around): number {
  const above = pointAbove(lines, index, depth, list);
  const goesOn = isNumbered(list) && rowOf(list) === rowOf(lines[above]?.around[depth]);
  return depth > 0 || above === index - 1 || goesOn ? above : -1;
}

/** Has the points from one line to another in one list: what stands between them comes into the point above it. */
export function asOneList(lines: Line[], from: number, to: number, depth: number): Line[] {
  let point = lines[from]?.around.slice(0, depth + 2) ?? [];
  const isSame = ({ around }: Line) => isSameSort(around[depth] as Around, point[depth]);
  const last = lines.findLastIndex((line, index) => index <= to && line.around[depth] && isSame(line));
  const joined = new Map<Around, Around>();
  const made = lines.map((line, index) => {
    if (index <= from || index > to) return line;
    const [list, ...inner] = line.around.slice(depth);
    const above = point[depth] as Around;
    if (!list || !isList(list) || (index < last && !isSame(line)))
      return { ...line, around: [...point, ...line.around.slice(depth)] };
    if (list !== above && isSameSort(list, above)) joined.set(list, above);
    point = [...point.slice(0, depth), joined.get(list) ?? list, ...inner.slice(0, 1)];
    return line;
  });
  // One that others go on from comes last: till then these can be told by it.
  return [...joined].reduceRight((all, [list, above]) => joinLists(all, list, above), made);
}

/** Has the points from one line to another in one list with the point above them. */
export function belowPoint(lines: Line[], index: number, depth: number, last = index): Line[] {
  const [list, item] = lines[index]?.around.slice(depth) ?? [];
  const first = lines.findIndex(({ around }) => item && around.includes(item));
  const above = pointToJoin(lines, first, depth, list);
  const own = asOneList(lines, first, last, depth);
  return above < 0 ? own : asOneList(own, above, first, depth);
}

/** The last list within a point, above a line. */
export const listWithin = (lines: Line[], index: number, point: Around[]): Around | undefined =>
  lines
    .slice(0, index)
    .findLast(({ around }) => around[point.length - 1] === point.at(-1) && isList(around[point.length]))
    ?.around[point.length];

/** Has the list of a line, which is to stand within a point, go on with the one that is there already. */
export function goOnWithin(lines: Line[], index: number, point: Around[]): Line[] {
  const [list, above] = [lines[index]?.around[point.length], listWithin(lines, index, point)];
  return list && above && list !== above && isSameSort(list, above) ? joinLists(lines, list, above) : lines;
}

/**
 * The text in which the points below one whose own line goes, with what stands between two positions, have the point above that to
 * come in below.
 */
export function withHeir(lines: Line[], from: number, to: number): Line[] {
  const [start, end] = [placeAt(lines, from), placeAt(lines, to)];
  if (start.index === end.index) return lines;
  const areWhole = start.offset === 0 && end.offset === 0;
  const [above, last, next] = [start.index, end.index, end.index + 1].map(
    (index) => lines[areWhole ? index - 1 : index]?.around ?? [],
  ) as [Around[], Around[], Around[]];
  const depth = next.findIndex((node) => isItem(node) && last.includes(node) && !above.includes(node)) - 1;
  const own = lines.filter(({ around }) => depth >= 0 && around[depth + 1] === next[depth + 1]);
  const points = own.find(({ around }) => isList(around[depth + 2]));
  // Those below a point without a line have had none above.
  if (!points || points === own[0]) return lines;
  const first = lines.indexOf(own[0] as Line);
  const made = belowPoint(lines, first, depth);
  const point = made[first - 1]?.around.slice(0, depth + 2) ?? [];
  return point[depth] === made[first]?.around[depth] ? goOnWithin(made, lines.indexOf(points), point) : made;
}

/** Whether the outermost list of a line stands below a numbered point, which it explains. */
export function isBelowNumber(lines: Line[], index: number): boolean {
  const list = lines[index]?.around[0];
  const first = lines.findIndex(({ around }) => around[0] === list);
  return isNumbered(lines[pointAbove(lines, first, 0, list)]?.around[0]);
}

/** The numbered list amid which a place is, below a line: it goes on behind that, be it after an explanation. */
function rowAmid(lines: Line[], index: number): Around | undefined {
  const isEnd = (line: Line) => isList(line.around[0]) || !canExplain(line);
  const row = rowOf(lines.slice(0, index + 1).findLast(isEnd)?.around[0]);
  return rowOf(lines.slice(index + 1).find(isEnd)?.around[0]) === row ? row : undefined;
}

/** Points that are put below a line, or into an empty one. Main ones among numbers are numbered, too. */
export function asNumbers(points: Line[], lines: Line[], index: number): Line[] {
  const list = points[0]?.around[0];
  const place = lines[index];
  const isPoint = place && !hasWords(place) && isNumbered(place.around.findLast(isList));
  if (!list || isNumbered(list) || !(isPoint || rowAmid(lines, index))) return points;
  return joinLists(points, list, { type: 'orderedList' });
}

/**
 * What is around points that are put below a line, where they have stood within others. What explains those stays where it is, and so
 * they stand as far in as before below a point without a line. Undefined where no point above is so far in, or the line itself is.
 */
export function pointFor(lines: Line[], index: number, list: Around, within: number): Around[] | undefined {
  const own = lines[index]?.around ?? [];
  const point = withinPoint(lines, index, list, within)[index]?.around ?? [];
  return point.length > own.length
    ? point.map((node, depth) => (depth < own.length ? node : goingOnBelow(node)))
    : undefined;
}

/**
 * The text in which what explains a point has come into it, so that others can stand there within as many as before. Numbers look for
 * their point also below the last one.
 */
function withinPoint(lines: Line[], index: number, list: Around, within: number, depth = 0): Line[] {
  const line = lines[index];
  if (!line || !canExplain(line) || within === 0) return lines;
  const isPoint = isList(line.around[depth]);
  const above = isPoint ? index : pointAbove(lines, index, depth, list);
  const [outer, next] = [lines[above]?.around[0], lines[index + 1]?.around[0]];
  const isAmid = rowAmid(lines, index) || (outer && next && isSameSort(outer, next));
  const areNumbers = isNumbered(list) && isNumbered(outer);
  if (above < 0 || !(isPoint || depth > 0 || areNumbers || isAmid)) return lines;
  return withinPoint(asOneList(lines, above, index, depth), index, list, within - 1, depth + 2);
}

/**
 * Has numbered lists that have come into a text go on with the numbers around them, each with all that goes on from it: with those above or,
 * where there are none or a heading parts it from them, with those below. So it does with those that begin anew right below the place where
 * it all ends. One that may be a row of its own does so only amid another, right above it, or within a point; and so may all but the first.
 */
export function joinRows(lines: Line[], lists: Around[], isOnlyAmid = false, end = -1): Line[] {
  const own = [...new Set(lists.map((list) => rowOf(list) ?? list))];
  return own.reduce((all, list, index) => joinRow(all, list, own, isOnlyAmid || index > 0, end), lines);
}

/**
 * Has numbered lists that have come in the place of others be counted as those were, the first of them as the first there, and so on; and
 * tells which have come for none. Given is also the text before, and what was replaced in it.
 */
export function countedAs(
  lines: Line[],
  lists: Around[],
  before: Line[],
  [from, to]: [number, number],
): [Line[], Around[]] {
  if (from === to) return [lines, lists];
  const depthOf = (list?: Around) =>
    lines.find(({ around }) => list && around.includes(list))?.around.indexOf(list as Around) ?? -1;
  // The first point may only have given its words to the line that they go on with.
  const first = placeAt(before, from).index + Number(depthOf(lists[0]) < 0);
  const replaced = before.slice(first, placeAt(before, to - 1).index + 1);
  const rowFor = (list: Around) => {
    const depth = depthOf(list);
    const begun = replaced.filter(
      ({ around }) => !before[first - 1]?.around.includes(around[depth + 1] as Around),
    );
    const rows = new Set(begun.flatMap(({ around }) => rowOf(around[depth]) ?? []));
    return [...rows][lists.filter((one) => depthOf(one) === depth).indexOf(list)];
  };
  const isThere = (row: Around) => lines.some(({ around }) => around.some((node) => rowOf(node) === row));
  const counted = lists.reduce((all, list) => {
    const row = rowFor(list);
    return row && isThere(row) ? joinLists(all, list, goingOn(row)) : all;
  }, lines);
  return [counted, lists.filter((list) => !rowFor(list))];
}

function joinRow(lines: Line[], list: Around, lists: Around[], isOnlyAmid: boolean, end: number): Line[] {
  const at = lines.findIndex(({ around }) => around.includes(list));
  const own = lines[at]?.around;
  // The points may have come into another list.
  if (!own) return lines;
  const outer = own.slice(0, own.indexOf(list));
  const isBeside = ({ around }: Line) => outer.every((node, depth) => around[depth] === node);
  const rowAt = ({ around }: Line) => (around[outer.length] === list ? list : rowOf(around[outer.length]));
  const rows = lines.map((line) => (isBeside(line) ? rowAt(line) : undefined));
  const isOther = (row?: Around) => row !== undefined && row !== list;
  // One that has come along is a neighbour, too, but none to go on with.
  const unlessOwn = (index: number) => (lists.includes(rows[index] as Around) ? -1 : index);
  const above = unlessOwn(rows.findLastIndex((row, index) => isOther(row) && index < at));
  const below = unlessOwn(rows.findIndex((row, index) => isOther(row) && index > at));
  const isTouched = below >= 0 && rows[below - 1] === list;
  if (isOnlyAmid && outer.length === 0 && !isTouched && rows[above] !== rows[below]) return lines;
  const isParted = (from: number, to: number) =>
    lines.slice(from, to).some((line) => line.kind.type === 'heading' && line.around.length === outer.length);
  const isNext = below >= 0 && (isTouched || startOf(lines, below) <= end + 1);
  const isFirst = above < 0 || isNext || (below >= 0 && isParted(above, at) && !isParted(at, below));
  const row = rows[isFirst ? below : above];
  return row ? joinLists(lines, list, goingOn(row)) : lines;
}

/** Has a list be one with another, and those that go on from its numbers go on from that one's. */
export function joinLists(lines: Line[], list: Around, other: Around): Line[] {
  const made = new Map([[list, other]]);
  const joined = (node: Around) => {
    if (isNumbered(list) && rowOf(node) === list && !made.has(node)) made.set(node, goingOn(rowOf(other)));
    return made.get(node) ?? node;
  };
  return lines.map((line) => ({ ...line, around: line.around.map(joined) }));
}

/** Has numbers that began anew below what has been erased still do so, though they touch others now. */
export function stillApart(lines: Line[], before: Line[]): Line[] {
  return lines.reduce((all, { around }, index) => {
    const above = lines[index - 1]?.around ?? [];
    const depth = around.findIndex((node, at) => node !== above[at]);
    const [list, item, inner] = around.slice(depth) as [Around, Around, Around?];
    if (index === 0 || depth < 0 || rowOf(list) !== list || !isNumbered(above[depth]) || isList(inner))
      return all;
    const first = before.findIndex((line) => line.around.includes(list));
    const isBegun = before[first]?.around.includes(item) && !isNumbered(before[first - 1]?.around[depth]);
    return isBegun ? joinLists(all, list, apart(list)) : all;
  }, lines);
}

/** Has the list that begins with a line begin anew, or go on with the numbers above, where the writer has said so. */
export function withNumber(lines: Line[], index: number, number: 'first' | 'next'): Line[] {
  const list = lines[index]?.around.findLast(isList);
  const isMeant = (numberOf(lines, index) === 1) === (number === 'first');
  if (!list || !isNumbered(list) || isMeant || lines[index - 1]?.around.includes(list)) return lines;
  return joinLists(lines, list, number === 'next' ? goingOn() : { type: list.type });
}

/** The number of the item that a line is in. */
export function numberOf(lines: Line[], index: number): number {
  let [blocks, number] = [blocksOf(lines.slice(0, index + 1)), 0];
  for (let last = blocks.at(-1); last; last = blocks.at(-1)) {
    if (isList(last)) number = nextNumber([last]) - 1;
    blocks = last.content ?? [];
  }
  return number;
}
