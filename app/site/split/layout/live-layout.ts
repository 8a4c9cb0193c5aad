import { debounced } from '../../lib/basics/timing';
import { clamp } from '../../lib/basics/values';
import { elementById, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { recordIn } from '../../lib/store/storage';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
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
} from '../core/layout';
import { historyStateIn, shownAddress } from '../panes/frames';
import {
  arePanesExchanged,
  exchangePanes,
  loadPage,
  paneOf,
  paneState,
  setActiveSide,
  showPage,
  updatePane,
} from '../panes/panes';
import { labelButton, toast } from '../shell';
import { barePath, normalizePaneUrl } from './addresses';
import { toolNameForUrl } from './tools';

/** A key that is held may turn many pages. */
const FOLLOWS_MS = 200;

let live = parseHash(location.hash);
let heldBefore = recordIn(history.state);
const listeners: (() => void)[] = [];

/** The layout as it stands. Ask again each time, since each change makes a new one. */
export function layout(): Readonly<SplitLayout> {
  return live;
}

/** Calls back whenever a layout has been applied. */
export function followLayout(listener: () => void): void {
  listeners.push(listener);
}

/**
 * Brings the page into line with the changes, and writes its fragment. Only a pane with a new address loads. False where
 * the user, asked by the browser, stays with what isn't saved in a pane: the layout has what the panes show.
 */
export function applyState(changes: Partial<SplitLayout> = {}, isPartOfStep = false): boolean {
  live = { ...live, ...changes };
  let isShown = true;
  for (const side of SIDES) {
    const wanted = normalizePaneUrl(live[side], location.origin) ?? DEFAULT_LAYOUT[side];
    showPage(side, wanted, isPartOfStep);
    const { address } = paneState(side);
    isShown &&= address === wanted;
    live = { ...live, [side]: address };
  }
  showArrangement();
  writeHash();
  return isShown;
}

/** Shows another layout, as one step of the history: Back brings this one back as a whole. */
export function openLayout(wanted: SplitLayout): boolean {
  writePlaces();
  if (hashString(wanted) !== hashString(live)) history.pushState(history.state, '');
  return applyState(wanted, true);
}

/**
 * Puts each pane on the side where it stood before this page was loaded anew. The browser gives the frames their history
 * back by their order in the page, so that otherwise Back would open one pane's tool in the other.
 */
export function restoreSides(): void {
  if (heldBefore.areExchanged) exchangePanes();
}

/** Puts the panes' pages in each other's place. */
export function swapPages(): void {
  exchangePanes();
  live = { ...live, L: live.R, R: live.L };
  showRatio();
  writePlaces();
}

/** Moves the divider. The address's fragment stays as it is, for a drag calls this at every move. */
export function setRatio(percent: number): void {
  live = { ...live, r: clamp(percent, MIN_RATIO, MAX_RATIO) };
  showRatio();
}

export function writeHash(): void {
  const hash = `#${hashString(live)}`;
  // Browsers stop listening to a page that rewrites its address too often, as under a key that is held.
  if (hash !== location.hash) history.replaceState(history.state, '', hash);
  for (const listener of listeners) listener();
}

/** Keeps where the user is in each pane: its address, and what the page itself keeps in its history entry. */
function writePlaces(): void {
  const heldIn = (side: Side) => historyStateIn(side) ?? heldBefore[side];
  history.replaceState({ L: heldIn('L'), R: heldIn('R'), areExchanged: arePanesExchanged() }, '');
  writeHash();
}

const writePlacesSoon = debounced(FOLLOWS_MS, writePlaces);

/** What the pane's history entry held before this page was loaded anew. The first page in the pane gets it back. */
export function takeHeld(side: Side): unknown {
  const { [side]: held, ...others } = heldBefore;
  heldBefore = others;
  return held;
}

/** Takes the layout from the fragment, which the user has edited, or which came with a link to this page or by Back. */
export function followAddress(): void {
  const [before, wanted, held] = [live, parseHash(location.hash), recordIn(history.state)];
  if ('areExchanged' in held) {
    returnTo(wanted, held);
    return;
  }
  for (const side of SIDES) if (showsTool(side, wanted[side])) wanted[side] = before[side];
  live = wanted;
  if (SIDES.some((side) => live[side] !== before[side])) applyState({}, true);
  else showArrangement();
  // The entry is new, and holds nothing yet.
  writePlacesSoon();
}

/** Arranges the panes as they were. The browser brings their pages back, but not another place in the same one. */
function returnTo(wanted: SplitLayout, held: Record<string, unknown>): void {
  if (held.areExchanged !== arePanesExchanged()) {
    exchangePanes();
    live = { ...live, L: live.R, R: live.L };
  }
  live = { ...wanted, L: live.L, R: live.R };
  for (const side of SIDES) {
    if (wanted[side] === live[side] || pageOf(wanted[side]) !== pageOf(live[side])) continue;
    heldBefore = { ...heldBefore, [side]: held[side] };
    if (loadPage(side, wanted[side], true)) live = { ...live, [side]: wanted[side] };
    // No other page may take it for its own.
    else takeHeld(side);
  }
  showArrangement();
}

const pageOf = (address: string) => address.split('#')[0];

/** Whether an address asks for no more than the tool that the pane shows already, at whatever place in it. */
const showsTool = (side: Side, address: string) =>
  !/[?#]/.test(address) && barePath(address) === barePath(live[side]);

/**
 * Opens an address in a pane. False for one that leads elsewhere, with a word to the user, and where the user stays with
 * what isn't saved in the pane.
 */
export function openInPane(side: Side, text: string): boolean {
  const address = normalizePaneUrl(text, location.origin);
  if (!address) {
    toast('Only Quorvel pages can be opened in split view.');
    return false;
  }
  if (!showsTool(side, address) && !applyState({ [side]: address })) return false;
  setActiveSide(side);
  return true;
}

/** Takes the place to which the user has gone in a pane into the layout: another page, chapter, search or entry. */
export function followPane(side: Side): void {
  const address = shownAddress(side);
  if (!address) return;
  if (address !== live[side]) {
    updatePane(side, { address });
    live = { ...live, [side]: address };
  }
  writePlacesSoon();
}

/** Loads the pane's page afresh, at the place where the user is. False where they stay with what isn't saved there. */
export function reloadPane(side: Side): boolean {
  return loadPage(side, live[side]);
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
