import type { Page } from 'playwright-core';

/** From the wish for a chapter to its first frame, in milliseconds, in a reader that has a book open. */
export async function timeToChapter(
  page: Page,
  app: string,
  openBook: string,
  to: [book: string, chapter: number],
): Promise<number> {
  // From another page, or only the fragment would change and books would stay in memory.
  await page.goto('about:blank');
  await page.goto(`${app}/read/#b=${openBook}&c=1`, { waitUntil: 'networkidle' });
  return page.evaluate(async ([book, chapter]) => {
    const start = performance.now();
    await window.goToBook?.(book, chapter);
    await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
    return performance.now() - start;
  }, to);
}
