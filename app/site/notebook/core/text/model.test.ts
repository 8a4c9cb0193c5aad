import { expect, test } from 'vitest';
import { caretAt, endsOf } from '../../../lib/writing/caret';
import { lineAt, replaced, type Written } from '../../../lib/writing/written';
import { breakLine, enter, erase, typeOver } from './commands';
import { eraseSign, FORMATS, tab } from './formats';
import { isLineStart } from './lines';
import { inlineMarkdown } from './markdown';
import { besideSign, cutLine } from './marks';
import { cut } from './moving';
import { signOf } from './signs';

/** Longer: `SERIES=1000 FIRST=21 ./test notebook/core/text/model`. */
const SERIES = Number(process.env.SERIES ?? 20);
const FIRST = Number(process.env.FIRST ?? 1);
const STEPS = 200;

/** The words' letters as the preview shows them: "a", "B a", "BI a". Headings have no marks there. */
function lettersOf({ text }: Written): string[] {
  return text.split('\n').flatMap((line) => {
    const sign = signOf(line);
    const words = line.slice(sign.length);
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
  return lettersOf({ text: text.slice(0, start) + cutLine(line, offset).before, caret }).length;
}

const COMMANDS: Record<string, (written: Written) => Written | undefined> = {
  ...FORMATS,
  Enter: (written) => enter(written) ?? replaced(written.text, endsOf(written.caret), '\n'),
  Backspace: eraseSign,
  Tab: (written) => tab(written, false),
  'Shift+Tab': (written) => tab(written, true),
};

test(`through ${SERIES * STEPS} random steps, words keep their letters and their looks`, () => {
  for (let series = FIRST; series < FIRST + SERIES; series++) {
    let seed = series * 7919;
    const random = (below: number) => {
      seed = (seed * 48271) % 2147483647;
      return seed % below;
    };
    let written: Written = { text: '', caret: { anchor: 0, focus: 0 } };
    for (let step = 0; step < STEPS; step++) {
      const { text } = written;
      const names = Object.keys(COMMANDS).filter((name) => name !== 'hr');
      const name = [...names, ...names, ...'abc de '][random(names.length * 2 + 7)] ?? '';
      /** Not within the signs, nor a letter beside them: whoever types there changes them. */
      const places = Array.from({ length: text.length + 1 }, (_, at) => at).filter((at) => {
        const { line, offset } = lineAt({ text, caret: caretAt(at) });
        const isLetter = name.length === 1 || name === 'Tab';
        const isAmid = (isLetter ? /[*_]/ : /\*\*/).test(text.slice(Math.max(at - 1, 0), at + 1));
        return !isAmid && offset >= signOf(line).length;
      });
      if (places.length === 0) continue;
      const place = () => places[random(places.length)] ?? 0;
      const anchor = place();
      written = {
        text,
        caret: { anchor, focus: random(2) && name.length > 1 && name !== 'Enter' ? place() : anchor },
      };
      const before = lettersOf(written);
      const from = lettersBefore(written, endsOf(written.caret)[0]);
      const after =
        name.length === 1
          ? replaced(text, endsOf(written.caret), name)
          : (COMMANDS[name]?.(written) ?? written);
      const where = `${JSON.stringify(written)} ${name} ${JSON.stringify(after)}`;
      const letters = lettersOf(after);
      const bare = (all: string[]) => all.map((one) => one.at(-1));
      const others = (all: string[]) => all.map((one) => one.replace(name === 'bold' ? 'B' : 'I', ''));
      if ((name === 'bold' || name === 'italic') && written.caret.anchor === written.caret.focus) {
        // Whoever presses it types on. That is a word of its own, since no italics begin or end within one.
        const isBegun = /(^|\s)[*_]+$/.test(after.text.slice(0, after.caret.focus));
        written = [...(isBegun ? 'x ' : ' x ')].reduce<Written>(
          (now, letter) => typeOver(now, letter) ?? replaced(now.text, endsOf(now.caret), letter),
          after,
        );
        const typed = lettersOf(written);
        if (typed.length > before.length)
          expect(others(typed.toSpliced(from, 1)), where).toEqual(others(before));
        continue;
      }
      if (name === 'bold' || name === 'italic') {
        expect(others(letters), where).toEqual(others(before));
      } else if (name === 'h1' || name === 'h2') expect(bare(letters), where).toEqual(bare(before));
      else if (name.length === 1)
        expect(bare(letters), where).toEqual(bare(before).toSpliced(from, 0, ...name.trim()));
      else expect(letters, where).toEqual(before);
      written = after;
      if (after.text.length > 80) written = { text: '', caret: { anchor: 0, focus: 0 } };
    }
  }
});

test('what is typed over a selection, wherever that begins and ends, leaves the other words as they were', () => {
  const text = 'A **big** dog\n- **one** two\n\t1. **three four**\n> a';
  const isPlace = (at: number) => besideSign(text, at) === at || isLineStart(text, at);
  const places = Array.from({ length: text.length + 1 }, (_, at) => at).filter(isPlace);
  const letters = lettersOf({ text, caret: caretAt(0) });
  for (const from of places)
    for (const to of places.filter((at) => at > from)) {
      const written = { text, caret: { anchor: from, focus: to } };
      const [first, last] = [from, to].map((at) => lettersBefore(written, at)) as [number, number];
      const typed = (words: string) => typeOver(written, words) ?? replaced(text, [from, to], words);
      const made = {
        erased: erase(written) ?? replaced(text, [from, to], ''),
        parted: typed(' '),
        entered: enter(written) ?? breakLine(written),
        broken: breakLine(written),
        cut: cut(written),
      };
      for (const [how, after] of Object.entries(made))
        expect(after && lettersOf(after), `${how}: ${text.slice(from, to)}`).toEqual(
          letters.toSpliced(first, last - first),
        );
    }
});
