import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { focusedText, openModule } from '../../../../tools/testing/page';
import { WEBSITE_URL } from '../../../settings';

const verse = { type: 'verse', ref: 'John 3:16', text: 'For God so loved the world' };

/** A page with one bound element at the given place. */
function openBound(
  style = 'top: 40px; left: 40px',
  resource = 'verse : John 3:16',
  before = '',
): Promise<Page> {
  // What is passed as `before` stands ahead of the button, so its scripts have run when attachAll
  // binds the button at load. The list holds 500px in a height of 50px and can scroll by itself,
  // and the link is something to press outside the menu.
  const body = `${before}<button id="item" data-qv-resource="${resource}" style="position: fixed; ${style}">Item</button>
    <div id="list" style="height: 50px; overflow: auto"><div style="height: 500px"></div></div>
    <a href="#elsewhere" style="position: fixed; bottom: 0">Elsewhere</a>
    <script>addEventListener('load', () => QvActions.attachAll())</script>`;
  return openModule(['shared/actions'], { body });
}

/**
 * allTextContents doesn't wait for a match: with no menu on show the result is an empty array, not
 * a timeout.
 */
const labels = (page: Page) => page.getByRole('menuitem').locator('.qva-item-lbl').allTextContents();

test('a page without other tools offers a verse what it can do alone', async () => {
  const page = await openModule('shared/actions');
  // An action holds functions, which can't leave the page, so it is reduced to its label inside
  // evaluate.
  const offered = await page.evaluate(
    (resource) => window.QvActions?.actionsFor(resource).map(({ label }) => label),
    verse,
  );
  // The order counts too: it is that of the destinations in the catalogue. The notebook, the tray,
  // the library, studies, friends and the verse card are missing because their tools aren't on
  // window, while the Message Bank is offered without its tool since its script is loaded on
  // demand.
  expect(offered).toEqual([
    'Open in Reader',
    'Search in Explorer',
    'Show on Atlas',
    'Show on Timeline',
    'Open in Split',
    'Save to Message Bank',
    'Copy link',
    'Copy text',
    'Email',
  ]);
});

test('the menu is used by keyboard and gives the focus back', async () => {
  const page = await openBound();
  await page.focus('#item');
  await page.keyboard.press('Alt+Enter');
  expect(await focusedText(page)).toContain('Open in Reader');
  // The arrow stops at the first item, whereas Tab and Shift+Tab go round from one end to the
  // other and so keep the focus in the menu.
  await page.keyboard.press('ArrowUp');
  expect(await focusedText(page)).toContain('Open in Reader');
  await page.keyboard.press('Shift+Tab');
  expect(await focusedText(page)).toContain('Email');
  await page.keyboard.press('Tab');
  expect(await focusedText(page)).toContain('Open in Reader');
  await page.keyboard.press('Escape');
  expect(await focusedText(page)).toBe('Item');
  expect(await page.getAttribute('#item', 'aria-expanded')).toBe('false');
});

test('any scroll or press outside closes the menu', async () => {
  const page = await openBound();
  const menu = page.getByRole('menu');
  await page.click('#item');
  expect(await menu.isVisible()).toBe(true);
  // The scroll event of an element doesn't bubble, so this covers more than a scroll of the
  // window. It is sent with a later frame, hence the poll; a press outside must have closed the
  // menu as soon as the click is done.
  await page.evaluate(() => document.getElementById('list')?.scrollBy(0, 20));
  await expect.poll(() => menu.isVisible()).toBe(false);
  await page.click('#item', { button: 'right' });
  expect(await menu.isVisible()).toBe(true);
  await page.getByText('Elsewhere').click();
  expect(await menu.isVisible()).toBe(false);
});

test('the scroll that has brought its button into sight leaves the menu open, and the next closes it', async () => {
  // The later position overrides the fixed one that openBound writes, so the button lies far down
  // the page and has to be scrolled to.
  const page = await openBound('position: absolute; top: 3000px');
  // Scroll and click happen in one task, so the scroll event comes only when the menu is already
  // open. The promise waits for that event; a check made earlier would pass without testing
  // anything.
  await page.locator('#item').evaluate((item: HTMLElement) => {
    item.scrollIntoView();
    item.click();
    return new Promise((told) => addEventListener('scroll', () => told(true), { once: true }));
  });
  expect(await page.getByRole('menu').isVisible()).toBe(true);
  await page.evaluate(() => scrollBy(0, -20));
  await expect.poll(() => page.getByRole('menu').isVisible()).toBe(false);
});

