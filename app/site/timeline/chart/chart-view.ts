/*
 * Draws the timeline as one SVG from a Chart value and keeps no state between calls. The layout
 * turns the shown events into markers and crowds, and the small view functions turn those into
 * shapes. What comes later in the template is painted on top: bands and axis, stems, labels,
 * crowds, then the markers and the chosen one again. Everything but the markers is hidden from
 * screen readers, so each event is announced once. Clicks and keys lead to chart.open with the
 * event's id, and the result shows when the caller draws again.
 */
import { cache } from 'lit-html/directives/cache.js';
import type { BibleTimelineEvent } from '../../bible/timeline-events';
import { areOverlapping, type Box } from '../../lib/basics/boxes';
import { html, nothing, svg } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ERAS, eraColor, fmtYear, type TimelineEra } from '../core/eras';
import { type Crowd, extentOf, layOut, type Marker, plateOf } from './layout';
import { axisY, bandY, ERA_H, MARKER_R, rowY, type Size, tickYears, yearToX } from './scale';
import { markerShape } from './shapes';

export interface Chart {
  /**
   * Has to hold the very objects that shown holds, since markers are looked up by object. An event
   * missing here gets no stem, label or marker of its own.
   */
  all: BibleTimelineEvent[];
  /** Those that the filters leave. */
  shown: BibleTimelineEvent[];
  size: Size;
  /** How many times larger than usual the text is. */
  zoom: number;
  /**
   * The id of an era, or 'all' to light every band.
   */
  activeEra: string;
  selectedId: string | undefined;
  open(id: string): void;
}

const SELECTED_R = 9;
/** An event that lasts longer gets a bar. */
const SHORT_YEARS = 10;

const inkOf = ({ event }: Marker) => `--era: ${eraColor(event.era)}`;

export function chartView(chart: Chart) {
  const { width, height } = chart.size;
  const { markers, crowds } = layOut(chart.shown, chart.size, chart.zoom);
  // Stays undefined when the chosen event is filtered out, and the plate and the copy on top then
  // go too. plateOf is given a distance of 15, one more than the ring's radius of 14.
  const selected = markers.find(({ event }) => event.id === chart.selectedId);
  // Among others in a crowd the chosen event has no label, and the nearest one would be taken for its name.
  const plate =
    selected && !selected.label
      ? plateOf(selected, SELECTED_R + 6, markers, chart.size, chart.zoom)
      : undefined;
  // Such a label is left out of the drawing, as it would run through the plate. Without a plate no
  // label is covered.
  const isCovered = ({ label }: Marker) => label && plate && areOverlapping(label.room, plate);
  const markerOf = new Map(markers.map((marker) => [marker.event, marker]));
  // Each event has its own place: its marker keeps the focus through a redraw, and is kept while it is filtered out.
  const each = (view: (marker: Marker) => unknown) =>
    chart.all.map((event) => {
      // The place in chart.all decides which piece of the page an event reuses, so that list
      // should keep its order between draws.
      const marker = markerOf.get(event);
      return cache(marker ? view(marker) : nothing);
    });
  return html`<svg id="tlSvg" width=${width} height=${height} viewBox="0 0 ${width} ${height}" role="group"
    aria-label="Interactive biblical timeline. A text Event List alternative is available.">
    <g aria-hidden="true">
      <rect class="tl-ground" width=${width} height=${height}></rect>
      ${ERAS.map((era) => bandView(era, chart))} ${axisView(chart.size)}
      ${each((marker) => stemView(marker, chart.size))}
      ${ERAS.map((era) => bandLabelView(era, chart))}
      ${each((marker) => (isCovered(marker) ? nothing : labelView(marker, marker === selected, chart)))}
      ${crowds.map((crowd) => crowdView(crowd, chart))}
    </g>
    ${each((marker) => markerView(marker, chart))} ${selected ? onTopView(selected, plate) : nothing}
  </svg>`;
}

