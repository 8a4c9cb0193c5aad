/*
 * Follows a plan's sessions in a real page, from the press of their button to the note or document
 * that it opens. Each test starts from the same stored plan. They check that the task's text is
 * carried over, that a later press leads back to the same address, which of two rival notes wins,
 * and that a failed save is reported each time.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage, press } from '../../../../../tools/testing/page';
import { exhaustDevice } from '../../../../../tools/testing/storage';

/**
 * One session of each kind that leads to writing. Only the note has a prompt, which the first test
 * expects back as the quoted first line of its body.
 */
const servant = {
  id: 'pln_servant',
  title: 'The Servant',
  weeks: [
    {
      week: 1,
      days: [
        {
          day: 1,
          sessions: [
            { type: 'note', title: 'What does it cost him?', passage: 'Isaiah 53:4-6', prompt: 'Be honest.' },
            { type: 'builder', title: 'Outline a lesson', passage: 'Luke 15:11-32' },
          ],
        },
      ],
    },
  ],
};

const PLAN = '/journey/#plan=pln_servant';
const storage = { qv_study_plans_v1: JSON.stringify({ plans: [servant], collections: [] }) };

/** Opens a session, and answers with the address to which that leads. */
async function open(page: Page, name: string): Promise<string> {
  // Each opening starts from the plan again. Its address has the id in the fragment and no
  // `?note=` or `?doc=`, so the wait below cannot be met before the press has led somewhere.
  await page.goto(PLAN);
  await press(page, name);
  await page.waitForURL(/\?(?:note|doc)=/);
  return page.url();
}

test('what a plan has its user write begins with its task and passage, and is found again', async () => {
  const page = await openPage(PLAN, { storage });
  const note = await open(page, 'Open Notebook: What does it cost him?');
  await expect.poll(() => page.inputValue('#nb-title')).toBe('What does it cost him?');
  expect(await page.inputValue('#nb-body')).toBe('> Be honest.\n\n');
  await page.getByText('53:6 All we like sheep', { exact: false }).first().waitFor();
  expect(await open(page, 'Open Notebook: What does it cost him?')).toBe(note);

  const lesson = await open(page, 'Open Builder: Outline a lesson');
  await expect.poll(() => page.inputValue('#docTitle')).toBe('Outline a lesson');
  await page.getByText('[12] And the younger of them', { exact: false }).first().waitFor();
  expect(await open(page, 'Open Builder: Outline a lesson')).toBe(lesson);
});

// The rival copy keeps the same `madeFor`, stands first and is newer by 1, so neither order nor
// time can explain the result: only the four typed characters, "All.", speak for the first note.
test('of two notes that two devices have begun for one session, the one with more in it is the session’s', async () => {
  const page = await openPage(PLAN, { storage });
  const written = await open(page, 'Open Notebook: What does it cost him?');
  await page.locator('#nb-body').pressSequentially('All.');
  await page.goto(PLAN);
  await page.evaluate(() => {
    const notebook = JSON.parse(localStorage.bible_study_notebook_v1);
    const [note] = notebook.notes;
    const empty = { ...note, id: 'other', body: '> Be honest.\n\n', updatedAt: note.updatedAt + 1 };
    localStorage.bible_study_notebook_v1 = JSON.stringify({ ...notebook, notes: [empty, note] });
  });
  expect(await open(page, 'Open Notebook: What does it cost him?')).toBe(written);
});

test('a note that finds no room is opened by no later press either', async () => {
  const page = await openPage(PLAN, { storage });
  // The plan has to be on the page before the device's storage is filled up.
  await page.getByRole('button', { name: 'Open Notebook: What does it cost him?' }).waitFor();
  await exhaustDevice(page);
  const failure = page.locator('.hub-toast.show', { hasText: 'Could not save' });
  await press(page, 'Open Notebook: What does it cost him?');
  // Hides the first notice, so that the last wait can be met only by one that the second press
  // brings.
  await failure.evaluate((notice) => notice.classList.remove('show'));
  await press(page, 'Open Notebook: What does it cost him?');
  await failure.waitFor();
});
