/*
 * Turns notes into files that the browser downloads, as Word or as Markdown. An export of one note
 * first passes `exportable`, which gives back a readable note or shows a toast and gives nothing,
 * so its callers just stop. The PDF export goes through the same gate. The bulk export takes ids
 * instead, finds the notes itself and leaves their opening to the function it is handed.
 */
import { isoDate } from '../../../lib/basics/dates';
import { download } from '../../../lib/export/download';
import { phrase } from '../../../lib/page/translate';
import { readable } from '../envelope';
import type { FrontEnd } from '../front-end';
import type { NotebookNote } from '../types';
import { fileNameOf, markdownOf, markdownOfAll, wordParagraphs } from './documents';
import { buildDocxZip, DOCX_TYPE } from './word-file';

const LOCKED = 'Unlock note before exporting';
const MARKDOWN_TYPE = 'text/markdown;charset=utf-8';

/** The note as it may leave the notebook; nothing where the user has been told why it can't. */
export function exportable({ toast }: FrontEnd, note: NotebookNote | undefined, unlockedBody?: string) {
  const open = note && readable(note, unlockedBody);
  if (!open) toast(note ? LOCKED : 'No note to export');
  return open;
}

function save({ toast }: FrontEnd, name: string, content: BlobPart, type: string): void {
  download(name, content, type);
  toast(phrase`Downloaded ${name}`);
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

/** Saves notes in one Markdown file, in the notebook's order, as `open` gives them: a locked one stays out. */
export function bulkExportMD(
  { notebook, toast }: FrontEnd,
  ids: string[],
  open: (note: NotebookNote) => NotebookNote | undefined,
): void {
  // An id given twice counts once. Filtering the notebook's own list, not the ids, is what keeps
  // its order, and an id without a note drops out unmentioned.
  const wanted = new Set(ids);
  const notes = notebook.load().notes.filter(({ id }) => wanted.has(id));
  const opened = notes.flatMap((note) => open(note) ?? []);
  if (opened.length === 0) {
    // Ids whose notes are gone end in the second message, just as an empty selection does.
    toast(notes.length > 0 ? LOCKED : 'No notes selected');
    return;
  }
  download(`notebook-export-${isoDate(Date.now())}.md`, markdownOfAll(opened), MARKDOWN_TYPE);
  // Of five notes found with two that stay shut, this is 2, and the toast tells of 3 exported.
  const locked = notes.length - opened.length;
  toast(
    locked > 0
      ? phrase`Exported ${opened.length} note(s), without ${locked} locked`
      : phrase`Exported ${opened.length} note(s)`,
  );
}
