/*
 * Drives the explorer page in a browser and checks what a change of mode does to the query, the
 * address, the focus and the answers. The tests act through tabs, keys and the box, then read the
 * outcome from the DOM, `window.ExplorerModes` or local storage. Where a reply matters it is
 * stubbed by its route, so that requests can be counted or held back. Within a test the steps
 * build on one another: the text, category and mode left by one are what the next starts from.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import {
  addressOf,
  sessionsOf,
  submit,
  suggestionsReply,
  websiteReplies,
} from '../../../../tools/testing/explorer';
import { asksBeforeLeaving, openPage, press } from '../../../../tools/testing/page';
import { GUIDE, researchReplies } from '../../../../tools/testing/research';
import { service, signedIn } from '../../../../tools/testing/service';

const modeOf = (page: Page) => page.evaluate(() => window.ExplorerModes?.getMode());
const focused = (page: Page) => page.evaluate(() => document.activeElement?.id);

test('tabs, keys and Back switch the modes, and the query goes along', async () => {
  // `browse` opens Standard AI, and the parameter is gone from the address afterwards.
  const page = await openPage('/explorer/?mode=browse');
  expect([await modeOf(page), await focused(page), await addressOf(page)]).toEqual([
    'mode:standard',
    'qbox',
    '',
  ]);
  await page.selectOption('#qCategory', 'cat:doctrine');
  await submit(page, 'grace');
  await page.locator('.exp-match').first().waitFor();
  expect(await addressOf(page)).toBe('?q=grace&cat=doctrine');

  // Standard is the current mode already, and a click on its tab still puts the focus into the
  // box.
  await page.click('#expTabStandard');
  expect(await focused(page)).toBe('qbox');
  // Stored work uses `dr` as a mode's name, but `setMode` doesn't take it: it returns false and
  // the answer's place stays visible.
  expect(await page.evaluate(() => window.ExplorerModes?.setMode('dr'))).toBe(false);
  expect(await page.isVisible('#qCurAnswer')).toBe(true);

  // With the arrow keys the focus stays on the tabs, unlike after a click, so a second arrow can
  // follow at once.
  await page.press('#expTabStandard', 'ArrowLeft');
  expect([await focused(page), await page.textContent('#qRunBtn')]).toEqual(['expTabSearch', 'Search Bible']);
  expect(await page.locator('#qanswer *, #qresults *, #qqatop *').count()).toBe(0);
  // Search shows all categories, yet the choice isn't lost: `cat=doctrine` is in the address again
  // once History is entered.
  expect(await page.inputValue('#qCategory')).toBe('cat:all');
  await page.keyboard.press('ArrowLeft');
  expect([await focused(page), await addressOf(page)]).toEqual([
    'expTabHistory',
    '?cat=doctrine&mode=history',
  ]);
  expect(await page.locator('#viewBrowse:visible, #cats:visible').count()).toBe(0);
  // The address has dropped `q` here, but the box still holds the text.
  expect(await page.inputValue('#qbox')).toBe('grace');
  await page.fill('#qbox', 'Masada');
  expect(await page.inputValue('#qbox')).toBe('Masada');

  // History was entered from Search by the last arrow key, so one step back has to give Search.
  await page.goBack();
  await expect.poll(() => modeOf(page)).toBe('mode:search');
});

test('a question that was typed isn’t left unasked, unless it has run; a word is', async () => {
  const page = await openPage('/explorer/?mode=standard', { replies: websiteReplies });
  // A single word may be lost without asking, while the full question below may not, until Enter
  // has run it.
  await page.fill('#qbox', 'suffering');
  expect(await asksBeforeLeaving(page)).toBe(false);
  await page.fill('#qbox', 'Why did Jonah flee?');
  expect(await asksBeforeLeaving(page)).toBe(true);
  await page.press('#qbox', 'Enter');
  expect(await asksBeforeLeaving(page)).toBe(false);
  await page.click('#expTabSearch');
  await page.getByText('Jonah 1:3').waitFor();
  await page.fill('#qbox', 'fish');
  expect(await asksBeforeLeaving(page)).toBe(false);
});

test('without a question, Standard AI has no heading for one', async () => {
  const page = await openPage('/explorer/');
  await page.click('[data-mode="mode:deep"]');
  // Both conditions have to hold for one element, so the same words elsewhere on the page don't
  // count as the heading.
  await page.getByText('Deep Research', { exact: true }).and(page.locator('#qqatop span')).waitFor();
  await page.click('#expTabStandard');
  expect(await page.locator('#qqatop *').count()).toBe(0);
});

test('a run that comes before its module is handed over once, though mounting announces the module again', async () => {
  const page = await openPage('/explorer/?mode=search');
  const runs = await page.evaluate(() => {
    const runs: unknown[] = [];
    const announce = () =>
      window.dispatchEvent(new CustomEvent('qv:module-ready', { detail: { name: 'DoctrineTrace' } }));
    // The module is taken away before the run, so the query has to wait for it.
    Reflect.set(window, 'QvDoctrineTrace', undefined);
    window.ExplorerModes?.setMode('trace');
    runs.push(window.ExplorerModes?.runCurrent(' grace '));
    let mounts = 0;
    Reflect.set(window, 'QvDoctrineTrace', {
      // Only the first mount announces: `mounts++` gives 0 then and 1 the next time. That
      // announcement comes while the outer one is still being handled, which is when a query could
      // be handed over twice.
      mount: () => mounts++ || announce(),
      run: (q: string) => runs.push(q),
    });
    announce();
    return runs;
  });
  // False is what `runCurrent` returned while the module was away. The query follows once, with
  // its spaces trimmed.
  expect(runs).toEqual([false, 'grace']);
});

test('suggestions are kept for a day, and a saved search runs in its mode until it is deleted', async () => {
  let requests = 0;
  const page = await openPage('/explorer/', {
    replies: {
      '**/api/dr-suggest?*': (route: Route) => {
        requests++;
        return route.fulfill({ json: suggestionsReply });
      },
    },
  });
  await page.getByText('What does it mean to be born of water and of t…').waitFor();
  await page.reload();
  // This suggestion comes from what was stored at the first load, as the count of one request
  // shows.
  await page.getByText('Who was Melchizedek?').click();
  expect([requests, await addressOf(page)]).toEqual([1, '?q=Who+was+Melchizedek%3F']);

  await page.click('#expTabSearch');
  await page.fill('#qbox', ' Melchizedek ');
  // Two quick clicks must leave one saved search; the stored array below is matched with exactly
  // one entry.
  await page.dblclick('#qsave');
  await page.click('#expTabStandard');
  // Leaving Search and emptying the box makes sure that Run brings back both the mode and the
  // query from the saved entry.
  await page.fill('#qbox', '');
  await page.locator('#savedList').getByText('Run').click();
  await page.getByText('11 results').waitFor();

  await page.getByLabel('Remove “Melchizedek”').click();
  await press(page, 'Undo');
  await page.getByLabel('Remove “Melchizedek”').click();
  await page.locator('#savedList').getByText('No saved searches yet.').waitFor();
  // A deleted search leaves the list but stays in storage, marked as deleted. Saving the same
  // query again then shows one row.
  const stored = await page.evaluate(() => JSON.parse(localStorage.zan_topic_saved_v1));
  expect(stored).toMatchObject([{ q: 'Melchizedek', mode: 'mode:search', deleted: true }]);
  await page.click('#qsave');
  expect(await page.locator('#savedList li').count()).toBe(1);

  // One second more than a day, so the stored suggestions have run out and the reload makes the
  // second request.
  await page.clock.fastForward('24:00:01');
  await page.reload();
  await expect.poll(() => requests).toBe(2);
});

