/*
 * Drives the reader in a browser as a user would, and checks what can be seen of it: the chapter's
 * title, the address, the study rail, the focus and the scroll position. Each test opens its own
 * page through `openPage`, with stored values, a window size or replies of its own where it needs
 * them. Waiting for an element is a check in itself, for the test fails if it doesn't come. Where
 * something must not happen, the test first waits for a sign that the page has got that far.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { button, expectText, openPage, origin, stopClock } from '../../../tools/testing/page';

/**
 * The pattern is anchored at both ends; otherwise "Psalms 1" would also be satisfied by "Psalms
 * 15".
 */
const shows = (page: Page, chapter: string) =>
  page.locator('.ch-title', { hasText: new RegExp(`^${chapter}$`) }).waitFor();
/**
 * Path, query and fragment, without the origin.
 */
const address = (page: Page) => page.url().slice(origin.length);
const notice = (page: Page) => page.locator('.hub-toast');
const missing = (route: Route) => route.fulfill({ status: 503 });

/** A reply that is still to come, and the request that waits for it. */
function late() {
  // The empty function is only a start value. A promise runs its executor at once, so `reply` is
  // already the real resolver when it is returned. The test awaits `request` and then lets it
  // through or fails it.
  let reply = (_: Route) => {};
  const request = new Promise<Route>((resolve) => {
    reply = resolve;
  });
  return { reply, request };
}

test('an old link opens its verse in the reader, and counts as one opening also after a reload', async () => {
  const page = await openPage('/bible/?ref=John+3:16');
  await page.locator('#v-16.sel').waitFor();
  // The old query stays, and the fragment with the resolved position is added behind it.
  expect(address(page)).toBe('/read/?ref=John+3:16#b=JHN&c=3&v=16');
  expect(await page.locator('#refTrigger').textContent()).toContain('John 3:16');
  await page.reload();
  await page.locator('#v-16.sel').waitFor();
  const opened = await page.evaluate(() => window.ActivityLog?.byKind('reader_open'));
  // The page was loaded twice, yet only one opening may be in the log.
  expect(opened?.map(({ payload }) => payload.ref)).toEqual(['John 3:16']);
});

test('the text is there before the modules that it can do without', async () => {
  const page = await openPage('/read/');
  // A handler that never answers: the request for this module hangs for the whole test.
  await page.route('**/shared/icons.js', () => {});
  // The load event wouldn't come while that request hangs, so the test goes on as soon as the
  // navigation is committed.
  await page.goto('/read/?ref=John+3:16', { waitUntil: 'commit' });
  await page.locator('#v-16.sel.woc').waitFor();
});

test('the reader opens where it was left, and the first time at the beginning', async () => {
  const page = await openPage('/read/');
  await shows(page, 'Genesis 1');
  await page.goto('/read/#b=JHN&c=2');
  await button(page, 'Next chapter').click();
  await shows(page, 'John 3');
  await page.goto('/progress/');
  // The link back leads to where the reader was left, John 3, and not to John 2, which the address
  // had named at first.
  await page.getByRole('link', { name: 'Back to Reader' }).click();
  await shows(page, 'John 3');
  // A book without a chapter opens at its first.
  await page.goto('/read/?b=RUT');
  await shows(page, 'Ruth 1');
});

test('what nobody has asked for is no reading until somebody reads it, and another device’s last chapter comes before it', async () => {
  const page = await openPage('/read/');
  const read = () => page.evaluate(() => window.QvReadingProgress?.getTotalChapters());
  const opened = () => page.evaluate(() => window.ActivityLog?.byKind('reader_open').length);
  await shows(page, 'Genesis 1');
  await page.reload();
  await shows(page, 'Genesis 1');
  // Genesis 1 came up by default, twice, and counts neither as read nor as opened.
  expect([await read(), await opened()]).toEqual([0, 0]);
  // The wheel acts on what is under the pointer, so the pointer has to be over the text first.
  await page.hover('#v-3');
  await page.mouse.wheel(0, 300);
  await expect.poll(read).toBe(1);
  await expect.poll(opened).toBe(1);

  // John 3 has the higher `ts`, so a reader that opens without an address is expected to show it
  // and not Ruth 1.
  const sessions = [
    { bid: 'JHN', chapter: 3, ts: 2 },
    { bid: 'RUT', chapter: 1, ts: 1 },
  ];
  const other = await openPage('/read/', { storage: { zan_rp_sessions_v1: JSON.stringify(sessions) } });
  await shows(other, 'John 3');
});

