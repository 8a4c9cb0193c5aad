import { isRecord } from '../../../lib/storage';
import { clearRetryState } from './retries';
import type { Sync } from './state';

const OFFLINE_QUEUE_KEY = 'zan_offline_queue_v1';

/**
 * The offline queue: the tools whose last save failed, kept until one succeeds. Pages share it, so each reads it
 * again before it writes.
 */
export function loadOfflineQueue(sync: Sync): Map<string, number> {
  return new Map([...readStored(sync), ...sync.queued]);
}

function readStored({ storage }: Sync): Map<string, number> {
  try {
    const stored: unknown = JSON.parse(storage.getItem(OFFLINE_QUEUE_KEY) ?? '');
    return new Map(isRecord(stored) ? (Object.entries(stored) as [string, number][]) : []);
  } catch {
    return new Map();
  }
}

function store({ storage }: Sync, queue: Map<string, number>): void {
  try {
    storage.setItem(OFFLINE_QUEUE_KEY, JSON.stringify(Object.fromEntries(queue)));
  } catch (error) {
    console.warn('[Account] offline queue not stored; this device’s own copy carries it:', error);
  }
}

export function markOfflineDirty(sync: Sync, tool: string, dirtyAt = Date.now()): void {
  sync.queued.set(tool, dirtyAt);
  store(sync, loadOfflineQueue(sync));
  sync.vault.queue(tool, dirtyAt);
}

export function clearOfflineDirty(sync: Sync, tool: string): void {
  sync.queued.delete(tool);
  const queue = readStored(sync);
  if (queue.delete(tool)) store(sync, queue);
  sync.vault.unqueue(tool);
}

export function emptyOfflineQueue(sync: Sync): void {
  sync.queued.clear();
  store(sync, new Map());
  sync.vault.clearQueue();
}

/** Nothing of the tool waits any more: it is saved, or there is nothing to save. */
export function forget(sync: Sync, tool: string): void {
  clearRetryState(sync, tool);
  clearOfflineDirty(sync, tool);
  sync.pending.delete(tool);
  sync.failed.delete(tool);
}
