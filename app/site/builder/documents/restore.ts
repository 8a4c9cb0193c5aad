import { readDoc } from '../core/normalise';
import { asNewWriting, beforeRestore } from '../core/store/snapshots';
import { asOneStep, noteStep } from './history';
import { saveAll, saveAndTell } from './saving';
import { findDoc, makeCurrent, redraw, state, toast } from './state';
import { snapshots } from './stores';

/**
 * Puts a snapshot in the document's place, never without a snapshot of what is there. The writer has seen that at a time:
 * what others have written in it since stays.
 */
export function restore(docId: string, snapshotId: string, seenAt: number): boolean {
  // What is saved names the state of a session's text, by which its letters are known again.
  saveAll();
  const doc = findDoc(docId);
  // The chosen snapshot is read before another is taken, which may need its room.
  const chosen = snapshots.forDoc(docId).find(({ id }) => id === snapshotId);
  if (!doc || !chosen) return false;
  if (!snapshots.push(docId, doc, beforeRestore())) {
    toast('Storage is full: your current version could not be kept, so nothing was restored.');
    return false;
  }
  const earlier = readDoc(chosen.doc);
  const restored = { ...asNewWriting(earlier, doc), id: docId };
  asOneStep(() => {
    window.QvCollabDocuments?.restore(restored, seenAt, earlier);
    state.docs = state.docs.map((other) => (other.id === docId ? restored : other));
    if (state.currentId === docId) makeCurrent(restored);
    noteStep(false);
  });
  saveAndTell('Restored', restored);
  redraw();
  return true;
}
