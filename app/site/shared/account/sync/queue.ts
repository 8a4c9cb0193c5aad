import { isRecord } from '../../../lib/store/storage';
import { getLocalTs } from './marks';
import { clearRetryState } from './retries';
import type { Sync } from './state';
import { hasData, readLocal } from './stores';

const OFFLINE_QUEUE_KEY = 'zan_offline_queue_v1';

/**
 * The offline queue: the tools whose last save failed or couldn't be confirmed, kept until one succeeds. Pages share
 * it, so each reads it again before it writes.
 */
export function loadOfflineQueue({ storage, unstoredQueue }: Sync): Map<string, number> {
  if (unstoredQueue) return new Map(unstoredQueue);
  try {
    const stored: unknown = JSON.parse(storage.getItem(OFFLINE_QUEUE_KEY) ?? '');
    return new Map(isRecord(stored) ? (Object.entries(stored) as [string, number][]) : []);
  } catch {
    return new Map();
  }
}

function saveOfflineQueue(sync: Sync, queue: Map<string, number>): void {
  const text = JSON.stringify(Object.fromEntries(queue));
  sync.storage.setItem(OFFLINE_QUEUE_KEY, text);
  const isStored = sync.storage.getItem(OFFLINE_QUEUE_KEY) === text;
  sync.unstoredQueue = isStored ? undefined : queue;
  if (!isStored) console.warn('[Account] no room for the offline queue; this device’s own copy carries it');
}

export function markOfflineDirty(sync: Sync, tool: string, dirtyAt = Date.now()): void {
  saveOfflineQueue(sync, loadOfflineQueue(sync).set(tool, dirtyAt));
  sync.vault.queue(tool, dirtyAt);
}

function clearOfflineDirty(sync: Sync, tool: string, upTo: number): void {
  const queue = loadOfflineQueue(sync);
  if ((queue.get(tool) ?? 0) > upTo) return;
  if (queue.delete(tool)) saveOfflineQueue(sync, queue);
  sync.vault.unqueue(tool);
}

export function emptyOfflineQueue(sync: Sync): void {
  saveOfflineQueue(sync, new Map());
  sync.vault.clearQueue();
}

/**
 * Nothing of the tool waits any more: it is saved, or there is nothing to save. What another page queued later than
 * the given moment still does.
 */
export function forget(sync: Sync, tool: string, upTo = Number.POSITIVE_INFINITY): void {
  clearRetryState(sync, tool);
  clearOfflineDirty(sync, tool, upTo);
  sync.pending.delete(tool);
  sync.failed.delete(tool);
}

/** Whether the user has changed the tool since it was last saved. */
export function isChanged(sync: Sync, tool: string): boolean {
  return sync.pending.has(tool) || loadOfflineQueue(sync).has(tool);
}

/** Whether the account may lack something of the tool: a change, or all of it, because the two never met. */
export function isUnsaved(sync: Sync, tool: string): boolean {
  const binding = sync.bindings.get(tool);
  const neverMet = binding !== undefined && getLocalTs(sync, tool) === null;
  return isChanged(sync, tool) || (neverMet && hasData(readLocal(binding), binding.emptyValue));
}
