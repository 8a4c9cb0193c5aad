import { elementById } from '../../lib/page';
import type { RailSide } from '../../lib/ui/rails';
import { withEmbedParam } from '../layout/addresses';
import { SIDE_NAME, SIDES, type Side } from '../layout/layout';
import { toolNameForUrl } from '../layout/tools';
import { frameOf, loadFrame } from './frames';

/** What the shell knows of a pane. */
export interface PaneState {
  /** What the shell last gave it; empty before the first. */
  address: string;
  /** The side rails that its page has announced. */
  caps: Record<RailSide, boolean>;
  openRail: RailSide | undefined;
}

const unannounced = (address: string): PaneState => ({
  address,
  caps: { left: false, right: false },
  openRail: undefined,
});

const states: Record<Side, PaneState> = { L: unannounced(''), R: unannounced('') };
const listeners: ((side: Side) => void)[] = [];
let activeSide: Side = 'L';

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

/** A pane that has been given this address before stays as it is, wherever the user has gone in it. */
export function showPage(side: Side, address: string): void {
  if (address !== states[side].address) loadPage(side, address);
}

export function loadPage(side: Side, address: string): void {
  loadFrame(side, withEmbedParam(address));
  frameOf(side).title = `${toolNameForUrl(address)} — ${SIDE_NAME[side]} panel`;
  updatePane(side, unannounced(address));
}

/** The pane in which Quick Jump and the guide open what they find. */
export function getActiveSide(): Side {
  return activeSide;
}

export function setActiveSide(side: Side): void {
  activeSide = side;
  elementById('split-root').dataset.activeSide = side;
  for (const one of SIDES) paneOf(one).classList.toggle('is-active', one === side);
}
