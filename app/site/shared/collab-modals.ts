import { withRoom } from '../collab/core/room';

/** The dialogs in which a session is started, opened to others by its code, and left. To begin, one has to be signed in. */
export interface QvCollabModals {
  showStart(): void;
  showJoin(): void;
  /** The code of the session that is on. Its facilitator can renew it there. */
  showInvite(): void;
  /** Asks before others lose the session, or the user them. */
  showLeave(): void;
}

declare global {
  interface Window {
    QvCollabModals?: QvCollabModals;
  }
}

window.QvCollabModals ??= {
  showStart: () => withRoom(({ modals }) => modals.showStart()),
  showJoin: () => withRoom(({ modals }) => modals.showJoin()),
  showInvite: () => withRoom(({ modals }) => modals.showInvite()),
  showLeave: () => withRoom(({ modals }) => modals.showLeave()),
};
