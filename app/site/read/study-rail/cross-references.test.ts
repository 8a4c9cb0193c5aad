/*
 * Checks the cross-reference list beside a verse against a replaced service: following references,
 * passing them to other tools, and what happens when the service fails or is slow. Each test opens
 * John 3:16 with its own replies. Where the list is to stay without references, the study data has
 * to be taken away as well, because it steps in for the service.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage } from '../../../../tools/testing/page';

/** The rail's requests. The Deep Research panel asks the same service for fewer. */
const service = '**/api/dr-tsk?*&limit=40';
const studyData = '**/sermon/xrefs.js';
const gone = (route: Route) => route.fulfill({ status: 404 });
const list = (page: Page) => page.locator('#studyXrefBody');
const summary = (page: Page) => page.locator('#studyXref summary');
const sent = (page: Page) => page.locator('#studyXref .hub-actions b').innerText();
/**
 * The lasting copy comes first, the window's own second; null means that nothing was ever written
 * there.
 */
const kept = (page: Page) =>
  page.evaluate(() => [localStorage.getItem('qv_xref_ls_v1'), sessionStorage.getItem('qv_xref_sess_v1')]);

test('references are followed and gone back along, and are there again without the service', async () => {
  const asked: string[] = [];
  // The first runs to verse 10 and shows as "5:8-10". The second ends where it begins and shows
  // one verse. The third can't be read as a verse and has to appear letter by letter as text.
  const xrefs = [
    { ref: 'Rom.5.8', end_verse: 10, votes: 42 },
    { ref: 'Titus.3.4', end_verse: 4 },
    { ref: 'x" onclick="alert(1)' },
  ];
  const answer = (route: Route) => {
    const key = new URL(route.request().url()).searchParams.get('ref') ?? '';
    asked.push(key);
    // Romans 5:8 gets an empty list, which is a valid answer: it shows "No cross-references." and
    // is kept like any other.
    return route.fulfill({ json: { ref: key, count: 3, xrefs: key === 'John.3.16' ? xrefs : [] } });
  };
  const page = await openPage('/read/#b=JHN&c=3&v=16', { replies: { [service]: answer } });
  await list(page).getByRole('button').first().waitFor();
  expect(await list(page).getByRole('button').allInnerTexts()).toEqual([
    'Romans 5:8-10 42',
    'Titus 3:4',
    'x" onclick="alert(1)',
  ]);
  expect(await sent(page), 'not the references above').toBe('John 3:16:');

  await page.getByRole('button', { name: 'Romans 5:8-10' }).click();
  await page.locator('#v-8.sel').waitFor();
  expect(await summary(page).innerText()).toBe('Cross-references · chain 2');
  expect(await sent(page)).toBe('Chain 2:');
  await list(page).getByText('No cross-references.').waitFor();
  expect(await page.locator('.xref-trail').innerText()).toMatch(/◀\s*John 3:16\s*›\s*Romans 5:8/);
  await page.getByRole('button', { name: 'Back' }).click();
  await page.locator('#v-16.sel').waitFor();
  expect(await summary(page).innerText()).toBe('Cross-references');

  // The window's storage outlives a reload. John 3:16 is shown three times in this test but asked
  // for once.
  await page.reload();
  await page.getByRole('button', { name: 'Romans 5:8-10' }).waitFor();
  expect(asked).toEqual(['John.3.16', 'Rom.5.8']);
});

test('a chain goes to other tools in its order, and by the names under which all is stored', async () => {
  const answer = (route: Route) => route.fulfill({ json: { xrefs: [{ ref: 'Rom.5.8', end_verse: 10 }] } });
  // Holds John's file back until Romans has been delivered, so the texts arrive in the opposite
  // order to the chain.
  let release = () => {};
  const hasCome = new Promise<void>((resolve) => {
    release = resolve;
  });
  const page = await openPage('/read/#b=JHN&c=3&v=16', {
    storage: { zan_lang_v1: 'es' },
    replies: {
      [service]: answer,
      // The first book comes last.
      '**/sermon/v/*-JHN.json': (route: Route) => hasCome.then(() => route.fallback()),
      '**/sermon/v/*-ROM.json': async (route: Route) => {
        await route.fulfill({ response: await route.fetch() });
        // Only after Romans is handed over may John's file go on.
        release();
      },
    },
  });
  // The page speaks Spanish, so the buttons carry Spanish names, while the tools must receive
  // "Romans 5:8-10".
  await page.getByRole('button', { name: 'Romanos 5:8-10' }).click();
  await page.locator('#v-8.sel').waitFor();
  for (const name of ['Editor', 'Cuaderno'])
    await page.locator('#studyXref').getByRole('button', { name }).click();
  // Both tools are filled only once the verses have come, hence the polling. The tray takes the
  // passages singly, the notebook as one entry with two references.
  await expect
    .poll(() => page.evaluate(() => [window.BuilderTray?.items(), window.BibleNotebook?.list()]))
    .toMatchObject([
      [{ ref: 'John 3:16' }, { ref: 'Romans 5:8-10' }],
      [{ title: 'John 3:16; Romans 5:8-10', refs: [{ ref: 'John 3:16' }, { ref: 'Romans 5:8-10' }] }],
    ]);
});

// The first reply has a well-formed body, so its status alone must make it fail; the second has a
// good status, but its body can't be parsed. Both fail before anything is stored.
test.each([
  ['an error status', (route: Route) => route.fulfill({ status: 500, json: { xrefs: [] } })],
  ['an answer that is no data', (route: Route) => route.fulfill({ body: '<!doctype html>' })],
])('%s is a failure, and nothing is kept of it', async (_, answer) => {
  const page = await openPage('/read/#b=JHN&c=3&v=16', {
    replies: { [service]: answer, [studyData]: gone },
  });
  await list(page).getByText('Cross-references unavailable right now.').waitFor();
  expect(await kept(page)).toEqual([null, null]);
});

test('without the service, the study data on this machine tells which passages belong together', async () => {
  const page = await openPage('/read/#b=JHN&c=3&v=16', { replies: { [service]: gone } });
  await list(page).getByRole('button', { name: 'Romans 5:8' }).click();
  await page.locator('#v-8.sel').waitFor();
  // What the study data gives is shown but not stored, so the service is asked again another time.
  expect(await kept(page)).toEqual([null, null]);
});

test('a service that does not answer is given up, but its late answer is kept', async () => {
  let answer = () => {};
  const late = (route: Route) => {
    // The request is left open; `answer` replies to it when the test decides.
    answer = () => route.fulfill({ json: { xrefs: [{ ref: 'Rom.5.8' }] } });
  };
  const page = await openPage('/read/#b=JHN&c=3&v=16', {
    replies: { [service]: late, [studyData]: gone },
  });
  await list(page).getByText('Loading').waitFor();
  // Exactly the time after which the list stops waiting. The request itself isn't cancelled.
  await page.clock.runFor(9000);
  await list(page).getByText('Cross-references unavailable right now.').waitFor();
  answer();
  await expect.poll(async () => (await kept(page))[0]).toContain('Rom.5.8');
  // Drawing the list again finds the reply that was kept late, under the key of the same verse.
  await page.evaluate(() => window.renderStudy?.());
  await page.getByRole('button', { name: 'Romans 5:8' }).waitFor();
});
