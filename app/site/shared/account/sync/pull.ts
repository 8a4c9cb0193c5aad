import { sameJson } from '../../../lib/store/json';
import { isSameTime } from '../../../lib/store/latest';
import { latestChoiceHolds } from '../tools';
import { baseOf, hearOfMeeting, mayMissRemovals, readCopy } from './base';
import { catchUpOnRemovals, exchangeParts } from './parts';
import { forget, isChanged, isUnsaved, markOfflineDirty, markPending } from './queue';
import { currentUser, followRow, getLocalTs, keepCopy, noteOlderComing, setLocalTs, timeOf } from './stamps';
import {
  ACCOUNT_FULL,
  type Binding,
  Refusal,
  reasonIn,
  type SavedRow,
  type Sync,
  setSyncStatus,
  settleStatus,
} from './state';
import { hasData, readLocal, refreshTool } from './stores';
import type { VaultRecord } from './vault';

/** What a pull found out about a tool. */
export interface Findings {
  row: SavedRow | undefined;
  /** Nobody else has saved since: this device's value follows on the row. */
  isKnown: boolean;
  /** The user has changed the store since. */
  isChanged: boolean;
  hasLocalData: boolean;
  merges: boolean;
  /** This device's copy of what it saved last; only looked up where the store is empty. */
  copy: VaultRecord | null;
}

/**
 * What a pull does: send the store's value, merge it with the account's, put the account's value or the device's copy
 * in its place, or leave all as it is.
 */
export type Decision = 'push' | 'merge' | 'replace' | 'restore' | 'settle';

export function decidePull(findings: Findings): Decision {
  const { row, isKnown, isChanged, hasLocalData, merges, copy } = findings;
  if (!row) {
    if (hasLocalData) return 'push';
    return copy?.data ? 'restore' : 'settle';
  }
  // Merged, something that the user has just deleted would come back.
  if (isChanged && (isKnown || !merges)) return 'push';
  if (hasLocalData) return merges ? 'merge' : 'replace';
  const rowTime = timeOf(row.updated_at);
  // The user has emptied the store, and nobody has saved since.
  if (copy?.savedAt === rowTime && !copy.data) return 'settle';
  return copy?.data && copy.savedAt > rowTime ? 'restore' : 'replace';
}

/**
 * How a pull ended: with something that the account doesn't have yet, without, too late, without room for older records there, or
 * without an answer.
 */
export type Outcome = 'hasNews' | 'settled' | 'dropped' | 'refused' | 'full' | 'unreached';

/** Takes over what the account holds of a tool. */
export async function pull(sync: Sync, tool: string): Promise<Outcome> {
  const userId = currentUser(sync);
  const binding = sync.bindings.get(tool);
  if (!userId || !binding) return 'dropped';
  const number = ++sync.pullCount;
  sync.pulls.set(tool, number);
  const isCurrent = () => sync.pulls.get(tool) === number && currentUser(sync) === userId;

  setSyncStatus(sync, { state: 'syncing' });
  const stamp = getLocalTs(sync, tool);
  let outcome: Outcome;
  try {
    const row = await sync.service.read(tool);
    // Another page has saved or pulled meanwhile, perhaps after this answer left. An old one would be taken for what was met last.
    const isOvertaken = () => {
      const time = getLocalTs(sync, tool);
      return time !== stamp && !isSameTime(time, row?.updated_at);
    };
    if (isCurrent() && isOvertaken()) return await pull(sync, tool);
    // That there was nothing when the device first asked holds no longer.
    if (isCurrent() && row && stamp === null && binding.parts) noteOlderComing(sync, tool);
    if (isCurrent() && row && !sameJson(row.data, readLocal(binding))) await catchUpOnRemovals(sync, binding);
    if (isCurrent() && row && stamp === null) await binding.beforeFirstMeeting?.(row.data);
    if (isCurrent() && row?.data) await binding.beforeMeeting?.(row.data);
    // The user may have changed something since, and that mustn't be joined with an old answer.
    if (isCurrent() && isOvertaken()) return await pull(sync, tool);
    // The parts come after this, so that they hold what others have changed in the row, too.
    // Two pages that join one row at the same moment would each add its words.
    const join = () =>
      sync.alone(tool, async () => {
        await hearOfMeeting(sync, tool);
        return isOvertaken() ? 'too late' : joinChanges(sync, tool, binding, row, isCurrent);
      });
    const hasJoined = await join();
    if (isCurrent() && hasJoined === 'too late') return await pull(sync, tool);
    // After the row was read, or what leaves it meanwhile would be seen in neither.
    if (isCurrent()) await exchangeParts(sync, tool, binding);
    const needsCopy = !latestChoiceHolds.has(tool) && !hasData(readLocal(binding), binding.emptyValue);
    const copy = isCurrent() && needsCopy ? await readCopy(sync, tool) : null;
    if (!isCurrent()) return 'dropped';
    if (isOvertaken()) return await pull(sync, tool);
    // Another page may have changed something while the parts came.
    const isLate = !hasJoined && (await join()) === 'too late';
    if (!isCurrent()) return 'dropped';
    if (isLate) return await pull(sync, tool);
    outcome = carryOut(sync, tool, binding, row, copy);
  } catch (error) {
    // Whether the account lacks anything is asked next, and a page that has just opened doesn't know yet.
    await binding.parts?.read();
    if (!isCurrent()) return 'dropped';
    sync.pulls.delete(tool);
    return reportFailure(sync, tool, error);
  }
  sync.pulls.delete(tool);
  settleStatus(sync, { lastSyncAt: Date.now() });
  return outcome;
}

