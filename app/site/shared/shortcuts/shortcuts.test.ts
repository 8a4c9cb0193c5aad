/*
 * Presses real keys in a page that has loaded the shortcuts module. The first test puts proxies in
 * place of the panels, which write each call into window.asked, so it can tell which panel a key
 * reached without loading any of them. The second has no such proxies and follows the sheet itself
 * through its focus and its ways of closing.
 */
import { expect, test } from 'vitest';
import { openModule } from '../../../../tools/testing/page';

/** Every panel notes what it is asked for. */
const panels = `<input aria-label="Note"><label><input type="checkbox"> Route</label>
  <script>
    const note = (name) => new Proxy({}, { get: (_, member) => () => asked.push(name + '.' + member) });
    window.asked = [];
    for (const name of ['ZanLibrary', 'ZanPlans', 'ZanTopicExplorer', 'ZanTheme', 'BibleNotebook']) window[name] = note(name);
  </script>`;

test('the keys open the shared panels, but not while somebody types', async () => {
  const page = await openModule('shared/shortcuts', { body: panels });
  // Taking the calls out also empties the list, so each expectation sees just what came since the
  // last one.
  const asked = () => page.evaluate(() => (window as unknown as { asked: string[] }).asked.splice(0));
  for (const letter of 'LPTDN') await page.keyboard.press(`Shift+${letter}`);
  expect(await asked()).toEqual([
    'ZanLibrary.toggle',
    'ZanPlans.openPicker',
    'ZanTopicExplorer.open',
    'ZanTheme.cycle',
    'BibleNotebook.toggle',
  ]);
  await page.keyboard.press('Escape');
  expect(await asked()).toEqual(['ZanLibrary.close', 'ZanTopicExplorer.close', 'ZanPlans.closePicker']);

  // The word holds L and D, which are panel letters, yet the field must keep them. Control and
  // slash typed there open no sheet either.
  await page.getByLabel('Note').pressSequentially('LORD');
  await page.keyboard.press('Control+/');
  expect(await asked()).toEqual([]);
  expect(await page.getByRole('dialog').count()).toBe(0);

  // A checkbox is an input as well, but takes no text, so the letters must still work while it has
  // the focus.
  await page.getByLabel('Route').check();
  await page.keyboard.press('Shift+L');
  expect(await asked()).toEqual(['ZanLibrary.toggle']);
});

test('the sheet lists the keys and closes by key, button and a click beside it', async () => {
  const page = await openModule(['shared/shortcuts'], { body: '<button>Verse</button>' });
  const focused = () => page.evaluate(() => document.activeElement?.textContent);
  const sheet = page.getByRole('dialog', { name: 'Keyboard Shortcuts' });
  await page.getByRole('button', { name: 'Verse' }).focus();
  await page.keyboard.press('Control+/');
  await page.keyboard.press('Tab');
  expect(await focused()).toBe('✕');
  expect(await sheet.innerText()).toMatch(/Quick Jump palette\s*Ctrl\s*K/);
  // Closing must give the focus back to the button that had it before the sheet opened.
  await page.keyboard.press('Escape');
  expect(await sheet.isVisible()).toBe(false);
  expect(await focused()).toBe('Verse');
  await page.keyboard.press('Control+/');
  await sheet.getByRole('button', { name: 'Close' }).click();
  expect(await sheet.isVisible()).toBe(false);
  await page.keyboard.press('Control+/');
  await page.mouse.click(5, 5);
  expect(await sheet.isVisible()).toBe(false);
});
