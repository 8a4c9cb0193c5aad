/*
 * Draws the measuring panel from a state that it is handed, and keeps nothing itself. Clicks go
 * out through the actions, so a change shows only when the caller draws again with a new state.
 * The number of points decides which buttons can be seen, the phase decides the hint and whether
 * there are figures, and the saved measurements are listed only while no point is set.
 */
import { html, nothing } from '../../../lib/page/page';
import { asWritten, phrase } from '../../../lib/page/translate';
import { ignoreSecondClick } from '../../../lib/ui/double-click';
import { mapPanelHead } from '../../core/map-panel';
import { measuredSize, type SavedMeasurement } from '../../core/study/stores';
import type { ElevationProfile } from './elevation';
import { type Figure, legsOf, type Measurement, totalsOf } from './figures';

export interface MeasureState extends Measurement {
  phase: 'idle' | 'measuring' | 'finished';
  profile?: ElevationProfile;
  /** What stands in the place of the chart. */
  note?: string;
  /** Under which name it was saved. */
  label?: string;
  /** The record that has these points. */
  savedAs?: string;
}

/**
 * A name added here becomes a required handler in MeasureActions, through the Record below.
 */
type Action =
  'finish' | 'closeArea' | 'requestElevation' | 'clear' | 'save' | 'toNotebook' | 'toBuilder' | 'close';

export interface MeasureActions extends Record<Action, () => void> {
  open(id: string): void;
  remove(measurement: SavedMeasurement): void;
}

const HINTS = { idle: '', measuring: 'Click map to add · Enter finish · Esc clear', finished: 'Finished' };

export function measurePanelView(state: MeasureState, saved: SavedMeasurement[], actions: MeasureActions) {
  const { points, closed, phase, profile, note, label } = state;
  // Two points make a line, and most buttons hang on that. With two points while measuring, all
  // but 'Close / Area' are shown; the third point brings that one too, until the shape is closed.
  const isPath = points.length >= 2;
  // A button that doesn't apply is hidden and stays in the markup. The click event isn't passed
  // on, so run gets no argument.
  const button = (label: string, run: () => void, isShown: boolean, look = '') =>
    html`<button type="button" class="hub-btn-small ${look}" ?hidden=${!isShown} @click=${() => run()}>${label}</button>`;

  return html`${mapPanelHead('📐 Measure', actions.close, { label: 'Close' })}
    <div class="atlas-panel-body">
      <p class="amp-hint">${(phase === 'finished' && label) || phrase(HINTS[phase])}</p>
      <div class="amp-stats">${phase === 'idle' ? nothing : statisticsView(state)}</div>
      <div class="hub-actions amp-actions" @click=${ignoreSecondClick}>
        ${button('Finish', actions.finish, isPath && phase !== 'finished', 'hub-btn-primary')}
        ${button('Close / Area', actions.closeArea, points.length >= 3 && !closed)}
        ${button('Profile', actions.requestElevation, isPath)}
        ${button('Clear', actions.clear, points.length > 0)}
        ${button('Save measurement', actions.save, isPath)}
        ${button('+ Notebook', actions.toNotebook, isPath)}
        ${button('+ Builder', actions.toBuilder, isPath)}
      </div>
      <canvas class="amp-chart" ?hidden=${!profile} role="img"
        aria-label=${profile ? phrase`Elevation from ${Math.round(profile.min)} to ${Math.round(profile.max)} m` : nothing}></canvas>
      <p class="amp-note hub-hint" role="status" ?hidden=${!note}>${phrase(note)}</p>
      ${points.length === 0 && saved.length > 0 ? savedView(saved, actions) : nothing}
    </div>`;
}

/** The latest first. */
function savedView(saved: SavedMeasurement[], { open, remove }: MeasureActions) {
  // Delete stands beside the button that opens, not inside it, so a click on it doesn't open the
  // measurement as well.
  const row = (measurement: SavedMeasurement) => html`<li class="hub-row compact">
    <button type="button" class="hub-row-main hub-btn-text" @click=${() => open(measurement.id)}>${asWritten(measurement.notes) || 'Measurement'}</button>
    <small>${measuredSize(measurement)}</small>
    <button type="button" class="hub-icon-btn hub-btn-small" aria-label="Delete ${measurement.notes || 'measurement'}"
      @click=${() => remove(measurement)}>✕</button>
  </li>`;
  // toSorted makes a new array, and the caller's list keeps its order. Times 10, 30, 20 come out
  // as 30, 20, 10.
  const latest = saved.toSorted((a, b) => b.ts - a.ts);
  return html`<h3 class="hub-eyebrow">Saved measurements</h3>
    <ul class="amp-saved hub-list" @click=${ignoreSecondClick}>${latest.map(row)}</ul>`;
}

function statisticsView(state: MeasureState) {
  // Measuring can have begun before a point is set; legsOf and totalsOf are then not called at
  // all.
  if (state.points.length === 0) return html`<p>Click on the map to add points.</p>`;
  const row = ([label, value]: Figure) => html`<p><span>${phrase(label)}</span> <span>${value}</span></p>`;
  // Only the totals are a live region, so a new point doesn't make a screen reader go through the
  // legs again.
  return html`<div class="amp-legs">${legsOf(state).map(row)}</div>
    <div class="amp-totals" aria-live="polite">${totalsOf(state).map(row)}</div>`;
}
