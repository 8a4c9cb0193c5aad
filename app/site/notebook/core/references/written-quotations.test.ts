/*
 * Cuts sample texts into quotations and plain lines, and compares each quotation's reference and
 * verses with what is expected. Line breaks within a quotation are shown as bars.
 */
import { expect, test } from 'vitest';
import { cutAtQuotations } from './written-quotations';

/**
 * Puts a no-break space behind a number and its dot, which is what tells an unmarked verse from a
 * point of a list.
 */
const firm = (text: string) => text.replace(/(?<=\d\.) /g, '\u00a0');

test.each([
  [
    'a single verse takes no numbered line',
    firm('1. Mine\nJesus wept.  — John 11:35'),
    ['John 11:35: Jesus wept.'],
  ],
  [
    'nor do several take a point of a list',
    '1. Mine\n2.\u00a0He  — Psalms 23:2',
    ['Psalms 23:2: 2.\u00a0He'],
  ],
  [
    'passages below each other',
    firm('1. The LORD\n2. He  — Psalms 23:1-2\n1. In\n2. And  — Genesis 1:1-2'),
    [firm('Psalms 23:1-2: 1. The LORD|2. He'), firm('Genesis 1:1-2: 1. In|2. And')],
  ],
  ['a time is no verse', 'Sunday 10:30. Came\n3:16. For  — John 3:16-17', ['John 3:16-17: 3:16. For']],
  ['what somebody says of a verse', 'John 3:16 — my comfort\nMy comfort — John 3:16', []],
  ['a reference below words that are not marked', 'Mine\n> — John 3:16', []],
  [
    'and below marked ones',
    '> 1. The LORD\n> 2. He\n> — Psalms 23:1-2 (KJV)',
    ['Psalms 23:1-2: 1. The LORD|2. He'],
  ],
])('%s', (_, text, expected) => {
  const pieces = cutAtQuotations(text);
  const quoted = pieces.flatMap((piece) => (typeof piece === 'string' ? [] : piece));
  expect(quoted.map(({ ref, text }) => `${ref}: ${text.replaceAll('\n', '|')}`)).toEqual(expected);
  // Joined again, the pieces must give the whole text, so no line may be lost, doubled or moved.
  expect(pieces.map((piece) => (typeof piece === 'string' ? piece : piece.written)).join('\n')).toBe(text);
});
