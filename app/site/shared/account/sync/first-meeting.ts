import { leftByGuest } from '../../../lib/store/guest';
import { partsKey } from '../../../lib/store/parts';
import { randomTail } from '../../../lib/store/record-id';
import { latestChoiceHolds, type SyncedTool, syncedTools } from '../tools';
import { MAX_PAYLOAD_BYTES } from './push';
import { isChanged } from './queue';
import {
  currentUser,
  getLocalOwner,
  getLocalTs,
  hasArrived,
  keepCopy,
  noteNothingThere,
  noteOlderComing,
  setLocalTs,
  timeOfSaving,
} from './stamps';
import { type SavedRow, type Sync, settleStatus } from './state';
import { hasData, readStored, storageKey } from './stores';

/**
 * Whoever signs in expects all their work to follow, not only that of the open page. Where only the device or only the
 * account has something of a tool, the other gets it as it stands. Where both have, it takes the tool's own merge, and
 * waits for a page that has it. Fulfils with the keys that were filled, and with whether the account could be asked for all.
 */
export async function meetOtherTools(sync: Sync): Promise<{ filled: string[]; wasReached: boolean }> {
  const userId = currentUser(sync);
  if (!userId || !sync.isOnline()) return { filled: [], wasReached: false };
  const others = syncedTools.filter(
    ({ name }) =>
      !sync.bindings.has(name) &&
      !latestChoiceHolds.has(name) &&
      !getLocalTs(sync, name) &&
      !hasArrived(sync, name),
  );
  let wasReached = true;
  const meetOrLeave = (tool: SyncedTool) =>
    meet(sync, userId, tool).catch((error) => {
      console.warn('[Account] left for its own page:', tool.name, error);
      wasReached = false;
      return false;
    });
  const areFilled = await Promise.all(others.map(meetOrLeave));
  const filled = others.filter((_, index) => areFilled[index]).map((tool) => storageKey(tool, userId));
  return { filled, wasReached };
}

async function meet(sync: Sync, userId: string, tool: SyncedTool): Promise<boolean> {
  const { name, empty } = tool;
  const key = storageKey(tool, userId);
  // Counted as a pull: the page doesn't say "synced" before its end, and a store that is bound meanwhile takes over.
  const number = ++sync.pullCount;
  sync.pulls.set(name, number);
  const isCurrent = () => sync.pulls.get(name) === number && currentUser(sync) === userId;
  const isStillOurs = () => isCurrent() && !getLocalTs(sync, name) && !isChanged(sync, name);
  try {
    const row = await sync.service.read(name);
    // The older records take the tool's own store. Until then its recent ones aren't all.
    const hasOlder = row !== undefined && (await sync.service.partTimes(name)).size > 0;
    if (!isStillOurs()) return false;
    const data = readStored(sync, key);
    // Where storage was full, all may lie in parts.
    const hasOwn = hasData(data, empty) || sync.storage.getItem(partsKey(key)) !== null;
    if (!row && hasOwn) {
      if (!(await sendParts(sync, userId, tool, isStillOurs)) || !isStillOurs()) return false;
      const entry = { tool: name, data: data ?? empty, updated_at: timeOfSaving(), seen: null };
      const isSaved =
        JSON.stringify(entry).length <= MAX_PAYLOAD_BYTES && (await sync.service.save(userId, entry));
      if (isSaved && isStillOurs()) follow(sync, name, entry);
    } else if (row && hasData(row.data, empty) && !hasOwn) {
      if (hasOlder && !noteOlderComing(sync, name)) return false;
      const text = JSON.stringify(row.data);
      sync.storage.setItem(key, text);
      const isKept = sync.storage.getItem(key) === text;
      if (isKept) follow(sync, name, row);
      return isKept;
    } else if (!hasOlder && !hasData(data, empty)) {
      noteNothingThere(sync, name);
    }
  } finally {
    if (isCurrent()) {
      sync.pulls.delete(name);
      if (sync.status.state === 'syncing') settleStatus(sync);
    }
  }
  return false;
}

function follow(sync: Sync, tool: string, row: SavedRow): void {
  setLocalTs(sync, tool, row.updated_at);
  keepCopy(sync, tool, row);
}

/** Older records go ahead of the others. False where they can't go as they stand, because the account has some already. */
async function sendParts(
  sync: Sync,
  userId: string,
  tool: SyncedTool,
  isStillOurs: () => boolean,
): Promise<boolean> {
  const notice = partsKey(storageKey(tool, userId));
  if (sync.storage.getItem(notice) === null) return true;
  if ((await sync.service.partTimes(tool.name)).size > 0) return false;
  for (const { part, value } of await sync.parts.read(tool.name, new Map())) {
    const left = part.owner === null ? leftByGuest(value, { tool: tool.name, empty: tool.empty }) : value;
    const text = JSON.stringify(left);
    const entry = {
      tool: part.name,
      data: await sync.parts.pack(text),
      updated_at: timeOfSaving(),
      seen: null,
    };
    if (!isStillOurs() || !(await sync.service.save(userId, entry))) return false;
    const sent = { ...part, owner: getLocalOwner(sync), follows: entry.updated_at, isChanged: false };
    if (!isStillOurs() || !(await sync.parts.write(sent, part.version, text))) return false;
    sync.storage.setItem(notice, randomTail(10));
  }
  return true;
}
