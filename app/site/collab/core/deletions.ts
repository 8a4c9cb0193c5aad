import { plainText } from '../../builder/core/rich-text/plain';
import { openSnapshots } from '../../builder/core/store/snapshots';
import type { Doc, RichText } from '../../builder/core/types';

const NAME = 'Before others deleted text';
/** Whoever writes also deletes a few words. */
const MOST_LOST_WORDS = 4;
/** Somebody may delete on and on. */
const EVERY_MS = 60_000;
const MOST_KEPT = 20;

/** Keeps the owner's document as it stands, when others have deleted a good part of one of its sections. */
export function keepWhatOthersDelete(doc: Doc, sectionId: string, notes: RichText): void {
  const before = doc.sections.find(({ id }) => id === sectionId)?.notes ?? '';
  if (countLost(wordsOf(before), wordsOf(notes)) <= MOST_LOST_WORDS) return;
  const snapshots = window.BX_Snapshots ?? openSnapshots();
  const earlier = snapshots.forDoc(doc.id).filter(({ name }) => name === NAME);
  if (earlier[0] && Date.now() - earlier[0].ts < EVERY_MS) return;
  snapshots.push(doc.id, doc, NAME);
  for (const { id } of earlier.slice(MOST_KEPT - 1)) snapshots.remove(doc.id, id);
}

const wordsOf = (notes: RichText) => plainText(notes).match(/\S+/g) ?? [];

function countLost(before: string[], after: string[]): number {
  const left = new Map<string, number>();
  for (const word of after) left.set(word, (left.get(word) ?? 0) + 1);
  return before.filter((word) => {
    const count = left.get(word) ?? 0;
    left.set(word, count - 1);
    return count <= 0;
  }).length;
}