/**
 * Joins the device's unsent changes with those that the account has since the same version, or takes what that has where the
 * device is new; false where that version isn't known, or there is nothing to join.
 */
async function joinChanges(
  sync: Sync,
  tool: string,
  binding: Binding,
  row: SavedRow | undefined,
  isCurrent: () => boolean,
): Promise<boolean> {
  const stamp = getLocalTs(sync, tool);
  const last = await baseOf(sync, tool, binding, row);
  // Where the row itself was never met, its older records may have come in parts.
  const known = last ?? (isUnsaved(sync, tool) ? binding.parts && binding.emptyValue : undefined);
  if (!row?.data) return false;
  if (known === undefined) return takeRecent(sync, tool, binding, row, isCurrent);
  const base = (await binding.parts?.inAccount(known, row.data)) ?? known;
  // Another window has joined it meanwhile. From the earlier base, its words would come twice.
  if (getLocalTs(sync, tool) !== stamp) return false;
  const local = readLocal(binding);
  // Where page storage was full, all that was written here may lie in parts.
  const hasOwn = hasData(local, binding.emptyValue) || binding.parts?.areUnsaved();
  if (!isCurrent() || !binding.mergeLocal || !hasOwn) return false;
  const isOutdated = mayMissRemovals(binding, stamp);
  const own = (isOutdated && binding.parts?.withoutGone(local, base, row.data)) || local;
  binding.setLocal(binding.mergeLocal(own, row.data, base), { base, received: row.data });
  // The older records are still to come, and the window may close before they are there.
  const met = { ...row, data: binding.parts?.withEarlier(known, row.data) ?? row.data };
  // Until now, that the two had never met told that there is something to save.
  if (stamp === null) markOfflineDirty(sync, tool);
  if (binding.parts && (stamp === null || isOutdated)) noteOlderComing(sync, tool);
  noteMet(sync, tool, met);
  return true;
}

/** A new device has the recent records before the older ones are there: people look for them first. */
async function takeRecent(
  sync: Sync,
  tool: string,
  binding: Binding,
  row: SavedRow,
  isCurrent: () => boolean,
): Promise<boolean> {
  if (!binding.parts || getLocalTs(sync, tool) !== null) return false;
  const copy = await readCopy(sync, tool);
  const isNew = !copy && getLocalTs(sync, tool) === null && !hasData(readLocal(binding), binding.emptyValue);
  if (!isCurrent() || !isNew || isUnsaved(sync, tool)) return false;
  binding.setLocal(row.data);
  noteMet(sync, tool, row);
  return true;
}

