/*
 * Drives the history mode in a real browser page, from the question through the streamed answer to
 * the stored session and the saved rail. Requests are answered by canned replies, held back, or
 * streamed piece by piece, so that a test can look at the page while an answer is still coming.
 * Time is moved by the page's clock rather than waited for. Each test signs up its own user, so
 * the sessions and searches of one don't show up in another.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import {
  historyReply,
  SCROLLS_ANSWER,
  sessionsOf,
  submit,
  websiteReplies,
} from '../../../../tools/testing/explorer';
import { openPage } from '../../../../tools/testing/page';
import { TRACE } from '../../../../tools/testing/research';
import { service, settle, signedIn } from '../../../../tools/testing/service';
import { streamingService } from '../../../../tools/testing/stream';

/**
 * One record of the stream. The newline ends it, and a test below leaves it out on purpose.
 */
const line = (record: object) => `${JSON.stringify(record)}\n`;
const said = (page: Page, text: string) => page.locator('#bhs-status').getByText(text).waitFor();
const railOf = (page: Page) => page.locator('#bhs-rail-saved .hub-row-main').allTextContents();

test('an answer gets its card, is stored with its filters, and comes back on another device', async () => {
  const user = await signUp(service);
  // An entry of the old list, without an id or filters. Opening the mode migrates it, so it is in
  // the rail before the first search.
  const storage = { bhs_saved_v1: JSON.stringify([{ q: 'Masada', at: 5 }]) };
  const page = await openPage(
    '/explorer/?mode=history',
    await signedIn(user, { replies: websiteReplies, storage }),
  );
  await settle(page);
  await page.getByRole('button', { name: 'Second Temple' }).click();
  await page.click('[data-bhscat="manuscript"]');
  // The wait starts before the question is submitted, so that the request can't slip by unseen.
  const [request] = await Promise.all([
    page.waitForRequest('**/api/history-search'),
    submit(page, 'The scrolls'),
  ]);
  // The source type and the region are still "all", and askHistory leaves such filters out of the
  // body.
  expect(request.postDataJSON()).toEqual({
    query: 'The scrolls',
    category: 'manuscript',
    era: 'second_temple',
  });

  await page.locator('.bhs-gallery').scrollIntoViewIfNeeded();
  // Polled, because the pictures come from requests of their own. The third keeps its placeholder.
  await expect.poll(() => page.locator('.bhs-thumb').allTextContents()).toEqual(['', '', '◻']);
  // The first was found by its caption, and has the licence of the file that was found.
  expect(await page.locator('.bhs-gallery small').allTextContents()).toEqual([
    'CC BY 2.0',
    'CC BY-SA 4.0',
    'Public domain',
  ]);
  expect(await railOf(page)).toEqual(['The scrolls', 'Masada']);
  const filters = { category: 'manuscript', era: 'second_temple', sourceType: 'all', region: 'all' };
  // Not awaited yet: the promise resolves only when the copy button writes its HTML, so awaiting
  // it here would hang. The patch has to be in place before the click.
  const markup = page.evaluate(() => {
    const { setData } = DataTransfer.prototype;
    return new Promise<string>((resolve) => {
      DataTransfer.prototype.setData = function (type, text) {
        if (type === 'text/html') resolve(text);
        // The real method still runs, so the clipboard can be read below.
        setData.call(this, type, text);
      };
    });
  });
  await page.getByTitle('Copy answer').click();
  const copied = await page.evaluate(() => navigator.clipboard.readText());
  expect(copied).toMatch(/^Overview\nThe Dead Sea Scrolls are/);
  // The copied heading is an h3, although renderMarkdown draws `##` as an h2.
  expect(await markup, 'what a sermon takes').toContain('<h3>Overview</h3><p>The <strong>Dead');
  const [kept] = await sessionsOf(page);
  // The filters stand on the session and on its turn. A recall reads the session's first and falls
  // back to the turn's.
  expect(kept).toMatchObject({
    mode: 'history',
    filters,
    turns: [{ q: 'The scrolls', a: SCROLLS_ANSWER, filters }],
  });
  // Taken down now, to be compared with the card on the second device.
  const card = await page.innerText('.bhs-answer');
  await page.getByLabel('Remove Masada').click();

  await settle(page);
  // The replies given here are for picture queries alone, since the card has to be rebuilt from
  // the stored turn without a new search.
  const other = await openPage(
    '/explorer/',
    await signedIn(user, { replies: { '**/w/api.php?*': websiteReplies['**/w/api.php?*'] } }),
  );
  // The session must have arrived before its address is opened.
  await expect.poll(() => sessionsOf(other)).toHaveLength(1);
  await other.goto(`/explorer/?item=${kept?.id}`);
  await other.locator('.bhs-gallery').scrollIntoViewIfNeeded();
  // Polled until the licences of the pictures have come in too, as they are part of the text.
  await expect.poll(() => other.innerText('.bhs-answer')).toBe(card);
  expect(await other.inputValue('#bhs-cat')).toBe('manuscript');
  // Saved searches travel apart from the sessions.
  await expect.poll(() => railOf(other)).toEqual(['The scrolls']);
});

