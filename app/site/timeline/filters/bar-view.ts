/*
 * Draws the filter bar above the timeline: pills for the eras, the search field, three lists to
 * choose from, and the buttons for list and print. It holds no state. What is chosen comes in with
 * the filters, and each input goes out through the actions as a change of one field, so the bar
 * shows a new choice only once the caller draws it again with new filters.
 */
import { live } from 'lit-html/directives/live.js';
import { bookName } from '../../lib/bible/shown-name';
import { fieldValue, html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { type Choice, choiceButtons } from '../../lib/ui/choices';
import { hintAbove } from '../../lib/ui/states';
import { readerCode } from '../core/books';
import { ERAS } from '../core/eras';
import type { Choices, Filters, Found } from './filters';

export interface BarActions {
  filter(change: Partial<Filters>): void;
  setListOpen(isOpen: boolean): void;
}

type Option = [value: string, text: string];

/**
 * The value is what the filter holds, and the text is translated when it is drawn. Era and type
 * use "all" for no choice, person and book an empty string.
 */
const TYPES: Option[] = [
  ['all', 'All types'],
  ['event', 'Event'],
  ['person', 'Person'],
  ['reign', 'Reign'],
  ['covenant', 'Covenant'],
  ['prophecy', 'Prophecy'],
  ['fulfillment', 'Fulfillment'],
];

export function barView(
  filters: Filters,
  choices: Choices,
  { shown, uncited, missing }: Found,
  isListOpen: boolean,
  actions: BarActions,
) {
  // Only the link to the concordance uses the trimmed text. The field gets the query as typed, or
  // the space before a next word would vanish.
  const asked = filters.query.trim();
  // What is missing outranks the hint about the nearest events, and also keeps the concordance
  // link away.
  const hint = missing ?? (uncited && phrase`No event cites ${uncited} itself. These come nearest.`);
  // One handler for four fields: set('book') sends { book: value } and leaves the other filters
  // alone.
  const set = (name: keyof Filters) => (event: Event) => actions.filter({ [name]: fieldValue(event) });

  const pill = (era: string, label: string, color?: string): Choice<string> => {
    return [era, label, { 'data-era': era, style: color && `--era: ${color}` }];
  };
  const eras = [pill('all', 'All Eras'), ...ERAS.map(({ id, label, color }) => pill(id, label, color))];

  const select = (id: string, label: string, name: keyof Filters, options: Option[]) =>
    html`<select id=${id} aria-label=${label} @change=${set(name)}>
      ${options.map(([value, text]) => html`<option value=${value} .selected=${value === filters[name]}>${phrase(text)}</option>`)}
    </select>`;

  // The option keeps the events' own code, by which the filter compares. Only the name shown goes
  // through the reader's code.
  const books = choices.books.map((code): Option => [code, bookName(readerCode(code))]);
  // With live, the search field is compared with what stands in it now, not with what was last
  // drawn, so a query cleared from outside empties it.
  return html`<div id="tlEraPills" class="hub-chips" role="group" aria-label="Filter by era">
      ${choiceButtons(
        eras,
        (era) => era === filters.era,
        (era) => actions.filter({ era }),
        'tl-era-pill hub-chip',
      )}
    </div>
    <div id="tlFilterTools" class="hub-actions" role="search" aria-label="Search and filter events">
      <input type="search" id="tlSearch" placeholder="Search events…" autocomplete="off"
        aria-label="Search events by name, description, figure, or reference" .value=${live(filters.query)}
        @input=${set('query')}>
      ${select('tlPerson', 'Filter by person', 'person', [['', 'All people'], ...choices.people])}
      ${select('tlBook', 'Filter by book', 'book', [['', 'All books'], ...books])}
      ${select('tlType', 'Filter by event type', 'type', TYPES)}
      <button type="button" id="tlListToggle" aria-pressed=${isListOpen} aria-controls="tlListView"
        @click=${() => actions.setListOpen(!isListOpen)}>${phrase(isListOpen ? 'Timeline view' : 'List view')}</button>
      <button type="button" id="tlPrintBtn" title="Print or save as PDF" @click=${() => window.print()}>Print</button>
    </div>
    ${hintAbove(hint)}
    ${shown.length === 0 && asked && !missing ? elsewhere(asked) : nothing}`;
}

/** What is no event may still stand in the Bible. */
function elsewhere(query: string) {
  // Encoding keeps "Cain & Abel" whole: a bare & would end the query after "Cain".
  return html`<a class="hub-accent" href="/strongs/?q=${encodeURIComponent(query)}">Look it up in the concordance and its lexicons ›</a>`;
}