function noteMet(sync: Sync, tool: string, row: SavedRow): void {
  const isKnown = isSameTime(getLocalTs(sync, tool), row.updated_at);
  setLocalTs(sync, tool, row.updated_at);
  sync.met.set(tool, row);
  keepCopy(sync, tool, row, isKnown);
}

function carryOut(
  sync: Sync,
  tool: string,
  binding: Binding,
  saved: SavedRow | undefined,
  copy: VaultRecord | null,
): Outcome {
  const local = readLocal(binding);
  const stamp = getLocalTs(sync, tool);
  const row = saved?.data === null ? undefined : saved;
  const merges = binding.mergeLocal !== undefined;
  const hasLocalData = hasData(local, binding.emptyValue);
  // When the two first meet, a store that can't merge gives way to the account; a choice made here doesn't.
  const counts = latestChoiceHolds.has(tool)
    ? isChanged(sync, tool) || (stamp === null && hasLocalData)
    : isChanged(sync, tool) && (stamp !== null || merges);
  const isMet = stamp !== null && isSameTime(stamp, row?.updated_at ?? '');
  const decision = decidePull({
    row,
    isKnown: !binding.alwaysMerges && isMet,
    isChanged: counts,
    hasLocalData,
    // What only this device has would come back. But a value that has met this very row has missed nothing, however old that is.
    merges: merges && (isUnsaved(sync, tool) || isMet || !mayMissRemovals(binding, stamp)),
    copy,
  });
  const keepsLocal = decision === 'push' || decision === 'settle';
  const value = keepsLocal ? local : valueFor(sync, tool, binding, decision, { local, row, copy });
  if (!keepsLocal) binding.setLocal(value);
  followRow(sync, tool, saved);
  // The copy follows too: it may hold a text that another device has locked since.
  if (!keepsLocal && row) keepCopy(sync, tool, row, isMet);
  if (decision !== 'push') refreshTool(binding, tool);

  // What only this device had has to reach the others too.
  const isTakenAsItIs = decision === 'replace' && !binding.parts;
  const own = binding.alwaysMerges && !isTakenAsItIs ? readLocal(binding) : value;
  const isSame =
    sameJson(own, row?.data) || (row !== undefined && binding.parts?.isSame(own, row.data) === true);
  const differs = !isSame || binding.holdsRemoved?.(row?.data) === true;
  // A change that looks like the row may still have to undo a save that is on its way, and a lock has to lock the past.
  const hasNews = decision !== 'settle' && (differs || isChanged(sync, tool));
  if (!hasNews) forget(sync, tool);
  else if (!sync.pending.has(tool)) markPending(sync, tool);
  return hasNews ? 'hasNews' : 'settled';
}

/** What the store is to hold. A copy that is restored joins what the account has by now. */
function valueFor(
  sync: Sync,
  tool: string,
  binding: Binding,
  decision: Decision,
  { local, row, copy }: { local: unknown } & Pick<Findings, 'row' | 'copy'>,
): unknown {
  if (decision === 'replace') return row?.data;
  const own = decision === 'restore' ? copy?.data : local;
  if (decision === 'restore') console.info('[Account] Restoring this device’s copy of', tool, copy?.savedAt);
  if (!row || !binding.mergeLocal) return own;
  try {
    // What has never met the account began from nothing.
    return binding.mergeLocal(
      own,
      row.data,
      getLocalTs(sync, tool) === null ? binding.emptyValue : undefined,
    );
  } catch (error) {
    console.error('[Account] mergeLocal failed', tool, error);
    // The account's value may take the place of what it has had already, never of what only this device has.
    if (isUnsaved(sync, tool)) throw error;
    return row.data;
  }
}

function reportFailure(sync: Sync, tool: string, error: unknown): Outcome {
  if (error instanceof Refusal) {
    console.error('[Account] pull error', tool, error.message);
    const isFull = reasonIn(error.message) === ACCOUNT_FULL;
    setSyncStatus(sync, { state: 'error', lastError: isFull ? ACCOUNT_FULL : 'pull' });
    return isFull ? 'full' : 'refused';
  }
  console.error('[Account] pull failed', tool, error);
  setSyncStatus(sync, { state: sync.isOnline() ? 'error' : 'offline', lastError: 'network' });
  return 'unreached';
}