test('a linked question is asked once, and the host refuses it', async () => {
  const page = await openPage('/explorer/?mode=history&hq=Masada', await signedIn(await signUp(service)));
  // The status 405 reaches the user through failureText, which shows the number for a refused
  // request.
  await said(page, 'Request failed: HTTP 405');
  // Leaves the mode and comes back with another question in the bar. The link is read only when
  // the mode is first built, so it must not replace "Nicaea".
  await page.getByLabel('Back to Explorer').click();
  await page.fill('#qbox', 'Nicaea');
  await page.click('#expTabHistory');
  // Gives a late overwrite the time to happen before the bar is read.
  await page.clock.runFor(500);
  expect(await page.inputValue('#qbox')).toBe('Nicaea');
});

test.each([
  ['History', '#bhs-status', 'Searching historical records…', '.bhs-answer:not([aria-busy])'],
  ['Trace', '.qvdt-status', 'Tracing', '.qvdt-result h3'],
])(
  'in a low window, a search in the mode %s comes into view, and then its answer',
  async (mode, status, text, answer) => {
    // Requests are held here unanswered, so the status line stays up long enough to be measured.
    const waiting: Route[] = [];
    const hold = (route: Route) => void waiting.push(route);
    const page = await openPage(
      `/explorer/?mode=${mode.toLowerCase()}`,
      await signedIn(await signUp(service), {
        viewport: { width: 720, height: 450 },
        replies: { '**/api/history-search': hold, '**/api/dr-doctrine-trace': hold },
      }),
    );
    await settle(page);
    // Only the top edge counts: in a window 450 high it must lie above 400. An element scrolled
    // off the top would pass as well.
    const isInView = (selector: string) =>
      page
        .locator(selector)
        .first()
        .evaluate((one) => one.getBoundingClientRect().top < innerHeight - 50);
    await submit(page, 'Baptism');
    await page.locator(status).getByText(text).first().waitFor();
    await expect.poll(() => isInView(status)).toBe(true);
    // The status can show before the request has reached the route, and `waiting[0]` is needed
    // next.
    await expect.poll(() => waiting.length).toBe(1);
    // History reads a stream of records, whereas Trace takes a single JSON reply.
    if (mode === 'History') await historyReply(waiting[0] as Route);
    else await waiting[0]?.fulfill({ json: TRACE });
    await page.locator(answer).first().waitFor();
    await expect.poll(() => isInView(answer)).toBe(true);
  },
);

test('an answer that fails, is empty, is late or is given up leaves nothing behind', async () => {
  const historian = await streamingService();
  const replies = { '**/api/history-search': historian.reply };
  const page = await openPage('/explorer/?mode=history', await signedIn(await signUp(service), { replies }));
  await settle(page);
  // Leaves a search half answered. The bold text can appear only if the line that isn't JSON was
  // skipped and the record after it was read.
  async function begin() {
    await submit(page, 'Masada');
    const call = await historian.nextCall();
    call.write(`not JSON\n${line({ type: 'delta', text: '**Herod** built' })}`);
    await page.locator('.streaming strong').waitFor();
    return call;
  }

  // The message holds tags, and the status must show them as plain text.
  (await begin()).write(line({ type: 'error', message: '<b>Busy</b>' }));
  await said(page, 'Error: <b>Busy</b>');
  await begin();
  // As long as askHistory's own time limit, so the two have to change together.
  await page.clock.fastForward(90_000);
  await said(page, 'The search timed out. Please try again.');
  await submit(page, 'Masada');
  const unfinished = await historian.nextCall();
  // Without its newline the record is never complete, so "Half" doesn't count and the answer is
  // taken for empty.
  unfinished.write(line({ type: 'delta', text: 'Half' }).trim());
  unfinished.end();
  await said(page, 'No historical data returned.');

  const givenUp = await begin();
  await page.evaluate(() => window.ZanHistorySearch?.reset());
  // Resetting has to end the request itself, not just hide its answer.
  await givenUp.closed;
  expect(await page.locator('#bhs-status *, #bhs-results *').count()).toBe(0);
  // Neither a session nor a saved search may remain, since keepAnswer runs only after an answer
  // without a failure.
  expect([await sessionsOf(page), await railOf(page)]).toEqual([[], []]);
});

test('an answer names the era that was asked for, whatever is chosen while it comes', async () => {
  const historian = await streamingService();
  const replies = { '**/api/history-search': historian.reply };
  const page = await openPage('/explorer/?mode=history', await signedIn(await signUp(service), { replies }));
  await page.getByRole('button', { name: 'Medieval' }).click();
  await submit(page, 'Jerusalem');
  const call = await historian.nextCall();
  // Changes the screen's filter in mid-search. The running search took its own filters at the
  // start, so the badge must still say Medieval.
  await page.getByRole('button', { name: 'Apostolic Age' }).click();
  call.write(line({ type: 'delta', text: 'Saladin took it in 1187.' }));
  call.end();
  expect(await page.textContent('.bhs-answer:not([aria-busy]) .hub-badge')).toBe('Medieval');
});
