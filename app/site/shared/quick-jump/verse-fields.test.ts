/*
 * Drives the builder's reference fields in a browser, from typed words through the offered verses
 * to the chosen one. The steps build on each other: the chip taken first must still be the only
 * one after a later offer is left alone.
 */
import { expect, test } from 'vitest';
import { openBuilder } from '../../../../tools/testing/builder';

test('a field for references offers the verses that other words may mean, and takes the chosen one', async () => {
  const page = await openBuilder([{ sections: [{ notes: '' }] }]);
  const field = page.locator('.bx-add-verse input');
  const offers = page.getByRole('listbox', { name: 'Verses that may be meant' }).getByRole('option');
  const chips = page.locator('.bx-verse-chip-ref');
  await field.fill('coat of many colours');
  await field.press('Enter');
  await offers.filter({ hasText: 'Genesis 37:3 Now Israel loved Joseph' }).waitFor();
  // Enter on mere words only opens the offers; nothing is added until one is chosen.
  expect(await chips.count()).toBe(0);
  await field.press('ArrowDown');
  await field.press('ArrowDown');
  await field.press('Enter');
  await expect.poll(() => chips.allInnerTexts()).toEqual(['Genesis 37:3']);

  await page.locator('#bxTrayAdd').fill('iron sharpens iron');
  await page.locator('#bxTrayAddGo').click();
  await offers.filter({ hasText: 'Proverbs 27:17' }).click();
  await page.locator('.bx-tray-item', { hasText: 'Proverbs 27:17' }).waitFor();

  await field.fill('Ruth');
  await field.press('Enter');
  await offers.filter({ hasText: 'Ruth 1-4' }).waitFor();
  expect(await chips.allInnerTexts()).toEqual(['Genesis 37:3']);

  // The second round sends text already known to have no offers, which must reach the form's own
  // message again.
  for (let times = 0; times < 2; times++) {
    await field.fill('asdfgh');
    await field.press('Enter');
    await expect.poll(() => page.locator('#toast').textContent()).toBe('Could not parse reference.');
    // Overwrites the message, so that the next round can't pass on the old one.
    await page.evaluate(() => window.Hub?.toast('–'));
  }
});
