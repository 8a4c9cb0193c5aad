/*
 * Drives the reader in a real browser page, from selecting a verse to marking, copying, linking
 * and sending it. Each test opens a page of its own, with an address and, where needed, stored
 * data, then acts by clicks and keys as a user would. Results are read where they show: in the
 * classes of the verses, the address, the clipboard, the notices and the lists of the library and
 * the tools. Much of this settles after the click, so many checks poll or wait for an element
 * before they compare.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { expectText, openPage, type PageOptions } from '../../../../tools/testing/page';

/**
 * Reading the clipboard back from a page needs these permissions, so the tests that check what was
 * copied open their page with them.
 */
const clipboard: PageOptions = { permissions: ['clipboard-read', 'clipboard-write'] };
const copied = (page: Page) => page.evaluate(() => navigator.clipboard.readText());
const notice = (page: Page) => expectText(page, '.hub-toast');
/**
 * Only the classes of selection, range, highlight and bookmark are kept. They come in the order of
 * the class list, which the comparisons below rely on.
 */
const classesOf = (page: Page, verse: number) =>
  page
    .locator(`#v-${verse}`)
    .evaluate(({ classList }) => [...classList].filter((name) => /^(sel|range-|vhl-|vbm)/.test(name)));

test('a verse is highlighted in a colour, in another one, and no more', async () => {
  const page = await openPage('/read/#b=JHN&c=3&v=16', clipboard);
  await page.getByText('More — highlight').click();
  await page.getByRole('button', { name: 'yellow' }).click();
  // The highlight has the same reference as the verse, so it is recoloured rather than joined by a
  // second one; that is why the badge stays at 1.
  await page.getByRole('button', { name: 'green' }).click();
  await notice(page).toBe('Highlighted John 3:16');
  expect(await classesOf(page, 16)).toEqual(['sel', 'vhl-green']);
  expect(await page.locator('.zan-lib-badge').innerText()).toBe('1');

  // Choosing the colour that the verse already has takes it off. The library keeps the item and
  // flags it as deleted, as the stored data shows.
  await page.getByRole('button', { name: 'green' }).click();
  await notice(page).toMatch(/^Highlight removed/);
  expect(await classesOf(page, 16)).toEqual(['sel']);
  const stored = await page.evaluate(() => JSON.parse(localStorage.getItem('zan_library_v1') ?? ''));
  expect(stored.items).toMatchObject([{ ref: 'John 3:16', color: 'green', deleted: true }]);
  // Both notices, of the library and of the reader, appear in one place.
  await page.getByRole('button', { name: 'Copy link' }).click();
  await notice(page).toMatch(/^Link copied/);
});

test('a colour that is not known here shows as yellow', async () => {
  // This colour has a space and quotes in it, so it could not serve as a class name as it stands.
  // Both the verse and the swatch have to fall back to the same known colour.
  const item = { id: 'x', type: 'highlight', ref: 'John 3:16', color: 'sea green" onclick="', at: 1 };
  const storage = { zan_library_v1: JSON.stringify({ items: [item], recent: [] }) };
  const page = await openPage('/read/#b=JHN&c=3&v=16', { storage });
  await page.locator('#v-16.vhl-yellow').waitFor();
  expect(await page.locator('.hl-swatch.active').getAttribute('title')).toBe('yellow');
});

test('in large text, a link to a verse leaves it uncovered; its card opens over a dimmed page, and a press there closes it', async () => {
  const storage = { zan_sage_v1: JSON.stringify({ enabled: true, level: 2 }) };
  const page = await openPage('/read/?ref=John+3:16', { storage });
  await page.locator('#v-16.sel').waitFor();
  // The verse is selected by the link, yet the rail stays shut, as it would cover the text. Only
  // the click on the verse opens it.
  expect(await page.locator('#railRight').isVisible()).toBe(false);
  await page.locator('#v-16').click();
  await page.locator('#railRight.open').waitFor();
  // A click without a position goes to the middle of the backdrop, where the open drawer may lie
  // over it; this point is near the left edge.
  await page.locator('.hub-rail-backdrop').click({ position: { x: 20, y: 300 } });
  await page.locator('#railRight').waitFor({ state: 'hidden' });
});

