import { syncedTools, USER_DATA_KEYS } from '../tools';
import { sendPending } from './binding';
import { sendAgain, syncPullOne } from './push';
import { emptyOfflineQueue, loadOfflineQueue } from './queue';
import { clearAllRetryState } from './retries';
import {
  refreshTool,
  removeKeys,
  type Session,
  type Sync,
  setSyncStatus,
  settleStatus,
  startStatus,
  writeLocal,
} from './state';

/** The account whose data lies on this device. */
const LOCAL_OWNER_KEY = 'zan_sync_owner_v1';
const HEARTBEAT_MS = 240_000;
const PULLED_FIRST = new Set(syncedTools.filter((tool) => tool.first).map((tool) => tool.name));

/** A user is published: whatever another account left goes, then the tools follow this one, the most used first. */
export async function handleSignedIn(sync: Sync, session: Session): Promise<void> {
  const owner = sync.storage.getItem(LOCAL_OWNER_KEY);
  if (owner && owner !== session.userId) {
    console.warn(
      '[Account] The data on this device belongs to another account and goes before this one syncs.',
    );
    clearLocalUserData(sync);
  }
  sync.storage.setItem(LOCAL_OWNER_KEY, session.userId);
  sync.session = session;
  sync.pending.clear();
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
  if (tools.length === 0 && sync.session) settleStatus(sync, { lastSyncAt: Date.now() });
}

/**
 * Sends what still waits, for at most the given time, and tells what remains unsent. To be asked before a sign-out,
 * which throws it away.
 */
export async function sendEverything(sync: Sync, limitMs: number): Promise<string[]> {
  const unsent = () => [
    ...new Set([...sync.pending, ...loadOfflineQueue(sync).keys(), ...sync.failed.keys()]),
  ];
  if (unsent().length === 0) return [];
  const queued = [...loadOfflineQueue(sync).keys()].filter((tool) => !sync.pending.has(tool));
  const sending = Promise.all([sendPending(sync), ...queued.map((tool) => sendAgain(sync, tool))]);
  await Promise.race([sending, new Promise((resolve) => setTimeout(resolve, limitMs))]);
  return unsent();
}

/** The user signed out: nothing of theirs stays on the device. Running it again is harmless. */
export function handleSignedOut(sync: Sync): void {
  stopWork(sync);
  setSyncStatus(sync, startStatus());
  clearLocalUserData(sync);
}

/**
 * The sign-in ended without the user's wish, as when it expired. Their data stays to be synced when they come back;
 * if somebody else does, the owner's mark makes it go. Where a user was signed in and the mark is missing, another
 * page has signed them out.
 */
export function handleLostSignIn(sync: Sync, wasSignedIn: boolean): void {
  if (wasSignedIn && !sync.storage.getItem(LOCAL_OWNER_KEY)) {
    handleSignedOut(sync);
    return;
  }
  stopWork(sync);
  removeKeys(sync);
  sync.vault.clear();
}

function stopWork(sync: Sync): void {
  sync.session = undefined;
  clearInterval(sync.heartbeat);
  clearTimeout(sync.batchTimer);
  for (const binding of sync.bindings.values()) clearTimeout(binding.timer);
  clearAllRetryState(sync);
  sync.pending.clear();
  sync.failed.clear();
  sync.pulls.clear();
  emptyOfflineQueue(sync);
}

/** The keys go first, and every store is empty before any shows itself again: none reads another's old data. */
export function clearLocalUserData(sync: Sync): void {
  sync.isWiping = true;
  try {
    for (const key of [...USER_DATA_KEYS, LOCAL_OWNER_KEY]) sync.storage.removeItem(key);
    removeKeys(sync, ['zan_sync_ts_v1_', 'qv_my_library_meta_v1_']);
    const emptied = [...sync.bindings].filter(([, binding]) => binding.emptyValue !== undefined);
    for (const [tool, binding] of emptied) writeLocal(binding, tool, structuredClone(binding.emptyValue));
    for (const [tool, binding] of emptied) refreshTool(binding, tool);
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
