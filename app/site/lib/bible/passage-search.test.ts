import { expect, test } from 'vitest';
import { searchWithPassages } from './passage-search';

const refs = [
  'Luke 15:11-32',
  'Luke 15',
  'Romans 5:8; Luke 15:20',
  'Luke 15:2',
  'Luke 1:20',
  'John 15:20',
  '',
];

test.each([
  ['lk 15:20', [0, 1, 2]],
  ['Luke 15', [0, 1, 2, 3]],
  ['Luke 15:2-11', [0, 1, 3]],
  ['Luke 15:33-40', [1]],
  ['Luke', []],
  ['15:20', []],
  ['words', [0, 1, 2, 3, 4, 5, 6]],
])('a search for "%s" among what is about passages', (query, places) => {
  const found = searchWithPassages(
    refs,
    query,
    () => 'words',
    (ref) => [ref],
  );
  expect(found).toEqual(places.map((place) => refs[place]));
});
