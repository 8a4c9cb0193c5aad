/*
 * Runs the menu and dialogs that create, rename and delete folders and that file a note in one.
 * The dialogs ask for a name or a confirmation, then write through the drawer's notebook and hand
 * the outcome to report, which the user sees as a message. The move picker ties the parts
 * together: its rows either move the note at once or open the name dialog, which creates the
 * folder first and then moves the note there. The drawer's view is a folder name, so renaming or
 * deleting the folder on show must also change the view.
 */
import { html } from '../../lib/page/page';
import { asWritten, type Label, phrase } from '../../lib/page/translate';
import { type Drawing, icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { openDialog } from '../../lib/ui/overlays/dialog';
import { toggleMenu } from '../../lib/ui/overlays/menu';
import { ALL, asChange, canonicalName, moveNote, UNFILED } from '../core/folders';
import { report } from '../core/front-end';
import { counts, listFolders } from '../core/listing';
import { countOfNotes } from '../core/notes';
import { askToDeleteFolder } from '../core/views/folder-deletion';
import { askFolderName } from '../core/views/folder-name';
import { openConfirm } from './note-actions';
import type { Drawer } from './state';

export function toggleFolderMenu(drawer: Drawer, button: Element, name: string): void {
  const rows = [
    { label: 'Rename', run: () => openFolderDialog(drawer, { renaming: name }) },
    { label: 'Delete', danger: true, run: () => askDeleteFolder(drawer, name) },
  ];
  toggleMenu(button, rows, { label: 'Folder actions' });
}

/** Asks for the name of a new folder, into which a note may be moving, or for a folder's new name. Tells if it got one. */
export async function openFolderDialog(
  drawer: Drawer,
  { renaming, moving }: { renaming?: string; moving?: string } = {},
): Promise<boolean> {
  const { notebook, state } = drawer;
  const result = await askFolderName(notebook, { renaming, ok: 'Save', className: 'bn-dialog' });
  if (!result) return false;

  // Compared before the save, while the view still holds the old name. For a new folder `renaming`
  // is undefined, which no view string equals, so the list stays where it is.
  const wasShown = state.view === renaming;
  const saved = renaming ? await notebook.saveMany(result.change) : notebook.save(result.change);
  // The view follows the folder to its new name, since the old one would no longer match a folder.
  // After 'outOfReach' the old name stays on show.
  if (wasShown && saved !== 'outOfReach') drawer.update({ view: result.name });
  // A move reports for itself, so the user gets one message, "Moved to Psalms", and not "Folder
  // created" as well.
  if (moving) doMoveToFolder(drawer, moving, result.name);
  else report(drawer, saved, renaming ? 'Folder renamed' : 'Folder created');
  return true;
}

async function askDeleteFolder(drawer: Drawer, name: string): Promise<void> {
  const { notebook, state } = drawer;
  if (!canonicalName(notebook.load(), name)) return drawer.toast('Could not delete folder');
  // An unknown count and a count of zero are worded differently: undefined gives "Items will move
  // to Unfiled.", 0 gives "This folder is empty.", and 2 gives "2 notes will move to Unfiled."
  function wording(count?: number): string {
    const counted = count ? phrase`${countOfNotes(count)} will move to Unfiled.` : 'This folder is empty.';
    const outcome = count === undefined ? 'Items will move to Unfiled.' : counted;
    return phrase`Delete “${name}”? ${phrase(outcome)}`;
  }
  const remove = await askToDeleteFolder(notebook, name, { wording, confirm: openConfirm });
  if (!remove) return;
  // Applied here to learn whether the removal works and how many notes it moves, for the messages.
  // The saving is done by saveMany, which gets the same function through asChange.
  const result = remove(notebook.load());
  if (!result.ok) return drawer.toast('Could not delete folder');
  const saved = await notebook.saveMany(asChange(remove));
  // Read after the wait, so a user who has meanwhile gone to another view is left there.
  if (state.view === name && saved !== 'outOfReach') drawer.update({ view: ALL });
  report(
    drawer,
    saved,
    result.moved > 0
      ? phrase`Folder deleted — ${phrase(countOfNotes(result.moved))} moved to Unfiled`
      : 'Folder deleted',
  );
}

/** Moves a note to a folder, and tells whether it did. */
export function doMoveToFolder(drawer: Drawer, noteId: string, folder: string): boolean {
  // An unsuccessful move returns false before anything is saved or reported, which also keeps the
  // picker open.
  const result = moveNote(drawer.notebook.load(), noteId, folder);
  if (!result.ok) return false;
  report(
    drawer,
    drawer.notebook.save(() => result.db),
    phrase`Moved to ${result.name || phrase('Unfiled')}`,
  );
  return true;
}

export function openMovePicker(drawer: Drawer, noteId: string): void {
  const db = drawer.notebook.load();
  // A row closes the picker only if its move gives true. Cancelling the name dialog gives false,
  // so the picker stays for another choice. `picker` is assigned further down, which works because
  // the handler runs on a click, after openDialog has returned.
  const row = (sign: Drawing, name: Label, count: number | '', move: () => boolean | Promise<boolean>) =>
    html`<button type="button" class="hub-row" @click=${async () => (await move()) && picker.close()}>
      ${icon(sign)}<span class="hub-row-main">${phrase(name)}</span><small>${count}</small>
    </button>`;
  const picker = openDialog({
    className: 'bn-dialog',
    title: 'Move to folder',
    boxClass: 'narrow',
    closeButton: false,
    body: [
      row(icons.inbox, 'Unfiled', counts(db).unfiled, () => doMoveToFolder(drawer, noteId, UNFILED)),
      listFolders(db).map(({ name, count }) =>
        row(icons.folder, asWritten(name), count, () => doMoveToFolder(drawer, noteId, name)),
      ),
      row(icons.plus, 'New folder…', '', () => openFolderDialog(drawer, { moving: noteId })),
    ],
    foot: [{ label: 'Cancel' }],
  });
}
