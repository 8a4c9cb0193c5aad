import { caretAt, endsOf } from '../../../lib/writing/caret';
import { goesOnWithSigns } from '../../../lib/writing/outline-signs';
import { isBelowLine } from '../../../lib/writing/spaces';
import { lineAt, replaced, type Written } from '../../../lib/writing/written';
import {
  beforeSign,
  inBegunLine,
  indentInPoint,
  linesIn,
  linesMeant,
  pointAround,
  recounted,
  typed,
  withLines,
} from './lines';
import { cutLine, endMarks, withoutMarks } from './marks';
import { keepingMarks, toggleMark } from './next-letter';
import { isCountedOn } from './numbers';
import {
  depthOf,
  FOREIGN_BULLET,
  furtherIn,
  indentOf,
  isItem,
  isOtherItem,
  numberOf,
  outdented,
  signOf,
  widthBefore,
  withoutBegunItem,
} from './signs';

// What keys and buttons make of a note's headings, quotations, lists and marked words. Its signs are those that the preview reads.

/** Backspace behind a line's sign takes that away, or an item out of the point around it. Undefined anywhere else. */
export const eraseSign = keepingMarks((written: Written): Written | undefined => {
  if (written.whole) return written.whole;
  const { line, index, start, offset } = lineAt(written);
  const sign = signOf(line);
  if (written.gap === 'line behind' && start > 0)
    return { text: written.text, caret: caretAt(start - 1), gap: 'end behind' };
  if (written.caret.anchor !== written.caret.focus || !sign || offset !== sign.length) return undefined;
  const lines = written.text.split('\n');
  const point = isItem(line) ? pointAround(lines, index) : undefined;
  const words = indentInPoint(written) + line.slice(sign.length);
  const made = lines.with(index, point ? indentOf(point) + line.trimStart() : words);
  return recounted(written, withLines(written, point ? ofTheirLevel(made, index, index) : made));
});

/**
 * What a space makes of the signs before it: an asterisk begins a list as well, and a number one whose others go on from it. Whoever
 * types a sign where an item or a quotation has got one by itself means that one, or wants the other sort, or another number. "# of chairs" is no heading, and
 * a firm space tells so. Undefined anywhere else.
 */
