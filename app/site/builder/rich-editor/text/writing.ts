import type { Caret } from '../../../lib/writing/caret';
import type { LineLeft } from '../../../lib/writing/lines-left';
import type { Gap } from '../../../lib/writing/spaces';
import type { RichMark, RichNode } from '../../core/rich-text/tree';
import { type Around, isRule, type Line, placeAt } from './lines';

/** What is being written. Every command makes another of it, and knows nothing of a page. */
export interface Writing extends Waiting {
  lines: Line[];
  caret: Caret;
  /** How points were moved last. Unlike what waits, it stays while others are written or clicked on. */
  moved?: Move | undefined;
}

/** Points that were moved in or out. For as long as the outline stays as it is, that can be taken back. */
export interface Move {
  isOutwards: boolean;
  /** The first and the last line of them. */
  touched: [first: number, last: number];
  /** What was around each line of the text. */
  from: Around[][];
  /** The outline that this has made. */
  to: RichNode[];
  before: Move | undefined;
}

/** What a command has made of a text. How points were moved before it is still known. */
export const withLastMove = (made: Writing, { moved }: Writing): Writing => ({
  ...made,
  moved: made.moved ?? moved,
});

/** What a command has left for the next one, for as long as the caret stays where it is. */
export interface Waiting {
  /** The marks of the next letter, where the writer has switched one. They go with the caret. */
  marks?: RichMark[] | undefined;
  /** The marks of what stood here, where its neighbour has others. What is typed in its place has them, too. */
  looks?: RichMark[] | undefined;
  /** What is at the caret: the verse before it, or a gap. */
  beside?: 'verse' | Gap | undefined;
  /** Whether the caret is above the rule at which it stands, where lines have been taken away. Else it is behind that. */
  isAboveRule?: boolean;
  /** The text before a key took the caret's line out of an item or a quote, and behind it. */
  left?: { from: Line[]; to: Line[] };
  /** The text before something was cut here, and the empty line that this has left. */
  cut?: { before: Line[]; left?: LineLeft };
  /** Where the caret was before a key selected the verse beside it. Only the same key takes that away. */
  back?: number;
}

/**
 * What is selected. Where that begins amid a line and ends with a rule, the browser ends it in the line below, of which nobody
 * has selected anything: it isn't to join the words above.
 */
export function endsOf({ lines, caret: { anchor, focus } }: Writing): [from: number, to: number] {
  const [from, to] = [Math.min(anchor, focus), Math.max(anchor, focus)];
  if (from === to || placeAt(lines, from).offset === 0) return [from, to];
  const { index, offset } = placeAt(lines, to);
  const above = lines[index - 1];
  return [from, offset === 0 && above && isRule(above) ? to - 1 : to];
}
