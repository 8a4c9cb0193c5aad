import { readJson, readSession, recordIn, removeKey, writeJson, writeSession } from './storage';

/**
 * Leaves something for the next page of this window that needs it. The key has to be among those that go when the user signs out: this can't
 * be done for what a window has of its own, which only has its number.
 */
export function leaveHere(key: string, value: object): void {
  const stamp = Date.now();
  writeSession(key, writeJson(key, { ...value, stamp }) ? stamp : 0);
}

/** Takes what was left for this window. Its room may be needed. */
export function takeLeft(key: string): Record<string, unknown> | undefined {
  const stamp = readSession(key);
  const left = stamp ? recordIn(readJson(key)) : {};
  if (!stamp || left.stamp !== stamp) return undefined;
  removeKey(key);
  return left;
}
