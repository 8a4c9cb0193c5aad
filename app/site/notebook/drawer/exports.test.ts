/*
 * Takes files out of the browser and examines or re-imports them. `downloaded` returns a file in
 * the very shape that `importFile` hands to the file chooser, so a PDF can make the round trip
 * without touching its bytes. The middle tests call `window.BiblePDF` directly, for which its
 * script has to be loaded, and look inside the PDF, either by searching the raw bytes or through
 * pdf.js.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import {
  choose,
  expectToast,
  openDrawer,
  press,
  SCRIPTS,
  stored,
} from '../../../../tools/testing/notebook-drawer';
import { aNote, aNotebook } from '../core/test-notes';

async function downloaded(page: Page, action: () => Promise<unknown>) {
  // The wait has to begin before the action, or a quick download could pass unnoticed. The file
  // chooser below needs the same order.
  const [download] = await Promise.all([page.waitForEvent('download'), action()]);
  const stream = await download.createReadStream();
  return {
    name: download.suggestedFilename(),
    mimeType: 'application/pdf',
    buffer: Buffer.concat(await stream.toArray()),
  };
}

async function importFile(
  page: Page,
  file: { name: string; mimeType: string; buffer: Buffer },
): Promise<void> {
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press(page, 'Import from PDF')]);
  await chooser.setFiles(file);
}

test('a note is exported in three forms, and 100 KB with Greek and Hebrew come back from its PDF', async () => {
  const body = `**bold** and _italic_\n${'In the beginning, בְּרֵאשִׁית, was ὁ λόγος (logós, agápē) 📖.\n'.repeat(1750)}`;
  const refs = [{ ref: 'John 1:1', text: '1:1 In the beginning', sourceTool: '', addedAt: 5 }];
  const beside = {
    tags: ['own'],
    crossRefs: [{ ref: 'Genesis 1:1', text: '', reason: 'first', addedAt: 5 }],
  };
  const page = await openDrawer(
    aNotebook([aNote('a', { title: 'Psalm 23: Notes!', body, refs, ...beside })]),
  );
  await press(page, 'Psalm 23: Notes!');
  const save = (form: string) => downloaded(page, () => choose(page, `Export ${form}`));
  const [word, markdown, pdf] = [await save('Word'), await save('Markdown'), await save('PDF')];
  expect([word.name, markdown.name, pdf.name]).toEqual([
    'Psalm_23_Notes.docx',
    'Psalm_23_Notes.md',
    'Psalm-23-Notes.pdf',
  ]);
  // Both files can be searched as raw bytes, so the text has to lie in them uncompressed.
  expect([word.buffer.includes('ὁ λόγος'), markdown.buffer.includes(body)]).toEqual([true, true]);
  expect(pdf.buffer.includes('/Subtype /Image'), 'the book, which no font of it has').toBe(true);

  await importFile(page, pdf);
  // The same PDF is first recognised and then, once the note here has another title, imported as a
  // note of its own.
  await page.getByText('Already in the notebook').waitFor();
  await page.getByLabel('Note title').fill('Another title');
  await importFile(page, pdf);
  await page.getByText('Imported: Psalm 23: Notes!').waitFor();
  const [imported] = (await stored(page)).notes;
  // The id is new and not `a`. The verse keeps its time of 5, but its source becomes `Imported`.
  expect(imported).toMatchObject({
    id: expect.stringMatching(/^n/),
    body,
    refs: [{ sourceTool: 'Imported', addedAt: 5 }],
    ...beside,
  });
});

test('words in letters that no font of a PDF has are drawn there as the page shows them', async () => {
  const page = await openDrawer(undefined, { scripts: [...SCRIPTS, 'shared/pdf-export'] });
  const pictures = async (body: string) => {
    const pdf = await downloaded(page, () => page.evaluate((body) => window.BiblePDF?.note({ body }), body));
    // Splitting at a marker that occurs n times gives n + 1 pieces, hence the 1 taken off.
    return pdf.buffer.toString('latin1').split('/Subtype /Image').length - 1;
  };
  expect(await pictures('In Greek ἀγάπη.')).toBe(0);
  // A picture has its outline, and how far one sees through it.
  expect(await pictures('In Russian **любовь**, and in Arabic محبة.\nيوحنا 3:16 هكذا أحب الله')).toBe(6);
});

test('a text that runs from the right begins at the right margin of a PDF, and ends before the left one', async () => {
  const { getDocument, OPS } = await import('pdfjs-dist/legacy/build/pdf.mjs');
  const page = await openDrawer(undefined, { scripts: [...SCRIPTS, 'shared/pdf-export'] });
  const body = `אלהים ברא את **השמים**${' ואת הארץ'.repeat(9)}`;
  const pdf = await downloaded(page, () => page.evaluate((body) => window.BiblePDF?.note({ body }), body));
  const { promise } = getDocument({ data: new Uint8Array(pdf.buffer), verbosity: 0 });
  const { fnArray, argsArray } = await (await (await promise).getPage(1)).getOperatorList();
  // In a PDF a picture is a unit square stretched by the transform before it. The first number of
  // that matrix is the width and the fifth the left edge, so the nearest preceding transform gives
  // both sides.
  const pictures = fnArray.flatMap((operator, index) => {
    if (operator !== OPS.paintImageXObject) return [];
    const [width, , , , left] = argsArray[fnArray.lastIndexOf(OPS.transform, index)];
    return { left: Math.round(left), right: Math.round(left + width) };
  });
  const [first, second] = pictures;
  // The page is 612 points wide with margins of 64, so a line starts at 548. The second picture
  // ends where the first begins, the third where the second begins, and the fourth is back at 548,
  // on a new line.
  expect(pictures.map(({ right }) => right)).toEqual([612 - 64, first?.left, second?.left, 612 - 64]);
  expect(Math.min(...pictures.map(({ left }) => left))).toBeGreaterThanOrEqual(64);
});

test('a number of two digits has room before its words in a PDF', async () => {
  const { getDocument } = await import('pdfjs-dist/legacy/build/pdf.mjs');
  const page = await openDrawer(undefined, { scripts: [...SCRIPTS, 'shared/pdf-export'] });
  const pdf = await downloaded(page, () => page.evaluate(() => window.BiblePDF?.note({ body: '10. Grace' })));
  const { promise } = getDocument({ data: new Uint8Array(pdf.buffer), verbosity: 0 });
  const { items } = await (await (await promise).getPage(1)).getTextContent();
  // The number and its word have to be read back as one piece with a space between them.
  expect(items.map((item) => ('str' in item ? item.str : ''))).toContain('10. Grace');
});

test('a sermon, and a file that is no PDF, are not imported', async () => {
  const page = await openDrawer(undefined, { scripts: [...SCRIPTS, 'shared/pdf-export'] });
  const sermon = await downloaded(page, () =>
    page.evaluate(() => window.BiblePDF?.sermon({ title: 'Grace' })),
  );
  await importFile(page, sermon);
  await page.getByText('This PDF is a sermon, not a note.').waitFor();
  // Name and type are still those of a PDF and only the bytes differ, so the refusal has to come
  // from the content.
  await importFile(page, { ...sermon, buffer: Buffer.from('Only a text') });
  await expectToast(page, 'Invalid PDF');
  // Neither attempt may write anything, not even an empty notebook.
  expect(await stored(page)).toBeNull();
});
