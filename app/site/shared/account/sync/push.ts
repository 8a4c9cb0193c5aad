import { isSameTime } from '../../../lib/store/latest';
import { REMOVALS } from '../../../lib/store/removals';
import { latestChoiceHolds } from '../tools';
import { type Outcome, pull } from './pull';
import { forget, isChanged, isUnsaved, markOfflineDirty, queuedAt } from './queue';
import { clearRetryState, scheduleRetry } from './retries';
import { currentUser, followRow, getLocalTs, keepCopy, noteSending, timeOf, timeOfSaving } from './stamps';
import {
  ACCOUNT_FULL,
  type Binding,
  Refusal,
  reasonIn,
  type SaveAnswer,
  type SaveEntry,
  type Sync,
  setSyncStatus,
  settleStatus,
  TOO_LARGE,
} from './state';
import { isEmptyValue } from './stores';
import { putBack, waitingRestore } from './waiting-restores';

/** What the service takes of one tool, in characters of JSON text. */
export const MAX_PAYLOAD_BYTES = 512 * 1024;
/** Changes of all tools wait for a pause of this length, and then go up together. */
export const PAUSE_MS = 900;

/** What there is to save of a tool: nothing where it is empty, and an error where it can't be read. */
interface Payload {
  entry?: SaveEntry;
  size: number;
  error?: string;
}

export function payloadOf(sync: Sync, tool: string, binding: Binding, updated_at: string): Payload {
  let data: unknown;
  try {
    data = binding.getLocal();
  } catch {
    return { size: 0, error: 'getLocal_failed' };
  }
  try {
    const save = saveOf(sync, tool, binding, data);
    if (!save) return { size: 0 };
    const size = JSON.stringify({ tool, data: save.data, updated_at }).length;
    if (binding.alwaysMerges) noteSending(sync, { tool, updated_at, ...save });
    return { size, entry: { tool, updated_at, ...save } };
  } catch {
    return { size: 0, error: 'serialize_failed' };
  }
}

/** The data that is to take the account's row's place, and the time of the row that it follows on. */
function saveOf(
  sync: Sync,
  tool: string,
  binding: Binding,
  data: unknown,
): Pick<SaveEntry, 'data' | 'seen'> | undefined {
  if (binding.alwaysMerges) {
    // `rows` tells what the value follows on. The stamp doesn't: pages share it, and a broken key or a late writer may
    // have changed the value since.
    const row = sync.rows.get(tool);
    return { data: row ? binding.mergeLocal?.(data, row.data) : data, seen: row?.updated_at ?? null };
  }
  // Nothing would tell an emptied store from one whose data was lost. A choice may well be the default.
  if (isEmptyValue(data, binding.emptyValue) && !latestChoiceHolds.has(tool)) return undefined;
  const seen = getLocalTs(sync, tool);
  // Where merging wouldn't help, the latest change holds, whatever another device has saved.
  const isLastWord = seen !== null && !binding.mergeLocal;
  return isLastWord ? { data } : { data, seen };
}

export function sendSoon(sync: Sync): void {
  clearTimeout(sync.batchTimer);
  sync.batchTimer = setTimeout(() => void sendPending(sync), PAUSE_MS);
}

/** Sends every change that waits, once the last batch has its answers: of two at once, the older could win. */
export function sendPending(sync: Sync): Promise<void> {
  const send = async () => {
    if ([...sync.pending.keys()].some((tool) => waitsForMarks(sync, tool))) await pushBatch(sync, [REMOVALS]);
    const haveParts = (tool: string) => sync.bindings.get(tool)?.parts?.areUnsaved() === true;
    const tools = [...sync.pending.keys()].filter((tool) => mayGo(sync, tool));
    await pushBatch(
      sync,
      tools.filter((tool) => !haveParts(tool)),
    );
    await Promise.all(tools.filter(haveParts).map((tool) => sendAlone(sync, tool)));
  };
  sync.sending = sync.sending.then(send, send);
  return sync.sending;
}

/** Brings a tool and the account's row of it together; what the account doesn't have goes up with the next batch. */
export async function syncPullOne(sync: Sync, tool: string): Promise<void> {
  if (await findNews(sync, tool)) sendSoon(sync);
}

/** Saves a tool by itself, together with what other devices have saved of it. */
export async function sendAlone(sync: Sync, tool: string): Promise<void> {
  if (waitsForMarks(sync, tool)) await sendAlone(sync, REMOVALS);
  const change = sync.pending.get(tool);
  if ((await findNews(sync, tool)) && mayGo(sync, tool)) await pushOne(sync, tool, change);
}

