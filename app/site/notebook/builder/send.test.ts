/*
 * Sends notes to the builder from the notebook's menu in a real page, then reads the stored
 * documents back. The first test is one long story about a single note: each step relies on the
 * documents that the steps before it left, from one to five, so their order can't be changed. The
 * others start from a fresh page, one with its storage full, one with a passage that is cut short.
 * Time is the page's own clock, moved on by hand between sendings.
 */
import { expect, test } from 'vitest';
import {
  expectToast,
  fromMoreMenu,
  openNotebookPage,
  storedText,
} from '../../../../tools/testing/notebook-page';
import { exhaustDevice, exhaustStorage } from '../../../../tools/testing/storage';
import { aNote } from '../core/test-notes';

test('a note becomes a sermon, but never in the place of a damaged list nor without room', async () => {
  // Two cards whose references differ in case alone; the sermon is to have one verse.
  const refs = ['John 3:16', 'john 3:16'].map((ref) => ({
    ref,
    text: 'For God',
    sourceTool: '',
    addedAt: 1,
  }));
  const gift = 'From Ruth: “For Sunday”';
  const note = aNote('n', { studyType: 'sermon', body: '# Title\n• a\n• b\n---\nplain **b**', refs, gift });
  // The stored list breaks off in the middle and can't be parsed. Sending must fail and leave that
  // text exactly as it is, rather than begin a new list over it.
  const page = await openNotebookPage([note], { storage: { bx_docs_v1: '[{"title":"Easter' } });
  const docs = async () => JSON.parse((await storedText(page, 'bx_docs_v1')) ?? '');
  const link = page.getByRole('link', { name: 'Open in Builder' });
  const snack = page.locator('#nb-builder-snack');
  await fromMoreMenu(page, 'builder');
  await expectToast(page, 'Could not save to Builder');
  expect(await storedText(page, 'bx_docs_v1')).toBe('[{"title":"Easter');

  await page.evaluate(() => localStorage.setItem('bx_docs_v1', '[{"id":"d_1","title":"Easter"}]'));
  // Lets the message of the failed attempt run out, as the check below counts the toasts still
  // shown.
  await page.clock.runFor(9000);
  await fromMoreMenu(page, 'builder');
  await snack.getByText('Saved to Builder ·').waitFor();
  expect(await page.locator('.hub-toast.show').count(), 'told once').toBe(0);
  // The new document comes first in the list, before the older one.
  const [doc, older] = await docs();
  const sections = [{ kind: 'point', title: 'Sermon', verses: [{ ref: 'John 3:16' }] }];
  expect([doc, older]).toMatchObject([
    { type: 'sermon', writingStyle: 'standard', sections, gift },
    { title: 'Easter' },
  ]);
  // The bullets become a list of two points, while the three hyphens stay words in a paragraph.
  expect(JSON.parse(doc.sections[0].notes).content).toMatchObject([
    { type: 'heading', attrs: { level: 1 } },
    { type: 'bulletList', content: [{}, {}] },
    { type: 'paragraph', content: [{ text: '---' }] },
    { type: 'paragraph', content: [{ text: 'plain ' }, { text: 'b', marks: [{ type: 'bold' }] }] },
  ]);
  expect(await link.getAttribute('href')).toBe(`/builder/?doc=${doc.id}`);
  expect(await storedText(page, 'bx_current_v1'), 'what the builder opens next').toBe(doc.id);
  await page.clock.runFor(9000);

  // Its document was written on in the meantime.
  const writtenOn = JSON.stringify([{ ...doc, title: 'Evening', mainText: 'John 3' }, older]);
  // Title and main text now differ from what was sent, yet the unchanged note must still be
  // matched with this document: the link leads to the same id, and the list stays at two.
  await page.evaluate((text) => localStorage.setItem('bx_docs_v1', text), writtenOn);
  await page.reload();
  await fromMoreMenu(page, 'builder');
  await snack.getByText('is already in Builder').waitFor();
  expect(await link.getAttribute('href'), 'sent twice').toBe(`/builder/?doc=${doc.id}`);
  expect(await docs()).toHaveLength(2);
  // Once the note itself has changed, sending makes a third document and leaves the one written on
  // alone. The message names that one by its present title.
  await page.locator('#nb-title').fill('Changed');
  await fromMoreMenu(page, 'builder');
  await snack.getByText('beside the earlier “Evening”').waitFor();
  expect(await docs()).toHaveLength(3);
  await page.clock.runFor(9000);
  // The title is as it was at the last sending, so the new document is told apart by a number:
  // "Changed (2)".
  await page.locator('#nb-body').fill('Another line');
  await fromMoreMenu(page, 'builder');
  await expect
    .poll(async () => (await docs()).map(({ title }: { title: string }) => title))
    .toEqual(['Changed (2)', 'Changed', 'Evening', 'Easter']);
  await page.clock.runFor(9000);
  // Only the sign of a point is new. The words are the same, but the change of structure is enough
  // for a fifth document.
  await page.locator('#nb-body').fill('- Another line');
  await fromMoreMenu(page, 'builder');
  await expect.poll(async () => (await docs()).length, { message: 'the same words as a list' }).toBe(5);
  await page.clock.runFor(9000);

  // The builder may give up snapshots to make room, but this one wouldn't make enough.
  const snapshots = JSON.stringify({ d_1: [{ id: 's_1', ts: 1, auto: true, doc: { title: 'Easter' } }] });
  await page.evaluate((text) => localStorage.setItem('bx_snapshots_v1', text), snapshots);
  await page.locator('#nb-title').fill('Another');
  await exhaustDevice(page);
  await fromMoreMenu(page, 'builder');
  await expectToast(page, 'Could not save to Builder');
  // Still five documents and no link, so the failed sending left nothing behind.
  expect([(await docs()).length, await link.count()]).toEqual([5, 0]);
  expect(await storedText(page, 'bx_snapshots_v1')).toBe(snapshots);
});

