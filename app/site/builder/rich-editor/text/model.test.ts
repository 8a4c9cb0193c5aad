import { expect, test } from 'vitest';
import { sameJson } from '../../../lib/store/json';
import { caretAt } from '../../../lib/writing/caret';
import { areSentences, wordAround } from '../../../lib/writing/spaces';
import type { Parted } from '../../core/rich-text/citing';
import {
  type Around,
  blocksOf,
  hasWords,
  isExplaining,
  isItem,
  isList,
  isPlain,
  isRule,
  itemOf,
  type Line,
  lengthOf,
  lengthOfAll,
  letterAt,
  linesOf,
  placeAt,
  wordsBeside,
  wordsOf,
} from '../../core/rich-text/lines';
import { isVerse, ownNumber, type RichNode } from '../../core/rich-text/tree';
import { blocksToShow } from '../draw';
import {
  betweenVerses,
  copyToMove,
  drop,
  endsToMove,
  erase,
  eraseWords,
  insert,
  landingOf,
  type,
} from './edits';
import { movePoints, takeMoveBack } from './edits/levels';
import { marksOf } from './marks';
import { isPoint, pieceOf } from './piece';
import { COMMANDS, draw, read } from './sketch';
import { endsOf, goesOnInVerse, isAtVerseEnd, isBehindVerse, touched, type Writing } from './writing';

/** Longer: `SERIES=1000 FIRST=41 ./test rich-editor/text/model`. */
const SERIES = Number(process.env.SERIES ?? 40);
const FIRST = Number(process.env.FIRST ?? 1);
const STEPS = 500;

const PASTED = [
  'p(x)',
  'p([bold:x]) p(y)',
  'h2(x)',
  'ul(li(p(x)ul(li(p(y))))li(p(z)))',
  'ol(li(p(x)p(y)))',
  'ol(li(p(x))) p(y)',
  'quote(p(x)) p(y)',
  'verse(x)',
  'code(x/y)',
  'p(x) hr()',
  'p(Ab.) p(Cd.)',
];

/** A letter, or a break in a line, with its marks. The ends of lines aren't among them. */
type Letters = string[];

function lettersOf(lines: Line[]): Letters {
  const looksOf = ({ marks = [] }: RichNode) => marks.map(({ type, attrs }) => attrs?.color ?? type).sort();
  return lines.flatMap(({ kind, runs }) =>
    runs.flatMap((run) =>
      [...(run.text ?? '\n')].map((letter) =>
        [letter, ...(kind.type === 'codeBlock' || letter === '\n' ? ['bare'] : looksOf(run))].join(' '),
      ),
    ),
  );
}

/** How many letters stand above each rule. Spaces may come and go. */
const wordsAboveRules = ({ lines }: Writing) =>
  lines.flatMap((line, index) =>
    isRule(line) ? lettersOf(lines.slice(0, index)).filter((letter) => letter[0] !== ' ').length : [],
  );

/** How many letters stand before a position. */
const lettersBefore = ({ lines }: Writing, position: number) => position - placeAt(lines, position).index;

/** The text in which the halves of a verse have joined again, where a key erases the last letter of a line that one has begun between them. */
function wholeVerse(name: string, { lines, caret, begun, parted }: Writing): Parted['from'] | undefined {
  const { index, offset } = placeAt(lines, caret.focus);
  const isLast = caret.anchor === caret.focus && lengthOf(lines[index] as Line) === 1;
  // In a point Shift+Tab leads outwards.
  const isTab = wordsOf(lines[index]?.runs ?? []) === '\t' && !isPoint(lines, index);
  const isErased = isLast && (name === ['Delete', 'Backspace'][offset] || (name === 'Shift+Tab' && isTab));
  const rest = blocksOf(lines.toSpliced(index, 1));
  const isBack = isErased && [begun?.lines, parted?.to].every((text) => sameJson(rest, blocksOf(text ?? [])));
  return isBack ? parted?.from : undefined;
}

