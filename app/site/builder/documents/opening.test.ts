/*
 * Runs the builder in a real browser and checks which document it opens, and where the writer's
 * next keys land. Most tests store a few documents, move about by link, reload, history or
 * library, and then type a letter or two: the place where these turn up shows where the caret was.
 * Since documents may arrive late, the tests poll for a title or a text before they go on, and
 * some hold an arrival back or act before it.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { firstNotes, keys, openBuilder, savedDocs } from '../../../../tools/testing/builder';
import { openPage } from '../../../../tools/testing/page';
import { signInOn, signUpAs, withAccount } from '../../../../tools/testing/service';

/**
 * The first in a list is the newest: of New, Recent and Older, the times are 9, 8 and 7. Each
 * holds 30,000 letters of notes, so that a handful are too many for the recent ones and the older
 * are stored apart.
 */
const manuscript = (id: string, index: number) => ({
  id,
  title: id,
  updated: 9 - index,
  sections: [{ notes: 'word '.repeat(6000) }],
});
const title = (page: Page) => page.locator('#docTitle').inputValue();

test('a link opens its sermon, however old, and so does a reload; no other is open before', async () => {
  const page = await openBuilder(['New', 'Recent', 'Older', 'Old', 'Oldest', 'First'].map(manuscript));
  await expect
    .poll(async () => (await savedDocs(page)).length, { message: 'the recent ones' })
    .toBeLessThan(3);
  expect(await title(page)).toBe('New');

  // The script runs anew at each load, before the page's own. It looks every millisecond, so that
  // a document which is open for a moment before the right one is noticed too.
  await page.addInitScript(() => {
    const opened = new Set<string>();
    Object.assign(window, { opened });
    setInterval(() => opened.add(window.BX_App?.doc()?.id ?? ''), 1);
  });
  const opened = () =>
    page.evaluate(() => [...(Reflect.get(window, 'opened') as Set<string>)].filter(Boolean));
  await page.goto('/builder/?doc=First');
  await expect.poll(() => title(page)).toBe('First');
  // The link is gone from the address once its document is open. The reload below therefore has to
  // find the document by other means.
  expect([await opened(), new URL(page.url()).search]).toEqual([['First'], '']);
  await page.reload();
  await expect.poll(() => title(page)).toBe('First');
  expect(await opened()).toEqual(['First']);
  await firstNotes(page).click();
  await keys(page, '!');
  const changed = (await savedDocs(page)).filter(({ sections }) => sections[0]?.notes.includes('!'));
  expect(changed.map(({ id }) => id)).toEqual(['First']);
});

test('a link whose sermon isn’t here opens no other in its place, and opens it once it comes', async () => {
  const page = await openBuilder([{ id: 'a', title: 'Grace' }]);
  await page.goto('/builder/?doc=b');
  await expect.poll(() => page.locator('.bx-empty').textContent()).toContain('This document isn’t here');
  const other = await page.context().newPage();
  await other.goto('/builder/');
  const store = (id: string) =>
    other.evaluate((id) => {
      const data = window.BX_Data;
      data?.saveDocs([...data.loadDocs(), data.normDoc({ id, title: id })]);
    }, id);
  // Another document arrives first. The list grows to two, and the title must still be empty,
  // since the link named b.
  await store('c');
  await expect.poll(() => page.evaluate(() => window.BX_App?.docs().length)).toBe(2);
  expect(await title(page)).toBe('');
  await store('b');
  await expect.poll(() => title(page)).toBe('b');
});

