/*
 * Drives the Explorer in a browser page and checks that answers, topics and saved research are
 * found again by address, after a reload, a step back or a sign-in. Each test opens a page of its
 * own, with an account or with storage filled beforehand. The page draws its content some time
 * after it loads, so most checks wait for an element or poll for a value.
 */
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { sessionsOf, submit, websiteReplies } from '../../../../tools/testing/explorer';
import { openPage } from '../../../../tools/testing/page';
import { libraryInUse, researchReplies } from '../../../../tools/testing/research';
import { service, signedIn, withAccount } from '../../../../tools/testing/service';
import { sessionSnapshot } from '../../research/core/snapshot';
import { libraryOf, session, stored } from '../../research/core/test-library';

/**
 * The end of the tab's id, a question, and the selector of the card once it is complete. The
 * selectors matter: one that matched a card still being written would give half an answer as the
 * expected text.
 */
const RUNS = [
  ['Standard', 'What is grace?', '.exp-answer .bd[data-whole]'],
  ['Passage', 'Acts 2:37-39', '.pg-card'],
  ['Trace', 'water baptism', '.qvdt-result:has(.qvdt-timeline)'],
  ['History', 'The Dead Sea Scrolls', '.bhs-answer:not([aria-busy]) > .bd'],
] as const;

test('after a look at another mode, a reload shows the answer that is there, and asks nobody again', async () => {
  const replies = { ...websiteReplies, ...researchReplies };
  const page = await openPage('/explorer/', await signedIn(await signUp(service), { replies }));
  for (const [tab, question, card] of RUNS) {
    await page.click(`#expTab${tab}`);
    await submit(page, question);
    const answer = await page.textContent(card);
    // The Search tab runs the text in the bar if its verses aren't there yet, so another mode's
    // result comes between the answer and the reload.
    await page.click('#expTabSearch');
    await page.click(`#expTab${tab}`);
    const asked: string[] = [];
    // Only a POST to the API counts as asking; a reload fetches plenty by GET.
    const note = (request: { url(): string; method(): string }) =>
      request.method() === 'POST' && request.url().includes('/api/') && asked.push(request.url());
    // Listens from here on, because the question above was rightly sent.
    page.on('request', note);
    await page.reload();
    // Cards of other modes may be in the page but hidden, so only a visible one counts.
    await expect.poll(() => page.locator(`${card}:visible`).textContent()).toBe(answer);
    page.off('request', note);
    expect([asked, await page.inputValue('#qbox')]).toEqual([[], question]);
  }
  // One session for each question: neither the looks at Search nor the reloads have added any.
  expect((await sessionsOf(page)).length).toBe(RUNS.length);

  // The question was never put to this mode, so a reload doesn't either.
  await page.click('#expTabTrace');
  await page.reload();
  expect(await page.evaluate(() => window.QvDoctrineTrace?.isBusy())).toBe(false);
  expect((await sessionsOf(page)).length).toBe(RUNS.length);
});

test('saving a topic leaves the answer’s place as it is', async () => {
  // The old session gives the page something that it could wrongly draw into the answer's place
  // when the library changes.
  const page = await openPage('/explorer/?topic=GRACE', {
    storage: {
      qv_chat_sessions_v1: JSON.stringify({
        version: 2,
        sessions: [{ id: 'old', mode: 'ai', turns: [{ id: 't', q: 'Old?', a: 'An old answer.' }] }],
      }),
    },
  });
  await page.click('#topicBookmark');
  // Waits until the save has gone through, since the place is empty before it anyway and the check
  // would prove nothing.
  await page.getByRole('button', { name: '★ Saved' }).waitFor();
  expect(await page.textContent('#qanswer')).toBe('');
});

test('what was opened from the library is there again after a verse was read', async () => {
  const page = await openPage('/explorer/?mode=search&q=eden', { storage: stored(libraryInUse()) });
  for (const [title, result] of [
    ['water baptism in the name of Jesus Christ', '.qvdt-timeline'],
    ['Is grace a licence to sin?', '.exp-answer'],
    ['The Dead Sea Scrolls', '.bhs-answer'],
  ] as const) {
    await page.click('#expLibBtn');
    await page.getByLabel(`Open ${title}`).click();
    await page.locator(result).waitFor();
    // Leaves the Explorer for another page, so that going back has to find the opened item again.
    await page.goto('/read/');
    await page.goBack();
    await page.locator(result).waitFor();
    expect(await page.inputValue('#qbox')).toBe(title);
  }
  // A new question takes over from the item opened last, and the reload must follow it.
  await submit(page, 'Masada');
  await page.reload();
  await expect.poll(() => page.inputValue('#qbox')).toBe('Masada');
});

