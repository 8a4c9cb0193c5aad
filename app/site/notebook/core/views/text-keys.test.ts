/*
 * Tries the list habits of a text field in a real browser page: each test fills the journal,
 * presses keys and compares the field's whole text.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { keys } from '../../../../../tools/testing/builder';
import { openPage } from '../../../../../tools/testing/page';

/** Cuts or pastes by a clipboard of the page's own: the browser's is shared by all tests. */
const press = (page: Page, key: 'cut' | 'paste') =>
  page.evaluate((type) => {
    const own = window as { ownClipboard?: DataTransfer };
    // Kept on `window`, since cut and paste are separate calls into the page and the paste needs
    // what the cut has stored.
    if (type === 'cut') own.ownClipboard = new DataTransfer();
    const clipboardData = own.ownClipboard ?? null;
    // The browser itself moves no text for an event made by a script, so a change comes from the
    // page's own listeners.
    document.activeElement?.dispatchEvent(
      new ClipboardEvent(type, { clipboardData, bubbles: true, cancelable: true }),
    );
  }, key);

async function openJournal(text: string) {
  const page = await openPage('/read/');
  await page.evaluate(() => window.ZanExplorerOverlay?.open({ tab: 'journal' }));
  const journal = page.locator('#eovJrTxt');
  await journal.fill(text);
  // The ways below count their lines from the top.
  await keys(page, '{Control+Home}');
  return { page, journal };
}

// In the second case "bread" goes from 2 to 3 and "eggs" moves up to 2. In the third it lands in a
// sentence, and comes without its sign but with a space.
test.each([
  ['- milk\n- bread\n- eggs\n- salt', '{ArrowDown*2}{Home}', '- milk\n- eggs\n- bread\n- salt'],
  ['1. milk\n2. bread\n3. eggs\n4. salt', '{ArrowDown*2}{Home}', '1. milk\n2. eggs\n3. bread\n4. salt'],
  ['- milk\n- bread\n- eggs\n\nSo we buy', '{Control+End}', '- milk\n- eggs\n\nSo we buy bread'],
])('in any field, a point that is moved by its words is one among others: %j', async (text, way, moved) => {
  const { page, journal } = await openJournal(text);
  await keys(page, '{ArrowDown}{Home}{Shift+End}');
  await press(page, 'cut');
  await keys(page, way);
  await press(page, 'paste');
  expect(await journal.inputValue()).toBe(moved);
});

test('Enter over a whole point ends its list, also where the empty line below was selected with it', async () => {
  const { page, journal } = await openJournal('- milk\n- bread\n\nEnd');
  await keys(page, '{ArrowDown}{Home}{Shift+ArrowDown}{Enter}');
  expect(await journal.inputValue()).toBe('- milk\n\n\nEnd');
});
