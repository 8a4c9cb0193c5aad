import { BEGUN_NOTE } from '../../atlas/core/study/stores';
import { html } from '../../lib/page/page';
import { openDialog } from '../../lib/ui/overlays/dialog';
import { emptyState } from '../../lib/ui/states';
import type { Collection } from '../data/types';
import { type Shelf, toast } from '../shelf/shelf';
import { dotView } from './colors';
import { openNewCollDialog } from './dialogs';

/** The selected items that a collection can hold. It would lose a map note that is begun when that is added. */
export const fileableIds = ({ state }: Pick<Shelf, 'state'>) =>
  [...state.selected].filter((id) => id !== `map-note:${BEGUN_NOTE}`);

/**
 * Asks for new collections for all selected items, also for those that the grid doesn't list. A box that nobody touches
 * changes nothing: it is half ticked where some of them are in that collection.
 */
export function openAddCollDialog(shelf: Shelf): void {
  const { data } = shelf;
  const collections = data.getCollections();
  const memberships = fileableIds(shelf).map(data.getMemberships);
  /** Whether all items are in a collection at first; undefined where only some are. */
  const areIn = (id: string) => {
    const isIn = memberships.map((ids) => ids.includes(id));
    return isIn.every(Boolean) || (isIn.some(Boolean) ? undefined : false);
  };
  const before = new Map(collections.map(({ id }) => [id, areIn(id)]));

  function save(close: () => void): void {
    const boxes = [...dialog.element.querySelectorAll<HTMLInputElement>('#mlAddCollList input')];
    const touched = boxes.filter(
      ({ value, checked, indeterminate }) => !indeterminate && checked !== before.get(value),
    );
    const ticked = touched.filter(({ checked }) => checked).map(({ value }) => value);
    const untouched = (id: string) => !touched.some(({ value }) => value === id);
    // Whoever has selected all means also what has arrived since.
    data.setMemberships(fileableIds(shelf), (present) => [...present.filter(untouched), ...ticked]);
    close();
    toast('Collections updated.');
  }

  /** The first collection takes the selected items at once. */
  function begin(close: () => void): void {
    close();
    openNewCollDialog(data, ({ id }) => {
      data.setMemberships(fileableIds(shelf), (present) => [...present, id]);
      toast('Collections updated.');
    });
  }

  const rowView = ({ id, name, color }: Collection) => html`<label class="hub-check">
    <input type="checkbox" value=${id} .checked=${before.get(id) === true}
      .indeterminate=${before.get(id) === undefined}>
    ${dotView(color)}${name}
  </label>`;

  const none = emptyState('No collections yet. Create one first.', { compact: true });
  const dialog = openDialog({
    id: 'mlAddCollDlg',
    title: 'Add to Collection',
    body: html`<p class="hub-hint">Choose collections for the selected items:</p>
      <div id="mlAddCollList">${collections.length > 0 ? collections.map(rowView) : none}</div>`,
    foot: [
      { label: 'Cancel' },
      collections.length > 0
        ? { label: 'Save', id: 'mlAddCollSave', primary: true, action: save }
        : { label: '+ New Collection', primary: true, action: begin },
    ],
  });
}