test('in full page storage a note becomes a sermon that the device’s database keeps', async () => {
  // The body is 14,000 characters long.
  const page = await openNotebookPage([aNote('n', { title: 'Vine', body: 'Abide. '.repeat(2000) })]);
  await exhaustStorage(page);
  await fromMoreMenu(page, 'builder');
  const link = await page.getByRole('link', { name: 'Open in Builder' }).getAttribute('href');
  // Follows the link, as the builder itself must be able to find the document where it was kept.
  await page.goto(link ?? '');
  await expect.poll(() => page.locator('#docTitle').inputValue()).toBe('Vine');
});

test('a sermon has all verses of a passage that its note only begins, also in the text', async () => {
  // The ellipsis marks where the card's text was cut. The sermon's words must run on to the end of
  // chapter 50, which the note doesn't contain.
  const text = '37:1 And Jacob dwelt in the land\n\n…';
  const refs = [{ ref: 'Genesis Chapter 37-50', text, sourceTool: '', addedAt: 1 }];
  const page = await openNotebookPage([aNote('n', { body: `Genesis 37-50\n${text}\nSo`, refs })]);
  await fromMoreMenu(page, 'builder');
  // The link appears once the sending is done; the documents can be read only then.
  await page.getByRole('link', { name: 'Open in Builder' }).waitFor();
  const [{ sections }] = JSON.parse((await storedText(page, 'bx_docs_v1')) ?? '');
  const whole = /^And Jacob dwelt in the land wherein .* in a coffin in Egypt\.$/;
  expect(sections[0].verses).toMatchObject([{ ref: 'Genesis 37-50', txt: expect.stringMatching(whole) }]);
  // The quotation in the text is completed like the verse, and "So" stays a paragraph of its own.
  const [quoted, own] = JSON.parse(sections[0].notes).content;
  expect(quoted.content[0].text).toMatch(/^Genesis 37-50 — And Jacob .* in Egypt\.$/);
  expect(own.content[0].text).toBe('So');
});
