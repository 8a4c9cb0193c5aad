/*
 * Defines how word-study notes are read, merged and rewritten for the store. Stored data of either
 * shape goes through parse to notes by entry id, and the helpers for origin and time work on
 * those. An edit goes through rewritten, which makes a new note and leaves the old one unchanged.
 */
import { changeTime } from '../../lib/store/latest';
import {
  asOrigin,
  originAfter,
  signedBy,
  type WithText,
  withBothTexts,
  withRenewedText,
} from '../../lib/store/origin';
import { lastingMap } from '../../lib/store/parts';
import { mapOf } from '../../lib/store/records';
import { recordIn } from '../../lib/store/storage';
import type { StoreParts } from '../../lib/store/synced-store';

/** Its text is as it was typed. */
export interface WordStudyNote extends WithText {
  /** 0 for a note from before times were kept. */
  updated: number;
}

/** By entry. */
export type WordStudyNotes = Record<string, WordStudyNote>;

/**
 * Blanks alone are no note, yet the text is kept untrimmed. A time that can't be read as a number
 * becomes 0, and "7" becomes 7.
 */
const notes = mapOf<WordStudyNote>(
  ({ text, updated, ...found }) =>
    typeof text === 'string' && text.trim()
      ? { text, updated: Number(updated) || 0, ...asOrigin(found) }
      : undefined,
  { time: 'updated', join: withBothTexts('updated') },
);

/** The user's notes by entry id. The oldest were stored as plain texts. */
export const notesForm = {
  ...notes,
  written: 'text',
  signed: (all: WordStudyNotes) => signedBy(all, ({ updated }) => updated),
  lasting: lastingMap<WordStudyNote>(({ updated }) => updated),
  // Plain texts are wrapped before the records are read; as bare strings they would have no text
  // field to find.
  parse(found: unknown): WordStudyNotes {
    const stored = Object.entries(recordIn(found));
    return notes.parse(
      Object.fromEntries(stored.map(([id, note]) => [id, typeof note === 'string' ? { text: note } : note])),
    );
  },
  // Goes through the earlier notes, so an id found only in the present ones isn't in the result.
  renew: (earlier: WordStudyNotes, present: WordStudyNotes): WordStudyNotes =>
    Object.fromEntries(
      Object.entries(earlier).map(([id, note]) => [id, withRenewedText(note, present[id], 'updated')]),
    ),
};

/** A note with a new text. */
export function rewritten(note: WordStudyNote | undefined, text: string): WordStudyNote {
  const origin = originAfter(note && { ...note, time: note.updated }, text);
  return { text, updated: changeTime(note?.updated), ...origin };
}

const KEY = 'zan_wordstudy_notes_v1';

export const wordStudyNotesStore: StoreParts<WordStudyNotes> = { key: KEY, tool: KEY, ...notesForm };
