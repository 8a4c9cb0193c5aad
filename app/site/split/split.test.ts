/*
 * Drives the split page in a browser: the tests open it with addresses for its panes, act in the
 * shell or inside a pane's own document, and read back addresses, storage and what is on the
 * screen. The shell's hash holds both panes' addresses and the divider's ratio, while
 * history.state holds what an address can't, such as the place within a chapter. Panes load and
 * report in their own time, so most results are polled for; a plain expect stands where a change
 * must be there at once, or where nothing may have changed. Within a test each step starts from
 * what the one before has left, so their order matters.
 */
import type { FrameLocator, Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage } from '../../../tools/testing/page';
import {
  addressIn,
  expectToast,
  openSplit,
  paneOf,
  postFrom,
  splitAddress,
} from '../../../tools/testing/split';
import { exhaustDevice } from '../../../tools/testing/storage';

/**
 * The panes' addresses stand in it encoded: "/read/#b=GEN&c=1" reads
 * "%2Fread%2F%23b%3DGEN%26c%3D1".
 */
const hashOf = (page: Page) => page.evaluate(() => location.hash);
/**
 * What a pane tells the shell when a verse is opened in it. Tests post it themselves, so the
 * sending pane doesn't move.
 */
const verseOpen = (ref: string, canonical: string) => ({ type: 'qv:verse-open', ref, canonical });

/**
 * The shell and its frames share one joint history, so this can also undo a step made inside a
 * pane. It doesn't wait for the result; callers poll.
 */
const goBack = (page: Page) => page.evaluate(() => history.back());

/** Clicks in a pane. It tells the shell by a message, for which a busy browser takes its time. */
async function clickIn(page: Page, side: 'L' | 'R', selector: string): Promise<void> {
  await page.frameLocator(`#frame-${side}`).locator(selector).click();
  // Without this wait, a following `openInActivePane` could still go to the other pane.
  await expect.poll(() => page.evaluate(() => window.QvSplit?.getActiveSide())).toBe(side);
}

/** Tells later whether the pane still holds the same document. */
async function markPane(page: Page, side: 'L' | 'R'): Promise<() => Promise<boolean>> {
  // The mark is a property of the window. It outlasts a change of the hash, but a newly loaded
  // document has a new window without it.
  await (await paneOf(page, side)).evaluate(() => Reflect.set(window, 'marked', true));
  // The frame is looked up at each call, so the answer is about the one that bears the id by then.
  return () =>
    page.evaluate(
      (id) => 'marked' in (document.querySelector<HTMLIFrameElement>(id)?.contentWindow ?? {}),
      `#frame-${side}`,
    );
}

test('the page opens with reader and explorer, and is arranged by keys and by dragging', async () => {
  const page = await openPage('/split/', { viewport: { width: 1200, height: 800 } });
  // Opened without a hash, the page fills in its defaults and writes them to the address itself.
  await expect.poll(() => hashOf(page)).toBe('#L=%2Fread%2F%23b%3DGEN%26c%3D1&R=%2Fexplorer%2F&r=50');
  expect(await page.locator('#frame-L').getAttribute('src')).toBe('/read/?embed=split');
  expect(await page.locator('#frame-R').getAttribute('src')).toBe('/explorer/?embed=split');
  expect(await page.locator('#frame-L').getAttribute('title')).toBe('Reader — Left panel');
  await page.waitForLoadState();
  // Read after both frames have loaded, since a page could take the focus while it loads.
  expect(await page.evaluate(() => document.activeElement?.localName), 'no pane takes the keyboard').toBe(
    'body',
  );
  // The event is made by hand and inserts nothing; it only announces a paste. "A long message" has
  // 14 letters and the field takes 5, so 9 are missing.
  await page.evaluate(() => {
    const field = Object.assign(document.createElement('textarea'), { maxLength: 5 });
    document.body.append(field);
    const event = { inputType: 'insertFromPaste', data: 'A long message', bubbles: true };
    field.dispatchEvent(new InputEvent('beforeinput', event));
    field.remove();
  });
  await expectToast(page, 'There is room for 5 letters here. The last 9 are missing.');
  // Set here and asked at the end of the test, so it covers the dragging, the turned layout and
  // the new address in between.
  const isSamePage = await markPane(page, 'L');

  const divider = page.locator('#split-divider');
  // Each key starts from the ratio before it: 50 and 10 make 60, Home goes to the lower bound of
  // 15, an arrow can't go below that, and 0 returns to 50.
  for (const [key, ratio] of [
    ['Shift+ArrowRight', 60],
    ['Home', 15],
    ['ArrowLeft', 15],
    ['0', 50],
  ] as const) {
    await divider.press(key);
    expect(await hashOf(page), key).toMatch(new RegExp(`&r=${ratio}$`));
  }
  await expectToast(page, 'Split reset to 50 / 50');

  // At 50% of 1200 pixels the divider is at 600. Position 20 would be below 2%, so the ratio stops
  // at 15.
  await page.mouse.move(600, 400);
  await page.mouse.down();
  await page.mouse.move(20, 400);
  await expect.poll(() => divider.getAttribute('aria-valuenow')).toBe('15');
  await page.mouse.move(519, 400);
  // The divider moves at once, but the address takes the ratio only when the mouse is released:
  // 519 of 1200 is 43.25%.
  expect(await hashOf(page), 'during the drag').toMatch(/&r=50$/);
  await page.mouse.up();
  expect(await hashOf(page)).toMatch(/&r=43\.25$/);
  // The precision of -1 allows a difference of less than 5 pixels.
  expect((await page.locator('#frame-L').boundingBox())?.width).toBeCloseTo(519, -1);

  await page.keyboard.press('o');
  await expectToast(page, 'Switched to stacked layout');
  expect(await hashOf(page)).toMatch(/&orient=col$/);
  // Stacked, a pane has the full width of the window.
  expect((await page.locator('#frame-L').boundingBox())?.width).toBe(1200);
  await page.keyboard.press('?');
  // The layout still turns between the two presses of “?”, and with Shift held. The second press
  // leaves the overlay hidden.
  await page.keyboard.press('Shift+O');
  expect(await hashOf(page)).toMatch(/&orient=row$/);
  await page.keyboard.press('?');
  expect(await page.locator('#shortcut-overlay').isVisible()).toBe(false);

  // Only the hash changes, so the shell has to take the new layout in without being loaded.
  // “//example.org/” would lead to another host: the explorer stands there instead. The left
  // address names no chapter, and the reader keeps Genesis 1.
  await page.evaluate(() => location.assign('#L=%2Fread%2F&R=//example.org/&r=30&link=0'));
  await expect.poll(() => hashOf(page)).toBe('#L=%2Fread%2F%23b%3DGEN%26c%3D1&R=%2Fexplorer%2F&r=30&link=0');
  expect(await page.locator('#split-link-toggle').isChecked()).toBe(false);
  expect(await isSamePage(), 'the reader was never loaded again').toBe(true);
});

