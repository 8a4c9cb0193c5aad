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
  await field.evaluate(
    (own, clipboardData) =>
      own.dispatchEvent(new ClipboardEvent('paste', { clipboardData, cancelable: true })),
    copied,
  );
  await ben.keyboard.type('Amen');
  const lines = () => ann.locator('.bx-editor-content > p').allInnerTexts();
  await expect.poll(lines).toEqual(['God is first', expect.stringMatching(/^Romans 5:8-9 — But/), 'Amen']);
  expect(await ann.locator('.bx-verse-inline').count()).toBe(1);
});
