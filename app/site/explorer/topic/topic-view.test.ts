/*
 * Drives the topic view in a real browser, from opening a topic by link, list or search to leaving
 * it again. Some tests use the topics that the site serves; others answer the request for the
 * topics file with a small fixture, so that counts, texts and failures can be foreseen. The tests
 * check what a user would notice: the text on the page, the address, the history, the clipboard
 * and the saved items.
 */
import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { addressOf, submit } from '../../../../tools/testing/explorer';
import { openPage } from '../../../../tools/testing/page';
import { libraryInUse } from '../../../../tools/testing/research';
import { dataFileText } from '../../lib/bible/data-file';
import { stored } from '../../research/core/test-library';

/**
 * Each entry is there for a case: markup in a title, a passage long enough to be cut, a whole
 * chapter, a reference that cannot be read, a verse that does not exist, an entry without a title,
 * a passage that occurs twice, and a sub-topic without references.
 */
const TOPICS = [
  {
    n: 'GRACE',
    e: [
      { t: 'A <b>gift</b>', r: ['EPH|2:8-9', 'EZE|37:1-14', 'PSA|23', 'nonsense', 'JHN|3:99'] },
      { t: '', r: ['JHN|1:17', 'PSA|23'], x: 'Mercy' },
    ],
  },
  { n: 'MERCY', e: [{ t: 'None' }] },
];

const topicsFile = (route: Route) => route.fulfill({ body: dataFileText('TOPICS', TOPICS) });

// Opening a topic must add exactly one step to the history. One Back then shows the list, Forward
// the topic again, and two more Backs lead past the list to the home page.
test('Back closes a topic, and then leaves the page', async () => {
  const page = await openPage('/');
  await page.locator('a[href="/explorer/"]').first().click();
  await page.locator('#letterList').getByText('AARON').click();
  await page.locator('.exp-verse-row').first().waitFor();
  await page.goBack();
  await page.locator('#viewBrowse').waitFor();
  await page.goForward();
  await page.locator('#topicHead').getByText('AARON').waitFor();
  await page.goBack();
  await page.goBack();
  expect(new URL(page.url()).pathname).toBe('/');
});

// Neither word is the name of the topic that opens, so the head has to say which name was asked
// for.
test.each([
  ['anxiety', 'CARE'],
  ['shalom', 'PEACE'],
])('who asks for %s is led to %s, and told so', async (asked, topic) => {
  const page = await openPage(`/explorer/?topic=${asked}`);
  await page.locator('#topicHead').getByText(`${asked} is found under this name.`).waitFor();
  expect(await page.textContent('#topicHead h2')).toBe(topic);
});

test('what the atlas calls something that no topic is about is looked for in the Bible, and not guessed', async () => {
  const page = await openPage('/explorer/?topic=Via%20Maris');
  await page.getByText('Topic not found in the concordance.').waitFor();
  await page.getByRole('link', { name: 'Find “Via Maris” in the Bible' }).click();
  await expect.poll(() => page.inputValue('#qbox')).toBe('Via Maris');
});

test('what lies below a topic is there again after a reload', async () => {
  // The search comes from the address and the answer further down from the library, so each has
  // its own way of surviving the reload.
  const page = await openPage('/explorer/?mode=search&q=eden', { storage: stored(libraryInUse()) });
  const lookAtTopic = async () => {
    // The reload comes after the topic is closed again, so what is awaited next has to be restored
    // and cannot just be left over on the page.
    await page.locator('#letterList').getByText('AARON').click();
    await page.getByRole('button', { name: '← Explorer' }).click();
    await page.reload();
  };
  await page.locator('.exp-hit').first().waitFor();
  await lookAtTopic();
  await page.locator('.exp-hit').first().waitFor();
  expect(await addressOf(page)).toBe('?mode=search&q=eden');

  await page.click('#expLibBtn');
  await page.getByLabel('Open Is grace a licence to sin?').click();
  await page.locator('.exp-answer').waitFor();
  await lookAtTopic();
  await page.locator('.exp-answer').waitFor();
});

// The number before each verse and the reference at the end are part of the copied text, though
// the row itself shows an excerpt.
test('a passage of a topic is copied with a line for each verse, as from the reader', async () => {
  const page = await openPage('/explorer/?topic=GRACE', { replies: { '**/topics.js': topicsFile } });
  await page.getByRole('button', { name: 'Actions for Ephesians 2:8-9' }).click();
  await page.getByRole('menuitem', { name: 'Copy text' }).click();
  await expect
    .poll(() => page.evaluate(() => navigator.clipboard.readText()))
    .toMatch(/^8\. For by grace .*\n9\. Not of works.*\n— Ephesians 2:8-9$/);
});

