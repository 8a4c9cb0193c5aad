/*
 * Draws the bar for the current selection from the shelf's state, with the three actions handed in
 * by the caller. Buttons that don't apply are hidden, not left out, and each action runs through
 * whileBusy.
 */
import { countOf } from '../../lib/basics/wording';
import { isMember } from '../../lib/page/members';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { whileBusy } from '../../lib/ui/while-busy';
import { fileableIds } from '../collections/add-dialog';
import { payloadOf } from '../sharing/payloads';
import { removableItems } from './remove';
import { hasCollections, isSignedIn, type Shelf } from './shelf';

type Actions = Record<'share' | 'addToCollection' | 'remove', () => Promise<void>>;

export function actionBarView(shelf: Shelf, { share, addToCollection, remove }: Actions) {
  const { state, select } = shelf;
  // One selected item with a payload is enough, even if others have none.
  const canShare = isSignedIn() && shelf.selectedItems().some(payloadOf);
  const canFile = hasCollections() && fileableIds(shelf).length > 0;
  // Without an account there are no collections either, so the offer names both. If only the
  // sign-in has ended, collections remain and sharing alone is missing.
  const offer = hasCollections()
    ? 'Sign in to share these'
    : 'Sign in to share these or put them into a collection';
  // Compares ids, not counts, since the selection may hold ids that aren't listed. With a and b
  // listed and a, b and c selected this is true, and the button then clears c too.
  const hasAll = state.allItems.every(({ id }) => state.selected.has(id));
  return html`<strong role="status">${countOf(state.selected.size, 'item')} selected</strong>
    <button type="button" class="hub-btn-quiet" @click=${() => (hasAll ? select([]) : select('all'))}>Select All</button>
    <span class="ml-separator"></span>
    <button type="button" class="hub-btn-text" ?hidden=${isMember()}
      @click=${() => window.CloudAccount?.openModal('signin')}>${phrase(offer)}</button>
    <button type="button" ?hidden=${!canShare} @click=${whileBusy(share)}>Share</button>
    <button type="button" ?hidden=${!canFile} @click=${whileBusy(addToCollection)}>Add to Collection</button>
    <button type="button" class="hub-btn-danger" ?hidden=${removableItems(shelf).length === 0} @click=${whileBusy(remove)}>Delete</button>
    <button type="button" class="hub-btn-quiet" @click=${() => select([])}>Clear</button>`;
}