test('an address beyond a book shows its end and says so, and pages turn from book to book up to the ends of the Bible', async () => {
  const page = await openPage('/read/#b=GEN&c=99');
  await shows(page, 'Genesis 50');
  // The address is corrected too, so that a copied link names a chapter that exists.
  expect(address(page)).toBe('/read/#b=GEN&c=50');
  await page.getByText('Genesis has 50 chapters.').waitFor();
  await button(page, 'Next chapter').click();
  await shows(page, 'Exodus 1');
  // Turning a page adds to the history, which is why Back afterwards leads to Exodus 1 and Forward
  // to Genesis 50 again.
  await page.keyboard.press('ArrowLeft');
  await shows(page, 'Genesis 50');
  await page.goBack();
  await shows(page, 'Exodus 1');
  await page.goForward();
  await shows(page, 'Genesis 50');

  await page.evaluate(() => {
    // A typed reference beyond the book is treated otherwise than the `c=99` above: no verses are
    // drawn, and a button offers the last chapter.
    location.hash = '#ref=Psalm 151';
  });
  await page.getByText('Psalms has 150 chapters.').waitFor();
  expect(await page.locator('#verses').count()).toBe(0);
  await button(page, 'Go to Psalms 150').click();
  await shows(page, 'Psalms 150');

  const turns = page.locator('#navPrev, #navNext, #cnPrev, #cnNext, .ch-pager button');
  const disabled = () =>
    turns.evaluateAll((buttons) => (buttons as HTMLButtonElement[]).map((button) => button.disabled));
  await page.evaluate(() => {
    location.hash = '#b=REV&c=22&v=99';
  });
  await shows(page, 'Revelation 22');
  // Revelation 22 has no verse 99, so the verse is dropped from the address and the chapter stays.
  expect(address(page)).toBe('/read/#b=REV&c=22');
  // The buttons come in pairs of back and forward. At the last chapter each second one is
  // disabled; at Genesis 1 it is each first one.
  expect(await disabled()).toEqual([false, true, false, true, false, true]);
  await page.evaluate(() => window.goToBook?.('GEN'));
  expect(await disabled()).toEqual([true, false, true, false, true, false]);
});

// John has 21 chapters: from 3 the next page lies in the same book, from 21 it is the first of
// Acts.
test.each([
  [3, 'John 4'],
  [21, 'Acts 1'],
])(
  'a page turned while its book is on its way is turned when it is there: John %i',
  async (chapter, next) => {
    const { reply, request } = late();
    const page = await openPage(`/read/#b=JHN&c=${chapter}`, { replies: { '**/*-JHN.json': reply } });
    // Pressed while John's text is still held back; the turn has to be remembered until the reply
    // is let through on the next line.
    await page.keyboard.press('ArrowRight');
    await (await request).continue();
    await shows(page, next);
  },
);

test('a book that cannot be had leaves the reader usable, and can be asked for again', async () => {
  const page = await openPage('/read/#b=MRK&c=3', { replies: { '**/*-MRK.json': missing } });
  await page.getByText('Could not load Bible text.').waitFor();
  await button(page, 'Next chapter').click();
  // Mark could not be loaded, and the next page is then the next book, not Mark 4.
  await shows(page, 'Luke 1');
  await page.keyboard.press('ArrowLeft');
  await notice(page).getByText('Could not load Mark').waitFor();
  // A page turn that fails leaves the reader at Luke 1, with its address, and only a notice tells
  // of it.
  expect(address(page)).toBe('/read/#b=LUK&c=1');

  await page.getByRole('tab', { name: 'Saved' }).click();
  await button(page, 'The New Birth').click();
  await shows(page, 'The New Birth');
  await page.goBack();
  await page.getByText('Could not load Bible text.').waitFor();
  expect(await page.locator('#chapnav').isVisible()).toBe(true);
  // From here on the book can be had, so the button to try again can succeed.
  await page.context().unroute('**/*-MRK.json');
  await button(page, 'Try again').click();
  await shows(page, 'Mark 3');
});

