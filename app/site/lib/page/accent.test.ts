/*
 * Checks which stored values are taken as an accent, and the colours that are worked out from one
 * for both themes.
 */
import { expect, test } from 'vitest';
import { accentRules, asAccent } from './accent';

test.each([
  ['#ABCDEF', '#ABCDEF'],
  ['#abc', '#7a1f2b'],
  ['teal', '#7a1f2b'],
  ['{"accent":"#1a4fa3"}', '#7a1f2b'],
  [null, '#7a1f2b'],
])('%s counts as %s', (stored, accent) => {
  expect(asAccent(stored)).toBe(accent);
});

// The hover shade is 18 darker per channel: 26, 79, 163 become 8, 61, 145. White and black stop at
// 255 and 0.
test.each([
  ['#1a4fa3', 'light', '--accent-hover: rgb(8, 61, 145)'],
  ['#1a4fa3', 'dark', '--accent: rgb(66, 119, 203)'],
  ['#7a1f2b', 'light', '--accent-soft: rgb(232, 141, 153)'],
  ['#7a1f2b', 'dark', '--focus: 0 0 0 3px rgba(122, 31, 43, 0.3)'],
  ['#ffffff', 'light', '--accent-soft: rgb(255, 255, 255)'],
  ['#000000', 'light', '--accent-hover: rgb(0, 0, 0)'],
])('%s in the %s theme gives %s', (accent, theme, declaration) => {
  const [light, dark] = accentRules(accent).split('\n');
  expect(theme === 'light' ? light : dark).toContain(`${declaration};`);
});