test('a range is selected, linked to and let go', async () => {
  const page = await openPage('/read/#b=JHN&c=3', clipboard);
  await page.locator('#v-16').click();
  await page.locator('#v-18').click({ modifiers: ['Shift'] });
  const range = page.locator('.study-range');
  expect(await range.innerText()).toContain('Range selected · 3 verses');
  // The verse clicked first keeps its own selection class inside the range. The first verse is
  // also an edge, while 17, in the middle, has the range class alone.
  expect(await classesOf(page, 16)).toEqual(['sel', 'range-sel', 'range-edge']);
  expect(await classesOf(page, 17)).toEqual(['range-sel']);
  expect(new URL(page.url()).hash).toBe('#b=JHN&c=3&v=16-18');
  await page.getByText('More — highlight').click();
  await page.getByRole('button', { name: 'green' }).click();
  await page.locator('#v-18.vhl-green').waitFor();
  expect(await page.locator('#verses .vhl-green').count()).toBe(3);
  // A note belongs to one verse, so with 16-18 selected it is offered for 16.
  await page.getByText('Add my study note · John 3:16').click();
  await page.getByLabel('John 3:16 · My study note').waitFor();
  await page.getByRole('button', { name: 'Cancel' }).click();

  await page.getByRole('button', { name: 'More actions for John 3:16-18' }).click();
  await page.getByRole('menuitem', { name: 'Copy text' }).click();
  await expect
    .poll(() => copied(page))
    .toMatch(/^16\. For God so .*\n17\. For God sent .*\n18\. He that .*\n— John 3:16-18$/);
  await range.getByText('Copy link').click();
  await notice(page).toMatch(/^Link copied/);
  // The copied link names the passage in the query, with the space and the colon encoded, whereas
  // the address bar holds book, chapter and verses in the hash.
  expect(await copied(page)).toMatch(/^http.*\/read\/\?ref=John%203%3A16-18$/);
  // The verse's own card, below the range's, does the same with the range.
  const verse = page.locator('.study-verse');
  await verse.getByText('＋ Builder').click();
  await verse.getByText('＋ Notebook').click();
  // The range is one entry of the reference chain, so each tool receives a single reference and
  // not three verses.
  await expect
    .poll(() => page.evaluate(() => [window.BuilderTray?.items(), window.BibleNotebook?.list()]))
    .toMatchObject([[{ ref: 'John 3:16-18' }], [{ refs: [{ ref: 'John 3:16-18' }] }]]);
  // The notebook shows where it has put it.
  await page.keyboard.press('Escape');
  await verse.getByText('Copy link').click();
  await expect.poll(() => copied(page)).toMatch(/ref=John%203%3A16-18$/);
  await verse.getByRole('button', { name: 'Copy', exact: true }).click();
  await page.getByRole('button', { name: 'Plain text' }).click();
  await expect
    .poll(() => copied(page))
    .toMatch(/^16\. For God so .*\n17\. .*\n18\. He that .* {2}— John 3:16-18$/);

  // Verse 16 is still the one that the range is measured from. A Shift click above it turns the
  // range round to 12-16, and 17 and 18 drop out.
  await page.locator('#v-12').click({ modifiers: ['Shift'] });
  expect(await range.locator('.study-ref').innerText()).toBe('John 3:12-16');
  await range.getByText('Clear').click();
  expect(await range.count()).toBe(0);
  // Clearing the range left verse 16 selected; a click on a selected verse lets go of it, and the
  // address then names the chapter only.
  await page.locator('#v-16').click();
  expect(new URL(page.url()).hash).toBe('#b=JHN&c=3');
  // With no verse selected there is nothing to stretch a range from. The browser's own Shift click
  // would extend a text selection, which must not stay behind.
  await page.locator('#v-18').click({ modifiers: ['Shift'] });
  expect(await page.evaluate(() => String(getSelection())), 'only one verse is selected').toBe('');
});

