import { isStillWanted, watchUser } from '../../../lib/ui/late';
import { isSoonWhole, preparedToChange } from '../../../lib/ui/prepared';
import { removeFolder } from '../folders';
import type { Notebook } from '../store';

interface FolderDeletion {
  /** The question, with how many notes the folder holds where that is certain. */
  wording(count?: number): string;
  confirm(question: string): Promise<boolean>;
}

/**
 * Asks whether a folder is to be deleted, and fulfils when all of it is there. The account may have one of the same name, of which
 * this device hasn't heard yet: where it holds more by then than the user has seen, they are asked again.
 */
export async function mayDeleteFolder(
  notebook: Notebook,
  name: string,
  { wording, confirm }: FolderDeletion,
): Promise<boolean> {
  function count(): number {
    const foreseen = removeFolder(notebook.load(), name);
    return foreseen.ok ? foreseen.moved : 0;
  }
  const isCounted = await isSoonWhole(notebook.whole());
  const seen = count();
  if (!(await confirm(wording(isCounted ? seen : undefined)))) return false;
  const hasGoneOn = watchUser();
  if (!(await preparedToChange(notebook.whole()))) return false;
  const isElsewhere = hasGoneOn();
  if (count() <= seen) return true;
  const question = wording(count());
  const askAgain = () => confirm(question);
  return isElsewhere ? isStillWanted(question, 'Delete', askAgain) : askAgain();
}