test('the menu stays inside the window', async () => {
  const page = await openBound('bottom: 30px; right: 0');
  await page.click('#item');
  const menu = await page.getByRole('menu').boundingBox();
  const item = await page.locator('#item').boundingBox();
  const { width = 0 } = page.viewportSize() ?? {};
  // boundingBox gives null for an element that isn't visible.
  if (!menu || !item) throw new Error('Menu and item must show.');
  // With 0 digits, toBeCloseTo allows a difference below half a pixel. In a window 1280 wide the
  // menu would have to end at 1272. As there is no room below the button, the menu must end 6
  // pixels above it.
  expect(menu.x + menu.width).toBeCloseTo(width - 8, 0);
  expect(menu.y + menu.height).toBeCloseTo(item.y - 6, 0);
});

test('with a study open, a verse is added to it; a place without a passage can’t be bookmarked', async () => {
  // The StudyPicker can be empty, as it need only be present for the action to be offered:
  // seekActive finds a study, so the picker isn't opened. addItem records its arguments as one
  // array, which is why the id and the item appear together below.
  const tools = `<script>
    window.done = [];
    window.JourneyStudies = { seekActive: async () => ({ id: 's1', title: 'Grace', items: [] }), addItem: (...item) => done.push(item), isKept: async () => true };
    window.StudyPicker = {};
    window.ZanLibrary = { toggleBookmark: (ref) => done.push(ref) };
  </script>`;
  const page = await openBound(undefined, 'verse: John 3:16', tools);
  await page.click('#item');
  expect(await labels(page)).toContain('Save to My Library');
  await page.getByRole('menuitem', { name: 'Add to Journey study' }).click();
  await page.getByText('Added to Grace').waitFor();
  await page.evaluate(() => window.QvActions?.menu(null, { type: 'place', id: 'Ur' }));
  expect(await labels(page)).toContain('Show on Atlas');
  expect(await labels(page)).not.toContain('Save to My Library');
  // One entry in all proves that the study was given the verse once and that no bookmark was
  // toggled.
  expect(await page.evaluate(() => (window as unknown as { done: unknown }).done)).toEqual([
    [
      's1',
      {
        kind: 'verse',
        ref: 'John 3:16',
        canonical: null,
        label: 'John 3:16',
        source: 'Quorvel',
        extra: null,
      },
    ],
  ]);
});

test('a link is copied whole', async () => {
  const page = await openBound();
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await page.click('#item');
  await page.getByRole('menuitem', { name: 'Copy link' }).click();
  await page.getByText('Link copied').waitFor();
  const copied = await page.evaluate(() => navigator.clipboard.readText());
  // The link has the address of the website and not that of the test page, with the space as %20
  // and the colon as %3A.
  expect(copied, 'others can open it').toBe(`${WEBSITE_URL}/read/?ref=John%203%3A16`);
  // Running an action has closed the menu.
  expect(await labels(page)).toEqual([]);
});

test('without an active study the thing waits for the one that is chosen, which is active from then on', async () => {
  // The picker chooses s1 at once. It sets the title and setActive appends to it, so the expected
  // title shows both calls and their order.
  const body = `<script>
    window.JourneyStudies = { seekActive: async () => null, setActive: (id) => { document.title += ' in ' + id; } };
    window.StudyPicker = { open: ({ title }, { onAdd }) => { document.title = title; onAdd('s1'); } };
  </script>`;
  const page = await openModule('shared/actions', { body });
  await page.evaluate(() =>
    window.QvActions?.menu(null, { type: 'event', id: 'exodus_egypt', text: 'The Exodus' }),
  );
  await page.getByRole('menuitem', { name: 'Add to Journey study' }).click();
  await expect.poll(() => page.title()).toBe('The Exodus in s1');
});