/** Whether the removal marks go first: other devices would still take for removed what a tool's row gives back. */
function waitsForMarks(sync: Sync, tool: string): boolean {
  return (
    sync.bindings.get(tool)?.holdsRemoved !== undefined &&
    isChanged(sync, REMOVALS) &&
    // What was removed is what makes room.
    ![TOO_LARGE, ACCOUNT_FULL].includes(sync.failed.get(REMOVALS) ?? '')
  );
}

/**
 * A tool whose marks aren't saved yet shares their fate: it fails with them, or goes with the next batch. One that recovery is
 * putting back waits for the rest of it.
 */
function mayGo(sync: Sync, tool: string): boolean {
  if (sync.restoring.has(tool)) return false;
  if (!waitsForMarks(sync, tool)) return true;
  const reason = sync.failed.get(REMOVALS);
  if (reason === undefined) sendSoon(sync);
  else recordFailure(sync, tool, reason);
  return false;
}

const FAILURES: Partial<Record<Outcome, string>> = {
  refused: 'pull',
  full: ACCOUNT_FULL,
  unreached: 'network',
};

async function findNews(sync: Sync, tool: string): Promise<boolean> {
  const outcome = await withWaitingRestore(sync, tool, await pull(sync, tool));
  const reason = FAILURES[outcome];
  if (reason !== undefined) {
    if (isUnsaved(sync, tool)) recordFailure(sync, tool, reason);
    else askAgainLater(sync, tool, reason);
  }
  return outcome === 'hasNews';
}

/** Puts back what recovery has left for the tool, once the store has met the account. */
async function withWaitingRestore(sync: Sync, tool: string, outcome: Outcome): Promise<Outcome> {
  const restore = waitingRestore(sync, tool);
  if (!restore || (outcome !== 'hasNews' && outcome !== 'settled')) return outcome;
  try {
    return (await putBack(sync, tool, restore)) ? 'hasNews' : 'dropped';
  } catch (error) {
    console.error('[Account] not restored:', tool, error);
    markOfflineDirty(sync, tool);
    return 'unreached';
  }
}

/** How far a tool had come when a save left: its changes on this page, and in the queue of all pages, and the row that it had met. */
interface Progress {
  change: number | undefined;
  queuedAt: number;
  met: string | null;
}

function progressOf(sync: Sync, tool: string): Progress {
  // Another window has taken the change's note away with its own, and only one that is known can be taken back.
  if (queuedAt(sync, tool) === 0) markOfflineDirty(sync, tool);
  return { change: sync.pending.get(tool), queuedAt: queuedAt(sync, tool), met: getLocalTs(sync, tool) };
}

/** `met` is the tool's last change when it met the account: all up to that one is in its parts where they have room for it. */
async function pushOne(sync: Sync, tool: string, met: number | undefined): Promise<void> {
  const userId = currentUser(sync);
  if (!userId) return;
  const progress = progressOf(sync, tool);
  let { entries, crowded } = collectEntries(sync, userId, [tool]);
  if (crowded.length > 0) {
    // The account's row may have brought back what had just left for its part.
    sync.bindings.get(tool)?.parts?.tidy();
    ({ entries, crowded } = collectEntries(sync, userId, [tool]));
  }
  if (crowded.length > 0 && progress.change !== met) return sendSoon(sync);
  if (crowded.length > 0) giveUp(sync, tool, TOO_LARGE);
  const [entry] = entries;
  if (!entry) return settleStatus(sync);

  setSyncStatus(sync, { state: 'syncing' });
  let isSaved: boolean;
  try {
    isSaved = await sync.service.save(userId, entry);
  } catch (error) {
    const reason = reasonOf(error);
    console.error(error instanceof Refusal ? '[Account] push error' : '[Account] push failed', tool, reason);
    if (currentUser(sync) === userId) recordFailure(sync, tool, reason, progress.change);
    return;
  }
  if (currentUser(sync) !== userId) return;
  // Another device was quicker: the next batch brings the two together.
  if (!isSaved) return sendSoon(sync);
  confirm(sync, entry, progress);
  sync.service.takeSnapshot();
  settleStatus(sync, { lastSyncAt: Date.now() });
}

/**
 * Saves several tools in one request. Where that fails, each goes by itself; and so does one that another device has
 * saved meanwhile, one of which the answer says nothing, and one whose records have to move into parts first.
 */