test('a verse that is drawn or selected just when a link is clicked leaves the way to the link open', async () => {
  const page = await openPage('/read/#b=JHN&c=3&v=16');
  await page.locator('#v-16.sel').waitFor();
  await page.evaluate(() => {
    // Both happen in one go: `hashchange` is sent only after this function has ended, so the click
    // meets a new address while the old chapter is still there. The link has to win.
    location.hash = '#b=RUT&c=1&v=4';
    document.getElementById('v-17')?.click();
  });
  await shows(page, 'Ruth 1');
  expect(address(page)).toBe('/read/#b=RUT&c=1&v=4');
});

test('the study rail leaves a verse whose book cannot be had, or is still to come', async () => {
  const { reply, request } = late();
  const page = await openPage('/read/#b=JHN&c=3&v=16', { replies: { '**/*-OBA.json': reply } });
  const rail = page.locator('#studyPane');
  await rail.getByText('For God so loved').waitFor();
  await page.evaluate(() => {
    location.hash = '#b=OBA&c=1&v=4';
  });
  // The first check is made while Obadiah is still on its way, the later one after its request has
  // failed. At neither time may the rail offer actions for a verse that has no text.
  await rail.getByText('Tap any verse').waitFor();
  await missing(await request);
  await page.getByText('Could not load Bible text.').waitFor();
  expect(await rail.getByRole('button', { name: /study note|Copy/ }).count()).toBe(0);
  await page.goBack();
  await rail.getByText('For God so loved').waitFor();
});

test('held and quick keys: one page for a held arrow, and only the last page is drawn', async () => {
  const page = await openPage('/read/#b=PSA&c=1');
  await shows(page, 'Psalms 1');
  // With the clock stopped, the slide stays where it is and its styles can be looked at.
  await stopClock(page);
  const pane = page.locator('#readPane');
  const look = () => pane.evaluate(({ style }) => [style.opacity, style.transform]);
  // Pressing without letting go makes the second and third event repeats of a held key, so one
  // page is turned and not three.
  for (let i = 0; i < 3; i++) await page.keyboard.down('ArrowRight');
  await page.keyboard.up('ArrowRight');
  expect(address(page)).toBe('/read/#b=PSA&c=2');
  // The old page is on its way out: invisible and moved aside.
  expect(await look()).toEqual(['0', 'translateX(-18px)']);

  // Something redraws the chapter while it slides.
  await page.evaluate(() => window.renderRead?.());
  // Drawing in the middle of the slide must clear these styles, or the new text would stay
  // invisible.
  expect(await look()).toEqual(['', '']);
  await shows(page, 'Psalms 2');

  // These are four separate presses, so each counts: 2 + 4 = 6. The text stays at Psalms 2 until
  // the clock runs, and then goes straight to Psalms 6.
  for (let i = 0; i < 4; i++) await page.keyboard.press('ArrowRight');
  await shows(page, 'Psalms 2');
  await page.clock.runFor(130);
  await shows(page, 'Psalms 6');
});

