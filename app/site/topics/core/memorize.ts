import { lastingList } from '../../lib/store/parts';
import { listOf } from '../../lib/store/records';

export interface MemorizeEntry {
  /** As it was entered; no two entries have the same. */
  ref: string;
  txt: string;
  streak: 0;
  added: number;
}

/** How the verses to learn are read and merged, in the order in which they were added. */
export const memorizeForm = {
  ...listOf<MemorizeEntry>(
    ({ ref, txt, added }) =>
      typeof ref === 'string' && ref
        ? { ref, txt: typeof txt === 'string' ? txt : '', streak: 0, added: Number(added) || 0 }
        : undefined,
    { id: ({ ref }) => ref, time: 'added', order: (a, b) => a.added - b.added },
  ),
  onlyAdded: true,
  lasting: lastingList<MemorizeEntry>(
    ({ ref }) => ref,
    ({ added }) => added,
  ),
};
