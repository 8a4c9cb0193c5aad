import { loadScript } from '../../lib/page/load-script';
import type { QvCollabDocuments } from '../../shared/collab-documents';

/** Loads what joins the words of all. Fails where it can't be had now: whoever took that for done would never ask again. */
export async function loadTexts(): Promise<QvCollabDocuments> {
  await loadScript('/shared/collab-documents.js');
  if (!window.QvCollabDocuments) throw new Error('The text could not be loaded.');
  return window.QvCollabDocuments;
}
