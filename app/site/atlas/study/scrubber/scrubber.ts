/*
 * Runs the study timeline: it loads the events, keeps the chosen range, and brings markers and
 * panel in line with it. Changes of the range go through setRange, which clamps it and calls
 * refresh; refresh updates the markers and then draws. Playing is a timer that calls setRange with
 * ever later upper bounds. Whatever needs events or the domain must first await ensureEvents.
 */
import type { BibleTimelineEvent } from '../../../bible/timeline-events';
import { waitAtMost } from '../../../lib/basics/timing';
import { loadScript } from '../../../lib/page/load-script';
import { prefersStillness } from '../../../lib/page/page';
import { redraw } from '../../../lib/ui/overlays/layers';
import { createMapPanel } from '../../core/map-panel';
import { loadedSet } from '../../core/study/study-tool';
import { anchorOf, createEventMarkers } from './markers';
import { type ScrubActions, scrubberView } from './panel-view';
import { asYear, isInRange, rangeOf, spanOf, sweepYears, type Years } from './years';

const LOAD_LIMIT_MS = 10_000;
const FOCUS_ZOOM = 8;

/** The timeline's events. None where their script fails, or takes too long; the next call asks for it again. */
async function loadEvents(): Promise<BibleTimelineEvent[]> {
  if (!window.TIMELINE_EVENTS?.length) {
    await waitAtMost(LOAD_LIMIT_MS, loadScript('/bible/timeline-events.js'));
  }
  return window.TIMELINE_EVENTS ?? [];
}

export function createScrubber() {
  // The callback names panel before it is declared. That works because it runs only when the group
  // leaves a map, long after the next statement.
  const markers = createEventMarkers(() => panel.isOpen() && refresh());
  const panel = createMapPanel({
    id: 'atlasEraPanel',
    className: 'atlas-panel-sheet',
    label: 'Study timeline & era scrubber',
    onClose() {
      stopPlay();
      window.AtlasTools?.setActive('era', false);
    },
  });
  let events: BibleTimelineEvent[] | undefined;
  let domain: Years | undefined;
  let range: Years | undefined;
  /** The one event that is shown, instead of those of the range. */
  let single: BibleTimelineEvent | undefined;
  let playTimer: ReturnType<typeof setInterval> | undefined;

  const actions: ScrubActions = {
    setRange: chooseRange,
    focus,
    close: panel.close,
    togglePlay: () => (playTimer ? stopPlay() : startPlay()),
  };

  async function ensureEvents(): Promise<void> {
    // An empty list doesn't count as loaded, so opening the panel again after a failure makes
    // another attempt.
    if (events?.length) return;
    events = await loadEvents();
    if (events.length === 0) return;
    domain = spanOf(...events) ?? { min: 0, max: 0 };
    // A range that was set before the events came could not be clamped, so it is clamped now.
    range = range ? rangeOf(range.min, range.max, domain) : domain;
  }

  const inRange = () =>
    events?.filter((event) => range && anchorOf(event.id) && isInRange(event, range)) ?? [];

  function draw(): void {
    if (!panel.isOpen()) return;
    // Undefined events mean that loading goes on, an empty list that it has failed.
    const shown = events &&
      domain &&
      range && { events, domain, range, inRange: inRange(), isPlaying: !!playTimer };
    redraw(scrubberView(shown ?? (events ? 'unavailable' : 'loading'), actions), panel.element);
    panel.element.querySelector('[data-close]')?.setAttribute('data-era-close', '');
  }

  function show(shown: BibleTimelineEvent[], alone?: BibleTimelineEvent): void {
    single = alone;
    markers.show(shown);
    window.AtlasCore?.setToolHash(loadedSet());
  }

  function refresh(): void {
    if (domain) show(inRange());
    draw();
  }

  function setRange(one: unknown, other: unknown): void {
    const [min, max] = [asYear(one), asYear(other)];
    if (min === undefined || max === undefined) return;
    range = rangeOf(min, max, domain);
    refresh();
  }

  /** The next step of the playing would take back what the user chooses. */
  function chooseRange(one: unknown, other: unknown): void {
    setRange(one, other);
    stopPlay();
  }

  async function open(): Promise<void> {
    panel.open();
    window.AtlasTools?.setActive('era', true);
    draw();
    await ensureEvents();
    // The panel may have been closed during the wait, and then no markers should appear.
    if (panel.isOpen()) refresh();
  }

  /** Plays through history: from where the user has left the lower bound, more and more events appear. */
  function startPlay(): void {
    if (!range || !domain) return;
    const { min } = range;
    // A span of 4100 years gives round(4100 / 30) = 137 steps, about 11 seconds at 80 ms each.
    // Short spans still take 24 steps.
    const years = sweepYears({ min, max: domain.max }, prefersStillness());
    function tick(): void {
      setRange(min, years.shift());
      if (years.length === 0) stopPlay();
    }
    playTimer = setInterval(tick, prefersStillness() ? 300 : 80);
    // The timer is started first, so that this drawing already shows the Stop button.
    setRange(min, min);
  }

  function stopPlay(): void {
    if (!playTimer) return;
    clearInterval(playTimer);
    playTimer = undefined;
    draw();
  }

  async function focus(id: string): Promise<void> {
    if (!id) return;
    await ensureEvents();
    const event = events?.find((one) => one.id === id);
    if (!event || !range) return;
    if (panel.isOpen()) {
      // An event without years takes the range itself as its span, which leaves the range
      // unchanged.
      const span = spanOf(event) ?? range;
      // The playing goes on only where it keeps the event on the map.
      if (!isInRange(event, range)) stopPlay();
      setRange(Math.min(range.min, span.min), Math.max(range.max, span.max));
    } else if (anchorOf(id)) show([event], event);
    const [map, anchor] = [window._atlasMap, anchorOf(id)];
    if (!map || !anchor) return;
    // Without animation, since a map that still moves would take the popup out of sight again.
    map.setView(anchor, Math.max(map.getZoom(), FOCUS_ZOOM), { animate: false });
    markers.openPopup(id);
  }

  function currentRange() {
    // The result can be read as a pair or by min and max. Both are null until there is a range.
    const { min = null, max = null } = range ?? {};
    return Object.assign([min, max], { min, max });
  }

  // The list of events in view depends on the map's bounds.
  window.AtlasCore?.onReady(() => window._atlasMap?.on('moveend', draw));
  return {
    open: () => void open(),
    close: panel.close,
    isInSight: panel.isInSight,
    setRange: chooseRange,
    currentRange,
    focus,
    // The group leaves the map with its set while single stays, so both are asked.
    focused: () => (single && markers.areShown() ? single.id : ''),
  };
}
