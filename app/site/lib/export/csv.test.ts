/*
 * Checks which cells get quotes or a leading apostrophe, that a tab hides no formula, and that
 * empty cells stay empty.
 */
import { expect, test } from 'vitest';
import { csvText } from './csv';

test.each([
  ['John 3:16-18', 'John 3:16-18'],
  ['He said:\n"Go, tell"', '"He said:\n""Go, tell"""'],
  ['=HYPERLINK("x")', `"'=HYPERLINK(""x"")"`],
  ['+1', "'+1"],
  ['- first', "'- first"],
  ['@SUM(A1)', "'@SUM(A1)"],
  ['\t=1', "'\t=1"],
])('%j is written %j', (cell, written) => {
  expect(
    csvText([
      ['a', cell],
      ['', 'b'],
    ]),
  ).toBe(`a,${written}\r\n,b`);
});
