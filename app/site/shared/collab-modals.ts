import { withRoom } from '../collab/core/room';

/** The dialogs in which a session is started, or joined by its code. A user who isn't signed in does that first. */
export interface QvCollabModals {
  showStart(): void;
  showJoin(): void;
}

declare global {
  interface Window {
    QvCollabModals?: QvCollabModals;
  }
}

window.QvCollabModals ??= {
  showStart: () => withRoom(({ modals }) => modals.showStart()),
  showJoin: () => withRoom(({ modals }) => modals.showJoin()),
};
