/*
 * Drives the explorer in a real browser through the life of a Deep Research answer: asking,
 * streaming, failing, reopening, and sending to other tools. Replies come from a route that the
 * test controls, from canned research replies, or from the plain test host, which refuses the
 * questions. Old sessions are put into storage before the page opens. Two tests need no page and
 * check the plain-text report directly.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { addressOf, sessionsOf, submit } from '../../../../tools/testing/explorer';
import { openPage, stopClock } from '../../../../tools/testing/page';
import { EVIDENCE, NARRATIVE, researchReplies, SOURCES } from '../../../../tools/testing/research';
import { service, settle, signedIn } from '../../../../tools/testing/service';
import { exhaustDevice } from '../../../../tools/testing/storage';
import { streamingService } from '../../../../tools/testing/stream';
import { asAnswer } from '../core/deep/replies';
import { libraryOf, session, stored } from '../core/test-library';
import { turnPlainText } from './report';

const failure = (page: Page) => page.locator('.dr-error p').textContent();
/**
 * Reads the stored choice itself, where '1' is on and '0' is off.
 */
const flag = (page: Page) => page.evaluate(() => localStorage.getItem('qv_dr_mode_v1'));

test('this edition’s host refuses the question, and the card says so', async () => {
  const page = await openPage('/');
  // The older address must lead to the explorer with its question and its fragment intact.
  await page.goto('/deep-research/?q=grace#dr=abc');
  await page.waitForURL('/explorer/?q=grace&mode=deep#dr=abc');
  // Going back reaches the home page, so the redirect has left no entry of its own in the history.
  await page.goBack();
  expect(new URL(page.url()).pathname).toBe('/');

  await page.goto('/deep-research/');
  await page.waitForURL('/explorer/?mode=deep');
  await submit(page, 'What is grace?');
  expect(await failure(page)).toBe('Deep Research failed: /api/dr-ask → 405');
  // The style is changed between the failure and the retry, and the new address in the message
  // shows that Retry uses the style chosen now.
  await page.getByRole('button', { name: 'Evidence', exact: true }).click();
  await page.getByRole('button', { name: 'Retry' }).click();
  // Polled, because the first failure may still be on the card when the check begins.
  await expect.poll(() => failure(page)).toBe('Deep Research failed: /api/dr-ask-evidence → 405');
  // Two refused questions leave one session without turns; the flag is '1' because deep mode
  // turned it on.
  expect([await sessionsOf(page), await flag(page)]).toMatchObject([[{ mode: 'dr', turns: [] }], '1']);
  // Moving to another tab turns the flag off again.
  await page.click('#expTabSearch');
  expect(await flag(page)).toBe('0');
});

