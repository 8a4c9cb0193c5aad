/*
 * Runs the pane's script in a framed page and checks what it sends to its parent and how it acts
 * on the parent's messages. openPane serves two small documents through Playwright's routes: a
 * parent that logs every message it gets, and a reader with a few links and bare page functions. A
 * test then clicks or turns pages in the pane, or posts a request with ask, and reads the log with
 * heard. Reading empties the log, so each expectation covers only what came since the one before.
 */
import type { Frame, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage } from '../../../../tools/testing/page';

interface SplitPage {
  heard: unknown[];
}

/** A reader in a pane of a page that keeps what it hears. The reader draws whatever its address names. */
async function openPane(
  parentPath = '/split/',
  address = '/read/#b=JHN&c=3',
): Promise<{ page: Page; pane: Frame }> {
  const parent = `<script>window.heard = []; addEventListener('message', ({ data }) => heard.push(data))</script>
    <iframe src="${address}"></iframe>`;
  // The page functions are defined before the bus script, which wraps only those it finds.
  // loadFromHash calls them by their global names, so a requested move also runs through the
  // wrappers, and the tests can tell that it isn't reported.
  const reader = `<a href="/read/#b=ACT&c=2&v=38">Acts 2:38</a> <span data-canonical="ROM.8.1">Romans</span>
    <a href="/read/#b=JHN&c=4&v=3:36-4:3">a range</a>
    <a href="/read/#ref=Acts+2:38">by name</a> <a href="#plain" class="verse-ref">plain</a>
    <script>
      window.renderRead = () => 'drawn';
      window.selectVerse = () => {};
      window.loadFromHash = () => { renderRead(); selectVerse(); };
    </script>
    <script src="/shared/pane-bus.js"></script>`;
  const page = await openPage(parentPath, {
    replies: {
      [`**${parentPath}`]: (route: { fulfill(reply: object): void }) =>
        route.fulfill({ contentType: 'text/html', body: parent }),
      '**/read/': (route: { fulfill(reply: object): void }) =>
        route.fulfill({ contentType: 'text/html', body: reader }),
    },
  });
  // The first frame is the parent page itself, the second its iframe.
  const pane = page.frames()[1];
  if (!pane) throw new Error('The pane is missing.');
  return { page, pane };
}

/** What the pane has sent since the last time; its own last word tells that all of it has arrived. */
async function heard(page: Page): Promise<unknown[]> {
  await page.frames()[1]?.evaluate(() => parent.postMessage('that is all', '*'));
  return page.evaluate(async () => {
    const { heard } = window as unknown as SplitPage;
    while (heard.at(-1) !== 'that is all') await new Promise((resolve) => setTimeout(resolve));
    return heard.splice(0).slice(0, -1);
  });
}

/** Fulfils when the pane has got the message. */
async function ask(page: Page, message: object): Promise<void> {
  await page.evaluate((data) => {
    document.querySelector('iframe')?.contentWindow?.postMessage(data, location.origin);
  }, message);
  await page.frames()[1]?.evaluate(() => new Promise((resolve) => setTimeout(resolve)));
}

/**
 * pushState changes the address without drawing anything, so renderRead is called by hand, after
 * it: the report reads the chapter from the address.
 */
const turnTo = (pane: Frame, hash: string) =>
  pane.evaluate((next) => {
    history.pushState(null, '', next);
    return window.renderRead?.();
  }, hash);

test('a click on a reference opens it in the other pane, and the pane stays', async () => {
  const { page, pane } = await openPane();
  // The range has c=4 but v=3:36-4:3. The chapter inside v wins, so the key is JHN.3.36 and the
  // rest, -4:3, is added to it in ref.
  for (const text of ['Acts 2:38', 'Romans', 'a range', 'by name']) await pane.getByText(text).click();
  expect(await heard(page)).toEqual([
    { type: 'qv:verse-open', ref: '', canonical: 'ACT.2.38' },
    { type: 'qv:verse-open', ref: 'ROM.8.1', canonical: 'ROM.8.1' },
    { type: 'qv:verse-open', ref: 'JHN.3.36-4:3', canonical: 'JHN.3.36' },
    { type: 'qv:verse-open', ref: 'Acts 2:38', canonical: '' },
  ]);
  expect(pane.url()).toMatch(/#b=JHN&c=3$/);
  // This link has a reference's class but names no verse, so its click keeps its usual effect.
  await pane.getByText('plain').click();
  expect(pane.url()).toMatch(/#plain$/);
});

test('the reader reports the chapters it turns to, but none that it was asked for', async () => {
  const { page, pane } = await openPane();
  // John 3 was already the chapter at load, so another verse in it is no news.
  expect(await turnTo(pane, '#b=JHN&c=3&v=16')).toBe('drawn');
  expect(await heard(page)).toEqual([]);
  await ask(page, { type: 'qv:navigate-chapter', book: 'act', chapter: '2' });
  await expect.poll(() => pane.url()).toMatch(/#b=ACT&c=2$/);
  await turnTo(pane, '#b=ACT&c=2');
  // Chapter 0 is refused, and the pane stays at Acts 2.
  await ask(page, { type: 'qv:navigate-chapter', book: 'act', chapter: 0 });
  await turnTo(pane, '#b=ACT&c=3');
  // The message also carries a step with history keys, which differ from run to run, hence the
  // loose match.
  expect(await heard(page)).toMatchObject([{ type: 'qv:chapter-open', book: 'ACT', chapter: 3 }]);
});

test('the reader reports the verse that is tapped, once, and none that it was asked for', async () => {
  const { page, pane } = await openPane();
  const tap = (verse: number) =>
    pane.evaluate((next) => {
      history.replaceState(null, '', `#b=JHN&c=3&v=${next}`);
      window.selectVerse?.(next);
    }, verse);
  await tap(16);
  await tap(16);
  // With an empty ref the canonical key decides. It is noted as John 3:17, so the tap on 17 below
  // stays silent.
  await ask(page, { type: 'qv:navigate-verse', ref: '', canonical: 'JHN.3.17' });
  await expect.poll(() => pane.url()).toMatch(/v=17$/);
  await tap(17);
  await tap(18);
  expect(await heard(page)).toEqual(
    [16, 18].map((verse) => ({
      type: 'qv:verse-select',
      canonical: `JHN.3.${verse}`,
      ref: `John 3:${verse}`,
    })),
  );
});

test('the reader is sent all of several passages', async () => {
  const { page, pane } = await openPane();
  await ask(page, { type: 'qv:navigate-verse', ref: 'Acts 2:38; 10:44-48', canonical: 'ACT.2.38' });
  // Acts 2 and Acts 10 are two chapters, so the whole reference goes into the address, not just
  // the first passage.
  await expect.poll(() => pane.url()).toMatch(/#ref=Acts%202%3A38%3B%2010%3A44-48$/);
});

test('a framed page that isn’t in the split view asks, and changes nothing until it is told', async () => {
  const { page, pane } = await openPane('/other/');
  await pane.getByText('Romans').click();
  expect(await heard(page)).toEqual([{ type: 'qv:split-ping' }]);
  // The pane posts this to itself. Its source isn't the parent, so the greeting is ignored and the
  // next click still sends nothing.
  await pane.evaluate(() => window.postMessage({ type: 'qv:split-hello' }, '*'));
  await pane.getByText('Romans').click();
  expect(await heard(page)).toEqual([]);
  await ask(page, { type: 'qv:split-hello' });
  await pane.getByText('Romans').click();
  expect(await heard(page)).toHaveLength(1);
});
