import {
  type Around,
  apart,
  goingOn,
  hasWords,
  isExplaining,
  isItem,
  isList,
  isNumbered,
  isPlain,
  isQuoted,
  isRule,
  isSameSort,
  itemOf,
  type Line,
  placeAt,
  rowOf,
} from '../../core/rich-text/lines';
import { paragraph } from '../../core/rich-text/tree';
import { withinQuotation } from './quotations';
import {
  asOneList,
  belowPoint,
  goOnWithin,
  joinRows,
  listWithin,
  pointToJoin,
  withHeir,
  withNumber,
} from './rows';
import { typedSigns, withoutTypedSigns } from './typed-lists';
import { linesToJoin, textBefore, touched, type Writing } from './writing';

/** Takes a line out of the innermost block around it, which goes on below. */
export function outOfBlock(lines: Line[], index: number): Line[] {
  const line = lines[index] as Line;
  const block = line.around.at(-1);
  if (!isItem(block)) return lines.with(index, { ...line, around: line.around.slice(0, -1) });
  if (lines[index - 1]?.around.includes(block as Around)) {
    const item = { ...(block as Around) };
    return lines.map((other, at) =>
      at < index ? other : { ...other, around: other.around.map((node) => (node === block ? item : node)) },
    );
  }
  return (
    moveItems(lines, index, index, true) ?? outOfList(lines, new Set([line]), () => line.around.length - 2)
  );
}

/**
 * Takes lines out of their lists, and what explains them along. Points that stand below them stay as far in. Where others of the list
 * are above, they do so in the last of those, and the lines explain that. Else these do so only where it is said that they are `explaining`.
 */
function outOfList(
  lines: Line[],
  taken: Set<Line>,
  listOf: (line: Line) => number,
  explaining?: boolean,
): Line[] {
  const isFirst = (line: Line, index: number) => !lines[index - 1]?.around.includes(itemOf(line) as Around);
  const begun = new Set(lines.filter((line, index) => taken.has(line) && isFirst(line, index)).map(itemOf));
  const last = lines.findLastIndex((line) => taken.has(line));
  // What explains a point around them would else be torn from that.
  const left = lines[last]?.around.slice(listOf(lines[last] as Line)) ?? [];
  const isLeaving = (line: Line, index: number) => {
    const item = itemOf(line) as Around;
    return taken.has(line) || begun.has(item) || (index > last && left.includes(item));
  };
  const quotedIn = (line: Line) => line.around.slice(quotedFrom(line.around, listOf(line)));
  const first = lines.findIndex(isLeaving);
  const lowest = lines.findLast(isLeaving);
  if (!lowest) return lines;
  const depthOf = (line: Line) => {
    let depth = listOf(line);
    // Where the point around a list has no line of its own, there is nothing to explain.
    while (
      isItem(line.around[depth - 1]) &&
      !lines[first - 1]?.around.includes(line.around[depth - 1] as Around)
    )
      depth -= 2;
    return depth;
  };
  const depth = depthOf(lowest);
  const [list, item] = lowest.around.slice(depth) as [Around, Around];
  const isIn = ({ around }: Line) => around[depth + 1] === item;
  const rest = lines.findIndex((line, index) => index > first && isIn(line) && !isLeaving(line, index));
  const isNext = explaining && lines[first - 1]?.around[depth] === list;
  // Those below a point without a line have stood by themselves, and go on to do so. So do those below several that leave.
  const areAlone = explaining === false || begun.size > 1 || isList(lines.find(isIn)?.around[depth + 2]);
  const areBelow = rest >= 0 && !areAlone;
  const above = isNext ? first - 1 : areBelow ? pointToJoin(lines, first, depth, list) : -1;
  const point = lines[above]?.around.slice(0, depth + 2);
  if (!point || !isSameSort(list, point[depth])) {
    return lines.map((line, index) =>
      isLeaving(line, index)
        ? { ...line, around: [...line.around.slice(0, depthOf(line)), ...quotedIn(line)] }
        : line,
    );
  }
  const made = lines.map((line, index) => {
    if (isLeaving(line, index)) return { ...line, around: [...point, ...quotedIn(line)] };
    return line.around.includes(item)
      ? { ...line, around: [...point, ...line.around.slice(depth + 2)] }
      : line;
  });
  return asOneList(goOnWithin(made, rest, point), above, first, depth);
}

