/*
 * Checks the passage guide at two levels: the pure helpers for fragments and role tones directly,
 * and the rest through a real page in a browser. The page tests differ in where a guide comes
 * from: a stored session, a session without its question, or a request whose answer the test holds
 * back and releases in an order of its choosing. What they compare is mainly the address, the
 * stored sessions and the requests sent, since those must agree with the guide on show.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { addressOf, sessionsOf, submit } from '../../../../tools/testing/explorer';
import { openPage } from '../../../../tools/testing/page';
import { GUIDE } from '../../../../tools/testing/research';
import { service, signedIn } from '../../../../tools/testing/service';
import { libraryOf, session, stored } from '../core/test-library';
import { hashWithRef, refFromHash, structureRoleColor } from './guide';

const title = (page: Page) => page.textContent('.pg-card-title');

// A plus sign reads as a space, a broken escape such as "100%" comes back as it stands, and "jpg"
// doesn't count as "pg", because the name must follow directly on # or &.
test.each([
  ['#pg=Acts+2:38-41', 'Acts 2:38-41'],
  ['#x=1&pg=John%203&y', 'John 3'],
  ['#pg=100%', '100%'],
  ['#jpg=1', ''],
])('the fragment %s names "%s"', (hash, ref) => expect(refFromHash(hash)).toBe(ref));

// The former pg goes, so that the fragment never names two passages.
test('the passage goes first into the fragment, and the rest stays', () => {
  expect(hashWithRef('#chat=abc&pg=old', 'Acts 2:38')).toBe('#pg=Acts%202%3A38&chat=abc');
});

// "Application and transition" fits two rules and comes out muted, because the rule for
// transitions stands before the one for applications.
test('a role’s tone is that of the first rule that fits', () => {
  expect(
    ['Key verse', 'Application and transition', 'Command', 'A question', 'Aside'].map(structureRoleColor),
  ).toEqual(['accent', 'muted', 'green', 'blue', 'default']);
});

test('a stored guide opens without asking; a new one needs an account', async () => {
  const a = {
    ref: 'Acts 2:38',
    verses: [{ ref: 'Acts 2:38', canonical: 'ACT.2.38', text: 'Then Peter said' }],
  };
  // The route only notes a request and never answers it. The list must stay empty: the stored
  // guide needs no request, and without an account the run ends before one is sent.
  const posts: string[] = [];
  const page = await openPage('/explorer/#chat=c1', {
    storage: stored(
      libraryOf([session('c1', { mode: 'passage', turns: [{ id: 't1', q: 'Acts 2:38', a }] })]),
    ),
    replies: { '**/api/dr-passage-guide': (route: Route) => posts.push(route.request().url()) },
  });
  expect(await title(page)).toBe('Acts 2:38');
  expect(await page.locator('.pg-section[open] > summary').allTextContents()).toEqual(['Verses (1)']);
  expect(await page.textContent('[data-result-name="structure"] .pg-section-body')).toBe(
    'No structure notes.',
  );
  await page.click('.pg-verse-link');
  await page.locator('.exp-vp-verse.sel', { hasText: 'Repent' }).waitFor();
  await page.keyboard.press('Escape');

  await submit(page, 'John 3');
  await page.getByText('Sign in to use the Passage Guide.').waitFor();
  await page.locator('#pg-error').getByText('Sign in', { exact: true }).click();
  await page.locator('#acctModalClose').click();
  // The stored guide has left the panel, yet the address already names John 3: turnTo writes it
  // before membership is known.
  expect([posts, await page.textContent('#pg-result'), await addressOf(page)]).toEqual([
    [],
    '',
    '#pg=John%203',
  ]);

  expect(await page.isVisible('#expExportBar'), 'an empty panel has nothing to export').toBe(false);

  await page.locator('#expTabDeep').click();
  expect(await addressOf(page), 'the passage leaves the address with the guide').toBe('?mode=deep');
  await page.locator('#expTabDeep').press('ArrowRight');
  expect(
    await page.locator('#expTabPassage:focus').count(),
    'the arrow keys keep the focus on the tabs',
  ).toBe(1);
});

