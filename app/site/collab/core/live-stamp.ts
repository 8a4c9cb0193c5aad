import type { Doc, DocSection } from '../../builder/core/types';
import { hash32 } from '../../lib/basics/hash';

// What a document that all write in says of that, to the owner's other pages and devices: the row in which it was shared,
// a short name of each section's notes, and the state of the text in which they were the same as there.

/** The row of the text that a document was last a copy of. */
export const rowIn = ({ liveText = '' }: Pick<Doc, 'liveText'>) => liveText.split(' ', 1)[0] ?? '';

/** The stamp of a document in a state of the text; without one, as it was shared. */
export const stampFor = (row: string, { sections }: Doc, state = '') =>
  [row, sections.map(nameOf).join(), state].join(' ');

export const nameOf = ({ id, notes }: DocSection) => hash32(`${id} ${notes}`);

/** Held by the one page that keeps the owner's document in step with the text of a row. */
export const lockOf = (row: string) => `qv-collab-copy:${row}`;
