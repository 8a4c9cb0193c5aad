import { createBringStudy } from '../collab/bring-study/bring-study';
import type { CollabSession } from '../collab/core/rows';
import dialogStyles from '../collab/dialogs/dialogs.css';
import { openInvite } from '../collab/dialogs/invite';
import { openJoin } from '../collab/dialogs/join';
import { askToLeave } from '../collab/dialogs/leave';
import { afterSignIn } from '../collab/dialogs/sign-in';
import { openStart } from '../collab/dialogs/start';
import { createPanel } from '../collab/panel/panel';
import panelStyles from '../collab/panel/panel.css';
import { completeCopies } from '../collab/wrap-up/copies';
import { keepUnsent } from '../collab/wrap-up/save';
import { showWrapUp } from '../collab/wrap-up/wrap-up';
import { addStyle } from '../lib/page/page';
import { addNotebookStyles } from '../notebook/core/views/styles';
import type { QvCollabBringStudy } from './collab-bringyourstudy';
import type { QvCollabModals } from './collab-modals';
import type { QvCollabPanel } from './collab-panel';
import type { QvCollabWrapup } from './collab-wrapup';

/** All that studying together shows, but for the bar. The small modules through which the page reaches it load it. */
export interface QvCollabRoom {
  modals: QvCollabModals;
  panel: QvCollabPanel;
  wrapUp: QvCollabWrapup;
  bringStudy: QvCollabBringStudy;
  completeCopies(): Promise<void>;
  /** Puts what the user was writing in a session, and hasn't sent, into their notebook. False where there is nothing. */
  keepUnsent(session: CollabSession): Promise<boolean>;
}

declare global {
  interface Window {
    QvCollabRoom?: QvCollabRoom;
  }
}

addStyle('qv-collab-style', dialogStyles + panelStyles);
addNotebookStyles();
window.QvCollabRoom ??= {
  modals: {
    showStart: () => void afterSignIn(openStart),
    showJoin: () => void afterSignIn(openJoin),
    showInvite() {
      const session = window.QvCollab?.session();
      if (session) openInvite(session);
    },
    showLeave: () => void askToLeave(),
  },
  panel: createPanel(),
  wrapUp: { show: (options) => void showWrapUp(options) },
  bringStudy: createBringStudy(),
  completeCopies,
  keepUnsent,
};
