import { copyFormatted } from '../../lib/export/clipboard';
import { readable } from '../core/envelope';
import { plainTextOf } from '../core/exports/documents';
import type { FrontEnd } from '../core/front-end';
import type { NotebookNote } from '../core/types';
import { markupOfNote } from './document';

/** Copies a note as one reads it, which a sermon takes as it takes a note that is sent there. */
export async function copyNoteToClipboard(
  { toast }: FrontEnd,
  note: NotebookNote,
  unlockedBody?: string,
): Promise<void> {
  const open = readable(note, unlockedBody);
  if (!open) return toast('Unlock note before copying');
  const formatted = { 'text/html': markupOfNote(open) };
  const failed = 'Copy not supported in this browser';
  await copyFormatted(plainTextOf(open), formatted, 'Note copied to clipboard', failed);
}
