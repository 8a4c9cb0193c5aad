/*
 * Checks the accent colour in a browser page: how it is chosen, kept, fitted to the theme and
 * shared with the account. Most tests load the theme module, which brings the accent module along,
 * and then act through `window.ZanAccent` or the picker. `shown` reads the colour in effect and
 * `stored` the one kept, and the two may differ while someone is still choosing.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule, openPage } from '../../../../tools/testing/page';

/** The theme module brings the accent module along. */
const openThemed = (options: Parameters<typeof openModule>[1] = {}) =>
  openModule('shared/theme', {
    body: '<button id="btnTheme">Theme</button>',
    colorScheme: 'light',
    ...options,
  });

const stored = (page: Page) => page.evaluate(() => localStorage.getItem('zan_accent_v1'));
const shown = (page: Page) =>
  page.evaluate(() => getComputedStyle(document.documentElement).getPropertyValue('--accent'));

test('a chosen colour stays, and follows the theme by itself', async () => {
  const page = await openThemed();
  await page.evaluate(() => window.ZanAccent?.set('#1a4fa3'));
  await page.reload();
  expect(await shown(page)).toBe('#1a4fa3');
  await page.getByRole('button', { name: 'Theme' }).click();
  // In the dark theme each channel of this colour is 40 higher: 26, 79, 163 become 66, 119, 203.
  expect(await shown(page)).toBe('rgb(66, 119, 203)');
});

test('moving through the colours shows them; only a choice is kept', async () => {
  const page = await openThemed();
  // Sets the value and sends the event by script: `input` stands for moving through the colours,
  // `change` for the final choice.
  const pick = (color: string, event: string) =>
    page.locator('input[type=color]').evaluate(
      (input: HTMLInputElement, [value, type]) => {
        input.value = value;
        input.dispatchEvent(new Event(type, { bubbles: true }));
      },
      [color, event] as const,
    );
  const popover = page.getByRole('dialog', { name: 'Choose accent color' });

  await page.getByRole('button', { name: 'Choose accent color' }).click();
  await pick('#00ff00', 'input');
  expect(await shown(page)).toBe('#00ff00');
  expect(await popover.textContent()).toContain('#00FF00');
  // While the page already shows green, `get` still answers with the site's own colour, as nothing
  // has been chosen.
  expect(await page.evaluate(() => window.ZanAccent?.get())).toBe('#7a1f2b');
  await pick('#0000ff', 'change');
  expect(await stored(page)).toBe('#0000ff');
  await page.keyboard.press('Escape');
  expect(await popover.isVisible()).toBe(false);
});

test('on a narrow window the picker opens in the middle under the top bar', async () => {
  const page = await openThemed({ viewport: { width: 700, height: 600 } });
  expect(await page.evaluate(() => window.ZanAccent?.open())).toBe(true);
  const box = await page.getByRole('dialog', { name: 'Choose accent color' }).boundingBox();
  // Centred in 700 pixels, a left edge at 260 means a width of 180: (700 − 180) / 2.
  expect(box).toMatchObject({ x: 260, y: 64 });
});

test('the colour stands before the accent module has come', async () => {
  const page = await openPage('/gallery/', {
    colorScheme: 'light',
    storage: { zan_accent_v1: '#1a4fa3' },
    replies: { '**/shared/accent.js*': (route: Route) => route.abort() },
  });
  // The accent script was refused, so the stored colour must have been applied without it.
  expect(await shown(page)).toBe('#1a4fa3');
});

test('a pane of the split view has the colour without the picker', async () => {
  const page = await openThemed({
    body: '<script>history.replaceState({}, "", "?embed=split")</script><button id="btnTheme">Theme</button>',
    storage: { zan_accent_v1: '#1a4fa3' },
  });
  expect(await shown(page)).toBe('#1a4fa3');
  expect(await page.evaluate(() => window.ZanAccent?.open())).toBe(false);
});

test('the account hears of choices, and gives its colour where the device has none', async () => {
  const page = await openThemed();
  await page.addInitScript(`
    told = 0;
    CloudAccount = { bindSync(tool, binding) {
      if (tool === 'accent') accent = binding;
      return { notifyLocalChange: () => told++ };
    } };
  `);
  await page.reload();
  await page.evaluate('accent.setLocal({ accent: "#2e9e5b" })');
  expect(await shown(page)).toBe('#2e9e5b');
  // A colour that comes from the account must not be reported back to it as a choice.
  expect(await page.evaluate('told')).toBe(0);
  // An invalid value counts as choosing the site's own colour: it is stored and reported once.
  await page.evaluate(() => window.ZanAccent?.set('not a colour'));
  expect(await stored(page)).toBe('#7a1f2b');
  expect(await page.evaluate('told')).toBe(1);
});
