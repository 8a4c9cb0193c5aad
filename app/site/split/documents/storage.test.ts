/*
 * Writes eight sessions through pageStorage into a window whose store is a Map, then checks which
 * of them are left.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { pageStorage } from './storage';

afterEach(() => void vi.unstubAllGlobals());

test('of sessions long ago, the device keeps what the user has a part in', () => {
  // This owner must equal the id that getIdentity gives, or write returns true without storing
  // anything.
  const stored = new Map([['zan_sync_owner_v1', 'ann']]);
  const safeLS = {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => void stored.set(key, value),
  };
  const CostudySession = { getIdentity: () => ({ userId: 'ann' }) };
  vi.stubGlobal('window', { safeLS, CostudySession, dispatchEvent: () => true });
  const doc = (id: string, updatedAt: number, more = {}) => ({
    id,
    updatedAt,
    ownerId: 'ben',
    body: id,
    ...more,
  });
  for (let week = 1; week <= 8; week++) {
    const docs = [doc('theirs', week), ...(week === 2 ? [doc('hers', week, { hasWritten: true })] : [])];
    pageStorage.write(`WEEK${week}`, { docs, activeId: null, removed: [], joinedAt: week } as never);
  }
  // Weeks 4 to 8 are the five last used. Week 2 stays for its document with hasWritten, without
  // the other one.
  expect(pageStorage.codes().sort()).toEqual([2, 4, 5, 6, 7, 8].map((week) => `WEEK${week}`));
  expect(pageStorage.read('WEEK2')).toMatchObject({ docs: [{ id: 'hers' }] });
});