/** Takes a point's sign: it explains the one above it in its list, or else what the list stands in. */
export const withoutSign = (lines: Line[], index: number): Line[] =>
  outOfList(lines, new Set([lines[index] as Line]), ({ around }) => around.findLastIndex(isList), true);

/** Takes a point out of all lists, which end there, but for those around a quotation that it is in. Those below it stay as far in. */
export const outOfLists = (lines: Line[], index: number): Line[] =>
  outOfList(lines, new Set([lines[index] as Line]), outermostList, false);

function outermostList({ around }: Line): number {
  const innermost = around.findLastIndex(isList);
  return around.slice(0, innermost).findLastIndex((node) => !isList(node) && !isItem(node)) + 1;
}

/**
 * Takes a line out of the point that it explains, or out of all from a list on, and what explains that below it along. Points below it
 * stay as far in. Undefined where it is in none.
 */
export function outOfPoint(
  lines: Line[],
  index: number,
  listOf = (around: Around[]) => around.findLastIndex(isList),
): Line[] | undefined {
  const item = itemOf(lines[index] as Line);
  if (!item) return undefined;
  return lines.map((line, at) =>
    at >= index && itemOf(line) === item
      ? { ...line, around: [...line.around.slice(0, listOf(line.around)), ...aroundIn(line)] }
      : line,
  );
}

/** Whether nothing stands below a line in its point. */
export const isLastOfPoint = (lines: Line[], index: number): boolean =>
  !lines[index + 1]?.around.includes(itemOf(lines[index] as Line) as Around);

/** Takes a line into the point right above it, which it then explains. Undefined where it stands as far in already. */
export function intoPoint(lines: Line[], index: number): Line[] | undefined {
  const line = lines[index] as Line;
  const above = lines[index - 1]?.around ?? [];
  const point = above.slice(0, above.findLastIndex(isItem) + 1);
  const isFurtherIn = point.length > line.around.length && line.around.every((node) => point.includes(node));
  return isFurtherIn ? lines.with(index, { ...line, around: point }) : undefined;
}

/** Has an empty point, below which others stand, explain the one above: nobody begins a new one by Enter before a verse. */
export function withoutEmptyPoint(lines: Line[], index: number): Line[] {
  const line = lines[index];
  const [list, item] = line?.around.slice(-2) ?? [];
  const isMeant = line && !hasWords(line) && isItem(item) && !isExplaining(lines, index);
  if (!isMeant || !lines[index + 1]?.around.includes(item as Around)) return lines;
  const depth = line.around.length - 2;
  const above = lines[pointToJoin(lines, index, depth, list)]?.around[depth];
  return above?.type === list?.type ? outOfList(lines, new Set([line]), () => depth, true) : lines;
}

/** Where a quotation begins that explains a point. It stays as it is, with its own lists, whatever becomes of that. */
function quotedFrom(around: Around[], list = around.findIndex(isList)): number {
  const depth = around.findIndex((node, at) => at > list && !isList(node) && !isItem(node));
  return depth < 0 ? around.length : depth;
}

/** What is around a line but for lists. */
const outsideLists = ({ around }: Line) => around.filter((node) => !isList(node) && !isItem(node));

/** What is around a line within its item. */
const aroundIn = ({ around }: Line) => around.slice(around.findLastIndex(isItem) + 1);

/**
 * Makes headings of the touched lines; where all are such headings already, paragraphs. A heading is in no list, and what explains
 * a point that has become one goes with it.
 */
export const toggleHeading = (writing: Writing, level: number): Writing =>
  withinQuotation(writing, (own) => toggleHeadingIn(own, level));

