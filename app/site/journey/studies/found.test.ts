/*
 * Checks which studies a query finds and in what order, by two studies that both have to do with
 * Jericho.
 */
import { expect, test } from 'vitest';
import { studiesStore } from '../core/studies';
import { studiesFound } from './found';

const { studies } = studiesStore.parse({
  studies: [
    {
      id: 'group',
      title: 'Tuesday group: Philippians',
      items: [
        { id: 'a', kind: 'verse', ref: 'Philippians 4:4-9', note: 'Rejoice in the Lord alway' },
        { id: 'b', kind: 'place', ref: 'jericho', label: 'Jericho' },
      ],
    },
    { id: 'walls', title: 'Jericho', description: 'For my neighbours' },
  ],
});

// "jericho" puts `walls` first because it is called so, while `group` only holds the place. "phil
// 4:6" lies within Philippians 4:4-9. An empty query keeps all.
test.each([
  ['', 'group walls'],
  ['jericho', 'walls group'],
  ['jerico', 'group walls'],
  [' rejoice', 'group'],
  ['phil 4:6', 'group'],
  ['Philipians', 'group'],
  ['neighbor', 'walls'],
  ['Romans', ''],
])('a search for "%s" finds the studies "%s"', (query, found) => {
  expect(
    studiesFound(studies, query)
      .map(({ id }) => id)
      .join(' '),
  ).toBe(found);
});
