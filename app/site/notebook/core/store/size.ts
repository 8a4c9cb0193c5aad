import { MAX_SYNCED_SIZE } from '../../../lib/store/account';
import { compareTexts } from '../../../lib/store/latest';
import type { NotebookDb, NotebookNote } from '../types';

/** The size from which on earlier versions make room. */
const NEAR_LIMIT = 480 * 1024;

export const TOO_LARGE_MESSAGE =
  'Your notebook is too large to sync with your account (512 KB at most). Everything is kept on this device. ' +
  'Export and delete some notes to sync again.';

/** The sizes of notes, which are never changed in place: so a key costs the measuring of one. */
const noteSizes = new WeakMap<NotebookNote, number>();

function sizeOf(db: NotebookDb): number {
  let size = JSON.stringify({ ...db, activeNoteId: null, notes: [] }).length;
  for (const note of db.notes) {
    const noteSize = noteSizes.get(note) ?? JSON.stringify(note).length + 1;
    noteSizes.set(note, noteSize);
    size += noteSize;
  }
  return size;
}

/** Drops the oldest versions of all notes until the notebook fits. The very same one where it does, or never can. */
export function fitted(db: NotebookDb): NotebookDb {
  let excess = sizeOf(db) - NEAR_LIMIT;
  if (excess <= 0) return db;
  const oldestFirst = db.notes
    .flatMap((note) => (note.history ?? []).map((version) => ({ note, version })))
    .sort((a, b) => a.version.ts - b.version.ts || compareTexts(a.note.id, b.note.id));
  const lengthOf = ({ version }: (typeof oldestFirst)[0]) => JSON.stringify(version).length;
  const lengthOfAll = oldestFirst.reduce((sum, entry) => sum + lengthOf(entry), 0);
  if (NEAR_LIMIT + excess - lengthOfAll > MAX_SYNCED_SIZE) return db;
  const dropped = new Set<unknown>();
  for (const entry of oldestFirst) {
    if (excess <= 0) break;
    dropped.add(entry.note).add(entry.version);
    excess -= lengthOf(entry);
  }
  const shortened = (note: NotebookNote) => ({
    ...note,
    history: note.history?.filter((version) => !dropped.has(version)),
  });
  if (dropped.size === 0) return db;
  return { ...db, notes: db.notes.map((note) => (dropped.has(note) ? shortened(note) : note)) };
}

/** Whether the notes alone, without versions, are more than the account takes. */
export function isTooLarge(db: NotebookDb): boolean {
  return sizeOf(fitted(db)) > MAX_SYNCED_SIZE;
}
