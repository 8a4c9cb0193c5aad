/*
 * Compares the keys of `syncedTools` with those of `filledStores`; a failure lists the missing
 * ones. An empty value counts as present.
 */
import { expect, test } from 'vitest';
import { syncedTools } from '../../app/site/shared/account/tools';
import { filledStores, PREACHER_ID } from './well-filled';

test('the well-filled storage has a value for every store that follows the account', () => {
  const stores = filledStores();
  const keys = syncedTools.map(({ key, perUser }) => (perUser ? key + PREACHER_ID : key));
  expect(keys.filter((key) => !(key in stores))).toEqual([]);
});
