import { debounced } from '../../lib/basics/timing';
import { clamp } from '../../lib/basics/values';
import { elementById, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { shownAddress } from '../panes/frames';
import { loadPage, paneOf, setActiveSide, showPage, updatePane } from '../panes/panes';
import { labelButton, toast } from '../shell';
import { barePath, normalizePaneUrl } from './addresses';
import {
  DEFAULT_LAYOUT,
  hashString,
  MAX_RATIO,
  MIN_RATIO,
  parseHash,
  SIDE_WORD,
  SIDES,
  type Side,
  type SplitLayout,
} from './layout';
import { toolNameForUrl } from './tools';

/** A key that is held may turn many pages. */
const FOLLOWS_MS = 200;

let live = parseHash(location.hash);
const listeners: (() => void)[] = [];

/** The layout as it stands. Ask again each time, since each change makes a new one. */
export function layout(): Readonly<SplitLayout> {
  return live;
}

/** Calls back whenever a layout has been applied. */
export function followLayout(listener: () => void): void {
  listeners.push(listener);
}

/** Brings the page into line with the changes, and writes its fragment. Only a pane with a new address loads. */
export function applyState(changes: Partial<SplitLayout> = {}): void {
  live = { ...live, ...changes };
  for (const side of SIDES) {
    live[side] = normalizePaneUrl(live[side], location.origin) ?? DEFAULT_LAYOUT[side];
    showPage(side, live[side]);
  }
  showArrangement();
  writeHash();
}

/** Moves the divider. The address's fragment stays as it is, for a drag calls this at every move. */
export function setRatio(percent: number): void {
  live = { ...live, r: clamp(percent, MIN_RATIO, MAX_RATIO) };
  showRatio();
}

export function writeHash(): void {
  const hash = `#${hashString(live)}`;
  // Browsers stop listening to a page that rewrites its address too often, as under a key that is held.
  if (hash !== location.hash) history.replaceState(null, '', hash);
  for (const listener of listeners) listener();
}

const writeHashSoon = debounced(FOLLOWS_MS, writeHash);

/** Takes the layout from the fragment, which the user has edited, or which came with a link to this page. */
export function handleHashChange(): void {
  const [before, wanted] = [live, parseHash(location.hash)];
  for (const side of SIDES) if (showsTool(side, wanted[side])) wanted[side] = before[side];
  live = wanted;
  if (SIDES.some((side) => live[side] !== before[side])) applyState();
  else showArrangement();
}

/** Whether an address asks for no more than the tool that the pane shows already, at whatever place in it. */
const showsTool = (side: Side, address: string) =>
  !/[?#]/.test(address) && barePath(address) === barePath(live[side]);

/** Opens an address in a pane. False, with a word to the user, for one that leads elsewhere. */
export function openInPane(side: Side, text: string): boolean {
  const address = normalizePaneUrl(text, location.origin);
  if (!address) {
    toast('Only Quorvel pages can be opened in split view.');
    return false;
  }
  if (!showsTool(side, address)) applyState({ [side]: address });
  setActiveSide(side);
  return true;
}

/** Takes the place to which the user has gone in a pane into the layout: another page, chapter, search or entry. */
export function followPane(side: Side): void {
  const address = shownAddress(side);
  if (!address || address === live[side]) return;
  updatePane(side, { address });
  live = { ...live, [side]: address };
  writeHashSoon();
}

/** Loads the pane's page afresh, at the place where the user is. */
export function reloadPane(side: Side): void {
  loadPage(side, live[side]);
}

export function announceOpened(side: Side): void {
  toast(phrase`Opened ${phrase(toolNameForUrl(live[side]))} in the ${phrase(SIDE_WORD[side])} pane`);
}

function showArrangement(): void {
  const { link, orient } = live;
  const root = elementById('split-root');
  const button = elementById('split-orient');
  const isStacked = orient === 'col';
  (elementById('split-link-toggle') as HTMLInputElement).checked = link;
  if (orient) root.dataset.orient = orient;
  else delete root.dataset.orient;
  button.classList.toggle('active', isStacked);
  labelButton(button, phrase(isStacked ? 'Switch to side-by-side layout' : 'Switch to stacked layout'));
  render(icon(isStacked ? icons.columns : icons.rows), button);
  showRatio();
}

function showRatio(): void {
  paneOf('L').style.flex = `${live.r} 1 0`;
  paneOf('R').style.flex = `${100 - live.r} 1 0`;
  elementById('split-divider').ariaValueNow = String(live.r);
}
