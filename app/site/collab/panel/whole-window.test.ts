/*
 * Drives the collab panel in browser pages of signed-in test users, who share a document, open it
 * over the whole window or beside a tool, and lose and regain their connection. Each test signs up
 * its own users and begins its own session. Messages are checked twice, in the field they were
 * typed in and through getDiscussion, so that one that is lost or posted twice is noticed. Where
 * something happens on a timer, the test moves the page's clock on by hand.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { studyTogether } from '../../../../tools/testing/collab';
import { openPage, outage, press, stopClock } from '../../../../tools/testing/page';
import { signedIn, signUpAs } from '../../../../tools/testing/service';
import { weakLine } from '../../../../tools/testing/weak-line';

/** Begins a session with a document in which all write. */
const writeTogether = (page: Page) =>
  page.evaluate(async () => {
    // The order matters: the session is begun once the account is ready, and the document is
    // shared into that session.
    await window.CloudAccount?.ready;
    await window.QvCollab?.startSession();
    await window.QvCollab?.shareResource({
      resourceType: 'builder_doc',
      resourceId: 'd1',
      title: 'Grace',
      shareMode: 'collaborate',
      snapshot: { sections: [{ id: 's1', type: 'point', title: 'By faith', notes: '', verses: [] }] },
    });
  });

test('a document fills the window, with the messages of the others, or stands beside a tool', async () => {
  const [ann, ben] = await Promise.all(
    ['Ann', 'Ben'].map(async (name) =>
      openPage(
        '/progress/',
        await signedIn(await signUpAs(name), { viewport: { width: 1440, height: 900 } }),
      ),
    ),
  );
  // Only narrows the types: the list has two names, so both pages are there.
  if (!ann || !ben) throw new Error();
  for (const page of [ann, ben]) await page.evaluate(() => window.CloudAccount?.ready);
  await studyTogether(ann, ben);
  // Nothing is shared yet, so the window has only its notice to show. Escape must leave it before
  // the button is used again.
  await ann.getByRole('button', { name: 'Full Page' }).click();
  await ann.getByText('No Live Documents').waitFor();
  await ann.keyboard.press('Escape');
  // Here the section has notes, because Ann is to write on at the end of them.
  await ben.evaluate(() =>
    window.QvCollab?.shareResource({
      resourceType: 'builder_doc',
      resourceId: 'd1',
      title: 'Grace',
      shareMode: 'collaborate',
      snapshot: {
        sections: [{ id: 's1', type: 'point', title: 'By faith', notes: 'Not of works', verses: [] }],
      },
    }),
  );
  // Waits for the open dialog, so that the steps after it don't look for fields in a window that
  // isn't there yet.
  const openWhole = async (name: string) => {
    await ann.getByRole('button', { name }).click();
    await ann.locator('.qv-collab-whole[open]').waitFor();
  };
  const line = await weakLine(ann);
  await ann.reload();
  await openWhole('Full Page');
  const field = ann.locator('.qv-collab-whole [data-section="s1"]');
  // End puts the caret behind "Not of works", so the typing makes "Not of works, lest any boast"
  // and not a text with the addition in front.
  await field.press('End');
  await ann.keyboard.type(', lest any boast');
  await ben.evaluate(() => window.QvCollabPanel?.open('mirror'));
  await expect
    .poll(() => ben.locator('[data-section="s1"]').inputValue())
    .toBe('Not of works, lest any boast');
  // Filled in but not sent before the page is loaded again. Enter can post it afterwards only if
  // the draft has come back into the field.
  await ann.getByLabel('Quick message').fill('Look at verse 9');
  await ann.reload();
  await openWhole('Full Page');
  await ann.getByLabel('Quick message').press('Enter');
  await ann.getByRole('log').getByText('Ann: Look at verse 9').waitFor();

  // The page must have noticed the cut before the message is written, or the message might still
  // go out over the old line.
  await line.cut();
  await ann.locator('.qv-collab-whole').getByText('Reconnecting…').waitFor();
  await ann.getByLabel('Quick message').fill('And at verse 10');
  await ann.keyboard.press('Enter');
  await ann.getByText('Not posted').waitFor();
  await ann.keyboard.press('Escape');
  // The full page can be left although a message waits. That message must still go once the line
  // is mended, with the dialog closed.
  expect(await ann.locator('.qv-collab-whole[open]').count()).toBe(0);
  line.mend();
  const said = () =>
    ben.evaluate(async () => (await window.QvCollab?.getDiscussion())?.map(({ body }) => body));
  // Each poll moves Ann's clock on by a second, so that waiting timers come due. The list must
  // match exactly: a message posted twice would fail here as much as a missing one.
  await expect
    .poll(() => ann.clock.runFor(1000).then(said), { interval: 500 })
    .toEqual(['Look at verse 9', 'And at verse 10']);
  // The same field appears again on reopening. It must be empty now that its message has gone.
  await openWhole('Full Page');
  await expect.poll(() => ann.getByLabel('Quick message').inputValue()).toBe('');
  await ann.keyboard.press('Escape');

  await openWhole('Split Screen');
  await ann.getByRole('button', { name: 'Atlas', exact: true }).click();
  await expect.poll(() => ann.locator('iframe[title="Bible tool"]').getAttribute('src')).toBe('/atlas/');
  // The wrap-up is replaced by one that calls onDone at once, so that no dialog waits for an
  // answer from the user. The window then has to close without being told to.
  await ann.evaluate(() => {
    window.QvCollabWrapup = { show: ({ onDone }) => onDone?.() };
    return window.QvCollab?.endSession();
  });
  await expect.poll(() => ann.locator('.qv-collab-whole[open]').count()).toBe(0);
});

