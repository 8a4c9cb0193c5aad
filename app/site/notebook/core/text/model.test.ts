/*
 * Holds the editing commands to two promises: letters outside an edit keep their order and looks,
 * and words copied or cut and pasted over themselves give back the same text. Most checks go
 * through a list of letters without spaces, each with its looks as a prefix, so signs and spaces
 * may move as long as the words read the same. One test walks through long chains of pseudo-random
 * steps, each starting from the result of the last, while the others try selections throughout
 * small fixed texts. Where a command returns undefined, a plain replacement or the unchanged text
 * mostly stands in.
 */
import { expect, test } from 'vitest';
import { caretAt, endsOf } from '../../../lib/writing/caret';
import type { Was } from '../../../lib/writing/spaces';
import { lineAt, replaced, type Written } from '../../../lib/writing/written';
import { breakLine, enter, erase, typeOver } from './commands';
import { copy } from './copying';
import { eraseSign, FORMATS, tab } from './formats';
import { isLineStart } from './lines';
import { inlineMarkdown } from './markdown';
import { areSigns, besideSign, cutLine } from './marks';
import { cut, paste, putIn } from './moving';
import { signOf } from './signs';

/** Longer: `SERIES=1000 FIRST=21 ./test notebook/core/text/model`. */
const SERIES = Number(process.env.SERIES ?? 20);
/**
 * The seed depends on the number of the series alone, so SERIES=1 FIRST=21 repeats just the
 * twenty-first. It has to be at least 1, since a seed of 0 would stay 0.
 */
const FIRST = Number(process.env.FIRST ?? 1);
const STEPS = 200;

/** The words' letters as the preview shows them: "a", "B a", "BI a". Headings have no marks there. */
function lettersOf({ text }: Written): string[] {
  return text.split('\n').flatMap((line) => {
    const sign = signOf(line);
    const words = line.slice(sign.length);
    // In a heading, asterisks and underscores stay in the words and count as letters.
    const runs = sign.startsWith('#') ? [{ text: words, bold: false, italic: false }] : inlineMarkdown(words);
    return runs.flatMap(({ text: run, bold, italic }) =>
      [...run.replace(/\s/g, '')].map((letter) => `${bold ? 'B' : ''}${italic ? 'I' : ''} ${letter}`),
    );
  });
}

/** How many of the letters stand before a place of the text. */
function lettersBefore({ text }: Written, at: number): number {
  const caret = { anchor: at, focus: at };
  const { line, start, offset } = lineAt({ text, caret });
  // A plain slice of "**ab**" at 3 would leave "**a", with a sign that is never closed. cutLine
  // closes it to "**a**", so one letter is counted.
  return lettersOf({ text: text.slice(0, start) + cutLine(line, offset).before, caret }).length;
}

/**
 * The random test tells commands from typed letters by the length of their names, so a key of one
 * character would be typed instead of run.
 */
const COMMANDS: Record<string, (written: Written) => Written | undefined> = {
  ...FORMATS,
  Enter: (written) => enter(written) ?? replaced(written.text, endsOf(written.caret), '\n'),
  Backspace: eraseSign,
  Tab: (written) => tab(written, false),
  'Shift+Tab': (written) => tab(written, true),
};

const typeKey = (written: Written, letter: string): Written =>
  typeOver(written, letter) ?? replaced(written.text, endsOf(written.caret), letter);

