import { sameJson } from '../../../lib/store/json';
import { REMOVALS } from '../../../lib/store/removals';
import { syncedTools } from '../tools';
import { currentUser } from './marks';
import { pull } from './pull';
import { sendAlone } from './push';
import { isChanged, markOfflineDirty } from './queue';
import type { Sync } from './state';
import { putBack, setAside } from './waiting-restores';

/**
 * Brings what a snapshot of the account holds, by tool, back on all devices: as new changes, which no pull and no
 * removal mark undoes. What has been added since stays. Fulfils with the tools that it couldn't be done for.
 */
export async function restoreTools(sync: Sync, snapshot: Record<string, unknown>): Promise<string[]> {
  // The marks of that day are no data of the user's: each store lifts its own.
  const tools = syncedTools
    .map(({ name }) => name)
    .filter((tool) => tool !== REMOVALS && snapshot[tool] != null);
  const failed: string[] = [];
  for (const tool of tools) {
    const restore = sync.bindings.has(tool) ? restoreNow : restoreLater;
    const isDone = await restore(sync, tool, snapshot[tool]).catch((error) => {
      console.error('[Account] not restored:', tool, error);
      return false;
    });
    if (!isDone) failed.push(tool);
  }
  return failed;
}

async function restoreNow(sync: Sync, tool: string, data: unknown): Promise<boolean> {
  // It has to be later than all that the account knows.
  const outcome = await pull(sync, tool);
  if (outcome !== 'hasNews' && outcome !== 'settled') return false;
  if (!(await putBack(sync, tool, { data, until: Number.POSITIVE_INFINITY }))) return false;
  await sendAlone(sync, tool);
  return currentUser(sync) !== undefined && !sync.failed.has(tool);
}

/** Only its store knows how to renew a tool's records, so the value waits in the queue for a page that has it. */
async function restoreLater(sync: Sync, tool: string, data: unknown): Promise<boolean> {
  const userId = currentUser(sync);
  if (!userId) return false;
  const row = await sync.service.read(tool);
  if (currentUser(sync) !== userId) return false;
  if (sameJson(row?.data, data) && !isChanged(sync, tool)) return true;
  if (!setAside(sync, tool, { data, until: Date.now() })) return false;
  markOfflineDirty(sync, tool);
  return true;
}
