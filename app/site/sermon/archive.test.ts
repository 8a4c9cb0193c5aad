/*
 * Drives the sermon archive in a browser page, and calls its entry functions directly. The page
 * tests put documents into storage with `withDocs` or into an account, open `/sermon/`, and read
 * the rows that are drawn. They poll wherever the list is redrawn after a pause in typing or after
 * a reply from the service. The tests from the table of stored values on need no page: they send
 * raw documents through `docsIn` and `entriesOf`, and two of them go on to `resourceOf`.
 */
import { expect, test } from 'vitest';
import { signUp } from '../../../backend/testing';
import { openBuilder, savedDocs, withDocs } from '../../../tools/testing/builder';
import { openPage } from '../../../tools/testing/page';
import { lateSaves, service, settle, signedIn } from '../../../tools/testing/service';
import { paragraph, withBlocks } from '../builder/core/rich-text/tree';
import { docsIn, entriesOf } from './archive/entries';
import { resourceOf } from './archive/views';

test('the archive searches the words, filters by topic, and answers a link', async () => {
  // With the main text that makes nine references, but “John 1:1” and “john 1:1” differ only in
  // case and count once. Of the eight left, six become links and two go into “+2”.
  const verses = [1, 2, 3, 4, 5, 6, 7, 8].map((verse) => ({ ref: `john 1:${verse}` }));
  const storage = withDocs(
    { id: 'a', title: 'Abraham', tags: ['Faith'], mainText: 'John 1:1', sections: [{ verses }] },
    { id: 'b', title: 'Ruth', tags: ['Faithfulness'], date: '2026-01-04', gift: 'From Tom Becker' },
    { id: 'c', sections: [{ notes: withBlocks('', [paragraph('Living water')]) }] },
    { id: 'd', title: 'Deleted on another device', updated: 5 },
  );
  // The removal is noted at the present time, far later than the document's `updated: 5`, so the
  // fourth document must not be listed.
  const qv_removed_v1 = JSON.stringify({ 'sermon_builder_docs/d': { at: Date.now() } });
  const page = await openPage('/sermon/?sermon=nope', { storage: { ...storage, qv_removed_v1 } });
  const count = () => page.locator('#sa-count').innerText();
  // This is said only once the older documents have arrived, since until then the sermon might
  // still come.
  await page.locator('#sa-deeplink', { hasText: 'That sermon isn’t saved in this browser yet.' }).waitFor();
  expect(await page.locator('.sa-row h2').allInnerTexts()).toEqual(['Ruth', 'Abraham', 'Untitled sermon']);
  expect(await page.locator('.sa-refs a').count()).toBe(6);
  expect(await page.getByTitle('john 1:7, john 1:8').innerText()).toBe('+2');

  expect(await page.locator('.sa-row', { hasText: 'From Tom Becker' }).getAttribute('data-id')).toBe('b');

  await page.fill('#sa-q', 'water');
  await expect.poll(() => page.locator('.sa-row .hub-excerpt mark').allInnerTexts()).toEqual(['water']);
  // Rich notes are searched as plain text, so the name of a block in their structure must find
  // nothing.
  await page.fill('#sa-q', 'paragraph');
  await expect.poll(count).toBe('0 items (filtered)');
  expect(await page.locator('#sa-list').innerText()).toContain('No sermons match');
  await page.click('#sa-clear');
  // A topic matches by any part of its name, without regard to case: “faith” finds both “Faith”
  // and “Faithfulness”.
  await page.fill('#sa-topic', 'faith');
  await expect.poll(count).toBe('2 items (filtered)');
  await page.selectOption('#sa-sort', 'az');
  // The filters survive only through the address. That the untitled sermon stays away shows that
  // the topic came back, and the order shows that the sorting did.
  await page.reload();
  await expect.poll(() => page.locator('.sa-row h2').allInnerTexts()).toEqual(['Abraham', 'Ruth']);
  await page.getByLabel('More actions for Ruth').click();
  await page.getByRole('menuitem', { name: 'Open in Builder' }).waitFor();
  await page.keyboard.press('Escape');
  // No document has this topic. Filling the field also focuses it, which loads the topic index,
  // and the link to the Explorer appears once the name is found there.
  await page.fill('#sa-topic', 'Prayer');
  await page.getByRole('link', { name: 'Explore “Prayer” in Explorer' }).waitFor();

  // The id may also stand in the hash, behind something else. The query with the last filters is
  // gone from this address, so the page loads anew; a mere change of the hash would not read the
  // id again.
  await page.goto('/sermon/#x&sermon=b');
  expect(await page.locator('.sa-row[aria-current]').getAttribute('data-id')).toBe('b');
});

test('last night’s sermon is there on another device that has had the ones before', async () => {
  const user = await signUp(service);
  const laptop = await openBuilder([{ id: 'a', title: 'Ruth' }], await signedIn(user));
  await settle(laptop);
  const church = await openPage('/sermon/', await signedIn(user));
  const titles = () => church.locator('.sa-row h2').allInnerTexts();
  await expect.poll(titles).toEqual(['Ruth']);
  await laptop.evaluate(() => window.BX_App?.newBlank('sermon'));
  await laptop.locator('#docTitle').fill('Boaz');
  await savedDocs(laptop);
  await settle(laptop);
  // This device already holds “Ruth” from the account, so the reload must add to a list that isn't
  // empty.
  await church.reload();
  await expect.poll(titles).toEqual(['Boaz', 'Ruth']);
});

