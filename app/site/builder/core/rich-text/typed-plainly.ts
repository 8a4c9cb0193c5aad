import type { TextEdit } from '../../../lib/live/text-edit';
import { sameJson } from '../../../lib/store/json';
import { caretAt } from '../../../lib/writing/caret';
import type { RichText, VerseQuote } from '../types';
import { isBetweenVerses, isCited, withCitations } from './citing';
import { blocksOf, hasWords, type Line, letterAt, linesOf, placeAt, runsBetween, startOf } from './lines';
import { isVerse, paragraph, parseInitialContent, verseParagraph } from './tree';

/**
 * A text after an edit within a quotation, or at its ends, in a field that shows its plain words. As in the editor, the lines that are begun
 * there are the writer's own and stay so, and the quotation cites what it holds. Undefined where nothing but words has changed.
 */
export function typedInQuotation(
  notes: RichText,
  { at, removed, inserted }: TextEdit,
): { notes: RichText; caret: number } | undefined {
  const lines = linesOf(parseInitialContent(notes).content ?? []);
  const [start, end] = [placeAt(lines, at), placeAt(lines, at + removed)];
  const [first, last] = [lines[start.index], lines[end.index]];
  if (!first || !last || ![first, last].some(({ kind }) => isVerse(kind))) return undefined;
  const isAcross = first !== last;
  // Two halves of one verse are one again.
  if (isAcross && sameJson(first.kind, last.kind) && !isCited(last)) return undefined;
  const [words = '', ...others] = inserted.split('\n');
  // Nobody changes a verse before its number, or before the reference.
  const isBetween =
    words.trim() !== '' && isBetweenVerses(first, start.offset) && letterAt(lines, at - 1) === ' ';
  const isOwn = isAcross || (removed === 0 && (start.offset > 0 ? isBetween : isCited(first)));
  const own = isOwn && inserted ? [words, ...others] : others;
  const looks = runsBetween(first.runs, start.offset - 1, start.offset)[0];
  const changed = words && !isOwn ? [{ ...looks, type: 'text', text: words }] : [];
  const head = { ...first, runs: [...runsBetween(first.runs, 0, start.offset), ...changed] };
  const tail = { ...last, runs: runsBetween(last.runs, end.offset) };
  const ownLine = (text = '') => ({
    ...first,
    kind: paragraph(),
    runs: text ? [{ type: 'text', text }] : [],
  });
  // The last line's end is there already.
  const isEnded = own.at(-1) === '' && hasWords(tail);
  const isParted = isAcross || own.length > 0;
  const above = isOwn && !hasWords(head) ? [] : [head];
  const parts = [
    ...above,
    ...own.slice(0, isEnded ? -1 : undefined).map((text) => ownLine(text)),
    ...(hasWords(tail) ? [tail] : []),
  ];
  const whole = parts.length > 0 ? parts : [ownLine()];
  const made = isParted ? whole : [{ ...first, runs: [...head.runs, ...tail.runs] }];
  const isBelow = isOwn && inserted !== '' && above.length > 0;
  const typed = {
    lines: lines.toSpliced(start.index, end.index - start.index + 1, ...made),
    caret: caretAt(at + inserted.length + (isBelow ? 1 : 0)),
  };
  const cited = withCitations(typed, { lines, caret: caretAt(at) });
  if (!isParted && cited === typed) return undefined;
  return { notes: JSON.stringify({ type: 'doc', content: blocksOf(cited.lines) }), caret: cited.caret.focus };
}

/** A text with a verse below the line in which somebody writes in such a field, and a line of their own behind it. */
export function quotedBelow(notes: RichText, at: number, { ref, txt }: VerseQuote) {
  const lines = linesOf(parseInitialContent(notes).content ?? []);
  const { index } = placeAt(lines, at);
  const line = lines[index] as Line;
  const { content = [], ...kind } = verseParagraph(ref, txt);
  const isBegun = !hasWords(line);
  const place = isBegun ? index : index + 1;
  const next = lines[index + 1];
  const own = next && !hasWords(next) ? [] : [{ ...line, kind: paragraph(), runs: [] }];
  const made = lines.toSpliced(place, isBegun ? 1 : 0, { ...line, kind, runs: content }, ...own);
  return {
    notes: JSON.stringify({ type: 'doc', content: blocksOf(made) }),
    caret: startOf(made, place + 1),
  };
}
