import { OWNER_KEY, ROOM_KEY } from '../../../lib/store/account';
import { isSameTime } from '../../../lib/store/latest';
import { keepInTheirRoom } from '../../../lib/store/room-for-marks';
import { syncedTools } from '../tools';
import type { PassingRow, SavedRow, SaveEntry, Sync } from './state';
import { readLocal } from './stores';

const STAMP_PREFIX = 'zan_sync_ts_v1_';
const SENT_PREFIX = 'zan_sync_sent_v1_';
const ARRIVED_PREFIX = 'zan_sync_arrived_v1_';
const COMING_PREFIX = 'zan_sync_coming_v1_';

export function getLocalOwner({ storage }: Sync): string | null {
  return storage.getItem(OWNER_KEY);
}

const ROOM = '-'.repeat(64);

/** Storage may be full when somebody signs in. So there is always something that can make way for their name. */
export function keepRoomForOwner({ storage }: Pick<Sync, 'storage'>): void {
  if (storage.getItem(OWNER_KEY) === null) storage.setItem(ROOM_KEY, ROOM);
}

/** Names whose data the device holds. A full storage may refuse it, so what counts is what stands there afterwards. */
export function setLocalOwner(sync: Sync, userId: string): void {
  sync.storage.removeItem(ROOM_KEY);
  const name = () => {
    sync.storage.setItem(OWNER_KEY, userId);
    return getLocalOwner(sync) === userId;
  };
  // Another window may have taken the room that was left for this. Without a name, what is removed here would pass for a guest's.
  if (!name()) keepInTheirRoom(name);
  sync.ownerAtSignIn = getLocalOwner(sync);
  sync.isUnnamed = sync.ownerAtSignIn !== userId;
}

export function removeLocalOwner(sync: Sync): void {
  // First of all: where both are missing, other pages take it that storage was cleared.
  sync.storage.setItem(ROOM_KEY, ROOM);
  sync.storage.removeItem(OWNER_KEY);
  keepRoomForOwner(sync);
}

/** The signed-in user, for as long as the device holds their data: another page may have signed them out. */
export function currentUser(sync: Sync): string | undefined {
  const owner = getLocalOwner(sync);
  return owner === sync.userId || owner === sync.ownerAtSignIn ? sync.userId : undefined;
}

/**
 * The last row that a tool's value has met, by its time: this device has joined it, or wrote it itself. Any other time
 * in the account means that another device has saved since, whatever the clocks of the two say.
 */
export function getLocalTs(sync: Sync, tool: string): string | null {
  const stored = sync.storage.getItem(STAMP_PREFIX + tool);
  const passing = sync.passingStamps.get(tool) ?? null;
  // Another page may have noted the row that a stored value has met, which this page's has yet to meet.
  return isStored(sync, tool) ? (stored ?? passing) : (passing ?? stored);
}

/**
 * Whether page storage has all that the page knows of a tool. If not, nothing of that may be noted for other pages: they go on
 * from what is stored, and would take the rest for something that the user has undone.
 */
export const isStored = ({ bindings }: Sync, tool: string) => bindings.get(tool)?.isStored?.() !== false;

export function setLocalTs(sync: Sync, tool: string, time: string | null | undefined): void {
  const { storage, passingStamps, passingCopies } = sync;
  const key = STAMP_PREFIX + tool;
  passingStamps.delete(tool);
  passingCopies.delete(tool);
  const lasts = isStored(sync, tool);
  if (time && lasts && storage.getItem(key) !== time) storage.setItem(key, time);
  if (lasts && storage.getItem(key) === time) return;
  storage.removeItem(key);
  if (time) passingStamps.set(tool, time);
}

/** Whether the device has all that the account held of a tool when it first asked. That may have been nothing. */
export function hasArrived(sync: Sync, tool: string): boolean {
  const isNoted = (prefix: string) => sync.storage.getItem(prefix + tool) !== null;
  return !isNoted(COMING_PREFIX) && (getLocalTs(sync, tool) !== null || isNoted(ARRIVED_PREFIX));
}

/** The account has nothing of the tool, and so no time that a stamp could hold. */
export function noteNothingThere({ storage }: Sync, tool: string): void {
  storage.setItem(ARRIVED_PREFIX + tool, '1');
}

/** Notes that a tool's recent records are here before the older ones. False where page storage has no room for that. */
export function noteOlderComing({ storage }: Sync, tool: string): boolean {
  storage.setItem(COMING_PREFIX + tool, '1');
  return storage.getItem(COMING_PREFIX + tool) !== null;
}

/** Whether any tool's older records are still to come, of those that this page has and of others. */
export function areOlderComing({ storage }: Sync): boolean {
  return syncedTools.some(({ name }) => storage.getItem(COMING_PREFIX + name) !== null);
}

/** The device has nothing of the tool any more. */
export function removeStamp(sync: Sync, tool: string): void {
  setLocalTs(sync, tool, null);
  for (const prefix of [ARRIVED_PREFIX, COMING_PREFIX]) sync.storage.removeItem(prefix + tool);
}

/** A value may have found room in page storage since its row came: then what is known of that outlasts the page, too. */
export function keepPassingStamp(sync: Sync, tool: string): void {
  const [stamp, copy] = [sync.passingStamps.get(tool), sync.passingCopies.get(tool)];
  if (stamp === undefined || !isStored(sync, tool)) return;
  const last = getLocalTs(sync, tool);
  setLocalTs(sync, tool, last);
  // Another page may have noted a later row meanwhile.
  if (copy && last === stamp) sync.vault.write(copy);
}

/**
 * Keeps the row that a tool's value has met last: what is changed here from now on is joined by it. Of one that `isKnown` already,
 * another window may have gone on to the next.
 */
