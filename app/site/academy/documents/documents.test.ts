/*
 * Checks the document reader as its user meets it: small PDF and Word files are built in memory,
 * served to a browser page and shown in a scrolling box. Each browser test opens its page with the
 * files first, then mounts one by its address, and only then looks at text, pixels, selection or
 * messages. The mounting waits for the reader's own promise, so text and error messages can be
 * read at once, while painted pictures have to be polled for. The ending of a file name is tested
 * without a page.
 */
import { jsPDF } from 'jspdf';
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule } from '../../../../tools/testing/page';
import { zipOf } from '../../lib/export/zip';
import { buildDocxZip, wPara } from '../../notebook/core/exports/word-file';
import { fileExt } from './file-name';

// The ending must be the last thing in the name, so the space after "notes.pdf " leaves it with
// none, and of two endings only "gz" counts.
test.each([
  ['Notes.PDF', 'pdf'],
  ['archive.tar.gz', 'gz'],
  ['README', ''],
  ['notes.pdf ', ''],
  [undefined, ''],
])('the ending of "%s" is "%s"', (name, ending) => expect(fileExt(name)).toBe(ending));

/** A page with an empty box, in which files of these contents can be shown. */
function withFiles(files: Record<string, Uint8Array>, replies = {}): Promise<Page> {
  // The pattern matches the name under any origin and folder, so a test can ask for "/book.pdf"
  // without knowing the page's address.
  const served = Object.entries(files).map(([name, bytes]) => [
    `**/${name}`,
    (route: Route) => route.fulfill({ body: Buffer.from(bytes) }),
  ]);
  // The fixed height makes the box scroll, which keeps most pages of a long PDF out of sight.
  const body = '<div id="box" style="height: 600px; overflow: auto"></div>';
  // A test's own replies come last, so they win over a file with the same pattern.
  return openModule(['shared/doc-render'], { body, replies: { ...Object.fromEntries(served), ...replies } });
}

const mount = (page: Page, options: object) =>
  page.evaluate(async (given) => {
    // The handle has functions and can't leave the page, so only the texts of its layers are
    // returned.
    const handle = await window.DocRender?.mount(document.querySelector<HTMLElement>('#box'), given);
    return handle?.getTextLayers().map((layer) => layer.textContent);
  }, options);

function pdfOf(pages: string[][]): Uint8Array {
  const pdf = new jsPDF({ unit: 'pt', format: 'letter' });
  pages.forEach((lines, index) => {
    // A new jsPDF document has its first page already.
    if (index > 0) pdf.addPage();
    for (const [row, line] of lines.entries()) pdf.text(line, 80, 100 + row * 20);
  });
  return new Uint8Array(pdf.output('arraybuffer'));
}

test('a PDF has all its pages and words at once, and holds the pictures of those in sight only', async () => {
  const pages = Array.from({ length: 60 }, (_, index) => [`Page ${index + 1}`, 'By grace']);
  const page = await withFiles({ 'book.pdf': pdfOf(pages) });
  const texts = await mount(page, { url: '/book.pdf', fileName: 'book.pdf' });
  // The texts of all 60 pages are compared before any scrolling, so they can't depend on what is
  // in sight.
  expect(texts?.map((text) => text?.trim())).toEqual(pages.map((lines) => lines.join(' ')));
  /** Whether the first word of the page has ink. */
  const isPainted = (number: number) =>
    page.evaluate((wanted) => {
      const canvas = document.querySelector<HTMLCanvasElement>(`[data-page-num="${wanted}"] canvas`);
      const pixels = canvas?.getContext('2d')?.getImageData(120, 130, 60, 24).data ?? [];
      // Looks at the red value of each pixel, and at the alpha three places on: an untouched
      // canvas is all zeros, which would pass for black without the test for 255.
      return pixels.some((value, index) => index % 4 === 0 && value < 100 && pixels[index + 3] === 255);
    }, number);
  await expect.poll(() => isPainted(1)).toBe(true);
  expect(await isPainted(20)).toBe(false);
  await page.evaluate(() => document.querySelector('[data-page-num="40"]')?.scrollIntoView());
  await expect.poll(() => isPainted(40)).toBe(true);
  // Asked once, without polling: page 1 must have given up its picture by the time page 40 has
  // ink.
  expect(await isPainted(1)).toBe(false);
  await page.setViewportSize({ width: 420, height: 800 });
  await expect
    .poll(() => page.evaluate(() => document.querySelector('.dv-page')?.getBoundingClientRect().width))
    .toBeLessThanOrEqual(420);
});

const XMLNS =
  'xmlns:w="http://schemas.openxmlformats.org/wordprocessingml/2006/main" xmlns:r="http://schemas.openxmlformats.org/officeDocument/2006/relationships"';
const RELATION = 'http://schemas.openxmlformats.org/officeDocument/2006/relationships';

