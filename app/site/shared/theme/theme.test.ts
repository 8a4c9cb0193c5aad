/*
 * Checks the theme by the marks it leaves on the page: first with only the top of the document
 * delivered, then through changes of the system, of storage and of the button. The helper marks()
 * reads those marks as one list, which the tests compare with the lists for dark and light.
 * Several of these checks poll, as a change from the system or another page arrives by an event of
 * its own.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule, openPage, stopClock } from '../../../../tools/testing/page';

/**
 * The order is that of marks(): the root's data and class, the body's data and class, then the
 * ground. The colours are #050505 and #fafafa as the browser reports them.
 */
const dark = ['dark', 'theme-dark-early', 'dark', 'theme-dark', 'rgb(5, 5, 5)'];
const light = ['light', 'theme-light-early', 'light', 'theme-light', 'rgb(250, 250, 250)'];

function marks(page: Page) {
  return page.evaluate(() => {
    const { documentElement: root, body } = document;
    const { backgroundColor } = getComputedStyle(root);
    return [root.dataset.themeEarly, root.className, body.dataset.theme, body.className, backgroundColor];
  });
}

test.each([
  ['kept', ''],
  ['refused', '<script>delete window.localStorage; window.localStorage = undefined</script>'],
])(
  'with storage %s, the first frame has the theme before any style or module has come',
  async (_, before) => {
    // Cuts the reader's page off before its first stylesheet link, so only what stands above it in
    // the head can set the theme. The extra script goes in first, and so takes storage away before
    // anything else asks for it.
    const headOnly = async (route: Route) => {
      const response = await route.fetch();
      const page = await response.text();
      const head = page.slice(0, page.indexOf('<link rel="stylesheet"')).replace('<head>', `<head>${before}`);
      await route.fulfill({ response, body: head });
    };
    const page = await openPage('/read/', { colorScheme: 'dark', replies: { '**/read/': headOnly } });
    // The body has no marks yet, because those are set by the theme module, which this shortened
    // page never loads.
    expect(await marks(page)).toEqual(['dark', 'theme-dark-early', undefined, '', 'rgb(5, 5, 5)']);
  },
);

test('the page follows the system until the user chooses, and tells what shows', async () => {
  const page = await openModule('shared/theme', { colorScheme: 'dark' });
  expect(await marks(page)).toEqual(dark);
  const told = await page.evaluateHandle(() => {
    const calls: string[][] = [];
    window.ZanTheme?.onChange((...change) => calls.push(change));
    return calls;
  });
  await page.emulateMedia({ colorScheme: 'light' });
  await expect.poll(() => marks(page)).toEqual(light);
  await page.evaluate(() => window.ZanTheme?.set('dark'));
  await page.emulateMedia({ colorScheme: 'dark' });
  await page.emulateMedia({ colorScheme: 'light' });
  expect(await marks(page)).toEqual(dark);
  // The system changed twice more after the choice of dark, but only a preference of auto listens
  // to it, so no third call comes.
  expect(await told.jsonValue()).toEqual([
    ['light', 'auto'],
    ['dark', 'dark'],
  ]);
  await page.reload();
  expect(await marks(page)).toEqual(dark);
});

test('both panes of the split view follow the choice of a theme and of an accent', async () => {
  const page = await openModule('shared/theme', { colorScheme: 'light' });
  // A second page of the same context shares its storage, as the panes of the split view do.
  const other = await page.context().newPage();
  await other.goto(page.url());
  await other.evaluate(() => window.ZanTheme?.set('dark'));
  await expect.poll(() => marks(page)).toEqual(dark);
  await other.evaluate(() => window.ZanAccent?.set('#1a4fa3'));
  await page.locator('html[data-accent="#1a4fa3"]').waitFor();
});

test('one click flips the theme once, though two handlers ask for it', async () => {
  const page = await openModule('shared/theme', {
    body: '<button id="btnTheme">◐</button>',
    colorScheme: 'light',
  });
  // The clock moves only by runFor() from here on, so the 50 ms in which toggle() ignores a second
  // call can be hit exactly.
  await stopClock(page);
  await page.evaluate(() => {
    document.getElementById('btnTheme')?.addEventListener('click', () => window.ZanTheme?.toggle());
  });
  await page.click('#btnTheme');
  expect(await marks(page)).toEqual(dark);
  // The click flips at 0 ms. The call at 30 ms is ignored and doesn't start the wait anew, so the
  // one at 60 ms flips back.
  await page.clock.runFor(30);
  await page.evaluate(() => window.ZanTheme?.toggle());
  expect(await marks(page)).toEqual(dark);
  await page.clock.runFor(30);
  await page.evaluate(() => window.ZanTheme?.toggle());
  expect(await marks(page)).toEqual(light);
});
