import { loadScript } from '../../lib/page/load-script';

const SCRIPTS = ['collab', 'collab-modals', 'collab-panel', 'collab-wrapup', 'collab-bringyourstudy'];

/** Lets the user start or join a session on any page. The tools that take no part in sessions load theirs for that. */
export async function beginStudy(dialog: 'showStart' | 'showJoin'): Promise<void> {
  const ready = [window, ...Array.from(frames)].map(modalsOf).find(Boolean);
  if (!ready) for (const name of SCRIPTS) await loadScript(`/shared/${name}.js`);
  (ready ?? window.QvCollabModals)?.[dialog]();
}

/** In the split view, the panes take part and not the page around them. */
function modalsOf(page: Window) {
  try {
    return page.QvCollabModals;
  } catch {
    // The pane shows an error page of the browser's.
    return undefined;
  }
}

/** Ends or leaves the session. Where the page has the dialogs, they ask first. */
export function leaveStudy(): void {
  const { QvCollabModals: modals, QvCollab: collab } = window;
  if (modals) modals.showLeave();
  else void (collab?.isFacilitator() ? collab.endSession() : collab?.leaveSession());
}