test('Escape closes one thing at a time, and the picker goes where the typed reference says', async () => {
  const page = await openPage('/read/#b=JHN&c=3&v=16');
  await page.locator('#v-16.sel').waitFor();
  const picker = page.getByRole('dialog', { name: 'Change book, chapter, or verse' });
  const field = picker.getByRole('textbox');
  await button(page, 'Reading settings').click();
  await page.keyboard.press('Escape');
  await page.locator('#refTrigger').click();
  // With the picker open, the arrow key must not turn the page; the address below is still John
  // 3:16.
  await page.keyboard.press('ArrowLeft');
  await page.keyboard.press('Escape');
  expect(await page.getByRole('dialog').count()).toBe(0);
  expect(address(page)).toBe('/read/#b=JHN&c=3&v=16');
  // With nothing left to close, Escape takes away the selection of the verse.
  await page.keyboard.press('Escape');
  expect(address(page)).toBe('/read/#b=JHN&c=3');

  await page.locator('#refTrigger').click();
  // A misspelt book is still recognised. Without a chapter, Enter keeps the picker open at the
  // book's chapters.
  await field.fill('gensis');
  await field.press('Enter');
  await picker.getByText('Genesis — Chapter 1 of 50').waitFor();
  // Another language's spelling and a comma before the verse are understood as well.
  await field.fill('Jeremia 29,11');
  await picker.getByText('Jeremiah — Chapter 29 of 52').waitFor();
  await field.fill('Génesis 2:3');
  await field.press('Enter');
  await page.locator('#v-3.sel').waitFor();

  await page.locator('#refTrigger').click();
  // Text that isn't a reference is handed to the search.
  await field.fill('be still and know');
  await field.press('Enter');
  await page.locator('#irsResults').getByText('Psalms 46:10').waitFor();
  await page.keyboard.press('Escape');

  await page.locator('#refTrigger').click();
  await field.fill('jo');
  // From the field, the arrow up goes round to the last suggestion.
  await field.press('ArrowUp');
  expect(await picker.locator('.sugg').textContent()).toBe('3 John');
  await page.locator('#railBookSearch').click();
  expect(await picker.count()).toBe(0);
  // The click that closes the picker also chose a field, and the focus must not be pulled away
  // from it.
  expect(await page.evaluate(() => document.activeElement?.id)).toBe('railBookSearch');
});

test('Escape leads back to the text, as the way back from another page does', async () => {
  // In a window this small the study rail is a drawer over the text.
  const page = await openPage('/read/#b=JHN&c=3', { viewport: { width: 720, height: 430 } });
  await page.locator('#v-1').click();
  const drawer = page.locator('.hub-rail.right.open');
  await drawer.waitFor();
  await page.goto('/progress/');
  await page.goBack();
  await page.locator('#v-1.sel').waitFor();
  // Coming back restores the selected verse but leaves the drawer closed, so that the text can be
  // seen.
  expect(await drawer.count()).toBe(0);
  await page.locator('#v-2').click();
  await drawer.waitFor();
  await page.keyboard.press('Escape');
  await drawer.waitFor({ state: 'detached' });
  // The verse stays selected, and others can join it.
  await page.locator('#v-3').click({ modifiers: ['Shift'] });
  await drawer.waitFor();
  expect(await page.locator('.study-range .study-ref').innerText()).toBe('John 3:2-3');
  // The first Escape closes the drawer, the second takes away the selection.
  for (const _ of ['the drawer', 'the selection']) await page.keyboard.press('Escape');
  expect(address(page)).toBe('/read/#b=JHN&c=3');
});

test('what lies over the reader gives way to the next thing, and keeps its keys from the page', async () => {
  const page = await openPage('/read/#b=JHN&c=3');
  await shows(page, 'John 3');
  for (const name of ['Choose accent color', 'Zove Vove display settings', 'Reading settings']) {
    await button(page, name).click();
    // Opening one dialog closes the one before, so there is never more than one.
    expect(await page.getByRole('dialog').count()).toBe(1);
    expect(await page.getByRole('dialog', { name }).isVisible()).toBe(true);
  }
  // Shortcuts of the page that must do nothing while a dialog is open.
  await page.keyboard.press('Control+/');
  await page.keyboard.press('Shift+L');
  expect(await page.getByRole('dialog').count()).toBe(1);
  await page.keyboard.press('Escape');

  // On a tab the arrow key goes to the next tab, and the address below shows that the chapter
  // wasn't turned.
  await page.getByRole('tab', { name: 'Navigate' }).press('ArrowRight');
  expect(await page.getByRole('tabpanel', { name: 'Plans' }).isVisible()).toBe(true);
  expect(address(page)).toBe('/read/#b=JHN&c=3');
});

