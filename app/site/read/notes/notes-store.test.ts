/*
 * Opens two windows on the same storage and checks that removing a note in one reaches the other,
 * event included.
 */
import { expect, test } from 'vitest';
import { openPage } from '../../../../tools/testing/page';

test('notes changed in one window are the same in the other, which hears of it', async () => {
  // Both stored shapes occur: a plain text and an object with tags.
  const notes = { 'JHN.3.16': 'So loved', 'JHN.3.17': { t: 'Not to condemn', m: 1, tags: ['Grace'] } };
  const page = await openPage('/read/', { storage: { bible_user_notes_v1: JSON.stringify(notes) } });
  const other = await page.context().newPage();
  await other.goto('/read/');
  // The array lives in the page and fills up there as events arrive.
  const heard = await page.evaluateHandle(() => {
    const texts: (string | undefined)[] = [];
    document.addEventListener('qv:notes-changed', () => texts.push(window.QvNotesAPI?.text('JHN.3.16')));
    return texts;
  });
  await other.evaluate(() => window.QvNotesAPI?.remove('JHN.3.16'));
  await page.waitForFunction((texts) => texts[0] === '', heard);
  // Clearing the tags must leave the note itself.
  await page.evaluate(() => window.QvNotesAPI?.setTags('JHN.3.17', []));
  const left = () =>
    window.QvNotesAPI?.load().map(({ key, entry }) => [window.QvNotesAPI?.keyToRef(key), entry]);
  expect(await page.evaluate(left)).toMatchObject([['John 3:17', { t: 'Not to condemn' }]]);
});
