import { caretAt } from '../../../lib/writing/caret';
import { isSentenceEnded } from '../../../lib/writing/spaces';
import type { RichNode } from '../../core/rich-text/tree';
import { enter, erase, goBack, insert, isBlank, withoutBlankAfter } from './edits';
import {
  hasWords,
  isList,
  isPlain,
  type Line,
  lengthOf,
  lengthOfAll,
  letterAt,
  linesOf,
  placeAt,
  runsBetween,
  startOf,
  wordsOf,
} from './lines';
import { lineOf } from './piece';
import { endsOf, type Writing } from './writing';

/**
 * Verses on lines of their own. One goes on behind them, in a paragraph of one's own: between two lines the first letter begins
 * it, and no empty one is left there. Whoever asks for verses while writing has their sentence kept whole.
 */
export function insertVerses(before: Writing, blocks: RichNode[], whileWriting = false): Writing {
  const writing = goBack(before);
  const { lines } = writing;
  const [, position] = endsOf(writing);
  const { index, offset } = placeAt(lines, position);
  const runs = lines[index]?.runs ?? [];
  const isBetween = !whileWriting || isSentenceEnded(wordsOf(runsBetween(runs, 0, offset)));
  const space = whileWriting && letterAt(lines, position) === ' ' ? 1 : 0;
  const place = isBetween ? position + space : position - offset + lengthOf({ runs });
  const verses = { lines: [...linesOf(blocks), lineOf([])], isOpen: { start: false, end: false } };
  const made = insert(belowList(lines, place) ?? { ...writing, caret: caretAt(place) }, verses);
  const own = placeAt(made.lines, made.caret.focus).index;
  const next = made.lines[own + 1];
  if (!next || isBlank(next)) return withoutBlankAfter(made);
  return { lines: made.lines.toSpliced(own, 1), caret: caretAt(made.caret.focus - 1), beside: 'verse' };
}

/** The text with a line of the writer's own for what isn't meant for the verse before the caret. */
export const inOwnLine = (writing: Writing): Writing =>
  writing.beside === 'verse' ? enter(writing) : writing;

/** Puts a copied verse in the place of the selection, on a line of its own. */
export function pasteVerse(before: Writing, verse: RichNode): Writing {
  const writing = goBack(before);
  const [from, to] = endsOf(writing);
  return insertVerses(from < to ? erase(writing, from, to) : writing, [verse]);
}

/** Puts verses in the place of the line that is nothing but their reference. The caret stays among its words. */
export function quoteLine(writing: Writing, reference: string, blocks: RichNode[]): Writing | undefined {
  const { lines, caret } = writing;
  const isIt = (line: Line) => isPlain(line) && wordsOf(line.runs) === reference;
  const index = lines.findLastIndex((line, at) => at <= placeAt(lines, caret.focus).index && isIt(line));
  if (index < 0) return undefined;
  const verses = linesOf(blocks);
  const end = startOf(lines, index) + reference.length;
  const moved = (at: number) => (at < end ? at : at + lengthOfAll(verses) - reference.length);
  return {
    lines: lines.toSpliced(index, 1, ...verses),
    caret: { anchor: moved(caret.anchor), focus: moved(caret.focus) },
  };
}

/** A new line below a list that ends here. An empty last item gives way to it. */
function belowList(lines: Line[], position: number): Writing | undefined {
  const { index, offset } = placeAt(lines, position);
  const line = lines[index];
  const depth = line?.around.findIndex(isList) ?? -1;
  if (!line || depth < 0 || offset < lengthOf(line)) return undefined;
  if (lines[index + 1]?.around[depth] === line.around[depth]) return undefined;
  const below = { ...lineOf([]), around: line.around.slice(0, depth) };
  const at = hasWords(line) ? index + 1 : index;
  const made = lines.toSpliced(at, index + 1 - at, below);
  return { lines: made, caret: caretAt(startOf(made, at)) };
}

/** Blocks at the end, where they take the place of an empty last paragraph. */
export function append(writing: Writing, blocks: RichNode[]): Writing {
  const last = writing.lines.at(-1);
  const kept = isBlank(last) ? writing.lines.slice(0, -1) : writing.lines;
  const lines = [...kept, ...linesOf(blocks)];
  return { lines, caret: caretAt(lengthOfAll(lines)) };
}
