/*
 * Checks both directions of the atlas's address: what is read from a fragment and query, and what
 * is written for a given state. The last test sends a full state through both and expects it back
 * unchanged.
 */
import { expect, test } from 'vitest';
import { addressOf, readAddress, type Shown } from './address';

const at = (address: string) => new URL(address, 'http://localhost/atlas/');

// The near misses matter: `tour=10` starts no tour, and `1e9` is no number for a view. For a
// passage, `ref` beats `q` wherever they stand, and of two `ref`s the fragment's wins.
test.each([
  ['#tool=PAUL&tour=1', { tool: 'PAUL', tour: true }],
  ['#tool=paul&tour=10', { tool: 'paul' }],
  ['#place=Red+Sea', { place: 'Red Sea' }],
  ['#tool=paul&place=Tyre%20%26%20Caesarea', { tool: 'paul', place: 'Tyre & Caesarea' }],
  ['#place=100%', { place: '100%' }],
  ['?q=John+3:16', { passage: 'John 3:16' }],
  ['?ref=Acts+8#ref=Acts%202', { passage: 'Acts 2' }],
  ['?ref=Acts+8#q=Ruth', { passage: 'Acts 8' }],
  ['#event=exodus_egypt', { event: 'exodus_egypt' }],
  ['#tool=kings&event=deborah', { tool: 'kings', event: 'deborah' }],
  ['#tool=paul&view=1e9,2,3', { tool: 'paul' }],
])('%s asks for %j', (address, asked) => {
  expect(readAddress(at(address))).toEqual({
    tool: '',
    hidden: [],
    place: '',
    visit: '',
    passage: '',
    event: '',
    measurement: '',
    note: '',
    quiz: false,
    tour: false,
    ...asked,
  });
});

test('an address that has been used keeps only what is shown, and brings that back', () => {
  // The old passage and event go, while `embed`, which isn't the atlas's own, stays.
  expect(addressOf(at('?q=Ruth&embed=split#event=ruth'), { tool: 'ane' })).toBe(
    '/atlas/?embed=split#tool=ane',
  );
  const shown: Shown = {
    tool: 'paul',
    hidden: ['paul_j1', 'paul_j2'],
    view: [-36.2, 36.16, 8.25],
    place: 'Tyre & Caesarea',
    visit: 'Acts 18:23',
    event: 'paul_rome',
    passage: 'Acts 13-28; Romans 1:15',
    measurement: 'm_1',
    note: '1-a-b',
  };
  // Reading also yields `quiz` and `tour`, which a shown state lacks, hence the looser match.
  expect(readAddress(at(addressOf(at('?ref=Ruth'), shown)))).toMatchObject(shown);
});
