import type { RailSide } from '../../lib/ui/rails';
import { isSide, OTHER_SIDE, SIDES, type Side } from '../core/layout';
import { postToFrame } from './frames';
import { getActiveSide, paneState, setActiveSide, updatePane } from './panes';

// In a pane, a page's side rails are drawers, and at most one of the four is open. The shell marks what it has
// asked for at once; what the pane then reports holds.

export function toggleDrawer(side: Side, rail: RailSide): void {
  setActiveSide(side);
  const { caps, openRail } = paneState(side);
  if (!caps[rail]) return;
  const isOpening = openRail !== rail;
  // The other rail closes first, for a page closes it by itself as it opens this one, and would then be told to open it
  // again.
  if (isOpening && openRail) postToFrame(side, { type: 'qv:split-rail-toggle', side: openRail });
  postToFrame(side, { type: 'qv:split-rail-toggle', side: rail });
  noteRailState(side, rail, isOpening);
}

export function noteRailState(side: Side, rail: RailSide, isOpen: boolean): void {
  if (isOpen) {
    closeRails(OTHER_SIDE[side]);
    updatePane(side, { openRail: rail });
  } else if (paneState(side).openRail === rail) {
    updatePane(side, { openRail: undefined });
  }
}

/** Opens a drawer in the active pane, unless another is named. False where its page has no such rail. */
export function openDrawer(named: unknown, rail: RailSide): boolean {
  const side = isSide(named) ? named : getActiveSide();
  const { caps, openRail } = paneState(side);
  if (caps[rail] !== true) return false;
  if (openRail !== rail) toggleDrawer(side, rail);
  return true;
}

export function closeDrawers(): void {
  SIDES.forEach(closeRails);
}

function closeRails(side: Side): void {
  postToFrame(side, { type: 'qv:split-rails-close' });
  updatePane(side, { openRail: undefined });
}
