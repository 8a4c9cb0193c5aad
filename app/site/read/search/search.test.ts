/*
 * Drives the reader's search dialog in a browser page, from key presses and typed text to the rows
 * shown and the address reached. Each test gets its own page from `openSearch`, which starts at
 * John 3:16, and most queries go through `search`, which also moves the page's clock past the
 * typing pause. Within a test the steps build on each other: the chosen scope and the typed text
 * stay when the dialog is closed and opened again.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage, origin } from '../../../../tools/testing/page';

const overlay = (page: Page) => page.getByRole('dialog', { name: 'Search Bible' });
const status = (page: Page) => page.locator('#irsStatus');
const rows = (page: Page) => overlay(page).getByRole('option');
const address = (page: Page) => page.url().slice(origin.length);

async function openSearch(options = {}): Promise<Page> {
  const page = await openPage('/read/#b=JHN&c=3&v=16', options);
  // The selected verse shows that the chapter is drawn; a shortcut pressed earlier could come
  // before the page listens for it.
  await page.locator('#v-16.sel').waitFor();
  await page.keyboard.press('Control+f');
  return page;
}

/**
 * Filling the field only starts the pause of 300 ms after which the dialog searches, so the clock
 * is moved by just that much. Tests that press Enter on a reference fill the field themselves and
 * skip this.
 */
async function search(page: Page, query: string): Promise<void> {
  await page.locator('#irsInput').fill(query);
  await page.clock.runFor(300);
}

test('words lead to their verse, by the keyboard alone', async () => {
  const page = await openSearch();
  await page.getByRole('button', { name: 'This Book' }).click();
  await search(page, 'jesus wept');
  await status(page).getByText('1 result', { exact: true }).waitFor();
  expect(await rows(page).allTextContents()).toEqual([expect.stringMatching(/John 11:35\s+Jesus wept\./)]);
  expect(await rows(page).locator('mark').textContent()).toBe('Jesus wept');
  // No row is chosen yet and the text has no digit, so it isn't tried as a reference either: Enter
  // must leave the address alone.
  await page.keyboard.press('Enter');
  expect(address(page)).toBe('/read/#b=JHN&c=3&v=16');
  // Going up with nothing chosen starts from the last row, which is the only one here.
  await page.keyboard.press('ArrowUp');
  await page.keyboard.press('Enter');
  await page.locator('#v-35.sel').waitFor();
  expect(address(page)).toBe('/read/#b=JHN&c=11&v=35');
  expect(await overlay(page).count()).toBe(0);
});

