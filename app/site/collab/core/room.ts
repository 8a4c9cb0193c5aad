import { loadScript } from '../../lib/page/load-script';
import type { QvCollabRoom } from '../../shared/collab-room';

/**
 * Goes on with what studying together shows. Most pages open without a session, so it loads when it is first wanted.
 * `otherwise` is for whoever waits for an end.
 */
export async function withRoom(goOn: (room: QvCollabRoom) => void, otherwise?: () => void): Promise<void> {
  await loadScript('/shared/collab-room.js');
  if (window.QvCollabRoom) {
    goOn(window.QvCollabRoom);
    return;
  }
  window.Hub?.toast('The study session could not be shown. Please try again.');
  otherwise?.();
}
