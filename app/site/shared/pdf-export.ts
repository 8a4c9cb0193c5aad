/*
 * Offers PDF export and its reverse on `window.BiblePDF`. Notes, sermons and studies each become a
 * layout, which `save` builds and downloads; `restore` reads a payload back from a file's strings.
 */
import { download } from '../lib/export/download';
import { type Layout, noteLayout, sermonLayout, studyLayout } from '../notebook/pdf-export/layouts';
import { readPayload } from '../notebook/pdf-export/payload';
import { readStrings } from '../notebook/pdf-export/read';
import { safeName } from '../notebook/pdf-export/text';
import type { BiblePDF } from '../notebook/pdf-export/types';
import { build } from '../notebook/pdf-export/write';

async function save(layout: Layout): Promise<void> {
  download(`${safeName(layout.name)}.pdf`, await build(layout), 'application/pdf');
}

// Being `async`, these turn an error thrown by a layout into a rejection.
window.BiblePDF ??= {
  note: async (note) => save(noteLayout(note)),
  sermon: async (record) => save(sermonLayout(record)),
  study: async (record, mode) => save(studyLayout(record, mode)),
  restore: async (file) => readPayload(await readStrings(file)),
} satisfies BiblePDF;
