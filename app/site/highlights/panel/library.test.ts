/*
 * Drives the library in a real browser page, through window.ZanLibrary and through the panel as a
 * user would. The tests cover toggling, searching and undoing, then two pages of one browser
 * context that must agree even when storage refuses a write. A fake account stands in for syncing,
 * and a page opened as a split pane shows when the star is left out. Each test opens a page of its
 * own with openLibrary; the small helpers run in that page and bring back plain values.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { expectText, openModule, type PageOptions } from '../../../../tools/testing/page';
import type { SyncBinding } from '../../shared/account/types';
import type { LibraryState } from '../core/items';

const body = `
  <link rel="stylesheet" href="/shared/tokens.css"><link rel="stylesheet" href="/shared/hub-chrome.css">
  <h1 tabindex="0">Study</h1>`;

/**
 * The options come after the default body, so a test that gives its own body replaces the heading
 * and stylesheets unless it adds them again.
 */
function openLibrary(options: PageOptions & { body?: string } = {}): Promise<Page> {
  return openModule(['shared/safe-storage', 'shared/library', 'shared/hub-chrome'], { body, ...options });
}

/**
 * The function runs in the page and can't see variables from here, so both values travel as one
 * array argument. The answer is true when a highlight was made and false when one was taken away.
 */
const highlight = (page: Page, ref: string, color?: string) =>
  page.evaluate(([ref = '', color]) => window.ZanLibrary?.toggleHighlight(ref, color), [ref, color]);
const highlights = (page: Page) =>
  page.evaluate(() => window.ZanLibrary?.list('highlight').map(({ ref, color }) => `${ref} ${color}`));
const notice = (page: Page) => page.locator('.zan-toast').textContent();

test('a verse is highlighted, found in the panel, and taken out again', async () => {
  const page = await openLibrary();
  const star = page.getByRole('button', { name: 'My Library' });
  const badge = page.locator('.zan-lib-badge');
  expect(await badge.isVisible()).toBe(false);
  // The stray spaces are there on purpose: the reference must come out as "John 3:16" in the
  // notice, the link and the list.
  expect(await highlight(page, ' John  3:16 ', 'blue')).toBe(true);
  expect(await notice(page)).toBe('Highlighted John 3:16');
  await page.evaluate(() => {
    window.ZanLibrary?.toggleBookmark('Psalms 23:1');
    window.ZanLibrary?.add({ type: 'bookmark', ref: 'John 1:1', note: 'The <b>Logos</b>' });
  });
  // One highlight and two bookmarks: the badge counts both kinds.
  expect(await badge.innerText()).toBe('3');

  const panel = page.getByRole('dialog', { name: 'My Library' });
  await star.press('Enter');
  await page.keyboard.press('Escape');
  await panel.waitFor({ state: 'hidden' });
  await star.press('Enter');
  const rows = panel.getByRole('listitem');
  expect(await rows.getByRole('link').allTextContents()).toEqual(['John 3:16']);
  expect(await rows.getByRole('link').getAttribute('href')).toBe('/read/?ref=John%203%3A16');
  await panel.getByRole('tab', { name: 'Bookmarks' }).click();
  await panel.getByRole('searchbox').fill('LOGOS');
  // The tags are read back as text, which shows that a note is never drawn as markup. The search
  // also found "Logos" by "LOGOS", whatever the case.
  expect(await rows.locator('.zan-lib-note').allTextContents()).toEqual(['The <b>Logos</b>']);
  await panel.getByRole('tab', { name: 'Highlights' }).click();
  // The filter outlives the change of tab, so the highlights are now searched for a word that only
  // the bookmark's note has.
  expect(await panel.locator('.zan-lib-empty').innerText()).toContain('Nothing here matches “LOGOS”.');
  // This word stands neither in the reference nor in a note, only in the verse itself. The verse
  // words are loaded after the panel asks for them, hence the wait for the row.
  await panel.getByRole('searchbox').fill('begotten');
  await rows.getByRole('link', { name: 'John 3:16' }).waitFor();
  await panel.getByRole('searchbox').fill('');
  await panel.getByRole('button', { name: 'Remove John 3:16' }).click();
  // count() doesn't wait, so the row must be gone as soon as the click has been handled.
  expect(await rows.count()).toBe(0);
  expect(await badge.innerText()).toBe('2');
  await page.getByRole('button', { name: 'Undo' }).click();
  // Undo must bring back the blue too, not just the reference.
  expect(await highlights(page)).toEqual(['John 3:16 blue']);

  await page.keyboard.press('Escape');
  await panel.waitFor({ state: 'hidden' });
});

// No tab is clicked here: with no highlights, the panel has to open on the shelf that has
// something.
test('whoever has only bookmarks finds them at once', async () => {
  const page = await openLibrary();
  await page.evaluate(() => window.ZanLibrary?.toggleBookmark('Psalms 121:2'));
  await page.getByRole('button', { name: 'My Library' }).click();
  await page.getByRole('link', { name: 'Psalms 121:2' }).waitFor();
});

// Psalm 23 has six verses, so both references cover the same. The second call therefore removes
// the bookmark, and the third makes one that keeps the wording it was given.
test('a chapter is bookmarked once, whether it is named or all its verses are', async () => {
  const page = await openLibrary();
  const bookmarksAfter = (ref: string) =>
    page.evaluate((ref) => {
      window.ZanLibrary?.toggleBookmark(ref);
      return window.ZanLibrary?.list('bookmark').map((item) => item.ref);
    }, ref);
  expect(await bookmarksAfter('Psalms 23')).toEqual(['Psalms 23']);
  expect(await bookmarksAfter('Psalms 23:1-6')).toEqual([]);
  expect(await bookmarksAfter('Psalms 23:1-6')).toEqual(['Psalms 23:1-6']);
  expect(await page.evaluate(() => window.ZanLibrary?.has('Psalms 23', 'bookmark'))).toBe(true);
});

