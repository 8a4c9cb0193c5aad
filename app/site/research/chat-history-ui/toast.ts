import { ACTION_MS, showNotice } from '../../lib/ui/overlays/notice';
import { notSavedMessage } from '../../lib/ui/overlays/storage-full';

/** Undo lasts as long as its toast, which the next one replaces. */
export function showToast(message: string, undo?: () => void): void {
  showNotice(message, ACTION_MS, ...(undo ? [{ label: 'Undo', run: undo }] : []));
}

/** A change that storage has refused holds on this page all the same, so it can still be undone. */
export async function confirmChange(message: string, undo?: () => void): Promise<void> {
  if (await window.ChatHistory?.isKept()) showToast(message, undo);
  else if (undo) queueMicrotask(() => showToast(notSavedMessage(), undo));
}
