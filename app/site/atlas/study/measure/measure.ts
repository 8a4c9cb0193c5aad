/*
 * Runs the measuring tool: it collects points from clicks on the map, fetches heights for the
 * path, and saves, reopens or hands on the result. One `state` object holds the phase and the
 * path, and `show` brings the map, the toolbar, the drawing and the panel in line with it. A
 * changed path goes through `showPath`, which drops heights that no longer fit. Ending a
 * measurement goes through `letGo`, which offers an undo if something would be lost.
 */
import type { LeafletMap } from '../../../lib/map/map';
import { render } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { changeTime } from '../../../lib/store/latest';
import { randomTail } from '../../../lib/store/record-id';
import { createStore } from '../../../lib/store/synced-store';
import { isStillWanted, watchUser } from '../../../lib/ui/late';
import { toast, toastAction } from '../../../lib/ui/overlays/notice';
import { prompt } from '../../../lib/ui/overlays/questions';
import { areaText, haversine } from '../../core/geometry';
import { clearOfPanels, createMapPanel } from '../../core/map-panel';
import type { Point } from '../../core/records';
import { sendToBuilder, sendToNotebook } from '../../core/study/hand-off';
import { pickPoints } from '../../core/study/picking';
import { measurementAddress, measurementsStore } from '../../core/study/stores';
import { loadedSet } from '../../core/study/study-tool';
import { renderChart } from './chart';
import { drawMeasurement } from './drawing';
import { fetchProfile } from './elevation';
import { outlineOf, summaryText } from './figures';
import { type MeasureActions, type MeasureState, measurePanelView } from './panel-view';

/** A click this near to the last point, in kilometres, adds none. */
const SAME_SPOT = 0.002;
const NOTHING: MeasureState = { phase: 'idle', points: [], closed: false };
const TITLE = 'Atlas measurement';

const FIELDS = 'input, textarea, select, [contenteditable]';
const isFocusIn = (selector: string) => Boolean(document.activeElement?.closest(selector));

