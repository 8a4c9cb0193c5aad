import { isBlocked } from '../../lib/links/sections';
import { loadScript, loadStyle, whenListedHaveRun } from '../../lib/page/load-script';
import { isSplitPane } from '../../lib/page/page';
import { addToDock } from '../../lib/ui/dock';
import { focusWhole } from '../../lib/ui/keep-focus';
import { namedContent } from '../../lib/ui/scroll-keys';
import { type Bar, createBar } from './bar';
import { createCatalog } from './catalog';
import { followNeighbours } from './neighbours';
import { startPaneBridge } from './pane-bridge';

const GUIDE_STYLE_ID = 'qv-guide-fab-css';
const WITHOUT_GUIDE = ['/gatherwell/', '/kelderwick/', '/admin/'];

export const catalog = createCatalog(Boolean(window.QV_DESKTOP), (href) => !isBlocked(href));
const bars = new Map<HTMLElement, Bar | undefined>();
const headers = () => document.querySelectorAll<HTMLElement>('header.hub-topbar');

export function mount(): void {
  if (isSplitPane()) {
    for (const header of headers()) header.classList.add('qv-embed-topbar');
    document.documentElement.classList.add('qv-embed-split');
    document.body.classList.add('embed-split');
    startPaneBridge();
  } else {
    build();
    document.querySelector('.hub-skip')?.addEventListener('click', skipToContent);
    loadGuide();
  }
  followNeighbours(() => {
    for (const bar of bars.values()) bar?.draw();
  });
}

/** Draws the top bars. A header keeps its bar, so that nothing is there twice and no timer is left behind. */
export function build(): void {
  for (const header of headers()) {
    if (!bars.has(header)) bars.set(header, createBar(header, catalog));
    bars.get(header)?.reset();
  }
}

function skipToContent(): void {
  const place = namedContent() ?? document.querySelector('main');
  if (place) focusWhole(place, {});
}

async function loadGuide(): Promise<void> {
  if (WITHOUT_GUIDE.some((path) => location.pathname.startsWith(path))) return;
  if (document.getElementById(GUIDE_STYLE_ID)) return;
  loadStyle('/shared/qv-guide-fab.css', { id: GUIDE_STYLE_ID });
  // Its place is there from the start, or the page would move when it comes.
  const place = Object.assign(document.createElement('div'), { className: 'qv-guide-fab' });
  addToDock('guide', place);
  // Nobody waits for it: the page has its own scripts and data to load first.
  await whenListedHaveRun();
  await new Promise((atRest) => requestIdleCallback(atRest));
  const hasMemory = await loadScript('/shared/qv-guide-memory.js');
  if (!hasMemory || !(await loadScript('/shared/qv-guide-fab.js'))) place.remove();
}