function toggleHeadingIn(writing: Writing, level: number): Writing {
  const [first, last] = touched(writing);
  const isOn = ({ kind }: Line) => kind.type === 'heading' && kind.attrs?.level === level;
  const areMeant = meantIn(writing.lines, first, last);
  const isMeant = (line: Line) => !isRule(line) && areMeant(line);
  const areOn = writing.lines.slice(first, last + 1).every((line) => isOn(line) || !isMeant(line));
  const items = new Set(writing.lines.slice(first, last + 1).map(itemOf));
  const lines = writing.lines.map((line, index) => {
    const isBelow = index > last && !areOn && itemOf(line) && items.has(itemOf(line));
    if (isBelow) return { ...line, around: outsideLists(line) };
    if (index < first || index > last || !isMeant(line)) return line;
    if (areOn) return { ...line, kind: paragraph() };
    return { ...line, kind: { type: 'heading', attrs: { level } }, around: outsideLists(line) };
  });
  return { ...writing, lines };
}

type ListType = 'bulletList' | 'orderedList';

/**
 * Makes one list of the touched blocks. Lists of the other kind change theirs, and items of this kind become paragraphs. What
 * explains a point has no sign yet, and gets one. Typed signs say their number: the first of a new list, or the next one.
 */
export const toggleList = (writing: Writing, listType: ListType, number?: 'first' | 'next'): Writing =>
  withinQuotation(writing, (own) => toggleListIn(own, listType, number));

function toggleListIn(writing: Writing, listType: ListType, number?: 'first' | 'next'): Writing {
  const { lines, caret } = writing;
  const [first, last] = touched(writing);
  const meant = lines.slice(first, last + 1).filter(meantIn(lines, first, last));
  // What is quoted above one's own words has no point that it could explain, and stays.
  const items = meant.slice(Math.max(0, meant.findIndex(isOwn)));
  const isListed = ({ around }: Line) =>
    around.slice(0, quotedFrom(around)).findLast(isList)?.type === listType;
  const areListed = items.every(isListed);
  const hasNoSign = (line: Line) => isItem(line.around.at(-1)) && isExplaining(lines, lines.indexOf(line));
  const areExplaining = items.length > 0 && items.every(hasNoSign);
  if (areListed && !areExplaining) {
    const depth = Math.min(...items.map(({ around }) => outermostOf(around, listType)));
    const left = outOfList(lines, new Set(items), ({ around }) => Math.max(depth, around.findIndex(isList)));
    return { ...writing, lines: left, left: { from: lines, to: left } };
  }
  const before = linesToJoin(writing);
  if (before !== lines && before.slice(first, last + 1).every(isListed))
    return { ...writing, lines: number ? withNumber(before, first, number) : before };
  if (areExplaining) {
    const out = number ? undefined : outOfPoint(lines, first, (around) => outermostOf(around, listType));
    if (areListed && out) return { ...writing, lines: out };
    const isNext = areListed && (number !== 'first' || listType === 'bulletList');
    return { ...writing, lines: isNext ? asPoints(lines, first, last) : inOwnList(lines, items, listType) };
  }
  if (items.every(({ around }) => around.some(isList))) {
    const from = number ? undefined : textBefore(lines, writing.relisted);
    if (from) return { ...writing, lines: from };
    const changed = changeLists(lines, items, listType, !!number || caret.anchor !== caret.focus);
    const to = number ? withNumber(changed, first, number) : changed;
    return { ...writing, lines: to, relisted: { from: lines, to } };
  }
  const signs = number ? [] : typedSigns(lines, [first, last], listType);
  const own = withoutTypedSigns(writing, signs);
  const goesOn = number ?? (listType === 'orderedList' && isBelowQuoted(lines, first) ? 'next' : undefined);
  const joined = inOneList(own.lines, [first, last], listType, goesOn);
  // Sub-points among them change with their points.
  const points = joined.slice(first, last + 1).filter((line) => !isQuoted(line) && line.around.some(isList));
  const listed = changeLists(joined, points, listType, true);
  return { ...own, lines: signs.reduce((all, { level }, index) => furtherIn(all, index, level), listed) };
}

/** Whether a line is the writer's own, or belongs to a point of theirs. */
const isOwn = (line: Line) => !isQuoted(line) || isList(line.around[0]);

