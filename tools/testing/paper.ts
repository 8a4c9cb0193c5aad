import type { Page } from 'playwright-core';

/** What the browser's own printing puts on paper: the text of each sheet. */
export async function printedSheets(page: Page): Promise<string[]> {
  // Loaded by name, the reader of PDF files finds its worker beside it.
  const { getDocument } = await import('pdfjs-dist/legacy/build/pdf.mjs');
  const sheets = await getDocument({ data: new Uint8Array(await page.pdf()), verbosity: 0 }).promise;
  const texts: string[] = [];
  for (let number = 1; number <= sheets.numPages; number++) {
    const { items } = await (await sheets.getPage(number)).getTextContent();
    const text = items.map((item) => ('str' in item ? item.str : '')).join(' ');
    texts.push(text.replace(/\s+/g, ' ').trim());
  }
  return texts;
}
