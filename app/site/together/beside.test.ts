import { expect, test } from 'vitest';
import { addressIn, openSplit, paneOf } from '../../../tools/testing/split';

test('a verse of the explorer or the timeline opens in the other pane, and no pane splits again', async () => {
  const page = await openSplit('/explorer/?mode=search&q=Jesus+wept');
  const left = page.frameLocator('#frame-L');
  await left.locator('.exp-hit[data-ref="John 11:35"] p').click();
  await left.getByRole('button', { name: 'Open in Split' }).click();
  await expect.poll(addressIn(page, 'R')).toMatch(/#b=JHN&c=11&v=35$/);
  expect(page.frames()).toHaveLength(3);

  await (await paneOf(page, 'L')).goto(new URL('/timeline/#event=john_revelation', page.url()).href);
  await left.locator('#dlRefs').getByRole('link', { name: 'Revelation 1:9' }).click();
  await expect.poll(addressIn(page, 'R')).toMatch(/#b=REV&c=1&v=9$/);
  expect(await addressIn(page, 'L')()).toMatch(/^\/timeline\//);
});
