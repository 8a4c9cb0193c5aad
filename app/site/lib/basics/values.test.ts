/*
 * Checks that `cut` drops a reference the limit would split: "Romans 8:1-39" at 10 leaves "Romans
 * ", while "Micah 6:8" ends before ";" and stays.
 */
import { expect, test } from 'vitest';
import { cut } from './values';

test.each([
  ['Joy: Psalms 126:5', 13, 'Joy: Psalms '],
  ['Joy: Psalms 126:5', 15, 'Joy: Psalms '],
  ['Ezekiel 17:6-10; 19:10-14', 24, 'Ezekiel 17:6-10; '],
  ['Romans 8:1-39', 10, 'Romans '],
  ['Micah 6:8; John 3', 9, 'Micah 6:8'],
  ['Grace 🙏', 7, 'Grace '],
])('%s, cut to %i, names no other passage', (text, length, beginning) => {
  expect(cut(text, length)).toBe(beginning);
});
