import { withRoom } from '../collab/core/room';

/** The dialogs in which a session is started, joined by its code, and left. To begin, the user has to be signed in. */
export interface QvCollabModals {
  showStart(): void;
  showJoin(): void;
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
  showLeave: () => withRoom(({ modals }) => modals.showLeave()),
};
