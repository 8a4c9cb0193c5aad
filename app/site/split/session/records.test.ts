/*
 * Checks the rules for what comes from peers and for new codes: which places are accepted, which
 * of two is later, and that a code holds a letter.
 */
import { expect, test, vi } from 'vitest';
import { genCode, isLater, placeFrom } from './records';

const at = Date.now();
const place = { side: 'L', canonical: 'ACT.2.38', ref: 'Acts 2:38', at } as const;

// Each row spoils one sound place. A bad or overlong `ref` is replaced by the name read from the
// key, while a bad key, pane or time rejects the whole.
test.each<[string, object, object | undefined]>([
  ['words for a name', { ref: 'is a fool' }, place],
  ['no book', { canonical: 'XYZ.1.1', ref: '' }, undefined],
  ['no key', { canonical: '../evil' }, undefined],
  ['no pane', { side: 'constructor' }, undefined],
  ['no time', { at: undefined }, undefined],
  ['a time that never comes', { at: 9e15 }, undefined],
  ['thousands of verses', { ref: `John 3:16${', 18, 16'.repeat(9000)}` }, place],
])('of a place that a peer sends with %s, no more is taken than a place', (_, wrong, taken) => {
  expect(placeFrom({ ...place, ...wrong })).toEqual(taken);
});

test('of two places that were opened at once, every page follows the same, and to none twice', () => {
  // The times are equal, so the keys decide: "ROM.8.28" sorts after "ACT.2.38".
  const other = { ...place, canonical: 'ROM.8.28' };
  expect([isLater(other, place), isLater(place, other), isLater(place, place)]).toEqual([true, false, false]);
});

test('a code has a letter: six digits lead to a session of the other kind', () => {
  // Byte 24 stands for "2", so the first draw is "222222" and is thrown away; byte 0 then gives
  // "AAAAAA".
  const draws = [24, 0];
  vi.spyOn(crypto, 'getRandomValues').mockImplementation(
    (bytes) => (bytes as Uint8Array).fill(draws.shift() ?? 0) as never,
  );
  expect(genCode()).toBe('AAAAAA');
  vi.restoreAllMocks();
});
