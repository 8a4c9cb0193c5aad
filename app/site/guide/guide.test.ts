/*
 * Drives the guide's drawer in a browser page and reads the answers back from its messages.
 * `fakeGuide` stands in for the service: it hands out prepared replies and records what was sent.
 * `ask` returns once Enter is pressed, not once the answer is there, so a test has to poll for the
 * outcome before it asks again; a question sent too early stays in the field. The actions named in
 * the replies are really carried out, and so the tests also look at addresses, panes and dialogs.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage, origin, type PageOptions, textsIn } from '../../../tools/testing/page';
import { addressIn, expectToast, openSplit, paneOf } from '../../../tools/testing/split';

interface GuideRequest {
  messages: { role: string; content: string }[];
  pageContext: string;
  pageState: unknown;
  memoryContext: string;
}

/** The guide answers these, one after the other; it keeps what it is asked, and the reports that it gets. */
function fakeGuide(...replies: string[]) {
  const requests: GuideRequest[] = [];
  const reports: unknown[] = [];
  return {
    requests,
    reports,
    options: {
      replies: {
        '**/api/qv-guide': (route: Route) => {
          requests.push(route.request().postDataJSON());
          // Each request uses up one reply, so the replies must stand in the order of the
          // questions. When none is left, `reply` is undefined and drops out of the JSON, and the
          // guide gets an empty object.
          return route.fulfill({ json: { reply: replies.shift() } });
        },
        '**/api/qv-guide-report': (route: Route) => {
          reports.push(route.request().postDataJSON());
          return route.fulfill({ status: 204 });
        },
      },
    } satisfies PageOptions,
  };
}

async function ask(page: Page, question: string): Promise<void> {
  // The drawer may still be open from the question before, and then the button isn't needed.
  if (!(await page.isVisible('#qvGuideInput'))) await page.click('#qvGuideBtn');
  await page.fill('#qvGuideInput', question);
  await page.keyboard.press('Enter');
}

/**
 * Only paragraphs count: offers are buttons and stay out, and so does the waiting sign. The first
 * entry is the welcome, which the tests cut off with `slice(1)`. The result is a function, so that
 * `expect.poll` can read the page again and again.
 */
const said = (page: Page) => () => textsIn(page, '#qvGuideMessages > p:not(#qvGuideTyping)');
const lastSaid = (page: Page) => async () => (await said(page)()).at(-1);
const chip = (page: Page) => page.locator('.qv-guide-action-chip').last().textContent();

test('without its service the guide says so, and remembers nothing', async () => {
  const page = await openPage('/read/#b=JHN&c=3');
  await page.locator('#qvGuideBtn').waitFor();
  // The drawer's global appears only with the first use, so a page that is merely read does
  // without it.
  expect(await page.evaluate(() => 'QvGuideDrawer' in window), 'the drawer before its first use').toBe(false);
  await page.click('#qvGuideBtn');
  // The arrow isn't part of the offer's label; the view appends it to each bubble that can be
  // accepted.
  await page.getByRole('button', { name: "Show Strong's numbers →" }).click();
  await page.locator('.interlinear-row').first().waitFor();
  await ask(page, 'What is grace?');
  await expect.poll(lastSaid(page)).toBe('Something went wrong. Please try again.');
  // A question that got no answer must not turn up in later summaries.
  expect(await page.evaluate(() => window.QvGuideMemory?.load().topics)).toEqual([]);
  expect(await page.inputValue('#qvGuideInput')).toBe('');
  await page.keyboard.press('Escape');
  expect(await page.getAttribute('#qvGuideBtn', 'aria-expanded')).toBe('false');
});