test('a new device says that the sermons of the account are on their way, and opens the linked one after the sign-in', async () => {
  const user = await signUpAs('Ruth');
  const { data } = await user.client.auth.getUser();
  const updated_at = new Date().toISOString();
  await user.client.from('user_saves').insert({
    user_id: data.user?.id,
    tool: 'sermon_builder_docs',
    data: ['New', 'Old'].map(manuscript),
    updated_at,
  });
  const page = await openPage('/builder/?doc=Old', withAccount());
  const shown = () => page.locator('#editorInner').textContent();
  await expect.poll(shown).toContain('it opens when you sign in');
  let goOn = () => {};
  const held = new Promise<void>((resolve) => {
    goOn = resolve;
  });
  // Requests for the account's rows wait here until goOn is called, so that the messages shown
  // meanwhile can be read. The route belongs to the context, and so holds for the second page as
  // well.
  await page.context().route('**/rest/v1/user_saves*', (route) => held.then(() => route.fallback()));
  await signInOn(page, user);
  await expect.poll(shown).toContain('Opening your document…');
  const head = page.locator('#bxEditorHeader');
  expect(await head.isVisible()).toBe(false);
  const blank = await page.context().newPage();
  await blank.goto('/builder/');
  await expect.poll(() => blank.locator('#editorInner').textContent()).toContain('Fetching your work …');
  goOn();
  await expect.poll(() => title(page)).toBe('Old');
  expect(await head.isVisible()).toBe(true);
  await expect.poll(() => title(blank)).not.toBe('');
});

test('who begins a sermon while another is on its way goes on writing its title', async () => {
  const page = await openBuilder(['New', 'Recent', 'Older', 'Old'].map(manuscript));
  await expect.poll(async () => (await savedDocs(page)).length).toBeLessThan(3);
  // A new sermon is begun as soon as the page's markup is read, while the linked one is still
  // being fetched from among the older ones.
  await page.addInitScript(() =>
    addEventListener('DOMContentLoaded', () => window.BX_App?.newBlank('sermon')),
  );
  await page.goto('/builder/?doc=Old');
  await expect
    .poll(() => page.evaluate(() => window.BX_App?.docs().some(({ id }) => id === 'Old')))
    .toBe(true);
  await expect.poll(() => new URL(page.url()).search).toBe('');
  // The linked sermon is in the list by now. The name of the new one must still be selected, for
  // the typed word has to replace it and not join it.
  await keys(page, 'Grace');
  expect(await title(page)).toBe('Grace');
});

test('a sermon opens where one has stopped in it, by whatever way, and Tab moves a bullet there', async () => {
  const sections = [{ notes: 'one' }, { notes: '' }];
  const page = await openBuilder([
    { id: 'a', title: 'Grace', sections },
    { id: 'b', title: 'Truth', sections },
  ]);
  const texts = () => page.locator('.bx-editor-content').allTextContents();
  const fromLibrary = async (name: string) => {
    // The click takes the focus out of the text before the library opens, so the place in the text
    // must be known without it.
    await page.locator('#docTitle').click();
    await page.click('#btnLibrary');
    await page.locator('.bx-lib-title', { hasText: name }).click();
  };
  await page.locator('.bx-editor-content').last().click();
  // This leaves the caret after the d of “dwn”. On the way back, the o makes it “down”, and Tab
  // puts that bullet under “up”.
  await keys(page, '- up{Enter}dwn{ArrowLeft*2}');
  await fromLibrary('Truth');
  await keys(page, '!');
  expect(await texts(), 'never written in').toEqual(['one!', '']);
  await fromLibrary('Grace');
  await keys(page, 'o{Tab}');
  expect(await texts()).toEqual(['one', 'updown']);
  expect(await page.locator('.bx-editor-content li li').textContent()).toBe('down');

  await page.goto('/builder/?doc=b');
  await expect.poll(() => title(page)).toBe('Truth');
  await keys(page, '?');
  expect(await texts()).toEqual(['one!?', '']);

  await page.click('#btnLibrary');
  // Truth is open here, and Grace is duplicated from its row. The copy takes over the place kept
  // for Grace, after “do”, and so the next letter gives “updo~wn”.
  await page.locator('.bx-lib-row[data-id=a]').getByTitle('Duplicate').click();
  await keys(page, '{Escape}~');
  expect([await title(page), await texts()]).toEqual(['Grace (copy)', ['one', 'updo~wn']]);
});

