import type { QvCollab } from '../../shared/collab';
import { createSectionLock } from '../core/section-lock';
import { placeOf } from './place';
import type { SharedDocs } from './shared-docs';

/** Tells the others in which section the user is, and that they are writing there. Answers with what ends that. */
export function tellWriting(
  collab: QvCollab,
  shared: SharedDocs,
  isOthers: (key: string) => boolean,
): () => void {
  const lock = createSectionLock(collab);

  function write({ target }: Event): void {
    const place = placeOf(target);
    if (!place) return;
    const key = `${place.docId}/${place.section.id}`;
    collab.setContext('builder', 'section', key);
    const isNotes = target instanceof Element && target.closest('.bx-notes-rich');
    // Where somebody else is writing, one suggests, but for the document's owner.
    const mayHold = shared.isOwn(place.docId) || !isOthers(key);
    if (isNotes && shared.has(place.docId) && mayHold) lock.take(place.docId, place.section.id);
  }

  const events = { focusin: write, input: write, focusout: lock.leave };
  for (const [name, listener] of Object.entries(events)) document.addEventListener(name, listener);
  return () => {
    for (const [name, listener] of Object.entries(events)) document.removeEventListener(name, listener);
    lock.release();
  };
}
