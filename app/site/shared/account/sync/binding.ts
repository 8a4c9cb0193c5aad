import { latestChoiceHolds } from '../tools';
import type { SyncBinding, SyncHandle } from '../types';
import { pushBatch, pushOne, sendAgain, syncPullOne } from './push';
import { loadOfflineQueue } from './queue';
import { type Binding, getLocalTs, type Sync, setSyncStatus, timeOf } from './state';

/** Changes of all tools wait for a pause of this length, and then go up together. */
const PAUSE_MS = 900;

/** Lets a tool's store follow the account. The first to bind a tool governs it. */
export function bindSync(sync: Sync, tool: string, binding: SyncBinding<unknown>): SyncHandle {
  const known = sync.bindings.get(tool);
  if (known) {
    console.warn(
      '[Account] bindSync called twice for tool:',
      tool,
      '— returning existing binding. Second caller should check if the owner is already loaded.',
    );
    return { notifyLocalChange: () => announceAlone(sync, tool, known) };
  }
  sync.bindings.set(tool, { ...binding });
  void syncPullOne(sync, tool);
  return { notifyLocalChange: () => announce(sync, tool) };
}

function announce(sync: Sync, tool: string): void {
  if (!markPending(sync, tool)) return;
  clearTimeout(sync.batchTimer);
  sync.batchTimer = setTimeout(() => {
    sync.batchTimer = undefined;
    void sendPending(sync);
  }, PAUSE_MS);
}

/** A second owner's changes go up by themselves, and hold nobody else's back. */
function announceAlone(sync: Sync, tool: string, binding: Binding): void {
  if (!markPending(sync, tool)) return;
  clearTimeout(binding.timer);
  binding.timer = setTimeout(() => {
    binding.timer = undefined;
    void pushOne(sync, tool);
  }, PAUSE_MS);
}

/** False while no change is to be sent: nobody is signed in, or the stores are being emptied. */
function markPending(sync: Sync, tool: string): boolean {
  if (!sync.session || sync.isWiping) return false;
  const isNew = !sync.pending.has(tool);
  sync.pending.add(tool);
  if (isNew || sync.status.state === 'synced') {
    setSyncStatus(sync, { state: sync.isOnline() ? 'syncing' : 'offline', pending: sync.pending.size });
  }
  return true;
}

/**
 * Sends every change that waits. A tool that another device has saved since this one last saw it is brought
 * together with the account's row first: written over it, that device's work could be lost.
 */
export async function sendPending(sync: Sync): Promise<void> {
  const tools = [...sync.pending];
  const changedElsewhere = await savedElsewhere(sync, tools);
  await Promise.all([
    pushBatch(
      sync,
      tools.filter((tool) => !changedElsewhere.has(tool)),
    ),
    ...[...changedElsewhere].map((tool) => sendAgain(sync, tool)),
  ]);
}

async function savedElsewhere(sync: Sync, tools: string[]): Promise<Set<string>> {
  const merging = tools.filter((tool) => sync.bindings.get(tool)?.mergeLocal && !latestChoiceHolds.has(tool));
  if (!sync.session || merging.length === 0) return new Set();
  try {
    const times = await sync.service.readTimes(merging);
    return new Set(merging.filter((tool) => timeOf(times.get(tool)) > timeOf(getLocalTs(sync, tool))));
  } catch {
    // The save itself will find out what is wrong, and report it.
    return new Set();
  }
}

/** Tries a tool of the offline queue again, when it can be sent from this page now. */
export function drainOfflineToolIfReady(sync: Sync, tool: string): void {
  if (sync.session && sync.isOnline() && sync.bindings.has(tool) && loadOfflineQueue(sync).get(tool)) {
    void sendAgain(sync, tool);
  }
}
