/*
 * Walks the letter list by keyboard in a real page: Tab enters and leaves it in one step, and the
 * arrow keys move inside it.
 */
import { expect, test } from 'vitest';
import { focusedText, openPage } from '../../../../tools/testing/page';

test('whoever goes by the Tab key comes past the hundreds of topics under a letter in one step', async () => {
  const page = await openPage('/explorer/');
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key);
    return focusedText(page);
  };
  const topics = page.locator('#letterList button');
  await topics.nth(1).waitFor();
  await page.locator('#letters button').first().focus();
  expect(await press('Tab')).toContain('AARON');
  // Two steps down from the first topic, at index 0, lead to index 2.
  expect(await press('ArrowDown', 'ArrowDown')).toBe(await topics.nth(2).textContent());
  await press('Tab');
  expect(await page.locator('#otd :focus').count()).toBe(1);

  // Another letter's list begins at its top.
  await press('Shift+Tab', 'Shift+Tab', 'ArrowRight', 'Enter');
  // Without this wait, Tab could still land in the former letter's list.
  await page.locator('#letterList').getByText('BAAL', { exact: true }).waitFor();
  expect(await press('Tab')).toBe(await topics.first().textContent());
});
