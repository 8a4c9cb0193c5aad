import { caretAt } from '../../../lib/writing/caret';
import { isSentenceEnded } from '../../../lib/writing/spaces';
import { isVerse, type RichNode } from '../../core/rich-text/tree';
import { enter, erase, goBack, insert, isBlank, withoutBlankAfter } from './edits';
import {
  hasWords,
  isExplaining,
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
  wordsBeside,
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
  const made = insert({ ...writing, caret: caretAt(place) }, verses);
  const own = placeAt(made.lines, made.caret.focus).index;
  const next = made.lines[own + 1];
  const spared = withoutBlankAfter(made);
  if (!next || spared !== made) return spared;
  return { lines: made.lines.toSpliced(own, 1), caret: caretAt(made.caret.focus - 1), beside: 'verse' };
}

/** The text with a line of the writer's own for what isn't meant for the verse before the caret. */
export function inOwnLine(writing: Writing): Writing {
  const { lines, caret, beside } = writing;
  const { index, offset } = placeAt(lines, caret.focus);
  const line = lines[index];
  const isBehind = caret.anchor === caret.focus && !!line && isVerse(line.kind) && offset === lengthOf(line);
  return beside === 'verse' || (isBehind && offset > 0) ? enter(writing) : writing;
}

/** Whether the selection, or the caret, has words of one's own sentence on both sides. */
export function isAmidSentence(before: Writing): boolean {
  const writing = goBack(before);
  const [from, to] = endsOf(writing);
  const [begun, rest] = wordsBeside(writing.lines, from, to);
  const isInVerse = [from, to].some((at) => {
    const line = writing.lines[placeAt(writing.lines, at).index];
    return line !== undefined && isVerse(line.kind);
  });
  return !isInVerse && !isSentenceEnded(begun) && rest.trim() !== '';
}

/** Puts a copied verse in the place of the selection, on a line of its own. */
export function pasteVerse(before: Writing, verse: RichNode): Writing {
  const writing = goBack(before);
  const [from, to] = endsOf(writing);
  return insertVerses(from < to ? erase(writing, from, to) : writing, [verse]);
}

/**
 * Puts verses in the place of the line that is nothing but their reference, be it one that explains a point. The caret stays among
 * its words.
 */
export function quoteLine(writing: Writing, reference: string, blocks: RichNode[]): Writing | undefined {
  const { lines, caret } = writing;
  const isOwn = (line: Line, at: number) => isPlain(isExplaining(lines, at) ? { ...line, around: [] } : line);
  const index = lines.findLastIndex(
    (line, at) =>
      at <= placeAt(lines, caret.focus).index && wordsOf(line.runs) === reference && isOwn(line, at),
  );
  const around = lines[index]?.around;
  if (!around) return undefined;
  const verses = linesOf(blocks).map((line) => ({ ...line, around }));
  const end = startOf(lines, index) + reference.length;
  const moved = (at: number) => (at < end ? at : at + lengthOfAll(verses) - reference.length);
  return {
    lines: lines.toSpliced(index, 1, ...verses),
    caret: { anchor: moved(caret.anchor), focus: moved(caret.focus) },
  };
}

/** A text that nobody has been in yet, with the caret below everything: behind a list, of which an empty last item gives way. */
export function belowAll(writing: Writing): Writing {
  const { lines } = writing;
  const last = lines.at(-1);
  if (!last?.around.some(isList)) return writing;
  const made = [...(hasWords(last) ? lines : lines.slice(0, -1)), lineOf([])];
  return { lines: made, caret: caretAt(lengthOfAll(made)) };
}

/** Blocks at the end, where they take the place of an empty last paragraph. */
export function append(writing: Writing, blocks: RichNode[]): Writing {
  const last = writing.lines.at(-1);
  const kept = isBlank(last) ? writing.lines.slice(0, -1) : writing.lines;
  const lines = [...kept, ...linesOf(blocks)];
  return { lines, caret: caretAt(lengthOfAll(lines)) };
}
