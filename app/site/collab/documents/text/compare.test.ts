/*
 * Pins down which words count as removed when a phrase occurs twice and only one copy stays.
 */
import { expect, test } from 'vitest';
import { compare } from './compare';

test('of words that stand twice, the copy that stays is whole', () => {
  const both = 'second of the lap of the laptop\nend';
  const { changes } = compare(both, [{ text: 'second of the laptop\nend', attributes: {} }]);
  expect(changes.map(({ from, to }) => both.slice(from, to))).toEqual([' of the lap']);
});
