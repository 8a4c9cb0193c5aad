import { openDocs } from '../../builder/core/store/docs';
import { openSnapshots } from '../../builder/core/store/snapshots';
import type { RichText } from '../../builder/core/types';
import { hash32 } from '../../lib/basics/hash';
import { createLosses } from '../../lib/live/losses';
import { withNotes } from '../core/live-stamp';
import type { Documents, LiveDocument } from './documents';
import { MOST_LOST_IN_WRITING } from './text/compare';

const NAME = 'Before others deleted text';
const MOST_KEPT = 20;

/** What a document says: its words, and the notes of its sections. */
interface Version {
  text: string;
  notes: Record<string, RichText>;
}

/**
 * Keeps the owner's document as it stood before others deleted a good part of it, be it never so short a time. Gives what
 * ends that.
 */
export function keepWhatOthersDelete(documents: Documents, document: LiveDocument): () => void {
  const losses = createLosses<Version>(
    ({ text }) => text,
    (count) => count > MOST_LOST_IN_WRITING,
  );
  const ids = () => document.heads().map(({ id }) => id);
  const textNow = () => ids().map(document.plain).join('\n');
  const notesOf = (ids: string[]) => Object.fromEntries(ids.map((id) => [id, document.notes(id)]));

  let version: Version = { text: textNow(), notes: notesOf(ids()) };
  return documents.onChange((changed, sectionId, edits, isByOthers) => {
    if (changed !== document) return;
    const before = version;
    version = { text: textNow(), notes: { ...before.notes, ...notesOf(sectionId ? [sectionId] : ids()) } };
    const lost = edits && isByOthers && losses(before, version.text);
    if (lost) keep(document.id, lost);
  });
}

function keep(docId: string, { text, notes }: Version): void {
  const doc = (window.BX_App?.docs() ?? openDocs().load()).find(({ id }) => id === docId);
  if (!doc) return;
  const snapshots = window.BX_Snapshots ?? openSnapshots();
  const earlier = snapshots.forDoc(docId).filter(({ name }) => name === NAME);
  // The owner's other devices see the same, and keep it under the same id.
  const before = withNotes(doc, (id) => notes[id]);
  snapshots.push(docId, before, NAME, `s_${hash32(text)}`);
  // Somebody may delete on and on: the first of them stay, and the latest.
  for (const { id } of earlier.slice(MOST_KEPT / 2, 1 - MOST_KEPT / 2)) snapshots.remove(docId, id);
}
