import type { Caret } from '../../lib/writing/caret';
import { keepPlace, takePlace } from '../../lib/writing/kept-place';
import { select, writtenIn } from '../../lib/writing/written-field';
import type { NotebookPage } from '../shell/state';

const fieldOfNote = () => document.querySelector<HTMLTextAreaElement>('#nb-body');

/** Leads whoever was writing in the note as its page went to the same letter. */
export async function returnToText({ state, opened }: NotebookPage): Promise<void> {
  keepPlace(() => {
    const field = fieldOfNote();
    return field && field === document.activeElement && state.noteId
      ? { id: state.noteId, ...writtenIn(field).caret }
      : undefined;
  });
  await opened();
  const [place, field] = [takePlace<Caret & { id: string }>(state.noteId), fieldOfNote()];
  if (!place || !field) return;
  select(field, place);
  field.focus();
}
