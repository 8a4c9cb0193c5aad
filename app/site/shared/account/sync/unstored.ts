import { sameJson } from '../../../lib/store/json';
import { getLocalOwner, getLocalTs, keepPassingStamp } from './stamps';
import type { Sync } from './state';
import { readLocal } from './stores';

/**
 * A window that opens goes on from what an earlier one could keep in the device's database alone. True where the account may
 * lack some of that.
 */
export async function takeUnstored(sync: Sync, tool: string): Promise<boolean> {
  const binding = sync.bindings.get(tool);
  if (!binding?.alwaysMerges || !binding.follow) return false;
  const stored = readLocal(binding);
  await sync.vault.opened;
  const found = await sync.vault.readUnstored(tool);
  if (!found || found.userId !== getLocalOwner(sync)) return false;
  const local = readLocal(binding);
  const isFirst = getLocalTs(sync, tool) === null;
  binding.follow(found.data, found.line ?? [], stored);
  if (!isFirst) return !sameJson(readLocal(binding), local);
  sync.passingStamps.set(tool, found.met.stamp);
  sync.passingCopies.set(tool, found.met.copy);
  keepPassingStamp(sync, tool);
  return false;
}

/** Whether the device's database keeps all that page storage has refused of a tool. */
export async function keepsUnstored(sync: Sync, tool: string): Promise<boolean> {
  const binding = sync.bindings.get(tool);
  const found = await sync.vault.readUnstored(tool);
  return (
    binding !== undefined &&
    found !== null &&
    found.userId === getLocalOwner(sync) &&
    sameJson(found.data, readLocal(binding))
  );
}
