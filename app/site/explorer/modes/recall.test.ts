/*
 * Checks how stored sessions and library items come back on the explorer page. One page is opened
 * with two sessions in storage, and further work is sent to it as the events that the library
 * uses. The steps run in order on that page, so each one also shows that it replaces what the one
 * before had left.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { addressOf } from '../../../../tools/testing/explorer';
import { openPage, stopClock } from '../../../../tools/testing/page';
import { libraryOf, session, stored } from '../../research/core/test-library';

/**
 * The second turn has no answer, which its card has to say instead of staying blank.
 */
const turns = [
  { id: 't1', q: 'First?', a: 'See John 3:16.' },
  { id: 't2', q: 'Last?', a: '' },
];
/**
 * Damaged on purpose: a repeated name, an entry without one, a count as text and missing fields.
 * Two rows come of it, with `other` and 0 filling the gaps.
 */
const matches = [
  { name: 'GRACE', refs: '1200', entries: 3 },
  { name: 'GRACE' },
  {},
  { name: 'HOPE', category: 'virtues' },
];
/**
 * The total is larger than the number of matches, so the status line shows whether the stored
 * total is used.
 */
const search = { q: 'favour', category: 'cat:doctrine', key: 'k', matches, total: 40, ts: 1 };

const openItem = (page: Page, item: object, focus?: object) =>
  page.evaluate((detail) => window.dispatchEvent(new CustomEvent('qv:library-open', { detail })), {
    item,
    focus,
  });
const cardOf = (page: Page) => page.locator('.exp-answer:visible').locator('h2, .bd').allTextContents();

/** What Share would hand to the friends' picker. */
const shared = (page: Page) =>
  page.evaluate(
    () =>
      new Promise((handed) => {
        // The picker's `open` is replaced to catch the snapshot. Being signed in is faked for the
        // click alone and set back right after it, since later steps expect a signed-out page.
        const { CloudAccount, QvShareWithFriend } = window;
        const isSignedIn = CloudAccount?.isSignedIn;
        Object.assign(QvShareWithFriend ?? {}, {
          open: ({ snapshot }: { snapshot: unknown }) => handed(snapshot),
        });
        Object.assign(CloudAccount ?? {}, { isSignedIn: () => true });
        document.getElementById('expShareBtn')?.click();
        Object.assign(CloudAccount ?? {}, { isSignedIn });
      }),
  );

test('stored work comes back as it was, and only a bare query is asked again', async () => {
  const page = await openPage('/explorer/?mode=search#chat=c1', {
    storage: stored(
      libraryOf([session('c1', { turns, search }), session('c2', { turns: turns.slice(0, 1) })]),
    ),
  });
  await page.locator('[data-turn-id="t2"]').waitFor();
  expect(await cardOf(page)).toEqual(['Last?', 'Answer not saved']);
  expect(await page.isVisible('#expExportBar'), 'there is no answer to hand on').toBe(false);
  // The search's own query goes before the first turn's, so the box has `favour` and not `First?`.
  expect([await page.inputValue('#qbox'), await page.inputValue('#qCategory')]).toEqual([
    'favour',
    'cat:doctrine',
  ]);
  expect(await page.textContent('#qstatus')).toContain('40 topics matched (restored)');
  expect(await page.locator('.exp-match small').allTextContents()).toEqual([
    'other · 1,200 references · 3 sub-topics',
    'virtues · 0 references · 0 sub-topics',
  ]);
  expect(await addressOf(page)).not.toContain('#');

  // This item has a query but no result, so it is asked again, which without an account ends in
  // the request to sign in.
  await openItem(page, { type: 'search', mode: 'mode:standard', q: 'mercy' });
  await page.getByText('Sign in to use AI features.').waitFor();

  await stopClock(page);
  await openItem(
    page,
    { id: 's1', type: 'search', mode: 'ai', turns: [null, ...turns], search },
    { resultName: 'HOPE' },
  );
  // The focus is applied 180 ms after the recall, so 200 ms on the stopped clock are enough to
  // reach it.
  await page.clock.runFor(200);
  expect(await page.locator('.exp-recall-hit[data-name="HOPE"]').count()).toBe(1);
  await page.clock.resume();
  await page.click('#qsave');
  // The `null` among the turns is dropped, and the first real turn is the one shown.
  expect(await cardOf(page)).toEqual(['First?', 'See John 3:16.']);
  expect(await shared(page), 'what is on the page is shared, not the user’s last session').toMatchObject({
    sourceUrl: expect.stringContaining('item=s1'),
  });
  await page.evaluate(() =>
    window.dispatchEvent(
      new CustomEvent('qv:chat-history-open', { detail: { session: window.ChatHistory?.switchTo('c2') } }),
    ),
  );
  expect(await shared(page)).toMatchObject({ sourceUrl: expect.stringContaining('item=c2') });

  await openItem(page, { type: 'search', mode: 'history', q: 'Masada', filters: { era: 'second_temple' } });
  await page.getByText('Sign in to use the Historical Search AI.').waitFor();
  expect([await page.inputValue('#qbox'), await page.inputValue('#bhs-era')]).toEqual([
    'Masada',
    'second_temple',
  ]);
  // The last turn is shown in History, and its text is found under `answer` as well as under `a`.
  await openItem(page, {
    type: 'search',
    mode: 'history',
    turns: [...turns, { q: 'Nicaea?', answer: 'In 325.' }],
  });
  expect(await cardOf(page)).toEqual(['Nicaea?', 'In 325.']);

  await openItem(page, { type: 'topic', mode: 'standard', n: 'HOPE' });
  await page.locator('#topicHead').getByText('HOPE').waitFor();
});