export const beginList = keepingMarks((written: Written): Written | undefined => {
  const { line, start, offset } = lineAt(written);
  if (line.slice(0, offset) === '# of ') return replaced(written.text, [start, start + offset], '#\u00a0of ');
  const made = withInitials(written) ?? withOwnBlanks(written);
  if (made) return made;
  if (!/^[\s#>•*_\d.)-]+([a-z]{1,5}[.)] )?$/i.test(line.slice(0, offset))) return undefined;
  // Marks around a sign that has just been typed are for the words behind it.
  const { before, after } = cutLine(line, offset);
  const sign = withoutMarks(before).line;
  if (sign === before) return readSign(written);
  const { text } = replaced(written.text, [start, start + line.length], sign + after);
  const bare = { text, caret: caretAt(start + sign.length) };
  return readSign(bare) ?? (signOf(sign) === sign ? bare : undefined);
});

/** The text in which a letter that has just become the sign of a line is somebody's initial: another has been typed behind it. */
function withInitials(written: Written): Written | undefined {
  const next = /^[ \t]*\p{Lu}\. (\p{Lu}\. )$/u.exec(lineAt(written).line)?.[1];
  return written.initial && next ? typed(written.initial, next) : undefined;
}

/** The text without the blanks with which Enter has begun a line within a point, where somebody has typed theirs before a sign. */
function withOwnBlanks(written: Written): Written | undefined {
  const { line, index, start, offset } = lineAt(written);
  const blanks = /^( {3,})\S+ $/.exec(line.slice(0, offset))?.[1];
  if (!blanks || !(isItem(line) || isOtherItem(line))) return undefined;
  const lines = written.text.split('\n');
  const begun = pointAround(lines, index - 1) ? indentOf(lines[index - 1] ?? '') : '';
  if (!begun || !blanks.startsWith(`${begun}  `)) return undefined;
  const { text } = replaced(written.text, [start, start + begun.length], '');
  return { text, caret: caretAt(written.caret.focus - begun.length) };
}

function readSign({ text, caret }: Written): Written | undefined {
  const { line, start, offset } = lineAt({ text, caret });
  if (caret.anchor !== caret.focus) return undefined;
  if (/^[ \t]*\* $/.test(line.slice(0, offset))) return replaced(text, [caret.focus - 2, caret.focus], '• ');
  if (line.slice(0, offset) === '> > ') return replaced(text, [caret.focus - 2, caret.focus], '');
  if (!isItem(line)) return undefined;
  const sign = signOf(line);
  if (sign.length === offset) {
    const next = offset === line.length ? asNextNumber({ text, caret }, sign.trimStart()) : undefined;
    if (next && next !== sign) return replaced(text, [start, start + offset], next);
    const before = replaced(text, [start, start + offset], '');
    const made = numberOf(line) ? recounted(before, { text, caret }) : undefined;
    return made?.text === text ? undefined : made;
  }
  const typed = line.slice(sign.length, offset);
  // Whoever sets signs in by blanks counts all from the margin.
  const blanks = / ( {2,})$/.exec(sign)?.[1] ?? (line.startsWith(' ') ? '' : undefined);
  if (blanks !== undefined && isItem(blanks + typed))
    return recounted(
      { text, caret },
      replaced(text, [start, start + offset], blanks + typed.replace('*', '•')),
    );
  const number = numberOf(line);
  const isAgain = number ? typed === `${number}. ` || typed === `${number}) ` : /^[-*•] $/.test(typed);
  if (isAgain) return replaced(text, [start + sign.length, start + offset], '');
  if (offset === line.length && isOwnSign({ text, caret }, typed))
    return {
      ...replaced(text, [start, start + offset], (blanks ?? indentOf(line)) + typed),
      initial: { text, caret },
    };
  const isNumber = offset === line.length && /^\d{1,3}[.)] $/.test(typed);
  const next = isNumber ? asNextNumber({ text, caret }, typed) : undefined;
  // Who notes down verse by verse means their own numbers.
  const isOwnNumber = isNumber && number !== undefined && !next;
  const isOther = next || isOwnNumber || (number ? /^[-*•] $/ : /^1[.)] $/).test(typed);
  if (!isOther) return undefined;
  const own = next ?? indentOf(line) + typed.replace('*', '•');
  const made = replaced(text, [start, start + offset], own);
  return isOwnNumber ? made : recounted({ text, caret }, made);
}

/**
 * Whether a letter typed behind an item's sign is the sign of a point that the writer counts: the first below a number, or the next. No capital
 * Roman number begins below others.
 */
function isOwnSign(written: Written, typed: string): boolean {
  const { line, index } = lineAt(written);
  const isFirst = numberOf(line) !== undefined && /^[aAi][.)] $/.test(typed);
  return isFirst || goesOnWithSigns(typed, written.text.split('\n').slice(0, index));
}

/** A number typed behind an item's sign, as far in as those above that it goes on with. What stands between explains the last one. */
function asNextNumber(written: Written, typed: string): string | undefined {
  const { line, index } = lineAt(written);
  const lines = written.text.split('\n');
  const levels = Array.from({ length: depthOf(line) + 1 }, (_, level) =>
    furtherIn(indentOf(line) + typed, -level),
  );
  return levels.find((sign) => isCountedOn(lines.with(index, sign), index));
}

/**
 * Tab moves items of a list a level in, or out again, with all below them, whatever levels they are on. Behind a typed sign it is that one's
 * space, and in any other line a letter.
 * Either taken back leaves all as it was, also where several lines have stayed.
 */
