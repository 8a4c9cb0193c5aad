import { toastAction } from '../../lib/ui/overlays/notice';

/** Deletes what a rail lists of the research library, which brings it back if that was a slip. */
export function removeSaved(id: string): void {
  if (!window.ChatHistory?.removeSavedItem(id)) return;
  toastAction('Removed from your saved searches', 'Undo', () => window.ChatHistory?.restoreItem(id));
}
