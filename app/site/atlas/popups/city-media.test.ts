/*
 * Checks that the names on the map and the picture cards fit together, and pins how the cards are
 * spread over drifts and sceneries.
 */
import { expect, test } from 'vitest';
import { archetypeFor, keyFromSrc } from '../core/scenery';
import { BUILT_IN_PLACES } from '../sets/built-in';
import { CITY_KEY_EXACT, CITY_MEDIA, cityKeyFor } from './city-media';

const tally = (values: unknown[]) =>
  Object.fromEntries(
    [...new Set(values)].map((value) => [value, values.filter((one) => one === value).length]),
  );

// An exact name wins over a prefix, so “Tyre & Caesarea” isn't Tyre's card. Outer spaces are
// dropped, but case counts.
test.each([
  ['Tyre & Caesarea', 'caesarea'],
  ['Tyre & Sidon', 'tyre'],
  ['Jerusalem Council', 'jerusalem'],
  [' Haran ', 'haran'],
  ['jerusalem', undefined],
  ['Antioch (Pisidia)', undefined],
  ['constructor', undefined],
  [undefined, undefined],
])('%j has the card %j', (name, key) => {
  expect(cityKeyFor(name)).toBe(key);
});

test('every card belongs to a place, and every name in the table to a card', () => {
  const names = BUILT_IN_PLACES.map(({ name }) => name);
  expect(new Set(names.flatMap((name) => cityKeyFor(name) ?? []))).toEqual(new Set(Object.keys(CITY_MEDIA)));
  // The table holds 98 names, so a single one that is no built-in place fails here.
  expect([...CITY_KEY_EXACT.keys()].filter((name) => names.includes(name))).toHaveLength(98);
});

test('the cards have their drifts and their scenery', () => {
  // Both tallies add up to 108 cards, so a new card changes one count in each.
  expect(tally(Object.values(CITY_MEDIA).map(({ _kb }) => _kb))).toEqual({
    0: 18,
    1: 26,
    2: 24,
    3: 28,
    4: 12,
  });
  const sceneries = Object.values(CITY_MEDIA).map(({ poster }) =>
    archetypeFor(keyFromSrc(`${poster}?v=1#top`)),
  );
  expect(tally(sceneries)).toEqual({
    water: 21,
    river: 1,
    mountain: 5,
    desert: 15,
    garden: 6,
    plain: 24,
    city: 36,
  });
});
