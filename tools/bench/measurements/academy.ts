import { jsPDF } from 'jspdf';
import type { Page } from 'playwright-core';
import type { Measurements } from '../measurement';

const PAGES = 500;
const LINES = 40;
/** Far enough for the page not to have been painted in advance, as the next one is. */
const LEAP = 37;
/** Nobody reads a page in less. */
const READING_MS = 1000;

export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage();
  const body = Buffer.from(book());
  await page.route('**/book.pdf', (route) => route.fulfill({ body, contentType: 'application/pdf' }));
  await page.goto('/');
  await page.addScriptTag({ url: '/shared/doc-render.js' });
  await page.evaluate(async () => {
    document.body.innerHTML = '<div id="book" style="height: 100vh; overflow: auto"></div>';
    const book = document.querySelector<HTMLElement>('#book');
    await window.DocRender?.mount(book, { url: '/book.pdf', fileName: 'book.pdf' });
  });
  let number = 1;
  const goOn = async (by: number) => {
    await page.waitForTimeout(READING_MS);
    number = ((number + by - 1) % PAGES) + 1;
    return timeToShow(page, number);
  };
  return [
    { name: 'turn a page of a PDF with 500', target: 100, run: () => goOn(1) },
    { name: 'leap to another page of it', run: () => goOn(LEAP) },
  ];
};

function book(): ArrayBuffer {
  const pdf = new jsPDF({ unit: 'pt', format: 'letter' });
  for (let page = 1; page <= PAGES; page++) {
    if (page > 1) pdf.addPage();
    for (let line = 0; line < LINES; line++) {
      pdf.text(`Page ${page}, line ${line + 1}: in the beginning was the Word`, 80, 80 + line * 16);
    }
  }
  return pdf.output('arraybuffer');
}

/** The time until the page's first words have ink. */
function timeToShow(page: Page, number: number): Promise<number> {
  return page.evaluate(async (wanted) => {
    const start = performance.now();
    const element = document.querySelector(`[data-page-num="${wanted}"]`);
    element?.scrollIntoView();
    const hasInk = () => {
      const pen = element?.querySelector('canvas')?.getContext('2d');
      const pixels = pen?.getImageData(120, 100, 60, 24).data ?? [];
      return pixels.some(
        (value, index) => index % 4 === 3 && value === 255 && (pixels[index - 1] ?? 255) < 100,
      );
    };
    while (!hasInk()) await new Promise(requestAnimationFrame);
    return performance.now() - start;
  }, number);
}
