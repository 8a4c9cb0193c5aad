import type { SafeStorage } from '../../safe-storage';
import { AUTH_STORAGE_KEY } from '../auth';

const ROOM_KEY = 'qv_sign_in_room_v1';
/** The next sign-in may be a little longer than the last. */
const SPARE = 200;

/**
 * Where the service's client keeps the sign-in. Page storage may be full when that expires, and what somebody writes then would
 * take its place: so it leaves something there that can make way for the next one.
 */
export function signInStorage(storage: SafeStorage): Pick<SafeStorage, 'getItem' | 'setItem' | 'removeItem'> {
  const lengthOf = (key: string) => storage.getItem(key)?.length ?? 0;
  const keepRoom = (length: number) => storage.setItem(ROOM_KEY, '-'.repeat(length));
  return {
    getItem: (key) => storage.getItem(key),
    setItem(key, value) {
      if (key === AUTH_STORAGE_KEY) storage.removeItem(ROOM_KEY);
      storage.setItem(key, value);
      if (key === AUTH_STORAGE_KEY) keepRoom(SPARE);
    },
    removeItem(key) {
      const length = lengthOf(key);
      storage.removeItem(key);
      if (key === AUTH_STORAGE_KEY && length > 0) keepRoom(length + lengthOf(ROOM_KEY));
    },
  };
}
