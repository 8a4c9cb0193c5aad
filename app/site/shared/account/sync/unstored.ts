import { sameJson } from '../../../lib/store/json';
import { getLocalOwner, getLocalTs, keepPassingStamp } from './stamps';
import type { Sync } from './state';
import { readLocal, refreshTool } from './stores';

/**
 * A window that opens goes on from what an earlier one could keep in the device's database alone. True where the account may
 * lack some of that.
 */
export async function takeUnstored(sync: Sync, tool: string): Promise<boolean> {
  const binding = sync.bindings.get(tool);
  if (!binding?.alwaysMerges || !binding.mergeLocal) return false;
  const stored = readLocal(binding);
  await sync.vault.opened;
  const found = await sync.vault.readUnstored(tool);
  if (!found || found.userId !== getLocalOwner(sync)) return false;
  const local = readLocal(binding);
  const both = binding.mergeLocal(local, found.data, stored);
  if (sameJson(both, local)) return false;
  const isFirst = getLocalTs(sync, tool) === null;
  binding.setLocal(both, { base: stored, received: found.data });
  refreshTool(binding, tool);
  if (!isFirst) return true;
  sync.passingStamps.set(tool, found.met.stamp);
  sync.passingCopies.set(tool, found.met.copy);
  keepPassingStamp(sync, tool);
  return false;
}
