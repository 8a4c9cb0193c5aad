import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule } from '../../../../tools/testing/page';

const body = `
  <link rel="stylesheet" href="/shared/tokens.css">
  <link rel="stylesheet" href="/shared/hub-chrome.css">
  <header class="hub-topbar"><button>Theme</button></header>
  <div class="hub-main">
    <aside class="hub-rail left">All the books</aside>
    <main class="hub-content"><button class="hub-btn-small">Delete</button><textarea aria-label="Note"></textarea></main>
  </div>`;
const lines = Array.from({ length: 200 }, (_, index) => `Line ${index + 1}.`);

/** What the browser's own printing puts on paper. */
async function printed(page: Page): Promise<string> {
  // Loaded by name, the reader of PDF files finds its worker beside it.
  const { getDocument } = await import('pdfjs-dist/legacy/build/pdf.mjs');
  const sheets = await getDocument({ data: new Uint8Array(await page.pdf()), verbosity: 0 }).promise;
  const texts: string[] = [];
  for (let number = 1; number <= sheets.numPages; number++) {
    const { items } = await (await sheets.getPage(number)).getTextContent();
    texts.push(...items.map((item) => ('str' in item ? item.str : '')));
  }
  return texts.join(' ').replace(/\s+/g, ' ').trim();
}

test('all that was written is printed, also what has scrolled away, and nothing to press', async () => {
  const page = await openModule('shared/hub-chrome', { body });
  await page.getByLabel('Note').fill(lines.join('\n'));
  expect(await printed(page)).toBe(lines.join(' '));
  expect(await page.locator('.hub-written').count()).toBe(0);
});

test('an open dialog is printed in place of the page, to its last line', async () => {
  const page = await openModule('shared/hub-chrome', { body });
  await page.evaluate(
    (body) => {
      window.Hub?.modal({ title: 'Psalm 119', body });
    },
    lines.map((line) => `<p>${line}</p>`).join(''),
  );
  expect(await printed(page)).toBe(`Psalm 119 ${lines.join(' ')}`);
});
