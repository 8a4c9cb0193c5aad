/*
 * Random outlines are changed with the editor's own commands, cuts and insertions, and each result
 * is held against a simpler model: a flat row of entries with a text and a level. A trial gets the
 * lines with their entries and returns the changed text along with the row that should come of it.
 * Line and entry share one index, so both can be cut at the same place. The result's numbers are
 * read from its tree while the goal's are counted anew, and the two are compared as strings. All
 * chance comes from one shared seed, so another call of random shifts what follows.
 */
import { expect, test } from 'vitest';
import { caretAt } from '../../../lib/writing/caret';
import {
  type Around,
  blocksOf,
  isItem,
  isList,
  itemOf,
  type Line,
  linesOf,
  startOf,
} from '../../core/rich-text/lines';
import { firstNumber, paragraph, type RichNode, textOf } from '../../core/rich-text/tree';
import { copyToMove, endsToMove, insert, takeOut } from './edits';
import { lineOf } from './piece';
import { COMMANDS, draw, read } from './sketch';
import type { Writing } from './writing';

const STEPS = 6000;
const DEEPEST = 2;

/** A line of an outline as a word processor has it: how far in its point stands. What only explains one has no level. */
interface Entry {
  text: string;
  /**
   * 0 is the outermost level. Without a level an entry is neither counted nor moved in or out.
   */
  level?: number;
}

/**
 * A fixed start makes each run the same. It must not be 0, which the multiplication would never
 * leave.
 */
let seed = 7919;
const random = (below: number) => {
  seed = (seed * 48271) % 2147483647;
  return seed % below;
};

/** Numbered points, some within others, and explanations in them or at the margin. */
function randomOutline(): Line[] {
  // The list last used at each depth. Points of one list must share the same object, not merely an
  // equal one.
  const lists: Around[] = [];
  let around: Around[] = [];
  const lines = [...'ABCDEFGH'].slice(random(6)).map((text, index): Line => {
    // Each level adds a list and an item to what is around a line, hence the half. Behind a point
    // at level 0 this gives 0 or 1, so no point skips a level.
    const depth = random(Math.min(around.length / 2, DEEPEST) + 1);
    // Lists further in are forgotten, so that a later point at their depth begins a new one.
    lists.length = Math.min(lists.length, depth + 1);
    around = around.slice(0, 2 * depth);
    if (index === 0 || random(3) > 0) {
      lists[depth] ??= { type: 'orderedList' };
      around = [...around, lists[depth], { type: 'listItem' }];
    }
    return { around, kind: paragraph(), runs: [{ type: 'text', text }] };
  });
  return linesOf(blocksOf(lines));
}

/** The entries of some blocks, each with its number. */
function entriesOf(blocks: RichNode[], level = 0): (Entry & { number?: number })[] {
  return blocks.flatMap((block) => {
    const { content = [] } = block;
    if (!isList(block)) return { text: textOf(block).trim() };
    const items = content.filter(isItem);
    return content.flatMap((item) => {
      // Points below one without a line of its own.
      if (isList(item)) return entriesOf([item], level + 1);
      // The first entry of an item is its own line and takes the item's level. The others keep
      // what they got further in: none for an explanation, a deeper one for a sub-point.
      const [own, ...others] = entriesOf(item.content ?? [], level + 1);
      return [{ text: own?.text ?? '', level, number: items.indexOf(item) + firstNumber(block) }, ...others];
    });
  });
}

/** Each point is counted with those of its level, whatever is explained between them. */
function shown(entries: Entry[]): string {
  // Cutting the counts behind a level makes deeper ones begin anew: levels 0, 1, 1, 0, 1 give 1,
  // -1, -2, 2, -1. An entry without a level leaves them alone.
  const counts: number[] = [];
  const signs = entries.map(({ text, level }) => {
    if (level === undefined) return text;
    counts.length = Math.min(counts.length, level + 1);
    counts[level] = (counts[level] ?? 0) + 1;
    return `${'-'.repeat(level)}${counts[level]}.${text}`;
  });
  return signs.join(' ');
}

/**
 * Undefined where the outline doesn't suit the trial; the test then goes on to its next step.
 */
type Trial = [made: Writing, goal: Entry[]] | undefined;
const play = (writing: Writing, ...steps: string[]) =>
  steps.reduce((before, step) => COMMANDS[step]?.(before) ?? before, writing);