test('the newest are offered at once, and the oldest only when all sermons have come', async () => {
  const user = await signUp(service);
  const data = [{ id: 'b', title: 'Jonah', updated: 1 }];
  // The account's sermon is older than the one on the device, so it belongs at the top when the
  // oldest come first.
  await user.client.from('user_saves').insert({ user_id: user.id, tool: 'sermon_builder_docs', data });
  const { replies, letThrough } = lateSaves();
  const storage = withDocs({ id: 'a', title: 'Ruth', updated: 2 });
  const page = await openPage('/sermon/', await signedIn(user, { storage, replies }));
  const titles = () => page.locator('.sa-row h2').allInnerTexts();
  await expect.poll(titles).toEqual(['Ruth']);
  await page.selectOption('#sa-sort', 'oldest');
  // The rows give way to the loading state, because “Ruth” would stand first only until “Jonah”
  // arrives.
  expect(await titles()).toEqual([]);
  letThrough();
  await expect.poll(titles).toEqual(['Jonah', 'Ruth']);
});

test('whoever is at a sermon in the list stays there while it is written in beside them', async () => {
  const page = await openPage('/sermon/', {
    storage: withDocs({ id: 'a', title: 'Ruth' }, { id: 'b', title: 'Jonah' }),
  });
  await page.getByLabel('More actions for Ruth').click();
  await page.evaluate(
    (docs) => {
      // Storage is changed behind the open menu and the list then told to read it, as when the
      // sermon is edited in another pane.
      localStorage.setItem('bx_docs_v1', docs);
      window.SermonArchive?.reload();
    },
    withDocs({ id: 'a', title: 'Boaz', updated: 2 }, { id: 'b', title: 'Jonah' }).bx_docs_v1 ?? '',
  );
  await page.keyboard.press('Escape');
  // Rows are keyed by id, so the button is still the same element under a new label. A row built
  // anew would have lost the focus.
  expect(await page.evaluate(() => document.activeElement?.ariaLabel)).toBe('More actions for Boaz');
});

test('a new sermon is a new one, and asked for only once', async () => {
  const page = await openPage('/sermon/', { storage: withDocs({ id: 'a', title: 'Ruth' }) });
  await page.getByRole('link', { name: 'New sermon in Builder' }).click();
  // The address has to end up without a query, or the reload below could ask for another new
  // sermon.
  await page.waitForURL('/builder/');
  // Nothing is clicked first: the new document must already have the focus in its title.
  await page.keyboard.type('Boaz');
  await page.reload();
  const titles = () => window.BX_App?.docs().map(({ title }) => title);
  expect(await page.evaluate(titles)).toEqual(['Boaz', 'Ruth']);
});

test('what was moved out of the older builder, and deleted since, is gone', async () => {
  const sermon_builder = JSON.stringify([{ id: 'old', title: 'Ruth' }]);
  const page = await openPage('/sermon/', { storage: { sermon_builder } });
  expect(await page.locator('.sa-row h2').allInnerTexts()).toEqual(['Ruth']);
  // With this mark the older builder's documents count as moved. The new store is empty, so they
  // must not show up again from the old key.
  await page.evaluate(() => localStorage.setItem('bx_migrated_from_sermon', '1'));
  await page.reload();
  await page.getByText('No sermons yet').waitFor();
});

// Each row gives the stored value, the older builder's value and the ids expected. In the first,
// entries without an id are dropped, and the older list is ignored because “a” remains. In the
// second, unreadable storage lets the older list in, where the number 7 becomes “7” and malformed
// fields do no harm. In the third there is nothing at all.
test.each([
  [{ docs: [{ id: 'a' }, { title: 'no id' }, null] }, [{ id: 'old' }], ['a']],
  ['broken', [{ id: 7, tags: 'x', sections: 3 }], ['7']],
  [undefined, undefined, []],
])('whatever is stored is read (%#)', (stored, older, ids) => {
  expect(entriesOf(docsIn(stored), older).map(({ id }) => id)).toEqual(ids);
});

test('only a sermon that has changed is read anew', () => {
  const read = (title: string, last?: ReturnType<typeof entriesOf>) =>
    entriesOf(docsIn([{ id: 'a', title }, { id: 'b' }]), undefined, last);
  const last = read('Ruth');
  const [changed, same] = read('Boaz', last);
  // Identity is what counts for the second entry: an equal copy would mean that it had been worked
  // out again.
  expect([changed?.title, same === last[1]]).toEqual(['Boaz', true]);
});

test('a sermon goes to other tools with all its passages, each named once', () => {
  const verses = ['Luke 15:20', 'Luke 15:1-2', 'Isaiah 52:13-53:12', 'Rom 8:28, 38-39'].map((ref) => ({
    ref,
  }));
  const mainText = 'Luke 15:11-32 (the lost son)';
  const [entry] = entriesOf(docsIn([{ id: 'a', mainText, sections: [{ verses }] }]));
  // Luke 15:20 lies within the main text's 11-32 and is dropped, while 15:1-2 moves ahead of it
  // within the chapter. The books keep the order in which they are cited, so Luke stays before
  // Isaiah.
  expect(entry && resourceOf(entry).ref).toBe('Luke 15:1-2, 11-32; Isaiah 52:13-53:12; Romans 8:28, 38-39');
});

test('a sermon goes to other tools with its headings and quotations', () => {
  const sections = [
    { title: 'He came', notes: 'Late.', verses: [{ ref: 'John 11:35', txt: 'Jesus wept.' }] },
  ];
  const [entry] = entriesOf(docsIn([{ id: 'a', title: 'Grief', sections }]));
  // The title is left out of `text` but heads the markup, and the quotation keeps its reference in
  // `data-ref`.
  expect(entry && resourceOf(entry)).toMatchObject({
    text: 'He came\n\nLate.\n\nJesus wept.  — John 11:35',
    markup:
      '<h1>Grief</h1><h2>He came</h2><p>Late.</p><p class="bx-verse-inline" data-ref="John 11:35">John 11:35 — Jesus wept.</p>',
  });
});
