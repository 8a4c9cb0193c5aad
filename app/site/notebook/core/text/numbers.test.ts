import { expect, test } from 'vitest';
import { countedInRows } from './numbers';

/** A line of a note: words or, with the list that it is in, an item. A list may go on behind other lines. */
type Line = { words: string; list?: object | undefined };

function drawn(lines: Line[]): string[] {
  const counts = new Map<object, number>();
  return lines.map(({ words, list }) => {
    if (!list) return words;
    counts.set(list, (counts.get(list) ?? 0) + 1);
    return `${counts.get(list)}. ${words}`;
  });
}

test('whatever lines come and go, each list keeps its numbers, and only what touches another goes on with that', () => {
  let seed = 7;
  const random = (below: number) => {
    seed = (seed * 48271) % 2147483647;
    return seed % below;
  };
  for (let round = 0; round < 5000; round++) {
    const lists: object[] = [{}];
    const lines: Line[] = [];
    const lengthOf = (list?: object) => lines.filter((line) => line.list === list).length;
    for (let index = 0; index < 2 + random(9); index++) {
      const isApart = !lines.at(-1)?.list;
      if (random(3) === 0 && lists.length < 2 && lengthOf(lists[0])) lists.push({});
      // Of two lists with the same next number, nobody knows which one goes on.
      const isDoubtful = isApart && lengthOf(lists[1]) === lengthOf(lists[0]);
      const isItem = random(3) > 0 && !isDoubtful;
      const words = isItem ? `item ${index}` : ['', '', 'words'][random(3)];
      lines.push({ words: words ?? '', list: isItem ? lists.at(-1) : undefined });
    }
    const from = random(lines.length);
    const gone = random(Math.min(3, lines.length - from) + 1);
    const come: Line[] = Array.from({ length: random(3) }, () => ({ words: ['', 'new'][random(2)] ?? '' }));
    const left = lines.toSpliced(from, gone, ...come);
    const [above, below] = [left[from - 1]?.list, left[from + come.length]?.list];
    // Whoever has begun a list right below another one means two.
    const start = lines.findIndex(({ list }) => list && list === below);
    const isTouching = come.length === 0 && above && below && !lines[start - 1]?.list;
    const expected = left.map((line) =>
      isTouching && line.list === below ? { ...line, list: above } : line,
    );

    const before = drawn(lines);
    const after = before.toSpliced(from, gone, ...come.map(({ words }) => words));
    const made = countedInRows(before, [from, from + gone - 1], after);
    expect(made, `lines ${from} to ${from + gone - 1} of ${JSON.stringify(before)}`).toEqual(drawn(expected));
  }
});
