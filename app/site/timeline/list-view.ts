/*
 * Draws the events as a table in the order of their starting dates, with links to each event and
 * to its passages in the reader. Every event gets a row on each call, and a row whose event isn't
 * among those shown is merely hidden. The caller hands in the whole state, and nothing is kept
 * here between calls.
 */
import type { BibleTimelineEvent } from '../bible/timeline-events';
import { html, nothing } from '../lib/page/page';
import { phrase } from '../lib/page/translate';
import { withBookName } from './core/books';
import { eraColor, eraLabel } from './core/eras';
import { eventHash, refUrl } from './links';

/**
 * Exported because the chart's notice uses the same sentence when nothing is left.
 */
export const NO_MATCH = 'No events match the current filters.';

/** A closed list is still read out and printed; but the Tab key passes over links that nobody sees. */
export function listView(
  all: BibleTimelineEvent[],
  shown: BibleTimelineEvent[],
  isOpen: boolean,
  selectedId?: string,
) {
  // Names and passages both go through here, so that all links of a row follow the state of the
  // list together.
  const link = (address: string, text: string) =>
    html`<a href=${address} tabindex=${isOpen ? nothing : -1}>${text}</a>`;

  // Rows are matched by id, so the events in both lists need not be the same objects.
  const passing = new Set(shown.map(({ id }) => id));
  const row = ({ id, name, era, dateApprox, figures, refs }: BibleTimelineEvent) =>
    html`<tr aria-current=${id === selectedId ? 'true' : nothing} ?hidden=${!passing.has(id)}>
      <td class="tl-list-era" style="--era: ${eraColor(era)}">${eraLabel(era)}</td>
      <td class="tl-list-date">${dateApprox}</td>
      <td class="tl-list-event">${link(eventHash(id), name)}</td>
      <td>${figures.join(', ') || '—'}</td>
      <td class="tl-list-refs">${
        refs.length > 0
          ? refs.map((ref, index) => [index > 0 ? ', ' : '', link(refUrl(ref), withBookName(ref))])
          : '—'
      }</td>
    </tr>`;

  // A row that is filtered out stays for its return.
  const rows = all.toSorted((a, b) => a.dateStart - b.dateStart).map(row);

  // The hidden rows remain in the body, so an empty result needs a row of its own to say so. Its
  // colspan of 5 must agree with the number of headings.
  return html`<div class="hub-head">
      <h2>Event List</h2>
      <p id="tlListCount" class="hub-hint" aria-live="polite">${shown.length} of ${all.length} events shown</p>
    </div>
    <div class="hub-table">
      <table>
        <caption class="hub-hint">Biblical timeline events with era, date, key figures, and scripture references.</caption>
        <thead>
          <tr>${['Era', 'Date', 'Event', 'Key Figures', 'Scripture'].map((title) => html`<th scope="col">${title}</th>`)}</tr>
        </thead>
        <tbody id="tlListBody">
          ${rows}
          ${shown.length > 0 ? nothing : html`<tr><td colspan="5" class="tl-list-empty">${phrase(NO_MATCH)}</td></tr>`}
        </tbody>
      </table>
    </div>
    <p id="tlListStatus" class="visually-hidden" aria-live="polite">${shown.length} of ${all.length} events match the current filters.</p>`;
}
