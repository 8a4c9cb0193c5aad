/*
 * Tries out the module on a small page of its own, which holds just a top bar, two rails and one
 * button in the content. Beyond notices, dialogs and rails, it covers what the module does for
 * text fields: room for a paste, writing direction and undo. Some tests bring their own markup
 * instead. Timers are passed by moving the page's clock on, and what takes an unknown time is
 * waited for.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule, type PageOptions, stopClock } from '../../../../tools/testing/page';

/**
 * The style sheets belong to what is tested, since the tests ask whether rails and buttons can be
 * seen at a given width.
 */
const body = `
  <link rel="stylesheet" href="/shared/tokens.css">
  <link rel="stylesheet" href="/shared/hub-chrome.css">
  <header class="hub-topbar">
    <button class="hub-mobile-menu" data-rail-toggle="left">Books</button>
    <button class="hub-mobile-menu" data-rail-toggle="right">Study</button>
  </header>
  <div class="hub-main">
    <aside class="hub-rail left">All the books</aside>
    <main class="hub-content"><button>Delete note</button></main>
    <aside class="hub-rail right">A note on the verse</aside>
  </div>`;

/**
 * The options come last, so a test can put its own `body` in place of this one.
 */
const openChrome = (options: PageOptions = {}) => openModule('shared/hub-chrome', { body, ...options });

test('a second notice takes the place of the first, and has its full time', async () => {
  const page = await openChrome();
  const notice = page.locator('.hub-toast.show');
  await stopClock(page);
  await page.evaluate(() => window.Hub?.toast('Saved'));
  await page.clock.runFor(1000);
  await page.evaluate(() => window.Hub?.toast('<b>Copied</b>'));
  // Now 3300 ms have passed since the first notice and 2300 ms since the second. The second has to
  // be there still and be gone 200 ms later, so its time must count from its own start.
  await page.clock.runFor(2300);
  expect(await notice.textContent()).toBe('<b>Copied</b>');
  await page.clock.runFor(200);
  expect(await notice.count()).toBe(0);
});

test('a field says what of a paste it had no room for', async () => {
  const page = await openChrome({});
  await page.evaluate(() => {
    const field = Object.assign(document.createElement('textarea'), { maxLength: 10, value: 'By grace' });
    document.body.append(field);
    // Selects "grace", which a paste would replace. That leaves "By " with 3 letters and room for
    // 7 more: "faith" fits, while "faith alone" has 11 letters and loses 4.
    field.setSelectionRange(3, 8);
    for (const data of ['faith', 'faith alone']) {
      const event = { inputType: 'insertFromPaste', data, bubbles: true };
      // An event made by a script doesn't insert anything by itself, so the second paste meets the
      // same text and selection as the first.
      field.dispatchEvent(new InputEvent('beforeinput', event));
    }
  });
  await page.getByText('There is room for 10 letters here. The last 4 are missing.').waitFor();
});

test('an English line that begins with a Hebrew word is written from the left', async () => {
  const page = await openChrome();
  await page.evaluate(() => document.body.append(document.createElement('textarea')));
  const field = page.locator('textarea');
  // The second line begins with Hebrew but is mostly English, and the field must be set from left
  // to right. With the Hebrew word alone, the attribute has to go again.
  await field.fill('Word of the day\nחֶסֶד means loving-kindness, not pity.');
  expect(await field.getAttribute('dir')).toBe('ltr');
  await field.fill('חֶסֶד');
  expect(await field.getAttribute('dir')).toBeNull();
});

test('an undo in a field of a dialog leaves its other fields, and the text below it', async () => {
  const page = await openModule('shared/hub-chrome', { body: '<textarea></textarea>' });
  await page.locator('textarea').pressSequentially('Grace');
  await page.evaluate(() => {
    window.Hub?.modal({ title: 'New', body: '<input aria-label="Title"><input aria-label="Notes">' });
  });
  const [title, notes] = [page.getByLabel('Title'), page.getByLabel('Notes')];
  const values = () =>
    page.locator('textarea, input').evaluateAll((all) => all.map((one) => 'value' in one && one.value));
  await title.pressSequentially('Ruth');
  await notes.pressSequentially('gleans');
  // The word serves only for its four letters, that is, four undos. They are more than "gleans"
  // needs, and those left over must not reach into "Ruth" or "Grace".
  for (const _ of 'undo') await notes.press('Control+z');
  expect(await values()).toEqual(['Grace', 'Ruth', '']);
  // A single redo brings the whole word back. The undos in the title must then leave it alone.
  await notes.press('Control+y');
  for (const _ of 'undo') await title.press('Control+z');
  expect(await values()).toEqual(['Grace', '', 'gleans']);
});

