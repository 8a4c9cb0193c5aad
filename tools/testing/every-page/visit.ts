import type { Frame, Page, Request } from 'playwright-core';
import { expect } from 'vitest';
import { openPage, origin, type PageOptions } from '../page';
import { barriersIn } from './barriers';
import { markupIn } from './markup';
import { overhangsIn } from './overhangs';
import type { Preparation, StorageState } from './storages';
import { FOR_MEMBERS, FORWARDS } from './views';

/** A page under watch. Errors that it doesn't catch fail the test, as with every `openPage`. */
export interface Visit {
  page: Page;
  /** All that was found wrong so far, each with the view in which it was first seen. */
  faults(): string[];
  /** Whose markup has been seen as text. */
  sources: Set<string>;
  /** Leaves the page and its storage behind. The window stays: with its caches, the next page costs half. */
  startAgain(storage: StorageState): Promise<void>;
  /** Goes to an address, in the page or in one of its frames, and waits until all has come. */
  go(address: string, frame?: Frame): Promise<void>;
  /** Waits for what the page is loading, looks for markup, and makes the given checks. */
  inspect(view: string, checks?: Check[], frame?: Frame): Promise<void>;
  /** Holds what a wide window shows to axe, and then makes the window narrow for a moment. */
  measure(view: string, whenNarrow?: Check[]): Promise<void>;
  /** Waits until this source's markup shows as text. */
  expectAsText(source: string): Promise<void>;
}

const WIDE = { width: 1440, height: 900 };
export const NARROW = { width: 420, height: 800 };

type Check = (frame: Frame) => Promise<string[]>;

/** What only the website has: its endpoints, recordings, pictures and films. */
const OF_THE_WEBSITE = /^\/api\/|\.(mp3|mp4|webm|jpe?g|webp)$/;

/** An address of our origin that runs no script: here the watch is set and storage is filled before a page begins. */
const ICON = '/favicon.svg';

export async function visit(storage: StorageState, options: PageOptions = {}): Promise<Visit> {
  const page = await openPage(ICON, { viewport: WIDE, ...options, storage: {} });
  let isSignedIn = false;
  let preparation: Preparation | undefined;
  const firstSeenIn = new Map<string, string>();
  const sources = new Set<string>();
  const note = (view: string, fault: string) => firstSeenIn.set(fault, firstSeenIn.get(fault) ?? view);
  const untilAllHasCome = followRequests(page);
  page.on('response', (response) => {
    const url = new URL(response.url());
    const isMissing = url.origin === origin && response.status() >= 400 && !OF_THE_WEBSITE.test(url.pathname);
    if (isMissing) note('a file that we do not ship', url.pathname);
  });
  page.setDefaultTimeout(60_000);
  // Without reduced motion, every click would wait for the last fade or smooth scroll, and their frames are dear
  // without a graphics card.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await store(storage);

  async function store({ values, prepare }: StorageState): Promise<void> {
    const all = { ...options.storage, ...values };
    isSignedIn = 'zan-auth-v1' in all;
    await page.evaluate(async (entries) => {
      for (const area of [localStorage, sessionStorage]) area.clear();
      // The deletions needn't be waited for here: whoever opens a database next waits for them.
      for (const { name = '' } of await indexedDB.databases()) indexedDB.deleteDatabase(name);
      for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value);
    }, all);
    preparation = await prepare?.(page);
  }

  async function inspect(view: string, checks: Check[] = [], frame = page.mainFrame()): Promise<void> {
    await untilAllHasCome(0);
    for (const check of checks) for (const fault of await check(frame)) note(view, fault);
    const markup = await markupIn(frame);
    for (const source of markup.sources) sources.add(source);
    for (const fault of markup.faults) note(view, fault);
  }

  return {
    page,
    sources,
    faults: () => [...firstSeenIn].map(([fault, view]) => `${view}: ${fault}`),
    async startAgain(next) {
      await preparation?.dispose();
      await page.goto(ICON);
      await store(next);
    },
    async go(address, frame = page.mainFrame()) {
      // The page isn't awaited by "load", which never comes for one that leads on before it.
      await frame.goto(origin + address, { waitUntil: 'commit' });
      const [path = ''] = address.split(/[?#]/);
      const leadsOn = FORWARDS.includes(path) || (FOR_MEMBERS.includes(path) && !isSignedIn);
      await frame.waitForURL(({ pathname }) => !leadsOn || pathname !== path);
      await untilAllHasCome(250);
    },
    inspect,
    async measure(view, whenNarrow = [overhangsIn]) {
      await inspect(view, [barriersIn]);
      await resize(page, NARROW);
      await inspect(`${view}, narrow`, whenNarrow);
      await resize(page, WIDE);
    },
    async expectAsText(source) {
      const shown = async () => (await markupIn(page.mainFrame())).sources;
      await expect.poll(shown).toContain(source);
      await inspect(source);
    },
  };
}

/** Resizes the window. Ends when the page has heard of it, which is with its next frame. */
async function resize(page: Page, size: typeof WIDE): Promise<void> {
  await page.setViewportSize(size);
  await page.evaluate(
    () =>
      new Promise<void>((resolve) => {
        // An observer tells of the next frame, since the page's own animation frames are those of the test's clock.
        const observer = new ResizeObserver(() => {
          observer.disconnect();
          resolve();
        });
        observer.observe(document.documentElement);
      }),
  );
}

/**
 * A request that has been open for so long counts as ended. The browser may never report the end of those of a frame
 * that leaves, and for the same reason its own "network idle" sometimes never comes.
 */
const FORGOTTEN_MS = 5000;

/** Gives a function that waits until the site has been asked for nothing for so long. */
function followRequests(page: Page): (quietMs: number) => Promise<void> {
  const open = new Map<Request, number>();
  let lastEnd = 0;
  const end = (request: Request) => {
    if (open.delete(request)) lastEnd = Date.now();
  };
  page.on('request', (request) => request.url().startsWith(origin) && open.set(request, Date.now()));
  page.on('requestfinished', end).on('requestfailed', end);
  return (quietMs) => {
    const isQuiet = () =>
      Date.now() - lastEnd >= quietMs &&
      [...open.values()].every((start) => Date.now() - start > FORGOTTEN_MS);
    return expect.poll(isQuiet, { message: 'the page goes on loading' }).toBe(true);
  };
}
