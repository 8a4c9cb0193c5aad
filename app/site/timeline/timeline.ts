/** The timeline page: one state, drawn as a chart, a legend, a list and the details of one event. */
import type { BibleTimelineEvent } from '../bible/timeline-events';
import { noteInAddress } from '../lib/links/parameters';
import { elementById, render, scrollBehavior, whenParsed } from '../lib/page/page';
import { phrase } from '../lib/page/translate';
import { createOverlay } from '../lib/ui/overlays/layers';
import { oneTabStop } from '../lib/ui/tab-stop';
import { createOwnAnswers } from '../topics/core/answers';
import { chartView } from './chart/chart-view';
import { widthForNames } from './chart/layout';
import { erasView, typesView } from './chart/legend-view';
import { chartWidth, yearToX } from './chart/scale';
import { ERAS } from './core/eras';
import { detailView } from './detail-view';
import { barView } from './filters/bar-view';
import { applyFilters, choicesOf, type Filters, NO_FILTERS } from './filters/filters';
import { eventHash, hashEventId } from './links';
import { listView, NO_MATCH } from './list-view';

const events = window.TIMELINE_EVENTS ?? [];
const choices = choicesOf(events);
const chartArea = elementById('tlScrollWrap');
const panel = elementById('tlDetail');

/** Half of a name, which stands around its event. */
const NAME_ROOM = 40;

/** The filters that are chosen from what there is. */
const CHOSEN = ['era', 'type', 'person', 'book'] as const;
let filters = NO_FILTERS;
/** What they leave. */
let found = applyFilters(events, filters);
let selected: BibleTimelineEvent | undefined;
let isListOpen = false;
/** Those for which the chart was last in sight, if it has been. */
let filtersOfChart: Filters | undefined;
/** The chart's width, and what it was made for. */
let drawing = { width: chartWidth(innerWidth), room: '' };
/** The panel closes from within, and the focus has to go somewhere. */
let hadFocus = false;

/** The panel of the chosen event. The focus stays on its marker, so that the next one is a key away. */
const details = createOverlay(
  panel,
  { onClose: forgetSelection },
  {
    kind: 'beside',
    show: () => panel.setAttribute('aria-hidden', 'false'),
    hide() {
      hadFocus = panel.contains(document.activeElement);
      panel.setAttribute('aria-hidden', 'true');
    },
  },
);

const answersFor = createOwnAnswers('#tlSearch', () => filter({}));
const xOf = (year: number) => yearToX(year, drawing.width);

function renderTimeline(): void {
  found = applyFilters(events, { ...filters, answersFor });
  const list = elementById('tlListView');
  render(barView(filters, choices, found, isListOpen, { filter, setListOpen }), elementById('tlFilterBar'));
  render(
    erasView(filters.era, found.countIn, (era) => filter({ era })),
    elementById('legendEras'),
  );
  render(listView(events, found.shown, isListOpen, selected?.id), list);
  list.classList.toggle('tl-list-open', isListOpen);
  chartArea.hidden = isListOpen;
  renderChart();
}

/** Of what the filters leave, tells how much lies out of sight, and on which side. */
function showNotice(): void {
  const { shown } = found;
  const [left, right] = [chartArea.scrollLeft, chartArea.scrollLeft + chartArea.clientWidth];
  const spots = shown.length < events.length ? shown.map(({ dateStart }) => xOf(dateStart)) : [];
  const earlier = spots.filter((x) => x < left).length;
  const later = spots.filter((x) => x > right).length;
  const beyond = [earlier > 0 && phrase`← ${earlier} earlier`, later > 0 && phrase`${later} later →`];
  chartArea.dataset.notice = shown.length > 0 ? beyond.filter(Boolean).join('   ') : phrase(NO_MATCH);
}

function renderChart(): void {
  const page = getComputedStyle(document.documentElement);
  const underTheBar = innerHeight - Number.parseInt(page.getPropertyValue('--topbar-h'), 10);
  const height = chartArea.clientHeight > 80 ? chartArea.clientHeight : Math.max(320, underTheBar - 48);
  const zoom = Number.parseFloat(page.fontSize) / 16;
  const earlier = fitDrawing(height, zoom);
  const chart = chartView({
    all: events,
    shown: found.shown,
    size: { width: drawing.width, height },
    zoom,
    activeEra: filters.era,
    selectedId: selected?.id,
    open: openFromMarker,
  });
  render(chart, elementById('tlSvgContainer'));
  // The same years stay in sight.
  const half = chartArea.clientWidth / 2;
  if (earlier !== drawing.width)
    chartArea.scrollLeft = ((chartArea.scrollLeft + half) * drawing.width) / earlier - half;
  showNotice();
}

/** Makes the drawing as wide as its names need. Gives the width that it had. */
function fitDrawing(height: number, zoom: number): number {
  const { width: earlier, room: earlierRoom } = drawing;
  const room = [innerWidth, height, zoom].join();
  if (room !== earlierRoom) {
    drawing = { width: widthForNames(events, { width: chartWidth(innerWidth), height }, zoom), room };
  }
  return earlier;
}

