import { sameJson } from '../../../lib/json';
import { latestChoiceHolds } from '../tools';
import { forget } from './queue';
import {
  type Binding,
  getLocalTs,
  hasData,
  Refusal,
  readLocal,
  refreshTool,
  type SavedRow,
  type Sync,
  setLocalTs,
  setSyncStatus,
  settleStatus,
  timeOf,
  writeLocal,
} from './state';
import type { VaultRecord } from './vault';

/** What a pull found out about a tool. */
export interface Findings {
  row: SavedRow | undefined;
  /** When this device last wrote the row or took it over. */
  stamp: string | null;
  hasLocalData: boolean;
  merges: boolean;
  /** This device's copy of the last confirmed save; only looked up where the store is empty. */
  copy: VaultRecord | null;
}

/**
 * What to do then: send the store's value, merge it with the account's, put the account's value or the device's
 * copy in its place, or leave all as it is.
 */
export type Decision = 'push' | 'merge' | 'replace' | 'restore' | 'settle';

export function decidePull({ row, stamp, hasLocalData, merges, copy }: Findings): Decision {
  if (!row) {
    if (hasLocalData) return 'push';
    return copy ? 'restore' : 'settle';
  }
  if (isLater(stamp, row.updated_at)) return 'push';
  if (hasLocalData) return merges ? 'merge' : 'replace';
  return copy && copy.savedAt > timeOf(row.updated_at) ? 'restore' : 'replace';
}

function isLater(stamp: string | null, rowTime: string | null | undefined): boolean {
  return Boolean(stamp && rowTime) && timeOf(stamp) > timeOf(rowTime);
}

/** How a pull ended: with something that the account doesn't have yet, without, without an answer, or too late. */
export type Outcome = 'hasNews' | 'settled' | 'failed' | 'dropped';

/** Takes over what the account holds of a tool. */
export async function pull(sync: Sync, tool: string): Promise<Outcome> {
  const { session } = sync;
  const binding = sync.bindings.get(tool);
  if (!session || !binding) return 'dropped';
  const number = ++sync.pullCount;
  sync.pulls.set(tool, number);
  const isCurrent = () => sync.pulls.get(tool) === number && sync.session?.userId === session.userId;

  setSyncStatus(sync, { state: 'syncing' });
  let row: SavedRow | undefined;
  try {
    row = await sync.service.read(tool);
    if (row?.data === null) row = undefined;
  } catch (error) {
    if (!isCurrent()) return 'dropped';
    reportFailure(sync, tool, error);
    return 'failed';
  }
  if (!isCurrent()) return 'dropped';

  let copy: VaultRecord | null = null;
  if (!hasData(binding, readLocal(binding))) {
    copy = await sync.vault.read(tool);
    if (!isCurrent()) return 'dropped';
  }
  const local = readLocal(binding);
  const stamp = getLocalTs(sync, tool);
  const findings = {
    row,
    stamp,
    hasLocalData: hasData(binding, local),
    merges: Boolean(binding.mergeLocal),
    copy,
  };
  return carryOut(sync, tool, binding, decidePull(findings), { ...findings, local });
}

function carryOut(
  sync: Sync,
  tool: string,
  binding: Binding,
  decision: Decision,
  { row, stamp, copy, local }: Findings & { local: unknown },
): Outcome {
  if (decision === 'push') return 'hasNews';
  if (decision === 'restore') {
    console.info('[Account] Restoring this device’s copy of', tool, copy?.savedAt);
    writeLocal(binding, tool, copy?.data);
    refreshTool(binding, tool);
    return 'hasNews';
  }

  const value = decision === 'merge' ? merged(binding, tool, local, row?.data) : row?.data;
  if (decision !== 'settle') writeLocal(binding, tool, value);
  if (row?.updated_at) setLocalTs(sync, tool, row.updated_at);
  refreshTool(binding, tool);

  // What only this device had has to reach the others too.
  const chosenElsewhere = latestChoiceHolds.has(tool) && stamp !== null && !sync.pending.has(tool);
  const hasNews = decision === 'merge' && !chosenElsewhere && !sameJson(value, row?.data);
  if (hasNews) sync.pending.delete(tool);
  else forget(sync, tool);
  settleStatus(sync, { lastSyncAt: Date.now() });
  return hasNews ? 'hasNews' : 'settled';
}

function merged(binding: Binding, tool: string, local: unknown, remote: unknown): unknown {
  try {
    return binding.mergeLocal?.(local, remote);
  } catch (error) {
    console.error('[Account] mergeLocal failed', tool, error);
    return remote;
  }
}

function reportFailure(sync: Sync, tool: string, error: unknown): void {
  if (error instanceof Refusal) {
    console.error('[Account] pull error', tool, error.message);
    setSyncStatus(sync, { state: 'error', lastError: 'pull' });
  } else {
    console.error('[Account] pull failed', tool, error);
    setSyncStatus(sync, { state: sync.isOnline() ? 'error' : 'offline', lastError: 'network' });
  }
}
