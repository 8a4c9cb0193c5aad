import { BOLD } from '../../../lib/basics/pieces';
import { caretAt, endsOf, type Mark } from '../../../lib/writing/caret';
import { erasesGap } from '../../../lib/writing/spaces';
import { lineAt, replaced, type Written } from '../../../lib/writing/written';
import { isRule, withSignsOnly } from './markdown';
import { beforeWords, signOf } from './signs';

/** The looks of words, which a line has in signs around them. None reaches into the next line. */
export const MARKS: Record<Mark, { sign: string; pattern: RegExp; example: string }> = {
  bold: { sign: '**', pattern: BOLD, example: 'bold text' },
  italic: { sign: '_', pattern: /_([^_]+)_/g, example: 'italic text' },
};

export const names = Object.keys(MARKS) as Mark[];

/** What a word is made of. */
export const LETTER = /^[\p{L}\p{M}\p{N}]/u;

/** A letter of a line, without the signs around it. */
interface Letter {
  letter: string;
  /** Its place in the line. */
  at: number;
  marks: Mark[];
}

/** Where marked words begin and end, without their signs. */
export function spansIn(line: string, name: Mark) {
  const { sign, pattern } = MARKS[name];
  return [...withSignsOnly(line).matchAll(pattern)].map(({ index, 0: span }) => ({
    start: index + sign.length,
    end: index + span.length - sign.length,
  }));
}

export function readLetters(line: string): Letter[] {
  const letters = line.split('').map((letter, at): Letter => ({ letter, at, marks: [] }));
  const signs = new Set<number>();
  for (const name of names) {
    const { length } = MARKS[name].sign;
    for (const { start, end } of spansIn(line, name)) {
      for (const letter of letters.slice(start, end)) letter.marks.push(name);
      for (let index = 0; index < length; index++) signs.add(start - 1 - index).add(end + index);
    }
  }
  return letters.filter(({ at }) => !signs.has(at));
}

/** Writes a line with the signs that its letters need, and tells where each of them stands, and the end. */
export function writeLetters(letters: Letter[]): { line: string; places: number[] } {
  const has = (letter: Letter | undefined, name: Mark) => letter?.marks.includes(name) === true;
  // A sign that doesn't touch a word is none, for other programs.
  const isSpace = ({ letter }: Letter) => /\s/.test(letter);
  const endOf = (index: number, name: Mark) => {
    const end = letters.findIndex((one, at) => at > index && !has(one, name));
    return end < 0 ? letters.length : end;
  };
  const isAmidWord = (index: number) =>
    [index - 1, index].every((place) => LETTER.test(letters[place]?.letter ?? ''));
  /** Underscores that both stand amid words only join those: "file_a and file_b". So each word between them has its own. */
  const onlyJoins = (index: number, name: Mark) =>
    name === 'italic' &&
    isAmidWord(letters.findLastIndex((one, at) => at < index && !has(one, name)) + 1) &&
    isAmidWord(endOf(index, name));
  const isWithin = (index: number, name: Mark) => {
    const before = letters.findLastIndex((one, at) => at < index && !isSpace(one));
    const behind = letters.findIndex((one, at) => at > index && !isSpace(one));
    const isAround =
      before >= 0 && behind >= 0 && letters.slice(before, behind + 1).every((one) => has(one, name));
    return isAround && !onlyJoins(index, name);
  };
  const marksAt = (index: number) => {
    const letter = letters[index];
    return letter ? letter.marks.filter((name) => !isSpace(letter) || isWithin(index, name)) : [];
  };
  const signs = (some: Mark[]) => some.map((name) => MARKS[name].sign).join('');
  let line = '';
  const places: number[] = [];
  const open: Mark[] = [];
  for (let index = 0; index <= letters.length; index++) {
    const letter = letters[index];
    const wanted = marksAt(index);
    const ended = open.findIndex((name) => !wanted.includes(name));
    // What was opened within it ends first, and begins anew with the next word.
    if (ended >= 0) line += signs(open.splice(ended).reverse());
    const begun = (letter && isSpace(letter) ? [] : wanted)
      .filter((name) => !open.includes(name))
      .sort((one, other) => endOf(index, other) - endOf(index, one));
    line += signs(begun);
    open.push(...begun);
    places.push(line.length);
    line += letter?.letter ?? '';
  }
  return { line, places };
}

/**
 * Cuts a line in two, so that the words on both sides keep their marks. The second part begins with so many signs. Where none
 * reaches across, both are as they were typed.
 */
