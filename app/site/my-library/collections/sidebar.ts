/*
 * Draws the list of collections with the number of items in each, and lets the user narrow the
 * library to one or manage it. The items are shared state: `recount` reads them, and `render` only
 * counts what was read last, so after a change of the library `recount` has to come first.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { elementById, html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { onceWhole } from '../../lib/ui/none-yet';
import { toggleMenu } from '../../lib/ui/overlays/menu';
import { closeRails } from '../../lib/ui/rails';
import { oneTabStopInRows } from '../../lib/ui/tab-stop';
import type { Collection, UnifiedItem } from '../data/types';
import { hasCollections, narrowedTo, type Shelf } from '../shelf/shelf';
import { dotView } from './colors';
import { openDeleteCollDialog, openEditCollDialog, openNewCollDialog } from './dialogs';

export function createSidebar({ data, state, choose }: Shelf) {
  let items: UnifiedItem[] = [];
  oneTabStopInRows(elementById('mlCollList'), {
    rows: '.ml-coll',
    main: '.ml-coll .hub-row',
    more: '.ml-coll .hub-icon-btn',
    way: 'column',
  });

  // The empty id stands for all items, so that row is the current one while the library is
  // narrowed to no collection.
  function rowView(collId: string, name: string, count: number, dot: unknown = nothing) {
    function show(): void {
      closeRails();
      choose({ collId });
    }
    return html`<button type="button" class="hub-row compact" aria-current=${collId === narrowedTo(state).collId} @click=${show}>
      ${dot}<span class="ml-coll-name hub-one-line">${name}</span><small>${onceWhole(() => count)}</small>
    </button>`;
  }

  function openCollMenu(button: Element, id: string): void {
    const rows = [
      { label: 'Rename', run: () => openEditCollDialog(data, id) },
      { label: 'Delete', danger: true, run: () => openDeleteCollDialog(data, id) },
    ];
    toggleMenu(button, rows, { id: 'mlCollMenu', label: 'Manage collection' });
  }

  function view() {
    // An item counts in each of its collections: of three items with one in both A and B and the
    // others in one each, A and B show 2, but All Items 3.
    const countIn = (id: string) => items.filter(({ collections }) => collections.includes(id)).length;
    const collectionView = ({ id, name, color }: Collection) => html`<div class="ml-coll" data-id=${id}>
      ${rowView(id, name, countIn(id), dotView(color))}
      <button type="button" class="hub-icon-btn hub-btn-small" aria-label="Manage collection" title="Rename or delete"
        aria-haspopup="menu" @click=${({ currentTarget }: Event) => openCollMenu(currentTarget as Element, id)}>${icon(icons.more)}</button>
    </div>`;
    return html`<div class="ml-coll">${rowView('', phrase('All Items'), items.length)}</div>
      ${repeat(data.getCollections(), ({ id }) => id, collectionView)}
      <button type="button" class="hub-row compact ml-coll-new" @click=${() => openNewCollDialog(data)}>+ New Collection</button>`;
  }

  // Without collections the whole sidebar is hidden and its list emptied. The class of the main
  // element is replaced as a whole, so a class added to it elsewhere is lost with the next
  // drawing.
  function draw(): void {
    const isShown = hasCollections();
    elementById('mlSidebar').hidden = !isShown;
    elementById('mlApp').className = `hub-main ${isShown ? 'no-right' : 'no-rails'}`;
    render(isShown ? view() : nothing, elementById('mlCollList'));
  }

  return {
    render: draw,
    /** Reads the library again, for the next drawing. */
    recount(): void {
      // Without collections no counts are shown, so the library isn't read. After the first one is
      // made, the counts stay 0 until this runs again.
      items = hasCollections() ? data.list() : [];
    },
  };
}
