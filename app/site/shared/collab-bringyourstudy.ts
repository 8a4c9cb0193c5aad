import { withRoom } from '../collab/core/room';

/** The dialog in which the user shares some of their own work with the session. */
export interface QvCollabBringStudy {
  /** Nothing without a session. */
  show(): void;
}

declare global {
  interface Window {
    QvCollabBringStudy?: QvCollabBringStudy;
  }
}

window.QvCollabBringStudy ??= { show: () => withRoom(({ bringStudy }) => bringStudy.show()) };
