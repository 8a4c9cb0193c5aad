import type { FollowingRows } from '../../lib/store/withdrawal';
import { crossRefsForOthers, noteForOthers } from '../../notebook/core/for-others';
import type { NotebookNote, NoteCrossRef, NoteRef } from '../../notebook/core/types';

/** What a shared row holds of a note. */
export interface NoteSnapshot {
  title: string;
  body: string;
  /** The note's cards, of which some are events or places. */
  verses: NoteRef[];
  tags: string[];
  crossRefs?: NoteCrossRef[];
}

export function snapshotOfNote(note: NotebookNote): NoteSnapshot {
  const { title, body, refs, tags = [] } = noteForOthers(note);
  return { title, body, verses: refs, tags, ...crossRefsForOthers(note) };
}

/** Where members read the user's notes for as long as the session goes on, and the user is in it. */
export const notesToRead: FollowingRows<NotebookNote> = {
  table: 'gw_collab_own_notes',
  record: 'resource_id',
  columnsOf: (note) => ({ title: note.title || 'Untitled', snapshot: snapshotOfNote(note) }),
};
