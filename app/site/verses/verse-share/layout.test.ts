/*
 * Checks the layout with a made-up measure, 12 units a letter, so that line breaks can be worked
 * out by hand and need no canvas or font. The cases go from a short verse to text that no size can
 * hold, and cover both the lines and the reference cited for them.
 */
import { expect, test } from 'vitest';
import { layOut, layOutPassage } from './layout';

/** A line has room for 60 of the largest letters. */
const widthOf = (text: string) => text.length * 12;
const last = ({ baseline, lineHeight, lines }: ReturnType<typeof layOut>) =>
  baseline + lineHeight * (lines.length - 1);

test('a short verse stands in the middle, in lines of about the same length', () => {
  // One line of 44 in a card of 480 gives (480 - 44) / 2 - 10 = 208.
  expect(layOut('Jesus wept.', widthOf)).toEqual({
    lines: ['Jesus wept.'],
    size: 30,
    lineHeight: 44,
    baseline: 208,
  });
  // Filled to the full 60 letters, the first line would run to "thee" and leave "rest." alone. The
  // narrowest width tried that still gives two lines is 460, room for 38 letters.
  const verse = 'Wait on the LORD: be of good courage, and he shall give thee rest.';
  expect(layOut(verse, widthOf).lines).toEqual([
    'Wait on the LORD: be of good courage,',
    'and he shall give thee rest.',
  ]);
  expect(layOut('', widthOf).lines).toEqual([]);
});

test('the verses of a range run on, each number with its first word', () => {
  const { lines } = layOut(`1. ${'One '.repeat(13)}\n2. Two`, widthOf);
  expect(lines.join(' ')).toBe(`1.\u00a0${'One '.repeat(13)}2.\u00a0Two`);
});

test.each([
  ['Romans 8', 40, 'Romans 8:1-7'],
  ['Romans 8:28-30', 3, 'Romans 8:28-30'],
  ['Romans 8', 1, 'Romans 8'],
])('of %s, what has room on the card is cited', (ref, count, cited) => {
  // At the smallest size 11 lines of 100 letters fit. Verses of 146 letters make 1028 for seven
  // and 1175 for eight, so seven are cited. A single verse of 900 repeats can't be divided and
  // ends in "…".
  const length = count > 1 ? 20 : 900;
  const text = Array.from({ length: count }, (_, index) => `${index + 1}. ${'And so '.repeat(length)}on.`);
  const shown = layOutPassage(ref, text.join('\n'), widthOf);
  expect([shown.ref, shown.lines.at(-1)?.endsWith('…')]).toEqual([cited, count === 1]);
});

test.each([
  ['a long verse', 'And it came to pass '.repeat(25), false],
  ['a chapter', 'And it came to pass '.repeat(200), true],
  ['a long word', 'a'.repeat(80), false],
  ['a word without end', 'a'.repeat(3000), true],
])('%s never leaves its place', (_, text, isCut) => {
  const verse = layOut(text, widthOf);
  expect(verse.size).toBeLessThan(30);
  // Widths are measured at size 30, so the real width is this one times size / 30, and it may be
  // 720 at most.
  expect(Math.max(...verse.lines.map(widthOf)) * verse.size).toBeLessThanOrEqual(720 * 30);
  expect(last(verse)).toBeLessThan(380);
  expect([verse.lines.at(-1)?.endsWith('…'), verse.isCut ?? false]).toEqual([isCut, isCut]);
  if (!isCut) expect(verse.lines.join(' ')).toBe(text.trim());
});
