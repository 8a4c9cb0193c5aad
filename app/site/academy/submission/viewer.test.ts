/*
 * Runs the document viewer in a real browser, mostly against the backend, with fresh users for the
 * tests that store something. One test follows an annotation from teacher to student and back, one
 * checks how places in a PDF are stored and marked, and one opens the viewer without its renderer.
 * Selections are made with the mouse and comments with the keyboard, so the viewer's own listeners
 * are tested too.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp, type TestUser } from '../../../../backend/testing';
import { expectText, openModule, openPage, press } from '../../../../tools/testing/page';
import { service, signedIn } from '../../../../tools/testing/service';
import { buildDocxZip, wPara } from '../../notebook/core/exports/word-file';

/**
 * Picks the row by the paper's name, then presses the button that opens it for marking or for
 * reading.
 */
const open = (page: Page, paper: string, how: 'Mark' | 'Read') =>
  press(page.locator('.hub-row', { hasText: paper }), how);

/**
 * Drags across an element, because the editor opens on mouseup and a selection made by script
 * wouldn't trigger it.
 */
async function select(page: Page, piece: string): Promise<void> {
  const words = page.locator(piece);
  // An element that isn't there yet has no box to measure.
  await words.waitFor();
  const box = await words.boundingBox();
  if (!box) throw new Error('There is nothing to select.');
  // One pixel inside each edge, at half height: a box from 100 to 300 is dragged from 101 to 299.
  await page.mouse.move(box.x + 1, box.y + box.height / 2);
  await page.mouse.down();
  await page.mouse.move(box.x + box.width - 1, box.y + box.height / 2, { steps: 4 });
  await page.mouse.up();
}

test('a teacher marks a passage, the student resolves it, and both see it', async () => {
  const [teacher, student] = (await Promise.all([signUp(service), signUp(service)])) as [TestUser, TestUser];
  // The teacher founds the group and enrols the student, who then hands in a paper there. Each
  // step needs the id from the one before.
  const founding = teacher.client.from('jx_kelderhalls').insert({ name: 'Bethany' }).select('id').single();
  const kelderhall_id = (await founding.throwOnError()).data.id;
  const membership = { kelderhall_id, user_id: student.id, role: 'student' };
  await teacher.client.from('jx_memberships').insert(membership).throwOnError();
  const handing = student.client.from('jx_submissions').insert({ kelderhall_id, title: 'Ruth' }).select('id');
  const submissionId = (await handing.single().throwOnError()).data.id;
  // Serves both as the place in the bucket and as the path that ties annotations to the file.
  const path = `${submissionId}/Ruth.docx`;
  // Two paragraphs: the teacher marks the first, and the student later tries to select the second.
  const essay = buildDocxZip([wPara('Whither thou goest, I will go.'), wPara('She said it to Naomi.')]);
  await student.client.storage.from('jx-submissions').upload(path, new Blob([essay]));

  // Opens the viewer by its global function, so the same file can be shown with readOnly on or
  // off. Each call gets a page of its own, signed in as that user.
  const openFor = async (user: TestUser, readOnly: boolean) => {
    const page = await openPage('/gallery/submission/', await signedIn(user));
    await page.locator('.hub-row').first().waitFor();
    await page.evaluate(
      (config) => {
        // The client is fetched inside the page, since only plain data can be handed to evaluate.
        const supabase = window.CloudAccount?.getSupabaseClient();
        if (supabase) window.DocViewer?.open({ ...config, supabase });
      },
      { path, filePath: path, fileName: 'Ruth.docx', submissionId, readOnly },
    );
    await page.locator('#dvDocxContainer').waitFor();
    return page;
  };
  const desk = await openFor(teacher, false);
  await select(desk, '#dvDocxContainer p >> nth=0 >> span');
  // Saving without a comment must leave the editor open, as the next lines go on in it.
  await press(desk, 'Save Note');
  await expectText(desk, '#dvAnnotMsg').toBe('Enter a comment before saving.');
  // Nothing clicks into the textarea: the first letter moves the focus there, and the rest, spaces
  // included, follows.
  await desk.keyboard.type('To whom?');
  await press(desk, 'Save Note');
  await expectText(desk, 'mark.dv-annot').toBe('Whither thou goest, I will go.');

  const room = await openFor(student, true);
  await expectText(room, '.dv-sidebar-item-comment').toBe('To whom?');
  await select(room, '#dvDocxContainer p >> nth=1 >> span');
  // A read-only viewer doesn't listen for selections, so no editor may appear.
  expect(await room.locator('#dvSelectPopover').count()).toBe(0);
  await press(room, 'Mark resolved');
  await room.locator('mark.resolved').waitFor();

  // A third opening reads everything from the database, which shows that the resolved state was
  // stored and not just drawn.
  const again = await openFor(teacher, false);
  await again.locator('.dv-sidebar-resolved-chip').waitFor();
  await again.locator('mark.resolved').waitFor();
  const { data: replies } = await student.client
    .from('jx_feedback_replies')
    .select('body,reply_context,author_id');
  // Exactly one reply, written at saving; resolving adds none.
  expect(replies).toEqual([
    { body: 'To whom?', reply_context: 'Whither thou goest, I will go.', author_id: teacher.id },
  ]);
});

