import { expect, test } from 'vitest';
import {
  expectToast,
  fromMoreMenu,
  openNotebookPage,
  storedText,
} from '../../../../tools/testing/notebook-page';
import { exhaustStorage } from '../../../../tools/testing/storage';
import { aNote } from '../core/test-notes';

test('a note becomes a sermon, but never in the place of a damaged list nor without room', async () => {
  const refs = ['John 3:16', 'john 3:16'].map((ref) => ({
    ref,
    text: 'For God',
    sourceTool: '',
    addedAt: 1,
  }));
  const note = aNote('n', { studyType: 'sermon', body: '# Title\n• a\n• b\n---\nplain **b**', refs });
  const page = await openNotebookPage([note], { storage: { bx_docs_v1: '[{"title":"Easter' } });
  const docs = async () => JSON.parse((await storedText(page, 'bx_docs_v1')) ?? '');
  const link = page.getByRole('link', { name: 'Open in Builder' });
  await fromMoreMenu(page, 'builder');
  await expectToast(page, 'Could not save to Builder');
  expect(await storedText(page, 'bx_docs_v1')).toBe('[{"title":"Easter');

  await page.evaluate(() => localStorage.setItem('bx_docs_v1', '[{"id":"d_1","title":"Easter"}]'));
  await fromMoreMenu(page, 'builder');
  await expectToast(page, 'Sent to Builder');
  const [doc, older] = await docs();
  const sections = [{ kind: 'point', title: 'Sermon', verses: [{ ref: 'John 3:16' }] }];
  expect([doc, older]).toMatchObject([
    { type: 'sermon', writingStyle: 'standard', sections },
    { title: 'Easter' },
  ]);
  expect(JSON.parse(doc.sections[0].notes).content).toMatchObject([
    { type: 'heading', attrs: { level: 1 } },
    { type: 'bulletList', content: [{}, {}] },
    { type: 'paragraph', content: [{ text: '---' }] },
    { type: 'paragraph', content: [{ text: 'plain ' }, { text: 'b', marks: [{ type: 'bold' }] }] },
  ]);
  expect(await link.getAttribute('href')).toBe(`/builder/?doc=${doc.id}`);
  await page.clock.runFor(9000);
  await fromMoreMenu(page, 'builder');
  expect(await link.getAttribute('href'), 'sent twice').toBe(`/builder/?doc=${doc.id}`);
  expect(await docs()).toHaveLength(2);
  await page.clock.runFor(9000);

  // The builder may give up snapshots to make room, but this one wouldn't make enough.
  const snapshots = JSON.stringify({ d_1: [{ id: 's_1', ts: 1, auto: true, doc: { title: 'Easter' } }] });
  await page.evaluate((text) => localStorage.setItem('bx_snapshots_v1', text), snapshots);
  await page.locator('#nb-title').fill('Another');
  await exhaustStorage(page);
  await fromMoreMenu(page, 'builder');
  await expectToast(page, 'Could not save to Builder');
  expect([(await docs()).length, await link.count()]).toEqual([2, 0]);
  expect(await storedText(page, 'bx_snapshots_v1')).toBe(snapshots);
});
