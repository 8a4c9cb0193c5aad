/*
 * Checks that waiting runs are limited to ten, handed out once in order, and held or dropped by
 * mode and module.
 */
import { expect, test } from 'vitest';
import { createPendingRuns } from './pending-runs';

test('of eleven runs the last ten wait, and are given once', () => {
  const runs = createPendingRuns();
  for (const q of 'abcdefghijk') runs.add({ mode: 'mode:deep', q });
  expect(runs.take('mode:deep').join('')).toBe('bcdefghijk');
  expect(runs.take('mode:deep')).toEqual([]);
});

test('a run waits for its own module, and goes when its mode has been left', () => {
  const runs = createPendingRuns();
  runs.add({ mode: 'mode:history', q: 'Masada' });
  runs.add({ mode: 'mode:trace', q: 'grace' });
  // Trace waits for another module, so `grace` stays, but this call already drops `Masada`, whose
  // mode isn't the one asked for.
  expect(runs.take('mode:trace', 'PassageGuide')).toEqual([]);
  expect(runs.take('mode:trace', 'DoctrineTrace')).toEqual(['grace']);
  expect(runs.take('mode:history')).toEqual([]);
});
