/*
 * Draws the panel that finds the places of a passage, from an Outcome and four callbacks. The form
 * and the rows only report what the user does. The caller runs the search and draws again with a
 * new Outcome, so nothing is remembered here between two drawings.
 */
import { counted } from '../../../lib/basics/wording';
import { missingFor } from '../../../lib/bible/absent-books';
import { readPassages } from '../../../lib/bible/references';
import { html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { failedState, loadingState } from '../../../lib/ui/states';
import { mapPanelHead } from '../../core/map-panel';
import { citedPieces, nearestNote } from '../../core/passages';
import type { PlaceIndexEntry } from '../../core/records';
import { readerAnchor, setLabel } from '../../core/study/study-tool';
import type { Outcome } from './search';

export interface SearchActions {
  find(): void;
  go(place: PlaceIndexEntry): void;
  showAll(): void;
  close(): void;
}

export function searchPanelView(outcome: Outcome, actions: SearchActions) {
  function onSubmit(event: Event): void {
    // Without this the browser would send the form and load the page anew.
    event.preventDefault();
    actions.find();
  }
  return html`${mapPanelHead('⌖ Where in the world?', actions.close, { id: 'atlasRevSearchClose', label: 'Close' })}
    <form class="atlas-revsearch-form hub-field-row" @submit=${onSubmit}>
      <input type="text" id="atlasRevSearchInput" data-takes="references" placeholder="John 4:5-26 or Acts 8" aria-label="Scripture passage"
        autocomplete="off" spellcheck="false" autofocus>
      <button id="atlasRevSearchFind" class="hub-btn-primary">Find places</button>
    </form>
    <div id="atlasRevSearchResults" class="atlas-panel-body">${resultsView(outcome, actions)}</div>`;
}

function hintView(lead: string) {
  return html`<p class="atlas-revsearch-hint hub-hint">${phrase(lead)} <code>John 4:5-26</code> or a book like <code>Acts 8</code>.</p>`;
}

/** Whether somebody has meant a passage that can't be read. */
const isUnread = (typed: string) =>
  /\d/.test(typed) && readPassages(typed).length === 0 && citedPieces(typed).length === 0;

/**
 * The order of the checks matters. A failed outcome carries an empty result list too, so it must
 * be caught before that list reads as "no places found". An empty passage also comes with an empty
 * list, and gets the hint instead.
 */
function resultsView({ passage, results, failure }: Outcome, actions: SearchActions) {
  if (failure) return failedState(failure, { compact: true });
  if (!passage) return hintView('Type a passage like');
  if (!results) return loadingState('Searching…', { compact: true });
  const isNone = results.length === 0;
  const unread = () => isUnread(passage) && phrase('This is no passage of the Bible.');
  // What missingFor says wins even where places were found: for "Philippians 5:1, Joshua 6:20" the
  // notice about the chapters stands above Jericho. Otherwise an empty list asks whether the
  // passage can be read, and a filled one whether its places are merely near. A result of false
  // leaves the notice out.
  const why = missingFor(passage) ?? (isNone ? unread() : nearestNote(passage, results));
  const missing = why ? html`<p class="atlas-revsearch-why hub-hint" role="status">${why}</p>` : nothing;
  if (isNone) {
    return html`<p class="atlas-revsearch-empty" role="status">No places found for <b>${passage}</b>.</p>
      ${missing}
      ${hintView('Try a reference like')}`;
  }

  const row = (place: PlaceIndexEntry, index: number) => html`<li class="atlas-revsearch-item hub-row">
    <div class="hub-row-main">
      <p class="atlas-revsearch-name hub-title">${place.name}</p>
      <span class="atlas-revsearch-tool">${phrase(setLabel(place.tool))}</span>
      ${place.ref ? [' · ', readerAnchor(place.ref, 'atlas-revsearch-ref', phrase`Open ${place.ref} in the reader`)] : nothing}
    </div>
    <button type="button" class="atlas-revsearch-go hub-btn-small" data-idx=${index} @click=${() => actions.go(place)}>Go</button>
  </li>`;
  return html`<div class="hub-head">
      <p class="atlas-revsearch-head" role="status">${counted(results.length, 'place')} for “${passage}”</p>
      <button type="button" id="atlasRevShowAll" class="atlas-revsearch-showall hub-btn-text hub-accent"
        @click=${actions.showAll}>Show all on one map</button>
    </div>
    ${missing}
    <ul class="hub-list">${results.map(row)}</ul>`;
}
