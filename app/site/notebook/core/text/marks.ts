import { BOLD } from '../../../lib/basics/pieces';
import { caretAt, endsOf } from '../../../lib/writing/caret';
import { wordAround } from '../../../lib/writing/spaces';
import { lineAt, replaced, type Written } from '../../../lib/writing/written';
import { isRule } from './markdown';
import { signOf } from './signs';

/** The looks of words, which a line has in signs around them. None reaches into the next line. */
const MARKS = {
  bold: { sign: '**', pattern: BOLD, example: 'bold text' },
  italic: { sign: '_', pattern: /_([^_]+)_/g, example: 'italic text' },
};

export type Mark = keyof typeof MARKS;
const names = Object.keys(MARKS) as Mark[];

/** A letter of a line, without the signs around it. */
interface Letter {
  letter: string;
  /** Its place in the line. */
  at: number;
  marks: Mark[];
}

/** Where marked words begin and end, without their signs. */
function spansIn(line: string, name: Mark) {
  const { sign, pattern } = MARKS[name];
  return [...line.matchAll(pattern)].map(({ index, 0: span }) => ({
    start: index + sign.length,
    end: index + span.length - sign.length,
  }));
}

function readLetters(line: string): Letter[] {
  const spans = names.flatMap((name) =>
    spansIn(line, name).map((span) => ({ ...span, name, length: MARKS[name].sign.length })),
  );
  const isSign = (at: number) =>
    spans.some(
      ({ start, end, length }) => (at >= start - length && at < start) || (at >= end && at < end + length),
    );
  const marksAt = (at: number) =>
    spans.filter(({ start, end }) => at >= start && at < end).map(({ name }) => name);
  return line
    .split('')
    .map((letter, at) => ({ letter, at, marks: marksAt(at) }))
    .filter(({ at }) => !isSign(at));
}

/** Writes a line with the signs that its letters need, and tells where each of them stands, and the end. */
function writeLetters(letters: Letter[]): { line: string; places: number[] } {
  const has = (letter: Letter | undefined, name: Mark) => letter?.marks.includes(name) === true;
  // A sign that doesn't touch a word is none, for other programs.
  const isSpace = ({ letter }: Letter) => /\s/.test(letter);
  const isWithin = (index: number, name: Mark) => {
    const ends = [
      letters.slice(0, index).findLast((one) => !isSpace(one)),
      letters.slice(index).find((one) => !isSpace(one)),
    ];
    return ends.every((one) => has(one, name));
  };
  const marksAt = (index: number) => {
    const letter = letters[index];
    return letter ? letter.marks.filter((name) => !isSpace(letter) || isWithin(index, name)) : [];
  };
  const lengthFrom = (index: number, name: Mark) => {
    const end = letters.slice(index).findIndex((one) => !has(one, name));
    return end < 0 ? letters.length : end;
  };
  const signs = (some: Mark[]) => some.map((name) => MARKS[name].sign).join('');
  let line = '';
  const places: number[] = [];
  const open: Mark[] = [];
  for (let index = 0; index <= letters.length; index++) {
    const wanted = marksAt(index);
    const ended = open.findIndex((name) => !wanted.includes(name));
    // What was opened within it ends first, and begins anew.
    if (ended >= 0) line += signs(open.splice(ended).reverse());
    const begun = wanted
      .filter((name) => !open.includes(name))
      .sort((one, other) => lengthFrom(index, other) - lengthFrom(index, one));
    line += signs(begun);
    open.push(...begun);
    places.push(line.length);
    line += letters[index]?.letter ?? '';
  }
  return { line, places };
}

/** Cuts a line in two, so that the words on both sides keep their marks. The second part begins with so many signs. */
export function cutLine(line: string, position: number): { before: string; after: string; signs: number } {
  const letters = readLetters(line);
  const [before, after] = [
    letters.filter(({ at }) => at < position),
    letters.filter(({ at }) => at >= position),
  ].map(writeLetters);
  return { before: before?.line ?? '', after: after?.line ?? '', signs: after?.places[0] ?? 0 };
}