test('two readers follow each other while they are linked, and the strip offers parallels either way', async () => {
  const page = await openSplit('/read/#b=GEN&c=1', '/read/#b=EXO&c=1');
  const [left, right] = [addressIn(page, 'L'), addressIn(page, 'R')];
  // Swaps the panes, so from here on the left one has Exodus, and each helper that takes a side
  // means the side after the swap.
  await page.keyboard.press('s');
  await page.frameLocator('#frame-L').getByRole('button', { name: 'Exodus 1:1 Now these' }).waitFor();
  await page.frameLocator('#frame-R').getByRole('button', { name: 'Genesis 1:1 In the' }).waitFor();
  // The drawer's button is enabled once the pane has reported to the shell, which the steps below
  // build on.
  await expect
    .poll(() => page.locator('#drawer-R-left').isEnabled(), { message: 'it announced itself' })
    .toBe(true);

  await postFrom(page, 'L', verseOpen('Acts 2:38', 'ACT.2.38'));
  await expect.poll(right).toBe('/read/?embed=split#b=ACT&c=2&v=38');
  await page.frameLocator('#frame-R').locator('#v-38').waitFor();
  expect(await page.frameLocator('#frame-R').locator('.hub-rail.open').count(), 'nothing covers it').toBe(0);
  // An opened verse goes to the other pane alone. The sender keeps its chapter.
  expect(await left(), 'no echo').toBe('/read/?embed=split#b=EXO&c=1');
  // A turned page takes both readers to the same chapter: the left one goes from Exodus 1 to Acts
  // 3, not to Exodus 2.
  await (await paneOf(page, 'R')).evaluate(() => window.nextChap?.());
  await expect.poll(left).toBe('/read/?embed=split#b=ACT&c=3');
  // The context gives addresses as the user knows them, without the `embed` parameter, and the
  // verse is null once a page has been turned.
  expect(await page.evaluate(() => window.QvSplit?.getContext())).toMatchObject({
    type: 'reader',
    reader: { book: 'ACT', chapter: 3, verse: null },
    right: { tool: 'reader', url: '/read/#b=ACT&c=3' },
  });

  await page.locator('#split-link-toggle').uncheck();
  await expectToast(page, 'Verse link disabled');
  expect(await hashOf(page)).toMatch(/&link=0$/);
  await postFrom(page, 'L', verseOpen('John 3:16', 'JHN.3.16'));
  const pill = page.locator('.pp-pill[title^="1 John 4:9"]');
  // The pill shows that the shell has handled the message. Only then does the unchanged address on
  // the right mean that an unlinked reader stays.
  await pill.waitFor();
  expect(await right()).toBe('/read/?embed=split#b=ACT&c=3');

  await page.getByLabel('Collapse parallel passages').click();
  expect(await pill.isVisible()).toBe(false);
  // The collapsed strip opens by a click on itself, and the choice is kept on the device.
  await page.locator('#parallel-strip').click();
  expect(await page.evaluate(() => localStorage.qv_pp_strip_v1)).toBe('open');
  // A pill is an explicit wish, so it opens its passage in the other pane although the link is
  // off.
  await pill.click();
  await expect.poll(right).toBe('/read/?embed=split#b=1JN&c=4&v=9');

  await page.locator('#reload-R').click();
  await page.frameLocator('#frame-R').locator('#v-9.sel').waitFor();
  expect(await right(), 'it stays where it was').toBe('/read/?embed=split#b=1JN&c=4&v=9');
  // The strip belongs to an opened verse and goes away when the page is turned.
  await (await paneOf(page, 'R')).evaluate(() => window.nextChap?.());
  await page.locator('#parallel-strip').waitFor({ state: 'hidden' });
});

/**
 * Shortens an address to what the tests compare: "/read/?embed=split#b=ACT&c=2&v=38" becomes "ACT
 * 2&v=38", and without a verse just "ACT 2".
 */
