import { showNotice } from '../../lib/ui/notice';

const TOAST_MS = 10_000;

/** Undo lasts as long as its toast, which the next one replaces. */
export function showToast(message: string, undo?: () => void): void {
  showNotice(message, TOAST_MS, undo && { label: 'Undo', run: undo });
}

/** Where storage has refused the change, the library's own warning stays in sight. */
export function confirmChange(message: string, undo?: () => void): void {
  if (window.ChatHistory?.isKept()) showToast(message, undo);
}