function bandOf({ id, start, end }: TimelineEra, { size, activeEra }: Chart) {
  const x = yearToX(start, size.width);
  // An era too short for its scale still gets a strip 2 wide.
  const width = Math.max(2, yearToX(end, size.width) - x);
  return { x, y: bandY(size.height), width, isLit: activeEra === 'all' || activeEra === id };
}

function bandView(era: TimelineEra, chart: Chart) {
  const { x, y, width, isLit } = bandOf(era, chart);
  return svg`<rect class="tl-band" style="--era: ${era.color}" x=${x} y=${y} width=${width} height=${ERA_H}
    opacity=${isLit ? 0.13 : 0.04}></rect>`;
}

function bandLabelView(era: TimelineEra, chart: Chart) {
  // Where an era begins within the one before, that one's name stands there.
  const start = Math.max(era.start, ERAS[ERAS.indexOf(era) - 1]?.end ?? era.start);
  // If the era before ends at -1000 and this one starts at -1050, the name is centred on the part
  // from -1000 onward. The first era has none before it and uses its own start.
  const { x, y, width, isLit } = bandOf({ ...era, start }, chart);
  // Dimmed bands go without a name, and so do those whose free part is 50 wide or less.
  if (!isLit || width <= 50) return nothing;
  // A long name is narrowed rather than run into its neighbour's.
  const isTight = era.label.length * 7.2 * chart.zoom > width - 8;
  return svg`<text class="tl-band-label" style="--era: ${era.color}" x=${Math.round(x + width / 2)} y=${y + ERA_H - 8}
    textLength=${isTight ? width - 8 : nothing} lengthAdjust="spacingAndGlyphs">${phrase(era.label).toUpperCase()}</text>`;
}

function axisView({ width, height }: Size) {
  const [y, turn] = [axisY(height), yearToX(0, width)];
  const tick = (year: number) => {
    // On a chart 800 wide, a year at x 10 is written rightward from its tick, one at 790 leftward,
    // and those from 20 to 780 are centred.
    const x = yearToX(year, width);
    // The first and the last year would be cut off at the edge.
    const anchor = x < 20 ? 'start' : x > width - 20 ? 'end' : 'middle';
    return svg`<line class="tl-tick" x1=${x} x2=${x} y1=${y - 5} y2=${y + 5}></line>
      <text class="tl-year" x=${x} y=${y + 20} text-anchor=${anchor}>${fmtYear(year)}</text>`;
  };
  return svg`<line class="tl-axis" x1="0" x2=${width} y1=${y} y2=${y}></line>
    <line class="tl-turn" x1=${turn} x2=${turn} y1="0" y2=${height}></line>
    <text class="tl-turn-label" x=${turn + 5} y="16">${phrase('AD/BC')}</text>
    ${tickYears(width).map(tick)}`;
}

function stemView(marker: Marker, { width, height }: Size) {
  const { x, y, event } = marker;
  // The width is measured from the marker's x, so the right end falls on the year the event ends.
  // An event of exactly 10 years gets no bar.
  const bar = svg`<rect class="tl-span" x=${x} y=${y - 2} width=${yearToX(event.dateEnd, width) - x} height="4" rx="2"></rect>`;
  return svg`<g style=${inkOf(marker)}>
    <line class="tl-stem" x1=${x} x2=${x} y1=${y} y2=${axisY(height)}></line>
    ${event.dateEnd - event.dateStart > SHORT_YEARS ? bar : nothing}
  </g>`;
}

/** The name beside a marker. That of the chosen event steps clear of the ring. */
function labelView({ label, text, x, y, event }: Marker, isSelected: boolean, { open }: Chart) {
  if (!label) return nothing;
  // A label less than 9 above or below the marker's centre counts as standing beside it and moves
  // sideways; any other moves up or down. For a chosen marker at x 100 with its label at 110 on
  // the same line, the label goes 7 further, to 117. Other labels have a step of 0 and stay put.
  const isBeside = Math.abs(label.y - y) < SELECTED_R;
  const step = isSelected ? SELECTED_R - 2 : 0;
  const [dx, dy] = isBeside ? [Math.sign(label.x - x) * step, 0] : [0, Math.sign(label.y - y) * step];
  return svg`<text class="tl-evlabel ${isSelected ? 'selected' : ''}" x=${label.x + dx} y=${label.y + dy}
    @click=${() => open(event.id)}>${text}</text>`;
}