async function pushBatch(sync: Sync, tools: string[]): Promise<void> {
  const userId = currentUser(sync);
  if (!userId || tools.length === 0) return;
  const { entries, crowded } = collectEntries(sync, userId, tools);
  if (entries.length + crowded.length === 0) return settleStatus(sync, { lastSyncAt: Date.now() });

  const sent = entries.map((entry) => ({ entry, progress: progressOf(sync, entry.tool) }));
  setSyncStatus(sync, { state: 'syncing' });
  let answers: SaveAnswer[] = [];
  try {
    if (entries.length > 0) answers = await sync.service.saveBatch(entries);
  } catch (error) {
    const what = error instanceof Refusal ? '[Account] pushBatch RPC error' : '[Account] pushBatch failed';
    console.error(what, reasonOf(error));
  }
  if (currentUser(sync) !== userId) return;

  const unsettled: string[] = [];
  for (const { entry, progress } of sent) {
    const { tool } = entry;
    const answer = answers.find((other) => other.tool === tool);
    if (!answer || answer.error === CHANGED_ELSEWHERE) {
      unsettled.push(tool);
    } else if (answer.ok === false) {
      console.error('[Account] pushBatch per-tool error', tool, answer.error);
      recordFailure(sync, tool, reasonIn(answer.error ?? 'refused'), progress.change);
    } else {
      confirm(sync, entry, progress);
    }
  }
  if (unsettled.length < entries.length) sync.service.takeSnapshot();
  settleStatus(sync, sync.failed.size > 0 ? {} : { lastSyncAt: Date.now() });
  await Promise.all([...unsettled, ...crowded].map((tool) => sendAlone(sync, tool)));
}

/** What the service says of a tool whose row isn't the one that the entry had seen. */
const CHANGED_ELSEWHERE = 'changed_elsewhere';

/** What goes of these tools, and which of them have more than a row takes, though parts may take some of it. */
function collectEntries(
  sync: Sync,
  userId: string,
  tools: string[],
): { entries: SaveEntry[]; crowded: string[] } {
  const updatedAt = timeOfSaving();
  const [entries, crowded]: [SaveEntry[], string[]] = [[], []];
  for (const tool of tools) {
    const binding = sync.bindings.get(tool);
    if (!binding) continue;
    const { entry, size, error } = payloadOf(sync, tool, binding, updatedAt);
    if (error) giveUp(sync, tool, error);
    else if (!entry) leaveEmpty(sync, tool, userId);
    else if (size <= MAX_PAYLOAD_BYTES) entries.push(entry);
    else if (binding.parts) crowded.push(tool);
    else giveUp(sync, tool, TOO_LARGE);
  }
  return { entries, crowded };
}

/** The service has saved an entry: its tool is settled unless it has changed since, and the vault keeps a copy. */
function confirm(sync: Sync, { tool, data, updated_at, seen }: SaveEntry, sent: Progress): void {
  const latestChange = sync.pending.get(tool);
  forget(sync, tool, sent.queuedAt);
  if (latestChange !== undefined && latestChange !== sent.change) {
    sync.pending.set(tool, latestChange);
    sendSoon(sync);
  }
  // This may have made room.
  for (const [other, reason] of sync.failed) if (reason === ACCOUNT_FULL) void syncPullOne(sync, other);
  // A pull that is still under way may bring the row before this one.
  sync.pulls.delete(tool);
  // Another page may have met a later row by now.
  const met = getLocalTs(sync, tool);
  const isLate = met !== null && ![sent.met, seen, updated_at].some((time) => isSameTime(time, met));
  if (isLate) return;
  followRow(sync, tool, { data, updated_at });
  keepCopy(sync, tool, { data, updated_at });
}

/** Settles a tool whose store the user has emptied: no copy is to fill it again. */
function leaveEmpty(sync: Sync, tool: string, userId: string): void {
  console.warn('[Account] not saved, because it is empty:', tool);
  forget(sync, tool);
  sync.vault.write({ tool, data: null, savedAt: timeOf(getLocalTs(sync, tool)), userId });
}

/** Ends the tries to save a tool that has to change first. It stays in the queue, so a sign-out on any page asks. */
function giveUp(sync: Sync, tool: string, reason: string): void {
  console.warn('[Account] not saved:', tool, reason);
  clearRetryState(sync, tool);
  markOfflineDirty(sync, tool);
  sync.pending.delete(tool);
  sync.failed.set(tool, reason);
}

function recordFailure(sync: Sync, tool: string, reason: string, change = sync.pending.get(tool)): void {
  markOfflineDirty(sync, tool);
  if (sync.pending.get(tool) === change) sync.pending.delete(tool);
  sync.failed.delete(tool);
  sync.failed.set(tool, reason);
  settleStatus(sync);
  // Only what is deleted helps: it is tried again with the next save of any tool.
  if (reason === ACCOUNT_FULL) clearRetryState(sync, tool);
  else if (sync.isOnline()) scheduleRetry(sync, tool, () => sendAlone(sync, tool));
}

/** The account may hold something of a tool that this device doesn't know. */
function askAgainLater(sync: Sync, tool: string, reason: string): void {
  sync.unread.set(tool, reason);
  settleStatus(sync);
  if (sync.isOnline()) scheduleRetry(sync, tool, () => void syncPullOne(sync, tool));
}

function reasonOf(error: unknown): string {
  return reasonIn(error instanceof Error ? error.message : String(error));
}