/** What each step does to the letters. All else must leave them as they are, with their marks. */
function expected(name: string, before: Writing): { letters: Letters; caret: number } {
  // One's own words come in the place of a break between two lines of a verse.
  const parted = /^(.|H2|Bullets|Numbers)$/.test(name) && betweenVerses(before);
  if (parted) return expected(name, parted);
  if (name === 'Verse' && before.caret.anchor !== before.caret.focus) {
    const rest = erase(before, ...endsOf(before));
    return expected(name, { ...rest, caret: caretAt(endsOf(rest)[0]) });
  }
  const letters = lettersOf(before.lines);
  const [from, to] = endsOf(before).map((position) => lettersBefore(before, position)) as [number, number];
  const replaced = (made: Letters, start = from, end = to) => ({
    letters: letters.toSpliced(start, end - start, ...made),
    caret: start + made.length,
  });
  const isCaret = before.caret.anchor === before.caret.focus;
  // What comes in the place of a verse's end comes behind what is left of it.
  const selected = endsOf(before);
  const isInLine = !isCaret && new Set(selected.map((at) => placeAt(before.lines, at).index)).size === 1;
  const isEndReplaced = isInLine && isAtVerseEnd({ ...before, caret: caretAt(selected[1]) });
  if (isEndReplaced && placeAt(before.lines, selected[0]).offset > 0 && /^(.|<.*|Enter|Break)$/.test(name))
    return expected(name, eraseWords(before, ...selected));
  const { index, offset } = placeAt(before.lines, before.caret.focus);
  const isLineEnd = offset === lettersOf(before.lines.slice(index, index + 1)).length;
  const isMoved = before.lines[index]?.around.some(isList) && !isExplaining(before.lines, index);
  const own = before.lines[index] as Line;
  // Behind a verse that is a point, the next one is begun.
  const isNext = isCaret && isMoved && isVerse(own.kind) && offset > 0 && isLineEnd;
  if (isNext && /^(H2|Bullets|Numbers|Verse)$/.test(name)) return expected(name, run('Enter', before));
  const whole = wholeVerse(name, before);
  if (whole) return { letters: lettersOf(whole.lines), caret: lettersBefore(whole, whole.caret.focus) };
  // Right behind points that have been pasted, Tab means those.
  if (name.endsWith('Tab') && before.pasted?.focus === before.caret.focus)
    return { ...expected(name, { ...before, caret: before.pasted, pasted: undefined }), caret: from };
  const isTakenBack = name.endsWith('Tab') && takeMoveBack(before, name !== 'Tab');
  const isVerseMoved = name.endsWith('Tab') && isCaret && isVerse(own.kind) && offset === 0;
  if (isTakenBack || isVerseMoved) return { letters, caret: lettersBefore(before, before.caret.focus) };
  if (name === 'Tab' && isCaret && !isMoved) return expected('\t', before);
  if (name === 'Shift+Tab' && isCaret && !isMoved) {
    const inLine = lettersOf(before.lines.slice(index, index + 1));
    const at = [offset - 1, 0].find((place) => inLine[place]?.startsWith('\t'));
    const isLeading = at === offset - 1 && isBehindVerse(before);
    if (at === undefined || isLeading) return { letters, caret: from };
    return { letters: letters.toSpliced(from - offset + at, 1), caret: offset > 0 ? from - 1 : from };
  }
  if (name.endsWith('Tab') && !isCaret) {
    const [first, last] = touched(before);
    const isOut = name !== 'Tab';
    const areMoved = movePoints(before.lines, first, last, isOut) !== undefined;
    const [start, end] = endsOf(before).map((position) => placeAt(before.lines, position)) as [Place, Place];
    // Words within a line stay where they are.
    const isWhole =
      start.offset === 0 && (end.index > first || end.offset === lengthOf(before.lines[first] as Line));
    const isMeant = (first < last || isWhole) && !areMoved && !before.lines[first]?.around.some(isList);
    let caret = lettersBefore(before, before.caret.focus);
    const made = before.lines.flatMap((line, at) => {
      const own = lettersOf([line]);
      const isOther =
        at < first || at > last || !hasWords(line) || isVerse(line.kind) || line.around.some(isList);
      if (!isMeant || isOther || (isOut && !own[0]?.startsWith('\t'))) return own;
      if (index > at || (index === at && offset > 0)) caret += isOut ? -1 : 1;
      return isOut ? own.slice(1) : [line.kind.type === 'codeBlock' ? '\t bare' : '\t', ...own];
    });
    return { letters: made, caret };
  }
  // What is typed beside a verse or a rule begins a line, and no space does.
  const isBeside =
    (isRule(own) && !before.isAboveRule) ||
    (isVerse(own.kind) && !goesOnInVerse(before, ' ') && (offset === 0 || isLineEnd));
  if (name === ' ' && isCaret && (isBeside || before.isVersesLine)) return { letters, caret: from };
  // Nor does one that takes the place of a verse's end with another verse right below.
  const [first, behind] = endsOf(before).map((position) => placeAt(before.lines, position)) as [Place, Place];
  const [above, below] = [before.lines[first.index], before.lines[behind.index]] as [Line, Line];
  const isEndCut = first.offset > 0 && isVerse(above.kind);
  const isVerseLeft = isVerse(below.kind) && behind.offset < lengthOf(below);
  if (name === ' ' && behind.index === first.index + 1 && isEndCut && isVerseLeft) return replaced([]);
  if (name.length === 1) {
    const names = marksOf(name, before).map(({ type, attrs }) => attrs?.color ?? type);
    return replaced([[name, ...names.sort()].join(' ')]);
  }
  // A verse isn't cut in two by what stands by itself.
  const last = placeAt(before.lines, endsOf(before)[1]);
  const line = before.lines[last.index] as Line;
  const rest = isVerse(line.kind) && last.offset > 0 ? lengthOf(line) - last.offset : 0;
  // What stands by itself leaves no space before the words that it cuts off.
  const space = letterAt(before.lines, endsOf(before)[1]) === ' ' ? 1 : 0;
  if (name.startsWith('<')) {
    const { lines } = read(name.slice(1, -1));
    const pasted = lettersOf(lines);
    if (isCaret && !name.startsWith('<p') && rest > 0) return replaced(pasted, to + rest, to + rest);
    const isCutOff = !pieceOf(lines).isOpen.end && placeAt(before.lines, endsOf(before)[0]).offset > 0;
    return replaced(pasted, from, isCutOff ? to + space : to);
  }
  const isInVerse = first.index === behind.index && isVerse(own.kind) && first.offset > 0 && rest > 0;
  if (name === 'Break' || (name === 'Enter' && isInVerse)) return replaced(['\n bare']);
  if (name === 'Enter') {
    // Verses stay with their point.
    const below = before.lines
      .slice(index + 1)
      .filter(({ around }) => around.includes(itemOf(own) as Around));
    const areVerses = below.every(({ kind, around }) => isVerse(kind) && around.length === own.around.length);
    if (isCaret && isLineEnd && hasWords(own) && isMoved && areVerses)
      return { letters, caret: from + lettersOf(below).length };
    return replaced([]);
  }
  // From behind a verse it only leads into that, and no further.
  if (name === 'Backspace')
    return replaced([], isCaret && offset > 0 && !isBehindVerse(before) ? from - 1 : from);
  if (name === 'Delete') return replaced([], from, isCaret && !isLineEnd ? to + 1 : to);
  if (name === 'Verse')
    return replaced([...'V — t'], to + rest, to + (rest || (last.offset > 0 ? space : 0)));
  const taken = letters.slice(from, to);
  if (name === 'Cut, paste') return replaced(taken);
  const caret = lettersBefore(before, before.caret.focus);
  const isBold = taken.some((letter) => !/bare|bold/.test(letter));
  const word = name === 'Bold' && isCaret && wordAround(wordsOf(before.lines[index]?.runs ?? []), offset);
  const [looksBefore, looksBehind] = [letters[from - 1], letters[from]].map((letter) => letter?.slice(1));
  if (word && !(before.marks ?? before.looks) && looksBefore === looksBehind) {
    const [anchor, focus] = word.map((at) => before.caret.focus - offset + at) as [number, number];
    return { letters: expected(name, { ...before, caret: { anchor, focus } }).letters, caret: from };
  }
  // A caret within a highlight means all of it.
  const inLine = lettersOf([own]);
  const isYellow = (at: number) => inLine[at]?.includes(' #ff0') ?? false;
  if (/Yellow|Clear/.test(name) && isCaret && isYellow(offset - 1) && isYellow(offset)) {
    let [start, end] = [offset, offset];
    while (isYellow(start - 1)) start--;
    while (isYellow(end)) end++;
    const [anchor, focus] = [start, end].map((at) => before.caret.focus - offset + at) as [number, number];
    return { letters: expected(name, { ...before, caret: { anchor, focus } }).letters, caret: from };
  }
  const looks = { Bold: isBold ? ['bold'] : [], Yellow: ['#ff0'], Clear: [] }[name];
  if (!looks || isCaret) return { letters, caret };
  const removed = name === 'Bold' ? / bold/ : / #\w+/;
  const made = taken.map((letter) => {
    const [sign = '', ...marks] = letter.replace(removed, '').split(/(?<=.) /s);
    return letter.endsWith('bare') ? letter : [sign, ...[...marks, ...looks].sort()].join(' ');
  });
  return { letters: replaced(made).letters, caret };
}

