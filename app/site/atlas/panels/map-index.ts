/*
 * Shows the places of the loaded map set as a table in a panel, where each row can move the map to
 * its place. A press of the tool's button closes the panel if it is in sight. Otherwise it
 * collects the entries, renders them and then opens the panel.
 */
import { html, railsAreDrawers, render } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { createMapPanel, mapPanelHead } from '../core/map-panel';
import { atlas } from '../core/page-names';
import type { PlaceIndexEntry } from '../core/records';
import { placesOfSet } from '../engine/places';

/** The map as a list, for the keyboard, for screen readers, and for whoever prefers one. */
export function addMapIndex(): void {
  const panel = createMapPanel({ id: 'atlasIndexPanel', className: 'atlas-index-panel', label: 'Map index' });

  function show(entry: PlaceIndexEntry): void {
    atlas.atlasJumpToPlace(entry);
    // Elsewhere the panel stays open, so that one place after another can be shown from the same
    // list.
    if (railsAreDrawers()) panel.close();
  }

  // The tool sheet has a row with this key from the start, so mounting adds only the click handler
  // and, if need be, the hidden button.
  window.AtlasTools?.mount('btnMapIndex', { key: 'index' }, () => {
    if (panel.isInSight()) return panel.close();
    // The index and the set's id are read at each opening; a table that is already open doesn't
    // follow a change of map by itself.
    const entries = placesOfSet(atlas.atlasBuildPlaceIndex(), atlas._atlasToolId);
    render(indexView(entries, show, panel.close), panel.element);
    panel.open();
  });
}

function indexView(entries: PlaceIndexEntry[], show: (entry: PlaceIndexEntry) => void, close: () => void) {
  const row = (entry: PlaceIndexEntry) => html`<tr>
    <td>${entry.name}</td>
    <td>${entry.ref}</td>
    <td>
      <small>${entry.tool}</small>
      <button type="button" class="atlas-index-show hub-btn-small" aria-label="Show ${entry.name} on map"
        @click=${() => show(entry)}>Show</button>
    </td>
  </tr>`;
  return html`${mapPanelHead('Map index', close, { id: 'atlasIndexClose', label: 'Close' })}
    <div class="atlas-panel-body hub-table">
      <table class="atlas-index-table">
        <caption class="visually-hidden" data-i18n="atlas.list.title">${t('atlas.list.title', 'Map index')}</caption>
        <thead><tr><th scope="col">Name</th><th scope="col">Reference</th><th scope="col">Map</th></tr></thead>
        <tbody>${entries.map(row)}</tbody>
      </table>
    </div>`;
}
