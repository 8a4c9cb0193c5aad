import { html, nothing } from '../../lib/page/page';
import { type Drawing, icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { openDialog } from '../../lib/ui/overlays/dialog';
import { ALL, canonicalName, moveNote, removeFolder, UNFILED } from '../core/folders';
import { report } from '../core/front-end';
import { counts, listFolders } from '../core/listing';
import { countOfNotes } from '../core/notes';
import type { NotebookDb } from '../core/types';
import { askFolderName } from '../core/views/folder-name';
import { endSelection, type NotebookPage } from '../shell/state';
import { targetLabel } from '../shell/wording';
import { confirmDialog } from './note-actions';

const NOT_FOUND = 'Folder not found';

/** Asks for the name of a new folder, into which notes may be moving, or for a folder's new name. */
export async function openFolderDialog(
  page: NotebookPage,
  { renaming, moving = [] }: { renaming?: string; moving?: string[] } = {},
): Promise<void> {
  const { notebook, state } = page;
  const result = await askFolderName(notebook, { renaming, ok: renaming ? 'Rename' : 'Create' });
  if (!result) return;

  const saved = notebook.save(() => filed(result.db, moving, result.name).db);
  if (state.view === renaming) page.setView(result.name);
  const created =
    moving.length > 0
      ? `Created "${result.name}" and moved ${countOfNotes(moving.length)}`
      : 'Folder created';
  report(page, saved, renaming ? 'Folder renamed' : created);
}

export function openMoveDialog(page: NotebookPage, ids: string[]): void {
  const db = page.notebook.load();
  function moveTo(folder: string): void {
    if (ids.length > 1) endSelection(page.state);
    moveNotes(page, ids, folder, (name, moved) => `Moved ${countOfNotes(moved)} to ${targetLabel(name)}`);
  }
  const row = (sign: Drawing, name: string, count: number | undefined, run: () => unknown) => {
    const choose = () => {
      dialog.close();
      run();
    };
    return html`<button type="button" class="hub-row ${count === undefined ? 'nb-move-new' : ''}" autofocus @click=${choose}>
      ${icon(sign)}<span class="hub-row-main">${name}</span>${count === undefined ? nothing : html`<small>${count}</small>`}
    </button>`;
  };
  const dialog = openDialog({
    title: ids.length === 1 ? 'Move note' : `Move ${ids.length} notes`,
    boxClass: 'narrow',
    closeButton: false,
    body: [
      row(icons.inbox, 'Unfiled', counts(db).unfiled, () => moveTo(UNFILED)),
      listFolders(db).map(({ name, count }) => row(icons.folder, name, count, () => moveTo(name))),
      row(icons.folder, '+ New folder…', undefined, () => openFolderDialog(page, { moving: ids })),
    ],
    foot: [{ label: 'Cancel' }],
  });
}

/** Moves notes. `message` words the success, given the folder's name (none for Unfiled) and the number of notes. */
export function moveNotes(
  page: NotebookPage,
  ids: string[],
  folder: string,
  message?: (name: string, moved: number) => string,
): void {
  const { db, moved } = filed(page.notebook.load(), ids, folder);
  if (moved > 0) {
    const saved = page.notebook.save(() => db);
    report(page, saved, message?.(canonicalName(db, folder), moved));
  } else {
    page.render();
    page.toast(NOT_FOUND);
  }
}

function filed(before: NotebookDb, ids: string[], folder: string): { db: NotebookDb; moved: number } {
  let [db, moved] = [before, 0];
  for (const id of ids) {
    const result = moveNote(db, id, folder);
    if (result.ok) [db, moved] = [result.db, moved + 1];
  }
  return { db, moved };
}

export async function deleteFolderFlow(page: NotebookPage, folder: string): Promise<void> {
  const { notebook, state } = page;
  const name = canonicalName(notebook.load(), folder);
  const foreseen = removeFolder(notebook.load(), name);
  if (!foreseen.ok) return page.toast(NOT_FOUND);
  const question = `Delete folder “${name}”? ${countOfNotes(foreseen.moved)} will move to Unfiled.`;
  if (!(await confirmDialog(question))) return;

  const result = removeFolder(notebook.load(), name);
  if (!result.ok) return page.toast(NOT_FOUND);
  if (state.view === name) page.setView(ALL);
  const saved = notebook.save(() => result.db);
  const unfiled = result.moved > 0 ? ` · ${countOfNotes(result.moved)} moved to Unfiled` : '';
  report(page, saved, `Folder deleted${unfiled}`);
}
