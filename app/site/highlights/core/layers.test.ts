/*
 * Checks which verses the oldest highlight still names when newer ones lie over it: John 1:1-5 in
 * pink loses only verse 2 to the blue, as the newest pink has verse 3.
 */
import { expect, test } from 'vitest';
import { asLibrary, visibleItems } from './items';
import { withSeenVerses } from './layers';

test.each([
  [
    'a verse in another colour',
    ['Ephesians 6:10-18 green', 'Ephesians 6:14 yellow'],
    'Ephesians 6:10-13, 15-18',
  ],
  ['one in the same colour', ['Ephesians 6:10-18 green', 'Ephesians 6:14 green'], 'Ephesians 6:10-18'],
  ['an older one', ['Ephesians 6:14 yellow', 'Ephesians 6:10-18 green'], 'Ephesians 6:14'],
  ['one in Spanish', ['Psalms 23 green', 'Salmos 23:1 blue'], 'Psalms 23:2-6'],
  ['the end of a longer one', ['Isaiah 53 pink', 'Isaiah 52:13-53:11 blue'], 'Isaiah 53:12'],
  ['two colours', ['John 1:1-5 pink', 'John 1:2-3 blue', 'John 1:3 pink'], 'John 1:1, 3-5'],
])('the oldest highlight beside %s', (_, made, shown) => {
  // The place in the list becomes the time, so the first mark is the oldest and comes out last.
  const items = made.map((mark, at) => {
    const [, ref, color] = /^(.*) (\w+)$/.exec(mark) ?? [];
    return { id: `${at}`, type: 'highlight', ref, color, at };
  });
  expect(withSeenVerses(visibleItems(asLibrary({ items }).items)).at(-1)?.ref).toBe(shown);
});
