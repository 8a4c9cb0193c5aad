/*
 * Carries out what the user does to entries and folders: pinning, renaming, tagging, moving and
 * deleting. Each action asks first where it needs an answer, then calls window.ChatHistory, and
 * tells of the result where there is something to tell. Nothing here redraws the list by hand,
 * save that a batch or a changed selection goes through the drawer. The larger removals wait for
 * the library to be whole before they act, and hand confirmChange a way to restore the ids they
 * took.
 */
import { counted } from '../../lib/basics/wording';
import { html } from '../../lib/page/page';
import { asWritten, type Label, phrase } from '../../lib/page/translate';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { openDialog } from '../../lib/ui/overlays/dialog';
import { confirm, prompt } from '../../lib/ui/overlays/questions';
import { isSoonWhole, preparedToChange } from '../../lib/ui/prepared';
import { UNTITLED } from '../core/entries';
import { isSince } from '../core/organise';
import { truncateTitle } from '../core/text';
import type { ChatFolder, LibraryEntry } from '../core/types';
import { isUnorganised } from './listing';
import type { Drawer } from './state';
import { confirmChange, showToast } from './toast';

export const idsOf = (records: { id: string }[]) => records.map(({ id }) => id);

/**
 * Gives back a function, which restores nothing until it is called. The ids must be gathered
 * before the removal, as the records are no longer listed after it.
 */
const restoring = (ids: string[]) => () => window.ChatHistory?.restoreMany(ids);

export function togglePin({ id, pinned }: LibraryEntry): void {
  if (window.ChatHistory?.setMeta(id, { pinned: !pinned })) confirmChange(pinned ? 'Unpinned.' : 'Pinned.');
}

export function pinAll(drawer: Drawer, entries: LibraryEntry[], pinned: boolean): void {
  // In one batch, so that pinning many entries redraws the list once. Those that are already as
  // wanted are left alone.
  drawer.batch(() => {
    for (const entry of entries)
      if (entry.pinned !== pinned) window.ChatHistory?.setMeta(entry.id, { pinned });
  });
}

export async function rename({ id, title }: LibraryEntry): Promise<void> {
  const answer = await prompt({
    message: 'Rename item',
    value: title === UNTITLED ? '' : title,
    holdsText: 'name',
  });
  // Null means that the question was cancelled, and changes nothing. A blank answer is different:
  // it clears the custom title.
  if (answer !== null) window.ChatHistory?.setMeta(id, { customTitle: answer.trim() || null });
}

/** Asks for tags. They replace those of one entry, and are added to those of several. */
export async function editTags(entries: LibraryEntry[]): Promise<void> {
  const [first] = entries;
  if (entries.length > 1) {
    const added = await prompt(`Add tags to ${entries.length} items (comma separated)`);
    if (added) window.ChatHistory?.addTags(idsOf(entries), added.split(','));
  } else if (first) {
    const answer = await prompt({ message: 'Edit tags (comma separated)', value: first.tags.join(', ') });
    if (answer === null) return;
    const tags = answer.split(',').map((tag) => tag.trim());
    // Only the tags missing from the answer are taken off. Where 'a, b' is answered with 'b, c',
    // 'a' is removed, and then 'b' and 'c' are handed to addTags. The comparison minds case, so
    // 'Law' rewritten as 'law' is removed under its old spelling first.
    window.ChatHistory?.removeTags(
      first.id,
      first.tags.filter((tag) => !tags.includes(tag)),
    );
    window.ChatHistory?.addTags(first.id, tags);
  }
}

export function deleteRecords(drawer: Drawer, entries: LibraryEntry[]): void {
  const ids = idsOf(entries);
  const count = window.ChatHistory?.removeMany(ids);
  if (!count) return;
  // Deleted entries must leave the selection too, or it would go on holding ids that have no row.
  // Others that were selected stay so.
  drawer.change({ selected: new Set([...drawer.view.selected].filter((id) => !ids.includes(id))) });
  confirmChange(count === 1 ? 'Item deleted.' : `${count} items deleted.`, restoring(ids));
}

export async function clearRecent(): Promise<void> {
  const library = window.ChatHistory;
  if (!library) return;
  // Whether the list can be counted on yet. If not, the question names no number, and an empty
  // list isn't taken to mean that there is nothing to clear.
  const isCounted = await isSoonWhole();
  const askedAt = Date.now();
  // A function, because the list is read twice: once for the question, and again after the answer
  // and the wait, when it may have changed.
  const targets = () => library.listItems().filter((entry) => isUnorganised(entry));
  const asked = idsOf(targets());
  if (isCounted && asked.length === 0) return showToast('No recent unorganised items.');
  const message = isCounted
    ? phrase`Remove ${phrase(counted(asked.length, 'recent unorganised item'))}?`
    : 'Remove all recent unorganised items?';
  if (!(await confirm({ message, danger: true })) || !(await preparedToChange(library.whole()))) return;
  // Removes only what the user was asked about, and hasn't put away elsewhere or gone on with since.
  const ids = idsOf(
    targets().filter((entry) => (!isCounted || asked.includes(entry.id)) && !isSince(askedAt, entry)),
  );
  confirmChange(phrase`Cleared ${phrase(counted(library.removeMany(ids), 'item'))}.`, restoring(ids));
}