test('a dialog keeps the focus, leaves closing to its actions, and gives the focus back', async () => {
  const page = await openChrome();
  const focused = () => page.evaluate(() => document.activeElement?.textContent?.trim());
  await page.getByRole('button', { name: 'Delete note' }).focus();
  await page.evaluate(() => {
    const stay = () => {};
    window.Hub?.modal({
      title: 'Delete <it>?',
      foot: [{ label: 'Why?', action: stay }, { label: 'Cancel' }],
    });
  });
  const dialog = page.getByRole('dialog', { name: 'Delete <it>?' });
  // Going backwards from where the focus is at first leads to the last button, so the focus starts
  // at the dialog's beginning and wraps round.
  await page.keyboard.press('Shift+Tab');
  expect(await focused()).toBe('Cancel');
  await dialog.getByRole('button', { name: 'Why?' }).click();
  await page.keyboard.press('Tab');
  expect(await focused()).toBe('Cancel');
  // From the last button the focus goes on to the closing cross at the top, not out to the page.
  await page.keyboard.press('Tab');
  expect(await focused()).toBe('✕');
  await dialog.getByRole('button', { name: 'Cancel' }).click();
  await dialog.waitFor({ state: 'detached' });
  // The focus returns to the button that had it before the dialog opened.
  expect(await focused()).toBe('Delete note');
});

test('marking a text in a dialog and letting go beside it leaves the dialog open', async () => {
  const page = await openChrome();
  await page.evaluate(() => window.Hub?.modal({ title: 'Rename', body: '<input value="The true vine">' }));
  await page.getByRole('textbox').hover();
  // Pressed in the field and let go outside the dialog, the mouse makes a click on the element
  // that holds both places. A listener that looked only at the click's target would take this for
  // a click beside the dialog.
  await page.mouse.down();
  await page.mouse.move(5, 5);
  await page.mouse.up();
  // Gives a dialog that was wrongly closing the time to vanish before they are counted.
  await page.clock.runFor(300);
  expect(await page.getByRole('dialog').count()).toBe(1);
});

test('a click beside three dialogs closes the uppermost, Escape closes all', async () => {
  const page = await openChrome();
  await page.evaluate(() => {
    for (const title of ['first', 'second', 'third']) window.Hub?.modal({ title });
  });
  const titles = () => page.locator('.hub-modal h2').allTextContents();
  // The corner is outside all three boxes, yet only "third" may close. Escape then takes both that
  // are left.
  await page.mouse.click(5, 5);
  await page.clock.runFor(300);
  expect(await titles()).toEqual(['first', 'second']);
  await page.keyboard.press('Escape');
  await page.clock.runFor(300);
  expect(await titles()).toEqual([]);
});

test('on a narrow window the rails are drawers, one at a time', async () => {
  const page = await openChrome({ viewport: { width: 840, height: 600 } });
  const [books, note] = [page.getByText('All the books'), page.getByText('A note on the verse')];
  const toggled = await watchRails(page);
  expect([await books.isVisible(), await note.isVisible()]).toEqual([false, false]);

  await page.getByRole('button', { name: 'Books' }).click();
  await books.waitFor();
  await page.getByRole('button', { name: 'Study' }).click();
  await note.waitFor();
  // Opening the right drawer has to close the left one.
  await books.waitFor({ state: 'hidden' });
  await page.mouse.click(100, 300);
  await note.waitFor({ state: 'hidden' });
  // There is no "left false" or "right false": the event tells of clicks on the rail buttons, not
  // of a drawer that closes in another way.
  expect(await toggled()).toEqual(['left true', 'right true']);
});

test('a wide window has its rails beside the page, and as drawers only in large text', async () => {
  const page = await openChrome({ viewport: { width: 1100, height: 600 } });
  const books = page.getByText('All the books');
  const toggle = page.getByRole('button', { name: 'Books' });
  expect([await books.isVisible(), await toggle.isVisible()]).toEqual([true, false]);

  // Only this attribute changes, not the window's width, and the rail must become a drawer that
  // its button opens.
  await page.evaluate(() => {
    document.documentElement.dataset.sage = 'on';
  });
  await books.waitFor({ state: 'hidden' });
  await toggle.click();
  await page.clock.runFor(300);
  await books.waitFor();
});

test('the chrome’s buttons do without the tools that a page lacks', async () => {
  const buttons = `<a data-home>Home</a> <button data-quickjump>Search</button>
    <button data-explorer-open>Explorer</button>`;
  // The reply lets the move to the explorer's page succeed. Neither the quick jump nor the overlay
  // is there, so one button must give a notice and the other must change the page.
  const page = await openModule('shared/hub-chrome', { body: buttons, replies: { '**/explorer/': {} } });
  expect(await page.getByText('Home').getAttribute('href')).toBe('/');
  await page.getByText('Search').click();
  await page.getByText('Quick Jump not available').waitFor();
  await page.getByText('Explorer').click();
  await page.waitForURL('/explorer/');
});

/**
 * Must be called before the first click that counts. The events gather in an array inside the
 * page, and each call of the returned function reads what has come so far.
 */
async function watchRails(page: Page): Promise<() => Promise<string[]>> {
  const seen = await page.evaluateHandle(() => {
    const events: string[] = [];
    document.addEventListener('rail:toggled', (event) => {
      const { side, open } = (event as CustomEvent).detail;
      events.push(`${side} ${open}`);
    });
    return events;
  });
  return () => seen.jsonValue();
}
