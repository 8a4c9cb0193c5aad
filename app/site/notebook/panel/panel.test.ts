/*
 * Prints the page with a note's history tab open. The single sheet may hold nothing but title,
 * body and spaces, so a word from the panel fails the test.
 */
import { expect, test } from 'vitest';
import { act, openNotebookPage } from '../../../../tools/testing/notebook-page';
import { printedSheets } from '../../../../tools/testing/paper';
import { aNote } from '../core/test-notes';

test('a note is printed without the panel that is open beside it', async () => {
  const page = await openNotebookPage([aNote('a', { title: 'Ruth', body: 'She stayed.' })]);
  await page.locator('.nb-card').click();
  await act(page, 'history');
  await page.getByText('Version History').waitFor();
  expect(await printedSheets(page)).toEqual([expect.stringMatching(/^(Ruth|She stayed\.| )+$/)]);
});
