import {
  type Browser,
  type BrowserContextOptions,
  chromium,
  type Locator,
  type Page,
  type Route,
} from 'playwright-core';
import { expect, onTestFinished } from 'vitest';
import { browser as browserAddress, origin } from './built';
import { keepClipboardApart } from './clipboard';
import { ignoreFingerprints } from './fingerprints';

/** The origin of every page under test. */
export { origin };

export interface PageOptions extends Pick<BrowserContextOptions, 'viewport' | 'colorScheme' | 'permissions'> {
  /** The page's time when it opens. Its timers move on by themselves, and at once by `page.clock.runFor(ms)`. */
  now?: string;
  /** What stands in page storage before the first script runs. */
  storage?: Record<string, string>;
  /** Answers of the server and of outside services, by address ('**' + '/api/ask'): JSON data, or a handler. */
  replies?: Record<string, unknown>;
}

/** Opens a page of the application as a user with a fresh profile; it closes when the test ends. */
export async function openPage(address: string, options: PageOptions = {}): Promise<Page> {
  const { now = '2026-03-01T09:00:00', storage = {}, replies = {}, ...contextOptions } = options;
  const context = await (await connectedBrowser()).newContext({ baseURL: origin, ...contextOptions });
  // On a busy machine a page can take half a minute to open.
  context.setDefaultTimeout(60_000);
  ignoreFingerprints(context);
  await keepClipboardApart(context);
  const page = await context.newPage();
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.stack ?? String(error)));
  onTestFinished(async () => {
    await context.close();
    expect(errors, 'errors that the page did not catch').toEqual([]);
  });

  if (Object.keys(storage).length > 0) await fillStorage(page, storage);
  await page.clock.install({ time: now });
  // There are no routes without `replies`: a single one sends every request through the test runner, and turns the
  // browser's cache off.
  for (const [pattern, reply] of Object.entries(replies)) await context.route(pattern, answer(reply));
  await page.goto(address);
  return page;
}

/** Opens an empty page that has only the named scripts: 'shared/theme'. */
export async function openModule(
  scripts: string | string[],
  { body = '', ...options }: PageOptions & { body?: string } = {},
): Promise<Page> {
  const tags = [scripts].flat().map((name) => `<script src="/${name}.js"></script>`);
  const html = `<!doctype html><meta charset="utf-8"><title>Empty</title><body>${body}${tags.join('')}`;
  const reply = (route: Route) => route.fulfill({ contentType: 'text/html', body: html });
  return openPage('/empty/', { ...options, replies: { '**/empty/': reply, ...options.replies } });
}

/** What a user reads in the first such element, once it is as expected: `await expectText(page, 'h1').toBe('John')`. */
export function expectText(page: Page, selector: string) {
  return expect.poll(() => page.locator(selector).first().innerText());
}

export function button(within: Page | Locator, name: string): Locator {
  return within.getByRole('button', { name, exact: true });
}

/** Clicks the one button of this name. */
export function press(within: Page | Locator, name: string): Promise<void> {
  return button(within, name).click();
}

/** Whether the browser would ask before this page is left, because something would be lost with it. */
export function asksBeforeLeaving(page: Page): Promise<boolean> {
  return page.evaluate(() => !window.dispatchEvent(new Event('beforeunload', { cancelable: true })));
}

/** Stops the page's clock, so that what shows for a moment can't have gone before a slow machine looks. */
export async function stopClock(page: Page): Promise<void> {
  // The clock stops a minute ahead: a time that has passed when the request arrives is refused.
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 60_000);
}

/** A reply for a file that can't be had until the test ends the outage. */
export function outage() {
  let isOver = false;
  return {
    reply: (route: Route) => (isOver ? route.continue() : route.fulfill({ status: 503, body: '<html>' })),
    end() {
      isOver = true;
    },
  };
}

let browser: Promise<Browser> | undefined;

function connectedBrowser(): Promise<Browser> {
  browser ??= chromium.connect(browserAddress);
  return browser;
}

function answer(reply: unknown): (route: Route) => unknown {
  return typeof reply === 'function'
    ? (reply as (route: Route) => unknown)
    : (route) => route.fulfill({ json: reply });
}

/** Page storage belongs to an origin, so something of it has to be open. The icon runs no script. */
async function fillStorage(page: Page, storage: Record<string, string>): Promise<void> {
  await page.goto('/favicon.svg');
  await page.evaluate((entries) => {
    for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value);
  }, storage);
}

/** The text of each match, on one line. */
export async function textsIn(page: Page, selector: string): Promise<string[]> {
  return (await page.locator(selector).allTextContents()).map((text) => text.replace(/\s+/g, ' ').trim());
}

export function focusedText(page: Page): Promise<string | undefined> {
  return page.evaluate(() => document.activeElement?.textContent?.trim());
}