export function cutLine(line: string, position: number): { before: string; after: string; signs: number } {
  const isAcross = (name: Mark) =>
    spansIn(line, name).some(({ start, end }) => {
      const { length } = MARKS[name].sign;
      return start - length < position && position < end + length;
    });
  const parts = [line.slice(0, position), line.slice(position)];
  if (names.some(isAcross)) {
    const letters = readLetters(line);
    parts[0] = writeLetters(letters.filter(({ at }) => at < position)).line;
    parts[1] = writeLetters(letters.filter(({ at }) => at >= position)).line;
  }
  const [before = '', after = ''] = parts;
  return { before, after, signs: readLetters(after)[0]?.at ?? 0 };
}

/**
 * A text without what stands between two places. Words with the same marks that come together have them in common, and a heading has none.
 * Something else may come between.
 */
export function joinAround(text: string, [from, to]: [number, number], between = ''): Written {
  const [first, last] = [from, to].map((at) => lineAt({ text, caret: caretAt(at) })) as [Line, Line];
  const before = first.line.slice(0, first.offset);
  const rest = between + last.line.slice(last.offset);
  const isBare = first.start < last.start && !takesMarks(before);
  const letters = readLetters(before);
  const joined =
    /[*_]$/.test(before) && /^[*_]/.test(rest)
      ? writeLetters([...letters, ...readLetters(rest)])
      : { line: before + (isBare ? withoutMarks(rest).line : rest), places: [] };
  return {
    text: replaced(text, [first.start, last.start + last.line.length], joined.line).text,
    caret: caretAt(first.start + (joined.places[letters.length] ?? before.length)),
  };
}

type Line = ReturnType<typeof lineAt>;

/** The letters of a line as it shows them: a heading has no marks, and their signs are letters there. */
const lettersIn = (line: string): Letter[] =>
  takesMarks(line) ? readLetters(line) : line.split('').map((letter, at) => ({ letter, at, marks: [] }));

/**
 * Puts words between two places, with what parts them from others, and selects them. All letters keep their marks, and what comes among
 * marked ones has these as well.
 */
export function putAmong(
  text: string,
  [from, to]: [number, number],
  words: string,
  [before, after] = ['', ''],
): Written {
  const [first, last] = [from, to].map((at) => lineAt({ text, caret: caretAt(at) })) as [Line, Line];
  const above = lettersIn(first.line).filter(({ at }) => at < first.offset);
  const below = lettersIn(last.line).filter(({ at }) => at >= last.offset);
  const put = before + words + after;
  const isAround = (name: Mark) =>
    spansIn(first.line, name).some(({ start, end }) => start <= first.offset && to <= first.start + end);
  const around = put.includes('\n') || !takesMarks(first.line) ? [] : names.filter(isAround);
  const lines = put
    .split('\n')
    .map((line) =>
      lettersIn(line).map((letter) => ({ ...letter, marks: [...new Set([...letter.marks, ...around])] })),
    );
  lines[0] = [...above, ...(lines[0] ?? [])];
  lines.push([...(lines.pop() ?? []), ...below]);
  const others = new Set([...above, ...below]);
  const made = lines.map((letters) => writeLetters(joinedLetters(letters, others)));
  /** Where the letter stands that has so many before it or, for an end, where the last of these does. */
  const placeOf = (letters: number, isEnd: boolean) => {
    let [left, start] = [letters, first.start];
    for (const { line, places } of made) {
      if (left < places.length)
        return start + (isEnd && left > 0 ? (places[left - 1] ?? 0) + 1 : (places[left] ?? 0));
      [left, start] = [left - places.length, start + line.length + 1];
    }
    return start;
  };
  const begin = above.length + before.length;
  const length = words.split('\n').reduce((sum, line) => sum + lettersIn(line).length + 1, -1);
  return {
    text: replaced(
      text,
      [first.start, last.start + last.line.length],
      made.map(({ line }) => line).join('\n'),
    ).text,
    caret: { anchor: placeOf(begin, false), focus: placeOf(begin + length, true) },
  };
}

/** Letters that have come beside others in a line: a space between words with the same marks has these, and a heading has none. */
function joinedLetters(letters: Letter[], others: Set<Letter>): Letter[] {
  if (!takesMarks(letters.map(({ letter }) => letter).join('')))
    return letters.map((letter) => ({ ...letter, marks: [] }));
  return letters.map((letter, index) => {
    if (others.has(letter) || letter.letter.trim()) return letter;
    const before = letters.findLast((one, at) => at < index && one.letter.trim());
    const behind = letters.find((one, at) => at > index && one.letter.trim());
    if (!before || !behind || !(others.has(before) || others.has(behind))) return letter;
    return { ...letter, marks: before.marks.filter((mark) => behind.marks.includes(mark)) };
  });
}

