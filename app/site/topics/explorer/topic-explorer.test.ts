/*
 * Drives the topic search dialog in a real browser page, partly inside the reading page and partly
 * with its module alone. The tests seed localStorage under one key, act through shortcuts, buttons
 * and the window API, and then compare what is shown with what is stored. Steps within a test
 * build on one another: a query, a category or a removed record left by one step is what the next
 * one expects.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule, openPage } from '../../../../tools/testing/page';
import type { SavedRecord } from '../core/saved-items';

const KEY = 'zan_topic_saved_v1';

/**
 * The key is handed over as an argument because the function runs in the page, where this file's
 * constants don't exist. Before the first save the key is absent and reads as an empty list.
 */
const stored = (page: Page) => page.evaluate((key) => JSON.parse(localStorage.getItem(key) ?? '[]'), KEY);
const topics = (page: Page) => page.locator('.zan-te-card .hub-title').allTextContents();

test('a search is saved once, and the dialog opens empty again; no topic file is loaded before', async () => {
  const page = await openPage('/read/');
  // The resources are listed after this element has appeared; a page that had loaded nothing yet
  // would pass the check below without proving anything.
  await page.locator('#v-1').waitFor();
  const loaded = await page.evaluate(() => performance.getEntriesByType('resource').map(({ name }) => name));
  expect(loaded.filter((name) => /\/(topics\w*|xrefs)\.js/.test(name))).toEqual([]);

  await page.keyboard.press('Shift+T');
  await page.getByText('✦ Topic of the Day').waitFor();
  // The keys go to whatever has the focus, so this also needs the dialog to have put the focus in
  // its search field.
  await page.keyboard.type('grace');
  const first = page.locator('.zan-te-card').first();
  expect(await first.getAttribute('href')).toBe('/explorer/?topic=GRACE');
  await page.click('#zan-te-save');
  expect(await page.locator('.hub-toast').textContent()).toBe('Search saved');
  await page.selectOption('#zan-te-cat', 'sins');
  await page.getByText('No matching topics.').waitFor();
  // This save differs from the first in its category alone, and the list must still hold the one
  // record with "all".
  await page.click('#zan-te-save');
  expect(await stored(page)).toEqual([{ q: 'grace', cat: 'all', at: expect.any(Number) }]);

  await page.getByRole('tab', { name: 'A–Z Browse' }).click();
  // The card texts are read at once, without waiting, so the tab has to be drawn by the time the
  // click is done.
  expect(await topics(page)).toEqual(['ADULTERY', 'ANGER', 'APOSTASY', 'ARROGANCE', 'AVARICE']);
  await page.locator('.zan-te-tabs').getByRole('tab', { name: 'Search' }).click();
  expect(await page.inputValue('#zan-te-cat')).toBe('sins');
  await page.keyboard.press('Escape');
  await page.keyboard.press('Shift+T');
  // Changing tabs kept "sins" above, whereas closing and opening again must reset both the query
  // and the category.
  expect([await page.inputValue('#zan-te-q'), await page.inputValue('#zan-te-cat')]).toEqual(['', 'all']);
});

test('what the library has deleted neither shows nor blocks; the rest is run and removed', async () => {
  // These are 200 records, of which 199 are live: one is marked as deleted, and "grace" is its
  // query, which is saved again further down.
  const list = [
    { q: 'grace', cat: 'all', at: 1, deleted: true },
    { q: '<b>envy</b> OR pride', cat: 'sins', at: 1 },
    ...Array.from({ length: 198 }, (_, index) => ({ q: `search ${index}`, at: 1 })),
  ];
  const page = await openModule('shared/topic-explorer', { storage: { [KEY]: JSON.stringify(list) } });
  const rows = page.locator('.zan-te-saved');
  await page.evaluate(() => window.ZanTopicExplorer?.open('', 'saved'));
  // The tags in the query must appear as typed, as text and not as bold type. That this row is
  // first also shows that the deleted record has none.
  expect(await rows.first().innerText()).toMatch(/^"<b>envy<\/b> OR pride"\s+sins/);
  await rows.first().getByRole('button', { name: 'Run' }).click();
  await expect.poll(() => topics(page)).toEqual(['PRIDE']);

  for (const query of ['grace', 'mercy']) {
    await page.fill('#zan-te-q', query);
    await page.click('#zan-te-save');
  }
  await page.getByRole('tab', { name: 'Saved' }).click();
  // After the first click the next row may move under the pointer. The second click must not take
  // that one too: 199 live records and two new ones make 201, and one removal leaves 200.
  await page.getByRole('button', { name: 'Remove mercy' }).dblclick();
  // A deleted record yields an empty array, which flatMap drops, so what is counted is the live
  // queries in their stored order.
  const queries = (await stored(page)).flatMap(({ q, deleted }: SavedRecord) => (deleted ? [] : q));
  expect([queries.length, queries[0], queries.at(-1)]).toEqual([200, 'grace', 'search 197']);
});