/** The same words without any marks, and how many of their letters stand before a place. */
export function withoutMarks(line: string, position = line.length): { line: string; position: number } {
  const letters = readLetters(line);
  return {
    line: letters.map(({ letter }) => letter).join(''),
    position: letters.filter(({ at }) => at < position).length,
  };
}

/** What is selected, with the signs that would be left around nothing without it. */
export function withItsMarks(written: Written): Written {
  const { text, caret } = written;
  const [from, to] = endsOf(caret);
  const { line, start } = lineAt({ text, caret: caretAt(from) });
  const isWhole = (name: Mark) =>
    spansIn(line, name).some((span) => start + span.start === from && start + span.end === to);
  const name = names.find(isWhole);
  if (!name) return written;
  const { length } = MARKS[name].sign;
  return withItsMarks({ text, caret: { anchor: from - length, focus: to + length } });
}

/** Headings look the same throughout, and the preview reads no marks there. */
const takesMarks = (line: string) => !signOf(line).startsWith('#') && !isRule(line);

/** Switches a mark: of the selected words or, without any, of what is typed next. */
export function toggleMark(written: Written, name: Mark): Written {
  const { text, caret } = written;
  const [from, to] = endsOf(caret);
  if (from === to) return markNext(written, name);
  const { sign, example } = MARKS[name];
  const around: [number, number] = [from - sign.length, to + sign.length];
  // Whoever thinks better of it has typed no example.
  if (text.slice(...around) === sign + example + sign) return replaced(text, around, '');

  let start = 0;
  const lines = text.split('\n').map((line) => {
    const [first, last] = [Math.max(from - start, signOf(line).length), to - start];
    start += line.length + 1;
    const isTouched = first < Math.min(last, line.length) && takesMarks(line);
    const letters = isTouched ? readLetters(line) : [];
    return { line, letters, selected: letters.filter(({ at }) => at >= first && at < last) };
  });
  const words = lines.flatMap(({ selected }) => selected).filter(({ letter }) => /\S/.test(letter));
  const isOn = words.some(({ marks }) => !marks.includes(name));
  const ends: number[] = [];
  let made = '';
  for (const { line, letters, selected } of lines) {
    for (const one of selected)
      one.marks = [...one.marks.filter((mark) => mark !== name), ...(isOn ? [name] : [])];
    const marked = selected.length > 0 ? writeLetters(letters) : { line, places: [] };
    for (const [index, letter] of letters.entries())
      if (words.includes(letter)) ends.push(made.length + (marked.places[index] ?? 0));
    made += `${marked.line}\n`;
  }
  const [anchor, last] = [ends[0], ends.at(-1)];
  if (anchor === undefined || last === undefined) return written;
  const isBackward = caret.focus < caret.anchor;
  const focus = last + 1;
  return {
    text: made.slice(0, -1),
    caret: isBackward ? { anchor: focus, focus: anchor } : { anchor, focus },
  };
}

/** Without a selection the word around the caret is meant. Beside one, the caret leaves marked words, or finds an example to type over. */
function markNext(written: Written, name: Mark): Written {
  const { text, caret } = written;
  const { line, start, offset } = lineAt(written);
  if (!takesMarks(line)) return written;
  const [from, to] = wordAround(line, offset) ?? [];
  if (from !== undefined && to !== undefined) {
    const made = toggleMark({ text, caret: { anchor: start + from, focus: start + to } }, name);
    return { ...made, caret: caretAt(made.caret.anchor + offset - from) };
  }
  if (spansIn(line, name).some((span) => span.start <= offset && offset <= span.end)) {
    const { before, after } = cutLine(line, offset);
    const made = replaced(text, [start, start + line.length], before + after);
    return { ...made, caret: caretAt(start + before.length) };
  }
  const { sign, example } = MARKS[name];
  const made = replaced(text, [caret.focus, caret.focus], sign + example + sign);
  const anchor = caret.focus + sign.length;
  return { ...made, caret: { anchor, focus: anchor + example.length } };
}
