import { debounced } from '../../lib/basics/timing';
import { toggled } from '../../lib/basics/values';
import { render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import {
  fetchComparison,
  MAX_COMPARED,
  readCompareVersions,
  saveCompareVersions,
  serviceBook,
} from '../../read/core/compare';
import { OTHER_SIDE, SIDES, type Side } from '../core/layout';
import { urlPathOf } from '../layout/addresses';
import { followLayout, layout } from '../layout/live-layout';
import { readerRefIn, showsReader } from '../panes/frames';
import { paneOf } from '../panes/panes';
import { toast } from '../shell';
import { type Comparison, compareView } from './compare-view';

/** Lies over one pane, and shows the passage of the reader in the other in further translations. */
interface Overlay extends Comparison {
  element: HTMLElement;
  /** The passage last asked for, as the service names it. */
  ref: string | undefined;
  /** Counts the requests: only the latest one's answer is shown. */
  token: number;
}

const FADE_MS = 180;
/** How long the reader must rest before its passage is fetched: a burst of moves leads to one request. */
const REFRESH_MS = 250;

/** The open comparisons, by the pane that they cover. With it they change sides. */
const overlays = new Map<HTMLElement, Overlay>();
const refreshSoon = debounced(REFRESH_MS, () => {
  for (const pane of overlays.keys()) void loadCompare(pane, false);
});

/** Where the reader is opened in the other pane, a comparison would cover the one that it follows. */
followLayout(() => {
  const isReader = (pane: HTMLElement) => urlPathOf(layout()[sideOfPane(pane)]) === 'read';
  for (const pane of [...overlays.keys()]) {
    const other = paneBeside(pane);
    if (isReader(other) || !isReader(pane)) continue;
    closeCompare(pane);
    openCompare(other);
  }
});

const sideOfPane = (pane: HTMLElement) => pane.dataset.side as Side;
const paneBeside = (pane: HTMLElement) => paneOf(OTHER_SIDE[sideOfPane(pane)]);

export function toggleCompare(): void {
  const source = SIDES.find(showsReader);
  const pane = source && paneOf(OTHER_SIDE[source]);
  if (!pane) {
    toast('Open the Study Bible in a pane to compare translations.');
  } else if (overlays.has(pane)) {
    closeCompare(pane);
    toast('Comparison closed');
  } else {
    openCompare(pane);
    toast('Comparing translations');
  }
}

export function scheduleCompareRefresh(): void {
  if (overlays.size > 0) refreshSoon();
}

function openCompare(pane: HTMLElement): void {
  const element = document.createElement('section');
  element.className = 'split-compare visible';
  element.ariaLabel = phrase('Translation comparison');
  const versions = readCompareVersions();
  overlays.set(pane, { element, versions, label: '—', texts: 'loading', ref: undefined, token: 0 });
  setCovered(pane, true);
  pane.append(element);
  void loadCompare(pane, true);
}

function closeCompare(pane: HTMLElement): void {
  const element = overlays.get(pane)?.element;
  if (!element) return;
  overlays.delete(pane);
  setCovered(pane, false);
  if (element.contains(document.activeElement)) pane.querySelector<HTMLElement>('.split-tool')?.focus();
  element.inert = true;
  element.classList.remove('visible');
  setTimeout(() => element.remove(), FADE_MS);
}

/** The Tab key passes over a pane that is covered, since the eye can't follow there. */
function setCovered(pane: HTMLElement, isCovered: boolean): void {
  for (const part of pane.querySelectorAll<HTMLElement>('.split-pane-head, iframe')) part.inert = isCovered;
}

function toggleVersion(pane: HTMLElement, id: string): void {
  const overlay = overlays.get(pane);
  if (!overlay) return;
  const versions = toggled(overlay.versions, id);
  if (versions.length > MAX_COMPARED) {
    toast('Up to 3 translations');
  } else if (versions.length > 0) {
    overlay.versions = versions;
    saveCompareVersions(versions);
    void loadCompare(pane, true);
  }
}

async function loadCompare(pane: HTMLElement, force: boolean): Promise<void> {
  const overlay = overlays.get(pane);
  if (!overlay) return;
  const show = (changes: Partial<Overlay>) => {
    Object.assign(overlay, changes);
    const view = compareView(overlay, {
      toggleVersion: (id) => toggleVersion(pane, id),
      refresh: () => loadCompare(pane, true),
      close: () => closeCompare(pane),
    });
    render(view, overlay.element);
  };

  const place = readerRefIn(OTHER_SIDE[sideOfPane(pane)]);
  if (!place)
    return show({ label: 'No passage', texts: 'no passage', ref: undefined, token: overlay.token + 1 });
  const numbers = place.verse ? `${place.chapter}:${place.verse}` : place.chapter;
  const ref = `${serviceBook(place.book)} ${numbers}`;
  // An answer for this passage is there already, if only a refusal. After a failure, the next move asks again.
  const isAnswered = Array.isArray(overlay.texts) || overlay.texts === 'not served';
  if (!force && ref === overlay.ref && isAnswered) return;

  const token = overlay.token + 1;
  show({ label: `${place.book} ${numbers}`, texts: 'loading', ref, token });
  const answer = await fetchComparison(ref, overlay.versions).catch(() => 'failed' as const);
  const texts = answer ?? 'not served';
  if (overlays.get(pane) === overlay && overlay.token === token) show({ texts });
}
