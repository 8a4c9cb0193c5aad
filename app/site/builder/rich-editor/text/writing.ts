import type { Caret } from '../../../lib/writing/caret';
import type { Gap } from '../../../lib/writing/spaces';
import type { RichMark } from '../../core/rich-text/tree';
import type { Line } from './lines';

/** What is being written. Every command makes another of it, and knows nothing of a page. */
export interface Writing {
  lines: Line[];
  caret: Caret;
  /** The marks that wait for the next letter, where it isn't to look like its neighbour. They go with the caret. */
  marks?: RichMark[];
  /** What the last command has left at the caret, for as long as that stays there: the verse before it, or a gap. */
  beside?: 'verse' | Gap | undefined;
  /** The text before a key took the caret's line out of an item or a quote, and behind it. */
  left?: { from: Line[]; to: Line[] };
}

export const endsOf = ({ caret: { anchor, focus } }: Writing): [from: number, to: number] => [
  Math.min(anchor, focus),
  Math.max(anchor, focus),
];
