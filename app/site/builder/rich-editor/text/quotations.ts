import type { Caret } from '../../../lib/writing/caret';
import { type Around, isItem, type Line, startOf } from '../../core/rich-text/lines';
import { linesToJoin, touched, type Writing } from './writing';

/**
 * Has a command change the innermost quotation that holds all touched lines, as if that were the whole text: what it makes of them stays
 * within, and their neighbours stay as they are. A quotation with which a point begins has that one's sign, and belongs to its list.
 */
export function withinQuotation(writing: Writing, command: (own: Writing) => Writing): Writing {
  const { lines, caret } = writing;
  const range = touched(writing);
  const depth = quotationAround(lines, range);
  // Where the quotation has just left its point, the command may be to take that back.
  if (depth < 0 || depth !== quotationAround(linesToJoin(writing), range)) return command(writing);

  const outer = (lines[range[0]] as Line).around.slice(0, depth + 1);
  const isWithin = (line: Line) => line.around[depth] === outer[depth];
  const [from, to] = [lines.findIndex(isWithin), lines.findLastIndex(isWithin) + 1];
  const ownOf = (all: Line[]) =>
    all.slice(from, to).map((line) => ({ ...line, around: line.around.slice(outer.length) }));
  const wholeOf = (own: Line[]) => [
    ...lines.slice(0, from),
    ...own.map((line) => ({ ...line, around: [...outer, ...line.around] })),
    ...lines.slice(to),
  ];
  const moved = ({ anchor, focus }: Caret, by: number) => ({ anchor: anchor + by, focus: focus + by });
  /** The texts that a command remembers change with it. */
  const remembered = ({ left, relisted }: Writing, change: typeof ownOf) => ({
    left: left && { from: change(left.from), to: change(left.to) },
    relisted: relisted && { from: change(relisted.from), to: change(relisted.to) },
  });

  const start = startOf(lines, from);
  const own = { ...writing, ...remembered(writing, ownOf), lines: ownOf(lines), caret: moved(caret, -start) };
  const made = command(own);
  return {
    ...made,
    ...remembered(made, wholeOf),
    lines: wholeOf(made.lines),
    caret: moved(made.caret, start),
  };
}

/** How deep in the blocks around some lines that quotation is. -1 where there is none. */
function quotationAround(lines: Line[], [first, last]: [number, number]): number {
  const isShared = (node: Around) =>
    lines.slice(first, last + 1).every(({ around }) => around.includes(node));
  const isBegun = (item: Around) => !lines[first - 1]?.around.includes(item);
  const around = lines[first]?.around ?? [];
  return around.findLastIndex((node, depth) => {
    const outer = around[depth - 1];
    return node.type === 'blockquote' && isShared(node) && !(outer && isItem(outer) && isBegun(outer));
  });
}
