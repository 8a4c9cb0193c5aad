/*
 * Checks in a real browser that the scrolling keys move a page's main text without a click into it
 * first, and that Page Down never skips lines behind a bar at the top. Both tests use a low
 * window, so that there is something to scroll, and measure scrollTop before and after a key.
 */
import { expect, test } from 'vitest';
import { withDocs, written } from '../../../tools/testing/builder';
import { withNotes } from '../../../tools/testing/notebook-page';
import { openPage } from '../../../tools/testing/page';
import { wellFilled } from '../../../tools/testing/well-filled';
import { aNote } from '../notebook/core/test-notes';

test.each([
  ['/dashboard/', '#dbxMain', '#btnQuickJump'],
  ['/journey/', 'main', '#jnNewStudy'],
  ['/my-library/', '#mlContent', '[title="List view"]'],
  ['/strongs/', '#main', '#tab-gk'],
  ['/notebook/', '.nb-note', '[data-nb=moremenu]'],
  ['/journey/message-bank.html', 'main', '[data-mb-filter=all]'],
])(
  'Space and Page Down scroll %s once it is open, and after a button, but for who goes by Tab',
  async (path, text, opener) => {
    const page = await openPage(path, {
      storage: wellFilled(),
      viewport: { width: 1000, height: 400 },
    });
    const area = page.locator(text);
    const room = () => area.evaluate((one) => one.scrollHeight - one.clientHeight);
    const scrolled = () => area.evaluate((one) => one.scrollTop);
    async function scrolls(after: string): Promise<void> {
      // Content may still be arriving, and a key pressed while nothing overflows would scroll
      // nothing.
      await expect.poll(room).toBeGreaterThan(100);
      for (const key of ['Space', 'PageDown']) {
        // Each key starts from the top, or the second would pass on what the first had scrolled.
        await area.evaluate((one) => one.scrollTo(0, 0));
        await page.keyboard.press(key);
        await expect.poll(scrolled, { message: `${key} ${after}` }).toBeGreaterThan(0);
      }
      await area.evaluate((one) => one.scrollTo(0, 0));
    }
    await scrolls('on the open page');
    await page.locator(opener).click();
    await page.keyboard.press('Escape');
    await scrolls('after a click');
    await page.locator(opener).focus();
    // Going back and forth brings the focus to the same button by keyboard, where Space must press
    // the button and leave the text alone.
    await page.keyboard.press('Shift+Tab');
    await page.keyboard.press('Tab');
    await page.keyboard.press('Space');
    expect(await scrolled(), 'for who goes by the Tab key').toBe(0);
  },
);

const note = withNotes([aNote('a', { body: 'Amen\n'.repeat(90) })]).storage;
const sermon = withDocs({ sections: [{ notes: written('Amen|'.repeat(90)) }] });

test.each([
  ['/notebook/', note, 680, '#nb-body', '.nb-editor-body', '.nb-text-head'],
  ['/builder/', sermon, 450, '.bx-editor-content p', '#editor', '.bx-rich-toolbar'],
  ['/journey/#plan=pln_paul', wellFilled(), 680, '.pl-roadmap > p', 'main', '.pl-ws-head'],
])(
  'Page Down leads past no line of %s that was below a bar',
  async (path, storage, height, text, area, bar) => {
    const page = await openPage(path, { storage, viewport: { width: 1000, height } });
    await page
      .locator(text)
      .first()
      .click({ position: { x: 5, y: 5 } });
    const scrolled = () => page.locator(area).evaluate((one) => one.scrollTop);
    // The bars may be further down at first.
    await page.keyboard.press('PageDown');
    await expect.poll(scrolled).toBeGreaterThan(0);
    // Measuring starts only now, with the bars where the first press left them.
    const before = await scrolled();
    await page.keyboard.press('PageDown');
    await expect.poll(scrolled).toBeGreaterThan(before);
    const bottom = (of: string) =>
      page
        .locator(of)
        .first()
        .evaluate((one) => one.getBoundingClientRect().bottom);
    // The height between the bar and the area's lower edge. With edges at 120 and 680 it is 560,
    // so a step of 540 keeps 20 pixels of the old text in sight.
    const seen = (await bottom(area)) - (await bottom(bar));
    expect((await scrolled()) - before).toBeLessThan(seen);
  },
);
