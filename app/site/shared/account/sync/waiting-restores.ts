import { breathe } from '../../../lib/basics/timing';
import { isRecord, listIn, parseJson } from '../../../lib/store/storage';
import { catchUpOnRemovals } from './parts';
import { markPending } from './queue';
import { currentUser } from './stamps';
import type { Sync } from './state';
import { readStored, refreshTool } from './stores';

/** How the key of a tool's waiting restore begins; the tool's name follows. */
export const RESTORE_PREFIX = 'qv_restore_v1_';

/** An earlier value of a tool that is to hold again, but for what has changed after `until`. */
interface Restore {
  data: unknown;
  /** The older records of that time, in their parts as the account has them. */
  parts?: unknown[];
  until: number;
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
 * Hands the value to the tool's store as a change of the user's, piece by piece: years of work at a stretch would hold up the
 * page. False where the user has left meanwhile.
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
  const older: string[] = [];
  for (const part of restore.parts ?? []) older.push(await sync.parts.unpack(String(part)));
  if (currentUser(sync) !== userId) return false;
  sync.restoring.add(tool);
  try {
    // The recent records come last: of two versions of one, theirs is the later.
    for (const piece of [...older.map((text) => () => parseJson(text)), () => restore.data]) {
      await breathe();
      if (currentUser(sync) !== userId) return false;
      if (binding.restore) await binding.restore(piece(), restore.until);
      else binding.setLocal(piece());
      onPiece();
    }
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
