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
  const found = readStored(sync, RESTORE_PREFIX + tool);
  return isRecord(found)
    ? { data: found.data, parts: listIn(found.parts), until: Number(found.until) || 0 }
    : undefined;
}

/** Two parts of a value as one. No record is in both, for its id names its part. */
function joined(one: unknown, other: unknown): unknown {
  if (Array.isArray(one) && Array.isArray(other)) return [...one, ...other];
  if (!isRecord(one) || !isRecord(other)) return other ?? one;
  const both = { ...one };
  for (const [name, value] of Object.entries(other))
    both[name] = name in one ? joined(one[name], value) : value;
  return both;
}

/** Hands the value to the tool's store as a change of the user's; false where the user has left meanwhile. */
export async function putBack(sync: Sync, tool: string, restore: Restore): Promise<boolean> {
  const userId = currentUser(sync);
  const binding = sync.bindings.get(tool);
  if (!userId || !binding) return false;
  await catchUpOnRemovals(sync, binding);
  const older = await Promise.all((restore.parts ?? []).map((part) => sync.parts.unpack(String(part))));
  if (currentUser(sync) !== userId) return false;
  try {
    // The recent records come last: of two versions of one, theirs is the later.
    for (const data of [...(older.length > 0 ? [older.map(parseJson).reduce(joined)] : []), restore.data]) {
      // Each time the store goes through all that it has.
      await breathe();
      if (currentUser(sync) !== userId) return false;
      if (binding.restore) binding.restore(data, restore.until);
      else binding.setLocal(data);
    }
  } finally {
    // A window that is closed earlier leaves all of it to the next. A store that needs the room tries again below.
    sync.storage.removeItem(RESTORE_PREFIX + tool);
  }
  markPending(sync, tool);
  refreshTool(binding, tool);
  return true;
}
