import { html } from '../../lib/page/page';
import { openDialog } from '../../lib/ui/overlays/dialog';
import { emptyState } from '../../lib/ui/states';
import type { Collection } from '../data/types';
import { type Shelf, toast } from '../shelf/shelf';
import { dotView } from './colors';

/** Asks for new collections for all selected items, also for those that the grid doesn't list. */
export function openAddCollDialog({ data, state }: Shelf): void {
  const collections = data.getCollections();
  const memberships = [...state.selected].map(data.getMemberships);

  function save(close: () => void): void {
    const ticked = [...dialog.element.querySelectorAll<HTMLInputElement>(':checked')].map(
      ({ value }) => value,
    );
    // Whoever has selected all means also what has arrived since.
    data.setMemberships([...state.selected], ticked);
    close();
    toast('Collections updated.');
  }

  const rowView = ({ id, name, color }: Collection) => html`<label class="hub-check">
    <input type="checkbox" value=${id} .checked=${memberships.every((ids) => ids.includes(id))}>
    ${dotView(color)}${name}
  </label>`;

  const none = emptyState('No collections yet. Create one first.', { compact: true });
  const dialog = openDialog({
    id: 'mlAddCollDlg',
    title: 'Add to Collection',
    body: html`<p class="hub-hint">Choose collections for the selected items:</p>
      <div id="mlAddCollList">${collections.length > 0 ? collections.map(rowView) : none}</div>`,
    foot: [{ label: 'Cancel' }, { label: 'Save', id: 'mlAddCollSave', primary: true, action: save }],
  });
}
