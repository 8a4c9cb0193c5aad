import { sameJson } from '../store/json';

/** An empty line that a cut has left, by the words of those above and below it: others may have been written since. */
export interface LineLeft {
  above?: string | undefined;
  below?: string | undefined;
}

export const lineLeftAt = (lines: string[], index: number): LineLeft => ({
  above: lines[index - 1],
  below: lines[index + 1],
});

/** Where it is among a text's lines now. -1 where somebody has gone on to write there, or has taken it away. */
export const findLineLeft = (lines: string[], left: LineLeft): number =>
  lines.findIndex((line, index) => !line.trim() && sameJson(lineLeftAt(lines, index), left));
