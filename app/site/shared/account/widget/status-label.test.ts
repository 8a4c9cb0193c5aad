/*
 * Checks the words, colour and age that statusLabel gives for each sync state, against a fixed
 * time, so no result depends on when the test runs.
 */
import { expect, test } from 'vitest';
import { type SyncStatus, startStatus } from '../sync/state';
import { statusLabel } from './status-label';

const now = Date.parse('2026-03-01T09:00:00');
/**
 * Fractions of a second probe the edges: 4.9 puts the last save 4900 ms back, just short of the 5
 * seconds from which an age is shown.
 */
const savedBefore = (seconds: number) => ({ state: 'synced' as const, lastSyncAt: now - seconds * 1000 });

/**
 * Two rows pin the order of the causes: a retry in 9 seconds outranks permanentFailure, but a full
 * account outranks the retry.
 */
const cases: [Partial<SyncStatus>, string][] = [
  [{ state: 'idle' }, 'synced: Signed in'],
  [{ state: 'syncing', lastSyncAt: now }, 'syncing: Syncing…'],
  [savedBefore(4.9), 'synced: All changes saved, just now'],
  [savedBefore(5), 'synced: All changes saved, 5s ago'],
  [savedBefore(59.9), 'synced: All changes saved, 59s ago'],
  [savedBefore(60), 'synced: All changes saved, 1m ago'],
  [savedBefore(3599), 'synced: All changes saved, 59m ago'],
  [savedBefore(3600 * 30), 'synced: All changes saved, 30h ago'],
  [{ state: 'error', retryIn: 9, permanentFailure: true }, 'error: Sync error, retrying in 9s…'],
  [{ state: 'error', permanentFailure: true }, 'error: Sync failed, will retry when online'],
  [{ state: 'error', lastError: 'network' }, 'error: Sync error, retrying…'],
  [{ state: 'error', lastError: 'needs_its_page' }, 'error: Not all saved yet, open these tools once'],
  [{ state: 'error', lastError: 'payload_too_large' }, 'error: Sync error, too much in one tool to save'],
  [
    { state: 'error', lastError: 'account_full', retryIn: 9 },
    'error: Your account is full, delete something in any tool',
  ],
  [{ state: 'offline' }, 'offline: Offline, changes will sync when online'],
];

test.each(cases)('%o reads "%s"', (status, text) => {
  // A case names the fields it is about, and startStatus fills in the others.
  const { look, label, detail } = statusLabel({ ...startStatus(), ...status }, now);
  expect(`${look}: ${[label, detail].filter(Boolean).join(', ')}`).toBe(text);
});