test('an answer streams in; one that is left, late or broken is handled', async () => {
  const stream = await streamingService();
  // The same address serves both kinds of request: one with stream set is held open for the test
  // to feed, and one without gets a complete answer at once.
  const reply = (route: Route) =>
    route.request().postDataJSON().stream ? stream.reply(route) : route.fulfill({ json: NARRATIVE });
  const page = await openPage('/explorer/?mode=deep', { replies: { '**/api/dr-ask': reply } });
  // Returns the call that the server received, through which the test sends frames.
  const ask = async (question: string) => {
    await submit(page, question);
    return stream.nextCall();
  };

  const left = await ask('Left behind');
  // The explorer asks for 12 excerpts instead of the client's default of 8. The undefined topic
  // and verse are missing from the JSON.
  expect(left.body).toEqual({ question: 'Left behind', k: 12, stream: true });
  // The cuts fall inside a book name, a bold mark and a citation, so this passes only if the text
  // is joined before it is read for references.
  left.send({ delta: 'See Ps 23:1 and **1 Jo' }, { delta: 'hn 4:8** [1' });
  await page.locator('#dr-stream-body.streaming strong [data-book="1JN"]').waitFor();
  left.send({ delta: '].' });
  await expect.poll(() => page.textContent('#dr-stream-body')).toBe('See Ps 23:1 and 1 John 4:8 [1].');
  // While an answer is streaming, the explorer calls itself busy and refuses to start a new
  // session.
  expect(
    await page.evaluate(() => [window.ZanDRExplorer?.isBusy(), window.ZanDRExplorer?.newSession()]),
  ).toEqual([true, false]);
  // Leaving the tab empties the area but doesn't stop the stream; coming back shows the text that
  // had arrived.
  await page.click('#expTabSearch');
  expect(await page.textContent('#qanswer')).toBe('');
  await page.click('#expTabDeep');
  expect(await page.textContent('#dr-stream-body')).toBe('See Ps 23:1 and 1 John 4:8 [1].');

  await ask('Too slow');
  // Asking the next question closes the connection of the one before.
  await left.closed;
  // Moves the page's clock instead of waiting; after 90 seconds without a frame the question has
  // timed out.
  await page.clock.fastForward(90_000);
  expect(await failure(page)).toBe('Deep Research failed: Deep Research timed out — please try again.');

  // The stream fails after some text, and the question is then answered by a request without
  // stream. The session keeps that complete answer, with nothing of 'Half'.
  (await ask('Broken')).send({ delta: 'Half' }, { error: 'Overloaded' });
  await page.locator('.dr-sources').waitFor();
  expect(await sessionsOf(page)).toMatchObject([{ title: 'Broken', turns: [NARRATIVE] }]);

  await page.getByRole('link', { name: '[3]' }).click();
  // The citation moves the focus to source 3 of the first turn, and the address stays as it was,
  // without a fragment for the source.
  expect([await page.locator('#dr-src-3-t0:focus').count(), await addressOf(page)]).toEqual([
    1,
    '?mode=deep&q=Broken',
  ]);
  await page.getByRole('link', { name: 'Acts 2:38' }).click();
  await page.locator('.exp-vp-verse.sel', { hasText: 'Then Peter said' }).waitFor();
});