test('references, common words, scopes, and what finds nothing', async () => {
  const page = await openSearch();
  // Nobody who types a reference waits for its row.
  await page.locator('#irsInput').fill('the twenty-third psalm');
  // The clock hasn't moved, so there are no rows for this text. Enter reads the reference from the
  // field itself, with "twenty-third" taken as 23.
  await page.keyboard.press('Enter');
  await expect.poll(() => address(page)).toBe('/read/#b=PSA&c=23');
  await page.keyboard.press('Control+f');
  await page.locator('#irsInput').fill('jhon 1:14');
  await page.keyboard.press('Enter');
  await page.locator('#v-14.sel').waitFor();
  expect(address(page)).toBe('/read/#b=JHN&c=1&v=14');
  await page.keyboard.press('Control+f');
  await page.getByRole('button', { name: 'This Book' }).click();
  await search(page, 'Juan 3:16');
  await page.getByRole('option', { name: 'Go to John 3:16' }).waitFor();
  // The one row is the reference. Its words are still looked for as they stand, but no verse of
  // John holds them, and the status stays empty.
  expect([await rows(page).count(), await status(page).textContent()]).toEqual([1, '']);
  await search(page, 'Acts 2:38, Romans 8:28-30');
  await page.getByRole('option', { name: 'Go to Romans 8:28-30' }).waitFor();
  expect(await rows(page).count()).toBe(2);
  await search(page, 'gen 1-2');
  await page.getByRole('option', { name: 'Go to Genesis 1-2' }).waitFor();
  // A book name that is only begun leads to the book's first chapter.
  await search(page, '1 corinth');
  await page.getByRole('option', { name: 'Go to 1 Corinthians 1' }).waitFor();
  await search(page, 'love');
  await rows(page).getByText('John 3:16').waitFor();

  await page.getByRole('button', { name: 'All Bible' }).click();
  // A change of scope searches again after the same pause as typing, so the clock has to move here
  // too.
  await page.clock.runFor(300);
  await rows(page).getByText('Genesis 27:4').waitFor();
  await status(page).getByText('30 results(first 30)').waitFor();
  // The choice wraps around: from no row, one step up lands on the last of the list.
  await page.locator('#irsInput').press('ArrowUp');
  expect(await rows(page).last().getAttribute('aria-selected')).toBe('true');

  await page.getByRole('button', { name: 'This Book' }).click();
  await page.clock.runFor(300);
  await rows(page).getByText('John 3:16').waitFor();
  await page.keyboard.press('Escape');
  // Only the part after "#" changes, so the page isn't loaded anew: "This Book" and "love" are
  // still set. On opening, the scope means Romans where John was last searched, and the search
  // runs again without any typing.
  await page.goto('/read/#b=ROM&c=8');
  await page.getByText('There is therefore now no condemnation').waitFor();
  await page.keyboard.press('Control+f');
  await page.clock.runFor(300);
  await rows(page).getByText('Romans 1:7').waitFor();
  await page.keyboard.press('Escape');
  await page.goto('/read/#b=JHN&c=3');
  await page.locator('#v-16').waitFor();
  await page.keyboard.press('Control+f');
  await search(page, 'xylophone');
  await overlay(page).getByText('No results for “xylophone”').waitFor();
  // Remembered by half, and out of order.
  await search(page, 'God loved the world so');
  await rows(page).first().getByText('John 3:16').waitFor();
  // One letter is below the minimum of two, so the earlier results are cleared and nothing is
  // searched.
  await search(page, 'x');
  expect(await page.locator('#irsResults').textContent()).toBe('');
});

test('a question leads to its topics and to the verses that are meant', async () => {
  const page = await openSearch();
  await search(page, 'feeling lonely');
  await rows(page).getByText('Deuteronomy 31:8').waitFor();
  // The first row is a topic, above the verses; Enter on it closes the search and opens the topic.
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await page.getByRole('heading', { name: 'LONELINESS' }).waitFor();
  expect(await overlay(page).count()).toBe(0);
});

test('the first results come while books are on their way, and a search that was left goes on', async () => {
  // Replaced once Mark is asked for; calling it then lets that held request go on.
  let deliver = () => {};
  const wait = (route: Route) => {
    deliver = () => route.continue();
  };
  const missing = (route: Route) => route.fulfill({ status: 503 });
  // Mark is held back and Luke fails. Books are searched in their order, so Matthew's verses can
  // show while Mark is awaited, and Luke later counts as a book without verses.
  const page = await openSearch({ replies: { '**/*-MRK.json': wait, '**/*-LUK.json': missing } });
  await page.getByRole('button', { name: 'This Testament' }).click();
  await search(page, 'millstone');
  await rows(page).getByText('Matthew 18:6').waitFor();
  expect(await status(page).textContent()).toBe('Searching…');

  await page.keyboard.press('Escape');
  expect(await page.evaluate(() => window.state?.v), 'Escape closed one thing only').toBe(16);
  deliver();
  // Closing cut the search off before it was complete, so opening takes up the same text again,
  // now with Mark at hand.
  await page.locator('#btnSearch').click();
  await page.clock.runFor(300);
  await rows(page).nth(3).waitFor();
  // The number is compared with the rows on the page, and polled, because rows can appear before
  // the search is complete and the status still says that it is searching.
  await expect.poll(async () => status(page).textContent()).toBe(`${await rows(page).count()} results`);
  await page.mouse.click(5, 5);
  await page.locator('#readWrap:focus').waitFor();
});
