import { isStillWanted, watchUser } from '../../../lib/ui/late';
import { isSoonWhole, preparedToChange } from '../../../lib/ui/prepared';
import type { Notebook } from '../store';

/** What is asked before a folder changes, in the words of the page or the drawer. */
interface FolderQuestion<Count = number> {
  /** Given how many notes the folder holds. */
  wording(count: Count): string;
  confirm(question: string): Promise<boolean>;
}

export const countInside = (notebook: Notebook, name: string): number =>
  notebook.load().notes.filter(({ folder }) => folder === name).length;

/** Asks whether a folder is to be deleted, with the number of its notes where that is certain, and fulfils when all are there. */
export async function mayDeleteFolder(
  notebook: Notebook,
  name: string,
  question: FolderQuestion<number | undefined>,
): Promise<boolean> {
  const isCounted = await isSoonWhole(notebook.whole());
  const seen = countInside(notebook, name);
  const isWanted = await question.confirm(question.wording(isCounted ? seen : undefined));
  return isWanted && mayChangeWhole(notebook, name, { ...question, seen, ok: 'Delete' });
}

/**
 * Waits until all of a folder is there that the user wants to change. The account may have one of the same name, of which this
 * device hasn't heard yet: where it holds more by then than they have seen, they are asked again.
 */
export async function mayChangeWhole(
  notebook: Notebook,
  name: string,
  { wording, confirm, seen, ok }: FolderQuestion & { seen: number; ok: string },
): Promise<boolean> {
  const hasGoneOn = watchUser();
  if (!(await preparedToChange(notebook.whole()))) return false;
  const isElsewhere = hasGoneOn();
  const count = countInside(notebook, name);
  if (count <= seen) return true;
  const question = wording(count);
  const askAgain = () => confirm(question);
  return isElsewhere ? isStillWanted(question, ok, askAgain) : askAgain();
}
