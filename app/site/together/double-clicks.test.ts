/*
 * Double-clicks controls and words as someone used to desktop icons would, and checks what the
 * pair of clicks amounts to. A button or a switch must end up as after one press, while a third
 * click counts again and a word of the text must still be selected. `isOpen` and `expectText`
 * poll, since the page may settle after the clicks.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { button, expectText, openPage } from '../../../tools/testing/page';

/**
 * Returns the polling assertion unfinished; the caller adds the matcher and has to await it.
 */
const isOpen = (page: Page, selector: string) =>
  expect.poll(() => page.locator(selector).evaluate((details) => (details as HTMLDetailsElement).open));

test('whoever double-clicks everything reads, marks a verse and writes beside it', async () => {
  const page = await openPage('/read/#b=JHN&c=2');
  // From John 2 the pair leads to John 3; two counted clicks would lead to John 4.
  await button(page, 'Next chapter').dblclick();
  await expectText(page, '#refTriggerTxt').toBe('John 3');

  await page.locator('.verse').nth(15).dblclick();
  const more = page.locator('summary', { hasText: 'highlight' });
  // A summary toggles on each click, so without special care the second one would close what the
  // first has opened.
  await more.dblclick();
  await isOpen(page, 'details:has(.hl-row)').toBe(true);
  await button(page, 'yellow').dblclick();
  await expect.poll(() => button(page, 'yellow').getAttribute('aria-pressed')).toBe('true');
  await button(page, '☆ Save').dblclick();
  await expectText(page, '.vbtn-bookmark').toBe('★ Saved');

  await page.getByRole('button', { name: 'Add my study note' }).dblclick();
  await page.keyboard.type('He came to the door, like a letter.');
  await button(page, 'Save').dblclick();
  await expect.poll(() => page.getByText('like a letter.').isVisible()).toBe(true);
  await isOpen(page, 'details:has(.hl-row)').toBe(true);

  // Taken as two presses, this would switch the theme there and back again.
  await page.locator('#btnTheme').dblclick();
  expect(await page.evaluate(() => document.body.dataset.theme)).toBe('dark');
  await button(page, 'Audiobook reader').dblclick();
  expect(await page.getByRole('dialog', { name: 'Read Aloud' }).isVisible()).toBe(true);
});

test('a button that is meant to be pressed again hears each click, and a word can still be marked', async () => {
  const page = await openPage('/read/#b=JHN&c=3');
  await page.locator('.verse').first().waitFor();
  // Three quick clicks turn two pages, from John 3 to John 5: the first two count as one, the
  // third counts anew.
  await button(page, 'Next chapter').click({ clickCount: 3 });
  await expectText(page, '#refTriggerTxt').toBe('John 5');
  // The position is measured from the corner of the verse and has to fall on a word, not on a gap.
  await page
    .locator('.verse', { hasText: 'After this there was a feast' })
    .dblclick({ position: { x: 60, y: 12 } });
  expect(await page.evaluate(() => getSelection()?.toString().trim())).toMatch(/^\w+$/);
});

test('a drawer of a narrow window opens by a double click, too', async () => {
  const page = await openPage('/read/#b=JHN&c=3', { viewport: { width: 660, height: 450 } });
  await page.locator('.verse').first().waitFor();
  await page.locator('[data-rail-toggle="left"]').first().dblclick();
  await expect.poll(() => page.locator('.hub-rail.left.open').count()).toBe(1);
});

test.each([
  ['/read/#b=JHN&c=3', '#vt-3'],
  ['/strongs/?q=shepherd', '.txt .tagged'],
])('a double click marks a word of %s before anything covers it', async (path, text) => {
  const page = await openPage(path, { viewport: { width: 660, height: 700 } });
  // The delay holds the button down for 60 ms in each click, which gives the first one time to
  // take effect. If something then covered the word, the second click would miss it and the
  // selection would not be a single word.
  await page
    .locator(text)
    .first()
    .dblclick({ position: { x: 12, y: 12 }, delay: 60 });
  expect(await page.evaluate(() => getSelection()?.toString().trim())).toMatch(/^\w+$/);
});
