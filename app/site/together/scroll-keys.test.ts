import { expect, test } from 'vitest';
import { openPage } from '../../../tools/testing/page';
import { wellFilled } from '../../../tools/testing/well-filled';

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
      await expect.poll(room).toBeGreaterThan(100);
      for (const key of ['Space', 'PageDown']) {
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
    await page.keyboard.press('Shift+Tab');
    await page.keyboard.press('Tab');
    await page.keyboard.press('Space');
    expect(await scrolled(), 'for who goes by the Tab key').toBe(0);
  },
);
