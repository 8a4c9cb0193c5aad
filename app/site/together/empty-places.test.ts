/*
 * Clicks on blank spots around a text field on three pages and checks that typing still lands in
 * the field. For each place it finds a point that no other element covers, clicks there, types one
 * sign and reads the field. On the reader it ends with a click on the chapter itself, after which
 * the keys must no longer reach the field.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage } from '../../../tools/testing/page';
import { wellFilled } from '../../../tools/testing/well-filled';

/** A point at which there is nothing but this element itself. */
const emptyPointOf = (page: Page, selector: string) =>
  page.locator(selector).evaluate((element) => {
    const { left, top, right, bottom } = element.getBoundingClientRect();
    // Goes down in steps of four pixels and leftwards in steps of eight, and takes the first point
    // whose topmost element is this one and not a child of it. A place without such a point
    // throws, so it can't pass untested.
    for (let y = top + 1; y < bottom; y += 4)
      for (let x = right - 2; x > left; x -= 8)
        if (document.elementFromPoint(x, y) === element) return { x, y };
    throw new Error('There is no room in it.');
  });

const addStudyNote = async (page: Page) => {
  await page.locator('.verse').nth(15).click();
  await page.getByRole('button', { name: 'Add my study note' }).click();
};

test.each([
  ['/builder/', '#docTitle', ['.hub-topbar', '.bx-docbar', '#railLeft', '.bx-rail-tabs', '#railRight']],
  ['/notebook/', '#nb-title', ['.hub-topbar', '#nb-sidebar', '.nb-toolbar', '.nb-editor-body']],
  ['/read/#b=OBA&c=1', '#unote-area', ['#chapnav', '#railLeft', '#studyTitle', '#railRight'], addStudyNote],
] as const)(
  'in %s a click on nothing beside a text leaves the writer there',
  async (path, text, places, open?) => {
    const page = await openPage(path, { storage: wellFilled(), viewport: { width: 1440, height: 900 } });
    await open?.(page);
    const field = page.locator(text);
    await field.fill('Vine');
    for (const place of places) {
      const { x, y } = await emptyPointOf(page, place);
      await page.mouse.click(x, y);
      await page.keyboard.type('!');
      // A soft check names the place that failed and lets the loop try the others.
      expect.soft(await field.inputValue(), place).toMatch(/!$/);
      // `fill` focuses the field as well, so a place that took the focus doesn't spoil the next
      // one.
      await field.fill('Vine');
    }
    if (!open) return;
    const { x, y } = await emptyPointOf(page, '#readPane');
    await page.mouse.click(x, y);
    // Were the field still focused, this key would make its value “Vine ” with a space at the end.
    await page.keyboard.press('Space');
    expect(await field.inputValue(), 'who clicks on the page reads on').toBe('Vine');
  },
);
