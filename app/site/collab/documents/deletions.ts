import { plainText } from '../../builder/core/rich-text/plain';
import { openSnapshots } from '../../builder/core/store/snapshots';
import type { Doc, RichText } from '../../builder/core/types';
import { createLosses } from '../../lib/live/losses';

const NAME = 'Before others deleted text';
/** Whoever writes also deletes a few words. */
const MOST_LOST_WORDS = 4;
const MOST_KEPT = 20;

const losses = new Map<string, ReturnType<typeof createLosses<Doc>>>();

function lossesIn(docId: string, sectionId: string) {
  const key = `${docId}/${sectionId}`;
  const textOf = ({ sections }: Doc) => plainText(sections.find(({ id }) => id === sectionId)?.notes ?? '');
  const known = losses.get(key) ?? createLosses(textOf, (count) => count > MOST_LOST_WORDS);
  losses.set(key, known);
  return known;
}

/** Keeps the owner's document as it stood before others deleted a good part of one of its sections. */
export function keepWhatOthersDelete(doc: Doc, sectionId: string, notes: RichText): void {
  const before = lossesIn(doc.id, sectionId)(doc, plainText(notes));
  if (!before) return;
  const snapshots = window.BX_Snapshots ?? openSnapshots();
  const earlier = snapshots.forDoc(doc.id).filter(({ name }) => name === NAME);
  snapshots.push(doc.id, before, NAME);
  // Somebody may delete on and on: the first of them stay, and the latest.
  for (const { id } of earlier.slice(MOST_KEPT / 2, 1 - MOST_KEPT / 2)) snapshots.remove(doc.id, id);
}
