/*
 * Starts, copies and deletes notes. The three ways of starting one differ in the note they make,
 * then share the same path: `begin` adds it, opens it, reports the outcome and selects the title.
 * Notes made fresh or from a template first go through `prepareList`, which resets the list so
 * that the new note will be in it. Deleting asks first and then, if the deleted note was open,
 * gives the editor another.
 */
import { phrase } from '../../lib/page/translate';
import { confirm } from '../../lib/ui/overlays/questions';
import { ALL, ARCHIVED, inheritFolder } from '../core/folders';
import { report } from '../core/front-end';
import { activeNote, copyOf, freshNote, shownTitle } from '../core/notes';
import { type NoteTemplate, noteFromTemplate } from '../core/templates';
import type { NotebookNote } from '../core/types';
import { beginWithTemplate } from '../core/views/template-chooser';
import type { Drawer } from './state';

const NAME_LENGTH = 50;

export function startNewNote(drawer: Drawer): void {
  begin(drawer, freshNote({ folder: prepareList(drawer) }));
}

export function startFromTemplate(drawer: Drawer, template: NoteTemplate): void {
  begin(drawer, noteFromTemplate(template, prepareList(drawer)), 'Created from template');
  beginWithTemplate(drawer.body.querySelector('.bn-note-body'));
}

export function duplicateNote(drawer: Drawer, note: NotebookNote): void {
  const copy = copyOf(note);
  begin(drawer, copy, phrase`Duplicated: ${copy.title}`);
}

/** Sees to it that the list will show a new note, and names the folder that it belongs in. */
function prepareList({ state, update }: Drawer): string {
  // A search could hide the new note, and so could the archive, since a new note isn't archived.
  // In another view the condition gives false, which spreads to nothing, so the view stays.
  update({ searchQuery: '', ...(state.view === ARCHIVED && { view: ALL }) });
  return inheritFolder(state.view);
}

/** Adds a note and opens it, with its title selected: the first thing typed replaces that. */
function begin(drawer: Drawer, wanted: NotebookNote, message?: string): void {
  // Goes on with the note that `add` returns, not the one handed in, so the id selected is that of
  // the stored note.
  const { note, saved } = drawer.notebook.add(wanted);
  drawer.update({ previewMode: false });
  drawer.selectNote(note.id);
  report(drawer, saved, message);
  // Must come after selectNote, because the title field is there only once the editor has been
  // drawn.
  const title = drawer.body.querySelector<HTMLInputElement>('.bn-title');
  title?.focus();
  title?.select();
}

export function openConfirm(message: string): Promise<boolean> {
  return confirm({
    className: 'bn-dialog',
    message,
    ok: 'Confirm',
    cancel: 'Cancel',
    danger: true,
    focus: 'ok',
  });
}

export async function askDeleteNote(drawer: Drawer, note: NotebookNote): Promise<void> {
  const { notebook, state } = drawer;
  // Cuts a long title to its first 50 characters to keep the question short; the note itself isn't
  // touched.
  const name = shownTitle(note).slice(0, NAME_LENGTH);
  if (!(await openConfirm(phrase`Delete “${name}”? This cannot be undone.`))) return;
  const saved = notebook.remove(note.id);
  // Loaded after the removal, so the deleted note can't be chosen again. If no note is left,
  // noteId becomes undefined.
  if (state.noteId === note.id) drawer.update({ noteId: activeNote(notebook.load())?.id });
  report(drawer, saved, 'Note deleted');
}
