import { runsBetween } from '../../../lib/basics/runs';
import { type Book, chapterCount, verseCount } from '../../../lib/bible/books';
import { passagesWithout, versesOf } from '../../../lib/bible/passage';
import { readPassages, writePassages } from '../../../lib/bible/references';
import type { VerseRow } from '../../../lib/bible/verse-text';
import { editBetween, mapPosition, type TextEdit } from '../../../lib/live/text-edit';
import type { Caret } from '../../../lib/writing/caret';
import { type Line, lengthOf, lengthOfAll, placeAt, startOf, wordsOf } from './lines';
import { attributeOf, isVerse } from './tree';

// A quotation cites the verses that it holds: "Psalms 23:1-2 — The LORD is my shepherd; … [2] He maketh me …".

export const refOf = ({ kind }: Line) => (isVerse(kind) ? attributeOf(kind, 'data-ref') : '');

/** What may stand between a quotation's reference and its text: " — ", " (KJV) — ". Behind other numbers it isn't that reference. */
const BEHIND_REF = /^(?! ?[\d:,;-])(?: ?\([^)]*\))? ?—? ?/;

/** Where the text of a quotation begins, behind its reference. The writer may have changed that, or taken it out. */
function textStart(line: Line): number {
  const [ref, words] = [refOf(line), wordsOf(line.runs)];
  const behind = ref && words.startsWith(ref) ? BEHIND_REF.exec(words.slice(ref.length)) : undefined;
  return behind ? ref.length + behind[0].length : 0;
}

/** Whether a line is a quotation that begins with its reference. */
export const isCited = (line: Line) => textStart(line) > 0;

/** The number before a verse, and what parts it from others. */
const NUMBER = /\s*\[[\d:]+\]\s*/.source;
const NUMBER_FIRST = new RegExp(`^(?:${NUMBER}|\\s+)`);
const NUMBER_LAST = new RegExp(`${NUMBER}$`);

/** The words of a quotation alone, for a sentence that they are a part of. */
export const wordsQuoted = (line: Line): string =>
  wordsOf(line.runs).slice(textStart(line)).replace(new RegExp(NUMBER, 'g'), ' ');

const rowsOf = (book: Book): VerseRow[] =>
  Array.from({ length: chapterCount(book) }, (_, chapter) =>
    Array.from(
      { length: verseCount(book, chapter + 1) },
      (_, verse): VerseRow => [chapter + 1, verse + 1, []],
    ),
  ).flat();

/** The verses of a quotation, with where each begins. One whose number has been taken away does so with the one before it. */
function versesIn(line: Line): { row: VerseRow; at: number }[] {
  const [ref, words] = [refOf(line), wordsOf(line.runs)];
  const passages = readPassages(ref);
  const [first] = passages;
  if (!first || passages.some(({ book }) => book !== first.book)) return [];
  const rows = rowsOf(first.book);
  let at = textStart(line);
  return passages
    .flatMap((passage) => versesOf(rows, passage))
    .map((row, index, all) => {
      const [chapter, verse] = row;
      const number = all[index - 1]?.[0] === chapter ? `[${verse}]` : `[${chapter}:${verse}]`;
      const found = index > 0 ? words.indexOf(number, at) : -1;
      if (found >= 0) at = found;
      return { row, at };
    });
}

