import { sameJson } from '../../../lib/store/json';
import { isRecord, listIn, parseJson } from '../../../lib/store/storage';
import type { Recovery } from '../types';
import { catchUpOnRemovals } from './parts';
import { markPending } from './queue';
import { currentUser } from './stamps';
import type { Sync } from './state';
import { readLocal, readStored, refreshTool } from './stores';

/** How the key of a tool's waiting restore begins; the tool's name follows. */
export const RESTORE_PREFIX = 'qv_restore_v1_';

/** An earlier value of a tool that is to hold again, but for what has changed after `until`. */
interface Restore {
  data: unknown;
  /** The older records of that time, in their parts as the account has them. */
  parts?: unknown[];
  until: number;
  /** Where this page has seen the restore begin. */
  recovery?: Recovery;
}

/** Keeps a restore until a page has the tool; false when page storage has no room for it. */
export function setAside({ storage }: Sync, tool: string, restore: Restore): boolean {
  const text = JSON.stringify(restore);
  storage.setItem(RESTORE_PREFIX + tool, text);
  return storage.getItem(RESTORE_PREFIX + tool) === text;
}

export function waitingRestore(sync: Sync, tool: string): Restore | undefined {
  if (sync.restoring.has(tool)) return undefined;
  const found = readStored(sync, RESTORE_PREFIX + tool);
  return isRecord(found)
    ? { data: found.data, parts: listIn(found.parts), until: Number(found.until) || 0 }
    : undefined;
}

/**
 * Hands the value to the tool's store as a change of the user's. False where the user has left meanwhile. `onPiece` hears of
 * each part that was unpacked.
 */
export async function putBack(
  sync: Sync,
  tool: string,
  restore: Restore,
  onPiece = () => {},
): Promise<boolean> {
  const userId = currentUser(sync);
  const binding = sync.bindings.get(tool);
  if (!userId || !binding) return false;
  await catchUpOnRemovals(sync, binding);
  const older: unknown[] = [];
  for (const part of restore.parts ?? []) {
    older.push(parseJson(await sync.parts.unpack(String(part))));
    onPiece();
  }
  // In one go: each change costs as much as there is in the store, and a page may draw all of it.
  const earlier = (older.length > 0 && (await binding.parts?.join(older, restore.data))) || restore.data;
  if (currentUser(sync) !== userId) return false;
  sync.restoring.add(tool);
  try {
    const { until, recovery } = restore;
    const base = recovery?.held.get(tool);
    if (binding.restore) await binding.restore(earlier, until, recovery);
    else if (base === undefined || sameJson(readLocal(binding), base)) binding.setLocal(earlier);
  } finally {
    sync.restoring.delete(tool);
    // A window that is closed earlier leaves all of it to the next. A store that needs the room tries again below.
    sync.storage.removeItem(RESTORE_PREFIX + tool);
  }
  if (currentUser(sync) !== userId) return false;
  markPending(sync, tool);
  refreshTool(binding, tool);
  return true;
}