const chaptersIn = async (page: Page) =>
  (await Promise.all([addressIn(page, 'L')(), addressIn(page, 'R')()])).map((address) =>
    address?.replace(/.*#b=(\w+)&c=/, '$1 '),
  );

/**
 * Where the pane's script hasn't run yet, `nextChap` is missing and the call does nothing, so
 * tests wait for the page to load first.
 */
const turnPage = async (page: Page, side: 'L' | 'R') =>
  (await paneOf(page, side)).evaluate(() => window.nextChap?.());

test('one Back undoes a turned page in both readers, and a verse opened from one in the other alone', async () => {
  const page = await openSplit('/read/#b=ROM&c=5', '/read/#b=JHN&c=3');
  await page.waitForLoadState();
  const places = () => chaptersIn(page);
  const turn = (side: 'L' | 'R') => turnPage(page, side);
  // The first step moves the right reader alone. The next one turns the left from Romans 5, and
  // the right leaves Acts to come along.
  const steps: [() => Promise<unknown>, string[]][] = [
    [() => postFrom(page, 'L', verseOpen('Acts 2:38', 'ACT.2.38')), ['ROM 5', 'ACT 2&v=38']],
    [() => turn('L'), ['ROM 6', 'ROM 6']],
    [() => turn('R'), ['ROM 7', 'ROM 7']],
    [() => turn('L'), ['ROM 8', 'ROM 8']],
  ];
  const seen = [await places()];
  for (const [step, expected] of steps) {
    await step();
    // The next step waits until both have arrived, since a page is turned from the chapter that
    // the reader shows.
    await expect.poll(places).toEqual(expected);
    seen.push(expected);
  }
  // Five places have been seen, so four steps lead back, from Romans 7 to the start. If a linked
  // turn made an entry for each reader, one Back would leave one of them behind.
  for (const expected of seen.slice(0, -1).reverse()) {
    await goBack(page);
    await expect.poll(places).toEqual(expected);
  }
  // Forward passes first the verse that moved one reader, then the page that moved both.
  for (const expected of seen.slice(1, 3)) {
    await page.evaluate(() => history.forward());
    await expect.poll(places).toEqual(expected);
  }
});

test('Back takes a linked reader along only where it has followed, also after its reload, and with a peer', async () => {
  const page = await openSplit('/read/#b=ROM&c=5', '/read/#b=ROM&c=5');
  await page.waitForLoadState();
  const isAt = (...chapters: string[]) => expect.poll(() => chaptersIn(page)).toEqual(chapters);
  // The turn starts from the right, with both at the same chapter: whichever reader leads, one
  // Back must do.
  await turnPage(page, 'R');
  await isAt('ROM 6', 'ROM 6');
  await goBack(page);
  await isAt('ROM 5', 'ROM 5');
  for (const chapter of ['ROM 6', 'ROM 7']) {
    await turnPage(page, 'L');
    await isAt(chapter, chapter);
  }
  // Now only the right reader moves, so the Back after it must leave the left one at Romans 7.
  await postFrom(page, 'L', verseOpen('Acts 2:38', 'ACT.2.38'));
  await isAt('ROM 7', 'ACT 2&v=38');
  await goBack(page);
  await isAt('ROM 7', 'ROM 7');
  // Had the left reader jumped, it wouldn't be at the chapter that one Back brings back.
  await turnPage(page, 'R');
  await isAt('ROM 8', 'ROM 8');
  await goBack(page);
  await isAt('ROM 7', 'ROM 7');

  await turnPage(page, 'L');
  await isAt('ROM 8', 'ROM 8');
  // The right reader is loaded anew between the turn and the Back, so what links the two steps
  // can't live in its document alone.
  const isSamePage = await markPane(page, 'R');
  await page.locator('#reload-R').click();
  // The old document has a #v-1 too. Without this, the next wait could be met before the reload
  // has begun.
  await expect.poll(isSamePage).toBe(false);
  await page.frameLocator('#frame-R').locator('#v-1').waitFor();
  await (await paneOf(page, 'R')).waitForLoadState();
  await goBack(page);
  await isAt('ROM 7', 'ROM 7');

  // Posted straight into the left pane, in the form of a chapter that comes from a peer. The right
  // one follows by the link, and both moves are one step in the history.
  await page.evaluate(() => {
    const message = { type: 'qv:navigate-chapter', book: 'JHN', chapter: 4, fromPeer: true };
    document.querySelector<HTMLIFrameElement>('#frame-L')?.contentWindow?.postMessage(message, '*');
  });
  await isAt('JHN 4', 'JHN 4');
  await goBack(page);
  await isAt('ROM 7', 'ROM 7');
});

test('after the page is loaded anew, Back and Forward still take both linked readers', async () => {
  const page = await openSplit('/read/#b=ROM&c=5', '/read/#b=ROM&c=5');
  await page.waitForLoadState();
  const isAt = (chapter: string) => expect.poll(() => chaptersIn(page)).toEqual([chapter, chapter]);
  // Both show the same chapter, so nothing seems to change, but the frames have traded sides
  // before the first step is recorded.
  await page.locator('#split-swap').click();
  await turnPage(page, 'L');
  await isAt('ROM 6');
  await turnPage(page, 'R');
  await isAt('ROM 7');
  // The layout takes the panes' places in a moment later.
  await expect.poll(() => page.url()).toMatch(/ROM%26c%3D7.*ROM%26c%3D7/);
  // The second round starts from a page that was itself restored by a reload.
  for (let reloads = 0; reloads < 2; reloads++) {
    await page.reload();
    await isAt('ROM 7');
  }
  // These entries were made before the reloads. Back and Forward run over them as 7, 6, 5, 6, 7,
  // with both readers at each stop.
  for (const [way, chapter] of [
    ['back', 'ROM 6'],
    ['back', 'ROM 5'],
    ['forward', 'ROM 6'],
    ['forward', 'ROM 7'],
  ] as const) {
    await page.evaluate((one) => history[one](), way);
    await isAt(chapter);
  }
});

test('Back takes both linked readers, also where a page was turned before the chapter before it was there', async () => {
  const page = await openSplit('/read/#b=ROM&c=5', '/read/#b=ROM&c=5');
  await page.waitForLoadState();
  // The left reader turns the page inside the very event that reports John 3, before the right one
  // can have come to that chapter.
  await (await paneOf(page, 'L')).evaluate(() => {
    window.addEventListener('hashchange', () => window.nextChap?.(), { once: true });
    location.hash = '#b=JHN&c=3';
  });
  const isAt = (...chapters: string[]) => expect.poll(() => chaptersIn(page)).toEqual(chapters);
  await isAt('JHN 4', 'JHN 4');
  await goBack(page);
  // John 3 was a place of the left reader alone. The right one goes back to where it really was
  // before John 4.
  await isAt('JHN 3', 'ROM 5');
});

test('a verse that the explorer has found opens in the reader beside it, or, unlinked, in its own panel', async () => {
  const page = await openSplit('/read/', '/explorer/?mode=search&q=melchisedec');
  // By default a name also matches as a part of a longer one: "Hebrews 7:1" would find 7:10 as
  // well.
  const found = (name: string) => page.frameLocator('#frame-R').getByRole('link', { name, exact: true });
  await page.waitForLoadState();
  await found('Hebrews 5:6').click();
  await expect.poll(addressIn(page, 'L')).toBe('/read/?embed=split#b=HEB&c=5&v=6');
  await page.locator('.pp-pill[title="Psalms 110:4"]').waitFor();

  await page.locator('#split-link-toggle').uncheck();
  await found('Hebrews 7:10').click();
  await page.frameLocator('#frame-R').locator('#exp-vp-ref').getByText('Hebrews 7').waitFor();
  // Checked after the explorer's own panel shows the chapter, when the click has had its effect.
  expect(await addressIn(page, 'L')()).toBe('/read/?embed=split#b=HEB&c=5&v=6');
});

test('header and address follow the user in a pane: by a link, a turned page or another entry', async () => {
  const page = await openSplit('/strongs/?s=G26', '/');
  // This handle stays with the frame when it goes to another page, so it serves for the pages
  // after it too.
  const pane = await paneOf(page, 'L');
  const header = () => page.locator('#tool-L-name').textContent();
  async function followLink(href: string): Promise<void> {
    await pane.waitForLoadState();
    await pane.evaluate((address) => {
      const link = document.body.appendChild(Object.assign(document.createElement('a'), { href: address }));
      // The click waits for its own turn, so that `evaluate` can return before the navigation
      // destroys the document it runs in.
      setTimeout(() => link.click());
    }, href);
  }

  // No reader stands beside it to take the verse.
  await followLink('/read/#b=ACT&c=2&v=38');
  await expect.poll(header).toBe('Reader');
  await expect.poll(() => hashOf(page)).toBe('#L=%2Fread%2F%23b%3DACT%26c%3D2%26v%3D38&R=%2F&r=50');
  // The shell adds `embed=split` to what it loads. Its absence shows that the pane went there
  // itself and the shell merely took note.
  expect(await addressIn(page, 'L')(), 'it was not loaded again').toBe('/read/#b=ACT&c=2&v=38');
  // The optional call would silently do nothing if it came before the reader's script.
  await pane.waitForFunction(() => document.readyState === 'complete' && window.nextChap);
  await pane.evaluate(() => window.nextChap?.());
  await expect.poll(() => hashOf(page)).toContain('L=%2Fread%2F%23b%3DACT%26c%3D3&');
  await page.locator('#split-swap').click();
  expect(await addressIn(page, 'R')(), 'as it was').toBe('/read/#b=ACT&c=3');
  await page.reload();
  // After a reload the shell fills the panes from its own hash, so now the parameter is there.
  await expect.poll(addressIn(page, 'R')).toBe('/read/?embed=split#b=ACT&c=3');
  await goBack(page);
  // Back finds the entry that the pane made itself, again without the parameter and at the chapter
  // before the turn.
  await expect.poll(addressIn(page, 'R')).toBe('/read/#b=ACT&c=2&v=38');
  expect(await addressIn(page, 'L')(), 'the other pane stays').toBe('/?embed=split');

  await page.evaluate(() => window.QvSplit?.openInActivePane('/strongs/?s=G26'));
  const concordance = await paneOf(page, 'L');
  await concordance.waitForFunction(() => document.readyState === 'complete' && window.loadStrong);
  // The concordance changes its word within the page, and the shell's address follows from G26 to
  // G25.
  await concordance.evaluate(() => window.loadStrong?.('G25'));
  await expect.poll(() => hashOf(page)).toContain('L=%2Fstrongs%2F%3Fs%3DG25&');
  // The shell has already given this pane the same address. The pane has moved on since, so the
  // request must still be carried out.
  await page.evaluate(() => window.QvSplit?.openInActivePane('/strongs/?s=G26'));
  await expect.poll(addressIn(page, 'L'), { message: 'asked for again' }).toBe('/strongs/?s=G26&embed=split');
});

test('a reload of a pane is no step in the history, and another place in its tool is one', async () => {
  const page = await openSplit('/strongs/?s=G26', '/read/#b=ROM&c=5');
  await page.waitForLoadState();
  const word = page.frameLocator('#frame-L').locator('.lex-num');
  await word.getByText('G26', { exact: true }).waitFor();
  await (await paneOf(page, 'L')).evaluate(() => window.loadStrong?.('G25'));
  await word.getByText('G25', { exact: true }).waitFor();
  const isSamePage = await markPane(page, 'L');
  await page.locator('#reload-L').click();
  // The mark is gone, so the document is really a new one, and it shows G25, the word last looked
  // up, not the G26 it was opened with.
  await expect.poll(isSamePage).toBe(false);
  await word.getByText('G25', { exact: true }).waitFor();
  // Makes the right pane the active one, which the next line relies on.
  await clickIn(page, 'R', '#v-1');
  await page.evaluate(() => window.QvSplit?.openInActivePane('/read/#b=JHN&c=3&v=16'));
  await page.frameLocator('#frame-R').locator('#v-16.sel').waitFor();

  await goBack(page);
  await expect.poll(addressIn(page, 'R')).toMatch(/#b=ROM&c=5/);
  expect(await word.textContent()).toBe('G25');
  // The second Back reaches G26 at once. Had the reload been a step of its own, G25 would still be
  // there.
  await goBack(page);
  await word.getByText('G26', { exact: true }).waitFor();

  const ratio = () => page.locator('#split-divider').getAttribute('aria-valuenow');
  await (await paneOf(page, 'L')).evaluate(() => window.loadStrong?.('G25'));
  // The shell's own entry must hold the word before the next line adds an entry on top of it.
  await expect.poll(() => page.evaluate(() => history.state?.L?.state?.query)).toBe('G25');
  // An edited hash is a step of its own, so Back restores the ratio.
  await page.evaluate(() => location.assign(location.hash.replace('r=50', 'r=30')));
  await expect.poll(ratio).toBe('30');
  await goBack(page);
  await expect.poll(ratio).toBe('50');
  // After that Back, the pane must still take a click and a new address.
  await clickIn(page, 'L', '.lex-num');
  await page.evaluate(() => window.QvSplit?.openInActivePane('/strongs/?s=G5368'));
  await word.getByText('G5368', { exact: true }).waitFor();
});

test('a swap loads nothing, a reload finds the place in the chapter, and whoever stays with a text keeps its page', async () => {
  const page = await openSplit('/read/#b=PSA&c=119', '/strongs/');
  const headers = () =>
    Promise.all(['L', 'R'].map((side) => page.locator(`#tool-${side}-name`).textContent()));
  // Reads the right pane, because the reader is there after the swap.
  const scrolled = async () =>
    (await paneOf(page, 'R')).evaluate(() => document.getElementById('readWrap')?.scrollTop);
  await page.waitForLoadState();
  await page.frameLocator('#frame-L').locator('#v-58').scrollIntoViewIfNeeded();
  const top = await (await paneOf(page, 'L')).evaluate(() => document.getElementById('readWrap')?.scrollTop);
  // Makes sure that the chapter did scroll. Otherwise the comparison after the swap would be of
  // two zeros.
  expect(top).toBeGreaterThan(1000);

  await page.locator('#split-swap').click();
  // Not polled: a frame that was loaded again would be at the top now.
  expect(await scrolled()).toBe(top);
  const [left, right] = [
    await page.locator('#frame-L').boundingBox(),
    await page.locator('#frame-R').boundingBox(),
  ];
  // A pane without a box counts as 0 on the right, which fails the comparison.
  expect(left?.x).toBeLessThan(right?.x ?? 0);
  expect(await hashOf(page)).toContain('R=%2Fread%2F%23b%3DPSA%26c%3D119');
  // The shell writes the place into its history entry a moment after the scrolling. A reload
  // before that would lose it.
  await expect
    .poll(() => page.evaluate(() => history.state?.R?.hold), { message: 'kept soon' })
    .toBeDefined();
  await page.reload();
  await page.frameLocator('#frame-R').locator('#v-58').waitFor();
  // The place is found again to within 200 pixels, which is enough to tell it from the top of the
  // chapter.
  await expect.poll(async () => Math.abs(((await scrolled()) ?? 0) - (top ?? 0))).toBeLessThan(200);

  // The click also counts as the user's interaction, without which the browser shows no question
  // when a page is left.
  await clickIn(page, 'R', '#v-58');
  await (await paneOf(page, 'R')).evaluate(() => {
    window.onbeforeunload = (event) => event.preventDefault();
  });
  await expect.poll(() => hashOf(page), { message: 'the chosen verse' }).toContain('v%3D58');
  // Taken after the chosen verse has reached the address, as that alone would make it differ.
  const before = await hashOf(page);
  // Another tool, another chapter and a reload would each replace the document, so each must ask.
  for (const leave of [
    () => page.evaluate(() => window.QvSplit?.openInActivePane('/strongs/?s=G26')),
    () => page.evaluate(() => window.QvSplit?.openInActivePane('/read/#b=ACT&c=2')),
    () => page.locator('#reload-R').click(),
  ]) {
    // The listener has to be there before the attempt, since the dialog opens during it. To
    // dismiss it is to stay.
    const asked = page.waitForEvent('dialog').then((dialog) => dialog.dismiss());
    await leave();
    await asked;
    // Name and address must be those of the page that stayed, not of the one that was asked for.
    expect(await headers()).toEqual(['Strong’s', 'Reader']);
    expect(await hashOf(page)).toBe(before);
  }
  page.once('dialog', (dialog) => dialog.accept());
  await page.evaluate(() => window.QvSplit?.openInActivePane('/strongs/?s=G26'));
  expect(await headers()).toEqual(['Strong’s', 'Strong’s']);
});

test('the place within a chapter goes along into the split view, and out of it', async () => {
  const page = await openPage('/read/#b=PSA&c=119');
  // Runs in the page and is polled, so it scrolls again until the verse exists and the reader has
  // stored its place in `hold`.
  const scroll = () => {
    document.getElementById('v-58')?.scrollIntoView();
    return history.state?.hold;
  };
  await expect.poll(() => page.evaluate(scroll)).toBeDefined();
  await page.getByRole('button', { name: 'Split view' }).click();
  // The top is measured against the frame's own view, so the same check serves for the pane and
  // for the whole page.
  const isInView = (frame: Page | FrameLocator) =>
    expect
      .poll(() => frame.locator('#v-58').evaluate((verse) => verse.getBoundingClientRect().top))
      .toBeLessThan(900);
  await isInView(page.frameLocator('#frame-L'));
  await page.waitForLoadState();
  await page.locator('#split-exit').click();
  await page.waitForURL('**/read/**');
  await isInView(page);
});

test("one drawer is open over both panes, and the notebook and the tray are the shell's", async () => {
  const page = await openSplit('/read/', '/strongs/');
  // Looks into the frames' documents and names each open drawer as the shell names its button: a
  // left one in frame-R gives "drawer-R-left". Thus it can be compared with the marked buttons.
  const openRails = () =>
    page.evaluate(() =>
      [...document.querySelectorAll('iframe')].flatMap(({ id, contentDocument }) =>
        [...(contentDocument?.querySelectorAll('.hub-rail.open') ?? [])].map(
          (rail) => `drawer-${id.at(-1)}-${rail.matches('.left') ? 'left' : 'right'}`,
        ),
      ),
    );
  const marked = () => page.locator('.split-drawer.is-open').evaluateAll((all) => all.map(({ id }) => id));
  // The second opens in the other pane, the third on the other side of the same pane. Each time
  // the one before must close.
  for (const id of ['drawer-R-right', 'drawer-L-right', 'drawer-L-left']) {
    await page.locator(`#${id}`).click();
    await expect.poll(openRails).toEqual([id]);
    await expect.poll(marked).toEqual([id]);
  }
  await page.locator('#tool-R').click();
  // One Escape closes both the picker and the drawer that was still open.
  await page.keyboard.press('Escape');
  await expect.poll(openRails).toEqual([]);
  expect(await page.locator('#tool-picker').isVisible()).toBe(false);

  await clickIn(page, 'L', '#v-1');
  // Called in the right pane's window, but looked for in the shell's below: both panes add to the
  // same notebook and tray.
  await (await paneOf(page, 'R')).evaluate(() => {
    window.BuilderTray?.pushVerse('John 1:1', 'Test');
    window.BibleNotebook?.pushWord({ strong: 'G26', gloss: 'love' });
  });
  await page.locator('.bn-panel .nb-ref').first().waitFor();
  // The page posts this to itself, and the word that was added is still in the panel.
  await page.evaluate(() => postMessage({ zanNotebook: true, action: 'close' }));
  expect(await page.locator('.bn-panel .nb-ref').count()).toBe(1);
  expect(await page.evaluate(() => window.BuilderTray?.items().length)).toBe(1);
});

test('the picker and Quick Jump put pages of the application into a pane, and no others', async () => {
  const page = await openSplit('/strongs/?s=G26');
  await page.keyboard.press('r');
  // The picker is choosing for the right side, so it tells which tool is already on the left.
  await page.getByRole('button', { name: 'Strong’s — open on other side' }).getByText('Left side').waitFor();
  await page.keyboard.type('study n');
  expect(await page.locator('.tp-row-name:visible').allTextContents()).toEqual(['Study Notebook']);
  await page.keyboard.press('Enter');
  expect(await page.locator('#frame-R').getAttribute('src')).toBe('/notebook/?embed=split');
  expect(await page.locator('#tool-R-name').textContent()).toBe('Study Notebook');

  // The key is pressed on the divider to bring the focus back to the shell. With the focus in a
  // pane, the shell's document wouldn't get it.
  await page.locator('#split-divider').press('r');
  await page.keyboard.press('ArrowUp');
  expect(await page.locator('.tp-row:focus').textContent()).toContain('My Library');
  await page.getByRole('button', { name: 'Custom URL' }).click();
  await page.keyboard.type('https://example.org/');
  await page.locator('#tp-go').click();
  await expectToast(page, 'Only Quorvel pages can be opened in split view.');
  // A bare name is taken as a path of the application and becomes "/bible/".
  await page.locator('#tp-url').fill('bible');
  await page.keyboard.press('Enter');
  // The attribute is what the shell has loaded. The page then moves on by itself, which shows in
  // the shell's hash.
  expect(await page.locator('#frame-R').getAttribute('src')).toBe('/bible/?embed=split');
  await expect
    .poll(() => hashOf(page), { message: 'that page leads on to the reader' })
    .toContain('&R=%2Fread%2F');

  await page.keyboard.press('Control+k');
  await page.keyboard.type('Romans 8:28');
  await page.keyboard.press('Enter');
  await expectToast(page, 'Opened Reader in the right pane');
  await expect.poll(addressIn(page, 'R')).toMatch(/embed=split#b=ROM&c=8&v=28$/);
  await page.keyboard.press('Escape');
  await page.locator('#split-exit').click();
  // Leaving the split view opens the left pane's page alone, with its query but without `embed`.
  await page.waitForURL('**/strongs/?s=G26');

  await page.goto('/split/');
  await page.keyboard.press('Control+k');
  // The address of a split page, given in full. It replaces the layout instead of opening inside a
  // pane.
  await page.locator('#qjmInput').fill(new URL(splitAddress('/atlas/', '/strongs/'), page.url()).href);
  await page.keyboard.press('Enter');
  await expect
    .poll(addressIn(page, 'L'), { message: 'a layout’s link is for the whole page' })
    .toMatch(/^\/atlas\//);
});

test('a layout is kept under a name, saved again, opened and deleted', async () => {
  const page = await openSplit('/', '/', { permissions: ['clipboard-read', 'clipboard-write'] });
  const stored = () => page.evaluate(() => JSON.parse(localStorage.qv_split_workspaces_v1));
  async function save(name: string, toast: string): Promise<void> {
    // Pressed on the divider, so that the shell gets the key wherever the focus was.
    await page.locator('#split-divider').press('w');
    await page.keyboard.type(name);
    await page.keyboard.press('Enter');
    await expectToast(page, toast);
    // Emptied so that the next name isn't typed after this one.
    await page.locator('#ws-name').clear();
    await page.keyboard.press('Escape');
  }
  await save('Acts Study', 'Workspace saved');
  await page.locator('#split-divider').press('Shift+ArrowRight');
  // A name that differs only in its capitals is the same workspace: the first spelling stays, and
  // the ratio becomes 60.
  await save('acts study', 'Workspace updated');
  await save('  ', 'Enter a name for the workspace.');
  expect(await stored()).toMatchObject([{ id: expect.stringMatching(/^ws_/), name: 'Acts Study', r: 60 }]);

  await page.locator('#split-divider').press('Home');
  // The name must appear as it was typed, not as bold text, and the newest workspace comes first
  // in the list.
  await save('<b>Narrow</b>', 'Workspace saved');
  await page.locator('#split-workspaces').click();
  const rows = page.locator('.ws-list li');
  expect(await rows.locator('p, small').allTextContents()).toEqual([
    '<b>Narrow</b>',
    'Home + Home · 15/85%',
    'Acts Study',
    'Home + Home · 60/40%',
  ]);
  // The first click deletes the row and the next one moves up. The second click must not delete
  // that one too.
  await rows.first().getByText('Delete').dblclick();
  await rows.getByText('Link').click();
  await expectToast(page, 'Layout link copied. It opens when it is pasted into Quick Jump.');
  await rows.getByText('Open').click();
  await expectToast(page, 'Opened workspace “Acts Study”');
  // Compared after the workspace is open: apart from the origin, the link must be the page's own
  // address.
  const copied = new URL(await page.evaluate(() => navigator.clipboard.readText()));
  const { origin, href } = new URL(page.url());
  expect(copied.origin, 'what others open isn’t on this machine').not.toBe(origin);
  expect(origin + copied.href.slice(copied.origin.length)).toBe(href);
  expect(await stored()).toMatchObject([{ name: 'Acts Study' }]);

  // With no room left on the device, the user must be told that the layout wasn't kept.
  await exhaustDevice(page);
  await save('No room', 'Storage is full: this could not be saved.');
});

test('one Back brings the layout back that a workspace or a link has replaced, each pane on its side', async () => {
  const page = await openSplit('/read/#b=ROM&c=5', '/');
  await page.waitForLoadState();
  await page.locator('#split-workspaces').click();
  await page.keyboard.type('Romans');
  await page.keyboard.press('Enter');
  await page.keyboard.press('Escape');
  const shown = () =>
    page.evaluate(() =>
      ['L', 'R'].map((side) => {
        const pane = document.querySelector<HTMLIFrameElement>(`#frame-${side}`)?.contentWindow;
        // False while a pane is loading, which matches no pattern, so the poll goes on until both
        // pages are complete.
        return pane?.document.readyState === 'complete' && pane.location.href;
      }),
    );
  const shows = (...both: [RegExp, RegExp]) =>
    expect.poll(shown).toEqual(both.map((one) => expect.stringMatching(one)));

  await page.evaluate((address) => location.assign(address), splitAddress('/read/#b=JHN&c=3', '/gallery/'));
  await shows(/JHN&c=3$/, /\/gallery\//);
  await page.locator('#split-workspaces').click();
  await page.locator('.ws-list').getByText('Open').click();
  // The pattern means the home page: the digit ends the port, and the query follows the root's
  // slash.
  await shows(/ROM&c=5$/, /\d\/\?/);
  await page.locator('#split-swap').click();
  await shows(/\d\/\?/, /ROM&c=5$/);
  // The swap adds no step: this Back goes past the workspace to the link's layout, with John on
  // the left although the frames have traded sides.
  await goBack(page);
  await shows(/JHN&c=3$/, /\/gallery\//);
  await goBack(page);
  await shows(/ROM&c=5$/, /\d\/\?/);
});

test('translations are compared beside the reader: a refusal is an answer, a failure is none, a late one is dropped', async () => {
  // Requests are held here unanswered, so the test decides in which order they are answered, and
  // how.
  const requests: Route[] = [];
  const replies = { '**/api/compare-verse*': (route: Route) => requests.push(route) };
  const page = await openSplit('/read/#b=JHN&c=3&v=16', '/', { replies });
  const overlay = page.getByRole('region', { name: 'Translation comparison' });
  const shows = (text: RegExp) =>
    expect.poll(() => overlay.locator('.split-compare-body').innerText()).toMatch(text);
  // Takes how many requests there must have been so far, and gives the latest. One too many fails
  // it as well.
  async function request(count: number): Promise<Route> {
    await expect.poll(() => requests.length).toBe(count);
    return requests.at(-1) as Route;
  }
  // Two messages in a row, with 300 ms let pass on the page's clock, may lead to one request at
  // most.
  async function nudge(): Promise<void> {
    await postFrom(page, 'L', verseOpen('', ''), verseOpen('', ''));
    await page.clock.runFor(300);
  }

  await page.locator('#split-compare').click();
  const first = await request(1);
  expect(first.request().url()).toMatch(/\?ref=joh%203%3A16&versions=web%2Casv$/);
  await overlay.getByText('JHN 3:16').waitFor();
  // A third translation asks anew while the first request is still open.
  await overlay.getByRole('button', { name: 'YLT' }).click();
  await (await request(2)).fulfill({
    json: { results: [{ version: 'ylt', text: '<i>for God</i>' }, { version: 'kjv' }] },
  });
  await shows(/YLT\s+<i>for God<\/i>\s+KJV\s+Unavailable/);
  // The answer to the older request comes last and must not replace the newer one. Web, ASV and
  // YLT are chosen already, so Darby is one too many.
  await first.fulfill({ json: { results: [{ version: 'web', text: 'late' }] } });
  await overlay.getByRole('button', { name: 'Darby' }).click();
  await expectToast(page, 'Up to 3 translations');
  await shows(/for God/);

  await overlay.getByLabel('Refresh comparison').click();
  await (await request(3)).abort();
  await shows(/Could not load translations\./);
  // A failed request left no answer, so the same passage is asked for again. After the 404 below
  // it isn't: the count stays at 4.
  await nudge();
  await (await request(4)).fulfill({ status: 404 });
  await shows(/No translations available for this passage\./);
  await nudge();
  await page.locator('#split-compare').click();
  await expectToast(page, 'Comparison closed');
  expect(requests).toHaveLength(4);
  // The refused Darby isn't in the stored choice.
  expect(await page.evaluate(() => localStorage.zan_compare_versions_v1)).toBe('["web","asv","ylt"]');

  await page.locator('#split-compare').click();
  // The reader goes to the right, so the comparison has to change sides. The list of sides also
  // shows that there is just one.
  await page.locator('#split-swap').click();
  await page.clock.runFor(300);
  expect(
    await overlay.evaluateAll((all) =>
      all.map((one) => one.closest<HTMLElement>('.split-pane')?.dataset.side),
    ),
    'never over the reader',
  ).toEqual(['L']);
});

test('a narrow window has a menu for the rest of the bar, and shows one pane at a time when asked', async () => {
  const page = await openSplit('/', '/', { viewport: { width: 600, height: 800 } });
  await page.getByRole('button', { name: 'More actions' }).click();
  // Enter without a choice takes the comparison, which needs a reader and finds two home pages.
  await page.keyboard.press('Enter');
  await expectToast(page, 'Open the Study Bible in a pane to compare translations.');

  const shown = () =>
    page.locator('.split-pane:visible').evaluateAll((all) => all.map((one) => one.dataset.side).join(''));
  // The button goes round: left alone, right alone, both, and left again. The last leaves one pane
  // hidden for the check below.
  for (const sides of ['L', 'R', 'LR', 'L']) {
    await page.locator('#split-mobile-toggle').click();
    expect(await shown()).toBe(sides);
  }
  // At 700 pixels both panes are back, although one alone was chosen before.
  await page.setViewportSize({ width: 700, height: 800 });
  expect(await shown()).toBe('LR');
});

test('a word of the reader opens in the concordance beside it, and the reader stays', async () => {
  const page = await openSplit('/read/#b=HOS&c=6&v=6', '/strongs/');
  const [reader, concordance] = [page.frameLocator('#frame-L'), page.frameLocator('#frame-R')];
  // Waits for the concordance to be there, so that the word finds it ready.
  await concordance.getByRole('heading', { name: 'KJV Exhaustive Concordance' }).waitFor();
  await reader.getByRole('button', { name: 'Interlinear' }).click();
  // The row of words directly follows its verse, so this picks the number in verse 6 and not the
  // same one elsewhere in the chapter.
  await reader.locator('#v-6 + .interlinear-row').getByText('H2617').click();
  await expect.poll(() => concordance.locator('.lex-num').textContent()).toBe('H2617');
  expect(await addressIn(page, 'L')()).toMatch(/^\/read\//);
});
