import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { TestUser } from '../../../../backend/testing';
import { saveFound, studyTogether } from '../../../../tools/testing/collab';
import { openPage } from '../../../../tools/testing/page';
import { GUIDE, TRACE } from '../../../../tools/testing/research';
import { signedIn, signUpAs } from '../../../../tools/testing/service';

async function openAs(user: TestUser, address: string): Promise<Page> {
  const page = await openPage(address, await signedIn(user, { viewport: { width: 1440, height: 900 } }));
  await page.evaluate(() => window.CloudAccount?.ready);
  return page;
}

/** Two pages of one address, in one session. */
async function openTogether(address: string): Promise<[Page, Page]> {
  const [ann, ben] = [
    await openAs(await signUpAs('Ann'), address),
    await openAs(await signUpAs('Ben'), address),
  ];
  await studyTogether(ann, ben);
  // What is told before both are there reaches nobody.
  for (const page of [ann, ben])
    await expect.poll(() => page.evaluate(() => window.QvCollab?.presenceList().length)).toBe(2);
  return [ann, ben];
}

const notice = (page: Page) => page.locator('.hub-toast');
const says = (page: Page, text: string) => notice(page).getByText(text).waitFor();
const follow = (page: Page) => notice(page).getByRole('button', { name: 'Follow' }).click();
const pinned = (page: Page) => () =>
  page.evaluate(async () =>
    (await window.QvCollab?.getTrayItems())?.map(({ kind, ref, body, source_tool }) => [
      kind,
      ref,
      body,
      source_tool,
    ]),
  );

test('Ben hears which word Ann opens, follows her there, and both get what she pins', async () => {
  const [ann, ben] = await openTogether('/strongs/');
  await ann.evaluate(() => window.loadStrong?.('G25'));
  await says(ben, 'Ann is studying G25 (ἀγαπάω)');
  await follow(ben);
  await ben.locator('.lex-num').getByText('G25').waitFor();
  await ben.locator('.collab-lex-pin').waitFor();
  const told = await notice(ann).allInnerTexts();
  expect(told.join(), 'Ann is not told that he followed').not.toContain('Ben is viewing');

  await ann.locator('.collab-lex-pin').click();
  await says(ann, 'G25 pinned to session');
  await ann.locator('.collab-vcard-pin').first().click();
  await says(ann, 'Verse pinned to session');
  const items = await pinned(ben)();
  expect(items).toMatchObject([
    ['verse', expect.stringMatching(/^\w.* \d+:\d+$/), expect.stringMatching(/\w{3}/), "Strong's"],
    ['strongs_entry', 'G25', expect.stringMatching(/^G25 ἀγαπάω — /), "Strong's"],
  ]);
});

test('in the dictionary, there is something to pin and to follow', async () => {
  const [ann, ben] = await openTogether('/wordstudy/');
  await ann.evaluate(() => window.loadEntry?.(window.WS_DATA?.entries[0]?.id ?? ''));
  await ann.locator('.collab-ws-pin').click();
  const headword = await ann.locator('.ws-entry h1').innerText();
  await says(ann, `"${headword}" pinned to session`);
  await says(ben, `Ann is studying "${headword}"`);
  await follow(ben);
  await expect.poll(() => ben.locator('.ws-entry h1').innerText()).toBe(headword);
  expect(await pinned(ben)()).toMatchObject([
    ['word_study', headword, expect.stringMatching(/^[GH]\d+ · \P{ASCII}+ \(.+\)\n\w/u), 'Word Study'],
  ]);
});

test('Ben repeats a search of Ann’s, and a topic with its verses goes into the session', async () => {
  const [ann, ben] = await openTogether('/explorer/?mode=search');
  await ann.locator('#qbox').fill('<b>grace & truth</b>');
  await ann.keyboard.press('Enter');
  await says(ben, 'Ann searched: “<b>grace & truth</b>”');
  await follow(ben);
  expect(await ben.locator('#qbox').inputValue()).toBe('<b>grace & truth</b>');
  await ann.locator('#qbox').fill('still waters');
  await ann.keyboard.press('Enter');
  await ann.locator('.exp-hit .exp-collab-pin-btn').first().click();
  await says(ann, 'Verse pinned to session');
  await ann.goto('/explorer/?topic=Grace');
  await ann.locator('.exp-collab-pin-topic').first().click();
  await says(ann, 'Topic pinned to session');
  // Another topic begins with a part of the same name.
  await ann.goto('/explorer/?topic=Joy');
  await ann.locator('.exp-collab-pin-topic').first().click();
  await says(ann, 'Topic pinned to session');
  await ann.evaluate(() => document.querySelector('.exp-sub-card')?.setAttribute('open', ''));
  await ann.locator('.exp-collab-pin-btn').first().click();
  await says(ann, 'Verse pinned to session');
  expect(await pinned(ben)()).toMatchObject([
    ['verse', expect.stringMatching(/^\w.* \d+:\d+/), expect.anything(), 'Explorer'],
    [
      'topic',
      'JOY · Key verses',
      expect.stringMatching(/^JOY · Key verses \(5 references\)\nNehemiah 8:10; Philippians 4:4; /),
      'Explorer',
    ],
    ['topic', 'GRACE · Key verses', expect.anything(), 'Explorer'],
    ['verse', expect.stringMatching(/^Psalms? 23:2$/), expect.stringContaining('still waters'), 'Explorer'],
  ]);
});