export async function clearAll(): Promise<void> {
  const library = window.ChatHistory;
  const message = 'Clear the entire research library? You can undo for 10 seconds.';
  // Taken before the question, since the user may think it over for a while; clearAll is told this
  // time, not that of the answer.
  const askedAt = Date.now();
  if (!library || !(await confirm({ message, danger: true }))) return;
  if (!(await preparedToChange(library.whole()))) return;
  // Gathered before clearing, while there is still something to list. The folders are among them,
  // so that undoing brings them back as well.
  const ids = idsOf([...library.listFolders(), ...library.listItems()]);
  library.clearAll(askedAt);
  confirmChange('Library cleared.', restoring(ids));
}

/** What is wrong with a folder's name: two of one name couldn't be told apart. */
function faultOf(wanted: string, own?: string): string | undefined {
  // Compared in the shortened form and without case, so 'Law' is refused where 'law' exists. A
  // folder's own id is passed over, which lets 'law' itself be renamed to 'Law'.
  const named = truncateTitle(wanted).toLowerCase();
  const isTaken = window.ChatHistory?.listFolders().some(
    ({ id, name }) => id !== own && name.toLowerCase() === named,
  );
  return isTaken ? 'A folder with that name already exists' : undefined;
}

async function askForFolder(): Promise<ChatFolder | null | undefined> {
  const question = {
    message: 'New folder name',
    holdsText: 'name',
    check: (name: string) => faultOf(name),
  } as const;
  // Without a library nothing is asked, and the result is null, as it is when the user cancels.
  const name = window.ChatHistory && (await prompt(question));
  return name ? window.ChatHistory?.createFolder(name) : null;
}

export async function newFolder(): Promise<void> {
  if (await askForFolder()) confirmChange('Folder created.');
}

export async function renameFolder({ id, name }: ChatFolder): Promise<void> {
  const answer = await prompt({
    message: 'Rename folder',
    value: name,
    holdsText: 'name',
    check: (wanted) => faultOf(wanted, id),
  });
  if (answer !== null) window.ChatHistory?.renameFolder(id, answer);
}

export async function deleteFolder({ id, name }: ChatFolder): Promise<void> {
  const isSure = await confirm({
    message: `Delete folder “${name}”? Items will move to Unfiled.`,
    danger: true,
  });
  const library = window.ChatHistory;
  // The order matters: a refusal, or a library that couldn't be made ready, stops the chain before
  // deleteFolder, and only a folder that was really deleted is confirmed.
  if (isSure && library && (await preparedToChange(library.whole())) && library.deleteFolder(id))
    confirmChange('Folder deleted.', restoring([id]));
}

/**
 * Moves the given entries together. The ids are fixed when the picker opens, so a later change of
 * the selection doesn't alter what is moved.
 */
export function folderPicker(drawer: Drawer, ids: string[], label: string): void {
  function moveTo(folderId: string | null): void {
    // Closing first gives the focus back to the row, and the redraw keeps it in the drawer if the row leaves.
    picker.close();
    window.ChatHistory?.moveToFolder(ids, folderId);
  }
  async function moveToNew(): Promise<void> {
    // The picker stays open behind this question, so whoever cancels it can still choose another
    // folder.
    const folder = await askForFolder();
    if (folder) moveTo(folder.id);
  }
  const choice = (sign: unknown, name: Label, choose: () => unknown, isFirst = false) =>
    html`<button type="button" class="hub-row" ?autofocus=${isFirst} @click=${choose}>
      ${sign}<span class="hub-row-main">${phrase(name)}</span>
    </button>`;
  const picker = openDialog({
    label: 'Move to folder',
    className: 'exp-lib-picker',
    title: phrase`Move ${label}`,
    boxClass: 'narrow',
    closeButton: false,
    body: html`<p class="hub-hint">Choose a destination folder.</p>
      ${choice(icon(icons.inbox), 'Unfiled', () => moveTo(null), true)}
      ${drawer.contents.folders.map(({ id, name }) => choice(icon(icons.folder), asWritten(name), () => moveTo(id)))}
      ${choice(icon(icons.plus), 'New folder…', moveToNew)}`,
    foot: [{ label: 'Cancel' }],
  });
}