export function createMeasure() {
  const store = createStore({ ...measurementsStore, onNews: () => state.phase !== 'idle' && drawPanel() });
  const panel = createMapPanel(
    {
      id: 'atlasMeasurePanel',
      className: 'atlas-panel-sheet',
      label: 'Measure',
      escape: onEscape,
      onClose: stop,
    },
    'any',
  );
  let state = NOTHING;
  /** Breaks off the one request whose answer counts. */
  let request: AbortController | undefined;
  // Set while the map's clicks are ours, so that `takeMap` doesn't listen twice.
  let leaveMap: (() => void) | undefined;

  const actions: MeasureActions = {
    finish,
    clear,
    requestElevation,
    save,
    close: panel.close,
    closeArea() {
      // The outline gains a side, so the old heights no longer cover it. A finished path has them
      // fetched again at once.
      showPath({ ...state, closed: true });
      if (state.phase === 'finished') void requestElevation();
      toast(phrase`Area ${areaText(state.points, '/')}`);
    },
    open,
    remove(measurement) {
      store.remove(measurement.id);
      drawPanel();
      toastAction('Measurement deleted', 'Undo', () => {
        // Reads the store again, so that the undo keeps whatever was written after the removal.
        store.write([...store.read(), measurement]);
        drawPanel();
      });
    },
    toNotebook: () => send(sendToNotebook),
    toBuilder: () => send(sendToBuilder),
  };

  /** A saved measurement goes by its name, and leads back. */
  function send(to: typeof sendToNotebook): void {
    // Adding a point clears `savedAs`, so a path that has grown goes by the general title and
    // carries no address.
    const saved = store.read().find(({ id }) => id === state.savedAs);
    to(saved?.notes || TITLE, summaryText(state, state.profile), saved && measurementAddress(saved));
  }

  function show(next: MeasureState): void {
    // Comes first, because `takeMap`, `drawMeasurement` and `drawPanel` below work from the new
    // state.
    state = next;
    const isMeasuring = state.phase === 'measuring';
    if (isMeasuring) window.AtlasCore?.onReady(takeMap);
    else releaseMap();
    window.AtlasTools?.setActive('measure', isMeasuring);
    document.getElementById('btnMeasure')?.classList.toggle('measure-active', isMeasuring);
    drawMeasurement(state);

    // The phase is idle by now, so `stop` does nothing if closing the panel calls it.
    if (state.phase === 'idle') panel.close();
    else panel.open();
    drawPanel();
  }

  function drawPanel(): void {
    render(measurePanelView(state, store.read(), actions), panel.element);
    // An element that a redraw has hidden can't keep the keyboard focus, so the panel takes it.
    if (isFocusIn('#atlasMeasurePanel [hidden]')) panel.element.focus();
    const canvas = panel.element.querySelector('canvas');
    if (canvas && state.profile) renderChart(canvas, state.profile);
  }

  function takeMap(): void {
    // Looks at the phase again, for measuring may have ended before the map was ready.
    if (window._atlasMap && state.phase === 'measuring')
      leaveMap ??= listenTo(window._atlasMap, addPoint, finish);
  }

  function releaseMap(): void {
    leaveMap?.();
    leaveMap = undefined;
  }

  /** Shows another path than before, whose heights aren't known yet. */
  function showPath(next: MeasureState): void {
    // Clearing `request` as well makes `requestElevation` drop an answer that still arrives for
    // the old path.
    request?.abort();
    request = undefined;
    show({ ...next, profile: undefined, note: undefined });
  }

  /** Ends what the map shows. What isn't saved can be had again, and whether it can is the answer. */
  function letGo(phase: MeasureState['phase']): boolean {
    const before = state;
    showPath({ ...NOTHING, phase });
    // A single point isn't worth an undo; two or more are, unless the store holds them in the same
    // form, open or closed.
    const isLost = before.points.length >= 2 && !isSaved(before);
    if (isLost) toastAction('Measurement cleared', 'Undo', () => takeBack(before));
    return isLost;
  }

  /** Whether it can be opened again as it is. A saved path may have been closed since. */
  const isSaved = ({ savedAs, closed }: MeasureState) =>
    store.read().some((saved) => saved.id === savedAs && Boolean(saved.closed) === closed);

  function start(): void {
    if (state.phase === 'measuring') return;
    // When something was lost, the notice with the undo is already up, and this hint stays away.
    if (!letGo('measuring')) toast('Measure: click the map to add points');
  }

  /** Shows a saved measurement, with what can be done with it. */
  async function open(id: string): Promise<void> {
    const hasGoneOn = watchUser();
    const saved = await store.find((all) => all.find((measurement) => measurement.id === id));
    if (!saved) {
      toast('This measurement is no longer here');
      return;
    }
    if (hasGoneOn() && !(await isStillWanted())) return;
    // Empties the state first, so that the spread below brings in nothing of the previous path,
    // and unsaved work gets its undo.
    letGo('finished');
    const { points, closed = false, notes: label } = saved;
    show({ ...state, points, closed, label, savedAs: id });
    window.AtlasCore?.onReady(() => {
      if (saved.points.length > 0)
        window._atlasMap?.fitBounds(saved.points, { ...clearOfPanels(48), maxZoom: 12, animate: false });
    });
  }

  function stop(): void {
    // A finished measurement outlives the closing of its panel; only one in progress is ended.
    if (state.phase === 'measuring') letGo('idle');
  }

  function clear(): void {
    if (!letGo('idle')) toast('Measurement cleared');
  }

  function takeBack(before: MeasureState): void {
    // Whatever was measured since gets an undo of its own before the earlier state returns.
    letGo(before.phase);
    show(before);
    // The heights were still on their way, or couldn't be had.
    if (before.note) void requestElevation();
  }

  function addPoint(point: Point): void {
    const last = state.points.at(-1);
    // The limit is two metres, so the second click of a double click adds no point.
    if (last && haversine(last, point) < SAME_SPOT) return;
    // With another point it is no longer the saved path, and saving it makes a new record.
    showPath({ ...state, points: [...state.points, point], savedAs: undefined });
    // Far more than the list's height; the browser stops at the end, where the newest leg is.
    panel.element.querySelector('.amp-legs')?.scrollTo(0, 1e6);
  }

  function finish(): void {
    if (state.points.length < 2) {
      toast('Add at least two points to finish');
      return;
    }
    // Set without `show`, because `requestElevation` calls that before it first waits, and so
    // draws the finished phase.
    state = { ...state, phase: 'finished' };
    void requestElevation();
    toast('Measurement finished');
  }

  async function requestElevation(): Promise<void> {
    request?.abort();
    const own = new AbortController();
    request = own;
    show({ ...state, profile: undefined, note: 'Sampling elevation…' });
    const profile = await fetchProfile(outlineOf(state), own);
    // Another request or a changed path has taken over in the meantime. After a mere timeout
    // `request` is still `own`, and the note says that there are no heights.
    if (request !== own) return;
    state = { ...state, profile, note: profile ? '' : 'Elevation unavailable' };
    drawPanel();
  }

  async function save(): Promise<void> {
    // Taken before the question, so that what is saved is the path as it was when saving began.
    // The clone shares no array with the state.
    const [{ savedAs, closed, label: before }, points, tool] = [
      state,
      structuredClone(state.points),
      loadedSet(),
    ];
    const label = await prompt({
      message: 'Optional label for this measurement:',
      value: savedAs && before,
      holdsText: 'name',
    });
    // Null breaks off the saving. An empty label is kept, and `send` then falls back on the title.
    if (label === null) return;
    const known = store.read().find((measurement) => measurement.id === savedAs);
    const ts = changeTime(known?.ts);
    const id = known?.id ?? `m_${ts.toString(36)}_${randomTail(6)}`;
    const others = store.read().filter((measurement) => measurement !== known);
    const area = closed && { closed };
    // Later entries win: a known record keeps its own `tool` but gets the new points, time and
    // label. For an open path `area` is false, which spreads to nothing.
    const isKept = store.write([...others, { tool, ...known, id, ts, points, ...area, notes: label.trim() }]);
    if (isKept) {
      show({ ...state, label: label.trim(), savedAs: id });
      toast('Measurement saved');
    }
  }

  function onEscape(): void {
    // What was opened last closes first.
    if (document.querySelector('.leaflet-popup')) window._atlasMap?.closePopup();
    else if (state.phase !== 'idle' && !isFocusIn(FIELDS)) clear();
  }

  // While a panel is open, Escape goes to the topmost one and doesn't come here.
  document.addEventListener('keydown', (event) => {
    if (event.defaultPrevented) return;
    if (event.key === 'Escape') onEscape();
    const canFinish = state.phase === 'measuring' && state.points.length >= 2;
    // On a link, a button or a field, Enter has its own task and must not end the path.
    if (event.key !== 'Enter' || !canFinish || isFocusIn(`${FIELDS}, a, button, summary, [role="button"]`))
      return;
    event.preventDefault();
    finish();
  });

  return { toggle: () => (state.phase === 'measuring' ? stop() : start()), start, stop, clear, finish, open };
}

/** Takes over the map's clicks. Returns what gives them back. */
function listenTo(map: LeafletMap, onPoint: (point: Point) => void, onDoubleClick: () => void): () => void {
  const stopPicking = pickPoints(map, onPoint);
  // Otherwise the double click that finishes a path would zoom the map too.
  map.on('dblclick', onDoubleClick).doubleClickZoom.disable();
  return () => {
    stopPicking();
    map.off('dblclick', onDoubleClick).doubleClickZoom.enable();
  };
}