test('another colour removes the highlight, and a third call makes a new one', async () => {
  const page = await openLibrary();
  const answers = [];
  // The calls must run one after another, as each answer depends on what the call before left
  // behind.
  for (const color of ['yellow', 'green', 'green']) answers.push(await highlight(page, 'John 3:16', color));
  expect(answers).toEqual([true, false, true]);
  expect(await highlights(page)).toEqual(['John 3:16 green']);
});

test('two open pages keep each other’s highlights', async () => {
  const page = await openLibrary();
  const other = await page.context().newPage();
  await other.goto(page.url());
  // A handle keeps the array alive in the page, so that later waits can watch it grow.
  const changes = await page.evaluateHandle(() => {
    const heard: number[] = [];
    window.ZanLibrary?.onChange(({ items }) => heard.push(items.length));
    return heard;
  });
  await highlight(other, 'John 3:16');
  // onChange reports once on subscribing, so the second entry is the other page's highlight.
  // Without this wait, the next highlight might be made before the page knew of the first.
  await page.waitForFunction((heard) => heard.length === 2, changes);
  await highlight(page, 'John 3:17');
  expect(await page.locator('.zan-lib-badge').textContent()).toBe('2');
  expect(await highlights(other)).toEqual(['John 3:17 yellow', 'John 3:16 yellow']);
});

test('a highlight that storage refuses stays with the open pages, is said to be refused, and is stored with the next', async () => {
  const page = await openLibrary();
  const other = await page.context().newPage();
  await other.goto(page.url());
  await highlight(page, 'John 3:16');
  // Makes every later write fail as a full storage does, and returns the real setItem so that it
  // can be put back. Functions can't be copied out of a page, which is why the callers hold it by
  // a handle.
  const refuse = () => {
    const { setItem } = Storage.prototype;
    const full = () => {
      throw new DOMException('full', 'QuotaExceededError');
    };
    Storage.prototype.setItem = full;
    if (window.__qvParts) window.__qvParts.write = async () => full();
    return setItem;
  };
  const refused = await Promise.all([page, other].map((one) => one.evaluateHandle(refuse)));
  await highlight(page, 'John 3:17');
  await expectText(page, '.zan-toast').toContain('Storage is full');
  // Nothing can be written at this point, so the new highlight must reach the other page by some
  // way other than storage.
  await other.waitForFunction(() => window.ZanLibrary?.has('John 3:17'));
  await highlight(other, 'John 3:18');
  await page.waitForFunction(() => window.ZanLibrary?.has('John 3:18'));
  // John 3:16 from before the refusal, 3:17 from this page and 3:18 from the other.
  expect(await highlights(page)).toHaveLength(3);

  for (const setItem of refused)
    await setItem.evaluate((own) => {
      Storage.prototype.setItem = own;
    });
  await highlight(page, 'John 3:19');
  await other.waitForFunction(() => window.ZanLibrary?.has('John 3:19'));
  expect(await highlights(other)).toHaveLength(4);
});

/**
 * Exists only inside the page, where the fake account's script assigns it as a global. Use it in
 * functions passed to evaluate, not in the test itself.
 */
declare const binding: SyncBinding<LibraryState>;

test('the library follows the account, and leaves with the user', async () => {
  const account = `<script>
    CloudAccount = {
      getUser: () => ({ id: 'anna' }),
      bindSync(tool, given) { binding = given; return { notifyLocalChange() {} }; },
    };
  </script>`;
  const page = await openLibrary({ body: account + body });
  await highlight(page, 'John 3:16');
  const heard = await page.evaluate(() => {
    const sizes: number[] = [];
    window.ZanLibrary?.onChange(({ items }) => sizes.push(items.length));
    const item = { id: 'b', type: 'bookmark', ref: 'John 1:1', color: '', note: '', tool: 'read', at: 1 };
    // Plays one round of syncing in order: merge what came with what is here, store the result,
    // then tell the library that it changed.
    const pull = () => {
      const merged = binding.mergeLocal?.(binding.getLocal(), { items: [item], recent: [] });
      if (merged) binding.setLocal(merged);
      binding.onRemoteUpdate?.();
    };
    pull();
    // The same item comes a second time and changes nothing, so listeners must not hear of it.
    // That is why the sizes are 1, 2, 0 and not 1, 2, 2, 0.
    pull();
    localStorage.removeItem('zan_library_v1');
    if (binding.emptyValue) binding.setLocal(binding.emptyValue);
    binding.onRemoteUpdate?.();
    return sizes;
  });
  expect(heard, 'once at the start, once for each change').toEqual([1, 2, 0]);
});

test('a pane of the split view has no star of its own', async () => {
  // The address is changed by a script in the body, since openLibrary takes no address here.
  const page = await openLibrary({ body: '<script>history.replaceState(null, "", "?embed=split")</script>' });
  expect(await page.locator('.zan-lib-fab, .zan-lib-panel').count()).toBe(0);
  // The panel isn't in the page until it is asked for, yet open() must still work without the
  // star.
  await page.evaluate(() => window.ZanLibrary?.open());
  expect(await page.getByRole('dialog').isVisible()).toBe(true);
});
