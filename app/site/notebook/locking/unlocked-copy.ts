import { isEnvelope } from '../core/envelope';
import type { NotebookNote } from '../core/types';
import type { PageState, UnlockedCopy } from '../shell/state';

export const isEdited = ({ body, original }: UnlockedCopy): boolean => body !== original;

/** An unlocked note's copy. Once another page has locked a newer text it is void, unless it was edited here. */
export function unlockedCopy({ unlocked }: PageState, note: NotebookNote): UnlockedCopy | undefined {
  if (!note.encrypted || unlocked?.id !== note.id) return undefined;
  return unlocked.envelope === note.body || isEdited(unlocked) ? unlocked : undefined;
}

/** What the user reads and edits of a note; nothing of a locked one. */
export function textOf(state: PageState, note: NotebookNote): string | undefined {
  return note.encrypted ? unlockedCopy(state, note)?.body : note.body;
}

/** The same for what a friend said with it. */
export function giftOf(state: PageState, note: NotebookNote): string | undefined {
  return isEnvelope(note.gift ?? '') ? unlockedCopy(state, note)?.gift : note.gift;
}
