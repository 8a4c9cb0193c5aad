/*
 * Checks, by a lock link planted in a fresh profile, whose lock dropForeignLock removes.
 */
import { readdirSync, symlinkSync } from 'node:fs';
import { hostname } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { folderWith } from '../../../tools/testing/folder';
import { dropForeignLock } from './other-computer';

test('a profile that came from another computer is free, and one in use here is not', () => {
  const locked = (holder: string) => {
    const profile = folderWith();
    symlinkSync(holder, join(profile, 'SingletonLock'));
    dropForeignLock(profile);
    // The link's target doesn't exist, but a listing names the link all the same, so an empty
    // folder means that it was removed.
    return readdirSync(profile).length > 0;
  };
  expect([locked('parsonage-pc-4711'), locked(`${hostname()}-4711`)]).toEqual([false, true]);
});
