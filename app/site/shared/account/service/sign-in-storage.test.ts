/*
 * Plays a guest, a sign-in, a sign-out and a longer sign-in on a storage of 5000 characters that
 * is filled up before each change. A sign-in fits only because a placeholder held its place and
 * made way.
 */
import { expect, test } from 'vitest';
import { AUTH_STORAGE_KEY } from '../auth';
import { keepRoomForSignIn, signInStorage } from './sign-in-storage';

test('whoever signs in, for the first time or again, finds room for that, whatever has filled page storage since', () => {
  const held = new Map<string, string>();
  const used = () => [...held].reduce((sum, [key, value]) => sum + key.length + value.length, 0);
  const storage = {
    length: 0,
    key: () => null,
    getItem: (key: string) => held.get(key) ?? null,
    removeItem: (key: string) => void held.delete(key),
    setItem(key: string, value: string) {
      const before = held.get(key);
      held.set(key, value);
      // A write that finds no room is undone without throwing, so only reading back shows it.
      if (used() <= 5000) return;
      if (before === undefined) held.delete(key);
      else held.set(key, before);
    },
  };
  const fill = () => {
    for (let note = 0; note < 5000; note++) storage.setItem(`note ${held.size}`, '');
  };
  const signIn = signInStorage(storage);
  keepRoomForSignIn(storage);
  fill();
  signIn.setItem(AUTH_STORAGE_KEY, 'a'.repeat(2500));
  expect(signIn.getItem(AUTH_STORAGE_KEY)).toHaveLength(2500);
  fill();
  signIn.removeItem(AUTH_STORAGE_KEY);
  fill();
  // The removal left 2500 + 200 = 2700 characters of room, enough for these 2600.
  signIn.setItem(AUTH_STORAGE_KEY, 'b'.repeat(2600));
  expect(signIn.getItem(AUTH_STORAGE_KEY)).toHaveLength(2600);
});