/** What somebody does to a point, and what is to come of it: all other lines stay as they are, and the numbers follow. */
const TRIALS: Record<string, (lines: Line[], index: number, entries: Entry[], end: number) => Trial> = {
  Tab(lines, index, entries, end) {
    const above = entries.slice(0, index).findLast(({ level }) => level !== undefined);
    // A point goes in only below one that is at least as far in. At level 1 right below level 0 it
    // stays, as does the very first.
    const isMoved = (above?.level ?? -1) >= levelAt(entries, index);
    return [play(at(lines, index), 'Tab'), moved(entries, index, end, Number(isMoved))];
  },
  'Shift+Tab': (lines, index, entries, end) => [
    play(at(lines, index), 'Shift+Tab'),
    moved(entries, index, end, levelAt(entries, index) > 0 ? -1 : 0),
  ],
  'Tab in several lines': (lines, index, entries) => movedWithOthers(lines, index, entries, 1),
  'Shift+Tab in several lines': (lines, index, entries) => movedWithOthers(lines, index, entries, -1),
  'several without a sign'(lines, index, entries) {
    const end = index + 1 + random(lines.length - index);
    // Who leaves sub-points behind has them begin anew.
    const next = entries.slice(end).find(({ level }) => level !== undefined)?.level ?? 0;
    // Explanations count as the next point's level, so they alone never rule the trial out.
    const outermost = Math.min(...entries.slice(index, end).map(({ level = next }) => level));
    const isListed = lines.slice(index, end).every(itemOf);
    if (next > outermost || !isListed) return undefined;
    const goal = entries.map((entry, at) => (at < index || at >= end ? entry : { text: entry.text }));
    return [play(selected(lines, index, end), 'Numbers'), goal];
  },
  'a sentence below it'(lines, index, entries) {
    const level = levelAt(entries, index);
    if (level > DEEPEST || (entries[index + 1]?.level ?? 0) > level) return undefined;
    // The deeper the point, the more Enters it takes to be rid of the sign: three at level 1. The
    // points behind the new line count on.
    const written = play(at(lines, index, 1), ...Array.from({ length: level + 2 }, () => 'Enter'), 'Break');
    return [written, entries.toSpliced(index + 1, 0, { text: '' })];
  },
  'a sentence in place of the next point': (lines, index, entries) => [
    play(at(lines, index, 1), 'Enter', 'Backspace', 'Break'),
    entries.toSpliced(index + 1, 0, { text: '' }),
  ],
  'a verse at a new point'(lines, index, entries) {
    // If the next line stands in the same item, the verse is expected to stay in it as well,
    // without a number of its own.
    const isExplained = lines[index + 1]?.around.includes(itemOf(lines[index] as Line) as Around);
    const verse = { text: 'V — t', ...(!isExplained && { level: levelAt(entries, index) }) };
    return [play(at(lines, index, 1), 'Enter', 'Verse'), entries.toSpliced(index + 1, 0, verse)];
  },
  'cut without what stands below it'(lines, index, entries) {
    const above = entries.slice(0, index).findLast(({ level }) => level !== undefined);
    // What is left behind needs a point above that is at least as far in to belong to.
    if ((above?.level ?? -1) < levelAt(entries, index) || index === entries.length - 1) return undefined;
    return [cut(lines, index, index + 1), entries.toSpliced(index, 1)];
  },
  'moved with what stands below it'(lines, index, entries, end) {
    const level = levelAt(entries, index);
    if (end === entries.length) return undefined;
    const rest = entries.toSpliced(index, end - index);
    const place = random(rest.length);
    const above = rest.slice(0, place).findLast((entry) => entry.level !== undefined);
    // Those that come to stand within it, but below an explanation, begin anew.
    const isPoint = (entry: Entry) => entry.level !== undefined;
    const next = place + rest.slice(place).findIndex(isPoint);
    const areExplained = ![...entries.slice(index, end), ...rest.slice(place, next)].every(isPoint);
    const areParted = areExplained && levelAt(rest, next) > level;
    if (areParted || (above?.level ?? -1) < level - 1) return undefined;
    const piece = copyToMove(selected(lines, index, end));
    const left = linesOf(blocksOf(cut(lines, index, end).lines));
    // Only the words of a single one are seen to be selected, and a paragraph takes them as such.
    const below = rest[place];
    // A single point put before an explanation becomes its first words: A before E gives the one
    // line "A E".
    if (end === index + 1 && below && !isPoint(below)) {
      const joined = { text: `${entries[index]?.text} ${below.text}` };
      return [insert(at(left, place), piece), rest.with(place, joined)];
    }
    return [insert(at(left, place), piece), rest.toSpliced(place, 0, ...entries.slice(index, end))];
  },
  'a paragraph that is put above it'(lines, index, entries) {
    // The selection reaches to the start of Q, so it takes in the end of P's line, and P arrives
    // as a line of its own.
    const piece = copyToMove(read('p(^P) p(|Q)'));
    return [insert(at(lines, index), piece), entries.toSpliced(index, 0, { text: 'P' })];
  },
  'copied into an empty line above another outline'(lines, index, entries) {
    const end = index + 1 + random(lines.length - index);
    const [copied, others] = [entries.slice(index, end), randomOutline()];
    if (copied.at(-1)?.level === undefined) return undefined;
    // Those around all of them haven't come along.
    const outermost = Math.min(...copied.flatMap(({ level }) => level ?? []));
    const piece = copyToMove(selected(lines, index, end));
    // That line is a paragraph, which takes the words of a single one.
    const came =
      copied.length > 1 ? moved(copied, 0, copied.length, -outermost) : copied.map(({ text }) => ({ text }));
    // Both outlines are counted in one row: behind two outermost copied points the other's first
    // is expected as 3.
    return [insert(at([lineOf([]), ...others], 0), piece), [...came, ...entriesOf(blocksOf(others))]];
  },
};

