/*
 * Tries out the field in which a guest writes in somebody else's sermon, with two signed-in
 * browser pages. Ann shares a sermon from the builder, and Ben changes it in his panel by keys and
 * clipboard events. His field is plain text, so looks and quotations are checked in Ann's editor,
 * and polled for, as changes take a while to cross.
 */
import { expect, test } from 'vitest';
import { withDocs } from '../../../../tools/testing/builder';
import { shareToWrite, studyTogether } from '../../../../tools/testing/collab';
import { openPage } from '../../../../tools/testing/page';
import { signedIn, signUpAs } from '../../../../tools/testing/service';

test('a passage that Ben pastes from the reader is quoted in Ann’s sermon, and he goes on below it', async () => {
  const sections = [{ id: 's_1', kind: 'text', title: 'Grace', notes: 'God is first', verses: [] }];
  const sermon = withDocs({ id: 'd_1', type: 'sermon', title: 'Grace', sections });
  const [ann, ben] = [
    await openPage('/builder/', await signedIn(await signUpAs('Ann'), { storage: sermon })),
    await openPage('/read/#ref=Romans 5:8', await signedIn(await signUpAs('Ben'))),
  ];
  for (const page of [ann, ben]) await page.evaluate(() => window.CloudAccount?.ready);
  await studyTogether(ann, ben);
  await shareToWrite(ann, 'Grace');
  await ben.locator('#v-9').waitFor();
  // The selection runs from the start of verse 8 to behind the last child of verse 9. The page's
  // own copy handler fills the clipboard data, which stays in the page behind a handle because a
  // `DataTransfer` can't be carried out as JSON.
  const copied = await ben.evaluateHandle(() => {
    const [first, last] = ['#v-8', '#v-9'].map((id) => document.querySelector(id) as Element);
    getSelection()?.setBaseAndExtent(first as Element, 0, last as Element, last?.childNodes.length ?? 0);
    const clipboardData = new DataTransfer();
    first?.dispatchEvent(new ClipboardEvent('copy', { clipboardData, bubbles: true, cancelable: true }));
    return clipboardData;
  });

  await ben.evaluate(() => window.QvCollabPanel?.open('mirror'));
  const field = ben.locator('.qv-collab-panel [data-section="s_1"]');
  await field.press('Control+End');
  // A paste event made by a script inserts nothing by itself, so whatever appears in the field is
  // the work of the page's own handler.
  await field.evaluate(
    (own, clipboardData) =>
      own.dispatchEvent(new ClipboardEvent('paste', { clipboardData, cancelable: true })),
    copied,
  );
  await ben.keyboard.type('Amen');
  const lines = () => ann.locator('.bx-editor-content > p').allInnerTexts();
  // Ben pressed no Enter, before the paste or after it: the quotation has to make its own
  // paragraph and leave the caret in a new one.
  await expect.poll(lines).toEqual(['God is first', expect.stringMatching(/^Romans 5:8-9 — But/), 'Amen']);
  expect(await ann.locator('.bx-verse-inline').count()).toBe(1);
  await expect.poll(() => ann.locator('.bx-verse-chip-ref').allInnerTexts()).toEqual(['Romans 5:8-9']);
});

test('a word that Ben moves in Ann’s sermon keeps its look, and has a space where it needs one', async () => {
  const content = [
    { type: 'text', text: 'The king sent for the ' },
    { type: 'text', text: 'old', marks: [{ type: 'bold' }] },
    { type: 'text', text: ' man. Nobody knew his name.' },
  ];
  const notes = JSON.stringify({ type: 'doc', content: [{ type: 'paragraph', content }] });
  const sections = [{ id: 's_1', kind: 'text', title: 'Grace', notes, verses: [] }];
  const sermon = withDocs({ id: 'd_1', type: 'sermon', title: 'Grace', sections });
  const [ann, ben] = [
    await openPage('/builder/', await signedIn(await signUpAs('Ann'), { storage: sermon })),
    await openPage('/read/', await signedIn(await signUpAs('Ben'))),
  ];
  for (const page of [ann, ben]) await page.evaluate(() => window.CloudAccount?.ready);
  await studyTogether(ann, ben);
  await shareToWrite(ann, 'Grace');
  await ben.evaluate(() => window.QvCollabPanel?.open('mirror'));
  const field = ben.locator('.qv-collab-panel [data-section="s_1"]');
  await field.focus();
  // Selects `to` where it first occurs if given alone, and otherwise only puts the caret behind
  // it. “old” begins at 22, so 22 to 25 is selected; with an empty `from` and “his”, both ends are
  // 42.
  const select = (from: string, to = from) =>
    field.evaluate(
      (area, [from, to]) => {
        const { value } = area as HTMLTextAreaElement;
        const end = value.indexOf(to) + to.length;
        (area as HTMLTextAreaElement).setSelectionRange(from === to ? end - to.length : end, end);
      },
      [from, to] as const,
    );
  await select('old');
  await ben.keyboard.press('Control+x');
  // One of the two spaces around the word has to go with it, or “the” and “man” would stand two
  // apart.
  await expect.poll(() => field.inputValue()).toBe('The king sent for the man. Nobody knew his name.');
  await select('', 'his');
  await ben.keyboard.press('Control+v');
  // The caret stood right behind “his”, so the paste has to add a space before the word, but none
  // after it.
  await expect.poll(() => field.inputValue()).toBe('The king sent for the man. Nobody knew his old name.');
  await expect.poll(() => ann.locator('.bx-editor-content strong').allInnerTexts()).toEqual(['old']);

  await field.press('Control+End');
  await field.evaluate((own) => {
    const clipboardData = new DataTransfer();
    clipboardData.setData('text/plain', 'He read.\n');
    clipboardData.setData('application/x-qv-was', 'lines');
    own.dispatchEvent(new ClipboardEvent('paste', { clipboardData, cancelable: true }));
  });
  await ben.keyboard.type('Amen');
  // The pasted text has a line break only at its end. The one before “He read.” must come from the
  // paste handler, as the caret stood at the end of a written line.
  await expect.poll(() => field.inputValue()).toMatch(/\nHe read\.\nAmen$/);
});
