import { after } from '../../../lib/basics/timing';
import { isSameTime } from '../../../lib/store/latest';
import { goesOnFrom as isInLine } from '../../../lib/store/page-copy';
import { wasAwayLong } from '../../../lib/store/removals';
import { isUnsaved } from './queue';
import { currentUser, getLocalTs, isStored, lastArrived, timeOf, wasSentHere } from './stamps';
import type { Binding, SavedRow, Sync } from './state';
import type { VaultRecord } from './vault';

/** This device's copy of what the account held. */
export async function readCopy(sync: Sync, tool: string): Promise<VaultRecord | null> {
  const copy = await sync.vault.read(tool);
  return copy?.userId === currentUser(sync) ? copy : null;
}

/**
 * The row that the tool's value has met last. It may have done so in another window, or before this one was opened. Full
 * storage may have had no room for the row's time: then the device's copy tells.
 */
async function rowMet(sync: Sync, tool: string): Promise<SavedRow | undefined> {
  const stamp = getLocalTs(sync, tool);
  const isMet = (row: SavedRow | undefined) => stamp !== null && isSameTime(stamp, row?.updated_at);
  const known = [sync.met.get(tool), sync.rows.get(tool)].find(isMet);
  if (known) return known;
  const passing = sync.passingCopies.get(tool);
  const copy = passing?.savedAt === timeOf(stamp) ? passing : await readCopy(sync, tool);
  if (stamp === null)
    return copy?.data ? { data: copy.data, updated_at: new Date(copy.savedAt).toISOString() } : undefined;
  if (copy?.savedAt !== timeOf(stamp)) return undefined;
  const row = { data: copy.data, updated_at: stamp };
  sync.met.set(tool, row);
  return row;
}

/** So long a window waits for what another one knows. Somebody who types without a pause may keep it from hearing of that. */
const HEARING_MS = 5000;

/**
 * Fulfils when this window has heard of the row that another one has met last, and of the value that it has there since. Before
 * that, whatever came with the row would seem to have been taken out here.
 */
export async function hearOfMeeting(sync: Sync, tool: string): Promise<void> {
  const missing = async () => {
    const stamp = getLocalTs(sync, tool);
    const isMetHere = [sync.met, sync.rows].some((rows) => isSameTime(stamp, rows.get(tool)?.updated_at));
    if (stamp === null || isMetHere || !isStored(sync, tool)) return undefined;
    const copy = await readCopy(sync, tool);
    if (!copy?.value) return undefined;
    if (copy.savedAt !== timeOf(stamp)) return 'row';
    const line = sync.bindings.get(tool)?.line?.() ?? [];
    return isInLine(line, copy.value) ? undefined : 'value';
  };
  const end = Date.now() + HEARING_MS;
  let last = await missing();
  while (last && Date.now() < end) {
    await after(50);
    last = await missing();
  }
  // A window was closed before it could keep the row that it had noted: the next copy takes the place of the old one.
  if (last === 'row') sync.vault.drop(tool);
}

/** What the account had of a tool when this device last met it, as far as that is known. */
export async function dataMet(sync: Sync, tool: string): Promise<unknown> {
  return ((await rowMet(sync, tool)) ?? sync.met.get(tool) ?? sync.rows.get(tool))?.data;
}

/** Whether removals may have passed a device by: of a store that has no marks of them but its own, which don't last. */
export const mayMissRemovals = ({ alwaysMerges, holdsRemoved }: Binding, stamp: string | null) =>
  alwaysMerges === true && !holdsRemoved && wasAwayLong(stamp);

/**
 * What both the device's value and the account's row began from. Where nothing was changed here, that is the device's value
 * itself: without it, the store would take that for another version.
 */
export async function baseOf(
  sync: Sync,
  tool: string,
  binding: Binding,
  row: SavedRow | undefined,
): Promise<unknown> {
  // Of another window's changes, page storage may have no room for the very note that they wait.
  const mayBeChanged = isUnsaved(sync, tool) || !isStored(sync, tool);
  const stamp = getLocalTs(sync, tool);
  const isNews = !isSameTime(stamp, row?.updated_at) && !mayMissRemovals(binding, stamp);
  if (!row || !binding.alwaysMerges || !(mayBeChanged || isNews)) return undefined;
  if (wasSentHere(sync, tool, row)) return row.data;
  const time = timeOf(stamp);
  const last = await rowMet(sync, tool);
  // Another window may have met this very row a moment ago, and nothing here began from that.
  const met = time === 0 && timeOf(last?.updated_at) === timeOf(row.updated_at) ? undefined : last;
  // Before the first save there was nothing.
  const all = met || time === 0 ? await sync.vault.readSent(tool) : [];
  const sent = all.filter(({ savedAt, userId }) => savedAt === time && userId === currentUser(sync));
  if (sent.length === 0) return met?.data;
  const arrived = await lastArrived(sync, tool);
  const begun = arrived !== undefined && sent.findLast(({ sentAt = '' }) => sentAt <= arrived);
  return (begun || met)?.data;
}
