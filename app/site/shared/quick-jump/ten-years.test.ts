/*
 * Runs the real page over a large store of notes and presses Enter right after typing, without
 * waiting for rows. The storage is filled on another page first, so that the reader finds the
 * notes when it loads.
 */
import { test } from 'vitest';
import { openPage } from '../../../../tools/testing/page';
import { fillParts, onDevice } from '../../../../tools/testing/parts';
import { tenYears } from '../../../../tools/testing/ten-years';

test.each([
  ['Meeting number 1', 'n_0'],
  ['meeting number 12', 'n_11'],
])('with ten years of notes, “%s” and Enter at once open the note of that very name', async (name, id) => {
  const values = tenYears(Date.now());
  const { notes } = values.bible_study_notebook_v1;
  // The id "n_11" gives "Meeting number 12". "Meeting number 1" also begins the names of 10, 11
  // and so on, so only the exact name may win.
  for (const note of notes) note.title = `Meeting number ${Number(note.id.slice(2)) + 1}`;
  const device = onDevice(values);
  const page = await openPage('/favicon.svg', { storage: device.storage });
  await fillParts(page, device);
  await page.goto('/read/');
  await page.waitForFunction(() => window.QuickJump);
  await page.keyboard.press('Control+k');
  await page.keyboard.type(name);
  await page.keyboard.press('Enter');
  await page.waitForURL(`**/notebook/?note=${id}`);
});
