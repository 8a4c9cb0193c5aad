/*
 * Checks markWords by joining its stretches again with the marked ones in brackets: parts of
 * words, overlaps, either case, empty words, and characters that have a meaning in regular
 * expressions.
 */
import { expect, test } from 'vitest';
import { markWords } from './marked';

test.each([
  ['dearly beloved', ['love'], 'dearly be[love]d'],
  ['God is love', ['lo', 'love'], 'God is [love]'],
  ['everlasting life', ['lasting', 'EVER'], '[everlasting] life'],
  ['banana', ['ana'], 'b[anana]'],
  ['love (agape) & <b>', ['(agape)', '.', ''], 'love [(agape)] & <b>'],
])('%s, with %j marked', (text, words, marked) => {
  const stretches = markWords(text, words);
  expect(stretches.map((stretch) => (stretch.isMarked ? `[${stretch.text}]` : stretch.text)).join('')).toBe(
    marked,
  );
});
