import type { Caret } from '../../../lib/writing/caret';
import type { Gap } from '../../../lib/writing/spaces';
import type { RichMark } from '../../core/rich-text/tree';
import { isRule, type Line, placeAt } from './lines';

/** What is being written. Every command makes another of it, and knows nothing of a page. */
export interface Writing extends Waiting {
  lines: Line[];
  caret: Caret;
}

/** What a command has left for the next one, for as long as the caret stays where it is. */
export interface Waiting {
  /** The marks of the next letter, where it isn't to look like its neighbour. They go with the caret. */
  marks?: RichMark[];
  /** What is at the caret: the verse before it, or a gap. */
  beside?: 'verse' | Gap | undefined;
  /** Whether the caret is above the rule at which it stands, where lines have been taken away. Else it is behind that. */
  isAboveRule?: boolean;
  /** The text before a key took the caret's line out of an item or a quote, and behind it. */
  left?: { from: Line[]; to: Line[] };
  /** The text before a key moved points in or out here, and behind it. Each such key knows of the one before. */
  moved?: { isOutwards: boolean; from: Pick<Writing, 'lines' | 'moved'>; to: Line[] } | undefined;
  /** The text before something was cut here. */
  cut?: Line[];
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
