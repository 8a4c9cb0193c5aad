/*
 * Asks which folder is meant, then changes the notebook and tells the user how that went. Each
 * change is a function from one database to the next, handed to `save` or `saveMany`, so that
 * folder and notes change together. The move dialog can lead on to the naming dialog, carrying the
 * chosen notes with it. The page's state is shared by these flows: it tells which view is shown
 * and which note is open, and both are looked after around a save.
 */
import { html, nothing } from '../../lib/page/page';
import { asWritten, type Label, phrase } from '../../lib/page/translate';
import { type Drawing, icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { onceWhole } from '../../lib/ui/none-yet';
import { openDialog } from '../../lib/ui/overlays/dialog';
import { ALL, asChange, canonicalName, moveNote, UNFILED } from '../core/folders';
import { report } from '../core/front-end';
import { counts, listFolders } from '../core/listing';
import { countOfNotes } from '../core/notes';
import type { NotebookDb } from '../core/types';
import { askToDeleteFolder } from '../core/views/folder-deletion';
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

  // Compared before the save, while the view still goes by the old name. For a new folder
  // `renaming` is undefined, so a view that has a name stays where it is.
  const wasShown = state.view === renaming;
  keepOpen(page, moving);
  // The folder is made or renamed first, as the notes can only go to a name that exists by then.
  // With nothing in `moving`, `filed` hands the database back as it came.
  const change = (db: NotebookDb) => filed(result.change(db), moving, result.name).db;
  const saved = renaming || moving.length > 1 ? await notebook.saveMany(change) : notebook.save(change);
  if (wasShown && saved !== 'outOfReach') page.setView(result.name);
  const created =
    moving.length > 0
      ? phrase`Created "${result.name}" and moved ${countOfNotes(moving.length)}`
      : 'Folder created';
  report(page, saved, renaming ? 'Folder renamed' : created);
}

export function openMoveDialog(page: NotebookPage, ids: string[]): void {
  const db = page.notebook.load();
  function moveTo(folder: string): void {
    if (ids.length > 1) endSelection(page.state);
    moveNotes(
      page,
      ids,
      folder,
      (name, moved) => phrase`Moved ${phrase(countOfNotes(moved))} to ${targetLabel(name)}`,
    );
  }
  const row = (sign: Drawing, name: Label, count: number | undefined, run: () => unknown) => {
    // Runs on a click only, when `dialog` below has long been assigned. It closes this dialog
    // first, since `run` may open the one for a folder's name.
    const choose = () => {
      dialog.close();
      run();
    };
    return html`<button type="button" class="hub-row ${count === undefined ? 'nb-move-new' : ''}" autofocus @click=${choose}>
      ${icon(sign)}<span class="hub-row-main">${phrase(name)}</span>${count === undefined ? nothing : html`<small>${onceWhole(() => count)}</small>`}
    </button>`;
  };
  const dialog = openDialog({
    title: ids.length === 1 ? 'Move note' : `Move ${ids.length} notes`,
    boxClass: 'narrow',
    closeButton: false,
    body: [
      row(icons.inbox, 'Unfiled', counts(db).unfiled, () => moveTo(UNFILED)),
      listFolders(db).map(({ name, count }) => row(icons.folder, asWritten(name), count, () => moveTo(name))),
      row(icons.folder, '+ New folder…', undefined, () => openFolderDialog(page, { moving: ids })),
    ],
    foot: [{ label: 'Cancel' }],
  });
}

/** Moves notes. `message` words the success, given the folder's name (none for Unfiled) and the number of notes. */
export async function moveNotes(
  page: NotebookPage,
  ids: string[],
  folder: string,
  message?: (name: string, moved: number) => string,
): Promise<void> {
  const { notebook } = page;
  // A trial run that stores nothing: it tells how many notes can be moved. The change itself is
  // worked out again below, from the database that the store hands over.
  const { db, moved } = filed(notebook.load(), ids, folder);
  if (moved > 0) {
    keepOpen(page, ids);
    const move = (present: NotebookDb) => filed(present, ids, folder).db;
    const saved = ids.length > 1 ? await notebook.saveMany(move) : notebook.save(move);
    report(page, saved, message?.(canonicalName(db, folder), moved));
  } else {
    page.render();
    page.toast(NOT_FOUND);
  }
}

/** The next words are meant for the note in the editor, also where it is filed out of the list beside it. */
function keepOpen({ state }: NotebookPage, filed: string[]): void {
  // If the open note isn't among those filed, the earlier value stays.
  state.filedId = filed.find((id) => id === state.noteId) ?? state.filedId;
}

/**
 * Moves the notes one after another, each in the database that the last move left. An id that
 * can't be moved is passed over: of three ids with one failing, two are moved and counted.
 */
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
  if (!name) return page.toast(NOT_FOUND);
  const wording = (count?: number) =>
    count === undefined
      ? phrase`Delete folder “${name}”? Items will move to Unfiled.`
      : phrase`Delete folder “${name}”? ${countOfNotes(count)} will move to Unfiled.`;
  const remove = await askToDeleteFolder(notebook, name, { wording, confirm: confirmDialog });
  if (!remove) return;

  // Loaded anew, because the notebook may have changed while the question stood open. This run
  // supplies the count for the message; `saveMany` gets the same removal as a change.
  const result = remove(notebook.load());
  if (!result.ok) return page.toast(NOT_FOUND);
  const saved = await notebook.saveMany(asChange(remove));
  if (state.view === name && saved !== 'outOfReach') page.setView(ALL);
  report(
    page,
    saved,
    result.moved > 0
      ? phrase`Folder deleted · ${phrase(countOfNotes(result.moved))} moved to Unfiled`
      : 'Folder deleted',
  );
}