/** The same words without any marks, and how many of their letters stand before a place. */
export function withoutMarks(line: string, position = line.length): { line: string; position: number } {
  const letters = readLetters(line);
  return {
    line: letters.map(({ letter }) => letter).join(''),
    position: letters.filter(({ at }) => at < position).length,
  };
}

/**
 * A selection that begins or ends among marked words, with signs of their own for those within it and for the others: one sign alone
 * marks nothing.
 */
export function partedMarks(written: Written): Written {
  const [from, to] = endsOf(written.caret);
  const { text } = written;
  return from < to && [from, to].some((at) => isTorn(text, at, [from, to])) ? cutMarks(written) : written;
}

function cutMarks({ text, caret }: Written): Written {
  const [from, to] = endsOf(caret);
  const [within, behind] = cutText(text, to);
  // The text may end before a sign that the selection began behind.
  const [before, selected] = cutText(within, Math.min(from, within.length));
  const [start, end] = [before.length, before.length + selected.length];
  const isBackward = caret.focus < caret.anchor;
  return {
    text: before + selected + behind,
    caret: isBackward ? { anchor: end, focus: start } : { anchor: start, focus: end },
  };
}

function cutText(text: string, at: number): [before: string, behind: string] {
  const { line, start, offset } = lineAt({ text, caret: caretAt(at) });
  const { before, after } = cutLine(line, offset);
  return [text.slice(0, start) + before, after + text.slice(start + line.length)];
}

/** Whether a selection holds only one of the signs around some words of the line at a place. */
function isTorn(text: string, at: number, [from, to]: [number, number]): boolean {
  const { line, start } = lineAt({ text, caret: caretAt(at) });
  return names.some((name) => {
    const { length } = MARKS[name].sign;
    const holds = (sign: number) => from < start + sign + length && to > start + sign;
    return spansIn(line, name).some((span) => holds(span.start - length) !== holds(span.end));
  });
}

/** What is selected, with the signs that would be left around nothing without it. */
export function withItsMarks(selected: Written): Written {
  const written = partedMarks(selected);
  const { text, caret } = written;
  let [from, to] = endsOf(caret);
  const { line, start } = lineAt({ text, caret: caretAt(from) });
  const spans = names.flatMap((name) => spansIn(line, name).map((span) => ({ ...span, name })));
  const around = () => spans.find((span) => start + span.start === from && start + span.end === to);
  for (let span = around(); span; span = around()) {
    const { length } = MARKS[span.name].sign;
    [from, to] = [from - length, to + length];
  }
  return from === endsOf(caret)[0] ? written : { text, caret: { anchor: from, focus: to } };
}

export const isWithin = (line: string, offset: number, name: Mark) =>
  spansIn(line, name).some(({ start, end }) => start <= offset && offset <= end);

/** A text in which marked words end before the caret, and begin anew behind it: lines come there, and no mark reaches into the next. */
export function endMarks(written: Written): Written {
  const { text, caret } = written;
  const isAmid = endsOf(caret).some((at) => {
    const { line, offset } = lineAt({ text, caret: caretAt(at) });
    return names.some((name) => isWithin(line, offset, name));
  });
  return isAmid ? { ...written, ...cutMarks(written) } : written;
}

/**
 * Types words with a space among marked ones whose signs would only join words with it, and gives each side its own: "s_e|e_n" comes to
 * "s_e_ _|e_n". Undefined where all signs stay as they are.
 */
export function partSigns({ text, caret }: Written, words: string): Written | undefined {
  const { line, start, offset } = lineAt({ text, caret });
  if (!line.includes('_') || !/^[^*_\n]*[^\S\n][^*_\n]*$/.test(words)) return undefined;
  const letters = readLetters(line);
  const typed = line.slice(0, offset) + words + line.slice(offset);
  if (readLetters(typed).length <= letters.length + words.length) return undefined;
  const marks = names.filter((name) => isWithin(line, offset, name));
  const index = letters.filter(({ at }) => at < offset).length;
  const put = words.split('').map((letter) => ({ letter, at: offset, marks }));
  const made = writeLetters(letters.toSpliced(index, 0, ...put));
  return {
    text: replaced(text, [start, start + line.length], made.line).text,
    caret: caretAt(start + (made.places[index + words.length] ?? 0)),
  };
}