test('an open note editor takes Escape before the search does', async () => {
  const page = await openPage('/read/#b=JHN&c=3&v=16');
  await page.getByText('Add my study note').click();
  await page.keyboard.press('Control+f');
  // The count of editors first, then that of dialogs. It goes from [0, 1] to [0, 0]: the editor
  // closes first, although the search was opened after it.
  const shown = async () => [
    await page.locator('#unote-area').count(),
    await page.getByRole('dialog').count(),
  ];
  await page.keyboard.press('Escape');
  expect(await shown()).toEqual([0, 1]);
  await page.keyboard.press('Escape');
  expect(await shown()).toEqual([0, 0]);
  expect(address(page)).toBe('/read/#b=JHN&c=3&v=16');
});

test.each([
  ['a narrow window', 420, '0'],
  ['focus mode', 1440, '1'],
])('in %s, the buttons of the dock cover no Scripture', async (_, width, focus) => {
  const page = await openPage('/read/#b=JHN&c=3', {
    viewport: { width, height: 800 },
    storage: { qv_reader_focus_v1: focus },
  });
  await page.locator('.ab-launcher').waitFor();
  const { text, buttons } = await page.evaluate(() => ({
    text: document.getElementById('readWrap')?.getBoundingClientRect().bottom ?? innerHeight,
    buttons: [...document.querySelectorAll('.hub-dock button')].map((one) => one.getBoundingClientRect().top),
  }));
  // The highest button has to begin at or below the lower edge of the text area.
  expect(Math.min(...buttons)).toBeGreaterThanOrEqual(text);
});

test('after whatever was pressed, closed or left, Space and Page Down scroll the text', async () => {
  const page = await openPage('/read/#b=ACT&c=2');
  await shows(page, 'Acts 2');
  const scrolled = () => page.locator('#readWrap').evaluate((area) => area.scrollTop);
  // Presses both keys, each of which must take the text further down, and then goes back to the
  // top. Without that, later calls could meet the end of the chapter, where nothing can scroll.
  async function scrolls(after: string): Promise<void> {
    for (const key of ['PageDown', 'Space']) {
      const before = await scrolled();
      await page.keyboard.press(key);
      await expect.poll(scrolled, { message: `${key} after ${after}` }).toBeGreaterThan(before);
    }
    await page.locator('#readWrap').evaluate((area) => {
      area.scrollTop = 0;
    });
  }
  await page.locator('#v-3').click();
  await scrolls('a click on a verse');
  await button(page, '☆ Save').click();
  await scrolls('a button of its card');
  // The button's name changes with its state, so either one is accepted here.
  await button(page, '☆ Save').or(button(page, '★ Saved')).press('Enter');
  await page.keyboard.press('Escape');
  await scrolls('the card');
  for (const opener of ['.zan-lib-fab', '.ab-launcher', '#btnReadSettings']) {
    await page.locator(opener).press('Enter');
    await page.keyboard.press('Escape');
    // Waits until the panel is closed, as its keys would otherwise still belong to it.
    await expect.poll(() => page.locator(opener).getAttribute('aria-expanded')).not.toBe('true');
    await scrolls(opener);
  }
  // The same again with the pointer, which closes the panel by its button instead of by Escape.
  await page.locator('.zan-lib-fab').click();
  await page.locator('.zan-lib-close').click();
  await scrolls('a closed panel');
});

