export interface DiffLine {
  kind: 'unchanged' | 'added' | 'removed';
  text: string;
}

/** How one text became another, line by line. In each changed stretch, what went comes before what came. */
export function diffLines(oldText: string, newText: string): DiffLine[] {
  const [before, after] = [oldText.split('\n'), newText.split('\n')];
  const lines: DiffLine[] = [];
  let [old, now] = [before.length, after.length];
  let inCommon: ReturnType<typeof commonLengths> | undefined;
  while (old > 0 || now > 0) {
    if (before[old - 1] === after[now - 1]) {
      old--;
      lines.push({ kind: 'unchanged', text: after[--now] ?? '' });
      continue;
    }
    // The table is made at the first difference from the end: the lines after it need none.
    inCommon ??= commonLengths(before.slice(0, old), after.slice(0, now));
    const isAdded = now > 0 && (old === 0 || inCommon(old, now - 1) >= inCommon(old - 1, now));
    lines.push(
      isAdded ? { kind: 'added', text: after[--now] ?? '' } : { kind: 'removed', text: before[--old] ?? '' },
    );
  }
  return lines.reverse();
}

/** Tells how many lines the beginnings of both texts have in common, in their order. */
function commonLengths(before: string[], after: string[]): (old: number, now: number) => number {
  // The lines with which both begin need no table either: most versions differ in a few lines of a long text.
  let same = 0;
  while (same < before.length && before[same] === after[same]) same++;
  const width = after.length - same + 1;
  const table = new Uint32Array((before.length - same + 1) * width);
  const cell = (old: number, now: number) => (old - same) * width + now - same;
  const length = (old: number, now: number) =>
    Math.min(old, now) <= same ? Math.min(old, now) : (table[cell(old, now)] ?? 0);
  for (let old = same + 1; old <= before.length; old++) {
    for (let now = same + 1; now <= after.length; now++) {
      table[cell(old, now)] =
        before[old - 1] === after[now - 1]
          ? length(old - 1, now - 1) + 1
          : Math.max(length(old - 1, now), length(old, now - 1));
    }
  }
  return length;
}
