import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage, origin, type PageOptions } from '../../../../tools/testing/page';

const markup = (body: string) => (route: Route) =>
  route.fulfill({ contentType: 'text/html', body: `<!doctype html><meta charset="utf-8">${body}` });

/** Stands in for the account, the studies and a session; `change({ … })` changes them and tells who listens. */
const NEIGHBOURS = `<script>
  const state = {}, listeners = [], listen = (...args) => listeners.push(args.at(-1));
  const change = (changes) => { Object.assign(state, changes); listeners.forEach((listener) => listener()); };
  const calls = [], note = (name) => () => calls.push(name);
  window.QV_DESKTOP = true;
  window.CloudAccount = { ready: Promise.resolve(), onAuthChange: listen, isSignedIn: () => !!state.signedIn,
    getAccessToken: () => 'token', getMailbox: () => state.mailbox };
  window.JourneyStudies = { getActive: () => state.study, onChange: listen };
  window.StudyPicker = { openSelector: note('picker') };
  const collab = { on: listen, isActive: () => !!state.session, session: () => state.session,
    isFacilitator: () => state.leads, endSession: note('end') };
</script>`;
/**
 * The bar's script is included twice on purpose: the exact lists of controls below would show
 * doubles if a second run built the bar again. `data-others` names the further files that the
 * build has.
 */
const BAR = `<meta name="build" content="test" data-others="/shared/notifications.js">
  <link rel="stylesheet" href="/shared/tokens.css"><link rel="stylesheet" href="/shared/hub-chrome.css">
  <header class="hub-topbar">
    <div class="hub-tb-l"><button class="hub-home-btn"></button></div>
    <div class="hub-tb-r"><a href="../wordstudy/">Lexicon</a><a class="help" href="/help/">?</a><button id="btnTheme">◐</button></div>
  </header>
  ${NEIGHBOURS}<script src="/shared/topbar.js"></script><script src="/shared/topbar.js"></script>`;

/**
 * The caller's replies are spread last, so a test can replace the page's markup by giving the same
 * pattern.
 */
const openBar = (path = '/atlas/', options: PageOptions = {}) =>
  openPage(path, { ...options, replies: { [`**${path}`]: markup(BAR), ...options.replies } });
/**
 * Sent as a string because `change` is a `const` of the page's script. Use null to clear a value,
 * since JSON leaves out undefined.
 */
const change = (page: Page, changes: object) => page.evaluate(`change(${JSON.stringify(changes)})`);
const rebuild = (page: Page) => page.evaluate(() => document.dispatchEvent(new Event('i18n:changed')));
/**
 * Names each control by its id, or else by its first class other than the shared `hub-icon-btn`,
 * in the order in which they stand.
 */
const controls = (page: Page) =>
  page
    .locator('.hub-tb-r > *')
    .evaluateAll((all) =>
      all.map(({ id, classList }) => id || [...classList].find((name) => name !== 'hub-icon-btn')),
    );
/**
 * Counts visible rows only, so a closed menu gives an empty list and a wide window leaves out the
 * phone rows.
 */
const rows = (page: Page) => page.locator('[role="menuitem"]:visible .hub-tools-item-lbl').allTextContents();

/**
 * Waits until the texts are ready, then for two more timer rounds, so that work set off by their
 * arrival can finish. The page must load `QvI18n`, or the promise never settles.
 */
async function openTranslated(address: string, options?: PageOptions): Promise<Page> {
  const page = await openPage(address, options);
  await page.evaluate(
    () => new Promise((ready) => window.QvI18n?.onReady(() => setTimeout(() => setTimeout(ready)))),
  );
  return page;
}

