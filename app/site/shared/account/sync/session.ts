import { type SyncedTool, syncedTools, USER_DATA_KEYS } from '../tools';
import {
  currentUser,
  getLocalOwner,
  getLocalTs,
  removeKeys,
  removeLocalOwner,
  removeStamps,
  setLocalOwner,
  setLocalTs,
  timeOf,
} from './marks';
import { sendAlone, sendPending, syncPullOne } from './push';
import { emptyOfflineQueue, forget, isUnsaved, loadOfflineQueue } from './queue';
import { clearAllRetryState } from './retries';
import { type Sync, setSyncStatus, settleStatus, startStatus } from './state';
import { hasData, refreshTool, writeLocal } from './stores';

const HEARTBEAT_MS = 240_000;
const PULLED_FIRST = new Set(syncedTools.filter((tool) => tool.first).map((tool) => tool.name));

/** A user is published: whatever another account left goes, then the tools follow this one, the most used first. */
export async function handleSignedIn(sync: Sync, userId: string): Promise<void> {
  const owner = getLocalOwner(sync);
  if (owner && owner !== userId) {
    console.warn(
      '[Account] The data on this device belongs to another account and goes before this one syncs.',
    );
    stopWork(sync);
    clearLocalUserData(sync);
  }
  setLocalOwner(sync, userId);
  sync.userId = userId;
  sync.lastVisibilityPull = 0;
  setSyncStatus(sync, {
    state: 'syncing',
    pending: sync.bindings.size,
    retryIn: null,
    permanentFailure: false,
  });
  startLastSeenHeartbeat(sync);

  const tools = [...sync.bindings.keys()];
  await Promise.all(tools.filter((tool) => PULLED_FIRST.has(tool)).map((tool) => syncPullOne(sync, tool)));
  await Promise.all(tools.filter((tool) => !PULLED_FIRST.has(tool)).map((tool) => syncPullOne(sync, tool)));
  // A page without any store of its own has nothing that would report the end.
  if (tools.length === 0 && currentUser(sync)) settleStatus(sync, { lastSyncAt: Date.now() });
}

/** Sends what the account still lacks, for at most the given time. */
export async function sendEverything(sync: Sync, limitMs: number): Promise<void> {
  const alone = unsavedTools(sync).filter((tool) => !sync.pending.has(tool));
  const sending = Promise.all([
    sendPending(sync),
    confirmLastSaves(sync),
    ...alone.map((tool) => sendAlone(sync, tool)),
  ]);
  await Promise.race([sending, new Promise((resolve) => setTimeout(resolve, limitMs))]);
}

/**
 * What a sign-out would throw away unsent. That may be of tools that this page doesn't know: other pages left it, or
 * it was written before there was an account.
 */
export function unsavedTools(sync: Sync): string[] {
  const bound = [...sync.bindings.keys()].filter((tool) => isUnsaved(sync, tool));
  const others = syncedTools.filter((tool) => !sync.bindings.has(tool.name) && neverMetAccount(sync, tool));
  const names = others.map(({ name }) => name);
  return [...new Set([...bound, ...names, ...loadOfflineQueue(sync).keys(), ...sync.failed.keys()])];
}

function neverMetAccount(sync: Sync, { name, key, perUser, empty }: SyncedTool): boolean {
  if (getLocalTs(sync, name)) return false;
  try {
    return hasData(JSON.parse(sync.storage.getItem(perUser ? key + sync.userId : key) ?? ''), empty);
  } catch {
    return false;
  }
}

/** Whether the last save of a page that has closed arrived, nobody could hear then; the account's row tells. */
async function confirmLastSaves(sync: Sync): Promise<void> {
  const sent = [...loadOfflineQueue(sync)].filter(([tool]) => !sync.bindings.has(tool));
  if (sent.length === 0) return;
  const times = await sync.service.readTimes(sent.map(([tool]) => tool)).catch(() => new Map());
  for (const [tool, sentAt] of sent) {
    const time = times.get(tool);
    if (timeOf(time) !== sentAt) continue;
    setLocalTs(sync, tool, time);
    forget(sync, tool);
  }
}

/** The user signed out: nothing of theirs stays on the device. Running it again is harmless. */
export function handleSignedOut(sync: Sync): void {
  stopWork(sync);
  clearLocalUserData(sync);
  // Last, because other pages take this for the sign-out.
  removeLocalOwner(sync);
}

/**
 * The sign-in ended without the user's wish, as when it expired. Their data stays to be synced when they come back;
 * if somebody else does, the owner's mark makes it go. Where the mark itself has gone, another page has signed the
 * user out.
 */
export function handleLostSignIn(sync: Sync): void {
  const mark = getLocalOwner(sync);
  if (sync.ownerMark && !mark) {
    handleSignedOut(sync);
    return;
  }
  const isOurs = mark === sync.ownerMark;
  stopWork(sync);
  if (!isOurs) return;
  emptyOfflineQueue(sync);
  removeStamps(sync);
  sync.vault.clear();
}

function stopWork(sync: Sync): void {
  sync.userId = undefined;
  sync.ownerMark = null;
  clearInterval(sync.heartbeat);
  clearTimeout(sync.batchTimer);
  for (const binding of sync.bindings.values()) clearTimeout(binding.timer);
  clearAllRetryState(sync);
  sync.pending.clear();
  sync.failed.clear();
  sync.pulls.clear();
  sync.rows.clear();
  setSyncStatus(sync, startStatus());
}

/** The keys go first, and every store is empty before any shows itself again: none reads another's old data. */
export function clearLocalUserData(sync: Sync): void {
  sync.isWiping = true;
  try {
    for (const key of USER_DATA_KEYS) sync.storage.removeItem(key);
    removeKeys(sync, ['qv_my_library_meta_v1_']);
    removeStamps(sync);
    const emptied = [...sync.bindings].filter(([, binding]) => binding.emptyValue !== undefined);
    for (const [tool, binding] of emptied) writeLocal(binding, tool, structuredClone(binding.emptyValue));
    for (const [tool, binding] of emptied) refreshTool(binding, tool);
    emptyOfflineQueue(sync);
    sync.vault.clear();
  } finally {
    sync.isWiping = false;
  }
}

function startLastSeenHeartbeat(sync: Sync): void {
  clearInterval(sync.heartbeat);
  sync.service.updateLastSeen();
  sync.heartbeat = setInterval(() => sync.service.updateLastSeen(), HEARTBEAT_MS);
}
