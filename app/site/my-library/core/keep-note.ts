import { openNotebook } from '../../notebook/core/store';
import type { NotebookNote } from '../../notebook/core/types';
import { isKnownNote, isOfUsualShape } from './received';

/** What became of a share: it is kept now, or the user has had the very same already. */
export type Import = 'kept' | 'known' | 'failed';

export const keptIf = (isKept: boolean): Import => (isKept ? 'kept' : 'failed');

/** Keeps a received note. One that an earlier try has left may be known to this page alone, so it is written again. */
export function keepNote(note: NotebookNote): Import {
  if (!isOfUsualShape(note)) return 'failed';
  const notebook = openNotebook();
  if (notebook.find(note.id)) return keptIf(notebook.save((db) => db) === 'kept');
  if (notebook.load().notes.some((other) => isKnownNote(other, note))) return 'known';
  return keptIf(notebook.add(note, { isSent: true }).saved === 'kept');
}
