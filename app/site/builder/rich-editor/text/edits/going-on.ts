import { runsBetween } from '../../../../lib/basics/runs';
import { caretAt } from '../../../../lib/writing/caret';
import { type Line, letterAt, placeAt } from '../../../core/rich-text/lines';
import { isVerse } from '../../../core/rich-text/tree';
import { marksToType } from '../marks';
import { endsOf, isWordChanged, type Writing, wordsAt } from '../writing';

/** What a command has made of a text. Who has only changed the words of a verse is at work within that, and goes on there. */
export function withinVerse(writing: Writing, made: Writing): Writing {
  const { lines, inVerse, closed } = writing;
  const own = placeAt(made.lines, made.caret.focus).index;
  const isWithin =
    isVerse(made.lines[own]?.kind ?? { type: '' }) &&
    endsOf(writing).every((end) => placeAt(lines, end).index === own) &&
    made.lines.length === lines.length;
  if (!isWithin) return made;
  const was = wordsAt({ lines, caret: caretAt(endsOf(writing)[0]) });
  return { ...made, inVerse: inVerse ?? was, isInWord: isWordChanged(was, wordsAt(made)), closed };
}

/** Words that have been put in, or typed, where a space parts them from those behind. That is the one that is typed next. */
export const beforeSpace = (made: Writing): Writing => ({
  ...made,
  beside: letterAt(made.lines, made.caret.focus) === ' ' ? 'space behind' : undefined,
});

/** Moves the marks along to where a command has put the caret. */
export function carry(writing: Writing, lines: Line[], position: number): Writing {
  const next = { lines, caret: caretAt(position) };
  const { index, offset } = placeAt(lines, position);
  const line = lines[index];
  const isBare = !line || runsBetween(line.runs, offset - 1, offset + 1).every(({ text }) => !text);
  if (writing.marks || !isBare) return { ...next, marks: writing.marks };
  // A highlight doesn't go on into the next line, where nothing could end it.
  const looks = marksToType(writing).filter(({ type }) => type !== 'highlight' && type !== 'code');
  return looks.length > 0 ? { ...next, looks } : next;
}
