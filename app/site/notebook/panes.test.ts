import { expect, test } from 'vitest';
import { withNotes } from '../../../tools/testing/notebook-page';
import { openSplit } from '../../../tools/testing/split';
import { aNote } from './core/test-notes';

test('after a reload each pane has its own note again', async () => {
  const notes = ['Ruth', 'Boaz', 'Naomi'].map((id) => aNote(id));
  const page = await openSplit('/notebook/?note=Naomi', '/notebook/', withNotes(notes));
  const pane = (side: 'L' | 'R') => page.frameLocator(`#frame-${side}`);
  const titles = () =>
    Promise.all([pane('L'), pane('R')].map((one) => one.locator('#nb-title').inputValue()));
  await pane('L').locator('.nb-card[data-id="Ruth"]').dispatchEvent('click');
  await pane('R').locator('.nb-card[data-id="Boaz"]').dispatchEvent('click');
  await expect.poll(titles).toEqual(['Ruth', 'Boaz']);
  // The layout takes the panes' places in a moment later.
  await expect.poll(() => page.url()).toMatch(/Ruth.*Boaz/);
  await page.reload();
  await expect.poll(titles).toEqual(['Ruth', 'Boaz']);
});