test('a dialog over the page keeps its keys', async () => {
  const page = await openPage('/read/#b=JHN&c=3');
  await shows(page, 'John 3');
  await page.evaluate(() => window.Hub?.modal({ title: 'Start again?', foot: [{ label: 'No' }] }));
  // The focus is on a button inside the dialog, where an arrow key has no use of its own and could
  // reach the page.
  await button(page, 'No').focus();
  for (const key of ['ArrowRight', 'Control+f']) await page.keyboard.press(key);
  // Still one dialog: Control+F hasn't opened the search on top.
  expect(await page.getByRole('dialog').count()).toBe(1);
  expect(address(page)).toBe('/read/#b=JHN&c=3');
});

test('on a narrow window the rails are drawers, and the picker goes step by step', async () => {
  const page = await openPage('/read/', { viewport: { width: 420, height: 800 } });
  await shows(page, 'Genesis 1');
  await button(page, 'Toggle navigation').click();
  await page.getByRole('option', { name: 'Exodus' }).click();
  await shows(page, 'Exodus 1');
  const navigation = page.locator('#railLeft');
  await navigation.waitFor({ state: 'hidden' });

  await button(page, 'Toggle navigation').click();
  // Tab from the last control leads out of the drawer, which must then close and not lie over what
  // has the focus.
  await navigation.locator('button:visible, a:visible').last().focus();
  await page.keyboard.press('Tab');
  await navigation.waitFor({ state: 'hidden' });

  await page.locator('#refTrigger').click();
  // On a narrow window the chapters appear only when a book has been chosen, and the verses only
  // after a chapter.
  await button(page, 'Chapter 20').waitFor({ state: 'hidden' });
  await page.getByRole('option', { name: 'Exodus' }).click();
  await button(page, 'Chapter 20').click();
  await button(page, 'Exodus 20:3').click();
  await page.locator('#v-3.sel').waitFor();
  expect(address(page)).toBe('/read/#b=EXO&c=20&v=3');

  const study = page.locator('#railRight');
  expect(await study.isVisible(), 'over the verse that was chosen').toBe(false);
  await page.locator('#v-3').click();
  await study.waitFor();
  await study.locator('.unote-add').press('Enter');
  await page.locator('#unote-area:focus').waitFor();
  await page.keyboard.press('Escape');
  // Closing the editor hands the focus to the add button, which has taken its place. Only the next
  // Escape closes the drawer and gives the focus to the text.
  expect(await study.locator('.unote-add:focus').count(), 'and not the text under the drawer').toBe(1);
  await page.keyboard.press('Escape');
  await study.waitFor({ state: 'hidden' });
  expect(await page.locator('#readWrap:focus').count()).toBe(1);
});

test('a verse that is selected in the very moment of Back doesn’t undo that', async () => {
  const page = await openPage('/read/#b=ROM&c=5');
  await shows(page, 'Romans 5');
  await button(page, 'Next chapter').click();
  await shows(page, 'Romans 6');
  await page.evaluate(() => {
    // The listener selects a verse while the browser is already going back. The selection must
    // apply to Romans 5 and must not write Romans 6 into the address again.
    window.addEventListener('popstate', () => window.selectVerse?.(3));
    history.back();
  });
  await shows(page, 'Romans 5');
  expect(address(page)).toBe('/read/#b=ROM&c=5&v=3');
});

test('the same verse stays before the reader’s eyes when the text changes, and on the way back to it', async () => {
  const page = await openPage('/read/#b=GEN&c=1');
  await shows(page, 'Genesis 1');
  // Finds the first verse whose upper edge isn't more than 5 pixels above that of the text area,
  // so small rounding differences don't matter.
  const firstOnScreen = () =>
    page.locator('#readWrap').evaluate((area) => {
      const verses = [...document.querySelectorAll('.verse')];
      const { top } = area.getBoundingClientRect();
      return verses.find((verse) => verse.getBoundingClientRect().top > top - 5)?.id;
    });
  const staysAt = (verse: string) => expect.poll(firstOnScreen).toBe(verse);
  for (const name of ['Chapter 2', 'Previous chapter']) await button(page, name).click();
  await shows(page, 'Genesis 1');
  await page.keyboard.press('Space');
  // The place is kept in the history entry. Waiting until it names `v-20` makes sure that it has
  // been written before the layout changes.
  await page.waitForFunction(() => history.state.hold);
  await page.locator('#v-20').evaluate((verse) => verse.scrollIntoView());
  await page.waitForFunction(() => history.state.hold.id === 'v-20');

  // Interlinear comes twice, to switch it on and off again; the text's height changes both times.
  for (const change of ['Larger text', 'Interlinear', 'Interlinear']) {
    await button(page, change).click();
    await staysAt('v-20');
  }
  await page.setViewportSize({ width: 600, height: 700 });
  await staysAt('v-20');
  await page.keyboard.press('ArrowRight');
  await shows(page, 'Genesis 2');
  await staysAt('v-1');
  await page.goBack();
  await shows(page, 'Genesis 1');
  // Back and a reload both find the place again through the history entry, whereas a turned page
  // begins at verse 1.
  await staysAt('v-20');
  await page.reload();
  await shows(page, 'Genesis 1');
  await staysAt('v-20');
});

