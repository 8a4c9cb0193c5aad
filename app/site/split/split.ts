import { elementById } from '../lib/page/page';
import { tellOfFullStorage } from '../lib/ui/overlays/storage-full';
import type { RailSide } from '../lib/ui/rails';
import { watchEveryField } from '../lib/writing/every-field';
import { wireBar } from './controls/bar';
import { wireDivider } from './controls/divider';
import { wireCatalogRefresh } from './controls/picker';
import { wireShortcuts } from './controls/shortcuts';
import type { Side } from './core/layout';
import type { VerseNames } from './core/verse-names';
import {
  announceOpened,
  applyState,
  followAddress,
  openInPane,
  restoreSides,
  takeHeld,
} from './layout/live-layout';
import { getContext, type SplitContext } from './panes/context';
import { closeDrawers, openDrawer } from './panes/drawers';
import { frameOf, postToFrame, sideOf } from './panes/frames';
import { wirePanes } from './panes/headers';
import {
  leadsReader,
  openTrayBeside,
  openVerseBeside,
  openWordBeside,
  paneToFollow,
  receive,
  tellOpened,
  tellShown,
} from './panes/hub';
import { getActiveSide } from './panes/panes';
import { meetSession, wireCostudy } from './session-controls/panel';
import { toast } from './shell';
import { wireWorkspaces } from './workspaces/workspaces';

/** Two tools side by side, for those who act on the user's behalf. The active pane is the one last used. */
export interface QvSplit {
  getActiveSide(): Side;
  getContext(): SplitContext;
  /** False for an address that leads to no page of the application. */
  openInActivePane(address: string): boolean;
  /** Opens a drawer in the active pane, unless another is named. False where its page has no such rail. */
  openDrawer(side: Side | null | undefined, rail: RailSide): boolean;
  closeDrawers(): void;
  /** Asks the active pane's page to do something. False when nothing was sent. */
  sendAction(action: string, params?: object): boolean;
  /** What the history entry of this pane's page held before the split page was loaded anew. Only its first page gets it. */
  takeHeld(pane: Window): unknown;
  /** Whether a verse that this pane opens is shown by a reader in the other. */
  leadsReader(pane: Window): boolean;
  /** Opens a Strong's number in the concordance beside this pane. False where there is none, or the panes aren't linked. */
  openWordBeside(pane: Window, id: string): boolean;
  /** Shows the Builder Tray in the builder beside this pane. False where there is none. */
  openTrayBeside(pane: Window): boolean;
  /** The pane whose reader goes along when a peer has opened a verse or a chapter in this one. */
  paneToFollow(side: Side): Side | undefined;
  /** Takes those who study with the user to what the reader here shows. */
  tellShown(): void;
  /** Shows a verse in the pane beside this one, unless only this one has a reader. */
  openVerseBeside(pane: Window, verse: VerseNames): void;
}

declare global {
  interface Window {
    QvSplit?: QvSplit;
    SplitToast?(message: string): void;
  }
}

function openInActivePane(address: string): boolean {
  const isOpened = openInPane(getActiveSide(), String(address ?? ''));
  if (!isOpened) return false;
  announceOpened(getActiveSide());
  tellOpened(getActiveSide());
  return true;
}

function sendAction(action: string, params?: object): boolean {
  return (
    Boolean(action) && postToFrame(getActiveSide(), { type: 'qv:split-action', action, params: params ?? {} })
  );
}

/** Sets up what needs the scripts after this one, which have run by now. */
function meetNeighbours(): void {
  wireCatalogRefresh();
  meetSession();
  window.ParallelSync?.init({
    frameL: frameOf('L'),
    frameR: frameOf('R'),
    strip: elementById('parallel-strip'),
  });
}

window.QvSplit = {
  getActiveSide,
  getContext,
  openInActivePane,
  openDrawer,
  closeDrawers,
  sendAction,
  takeHeld(pane) {
    const side = sideOf(pane);
    return side && takeHeld(side);
  },
  leadsReader,
  openTrayBeside,
  openWordBeside,
  paneToFollow,
  tellShown,
  openVerseBeside,
};
window.QvQuickJumpNav = openInActivePane;
window.SplitToast = toast;

tellOfFullStorage();
watchEveryField();
restoreSides();
wirePanes();
wireDivider();
wireBar();
wireShortcuts();
wireWorkspaces();
wireCostudy();
window.addEventListener('message', receive);
// `hashchange` comes a moment later, and what is written of the panes in between would undo the step.
window.addEventListener('popstate', followAddress);
document.addEventListener('DOMContentLoaded', meetNeighbours);
applyState();