const levelAt = (entries: Entry[], index: number) => entries[index]?.level ?? 0;
/**
 * An offset of 1 is right behind the text, since a line of a random outline has a single letter.
 */
const at = (lines: Line[], index: number, offset = 0): Writing => ({
  lines,
  caret: caretAt(startOf(lines, index) + offset),
});
/** Lines as most select them: to the last letter, and not to their end. */
const selected = (lines: Line[], from: number, to: number): Writing => ({
  lines,
  caret: { anchor: startOf(lines, from), focus: startOf(lines, to) - 1 },
});
function cut(lines: Line[], from: number, to: number): Writing {
  // What goes is what a drag would take, which needn't be just what is selected.
  const writing = selected(lines, from, to);
  return takeOut(writing, ...endsToMove(writing));
}
const moved = (entries: Entry[], from: number, to: number, by: number): Entry[] =>
  entries.map((entry, index) =>
    index >= from && index < to && entry.level !== undefined ? { ...entry, level: entry.level + by } : entry,
  );

/** Points side by side go in together, or stay; each goes out that can. What stands below them comes along. */
function movedWithOthers(lines: Line[], first: number, entries: Entry[], by: 1 | -1): Trial {
  const end = first + 1 + random(lines.length - first);
  let [goal, from] = [entries, first];
  while (from < end) {
    const level = levelAt(goal, from);
    // A group ends before a point further out or, behind the selection, before one just as far in.
    // With levels 0, 1, 1, 1 and the middle two selected, it holds those two: Tab leaves both, as
    // only level 0 is above them, and Shift+Tab takes both to 0.
    const isNext = (entry: Entry, at: number) =>
      at > from && (entry.level ?? level + 1) < level + Number(at >= end);
    const next = goal.findIndex(isNext);
    const to = next < 0 ? goal.length : next;
    const above = goal.slice(0, from).findLast((entry) => entry.level !== undefined)?.level ?? -1;
    const isMoved = goal[from]?.level !== undefined && (by > 0 ? above >= level : level > 0);
    if (isMoved) goal = moved(goal, from, to, by);
    // Going in, a group that can't move stays with all its sub-points. Going out, only its first
    // line is passed over, so that selected sub-points of an outermost point still get their turn.
    from = isMoved || (by > 0 && goal[from]?.level !== undefined) ? to : from + 1;
  }
  return [play(selected(lines, first, end), by > 0 ? 'Tab' : 'Shift+Tab'), goal];
}

test(`${STEPS} random changes of outlines leave what a word processor would`, () => {
  const names = Object.keys(TRIALS);
  for (let step = 0; step < STEPS; step++) {
    const lines = randomOutline();
    const entries = entriesOf(blocksOf(lines));
    const index = random(lines.length);
    const level = entries[index]?.level;
    if (level === undefined) continue;
    // An explanation counts as one level further in, so it belongs to the point above it and
    // doesn't end what stands below that.
    const next = entries.findIndex((entry, at) => at > index && (entry.level ?? level + 1) <= level);
    const name = names[random(names.length)] ?? '';
    const [made, goal] = TRIALS[name]?.(lines, index, entries, next < 0 ? entries.length : next) ?? [];
    if (!made || !goal) continue;
    const found = entriesOf(blocksOf(made.lines));
    const signs = found.map((entry) =>
      entry.level === undefined ? entry.text : `${'-'.repeat(entry.level)}${entry.number}.${entry.text}`,
    );
    expect(signs.join(' '), `${name}, at ${entries[index]?.text} of ${draw({ lines })}`).toBe(shown(goal));
  }
});