/** Whether a place in a line is between two verses of a quotation. */
export function isBetweenVerses(line: Line, offset: number): boolean {
  const space = /^ ?(?=\[)/.exec(wordsOf(runsBetween(line.runs, offset)))?.[0];
  const isNext = ({ at }: { at: number }, index: number) => index > 0 && at === offset + (space ?? '').length;
  return space !== undefined && versesIn(line).some(isNext);
}

/** What stands now in the place of some letters of a quotation. */
type Left = (from: number, to: number) => string;

/** A quotation, or a part of it, which cites the verses that are left. A reference that the writer has changed stays. */
function citing(line: Line, source: Line, left: Left, isPart: boolean): Line {
  const [ref, all] = [refOf(source), versesIn(source)];
  const isHeld = ({ at }: { at: number }) => {
    const words = left(at, all.find((next) => next.at > at)?.at ?? lengthOf(source));
    // Whoever has taken out a verse's words, but not its number, is about to write others.
    return /\p{L}/u.test(words) || (!isPart && /^\[[\d:]+\]/.test(words));
  };
  const lost = all.filter((verse) => !isHeld(verse)).map(({ row: [c, v] }) => ({ c, v, v2: null }));
  const own = wordsOf(line.runs);
  const start = textStart(source);
  const isNamed = isCited(line);
  /** How much is left of the reference, where that has gone with the first words. The rest goes, too. */
  const named = isPart ? 0 : left(0, start).length;
  const isTorn = isPart ? !isNamed : named < start;
  const isRest = isTorn && left(start, start + 1) === '';
  const begun = isRest && !isNamed ? named : textStart(line);
  if (lost.length === all.length || (lost.length === 0 && !isRest)) return line;
  const bookName = ref.replace(/ \d[\d:;, -]*$/, '');
  const passages = readPassages(ref);
  const book = passages[0]?.book as Book;
  const held = passagesWithout(rowsOf(book), passages, lost).map((passage) => ({ book, ...passage }));
  const cited = lost.length > 0 ? writePassages(held, () => bookName) : ref;
  const kind = { ...line.kind, attrs: { ...line.kind.attrs, 'data-ref': cited } };
  if (!isNamed && !isRest) return { ...line, kind };
  const first = begun + (NUMBER_FIRST.exec(own.slice(begun))?.[0].length ?? 0);
  const last = isPart ? own.replace(NUMBER_LAST, '').length : own.length;
  const name = { ...(isNamed && line.runs[0]), type: 'text', text: cited };
  const isWhole = own.slice(ref.length, begun).endsWith('— ');
  const sign = isWhole ? runsBetween(line.runs, ref.length, begun) : [{ type: 'text', text: ' — ' }];
  return { ...line, kind, runs: [name, ...sign, ...runsBetween(line.runs, first, last)] };
}

/** A part of a line, from one place to another. That of a quotation is one itself, with all of its reference or a new one. */
export function partOf(line: Line, from: number, to = lengthOf(line)): Line {
  const isCiting = to > textStart(line) && versesIn(line).length > 0;
  const first = isCiting && from <= textStart(line) ? 0 : from;
  const part = { ...line, runs: runsBetween(line.runs, first, to) };
  const words = wordsOf(line.runs);
  const left: Left = (start, end) => words.slice(Math.max(start, first), Math.min(end, to));
  return isCiting ? citing(part, line, left, true) : part;
}

/** What is selected amid a quotation, if verses begin there: wherever that goes, it cites them. */
export function versesBetween(lines: Line[], from: number, to: number): Line | undefined {
  const [start, end] = [placeAt(lines, from), placeAt(lines, to)];
  const line = lines[start.index] as Line;
  const isWhole = start.offset === 0 && end.offset === lengthOf(line);
  const begins = ({ at }: { at: number }, index: number) =>
    at < end.offset && (index > 0 ? start.offset <= at : start.offset < at);
  const isMeant = start.index === end.index && !isWhole && versesIn(line).some(begins);
  return isMeant ? partOf(line, start.offset, end.offset) : undefined;
}

/** A text that is being written. */
interface Written {
  lines: Line[];
  caret: Caret;
}

/** A text before a quotation in it was parted, and behind it. */
export interface Parted {
  from: Written;
  to: Line[];
}

/** What a quotation was, and what has been done to it. */
interface Change {
  source: Line;
  edit: TextEdit;
}

/** A text in which what is left of a verse has its number, though that was deleted with the words around it. */
function withNumber<Text extends Written>(writing: Text, index: number, { source, edit }: Change): Text {
  const { lines, caret } = writing;
  const { at, removed, inserted } = edit;
  const [words, all, end] = [wordsOf(source.runs), versesIn(source), at + removed];
  const begun = all.findLast((verse) => verse.at <= end)?.at ?? 0;
  const verse = all.find((one) => one.at === begun);
  const last = all.findLast((one) => one.at < at);
  const rest = words.slice(end, all.find((one) => one.at > begun)?.at);
  const areWords = [words.slice(textStart(source), at), words.slice(at, end), rest].every((part) =>
    /\p{L}/u.test(part),
  );
  if (!verse || !last || begun < at || !areWords) return writing;
  const [chapter, number] = verse.row;
  const sign = chapter === last.row[0] ? `[${number}]` : `[${chapter}:${number}]`;
  const { runs } = lines[index] as Line;
  const now = wordsOf(runs);
  const place = at + inserted.length + (now[at + inserted.length] === ' ' ? 1 : 0);
  const known = /^\[[\d:]+\] ?/.exec(now.slice(place))?.[0].length ?? 0;
  const text = `${/\s/.test(now[place - 1] ?? '') ? '' : ' '}${sign} `;
  const looks = runsBetween(source.runs, begun, begun + 1)[0];
  const whole = [
    ...runsBetween(runs, 0, place),
    { ...looks, type: 'text', text },
    ...runsBetween(runs, place + known),
  ];
  const moved = (position: number) =>
    mapPosition(position, { at: startOf(lines, index) + place, removed: known, inserted: text });
  return {
    ...writing,
    lines: lines.with(index, { ...(lines[index] as Line), runs: whole }),
    caret: { anchor: moved(caret.anchor), focus: moved(caret.focus) },
  };
}

/** What a command has made of a text, in which each quotation that has lost verses, or was parted, cites those that it holds. */
export function withCitations<Text extends Written>(
  done: Text,
  before: Written,
): Text & { parted?: Parted | undefined } {
  /** The quotations that aren't there any more as they were. */
  const gone = before.lines.filter(refOf);
  const changed = done.lines.filter(refOf).filter((line) => {
    const same = gone.findIndex(
      (one) => refOf(one) === refOf(line) && wordsOf(one.runs) === wordsOf(line.runs),
    );
    if (same >= 0) gone.splice(same, 1);
    return same < 0;
  });
  if (changed.length === 0) return done;
  const own = placeAt(done.lines, done.caret.focus);
  const changes = done.lines.map((line, index): Change | undefined => {
    const source = changed.includes(line) && gone.find((one) => refOf(one) === refOf(line));
    if (!source) return undefined;
    const caret = index === own.index ? own.offset : undefined;
    return { source, edit: editBetween(wordsOf(source.runs), wordsOf(line.runs), caret) };
  });
  const made = changes.reduce(
    (writing, change, index) => (change ? withNumber(writing, index, change) : writing),
    done,
  );
  const lines = made.lines.map((line, index) => {
    const change = changes[index];
    if (!change) return line;
    const { source, edit } = change;
    const { at, removed, inserted } = edit;
    const words = wordsOf(source.runs);
    const isPart = changes.some((other, place) => place !== index && other?.source === source);
    const left: Left = (from, to) =>
      words.slice(from, Math.min(to, at)) +
      (from <= at + removed && at <= to ? inserted : '') +
      words.slice(Math.max(from, at + removed), to);
    return citing(line, source, left, isPart);
  });
  if (lines.every((line, index) => line === made.lines[index])) return made;
  const moved = (position: number) => {
    const { index, offset } = placeAt(made.lines, position);
    const [was, line] = [made.lines[index], lines[index]] as [Line, Line];
    const edit = changes[index]?.edit;
    const isBehind = edit !== undefined && offset >= edit.at + edit.inserted.length;
    const beginning = isBehind ? textStart(line) : Math.min(offset, textStart(line));
    const shifted = offset > 0 ? Math.max(beginning, offset + lengthOf(line) - lengthOf(was)) : 0;
    return startOf(lines, index) + (line === was ? offset : shifted);
  };
  const caret = { anchor: moved(made.caret.anchor), focus: moved(made.caret.focus) };
  const next = { ...made, lines, caret };
  // Where nothing but a line's end has come in, it can be taken back.
  const isParted =
    made.lines.length === before.lines.length + 1 &&
    lengthOfAll(made.lines) === lengthOfAll(before.lines) + 1;
  const from = { lines: before.lines, caret: before.caret };
  return isParted ? { ...next, parted: { from, to: lines } } : next;
}