// The pairs are pixels right and down from the top left corner of the middle line. With [-100, 38]
// the pointer is left of "and fled.", so the selection ends before that line's first letter and
// holds the middle line alone.
test.each([
  ['past the end of its line', [1, 8], [500, 8], 'the sea saw it'],
  ['into the gap below it', [1, 8], [40, 27], 'the sea saw it'],
  ['into the margin of the next line', [1, 8], [-100, 38], 'the sea saw it'],
  ['into the margin of the line above', [1, 8], [-100, -22], 'When Israel went out of Egypt,'],
  ['from the margin into the line', [-100, 8], [500, 8], 'the sea saw it'],
])('a selection in a PDF that is pulled %s holds what lies between', async (_, from, to, selected) => {
  const lines = ['When Israel went out of Egypt,', 'the sea saw it', 'and fled.'];
  const page = await withFiles({ 'psalm.pdf': pdfOf([lines]) });
  await mount(page, { url: '/psalm.pdf', fileName: 'psalm.pdf' });
  const { x = 0, y = 0 } = (await page.getByText('the sea saw it').boundingBox()) ?? {};
  await page.mouse.move(x + (from[0] ?? 0), y + (from[1] ?? 0));
  await page.mouse.down();
  // Several steps give several pointer movements, and the selection is extended anew at each of
  // them.
  await page.mouse.move(x + (to[0] ?? 0), y + (to[1] ?? 0), { steps: 5 });
  await page.mouse.up();
  expect(await page.evaluate(() => String(getSelection()).trim())).toBe(selected);
});

test("a student's Word file runs nothing in the reader's page", async () => {
  const link = (id: string) => `<w:hyperlink r:id="${id}"><w:r><w:t>${id}</w:t></w:r></w:hyperlink>`;
  const drawing = (look: string) =>
    `<w:r><w:pict><v:rect xmlns:v="urn:schemas-microsoft-com:vml" ${look}/></w:pict></w:r>`;
  // Both drawings name a picture as their background, one with a CSS escape inside the word and
  // one as a fill colour.
  const drawings = [
    drawing('style="display: block; background: u\\72l(http://127.0.0.1:9/spy.gif)"'),
    drawing('style="display: block" fillcolor="url(http://127.0.0.1:9/spy.svg#a)"'),
  ];
  // The style's id would close a CSS rule and hide the whole body if it were written into a style
  // sheet as it stands.
  const styles = `<w:styles ${XMLNS}><w:style w:type="paragraph" w:styleId="x}body{display:none"><w:name w:val="x"/><w:rPr><w:b/></w:rPr></w:style></w:styles>`;
  // The ids "bad", "good" and "page" in the document get their targets from its relationships
  // part, so they must agree in both.
  const file = zipOf([
    [
      '[Content_Types].xml',
      '<Types xmlns="http://schemas.openxmlformats.org/package/2006/content-types"><Default Extension="xml" ContentType="application/xml"/></Types>',
    ],
    [
      '_rels/.rels',
      `<Relationships xmlns="http://schemas.openxmlformats.org/package/2006/relationships"><Relationship Id="d" Type="${RELATION}/officeDocument" Target="word/document.xml"/></Relationships>`,
    ],
    ['word/styles.xml', styles],
    [
      'word/document.xml',
      `<w:document ${XMLNS}><w:body><w:p>${link('bad')}${link('good')}${drawings.join('')}</w:p><w:altChunk r:id="page"/></w:body></w:document>`,
    ],
    [
      'word/_rels/document.xml.rels',
      `<Relationships xmlns="http://schemas.openxmlformats.org/package/2006/relationships"><Relationship Id="bad" Type="${RELATION}/hyperlink" Target="javascript:document.title='hit'" TargetMode="External"/><Relationship Id="good" Type="${RELATION}/hyperlink" Target="https://example.org/" TargetMode="External"/><Relationship Id="page" Type="${RELATION}/aFChunk" Target="page.html"/><Relationship Id="s" Type="${RELATION}/styles" Target="styles.xml"/></Relationships>`,
    ],
    ['word/page.html', "<script>parent.document.title='hit'</script>"],
  ]);
  const page = await withFiles({ 'essay.docx': file });
  const asked: string[] = [];
  page.on('request', (request) => asked.push(request.url()));
  // The format is in capitals and no file name is given, so this also needs the format to be read
  // in any letter case.
  await mount(page, { url: '/essay.docx', format: 'DOCX' });
  const area = page.locator('#dvDocxContainer');
  expect(await area.innerText()).toContain('badgood');
  expect(
    await area.locator('a').evaluateAll((links) => links.map((one) => one.getAttribute('href'))),
  ).toEqual([null, 'https://example.org/']);
  await area.getByText('bad').click();
  expect(await page.title()).toBe('Empty');
  expect(await page.locator('iframe').count()).toBe(0);
  expect(await page.evaluate(() => getComputedStyle(document.body).display)).toBe('block');
  // Both drawings must still be there, otherwise the lack of requests for their pictures would
  // prove nothing.
  expect(await area.locator('svg').count()).toBe(2);
  expect(asked.filter((address) => address.includes('spy'))).toEqual([]);
});

test('what can’t be shown says so, and the showing ends all the same', async () => {
  const page = await withFiles(
    { 'broken.pdf': new Uint8Array([1, 2]), 'ruth.docx': buildDocxZip([wPara('Whither thou goest')]) },
    { '**/shared/word-reader.js*': (route: Route) => route.abort() },
  );
  const box = page.locator('#box');
  await mount(page, { url: '/broken.pdf', format: 'pdf' });
  expect(await box.innerText()).toContain('Error rendering PDF: ');
  // Without a format the name's ending chooses the Word reader, whose script is refused here. The
  // exact comparison also shows that the message before it is gone.
  await mount(page, { url: '/ruth.docx', fileName: 'ruth.docx' });
  expect(await box.innerText()).toBe('Failed to load document renderer. Please try again.');
  // Without a container the handle still comes back, with no layers.
  expect(await page.evaluate(async () => (await window.DocRender?.mount(null))?.getTextLayers())).toEqual([]);
});
