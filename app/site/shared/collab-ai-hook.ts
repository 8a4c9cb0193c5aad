import { whileInSession } from '../collab/core/hook';
import { joinAiResults } from '../collab/tools/ai-results';

/** Lets the research panels' results be shared with a session. It comes and goes with the session by itself. */
export interface QvCollabAiHook {
  activate(): void;
  deactivate(): void;
}

declare global {
  interface Window {
    QvCollabAiHook?: QvCollabAiHook;
  }
}

const { start, stop } = whileInSession(joinAiResults);
window.QvCollabAiHook ??= { activate: start, deactivate: stop };
