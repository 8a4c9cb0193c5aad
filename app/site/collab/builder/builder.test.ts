import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage, press } from '../../../../tools/testing/page';
import { signedIn, signUpAs } from '../../../../tools/testing/service';

const section = (id: string, notes: string) => ({
  id,
  kind: 'point',
  title: id,
  notes,
  verses: [{ ref: 'John 3:16', txt: 'For God so loved' }],
});
const sermon = {
  id: 'd_grace',
  type: 'sermon',
  title: 'Grace',
  writingStyle: 'standard',
  sections: [section('s_1', 'first'), section('s_2', 'second')],
  created: 1,
  updated: 1,
};

async function openAs(name: string): Promise<Page> {
  const storage = { bx_docs_v1: JSON.stringify([sermon, { ...sermon, id: 'd_other', title: 'Works' }]) };
  const page = await openPage(
    '/builder/',
    await signedIn(await signUpAs(name), { storage, viewport: { width: 1440, height: 900 } }),
  );
  await page.evaluate(() => window.CloudAccount?.ready);
  return page;
}
const notes = (page: Page, id: string) => page.locator(`#block_${id} .bx-editor-content`);
const skip = async (page: Page) => {
  await page.clock.runFor(2000);
  await press(page, 'Skip for now');
};

test('Ben has a copy of Ann’s sermon: he sees where she writes, and what he changes there he suggests', async () => {
  const [ann, ben] = [await openAs('Ann'), await openAs('Ben')];
  const code = await ann.evaluate(async () => (await window.QvCollab?.startSession())?.session.invite_code);
  await skip(ann);
  await ann.evaluate(() =>
    window.QvCollab?.shareResource({ resourceType: 'builder_doc', resourceId: 'd_grace', title: 'Grace' }),
  );
  await ben.evaluate((typed) => window.QvCollab?.joinSession(typed ?? ''), code);
  await skip(ben);

  await notes(ann, 's_1').press('End');
  await ann.keyboard.type(' of all');
  await ben.locator('#block_s_1 .qv-collab-section-lock').getByText('Ann editing').waitFor();
  await ben
    .locator('.bx-outline-item[data-id="s_1"] .qv-collab-outline-dot > [title="Ann is in this section"]')
    .waitFor();
  await notes(ben, 's_1').press('End');
  await ben.keyboard.type(' indeed');
  await notes(ben, 's_2').click();
  await expect.poll(() => notes(ben, 's_1').innerText()).toBe('first');

  const suggested = ann.locator('#block_s_1').getByText('Ben suggested changes');
  await suggested.waitFor();
  await ann.evaluate(() => window.BX_App?.openDoc('d_other'));
  await suggested.waitFor({ state: 'detached' });
  await ann.reload();
  await ann.waitForFunction(() => window.QvCollab?.isActive());
  await ann.locator('.qv-collab-pin-btn').first().waitFor();
  await ann.evaluate(() => window.BX_App?.openDoc('d_grace'));
  await suggested.waitFor();
  await ann.locator('.qv-collab-suggest-accept').click();
  await expect.poll(() => notes(ann, 's_1').innerText()).toBe('first indeed');
  await expect.poll(() => ann.locator('.qv-collab-suggest-actions').count()).toBe(0);
  // The builder may have taken one of its own since.
  const kept = await ann.evaluate(() => window.BX_Snapshots?.forDoc('d_grace'));
  expect(JSON.stringify(kept), 'what she had written').toContain('first of all');

  await ann.locator('.qv-collab-pin-btn').first().click();
  await expect
    .poll(() => ben.evaluate(async () => (await window.QvCollab?.getTrayItems())?.map(({ ref }) => ref)))
    .toEqual(['John 3:16']);
  await ann.locator('#block_s_2 .bx-add-verse input').fill('Romans 8:28');
  await ann.keyboard.press('Enter');
  await ben.getByText('Ann added Romans 8:28').waitFor();
});
