import { sameJson } from '../../../lib/store/json';
import { type Caret, caretAt } from '../../../lib/writing/caret';
import type { LineLeft } from '../../../lib/writing/lines-left';
import { type Gap, gapStill, isBelowLine, wordAround } from '../../../lib/writing/spaces';
import type { Parted } from '../../core/rich-text/citing';
import {
  type Around,
  blocksOf,
  isRule,
  type Line,
  lengthOf,
  lengthOfAll,
  placeAt,
  startOf,
  wordsBeside,
  wordsOf,
} from '../../core/rich-text/lines';
import { isVerse, type RichMark, type RichNode } from '../../core/rich-text/tree';

/** What is being written. Every command makes another of it, and knows nothing of a page. */
export interface Writing extends Waiting, Lasting {
  lines: Line[];
  caret: Caret;
}

/** What a command has left for later ones, wherever the caret goes. */
export interface Lasting {
  /** How points were moved last. */
  moved?: Move | undefined;
  /** The text before a letter has begun a line, as beside a verse. Whoever erases all of that line has this text back. */
  begun?: Pick<Writing, 'lines' | 'caret' | 'beside' | 'isAboveRule'> | undefined;
  /** The line that somebody was writing when verses came in below it. Whoever ends it there goes on below those. */
  late?: number | undefined;
  /** Whoever joins the halves of a quotation again has the text back from which it was parted. */
  parted?: Parted | undefined;
  /** The text before a capital letter was taken for a sign, and behind that. With another one behind it, it is an initial. */
  initial?: Waiting['left'] | undefined;
  /** How many blanks the writer types for each level before the sign of a point, if they do. */
  blanks?: number | undefined;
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

/** What a command has made of a text. How points were moved before it is still known, which line was begun, and where a space is missing. */
export const withWhatLasts = (made: Writing, before: Writing): Writing => ({
  ...made,
  beside: 'beside' in made ? made.beside : besideStill(made, before),
  isVersesLine: made.isVersesLine && (!before.isVersesLine || sameJson(sortOf(made), sortOf(before))),
  moved: made.moved ?? before.moved,
  begun: 'begun' in made ? made.begun : before.begun,
  late: made.late ?? lateStill(made, before),
  parted: made.parted ?? before.parted,
  initial: made.initial ?? before.initial,
  blanks: made.blanks ?? before.blanks,
});

/** A space that the next words need before those behind the caret, or behind those before it, for as long as these are there. */
export const besideStill = (made: Writing, before: Writing): Gap | undefined =>
  gapStill(before.beside, wordsAround(before), wordsAround(made));

/** What the caret's line is, and stands in. An empty one of which something else has been made is the writer's. */
function sortOf({ lines, caret }: Writing) {
  const { kind, around } = lines[placeAt(lines, caret.focus).index] as Line;
  return { kind, around };
}

const wordsAround = (writing: Writing) => wordsBeside(writing.lines, ...endsOf(writing));

/** The line below which verses have come in late, for as long as the caret is in it, whatever is written there. */
export const lateStill = ({ lines, caret }: Writing, { lines: before, late }: Writing): number | undefined =>
  lines.length === before.length && placeAt(lines, caret.focus).index === late ? late : undefined;

/** What a command has left for the next one, for as long as the caret stays where it is. */
export interface Waiting {
  /** The marks of the next letter, where the writer has switched one. They go with the caret. */
  marks?: RichMark[] | undefined;
  /** The marks of what stood here, where its neighbour has others. What is typed in its place has them, too. */
  looks?: RichMark[] | undefined;
  /** The text before lists have changed their kind. Whoever changes it again has their numbers back. */
  relisted?: Waiting['left'];
  /** What has become of the spaces at the caret. */
  beside?: Gap | undefined;
  /** The text before a space or a sign was typed where words had been taken out, and behind that. One key leads back there. */
  filled?: { from: Writing; to: Writing } | undefined;
  /** Points that have been pasted as whole lines, and end where the caret stands, before the next one. Tab means them. */
  pasted?: Caret | undefined;
  /** What the verse said when the writer went into it. */
  inVerse?: string | undefined;
  /** Whether they have changed it last amid a word. At the verse's end, the rest of that word belongs to it, too. */
  isInWord?: boolean;
  /** What the verse at the caret said when erasing led there, and not the writer. A key that is still held erases nothing of that. */
  closed?: string | undefined;
  /** Whether the caret's empty line came with the verse above it. Enter, by which many begin it, leaves it as it is. */
  isVersesLine?: boolean;
  /** Whether the caret is above the rule at which it stands, where lines have been taken away. Else it is behind that. */
  isAboveRule?: boolean;
  /** The text before a key took the caret's line out of an item or a quote, and behind it. */
  left?: { from: Line[]; to: Line[] };
  /** The text before something was cut here, what that says, where it ended, and the empty line that it has left. */
  cut?: { before: Line[]; words: string; end: number; left?: LineLeft };
}

/** What of that waits for the next letter, also for whoever is led back there by an undo. */
export type ForNextLetter = Pick<Waiting, 'marks' | 'looks' | 'beside'>;

/** What the caret's line says. */
export const wordsAt = ({ lines, caret }: Pick<Writing, 'lines' | 'caret'>): string =>
  wordsOf(lines[placeAt(lines, caret.focus).index]?.runs ?? []);

/** Whether the writer is changing a verse. Whoever only looks at its last word writes their own below it. */
export const isChangingVerse = (writing: Writing): boolean =>
  writing.inVerse !== undefined && ![writing.inVerse, writing.closed].includes(wordsAt(writing));

/**
 * Whether a text belongs to the verse that the writer is changing. Behind its last letter only the rest of a word does: whoever has
 * shortened a verse goes on with their own words.
 */
export function goesOnInVerse(writing: Writing, text: string): boolean {
  const words = wordsAt(writing);
  const isRest = writing.isInWord === true && wordAround(words + text, words.length) !== undefined;
  return isChangingVerse(writing) && (isRest || !isAtVerseEnd(writing));
}

/** Whether a verse has changed from amid a word on. */
export function isWordChanged(was: string, is: string): boolean {
  let at = 0;
  while (at < is.length && is[at] === was[at]) at++;
  return [was, is].some((words) => wordAround(words, at) !== undefined);
}

/** Whether the caret is in a verse, or beside its words. */
export const isAtVerse = ({ lines, caret }: Writing): boolean =>
  isVerse(lines[placeAt(lines, caret.focus).index]?.kind ?? { type: '' });

/** Whether the caret is at the end of a verse. */
export function isAtVerseEnd({ lines, caret }: Writing): boolean {
  const { index, offset } = placeAt(lines, caret.focus);
  const line = lines[index];
  const isEnd = caret.anchor === caret.focus && offset > 0 && line !== undefined && offset === lengthOf(line);
  return isEnd && isVerse(line.kind);
}

/** Whether the caret is behind a verse that the writer hasn't gone into. */
export const isBehindVerse = (writing: Writing): boolean =>
  isAtVerseEnd(writing) && writing.inVerse === undefined;

/** Whether the caret is seen in a line below its own, which the next letter begins. */
export const isInNextLine = (writing: Writing): boolean =>
  isBelowLine(writing.beside) || isBehindVerse(writing);

/** A key that leads back from there leads to the words above first, and so into a verse. Undefined anywhere else. */
export const backToWords = (writing: Writing): Writing | undefined =>
  isInNextLine(writing)
    ? { ...writing, beside: undefined, ...(isBehindVerse(writing) && { inVerse: wordsAt(writing) }) }
    : undefined;

/** The text for a key that is pressed anew: only one that is held stops at a verse into which it has led. */
export const pressedAnew = (writing: Writing): Writing =>
  writing.closed === wordsAt(writing) ? { ...writing, closed: undefined } : writing;

/** Where an undo has changed only the words of a verse, the writer is at work there, unless their own were to come behind it. */
export function backInVerse(
  before: Writing,
  lines: Line[],
): Pick<Writing, 'caret' | 'inVerse' | 'isInWord'> | undefined {
  const index = lines.findIndex(({ runs }, at) => wordsOf(runs) !== wordsOf(before.lines[at]?.runs ?? []));
  const [was, line] = [before.lines[index], lines[index]];
  const isWithin =
    was && line && isVerse(was.kind) && isVerse(line.kind) && before.lines.length === lines.length;
  if (!isWithin || isBehindVerse(before)) return undefined;
  return {
    caret: caretAt(startOf(lines, index) + lengthOf(line)),
    inVerse: before.inVerse ?? wordsOf(was.runs),
    isInWord: isWordChanged(wordsOf(was.runs), wordsOf(line.runs)),
  };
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

/** The lines that a selection touches, without a last one of which that is only the beginning, unless everything is selected. */
export function touched(writing: Writing): [first: number, last: number] {
  const { lines } = writing;
  const [from, to] = endsOf(writing);
  const [first, last] = [placeAt(lines, from).index, placeAt(lines, to)];
  const isAll = from === 0 && to === lengthOfAll(lines);
  return [first, last.offset === 0 && last.index > first && !isAll ? last.index - 1 : last.index];
}

/**
 * The text as it was before the caret's line left its item, unless it has changed since. Whoever joins that line to the one
 * above only leaves the item on the way, and what stood below it is to stay as far in.
 */
export const linesToJoin = ({ lines, left }: Writing): Line[] => textBefore(lines, left) ?? lines;

/** The text before a command, if nothing has changed since. */
export const textBefore = (lines: Line[], made?: Writing['left']): Line[] | undefined =>
  made && sameJson(blocksOf(made.to), blocksOf(lines)) ? made.from : undefined;