test('a topic shows its verses, four of which can be compared, and is saved in the library', async () => {
  const page = await openPage('/explorer/#topic=grace', {
    replies: { '**/topics.js': topicsFile },
    storage: { zan_saved_topics_v1: JSON.stringify([{ n: 'MERCY', at: 5 }]) },
  });
  // Taken before the topic is drawn. The old address with a hash and a small name is rewritten to
  // the topic's own name, and the length must stay the same, or Back would lead to the old
  // address.
  const entries = await page.evaluate(() => history.length);
  await page.locator('.exp-verse-row').first().waitFor();
  expect([await addressOf(page), await page.evaluate(() => history.length)]).toEqual([
    '?topic=GRACE',
    entries,
  ]);
  // The title's markup appears as plain text, and the untitled entry is named by its place. All
  // five references are counted, even the one that cannot be read.
  await expect
    .poll(() => page.locator('.exp-sub-head > *').allTextContents())
    .toEqual(['A <b>gift</b>', '5 refs', 'Sub-topic 2', '2 refs']);
  // The unreadable reference gets no row, so the fourth text belongs to John 3:99, which can be
  // read but has no verse.
  expect((await page.locator('.vtxt').allTextContents()).slice(0, 4)).toEqual([
    expect.stringMatching(/^For by grace.*should boast\.$/),
    expect.stringMatching(/^The hand of the LORD.*thou knowest\.…$/),
    expect.stringContaining('is my shepherd'),
    '(verse text unavailable)',
  ]);

  const buttons = page.locator('.exp-cmp-btn');
  // Psalm 23 is chosen first, and its second row, the last button, gets a tick as well because it
  // is the same passage. The click on place 4 would make a fifth passage and has no effect; it is
  // forced so that Playwright does not wait for the button to become usable.
  for (const place of [2, 0, 1, 3, 4]) await buttons.nth(place).click({ force: place === 4 });
  expect(await buttons.allTextContents()).toEqual(['✓', '✓', '✓', '✓', 'Compare', '✓']);
  await buttons.nth(3).click();
  await page.getByText('Compare side-by-side').click();
  // After John 3:99 is taken out again, the panel keeps the order of choosing, not that of the
  // page.
  expect(await page.locator('#expCmpPanel h4').allTextContents()).toEqual([
    'Psalms 23',
    'Ephesians 2:8-9',
    'Ezekiel 37:1-14',
  ]);

  await page.click('#topicBookmark');
  await page.getByText('See also: Mercy →').click();
  await page.getByText('No verses in this sub-topic.').waitFor();
  // Going from one topic straight to another keeps the comparison; the end of this test shows that
  // leaving for the search clears it.
  expect(await page.textContent('#expCmpBar')).toContain('3 verses selected');
  // MERCY was put into the storage before the page opened, so it shows as saved at once. Removing
  // it leaves just GRACE, which was saved by the click above.
  await page.getByText('★ Saved').click();
  await page.getByText('☆ Save topic').waitFor();
  expect(await page.evaluate(() => window.ChatHistory?.listSavedItems())).toMatchObject([
    { id: 'topic_grace', n: 'GRACE' },
  ]);
  await page.getByText('▾ Collapse All').click();
  expect(await page.locator('.exp-sub-card[open]').count()).toBe(0);

  await submit(page, 'grace');
  await page.click('.exp-match[data-name="GRACE"]');
  await page.getByText('★ Saved').waitFor();
  expect(await page.locator('#expCmpBar:visible, #expCmpPanel').count()).toBe(0);
});

test('topics that cannot be had or found are said so, and one that comes late stays unseen', async () => {
  // The route handler calls whatever `reply` holds at that moment, so the test can change the
  // server's behaviour without setting up a new route.
  let reply: (route: Route) => unknown = (route) => route.fulfill({ status: 503 });
  const page = await openPage('/explorer/?topic=xyzzy', {
    replies: { '**/topics*.js': (route: Route) => reply(route) },
  });
  await page.locator('#subList').getByText('Could not load topic data.').waitFor();
  await page.locator('#otd').getByText('Could not load topic data.').waitFor();

  // The page may fetch what else it needs of the topics meanwhile.
  const held = new Promise<Route>((resolve) => {
    // A promise's executor runs at once, so this handler is in place before Retry is clicked.
    reply = (route) => (route.request().url().endsWith('/topics.js') ? resolve(route) : route.abort());
  });
  await page.locator('#subList').getByText('Retry').click();
  await page.click('#expTabSearch');
  reply = (route) => route.continue();
  // The topics arrive only now, after the user has gone to the search. That is the late answer
  // which must not bring the topic view back.
  await topicsFile(await held);
  await page.locator('#otd').getByText('Retry').click();
  await page.locator('.exp-topic-of-day').waitFor();
  expect(await page.isVisible('#viewTopic')).toBe(false);

  // The list still offers AARON, but the topics that were delivered late hold only GRACE and
  // MERCY. A topic that is not found leaves the address as it was.
  await page.locator('#letterList').getByText('AARON').click();
  await page.getByText('Topic not found in the concordance.').waitFor();
  expect(await addressOf(page)).toBe('?mode=search');
});
