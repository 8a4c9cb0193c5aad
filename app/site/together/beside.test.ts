/*
 * Works in the split view, where each pane is a frame, and checks that a reference opened on the
 * left arrives on the right while the left keeps its tool. The address of pane R is polled, since
 * it changes some time after the click. To try a second tool, a test sends the left frame
 * elsewhere and goes on with the same locator, which finds the new document.
 */
import { expect, test } from 'vitest';
import { withDocs } from '../../../tools/testing/builder';
import { addressIn, openSplit, paneOf } from '../../../tools/testing/split';
import { asStorage } from '../../../tools/testing/storage';

test('a verse of the explorer or the timeline opens in the other pane, and no pane splits again', async () => {
  const page = await openSplit('/explorer/?mode=search&q=Jesus+wept');
  const left = page.frameLocator('#frame-L');
  await left.locator('.exp-hit[data-ref="John 11:35"] p').click();
  await left.getByRole('button', { name: 'Open in Split' }).click();
  await expect.poll(addressIn(page, 'R')).toMatch(/#b=JHN&c=11&v=35$/);
  // The page itself and its two panes make three; a pane that had split again would add more.
  expect(page.frames()).toHaveLength(3);

  await (await paneOf(page, 'L')).goto(new URL('/timeline/#event=john_revelation', page.url()).href);
  await left.locator('#dlRefs').getByRole('link', { name: 'Revelation 1:9' }).click();
  await expect.poll(addressIn(page, 'R')).toMatch(/#b=REV&c=1&v=9$/);
  expect(await addressIn(page, 'L')()).toMatch(/^\/timeline\//);
});

test('the linked reader opens the verses of a sermon and of a note, and the text stays beside it', async () => {
  const sections = [{ notes: '', verses: [{ ref: 'John 11:35', txt: 'Jesus wept.' }] }];
  // Two passages in one reference: the reader is expected at the first of them, chapter 2 verse
  // 38.
  const notes = [{ id: 'n', title: 'Spirit', refs: [{ ref: 'Acts 2:38; 10:44-48' }] }];
  const storage = {
    ...withDocs({ id: 'a', title: 'Grace', sections }),
    ...asStorage({ bible_study_notebook_v1: { notes } }),
  };
  const page = await openSplit('/builder/?doc=a', '/read/#b=JHN&c=3', { storage });
  const left = page.frameLocator('#frame-L');
  await left.getByRole('link', { name: 'Open in Bible' }).click();
  await expect.poll(addressIn(page, 'R')).toMatch(/#b=JHN&c=11&v=35$/);
  expect(await addressIn(page, 'L')()).toMatch(/^\/builder\//);

  await (await paneOf(page, 'L')).goto(new URL('/notebook/?note=n', page.url()).href);
  await left.getByRole('link', { name: 'Open Acts 2:38; 10:44-48' }).click();
  await expect.poll(addressIn(page, 'R')).toMatch(/#b=ACT&c=2&v=38$/);
  await page.frameLocator('#frame-R').getByRole('button', { name: 'Show all' }).waitFor();
  expect(await addressIn(page, 'L')()).toMatch(/^\/notebook\//);
  // A link that opened a tab of its own would make this two.
  expect(page.context().pages()).toHaveLength(1);
});

test('"Open in Builder" shows the tray of the builder beside the reader, which stays', async () => {
  const storage = withDocs({ id: 'a', title: 'Grace', sections: [{ notes: '' }] });
  const page = await openSplit('/read/#b=LUK&c=15&v=11-32', '/builder/?doc=a', { storage });
  const [left, right] = [page.frameLocator('#frame-L'), page.frameLocator('#frame-R')];
  // Waits for presence, not visibility, because the tray may sit in a closed drawer at this point.
  await right.locator('#bxTrayAdd').waitFor({ state: 'attached' });
  // Brings another tab forward first. A dispatched event, unlike `click`, does not wait for its
  // target to be visible.
  await right.locator('.bx-tab[data-tab="stats"]').dispatchEvent('click');
  await left.locator('.qv-verse-action').dispatchEvent('click');
  await left.getByText('Open in Builder', { exact: true }).click();
  // `waitFor` asks for a visible item by default, so a tray that was filled but stayed hidden
  // would not pass.
  await right.locator('.bx-tray-item').getByText('Luke 15:11-32', { exact: true }).waitFor();
  expect(await addressIn(page, 'L')()).toMatch(/^\/read\//);
  // In a pane the rail with the tray is a drawer.
  expect(await right.locator('.hub-rail.right.open').count()).toBe(1);
});