test('an old session shows all its turns, and nothing in them is markup', async () => {
  // Mixes a harmful-looking tag, an entity, an apostrophe and a <b> that is never closed. Just the
  // <b> marks may have an effect.
  const snippet = "<img src=x onerror=alert(1)> <b>Q&amp;A</b> God's <b>open";
  // Odd stored data on purpose: markup in question and answer, '[2a]' in place of a citation, and
  // a source that is the number 7.
  const turns = [
    { id: 't1', q: '<i>One</i>', answer: '<b>Bold?</b> [2a] john 3:16, Romans 8', sources: [{ snippet }, 7] },
    {
      id: 't2',
      q: 'Two',
      ...EVIDENCE,
      claims: [
        {
          claim: 'Grace is free.',
          scripture: [{ ref: 'John 3:16', canonical: 'jhn.03.016' }],
          corpus: [{ sourceIdx: 9 }],
        },
      ],
    },
    { id: 't3', answer: { odd: true } },
  ];
  const page = await openPage('/explorer/#dr=old', {
    storage: stored(libraryOf([session('old', { mode: 'dr', turns })])),
    permissions: ['clipboard-read'],
  });
  await page.locator('.dr-card').first().waitFor();
  const texts = (selector: string) => page.locator(`#qanswer ${selector}`).allTextContents();
  expect(await texts('h2')).toEqual([
    'Earlier Deep Research answer',
    'Earlier evidence answer',
    'Deep Research Answer',
  ]);
  expect(await texts('.dr-count')).toEqual(['2 sources', '1 claim', '0 sources']);
  // In the first answer 'Romans 8' becomes a link and 'john 3:16' in small letters doesn't. The
  // witness with sourceIdx 9 leaves no quotation, and the last card alone offers a new chat.
  expect([await texts('.dr-ref'), await texts('.dr-ev-witness'), await texts('[data-dr-act="new"]')]).toEqual(
    [['Romans 8'], [], ['New chat']],
  );
  // The image tag and the entity appear letter for letter. The open <b> marks everything up to the
  // end of the snippet, here 'open'.
  expect([(await texts('.dr-source-snippet'))[0], (await texts('.dr-match')).slice(0, 2)]).toEqual([
    "<img src=x onerror=alert(1)> Q&amp;A God's open",
    ['Q&amp;A', 'open'],
  ]);
  // The canonical name 'jhn.03.016' gives book JHN, chapter 3 and verse 16, without the leading
  // zeros.
  expect(await page.getAttribute('.dr-ev-ref', 'href')).toBe('/read/#b=JHN&c=3&v=16');

  // Stops the clock so that the short-lived ticks stay until the test moves time on.
  await stopClock(page);
  await page.getByRole('button', { name: 'Copy' }).first().click();
  await page.getByText('✓ Copied').waitFor();
  // The answer is copied with its markup as plain letters. Neither source has a name, so both are
  // listed as 'Restricted source'.
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(
    `${turns[0]?.answer}\n\nSources\n[1] Restricted source\n[2] Restricted source`,
  );
  // The last turn's answer is an object and not text, which leaves nothing to add.
  await page.getByRole('button', { name: 'Save to Notebook' }).last().click();
  expect(await page.textContent('#qstatus')).toBe('Could not add to Notebook.');
  await page.getByRole('button', { name: 'Save to Notebook' }).nth(1).click();
  await page.getByRole('button', { name: 'Send to Builder Tray' }).nth(1).click();
  await expect.poll(() => page.evaluate(() => window.BuilderTray?.items().length)).toBe(1);
  await page.getByTitle('Add claim to Builder Tray').click();
  await page.getByText('Added “Grace is free.” to Builder Tray').waitFor();
  await page.getByTitle('Add to Builder Tray').first().click();
  const link = '/explorer/?mode=dr&q=Two#dr=old';
  // The stored verse had no text, yet the notebook and the tray get one that begins 'For God so',
  // so it is filled in on the way. Each link leads back to the session, with the turn's question
  // in it.
  expect(
    await page.evaluate(() => [window.BibleNotebook?.list()[0], window.BuilderTray?.items()]),
  ).toMatchObject([
    {
      title: 'Deep Research: Two',
      refs: [
        { ref: 'John 3:16', text: expect.stringMatching(/^For God so/), sourceTool: 'Deep Research' },
        { link },
      ],
    },
    [
      { label: 'Deep Research: Two', source: 'Deep Research', meta: { link } },
      {
        label: 'Grace is free.',
        text: expect.stringMatching(/^John 3:16 — For God so/),
        source: 'evidence-first',
        meta: { link },
      },
      { ref: 'John 3:16', source: 'evidence-first', meta: { canonical: 'jhn.03.016' } },
    ],
  ]);
  // After 1400 ms the ticks from the earlier buttons must be gone, or the counts below would
  // include them.
  await page.clock.runFor(1400);
  const ticks = page.locator('#qanswer').getByText('✓');
  expect(await ticks.count()).toBe(0);
  await page.getByRole('button', { name: 'Save to Notebook' }).nth(1).click();
  await page.getByText('Already in the notebook').waitFor();
  await page.clock.runFor(20);
  expect(await ticks.count(), 'what was there isn’t called added').toBe(0);
  await page.clock.runFor(3000);

  // The first card hasn't been saved before, so the refusal comes from the full storage and not
  // from a duplicate.
  await exhaustDevice(page);
  await page.getByRole('button', { name: 'Save to Notebook' }).first().click();
  await page.getByText('Storage is full').waitFor();
  expect(await ticks.count(), 'what was refused isn’t called added').toBe(0);
});

test('a verse that a Spanish page shows goes to other tools by its English name', async () => {
  const turns = [{ id: 't1', q: 'Love', answer: 'See John 3:16.' }];
  const page = await openPage('/explorer/#dr=old', {
    storage: { ...stored(libraryOf([session('old', { mode: 'dr', turns })])), zan_lang_v1: 'es' },
  });
  // The answer says 'John 3:16' and the page shows 'Juan 3:16'; the tray must still get the
  // English name.
  await page.getByRole('link', { name: 'Juan 3:16' }).click();
  await page.click('#exp-vp-tray');
  expect(await page.evaluate(() => window.BuilderTray?.items())).toMatchObject([{ ref: 'John 3:16' }]);
});

