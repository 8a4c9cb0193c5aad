import { caretAt, endsOf } from '../../../lib/writing/caret';
import { isSentenceEnded } from '../../../lib/writing/spaces';
import { lineAt, replaced, type Written } from '../../../lib/writing/written';
import { inBegunLine } from '../text/lines';
import { endMarks } from '../text/marks';
import { keepingMarks } from '../text/next-letter';
import { indentOf, isItem, setIn, signOf, withoutBegunItem } from '../text/signs';
import { atMargin, type Card, insertedText } from './cards';

// Cards that are put into a note's text.

/** Whether the caret stands right behind a card's words, as it does once they were inserted. */
export const isBehindCard = ({ text, caret }: Written, card: Card): boolean =>
  caret.anchor === caret.focus &&
  `\n${atMargin(text.slice(0, caret.focus).trimEnd())}`.endsWith(
    `\n${atMargin(insertedText(card).trimEnd())}`,
  );

/** The text with a line below the caret's for the writer's next words, in the place of an empty one that is there. */
export function inOwnLine(written: Written): Written {
  const { text, caret } = inBegunLine(written);
  const isSpare = /^\n(\n|$)/.test(text.slice(caret.focus));
  return {
    text: text.slice(0, caret.focus) + text.slice(caret.focus + Number(isSpare)),
    caret,
    gap: 'line begun',
  };
}

/**
 * Puts a card on lines of its own: below the line with the caret, or between two sentences of it. The writer's next words have their
 * own line behind it. All that stands as far in as the line, and so within the point that this explains.
 */
export const withCard = keepingMarks((before: Written, card: Card): Written => {
  const written = inBegunLine(before);
  const caret = caretAt(endsOf(written.caret)[1]);
  const { line, start: lineStart, offset } = lineAt({ text: written.text, caret });
  const isBetween = !signOf(line) && isSentenceEnded(line.slice(0, offset));
  const place = { text: written.text, caret: isBetween ? caret : caretAt(lineStart + line.length) };
  const {
    text,
    caret: { focus: to },
  } = endMarks(place);
  const inserted = insertedText(card);
  const indent = isItem(line) ? '' : indentOf(line.replace(/^> /, ''));
  const content = indent ? setIn(inserted.replace(/^> [ \t]+/gm, '> '), indent) : inserted;
  const start = withoutBegunItem(text.slice(0, to)).length;
  const rest = text.slice(to);
  // The next line may be further in.
  const gap = rest.trim() ? /^(?:[ \t]*\n)+|^[ \t]*/.exec(rest)?.[0] : rest;
  const end = to + (gap?.length ?? 0);
  // An empty line above the caret's own has been typed to part the two.
  const ends = text.slice(start, to).split('\n').length - 1;
  const upToCaret = `${start > 0 ? '\n'.repeat(Math.max(1, ends)) : ''}${content}\n${indent}`;
  const isLast = end === text.length;
  const below = rest.startsWith('\n') ? '\n' : `\n${indentOf(line)}`;
  const made = replaced(text, [start, end], isLast ? upToCaret : upToCaret + below);
  return { ...made, caret: caretAt(start + upToCaret.length), gap: 'line begun' };
});
