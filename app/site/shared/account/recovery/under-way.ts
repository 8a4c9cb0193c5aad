import type { SupabaseClient } from '@supabase/supabase-js';
import { isRecord, listIn, readJson, recordIn, removeKey, writeJson } from '../../../lib/store/storage';
import { toast, toastFailure } from '../../../lib/ui/overlays/notice';
import type { Account } from '../auth';
import { openAllStores } from '../left-behind';
import { forgetHeld, heldNow, heldThen, type RestoreResult, restoreTools } from '../sync/restore';
import type { Sync } from '../sync/state';
import { whyTooLarge } from '../too-large';
import { holdsWork, syncedTools } from '../tools';
import { keepPresent } from './keep-present';
import { notesBeforeLocks } from './locked-texts';
import { sealThePast } from './seal-past';

/**
 * Which save point is being restored, since when, and whether what was there before is kept. A window that is closed meanwhile
 * leaves it to the next page.
 */
const UNDER_WAY = 'qv_restoring_v1';
/** Held by the page that restores: two at once would each undo the other. */
const LOCK = 'qv-restore';

/** What of an account is to hold again. */
interface Wish {
  point: string;
  /** Also what notes said that were locked since. */
  withLocked: boolean;
}

/** What came of it. */
export interface Recovered extends RestoreResult {
  /** What to tell of the tools that are back on this device alone, since the account has no room for them. */
  unsaved: string[];
  /** What became of the wish for the texts of locked notes, where it was in vain. */
  lockedTexts?: 'none' | 'refused';
  /**
   * Given where all is as it was, since the account couldn't keep that first: the tools whose latest changes it lacks.
   */
  lacking?: string[];
}

/**
 * Brings a save point back; nothing where it can't be had. What the user changes meanwhile stays, in any window: for that, all
 * stores have to be open before. `onProgress` hears how much is back, from 0 to 1.
 */
export function restorePoint(
  account: Account,
  wish: Wish,
  onProgress: (share: number) => void,
): Promise<Recovered | undefined> {
  return navigator.locks.request(LOCK, async () => {
    const at = Date.now();
    writeJson(UNDER_WAY, { ...wish, at });
    const held = heldNow(account.sync, at);
    try {
      return await restore(account, wish, { at, held }, onProgress);
    } catch (error) {
      console.error('[Account] the snapshot could not be loaded', error);
      return undefined;
    } finally {
      finish(account);
    }
  });
}

/** Goes on with a restore that was cut short. What the user has changed since it began stays. */
export async function finishRestore(account: Account): Promise<void> {
  if (readJson(UNDER_WAY) === undefined || !account.session) return;
  await navigator.locks.request(LOCK, { ifAvailable: true }, async (lock) => {
    const { point, withLocked, at } = recordIn(readJson(UNDER_WAY));
    if (!lock || !point) return;
    // Without an answer of the service, the next page tries again.
    const wish = { point: String(point), withLocked: withLocked === true };
    const began = Number(at) || 0;
    const held = await heldThen(account.sync, began);
    // Nothing is back by then, and nobody could tell what the user has changed since.
    const result = held && (await restore(account, wish, { at: began, held }));
    finish(account);
    if (result?.lockedTexts === 'refused')
      toastFailure(
        'Data recovery was cut short. For what notes said before they were locked, sign in again and start it once more.',
      );
    else if (result?.failed.length === 0 && result.unsaved.length > 0) toastFailure(result.unsaved.join(' '));
    else if (result?.failed.length === 0) toast('Data recovery was cut short, and is complete now.');
    else toastFailure('Data recovery was cut short. Start it again from the account menu.');
  });
}

function finish({ sync }: Account): void {
  removeKey(UNDER_WAY);
  forgetHeld(sync);
}

async function restore(
  { client, sync }: Account,
  { point, withLocked }: Wish,
  { at, held: noted }: { at: number; held: Map<string, unknown> | ReturnType<typeof heldNow> },
  onProgress?: (share: number) => void,
): Promise<Recovered | undefined> {
  if (!client) return undefined;
  // What waits for a sign-in like this one would be missing.
  await sealThePast(client);
  // Years of sermons have no room to wait for their own page, and what waits would trouble whoever signs out.
  const [data, notes, held] = await Promise.all([
    loadData(client, point),
    withLocked ? notesBeforeLocks(client, point) : [],
    noted,
    openAllStores(),
  ]);
  if (!data) return undefined;
  const tellUnsaved = () => syncedTools.flatMap((tool) => whyTooLarge(sync, tool) ?? []);
  const lacking = await lackingBefore(client, sync);
  if (lacking) {
    const nothing = { hasChanged: false, waiting: [], incomplete: [] };
    return { ...nothing, failed: toolsIn(data), unsaved: tellUnsaved(), lacking };
  }
  const notebook = recordIn(data.notebook);
  const withNotes = { ...notebook, notes: [...listIn(notebook.notes), ...(notes ?? [])] };
  const restored = await restoreTools(
    sync,
    notes?.length ? { ...data, notebook: withNotes } : data,
    { at, held },
    onProgress,
  );
  const result = { ...restored, unsaved: tellUnsaved() };
  if (!withLocked || notes?.length) return result;
  return { ...result, lockedTexts: notes ? 'none' : 'refused' };
}

/** Has the account keep what is there before anything is restored; gives what it lacks where it can't. */
async function lackingBefore(client: SupabaseClient, sync: Sync): Promise<string[] | undefined> {
  const underWay = recordIn(readJson(UNDER_WAY));
  // A window that was closed since has done that.
  if (underWay.isPresentKept) return undefined;
  const { isKept, lacking } = await keepPresent(client, sync);
  if (!isKept) return lacking;
  writeJson(UNDER_WAY, { ...underWay, isPresentKept: true });
  return undefined;
}

/**
 * Each tool's value, by its name; nothing where the save point has gone. That is all of an account, so it comes only for
 * the one that is wanted.
 */
async function loadData(client: SupabaseClient, id: string): Promise<Record<string, unknown> | undefined> {
  const { data, error } = await client.rpc('qv_get_account_snapshot', { p_id: id });
  if (error) throw error;
  return isRecord(data) ? data : undefined;
}

/** The tools that a save point holds. Their older records have rows of their own. */
const toolsIn = (data: Record<string, unknown>): string[] =>
  [...new Set(Object.keys(data).map((name) => name.replace(/~.*/, '')))].filter(holdsWork);
