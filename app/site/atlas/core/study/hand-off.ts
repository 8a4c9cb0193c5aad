import { toast } from '../../../lib/ui/overlays/notice';

/** How other tools name the atlas. */
export const SOURCE = 'Atlas';

// The notebook and the tray tell by themselves what became of it.

/** Sends a text of the atlas, with the way back to the place that it is about. */
export function sendToNotebook(title: string, body: string, link = ''): void {
  const refs = link ? [{ ref: title, sourceTool: SOURCE, link }] : [];
  if (window.BibleNotebook) window.BibleNotebook.importNote({ title, body, refs });
  else toast('Notebook not available');
}

export function sendToBuilder(title: string, text: string, link?: string): void {
  if (window.BuilderTray) window.BuilderTray.pushText({ title, text, source: SOURCE, link, isPiece: true });
  else toast('Builder Tray not available');
}
