import { expect, test } from 'vitest';
import { expectToast, folderRow, press, shownTitle } from '../../../tools/testing/notebook-page';
import { openPage } from '../../../tools/testing/page';
import { fillParts, onDevice } from '../../../tools/testing/parts';
import { tenYears } from '../../../tools/testing/ten-years';

test('among 1,500 notes an old one opens by its address, and a folder is renamed in all at once', async () => {
  const device = onDevice(tenYears());
  const page = await openPage('/favicon.svg', { storage: device.storage });
  await fillParts(page, device);
  await page.goto('/notebook/?note=n_300');
  await expect.poll(() => shownTitle(page)).toMatch(/\(301\)$/);

  await page.goto('/notebook/', { waitUntil: 'commit' });
  await page.getByLabel('Options for Folder 3').click();
  await page.getByRole('menuitem', { name: 'Rename folder…' }).click();
  await page.locator('dialog[open] input').fill('Psalms');
  await press(page, 'Rename');
  await expectToast(page, 'Folder renamed');
  expect(await shownTitle(page)).toMatch(/\(301\)$/);

  await page.goto('/notebook/?note=n_1');
  await expect.poll(() => shownTitle(page)).toMatch(/\(2\)$/);
  expect(await folderRow(page, 'Psalms').innerText()).toContain('125');
  expect(await folderRow(page, 'Folder 3').count()).toBe(0);

  await page.goto('/notebook/?note=gone');
  await page.getByText('This note isn’t in your notebook. It may have been deleted.').waitFor();
});