export function keepCopy(sync: Sync, tool: string, { data, updated_at }: SavedRow, isKnown = false): void {
  const userId = currentUser(sync);
  if (!userId) return;
  const [value] = sync.bindings.get(tool)?.line?.() ?? [];
  const copy = { tool, data, savedAt: timeOf(updated_at), userId, value };
  if (isStored(sync, tool)) {
    if (isKnown) sync.vault.renew(copy);
    else sync.vault.write(copy);
  } else {
    sync.passingCopies.set(tool, copy);
    keepUnstored(sync, tool);
    const stamp = sync.passingStamps.get(tool);
    if (stamp !== undefined) sync.tell({ stamp, copy });
  }
}

export function hearPassingRow(sync: Sync, { stamp, copy }: Partial<PassingRow>): void {
  if (!stamp || !copy || copy.userId !== currentUser(sync) || isStored(sync, copy.tool)) return;
  sync.passingStamps.set(copy.tool, stamp);
  sync.passingCopies.set(copy.tool, copy);
}

/**
 * Where page storage has no room for a tool's value, the device's database keeps it for the next window. That would otherwise
 * show an older one, and go on from there.
 */
export function keepUnstored(sync: Sync, tool: string): void {
  const binding = sync.bindings.get(tool);
  const userId = getLocalOwner(sync);
  if (!binding?.alwaysMerges || !userId || isStored(sync, tool)) return;
  const [stamp, copy] = [sync.passingStamps.get(tool), sync.passingCopies.get(tool)];
  // Before the first meeting, it may hold what a guest has removed, of which no mark tells any more.
  if (stamp === undefined || !copy) return;
  const line = binding.line?.() ?? [];
  sync.vault.keepUnstored({ tool, data: readLocal(binding), line, userId, met: { stamp, copy } });
}

/** Notes that a tool's value follows on this row from now on, and that its older records are here, too, if there is room. */
export function followRow(sync: Sync, tool: string, row: SavedRow | undefined): void {
  setLocalTs(sync, tool, row?.updated_at);
  if (!row) noteNothingThere(sync, tool);
  if (!sync.withoutRoom.has(tool)) sync.storage.removeItem(COMING_PREFIX + tool);
  sync.unread.delete(tool);
  sync.met.delete(tool);
  if (row && sync.bindings.get(tool)?.alwaysMerges) sync.rows.set(tool, row);
  else sync.rows.delete(tool);
}

/** This moment, to a fraction of a millisecond that no other device is likely to hit. */
export function timeOfSaving(): string {
  const fraction = String(Math.floor(Math.random() * 1000)).padStart(3, '0');
  return new Date().toISOString().replace('Z', `${fraction}Z`);
}

/** An ISO time in milliseconds; 0 where there is none. */
export function timeOf(time: string | null | undefined): number {
  return (time && Date.parse(time)) || 0;
}

/** On a bad line, so many saves in a row may get no answer. */
const MOST_SENT = 20;
/** Their times always take the room of so many: there have to be new ones also where storage is full. */
const SENT_LENGTH = MOST_SENT * '2026-03-01T09:00:00.000000Z '.length;

/**
 * Notes a save on its way: should its answer get lost, this device still knows its own row when it comes back, and what
 * others have made of it.
 */
export function noteSending(sync: Sync, { tool, data, updated_at, seen }: SaveEntry): void {
  const { storage, vault } = sync;
  if (!sync.isOnline() || !isStored(sync, tool)) return;
  const earlier = sentTimes(storage, tool).slice(1 - MOST_SENT);
  const note = () => {
    storage.setItem(SENT_PREFIX + tool, [...earlier, updated_at].join(' ').padEnd(SENT_LENGTH));
    return sentTimes(storage, tool).includes(updated_at);
  };
  if (!note()) keepInTheirRoom(note);
  const userId = currentUser(sync);
  const savedAt = timeOf(getLocalTs(sync, tool));
  if (userId && timeOf(seen) === savedAt) vault.keepSent({ tool, data, savedAt, userId, sentAt: updated_at });
}

export function wasSentHere({ storage }: Sync, tool: string, row: SavedRow): boolean {
  return sentTimes(storage, tool).some((time) => isSameTime(time, row.updated_at));
}

/**
 * The time of the device's last save from which a tool's row goes on, though nobody here has heard of that since the value met a row last.
 */
export async function lastArrived(sync: Sync, tool: string): Promise<string | undefined> {
  const stamp = getLocalTs(sync, tool);
  const earlier = await sync.service.earlierTimes(tool);
  const met = earlier.findIndex((time) => isSameTime(time, stamp));
  const since = met < 0 ? earlier : earlier.slice(0, met);
  return sentTimes(sync.storage, tool).findLast((sent) => since.some((time) => isSameTime(time, sent)));
}

const sentTimes = (storage: Sync['storage'], tool: string): string[] =>
  storage.getItem(SENT_PREFIX + tool)?.match(/\S+/g) ?? [];

export function removeStamps(sync: Sync): void {
  sync.passingStamps.clear();
  sync.passingCopies.clear();
  removeKeys(sync, [STAMP_PREFIX, SENT_PREFIX, ARRIVED_PREFIX, COMING_PREFIX]);
}

/** Removes every stored key that begins with one of the prefixes. */
export function removeKeys({ storage }: Sync, prefixes: string[]): void {
  const keys = Array.from({ length: storage.length }, (_, index) => storage.key(index) ?? '');
  for (const key of keys) {
    if (prefixes.some((prefix) => key.startsWith(prefix))) storage.removeItem(key);
  }
}
