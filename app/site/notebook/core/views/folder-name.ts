import { prompt, type Question } from '../../../lib/ui/overlays/questions';
import { createFolder, type FolderResult, MAX_NAME_LENGTH, renameFolder } from '../folders';
import type { Notebook } from '../store';
import type { NotebookDb } from '../types';

export interface FolderNameQuestion extends Pick<Question, 'ok' | 'className'> {
  /** The folder whose name is to change. Without one, a folder is made. */
  renaming?: string;
}

/** Asks for a folder's name until one is allowed. Gives it with the notebook to save at once; nothing if cancelled. */
export async function askFolderName(
  notebook: Notebook,
  { renaming, ...question }: FolderNameQuestion,
): Promise<{ name: string; db: NotebookDb } | undefined> {
  function attempt(name: string): FolderResult<{ name: string }> {
    return renaming ? renameFolder(notebook.load(), renaming, name) : createFolder(notebook.load(), name);
  }
  const answer = await prompt({
    ...question,
    title: renaming ? 'Rename folder' : 'New folder',
    cancel: 'Cancel',
    value: renaming,
    placeholder: 'Folder name',
    maxLength: MAX_NAME_LENGTH,
    check(name) {
      const result = attempt(name);
      return result.ok ? undefined : result.error;
    },
  });
  const result = answer === null ? undefined : attempt(answer);
  return result?.ok ? result : undefined;
}