// The session has an answer but no q, and the address names no passage, so followAddress returns
// at once and the panel stays hidden.
test('an address without a passage opens no guide, not even one that was kept without its question', async () => {
  const kept = session('c1', { mode: 'passage', turns: [{ id: 't1', a: GUIDE }] });
  const page = await openPage('/explorer/', { storage: stored(libraryOf([kept])) });
  await page.evaluate(() => window.ExplorerModes?.whenReady());
  expect([await addressOf(page), await page.isVisible('#pg-panel-host')]).toEqual(['', false]);
});

test('a link runs its passage; of two guides both are stored, and the later is shown', async () => {
  const page = await openPage('/explorer/?q=grace#pg=Acts+2', await signedIn(await signUp(service)));
  // No guide is supplied for this first run, so fetchGuide rejects what comes back. The search box
  // holds the passage all the same, as it is filled before the request.
  expect(await page.locator('.pg-failure > p').first().textContent()).toBe('Bad response.');
  expect(await page.inputValue('#qbox')).toBe('Acts 2');

  const waiting: Route[] = [];
  await page.route('**/api/dr-passage-guide', (route) => void waiting.push(route));
  // Three submissions make two requests: the second "Acts 3" meets a run for the same passage that
  // is still under way and is dropped.
  for (const ref of ['Acts 3', 'Acts 3', 'Acts 2:37-39']) await submit(page, ref);
  await expect
    .poll(() => waiting.map((route) => route.request().postDataJSON().ref))
    .toEqual(['Acts 3', 'Acts 2:37-39']);
  // The later request is answered first. The earlier one then arrives too late to be painted but
  // is still stored, which makes two sessions; the failed "Acts 2" left none.
  await waiting[1]?.fulfill({ json: GUIDE });
  await title(page);
  await waiting[0]?.fulfill({ json: { ref: 'Acts 3' } });
  await expect.poll(async () => (await sessionsOf(page)).length).toBe(2);
  expect([
    await title(page),
    await page.evaluate(() => window.ChatHistory?.getCurrent('passage')?.title),
  ]).toEqual([GUIDE.ref, GUIDE.ref]);
  expect(await page.evaluate(() => window.ActivityLog?.byKind('passage_guide').at(-1)?.payload)).toEqual({
    ref: GUIDE.ref,
    book_name: 'Acts',
    book_code: 'ACT',
    chapter: 2,
  });

  expect(await page.getAttribute('.pg-card-actions a', 'href')).toBe('/read/#b=ACT&c=2&v=37-39');
  // The section must be opened before its button can be clicked. The thesis has a button too, but
  // outside the list, so the first one within an item belongs to point 1.
  await page.getByText('Sermon Outline').click();
  await page.locator('[data-result-name="sermon"] li button').first().click();
  expect(await page.textContent('#qv-pg-toast')).toBe(
    'Added "Sermon point 1 — Acts 2:37-39" to Builder Tray',
  );
  expect(await page.evaluate(() => window.BuilderTray?.items())).toMatchObject([
    {
      text: 'The wound — The word cuts before it heals. — Scripture: Hebrews 4:12',
      source: 'Passage Guide',
      meta: { link: '/explorer/#pg=Acts%202%3A37-39' },
    },
  ]);

  // Leaving and coming back changes the address while the guide stays in the panel. Had Back asked
  // for it again, that request would stand before "Acts 99" in the list below.
  await page.click('#expTabHistory');
  expect(await page.locator('#main').evaluate(({ scrollTop }) => scrollTop)).toBe(0);
  await page.goBack();
  await page.locator('.pg-card').waitFor();
  await submit(page, 'Acts 99');
  await expect
    .poll(() => waiting.slice(2).map((route) => route.request().postDataJSON().ref), {
      message: 'Back asks nothing',
    })
    .toEqual(['Acts 99']);
  // A refusal with a JSON body shows the error it states, and the tags in it must appear as
  // characters.
  await waiting[2]?.fulfill({ status: 400, json: { error: 'No such <b>chapter</b>' } });
  await page.getByText('No such <b>chapter</b>').waitFor();
});
