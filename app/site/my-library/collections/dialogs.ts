import { capitalised } from '../../lib/basics/wording';
import { html } from '../../lib/page/page';
import { openDialog } from '../../lib/ui/overlays/dialog';
import type { Collection, Collections } from '../data/types';
import { COLL_COLORS, USUAL_COLOR } from './colors';

const MAX_NAME = 80;

const find = (data: Collections, id: string) =>
  data.getCollections().find((collection) => collection.id === id);

export function openNewCollDialog(data: Collections): void {
  openCollDialog('New Collection', 'Create', { name: '', color: USUAL_COLOR }, data.createCollection);
}

export function openEditCollDialog(data: Collections, id: string): void {
  const collection = find(data, id);
  if (!collection) return;
  // What wasn't changed here may have been changed on another device meanwhile.
  openCollDialog('Rename Collection', 'Save', collection, (name, color) => {
    const today = find(data, id) ?? collection;
    const isRecoloured = color !== (collection.color || USUAL_COLOR);
    data.updateCollection(id, name === collection.name ? today.name : name, isRecoloured ? color : undefined);
  });
}

function openCollDialog(
  title: string,
  submitLabel: string,
  first: Pick<Collection, 'name' | 'color'>,
  save: (name: string, color: string) => unknown,
): void {
  let color = first.color || USUAL_COLOR;
  const form = () => dialog.element.querySelector('form');

  function onSubmit(event: Event): void {
    event.preventDefault();
    const name = form()?.querySelector('input')?.value.trim();
    if (!name) return;
    save(name, color);
    dialog.close();
  }

  function swatchView([name, shade]: [string, string]) {
    const label = capitalised(name);
    function pick(): void {
      color = name;
      dialog.update({ body: body() });
    }
    return html`<button type="button" class="ml-swatch" style="--color: ${shade}" title=${label} aria-label=${label}
      aria-pressed=${name === color} @click=${pick}></button>`;
  }

  const body = () => html`<form class="hub-stack" id="mlNewCollForm" @submit=${onSubmit}>
    <label class="hub-field">Name
      <input type="text" name="name" value=${first.name} required maxlength=${MAX_NAME}
        placeholder="e.g. Sunday Sermons" autocomplete="off" autofocus>
    </label>
    <div class="hub-field">Color
      <div class="hub-actions" id="mlCollColorRow" role="group" aria-label="Color">${[...COLL_COLORS].map(swatchView)}</div>
    </div>
    <input type="hidden" id="mlCollColorVal" value=${color}>
  </form>`;

  const dialog = openDialog({
    id: 'mlNewCollDlg',
    title,
    titleId: 'mlNewCollTitle',
    body: body(),
    foot: [
      { label: 'Cancel' },
      { label: submitLabel, id: 'mlNewCollSubmit', primary: true, action: () => form()?.requestSubmit() },
    ],
  });
  form()?.querySelector('input')?.select();
}

export function openDeleteCollDialog(data: Collections, id: string): void {
  const collection = find(data, id);
  if (!collection) return;
  function remove(close: () => void): void {
    data.deleteCollection(id);
    close();
  }
  openDialog({
    id: 'mlDeleteCollDlg',
    title: 'Delete Collection',
    boxClass: 'ml-dialog',
    body: html`<p>Delete <strong id="mlDeleteCollName">${collection.name}</strong>?</p>
      <p class="hub-hint">Items in this collection won't be deleted — they'll stay in your library and in Builder,
        Notebook, and other tools.</p>`,
    foot: [
      { label: 'Cancel', autofocus: true },
      { label: 'Delete', id: 'mlDeleteCollConfirm', danger: true, action: remove },
    ],
  });
}
