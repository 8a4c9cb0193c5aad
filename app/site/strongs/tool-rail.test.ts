/*
 * Walks one visitor through the rail of the Strong's page in a real browser: collecting, copying,
 * correcting, removing, clearing and looking up related verses. The steps build on one another,
 * since the tray's contents carry over, so moving or dropping one changes the counts and lists
 * expected later.
 */
import { expect, test } from 'vitest';
import { openPage } from '../../../tools/testing/page';

test('the rail shows what the page collects, and leads into the explorer', async () => {
  const page = await openPage('/strongs/?s=G5360', { permissions: ['clipboard-read', 'clipboard-write'] });
  const rail = page.locator('#railRight');
  // Polling repeats the read until the list matches, as items may appear some time after the
  // click.
  const items = () => expect.poll(() => rail.locator('.tool-rail-item').allInnerTexts());
  // A name given as a string also matches as part of a longer one, so the last match is taken.
  const press = (name: string) => rail.getByRole('button', { name }).last().click();

  await rail.getByRole('textbox').fill(' John 11:35 ');
  await page.locator('.lex-actions').getByText('＋ Builder').click();
  await items().toEqual([expect.stringMatching(/^G5360\s+Strong's\s+brotherly love.* · Greek/)]);
  // What was typed before the tray changed is still there.
  await rail.getByRole('textbox').press('Enter');
  await items().toContainEqual(expect.stringMatching(/^John 11:35\s+Strong's\s+Jesus wept\./));
  // The lexicon entry is in the tray too, yet the copied text is expected to hold the verse alone.
  await press('Copy');
  await expect
    .poll(() => page.evaluate(() => navigator.clipboard.readText()))
    .toBe('John 11:35 — Jesus wept.');

  await rail.getByRole('textbox').fill('<b>no verse');
  await press('+ Add');
  expect(await rail.getByRole('textbox').inputValue(), 'it stays, to be corrected').toBe('<b>no verse');
  await rail.getByRole('textbox').fill('Acts 2:38, Rom 8:28-29');
  await press('+ Add');
  await items().toContainEqual(
    expect.stringMatching(/^Romans 8:28-29\s+Strong's\s+And we know.*brethren\.$/m),
  );
  // Four items are in the tray here. The double click must take away one, not two, and Escape must
  // call off the clearing, which leaves the 3 checked below.
  await rail.getByRole('button', { name: 'Remove' }).first().dblclick();
  await press('Clear all');
  await page.keyboard.press('Escape');
  expect(await rail.locator('.hub-count').innerText()).toBe('3');
  await press('Clear all');
  // This verse arrives while the question is still open. After OK it must be the one item left:
  // clearing takes what was there when asked.
  await page.evaluate(() => window.BuilderTray?.pushVerse('Ruth 1:16'));
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  await items().toEqual([expect.stringContaining('Ruth 1:16')]);
  await rail.getByRole('button', { name: 'Remove' }).click();
  await rail.getByText('Nothing collected yet.').waitFor();

  await rail.getByRole('tab', { name: 'X-Refs' }).click();
  await rail.getByRole('textbox').fill('Micah 5:2');
  await press('Find related verses');
  await page.locator('.zan-eov-panel').getByText('Matthew 2:6').first().waitFor();
  expect(await rail.getByRole('status').textContent()).toBe('');
});