/** Whether a line is parted from a numbered list only by what is quoted for its last point. */
function isBelowQuoted(lines: Line[], index: number): boolean {
  const above = lines.slice(0, index);
  const nearest = above.findLast(isOwn);
  return nearest !== above.at(-1) && isNumbered(nearest?.around[0]);
}

/** Tells which of some lines are to get another form: not what only parts the others, be it a rule or an empty line. */
function meantIn(lines: Line[], first: number, last: number): (line: Line) => boolean {
  const areWords = lines.slice(first, last + 1).some(hasWords);
  const isParting = (line: Line) =>
    isRule(line) ? line.around.length === 0 : areWords && isPlain(line) && !hasWords(line);
  return (line) => !isParting(line);
}

/** Where the lists of a kind begin that a line is in, within those of the other. */
const outermostOf = (around: Around[], type: string) =>
  around.findIndex(
    (node, depth) => isList(node) && around.slice(depth).every((own) => !isList(own) || own.type === type),
  );

/** Moves a point in by some levels. */
function furtherIn(lines: Line[], index: number, level: number): Line[] {
  return level > 0 ? furtherIn(moveItems(lines, index, index, false) ?? lines, index, level - 1) : lines;
}

/** Makes one list of some blocks. Amid a row of numbers a new point joins it, unless the writer has said its number. */
function inOneList(
  lines: Line[],
  [from, to]: [number, number],
  type: string,
  number?: 'first' | 'next',
): Line[] {
  const hasOwn = lines.slice(from, to + 1).some((line) => !isQuoted(line));
  let [first, last] = [from, to];
  const isOneBlock = (index: number) => {
    const [[outer, item], below] = [lines[index]?.around ?? [], lines[index + 1]?.around ?? []];
    return outer !== undefined && outer === below[0] && (isList(outer) ? item === below[1] : hasOwn);
  };
  while (isOneBlock(first - 1)) first--;
  while (isOneBlock(last)) last++;
  const above = lines[first - 1]?.around[lines[first]?.around.length ?? 0];
  const isAnew = number === 'first' && isNumbered(above) && type === above?.type;
  const list = number === 'next' ? goingOn() : isAnew ? apart({ type }) : { type };
  const isMeant = meantIn(lines, from, to);
  let point: Around | undefined;
  const changed = lines.map((line, index) => {
    if (index < first || index > last || !isMeant(line)) return line;
    const depth = line.around.findIndex(isList);
    // What is quoted among one's own words explains the point above it.
    if (hasOwn && isQuoted(line) && depth !== 0)
      return point ? { ...line, around: [list, point, ...line.around] } : line;
    point = depth < 0 ? { type: 'listItem' } : (line.around[depth + 1] as Around);
    if (depth >= 0) return { ...line, around: line.around.with(depth, list) };
    return { ...line, kind: paragraph(), around: [...line.around, list, point] };
  });
  return number || !isNumbered(list) ? changed : joinRows(changed, [list], true);
}

/** Makes the next points of their list out of lines that explain one. */
function asPoints(lines: Line[], first: number, last: number): Line[] {
  return first > last ? lines : asPoints(outOfBlock(lines, first), first + 1, last);
}

/** Makes a list of lines within the point that they explain. */
function inOwnList(lines: Line[], items: Line[], type: string): Line[] {
  const list = { type };
  return lines.map((line) =>
    items.includes(line)
      ? { ...line, kind: paragraph(), around: [...line.around, list, { type: 'listItem' }] }
      : line,
  );
}

/** Changes the kind of the lists that some lines are in, with all that go on with their numbers, or only of the items that these begin. */
function changeLists(lines: Line[], items: Line[], type: string, isPart: boolean): Line[] {
  const made = new Map<Around | undefined, Around>();
  const wholeOf = (list?: Around) => (isPart ? list : (rowOf(list) ?? list));
  for (const { around } of items) {
    const list = around.findLast(isList);
    if (list?.type !== type) made.set(wholeOf(list), made.get(wholeOf(list)) ?? { type });
  }
  const chosen = new Set(items.map(({ around }) => around[around.findLastIndex(isList) + 1]));
  const changed = lines.map((line) => ({
    ...line,
    around: line.around.map((node, depth) =>
      isPart && !chosen.has(line.around[depth + 1]) ? node : (made.get(wholeOf(node)) ?? node),
    ),
  }));
  return joinRows(changed, [...made.values()].filter(isNumbered), true);
}

