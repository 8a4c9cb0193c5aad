/*
 * Checks when a page objects to being left because a reference still stands in one of its add
 * fields. Each test types into a field, sends the window a synthetic `beforeunload`, and compares
 * the outcome before and after Enter.
 */
import { expect, test } from 'vitest';
import { withDocs } from '../../../../tools/testing/builder';
import { withNotes } from '../../../../tools/testing/notebook-page';
import { openPage } from '../../../../tools/testing/page';
import { aNote } from '../../notebook/core/test-notes';

const storage = {
  ...withDocs({ id: 'a', title: 'A', sections: [{ id: 'one' }] }),
  ...withNotes([aNote('a')]).storage,
};

test.each([
  ['/notebook/', '.nb-add-scripture input'],
  ['/builder/', '.bx-add-verse input'],
  ['/builder/', '#bxTrayAdd'],
  ['/strongs/', '.tool-rail-add input'],
])('%s isn’t left unasked while a reference stands in %s', async (address, selector) => {
  const page = await openPage(address, { storage });
  const field = page.locator(selector).first();
  await field.fill('Ruth 2');
  // `dispatchEvent` gives false once a listener has prevented the event, so the negation means
  // "asked". Without `cancelable` it would be false throughout.
  const isAsked = () =>
    page.evaluate(() => !window.dispatchEvent(new Event('beforeunload', { cancelable: true })));
  expect(await isAsked()).toBe(true);
  await field.press('Enter');
  await expect.poll(() => field.inputValue()).toBe('');
  await expect.poll(isAsked).toBe(false);
});

test('whoever knows that a verse is there already leaves unasked', async () => {
  const page = await openPage('/builder/', { storage });
  const field = page.locator('.bx-add-verse input').first();
  const isAsked = () =>
    page.evaluate(() => !window.dispatchEvent(new Event('beforeunload', { cancelable: true })));
  // The first round empties the field; the second enters the same verse again, which stays there.
  for (const left of ['', 'Ruth 2:1']) {
    await field.fill('Ruth 2:1');
    await field.press('Enter');
    await expect.poll(isAsked).toBe(false);
    await expect.poll(() => field.inputValue()).toBe(left);
  }
  // The poll in the loop may pass before the text is back, so this asks once more with it there.
  expect(await isAsked()).toBe(false);
  await field.fill('Ruth 2:2');
  expect(await isAsked()).toBe(true);
});
