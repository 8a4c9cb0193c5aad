/*
 * Puts the two docx-preview functions on the window, unless a docxPreview is already there.
 */
import { parseAsync, renderDocument } from 'docx-preview';

declare global {
  interface Window {
    docxPreview?: { parseAsync: typeof parseAsync; renderDocument: typeof renderDocument };
  }
}

window.docxPreview ??= { parseAsync, renderDocument };
