/*
 * Runs two signed-in browser pages through one shared sermon, from Ann's sharing it to the end of
 * the session. Ben types into it from the panel on another page, and Ann's editor has to show his
 * words. What came with the sermon as a gift must stay on her page, and a dialog left open past
 * the session's end must refuse to share.
 */
import { expect, test } from 'vitest';
import { withDocs } from '../../../../tools/testing/builder';
import { shareToWrite, studyTogether } from '../../../../tools/testing/collab';
import { openPage, press } from '../../../../tools/testing/page';
import { signedIn, signUpAs } from '../../../../tools/testing/service';

test('all write in a sermon that a friend has sent, and what they said with it stays with its owner', async () => {
  // The gift stands beside the sections, not in one of them, and "hoarse" occurs nowhere else, so
  // that one word shows whether it has got out.
  const sermon = {
    ...{ id: 'd_vine', type: 'sermon', title: 'Vine', gift: 'From Cara: “Between us: I am hoarse.”' },
    sections: [{ id: 's_1', kind: 'text', title: 'Abide', notes: 'In the vine', verses: [] }],
  };
  // Ben needs a document of his own: with nothing to bring, the dialog would have no checkbox to
  // tick later.
  const [ann, ben] = [
    await openPage('/builder/', await signedIn(await signUpAs('Ann'), { storage: withDocs(sermon) })),
    await openPage('/read/', await signedIn(await signUpAs('Ben'), { storage: withDocs({ title: 'Figs' }) })),
  ];
  for (const page of [ann, ben]) await page.evaluate(() => window.CloudAccount?.ready);
  await studyTogether(ann, ben);
  await shareToWrite(ann, 'Vine');

  // It may have asked by itself already, and lie below the panel.
  await ben.evaluate(() => window.QvCollabBringStudy?.show());
  await ben.getByRole('dialog', { name: 'Bring Your Study' }).waitFor();
  await ben.evaluate(() => window.QvCollabPanel?.open('mirror'));
  const field = ben.locator('.qv-collab-panel [data-section="s_1"]');
  // Puts the caret after "In the vine", where the typed words are expected.
  await field.press('Control+End');
  await ben.keyboard.type(', says Ben');
  await expect
    .poll(() => ann.locator('.bx-editor-content').allInnerTexts())
    .toEqual(['In the vine, says Ben']);
  expect(await ann.locator('.hub-gift').innerText()).toContain('From Cara: “Between us: I am hoarse.”');
  // The rows are searched as one string, so the word would be found in whichever field it had
  // slipped.
  const shared = await ben.evaluate(async () => JSON.stringify(await window.QvCollab?.getSharedResources()));
  expect(shared).not.toContain('hoarse');
  expect(await ben.locator('.qv-collab-panel [data-section]').count()).toBe(1);

  // The panel was opened after the dialog, so it is raised again before its checkbox is used.
  await ben.evaluate(() => window.QvCollabBringStudy?.show());
  const offer = ben.getByRole('dialog', { name: 'Bring Your Study' });
  await offer.getByRole('checkbox').check();
  // Ended while the dialog is open and a work is ticked. Once Ben's bar is gone his page knows of
  // it, and the press below meets the check for a session.
  await ann.evaluate(() => window.QvCollab?.endSession());
  await press(ben, 'Skip — close session');
  await ben.locator('#qvCollabBar').waitFor({ state: 'detached' });
  await press(offer, 'Share 1 item');
  await ben.getByText('This session has ended, or you have left it.').waitFor();
  await offer.waitFor({ state: 'detached' });
});