/**
 * What is wrong with a tree: an item without a line of its own, a list that isn't one with its neighbour. Only before its items may a
 * list have points that are further in.
 */
function faultIn(blocks: RichNode[]): string | undefined {
  for (const [index, block] of blocks.entries()) {
    const { type, content = [] } = block;
    const isLost = (child: RichNode, at: number) =>
      !isItem(child) && !(isList(child) && !isItem(content[at - 1]));
    if (isList(block) && (content.length === 0 || content.some(isLost))) return `a ${type} without items`;
    if (isList(block) && blocks[index - 1]?.type === type && !ownNumber(block)) return `two ${type}s`;
    if (isItem(block) && (content.length === 0 || isList(content[0]))) return 'a hollow item';
    if (block.attrs?.class && content.length === 0) return 'an empty verse';
    const fault = isList(block) || isItem(block) || type === 'blockquote' ? faultIn(content) : undefined;
    if (fault) return fault;
  }
  return undefined;
}

/**
 * What is dragged moves as it is, with its looks, and only spaces around it may come and go. Into a verse words fall, but
 * nothing that stands by itself.
 */
function expectMoved(before: Writing, at: number): Writing {
  const { lines } = before;
  const [from, to] = endsToMove(before);
  const piece = copyToMove(before);
  const after = drop(before, piece, at, { from, to });
  if (!after) return before;
  const where = `${draw(before)} to ${at}: ${draw(after)}`;
  const isCode = lines.some(({ kind }) => kind.type === 'codeBlock');
  const seen = (letters: Letters) =>
    letters.map((letter) => (isCode ? (letter[0] ?? '') : letter)).filter((letter) => letter[0] !== ' ');
  const [start, end, place] = [from, to, landingOf(piece, lines, at)].map((position) =>
    lettersBefore(before, position),
  ) as Places;
  const letters = lettersOf(lines);
  const dragged = letters.slice(start, end);
  const rest = letters.toSpliced(start, end - start);
  const moved = seen(rest.toSpliced(place > start ? place - dragged.length : place, 0, ...dragged));
  const made = seen(lettersOf(after.lines));
  const isInVerse = isVerse((lines[placeAt(lines, at).index] as Line).kind);
  // Between its lines a verse is parted, and their break goes.
  const unordered = (all: Letters) => all.filter((letter) => letter[0] !== '\n').toSorted();
  if (isInVerse) expect(unordered(made), where).toEqual(unordered(moved));
  else if (!sameJson(made, moved)) expect(made, where).toEqual(moved);
  const [first, last] = endsOf(after).map((position) => lettersBefore(after, position)) as Places;
  expect(seen(lettersOf(after.lines).slice(first, last)), `selected: ${where}`).toEqual(seen(dragged));
  return after;
}
type Places = [number, number, number];
type Place = ReturnType<typeof placeAt>;

