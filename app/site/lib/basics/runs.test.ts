/*
 * Draws the stretches of `cutToIsolate` as one string, with angle brackets for what would stand in
 * a `bdi` and a bar wherever one run ends and the next begins. So an expected string shows both
 * the cuts and the runs that outlive them.
 */
import { expect, test } from 'vitest';
import { cutToIsolate } from './runs';

/** A line with its isolated words in brackets. */
const drawn = (...texts: string[]) =>
  cutToIsolate(texts.map((text) => ({ text })))
    .map((runs, place) => {
      const words = runs.map(({ text }) => text).join('|');
      // Isolated stretches have the odd places because one outside comes before each, even if
      // empty: "רֹעֶה (1)" starts with an empty stretch 0.
      return place % 2 ? `<${words}>` : words;
    })
    .join('');

test.each([
  ['The word חֶסֶד, 26 times', 'The word <חֶסֶד>, 26 times'],
  ['Both חֶסֶד וֶאֱמֶת (26)', 'Both <חֶסֶד וֶאֱמֶת> (26)'],
  ['The תנ"ך has 24 books, the "תנ"ך" 24', 'The תנ"ך has 24 books, the "<תנ"ך>" 24'],
  ['First אַהֲבָה 1, then חֶסֶד (אֱמֶת) 2 and', 'First <אַהֲבָה> 1, then <חֶסֶד> (<אֱמֶת>) 2 and'],
  ['The word حب, 26 times', 'The word <حب>, 26 times'],
  ['The word חֶסֶד means love, 26 times', 'The word חֶסֶד means love, 26 times'],
  ['The word חֶסֶד\n26 times', 'The word חֶסֶד\n26 times'],
  ['שמע ישראל 6 פעמים', 'שמע ישראל 6 פעמים'],
  // this may stand in an English list
  ['רֹעֶה (1)', '<רֹעֶה> (1)'],
])('a number behind Hebrew words stays behind them: %s', (text, expected) => {
  expect(drawn(text)).toBe(expected);
});

test('words are isolated together, whatever looks they have', () => {
  expect(drawn('Both חֶסֶד ', 'וֶאֱמֶת, 26', ' times')).toBe('Both <חֶסֶד |וֶאֱמֶת>, 26| times');
});
