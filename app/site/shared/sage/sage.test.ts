/*
 * Runs the whole large-text display in a page, from the quick control and the settings cards to
 * the storage, the account and a second window. The tests press controls or call `window.ZanSage`,
 * then read the marks on the root element, the stored value, the focus or the spoken status. For
 * the account, a stub keeps the binding that the module hands over, so that a test can play the
 * account's part through it.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule } from '../../../../tools/testing/page';
import type { SageState } from '../../lib/page/sage-state';
import type { SyncBinding } from '../account/types';

const KEY = 'zan_sage_v1';
const topBar = `
  <link rel="stylesheet" href="/shared/tokens.css">
  <link rel="stylesheet" href="/shared/sage.css">
  <header class="hub-topbar"><div class="hub-tb-r"><button id="btnTheme">◐</button></div></header>
  <a href="#verse" style="position: fixed; bottom: 0">Verse</a>`;

test('the quick control sets the size, says so, and gives the focus back', async () => {
  const page = await openModule(['shared/desktop-shell', 'shared/sage'], { body: topBar });
  const trigger = page.getByRole('button', { name: 'Zove Vove display settings' });
  const popover = page.getByRole('dialog');
  const press = (name: string) => popover.getByRole('button', { name }).click();
  const said = async () => {
    // An announcement empties the status line and fills it 30 ms later, so the page's clock has to
    // move on by that much before there is text to read.
    await page.clock.runFor(30);
    return popover.locator('.zan-sage-status').textContent();
  };

  await trigger.click();
  expect(await said()).toBe('Zove Vove is off.');
  expect(await popover.getByText('More display settings').isVisible()).toBe(false);
  // The display is still off, so this step starts at the default level, 2, and leads to 3. The
  // next one reaches 4, the last level, where the button is disabled.
  await press('Larger text');
  expect(await said()).toBe('Text size Extra Large (145%).');
  await press('Larger text');
  expect(await popover.getByRole('button', { name: 'Larger text' }).isDisabled()).toBe(true);
  await popover.getByRole('switch').click();
  expect(await said()).toBe('Zove Vove off.');
  // Reset also turns the display on again, which was switched off just before.
  await press('Reset to Larger');
  expect(await said()).toBe('Zove Vove on at Larger (130%).');
  expect(await trigger.getAttribute('title')).toBe('Zove Vove: Larger (130%)');

  await page.keyboard.press('Escape');
  expect(await popover.isVisible()).toBe(false);
  // 'Aa' is the text of the trigger, so it has the focus again.
  expect(await focused(page)).toBe('Aa');
});

test('a click elsewhere closes the popover and keeps the focus there', async () => {
  const page = await openModule('shared/sage', { body: topBar });
  await page.evaluate(() => window.ZanSage?.open());
  await page.getByRole('link', { name: 'Verse' }).click();
  expect(await page.getByRole('dialog').isVisible()).toBe(false);
  // Closing by a click outside must not pull the focus back to the trigger, away from what the
  // user chose.
  expect(await focused(page)).toBe('Verse');
});

test('a narrow window has the popover along its bottom edge', async () => {
  // 700 pixels is below the limit of 720 at which the popover becomes a sheet.
  const page = await openModule('shared/sage', { body: topBar, viewport: { width: 700, height: 600 } });
  await page.evaluate(() => window.ZanSage?.open());
  const box = await page.getByRole('dialog').boundingBox();
  expect(box).toMatchObject({ x: 0, width: 700 });
  // Top plus height equals the height of the window, so the sheet ends exactly at its lower edge.
  expect((box?.y ?? 0) + (box?.height ?? 0)).toBe(600);
});

test('a page with a control of its own gets no second one', async () => {
  // The class is what addTrigger looks for. Finding it, it adds no button, and without a trigger
  // no popover is made either, which is why `open` gives false.
  const page = await openModule('shared/sage', { body: '<button class="zan-sage-btn">Size</button>' });
  expect(await page.getByRole('button').allTextContents()).toEqual(['Size']);
  expect(await page.evaluate(() => window.ZanSage?.open())).toBe(false);
});

test('a settings card shows the choice and changes it', async () => {
  const page = await openModule('shared/sage', {
    body: `<div data-sage-card>
      <button data-sage-toggle>Large text</button><button data-sage-level="1">Small</button>
      <p class="sage-preview-text"></p><p class="sage-status"></p></div>`,
  });
  // A level button turns the display on as well, so this one press must also show in the switch
  // and in both texts.
  await page.getByRole('button', { name: 'Small' }).click();
  expect(await page.getByRole('button', { name: 'Small', pressed: true }).isVisible()).toBe(true);
  expect(await page.getByRole('switch', { name: 'Large text', checked: true }).isVisible()).toBe(true);
  expect(await page.locator('[data-sage-card] p').allTextContents()).toEqual([
    'Large (115%)',
    'Zove Vove is on at Large (115%).',
  ]);
});

/** An account that keeps what a page hands over, and counts what the page tells it. */
const account = `<script>
  told = 0;
  CloudAccount = {
    bindSync(tool, given) { binding = given; return { notifyLocalChange: () => told++ }; },
  };
</script>`;
/**
 * The stub assigns these names without declaring them, which makes them globals of the page. The
 * declarations give their types to the functions that run there.
 */
declare const binding: SyncBinding<SageState>;
declare const told: number;

test('the choice follows the account, and leaves with the user', async () => {
  const page = await openModule('shared/sage', { body: account });
  const level = await page.evaluate(() => window.ZanSage?.setLevel(9));
  // 9 is brought down to the last level, 4, and the change is reported to the account once.
  expect([level, await page.evaluate(() => told)]).toEqual([4, 1]);

  // A state from the account keeps the time it came with, here 7. A new time would make this
  // device's copy look like a later choice.
  await page.evaluate(() => binding.setLocal({ enabled: true, level: 1, updatedAt: 7 }));
  expect(await shown(page)).toEqual({ sage: 'on', sageLevel: '1' });
  expect(await stored(page)).toBe('{"enabled":true,"level":1,"updatedAt":7}');

  // The empty value equals the default state, so the store removes the key instead of writing it,
  // and the marks go too.
  await page.evaluate(() => binding.emptyValue && binding.setLocal(binding.emptyValue));
  expect(await shown(page)).toEqual({});
  expect(await stored(page)).toBeNull();
  // Still the one report from setLevel: what the account sends must not be sent back to it.
  expect(await page.evaluate(() => told)).toBe(1);
});

test('both panes of the split view follow a change, and only the one where it was made tells the account', async () => {
  const page = await openModule('shared/sage', { body: account });
  const other = await page.context().newPage();
  // Pages of one context share their localStorage, so a write in one reaches the other as a
  // storage event, while each has its own stub and its own count.
  await other.goto(page.url());
  await other.evaluate(() => window.ZanSage?.cycle(1));
  // One step up from the default level, 2, gives 3. The event arrives some time after the write,
  // so the test has to wait for the mark.
  await page.waitForFunction(() => document.documentElement.dataset.sageLevel === '3');
  expect([await other.evaluate(() => told), await page.evaluate(() => told)]).toEqual([1, 0]);
});

function shown(page: Page): Promise<DOMStringMap> {
  // The spread makes a plain object of the data attributes, which can be handed from the page to
  // the test.
  return page.evaluate(() => ({ ...document.documentElement.dataset }));
}

function stored(page: Page): Promise<string | null> {
  return page.evaluate((key) => localStorage.getItem(key), KEY);
}

function focused(page: Page): Promise<string | null | undefined> {
  return page.evaluate(() => document.activeElement?.textContent);
}
