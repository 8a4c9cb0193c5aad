/*
 * Checks which books matchingBooks leaves, and in what order, for parts of names, short forms,
 * misspellings, whole references and unknown names.
 */
import { expect, test } from 'vitest';
import { matchingBooks } from './place-choices';

test.each([
  ['jn', 'JHN 1JN 2JN 3JN'],
  ['phil', 'PHP PHM'],
  ['1 cor', '1CO'],
  ['Jhon 3', 'JHN'],
  ['jhon', 'JHN'],
  ['Acts 2:38; Rom 6:4', 'ACT ROM'],
  ['Hezekiah 3:16', ''],
])('the filter “%s” leaves %s', (filter, ids) => {
  expect(
    matchingBooks(filter)
      .map(({ id }) => id)
      .join(' '),
  ).toBe(ids);
});
