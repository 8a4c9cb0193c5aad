/*
 * Asks questions on the explorer page and checks both what the page shows and what the library
 * stores. Some tests ask through the address with `?q=`. Those that need control over timing take
 * the model's part with `streamingService`: `nextCall` yields the page's request, and `send`,
 * `end` and `breakOff` decide how far its answer gets. `sessionsOf` then tells what was kept.
 */
import { expect, test } from 'vitest';
import { newClient, signUp } from '../../../../backend/testing';
import {
  exported,
  GRACE_ANSWER,
  sessionsOf,
  submit,
  websiteReplies,
} from '../../../../tools/testing/explorer';
import { openPage } from '../../../../tools/testing/page';
import { service, settle, signedIn } from '../../../../tools/testing/service';
import { streamingService } from '../../../../tools/testing/stream';
import { libraryOf, session, stored } from '../../research/core/test-library';

test('signed out, the card says so over the topics, and Retry leaves one empty session', async () => {
  const page = await openPage('/explorer/?q=grace');
  await page.locator('.exp-match[data-name="GRACE"]').waitFor();
  expect(await page.textContent('#qAbody')).toBe('Sign in to use AI features.');
  expect(await page.locator('#qqatop span').allTextContents()).toEqual(['Topic', 'GRACE']);
  await page.getByRole('button', { name: '↻ Retry' }).click();
  // The card draws this button only beside an error, so its presence means that the repeated ask
  // has failed as well.
  await page.getByRole('button', { name: '↻ Retry' }).waitFor();
  // `toMatchObject` compares the length of arrays too, so a second empty session from the retry
  // would fail here.
  expect(await sessionsOf(page)).toMatchObject([{ mode: 'ai', turns: [] }]);
  // `liveCard` hands its text to the copy button only when the answer is whole, which a failed one
  // never is.
  expect([await page.isDisabled('[data-copy-answer]'), await page.isVisible('#expExportBar')]).toEqual([
    true,
    false,
  ]);
  expect(await page.isVisible('.exp-match[data-name="GRACE"]')).toBe(true);
});

test('a reference leads to its verse first, signed out as well', async () => {
  const page = await openPage('/explorer/?q=john+3+verse+16');
  const link = page.locator('#qresults a').first();
  // The words "3 verse 16" are read as chapter and verse, and written back in the usual form.
  expect(await link.textContent()).toBe('Go to John 3:16');
  expect(await link.getAttribute('href')).toBe('/read/?ref=John%203%3A16');
  expect(await page.textContent('#qanswer')).toBe('');
});

test('signed in, a typed verse stands above what is answered about it', async () => {
  const user = await signUp(service);
  const page = await openPage('/explorer/?q=Galatians+5:22-23', await signedIn(user));
  await page.locator('.exp-answer').waitFor();
  await page.getByText('Go to Galatians 5:22-23').waitFor();
  // With several selectors, `first()` goes by the order in the document, not in the list. The link
  // therefore has to precede the card, which `placeAnswer('qresults')` sees to.
  expect(await page.locator('#qresults a, .exp-answer').first().textContent()).toBe(
    'Go to Galatians 5:22-23',
  );
});

test('a verse that is remembered by a few words stands among the topics, here and in the topics’ dialog', async () => {
  const page = await openPage('/explorer/?q=turn+the+other+cheek');
  const verse = { hasText: /^Matthew 5:39.*turn to him the other also/ };
  // `:nth-child(-n + 5)` matches the first five cards only, so a verse that is found but ranked
  // lower fails the test.
  await page.locator('.exp-matches > :nth-child(-n + 5)').filter(verse).waitFor();
  expect(await page.locator('.exp-matches > :last-child').textContent(), 'no topic stands below it').toBe(
    'Find “turn the other cheek” in the Bible',
  );
  await page.evaluate(() => window.ZanTopicExplorer?.open('do justice love mercy walk humbly'));
  await page
    .locator('#zan-te-results .hub-card')
    .first()
    .filter({ hasText: /^Micah 6:8/ })
    .click();
  await page.waitForURL('**/read/**');
});

