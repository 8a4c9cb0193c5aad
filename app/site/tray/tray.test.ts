/*
 * Runs the tray in a browser page: through its window API, through its panel, and from a pane in
 * an iframe that passes things on to the page around it. The checks cover the notices, the change
 * events, the counts and what is stored. Within a test the items pile up, so an expected list or
 * count depends on the steps before it.
 */
import { expect, test } from 'vitest';
import { expectToast, openDrawer, press, SCRIPTS, stored } from '../../../tools/testing/notebook-drawer';
import { exhaustDevice } from '../../../tools/testing/storage';

test('things are collected, shown in every panel, and removed', async () => {
  // The stored text is not valid JSON, and the tray has to start empty from it: the first push
  // below must report a length of 1.
  const page = await openDrawer(undefined, { storage: { builder_tray: '{"broken"' } });
  // The change event fires while a push is still running, so the lengths are complete when they
  // are returned.
  const heard = await page.evaluate(() => {
    const lengths: number[] = [];
    addEventListener('buildertray:changed', ({ detail }) => lengths.push(detail.length));
    for (const _ of ['once', 'twice']) window.BuilderTray?.attachPanel(document.querySelector('.hub-dock'));
    window.BuilderTray?.pushWord({ strong: 'G26', lemma: 'ἀγάπη', lang: 'G' });
    window.BuilderTray?.pushText('<b>Tour</b>', 'x'.repeat(91));
    return lengths;
  });
  expect(heard).toEqual([1, 2]);
  const panel = page.locator('.bn-body > .bt-panel:first-child');
  await panel.getByRole('textbox').fill(' Acts 2:38 ');
  await page.keyboard.press('Enter');
  await expectToast(page, 'Added Acts 2:38 to Builder Tray');
  // The snippet was pushed without a source, so it adds two texts where the other items add three.
  // Its tags must show as text.
  expect(await panel.locator('.bt-label, .bt-source, .bt-detail').allInnerTexts()).toEqual([
    ...['G26 · ἀγάπη', "Strong's", "Strong's Greek entry"],
    ...['<b>Tour</b>', `${'x'.repeat(90)}…`],
    ...['Acts 2:38', 'Typed', 'Resolves to KJV text on insert'],
  ]);

  const remove = panel.getByRole('button', { name: 'Remove' }).first();
  await remove.click();
  await expectToast(page, 'Removed G26 · ἀγάπη.');
  // Undo puts the item back in its old place, since the list is sorted by the time of adding.
  await page.getByRole('button', { name: 'Undo' }).click();
  expect(await panel.locator('.bt-label').allInnerTexts()).toEqual([
    'G26 · ἀγάπη',
    '<b>Tour</b>',
    'Acts 2:38',
  ]);
  // The locator looks for the first button anew at each use. A second click that counted would
  // take the snippet as well and leave one item instead of two.
  await remove.dblclick();
  // Two panels and the badge on the notebook's button make three counts.
  expect(await page.locator('.bt-count, .bn-fab-tray').allTextContents()).toEqual(['2', '2', '2']);
  await panel.getByRole('button', { name: 'Clear' }).click();
  // The word was removed twice and the other two items once, but an id is listed once, which makes
  // three.
  expect(
    await page.evaluate(() => [window.BuilderTray?.items(), window.BuilderTray?.loadTombstone().length]),
  ).toEqual([[], 3]);
  // The second tab shares the storage and collects the verse again after the clearing. Undo must
  // then bring back the snippet alone and not a second Acts 2:38.
  const other = await page.context().newPage();
  await other.goto(page.url());
  await other.evaluate(() => window.BuilderTray?.pushVerse('Acts 2:38'));
  await page.getByRole('button', { name: 'Undo' }).click();
  expect(await panel.locator('.bt-label').allInnerTexts()).toEqual(['<b>Tour</b>', 'Acts 2:38']);
  await panel.getByRole('textbox').fill('jn 14:6; luke 15:1-7, 11');
  await page.keyboard.press('Enter');
  await expectToast(page, 'Added John 14:6; Luke 15:1-7, 11 to Builder Tray');
  // One passage is known and one is new, and a single notice has to tell of both, the new one
  // first.
  await panel.getByRole('textbox').fill('John 14:6; Acts 4:12');
  await page.keyboard.press('Enter');
  const news = 'Added Acts 4:12 to Builder Tray. John 14:6 is already in the Builder Tray';
  await expectToast(page, news);
});

