/*
 * Builds the panel of a map set from its description, and lets tools add a legend row of their own
 * later. Headings, legend texts and notes are translated here, so callers hand them over
 * untranslated. The rows also carry their layer and colour for the key that is printed under the
 * map.
 */
import type { Layer } from 'leaflet';
import { html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { dotRow, type LegendRow, type MapSet, type PanelNote } from './map-set';
import { refLinksView } from './ref-links';

/** The cards under the list of maps: title, legend, toggles and note. */
export function setPanelView({ label, title = label, desc, legendHeading, legend, toggles, note }: MapSet) {
  return html`<div class="panel-card"><h3>${phrase(title)}</h3><p class="desc">${phrase(desc)}</p></div>
    <div class="panel-card"><h4>${phrase(legendHeading)}</h4>${legend.map(legendRow)}</div>
    ${toggles ? html`<div class="panel-card">${Object.entries(toggles).map(toggleRow)}</div>` : nothing}
    ${note ? html`<div class="panel-card">${noteView(note)}</div>` : nothing}`;
}

function legendRow({ layer, mark, colour, text, opacity = 1, ref }: LegendRow) {
  // The printed key reads `data-layer` and `--tone` back from here. A row without a layer is
  // printed whatever the map shows.
  return html`<div class="legend-row" data-layer=${layer ?? nothing}>
    <span class="legend-${mark}" style="--tone: ${colour}; opacity: ${opacity}"></span>
    <span>${phrase(text)} ${ref ? html`<small>(${refLinksView(ref)})</small>` : nothing}</span>
  </div>`;
}

/** Explains in the legend what a tool has added to the loaded set's map, for as long as it is there. */
export function explainMarks(marks: Layer, key: string, colour: string, text: string): void {
  const legend = document.querySelector('#dynamicPanel .legend-row')?.parentElement;
  // Without a legend row to stand beside, or with one for this key already there, nothing is
  // added.
  if (!legend || legend.querySelector(`[data-layer="${key}"]`)) return;
  const drawn = document.createDocumentFragment();
  render(legendRow(dotRow(key, colour, text)), drawn);
  // Taken before the append, which empties the fragment.
  const row = drawn.firstElementChild;
  legend.append(drawn);
  marks.once('remove', () => row?.remove());
}

function toggleRow([key, text]: [string, string]) {
  const toggle = ({ target }: Event) => window.toggleLayer?.(key, (target as HTMLInputElement).checked);
  return html`<label class="toggle-row hub-check"><input type="checkbox" name=${key} checked @change=${toggle}> ${phrase(text)}</label>`;
}

function noteView({ lead, text, bold = [] }: PanelNote) {
  // Each of the bold words is sought only in the pieces that are still plain strings, so what is
  // bold already is left alone. The words are translated apart from the text, and stay plain if
  // their translation doesn't occur in it.
  const pieces = bold
    .map((words) => phrase(words))
    .reduce<unknown[]>(
      (before, words) =>
        before.flatMap((piece) => (typeof piece === 'string' ? withBold(piece, words) : piece)),
      [phrase(text)],
    );
  return html`<p class="desc"><em>${phrase(lead ?? 'Note:')}</em> ${pieces}</p>`;
}

/**
 * Only the first occurrence turns bold: "b" in "a b c b" gives "a ", the bold "b" and " c b".
 */
function withBold(text: string, words: string): unknown[] {
  const start = text.indexOf(words);
  if (start < 0) return [text];
  return [text.slice(0, start), html`<strong>${words}</strong>`, text.slice(start + words.length)];
}