test(`through ${SERIES * STEPS} random steps, words keep their letters and their looks`, () => {
  for (let series = FIRST; series < FIRST + SERIES; series++) {
    let seed = series * 7919;
    const random = (below: number) => {
      // The product stays far below 2 ** 53, so it is exact and a series runs the same everywhere.
      // Series 1 begins with 7919 * 48271 = 382258049.
      seed = (seed * 48271) % 2147483647;
      return seed % below;
    };
    let written: Written = { text: '', caret: { anchor: 0, focus: 0 } };
    for (let step = 0; step < STEPS; step++) {
      const { text } = written;
      const names = Object.keys(COMMANDS).filter((name) => name !== 'hr');
      // Each command is in the list twice, and so is the space. The 7 is the length of the string
      // and has to change with it.
      const name = [...names, ...names, ...'abc de '][random(names.length * 2 + 7)] ?? '';
      /** Not within the signs, nor a letter beside them: whoever types there changes them. */
      const places = Array.from({ length: text.length + 1 }, (_, at) => at).filter((at) => {
        const { line, offset } = lineAt({ text, caret: caretAt(at) });
        const isLetter = name.length === 1 || name === 'Tab';
        // A letter or Tab may not touch any asterisk or underscore, while other commands only stay
        // out from between two asterisks. In "**a**" that leaves no place for a letter, but 0, 2,
        // 3 and 5 for a command.
        const isAmid = (isLetter ? /[*_]/ : /\*\*/).test(text.slice(Math.max(at - 1, 0), at + 1));
        return !isAmid && offset >= signOf(line).length;
      });
      // With no place to choose from, random(0) would be NaN.
      if (places.length === 0) continue;
      const place = () => places[random(places.length)] ?? 0;
      const anchor = place();
      // Letters and Enter get a bare caret. Other commands get a second place about half the time,
      // which may also lie before the anchor, so backward selections occur.
      written = {
        text,
        caret: { anchor, focus: random(2) && name.length > 1 && name !== 'Enter' ? place() : anchor },
      };
      const before = lettersOf(written);
      const from = lettersBefore(written, endsOf(written.caret)[0]);
      const after = name.length === 1 ? typeKey(written, name) : (COMMANDS[name]?.(written) ?? written);
      const where = `${JSON.stringify(written)} ${name} ${JSON.stringify(after)}`;
      const letters = lettersOf(after);
      const bare = (all: string[]) => all.map((one) => one.at(-1));
      const others = (all: string[]) => all.map((one) => one.replace(name === 'bold' ? 'B' : 'I', ''));
      if ((name === 'bold' || name === 'italic') && written.caret.anchor === written.caret.focus) {
        // Whoever presses it types on. That is a word of its own, since no italics begin or end within one.
        const isBegun = /(^|\s)[*_]+$/.test(after.text.slice(0, after.caret.focus));
        written = [...(isBegun ? 'x ' : ' x ')].reduce(typeKey, after);
        const typed = lettersOf(written);
        // The x must have come in at the caret's index: with "a|b", from is 1, and a, x, b without
        // its second letter is a, b again. If the list hasn't grown, removing one would take an
        // old letter.
        if (typed.length > before.length)
          expect(others(typed.toSpliced(from, 1)), where).toEqual(others(before));
        continue;
      }
      // A switched look may change only itself, and a heading any look but no letter. A typed
      // letter adds itself at from, and a space adds nothing, as trim leaves it empty. Anything
      // else must keep letters and looks alike.
      if (name === 'bold' || name === 'italic') {
        expect(others(letters), where).toEqual(others(before));
      } else if (name === 'h1' || name === 'h2') expect(bare(letters), where).toEqual(bare(before));
      else if (name.length === 1)
        expect(bare(letters), where).toEqual(bare(before).toSpliced(from, 0, ...name.trim()));
      else expect(letters, where).toEqual(before);
      written = after;
      // Short texts keep the list of places small and bring the steps back to an empty text again
      // and again.
      if (after.text.length > 80) written = { text: '', caret: { anchor: 0, focus: 0 } };
    }
  }
});

/** Every selection of more than signs that begins and ends at such places: by default none amid a sign. */
function selectionsIn(
  text: string,
  isPlace = (at: number) => besideSign(text, at) === at || isLineStart(text, at),
): Written[] {
  const places = Array.from({ length: text.length + 1 }, (_, at) => at).filter(isPlace);
  // All pairs run forward and none is empty, so their number grows with the square of the places.
  const ends = places.flatMap((from) => places.filter((to) => to > from).map((to) => [from, to] as const));
  return ends
    .filter(([from, to]) => !areSigns(text, [from, to]))
    .map(([anchor, focus]) => ({ text, caret: { anchor, focus } }));
}

/** The letters before and behind what is selected. */
function lettersAround(written: Written): [before: string[], behind: string[]] {
  const letters = lettersOf(written);
  const [first, last] = endsOf(written.caret).map((at) => lettersBefore(written, at));
  return [letters.slice(0, first), letters.slice(last)];
}