export const tab = keepingMarks((written: Written, isOutwards: boolean): Written => {
  const begun = isOutwards ? undefined : behindSign(written);
  if (begun) return begun;
  const { text, moved } = written;
  if (moved?.to === text && moved.isOutwards !== isOutwards) return moved.from;
  const made = moveLines(inBegunLine(written), isOutwards);
  const { first, last } = linesMeant(written);
  const isMoved = made.text !== text || (first < last && !isOutwards);
  return isMoved ? { ...made, moved: { isOutwards, from: written, to: made.text } } : made;
});

/** A tab behind a sign that has just been typed, as on a typewriter: here a space stands there. Undefined anywhere else. */
function behindSign(written: Written): Written | undefined {
  const { line, offset } = lineAt(written);
  if (written.caret.anchor !== written.caret.focus || !/\S$/.test(line.slice(0, offset))) return undefined;
  const spaced = typed(written, ' ');
  return beginList(spaced) ?? (signOf(lineAt(spaced).line).length === offset + 1 ? spaced : undefined);
}

function moveLines(written: Written, isOutwards: boolean): Written {
  const { lines, first, last } = linesMeant(written);
  const moved = withItemsMoved(lines, [first, last], isOutwards);
  if (moved !== lines) return recounted(written, withLines(written, moved));
  if (isItem(lines[first])) return written;
  if (written.caret.anchor === written.caret.focus)
    return isOutwards ? takeTabBack(written) : typed(written, '\t');
  const [from, to] = endsOf(written.caret);
  const start = lines.slice(0, first).join('\n').length + Number(first > 0);
  const areWhole = first < last || (from === start && to >= start + (lines[first] ?? '').length);
  const isMeant = (one: string, index: number) =>
    areWhole && index >= first && index <= last && one.trim() !== '' && signOf(one) === '';
  const indented = (one: string) => (isOutwards ? one.replace(/^\t/, '') : `\t${one}`);
  return withLines(
    written,
    lines.map((one, index) => (isMeant(one, index) ? indented(one) : one)),
  );
}

/** Items side by side go in together, or stay where there is none above them. Each goes out that can. */
function withItemsMoved(before: string[], [first, last]: [number, number], isOutwards: boolean): string[] {
  let lines = before;
  for (let from = first; from <= last; from++) {
    const [line, above] = [lines[from], itemAbove(lines, from)];
    const depth = depthOf(line);
    if (!isItem(line) || (isOutwards && depth === 0)) continue;
    const isBeside = (next?: string) => !isItem(next) || depthOf(next) >= depth;
    let to = from;
    while (to < last && isBeside(lines[to + 1])) to++;
    while (isItem(lines[to + 1]) && depthOf(lines[to + 1]) > depth) to++;
    const moved = lines.map((one, index) => {
      if (index < from || index > to || !isItem(one)) return one;
      return isOutwards ? outdented(one) : `\t${one}`;
    });
    if (isOutwards || (isItem(above) && depthOf(above) >= depth)) lines = ofTheirLevel(moved, from, to);
    from = to;
  }
  return lines;
}

/** The item above another in its outline, which goes on behind lines that explain a point. */
function itemAbove(lines: string[], index: number): string | undefined {
  const above = lines.findLastIndex((line, at) => at < index && isItem(line));
  const isExplaining = (line: string) =>
    line.trim() !== '' && widthBefore(line) > widthBefore(lines[above] ?? '');
  const areBeside = lines.slice(above + 1, index).every(isExplaining);
  const isOne = areBeside || depthOf(lines[index]) > 0 || isCountedOn(lines, index);
  return isOne ? lines[above] : undefined;
}

/** Items that have come to another level, with the sort of sign that those above them have there, and its next numbers. */
function ofTheirLevel(lines: string[], first: number, last: number): string[] {
  const depth = depthOf(lines[first]);
  const above = lines.findLastIndex((line, at) => at < first && isItem(line) && depthOf(line) <= depth);
  if (above < 0 || depthOf(lines[above]) < depth) return lines;
  const [own, other] = [first, above].map((index) => signOf(lines[index] ?? '').trim()) as [string, string];
  const sortOf = (sign: string) => sign.replace(/\d+/, '1');
  let number = Number(numberOf(lines[above]));
  return lines.map((line, index) => {
    const sign = signOf(line).trim();
    const isOwn = index >= first && index <= last && depthOf(line) === depth && sortOf(sign) === sortOf(own);
    if (!isOwn) return line;
    const next = other.replace(/\d+/, () => String(++number));
    return line.replace(sign, next);
  });
}

