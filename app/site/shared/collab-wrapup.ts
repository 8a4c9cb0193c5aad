import { withRoom } from '../collab/core/room';
import type { CollabParticipant, CollabSession } from '../collab/core/rows';

/** The dialog at the end of a session, in which the user keeps what it has brought. */
export interface QvCollabWrapup {
  show(options: WrapUpOptions): void;
}

export interface WrapUpOptions {
  session: CollabSession;
  participant?: CollabParticipant | null;
  /** Fulfils when the user isn't typing, for the dialog takes the focus. */
  typingPauses?(): Promise<void>;
  /** Called once, when the user has finished; at once where nobody is signed in. */
  onDone?(): void;
}

declare global {
  interface Window {
    QvCollabWrapup?: QvCollabWrapup;
  }
}

window.QvCollabWrapup ??= {
  show: (options) => withRoom(({ wrapUp }) => wrapUp.show(options), options.onDone),
};
