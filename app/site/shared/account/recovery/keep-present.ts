import type { SupabaseClient } from '@supabase/supabase-js';
import { queuedAt } from '../sync/queue';
import { sendEverything, unsavedWork } from '../sync/session';
import type { Sync } from '../sync/state';

/** Another device may save the same tool in that moment. */
const TRIES = 3;
const SAVING_MS = 10_000;

interface Present {
  isKept: boolean;
  /** The tools whose latest changes the account lacks. */
  lacking: string[];
}

/**
 * Has the account keep what there is now as a save point of its own: a restore writes over it. That includes what this device has
 * yet to send.
 */
export async function keepPresent(client: SupabaseClient, sync: Sync): Promise<Present> {
  const lacking = await sendChanges(sync);
  if (lacking.length > 0) return { isKept: false, lacking };
  const { error } = await client.rpc('qv_snapshot_before_restore');
  if (error) console.error('[Account] no save point before the restore', error);
  return { isKept: !error, lacking };
}

/** Gives the tools whose changes can't be sent. Those that come meanwhile may wait: no restore touches them. */
async function sendChanges(sync: Sync): Promise<string[]> {
  const now = Date.now();
  const isMeant = (tool: string) => queuedAt(sync, tool) <= now || sync.failed.has(tool);
  let unsaved: string[] = [];
  for (let tries = 0; tries < TRIES; tries++) {
    await sendEverything(sync, SAVING_MS);
    unsaved = (await unsavedWork(sync)).filter(isMeant);
    if (unsaved.length === 0) break;
  }
  return unsaved;
}
