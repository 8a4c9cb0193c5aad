import { waitAtMost } from '../../../lib/basics/timing';
import { leftByGuest } from '../../../lib/store/guest';
import { sameJson } from '../../../lib/store/json';
import { lineKey } from '../../../lib/store/page-copy';
import { partsKey } from '../../../lib/store/parts';
import { isRecord, recordIn } from '../../../lib/store/storage';
import { OTHER_USER_KEYS, OTHER_USER_PREFIXES, type SyncedTool, syncedTools } from '../tools';
import { sendAlone, sendPending, syncPullOne } from './push';
import { adoptVaultQueue, emptyOfflineQueue, forget, isUnsaved, loadOfflineQueue, queuedAt } from './queue';
import { clearAllRetryState } from './retries';
import {
  currentUser,
  getLocalOwner,
  getLocalTs,
  isStored,
  keepCopy,
  removeKeys,
  removeLocalOwner,
  removeStamp,
  removeStamps,
  setLocalOwner,
  setLocalTs,
  timeOf,
} from './stamps';
import { type Sync, setSyncStatus, settleStatus, startStatus } from './state';
import { hasData, readStored, refreshTool, storageKey, writeLocal } from './stores';
import { RESTORE_PREFIX, waitingRestore } from './waiting-restores';

const HEARTBEAT_MS = 240_000;
/** Not every browser has a database for us. */
const VAULT_MS = 1000;
const PULLED_FIRST = new Set(syncedTools.filter((tool) => tool.first).map((tool) => tool.name));

/** A user is published: whatever another account left goes, then the tools follow this one, the most used first. */
export async function handleSignedIn(sync: Sync, userId: string): Promise<void> {
  followOwner(sync);
  if (isLeaving(sync)) return;
  const isFirst = getLocalOwner(sync) === null;
  const isTakeover = isAnothers(sync, userId);
  if (isTakeover) {
    console.warn(
      '[Account] The data on this device belongs to another account and goes before this one syncs.',
    );
    stopWork(sync);
    clearLocalUserData(sync);
  }
  setLocalOwner(sync, userId);
  if (isFirst) takeOverFromGuest(sync);
  sync.holder ??= sync.ownerAtSignIn;
  if (sync.holder !== userId && sync.ownerAtSignIn === userId) return leave(sync, isTakeover);
  sync.stage = 'holding';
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
  // Whoever waits for a tool also waits for those before it.
  for (const tool of tools) sync.pulls.set(tool, ++sync.pullCount);
  await Promise.all(tools.filter((tool) => PULLED_FIRST.has(tool)).map((tool) => syncPullOne(sync, tool)));
  await Promise.all(tools.filter((tool) => !PULLED_FIRST.has(tool)).map((tool) => syncPullOne(sync, tool)));
  // A page without any store of its own has nothing that would report the end.
  if (tools.length === 0 && currentUser(sync)) settleStatus(sync, { lastSyncAt: Date.now() });
}

/** Whether the device holds another account's data, which goes when this user comes. */
export function isAnothers(sync: Sync, userId: string): boolean {
  const owner = getLocalOwner(sync);
  return owner !== null && owner !== userId;
}

/** What lies here was nobody's, and is the user's from now on, in the tools of all pages. */
function takeOverFromGuest(sync: Sync): void {
  for (const { key, name, empty } of syncedTools) {
    const stored = readStored(sync, key);
    const left = leftByGuest(stored, { tool: name, empty });
    if (left !== stored) sync.storage.setItem(key, JSON.stringify(left));
  }
}

/**
 * Another page has signed the user out, and perhaps the next one in. However late this one finds out, it may have
 * written after the wipe: it wipes again, and opens anew.
 */
export function followOwner(sync: Sync): void {
  const owner = getLocalOwner(sync);
  sync.holder ??= owner;
  if (owner === sync.holder && sync.stage === 'wiped') sync.stage = 'holding';
  if (owner === sync.holder || isLeaving(sync)) return;
  if (sync.stage === 'holding') {
    stopWork(sync);
    clearLeftovers(sync);
    leave(sync, true);
  } else if (owner) {
    leave(sync, false);
  }
}

function isLeaving({ stage }: Sync): boolean {
  return stage === 'leaving';
}

