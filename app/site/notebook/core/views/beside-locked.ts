import { type Field, select, writtenIn } from '../../../lib/writing/written-field';
import type { FrontEnd } from '../front-end';
import type { NotebookNote } from '../types';

/**
 * The note in an editor was locked elsewhere: what was written here goes on in the note beside it. Whoever is in one of the
 * fields stays there, at the same letter.
 */
export function goOnBeside(
  { notebook, toast }: FrontEnd,
  { id, title }: NotebookNote,
  fields: string[],
  show: (own: NotebookNote) => void,
): void {
  const own = notebook.load().notes.find((note) => !note.encrypted && note.id.startsWith(`${id}_`));
  if (!own) return;
  const written = fields.find((field) => document.activeElement?.matches(field));
  const field = () => (written ? document.querySelector<Field>(written) : null);
  const before = field();
  const caret = before && writtenIn(before).caret;
  show(own);
  const after = field();
  if (caret && after) {
    select(after, caret);
    after.focus();
  }
  toast(`“${title}” was locked elsewhere. What you wrote is in this note.`);
}