test('an answer is stored, exported and shared, and comes back on another device', async () => {
  const [user, friend] = [await signUp(service), await signUp(service)];
  const admin = newClient(service, service.serviceKey);
  // The friendship is written as already accepted, so that the share dialog further down has a
  // friend to tick.
  await admin
    .from('friendships')
    .insert({ requester_id: user.id, addressee_id: friend.id, status: 'accepted' });
  // The tag in the question has to survive as plain text: in the stored turn, in the file's name
  // and in the exported documents.
  const page = await openPage(
    '/explorer/?q=What+is+<b>grace?',
    await signedIn(user, { replies: websiteReplies }),
  );
  // While the answer streams, this place holds the loading state. The model's name replaces it
  // only at the end.
  await page.locator('#qAmm', { hasText: 'gemini' }).waitFor();
  await page.click('#qsave');
  expect(await page.locator('.toolBadge.done').allInnerTexts()).toEqual([
    'Searching KJV "by grace are ye saved"',
    'Fetching Titus 2:11-12',
    "Strong's G5485",
  ]);
  // `more` has to be empty: one question makes one session.
  const [kept, ...more] = await sessionsOf(page);
  expect([kept?.turns, more]).toMatchObject([[{ q: 'What is <b>grace?', a: GRACE_ANSWER }], []]);
  await page.getByRole('link', { name: 'Romans 4:4' }).click();
  await page.locator('#exp-vp-v-4.sel').waitFor();
  await page.keyboard.press('Escape');

  const [name, text] = await exported(page, 'txt');
  expect(name).toBe('what-is-b-grace.txt');
  expect(text).toContain(
    `\n\n${GRACE_ANSWER}\n\nSCRIPTURE REFERENCES\n1. The Holy Bible, King James Version (New York`,
  );
  // The lookbehind takes the rest of each line after the edition's year, which leaves the bare
  // references in the order of the list.
  expect(text.match(/(?<=1999\), ).*/g)?.join(' ')).toBe(
    'Ephesians 2:8-9. Romans 4:4. Romans 3:24. John 1:17. Titus 2:11-12. 2 Cor 12:9.',
  );
  // The export is checked as RTF, where `\fs` counts half points: 44 is a title of 22 points, 30 a
  // heading of 15.
  expect((await exported(page, 'docx'))[1]).toMatch(
    /\\b\\fs44\S* What is <b>grace\?\\par.*\\b\\fs30\S* Scripture References/s,
  );
  await page.click('#expExportBtn');
  await page.selectOption('#expExportFmt', 'pdf');
  // The wait starts before the click, so that the printed frame can't be missed. A count of 0 is
  // falsy and keeps it waiting; the 6 items match the six references above.
  const printed = page.waitForFunction(
    () => document.querySelector('iframe')?.contentDocument?.querySelectorAll('li').length,
  );
  await page.click('#expExportGo');
  expect(await (await printed).jsonValue()).toBe(6);

  await page.click('#expShareBtn');
  await page.getByRole('checkbox').check();
  await page.getByRole('dialog').getByRole('button', { name: 'Share', exact: true }).click();
  await page.getByText('Shared with friends.').waitFor();
  const { data } = await admin
    .from('document_shares')
    .select('doc_type, doc_snapshot')
    .eq('recipient_id', friend.id);
  expect(data).toMatchObject([
    { doc_type: 'explorer_research', doc_snapshot: { mode: 'ai', turns: kept?.turns } },
  ]);

  await settle(page);
  // This page is given no stored library, only the same user, so the session has to come from the
  // service. It may arrive after the page has opened, hence the poll.
  const other = await openPage('/explorer/', await signedIn(user));
  await expect.poll(() => sessionsOf(other)).toHaveLength(1);
  await other.goto(`/explorer/?item=${kept?.id}`);
  await other.locator('.exp-answer').waitFor();
  expect(await other.textContent('.exp-answer .bd')).toBe(GRACE_ANSWER);
});

