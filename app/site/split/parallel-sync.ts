import { html, render } from '../lib/page/page';
import { phrase } from '../lib/page/translate';
import { isRecord, readText, writeText } from '../lib/store/storage';
import { loadXrefs } from '../topics/core/files';
import { type Parallel, parallelsOf } from './strip/parallels';

/**
 * The strip under the bar: passages that belong with the verse last opened in a pane, to be read beside it. It goes when a
 * reader turns to another chapter.
 */
export interface ParallelSync {
  init(parts?: StripParts): void;
}

interface StripParts {
  frameL?: HTMLIFrameElement;
  frameR?: HTMLIFrameElement;
  strip?: HTMLElement | null;
}

declare global {
  interface Window {
    ParallelSync?: ParallelSync;
  }
}

const COLLAPSE_KEY = 'qv_pp_strip_v1';

/** The table of parallel passages. One that didn't come is asked for again with the next verse. */
const loadTable = () => loadXrefs().catch(() => ({}));

function init({ frameL, frameR, strip = document.getElementById('parallel-strip') }: StripParts = {}): void {
  if (!strip) return;
  const show = createStrip(strip);
  const frames = [frameL, frameR];
  /** That of the verse whose parallels are shown: "JHN.3". */
  let chapter = '';

  window.addEventListener('message', async ({ data, origin, source }: MessageEvent<unknown>) => {
    const pane = frames.find((frame) => source && frame?.contentWindow === source)?.contentWindow;
    if (origin !== location.origin || !pane || !isRecord(data)) return;
    // A chapter that somebody turns to names no verse, and so has no parallels.
    if (data.type !== 'qv:verse-open' && data.type !== 'qv:chapter-open') return;
    const verse = String(data.canonical || data.ref || '');
    // The chapter of a verse that has just been opened is no news.
    if (data.type === 'qv:chapter-open' && `${data.book}.${data.chapter}` === chapter) return;
    chapter = verse.split('.', 2).join('.');
    const parallels = parallelsOf(verse, await loadTable());
    const open = ({ ref, canonical }: Parallel) => window.QvSplit?.openVerseBeside(pane, { ref, canonical });
    // The strip moves both panes, and the other one has the verse to show first.
    requestAnimationFrame(() => setTimeout(show, 0, parallels, open));
  });
  // The table is large, and the panes share this page's thread: they come first.
  window.addEventListener('load', () => requestIdleCallback(loadTable));
}

/** Makes the strip work, and gives the function that fills it with a verse's parallels. */
function createStrip(strip: HTMLElement) {
  const body = strip.querySelector<HTMLElement>('.pp-body');
  const control = strip.querySelector<HTMLElement>('.pp-collapse-btn');
  let isCollapsed = readText(COLLAPSE_KEY) === 'collapsed';

  function showState(): void {
    strip.classList.toggle('pp-active', !strip.hidden && !isCollapsed);
    strip.classList.toggle('pp-collapsed', !strip.hidden && isCollapsed);
    control?.setAttribute(
      'aria-label',
      phrase(isCollapsed ? 'Expand parallel passages' : 'Collapse parallel passages'),
    );
  }

  strip.addEventListener('click', ({ target }) => {
    if (!isCollapsed && !control?.contains(target as Node)) return;
    isCollapsed = !isCollapsed;
    writeText(COLLAPSE_KEY, isCollapsed ? 'collapsed' : 'open');
    showState();
  });
  showState();

  return (parallels: Parallel[], open: (parallel: Parallel) => void) => {
    const pill = (parallel: Parallel) =>
      html`<button type="button" class="pp-pill hub-chip" title=${parallel.passage}
        @click=${() => open(parallel)}>${parallel.ref}</button>`;
    if (body) render(html`<span class="hub-hint">Parallel:</span>${parallels.map(pill)}`, body);
    strip.hidden = parallels.length === 0;
    showState();
  };
}

window.ParallelSync ??= { init };
