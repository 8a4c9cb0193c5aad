/*
 * Puts the research library's drawer together: head, toolbar, filters, folder rail, list, bulk bar
 * and foot, all drawn from one `Drawer`. The list shows rows, or else a message that tells
 * loading, failure, a search without matches and an empty library apart. Changes go back through
 * `drawer.change`, and the caller decides with `rowCount` how much of the list is drawn.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { noneYet, onceWhole } from '../../lib/ui/none-yet';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import { emptyState, failedState } from '../../lib/ui/states';
import { tokenize } from '../core/search';
import { bulkBarView, filterRowView, footView, toolbarView } from './controls-view';
import { railView } from './rail-view';
import { rowView } from './row-view';
import type { Drawer } from './state';

export const TITLE = 'Research Library';

/** The library's drawer. Of a long list only `rowCount` rows are drawn. */
export function drawerView(drawer: Drawer, rowCount: number) {
  const { selectMode } = drawer.view;
  // The count is that of all hits, not of the rows drawn so far. Select and Done both begin with
  // an empty selection, so nothing chosen earlier can be moved or deleted by the bulk bar later.
  return html`<div class="exp-lib-head hub-drawer-head">
      <h2>${phrase(TITLE)}</h2>
      <span class="exp-lib-count hub-chip" aria-live="polite">${onceWhole(() => drawer.hits?.length ?? '…')}</span>
      <button type="button" class="hub-btn-quiet" aria-pressed=${selectMode}
        @click=${() => drawer.change({ selectMode: !selectMode, selected: new Set() })}>${selectMode ? 'Done' : 'Select'}</button>
      ${closeButtonView(drawer.close, { className: 'exp-lib-close', label: 'Close research library' })}
    </div>
    ${toolbarView(drawer)}
    ${filterRowView(drawer)}
    <div class="exp-lib-body">
      ${railView(drawer)}
      <section class="exp-lib-list" aria-label="Library items">${listView(drawer, rowCount)}</section>
    </div>
    ${bulkBarView(drawer)}
    ${footView(drawer)}`;
}

function listView(drawer: Drawer, rowCount: number) {
  const { hits } = drawer;
  // Trimmed, so a query of spaces counts as none and doesn't lead to “No matches”.
  const query = drawer.view.query.trim();
  // Missing hits mean that loading goes on, and this comes first: the failure below is reported
  // only once there are hits, even an empty list.
  if (!hits) return emptyState('Fetching your research items.', { title: 'Loading library…' });
  if (!window.ChatHistory)
    return failedState('Chat history failed to load.', { title: 'Library unavailable' });
  if (hits.length > 0) {
    const tokens = tokenize(query);
    // Rows are keyed by id, so a row's elements move with its record when the order changes. The
    // ids must be unique. With 250 hits and a `rowCount` of 50, the first 50 are drawn.
    const rows = repeat(
      hits.slice(0, rowCount),
      ({ item }) => item.id,
      (hit) => rowView(drawer, hit, tokens),
    );
    return html`<ul class="hub-list">${rows}</ul>`;
  }
  return query
    ? emptyState(`Nothing in your library matches “${query}”.`, {
        title: 'No matches',
        mark: icon(icons.search),
      })
    : noneYet('Research you run in Explorer is saved here automatically.', {
        title: 'Nothing here yet',
        mark: icon(icons.library),
      });
}