test('what is typed over a selection, wherever that begins and ends, leaves the other words as they were', () => {
  for (const written of selectionsIn('A **big** dog\n- **one** two\n\t1. **three four**\n> a')) {
    const { text, caret } = written;
    const typed = (words: string) => typeOver(written, words) ?? replaced(text, endsOf(caret), words);
    const made = {
      erased: erase(written) ?? replaced(text, endsOf(caret), ''),
      parted: typed(' '),
      entered: enter(written) ?? breakLine(written),
      broken: breakLine(written),
      cut: cut(written),
    };
    // No way of replacing here adds a letter, since spaces and line ends aren't counted, so one
    // expectation fits all five. An undefined result fails it too.
    for (const [how, after] of Object.entries(made))
      expect(after && lettersOf(after), `${how}: ${text.slice(...endsOf(caret))}`).toEqual(
        lettersAround(written).flat(),
      );
  }
});

const TEXTS = [
  'Top\n\n- **one** two\n- b\n\n1. c d\n2. e',
  '**All _is_ free.** Yes\n\n> quoted\n> on\n\n\t in  so ',
  '# He\nwhy\n\n1. a\n\t- x\n\t- y\n\tso\n2. b',
  '1. a b\n2. c\n1. d\n2. e',
];

test.each(TEXTS)('what is copied or cut, and pasted over itself, changes nothing in %j', (text) => {
  for (const written of selectionsIn(text, () => true))
    for (const isCut of [false, true]) {
      const { words, was } = copy(written, { isCut });
      // Compares the text itself, so signs, spaces and list numbers must come back as well.
      expect(putIn(written, words, was).text, `${JSON.stringify(written)} ${was}`).toBe(text);
    }
});

test.each(TEXTS)('what is pasted over a part of %j leaves all else as it was', (text) => {
  // Each piece is followed by the kinds it is tried with. A kind goes straight to putIn, and
  // undefined goes through paste, which gets only the words.
  const pieces: [string, ...(Was | undefined)[]][] = [
    ['free **words**', 'words', 'one line', undefined],
    ['1. one\n2. two\n', 'lines', undefined],
    ['x\n\n- y', 'words', 'open lines', undefined],
    ['> Jesus wept.', 'words', 'open lines'],
  ];
  const bare = (letters: string[]) => letters.map((one) => one.at(-1));
  /** A list is counted anew. */
  const uncounted = (some: string) => some.replace(/\d/g, '0');
  for (const written of selectionsIn(text))
    for (const [piece, ...kinds] of pieces)
      for (const was of kinds) {
        const [from, to] = endsOf(written.caret);
        const made = was
          ? putIn(written, piece, was)
          : (paste(written, piece) ?? replaced(text, [from, to], piece));
        const where = `${JSON.stringify(written)} ${piece} ${was} ${JSON.stringify(made.text)}`;
        const [before, behind] = lettersAround(written);
        const letters = lettersOf(made);
        expect(letters.slice(0, before.length), where).toEqual(before);
        // Counted from the length, because slice(-0) would give the whole list when nothing stands
        // behind.
        expect(letters.slice(letters.length - behind.length), where).toEqual(behind);
        const put = letters.slice(before.length, letters.length - behind.length);
        // Only bare letters are compared, as words put among marked ones take on their marks.
        expect(bare(put), where).toEqual(bare(lettersOf({ ...written, text: piece })));
        // The lines above, and those below with the end that parts them from the selection.
        const isJoined = !isLineStart(text, from) && isLineStart(text, to);
        // In "ab\ncd\nef", a selection from 0 to 3 finds the line end at 2, so "cd" must stay as
        // it was. From 1 to 3 the lines are joined, and what must stay begins at 5.
        const end = `${text}\n`.indexOf('\n', isJoined ? to : to - 1);
        const [above, below] = [text.slice(0, text.lastIndexOf('\n', from - 1) + 1), text.slice(end)];
        // For a from of 0, lastIndexOf treats -1 as 0 and could find a line end there, though
        // nothing stands above.
        expect(uncounted(made.text).startsWith(from > 0 ? uncounted(above) : ''), where).toBe(true);
        expect(uncounted(made.text).endsWith(uncounted(below)), where).toBe(true);
      }
});
