/*
 * Drives the study picker in a browser page, first inside the reader and then with only the three
 * scripts that it needs. Each test opens a page of its own, works the dialog by its roles and
 * names as a reader would, and then checks the toast and what the page's globals `StudyPicker` and
 * `JourneyStudies` hold.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule, openPage } from '../../../../tools/testing/page';
import { exhaustDevice } from '../../../../tools/testing/storage';

/**
 * Waits until there is a toast but not for a certain text, so a check that may still meet the
 * toast before has to poll.
 */
const notice = (page: Page) => page.locator('.hub-toast').textContent();
const scripts = ['shared/journey-studies', 'shared/study-picker', 'shared/hub-chrome'];

test('the reader asks for a study once, shows it in its bar, and files verses into it', async () => {
  // The address names the first verse: to any other the reader would still be gliding, and a scroll closes the menu.
  const page = await openPage('/read/#b=JHN&c=3&v=1', { viewport: { width: 1440, height: 900 } });
  async function addVerse(): Promise<void> {
    await page.locator('.qv-verse-action').click();
    await page.getByRole('menuitem', { name: 'Add to Journey study' }).click();
  }
  await addVerse();
  const first = page.getByRole('dialog', { name: 'Add to study' });
  expect(await first.getByRole('button', { name: '+ Create' }).isDisabled()).toBe(true);
  await page.keyboard.type('  New <b>birth</b> ');
  await page.keyboard.press('Enter');
  expect(await notice(page)).toBe('Added to "New <b>birth</b>"');

  // The study chosen before is active now, so no dialog has to be answered this time.
  await addVerse();
  await expect.poll(() => notice(page)).toBe('John 3:1 is already in New <b>birth</b>');
  // Matching an array compares its length too, so the verse must not have been filed twice.
  expect(await page.evaluate(() => window.StudyPicker?.getActive()?.items)).toMatchObject([
    { kind: 'verse', ref: 'John 3:1', canonical: 'JHN.3.1' },
  ]);

  await page.getByRole('button', { name: 'Active study: New <b>birth</b>' }).click();
  const picker = page.getByRole('dialog', { name: 'Active study' });
  const row = picker.getByRole('button', { name: 'Set active: New <b>birth</b>' });
  expect(await row.innerText()).toMatch(/1 item · Today\s+Active/);
  expect(await picker.innerText()).toContain('You can change this at any time.');
});

test('an event goes into the chosen study, or into a new one of any number', async () => {
  // The times are 0 to 199 milliseconds after the epoch, so each study has a different one.
  const studies = Array.from({ length: 200 }, (_, n) => ({ id: `s${n}`, title: `Study ${n}`, updated: n }));
  const page = await openModule(scripts, { storage: { qv_journey_studies_v1: JSON.stringify({ studies }) } });
  const choose = () =>
    page.evaluate(() => {
      const event = { kind: 'reader_open', title: 'John 3', source: 'Reader', meta: { day: 1 } };
      window.StudyPicker?.openSelector();
      // The callback runs in the page, so it leaves the id in the document's title, where
      // `page.title()` can read it.
      window.StudyPicker?.open(event, { onAdd: (id) => Object.assign(document, { title: id }) });
    });
  await choose();
  // `choose` opens two pickers in a row, and the second must have replaced the first.
  expect(await page.locator('dialog').count()).toBe(1);
  expect(await page.locator('.sp-chip').innerText()).toBe('Reader · John 3');
  await page.getByPlaceholder('Study title…').fill('One more');
  await page.getByRole('button', { name: '+ Create' }).click();
  expect(await notice(page)).toBe('Added to "One more"');

  await choose();
  // A name matches as part of a longer one: "Study 19" would also find 190 to 199, while "Study
  // 198" finds one row.
  await page.getByRole('button', { name: 'Add to: Study 198' }).click();
  expect([await notice(page), await page.title()]).toEqual(['Added to "Study 198"', 's198']);
  // The item isn't the event itself: `reader_open` has become `verse`, the title is the label, and
  // `meta` is now `extra`.
  expect(await page.evaluate(() => window.JourneyStudies?.get('s198')?.items)).toMatchObject([
    { kind: 'verse', label: 'John 3', source: 'Reader', ref: null, extra: { day: 1 } },
  ]);
  // Filing an event through `open` doesn't make its study the active one.
  expect(await page.evaluate(() => window.StudyPicker?.getActive())).toBeNull();
});

test('"Added" is not the last word when storage is full', async () => {
  const page = await openModule(scripts);
  await exhaustDevice(page);
  await page.evaluate(() => window.StudyPicker?.open({ title: 'John 3' }));
  await page.getByText('No studies yet').waitFor();
  // The line break presses Enter, which submits the form.
  await page.keyboard.type('Nicodemus\n');
  // "Added" may come first, so this polls until the message about storage has taken its place.
  await expect.poll(() => notice(page)).toMatch(/^Storage is full/);
});