/** The space at the caret that parts two sentences, where a key has joined their lines. */
function spaceBetween(before: Writing, { lines, caret }: Writing): number {
  const [begun, rest] = wordsBeside(lines, caret.focus);
  const isJoined = before.caret.anchor === before.caret.focus && lines.length < before.lines.length;
  const isNew = lettersOf(lines).length > lettersOf(before.lines).length;
  return isJoined && isNew && rest.startsWith(' ') && areSentences(begun, rest.slice(1)) ? 1 : 0;
}

function run(name: string, writing: Writing): Writing {
  if (name.startsWith('<')) return insert(writing, pieceOf(read(name.slice(1, -1)).lines));
  if (name === 'Cut, paste' && writing.caret.anchor === writing.caret.focus) return writing;
  return name.length === 1 ? type(writing, name) : (COMMANDS[name]?.(writing) ?? writing);
}

test(`${SERIES * STEPS} random steps agree with a plain row of letters`, () => {
  const names = [
    ...'abc d',
    ...['Enter', 'Enter', 'Backspace', 'Backspace', 'Delete', 'Break', 'H2', 'Bullets', 'Numbers', 'Tab'],
    ...[
      'Tab',
      'Shift+Tab',
      'Bold',
      'Bold',
      'Yellow',
      'Clear',
      'Verse',
      'Cut, paste',
      'move',
      'move',
      'select',
      'drag',
    ],
    ...PASTED.map((sketch) => `<${sketch}>`),
  ];
  for (let series = FIRST; series < FIRST + SERIES; series++) {
    let seed = series * 7919;
    const random = (below: number) => {
      seed = (seed * 48271) % 2147483647;
      return seed % below;
    };
    let writing = read('p(|)');
    for (let step = 0; step < STEPS; step++) {
      const name = names[random(names.length)] ?? '';
      const length = lengthOfAll(writing.lines) + 1;
      const [anchor, focus] = [random(length), random(length)];
      const { lines } = writing;
      if (name === 'move') writing = { lines, caret: { anchor: focus, focus } };
      if (name === 'select' || name === 'drag') writing = { lines, caret: { anchor, focus } };
      const before = blocksOf(lines);
      const isDragged = name === 'drag';
      const after = isDragged ? expectMoved(writing, random(length)) : run(name, writing);
      const goal = isDragged ? undefined : expected(name, writing);

      const where = () => `${draw(writing)} ${name}`;
      // Code has no marks, and takes those of what comes into it.
      const isCode = [writing, after].some((one) => one.lines.some(({ kind }) => kind.type === 'codeBlock'));
      // What is cut and pasted may have other spaces around it, and what is deleted takes one along.
      const isCut = name === 'Cut, paste';
      const isErased = /^(Backspace|Delete)$/.test(name);
      const isSpaced = isCut || (isErased && writing.caret.anchor !== writing.caret.focus);
      const seen = (letters: Letters) =>
        letters
          .filter((letter) => !isSpaced || letter[0] !== ' ')
          .map((letter) => (isCode ? (letter[0] ?? '') : letter));
      const at = lettersBefore(after, after.caret.focus);
      const all = lettersOf(after.lines).toSpliced(at, isErased ? spaceBetween(writing, after) : 0);
      const isJoined = isErased && after.lines.length < lines.length;
      const isInCode = after.lines[placeAt(after.lines, after.caret.focus).index]?.kind.type === 'codeBlock';
      if (isJoined && !isInCode)
        expect(areSentences(...wordsBeside(after.lines, after.caret.focus)), where()).toBe(false);
      const letters = seen(all);
      const caret = seen(all.slice(0, at)).length;
      const goalCaret = goal && seen(goal.letters.slice(0, goal.caret)).length;
      if (goal && !sameJson(letters, seen(goal.letters)))
        expect(letters, where()).toEqual(seen(goal.letters));
      if (goal && caret !== goalCaret) expect(caret, `the caret after ${where()}`).toBe(goalCaret);
      if (isCut && lines.every(isPlain)) expect(after.lines, where()).toHaveLength(lines.length);
      if (isCut) expect(wordsAboveRules(after), where()).toEqual(wordsAboveRules(writing));
      if (!sameJson(blocksOf(lines), before))
        expect(lines, `${where()} changes the text before`).toEqual(before);
      const fault = faultIn(blocksOf(after.lines));
      if (fault) expect(fault, where()).toBeUndefined();
      // The page shows a line behind a last rule.
      const shown = blocksToShow({ type: 'doc', content: blocksOf(after.lines) });
      writing = { ...after, beside: undefined, lines: linesOf(shown) };
      if (letters.length > 60) writing = read('p(|)');
    }
  }
});
