import type { Page } from 'playwright-core';

/** Fills page storage until only so many characters fit in. */
export async function exhaustStorage(page: Page, room = 0): Promise<void> {
  await page.evaluate((left) => {
    let size = 0;
    for (let step = 2 ** 23; step >= 1; step /= 2) {
      try {
        localStorage.setItem('ballast', 'x'.repeat(size + step));
        size += step;
      } catch {}
    }
    localStorage.setItem('ballast', 'x'.repeat(size - left));
  }, room);
}
