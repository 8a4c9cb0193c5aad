import { elementById } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import type { RailSide } from '../../lib/ui/rails';
import { OTHER_SIDE, SIDE_NAME, SIDES, type Side } from '../core/layout';
import { withEmbedParam } from '../layout/addresses';
import { frameOf, loadFrame } from './frames';

/** What the shell knows of a pane. */
export interface PaneState {
  /** Where it is: at the address that the shell gave it, until the user has gone on from there. Empty before the first. */
  address: string;
  /** The side rails that its page has announced. */
  caps: Record<RailSide, boolean>;
  openRail: RailSide | undefined;
}

export const NO_RAILS = { caps: { left: false, right: false }, openRail: undefined };

const unannounced = (address: string): PaneState => ({ address, ...NO_RAILS });

const states: Record<Side, PaneState> = { L: unannounced(''), R: unannounced('') };
const listeners: ((side: Side) => void)[] = [];
let activeSide: Side = 'L';
let areExchanged = false;

export function paneOf(side: Side): HTMLElement {
  return frameOf(side).parentElement as HTMLElement;
}

export function paneState(side: Side): Readonly<PaneState> {
  return states[side];
}

export function updatePane(side: Side, changes: Partial<PaneState>): void {
  states[side] = { ...states[side], ...changes };
  for (const listener of listeners) listener(side);
}

export function followPanes(listener: (side: Side) => void): void {
  listeners.push(listener);
}

/** Loads an address into a pane, unless it is there already. */
export function showPage(side: Side, address: string, isPartOfStep = false): void {
  if (address !== states[side].address) loadPage(side, address, isPartOfStep);
}

/** False where the user stays with what isn't saved in the pane. Nothing changes then. */
export function loadPage(side: Side, address: string, isPartOfStep = false): boolean {
  const isLeft = loadFrame(side, withEmbedParam(address), isPartOfStep);
  if (isLeft) updatePane(side, unannounced(address));
  return isLeft;
}

/**
 * The panes change sides as they are, and the active one stays so. A frame that is moved within the page would load anew,
 * so only the styles move them.
 */
export function exchangePanes(): void {
  areExchanged = !areExchanged;
  const [frames, { L, R }] = [SIDES.map(frameOf), states];
  for (const frame of frames) {
    const pane = frame.parentElement as HTMLElement;
    const side = OTHER_SIDE[pane.dataset.side as Side];
    pane.dataset.side = side;
    pane.ariaLabel = phrase(`${SIDE_NAME[side]} pane`);
    frame.id = `frame-${side}`;
  }
  updatePane('L', R);
  updatePane('R', L);
  setActiveSide(OTHER_SIDE[activeSide]);
}

/** Whether the frame that comes first in the page stands on the right. */
export const arePanesExchanged = () => areExchanged;

/** The pane in which Quick Jump and the guide open what they find. */
export function getActiveSide(): Side {
  return activeSide;
}

export function setActiveSide(side: Side): void {
  activeSide = side;
  elementById('split-root').dataset.activeSide = side;
  for (const one of SIDES) paneOf(one).classList.toggle('is-active', one === side);
}
