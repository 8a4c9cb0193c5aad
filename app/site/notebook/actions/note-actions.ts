import { phrase } from '../../lib/page/translate';
import type { Typing } from '../../lib/store/typing';
import { confirm } from '../../lib/ui/overlays/questions';
import { closeRails } from '../../lib/ui/rails';
import { ALL, ARCHIVED, inheritFolder } from '../core/folders';
import { report } from '../core/front-end';
import { copyOf, freshNote, shownTitle, withTyped } from '../core/notes';
import type { NoteChange } from '../core/store';
import { noteFromTemplate } from '../core/templates';
import type { NotebookNote } from '../core/types';
import { beginWithTemplate, createTemplateChooser } from '../core/views/template-chooser';
import { focusShownCard } from '../shell/shown-card';
import type { NotebookPage } from '../shell/state';

const NAME_LENGTH = 50;

export function updateTitle(page: NotebookPage, id: string, title: string): void {
  page.notebook.touch(id, { title });
  page.repaintTyped();
}

/** Stores what was typed into a note's text. That of an encrypted note goes to its unlocked copy alone. */
export function updateText(page: NotebookPage, id: string, typing: Typing): void {
  const { unlocked } = page.state;
  if (page.notebook.find(id)?.encrypted) {
    if (unlocked?.id === id) unlocked.body = typing.typed;
  } else {
    page.notebook.touch(id, withTyped(typing));
  }
  page.repaintTyped();
}

/** Makes any other change of a note's content, and draws it. */
export function changeNote(page: NotebookPage, id: string, change: NoteChange): void {
  report(page, page.notebook.touch(id, change));
}

export function togglePin(page: NotebookPage, id: string): void {
  changeNote(page, id, ({ pinned }) => ({ pinned: !pinned }));
}

export function newNote(page: NotebookPage): void {
  begin(page, freshNote({ folder: inheritFolder(page.state.view) }));
}

let templates: { open(): void } | undefined;

export function openTemplates(page: NotebookPage): void {
  templates ??= createTemplateChooser({
    closeAtFoot: true,
    escape: false,
    choose(template) {
      const note = noteFromTemplate(template, inheritFolder(page.state.view));
      begin(page, note, phrase`Created from template: ${phrase(template.title)}`);
      beginWithTemplate(document.querySelector('#nb-body'));
    },
  });
  templates.open();
}

function begin(page: NotebookPage, note: NotebookNote, message?: string): void {
  if (page.state.view === ARCHIVED) page.setView(ALL);
  page.state.search = '';
  // Whoever begins a note wants to write in it.
  page.state.previewMode = false;
  add(page, note, message);
  closeRails();
  const title = document.querySelector<HTMLInputElement>('#nb-title');
  title?.focus();
  // What the user types takes the place of "Untitled note", or of the template's name.
  title?.select();
}

function add(page: NotebookPage, wanted: NotebookNote, message?: string): void {
  const { note, saved } = page.notebook.add(wanted);
  page.state.noteId = note.id;
  report(page, saved, message);
}

export function duplicateNote(page: NotebookPage, note: NotebookNote): void {
  const copy = copyOf(note);
  add(page, copy, phrase`Duplicated: ${copy.title}`);
}

/** Asks before something is deleted. Only the two buttons answer: no Escape, and no click beside them. */
export function confirmDialog(message: string): Promise<boolean> {
  return confirm({ message, ok: 'Delete', cancel: 'Cancel', danger: true, escape: false, backdrop: false });
}

export async function deleteNote(page: NotebookPage, note: NotebookNote): Promise<void> {
  const name = shownTitle(note).slice(0, NAME_LENGTH);
  if (await confirmDialog(phrase`Delete "${name}"? This cannot be undone.`))
    removeNotes(page, [note.id], 'Note deleted');
}

/** Deletes notes. The editor goes on with the notebook's first one. */
export function removeNotes(page: NotebookPage, ids: string[], message: string): void {
  // Nothing of what was written in it is to be kept.
  if (ids.includes(page.state.unlocked?.id ?? '')) page.state.unlocked = undefined;
  const saved = page.notebook.remove(...ids);
  page.state.noteId = page.state.unaskedId = page.notebook.load().notes[0]?.id;
  report(page, saved === 'gone' ? 'kept' : saved, message);
  focusShownCard();
}