test('from the reader, the Tools menu leads to every tool and Split view takes the verse along', async () => {
  const page = await openTranslated('/read/#b=JHN&c=3&v=16', { replies: { '**/split/': markup('') } });
  const button = page.getByRole('button', { name: 'Tools' });
  await button.click();
  expect((await rows(page)).join()).toBe(
    "Dashboard,Reader,Explorer,Strong's,Study Notebook,Atlas,Builder,My Journey,My Library,Start Collaboration,Join Session…",
  );
  expect(await page.locator('.hub-tools-menu [aria-current]').innerText()).toMatch(/Reader\s+Current/);

  // The keys pass over the present tool, and over the rows that a wide window doesn't show.
  const focused = () => page.locator(':focus').innerText();
  await page.keyboard.press('ArrowDown');
  expect(await focused()).toContain('Explorer');
  await page.keyboard.press('End');
  expect(await focused()).toContain('Join Session…');
  await page.keyboard.press('Escape');
  expect(await button.getAttribute('aria-expanded')).toBe('false');
  // Closing with Escape puts the focus on the reading area and not back on the button.
  expect(await page.locator(':focus').getAttribute('id'), 'the user reads on').toBe('readWrap');

  await page.getByRole('button', { name: 'Split view' }).click();
  // `L` holds the whole reader address in encoded form: `%2Fread%2F%23b%3DJHN%26c%3D3%26v%3D16` is
  // `/read/#b=JHN&c=3&v=16`. Without the encoding, its `&` signs would end the value early.
  await page.waitForURL(`${origin}/split/#L=%2Fread%2F%23b%3DJHN%26c%3D3%26v%3D16&R=%2Fexplorer%2F`);
});

test('a guest chooses the language beside the theme, and on a phone in the Tools menu', async () => {
  const page = await openTranslated('/library/');
  await page.getByRole('button', { name: 'Language' }).click();
  await page.getByRole('menuitemradio', { name: 'Español' }).click();
  // The button's new name shows that the bar was relabelled without a reload by the test.
  await page.getByRole('button', { name: 'Idioma' }).waitFor();
  await page.setViewportSize({ width: 420, height: 800 });
  await page.getByRole('button', { name: 'Herramientas' }).click();
  // The texts may come when the menu is open already.
  await page.evaluate(() => document.dispatchEvent(new CustomEvent('i18n:changed')));
  await page.getByRole('menuitemradio', { name: 'English' }).click();
  await page.getByRole('button', { name: 'Tools' }).waitFor();
});

test('on a narrow window in Spanish, the menu takes over what the bar has no room for', async () => {
  const page = await openTranslated('/gallery/', {
    viewport: { width: 420, height: 800 },
    storage: { zan_lang_v1: 'es' },
  });
  await page.getByRole('button', { name: 'Herramientas' }).click();
  expect(await rows(page)).toEqual(expect.arrayContaining(['Lector', 'Cuaderno de estudio', 'Tutorial']));
  await page.getByRole('menuitem', { name: 'Tamaño del texto y visualización' }).click();
  await page.locator('#zanSagePop').waitFor();
  // An empty list means that the menu has closed behind the display panel.
  expect(await rows(page)).toEqual([]);
});

test('a page without tutorials of its own still offers them', async () => {
  const page = await openPage('/library/', { viewport: { width: 420, height: 800 } });
  await page.getByRole('button', { name: 'Tools' }).click();
  await page.getByRole('menuitem', { name: 'Tutorial' }).click();
  await page.getByRole('dialog').getByText('First Steps').waitFor();
});

test('the controls keep their places through sign-ins, studies and rebuilds', async () => {
  const page = await openBar();
  const [start, end] = [
    ['hub-tb-anchor', 'hub-tools-wrap', 'hub-split-btn'],
    ['help', 'hub-notif-wrap', 'btnTheme'],
  ];
  // The Lexicon link of BAR has neither id nor class and would add an entry here, so the exact
  // list also proves that it was removed.
  expect(await controls(page)).toEqual([...start, 'hub-journey-slot', ...end]);
  expect(await page.locator('.hub-home-btn').count()).toBe(0);

  // The title contains tags to prove that it is shown as text and not read as markup.
  await change(page, { signedIn: true, study: { title: '<b>The</b> Beatitudes!' } });
  await rebuild(page);
  expect(await controls(page)).toEqual([...start, 'hub-active-study-pill', 'hub-journey-btn', ...end]);
  const pill = page.locator('.hub-active-study-pill');
  expect(await pill.innerText()).toBe('<b>The</b> Beatitudes!');
  await change(page, { study: { title: 'The Sermon on the Mount' } });
  // The earlier title, with 22 characters, stayed whole; this one has 23 and is cut to 20 and an
  // ellipsis. The tooltip keeps the full title.
  expect(await pill.innerText()).toBe('The Sermon on the Mo…');
  expect(await pill.getAttribute('title')).toBe('Active study: The Sermon on the Mount — click to change');
  await pill.click();
  expect(await page.evaluate('calls')).toEqual(['picker']);

  await change(page, { signedIn: false, study: null });
  expect(await controls(page)).toEqual([...start, 'hub-journey-slot', ...end]);
});