test('a verse is in the Message Bank once, and again when its message was archived', async () => {
  const page = await openModule(['shared/message-bank', 'shared/actions']);
  const send = async () => {
    await page.evaluate((resource) => window.QvActions?.menu(null, resource), verse);
    await page.getByRole('menuitem', { name: 'Save to Message Bank' }).click();
  };
  const count = () => page.evaluate(() => window.MessageBank?.list().length);
  await send();
  await expect.poll(count).toBe(1);
  await send();
  // The second save finds a message with the same title and reference and only tells the user.
  // Archived messages are not in list(), so after the archiving the same verse is composed anew.
  await page.getByText('John 3:16 is already in the Message Bank').waitFor();
  await page.evaluate(() => window.MessageBank?.archive(window.MessageBank.list()[0]?.id ?? ''));
  expect(await count()).toBe(0);
  await send();
  await expect.poll(count).toBe(1);
});

test('the subject of a mail is not cut inside an emoji', async () => {
  const body =
    '<script>window.qvDesktop = { openExternal: (address) => { document.title = address; } };</script>';
  const page = await openModule('shared/actions', { body });
  // The text is 116 letters and two emojis of two UTF-16 units each, 120 units against a limit of
  // 117. Filling the limit would split the first emoji, and encodeURIComponent throws on half a
  // pair, so the cut has to fall before it.
  await page.evaluate((text) => window.QvActions?.menu(null, { text }), `${'a'.repeat(116)}🙏🙏`);
  await page.getByRole('menuitem', { name: 'Email' }).click();
  await expect
    .poll(async () => new URL(await page.title()).searchParams.get('subject'))
    .toBe(`${'a'.repeat(116)}…`);
});

test('a long passage is mailed up to the end of a verse, and copied whole from the notice that says so', async () => {
  const body =
    '<script>window.qvDesktop = { openExternal: (address) => { document.title = address; } };</script>';
  const page = await openModule('shared/actions', { body });
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  // Encoded, a verse takes 153 characters, or 154 from the tenth on, and its line break 3 more.
  // Twelve verses make 1875, and with the mailto part, the ellipsis and the reference about 1940
  // of the 2000 allowed. A thirteenth would pass the limit.
  const verses = Array.from(
    { length: 40 },
    (_, index) => `${index + 1}. ${'Give thanks unto the LORD. '.repeat(4)}`,
  );
  const send = (count: number) =>
    page.evaluate(
      (text) => window.QvActions?.menu(null, { type: 'verse', ref: 'Romans 8', text }),
      verses.slice(0, count).join('\n'),
    );
  const mailed = async () => new URL(await page.title()).searchParams.get('body');
  await send(5);
  await page.getByRole('menuitem', { name: 'Email' }).click();
  await expect.poll(mailed).toBe(`${verses.slice(0, 5).join('\n')}\n— Romans 8`);
  // A mail that holds everything brings no notice.
  expect(await page.locator('.hub-toast').count()).toBe(0);
  await send(40);
  await page.getByRole('menuitem', { name: 'Email' }).click();
  await expect.poll(mailed).toBe(`${verses.slice(0, 12).join('\n')}\n…\n— Romans 8`);
  await page.getByRole('button', { name: 'Copy text' }).click();
  await page.getByText('Text copied').waitFor();
  const copied = await page.evaluate(() => navigator.clipboard.readText());
  expect(copied).toBe(`${verses.join('\n')}\n— Romans 8`);
});

test('missing arguments and a failing neighbour throw nothing at the caller', async () => {
  const page = await openModule('shared/actions');
  // A string isn't type-checked, so the wrong arguments can be passed. evaluate rejects if one of
  // the calls throws. The getter throws only when an action asks for the verse card, which must
  // cost the menu that one action and no other.
  await page.evaluate(`
    Object.defineProperty(window, 'QvVerseShare', { get() { throw new Error('broken'); } });
    QvActions.attach(null);
    QvActions.attachAll({});
    QvActions.trigger(null, null);
    QvActions.menu(null, null, { only: null, exclude: null });
    QvActions.menu(null, null, null);
    QvActions.menu(null, { type: 'verse', ref: 'John 3:16' }, null);
  `);
  expect(await labels(page)).toContain('Open in Reader');
});
