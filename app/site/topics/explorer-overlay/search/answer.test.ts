/*
 * Asks questions in the overlay on a real page and checks what its answer card shows. In the
 * streaming tests the test itself plays the model: it takes each call as it comes and sends the
 * reply piece by piece, so it can act on the page between two pieces. The last test checks the
 * wording of failures without a page.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../../backend/testing';
import { openModule, type PageOptions } from '../../../../../tools/testing/page';
import { service, signedIn } from '../../../../../tools/testing/service';
import { streamingService } from '../../../../../tools/testing/stream';
import { failureText } from '../../../lib/ask/answer';
import type { AskMessage } from '../../../lib/ask/ask';

const QUESTION = 'How and why should I love?';

/**
 * Returns as soon as the question has been sent, so the answer is still to come. The overlay opens
 * only once the account is ready, so the question is asked with the sign-in settled.
 */
async function askAI(options?: PageOptions): Promise<Page> {
  const page = await openModule(['shared/account', 'shared/explorer-qa', 'shared/explorer-overlay'], options);
  await page.evaluate(() => window.CloudAccount?.ready.then(() => window.ZanExplorerOverlay?.open()));
  await page.fill('#eqbox', QUESTION);
  await page.click('#eqAskBtn');
  return page;
}

const asUser = async (options?: PageOptions) => signedIn(await signUp(service), options);

// The options are functions, so that an account is signed up only when its own test runs.
test.each([
  ['signed out', async () => undefined, 'Sign in to use AI features.'],
  ['signed in', asUser, 'AI error 405'],
])('%s, the card says why there is no answer, and stops thinking', async (_, options, text) => {
  const page = await askAI(await options());
  expect(await page.locator('#eqanswer').getByRole('alert').textContent()).toBe(text);
  expect(await page.innerText('#eqanswer')).not.toContain('Thinking…');
  // The search for topics runs apart from the answer, and has to succeed even though the AI
  // failed.
  await expect.poll(() => page.locator('#eqqatop span').allTextContents()).toEqual(['Topic', 'LOVE']);
});

test('the model consults the page’s Bible, and its answer streams in', async () => {
  const model = await streamingService();
  const page = await askAI(await asUser({ replies: { '**/api/ask/': model.reply } }));
  const text = () => page.textContent('.zan-eov-answer-text');

  const first = await model.nextCall();
  expect(first.body).toEqual({ messages: [{ role: 'user', content: QUESTION }] });
  // Asking the same question again while its answer streams must not start another call. If it
  // did, the next call would hold the question alone, without the results checked below.
  await page.click('#eqAskBtn');
  first.send({ delta: 'Let me look.' });
  await expect.poll(text).toBe('Let me look.');
  first.send(
    { tool_call: { id: 'a', name: 'get_passage', args: { reference: 'John 11:35' } } },
    { tool_call: { id: 'b', name: 'get_strongs', args: { word: 'G26' } } },
  );
  first.end();

  const second = await model.nextCall();
  // The first two messages are passed over; after them comes one result for each tool call, in the
  // order of the calls.
  const [, , passage, entry] = (second.body as { messages: AskMessage[] }).messages;
  expect(passage).toMatchObject({ tool_call_id: 'a', content: expect.stringContaining('Jesus wept.') });
  expect(entry).toMatchObject({ tool_call_id: 'b', content: expect.stringContaining('"number":"G26"') });
  expect(await page.locator('.toolBadge.done > :last-child').allTextContents()).toEqual([
    'Fetching John 11:35',
    "Strong's G26",
  ]);

  // Markup from the model has to appear as plain characters, so the tags are part of the expected
  // text.
  second.send({ delta: 'As <b>he</b> ' });
  await expect.poll(text).toBe('As <b>he</b> ');
  // Another search and a change of tabs both redraw the tab halfway through the answer, and the
  // rest must still reach the card.
  await page.fill('#eqbox', 'hope');
  for (const tab of ['Memorize', 'Search / Topics']) await page.getByRole('tab', { name: tab }).click();
  second.send({ delta: 'loved us.' }, '[DONE]');
  second.end();
  // The card shows the model's name only when streaming is over, so this waits for the end.
  await page.getByText('gemini-2.5-flash').waitFor();
  expect(await text()).toBe('As <b>he</b> loved us.');

  await page.fill('#eqbox', '');
  await page.locator('.zan-eov-answer').waitFor({ state: 'detached' });
});

test('a sign-out takes the question and its answer away, and one that is still to come', async () => {
  const model = await streamingService();
  const page = await askAI(await asUser({ replies: { '**/api/ask/': model.reply } }));
  const call = await model.nextCall();
  call.send({ delta: 'As he loved us.' });
  await page.locator('.zan-eov-answer').waitFor();
  await page.evaluate(() => window.CloudAccount?.signOut());
  await page.locator('.zan-eov-answer').waitFor({ state: 'detached' });
  // The reply ends only after the sign-out, as a late answer would.
  call.send('[DONE]');
  call.end();
  // A new search redraws the tab, which gives a leftover answer the chance to show before the
  // card's place is checked.
  await page.fill('#eqbox', 'hope');
  await page.getByText('HOPE', { exact: true }).first().waitFor();
  expect(await page.textContent('#eqanswer')).toBe('');
});

test.each([
  ['AI error 429', 'Too many questions'],
  ['AI request timed out', 'could not reach the server'],
  ['Failed to fetch', 'could not reach the server'],
  ['', 'Something went wrong.'],
])('the failure "%s" reads "%s"', (message, text) => {
  // For the empty message `&&` passes the empty string itself, so this row covers a failure that
  // is no Error.
  expect(failureText(message && new Error(message))).toContain(text);
});
