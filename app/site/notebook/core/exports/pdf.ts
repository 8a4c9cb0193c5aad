/*
 * Takes a note out to a PDF and brings one back from such a file. Both ways wait for the same
 * module, which is fetched on first use and found on `window` from then on. Failures of loading,
 * building or reading end in a toast, so neither promise rejects for them. An import looks for the
 * same note in the notebook before it adds one, and in either case selects the note.
 */
import { messageOf } from '../../../lib/basics/errors';
import { loadScript } from '../../../lib/page/load-script';
import { phrase } from '../../../lib/page/translate';
import { recordIn } from '../../../lib/store/storage';
import { forMany } from '../for-others';
import { type FrontEnd, report } from '../front-end';
import { isSameNote, noteFrom } from '../notes';
import { asNote } from '../store/parse';
import type { NotebookNote } from '../types';
import { exportable } from './files';

/** Most pages load the module only when somebody exports or imports. */
async function pdfModule() {
  if (!window.BiblePDF) await loadScript('/shared/pdf-export.js');
  // A script can load and still not set the global, hence the second look. The error reaches the
  // `catch` of whichever export or import asked.
  if (!window.BiblePDF) throw new Error('PDF module not loaded');
  return window.BiblePDF;
}

export async function exportNotePDF(
  front: FrontEnd,
  note: NotebookNote | undefined,
  unlockedBody?: string,
): Promise<void> {
  const open = exportable(front, note, unlockedBody);
  // `exportable` has already told the user why.
  if (!open) return;
  front.toast('Building PDF…');
  try {
    await (await pdfModule()).note(open);
    front.toast('PDF downloaded');
  } catch (error) {
    front.toast(messageOf(error, 'PDF failed'));
  }
}

/** Makes a new note of a PDF that was exported from one, unless that is still there, and shows it. */
async function importNotePDF(front: FrontEnd, file: Blob): Promise<void> {
  front.toast('Reading PDF…');
  try {
    const { kind, data } = await (await pdfModule()).restore(file);
    if (kind !== 'note') return front.toast(phrase`This PDF is a ${kind}, not a note.`);
    // The cross-references are read apart and laid over the content, so that both the comparison
    // and the new note have them.
    const { crossRefs } = asNote(recordIn(data));
    const content = noteFrom(recordIn(data), { title: 'Imported note', sourceTool: 'Imported' });
    const found = { ...content, crossRefs };
    // An archived note doesn't count as there, so importing its PDF makes a new one. The others
    // are compared without their gift and with a plain title.
    const known = front.notebook
      .load()
      .notes.find((note) => note.status !== 'archived' && isSameNote(forMany(note), found));
    if (known) {
      front.selectNote(known.id);
      return front.toast('Already in the notebook');
    }
    const { note, saved } = front.notebook.add(found);
    front.selectNote(note.id);
    report(front, saved, phrase`Imported: ${note.title}`);
  } catch (error) {
    front.toast(messageOf(error, 'Import failed'));
  }
}

/** Asks for a file to import, for "Import from PDF". */
export function choosePdfToImport(front: FrontEnd): void {
  const chooser = Object.assign(document.createElement('input'), { type: 'file', accept: 'application/pdf' });
  chooser.addEventListener('change', () => {
    const file = chooser.files?.[0];
    // Nobody waits for the import, as it reports its own failures.
    if (file) void importNotePDF(front, file);
  });
  chooser.click();
}
