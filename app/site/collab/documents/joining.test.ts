/*
 * Pins which of several writers a stored version is put down to, with and without counts to
 * compare.
 */
import { expect, test } from 'vitest';
import { normDoc } from '../../builder/core/normalise';
import { storedVersion } from './joining';

test('a version is known as that of the device which has written it, also where this one wrote later', () => {
  const version = { ...normDoc({ id: 'd' }), writers: { desk: 9, laptop: 7 } };
  // Desk stands at 9 on both sides, while laptop's 7 is beyond 3.
  expect(storedVersion(version, { desk: 9, laptop: 3 })).toEqual({ by: 'laptop', at: 7 });
  expect(storedVersion(version)).toEqual({ by: 'desk', at: 9 });
});
