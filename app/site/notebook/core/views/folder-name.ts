import { prompt, type Question } from '../../../lib/ui/overlays/questions';
import {
  asChange,
  createFolder,
  type FolderResult,
  MAX_NAME_LENGTH,
  renameFolder,
  renameSeen,
} from '../folders';
import type { Notebook } from '../store';
import type { NotebookDb } from '../types';

export interface FolderNameQuestion extends Pick<Question, 'ok' | 'className'> {
  /** The folder whose name is to change. Without one, a folder is made. */
  renaming?: string;
}

/** A folder's name, and the change that gives it to the folder. */
export interface FolderNaming {
  name: string;
  change(db: NotebookDb): NotebookDb;
}

/** Asks for a folder's name until one is allowed; nothing if cancelled. */
export async function askFolderName(
  notebook: Notebook,
  { renaming, ...question }: FolderNameQuestion,
): Promise<FolderNaming | undefined> {
  const { notes } = notebook.load();
  // The account may have a folder of the same name, which has yet to come here.
  const seen = notebook.isAwaited() ? new Set(notes.map(({ id }) => id)) : undefined;
  function attempt(name: string, db = notebook.load()): FolderResult<{ name: string }> {
    if (!renaming) return createFolder(db, name);
    return seen ? renameSeen(db, renaming, name, seen) : renameFolder(db, renaming, name);
  }
  const answer = await prompt({
    ...question,
    title: renaming ? 'Rename folder' : 'New folder',
    cancel: 'Cancel',
    value: renaming,
    placeholder: 'Folder name',
    maxLength: MAX_NAME_LENGTH,
    holdsText: 'name',
    check(name) {
      const result = attempt(name);
      return result.ok ? undefined : result.error;
    },
  });
  const result = answer === null ? undefined : attempt(answer);
  if (answer === null || !result?.ok) return undefined;
  return { name: result.name, change: asChange((db) => attempt(answer, db)) };
}
