/*
 * Draws the history search from one state object and sends what the user does back through the two
 * actions. Nothing here keeps state or alters the object it is given: a handler passes on only the
 * members that change. The way back is the exception, as it leaves by a window event that the mode
 * controller listens for. The filters are drawn by a function of their own, and the suggestions
 * and the welcome by the neighbouring module.
 */
import { fieldValue, html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { type Choice, filterChips } from '../../lib/ui/choices';
import { optionsView } from '../../lib/ui/options';
import { loadingState } from '../../lib/ui/states';
import { DEFAULT_FILTERS, ERAS, FILTER_SELECTS, type HistoryFilters } from './filters';
import { suggestionsView, welcomeView } from './welcome';

export interface Screen {
  /**
   * May be the shared default object itself, since Reset passes it on uncopied. Replace it, and
   * don't write into it.
   */
  filters: HistoryFilters;
  /** Whether the filters show in a narrow window; in a wide one they always do. */
  areFiltersOpen: boolean;
  /** Cancels the search that is under way. */
  inFlight: AbortController | undefined;
  /** Why there is no answer. */
  failure: string;
  /** What is found for a question that has no answer. */
  found: unknown;
  /** The card of an answer, whole or coming. */
  result: unknown;
  showsWelcome: boolean;
  showsSuggestions: boolean;
  /**
   * A running count, not an index: the suggestions take its remainder by the number of their sets,
   * so it may grow freely.
   */
  refreshes: number;
}

export interface ScreenActions {
  update(changes: Partial<Screen>): void;
  search(q: string): void;
}

export function screenView(screen: Screen, actions: ScreenActions) {
  const { areFiltersOpen, inFlight, failure, result, found, showsWelcome, showsSuggestions, refreshes } =
    screen;
  const { update, search } = actions;
  // A chip starts the search at once, without a stop in the query box, and takes the welcome off
  // the page first.
  function suggest(q: string): void {
    update({ showsWelcome: false });
    search(q);
  }

  // The status element stays in the page even when it is empty, because a live region is announced
  // when its content changes. While a search is under way, the loading state stands in place of an
  // earlier failure. The result and what was found have places of their own, so both can show
  // together.
  return html`<header class="bhs-head">
      <button type="button" class="hub-btn-text hub-accent" title="Back to Explorer" aria-label="Back to Explorer"
        @click=${() => window.dispatchEvent(new CustomEvent('qv:bhs-back'))}>← Explorer</button>
      <span class="hub-badge"><span aria-hidden="true">𝕸</span> Biblical History Search</span>
      <p class="hub-hint">Unbiased historical scholarship — manuscripts, archaeology, church history, geography</p>
    </header>
    <div class="bhs-form">
      <button type="button" class="bhs-filters-toggle" aria-expanded=${areFiltersOpen} aria-controls="bhs-filters"
        @click=${() => update({ areFiltersOpen: !areFiltersOpen })}>Filters</button>
      ${filtersView(screen, actions)}
    </div>
    <div id="bhs-status" role="status">${inFlight ? loadingState('Searching historical records…', { compact: true }) : failureView(failure)}</div>
    <div id="bhs-results">${result}</div>
    <div id="bhs-found">${found}</div>
    ${showsSuggestions ? suggestionsView(refreshes, () => update({ refreshes: refreshes + 1 }), suggest) : nothing}
    ${showsWelcome ? welcomeView() : nothing}
    <p class="hub-hint bhs-notice"><b>Historical accuracy notice:</b> This mode presents only peer-reviewed, academically sourced historical information. No denominational doctrine or theological advocacy is included. Scholarly disagreements are noted where they exist. Visual references link to public-domain or Creative Commons licensed resources.</p>`;
}

/**
 * An empty string means that nothing failed, and then no empty warning box is drawn.
 */
function failureView(failure: string) {
  return failure ? html`<div class="hub-message hub-warn">${phrase(failure)}</div>` : nothing;
}

function filtersView({ filters, areFiltersOpen }: Screen, { update }: ScreenActions) {
  // Copies the filters and replaces one member: choosing the era "second_temple" leaves category,
  // source and region as they were.
  const choose = (member: keyof HistoryFilters, value: string) =>
    update({ filters: { ...filters, [member]: value } });
  const selects = FILTER_SELECTS.map(({ member, id, label, options }) => {
    return html`<label class="hub-field">
      <span>${phrase(label)}</span>
      <select id=${id} aria-label=${label}
        @change=${(event: Event) => choose(member, fieldValue(event))}>${optionsView(Object.entries(options), filters[member])}</select>
    </label>`;
  });
  // The chips write the same era member that the filters hold, by the same function as the
  // selects. A missing tooltip is passed on as it is and not translated.
  const eras = ERAS.map(({ id, label, tooltip, dot }): Choice<string> => {
    return [
      id,
      html`<span class="hub-dot" style="--tone: ${dot}"></span>${phrase(label)}`,
      { title: tooltip && phrase(tooltip) },
    ];
  });

  // The id has to match the aria-controls of the button that opens the filters. When closed, the
  // class attribute is left out altogether.
  return html`<div id="bhs-filters" class=${areFiltersOpen ? 'open' : nothing}>
      ${selects}
      <button type="button" class="hub-btn-quiet" title="Clear filters"
        @click=${() => update({ filters: DEFAULT_FILTERS })}>Reset</button>
    </div>
    ${filterChips('Quick era filter', eras, filters.era, (era) => choose('era', era))}`;
}