test('research of years ago opens by its address, and what is gone is said to be', async () => {
  // Each answer has 200 times 7 characters, or 1,400, which makes 280,000 in all. That is far
  // above the limit polled for below, so the test passes only once older sessions have left the
  // main entry. The session c0 has the lowest time and is the oldest; its empty title lets the
  // question serve as heading.
  const sessions = Array.from({ length: 200 }, (_, n) =>
    session(`c${n}`, {
      title: '',
      updated: n + 1,
      turns: [{ id: 't', q: `Question ${n}?`, a: 'Grace. '.repeat(200) }],
    }),
  );
  const page = await openPage('/explorer/', { storage: stored(libraryOf(sessions)) });
  const recent = () => page.evaluate(() => localStorage.qv_chat_sessions_v1.length);
  await expect.poll(recent, { message: 'the older ones lie in parts' }).toBeLessThan(150_000);

  await page.goto('/explorer/?item=c0');
  await page.getByRole('heading', { name: 'Question 0?' }).waitFor();
  await page.reload();
  await page.getByRole('heading', { name: 'Question 0?' }).waitFor();
  // Opening an old session neither doubles it nor drops another.
  expect((await sessionsOf(page)).length).toBe(200);

  // A sermon may come with its research, and names it as its writer does.
  const theirs = sessionSnapshot(
    session('hers', { turns: [{ id: 't', q: 'Why Masada?', a: 'Herod.' }] }),
    '',
  );
  await page.evaluate((snapshot) => window.ChatHistory?.importShared(snapshot), theirs);
  await page.goto('/explorer/#chat=hers');
  await page.getByText('Herod.').waitFor();
  // Reads the id under which the library keeps the import, instead of taking it to be the
  // sender's. The address below still uses the sender's, and must lead to the removed item.
  const kept = await page.evaluate(() => window.ChatHistory?.listSavedItems()[0]?.id ?? '');
  await page.evaluate((id) => window.ChatHistory?.removeSavedItem(id), kept);
  await page.goto('/explorer/?item=hers');
  await page.getByRole('button', { name: 'Restore' }).click();
  await page.getByText('Herod.').waitFor();

  await page.goto('/explorer/#chat=nowhere');
  await page.getByText('This research isn’t in your library').waitFor();
});

test('research whose address was opened before the sign-in is there afterwards', async () => {
  const user = await signUp(service);
  const own = session('c3', { turns: [{ id: 't', q: 'What is grace?', a: 'A gift.' }] });
  const { state } = libraryOf([own]);
  const row = { user_id: user.id, tool: 'qv_chat_sessions_v1', data: state };
  // The client returns an error instead of throwing it, so a failed insert would otherwise go
  // unseen. The session now exists in the account alone, not in the browser.
  expect((await user.client.from('user_saves').insert(row)).error).toBeNull();

  const page = await openPage('/explorer/#chat=c3', withAccount());
  // The lookup has to fail before the sign-in, or the test wouldn't show that it is tried again.
  await page.getByText('This research isn’t in your library').waitFor();
  // The next question may be begun meanwhile.
  await page.fill('#qbox', 'What is h');
  const { email, password } = user;
  // Signs in through the page's own client, so that the page hears of it. The credentials go in as
  // an argument because the function runs in the browser and can't see the test's variables.
  await page.evaluate(
    async (credentials) => {
      const client = await window.CloudAccount?.connect();
      await client?.auth.signInWithPassword(credentials);
    },
    { email, password },
  );
  await page.getByRole('heading', { name: 'What is grace?' }).waitFor();
  // The research that arrives must not overwrite what was typed meanwhile.
  await expect.poll(() => page.inputValue('#qbox')).toBe('What is h');

  // A friend's link brings the question along, for the answer is theirs. Whoever has it gets the answer itself.
  const linkTo = (id: string) => `/explorer/?item=${id}&mode=search&q=fishers+of+men`;
  // Neither form of address names an item of this library, so both fall back to searching for the
  // question.
  for (const link of [linkTo('theirs'), '/explorer/?mode=search&q=fishers+of+men#dr=theirs']) {
    await page.goto(link);
    await page.locator('.exp-hit').filter({ hasText: 'fishers of men' }).first().waitFor();
  }
  // The same kind of link with an id that the library does hold: the item wins over the mode and
  // question beside it, also after a reload.
  await page.goto(linkTo('c3'));
  await page.getByRole('heading', { name: 'What is grace?' }).waitFor();
  await page.reload();
  await page.getByRole('heading', { name: 'What is grace?' }).waitFor();
});
