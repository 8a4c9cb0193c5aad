import { showNotice } from '../../../lib/ui/overlays/notice';
import type { SafeStorage } from '../../safe-storage';
import { AUTH_STORAGE_KEY } from '../auth';

const ROOM_KEY = 'qv_sign_in_room_v1';
/** The next sign-in may be a little longer than the last. */
const SPARE = 200;
/** More than most sign-ins need. */
const FIRST = 4000;

/** Leaves room for a sign-in where there is none yet: a guest's work may have filled page storage by then. */
export function keepRoomForSignIn(storage: SafeStorage): void {
  const isMissing = [AUTH_STORAGE_KEY, ROOM_KEY].every((key) => storage.getItem(key) === null);
  if (isMissing) storage.setItem(ROOM_KEY, '-'.repeat(FIRST));
}

const NO_ROOM =
  'This browser’s storage is full, so you are signed in on this page only. Delete something you no longer need, and sign in again.';
const LONG_NOTICE_MS = 12_000;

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
      if (key !== AUTH_STORAGE_KEY) return storage.setItem(key, value);
      const room = lengthOf(ROOM_KEY);
      storage.removeItem(ROOM_KEY);
      storage.setItem(key, value);
      const isKept = storage.getItem(key) === value;
      keepRoom(isKept ? SPARE : room);
      if (!isKept) showNotice(NO_ROOM, LONG_NOTICE_MS);
    },
    removeItem(key) {
      const length = lengthOf(key);
      storage.removeItem(key);
      if (key === AUTH_STORAGE_KEY && length > 0) keepRoom(length + lengthOf(ROOM_KEY));
    },
  };
}