test('a passage over the end of a chapter is selected, saved and coloured whole, and loses its colour by verses', async () => {
  const page = await openPage('/read/?ref=Isaiah+52:13-53:12', clipboard);
  const range = page.locator('.study-range');
  // Isaiah 52 ends at verse 15, so the passage has 3 verses there and 12 in chapter 53, 15 in all.
  // The page shows one chapter at a time, hence the separate counts of 3 and 12 below.
  expect(await range.innerText()).toMatch(/^Isaiah 52:13-53:12\s+Range selected · 15 verses/);
  expect(new URL(page.url()).hash).toBe('#b=ISA&c=52&v=13-53:12');
  expect(await page.locator('#verses .range-sel').count()).toBe(3);
  await range.getByText('Copy link').click();
  await expect.poll(() => copied(page)).toMatch(/ref=Isaiah%2052%3A13-53%3A12$/);
  await page.getByText('☆ Save').click();
  await page.getByText('More — highlight').click();
  await page.getByRole('button', { name: 'green' }).click();

  await page.keyboard.press('ArrowRight');
  // The passage begins in another chapter than the one shown, so its start is written with its
  // chapter, 52:13.
  await page.locator('#v-12.vhl-green').waitFor();
  // The passage is still selected, here and after a reload.
  const address = '#b=ISA&c=53&v=52:13-53:12';
  await expect.poll(() => new URL(page.url()).hash).toBe(address);
  expect(await range.innerText()).toMatch(/^Isaiah 52:13-53:12\s+Range selected · 15 verses/);
  expect(await page.locator('#verses .range-sel').count()).toBe(12);
  await page.reload();
  await range.waitFor();
  expect(new URL(page.url()).hash).toBe(address);
  // Verse 4 alone is selected now, but the highlight of the whole passage covers it. Choosing
  // green again therefore takes the colour off this verse and leaves the others, 11 of the 12 in
  // this chapter.
  await page.locator('#v-4').click();
  await page.getByText('More — highlight').click();
  await page.getByRole('button', { name: 'green' }).click();
  await page.locator('#v-4:not(.vhl-green)').waitFor();
  expect(await page.locator('#verses .vhl-green').count()).toBe(11);
  // The highlight is written anew without 53:4, while the bookmark on the same passage stays
  // whole.
  expect(
    await page.evaluate(() => window.ZanLibrary?.list().map(({ type, ref }) => `${type} ${ref}`)),
  ).toEqual(['highlight Isaiah 52:13-53:3, 5-12', 'bookmark Isaiah 52:13-53:12']);

  // What is left opens whole, and goes on as one.
  await page.evaluate(() => window.ZanLibrary?.open('highlight'));
  await page.getByRole('dialog', { name: 'My Library' }).getByRole('link', { name: 'Isaiah 52' }).click();
  await range.getByText('Isaiah 52:13-53:3, 5-12').waitFor();
  await range.getByText('＋ Builder').click();
  await expect
    .poll(() => page.evaluate(() => window.BuilderTray?.items().map(({ ref }) => ref)))
    .toEqual(['Isaiah 52:13-53:3, 5-12']);
  // The gap is kept in the next chapter: verses 1-3 and 5-12 make 11.
  await page.keyboard.press('ArrowRight');
  await expect.poll(() => page.locator('#verses .range-sel').count()).toBe(11);
});

/**
 * The order is that of the library's list, and the comparisons depend on it: where a passage and
 * then one of its verses is marked, the verse comes first.
 */
const marks = (page: Page) =>
  page.evaluate(() => window.ZanLibrary?.list().map(({ type, ref }) => `${type} ${ref}`));

test('a colour that is taken off a verse comes back by Undo, and whoever gives it again has one highlight', async () => {
  const page = await openPage('/read/?ref=James+1:2-4');
  const green = page.getByRole('button', { name: 'green' });
  await page.getByText('More — highlight').click();
  await green.click();
  await page.locator('#v-3').click();
  // Each round takes green off verse 3 and puts it back, first by Undo and then by choosing green
  // again. Both have to end in one highlight over 2-4, not in a second one for verse 3 beside the
  // rest.
  for (const putBack of [page.getByRole('button', { name: 'Undo' }), green]) {
    await green.click();
    await notice(page).toMatch(/^Highlight removed/);
    expect(await marks(page)).toEqual(['highlight James 1:2, 4']);
    await putBack.click();
    expect(await marks(page)).toEqual(['highlight James 1:2-4']);
  }
});

test('a verse in another colour is no part of its passage in lists until that colour is taken off', async () => {
  const page = await openPage('/read/?ref=James+1:2-4');
  await page.getByText('More — highlight').click();
  await page.getByRole('button', { name: 'green' }).click();
  await page.locator('#v-3').click();
  // The green highlight reaches beyond verse 3, so it is not removed; blue is added as a highlight
  // of its own, and the list leaves verse 3 out of the green passage.
  await page.getByRole('button', { name: 'blue' }).click();
  await expect.poll(() => marks(page)).toEqual(['highlight James 1:3', 'highlight James 1:2, 4']);
  // Only the blue highlight is taken off here. The green one was never cut, so it is listed as 2-4
  // again.
  await page.getByRole('button', { name: 'blue' }).click();
  await expect.poll(() => marks(page)).toEqual(['highlight James 1:2-4']);
});