function filter(change: Partial<Filters>): void {
  filters = { ...filters, ...change };
  renderTimeline();
  writeFilters();
  if (found.shown.length < events.length) showMost(found.shown);
}

/**
 * What the filters leave may lie thousands of years away: nearly all of David's events do, but not the one that speaks
 * of his son. So the chart goes to where most of them are in sight.
 */
function showMost(shown: BibleTimelineEvent[], behavior?: ScrollBehavior): void {
  const room = chartArea.clientWidth - 2 * NAME_ROOM;
  const spots = shown.map(({ dateStart }) => xOf(dateStart)).sort((a, b) => a - b);
  const seenFrom = (left: number) => spots.filter((x) => x >= left && x <= left + room);
  const best = spots.map(seenFrom).reduce((most, seen) => (seen.length > most.length ? seen : most), []);
  const [first, last] = [best[0], best.at(-1)];
  const inView = seenFrom(chartArea.scrollLeft + NAME_ROOM).length;
  if (first !== undefined && last !== undefined && inView < best.length)
    scrollToSpot((first + last) / 2, behavior);
}

/** The address keeps what was chosen, so that it is there again after a reload, and when a pane is moved. */
function writeFilters(): void {
  const chosen = CHOSEN.map((name) => [name, filters[name] === NO_FILTERS[name] ? '' : filters[name]]);
  noteInAddress({ ...Object.fromEntries(chosen), q: filters.query, view: isListOpen ? 'list' : '' });
}

function readFilters(asked: URLSearchParams): Filters {
  const offered = {
    era: ERAS.map(({ id }) => id),
    type: events.map(({ type }) => type),
    person: choices.people.map(([name]) => name),
    book: choices.books,
  };
  const read = { ...NO_FILTERS, query: asked.get('q') ?? '' };
  for (const name of CHOSEN) read[name] = offered[name].find((one) => one === asked.get(name)) ?? read[name];
  return read;
}

function setListOpen(isOpen: boolean): void {
  if (isOpen && !isListOpen) filtersOfChart = filters;
  isListOpen = isOpen;
  renderTimeline();
  writeFilters();
  if (isOpen) return;
  // Out of sight, the chart couldn't follow.
  if (selected) scrollToEvent(selected, 'instant');
  else if (!filtersOfChart) showBeginning();
  else if (filters !== filtersOfChart && found.shown.length < events.length) showMost(found.shown, 'instant');
}

/** Where the chart stands as it is first seen. */
function showBeginning(): void {
  chartArea.scrollLeft = xOf(0) - 0.6 * chartArea.clientWidth;
  if (found.shown.length < events.length) showMost(found.shown, 'instant');
}

function scrollToEvent({ dateStart }: BibleTimelineEvent, behavior?: ScrollBehavior): void {
  scrollToSpot(xOf(dateStart), behavior);
}

function scrollToSpot(x: number, behavior = scrollBehavior()): void {
  chartArea.scrollTo({ left: x - chartArea.clientWidth / 2, behavior });
}

function openDetail(event: BibleTimelineEvent, behavior?: ScrollBehavior): void {
  selected = event;
  render(detailView(event, details.close), panel);
  details.open();
  renderTimeline();
  scrollToEvent(event, behavior);
}

function openFromMarker(id: string): void {
  const event = events.find((one) => one.id === id);
  if (!event) return;
  openDetail(event);
  history.replaceState(history.state, '', eventHash(id));
}

function forgetSelection(): void {
  const events = isListOpen ? '.tl-list-event a' : '.tl-marker';
  if (hadFocus) document.querySelector<HTMLElement>(`${events}[tabindex="0"]`)?.focus();
  selected = undefined;
  renderTimeline();
  if (hashEventId(location.hash))
    history.replaceState(history.state, '', location.pathname + location.search);
}

/** An event that the address names is shown, whatever the filters were. */
function followAddress(behavior?: ScrollBehavior): void {
  const id = hashEventId(location.hash);
  if (id === undefined) details.close();
  const event = events.find((one) => one.id === id);
  if (event && event !== selected) {
    if (!found.shown.includes(event)) filters = NO_FILTERS;
    openDetail(event, behavior);
  }
  // The way back leads to an address with the filters of that time.
  writeFilters();
}

whenParsed(() => {
  render(typesView(), elementById('legendTypes'));
  render(detailView(undefined, details.close), panel);
  const asked = new URLSearchParams(location.search);
  filters = readFilters(asked);
  isListOpen = asked.get('view') === 'list';
  renderTimeline();
  followAddress('instant');
  if (!selected) showBeginning();

  oneTabStop(elementById('legendEras'), 'button');
  oneTabStop(elementById('tlFilterBar'), '.tl-era-pill');
  oneTabStop(elementById('tlSvgContainer'), '.tl-marker', 'order');
  oneTabStop(elementById('tlListView'), '.tl-list-open tr:not([hidden]) a');
  // Where the way back leads to other filters as well, the browser tells of no new fragment.
  window.addEventListener('popstate', () => followAddress());
  chartArea.addEventListener('scroll', showNotice);
  // The area also changes without the window: the filters take another line, the text grows.
  new ResizeObserver(renderChart).observe(chartArea);
});