test('an answer that the user has turned away from is neither shown nor stored', async () => {
  const model = await streamingService();
  // The library starts with one answered session, so the last check also shows that turning away
  // loses nothing old.
  const old = session('c1', { turns: [{ id: 't1', q: 'Hope?', a: 'An anchor.' }] });
  const options = { replies: { '**/api/ask/': model.reply }, storage: stored(libraryOf([old])) };
  const page = await openPage('/explorer/', await signedIn(await signUp(service), options));
  await settle(page);
  // Switches the session and sends the event itself, so the recall needs no click in a list.
  const recall = () =>
    page.evaluate(() => {
      const detail = { session: window.ChatHistory?.switchTo('c1') };
      window.dispatchEvent(new CustomEvent('qv:chat-history-open', { detail }));
    });

  for (const turnAway of [() => page.click('#expNewChat'), recall]) {
    await submit(page, 'What is faith?');
    const call = await model.nextCall();
    call.send({ delta: 'Faith is' });
    // The ask must visibly be under way before the user turns away, or there would be nothing to
    // give up.
    await page.locator('#qAbody.streaming', { hasText: 'Faith is' }).waitFor();
    await turnAway();
    // Listening starts before `call.end()`, as the event could otherwise pass unseen. Only once
    // the request is over does the answer's absence prove anything.
    const finished = page.waitForEvent(
      'requestfinished',
      (request) => request.url().includes('127.0.0.1') && request.method() === 'POST',
    );
    call.end();
    await finished;
    await settle(page);
    expect(await page.textContent('#qanswer')).not.toContain('Faith is');
    // Sessions without turns may remain, so the turns of all sessions are compared, not the
    // sessions.
    expect((await sessionsOf(page)).flatMap(({ turns }) => turns)).toEqual(old.turns);
  }
});

test('an answer that breaks off stays as far as it came, and is nothing to keep', async () => {
  const model = await streamingService();
  const options = { replies: { '**/api/ask/': model.reply } };
  const page = await openPage('/explorer/', await signedIn(await signUp(service), options));
  await submit(page, 'Who was Barnabas?');
  const call = await model.nextCall();
  call.send({ delta: 'A **Levite** of Cyprus' });
  await page.locator('.exp-answer strong', { hasText: 'Levite' }).waitFor();
  call.breakOff();
  await page.getByRole('button', { name: '↻ Retry' }).waitFor();
  // The failure is drawn inside the answer's body, right behind the text that came, so no space
  // parts the two.
  expect(await page.textContent('#qAbody')).toMatch(/^A Levite of CyprusThe AI helper could not reach/);
  expect([
    await page.isVisible('#expExportBar'),
    (await sessionsOf(page)).flatMap(({ turns }) => turns),
  ]).toEqual([false, []]);

  await page.getByRole('button', { name: '↻ Retry' }).click();
  const whole = await model.nextCall();
  whole.send({ delta: 'A son of consolation.' });
  whole.end();
  await page.locator('.bd[data-whole]').waitFor();
  // The box still holds the same question. `runAskAI` therefore keeps the stored answer, and
  // `showLive` puts it below the card that fails.
  await page.press('#qbox', 'Enter');
  (await model.nextCall()).end();
  await page.getByText('The AI gave no answer.').waitFor();
  // A failed card has no `data-whole`, so this selector finds the stored card alone.
  expect(await page.textContent('.bd[data-whole]'), 'the good one stays').toBe('A son of consolation.');
});

test('an answer stands under its own question, whatever is asked or typed beside it', async () => {
  const model = await streamingService();
  const options = { replies: { '**/api/ask/': model.reply } };
  const page = await openPage('/explorer/', await signedIn(await signUp(service), options));
  await submit(page, 'Who was Barnabas?');
  const first = await model.nextCall();
  first.send({ delta: 'A Levite of Cyprus' });
  await page.getByText('A Levite of Cyprus').waitFor();
  await submit(page, 'Is divorce a sin?');
  const second = await model.nextCall();
  // The first ask is no longer `live` when this piece arrives, so its changes are ignored.
  first.send({ delta: ', and a son of consolation.' });
  first.end();
  second.send({ delta: 'From the beginning it was not so.' });
  second.end();
  await page.locator('.exp-answer .bd[data-whole]').waitFor();
  // Typing without submitting must not alter the export, whose name and text belong to the
  // answered question.
  await page.fill('#qbox', 'What next');
  const [name, text] = await exported(page, 'txt');
  expect([name, text.includes('From the beginning'), text.includes('Levite')]).toEqual([
    'is-divorce-a-sin.txt',
    true,
    false,
  ]);
  expect(await sessionsOf(page)).toMatchObject([{ turns: [{ q: 'Is divorce a sin?' }] }]);

  // A new chat also empties the box and the address's query, so a reload won't ask again.
  await page.click('#expNewChat');
  expect([await page.inputValue('#qbox'), new URL(page.url()).search]).toEqual(['', '']);
});