test('the Tab key comes to the selected verse, and from there to its words', async () => {
  const page = await openPage('/read/#b=HOS&c=6&v=6', { storage: { zan_interlinear_v1: '1' } });
  await shows(page, 'Hosea 6');
  // Only elements with a tabindex of 0 are stops. Exactly two are expected: the selected verse and
  // the first of its words.
  const stops = () => page.locator('.verse[tabindex="0"], .ilex[tabindex="0"]').allInnerTexts();
  await expect
    .poll(stops)
    .toEqual([expect.stringContaining('For I desired mercy'), expect.stringMatching(/^desired/)]);
  // A double click is for a word of the verse, which stays selected.
  await page.locator('#v-6').dblclick();
  await expectText(page, '.study-ref').toBe('Hosea 6:6');
  // The pager between them and the verse's card would take the text away.
  await page.locator('.ilex[tabindex="0"]').focus();
  await page.keyboard.press('Tab');
  // One Tab from the word leads into the study rail.
  expect(await page.locator('#railRight :focus').count()).toBe(1);
});

test('a bookmark brings the reader back to the same line', async () => {
  const page = await openPage('/read/#b=GEN&c=1');
  await shows(page, 'Genesis 1');
  // Counted in steps of 20 pixels, about a line, so that the comparison below can allow a
  // difference of one.
  const scrolled = () => page.locator('#readWrap').evaluate((area) => Math.round(area.scrollTop / 20));
  await page.locator('#readWrap').evaluate((area) => area.scrollTo(0, area.scrollHeight / 2));
  const line = await scrolled();
  const other = await page.context().newPage();
  await other.goto(page.url());
  await button(page, 'Bookmark this position').click();
  // The bookmark set in one window shows in the other without a reload.
  await other.locator('#btnBookmarkPos[aria-pressed="true"]').waitFor();
  await button(page, 'Next chapter').click();
  await shows(page, 'Genesis 2');
  // Another chapter begins at the top, so the place found later can only come from the bookmark.
  expect(await scrolled()).toBe(0);

  await page.getByRole('tab', { name: 'Saved' }).click();
  await page.getByRole('button', { name: 'Continue reading' }).press('Enter');
  await shows(page, 'Genesis 1');
  await page.clock.runFor(300);
  expect(Math.abs((await scrolled()) - line)).toBeLessThanOrEqual(1);
  await button(page, 'Remove bookmark').click();
  await page.getByText('No bookmarks yet.').waitFor();
  await button(page, 'Undo').click();
  // The bookmark button is a switch: pressing it while it is set removes the bookmark again.
  await page.locator('#btnBookmarkPos[aria-pressed="true"]').click();
  await page.getByText('No bookmarks yet.').waitFor();
});

