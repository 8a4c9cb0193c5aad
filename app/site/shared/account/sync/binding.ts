import type { SyncBinding, SyncHandle } from '../types';
import { PAUSE_MS, sendAlone, sendSoon, syncPullOne } from './push';
import { markPending } from './queue';
import type { Binding, Sync } from './state';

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
  return { notifyLocalChange: () => markPending(sync, tool) && sendSoon(sync) };
}

/** A second owner's changes go up by themselves, and hold nobody else's back. */
function announceAlone(sync: Sync, tool: string, binding: Binding): void {
  if (!markPending(sync, tool)) return;
  clearTimeout(binding.timer);
  binding.timer = setTimeout(() => void sendAlone(sync, tool), PAUSE_MS);
}
