import { html, nothing, render } from '../../lib/page/page';
import { keepsNew } from '../../lib/store/new-record';
import { recordIn } from '../../lib/store/storage';
import { noneYet } from '../../lib/ui/none-yet';
import { createDialog, dialogBox } from '../../lib/ui/overlays/dialog';
import { noteForOthers } from '../../notebook/core/for-others';
import { freshNote, isSameNote, noteFrom } from '../../notebook/core/notes';
import { openNotebook } from '../../notebook/core/store';
import type { NotebookNote } from '../../notebook/core/types';
import { showToast } from './toast';
import { titleOf } from './wording';

const chooser = createDialog({ id: 'cs-notebook-modal', label: 'Choose a notebook note' });

export const KEEPING = {
  kept: 'Saved to Notebook',
  known: 'Already in the notebook',
  renewed: 'Already in the notebook',
  failed: 'Could not save to Notebook',
};

/** A document, or what becomes one, in the form of a note. */
const contentOf = (found: unknown) => noteFrom(recordIn(found), { title: titleOf(''), sourceTool: '' });

/** Makes a document of a note, and tells the user. Two of the same would have some write in one, and some in the other. */
export function bringIntoSession(note: unknown, done: string): void {
  const docs = window.CostudyDocs;
  const content = contentOf(note);
  const isThere = docs?.list().some(({ id }) => isSameNote(contentOf(docs.snapshot(id)), content));
  if (isThere) showToast('Already in the session');
  else if (docs?.importDoc(note)) showToast(done);
}

/** Makes a note of a document, with what a friend has said to it, and tells the user whether it is kept. */
export async function saveToNotebook(snapshot: unknown, gift?: string): Promise<boolean> {
  const { title, body, refs, tags } = contentOf(snapshot);
  const notebook = openNotebook();
  const isKnown = notebook
    .load()
    .notes.some((note) => isSameNote(noteForOthers(note), { title, body, refs }));
  if (isKnown) {
    showToast(KEEPING.known);
    return true;
  }
  const { id } =
    window.BibleNotebook?.newNote({ title, body, refs, tags, gift }) ??
    notebook.add(freshNote({ title, body, refs, tags, gift }), { isSent: true }).note;
  const isKept = await keepsNew(notebook, id);
  showToast(isKept ? KEEPING.kept : KEEPING.failed);
  return isKept;
}

export function chooseFromNotebook(): void {
  const notes = window.BibleNotebook?.list();
  if (!notes) {
    showToast('Notebook unavailable');
    return;
  }
  const body = notes.length > 0 ? notes.map(noteView) : noneYet('No notebook notes found.');
  render(
    dialogBox({ title: 'Import from Notebook', body, boxClass: 'narrow' }, chooser.close),
    chooser.element,
  );
  chooser.open();
}

function noteView(note: NotebookNote) {
  function choose(): void {
    chooser.close();
    bringIntoSession(noteForOthers(note), 'Imported from Notebook');
  }
  return html`<button type="button" class="hub-row" @click=${choose}>
    <span class="hub-row-main">${titleOf(note.title)}</span>
    ${note.encrypted ? html`<span class="hub-badge">Locked</span>` : nothing}
    ${note.refs.length > 0 ? html`<small>${note.refs.length} refs</small>` : nothing}
  </button>`;
}
