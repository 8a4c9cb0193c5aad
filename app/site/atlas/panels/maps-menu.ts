/*
 * Builds the dialog that lists the map sets and searches for places. Each input runs the search,
 * which keeps the query and its results in variables of the menu and renders the whole view from
 * them. Choosing a row closes the dialog first and then moves the map or loads a set.
 */
import { missingFor } from '../../lib/bible/absent-books';
import { fieldValue, html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { createDialog } from '../../lib/ui/overlays/dialog';
import { loadingState } from '../../lib/ui/states';
import { mapPanelHead } from '../core/map-panel';
import { atlas } from '../core/page-names';
import { nearestNote } from '../core/passages';
import type { MapSetEntry, PlaceIndexEntry } from '../core/records';
import { setLabel } from '../core/study/study-tool';
import { createPlaceSearch } from '../engine/place-search';

const MOST_RESULTS = 12;

/** Every map set, and a search for a place on any of them. */
export function addMapsMenu(button: HTMLElement): void {
  let query = '';
  // Undefined means that the search can't answer yet, and an empty list that it found nothing or
  // wasn't asked. The view tells the two apart.
  let results: PlaceIndexEntry[] | undefined = [];
  // The callback repeats the current query, but only while the menu is open. It uses `menu`, which
  // is declared below, so it must not run before createDialog has returned.
  const placesFor = createPlaceSearch('#atlasPlaceSearch', () => menu.isOpen() && search(query));
  const menu = createDialog({
    className: 'atlas-maps-scrim',
    label: 'Maps',
    onClose() {
      button.ariaExpanded = 'false';
      // The next opening starts with an empty field.
      render(nothing, menu.element);
    },
  });

  function search(text: string): void {
    query = text.trim();
    const found = placesFor(query);
    // Doubles go before the cut, or else they would use up some of the twelve rows. An undefined
    // result is passed on as it is.
    results = found && distinct(found).slice(0, MOST_RESULTS);
    render(view(), menu.element);
  }

  function jump(entry: PlaceIndexEntry): void {
    menu.close();
    atlas.atlasJumpToPlace(entry);
  }

  function load(id: string): void {
    menu.close();
    atlas.loadTool(id);
  }

  function onFieldKey(event: KeyboardEvent): void {
    // While an input method is composing, Enter and Escape belong to it and not to the search.
    if (event.isComposing) return;
    // Enter takes the first result, so a place can be reached without leaving the field.
    if (event.key === 'Enter' && results?.[0]) {
      event.preventDefault();
      jump(results[0]);
    } else if (event.key === 'Escape' && fieldValue(event)) {
      event.preventDefault();
      // The template doesn't bind the field's value, so rendering again wouldn't empty it. An
      // Escape in an empty field isn't handled here.
      (event.target as HTMLInputElement).value = '';
      search('');
    }
  }

  function view() {
    const onInput = (event: Event) => search(fieldValue(event));
    return html`<div class="atlas-maps-menu atlas-panel open" @keydown=${moveByArrows}>
      ${mapPanelHead('Maps', menu.close, { className: 'atlas-maps-close', label: 'Close' })}
      <input type="search" id="atlasPlaceSearch" placeholder="Search places…" aria-label="Search places"
        autocomplete="off" spellcheck="false" autofocus @input=${onInput} @keydown=${onFieldKey}>
      <div class="atlas-panel-body">
        <div id="atlasPlaceResults" class=${query ? 'open' : ''} role="listbox" aria-label="Place results">
          ${results?.map((entry, index) => resultRow(entry, index, jump))}
          ${query ? besides(query, results) : nothing}
        </div>
        <div role="menu" aria-label="Maps">${atlas.TOOLS.map((set, index) => setRow(set, index, load))}</div>
      </div>
    </div>`;
  }

  Object.assign(button, { ariaHasPopup: 'menu', ariaExpanded: 'false' });
  button.addEventListener('click', () => {
    if (menu.isOpen()) return menu.close();
    // Closing has emptied the dialog, so its content has to be rendered again before it opens. The
    // empty search also drops the former query and results.
    search('');
    menu.open(button);
    button.ariaExpanded = 'true';
  });
}

/**
 * What the Bible lacks of that which was asked, or the maps. Most of its towns are on no map, but their verses tell where
 * they lay.
 */
function besides(query: string, results?: PlaceIndexEntry[]) {
  // A note comes before everything else: it shows even while the places are loading, and below any
  // results that were found.
  const missing = missingFor(query) ?? nearestNote(query, results ?? []);
  if (missing) return html`<div class="atlas-place-none" role="option" aria-disabled="true">${missing}</div>`;
  if (!results) return loadingState('Searching…', { compact: true });
  if (results.length > 0) return nothing;
  return html`<div class="atlas-place-none" role="option" aria-disabled="true">No places found</div>
    <a class="hub-row compact hub-accent" role="option" href="/strongs/?q=${encodeURIComponent(query)}" target="_blank"
      rel="noopener">Look it up in the concordance and its lexicons ›</a>`;
}

function resultRow(entry: PlaceIndexEntry, index: number, jump: (entry: PlaceIndexEntry) => void) {
  return html`<button type="button" class="atlas-place-result hub-row compact" role="option" data-i=${index}
    @click=${() => jump(entry)}>
    <span class="apr-name hub-row-main">${entry.name}</span>
    <small class="apr-tool hub-one-line">${phrase(setLabel(entry.tool))}</small>
  </button>`;
}

function setRow({ id, label, desc }: MapSetEntry, index: number, load: (id: string) => void) {
  const isLoaded = id === atlas._atlasToolId;
  return html`<button type="button" class="atlas-maps-item hub-row ${isLoaded ? 'active' : ''}" role="menuitem"
    data-id=${id} aria-current=${isLoaded} @click=${() => load(id)}>
    <span class="num">${index + 1}</span>
    <span class="hub-row-main"><span class="lbl-name">${phrase(label)}</span> <span class="lbl-desc">${phrase(desc)}</span></span>
  </button>`;
}

/** The arrow keys lead from the search field through the places that were found to the maps. */
function moveByArrows(event: KeyboardEvent): void {
  const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
  if (!step) return;
  // Otherwise the arrow keys would also scroll the panel or move the caret in the field.
  event.preventDefault();
  const rows = [...(event.currentTarget as Element).querySelectorAll<HTMLElement>('input, .hub-row')];
  // The field has index 0. With two results, the third ArrowDown from there reaches the first map.
  // Past either end there is no element, and the focus stays. From an element outside the list,
  // such as the close button, indexOf gives -1, so ArrowDown leads to the first one.
  rows[rows.indexOf(event.target as HTMLElement) + step]?.focus();
}

/** Several routes of one map may stop at a place, and their rows would all look the same. */
function distinct(found: PlaceIndexEntry[]): PlaceIndexEntry[] {
  const seen = new Set<string>();
  // `add` returns the set itself, which is truthy, so the first entry with a given map and name is
  // kept and later ones are dropped.
  return found.filter(({ tool, name }) => !seen.has(`${tool} ${name}`) && seen.add(`${tool} ${name}`));
}
