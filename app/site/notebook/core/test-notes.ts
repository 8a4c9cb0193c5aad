import { emptyDb } from './store/parse';
import type { NotebookDb, NotebookNote } from './types';

/** A note with as few members as other tools write. */
export function aNote(id: string, members: Partial<NotebookNote> = {}): NotebookNote {
  return { id, title: id, body: '', refs: [], folder: '', ...members };
}

export function aNotebook(notes: NotebookNote[], folders: string[] = []): NotebookDb {
  return { ...emptyDb(), folders, notes };
}