test('in the reader it answers about the verse, and turns to another with the drawer open', async () => {
  // The tags in brackets are instructions to the page: they are carried out or reported, and cut
  // from the text that the user sees.
  const guide = fakeGuide(
    'It is a **gift**.\n<i>Read</i> [ACTION:navigate_reader ref="Ephesians 2:8"]',
    'Thank you. [AUTO_BUG_REPORT] [ACTION:open_strongs id="../read/?x="]',
  );
  const page = await openPage('/read/#b=JHN&c=3&v=16', guide.options);
  await ask(page, ' What is grace? ');
  await expect.poll(() => page.url()).toContain('#b=EPH&c=2&v=8');
  expect(await page.isVisible('#qvGuideInput')).toBe(true);
  // The `<i>` from the reply arrives as plain characters, since a reply must not bring markup of
  // its own into the page. Only the asterisks have an effect, as the check for `strong` shows.
  expect((await said(page)()).slice(1)).toEqual([
    'What is grace?',
    'It is a gift. <i>Read</i>',
    '✓ Opening Ephesians 2:8 in Reader…',
  ]);
  expect(await page.locator('.qv-guide-msg strong').textContent()).toBe('gift');

  await ask(page, 'The button\ndoes nothing');
  await expect.poll(lastSaid(page)).toBe('Thank you.');
  // The summary goes out as it stood before the question: empty with the first, and with the
  // second it names the first. The page state is read anew each time, so the second request
  // already has Ephesians 2:8.
  expect(guide.requests).toMatchObject([
    { pageContext: 'Reader', pageState: { book: 'JHN', chapter: '3', verse: '16' }, memoryContext: '' },
    {
      pageState: { book: 'EPH', chapter: '2', verse: '8' },
      memoryContext: 'Previously visited: Reader. Recently asked about: What is grace?.',
    },
  ]);
  // The history holds the trimmed questions and the reply without its tag, but neither the welcome
  // nor the confirmation. The asterisks stay, as they belong to the reply.
  expect(guide.requests[1]?.messages.map(({ content }) => content)).toEqual([
    'What is grace?',
    'It is a **gift**.\n<i>Read</i>',
    'The button\ndoes nothing',
  ]);
  // The title is the user's question with its line break turned into a space, and the body is the
  // guide's answer.
  await expect
    .poll(() => guide.reports)
    .toMatchObject([
      { title: 'Bug: The button does nothing', body: 'Thank you.', userId: null, userEmail: null },
    ]);
  expect(page.url(), 'an id that is no Strong’s number leads nowhere').toContain('/read/');
});

test('one question at a time: what is typed meanwhile stays', async () => {
  // A promise runs its executor at once, so `answer` is already the real `resolve` when the test
  // calls it.
  let answer = () => {};
  const answered = new Promise<void>((resolve) => {
    answer = resolve;
  });
  // The reply waits until the test calls `answer`, which keeps the first question pending for as
  // long as needed.
  const reply = (route: Route) => answered.then(() => route.fulfill({ json: {} }));
  const page = await openPage('/wordstudy/', { replies: { '**/api/qv-guide': reply } });
  await ask(page, 'First');
  await ask(page, 'Second');
  expect(await page.locator('#qvGuideTyping').count()).toBe(1);
  answer();
  await expect.poll(lastSaid(page)).toBe("Sorry, I couldn't get a response. Please try again.");
  // Without the welcome and the closing apology only the first question is left, so the second was
  // never sent.
  expect((await said(page)()).slice(1, -1)).toEqual(['First']);
  expect(await page.inputValue('#qvGuideInput')).toBe('Second');
});

test('a late answer leads nobody away who has turned back to their work', async () => {
  let answer = () => {};
  const answered = new Promise<void>((resolve) => {
    answer = resolve;
  });
  const json = { reply: 'It is here. [ACTION:navigate_reader ref="Ephesians 2:8"]' };
  const reply = (route: Route) => answered.then(() => route.fulfill({ json }));
  const page = await openPage('/wordstudy/', { replies: { '**/api/qv-guide': reply } });
  await ask(page, 'Where is it?');
  // Closing the drawer while the answer is pending is what counts here as turning back to work.
  await page.keyboard.press('Escape');
  answer();
  // The drawer is closed, so the text is in the document but not visible, and the usual wait for
  // visibility would run out.
  await page.getByText('It is here.').waitFor({ state: 'attached' });
  await page.click('#qvGuideBtn');
  expect(page.url()).toContain('/wordstudy/');
  // The navigation that would have happened at once in an open drawer has become an offer, and
  // happens only on this click.
  await page.getByRole('button', { name: 'Open it →' }).click();
  await page.waitForURL('**/read/**');
});

