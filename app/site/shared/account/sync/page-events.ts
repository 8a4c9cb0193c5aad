import { drainOfflineToolIfReady } from './binding';
import { MAX_PAYLOAD_BYTES, payloadOf, syncPullOne } from './push';
import { loadOfflineQueue, markOfflineDirty } from './queue';
import { type SaveEntry, type Sync, setSyncStatus } from './state';

const VISIBILITY_PULL_THROTTLE = 60_000;

/** The connection is back: what failed before is tried again, and the other tools see what they missed. */
export function handleOnline(sync: Sync): void {
  if (!sync.session) return;
  const queue = loadOfflineQueue(sync);
  for (const tool of sync.bindings.keys()) {
    if (queue.has(tool)) drainOfflineToolIfReady(sync, tool);
    else void syncPullOne(sync, tool);
  }
}

export function handleOffline(sync: Sync): void {
  setSyncStatus(sync, { state: sync.session ? 'offline' : 'idle' });
}

/** Somebody comes back to the page: they may have worked elsewhere meanwhile. */
export function handleVisible(sync: Sync): void {
  const now = Date.now();
  if (!sync.session || now - sync.lastVisibilityPull < VISIBILITY_PULL_THROTTLE) return;
  sync.lastVisibilityPull = now;
  for (const tool of sync.bindings.keys()) void syncPullOne(sync, tool);
}

/** The page closes: changes that still wait leave with it. */
export function handleUnload(sync: Sync): void {
  if (!sync.session) return;
  const waiting = new Set([
    ...sync.pending,
    ...[...sync.bindings].filter(([, binding]) => binding.timer !== undefined).map(([tool]) => tool),
  ]);
  clearTimeout(sync.batchTimer);
  for (const binding of sync.bindings.values()) clearTimeout(binding.timer);

  const updatedAt = new Date().toISOString();
  const entries: SaveEntry[] = [];
  for (const tool of waiting) {
    const binding = sync.bindings.get(tool);
    const payload = binding && payloadOf(binding, tool, updatedAt);
    if (!payload || 'skip' in payload) continue;
    if (JSON.stringify(payload.entry.data).length <= MAX_PAYLOAD_BYTES) entries.push(payload.entry);
    else console.warn('[Account] too large to save while the page closes:', tool);
  }
  if (entries.length > 0) sync.service.saveOnUnload(entries);
}

/** The device's database is open: it may know of failed saves that page storage had no room for. */
export async function restoreQueue(sync: Sync): Promise<void> {
  const known = loadOfflineQueue(sync);
  for (const [tool, dirtyAt] of await sync.vault.readQueue()) {
    if (known.has(tool)) continue;
    markOfflineDirty(sync, tool, dirtyAt);
    drainOfflineToolIfReady(sync, tool);
  }
}
