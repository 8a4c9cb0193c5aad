import { isSoonWhole, preparedToChange } from '../../../lib/ui/prepared';
import { type FolderResult, removeFolder, removeSeen } from '../folders';
import type { Notebook } from '../store';
import type { NotebookDb } from '../types';

interface FolderDeletion {
  /** The question, with how many notes the folder holds where that is certain. */
  wording(count?: number): string;
  confirm(question: string): Promise<boolean>;
}

/** Asks whether a folder is to be deleted, and gives what deletes it once all of it is there; nothing if it is to stay. */
export async function askToDeleteFolder(
  notebook: Notebook,
  name: string,
  { wording, confirm }: FolderDeletion,
): Promise<((db: NotebookDb) => FolderResult<{ moved: number }>) | undefined> {
  const isCounted = await isSoonWhole(notebook.whole());
  const db = notebook.load();
  // The account may have a folder of the same name, which has yet to come here.
  const seen = notebook.isAwaited() ? new Set(db.notes.map(({ id }) => id)) : undefined;
  const remove = (present: NotebookDb) =>
    seen ? removeSeen(present, name, seen) : removeFolder(present, name);
  const foreseen = remove(db);
  const count = isCounted && foreseen.ok ? foreseen.moved : undefined;
  if (!(await confirm(wording(count)))) return undefined;
  return (await preparedToChange(notebook.whole())) ? remove : undefined;
}