test('Ben follows Ann from map to map, and a place and a map go into the session', async () => {
  const [ann, ben] = await openTogether('/atlas/');
  await ann.locator('.tool-btn[data-id="exodus"]').click();
  await says(ben, 'Ann is viewing map: Exodus Route');
  await follow(ben);
  await expect.poll(() => ben.evaluate(() => window._atlasToolId)).toBe('exodus');
  const told = await notice(ann).allInnerTexts();
  expect(told.join(), 'Ann is not told that he followed').not.toContain('Ben is viewing');

  const row = await ann.locator('.tool-btn[data-id="exodus"]').boundingBox();
  const button = await ann.locator('.tool-btn[data-id="exodus"] + .atlas-tool-pin').boundingBox();
  expect(button?.x, 'the button stands beside the map').toBeGreaterThanOrEqual(
    (row?.x ?? 0) + (row?.width ?? 0),
  );
  await ann.locator('.tool-btn[data-id="exodus"] + .atlas-tool-pin').click();
  await says(ann, 'Map "Exodus Route" pinned to session');
  await ann
    .locator('#map .leaflet-marker-icon, #map path.leaflet-interactive')
    .first()
    .click({ force: true });
  await ann.locator('.atlas-collab-pin').click();
  await expect.poll(pinned(ben)).toMatchObject([
    ['place', expect.anything(), expect.anything(), 'Atlas'],
    ['atlas_tool', 'exodus', 'Atlas map: Exodus Route', 'Atlas'],
  ]);

  await ann.evaluate(() => {
    window.QvCollabWrapup = { show: ({ onDone }) => onDone?.() };
    return window.QvCollab?.endSession();
  });
  await expect.poll(() => ann.locator('[data-collab-pin]').count()).toBe(0);
});

test('a stop of a journey is pinned as itself, though another one is in the same town', async () => {
  const ann = await openAs(await signUpAs('Ann'), '/atlas/#tool=paul&place=Return to Antioch');
  await ann.evaluate(() => window.QvCollab?.startSession());
  await ann.locator('.atlas-collab-pin').click();
  const about = expect.stringMatching(/^Return to Antioch — The capital of Roman Syria .*\n/);
  await expect.poll(pinned(ann)).toMatchObject([['place', 'Return to Antioch', about, 'Atlas']]);
});

test('an event of the timeline goes into the session', async () => {
  const ann = await openAs(await signUpAs('Ann'), '/timeline/#event=pentecost');
  await ann.evaluate(() => window.QvCollab?.startSession());
  await ann.locator('.tl-collab-pin').click();
  await says(ann, 'Day of Pentecost pinned to session');
  expect(await pinned(ann)()).toMatchObject([
    [
      'event',
      'Day of Pentecost',
      expect.stringMatching(/^Day of Pentecost \(~AD 30\) — .*\nJoel 2:28; Acts 2:4$/),
      'Timeline',
    ],
  ]);
});

test('a doctrine trace and a passage guide are shared whole, and open with the others as they were', async () => {
  const [ann, ben] = await openTogether('/explorer/?mode=trace');
  await ann.route('**/api/dr-doctrine-trace', (route) => route.fulfill({ json: TRACE }));
  await ann.evaluate(() => window.QvDoctrineTrace?.run('baptism'));
  await ann.locator('.dt-collab-share').click();
  await says(ben, 'Ann shared a Doctrine Trace: "baptism"');
  expect(await ann.locator('.dt-collab-share').innerText()).toBe('Shared');

  await ann.route('**/api/dr-passage-guide', (route) => route.fulfill({ json: GUIDE }));
  await ann.goto('/explorer/#pg=Acts%202:38');
  await ann.locator('.pg-collab-share').click();
  await says(ben, `Ann shared a Passage Guide for ${await ann.innerText('.pg-ref')}`);
  const [guide, trace] = (await pinned(ben)()) ?? [];
  expect(guide?.[2]).toMatch(/^Passage Guide: Acts 2:37-39 — Verses\nActs 2:37 — .*Study Questions/s);
  expect(trace?.[2]).toMatch(/^Doctrine Trace: baptism — From the flood .*\nSources\n\[1\] J\. T\. Whitlow/s);

  for (const [name, words] of [
    ['baptism', 'The water is a grave'],
    ['Acts 2:37-39', 'The hearers are convicted'],
  ] as const) {
    await ben.evaluate(() => window.QvCollabPanel?.open('research'));
    await ben.locator('.qv-collab-panel').getByRole('link', { name }).click();
    await ben.getByText(words).first().waitFor({ state: 'attached' });
  }
  const leave = ben.getByRole('button', { name: 'Leave', exact: true });
  await leave.click();
  await leave.last().click();
  await saveFound(ben, '2 research items saved to Journey Study');
  const library = await ben.evaluate(() => window.ChatHistory?.listItems().map(({ id }) => id));
  const kept = await ben.evaluate(() =>
    JSON.parse(localStorage.qv_journey_studies_v1).studies[0].items.map(
      ({ extra }: { extra: { url: string } }) => extra.url,
    ),
  );
  expect(kept.toSorted()).toEqual(
    library?.map((id) => `/explorer/?item=${encodeURIComponent(id)}`).toSorted(),
  );
});
