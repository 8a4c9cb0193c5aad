/*
 * Checks that clearing the locks tells the listener at once that nobody writes, without waiting
 * for a sweep.
 */
import { expect, test } from 'vitest';
import { createLocks } from './locks';

test('who was writing when a session ended isn’t said to write on', () => {
  let writing: string[] = [];
  const locks = createLocks((held) => {
    writing = Object.keys(held);
  });
  locks.take('row/s', { userId: 'ben', name: 'Ben', color: '' });
  expect(writing).toEqual(['row/s']);
  locks.clear();
  expect(writing).toEqual([]);
});