test.each([
  ['/journey/', ['hub-split-btn']],
  ['/split/landing.html', ['hub-active-study-pill', 'hub-journey-btn']],
])('%s offers no way to itself', async (path, offered) => {
  const page = await openBar(path);
  await change(page, { signedIn: true, study: { title: 'Ruth' } });
  // Drops the anchor and the Tools menu in front and help, bell and theme at the end, which leaves
  // the controls that depend on the page.
  expect((await controls(page)).slice(2, -3)).toEqual(offered);
});

// The outer address isn't under `/split`, so this covers a frame other than the split view's.
test('a page that something else frames has the Tools menu, but no way out of its frame', async () => {
  const page = await openPage('/frame/', {
    replies: { '**/frame/': markup('<iframe src="/atlas/"></iframe>'), '**/atlas/': markup(BAR) },
  });
  const cluster = page.frameLocator('iframe').locator('.hub-tb-r');
  expect(await cluster.locator('.hub-tools-wrap, .hub-notif-wrap').count()).toBe(2);
  expect(await cluster.locator('.hub-split-btn, .hub-journey-slot').count()).toBe(0);
});

test('the guide comes where the build has it: its memory first, then its button', async () => {
  const guide = '/shared/qv-guide-fab.css /shared/qv-guide-memory.js /shared/qv-guide-fab.js';
  const script = (name: string) => (route: Route) =>
    route.fulfill({ contentType: 'text/javascript', body: `calls.push('${name}')` });
  const page = await openBar('/atlas/', {
    replies: {
      '**/atlas/': markup(BAR.replace('/shared/notifications.js', guide)),
      '**/qv-guide-fab.css': (route: Route) => route.fulfill({ contentType: 'text/css', body: '' }),
      '**/qv-guide-memory.js': script('memory'),
      '**/qv-guide-fab.js': script('button'),
    },
  });
  // Polled because the scripts arrive after the page has opened. Each name must appear once, and
  // in this order.
  await expect.poll(() => page.evaluate('calls')).toEqual(['memory', 'button']);
  expect(await page.locator('#qv-guide-fab-css').count()).toBe(1);
});

test('the menu follows a session whose module starts late, and a mailbox', async () => {
  const page = await openBar();
  // Only now does the session module exist for the bar. Moving the clock on by 250 ms gives the
  // bar time to find it and start listening.
  await page.evaluate('window.QvCollab = collab');
  await page.clock.runFor(250);
  const button = page.getByRole('button', { name: 'Tools' });
  await button.click();
  const session = { title: 'Wednesday evening: Romans 1–8 together', invite_code: '123456' };
  await change(page, { session, leads: true, mailbox: { address: 'anna@example.org' } });
  // The first nine rows are the tools. The title is cut after 30 characters, the last of them a
  // space, hence the two spaces before the dot. The session rows come last because the session
  // began after the bar was built.
  expect((await rows(page)).slice(9)).toEqual([
    'Mail',
    'Wednesday evening: Romans 1–8  · 123 456',
    'End Session',
  ]);
  await page.getByRole('menuitem', { name: 'End Session' }).click();
  expect(await page.evaluate('calls')).toEqual(['end']);
  expect(await rows(page)).toEqual([]);

  await button.click();
  // A session with neither title nor code gets the default name and no code. The menu is open
  // during these changes, so its rows have to be redrawn in place.
  await change(page, { session: {}, leads: false, mailbox: null });
  expect((await rows(page)).slice(9)).toEqual(['Study Session', 'Leave Session']);
  await change(page, { session: null });
  expect((await rows(page)).slice(9)).toEqual(['Start Collaboration', 'Join Session…']);
});

