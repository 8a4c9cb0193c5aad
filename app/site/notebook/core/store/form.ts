import { sameJson } from '../../../lib/store/json';
import { changeTime, compareTexts, latest } from '../../../lib/store/latest';
import { mergeLists } from '../../../lib/store/merge';
import type { Sieve } from '../../../lib/store/records';
import type { StoreForm } from '../../../lib/store/synced-store';
import { ensure } from '../folders';
import { emptyDb, findNote, touched } from '../notes';
import type { NotebookDb, NotebookNote } from '../types';
import { asNotebook } from './parse';
import { fitted } from './size';

/** How the notebook is read and merged. Changes go through `openNotebook`. */
export const notebookForm: StoreForm<NotebookDb> = {
  empty: emptyDb(),
  parse: (found) => ensure(asNotebook(found)),
  merge: mergeLocal,
  records,
  renew,
  deviceOnly: ['activeNoteId'],
};

export function mergeLocal(one: NotebookDb, other: NotebookDb): NotebookDb {
  const byId = new Map<string, NotebookNote>();
  for (const note of [...one.notes, ...other.notes]) {
    const rival = byId.get(note.id);
    byId.set(note.id, rival ? mergeNote(rival, note) : note);
  }
  const notes = [...byId.values()].sort(
    (a, b) => (b.updatedAt ?? 0) - (a.updatedAt ?? 0) || compareTexts(a.id, b.id),
  );
  const folders = mergeLists(one.folders, other.folders, { id: (name) => name.toLowerCase() });
  return fitted(ensure({ version: 1, activeNoteId: one.activeNoteId, folders, notes }));
}

/** Merges two copies of a note: the later content in the later folder, as one device may write, and another move it. */
function mergeNote(one: NotebookNote, other: NotebookNote): NotebookNote {
  if (sameJson(one, other)) return one;
  const note = laterContent(one, other);
  if (!one.filedAt && !other.filedAt) return note;
  const place = ({ folder, filedAt }: NotebookNote) => ({ folder, filedAt });
  return { ...note, ...latest(place(one), place(other), ({ filedAt = 0 }) => filedAt) };
}

function laterContent(one: NotebookNote, other: NotebookNote): NotebookNote {
  const content = ({ folder, filedAt, history, ...rest }: NotebookNote) => rest;
  const [first, second] = [content(one), content(other)];
  // Of two equal texts the one with fewer versions counts: those that were dropped to make room don't come back.
  if (sameJson(first, second)) return latest(one, other, ({ history = [] }) => -history.length);
  return latest(first, second, ({ updatedAt = 0 }) => updatedAt) === first ? one : other;
}

/** An earlier notebook's notes for recovery: each goes back to its folder, too, and keeps today's text as a version. */
function renew(earlier: NotebookDb, present: NotebookDb, until: number): NotebookDb {
  const notes = earlier.notes.map((note) => {
    const today = findNote(present, note.id);
    if (!today) return note;
    const isMovedBack = today.folder !== note.folder && (today.filedAt ?? 0) <= until;
    const isRewritten = today.body !== note.body && !today.encrypted && !note.encrypted;
    return {
      ...note,
      ...(isMovedBack && { filedAt: changeTime(today.filedAt) }),
      ...(isRewritten && { history: touched(today, { body: note.body }).history }),
    };
  });
  return { ...earlier, notes };
}

/** A folder's id among the marks. It holds the very spelling, so that a change of case alone reaches other devices. */
export const folderId = (name: string) => `folder/${name}`;

function records(db: NotebookDb, sieve: Sieve): NotebookDb {
  const folders = sieve.list(db.folders, folderId);
  const notes = sieve.list(db.notes, (note) => note.id, 'updatedAt');
  if (folders.length === db.folders.length) return { ...db, notes };
  // A note that still named a deleted folder would register it anew.
  const unfiled = (note: NotebookNote) => ({ ...note, folder: '' });
  return {
    ...db,
    folders,
    notes: notes.map((note) => (folders.includes(note.folder) ? note : unfiled(note))),
  };
}
