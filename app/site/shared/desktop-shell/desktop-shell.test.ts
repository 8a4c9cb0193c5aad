/*
 * Checks the desktop shell in a browser page, from the answers of its guard to what a click does.
 * Each test opens a page of its own through openModule, with the links it needs in the body, and
 * then looks at what a user would notice: which links show, whether a notice stands there, and
 * which address the page has. Where time matters the page's clock is stopped and moved by hand.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule, origin, stopClock } from '../../../../tools/testing/page';
import { WEBSITE_URL } from '../../../settings';

const NOTICE = 'This section is not included in the Quorvel desktop edition.';

test('only the sections outside this edition are blocked, however their address is written', async () => {
  const page = await openModule('shared/desktop-shell');
  // A prefix has to end where a path segment ends, so "/about/" is blocked and "/aboutus" isn't.
  // "/%61bout" is "/about" once decoded, while the lone "%" in "/read/%" can't be decoded and
  // still has to get an answer.
  const cases: [address: string, blocked: boolean][] = [
    ['/about', true],
    ['/about/', true],
    ['/about.html', true],
    ['/ABOUT', true],
    ['/%61bout', true],
    ['/aboutus', false],
    ['/about-us', false],
    ['/admin-console/x', true],
    ['/api/ask?q=1', true],
    ['/home/', true],
    ['/', false],
    ['/read/?ref=John%203:16', false],
    ['/read/%', false],
    [`${WEBSITE_URL}/blog/x`, true],
    ['https://elsewhere.example/blog/x', false],
    ['mailto:about@elsewhere.example', false],
    ['', false],
  ];
  // The function runs in the page and can't see `cases`, so the addresses go in as an argument.
  const answers = await page.evaluate(
    (addresses) => addresses.map((address) => [address, window.QvDesktopGuard?.isBlocked(address)]),
    cases.map(([address]) => address),
  );
  expect(answers).toEqual(cases);
});

test('links into other sections disappear, also those that a script adds or changes', async () => {
  const page = await openModule('shared/desktop-shell', {
    body: '<a href="/blog/">Blog</a> <a href="/read/">Read</a> <a id="later" href="/atlas/">Atlas</a>',
  });
  // Looking up by role passes over links with display none or aria-hidden.
  const shown = () => page.getByRole('link').allTextContents();
  expect(await shown()).toEqual(['Read', 'Atlas']);

  await page.evaluate(() => {
    document.body.insertAdjacentHTML(
      'beforeend',
      '<p><a href="/pricing">Pricing</a> <a href="/split/">Split</a>',
    );
    document.getElementById('later')?.setAttribute('href', '/account/#sage');
  });
  expect(await shown()).toEqual(['Read', 'Split']);

  // An allowed address doesn't bring a link back, since scanTree only ever hides.
  await page.evaluate(() => document.getElementById('later')?.setAttribute('href', '/atlas/'));
  expect(await shown()).toEqual(['Read', 'Split']);
});

test('a click on a blocked link that still shows gives a notice and goes nowhere', async () => {
  const page = await openModule('shared/desktop-shell', { body: '<a href="/blog/"><b>Blog</b></a>' });
  // Both have to go: the style so that the link can be clicked, aria-hidden because the click
  // handler skips links that have it. The observer watches `href` alone and doesn't hide the link
  // again.
  await page.evaluate(() => {
    const link = document.querySelector('a');
    link?.removeAttribute('style');
    link?.removeAttribute('aria-hidden');
  });
  const notice = page.getByText(NOTICE);
  await stopClock(page);

  // The second click comes at 3000 ms and starts the 4200 ms anew: at 6000 the one notice still
  // stands, at 7300 it is gone.
  await page.getByText('Blog').click();
  await page.clock.runFor(3000);
  await page.getByText('Blog').click();
  await page.clock.runFor(3000);
  expect(await notice.count()).toBe(1);
  await page.clock.runFor(1300);
  expect(await notice.count()).toBe(0);
  expect(page.url()).toBe(`${origin}/empty/`);
});

test('links to other sites and e-mail links open outside, the page stays', async () => {
  const page = await openModule('shared/desktop-shell', {
    body: `
      <script>
        opened = [];
        qvDesktop = { openExternal: async (url) => opened.push(url) };
      </script>
      <a href="https://elsewhere.example/maps">Maps</a>
      <a href="mailto:someone@elsewhere.example?subject=Study">Write</a>
      <a href="#verse">Verse</a>
      <a href="/read/">Read</a>`,
    replies: { '**/read/': {} },
  });
  for (const name of ['Maps', 'Write', 'Verse']) await page.getByText(name).click();
  expect(page.url()).toBe(`${origin}/empty/#verse`);
  expect(await openedOutside(page)).toEqual([
    'https://elsewhere.example/maps',
    'mailto:someone@elsewhere.example?subject=Study',
  ]);

  await page.getByText('Read').click();
  await page.waitForURL('/read/');
});

/**
 * A string is evaluated in the page, where the inline script has made `opened` a global.
 */
function openedOutside(page: Page): Promise<string[]> {
  return page.evaluate('opened');
}
