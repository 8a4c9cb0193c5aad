import type { SyncBinding, SyncHandle } from '../types';
import { dataMet } from './base';
import { PAUSE_MS, sendAlone, sendSoon, syncPullOne } from './push';
import { countEdit, isUnsaved, markPending } from './queue';
import { currentUser, getLocalTs, hasArrived } from './stamps';
import type { Binding, Sync } from './state';
import { keepsUnstored, takeUnstored } from './unstored';

/** Lets a tool's store follow the account. The first to bind a tool governs it. */
export function bindSync(sync: Sync, tool: string, binding: SyncBinding<unknown>): SyncHandle {
  const known = sync.bindings.get(tool);
  if (known) {
    console.warn(
      '[Account] bindSync called twice for tool:',
      tool,
      '— returning existing binding. Second caller should check if the owner is already loaded.',
    );
    return { ...following(sync, tool), notifyLocalChange: () => announceAlone(sync, tool, known) };
  }
  sync.bindings.set(tool, { ...binding });
  void takeUnstored(sync, tool).then((hasNews) => hasNews && markPending(sync, tool) && sendSoon(sync));
  void syncPullOne(sync, tool);
  return { ...following(sync, tool), notifyLocalChange: () => noteEdit(sync, tool) && sendSoon(sync) };
}

function following(sync: Sync, tool: string): Omit<SyncHandle, 'notifyLocalChange'> {
  return {
    hasMet: () => getLocalTs(sync, tool) !== null,
    hasArrived: () => hasArrived(sync, tool),
    met: () => dataMet(sync, tool),
    isMissing: () => (sync.unread.has(tool) || sync.failed.has(tool)) && !hasArrived(sync, tool),
    pulled: () => pulled(sync, tool),
    async saved() {
      const isWithinReach = () => currentUser(sync) !== undefined && sync.isOnline();
      // What was changed before the sign-in was known goes up after the first pull.
      const isUnderWay = () => sync.pulls.has(tool) || sync.pending.has(tool);
      while (isWithinReach() && isUnderWay()) await nextStatus(sync);
      return isWithinReach() && !isUnsaved(sync, tool);
    },
    keepsUnstored: () => keepsUnstored(sync, tool),
  };
}

/** Fulfils when no pull of a tool is under way: a later one may have taken the place of the one that is waited for. */
export async function pulled(sync: Sync, tool: string): Promise<void> {
  while (currentUser(sync) && sync.pulls.has(tool)) await nextStatus(sync);
}

/** Fulfils when the engine has anything to report. */
function nextStatus(sync: Sync): Promise<void> {
  return new Promise((resolve) => {
    const listener = () => {
      sync.statusListeners = sync.statusListeners.filter((other) => other !== listener);
      resolve();
    };
    sync.statusListeners.push(listener);
  });
}

function noteEdit(sync: Sync, tool: string): boolean {
  countEdit(sync, tool);
  return markPending(sync, tool);
}

/** A second owner's changes go up by themselves, and hold nobody else's back. */
function announceAlone(sync: Sync, tool: string, binding: Binding): void {
  if (!noteEdit(sync, tool)) return;
  clearTimeout(binding.timer);
  binding.timer = setTimeout(() => void sendAlone(sync, tool), PAUSE_MS);
}
