/** An empty line that a cut has left, by the words of those above and below it: others may have been written since. */
export interface LineLeft {
  above?: string | undefined;
  below?: string | undefined;
}

export const lineLeftAt = (lines: string[], index: number): LineLeft => ({
  above: lines[index - 1],
  below: lines[index + 1],
});

/** Whether a line is one of before, at whose end somebody may have gone on since. */
const isStill = (now: string | undefined, before: string | undefined) =>
  now === before || Boolean(before?.trim() && now?.startsWith(before));

/**
 * Where it is among a text's lines now, beside an empty one that the writer may have begun since. -1 where somebody has gone on to write
 * there, is there, or has taken it away.
 */
export function findLineLeft(lines: string[], left: LineLeft, begun: number): number {
  const isBegun = lines[begun]?.trim() === '';
  const others = isBegun ? lines.toSpliced(begun, 1) : lines;
  const index = others.findIndex(
    (line, at) => !line.trim() && isStill(others[at - 1], left.above) && isStill(others[at + 1], left.below),
  );
  return isBegun && index >= begun ? index + 1 : index;
}
