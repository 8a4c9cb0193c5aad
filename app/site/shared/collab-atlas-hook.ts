import { whileInSession } from '../collab/core/hook';
import { broadcastFeature, joinAtlas, pinCurrentTool, pinPlace } from '../collab/tools/atlas';

/** What the atlas hands to a session. Without one, nothing happens. */
export interface QvCollabAtlas {
  pinPlace(name: string, note?: string, coordinates?: string): void;
  /** Pins the map set on screen. */
  pinCurrentTool(): void;
  /** Tells the others that the user plays a journey, searches a passage's places, and the like. */
  broadcastFeature(name: string, data?: object): void;
}

declare global {
  interface Window {
    QvCollabAtlas?: QvCollabAtlas;
  }
}

window.QvCollabAtlas ??= { pinPlace, pinCurrentTool, broadcastFeature };
whileInSession(joinAtlas);
