/*
 * Tests the assistant at two levels. The first tests call the plain functions for hashes, prompts
 * and kept answers; the later ones use the page with a service whose streamed replies the test
 * sends itself, so it decides when and in which order answers come.
 */
import { expect, test } from 'vitest';
import {
  act,
  card,
  expectToast,
  openNotebookPage,
  press,
  storedNote,
} from '../../../../tools/testing/notebook-page';
import { streamingService } from '../../../../tools/testing/stream';
import { aNote } from '../core/test-notes';
import { cachedResults, hashBody, promptFor, withAnswer } from './assistant';

test('a text has the hash that notes of other devices hold', () => {
  // The last value is negative because the hash is brought into the signed 32-bit range before it
  // is written in base 36. Another form would make stored results look outdated.
  expect(['', 'abc', 'In the beginning'].map(hashBody)).toEqual(['45h', '3772q3', '-xx971u']);
});

test('a prompt holds the beginning of the text and of each attached passage', () => {
  const refs = [{ ref: 'Ps 1', text: `${'v'.repeat(300)} + 1.1 or, wicked`, sourceTool: '', addedAt: 1 }];
  const note = aNote('n', { title: '', body: 'b'.repeat(3000), refs });
  // The line break before the run and the text or `$` after it fix its exact length: 3000 letters
  // are cut to 1500 here and to 2000 for the others, and the passage to 200. Themes leave the
  // passages out.
  expect(promptFor('summarise', note)).toMatch(
    /study\.\n\nNote title: Untitled\n\nNote body:\nb{1500}\n\nAttached scriptures:\nPs 1: v{200}$/,
  );
  expect(promptFor('themes', note)).toMatch(/\nb{2000}$/);
  expect(promptFor('prayer', note)).toMatch(/\nb{2000}\n\nScriptures studied:\nPs 1: v{200}$/);
  expect(promptFor('ask', aNote('Vine', { body: 'abide' }), 'Why?')).toBe(
    'Why?\n\nContext — Bible study note titled "Vine":\nabide',
  );
});

// Each row gives the changes to the note, the action, the text that was asked about, and what is
// cached afterwards. In the third, the hash of “new” replaces that of “old”, so the summary is
// cleared. In the last, the summary still fits the body, so the answer about “older” is dropped.
test.each([
  ['another result of the same text joins it', {}, 'themes', 'old', ['summary', 'answer']],
  ['a question about the same text leaves it', {}, 'ask', 'old', ['summary']],
  ['a question about a changed text does not revive it', { body: 'new' }, 'ask', 'new', []],
  ['nor does another result', { body: 'new' }, 'themes', 'new', ['answer']],
  ['an answer about what has changed since is not fresh', { body: 'newer' }, 'themes', 'new', []],
  ['nor does it drive out what is', {}, 'summarise', 'older', ['summary']],
] as const)('with a summary stored, %s', (_, changes, action, askedBody, cached) => {
  const note = aNote('n', { body: 'old', aiSummary: 'summary', aiBodyHash: hashBody('old'), ...changes });
  const after = { ...note, ...withAnswer(note, action, 'answer', askedBody) };
  expect(cachedResults(after).map(({ text }) => text)).toEqual(cached);
});

test('a note that was locked meanwhile keeps nothing of an answer', () => {
  // No summary is cached here, so the `encrypted` flag alone decides.
  expect(
    withAnswer(aNote('n', { body: '__ENC__:{}', encrypted: true }), 'summarise', 'It says…', 'secret'),
  ).toBeUndefined();
});

test('a summary is kept on the note that it was asked for, and is cached until the text changes', async () => {
  const service = await streamingService();
  const page = await openNotebookPage([aNote('A', { body: 'abide' }), aNote('B')], {
    replies: { '**/api/ask/': service.reply },
  });
  const panel = page.locator('#nb-detail-panel');
  await act(page, 'aitoggle');
  await press(page, 'Ask');
  await expectToast(page, 'Enter a question first');
  await press(page, 'Summarise');
  await panel.getByText('Thinking…').waitFor();
  const call = await service.nextCall();
  // The user turns to B before the answer comes, and it must still be stored on A.
  await card(page, 'B').click();
  // The piece that isn't JSON is skipped, the end mark adds nothing, and markup in the answer
  // stays plain text.
  call.send({ delta: 'Remain ' }, 'no JSON', { delta: '<b>in him</b>' }, '[DONE]');
  call.end();
  await expect.poll(async () => (await storedNote(page, 'A'))?.aiSummary).toBe('Remain <b>in him</b>');
  expect((await storedNote(page, 'B'))?.aiSummary).toBeUndefined();

  await card(page, 'A').click();
  await act(page, 'aitoggle');
  expect(await panel.locator('.nb-ai-answer').allInnerTexts()).toEqual([
    'Summary cached\n\nRemain <b>in him</b>',
  ]);
  // The new body no longer fits the stored hash, so the summary isn't shown any more.
  await page.locator('#nb-body').fill('abide in me');
  await act(page, 'pin');
  expect(await panel.locator('.nb-ai-answer').count()).toBe(0);

  // Without the prepared reply the request fails with status 405, and the failure must leave the
  // stored note exactly as it was.
  await page.context().unroute('**/api/ask/');
  const before = await storedNote(page, 'A');
  await press(page, 'Key Themes');
  await panel.getByText('Error: AI error 405').waitFor();
  await expectToast(page, 'AI request failed');
  expect(await storedNote(page, 'A')).toEqual(before);

  // Escape in the text leaves the panel open; only Escape inside the panel closes it.
  await page.locator('#nb-body').press('Escape');
  expect(await panel.getByRole('tab').count()).toBe(3);
  await panel.getByRole('tab').first().press('Escape');
  expect(await panel.getByRole('tab').count()).toBe(0);
});

test('answers stand under their own questions in whatever order they come, and an empty one erases nothing', async () => {
  const service = await streamingService();
  const summary = { aiSummary: 'Remain.', aiBodyHash: hashBody('abide') };
  const page = await openNotebookPage([aNote('A', { body: 'abide', ...summary })], {
    replies: { '**/api/ask/': service.reply },
  });
  await act(page, 'aitoggle');
  const ask = async (question: string) => {
    await page.fill('#nb-ai-question', question);
    await press(page, 'Ask');
    return service.nextCall();
  };
  // The entries are evaluated in turn, so “Who?” is asked first, though “Why?” is answered first
  // below.
  const [who, why] = [await ask('Who?'), await ask('Why?')];
  await press(page, 'Summarise');
  const empty = await service.nextCall();
  why.send({ delta: 'For **love**.' });
  why.end();
  empty.end();
  await page.getByText('Error: The AI gave no answer.').waitFor();
  who.send({ delta: 'The branches.' });
  who.end();
  await page.getByText('The branches.').waitFor();
  const answers = await page.locator('#nb-ai-result .nb-ai-answer').allInnerTexts();
  // The order is that of asking, not of answering. The empty reply counts as a failure, so the
  // stored summary survives.
  expect(answers.map((text) => text.split(/\n+/))).toEqual([
    ['Who?', 'The branches.'],
    ['Why?', 'For love.'],
    ['Summary', 'Error: The AI gave no answer. Please try again.'],
  ]);
  expect((await storedNote(page, 'A'))?.aiSummary).toBe('Remain.');
});

test('beside a note that was just begun, its panel opens', async () => {
  const page = await openNotebookPage();
  await page.getByRole('button', { name: 'New note' }).first().click();
  await page.getByText('History', { exact: true }).first().click();
  await page.getByRole('tab', { name: 'History', selected: true }).waitFor();
});
