import { isoDate } from '../../../lib/basics/dates';
import { copyAndTell } from '../../../lib/export/clipboard';
import { download } from '../../../lib/export/download';
import { readable } from '../envelope';
import type { FrontEnd } from '../front-end';
import type { NotebookNote } from '../types';
import { fileNameOf, markdownOf, markdownOfAll, plainTextOf, wordParagraphs } from './documents';
import { buildDocxZip, DOCX_TYPE } from './word-file';

const MARKDOWN_TYPE = 'text/markdown;charset=utf-8';

/** The note as it may leave the notebook; nothing where the user has been told why it can't. */
export function exportable({ toast }: FrontEnd, note: NotebookNote | undefined, unlockedBody?: string) {
  const open = note && readable(note, unlockedBody);
  if (!open) toast(note ? 'Unlock note before exporting' : 'No note to export');
  return open;
}

function save({ toast }: FrontEnd, name: string, content: BlobPart, type: string): void {
  download(name, content, type);
  toast(`Downloaded ${name}`);
}

export function exportNoteDOCX(front: FrontEnd, note: NotebookNote | undefined, unlockedBody?: string): void {
  const open = exportable(front, note, unlockedBody);
  if (open) save(front, `${fileNameOf(open)}.docx`, buildDocxZip(wordParagraphs(open)), DOCX_TYPE);
}

export function exportNoteMarkdown(
  front: FrontEnd,
  note: NotebookNote | undefined,
  unlockedBody?: string,
): void {
  const open = exportable(front, note, unlockedBody);
  if (open) save(front, `${fileNameOf(open)}.md`, markdownOf(open), MARKDOWN_TYPE);
}

/** Saves notes in one Markdown file, in the notebook's order. Of an encrypted one it writes the envelope. */
export function bulkExportMD({ notebook, toast }: FrontEnd, ids: string[]): void {
  const notes = notebook.load().notes.filter(({ id }) => ids.includes(id));
  if (notes.length > 0)
    download(`notebook-export-${isoDate(Date.now())}.md`, markdownOfAll(notes), MARKDOWN_TYPE);
  toast(notes.length > 0 ? `Exported ${notes.length} note(s)` : 'No notes selected');
}

/** Copies a note as text; of an encrypted one, the envelope. */
export async function copyNoteToClipboard(note: NotebookNote | undefined): Promise<void> {
  if (!note) return;
  await copyAndTell(plainTextOf(note), 'Note copied to clipboard', 'Copy not supported in this browser');
}
