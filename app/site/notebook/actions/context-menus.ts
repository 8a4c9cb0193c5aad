/*
 * Opens the menus for a note and for a folder, which share one element and one menu object. Each
 * function builds its rows and passes them to openAt, which closes what is open, sets the place,
 * renders and opens.
 */
import { elementById, nothing, render } from '../../lib/page/page';
import { createMenu, menuRows } from '../../lib/ui/overlays/menu';
import type { NotebookPage } from '../shell/state';
import { commandRows } from './commands';
import { deleteFolderFlow, openFolderDialog } from './folder-dialogs';

/**
 * Read by the menu's place function, so it has to be set before the menu opens.
 */
let pointer = new DOMRect();
const element = elementById('nb-ctx-menu');
const menu = createMenu(
  { label: 'Actions', gap: 0, place: () => pointer, onClose: () => render(nothing, element) },
  element,
);

export function openCtxMenu(page: NotebookPage, event: MouseEvent, noteId: string): void {
  const note = page.notebook.find(noteId);
  if (!note) return;
  const rows = commandRows(page, noteId, [
    ...(['duplicate', 'move', note.pinned ? 'unpin' : 'pin', 'separator'] as const),
    ...(['pdf', 'md', 'docx', 'share', 'share-friend', 'builder', 'import', 'separator', 'delete'] as const),
  ]);
  openAt(event, rows);
}

export function openFolderCtxMenu(page: NotebookPage, event: MouseEvent, name: string): void {
  const rows = menuRows([
    { label: 'Rename folder…', run: () => openFolderDialog(page, { renaming: name }) },
    'separator',
    { label: 'Delete folder', danger: true, run: () => deleteFolderFlow(page, name) },
  ]);
  openAt(event, rows);
}

function openAt(event: MouseEvent, rows: unknown): void {
  event.preventDefault();
  // Closing empties the element through onClose, so it has to come before the new rows are
  // rendered.
  menu.close();
  // A click made by key has a detail of 0 and no useful pointer position, so the menu opens at the
  // element instead. That needs currentTarget, which is set only while the event is being handled.
  const isByKey = event.type === 'click' && event.detail === 0;
  pointer = isByKey
    ? (event.currentTarget as Element).getBoundingClientRect()
    : new DOMRect(event.clientX, event.clientY);
  render(rows, element);
  // The menu belongs to no button: the focus returns to where it was.
  menu.open(null);
}
