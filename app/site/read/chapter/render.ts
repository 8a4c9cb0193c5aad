import { keyed } from 'lit-html/directives/keyed.js';
import { debounced } from '../../lib/basics/timing';
import { whenListedHaveRun } from '../../lib/page/load-script';
import { prefersStillness, render } from '../../lib/page/page';
import { toast } from '../../lib/ui/overlays/notice';
import { positionName } from '../core/address';
import { isUnasked } from '../core/last-place';
import { element } from '../elements';
import { type DrawingOptions, reader, type ScrollRestore } from '../page-names';
import { buildReadHtml } from './chapter-view';
import { letGo } from './hold-place';
import { loadedRows } from './loaded-books';
import { scrollToPercent } from './reading-area';
import { takeFocusAlong } from './text-focus';
import { applyAllHighlights } from './verse-marks';

const SLIDE_OUT_MS = 130;
const STAYS_MS = 3000;

let drawings = 0;
let pendingRestore: ScrollRestore | undefined;
let lastStreak = 0;

/** Sets a place to which the next chapter drawn scrolls, if it is the right one. */
export function setPendingRestore(restore: ScrollRestore | undefined): void {
  pendingRestore = restore;
}

/** Begins to draw in the reading pane. The answer tells whether it is still the latest drawing; an older one gives up. */
export function startDrawing(): () => boolean {
  const number = ++drawings;
  element('readPane').style.cssText = '';
  element('chapnav').classList.toggle('hidden', reader.state.view === 'article');
  return () => number === drawings;
}

/** Draws the current chapter. Nothing happens before its book has been loaded: that load will draw it. */
export function renderRead(direction?: number | null, options: DrawingOptions = {}): void {
  if (!loadedRows(reader.state.bid)) return;
  const isLatest = startDrawing();
  const pane = element('readPane');
  element('readProgress').style.width = '0';

  if (!direction || prefersStillness()) {
    draw(isLatest, options);
    return;
  }
  pane.style.cssText = `opacity: 0; transform: translateX(${direction > 0 ? -18 : 18}px)`;
  setTimeout(() => {
    if (!isLatest()) return;
    draw(isLatest, options);
    pane.style.cssText = 'transition: opacity 0.22s ease, transform 0.22s ease';
  }, SLIDE_OUT_MS);
}

function draw(isLatest: () => boolean, { keepSelection }: DrawingOptions): void {
  const focused = document.activeElement;
  if (!keepSelection) letGo();
  render(keyed(isLatest, buildReadHtml()), element('readPane'));
  if (!isUnasked()) noteReading();
  const { bid, c, v } = reader.state;
  const restore = pendingRestore?.bid === bid && pendingRestore.c === c ? pendingRestore : undefined;
  pendingRestore = undefined;
  // Whoever comes to a verse wants to read it, and a drawer would cover it.
  if (v) reader.selectVerse(v, !keepSelection && !restore, true);
  else reader.renderStudy();
  applyAllHighlights();
  if (!keepSelection) takeFocusAlong(focused);
  if (restore) scrollTo(restore, isLatest);
}

/** Scrolls to a place three times, for the page may still be settling, as when fonts arrive. */
function scrollTo({ scrollPct }: ScrollRestore, isLatest: () => boolean): void {
  const apply = () => isLatest() && scrollToPercent(scrollPct);
  requestAnimationFrame(apply);
  setTimeout(apply, 60);
  setTimeout(apply, 300);
}

/** Of the chapters that somebody leafs through, only the one where they stay was opened. */
const noteRecent = debounced(STAYS_MS, () => {
  window.ZanLibrary?.recordRecent(positionName(reader.state), 'read');
});

/** Notes that the chapter on screen is read. The first one doesn't wait for the deferred scripts. */
export function noteReading(): void {
  if (window.QvReadingProgress) void trackReading();
  else void whenListedHaveRun().then(trackReading);
}

async function trackReading(): Promise<void> {
  noteRecent();
  const progress = window.QvReadingProgress;
  if (!progress) return;
  progress.trackChapter(reader.state.bid, reader.state.c);
  await progress.whole();
  const { current } = progress.getStreak();
  if (current > lastStreak && current > 1) toast(`${current} day streak! 🔥`);
  lastStreak = current;
}
