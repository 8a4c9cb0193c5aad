/*
 * Runs the icon module in a page and looks at which symbols have given way to an svg, both at once
 * and as the clock moves on.
 */
import { expect, test } from 'vitest';
import { openModule } from '../../../../tools/testing/page';

test('symbols become drawings, also on buttons that come in the first five seconds', async () => {
  const page = await openModule('shared/icons', {
    body: `
      <a class="hub-icon-btn hub-brand-glyph">✦</a>
      <button class="hub-icon-btn" aria-label="Menu">☰</button>
      <nav class="rail-tools-nav"><a href="/atlas/"><span class="tool-glyph">◈</span> Atlas</a></nav>
      <script>
        const add = (text) => document.body.insertAdjacentHTML('beforeend', '<i class="hub-icon-btn">' + text + '</i>');
        setTimeout(add, 4000, '⌕');
        setTimeout(add, 6000, '◐');
      </script>`,
  });
  // Only the menu button counts here: the brand glyph keeps its ✦.
  expect(await page.locator('.hub-icon-btn:has(svg)').count()).toBe(1);
  expect(await page.locator('.tool-glyph.has-svg > svg').count()).toBe(1);
  await page.clock.runFor(7000);
  // The button added at 4000 ms is drawn and loses its text; the one added at 6000 ms comes after
  // watching ended at 5000 ms.
  expect(await page.locator('.hub-icon-btn').allTextContents()).toEqual(['✦', '', '', '◐']);
});

test('what a module keeps redrawing is left to it', async () => {
  const page = await openModule('shared/icons', {
    body: '<button class="hub-icon-btn"><!--?lit$1$-->☰<!--?--></button>',
  });
  expect(await page.locator('button').textContent()).toBe('☰');
});
