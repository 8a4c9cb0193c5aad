/*
 * Draws the form for a new collection and files what it names. The typed name stays in the input
 * element and is read when needed, while the open state, the colour and the error are in the
 * planner's state. Success empties the field, selects the new collection and closes the form;
 * failure leaves it open with the focus in the name.
 */
import { elementById, html, nothing } from '../../../lib/page/page';
import { COLORS, type CollectionColor, MAX_COLLECTION_NAME } from '../../core/plans/records';
import { focusOn } from '../parts';
import type { Planner } from '../state';

const COLOR_LABELS = {
  burgundy: 'Burgundy',
  gold: 'Gold',
  sage: 'Sage',
  slate: 'Slate',
  plum: 'Plum',
  sky: 'Sky',
};

export function toggleNewCollection({ state, update }: Planner): void {
  // The update has to come before the focus, as it draws at once and a hidden field cannot take
  // the focus. It also changes the same state object, so the next line already sees the new value.
  update({ newCollectionOpen: !state.newCollectionOpen, newCollectionError: '' });
  focusOn(state.newCollectionOpen ? 'plCollectionName' : 'plNewCollection');
}

/**
 * The closed form is only hidden, not removed, so the field can be found then too.
 */
const nameField = () => elementById('plCollectionName') as HTMLInputElement;

/** Whether a name stands there of which no collection has come yet. */
export const isCollectionNamed = ({ state }: Planner): boolean =>
  state.newCollectionOpen && nameField().value.trim() !== '';

function addCollection(planner: Planner): void {
  const { plans, state, update } = planner;
  const field = nameField();
  // A blank name creates nothing and shows no error; the field just gets the focus again.
  const result = field.value.trim()
    ? plans.createCollection(field.value, state.newCollectionColor)
    : undefined;
  if (result?.ok) {
    // The template does not bind the field's value, so no draw would empty it.
    field.value = '';
    // Set without an update of its own, since toggleNewCollection draws right after.
    state.collectionId = `c:${result.collection.id}`;
    toggleNewCollection(planner);
  } else {
    update({ newCollectionError: result?.error ?? '' });
    field.focus();
  }
}

export function newCollectionForm(planner: Planner) {
  const { state, update } = planner;
  function onSubmit(event: Event): void {
    event.preventDefault();
    addCollection(planner);
  }
  const swatch = (color: CollectionColor) =>
    html`<button type="button" class="pl-swatch" data-pl-color=${color} aria-label=${COLOR_LABELS[color]}
      aria-pressed=${color === state.newCollectionColor} @click=${() => update({ newCollectionColor: color })}></button>`;
  return html`<form class="pl-new-collection hub-card hub-actions" autocomplete="off" ?hidden=${!state.newCollectionOpen}
    @submit=${onSubmit}>
    <input id="plCollectionName" maxlength=${MAX_COLLECTION_NAME} placeholder="Collection name"
      aria-label="New collection name" @input=${() => update({ newCollectionError: '' })}>
    <div class="hub-chips" role="group" aria-label="Collection color">${COLORS.map(swatch)}</div>
    <button class="hub-btn-primary">Add</button>
    <button type="button" @click=${() => toggleNewCollection(planner)}>Cancel</button>
    <p class="hub-field-error" role="status">${state.newCollectionError || nothing}</p>
  </form>`;
}