function leave(sync: Sync, wipes: boolean): void {
  stopWork(sync);
  sync.stage = 'leaving';
  sync.reopen(wipes);
}

/** Sends what the account still lacks, for at most the given time. Then the queue tells what is left. */
export async function sendEverything(sync: Sync, limitMs: number): Promise<void> {
  await waitAtMost(limitMs, Promise.all([sendPending(sync), sendLeftBehind(sync)]));
  // Another window may have written over a note there.
  await waitAtMost(VAULT_MS, adoptVaultQueue(sync));
}

/** Sends what waits for no batch, because its save has failed or another page has left it. */
async function sendLeftBehind(sync: Sync): Promise<void> {
  await adoptVaultQueue(sync);
  const alone = unsavedTools(sync).filter((tool) => !sync.pending.has(tool));
  await Promise.all([confirmLastSaves(sync), ...alone.map((tool) => sendAlone(sync, tool))]);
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

/** Of what is unsaved, the tools in which the user would miss something: that they have opened a chapter is no work. */
export async function unsavedWork(sync: Sync): Promise<string[]> {
  // Until a page has read its older records, any of them counts as unsaved.
  const reading = [...sync.bindings.values()].map(({ parts }) => parts?.read());
  await waitAtMost(VAULT_MS, Promise.all(reading));
  const tools = unsavedTools(sync);
  const areMissed = await Promise.all(tools.map((tool) => isWorkUnsaved(sync, tool)));
  return tools.filter((_, index) => areMissed[index]);
}

/** Whether an unsaved tool differs from what the account has in anything but what pages have noted by themselves. */
async function isWorkUnsaved(sync: Sync, name: string): Promise<boolean> {
  const tool = syncedTools.find((known) => known.name === name);
  if (!tool?.log) return true;
  if (tool.log === true) return false;
  const { log, empty } = tool;
  const [copy, parts] = await Promise.all([
    sync.vault.read(name),
    sync.parts.read(name, new Map()).catch(() => []),
  ]);
  const workIn = (value: unknown) => withMembersOf(empty, log, value);
  return (
    !isStored(sync, name) ||
    parts.some(({ part }) => part.isChanged) ||
    !sameJson(workIn(storedValue(sync, tool) ?? empty), workIn(copy?.data ?? empty))
  );
}

function neverMetAccount(sync: Sync, tool: SyncedTool): boolean {
  return !getLocalTs(sync, tool.name) && hasData(storedValue(sync, tool), tool.empty);
}

/** What the device has stored of a tool, as the account would hold it. */
function storedValue(sync: Sync, tool: SyncedTool): unknown {
  const stored = readStored(sync, storageKey(tool, sync.userId ?? getLocalOwner(sync) ?? undefined));
  return withMembersOf(tool.empty, tool.deviceOnly ?? [], stored);
}

function withMembersOf(empty: unknown, names: string[], value: unknown): unknown {
  if (!isRecord(value)) return value;
  return { ...value, ...Object.fromEntries(names.map((name) => [name, recordIn(empty)[name]])) };
}

/** Settles what pages sent while they closed. Nobody heard whether it arrived, but the account's row tells. */
export async function confirmLastSaves(sync: Sync): Promise<void> {
  const userId = currentUser(sync);
  const confirmLastSave = async (tool: SyncedTool, sentAt: number) => {
    const row = await sync.service.read(tool.name).catch(() => undefined);
    if (!row || currentUser(sync) !== userId || waitingRestore(sync, tool.name)) return;
    if (timeOf(row.updated_at) !== sentAt && !sameJson(row.data, storedValue(sync, tool))) return;
    // The row may be there, and older records still on their way.
    const parts = await sync.parts.read(tool.name, new Map()).catch(() => []);
    if (currentUser(sync) !== userId || parts.some(({ part }) => part.isChanged)) return;
    setLocalTs(sync, tool.name, row.updated_at);
    keepCopy(sync, tool.name, row);
    forget(sync, tool.name, sentAt);
  };
  const sent = syncedTools.filter(({ name }) => !sync.bindings.has(name) && queuedAt(sync, name) > 0);
  await Promise.all(sent.map((tool) => confirmLastSave(tool, queuedAt(sync, tool.name))));
}

/** The user signed out: nothing of theirs stays on the device. Running it again is harmless. */
export function handleSignedOut(sync: Sync): void {
  stopWork(sync);
  clearLocalUserData(sync);
  // Last, because other pages take this for the sign-out.
  removeLocalOwner(sync);
  if (!isLeaving(sync)) sync.stage = 'wiped';
}

/**
 * The sign-in ended without the user's wish, as when it expired. Their data stays to be synced when they come back, with
 * all that the device knows of the account, as after a time without a connection. If somebody else comes, all of it
 * goes, because the device still names its owner.
 */
export function handleLostSignIn(sync: Sync): void {
  followOwner(sync);
  if (sync.isUnnamed) leaveUnnamed(sync);
  stopWork(sync);
}

/**
 * Where the device names no owner, a page can't tell a lost sign-in from a sign-out on another page, and the next user
 * would take what it has written since for nobody's. So the data goes, unless the account lacks some. An owner named
 * now could follow the other page's sign-out, and cost whoever comes next what they write before they sign in.
 */
function leaveUnnamed(sync: Sync): void {
  const wipes = getLocalOwner(sync) === null && unsavedTools(sync).length === 0;
  if (wipes) clearLocalUserData(sync);
  leave(sync, wipes);
}

function stopWork(sync: Sync): void {
  sync.userId = undefined;
  sync.ownerAtSignIn = null;
  sync.isUnnamed = false;
  clearInterval(sync.heartbeat);
  clearTimeout(sync.batchTimer);
  for (const binding of sync.bindings.values()) clearTimeout(binding.timer);
  clearAllRetryState(sync);
  sync.pending.clear();
  sync.failed.clear();
  sync.unread.clear();
  sync.pulls.clear();
  sync.rows.clear();
  sync.met.clear();
  sync.withoutRoom.clear();
  setSyncStatus(sync, startStatus());
}

/** Takes the last user's data off the device. Of the next one's, what only this device has stays. */
export function clearLeftovers(sync: Sync): void {
  const isTheirs = ({ name }: SyncedTool) =>
    !sync.queuedHere.has(name) && (queuedAt(sync, name) > 0 || !getLocalTs(sync, name));
  if (getLocalOwner(sync)) wipe(sync, syncedTools.filter(isTheirs));
  else clearLocalUserData(sync);
}

function clearLocalUserData(sync: Sync): void {
  removeStamps(sync);
  wipe(sync, []);
  emptyOfflineQueue(sync);
}

/**
 * Empties all tools but the spared ones. The keys go first, and every store is empty before any shows itself again:
 * none reads another's old data.
 */
function wipe(sync: Sync, spared: SyncedTool[]): void {
  const goes = (tool: string) => !spared.some(({ name }) => name === tool);
  sync.isWiping = true;
  try {
    for (const key of OTHER_USER_KEYS) sync.storage.removeItem(key);
    removeKeys(sync, OTHER_USER_PREFIXES);
    for (const { name, key, perUser } of syncedTools.filter(({ name }) => goes(name))) {
      if (perUser) removeKeys(sync, [key]);
      else for (const each of [key, lineKey(key), partsKey(key)]) sync.storage.removeItem(each);
      sync.storage.removeItem(RESTORE_PREFIX + name);
      removeStamp(sync, name);
      forget(sync, name);
    }
    const emptied = [...sync.bindings].filter(
      ([tool, { emptyValue }]) => goes(tool) && emptyValue !== undefined,
    );
    for (const [tool, binding] of emptied) writeLocal(binding, tool, structuredClone(binding.emptyValue));
    for (const [tool, binding] of emptied) refreshTool(binding, tool);
    sync.vault.clear();
    void sync.parts
      .clear(spared.length > 0 ? 'others' : 'all')
      .catch((error) => console.warn('[Account] older records not removed:', error));
  } finally {
    sync.isWiping = false;
  }
}

function startLastSeenHeartbeat(sync: Sync): void {
  clearInterval(sync.heartbeat);
  sync.service.updateLastSeen();
  sync.heartbeat = setInterval(() => sync.service.updateLastSeen(), HEARTBEAT_MS);
}
