import type { NotebookNote } from '../core/types';
import type { PageState, UnlockedCopy } from '../shell/state';

export const isEdited = ({ body, original }: UnlockedCopy): boolean => body !== original;

/** When another page has locked a newer text, a copy of the older one is void, unless it holds words of its own. */
export function unlockedCopy({ unlocked }: PageState, note: NotebookNote): UnlockedCopy | undefined {
  if (!note.encrypted || unlocked?.id !== note.id) return undefined;
  return unlocked.envelope === note.body || isEdited(unlocked) ? unlocked : undefined;
}

/** What the user reads and edits of a note; nothing of a locked one. */
export function textOf(state: PageState, note: NotebookNote): string | undefined {
  return note.encrypted ? unlockedCopy(state, note)?.body : note.body;
}
