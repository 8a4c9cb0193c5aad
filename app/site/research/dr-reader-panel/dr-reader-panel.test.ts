/*
 * Opens the reader in a real page and follows its research panel from the selected verse to the
 * answer of a question. The first test runs without research replies, so each section has to show
 * its own notice and a question its error. The second supplies replies and holds back those to
 * questions, to settle them in an order of its own.
 */
import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage } from '../../../../tools/testing/page';
import { NARRATIVE, researchReplies } from '../../../../tools/testing/research';

test('the selected verse has one panel, which says what this edition refuses', async () => {
  const page = await openPage('/read/?ref=Psalm+23:1');
  const notes = () => page.locator('.dr-panel .dr-note').allTextContents();
  await expect
    .poll(notes)
    .toEqual(['Lemma data unavailable.', 'Cross-references unavailable.', 'Corpus excerpts unavailable.']);
  expect(await page.textContent('.dr-panel h3')).toBe('Deep Research · Ps.23.1');
  await page.fill('.dr-panel input', 'Why?');
  await page.press('.dr-panel input', 'Enter');
  await page.getByText('Failed: /api/dr-ask → 405').waitFor();

  // Three verses selected at once may cost one lemma request, for the last of them, Ps.23.4.
  // Drawing the study rail again mustn't add a request or a second panel, so both counts stay at
  // 1.
  let asked = 0;
  page.on('request', (request) => request.url().includes('dr-lemma') && asked++);
  await page.evaluate(() => [2, 3, 4].map((verse) => window.selectVerse?.(verse)));
  await page.locator('.dr-panel[data-ref="Ps.23.4"]').waitFor();
  await page.evaluate(() => window.renderStudy?.());
  await page.clock.runFor(1000);
  await expect.poll(notes).toContain('Lemma data unavailable.');
  expect([asked, await page.locator('.dr-panel').count()]).toEqual([1, 1]);
});

test('with answers it shows words, references and excerpts, and the latest question’s answer', async () => {
  // Routes are kept here unanswered until the test fulfils them.
  const waiting: Route[] = [];
  const replies = { ...researchReplies, '**/api/dr-ask': (route: Route) => void waiting.push(route) };
  const page = await openPage('/read/#b=JHN&c=3&v=16', { replies });
  const panel = page.locator('.dr-panel');
  await panel.getByText('loved — to love, in a social or moral sense').waitFor();
  const book = panel.locator('.dr-excerpt .dr-source-title');
  await book.waitFor();
  expect(await book.getAttribute('href'), 'no website has the books').toBeNull();

  for (const question of ['First?', 'Second?']) {
    await panel.locator('input').fill(question);
    await page.keyboard.press('Enter');
  }
  await expect.poll(() => waiting.length).toBe(2);
  expect(waiting[1]?.request().postDataJSON()).toEqual({ question: 'Second?', verse_ref: 'John.3.16', k: 6 });
  // The second question is answered first. The late reply to the first must not replace it, or the
  // link to source 2 would be gone.
  await waiting[1]?.fulfill({ json: NARRATIVE });
  await waiting[0]?.fulfill({ json: { answer: 'Too late' } });
  await panel.getByRole('link', { name: '[2]' }).click();
  // The citation moves the focus to its source but leaves the hash alone, because the hash holds
  // the verse being read.
  expect([await panel.locator('.dr-source:focus a').textContent(), new URL(page.url()).hash]).toEqual([
    'The Latter Rain Herald, June 1917',
    '#b=JHN&c=3&v=16',
  ]);

  await panel.getByRole('button', { name: 'Song of Solomon 2:4' }).click();
  await page.locator('.dr-panel[data-ref="Song.2.4"]').waitFor();
});
