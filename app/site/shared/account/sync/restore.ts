import { sameJson } from '../../../lib/store/json';
import { holdsWork, syncedTools } from '../tools';
import { pull } from './pull';
import { sendAlone } from './push';
import { isChanged, markOfflineDirty } from './queue';
import { currentUser } from './stamps';
import type { Sync } from './state';
import { readLocal } from './stores';
import { putBack, setAside } from './waiting-restores';

export interface RestoreResult {
  /** Whether anything isn't as it was before. */
  hasChanged: boolean;
  failed: string[];
  /** Tools that this page doesn't have: they follow when a page of this device opens them. */
  waiting: string[];
  /** Tools of which the account has lost some older records of that time, since they lay beside a locked one. */
  incomplete: string[];
}

/** What a save point holds of a tool. */
interface Earlier {
  data: unknown;
  parts: unknown[];
  until: number;
}

type Outcome = 'restored' | 'unchanged' | 'failed' | 'waiting';

/**
 * Brings what a snapshot of the account holds, by tool, back on all devices: as new changes, which no pull and no
 * removal mark undoes. What has been added since stays, and what was changed after `until`. `onProgress` hears how much of
 * it is back, from 0 to 1.
 */
export async function restoreTools(
  sync: Sync,
  snapshot: Record<string, unknown>,
  until = Number.POSITIVE_INFINITY,
  onProgress: (share: number) => void = () => {},
): Promise<RestoreResult> {
  // The marks of that day are no data of the user's: each store lifts its own.
  const tools = syncedTools.filter(({ name }) => holdsWork(name) && holds(snapshot, name));
  const userId = currentUser(sync);
  const result: RestoreResult = { hasChanged: false, failed: [], waiting: [], incomplete: [] };
  /** Each tool's recent records are a piece, and so is each part with older ones. */
  const pieces = tools.reduce((sum, { name }) => sum + 1 + partsOf(snapshot, name).length, 0);
  let done = 0;
  for (const { name: tool, empty } of tools) {
    const parts = partsOf(snapshot, tool);
    const before = done;
    if (parts.includes(null)) result.incomplete.push(tool);
    const restore = sync.bindings.has(tool) ? restoreNow : restoreLater;
    let outcome: Outcome = 'failed';
    try {
      if (userId && currentUser(sync) === userId)
        outcome = await restore(
          sync,
          tool,
          { data: snapshot[tool] ?? empty, parts: parts.filter((part) => part !== null), until },
          () => onProgress(++done / pieces),
        );
    } catch (error) {
      console.error('[Account] not restored:', tool, error);
    }
    if (outcome === 'failed' || outcome === 'waiting') result[outcome].push(tool);
    result.hasChanged ||= outcome !== 'unchanged';
    // Some may have failed, or wait.
    done = before + 1 + parts.length;
    onProgress(done / pieces);
  }
  return result;
}

/** Whether a snapshot has anything of a tool: of some, only the older records may have been saved. */
function holds(snapshot: Record<string, unknown>, tool: string): boolean {
  return snapshot[tool] != null || partsOf(snapshot, tool).length > 0;
}

/** A tool's older records, in their parts. One that the account has lost is `null`. */
const partsOf = (snapshot: Record<string, unknown>, tool: string): unknown[] =>
  Object.keys(snapshot)
    .filter((name) => name.startsWith(`${tool}~`))
    .map((name) => snapshot[name]);

async function restoreNow(sync: Sync, tool: string, earlier: Earlier, onPiece: () => void): Promise<Outcome> {
  // It has to be later than all that the account knows. A save or another pull may overtake the first look.
  let found = await pull(sync, tool);
  if (found === 'dropped') found = await pull(sync, tool);
  if (found !== 'hasNews' && found !== 'settled') return 'failed';
  const binding = sync.bindings.get(tool);
  const before = binding && readLocal(binding);
  if (!(await putBack(sync, tool, earlier, onPiece))) return 'failed';
  // Of older records, nothing here tells.
  const isSame = earlier.parts.length === 0 && binding !== undefined && sameJson(readLocal(binding), before);
  await sendAlone(sync, tool);
  // What the device has stored is back: the engine goes on sending it, and tells how that goes.
  const isBack = binding?.isStored?.() || !sync.failed.has(tool);
  if (!currentUser(sync) || !isBack) return 'failed';
  return isSame ? 'unchanged' : 'restored';
}

/** Sets a tool's value aside for a page that has the tool: only its store knows how to renew the records. */
async function restoreLater(sync: Sync, tool: string, earlier: Earlier): Promise<Outcome> {
  const userId = currentUser(sync);
  const row = await sync.service.read(tool);
  if (currentUser(sync) !== userId) return 'failed';
  if (earlier.parts.length === 0 && sameJson(row?.data, earlier.data) && !isChanged(sync, tool))
    return 'unchanged';
  if (!setAside(sync, tool, { ...earlier, until: Math.min(earlier.until, Date.now()) })) return 'failed';
  markOfflineDirty(sync, tool);
  return 'waiting';
}