/** Words for a place among marked ones: they need no other signs, and no space may part them from those that are there. */
export function amongMarks({ text, caret }: Written, words: string): string {
  const [from, to] = endsOf(caret);
  const { line, start } = lineAt({ text, caret: caretAt(from) });
  const around = names.flatMap((name) =>
    spansIn(line, name)
      .filter((span) => start + span.start <= from && to <= start + span.end)
      .map((span) => ({ ...span, name })),
  );
  if (around.length === 0) return words;
  const others = names.filter((name) => around.every((one) => one.name !== name));
  const letters = readLetters(words).map((letter) => ({
    ...letter,
    marks: letter.marks.filter((mark) => others.includes(mark)),
  }));
  const own = writeLetters(letters).line;
  const begun = around.some((one) => start + one.start === from) ? own.trimStart() : own;
  return around.some((one) => start + one.end === to) ? begun.trimEnd() : begun;
}

/** Whether a place of a line is between the two asterisks of a sign. */
export const isAmidSign = (line: string, offset: number) =>
  line[offset] === '*' && (/\**$/.exec(line.slice(0, offset))?.[0].length ?? 0) % 2 === 1;

/**
 * Where a step of the caret ends: it takes a sign as a whole, and that of a line with the end of the one above. Nobody who goes on to
 * write means to do so before it.
 */
export function pastSign(text: string, from: number, to: number): number {
  const { line, start, offset } = lineAt({ text, caret: caretAt(to) });
  const sign = signOf(line).length;
  if (offset < sign) return to > from || start === 0 ? start + sign : start - 1;
  return isAmidSign(line, offset) ? to + Math.sign(to - from) : to;
}

/** Where words land that are dropped at a place: beside a sign that it is amid, and never before that of a line, or its tabs. */
export function besideSign(text: string, at: number): number {
  const { line, start, offset } = lineAt({ text, caret: caretAt(at) });
  const sign = beforeWords(line).length;
  if (offset < sign) return start + sign;
  if (!isAmidSign(line, offset)) return at;
  return spansIn(line, 'bold').some(({ end }) => end + 1 === offset) ? at + 1 : at - 1;
}

/** A selection that begins or ends amid a sign, as the mouse makes them, with its ends beside that. */
export function besideSigns(written: Written): Written {
  const { text, caret } = written;
  const beside = (at: number) => (at === 0 || text[at - 1] === '\n' ? at : besideSign(text, at));
  const selected = { anchor: beside(caret.anchor), focus: beside(caret.focus) };
  return caret.anchor === caret.focus ? written : { ...written, caret: selected };
}

/** Whether there are only signs between two places, and spaces. */
export function areSigns(text: string, [from, to]: [number, number]): boolean {
  const { start } = lineAt({ text, caret: caretAt(from) });
  const passed = text.slice(start, `${text}\n`.indexOf('\n', to)).split('\n');
  let at = start;
  const letters = passed.flatMap((line) => {
    const [lineStart, sign] = [at, signOf(line).length];
    at += line.length + 1;
    return readLetters(line)
      .filter((one) => one.at >= sign && one.letter.trim())
      .map((one) => lineStart + one.at);
  });
  return text.slice(from, to).trim() !== '' && !letters.some((place) => place >= from && place < to);
}

/**
 * The caret from which a key erases beside marked words: their signs are no letters, and two around nothing go together.
 */
export function besideMarks(written: Written, isBackward: boolean): Written {
  const { text, caret, gap, whole } = written;
  const { line, start, offset } = lineAt(written);
  const isTaken =
    (isBackward && whole) ||
    caret.marks ||
    erasesGap(gap, isBackward, text[isBackward ? caret.focus - 1 : caret.focus]);
  if (caret.anchor !== caret.focus || isTaken || !takesMarks(line)) return written;
  const signs = withSignsOnly(line);
  const [before, behind] = [signs.slice(0, offset), signs.slice(offset)];
  const around = names
    .map((name) => MARKS[name].sign)
    .find((sign) => before.endsWith(sign) && behind.startsWith(sign) && before.split(sign).length % 2 === 0);
  if (around)
    return {
      text,
      caret: { anchor: caret.focus - around.length, focus: caret.focus + around.length },
    };
  const places = readLetters(line).map(({ at }) => at);
  const place = isBackward
    ? (places.findLast((at) => at < offset) ?? -1) + 1
    : (places.find((at) => at >= offset) ?? line.length);
  return place === offset ? written : { text, caret: caretAt(start + place) };
}

/** Headings look the same throughout, and the preview reads no marks there. */
export const takesMarks = (line: string) => !signOf(line).startsWith('#') && !isRule(line);

/** Switches a mark of the selected words. */
export function markWords(written: Written, name: Mark): Written {
  const { text, caret } = written;
  const [from, to] = endsOf(caret);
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
    const [begin, end] = [first, last].map((place) => letters.filter(({ at }) => at < place).length) as [
      number,
      number,
    ];
    return { line, letters, selected: letters.slice(begin, end) };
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
