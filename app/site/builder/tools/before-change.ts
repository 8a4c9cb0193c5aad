import type { Doc } from '../core/types';
import { toast } from '../shell/state';

/** What no undo can take back is done only once the document as it stands can be restored. */
export function keepSnapshot(doc: Doc, name?: string): boolean {
  if (window.BX_Snapshots?.push(doc.id, doc, name)) return true;
  toast('Nothing was changed: there is no room for a snapshot.');
  return false;
}