test('a saved passage stays whole, and a verse of it is saved by itself', async () => {
  const page = await openPage('/read/?ref=Luke+15:11-32');
  const passage = 'bookmark Luke 15:11-32';
  await page.getByText('☆ Save').click();
  await page.locator('#v-20').click();
  // The saved passage covers verse 20, but a bookmark counts for a selection only if it holds just
  // that reference. The button therefore still offers to save.
  await page.getByText('☆ Save').click();
  await notice(page).toBe('Bookmarked Luke 15:20');
  expect(await marks(page)).toEqual(['bookmark Luke 15:20', passage]);
  // Removing the bookmark of verse 20 must not touch the passage round it.
  await page.getByText('★ Saved').click();
  expect(await marks(page)).toEqual([passage]);

  await page.goto('/read/?ref=Luke+15:11-32#');
  // With the whole passage selected again, its own bookmark is the one that counts, and the button
  // takes it off.
  await page.getByText('★ Saved').click();
  await notice(page).toMatch(/^Bookmark removed/);
  expect(await marks(page)).toEqual([]);
  await page.getByRole('button', { name: 'Undo' }).click();
  expect(await marks(page)).toEqual([passage]);
});

test('verses of a chapter that are asked for together are selected, coloured and copied together', async () => {
  const page = await openPage('/read/', clipboard);
  await page.keyboard.press('Control+k');
  await page.keyboard.type('romans 8:28, 38-39');
  await page.keyboard.press('Enter');
  const range = page.locator('.study-range');
  // Verses 28, 38 and 39 are one selection of two parts, and the count leaves out the gap between
  // them.
  expect(await range.innerText()).toMatch(/^Romans 8:28, 38-39\s+Range selected · 3 verses/);
  expect(await page.locator('#verses .range-sel').count()).toBe(3);
  await range.getByText('Copy link').click();
  await expect.poll(() => copied(page)).toMatch(/ref=Romans%208%3A28%2C%2038-39$/);
  await page.getByText('More — highlight').click();
  await page.getByRole('button', { name: 'green' }).click();
  await page.locator('#v-39.vhl-green').waitFor();

  await page.reload();
  await range.waitFor();
  expect(await page.locator('#verses .vhl-green.range-sel').count()).toBe(3);
  await page.getByText('More — highlight').click();
  // The highlight covers every part of the selection, so green counts as its present colour and
  // comes off all three verses at once.
  await page.getByRole('button', { name: 'green' }).click();
  await page.locator('#v-39:not(.vhl-green)').waitFor();
  expect(await page.locator('#verses .vhl-green').count()).toBe(0);
  // A Shift click makes one unbroken range from verse 28 and gives up the separate part, 38-39.
  await page.locator('#v-30').click({ modifiers: ['Shift'] });
  expect(await range.locator('.study-ref').innerText()).toBe('Romans 8:28-30');
});

