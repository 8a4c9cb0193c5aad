/*
 * Checks the rules for levels and for conflicting choices as plain functions, without a page.
 */
import { expect, test } from 'vitest';
import { laterState, nearestLevel, steppedLevel } from './rules';

// Fractions are cut off, not rounded, numbers beyond the ends move to 1 or 4, and what can't be
// read as a number gives the default, 2.
test.each([
  [3, 3],
  [9, 4],
  [0, 1],
  [3.9, 3],
  ['4', 4],
  [undefined, 2],
])('asked for level %s, it gives %s', (asked, level) => {
  expect(nearestLevel(asked)).toBe(level);
});

// While off, the stored 4 plays no part: from the default 2, a step up gives 3 and a step down 1.
test.each([
  ['on', 3, 1, 4],
  ['on', 4, 1, 4],
  ['on', 1, -1, 1],
  ['off', 4, 1, 3],
  ['off', 4, -1, 1],
])('from %s at level %i, a step of %i leads to level %i', (power, level, step, next) => {
  expect(steppedLevel({ enabled: power === 'on', level, updatedAt: 0 }, step)).toBe(next);
});

test("the later choice of two devices holds, the account's when both are as old", () => {
  const state = (level: number, updatedAt: number) => ({ enabled: true, level, updatedAt });
  expect(laterState(state(1, 200), state(4, 100)).level).toBe(1);
  expect(laterState(state(1, 100), state(4, 200)).level).toBe(4);
  expect(laterState(state(1, 100), state(4, 100)).level).toBe(4);
  // What isn't a valid state can't replace the local choice.
  expect(laterState(state(1, 100), 'broken').level).toBe(1);
});
