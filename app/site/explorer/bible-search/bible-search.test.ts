/*
 * Drives the Bible search in a browser page, from the typed query to the listed references, the
 * status line and the side panel. `found` submits a query, waits for the scan to end and returns
 * the references in their order. Within a test the steps share one page, so a later one may rest
 * on the scope, the bookmark or the chosen row that an earlier one left.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { submit } from '../../../../tools/testing/explorer';
import { openPage } from '../../../../tools/testing/page';

const statusOf = (page: Page) => page.textContent('#kjvSearchStatus');
const refsOf = (page: Page) => page.locator('.exp-hit > a').allTextContents();

async function found(page: Page, q: string): Promise<string[]> {
  await submit(page, q);
  // Rows are added book by book, so reading them while the status says “Searching” could give a
  // part of the list. `attached` is enough, as the status may be empty, and an empty element need
  // not count as visible.
  await page.locator('#kjvSearchStatus', { hasNotText: 'Searching' }).waitFor({ state: 'attached' });
  return refsOf(page);
}

test('phrases, exclusions, the scope and the cap', async () => {
  const page = await openPage('/explorer/?mode=search');
  const beginnings = await found(page, '"in the beginning"');
  expect([beginnings[0], beginnings.includes('John 1:1')]).toEqual(['Genesis 1:1', true]);
  // John 1:1 has the phrase and also “word”, so the exclusion must drop it while Genesis 1:1 stays
  // first.
  const others = await found(page, '"in the beginning" -word');
  expect([others[0], others.includes('John 1:1')]).toEqual(['Genesis 1:1', false]);
  expect([await found(page, '"jesus wept"'), await statusOf(page)]).toEqual([['John 11:35'], '1 result']);

  await page.getByLabel('Bookmark John 11:35').click();
  expect(await page.getByLabel('Bookmark John 11:35').textContent()).toBe('★');
  // The bookmark is taken away through the library and not through the row, and the star must
  // still follow.
  await page.evaluate(() => window.ZanLibrary?.toggleBookmark('John 11:35'));
  expect(await page.getByLabel('Bookmark John 11:35').textContent()).toBe('☆');
  // A click on a marked word reaches its row and chooses it. The choice must outlast the change of
  // tabs, since the tray button is used only after coming back.
  await page.click('.exp-hit mark');
  await page.click('#expTabStandard');
  await page.click('#expTabSearch');
  await page.locator('#kjvSelBar').getByText('Builder Tray').click();
  expect(await page.evaluate(() => window.BuilderTray?.items())).toMatchObject([
    { ref: 'John 11:35', source: 'Explorer' },
  ]);

  // The typed apostrophe is curly and the one in the text is straight, yet they must match.
  expect((await found(page, 'father’s house mansions'))[0]).toBe('John 14:2');
  const marked = page.locator('.exp-hit').first().locator('mark');
  expect(await marked.allTextContents()).toEqual(["Father's", 'house', 'mansions']);
  // A new query starts without a chosen row, so the bar of the earlier choice must be gone.
  expect(await page.isVisible('#kjvSelBar')).toBe(false);
  await found(page, 'love');
  expect(await statusOf(page)).toBe('200 results (first 200)');
  // A change of scope runs the present query again without a submit.
  await page.selectOption('#kjvScope', 'nt');
  expect((await refsOf(page))[0]).toBe('Matthew 5:43');
  await page.selectOption('#kjvScope', 'all');
  // Two letters are enough for a search. Whole words are scanned first, so the town in Joshua 7:2
  // leads, and the list then fills up to its cap of 200.
  expect([(await found(page, 'Ai'))[0], await statusOf(page)]).toEqual([
    'Joshua 7:2',
    '200 results (first 200)',
  ]);
  await found(page, '-love');
  expect(await page.textContent('#kjvSearchResults')).toContain('No verses match “-love”.');
  // One letter is below the minimum of two, so the query counts as empty and leaves neither rows
  // nor a status.
  expect([await found(page, 'a'), await statusOf(page)]).toEqual([[], '']);
});

test('verses with the phrase come first, and then all that have its words', async () => {
  const page = await openPage('/explorer/?mode=search');
  const labour = await found(page, 'labour in vain');
  expect(labour[0]).toBe('Psalms 127:1');
  // “Your labour is not in vain” has the words apart, so this verse must not be among the first
  // four rows.
  expect(labour.slice(4)).toContain('1 Corinthians 15:58');
  expect(await statusOf(page)).toBe('8 results');
  // The first two are the ones that the quoted phrase finds below. Genesis 13:2 has both words,
  // but apart.
  expect((await found(page, 'gold silver')).slice(0, 3)).toEqual([
    'Ezra 1:10',
    '1 Corinthians 3:12',
    'Genesis 13:2',
  ]);
  expect(await statusOf(page)).toBe('164 results');
  await found(page, 'bread wine');
  const texts = await page.locator('.exp-hit .hub-quote').allTextContents();
  // Keeps the verses that lack either word, whatever their order, and expects none.
  expect(texts.filter((text) => !/bread.*wine|wine.*bread/i.test(text))).toEqual([]);
  expect(await found(page, 'jesus wept')).toEqual(['John 11:35', 'Matthew 26:75', 'Mark 14:72']);
  expect(await found(page, '"gold silver"')).toEqual(['Ezra 1:10', '1 Corinthians 3:12']);
});

test("a psalm's title is searched, but goes to no other tool as words of its first verse", async () => {
  const page = await openPage('/explorer/?mode=search');
  expect(await found(page, '"came unto him, after he had gone in to Bath-sheba"')).toEqual(['Psalms 51:1']);
  await page.getByLabel('Actions for Psalms 51:1').click();
  await page.getByRole('menuitem', { name: 'Copy text' }).click();
  // The phrase was found in the psalm's title, but the copied text must begin with the verse
  // itself.
  await expect.poll(() => page.evaluate(() => navigator.clipboard.readText())).toMatch(/^Have mercy upon me/);
});

test('verses without the very words are said to be such, and Hebrew is no slip for English', async () => {
  const page = await openPage('/explorer/?mode=search');
  const remark = () => page.locator('#kjvSearchResults .hub-hint').allTextContents();
  expect(await found(page, 'ruach')).toContain('Isaiah 61:1');
  expect(await remark()).toEqual([expect.stringContaining('Hebrew')]);
  // The query is a Hebrew word, so the mark falls on the English word that stands for it.
  expect(await page.locator('.exp-hit mark').first().textContent()).toBe('spirit');
  expect(await found(page, 'shepard')).toContain('Psalms 23:1');
  expect(await remark()).toEqual([expect.stringContaining('No verse has it word for word')]);
  // The right spelling is found word for word, so the remark on the misspelt query must go.
  await found(page, 'shepherd');
  expect(await remark()).toEqual([]);
});

test('a typed reference opens in the side panel, where the keys choose another verse', async () => {
  const page = await openPage('/explorer/?mode=search&q=John+3:16');
  const link = page.getByRole('link', { name: 'Go to John 3:16' });
  expect([await link.getAttribute('href'), await statusOf(page)]).toEqual([
    '/read/?ref=John%203%3A16',
    'Go to John 3:16',
  ]);
  // The status says it to those who don't see the row.
  expect(await page.locator('#kjvSearchStatus').getAttribute('class')).toContain('visually-hidden');
  await link.click();
  await page.locator('#exp-vp-v-16.sel').waitFor();
  expect(await page.textContent('#exp-vp-ref')).toBe('John 3:16');
  await page.keyboard.press('ArrowDown');
  expect(await page.textContent('#exp-vp-ref')).toBe('John 3:17');

  await page.click('#exp-vp-v-36');
  await page.keyboard.press('ArrowDown');
  // Verse 36 is the chapter's last, so the arrow key must stay on it. The double click must put it
  // into the tray once, not twice.
  await page.dblclick('#exp-vp-tray');
  expect(await page.evaluate(() => window.BuilderTray?.items())).toMatchObject([{ ref: 'John 3:36' }]);
  await page.clock.runFor(1600);
  await page.click('#exp-vp-tray');
  await page.getByText('John 3:36 is already in the Builder Tray').waitFor();
  await expect.poll(() => page.textContent('#exp-vp-tray')).toBe('Add to Builder Tray');
  expect(await page.getAttribute('#exp-vp-reader-link', 'href')).toBe('/read/?ref=John%203%3A36');
  await page.keyboard.press('Escape');
  expect(await page.locator('.exp-vp-verse').count()).toBe(0);
  // Closing the panel must give the focus back to the link that opened it.
  expect(await link.evaluate((element) => element === document.activeElement)).toBe(true);

  await found(page, 'Isaiah 52:13-53:12');
  await page.getByRole('link', { name: 'Go to Isaiah 52:13-53:12' }).click();
  await page.locator('#exp-vp-v-53-12.sel').waitFor();
  // The range crosses a chapter: 52:13-15 gives 3 verses and 53:1-12 gives 12, together 15.
  expect(await page.locator('.exp-vp-verse.sel').count()).toBe(15);
});

test('books that cannot be read are said so, and a late one paints nothing', async () => {
  const genesis: Route[] = [];
  let isDown = true;
  const page = await openPage('/explorer/?mode=search', {
    replies: {
      '**/sermon/v/*': (route: Route) => {
        if (isDown) return route.fulfill({ status: 503 });
        // Once the books can be read again, requests for Genesis are held here unanswered, so the
        // test decides when they arrive.
        return route.request().url().includes('GEN') ? genesis.push(route) : route.continue();
      },
    },
  });
  await found(page, 'grace');
  // The pattern also looks across line breaks, and fails if “No verses” stands anywhere after the
  // message.
  expect(await page.innerText('#kjvSearchMount')).toMatch(/^Could not load Bible text\.(?!.*No verses)/s);
  await page.evaluate(() => window.openVersePanel?.('John 3:16', 'JHN', 3, 16));
  await page.getByText('(could not load verse text)').waitFor();

  isDown = false;
  // Nothing is awaited between these calls, so the search and the panel are each asked for Acts
  // while Genesis is still on its way.
  await page.evaluate(() => {
    window.QvKjvSearch?.run('beginning');
    window.openVersePanel?.('Genesis 1:1', 'GEN', 1, 1);
    window.QvKjvSearch?.run('Acts 2');
    window.openVersePanel?.('Acts 2:38', 'ACT', '2', '38');
  });
  await page.locator('#exp-vp-v-38.sel').waitFor();
  // Genesis is let through only after Acts is drawn. Waiting for its load gives a late answer the
  // chance to paint over Acts before the check.
  await genesis[0]?.continue();
  // The empty `then` keeps the loaded verses from being sent back out of the page.
  await page.evaluate(() => window._expLoadBookVerses?.('GEN').then(() => {}));
  expect([await page.textContent('.exp-vp-chapter-title'), await statusOf(page)]).toEqual([
    'Acts 2',
    'Go to Acts 2',
  ]);
});