/** Moves items of a list a level in, or out. Undefined where the list has no such level. */
export function moveItems(before: Line[], from: number, to: number, isOutwards: boolean): Line[] | undefined {
  const depth = before[from]?.around.findLastIndex(isList) ?? -1;
  if (depth < 0) return undefined;
  const lines = isOutwards ? asOneList(before, from, to, depth) : belowPoint(before, from, depth, to);
  const around = lines[from]?.around ?? [];
  const list = around[depth] as Around;
  const itemIn = (line?: Line) => (line?.around[depth] === list ? line.around[depth + 1] : undefined);
  const items = new Set(lines.slice(from, to + 1).map(itemIn));
  const isMoved = (line: Line) => itemIn(line) !== undefined && items.has(itemIn(line));
  const [first, last] = [lines.findIndex(isMoved), lines.findLastIndex(isMoved)];

  if (!isOutwards) {
    const above = lines[first - 1]?.around ?? [];
    const isBeside = isList(above[depth]) && above[depth - 1] === around[depth - 1];
    if (!isBeside) return undefined;
    // Below a point of another sort they keep their own.
    const inner = listWithin(lines, first, above.slice(0, depth + 2));
    const isJoined = isList(inner) && (above[depth] === list || isSameSort(list, inner));
    const into = [...above.slice(0, depth + 2), isJoined ? (inner as Around) : { type: list.type }];
    return lines.map((line) =>
      isMoved(line) ? { ...line, around: [...into, ...line.around.slice(depth + 1)] } : line,
    );
  }

  const outer = around[depth - 1];
  const lowest = itemIn(lines[last]);
  if (!isItem(outer) || !lowest) return undefined;
  // What follows stays below the item that it stood below.
  const isBelow = (line: Line, index: number) => index > last && line.around[depth - 1] === outer;
  const moved = lines.map((line, index) => {
    const outside = line.around.slice(0, depth - 1);
    if (isMoved(line)) return { ...line, around: [...outside, ...line.around.slice(depth + 1)] };
    return isBelow(line, index)
      ? { ...line, around: [...outside, lowest, ...line.around.slice(depth)] }
      : line;
  });
  const next = lines.findIndex((line, index) => isBelow(line, index) && isList(line.around[depth]));
  return goOnWithin(moved, next, moved[last]?.around.slice(0, depth) ?? []);
}

/**
 * Has what explains a point, whose own line is taken elsewhere, explain the one above it. Below the first one it stands outside
 * the list, unless its points would join the next ones there.
 */
export function withoutPoint(before: Line[], from: number, to: number): Line[] {
  const lines = withHeir(before, from, to);
  const [start, end] = [placeAt(lines, from), placeAt(lines, to)];
  const [above, last, next] = [start.index - 1, end.index - 1, end.index].map(
    (index) => lines[index]?.around ?? [],
  ) as [Around[], Around[], Around[]];
  const depth = next.findLastIndex((node) => isItem(node) && last.includes(node) && !above.includes(node));
  const areWhole = start.offset === 0 && end.offset === 0 && start.index < end.index;
  if (!areWhole || depth < 0 || isList(next[depth + 1])) return lines;
  const [list, item] = next.slice(depth - 1) as [Around, Around];
  const isBelow = above[depth - 1] === list;
  const own = lines.filter(({ around }) => around.includes(item));
  const isTorn = lines[lines.indexOf(own.at(-1) as Line) + 1]?.around[depth - 1] === list;
  if (!isBelow && isTorn && own.some(({ around }) => isSameSort(list, around[depth + 1]))) return lines;
  const point = isBelow ? above.slice(0, depth + 1) : next.slice(0, depth - 1);
  const made = lines.map((line) =>
    own.includes(line) ? { ...line, around: [...point, ...line.around.slice(depth + 1)] } : line,
  );
  return withoutPoint(made, from, to);
}
