/*
 * Checks how works that share a title get a line to tell them apart.
 */
import { expect, test } from 'vitest';
import { type OwnWork, toldApart } from './own-work';

test('two works of one title are told apart by their last change, and a copy by its own', () => {
  // Without a zone this is local time, so the expected day holds wherever the test runs.
  const updated = new Date('2026-03-01T09:00').getTime();
  const works = [
    { type: 'builder', title: 'Vine', updated },
    { type: 'builder', title: 'Vine', updated, origin: 'Copy saved today' },
    { type: 'notebook', title: 'Vine', updated },
  ] as OwnWork[];
  // The note has no namesake, for names are compared together with their type.
  expect(toldApart(works).map(({ origin = '' }) => origin)).toEqual([
    expect.stringMatching(/^Updated Mar 1, 2026/),
    'Copy saved today',
    '',
  ]);
});