test('a passage of a PDF is marked whole, also where its place was stored by half', async () => {
  const user = await signUp(service);
  const page = await openPage('/gallery/submission/', await signedIn(user));
  await page.locator('.hub-row').first().waitFor();
  const { data: papers } = await user.client.from('jx_submissions').select('id,title').throwOnError();
  const paper = papers.find(({ title }) => title.endsWith('.pdf'));
  // A start of -1 with an end of 5 is half a place. The marking has to ignore it and search for
  // the words.
  await user.client
    .from('jx_doc_annotations')
    .insert({
      submission_id: paper?.id,
      file_path: `${paper?.id}/${paper?.title}`,
      page_number: 1,
      anchor_text: 'Paul, a prisoner of Jesus Christ',
      char_start: -1,
      char_end: 5,
      comment: 'Where?',
    })
    .throwOnError();
  await open(page, 'Philemon', 'Mark');
  await expectText(page, '.dv-text-layer mark').toContain('Paul, a prisoner');
  // The fourth piece of text on the first page, apart from the annotation stored above.
  await select(page, '.dv-text-layer >> nth=0 >> span >> nth=3');
  await page.keyboard.type('Who else?');
  expect(await page.inputValue('#dvAnnotText')).toBe('Who else?');
  await press(page, 'Save Note');
  // One item from the row inserted above and one just saved.
  await expect.poll(() => page.locator('.dv-sidebar-item').count()).toBe(2);
  const { data: rows } = await user.client
    .from('jx_doc_annotations')
    .select('char_start,char_end,anchor_text');
  // The inserted row has -1, so this finds the one saved through the editor.
  const stored = rows?.find(({ char_start }) => char_start >= 0);
  // The stored offsets must span exactly the stored words.
  expect(stored?.char_end - stored?.char_start).toBe(stored?.anchor_text.length);

  // The second file's opening ends the first.
  await page.evaluate(() => window.DocViewer?.close());
  await open(page, 'Philemon', 'Read');
  await page.locator('#dvClose').waitFor();
  // Escape may close an open editor, but never the viewer itself.
  await page.keyboard.press('Escape');
  expect(await page.locator('#dvBackdrop').count()).toBe(1);
  await page.click('#dvClose');
  expect(await page.locator('#dvBackdrop').count()).toBe(0);
});

test('without the renderer, the viewer says so and can be closed', async () => {
  const page = await openModule('shared/doc-viewer');
  // A file name is enough here: without the renderer nothing is loaded, so the missing client is
  // never asked for.
  await page.evaluate(() => window.DocViewer?.open({ fileName: 'Ruth.pdf' } as never));
  await expectText(page, '#dvDocArea').toContain('The document renderer is unavailable.');
  expect(await page.locator('#dvSidebar').count()).toBe(0);
  await page.click('#dvClose');
  expect(await page.locator('#dvBackdrop').count()).toBe(0);
});
