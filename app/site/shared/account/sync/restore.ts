import { waitAtMost } from '../../../lib/basics/timing';
import { sameJson } from '../../../lib/store/json';
import { isSameTime } from '../../../lib/store/latest';
import { listIn, recordIn } from '../../../lib/store/storage';
import { holdsWork, type SyncedTool, syncedTools } from '../tools';
import type { Recovery } from '../types';
import { readCopy } from './base';
import { pull } from './pull';
import { sendAlone } from './push';
import { isChanged, markOfflineDirty } from './queue';
import { currentUser, getLocalTs } from './stamps';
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
  recovery: Recovery | undefined;
}

/** When a restore began, and what the stores of this page held then, by tool. */
export interface Beginning {
  at: number;
  held?: Map<string, unknown>;
}

/** A browser without a database for us never opens it. */
const PATIENCE_MS = 5000;

type Outcome = 'restored' | 'unchanged' | 'failed' | 'waiting';

/**
 * Brings what a snapshot of the account holds, by tool, back on all devices: as new changes, which no pull and no
 * removal mark undoes. What has been added since stays, and what the user has changed since the restore began. `onProgress`
 * hears how much of it is back, from 0 to 1.
 */
export async function restoreTools(
  sync: Sync,
  snapshot: Record<string, unknown>,
  { at, held }: Beginning = { at: Number.POSITIVE_INFINITY },
  onProgress: (share: number) => void = () => {},
): Promise<RestoreResult> {
  // The marks of that day are no data of the user's: each store lifts its own.
  const isMeant = ({ name }: SyncedTool) => holdsWork(name) && holds(snapshot, name);
  // Whoever had nothing in any folder by then may lack the folders' tool there.
  const tools = syncedTools.filter(
    (tool) => isMeant(tool) || syncedTools.some((other) => other.foldersIn === tool.name && isMeant(other)),
  );
  const userId = currentUser(sync);
  const result: RestoreResult = { hasChanged: false, failed: [], waiting: [], incomplete: [] };
  /** Each tool's recent records are a piece, and so is each part with older ones. */
  const pieces = tools.reduce((sum, { name }) => sum + 1 + partsOf(snapshot, name).length, 0);
  let done = 0;
  for (const { name: tool, empty, foldersIn } of tools) {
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
          {
            data: snapshot[tool] ?? empty,
            parts: parts.filter((part) => part !== null),
            // A time says less than the value of then: clocks differ, and a record may have changed in one member.
            until: held?.has(tool) ? Number.POSITIVE_INFINITY : at,
            recovery: held && {
              held,
              ...(foldersIn && { laterFolders: laterFolders(snapshot[foldersIn], held.get(foldersIn)) }),
            },
          },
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

/**
 * Fulfils when the stores' older records are read. Before that nobody may begin a restore: what another window deletes while they
 * are read would pass for something that was never there.
 */
export const readOlderRecords = (sync: Sync) =>
  Promise.all([...sync.bindings.values()].map(({ parts }) => parts?.read()));

/**
 * What the stores hold as a restore begins, which is kept at once for the page that goes on should this one be closed. What other
 * devices had changed by then may have to come first, and counts as earlier; but not where the user has gone on writing meanwhile.
 */
export async function heldNow(sync: Sync, at: number): Promise<Map<string, unknown>> {
  const held = new Map<string, unknown>();
  const edits = new Map(sync.edits);
  const isUntouched = (tool: string) => sync.edits.get(tool) === edits.get(tool);
  function note(tool: string): void {
    const binding = sync.bindings.get(tool);
    if (!binding) return;
    const recent = readLocal(binding);
    held.set(tool, binding.getAll?.(recent) ?? recent);
  }
  const tools = [...sync.bindings.keys()];
  // At once: what another window deletes in the next moment stood there.
  tools.forEach(note);
  await readOlderRecords(sync);
  tools.filter(isUntouched).forEach(note);
  keepHeld(sync, held, at);
  const times = await sync.service.times().catch(() => new Map<string, string>());
  const noted = new Map(held);
  async function noteNews(tool: string): Promise<void> {
    const isBehind = times.has(tool) && !isSameTime(getLocalTs(sync, tool), times.get(tool));
    if (isBehind || sync.pulls.has(tool)) await pull(sync, tool);
    else if (held.has(tool)) return;
    if (isUntouched(tool)) note(tool);
  }
  await Promise.all([...sync.bindings.keys()].map(noteNews));
  keepHeld(sync, new Map([...held].filter(([tool, data]) => data !== noted.get(tool))), at);
  return held;
}

/** By what names the device keeps what its stores held: no tool has such a one. */
const heldName = (tool: string) => `${tool}@`;

function keepHeld(sync: Sync, held: Map<string, unknown>, at: number): void {
  const userId = currentUser(sync);
  if (!userId) return;
  for (const [tool, data] of held) sync.vault.write({ tool: heldName(tool), data, savedAt: at, userId });
}

/** What the stores held when a restore began; nothing where the page that began it was closed before it could keep that. */
export async function heldThen(sync: Sync, at: number): Promise<Map<string, unknown> | undefined> {
  await waitAtMost(PATIENCE_MS, sync.vault.opened);
  const held = new Map<string, unknown>();
  for (const { name } of syncedTools) {
    const copy = await readCopy(sync, heldName(name));
    if (copy?.savedAt === at) held.set(name, copy.data);
  }
  return held.size > 0 ? held : undefined;
}

export function forgetHeld({ vault }: Sync): void {
  for (const { name } of syncedTools) vault.drop(heldName(name));
}

/** The folders that stand now, but didn't in an earlier value: a deleted one may have been put back since. */
function laterFolders(earlier: unknown, present: unknown): string[] {
  const standing = (value: unknown) => listIn(recordIn(value).folders).map(recordIn).filter(isLive);
  const then = new Set(standing(earlier).map(({ id }) => id));
  return standing(present).flatMap(({ id }) => (then.has(id) ? [] : String(id)));
}

const isLive = ({ deleted }: Record<string, unknown>) => !deleted;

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
  if (!isSame && binding?.waitsForPage?.()) return 'waiting';
  return isSame ? 'unchanged' : 'restored';
}

/** Sets a tool's value aside for a page that has the tool: only its store knows how to renew the records. */
async function restoreLater(sync: Sync, tool: string, earlier: Earlier): Promise<Outcome> {
  const userId = currentUser(sync);
  const row = await sync.service.read(tool);
  if (currentUser(sync) !== userId) return 'failed';
  if (earlier.parts.length === 0 && sameJson(row?.data, earlier.data) && !isChanged(sync, tool))
    return 'unchanged';
  const { data, parts, until } = earlier;
  if (!setAside(sync, tool, { data, parts, until: Math.min(until, Date.now()) })) return 'failed';
  markOfflineDirty(sync, tool);
  return 'waiting';
}
