/*
 * Offers pdf.js's `getDocument` on `window.pdfjsLib`, after telling the library where its worker
 * script is.
 */
import { GlobalWorkerOptions, getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { withFingerprint } from '../lib/page/load-script';

declare global {
  interface Window {
    pdfjsLib?: { getDocument: typeof getDocument };
  }
}

GlobalWorkerOptions.workerSrc = withFingerprint('/shared/pdf-reader-worker.js');
window.pdfjsLib ??= { getDocument };
