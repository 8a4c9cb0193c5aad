import { countOf } from '../../lib/basics/wording';
import { html } from '../../lib/page/page';
import { isSignedIn, type Shelf } from './shelf';

type Actions = Record<'share' | 'addToCollection' | 'remove', () => unknown>;

export function actionBarView({ state, select }: Shelf, { share, addToCollection, remove }: Actions) {
  function selectAll(): void {
    const ids = state.allItems.map(({ id }) => id);
    select(ids.every((id) => state.selected.has(id)) ? [] : ids);
  }
  return html`<strong role="status">${countOf(state.selected.size, 'item')} selected</strong>
    <button type="button" class="hub-btn-quiet" @click=${selectAll}>Select All</button>
    <span class="ml-separator"></span>
    <button type="button" ?hidden=${!isSignedIn()} @click=${share}>Share</button>
    <button type="button" ?hidden=${!isSignedIn()} @click=${addToCollection}>Add to Collection</button>
    <button type="button" class="hub-btn-danger" @click=${remove}>Delete</button>
    <button type="button" class="hub-btn-quiet" @click=${() => select([])}>Clear</button>`;
}
