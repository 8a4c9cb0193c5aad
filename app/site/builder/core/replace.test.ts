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

test.each([
  ['a house', 'a home', 'A house has a house.', 'A home has a home.'],
  ['house', 'Home', 'House, house', 'Home, Home'],
  ['grace', 'grace', 'Grace, grace', 'grace, grace'],
  ['lord', '$& god', 'Lord, lord', 'Lord god, lord god'],
])('%s gives way to %s, and lines keep their capitals', (find, replacement, text, after) => {
  expect(replaceIn(text, { find }, replacement)).toEqual({ value: after, matches: 2 });
});

test('whoever asks for capitals means those of the replacement, too', () => {
  expect(replaceIn('A house', { find: 'A house', caseSensitive: true }, 'a home').value).toBe('a home');
});
