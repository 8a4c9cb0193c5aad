import { expect, test } from 'vitest';
import { replaceIn } from './replace';

test.each([
  ["doesn't", "He doesn't, and they doesn’t.", 'He does not, and they does not.'],
  ['"doesn’t"', `“doesn’t” "doesn't"`, 'does not does not'],
])('%s is found with the signs of a keyboard and of a word processor', (find, text, after) => {
  expect(replaceIn(text, { find }, 'does not')).toEqual({ value: after, matches: 2 });
});

test.each([
  ['„', '«', '„Amen“', '«Amen“'],
  ['"', '“', '"Amen.” He doesn’t', '“Amen.” He doesn’t'],
])('the sign %s looked for alone is that sign', (find, replacement, text, after) => {
  expect(replaceIn(text, { find }, replacement)).toEqual({ value: after, matches: 1 });
});