test('on the split page things open in the focused pane, and only what opens is confirmed', async () => {
  const guide = fakeGuide(
    '[ACTION:open_morph_search]',
    '[ACTION:navigate_reader ref="Ephesians 2:8"]',
    '[ACTION:open_morph_search]',
    '[ACTION:open_strongs id=g0025]',
  );
  const page = await openSplit('/timeline/', '/', guide.options);
  await ask(page, 'Search by grammar');
  // The timeline in the focused pane has no search by grammar, so an apology comes in place of a
  // confirmation.
  await expect.poll(lastSaid(page)).toMatch(/^Sorry/);
  expect(guide.requests[0]).toMatchObject({ pageContext: 'Split-View', pageState: { type: 'split' } });

  await ask(page, 'What is grace?');
  await expect.poll(addressIn(page, 'L')).toContain('#b=EPH&c=2&v=8');
  expect(await chip(page)).toBe('✓ Opening Ephesians 2:8 in focused pane…');
  const pane = await paneOf(page, 'L');
  // The address changes before the reader's scripts have run. Asked too early, the same action
  // would fail as it did on the timeline.
  await pane.waitForFunction(() => window.QvMorphSearch);
  await ask(page, 'Search by grammar');
  await pane.locator('#qvMsInput').waitFor();
  expect(await chip(page)).toBe('✓ Morph Search opened in focused pane');

  await ask(page, 'Which word is it?');
  // The id came as `g0025`, without quotes; it is brought to the form `G25` before it goes into
  // the address.
  await expect.poll(addressIn(page, 'L')).toBe('/strongs/?s=G25');
  expect(new URL(page.url()).pathname).toBe('/split/');
});

test('the other tools answer too, each with its own words', async () => {
  const guide = fakeGuide(
    '[ACTION:push_verse ref="John 3:16"]',
    '[ACTION:push_verse ref="John 3:16"]',
    'See here. [ACTION:push_verse ref="John 3:40"]',
    '[ACTION:topic_search topic="grace & mercy"]',
    '[ACTION:open_notebook]',
  );
  const page = await openPage('/strongs/?s=G25', guide.options);
  // The page state takes its word from the entry on the page, so the entry must be drawn before
  // the first question.
  await page.locator('.lex-num').waitFor();
  await ask(page, 'Keep it');
  await expect.poll(lastSaid(page)).toBe('✓ Added “John 3:16” to Builder');
  await ask(page, 'Keep it again');
  await expect.poll(lastSaid(page)).toBe('✓ John 3:16 is already in the Builder Tray');
  await ask(page, 'Keep the end of the chapter');
  await expectToast(page, 'John 3 has 36 verses.');
  // Three requests leave one item: the second was a duplicate, and the third named a verse beyond
  // the 36 of John 3.
  expect(await page.evaluate(() => window.BuilderTray?.items())).toMatchObject([
    { ref: 'John 3:16', source: 'Tovalin' },
  ]);
  // The path `/strongs/` has no third segment, so the id is read from the `.lex-num` on the page.
  expect(guide.requests[0]?.pageState).toEqual({ type: 'strongs', id: 'G25', word: 'ἀγαπάω' });

  await ask(page, 'What of mercy?');
  await page.getByRole('dialog', { name: 'Topical Explorer' }).waitFor();
  expect(await chip(page)).toBe('✓ Searching “grace & mercy” in Topic Explorer');
  await page.keyboard.press('Escape');
  await ask(page, 'My notes');
  await page.locator('.bn-panel.open').waitFor();
  expect(await chip(page)).toBe('✓ Notebook opened');
});

test('a topic without the Topic Explorer is asked of the explorer page', async () => {
  const guide = fakeGuide('[ACTION:topic_search topic="grace & mercy"]');
  const page = await openPage('/sermon/', guide.options);
  await ask(page, 'What of mercy?');
  // The ampersand has to be encoded as `%26`, or the query would end after "grace".
  await page.waitForURL(`${origin}/explorer/?q=grace%20%26%20mercy*`);
});
