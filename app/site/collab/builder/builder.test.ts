/*
 * Drives two builder pages in one session, with the service behind them, to test how people with
 * separate copies of a sermon work side by side. The first test follows suggestions from Ben's
 * copy to Ann's document: pending, kept over a reload, accepted across a lost answer, and
 * rejected. It goes on to pinned and added verses. The second has someone share another document
 * under the id of Ann's, and checks that nothing she writes reaches them. The helpers at the top
 * make the documents, open the pages and start the session.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { TestUser } from '../../../../backend/testing';
import { openPage, press } from '../../../../tools/testing/page';
import { signedIn, signUpAs } from '../../../../tools/testing/service';

/**
 * Each section has one verse from the start, so there is something to pin, and an added verse
 * makes two.
 */
const section = (id: string, notes: string) => ({
  id,
  kind: 'point',
  title: id,
  notes,
  verses: [{ ref: 'Luke 15:11-24', txt: 'A certain man had two sons' }],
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

/**
 * The first document given is the one open at the start. "Works" is always there too, so that a
 * test can leave the sermon for another document.
 */
async function openAs(user: TestUser, ...docs: (typeof sermon & { copyOf?: object })[]): Promise<Page> {
  const storage = {
    bx_docs_v1: JSON.stringify([...docs, { ...sermon, id: 'd_other', title: 'Works' }]),
    bx_current_v1: docs[0]?.id ?? '',
  };
  const page = await openPage(
    '/builder/',
    await signedIn(user, { storage, viewport: { width: 1440, height: 900 } }),
  );
  await page.evaluate(() => window.CloudAccount?.ready);
  return page;
}
const notes = (page: Page, id: string) => page.locator(`#block_${id} .bx-editor-content`);
const skip = async (page: Page) => {
  // The page asks what the user brings after 1500 ms without typing. Moving its clock by 2000 gets
  // past that, and the dialog is closed before it can cover the builder.
  await page.clock.runFor(2000);
  await press(page, 'Skip for now');
};
const share = (page: Page, id: string) =>
  page.evaluate(async (resourceId) => {
    // Takes the sections as the open page has them, and names no share mode.
    const doc = window.BX_App?.docs().find((one) => one.id === resourceId);
    const snapshot = { sections: doc?.sections };
    await window.QvCollab?.shareResource({
      resourceType: 'builder_doc',
      resourceId,
      title: 'Grace',
      snapshot,
    });
  }, id);

/** Two in a session that Ann has started. */
async function meet(ann: Page, ben: Page): Promise<void> {
  // Ann's page gives the invite code, which the test carries over to Ben's.
  const code = await ann.evaluate(async () => (await window.QvCollab?.startSession())?.session.invite_code);
  await skip(ann);
  await ben.evaluate((typed) => window.QvCollab?.joinSession(typed ?? ''), code);
  await skip(ben);
}

test('Ben has a copy of Ann’s sermon: he sees where she writes, and suggests what he has written when he says so', async () => {
  const annUser = await signUpAs('Ann');
  // Ties Ben's document to Ann's by her user id and the id of her sermon. The two documents have
  // different ids, but their sections have the same ones.
  const copyOf = { owner: annUser.id, id: 'd_grace', row: 'earlier', kept: '' };
  const ann = await openAs(annUser, sermon);
  const ben = await openAs(await signUpAs('Ben'), { ...sermon, id: 'd_bens', copyOf });
  await meet(ann, ben);
  await share(ann, 'd_grace');

  await notes(ann, 's_1').press('End');
  await ann.keyboard.type(' of all');
  // Ann writes in d_grace, yet the mark has to appear at the section of the same id in d_bens.
  await ben.locator('#block_s_1 .qv-collab-section-lock').getByText('Ann editing').waitFor();
  await ben
    .locator('.bx-outline-item[data-id="s_1"] .qv-collab-outline-dot > [title="Ann is in this section"]')
    .waitFor();
  // He writes in both sections but suggests only the first, so the second shows whether words
  // leave his copy unasked.
  for (const [id, words] of [
    ['s_1', ' indeed'],
    ['s_2', ' to none'],
  ] as const) {
    await notes(ben, id).press('End');
    await ben.keyboard.type(words);
  }
  await notes(ben, 's_1').click();
  const pending = ben.locator('#block_s_1').getByText('Suggestion pending');
  await ben.locator('#block_s_1').getByRole('button', { name: 'Suggest to Ann' }).click();
  await pending.waitFor();
  const suggested = ann.locator('#block_s_1').getByText('Ben suggested changes');
  await suggested.waitFor();
  // Counted once the suggestion for s_1 has arrived, so that a mere delay can't pass for nothing
  // having been sent.
  expect(await ann.locator('#block_s_2 .qv-collab-suggest-actions').count(), 'what he keeps to himself').toBe(
    0,
  );
  // Ann's " of all" must not turn up in his copy.
  expect(await notes(ben, 's_1').innerText()).toBe('first indeed');

  // The suggestion belongs to one document, so its mark has to go when another is opened.
  await ann.evaluate(() => window.BX_App?.openDoc('d_other'));
  await suggested.waitFor({ state: 'detached' });
  // After the reload nothing is left in the pages' memory, so both sides must find the open
  // suggestion again from what was stored.
  for (const page of [ann, ben]) {
    await page.reload();
    await page.waitForFunction(() => window.QvCollab?.isActive());
    await page.locator('.qv-collab-pin-btn').first().waitFor();
  }
  await pending.waitFor();
  await ann.evaluate(() => window.BX_App?.openDoc('d_grace'));
  await suggested.waitFor();
  await ann.locator('.qv-collab-suggest-words ins').getByText('indeed').waitFor();
  // She goes on in another document, the line is cut just as the service answers, and she opens the page anew.
  const answered = new Promise<void>((resolve) => {
    // Only a PATCH is held up, other requests go on. It does reach the service through fetch, but
    // its answer is never handed to the page, which therefore can't know that it went through. The
    // route is then removed so that later requests pass.
    void ann.route(/gw_collab_suggestions/, async (route) => {
      if (route.request().method() !== 'PATCH') return route.fallback();
      await ann.evaluate(() => window.BX_App?.openDoc('d_other'));
      await route.fetch();
      await ann.unroute(/gw_collab_suggestions/);
      resolve();
    });
  });
  await ann.locator('.qv-collab-suggest-accept').evaluate((button: HTMLElement) => {
    // Two clicks in one go, as from a hasty double click: the words may still be added only once.
    button.click();
    button.click();
  });
  // Waits until the service has the change, for a reload before that would test a request that
  // never arrived.
  await answered;
  await ann.reload();
  await ann.getByText('Accepted. The text before it is under Snapshots.').waitFor();
  await ann.evaluate(() => window.BX_App?.openDoc('d_grace'));
  // Both started from "first". Ann made it "first of all" and Ben "first indeed", so the merged
  // text must hold her words and his, each once.
  await expect.poll(() => notes(ann, 's_1').innerText()).toBe('first of all indeed');
  await expect.poll(() => ann.locator('.qv-collab-suggest-actions').count()).toBe(0);
  // The builder may have taken one of its own since.
  const kept = await ann.evaluate(() => window.BX_Snapshots?.forDoc('d_grace'));
  expect(JSON.stringify(kept), 'what she had written').toContain('first of all');

  await pending.waitFor({ state: 'detached' });
  const suggest = ben.locator('#block_s_1').getByRole('button', { name: 'Suggest to Ann' });
  expect(await suggest.count(), 'she has all of it').toBe(0);
  // The other outcome: Ann rejects this one, Ben is told so, and his own text must stay as he
  // wrote it.
  await ben.locator('#block_s_2').getByRole('button', { name: 'Suggest to Ann' }).click();
  await ann.locator('#block_s_2 .qv-collab-suggest-reject').click();
  await ben.getByText('Ann has not taken over what you suggested. It stays in your document.').waitFor();
  expect(await notes(ben, 's_2').innerText()).toBe('second to none');

  await ann.locator('.qv-collab-pin-btn').first().click();
  // The body has to be the passage itself. The sermon's stored verse text begins "A certain man",
  // so a body copied from there would not match.
  await expect
    .poll(() => ben.evaluate(() => window.QvCollab?.getTrayItems()))
    .toMatchObject([{ ref: 'Luke 15:11-24', body: expect.stringMatching(/^And he said.* to be merry\.$/) }]);
  // The section had one verse as the key was pressed. Ben is told when the builder has drawn it
  // with a second.
  await ann.locator('#block_s_2 .bx-add-verse input').fill('Romans 8:28');
  await ann.keyboard.press('Enter');
  await ben.getByText('Ann added Romans 8:28').waitFor();
});

test('whoever shares something under the id of Ann’s sermon, and locks it, gets none of her words', async () => {
  const [ann, mal] = [
    await openAs(await signUpAs('Ann'), sermon),
    await openAs(await signUpAs('Mal'), sermon),
  ];
  await meet(ann, mal);
  // Not awaited yet: it has to be listening before Ann writes, and resolves with the first context
  // of hers that isn't empty.
  const heard = mal.evaluate(
    () =>
      new Promise((resolve) => {
        window.QvCollab?.onPresence((present) => {
          const { context } = present.find(({ name }) => name === 'Ann') ?? {};
          if (context) resolve(context);
        });
      }),
  );
  // Mal's document has the same id as Ann's and the same section ids, so only whose it is tells
  // them apart.
  await share(mal, 'd_grace');
  await mal.evaluate(async () => {
    const [row] = (await window.QvCollab?.getSharedResources()) ?? [];
    // Locks the section under the document's id and under the row's, so that neither way of naming
    // it goes untested.
    for (const id of ['d_grace', row?.id ?? '']) window.QvCollab?.lockSection(id, 's_1');
  });
  await notes(ann, 's_1').press('End');
  await ann.keyboard.type(' for me alone');
  await notes(ann, 's_2').click();
  // Nothing may follow the colon: neither the document nor the section she is in.
  expect(await heard, 'her presence tells of no document').toBe('section:');
  const rows = await mal.evaluate(async () => {
    const client = window.CloudAccount?.getSupabaseClient();
    // Asked with Mal's own client, so this is what Mal can get from the service.
    return (await client?.from('gw_collab_suggestions').select())?.data;
  });
  expect(rows).toEqual([]);
  expect(await notes(ann, 's_1').innerText()).toBe('first for me alone');
  // The locks must leave no mark on Ann's page either.
  expect(await ann.locator('.qv-collab-section-lock, .qv-collab-suggest-actions').count()).toBe(0);
});
