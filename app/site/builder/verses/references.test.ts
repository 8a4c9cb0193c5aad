/*
 * Checks the reading of references from strings alone: one parsed whole, several found in prose,
 * one ending a text, and a line that holds nothing else.
 */
import { expect, test } from 'vitest';
import { findRefsInText, isReference, parseRef, refAtEnd } from './references';

test('one reference is published in its old form, a list isn’t', () => {
  expect(parseRef('1 Cor. 13:4–7')).toEqual({ id: '1CO', name: '1 Corinthians', c: 13, v: 4, v2: 7 });
  expect(parseRef('Ps 23')).toMatchObject({ v: 1, v2: null });
  expect(parseRef('John 3:16, 18')).toBeNull();
});

test('references are found in running text, and at its end', () => {
  // The pattern allows two capitalised words before the number, so “See” is taken in, while the
  // lower-case “and” is not.
  expect(findRefsInText('See John 3:16 and Rom 8:28.').map(({ ref, index }) => [ref, index])).toEqual([
    ['See John 3:16', 0],
    ['Rom 8:28', 18],
  ]);
  expect(['as in Rom 8:28 ', 'John 3', 'Jn 3:16'].map(refAtEnd)).toEqual(['Rom 8:28', undefined, 'Jn 3:16']);
});

test.each([
  ['luke 15:22', true],
  ['Acts 2:38, Romans 8:28', true],
  ['Luke 15', false],
  ['Luke 15:22 says', false],
  ['1. Robe', false],
])('“%s” is a reference, and nothing else: %s', (line, expected) => {
  expect(isReference(line)).toBe(expected);
});
