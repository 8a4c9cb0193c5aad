/*
 * Checks that Back, the link above a topic and the tabs lead to the result that was there before,
 * also after a reload and after other work has taken its place. The tests open topics and library
 * items over a result, leave them again and wait for the result's own element. The last one holds
 * all replies back, to see that answers under way reach their own modes and the library.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { addressOf, askReply, historyReply, sessionsOf, submit } from '../../../../tools/testing/explorer';
import { expectText, openPage } from '../../../../tools/testing/page';
import { GUIDE, libraryInUse, NARRATIVE, researchReplies, TRACE } from '../../../../tools/testing/research';
import { service, signedIn } from '../../../../tools/testing/service';
import { libraryOf, stored } from '../../research/core/test-library';

async function openStored(page: Page, title: string): Promise<void> {
  await page.click('#expLibBtn');
  await page.getByLabel(`Open ${title}`).click();
}

async function openTopic(page: Page): Promise<void> {
  await page.locator('#letterList').getByText('AARON').click();
  // The topic has to be on the page before a test reloads or goes back, or the step would start
  // from the wrong entry.
  await page.locator('.exp-verse-row').first().waitFor();
}

test('below a topic that was loaded anew, the last result comes back', async () => {
  const page = await openPage('/explorer/?mode=search&q=eden');
  // Both ways back are tried in turn. The first has to restore box and address fully, as the
  // second round starts from them.
  for (const leave of [() => page.goBack(), () => page.getByRole('button', { name: '← Explorer' }).click()]) {
    await page.locator('.exp-hit').first().waitFor();
    await openTopic(page);
    // After this the page has never shown the result, so going back can't just uncover it but has
    // to produce it again.
    await page.reload();
    await page.locator('.exp-verse-row').first().waitFor();
    await leave();
    await page.locator('.exp-hit').first().waitFor();
    expect([await page.inputValue('#qbox'), await addressOf(page)]).toEqual(['eden', '?mode=search&q=eden']);
  }
});

test('Back leads to the answer that was there, in whatever mode the library has opened it', async () => {
  const page = await openPage('/explorer/?mode=history', { storage: stored(libraryInUse()) });
  await openStored(page, 'Is grace a licence to sin?');
  // Matches two things at once, the selected Standard tab and the visible answer, so a count of 2
  // means that both are there.
  const answer = page.locator('#expTabStandard[aria-selected="true"], .exp-answer').locator('visible=true');
  await expect.poll(() => answer.count()).toBe(2);
  // The first round goes back on the same page, the second after a reload of the topic.
  for (const load of [() => {}, () => page.reload()]) {
    await openTopic(page);
    await load();
    await page.goBack();
    await expect.poll(() => answer.count()).toBe(2);
  }

  // Another result has taken its place meanwhile.
  await openTopic(page);
  await openStored(page, 'water baptism in the name of Jesus Christ');
  await page.locator('.qvdt-timeline').waitFor();
  // The first step back leads from the trace to the topic, the second to the answer, whose place
  // the trace had taken.
  await page.goBack();
  await page.locator('#topicHead').waitFor();
  await page.goBack();
  await expect.poll(() => answer.count()).toBe(2);

  await submit(page, 'mercy');
  // Standard AI needs no `mode` in the address, so the `mode=history` that the page was opened
  // with must be gone.
  expect(await addressOf(page), 'a reload asks the mode that was asked').toBe('?q=mercy');
});

test('what a friend has sent is there again after a look at another mode, and after a reload', async () => {
  // Per row: the stored mode, its tab, the turn's content in the form that mode keeps, and what
  // shows that it has been drawn.
  const sent = [
    ['ai', '#expTabStandard', { a: 'A gift.' }, '.exp-answer'],
    ['passage', '#expTabPassage', { a: GUIDE }, '.pg-card'],
    ['trace', '#expTabTrace', { trace: TRACE }, '.qvdt-timeline'],
    // It comes back with the user's own last answer.
    ['dr', undefined, NARRATIVE, '.dr-turn'],
  ] as const;
  const saved = sent.map(([mode, , turn]) => {
    const [q, title] = ['Acts 2:37-39', `From Ann: ${mode}`];
    const gift = { sharedKey: mode, senderName: 'Ann', sharedMessage: `For ${mode}` };
    return { id: mode, type: 'search', ...gift, mode, q, title, turns: [{ id: 't', q, ...turn }] };
  });
  const page = await openPage('/explorer/', { storage: stored(libraryOf([], saved)) });
  for (const [mode, tab, , result] of sent) {
    await openStored(page, `From Ann: ${mode}`);
    await page.locator(result).waitFor();
    // Deep Research has no tab in the table, so for it only the reload is tested.
    if (tab) {
      await page.click('#expTabSearch');
      await page.click(tab);
      await page.locator(result).waitFor();
    }
    await page.reload();
    await page.locator(result).waitFor();
    expect(await page.textContent('#main'), 'nobody is asked').not.toContain('Sign in');
    // The sender's message has to survive the reload along with the result.
    await expectText(page, '#expGift').toBe(`From Ann: “For ${mode}”`);
  }
});

test('an answer that is on its way goes on while other modes are looked at and asked', async () => {
  let letThemCome = () => {};
  // The promise's function runs at once, so `letThemCome` is the real release before any route can
  // wait for it.
  const answersCome = new Promise<void>((resolve) => {
    letThemCome = resolve;
  });
  // All stubs wait for the same promise, which keeps the five requests open together until the
  // test releases them.
  const late = (reply: (route: Route) => Promise<void>) => (route: Route) =>
    answersCome.then(() => reply(route));
  const json = (value: object) => late((route) => route.fulfill({ json: value }));
  const replies = {
    '**/api/ask/': late(askReply),
    '**/api/history-search': late(historyReply),
    '**/api/dr-ask': late(researchReplies['**/api/dr-ask']),
    '**/api/dr-passage-guide': json(GUIDE),
    '**/api/dr-doctrine-trace': json(TRACE),
  };
  const page = await openPage('/explorer/', await signedIn(await signUp(service), { replies }));
  const runs = [
    ['#expTabDeep', 'What is grace?', '.dr-turn:not([aria-busy])'],
    ['#expTabTrace', 'water baptism', '.qvdt-timeline'],
    ['#expTabHistory', 'The Dead Sea Scrolls', '.bhs-answer:not([aria-busy]) > .bd'],
    ['#expTabPassage', 'Acts 2:37-39', '.pg-card'],
    ['#expTabStandard', 'Who was Ruth?', '.exp-answer .bd[data-whole]'],
  ] as const;
  for (const [tab, question] of runs) {
    await page.click(tab);
    // Nothing is awaited between the questions, so each mode is left while its answer is still to
    // come.
    await submit(page, question);
  }
  // Deep Research and Standard AI both show their waiting state in `#qanswer`, so each has to
  // bring back its own question there.
  for (const [tab, question] of [runs[0], runs[4]]) {
    await page.click(tab);
    await page.locator('#qanswer [aria-busy="true"]', { hasText: question }).waitFor();
  }
  // Search is chosen before the release, so the answers arrive while none of the modes that asked
  // is on view.
  await page.click('#expTabSearch');
  letThemCome();
  const answered = async () => (await sessionsOf(page)).flatMap(({ turns }) => turns.map(({ q }) => q));
  // Both lists are sorted, because the order in which the answers are stored isn't what is tested.
  await expect
    .poll(async () => (await answered()).sort())
    .toEqual(runs.map(([, question]) => question).sort());
  // The late answers must not paint over Search; each appears only when its own tab is opened
  // below.
  expect(await page.locator('#qanswer *, #qqatop *').count()).toBe(0);
  for (const [tab, , answer] of runs) {
    await page.click(tab);
    await page.locator(answer).waitFor();
  }
});