test('after a short outage, which the channels outlive, a message goes by itself, once', async () => {
  const ann = await openPage('/progress/', await signedIn(await signUpAs('Ann')));
  await ann.evaluate(async () => {
    await window.CloudAccount?.ready;
    await window.QvCollab?.startSession();
    window.QvCollabPanel?.open('discussion');
  });
  const message = ann.getByLabel('Message', { exact: true });
  const said = () =>
    ann.evaluate(async () => (await window.QvCollab?.getDiscussion())?.map(({ body }) => body));
  await message.fill('Amen');
  await ann.context().setOffline(true);
  await press(ann, 'Post Message');
  await ann.getByText('Not posted').waitFor();
  await ann.context().setOffline(false);
  await expect.poll(() => message.inputValue()).toBe('');
  expect(await said()).toEqual(['Amen']);

  // The browser needn't have noticed anything.
  await ann.route('**/gw_collab_discussion*', (route) => route.abort());
  await message.fill('Grace');
  // The wait begins before the press, since the request could fail before a later line got to
  // listen for it. Only after that failure is the route opened again, so the first attempt is
  // surely lost.
  const failure = ann.waitForEvent('requestfailed');
  await press(ann, 'Post Message');
  await failure;
  await ann.unroute('**/gw_collab_discussion*');
  // Eight seconds of the page's time pass with each poll, enough for another attempt to come due
  // without a real wait.
  await expect.poll(() => ann.clock.runFor(8000).then(() => message.inputValue())).toBe('');
  expect(await said()).toEqual(['Amen', 'Grace']);
});

test('a begun message goes on beside a live document, and no other window takes it from there', async () => {
  const ann = await openPage('/progress/', await signedIn(await signUpAs('Ann')));
  await writeTogether(ann);
  await ann.evaluate(() => window.QvCollabPanel?.open('discussion'));
  const message = ann.getByLabel('Message', { exact: true });
  await message.fill('Let us look');

  // A page of the same browser context shares its storage with the first, so it could take over or
  // overwrite Ann's draft. It posts a message of its own to show that "Let us look" stays
  // untouched.
  const other = await ann.context().newPage();
  await other.goto('/progress/');
  await press(other, 'Open collab panel');
  await other.getByLabel('Message', { exact: true }).fill('Amen');
  await press(other, 'Post Message');
  await other.getByRole('listitem').getByText('Amen').waitFor();

  // The draft now has to pass from the page to the panel inside the frame, which is a window of
  // its own within the same tab.
  await ann.reload();
  await press(ann, 'Split Screen');
  const beside = ann.frameLocator('iframe[title="Bible tool"]');
  await beside.getByRole('button', { name: 'Open collab panel' }).click();
  const goingOn = beside.getByLabel('Message', { exact: true });
  await expect.poll(() => goingOn.inputValue()).toBe('Let us look');
  await goingOn.fill('Let us look at verse 15');
  await beside.getByRole('button', { name: 'Post Message' }).click();
  await expect.poll(() => goingOn.inputValue()).toBe('');
  await press(ann, 'Exit Split Screen');
  await press(ann, 'Open collab panel');
  // The frame has posted the message, so the outer page must not offer the old draft again.
  expect(await message.inputValue()).toBe('');
});

test('a live document is there once its script can be had, which is asked for again with pauses', async () => {
  const { reply, end } = outage();
  let asked = 0;
  // Counts each request for the script before the outage deals with it.
  const count = (route: Route) => {
    asked += 1;
    return reply(route);
  };
  const replies = { '**/shared/collab-documents.js*': count };
  const page = await openPage('/progress/', await signedIn(await signUpAs('Ann'), { replies }));
  await writeTogether(page);
  // With the clock stopped, attempts that wait for a timer can't run, and what is counted below
  // are requests made without a pause.
  await stopClock(page);
  await page.evaluate(() => window.QvCollabPanel?.open('mirror'));
  await expect.poll(() => asked).toBeGreaterThan(0);
  const before = asked;
  // Twenty round trips give the page real time while its own clock stands still. Code that asked
  // again after each failure at once would add many requests here; fewer than three more are
  // allowed.
  for (let turn = 0; turn < 20; turn++) await page.evaluate(() => fetch('/favicon.svg').then(({ ok }) => ok));
  expect(asked - before).toBeLessThan(3);
  end();
  // Lets the pause run out after the outage has ended, so that the next request gets the script
  // and the document is drawn.
  await page.clock.runFor(3000);
  await page.locator('.qv-collab-panel [data-section="s1"]').waitFor();
});
