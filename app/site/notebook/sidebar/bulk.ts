/*
 * Draws the bar for several notes at once, and does what its buttons ask. The checkboxes, "All"
 * and "None" write the ids to `page.state.selectedIds`, and each action reads them there once a
 * pending "All" is through. Whoever changes the selection has to put a new array in its place, as
 * `selectAll` tells by the array itself whether it was touched.
 */
import { toggled } from '../../lib/basics/values';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { prompt } from '../../lib/ui/overlays/questions';
import { prepareAll } from '../../lib/ui/prepared';
import { whileBusy } from '../../lib/ui/while-busy';
import { openMoveDialog } from '../actions/folder-dialogs';
import { confirmDialog, removeNotes } from '../actions/note-actions';
import { readable } from '../core/envelope';
import { bulkExportMD } from '../core/exports/files';
import { report } from '../core/front-end';
import { asTag, stamped, withChanged } from '../core/notes';
import type { NotebookNote } from '../core/types';
import { unlockedCopy } from '../locking/unlocked-copy';
import { endSelection, type NotebookPage } from '../shell/state';

/**
 * The selection is emptied on the way in as well as on the way out, and `select` does the drawing.
 */
export function toggleSelectMode(page: NotebookPage): void {
  page.state.selectMode = !page.state.selectMode;
  select(page, []);
}

/**
 * It repaints and doesn't render, so that ticking a box leaves the editor's note alone.
 */
export function toggleCheckRow({ state, repaint }: NotebookPage, id: string): void {
  state.selectedIds = toggled(state.selectedIds, id);
  repaint();
}

function select(page: NotebookPage, notes: NotebookNote[]): void {
  page.state.selectedIds = notes.map(({ id }) => id);
  page.render();
}

/** "All", which may wait for older notes. What is chosen to be done with them waits for it. */
let selectingAll: Promise<void> | undefined;

async function selectAll(page: NotebookPage): Promise<void> {
  const { view, search, selectedIds } = page.state;
  // The three values above are from before this wait, and are compared with the page's state after
  // it.
  await prepareAll();
  // The user may have chosen some by now, or turned to other notes.
  const isUntouched = page.state.selectMode && page.state.selectedIds === selectedIds;
  // If the user has typed another search meanwhile, nothing is selected: the visible notes would
  // no longer be those that "All" was pressed for.
  if (isUntouched && page.state.view === view && page.state.search === search)
    select(page, page.visibleNotes());
}

export function bulkBar(page: NotebookPage) {
  const { selectedIds } = page.state;
  const button = (action: string, label: string, run: (event: Event) => unknown, look = '') =>
    html`<button type="button" class="hub-btn-small ${look}" data-nb=${action} @click=${run}>${label}</button>`;
  // Wraps an action for its button. The ids are read anew after the wait, because those outside
  // belong to the moment when the bar was drawn.
  const onSelection = (operation: (page: NotebookPage, ids: string[]) => unknown) => async () => {
    await selectingAll;
    const { selectedIds } = page.state;
    return selectedIds.length > 0 ? operation(page, selectedIds) : page.toast('No notes selected');
  };
  // The promise of "All" goes two ways: into `selectingAll` for the actions, and back to
  // `whileBusy` for the button.
  return html`<div id="nb-bulk-bar" role="group" aria-label="Selected notes">
    <div>
      <strong role="status">${selectedIds.length} selected</strong>
      ${button(
        'bulkselectall',
        'All',
        whileBusy(() => {
          selectingAll = selectAll(page);
          return selectingAll;
        }),
        'hub-btn-quiet',
      )}
      ${button('bulkdeselectall', 'None', () => select(page, []), 'hub-btn-quiet')}
    </div>
    <div>
      ${button('bulkmove', 'Move', onSelection(openMoveDialog))}
      ${button('bulkaddtag', 'Tag', onSelection(bulkAddTag))}
      ${button('bulkexport', 'Export', onSelection(exportSelected))}
      ${button('bulkdelete', 'Delete', onSelection(bulkDelete), 'hub-btn-danger')}
    </div>
  </div>`;
}

function exportSelected(page: NotebookPage, ids: string[]): void {
  // An encrypted note that is unlocked on this page lends its text from there.
  bulkExportMD(page, ids, (note) => readable(note, unlockedCopy(page.state, note)?.body));
}

async function bulkAddTag(page: NotebookPage, ids: string[]): Promise<void> {
  // A cancelled question counts as an empty answer. Without a tag nothing is saved, and the
  // selection stands.
  const answer = await prompt({ message: `Add tag to ${ids.length} note(s):`, ok: 'OK', cancel: 'Cancel' });
  const tag = asTag(answer ?? '');
  if (!tag) return;
  // Nobody has written in them: each keeps its date, and its place among the rest.
  const tagged = (note: NotebookNote) =>
    note.tags?.includes(tag) ? note : stamped(note, { tags: [...(note.tags ?? []), tag] }, note.updatedAt);
  const saved = await page.notebook.saveMany((db) => withChanged(db, ids, tagged));
  // The ticks go, but select mode stays on for the next action.
  page.state.selectedIds = [];
  report(page, saved, phrase`Tag "${tag}" added to ${ids.length} note(s)`);
}

async function bulkDelete(page: NotebookPage, ids: string[]): Promise<void> {
  if (!(await confirmDialog(`Delete ${ids.length} note(s)? This cannot be undone.`))) return;
  // This gives the state a new array and leaves the old one as it is, so `ids` still holds what is
  // to be removed.
  endSelection(page.state);
  removeNotes(page, ids, `Deleted ${ids.length} note(s)`);
}
