import { isSameTime } from '../../../lib/store/latest';
import { MAX_PAYLOAD_BYTES, payloadOf, syncPullOne } from './push';
import { adoptVaultQueue, isChanged, isUnsaved, markOfflineDirty } from './queue';
import { followOwner } from './session';
import { currentUser, getLocalTs, hasArrived, keepPassingStamp, timeOf, timeOfSaving } from './stamps';
import {
  ACCOUNT_FULL,
  NEEDS_ITS_PAGE,
  type SaveEntry,
  type Sync,
  setSyncStatus,
  settleStatus,
  TOO_LARGE,
} from './state';
import { waitingRestore } from './waiting-restores';

const VISIBILITY_PULL_THROTTLE = 60_000;

/** The connection is back: every tool sees what it missed, and sends what failed before. */
export function handleOnline(sync: Sync): void {
  if (!currentUser(sync)) return;
  settleStatus(sync);
  pullAll(sync);
}

export function handleOffline(sync: Sync): void {
  setSyncStatus(sync, { state: currentUser(sync) ? 'offline' : 'idle' });
}

/**
 * Somebody comes back to the page: they may have worked elsewhere meanwhile. Of years of work, only what has changed is fetched.
 * Fulfils with the times of all rows, where it has looked for them.
 */
export async function handleBack(sync: Sync): Promise<Map<string, string> | undefined> {
  followOwner(sync);
  const now = Date.now();
  if (!currentUser(sync) || now - sync.lastVisibilityPull < VISIBILITY_PULL_THROTTLE) return undefined;
  sync.lastVisibilityPull = now;
  const times = await sync.service.times().catch(() => undefined);
  for (const tool of sync.bindings.keys()) {
    if (!times || !isUpToDate(sync, tool, times.get(tool))) void syncPullOne(sync, tool);
  }
  if (times && currentUser(sync)) settleStatus(sync, { lastSyncAt: now });
  return times;
}

/** Whether this page has met the tool's row of that time last, and nothing is on its way from here or there. */
function isUpToDate(sync: Sync, tool: string, time: string | undefined): boolean {
  const met = sync.bindings.get(tool)?.alwaysMerges
    ? sync.rows.get(tool)?.updated_at
    : getLocalTs(sync, tool);
  return isSameTime(met, time) && hasArrived(sync, tool) && !sync.unread.has(tool) && !isUnsaved(sync, tool);
}

/**
 * Another page has written to storage. Where it has wiped a tool, being late for the last user, that is fetched again;
 * and so is one for which recovery has left something there.
 */
export function handleStorage(sync: Sync): void {
  followOwner(sync);
  // The stores hear of it as well, and may have found room for what they hold.
  if (sync.passingStamps.size > 0) setTimeout(() => keepPassingStamps(sync));
  for (const [tool, reason] of sync.failed) {
    // Another page may have been what it took, or may have made room.
    const waitsForPage = [NEEDS_ITS_PAGE, TOO_LARGE, ACCOUNT_FULL].includes(reason);
    if (!waitsForPage || isChanged(sync, tool) || getLocalTs(sync, tool) === null) continue;
    sync.failed.delete(tool);
    settleStatus(sync);
  }
  for (const tool of sync.rows.keys()) {
    if (getLocalTs(sync, tool) !== null) continue;
    sync.rows.delete(tool);
    void syncPullOne(sync, tool);
  }
  for (const tool of sync.bindings.keys()) {
    const isIdle = !sync.pulls.has(tool) && !sync.failed.has(tool);
    if (isIdle && waitingRestore(sync, tool)) void syncPullOne(sync, tool);
  }
}

function keepPassingStamps(sync: Sync): void {
  for (const tool of [...sync.passingStamps.keys()]) keepPassingStamp(sync, tool);
}

function pullAll(sync: Sync): void {
  for (const tool of sync.bindings.keys()) void syncPullOne(sync, tool);
}

/**
 * The page closes: changes that still wait leave with it. Nobody hears whether they arrive, so they stay in the
 * queue until a later page finds them in the account.
 */
export function handleUnload(sync: Sync): void {
  if (!currentUser(sync)) return;
  clearTimeout(sync.batchTimer);
  for (const binding of sync.bindings.values()) clearTimeout(binding.timer);
  // The browser may keep the page and bring it back: then it looks at once what became of them.
  sync.lastVisibilityPull = 0;

  const updatedAt = timeOfSaving();
  const entries: SaveEntry[] = [];
  for (const tool of new Set([...sync.pending.keys(), ...sync.failed.keys()])) {
    const binding = sync.bindings.get(tool);
    const { entry, size = 0 } = binding ? payloadOf(sync, tool, binding, updatedAt) : {};
    if (!entry) continue;
    markOfflineDirty(sync, tool, timeOf(updatedAt));
    if (size <= MAX_PAYLOAD_BYTES) entries.push(entry);
    else console.warn('[Account] too large to save while the page closes:', tool);
  }
  if (entries.length > 0) sync.service.saveOnUnload(entries);
}

/** The device's database is open: it may know of failed saves that page storage had no room for. */
export async function restoreQueue(sync: Sync): Promise<void> {
  for (const tool of await adoptVaultQueue(sync)) void syncPullOne(sync, tool);
}