/** Takes away the tab before the caret, or else the one that its line begins with. */
function takeTabBack(written: Written): Written {
  const { text, caret } = written;
  const at = [caret.focus - 1, lineAt(written).start].find((place) => text[place] === '\t');
  if (at === undefined) return written;
  return { ...replaced(text, [at, at + 1], ''), caret: caretAt(Math.max(at, caret.focus - 1)) };
}

/**
 * Gives the touched lines a sign in the place of their own, or takes it from them where all have it. Items stay as far in, also without
 * theirs, and a quotation among them stays one.
 */
function toggleSign(before: Written, sign: string): Written {
  const written = inBegunLine(before);
  const { lines, first, last } = linesMeant(written);
  const touched = lines.slice(first, last + 1);
  const areBlank = touched.every((line) => !line.trim());
  const areQuoted = touched.every((line) => !line.trim() || line.startsWith('>'));
  const isLeft = (line: string) => isItem(sign) && !areQuoted && line.startsWith('>');
  const isMeant = (line: string) => areBlank || (line.trim() !== '' && !isLeft(line));
  const kindOf = (one: string) => one.trim().replace('-', '•');
  // Nobody sees a sign yet on a line that is begun by this.
  const areOn =
    !isBelowLine(before.gap) &&
    touched.filter(isMeant).every((line) => kindOf(signOf(line)) === kindOf(sign));
  const isHeading = sign.startsWith('#');
  // Only below another item one can be further in.
  const margin = isItem(lines[first - 1]) ? '' : indentOf(touched.find(isMeant) ?? '');
  const changed = lines.map((line, index) => {
    if (index < first || index > last || !isMeant(line)) return line;
    const indent = isItem(sign) ? indentOf(line) : '';
    const words = line.slice((signOf(line) || indent).length).replace(FOREIGN_BULLET, '');
    return indent.replace(margin, '') + (areOn ? '' : sign) + (isHeading ? withoutMarks(words).line : words);
  });
  return recounted(written, withLines(written, changed, isHeading ? wordsBehind : undefined));
}

function wordsBehind(line: string, offset: number): number {
  const { line: words, position } = withoutMarks(line, offset);
  return words.length - position;
}

/** The bullet that the list above has. */
function bulletFor(written: Written): string {
  const { lines, first } = linesIn(written);
  return signOf(lines[first - 1] ?? '').trim() === '-' ? '- ' : '• ';
}

const RULE = `${'─'.repeat(32)}\n\n`;

/** Puts a rule below an empty line. One that is there, or an item that was only begun, gives way to that. No sign is torn from its line. */
function putRule(written: Written): Written {
  const { text, caret } = endMarks(inBegunLine(written));
  const [from, to] = endsOf(caret).map((at) => beforeSign(text, at)) as [number, number];
  const above = withoutBegunItem(text.slice(0, from));
  return replaced(text, [above.length, to], (above && '\n\n') + RULE);
}

export type Format = 'bold' | 'italic' | 'h1' | 'h2' | 'quote' | 'bullet' | 'hr';

/** What the formatting buttons do. */
export const FORMATS: Record<Format, (written: Written) => Written> = {
  bold: (written) => toggleMark(inBegunLine(written), 'bold'),
  italic: (written) => toggleMark(inBegunLine(written), 'italic'),
  h1: keepingMarks((written) => toggleSign(written, '# ')),
  h2: keepingMarks((written) => toggleSign(written, '## ')),
  quote: keepingMarks((written) => toggleSign(written, '> ')),
  bullet: keepingMarks((written) => toggleSign(written, bulletFor(inBegunLine(written)))),
  hr: keepingMarks(putRule),
};
