/*
 * Checks that judge goes by the median, turns the comparison round for rates, and says the same in
 * its flag and its line.
 */
import { expect, test } from 'vitest';
import { judge } from './report';

// Sorted, the first row's figures are 9, 50, 900: the median equals the target, which still meets
// it.
test.each([
  ['one slow run among quick ones', { target: 50 }, [900, 50, 9], false],
  ['too slow', { target: 50 }, [51, 100, 9], true],
  ['too few a second', { target: 60, unit: '/s' }, [59], true],
  ['enough a second', { target: 60, unit: '/s' }, [61], false],
  ['no figure', { target: 50 }, [Number.NaN], true],
  ['no target', {}, [9000], false],
] as const)('a target is missed or not: %s', (name, measurement, figures, expected) => {
  const { line, missed } = judge({ name, ...measurement }, [...figures]);
  expect([missed, line.includes('MISSED')]).toEqual([expected, expected]);
});
