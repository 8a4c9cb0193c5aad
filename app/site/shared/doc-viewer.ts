import { openViewer } from '../academy/submission/viewer';
import type { DocViewerConfig } from '../academy/submission/viewing';

/** Shows a student's paper over the whole window: the teacher writes on passages, the student marks them as resolved. */
export interface DocViewer {
  open(config: DocViewerConfig): void;
  close(): void;
}

declare global {
  interface Window {
    DocViewer?: DocViewer;
  }
}

function createViewer(): DocViewer {
  let closeOpen = () => {};
  let isTold = false;
  return {
    open(config) {
      if (!window.DocRender && !isTold) {
        console.warn('[Document viewer] The page has to load the document renderer first.');
        isTold = true;
      }
      closeOpen();
      closeOpen = openViewer(config);
    },
    close: () => closeOpen(),
  };
}

window.DocViewer = createViewer();
