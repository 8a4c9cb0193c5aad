import { mapOf } from '../../lib/store/records';
import { recordIn } from '../../lib/store/storage';

export interface WordStudyNote {
  /** As it was typed. */
  text: string;
  /** 0 for a note from before times were kept. */
  updated: number;
}

const notes = mapOf<WordStudyNote>(
  ({ text, updated }) =>
    typeof text === 'string' && text.trim() ? { text, updated: Number(updated) || 0 } : undefined,
  { time: 'updated' },
);

/** The user's notes by entry id. The oldest were stored as plain texts. */
export const notesForm = {
  ...notes,
  parse(found: unknown): Record<string, WordStudyNote> {
    const stored = Object.entries(recordIn(found));
    return notes.parse(
      Object.fromEntries(stored.map(([id, note]) => [id, typeof note === 'string' ? { text: note } : note])),
    );
  },
};
