/*
 * Opens the dialogs that make, rename and delete a collection. Making and renaming share one form,
 * which gets its first values and what to do with the fields on submit. The picked colour and the
 * error are kept beside the form, and a change of either draws the body again. Deleting asks
 * first, and then writes at once.
 */
import { capitalised } from '../../lib/basics/wording';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { type FormFields, followFields } from '../../lib/ui/form-fields';
import { openDialog } from '../../lib/ui/overlays/dialog';
import type { Collection, Collections } from '../data/types';
import { COLL_COLORS, USUAL_COLOR } from './colors';

const MAX_NAME = 80;

const find = (data: Collections, id: string) =>
  data.getCollections().find((collection) => collection.id === id);

export function openNewCollDialog(data: Collections, onMade?: (collection: Collection) => void): void {
  // With no id in the first values, the name is compared with that of every collection.
  openCollDialog(data, 'New Collection', 'Create', { name: '', color: USUAL_COLOR }, ({ value }) => {
    const made = data.createCollection(value('name'), value('color'));
    onMade?.(made);
  });
}

export function openEditCollDialog(data: Collections, id: string): void {
  const collection = find(data, id);
  if (!collection) return;
  openCollDialog(data, 'Rename Collection', 'Save', collection, ({ changed }) =>
    data.updateCollection(id, changed('name'), changed('color')),
  );
}

function openCollDialog(
  data: Collections,
  title: string,
  submitLabel: string,
  first: Pick<Collection, 'name' | 'color'> & { id?: string },
  save: (fields: FormFields) => unknown,
): void {
  // An empty colour becomes burgundy here, but an unknown name is kept: then no swatch is pressed
  // until one is picked.
  let color = first.color || USUAL_COLOR;
  let fault = '';

  // Case doesn't count: "psalms" is taken where another collection is "Psalms". The collection's
  // own id is left out, so it can itself go from "Psalms" to "psalms".
  const isTaken = (wanted = '') =>
    data
      .getCollections()
      .some(({ id, name }) => id !== first.id && name.toLowerCase() === wanted.toLowerCase());

  function onSubmit(event: Event): void {
    event.preventDefault();
    if (!fields.value('name')) return;
    if (isTaken(fields.changed('name'))) {
      fault = 'A collection with that name already exists';
      // The body reads the error while it is built, so that must be set before.
      dialog.update({ body: body() });
      form.querySelector('input')?.focus();
      return;
    }
    save(fields);
    dialog.close();
  }

  function swatchView([name, shade]: [string, string]) {
    const label = capitalised(name);
    function pick(): void {
      // The hidden field carries the colour to the form, so it is drawn again along with the
      // pressed swatch.
      color = name;
      dialog.update({ body: body() });
    }
    return html`<button type="button" class="ml-swatch" style="--color: ${shade}" title=${label} aria-label=${label}
      aria-pressed=${name === color} @click=${pick}></button>`;
  }

  const body = () => html`<form class="hub-stack" id="mlNewCollForm" @submit=${onSubmit}>
    <label class="hub-field">Name
      <input type="text" name="name" value=${first.name} required maxlength=${MAX_NAME}
        placeholder="e.g. Sunday Sermons" aria-invalid=${fault !== ''} autocomplete="off" autofocus>
    </label>
    ${fault ? html`<p class="hub-field-error" role="alert">${phrase(fault)}</p>` : nothing}
    <div class="hub-field">Color
      <div class="hub-actions" id="mlCollColorRow" role="group" aria-label="Color">${[...COLL_COLORS].map(swatchView)}</div>
    </div>
    <input type="hidden" id="mlCollColorVal" name="color" value=${color}>
  </form>`;

  // The form exists only once the dialog is open, so `form` and `fields` are set after this; the
  // handlers that use them run later. The button in the foot uses `requestSubmit`, which checks
  // the required name and fires the submit event, as `submit()` would not.
  const dialog = openDialog({
    id: 'mlNewCollDlg',
    title,
    titleId: 'mlNewCollTitle',
    body: body(),
    holdsText: 'name',
    foot: [
      { label: 'Cancel' },
      { label: submitLabel, id: 'mlNewCollSubmit', primary: true, action: () => form.requestSubmit() },
    ],
  });
  const form = dialog.element.querySelector('form') as HTMLFormElement;
  const fields = followFields(form);
  form.querySelector('input')?.select();
}

export function openDeleteCollDialog(data: Collections, id: string): void {
  const collection = find(data, id);
  if (!collection) return;
  function remove(close: () => void): void {
    data.deleteCollection(id);
    close();
  }
  // Cancel has the focus at first, so that a hasty Enter deletes nothing.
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