test('a sign-out takes every mode’s answer off the page, and one that is still to come with it', async () => {
  const held: Route[] = [];
  const page = await openPage(
    '/explorer/',
    await signedIn(await signUp(service), {
      replies: {
        ...websiteReplies,
        ...researchReplies,
        '**/api/dr-passage-guide': (route: Route) =>
          route.request().postDataJSON().ref === 'John 3' ? held.push(route) : route.fulfill({ json: GUIDE }),
      },
    }),
  );
  // Passage comes last on purpose: the page is still in that mode when the held query for John 3
  // is submitted.
  const runs = [
    ['#expTabSearch', '.exp-hit'],
    ['#expTabStandard', '.exp-answer .bd[data-whole]'],
    ['#expTabDeep', '.dr-turn:not([aria-busy])'],
    ['#expTabTrace', '.qvdt-timeline'],
    ['#expTabHistory', '.bhs-answer:not([aria-busy])'],
    ['#expTabPassage', '.pg-card'],
  ] as const;
  for (const [tab, answer] of runs) {
    await page.click(tab);
    await submit(page, 'Acts 2');
    await page.locator(answer).waitFor();
  }
  await submit(page, 'John 3');
  // The sign-out must fall while the request is under way, so the test waits until the route has
  // caught it.
  await expect.poll(() => held.length).toBe(1);

  await page.evaluate(() => window.CloudAccount?.signOut());
  // The page may have dropped the request by now, in which case fulfilling it fails, and that is
  // ignored. If the reply does arrive, it must not bring a card back.
  await held[0]?.fulfill({ json: GUIDE }).catch(() => {});
  for (const [tab, answer] of runs) {
    await page.click(tab);
    expect([await page.locator(answer).count(), await page.inputValue('#qbox')], tab).toEqual([0, '']);
  }
  // Passage was the last tab clicked in the loop, so its mode is all that the address keeps.
  expect([await addressOf(page), await sessionsOf(page)]).toEqual(['?mode=passage', []]);
});

test('what a mode can’t answer finds its verses and topics all the same', async () => {
  const page = await openPage('/explorer/');
  const found = page.locator('.exp-matches:visible');
  // The page was opened without signing in. Each mode gets a misspelt reference and a misspelt
  // word, and has to offer the verse and the topic for them.
  for (const tab of ['Passage', 'Trace', 'History', 'Deep']) {
    await page.click(`#expTab${tab}`);
    await submit(page, 'Jhon 3 16');
    const verse = found.getByRole('link', { name: 'Go to John 3:16' });
    expect(await verse.getAttribute('href')).toBe('/read/?ref=John%203%3A16');
    await submit(page, 'anxeity');
    await found.getByRole('link', { name: /^Philippians 4:6/ }).waitFor();
  }
  // The loop ends in Deep Research, so the topic is opened from there.
  await found.getByRole('button', { name: /ANXIETY/ }).click();
  await page.locator('#topicHead', { hasText: 'ANXIETY' }).waitFor();
});
