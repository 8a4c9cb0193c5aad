import { changeTime } from '../../../lib/store/latest';
import { parseJson, recordIn } from '../../../lib/store/storage';
import { OFFLINE_QUEUE_KEY } from '../core/offline-queue';
import { clearRetryState } from './retries';
import { currentUser, getLocalOwner, getLocalTs, keepPassingStamp, keepUnstored } from './stamps';
import { type Sync, setSyncStatus } from './state';
import { hasData, readLocal, readStored } from './stores';

/**
 * The offline queue: the tools with a change that the account isn't known to have, each with the time of the last.
 * It outlasts the page. Pages share it, so each reads it again before it writes.
 */
export function loadOfflineQueue(sync: Sync): Map<string, number> {
  const stored = Object.entries(recordIn(readStored(sync, OFFLINE_QUEUE_KEY)))
    .map(([tool, time]): [string, number] => [tool, Number(time) || 0])
    .filter(([tool, time]) => time > (sync.savedInQueue.get(tool) ?? -1));
  return new Map([...stored, ...sync.unstoredQueue]);
}

function saveOfflineQueue(sync: Sync, queue: Map<string, number>): boolean {
  const text = JSON.stringify(Object.fromEntries(queue));
  sync.storage.setItem(OFFLINE_QUEUE_KEY, text);
  const isStored = sync.storage.getItem(OFFLINE_QUEUE_KEY) === text;
  if (isStored) sync.savedInQueue.clear();
  return isStored;
}

export function markOfflineDirty(sync: Sync, tool: string, dirtyAt = changeTime(queuedAt(sync, tool))): void {
  const queue = loadOfflineQueue(sync).set(tool, dirtyAt);
  if (saveOfflineQueue(sync, queue)) {
    sync.unstoredQueue.clear();
  } else {
    sync.unstoredQueue.set(tool, dirtyAt);
    console.warn('[Account] no room for the offline queue; this device’s own copy carries it');
  }
  sync.vault.queue(tool, dirtyAt);
}

/** Takes in changes that only the vault knows of, because page storage had no room; fulfils with their tools. */
export async function adoptVaultQueue(sync: Sync): Promise<string[]> {
  const queue = await sync.vault.readQueue();
  // Another page may have sent since what this one couldn't note of its tools.
  for (const tool of [...sync.unstoredQueue.keys()]) {
    if (!sync.bindings.has(tool)) sync.unstoredQueue.delete(tool);
  }
  const known = loadOfflineQueue(sync);
  const missing = [...queue].filter(([tool]) => !known.has(tool));
  for (const [tool, dirtyAt] of missing) markOfflineDirty(sync, tool, dirtyAt);
  return missing.map(([tool]) => tool);
}

/** The time of a tool's last change in the queue; 0 where it isn't there. */
export function queuedAt(sync: Sync, tool: string): number {
  return loadOfflineQueue(sync).get(tool) ?? 0;
}

/**
 * Notes a change of the user's: in the queue, as long as the device's data is an account's, signed in or not. False
 * while it isn't to be sent.
 */
export function markPending(sync: Sync, tool: string): boolean {
  if (sync.isWiping || sync.stage === 'leaving') return false;
  const isSignedIn = currentUser(sync) !== undefined;
  keepPassingStamp(sync, tool);
  keepUnstored(sync, tool);
  if (isSignedIn || getLocalOwner(sync)) {
    markOfflineDirty(sync, tool);
    sync.queuedHere.add(tool);
  }
  if (!isSignedIn) return false;
  const isNew = !sync.pending.has(tool);
  sync.pending.set(tool, ++sync.changeCount);
  if (isNew || sync.status.state === 'synced') {
    setSyncStatus(sync, { state: sync.isOnline() ? 'syncing' : 'offline', pending: sync.pending.size });
  }
  return true;
}

export function countEdit({ edits }: Sync, tool: string): void {
  edits.set(tool, (edits.get(tool) ?? 0) + 1);
}

/** Counts what the user changes in another window, which notes it in the queue. */
export function countEditsElsewhere(sync: Sync, { key, oldValue, newValue }: StorageEvent): void {
  if (key !== OFFLINE_QUEUE_KEY) return;
  const before = recordIn(parseJson(oldValue));
  for (const [tool, time] of Object.entries(recordIn(parseJson(newValue)))) {
    if (time !== before[tool]) countEdit(sync, tool);
  }
}

function clearOfflineDirty(sync: Sync, tool: string, upTo: number): void {
  const queue = loadOfflineQueue(sync);
  const time = queue.get(tool) ?? 0;
  if (time > upTo) return;
  sync.unstoredQueue.delete(tool);
  if (queue.delete(tool) && !saveOfflineQueue(sync, queue)) sync.savedInQueue.set(tool, time);
  sync.queuedHere.delete(tool);
  // Another window may have queued a change in this moment. Its note in page storage is then written over, and this one stays.
  sync.vault.unqueue(tool, upTo);
}

export function emptyOfflineQueue(sync: Sync): void {
  sync.unstoredQueue.clear();
  saveOfflineQueue(sync, new Map());
  sync.queuedHere.clear();
  sync.vault.clearQueue();
}

/**
 * Nothing of the tool waits any more: it is saved, or there is nothing to save. What was queued later than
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
  if (isChanged(sync, tool) || binding?.parts?.areUnsaved()) return true;
  return (
    binding !== undefined &&
    getLocalTs(sync, tool) === null &&
    hasData(readLocal(binding), binding.emptyValue)
  );
}
