/*
 * Tests the Doctrine Trace panel in the explorer, from the wording of sources to the rule that a
 * newer run or recall takes the panel over from an older one. Recalls are sent as window events.
 * In the last test the requests are caught and held, so replies can be given late and out of
 * order.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { addressOf, sessionsOf, submit } from '../../../../tools/testing/explorer';
import { openPage } from '../../../../tools/testing/page';
import { TRACE } from '../../../../tools/testing/research';
import { service, signedIn } from '../../../../tools/testing/service';
import { sourceLine, witnessLine } from '../core/deep/trace';

const error = (page: Page) => page.textContent('.qvdt-error');
const recall = (page: Page, detail: object) =>
  page.evaluate(
    (detail) => window.dispatchEvent(new CustomEvent('qv:doctrine-trace-open', { detail })),
    detail,
  );

test('sources are named also where little is known of them', () => {
  const source = { author: '', title: '', work_type: '', year: '', restricted: true };
  expect(sourceLine(source)).toBe('Unknown. “Untitled.” work, n.d. [restricted — library not viewable]');
  // Witnesses count sources from 1, so number 2 is beyond this list of one and falls back to a
  // bare "Source [2]".
  expect(witnessLine(2, [source])).toBe('[2] Source [2]');
});

test('signed out, a trace can be recalled but not run', async () => {
  const page = await openPage('/explorer/?mode=trace');
  // Two letters are one short of the minimum, which is checked before membership. Hence this
  // message and not the one about signing in.
  await submit(page, 'ab');
  expect(await error(page)).toBe('Enter a doctrine (at least 3 characters).');
  await page.getByRole('button', { name: 'Divine healing' }).click();
  await expect.poll(() => error(page)).toBe('Sign in to use the Doctrine Trace AI.');

  // A stage with the worst of input: markup in its title, a verse of an unknown book, and null in
  // place of a verse.
  const stages = [...TRACE.stages, { title: '<u>Odd</u>', verses: [{ canonical: 'XYZ.1.1' }, null] }];
  await recall(page, { doctrine: 'baptism', trace: { ...TRACE, stages }, focus: { resultName: 'calloway' } });
  expect(await page.textContent('.exp-lib-hit')).toMatch(/^\[2\] Ruth A. Calloway/);
  // The tags must arrive as visible text. The s flag lets the dot run across line breaks.
  expect(await page.locator('.qvdt-stage').last().textContent()).toMatch(
    /<u>Odd<\/u>.*\(verse text unavailable\)/s,
  );
  // An empty object is no trace, so the one for baptism stays and no error is shown.
  await recall(page, { doctrine: 'no stages', trace: {} });
  expect([await page.textContent('.qvdt-term'), await error(page)]).toEqual(['Doctrine Trace — baptism', '']);
  // With neither doctrine nor trace, a recall empties the panel.
  await recall(page, {});
  expect(await page.textContent('.qvdt-result')).toBe('');
});

test('only the latest run or recall has the panel', async () => {
  const page = await openPage('/explorer/?mode=trace&q=baptism', await signedIn(await signUp(service)));
  await expect.poll(() => error(page)).toBe('Trace failed: the reply could not be read (HTTP 405).');

  const waiting: Route[] = [];
  await page.route('**/api/dr-doctrine-trace', (route) => void waiting.push(route));
  const run = async (doctrine: string) => {
    await submit(page, doctrine);
    // Polls for this doctrine's own request, as the last one in the list may still belong to the
    // run before.
    await expect.poll(() => waiting.at(-1)?.request().postDataJSON()).toEqual({ doctrine });
    return waiting.at(-1) as Route;
  };
  const dropped = await run('dropped');
  // A doctrine that is already being traced isn't asked for again, and run() answers false.
  expect(await page.evaluate(() => window.QvDoctrineTrace?.run('dropped')), 'asked twice').toBe(false);
  await page.click('.qvdt-new');
  expect([await page.inputValue('#qbox'), await addressOf(page)]).toEqual(['', '?mode=trace']);
  const [overtaken, replaced] = [await run('overtaken'), await run('replaced')];
  await recall(page, { doctrine: 'recalled', trace: TRACE });
  // Requests that were aborted may no longer accept a reply, so a failure to fulfil them is
  // ignored.
  for (const late of [dropped, overtaken, replaced]) await late.fulfill({ json: TRACE }).catch(() => {});
  expect(await page.textContent('.qvdt-term')).toBe('Doctrine Trace — recalled');

  await (await run('refused by the service')).fulfill({ json: { error: 'Too many traces' } });
  await expect.poll(() => error(page)).toBe('Too many traces');
  await (await run('kept')).fulfill({ json: TRACE });
  await page.locator('.qvdt-timeline').waitFor();
  // Of everything above, just the completed run is stored. Dropped, recalled and refused ones
  // leave no session.
  const sessions = await sessionsOf(page);
  expect(sessions.map(({ turns }) => turns.map(({ q, trace }) => ({ q, trace })))).toEqual([
    [{ q: 'kept', trace: TRACE }],
  ]);
});