test('each of two tabs opens its own sermon again, whichever was written in last', async () => {
  const page = await openBuilder([
    { id: 'a', title: 'Grace' },
    { id: 'b', title: 'Truth' },
  ]);
  await page.goto('/builder/?doc=a');
  await expect.poll(() => title(page)).toBe('Grace');
  const other = await page.context().newPage();
  await other.goto('/builder/?doc=b');
  await expect.poll(() => title(other)).toBe('Truth');
  await firstNotes(other).click();
  // Truth is now the last document written in on this device. The first tab must go by what it had
  // open itself, or the reload would show Truth there.
  await keys(other, '!');
  await savedDocs(other);
  await page.reload();
  await expect.poll(() => title(page)).toBe('Grace');
});

test('Back leads to the sermon that was open there, also after another one', async () => {
  const page = await openBuilder([
    { id: 'a', title: 'Grace' },
    { id: 'b', title: 'Truth' },
  ]);
  await page.goto('/builder/?doc=a');
  await expect.poll(() => title(page)).toBe('Grace');
  await page.goto('/my-library/');
  await page.goto('/builder/?doc=b');
  await expect.poll(() => title(page)).toBe('Truth');
  // Two steps back, since the library page lies between the two sermons.
  await page.goBack();
  await page.goBack();
  await expect.poll(() => title(page)).toBe('Grace');
  await page.goForward();
  await page.goForward();
  await expect.poll(() => title(page)).toBe('Truth');
});

test('what was selected stays when one has been on another page and types on', async () => {
  const page = await openBuilder([{ id: 'a', sections: [{ notes: 'one two' }] }]);
  await firstNotes(page).click();
  // All of the text is selected as the page goes. If the selection came back as it was, the next
  // letter would replace “one two”; it is to follow these words instead.
  await keys(page, '{Control+a}{Control+c}');
  await page.goto('/notebook/');
  await page.goto('/builder/');
  await expect.poll(() => page.locator('.bx-editor-content:focus').count()).toBe(1);
  await keys(page, '!');
  expect(await firstNotes(page).textContent()).toBe('one two!');
});

test('who is in a title, or in a field of the head, as the page goes writes on there', async () => {
  const quick = {
    writingStyle: 'quickpoints',
    quickPoints: [{ title: 'Love', bullets: ['a note'] }],
  } as const;
  const page = await openBuilder([{ id: 'a', title: 'Grace', speaker: 'Ann', ...quick }]);
  for (const name of ['#docTitle', '.bx-qp-title-in', '.bx-qp-card-title-in', '.bx-meta input']) {
    const field = page.locator(name).first();
    await field.fill('wo!');
    // The caret stands between “wo” and the exclamation mark, so “rd” gives “word!” only if both
    // the field and the place in it are found again after the reload.
    await keys(page, '{ArrowLeft}');
    await page.reload();
    await expect.poll(() => page.locator(`${name}:focus`).count()).toBe(1);
    await keys(page, 'rd');
    expect(await field.inputValue()).toBe('word!');
  }
  // None of the letters typed into the four fields may have ended up in the notes.
  expect(await firstNotes(page).textContent()).toBe('a note');
});

test('the library that was opened early lists what arrives', async () => {
  const page = await openBuilder(['New', 'Recent', 'Older', 'Old'].map(manuscript));
  await expect.poll(async () => (await savedDocs(page)).length).toBeLessThan(3);
  // The library opens before the older documents have come, with fewer than three in the recent
  // list. Its rows and its heading have to grow to four without being opened again.
  await page.addInitScript(() => addEventListener('DOMContentLoaded', () => window.BX_Library?.open()));
  await page.reload();
  await expect.poll(() => page.locator('.bx-lib-row').count()).toBe(4);
  await expect.poll(() => page.locator('.bx-library h2').textContent()).toBe('Library — 4 documents');
});
