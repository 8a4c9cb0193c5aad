/*
 * Holds the built-in rows of the tool sheet and turns a row's data into markup. A row doesn't run
 * its tool: it hands a button's id to `press`, and the sheet clicks that button. The sheet also
 * keeps the active states and passes them in at each draw.
 */
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';

export interface ToolSheetRow {
  /**
   * The sheet looks up the active state by this key, and mounting a tool under a key that already
   * has a row adds no second one.
   */
  key: string;
  /** The button that it presses. */
  id: string;
  icon: string;
  /**
   * Label and description are translated when the row is drawn, so they are kept here as written.
   */
  label: string;
  desc: string;
  /** The button that its print action presses. */
  printId?: string;
}

/** The rows that the sheet has from the start, whether their tools come or not. */
export const BUILT_IN_ROWS: ToolSheetRow[] = [
  row('where', 'btnVerseSearch', '⌖', 'Where', 'Find places mentioned in a scripture passage.'),
  row('tour', 'btnTour', '▶', 'Tour', 'Play an animated journey through the map.'),
  row('era', 'btnEra', '⏳', 'Era', 'Filter places by period and scrub the timeline.'),
  row('measure', 'btnMeasure', '📐', 'Measure', 'Measure distance, area, and elevation.'),
  row('notes', 'btnNotes', '✎', 'Notes', 'Keep personal notes pinned to places.'),
  row('saved', 'btnBookmarks', '★', 'Saved', 'Open your saved places and return to them.'),
  row('index', 'btnMapIndex', '☰', 'Index', 'Browse every place on the active map as a list.'),
  row('study', 'btnStudy', '🎓', 'Study', 'Quiz yourself on places, journeys, and events.'),
  {
    ...row('export', 'btnExportPng', '⬇', 'Export', 'Download a PNG or print the current map.'),
    printId: 'btnSnapshot',
  },
];

/**
 * These are shown as not pressed from the start. Other tools count as toggles only once they have
 * reported a state.
 */
const TOGGLES = ['tour', 'era', 'measure'];

/**
 * This has to stay a function declaration: the list above calls it while the module loads, and a
 * const wouldn't be ready by then.
 */
function row(key: string, id: string, icon: string, label: string, desc: string): ToolSheetRow {
  return { key, id, icon, label, desc };
}

/** `isActive` is undefined for a tool that has never said how it stands. */
export function toolRowView(
  { key, id, icon, label, desc, printId }: ToolSheetRow,
  isActive: boolean | undefined,
  press: (id: string) => void,
) {
  // With `nothing`, lit leaves the attribute out. So "tour" without a state gives
  // aria-pressed="false", while "notes" without one has no aria-pressed and is read as a plain
  // button.
  const pressed = isActive ?? (TOGGLES.includes(key) ? false : nothing);
  const active = isActive ? 'is-active' : '';
  const content = html`<span class="atlas-tool-row-icon" aria-hidden="true">${icon}</span>
    <span class="atlas-tool-row-text">
      <span class="atlas-tool-row-name">${phrase(label)}</span>
      <span class="atlas-tool-row-desc">${phrase(desc)}</span>
    </span>`;
  // A button can't contain another button, so a row with a print action becomes a div with two of
  // them side by side.
  if (!printId) {
    return html`<button type="button" class="atlas-tool-row ${active}" data-tool-key=${key} data-target=${id}
      aria-pressed=${pressed} @click=${() => press(id)}>${content}</button>`;
  }
  return html`<div class="atlas-tool-row atlas-tool-row-export ${active}" data-tool-key=${key} data-target=${id}>
    <button type="button" class="atlas-tool-row-main" aria-pressed=${pressed} @click=${() => press(id)}>
      ${content}
    </button>
    <button type="button" class="atlas-tool-row-action hub-btn-small" data-print-target=${printId}
      title="Print current map" aria-label="Print current map" @click=${() => press(printId)}>⎙ Print</button>
  </div>`;
}
