import { after } from '../../lib/basics/timing';
import { loadScript } from '../../lib/page/load-script';
import type { CollabResource } from '../core/rows';
import type { Surface } from '../documents/surface';

const RETRY_MS = 3000;

/** The place in the panel where a live document is written in. What makes it live loads when there is one. */
export function createMirror(redraw: () => void) {
  let shown: { id: string; surface: Surface } | undefined;
  let stopWaiting: (() => void) | undefined;

  async function prepare(): Promise<void> {
    let isWanted = true;
    stopWaiting = () => {
      isWanted = false;
    };
    await loadScript('/shared/collab-documents.js');
    while (isWanted && !window.QvCollabDocuments) {
      await after(RETRY_MS);
      await loadScript('/shared/collab-documents.js');
    }
    if (!isWanted) return;
    stopWaiting = window.QvCollabDocuments?.onNew(redraw);
    redraw();
  }

  function clear(): void {
    shown?.surface.remove();
    shown = undefined;
  }

  return {
    /** Nothing while the document's text is on its way. */
    elementFor(resource: CollabResource | undefined): HTMLElement | undefined {
      if (!resource) return undefined;
      if (!stopWaiting) void prepare();
      const { id } = resource;
      if (shown?.id !== id) {
        clear();
        const surface = window.QvCollabDocuments?.open(id);
        shown = surface && { id, surface };
      }
      return shown?.surface.element;
    },
    remove(): void {
      stopWaiting?.();
      stopWaiting = undefined;
      clear();
    },
  };
}
