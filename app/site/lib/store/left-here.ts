import { readJson, readSession, recordIn, removeKey, writeJson, writeSession } from './storage';

/**
 * Leaves something for the next page of this window that needs it. It stands in the storage that all windows share, since only there it goes as
 * the user signs out: the key has to be among those that do. The window itself keeps no more than the number by which it knows it again.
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