test('the look of the text, pinned chapters and the way to today’s reading', async () => {
  const page = await openPage('/read/#b=PSA&c=23', { storage: { qv_reader_fscale_v1: '1.25' } });
  await shows(page, 'Psalms 23');
  await button(page, 'Larger text').click();
  await button(page, 'Reading settings').click();
  await button(page, 'Paragraph').click();
  await page.keyboard.press('Escape');
  await page.locator('#btnPinChap').click();
  await notice(page).getByText('Pinned Psalms 23').waitFor();

  await page.reload();
  await shows(page, 'Psalms 23');
  expect(await page.locator('#fontLbl').textContent()).toBe('110%');
  const verse = page.locator('#v-2');
  // Paragraph layout has survived the reload: the verses flow inline.
  expect(await verse.evaluate((element) => getComputedStyle(element).display)).toBe('inline');
  await page.getByRole('tab', { name: 'Saved' }).click();
  expect(await page.locator('#quick button').first().textContent()).toContain('Psalms 23');

  await page.evaluate(() => {
    // Four days, of which the first is marked as done: 1 of 4 gives the 25% expected below.
    const plan = window.ZanPlans?.createCustom({ name: 'Mine', days: ['Genesis 28–31', '', '', ''] });
    window.ZanPlans?.markDay(plan?.id ?? '', 0, true);
  });
  await page.getByRole('tab', { name: 'Plans' }).click();
  await page.clock.runFor(300);
  expect(await page.locator('.plan-row').allTextContents()).toEqual([
    expect.stringMatching(/Mine\s+25%\s+✓ Today done/),
  ]);
  await page.getByRole('button', { name: 'Today’s reading → Open' }).click();
  // The reading of Genesis 28–31 opens at its first chapter.
  await shows(page, 'Genesis 28');
});

test('the printed chapter is all that a print holds, dark on light', async () => {
  const page = await openPage('/read/#b=JHN&c=3&v=16', {
    storage: { zan_theme_v1: 'dark' },
    viewport: { width: 800, height: 600 },
  });
  await page.locator('#v-16.sel').waitFor();
  await page.emulateMedia({ media: 'print' });
  expect(await page.locator('button:visible, a:visible').count()).toBe(0);
  // The event is sent first and the title read afterwards; the index 1 picks the title from the
  // pair.
  const title = () => page.evaluate(() => [dispatchEvent(new Event('beforeprint')), document.title][1]);
  expect(await title()).toBe('John 3');
  // Takes the first number of the computed colour, its red part. Below 100 means dark letters,
  // although the dark theme is stored.
  const lightness = (element: Element) => Number(getComputedStyle(element).color.match(/\d+/)?.[0]);
  expect(await page.locator('#v-1').evaluate(lightness)).toBeLessThan(100);
});

test('a pane of the split view shows the text as it was set, and offers no settings', async () => {
  const page = await openPage('/read/?embed=split#b=JHN&c=3', {
    storage: { qv_reader_layout_v1: 'paragraph' },
  });
  await shows(page, 'John 3');
  // The stored layout applies in the pane even though the button for changing it is hidden.
  expect(await page.locator('.qv-rlayout-paragraph').count()).toBe(1);
  expect(await page.locator('#btnReadSettings').isVisible()).toBe(false);
});

test('whoever hears the page hears a verse with its reference, and the letters of Psalm 119', async () => {
  const page = await openPage('/read/#b=JHN&c=11');
  // The exact name matters: reference and text, with nothing else read out between or after them.
  await page.getByRole('button', { name: 'John 11:35 Jesus wept.', exact: true }).waitFor();
  await page.goto('/read/#b=PSA&c=119');
  await page.getByRole('heading', { name: 'ת TAU.' }).waitFor();
  // Psalm 119 has a section for each of the 22 letters of the Hebrew alphabet.
  expect(await page.locator('#verses').getByRole('heading').count()).toBe(22);
});

test('the chapter’s own title isn’t marked as a reference to it', async () => {
  const page = await openPage('/read/#b=PSA&c=121&v=1');
  // A reference marked in the rail shows that the marking has run; without this wait, the count of
  // 0 could come too early to mean anything.
  await page.locator('#studyPane .zan-vref').first().waitFor();
  expect(await page.locator('.ch-title .zan-vref').count()).toBe(0);
});
