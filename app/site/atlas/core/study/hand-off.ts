import { readText } from '../../../lib/store/storage';
import { toast } from '../../../lib/ui/overlays/notice';

/** How the builder's tray names the atlas. */
export const SOURCE = 'Rozedoroz Aduzi';

/** Sends a text of the atlas, with the way back to the place that it is about. */
export function sendToNotebook(title: string, body: string, link = ''): void {
  const refs = link ? [{ ref: title, sourceTool: 'Atlas', link }] : [];
  const note = window.BibleNotebook?.importNote({ title, body, refs });
  if (!note) toast('Notebook not available');
  // The notebook gives the note also when storage was full.
  else if (readText('bible_study_notebook_v1')?.includes(note.id)) toast('Sent to Notebook');
}

/** The tray itself tells what became of it. */
export function sendToBuilder(title: string, text: string, link?: string): void {
  if (window.BuilderTray) window.BuilderTray.pushText({ title, text, source: SOURCE, link, isPiece: true });
  else toast('Builder Tray not available');
}
