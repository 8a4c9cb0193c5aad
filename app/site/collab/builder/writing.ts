import type { QvCollab } from '../../shared/collab';
import { createSectionLock } from '../core/section-lock';
import { placeOf } from './place';
import type { SharedDocs } from './shared-docs';

/**
 * Tells the others in which section of a document that they know the user is, and that they are writing there. Of any other
 * document they hear nothing. Answers with what ends that.
 */
export function tellWriting(collab: QvCollab, shared: SharedDocs): () => void {
  const lock = createSectionLock(collab);

  function write({ target }: Event): void {
    const place = placeOf(target);
    if (!place) return;
    const row = shared.own()?.id;
    collab.setContext('builder', 'section', row ? `${row}/${place.section.id}` : '');
    const isNotes = target instanceof Element && target.closest('.bx-notes-rich');
    if (isNotes && row) lock.take(row, place.section.id);
  }

  const events = { focusin: write, input: write, focusout: lock.leave };
  for (const [name, listener] of Object.entries(events)) document.addEventListener(name, listener);
  return () => {
    for (const [name, listener] of Object.entries(events)) document.removeEventListener(name, listener);
    lock.release();
  };
}