test('a pane hands its verses and words to the page around it, which hears nobody else', async () => {
  const page = await openDrawer();
  // The drawer is closed here so that the open one counted later must have been opened after this.
  await press(page, 'Close');
  const body = `<meta charset="utf-8"><body>${SCRIPTS.map((name) => `<script src="/${name}.js"></script>`).join('')}`;
  // This has to stand before the iframe is made, as it supplies the page that the iframe loads.
  await page.route(/embed=split/, (route) => route.fulfill({ contentType: 'text/html', body }));
  await page.evaluate(async () => {
    // A message from the page's own window has the right form but comes from no pane. The list
    // below, with Ruth alone in it, shows that it was ignored.
    postMessage({ zanTray: true, action: 'pushVerse', ref: 'from itself' });
    const frame = Object.assign(document.createElement('iframe'), { src: '/empty/?embed=split' });
    await new Promise((loaded) => document.body.appendChild(frame).addEventListener('load', loaded));
  });
  const pane = page.frames()[1];
  const answer = await pane?.evaluate(() => {
    window.BibleNotebook?.pushWord({ strong: 'H1', def: 'father' });
    return window.BuilderTray?.pushVerse('Ruth 1:16', { source: 'Guide', canonical: 'RUT.1.16' });
  });
  // A pane stores nothing itself and so has no id to give. Null would mean that the item could not
  // be kept.
  expect(answer).toBeUndefined();
  await expectToast(page, 'Added Ruth 1:16 to Builder Tray');
  expect(await page.evaluate(() => window.BuilderTray?.items())).toMatchObject([
    { ref: 'Ruth 1:16', source: 'Guide', meta: { canonical: 'RUT.1.16' } },
  ]);
  expect((await stored(page)).notes).toMatchObject([{ title: 'H1', refs: [{ insertOverride: 'father' }] }]);
  expect([await page.locator('.bn-open').count(), await pane?.locator('.bn-fab, .bn-open').count()]).toEqual([
    1, 0,
  ]);
  // One notice says what became of it.
  await pane?.evaluate(() => {
    // The listener is in place before the push, so the event can't be missed. The promise ends in
    // undefined, which keeps the event object out of the answer.
    const heard = new Promise((hear) => addEventListener('qv:nothing-added', hear));
    window.BuilderTray?.pushVerse('Ruth 1:16');
    return heard.then(() => undefined);
  });
  await expectToast(page, 'Ruth 1:16 is already in the Builder Tray');
  expect(await pane?.locator('.hub-toast').count()).toBe(0);
});

test('what the tray or the notebook could not take is not covered by the "Sent" of the tool that sent it', async () => {
  const page = await openDrawer();
  // The push and the "Sent" that follows it run in one call, as in a tool that reports success
  // without looking at the answer. The notice of the failure has to outlast it.
  const send = (what: 'verse' | 'nonsense' | 'word') =>
    page.evaluate((kind) => {
      const answer = {
        verse: () => window.BuilderTray?.pushVerse('Ruth 1:16'),
        nonsense: () => window.BibleNotebook?.pushRef('Nowhere 1'),
        word: () => window.BibleNotebook?.pushWord({ strong: 'G26' }),
      }[kind]();
      window.Hub?.toast('Sent');
      return answer;
    }, what);

  await exhaustDevice(page);
  // The item could not be stored, and the caller learns that from null in place of an id.
  expect(await send('verse')).toBeNull();
  await expectToast(page, 'Storage is full');
  await send('nonsense');
  await expectToast(page, 'Could not parse "Nowhere 1"');
  await send('word');
  await expectToast(page, 'Storage is full');
});