test('a friend’s research opens with its answers, and comes back when it was removed by mistake', async () => {
  const received = { id: 'r1', type: 'search', mode: 'history', q: 'Why Masada?', sharedKey: 'k', at: 1 };
  const list = [{ ...received, turns: [{ id: 't1', q: 'Why Masada?', a: 'Herod built it.' }] }];
  const page = await openPage('/read/', { storage: { [KEY]: JSON.stringify(list) } });
  await page.locator('#v-1').waitFor();
  await page.keyboard.press('Shift+T');
  await page.locator('.zan-te-tabs').getByRole('tab', { name: 'Saved' }).click();
  await page.getByRole('button', { name: 'Remove Why Masada?' }).click();
  await page.getByText('No saved searches yet.').waitFor();
  await page.getByRole('button', { name: 'Undo' }).click();
  await page.locator('.zan-te-saved').getByRole('button', { name: 'Run' }).click();
  // The closed library has an excerpt of it, which nobody sees.
  const answer = page.locator('p:not(.hub-excerpt)', { hasText: 'Herod built it.' });
  await answer.waitFor();

  // The same record, whose own mode is "history", has to open with its answer from the saved list
  // of either mode.
  for (const mode of ['history', 'standard']) {
    await page.goto(new URL(`/explorer/?mode=${mode}`, page.url()).href);
    const rail = page.locator(mode === 'history' ? '#bhs-rail-saved' : '#savedList');
    await rail.getByRole('button', { name: 'Run' }).click();
    await answer.waitFor();
  }
});

test('an index that is still being made is asked for again, and then answers as a reader expects', async () => {
  // The route reads this at each request, so one handler can fail first and let the file through
  // later.
  let isMade = false;
  const replies = {
    '**/topics_index.js': (route: Route) => (isMade ? route.continue() : route.fulfill({ status: 503 })),
  };
  const page = await openModule('shared/topic-explorer', { replies });
  await page.evaluate(() => window.ZanTopicExplorer?.open('forgivness'));
  await page.getByText('Could not load topic data.').waitFor();
  // The error must have been seen before this changes, or the first request might already succeed
  // and there would be no Retry to press.
  isMade = true;
  await page.getByRole('button', { name: 'Retry' }).click();
  // The misspelt query is not typed again, so Retry has to repeat the search that failed.
  await expect.poll(() => topics(page)).toEqual(['FORGIVENESS', 'RECONCILIATION', 'MERCY']);

  const search = (text: string) =>
    page.evaluate(
      async (query) => (await window.ZanTopicExplorer?.search(query))?.matches.map(({ name }) => name),
      text,
    );
  expect((await search('what does the bible say about forgiveness'))?.[0]).toBe('FORGIVENESS');
  expect(await search('love -brotherly')).toEqual(['LOVE', 'LOVERS', 'LOVEFEASTS']);
  expect(await search('kindness -brotherly')).not.toContain('BROTHERLY KINDNESS');

  const xrefs = await page.evaluate(() => window.ZanTopicExplorer?.getXrefsForVerse('Micah 5:2'));
  // Matching the array as an object checks its length and its first entry, and leaves the other
  // seven references open.
  expect(xrefs).toMatchObject({ length: 8, 0: { ref: 'Matthew 2:6' } });
});
