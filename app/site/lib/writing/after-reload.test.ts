/*
 * Checks that after a reload the caret is back where it was, so that the next letter lands inside
 * the word.
 */
import { expect, test } from 'vitest';
import { keys } from '../../../../tools/testing/builder';
import { storedMessages } from '../../../../tools/testing/journey';
import { openPage } from '../../../../tools/testing/page';

test.each([
  ['/wordstudy/?e=grace', 'My private note for Grace'],
  ['/journey/message-bank.html', 'Quick note'],
])('after a reload one types on in a field of %s', async (address, label) => {
  const page = await openPage(address, { storage: storedMessages(1) });
  const field = page.getByLabel(label);
  await field.click();
  // Two steps back from the end of "Grce" leave the caret at 2, where the missing "a" belongs.
  await keys(page, 'Grce{ArrowLeft*2}');
  await page.reload();
  await expect.poll(() => field.evaluate((element) => element === document.activeElement)).toBe(true);
  await keys(page, 'a');
  expect(await field.inputValue()).toBe('Grace');
});
