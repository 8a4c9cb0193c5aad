import type { QvCollab } from '../../shared/collab';
import { type Place, placeOf } from './place';
import type { SharedDocs } from './shared-docs';

/** A lock lasts 12 seconds for the others. */
const RENEW_MS = 5000;
/** After so long without a key, and so long after leaving, nobody is writing there any more. */
const IDLE_MS = 10_000;
const GRACE_MS = 2500;

/** Tells the others in which section the user is, and that they are writing there. Answers with what ends that. */
export function tellWriting(
  collab: QvCollab,
  shared: SharedDocs,
  isOthers: (key: string) => boolean,
): () => void {
  let held: { docId: string; sectionId: string; at: number } | undefined;
  let ending: ReturnType<typeof setTimeout> | undefined;

  function release(): void {
    clearTimeout(ending);
    if (held) collab.releaseSection(held.docId, held.sectionId);
    held = undefined;
  }

  function hold({ docId, section }: Place): void {
    const isHeld = held?.docId === docId && held.sectionId === section.id;
    if (!isHeld) release();
    if (!isHeld || Date.now() - (held?.at ?? 0) > RENEW_MS) {
      collab.lockSection(docId, section.id);
      held = { docId, sectionId: section.id, at: Date.now() };
    }
    releaseIn(IDLE_MS);
  }

  function releaseIn(ms: number): void {
    clearTimeout(ending);
    ending = setTimeout(release, ms);
  }

  function write({ target }: Event): void {
    const place = placeOf(target);
    if (!place) return;
    const key = `${place.docId}/${place.section.id}`;
    collab.setContext('builder', 'section', key);
    const isNotes = target instanceof Element && target.closest('.bx-notes-rich');
    // Where somebody else is writing, one suggests, but for the document's owner.
    const mayHold = shared.isOwn(place.docId) || !isOthers(key);
    if (isNotes && shared.has(place.docId) && mayHold) hold(place);
  }
  const leave = () => held && releaseIn(GRACE_MS);

  const events = { focusin: write, input: write, focusout: leave };
  for (const [name, listener] of Object.entries(events)) document.addEventListener(name, listener);
  return () => {
    for (const [name, listener] of Object.entries(events)) document.removeEventListener(name, listener);
    release();
  };
}
