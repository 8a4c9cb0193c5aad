/*
 * Runs the built modules in a browser page and looks at what a reader would see: which references
 * get marked, and what the card shows as the mouse moves over them. Marking and loading go on
 * after the step that starts them, so most checks on their results poll until the page has caught
 * up. Hiding the card is tested by moving the page's clock forward instead of waiting.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule, type PageOptions } from '../../../../tools/testing/page';

/**
 * The library is loaded too, since the card draws its bookmark only where window.ZanLibrary
 * exists.
 */
const open = (body: string, options: PageOptions = {}) =>
  openModule(['shared/library', 'shared/hover-verses'], { body, ...options });
const marked = (page: Page) => page.locator('.zan-vref').allTextContents();
const card = (page: Page) => page.locator('.zan-vhover');

test('references are marked in what is read, not in verses, links and fields', async () => {
  const page = await open(`
    <p>See John 3:16, <b>not Psalm 23.</b></p>
    <a href="/">Mark 1:1</a> <textarea>Mark 1:2</textarea> <div contenteditable>Mark 1:3</div>
    <label class="hub-field">A passage, like Mark 1:7</label>
    <p class="verse">Mark 1:4 <i>Mark 1:5</i></p>`);
  expect(await marked(page)).toEqual(['John 3:16', 'Psalm 23']);
  await page.evaluate(() => {
    const box = document.createElement('section');
    box.innerHTML = '<p>Add Luke 2:1 and 1 Cor. 13</p><p class="verse">Mark 1:6</p>';
    document.body.append(box);
  });
  // The first two must still be there once each: new content is marked without marking the old
  // again.
  await expect.poll(() => marked(page)).toEqual(['John 3:16', 'Psalm 23', 'Luke 2:1', '1 Cor. 13']);
});

test('a marked text can be written anew in its place', async () => {
  const page = await open('<p>Read John 3:16 and Psalm 23 today.</p>');
  const text = page.locator('p');
  // This keeps hold of the paragraph's first text node itself, as a script that drew the page
  // would. Each round below writes to that same node, so marking must leave it in the document.
  const drawn = await page.evaluateHandle(() => document.querySelector('p')?.firstChild as Text);
  expect(await marked(page)).toEqual(['John 3:16', 'Psalm 23']);
  // The cases build on each other. The last writes "Read " just after a text that began with it,
  // so the node may already hold that very value, and the references behind it must go all the
  // same.
  for (const [anew, refs] of [
    ['Mark 1:1 first, then rest.', ['Mark 1:1']],
    ['', []],
    ['Read Luke 2:1, Luke 2:2.', ['Luke 2:1', 'Luke 2:2']],
    ['Read ', []],
  ] as const) {
    await drawn.evaluate((node, data) => {
      node.data = data;
    }, anew);
    await expect.poll(() => marked(page)).toEqual(refs);
    // The node gets the whole new text, so any piece left over from the earlier marking would show
    // here as extra words.
    expect(await text.textContent()).toBe(anew);
  }
});

test('the mouse on a reference shows its verses, with ways to read and keep them', async () => {
  const page = await open('<p>See Psalm 119</p>');
  await page.getByText('Psalm 119').hover();
  // Psalm 119 has 176 verses, so a long passage is cut short in the card.
  await expect.poll(() => card(page).locator('sup').count()).toBe(11);
  expect(await card(page).innerText()).toMatch(
    /^Psalm 119\s+read\s+❋\s+1Blessed are the undefiled in the way/,
  );
  const read = card(page).getByTitle('Open in Study Bible');
  expect(await read.getAttribute('href')).toBe('/read/?ref=Psalms%20119');

  await card(page).getByTitle('Bookmark verse').click();
  expect(await page.locator('.zan-toast').innerText()).toBe('Bookmarked Psalms 119');
  // The mouse has gone from the reference to the card, and a second there must not close it. Only
  // after it leaves the card as well does the same second hide it.
  await page.clock.runFor(1000);
  expect(await card(page).isVisible()).toBe(true);
  await page.mouse.move(900, 5);
  await page.clock.runFor(1000);
  expect(await card(page).isVisible()).toBe(false);
});

test('what cannot be shown says so, and a late answer does not take the place of another', async () => {
  let answerGenesis = () => {};
  // A Promise runs its callback at once, so answerGenesis is already the real resolver when the
  // page opens. Until it is called, the reply for Genesis is held back.
  const genesis = new Promise<void>((resolve) => {
    answerGenesis = resolve;
  });
  const page = await open('<p>Genesis 1:1, John 3:99, Mark 1:1</p>', {
    replies: {
      '**/sermon/v/*-GEN.json': async (route: { fulfill(reply: object): void }) => {
        await genesis;
        route.fulfill({ json: [[1, 1, ['Late']]] });
      },
      '**/sermon/v/*-MRK.json': (route: { fulfill(reply: object): void }) =>
        route.fulfill({ status: 503, body: 'Offline' }),
    },
  });
  const notice = card(page).locator('.vh-loader');
  await page.getByText('Genesis 1:1', { exact: true }).hover();
  expect(await notice.innerText()).toBe('Loading…');
  // John 3 ends at verse 36, so this verse can't be found. The answer for Genesis is let go only
  // now, when the card already belongs to John, and must not replace its notice.
  await page.getByText('John 3:99', { exact: true }).hover();
  answerGenesis();
  await expect.poll(() => notice.innerText()).toBe('Could not load verse.');
  // A reply with status 503 has a notice of its own, apart from the one for a verse that isn't
  // there.
  await page.getByText('Mark 1:1', { exact: true }).hover();
  await expect.poll(() => notice.innerText()).toBe('Failed to load.');
});
