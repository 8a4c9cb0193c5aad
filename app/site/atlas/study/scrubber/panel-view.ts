/*
 * Draws the timeline panel: two sliders, a chip for each dated era, the events in view and the
 * play button. All of it follows from the Scrubbed state that is handed in, and each control calls
 * an action that changes the range and has the panel drawn again. The list also reads the map's
 * bounds, so it must be drawn anew whenever the map has moved.
 */
import { live } from 'lit-html/directives/live.js';
import { repeat } from 'lit-html/directives/repeat.js';
import type { BibleTimelineEvent } from '../../../bible/timeline-events';
import { capitalised } from '../../../lib/basics/wording';
import { html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { failedState, loadingState } from '../../../lib/ui/states';
import { ERAS, fmtYear } from '../../../timeline/core/eras';
import { mapPanelHead } from '../../core/map-panel';
import { anchorOf } from './markers';
import { rangeText, spanOf, type Years } from './years';

/**
 * The domain spans all dated events and limits both sliders, while the range is the part that is
 * chosen.
 */
export interface Scrubbed {
  events: BibleTimelineEvent[];
  domain: Years;
  range: Years;
  /** Those of the range that have a place on the map. */
  inRange: BibleTimelineEvent[];
  isPlaying: boolean;
}

export interface ScrubActions {
  setRange(min: number, max: number): void;
  togglePlay(): void;
  focus(id: string): void;
  close(): void;
}

export function scrubberView(shown: Scrubbed | 'loading' | 'unavailable', actions: ScrubActions) {
  const head = mapPanelHead('Study Timeline', actions.close, { label: 'Close scrubber' });
  if (shown === 'loading')
    return html`${head}<div class="atlas-panel-body">${loadingState(undefined, { compact: true })}</div>`;
  if (shown === 'unavailable') {
    return html`${head}<div class="atlas-panel-body">${failedState('Timeline data unavailable', { compact: true })}</div>`;
  }
  const { range, inRange, isPlaying } = shown;
  return html`${head}
    <div class="atlas-panel-body">
      ${slidersView(shown, actions)}
      <p id="atlasEraLabel">${rangeText(range)}</p>
      <div class="hub-chips">${ERAS.map(({ id }) => chipView(id, shown, actions))}</div>
      <div class="hub-head">
        <h3 class="hub-eyebrow">Events in view</h3>
        <p id="atlasEraCount" class="hub-hint">Events in range: ${inRange.length}</p>
      </div>
      <div id="atlasEraView">${inViewView(inRange, actions)}</div>
      <button type="button" id="atlasEraPlay" class="hub-btn-primary" @click=${actions.togglePlay}>${isPlaying ? '■ Stop' : '▶ Play through history'}</button>
    </div>`;
}

/** The slider that is moved takes the other along. */
function slidersView({ domain, range }: Scrubbed, { setRange }: ScrubActions) {
  // The user's drag changes the input without lit's knowledge. live compares with the value in the
  // page instead of the one drawn last, so a bound that was pushed or clamped still moves its
  // slider.
  const slider = (
    id: string,
    label: string,
    bound: keyof Years,
    name: string,
    move: (year: number) => void,
  ) =>
    html`<div class="atlas-era-slider">
      <span>${phrase(name)} <small>${fmtYear(domain[bound])}</small></span>
      <input type="range" id=${id} min=${domain.min} max=${domain.max} step="1" .value=${live(String(range[bound]))}
        aria-label=${label} aria-valuetext=${fmtYear(range[bound])}
        @input=${(event: Event) => move((event.target as HTMLInputElement).valueAsNumber)}>
    </div>`;
  // With a range of 30 to 57, moving the lower slider to 70 asks for 70 to 70. Without the max the
  // bounds would arrive crossed, and rangeOf would swap them, which leaves the moved slider at 57.
  return [
    slider('atlasEraMin', 'Earliest year', 'min', 'From', (year) =>
      setRange(year, Math.max(year, range.max)),
    ),
    slider('atlasEraMax', 'Latest year', 'max', 'To', (year) => setRange(Math.min(year, range.min), year)),
  ];
}

/**
 * The chip covers its era's earliest to latest year. It counts as pressed only while both bounds
 * match exactly, and an era without a dated event has no chip.
 */
function chipView(era: string, { events, range }: Scrubbed, { setRange }: ScrubActions) {
  const span = spanOf(...events.filter((event) => event.era === era));
  if (!span) return nothing;
  const { min, max } = span;
  return html`<button type="button" class="atlas-era-chip hub-chip" data-era=${era} data-era-min=${min} data-era-max=${max}
    title=${rangeText(span)} aria-pressed=${min === range.min && max === range.max}
    @click=${() => setRange(min, max)}>${phrase(capitalised(era))}</button>`;
}

function inViewView(inRange: BibleTimelineEvent[], { focus }: ScrubActions) {
  const bounds = window._atlasMap?.getBounds();
  if (!bounds) return html`<p class="hub-hint">Zoom the map to list events here.</p>`;
  // An event without a year is sorted as year 0. The row doesn't show that 0: it has the event's
  // own wording of the date, or a dash.
  const start = (event: BibleTimelineEvent) => spanOf(event)?.min ?? 0;
  const inView = inRange
    .filter(({ id }) => {
      const anchor = anchorOf(id);
      // An event passes only with a point inside the visible part of the map, so this list can be
      // shorter than the count above it.
      return anchor && bounds.contains(anchor);
    })
    .sort((a, b) => start(a) - start(b));
  if (inView.length === 0)
    return html`<p class="hub-hint">No events in view — pan the map or widen the range.</p>`;

  const row = (event: BibleTimelineEvent) =>
    html`<button type="button" class="atlas-era-view-item hub-row compact" data-era-view=${event.id} title=${event.name}
      @click=${() => focus(event.id)}>
      <span class="hub-row-main">${event.name}</span>
      <small>${event.dateApprox || (spanOf(event) ? fmtYear(start(event)) : '—')}</small>
    </button>`;
  // The rows have keys, since a press moves the map and so changes the list, and the row must keep the focus.
  return repeat(inView, ({ id }) => id, row);
}