function markerView(marker: Marker, { selectedId, open }: Chart) {
  const { x, y, event } = marker;
  const isSelected = event.id === selectedId;
  // An SVG group with the role of a button gets no key handling from the browser, so Enter and
  // Space are handled here. Without preventDefault, Space would also scroll the page.
  function onKey(press: KeyboardEvent): void {
    if (press.key !== 'Enter' && press.key !== ' ') return;
    press.preventDefault();
    open(event.id);
  }
  return svg`<g class="tl-marker" data-id=${event.id} style=${inkOf(marker)} role="button" tabindex="0"
    aria-label=${event.name} aria-current=${isSelected ? 'true' : nothing} @click=${() => open(event.id)} @keydown=${onKey}>
    <title>${event.name}, ${event.dateApprox}</title>
    ${markerShape(event.type, x, y, isSelected ? SELECTED_R : MARKER_R)}
    ${isSelected ? svg`<circle class="tl-ring" cx=${x} cy=${y} r=${SELECTED_R + 5}></circle>` : nothing}
  </g>`;
}

/** The chosen marker once more, over those that follow it in a crowd, with its name on a plate where it has no label. */
function onTopView(marker: Marker, plate: Box | undefined) {
  // Hidden from screen readers because the marker beneath already carries the name and the button
  // role.
  return svg`<g class="tl-on-top" aria-hidden="true" style=${inkOf(marker)}>
    ${markerShape(marker.event.type, marker.x, marker.y, SELECTED_R)} ${plate ? plateView(marker.text, plate) : nothing}
  </g>`;
}

function plateView(text: string, { left, right, top, bottom }: Box) {
  // The text is placed at the middle of the box; the central baseline puts its middle, not its
  // foot, at that height.
  return svg`<rect class="tl-crowd" x=${left} y=${top} width=${right - left} height=${bottom - top} rx="4"></rect>
    <text class="tl-evlabel selected" x=${(left + right) / 2} y=${(top + bottom) / 2} dominant-baseline="central">${text}</text>`;
}

function crowdView({ piles, box, names }: Crowd, { size, selectedId, open }: Chart) {
  // The y of a name is the baseline of its text. The small shape sits 4 higher to line up with the
  // letters, and the text starts 16 in to leave room for it.
  const name = ({ marker, x, y }: Crowd['names'][number]) =>
    svg`<g class="tl-crowd-name" style=${inkOf(marker)} @click=${() => open(marker.event.id)}>
      <title>${marker.event.name}, ${marker.event.dateApprox}</title>
      ${markerShape(marker.event.type, x + 6, y - 4, 3.5)}
      <text class="tl-evlabel ${marker.event.id === selectedId ? 'selected' : ''}" x=${x + 16} y=${y}>${marker.text}</text>
    </g>`;
  const top = rowY(0, size.height);
  // A strip ties each pile to the box of names, from the first row down to the top of the box,
  // with 3 to spare on both sides: a pile from 200 to 240 gets a strip at 197, 46 wide.
  const link = ({ from, to }: ReturnType<typeof extentOf>) =>
    svg`<rect class="tl-crowd-link" x=${from - 3} y=${top} width=${to - from + 6} height=${box.top - top}></rect>`;
  // The strips come first and the names last, so the box cannot hide the names.
  return svg`${piles.map(extentOf).map(link)}
    <rect class="tl-crowd" x=${box.left} y=${box.top} width=${box.right - box.left} height=${box.bottom - box.top} rx="6"></rect>
    ${names.map(name)}`;
}
