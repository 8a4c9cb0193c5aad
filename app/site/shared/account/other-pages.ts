import type { Sync } from './sync/state';

/** The lock that every page of the device holds for as long as it has a change to save. */
const LOCK = 'qv-unsaved-changes';

export function showUnsavedChanges(sync: Sync): void {
  let release: (() => void) | undefined;
  sync.statusListeners.push(() => {
    if (sync.pending.size === 0) {
      release?.();
      release = undefined;
    } else if (!release) {
      const saved = new Promise<void>((resolve) => {
        release = resolve;
      });
      void navigator.locks?.request(LOCK, { mode: 'shared' }, () => saved);
    }
  });
}

/** Whether all pages have saved their changes, this one included, or do so within the time limit. */
export async function allPagesSaved(limitMs: number): Promise<boolean> {
  try {
    await navigator.locks?.request(LOCK, { signal: AbortSignal.timeout(limitMs) }, () => {});
    return true;
  } catch {
    return false;
  }
}
