/*
 * Renders the panel of saved places as a template: a head with a close button, then the list or a
 * line saying that it is empty. It keeps no state and reads the list anew at each call, so the
 * caller has to render it again after a change. Removing goes to the store, and showing goes to
 * the map, which may close the panel.
 */
import { html } from '../../../lib/page/page';
import { phrase, t } from '../../../lib/page/translate';
import { ignoreSecondClick } from '../../../lib/ui/double-click';
import { noneYet } from '../../../lib/ui/none-yet';
import { mapPanelHead } from '../../core/map-panel';
import type { SavedPlace } from '../../core/study/stores';
import { readerAnchor, setLabel } from '../../core/study/study-tool';
import { removeText, type SavedPlaces, showBookmark } from './saved-places';

export function savedPanelView(saved: SavedPlaces, close: () => void) {
  function item(place: SavedPlace) {
    // The buttons act on this very object, not on their data attributes. A place saved without a
    // reference gets a dash instead of a link.
    const { name, tool, ref } = place;
    return html`<li class="atlas-bm-item hub-row">
      <div class="hub-row-main">
        <p class="atlas-bm-name hub-title">${name}</p>
        <span class="atlas-bm-tool">${phrase(setLabel(tool))}</span> ·
        ${ref ? readerAnchor(ref, 'atlas-bm-ref', ref) : html`<span class="atlas-bm-ref atlas-bm-noref">—</span>`}
      </div>
      <button type="button" class="atlas-bm-show hub-btn-small" data-loc=${name} data-tool=${tool}
        @click=${() => showBookmark(place, close)}>Show</button>
      <button type="button" class="atlas-bm-del hub-icon-btn hub-btn-small" data-loc=${name} data-tool=${tool}
        title=${removeText()} aria-label="${removeText()} ${name}" @click=${() => saved.remove(place)}>✕</button>
    </li>`;
  }

  const title = html`<span class="atlas-bm-title">${t('atlas.bookmarks.title', 'Saved places')}</span>`;
  const empty = t('atlas.bookmarks.empty', 'No saved places yet. Star a place to keep it here.');
  return html`${mapPanelHead(title, close, { id: 'atlasBookmarksClose', className: 'atlas-bm-close', label: 'Close' })}
    <div class="atlas-panel-body" @click=${ignoreSecondClick}>
      ${saved.list().length > 0 ? html`<ul class="hub-list">${saved.list().map(item)}</ul>` : noneYet(empty, { compact: true })}
      <p class="hub-hint"><a href="/my-library/?kind=measurement">Your measurements</a></p>
    </div>`;
}