test('the bell lists what is unread, links only to safe places, and marks what is chosen', async () => {
  // The times have no zone and so count as local. The entries are out of order on purpose: the
  // newest, `b`, is second here but has to be first in the list.
  const queue = [
    { id: 'a', title: 'Old', url: '/plan/', created_at: '2026-02-27T09:00:00' },
    {
      id: 'b',
      title: '<b>x</b>',
      body: 'Look',
      url: 'javascript:alert(1)',
      created_at: '2026-03-01T06:00:00',
    },
    { id: 'c', title: 'Older', created_at: '2026-02-26T09:00:00' },
  ];
  const page = await openBar('/atlas/', {
    storage: { qv_notifications_v1: JSON.stringify(queue) },
    replies: { '**/plan/': markup(BAR) },
  });
  const bell = page.getByRole('button', { name: 'Notifications' });
  const badge = () => page.locator('.hub-notif-badge:visible').allTextContents();
  expect(await bell.isVisible()).toBe(false);
  await change(page, { signedIn: true });
  await expect.poll(badge).toEqual(['3']);

  await bell.click();
  const first = page.locator('.hub-notif-item').first();
  expect(await first.innerText()).toBe('<b>x</b>\nLook\n3h ago');
  // An address that would run a script is replaced by `#`. The click still marks the entry as
  // read, taking the badge from 3 to 2, and the page's address doesn't even gain the `#`.
  expect(await first.getAttribute('href')).toBe('#');
  await first.click();
  await expect.poll(badge).toEqual(['2']);
  expect(page.url()).toBe(`${origin}/atlas/`);

  await page.getByRole('button', { name: 'Mark all read' }).click();
  await expect.poll(badge).toEqual([]);
  await bell.click();
  await page.getByText('You’re all caught up.').waitFor();
});

test('the bell polls once a minute however often it is rebuilt, and gives way to the account’s', async () => {
  const page = await openBar('/atlas/', {
    replies: { '**/api/qv-notifications*': { ok: true, notifications: [], unread: 100 } },
  });
  await change(page, { signedIn: true });
  await page.getByText('99+').waitFor();
  await rebuild(page);
  await change(page, { signedIn: false });
  await change(page, { signedIn: true });
  // Replaced only after the first count has been shown, so `calls` records later polls alone. In
  // 61 seconds one poll is due; timers left over from the rebuild or the first sign-in would add
  // more.
  await page.evaluate(`QvNotifications.unreadCount = async () => calls.push('count')`);
  await page.clock.runFor(61_000);
  expect(await page.evaluate('calls')).toEqual(['count']);

  // An element with this id stands for the account's own bell. After a rebuild, the bar's bell
  // must be gone and its polling stopped, so the count stays at one.
  await page.evaluate(() => document.body.insertAdjacentHTML('beforeend', '<div id="qvNotif"></div>'));
  await rebuild(page);
  await page.clock.runFor(61_000);
  expect(await page.evaluate('calls')).toEqual(['count']);
  expect(await controls(page)).not.toContain('hub-notif-wrap');
});

test('a page that waits for its study data says so, but not over the notice of what was just done', async () => {
  const page = await openBar();
  const wait = () => page.evaluate(() => dispatchEvent(new Event('qv-data-awaited')));
  const notice = page.locator('.hub-toast');
  await wait();
  expect(await notice.textContent()).toContain('still being prepared');
  // Puts another message into the same notice, as an action of the user would. The second event
  // must leave it alone.
  await notice.evaluate((element) => element.replaceChildren('Added'));
  await wait();
  expect(await notice.textContent()).toBe('Added');
});
