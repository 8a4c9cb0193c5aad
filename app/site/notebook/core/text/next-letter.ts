import { sameJson } from '../../../lib/store/json';
import { caretAt, endsOf, type Mark } from '../../../lib/writing/caret';
import { gapStill, needSpace, wordAround } from '../../../lib/writing/spaces';
import { lineAt, replaced, type Written } from '../../../lib/writing/written';
import { typed, wordsBeside } from './lines';
import {
  isWithin,
  LETTER,
  MARKS,
  markWords,
  names,
  readLetters,
  takesMarks,
  withoutMarks,
  writeLetters,
} from './marks';

// What the next letter looks like. As in a word processor that belongs to the caret, and goes with it from line to line. But a line's signs
// stand around words: until there are some, the marks wait.

/** Switches a mark: of the selected words or, without any, of what is typed next. */
export const toggleMark = (written: Written, name: Mark): Written =>
  written.caret.anchor === written.caret.focus ? markNext(written, name) : markWords(written, name);

/**
 * Without a selection the word around the caret is meant. Beside one, the caret leaves the words of that mark, and stays among those of
 * others; or it comes to such words, or finds an example to type over.
 */
function markNext(written: Written, name: Mark): Written {
  const { text, caret } = written;
  const { line, start, offset } = lineAt(written);
  if (!takesMarks(line)) return written;
  const [from, to] = wordAround(line, offset) ?? [];
  if (from !== undefined && to !== undefined && !caret.marks) {
    const made = markWords({ text, caret: { anchor: start + from, focus: start + to } }, name);
    const letter = readLetters(lineAt(made).line)[withoutMarks(line, offset).position];
    return { ...made, caret: caretAt(start + (letter?.at ?? offset)) };
  }
  const before = marksToType(written);
  const marks = names.filter((mark) => before.includes(mark) !== (mark === name));
  const next = withSigns(written, marks);
  // Most people type a space behind a word.
  if (LETTER.test(text[caret.focus - 1] ?? '')) return withMarks(written, marks);
  const { focus } = next.caret;
  const alone = marks.find((mark) => {
    const { sign } = MARKS[mark];
    return next.text.slice(0, focus).endsWith(sign) && next.text.slice(focus).startsWith(sign);
  });
  const example = alone ? MARKS[alone].example : '';
  const { text: made } = replaced(next.text, [focus, focus], example);
  return { text: made, caret: { anchor: focus, focus: focus + example.length } };
}

/** Any that begins a word. */
const NEXT = 'a';

/** A text with the signs that a letter with some marks needs at the caret, which comes to be among them. */
function withSigns(written: Written, marks: Mark[]): Written {
  const { line, start, offset } = lineAt(written);
  const letters = readLetters(line);
  const index = letters.filter(({ at }) => at < offset).length;
  // A space between it and words with the same marks has them, too.
  const space = letters.findLastIndex(({ letter }, place) => place < index && letter.trim()) + 1;
  for (const letter of letters.slice(space, index)) letter.marks = marks;
  // The next letter shows which signs it needs, and those of the others end or go on there.
  const next = writeLetters(letters.toSpliced(index, 0, { letter: NEXT, at: offset, marks }));
  const at = next.places[index] ?? 0;
  const made = next.line.slice(0, at) + next.line.slice(at + NEXT.length);
  return {
    text: replaced(written.text, [start, start + line.length], made).text,
    caret: caretAt(start + at),
  };
}

/** The marks that the next letter gets: those that wait, or of the words around it, or of the first letter that it replaces. */
export function marksToType({ text, caret }: Written): Mark[] {
  if (caret.marks) return caret.marks;
  const [from, to] = endsOf(caret);
  const { line, offset } = lineAt({ text, caret: caretAt(from) });
  if (!takesMarks(line)) return [];
  const first = from < to ? readLetters(line).find(({ at }) => at >= offset) : undefined;
  return first?.marks ?? names.filter((name) => isWithin(line, offset, name));
}

/** A text in which the next letter gets some marks. They wait at the caret, unless there are signs beside it that say them. */
export function withMarks(written: Written, marks: Mark[]): Written {
  const { text, caret } = written;
  const plain = { ...written, caret: { anchor: caret.anchor, focus: caret.focus } };
  if (caret.anchor !== caret.focus || sameJson(marks, marksToType(plain))) return plain;
  if (!takesMarks(lineAt(written).line)) return plain;
  const next = withSigns(written, marks);
  // Where two stretches with the same marks meet, there are fewer.
  const isThere = next.text === text || next.text.length < text.length;
  return isThere ? { ...written, ...next } : { ...written, caret: { ...caret, marks } };
}

/**
 * A command behind which the next letter looks as it would have before, wherever the caret has come to, and is parted from the same words.
 */
export const keepingMarks =
  <Rest extends unknown[], Made extends Written | undefined>(
    command: (written: Written, ...rest: Rest) => Made,
  ) =>
  (written: Written, ...rest: Rest): Made => {
    const made = keepingGap(command(written, ...rest), written) as Made;
    const marks = made && marksToType(written);
    return marks && (marks.length > 0 || written.caret.marks) ? (withMarks(made, marks) as Made) : made;
  };

/**
 * What a command has made of a text in which the next words lacked a space. They still do, unless the others have gone, too. Those that would
 * run into each other now are parted by it, and lack the second one.
 */
export function keepingGap(made: Written | undefined, { text, caret, gap }: Written): Written | undefined {
  if (!made || 'gap' in made) return made;
  const beside = wordsBeside(made.text, ...endsOf(made.caret));
  const still = gapStill(gap, wordsBeside(text, ...endsOf(caret)), beside);
  if (!still) return made;
  return needSpace(...beside) ? { ...made, ...typed(made, ' '), gap: 'gap behind' } : { ...made, gap: still };
}

/**
 * A text behind whose caret something has just been typed, with marks for that and for the next letter. A space needs none, nor does a
 * sign.
 */
export function markTyped(written: Written, typed: string, marks: Mark[]): Written {
  const { text, caret } = written;
  const words = typed.trimStart();
  const at = caret.focus - words.length;
  const next = withSigns(replaced(text, [at, caret.focus], ''), marks);
  if (!takesSigns(words)) return withMarks(written, marks);
  return { ...written, ...replaced(next.text, endsOf(next.caret), words) };
}

/** Whether signs can stand around some words: around no others, and in no two lines. */
const takesSigns = (words: string) => words.trim() !== '' && !/[*_\n]/.test(words);

/** A text in which words that come from elsewhere get the marks that wait at the caret, unless they have their own. */
export const openFor = (written: Written, words: string): Written =>
  written.caret.marks && takesSigns(words) ? withSigns(written, written.caret.marks) : written;