test('what is copied has no signs, and what goes to other tools has them; both name the sources that they cite', () => {
  const { plain, body } = turnPlainText(asAnswer(NARRATIVE));
  expect(plain).toContain('the gift is received, not');
  expect(body).toContain('the gift is **received**, not');
  // The s flag lets the dots run over line ends, so one pattern covers the citation in the text
  // and the numbered list below it.
  for (const text of [plain, body])
    expect(text).toMatch(/by it \[1, 3\].*\n\nSources\n\[1\] The Riches .*\n\[2\].*\n\[3\] Calloway/s);
});

test('the report of an evidence answer has its claims and verses, and no objections', () => {
  // Three verses: one with its text, one with a name alone, and an empty one that must vanish from
  // the report.
  const claims = [{ claim: 'C', scripture: [{ ref: 'John 1:17', text: 'Grace' }, { ref: 'Jude 4' }, {}] }];
  const { title, body } = turnPlainText(
    asAnswer({
      ...EVIDENCE,
      q: `a\n${'b'.repeat(90)}`,
      thesis: 'T',
      summary: 'S',
      claims,
      sources: [SOURCES[0], {}],
    }),
  );
  // The line break becomes a space and the question is cut at 80 characters: 'a', a space and 78
  // of the 90 letters b.
  expect(title).toBe(`Deep Research: a ${'b'.repeat(78)}`);
  // Parts are separated by blank lines, while the verses of one claim share a part. The source
  // without a name keeps its number 2.
  expect(body.split('\n\n')).toEqual([
    'T',
    'C',
    'John 1:17 — Grace\nJude 4',
    'Summary: S',
    'Sources\n[1] The Riches of His Grace · E. M. Harlan · 1921 · §3\n[2] Restricted source',
  ]);
});

test('each mode’s result comes back the same after a reload, and on a second device', async () => {
  const user = await signUp(service);
  // Each run has the control to click, the question, and a selector for its finished card. The
  // first excludes aria-busy, since the live card has the class dr-turn too.
  const runs = [
    ['#expTabDeep', 'What is grace?', '.dr-turn:not([aria-busy])'],
    ['.dr-answer-mode :text("Evidence")', 'Is grace earned?', '.dr-evidence-card'],
    ['#expTabPassage', 'Acts 2:37-39', '.pg-card'],
    ['#expTabTrace', 'water baptism', '.qvdt-result:has(.qvdt-timeline)'],
  ] as const;
  const desk = await openPage('/explorer/', await signedIn(user, { replies: researchReplies }));
  const cards: unknown[] = [];
  for (const [control, question, card] of runs) {
    // The canned replies belong to this page alone, so the second device below has none to draw
    // on.
    await desk.click(control);
    await submit(desk, question);
    cards.push(await desk.textContent(card));
  }
  expect(cards.at(-1), 'a verse that came without its text').toContain('Exodus 14:22');
  expect(cards.at(-1)).toContain('the waters were a wall unto them');
  await settle(desk);
  await desk.goto('/explorer/');

  // First the same page after a reload, then a new page signed in as the same user.
  for (const page of [desk, await openPage('/explorer/', await signedIn(user))]) {
    const asked: string[] = [];
    // Records POST requests to the research addresses, to prove that reopening takes the answers
    // from the library and asks nothing again.
    page.on(
      'request',
      (request) =>
        request.method() === 'POST' && request.url().includes('/api/dr-') && asked.push(request.url()),
    );
    for (const [index, [, question, card]] of runs.entries()) {
      await page.click('#expLibBtn');
      await page.getByLabel(`Open ${question}`).click();
      // Compares the full text of the card with what the first run showed, and looks just at
      // visible cards, so that one hidden in another mode can't match.
      await expect.poll(() => page.locator(`${card}:visible`).textContent()).toBe(cards[index]);
    }
    // Still four sessions: each run made one, and opening them added none.
    expect([asked, (await sessionsOf(page)).length]).toEqual([[], 4]);
  }
});
