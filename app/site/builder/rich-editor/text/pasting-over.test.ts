import { expect, test } from 'vitest';
import {
  type Around,
  blocksOf,
  isExplaining,
  isItem,
  isList,
  type Line,
  lengthOfAll,
  linesOf,
  placeAt,
  startOf,
  wordsOf,
} from '../../core/rich-text/lines';
import { blocksToShow } from '../draw';
import { copyToMove, paste } from './edits';
import { draw, read } from './sketch';
import type { Writing } from './writing';

/** More: `TEXTS=100000 FIRST=41 ./test rich-editor/text/pasting`. */
const TEXTS = Number(process.env.TEXTS ?? 6000);

let seed = 7919 * Number(process.env.FIRST ?? 1);
const random = (below: number) => {
  seed = (seed * 48271) % 2147483647;
  return seed % below;
};

/** As the page shows them, and reads them anew. */
const shown = (lines: Line[]) => linesOf(blocksToShow({ type: 'doc', content: blocksOf(lines) }));

const LETTERS = 'abcdefghijklmnopqrstuvwxyz';

/** Points, some within others, what explains them, and what stands between lists. All words begin with a letter of their text. */
function randomText(name: string): Line[] {
  let [around, count]: [Around[], number] = [[], 0];
  const named = (sketch: string) => read(sketch.replace(/%/g, () => name + LETTERS[count++ % 26])).lines;
  const others = ['p()', 'h2(%)', 'hr()', 'verse(% % %)', 'quote(p(%)p(%))'];
  const lines = Array.from({ length: 3 + random(5) }, () => {
    around = around.slice(0, 2 * random(Math.min(around.length / 2, 2) + 1));
    const kind = random(6);
    const other = kind === 0 ? others[random(others.length)] : undefined;
    if (other && /^(p|h)/.test(other)) around = [];
    const list = { type: random(3) > 0 ? 'orderedList' : 'bulletList' };
    if (kind > 2) around = [...around, list, { type: 'listItem' }];
    return named(other ?? 'p(% %)').map((line) => ({ ...line, around: [...around, ...line.around] }));
  });
  return shown(lines.flat());
}

function randomSelection(name: string): Writing {
  const lines = randomText(name);
  const length = lengthOfAll(lines) + 1;
  const [anchor, focus] = [random(length), random(length)];
  return anchor === focus ? randomSelection(name) : { lines, caret: { anchor, focus } };
}

test('what is copied and pasted over itself changes nothing', () => {
  for (let index = 0; index < TEXTS; index++) {
    const writing = randomSelection('A');
    const { lines } = paste(writing, copyToMove(writing));
    expect(draw({ lines }), draw(writing)).toBe(draw({ lines: writing.lines }));
  }
});

/** What a line says and is, and how far in. What only explains a point may come to explain a pasted one, or to stand below it. */
function looksOf(line: Line, isFree: boolean): string {
  const { around, kind, runs } = line;
  const place = isFree ? [] : [around.filter(isItem).length, around.findLast(isList)?.type];
  return [wordsOf(runs), kind.type, ...place].join(' ');
}

test('what is pasted over others leaves the lines around them as they were', () => {
  for (let index = 0; index < TEXTS; index++) {
    const [writing, copied] = [randomSelection('A'), randomSelection('b')];
    const { lines, caret } = writing;
    const made = shown(paste(writing, copyToMove(copied)).lines);
    const [from, to] = [caret.anchor, caret.focus].toSorted((one, other) => one - other) as [number, number];
    const [start, end] = [placeAt(lines, from), placeAt(lines, to)];
    // Whole lines end where the next one begins.
    const areWhole = start.offset === 0 && end.offset === 0 && to < lengthOfAll(lines);
    const next = areWhole ? end.index : end.index + 1;
    // What stands below a point that has gone finds another one.
    const gone = new Set(lines.slice(start.index, next).flatMap(({ around }) => around.filter(isItem)));
    for (const node of lines[start.index - 1]?.around ?? []) gone.delete(node);
    for (const [at, line] of lines.entries()) {
      if (at >= start.index && at < next) continue;
      const now = made[at < next ? at : at + made.length - lines.length];
      const isFree = isExplaining(lines, at) || line.around.some((node) => gone.has(node));
      const where = `${draw(copied)} over ${draw(writing)}: ${draw({ lines: made })}`;
      expect(now && looksOf(now, isFree), where).toBe(looksOf(line, isFree));
    }
  }
});

/** Some lines with the signs of their points, each as far in as it stands among them. */
function outlineOf(lines: Line[], from: number, to: number): string[] {
  const isPoint = (index: number) => isItem(lines[index]?.around.at(-1)) && !isExplaining(lines, index);
  const levelAt = (index: number) => lines[index]?.around.filter(isItem).length ?? 0;
  const own = lines.map((_, index) => index).slice(from, to);
  const outermost = Math.min(...own.filter(isPoint).map(levelAt));
  return own.map((index) => {
    const { around, kind, runs } = lines[index] as Line;
    if (!isPoint(index)) return `${kind.type} ${wordsOf(runs)}`;
    return `${'-'.repeat(levelAt(index) - outermost)}${around.findLast(isList)?.type} ${wordsOf(runs)}`;
  });
}

test('lines that are pasted in an empty text stand there as they did, but for the points around all of them', () => {
  for (let index = 0; index < TEXTS; index++) {
    const lines = randomText('A');
    const from = random(lines.length);
    const to = from + 1 + random(lines.length - from);
    // A single line is only its words, and whoever goes on behind a rule isn't sure to have meant it.
    if (to < from + 2 || !lines[to - 1]?.runs.length) continue;
    const caret = { anchor: startOf(lines, from), focus: startOf(lines, to) - 1 };
    const made = shown(paste(read('p(|)'), copyToMove({ lines, caret })).lines);
    const goal = outlineOf(lines, from, to);
    expect(outlineOf(made, 0, to - from), draw({ lines, caret })).toEqual(goal);
  }
});
