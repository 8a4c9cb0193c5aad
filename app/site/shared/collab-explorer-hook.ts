import { whileInSession } from '../collab/core/hook';
import { broadcastSearch, joinExplorer, pinTopic, pinVerse } from '../collab/tools/explorer';

/** What the explorer hands to a session. Without one, nothing happens. */
export interface QvCollabExplorer {
  pinVerse(ref: string, text?: string): void;
  pinTopic(name: string, count?: number): void;
  broadcastSearch(query: string, mode?: string): void;
}

declare global {
  interface Window {
    QvCollabExplorer?: QvCollabExplorer;
  }
}

window.QvCollabExplorer ??= { pinVerse, pinTopic, broadcastSearch };
whileInSession(joinExplorer);
