import { isPageCovered } from '../../lib/ui/overlays/layers';
import { type Caret, caretAt } from '../../lib/writing/caret';
import { keepPlace, keptPlace, mayTakeFocus } from '../../lib/writing/kept-place';
import { select, writtenIn } from '../../lib/writing/written-field';
import type { NotebookPage } from '../shell/state';

const fieldOfNote = () => document.querySelector<HTMLTextAreaElement>('#nb-body');

/** Leads whoever was writing in the note as its page went to the same letter, unless they are elsewhere when it has come. */
export async function returnToText({ state, opened }: NotebookPage): Promise<void> {
  window.addEventListener('pagehide', () => {
    const field = fieldOfNote();
    if (field && field === document.activeElement && state.noteId)
      keepPlace(state.noteId, writtenIn(field).caret);
  });
  await opened();
  const [place, field] = [keptPlace<Caret>(state.noteId), fieldOfNote()];
  const isElsewhere = document.activeElement !== document.body || isPageCovered();
  if (!place || !field || isElsewhere || !mayTakeFocus(place)) return;
  // What was selected then, the next letter would replace.
  select(field, caretAt(place.focus ?? 0));
  field.focus();
}