test('a verse is copied in the chosen form', async () => {
  const text = 'In the beginning God created the heaven and the earth.';
  const page = await openPage('/read/#b=GEN&c=1&v=1', clipboard);
  const copy = page.locator('.study-verse').getByRole('button', { name: 'Copy', exact: true });
  // Each row holds the name of the button, the text expected on the clipboard and the notice. The
  // plain form has two spaces before its dash.
  for (const [format, result, message] of [
    ['Plain text', `${text}  — Genesis 1:1`, 'Copied (Plain)'],
    ['Reference first', `Genesis 1:1 — ${text}`, 'Copied (Ref first)'],
    ['Markdown blockquote', `> ${text}\n> — Genesis 1:1 (KJV)`, 'Copied (Markdown)'],
  ] as const) {
    await copy.click();
    await page.getByRole('button', { name: format }).click();
    await notice(page).toBe(message);
    expect(await copied(page)).toBe(result);
  }
  await copy.click();
  // The form chosen last, in the final round of the loop, is marked when the choice opens again.
  expect(await page.locator('.copy-fmt-pop .active').innerText()).toBe('Markdown blockquote');
  await page.keyboard.press('Escape');
  expect(await page.locator('.copy-fmt-pop').count()).toBe(0);
  // Setting the hash selects another verse without loading the page and adds an entry to the
  // history, which the step back below needs.
  await page.evaluate(() => {
    location.hash = '#b=GEN&c=1&v=2';
  });
  await page.locator('.study-ref', { hasText: 'Genesis 1:2' }).waitFor();
  await copy.click();
  await page.locator('.copy-fmt-pop').waitFor();
  await page.goBack();
  await page.locator('.study-ref', { hasText: 'Genesis 1:1' }).waitFor();
  expect(await page.locator('.copy-fmt-pop').count(), 'the verse that it was for is left').toBe(0);

  // Copies as a user would who drags over the text. The selection runs from the start of the first
  // verse to behind the last child of the last one, and a made-up copy event carries its own data
  // object. What the page puts in there under its own type can then be read without the system
  // clipboard.
  const copiedByHand = (first: number, last: number) =>
    page.evaluate(
      ([from, to]) => {
        const [start, end] = [from, to].map((verse) => document.querySelector(`#vt-${verse}`));
        if (!start || !end) return '';
        getSelection()?.setBaseAndExtent(start, 0, end, end.childNodes.length);
        const clipboardData = new DataTransfer();
        document.body.dispatchEvent(new ClipboardEvent('copy', { clipboardData, bubbles: true }));
        return clipboardData.getData('application/x-bx-verse');
      },
      [first, last],
    );
  expect(JSON.parse(await copiedByHand(1, 1))).toEqual({ ref: 'Genesis 1:1', text });
  // The data is matched as raw JSON, so a line break appears as a backslash and an n. A single
  // verse is copied without its number; with two, the second has its number before it.
  expect(await copiedByHand(1, 2)).toMatch(/Genesis 1:1-2".* the earth\.\\n2\. And the earth/);
});

test('the box of an add-on stays while the verse does, and comes anew for another one', async () => {
  const page = await openPage('/read/#b=JHN&c=3&v=16');
  await page.getByRole('button', { name: /Add my study note/ }).waitFor();
  // Plays an add-on that puts its box into the study pane whenever it finds none there. Its own
  // append sets off the observer once more, but then the box exists and nothing happens. The
  // number in the box tells whether a redraw has kept it or thrown it away.
  await page.evaluate(() => {
    const pane = document.getElementById('studyPane');
    let boxes = 0;
    new MutationObserver(() => {
      if (document.getElementById('addOn') || !pane) return;
      const box = document.createElement('div');
      box.id = 'addOn';
      box.textContent = `Box ${++boxes}`;
      pane.append(box);
    }).observe(pane as HTMLElement, { childList: true });
    // The observer reports changes only, so a redraw is needed to bring in the first box.
    window.renderStudy?.();
  });
  const box = page.locator('#studyPane > #addOn');
  expect(await box.innerText()).toBe('Box 1');
  await page.getByRole('button', { name: /Save/ }).click();
  expect(await box.innerText()).toBe('Box 1');
  await page.locator('#v-17').click();
  expect(await box.innerText()).toBe('Box 2');
});

test('the rail keeps its place while it is redrawn, and shows the card of a newly selected verse', async () => {
  // The window is low, so that the rail is longer than its view and can be scrolled. Waiting for
  // the hint makes sure that the cross-references are in, as their arrival changes the height.
  const page = await openPage('/read/#b=JHN&c=3&v=1', { viewport: { width: 1000, height: 680 } });
  await page.getByText('Tap a reference').waitFor();
  const rail = page.locator('#railRight');
  await rail.evaluate((element) => element.scrollTo(0, 300));
  await page.evaluate(() => window.renderStudy?.());
  expect(await rail.evaluate(({ scrollTop }) => scrollTop)).toBe(300);
  // Another verse starts at the top, unlike the redraw for the same verse above.
  await page.locator('#v-2').click();
  expect(await rail.evaluate(({ scrollTop }) => scrollTop)).toBe(0);
});

test('what is marked and sent in Spanish is known in English too', async () => {
  // The stored reference has the Spanish book name, and has to be recognised under both languages.
  const library = { items: [{ id: 'a', type: 'bookmark', ref: 'Romanos 8:29', at: 1 }], recent: [] };
  const page = await openPage('/read/#b=ROM&c=8&v=28', {
    storage: { zan_lang_v1: 'es', zan_library_v1: JSON.stringify(library) },
  });
  await page.locator('.study-ref', { hasText: 'Romanos 8:28' }).waitFor();
  await page.locator('.study-verse .study-actions button', { hasText: '☆' }).click();
  await page.locator('#v-28.vbm').waitFor();
  await page.locator('.study-verse .study-actions button', { hasText: 'Editor' }).click();
  // The page shows Romanos, but what is sent carries the English name, which the other tools
  // store.
  expect(await page.evaluate(() => localStorage.getItem('builder_tray'))).toContain('"Romans 8:28"');

  // The language is changed in storage, so the page has to load again to take it up. Both
  // bookmarks must then show: the one made on the Spanish page and the one stored with a Spanish
  // name.
  await page.evaluate(() => localStorage.setItem('zan_lang_v1', 'en'));
  await page.reload();
  await page.locator('#v-28.vbm').waitFor();
  await page.locator('#v-29.vbm').waitFor();
});
