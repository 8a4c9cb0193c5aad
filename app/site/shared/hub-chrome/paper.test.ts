/*
 * Prints pages of the hub chrome in a browser and compares the text that reaches the sheets, then
 * checks that the screen is as it was. Two tests read the sheets themselves; those on scroll
 * positions and links send beforeprint and afterprint by hand, since they ask about the page's
 * state and not its sheets. The split view test replaces print in one pane and counts the calls.
 * The 200 numbered lines make any cut visible, because a lost line leaves a gap in the expected
 * text.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule } from '../../../../tools/testing/page';
import { printedSheets } from '../../../../tools/testing/paper';
import { openSplit, paneOf } from '../../../../tools/testing/split';

/**
 * The style sheets belong to the test: scripts only add and remove elements, and the styles decide
 * what paper leaves out. The words on the buttons and the rail are missing from each expected
 * text, so a rule that fails to hide them fails the tests.
 */
const body = `
  <link rel="stylesheet" href="/shared/tokens.css">
  <link rel="stylesheet" href="/shared/hub-chrome.css">
  <header class="hub-topbar"><button>Theme</button></header>
  <div class="hub-main">
    <aside class="hub-rail left">All the books</aside>
    <main class="hub-content"><button class="hub-btn-small">Delete</button><textarea aria-label="Note"></textarea></main>
  </div>`;
const lines = Array.from({ length: 200 }, (_, index) => `Line ${index + 1}.`);

/**
 * Joined by a space, the text reads the same wherever one sheet ends and the next begins.
 */
const printed = async (page: Page) => (await printedSheets(page)).join(' ');

test('all that was written is printed, also what has scrolled away, and nothing to press', async () => {
  const page = await openModule('shared/hub-chrome', { body });
  await page.getByLabel('Note').fill(lines.join('\n'));
  expect(await printed(page)).toBe(lines.join(' '));
  // The line above proves that the field's copy was there, so a count of zero means that
  // afterprint has taken it away.
  expect(await page.locator('.hub-written').count()).toBe(0);
});

test('after printing, the page stands where it stood', async () => {
  const page = await openModule('shared/hub-chrome', { body });
  const content = page.locator('.hub-content');
  await content.evaluate((element, texts) => {
    element.append(...texts.map((text) => Object.assign(document.createElement('p'), { textContent: text })));
    element.scrollTop = 500;
  }, lines);
  // The browser's dialog lays the page out for paper, which only a window with a dialog does.
  await content.evaluate((element) => {
    // beforeprint notes the position of 500, the next line loses it as a layout for paper would,
    // and afterprint has to bring it back.
    window.dispatchEvent(new Event('beforeprint'));
    element.scrollTop = 0;
    window.dispatchEvent(new Event('afterprint'));
  });
  // The position is set again only in the next animation frame, so it has to be polled for.
  await expect.poll(() => content.evaluate((element) => element.scrollTop)).toBe(500);
});

test('an open dialog is printed in place of the page, to its last line', async () => {
  const page = await openModule('shared/hub-chrome', { body });
  await page.evaluate(
    (body) => {
      // The body is passed as a string, which modal() renders as markup, so each line becomes a
      // paragraph of its own.
      window.Hub?.modal({ title: 'Psalm 119', body });
    },
    lines.map((line) => `<p>${line}</p>`).join(''),
  );
  expect(await printed(page)).toBe(`Psalm 119 ${lines.join(' ')}`);
});

test('in the split view, the pane in use is printed, wherever the key is pressed', async () => {
  const page = await openSplit('/sermon/', '/my-library/');
  const pane = await paneOf(page, 'R');
  await pane.locator('#mlSearch').waitFor();
  await pane.evaluate(() => {
    // The print key's handler looks up window.print at each press, so a replacement made this late
    // is still the one called. It leaves its mark in the outer page, where both presses can be
    // counted.
    window.print = () => window.parent.document.body.append(' Printed.');
  });
  // Without a mark there is no match and the result is undefined, which keeps the poll waiting.
  // The marks add up: 1 after the first press, 2 after the second.
  const printed = () => page.evaluate(() => document.body.textContent?.match(/Printed\./g)?.length);
  // Pane and split view speak with each other once both have started.
  await expect
    .poll(async () => {
      // The click is repeated with each poll, as one made before both sides have started would go
      // unheard.
      await pane.locator('#mlSearch').click();
      return page.locator('#split-root').getAttribute('data-active-side');
    })
    .toBe('R');
  await page.keyboard.press('Control+p');
  await expect.poll(printed).toBe(1);
  // Now the focus is in the outer page and no longer in the pane, yet the same pane has to print.
  await page.locator('#split-swap').focus();
  await page.keyboard.press('Control+p');
  await expect.poll(printed).toBe(2);
});

// A link loses its address if it has this page's origin and doesn't lead to an element here.
// "#event=exodus" matches no id and goes, while "#source-1" names the paragraph and stays.
test('links on paper lead only where others can follow them, and on the screen into the application again', async () => {
  const body = `<a href="/read/#b=JHN&c=3">John 3</a> <a href="#event=exodus">Exodus</a>
    <a href="#source-1">[1]</a> <a href="https://example.org/">Elsewhere</a> <p id="source-1">A source</p>`;
  const page = await openModule('shared/hub-chrome', { body });
  const addresses = () =>
    page.locator('a').evaluateAll((links) => links.map((link) => link.getAttribute('href')));
  // The attribute gives the address as it was written, where the property would give it in full.
  // So the last comparison also notices a link that came back in another form.
  const before = await addresses();
  await page.evaluate(() => dispatchEvent(new Event('beforeprint')));
  expect(await addresses()).toEqual([
    // Here no website is named.
    null,
    null,
    '#source-1',
    'https://example.org/',
  ]);
  await page.evaluate(() => dispatchEvent(new Event('afterprint')));
  expect(await addresses()).toEqual(before);
});
