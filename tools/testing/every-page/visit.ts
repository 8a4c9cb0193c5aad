import type { Frame, Page, Request } from 'playwright-core';
import { expect } from 'vitest';
import { openPage, origin, type PageOptions } from '../page';
import { markupIn } from './markup';
import type { StorageState } from './storages';
import { FOR_MEMBERS, FORWARDS } from './views';

/** A page under watch. Errors that it doesn't catch fail the test, as with every `openPage`. */
export interface Visit {
  page: Page;
  /** All that was found wrong so far, each with the view in which it was first seen. */
  faults(): string[];
  /** Whose markup has been seen as text. */
  sources: Set<string>;
  /** Goes to an address, in the page or in one of its frames, and waits until all has come. */
  go(address: string, frame?: Frame): Promise<void>;
  /** Waits for what the page is loading, looks for markup, and makes the given checks. */
  inspect(view: string, checks?: Check[], frame?: Frame): Promise<void>;
}

export type Check = (frame: Frame) => Promise<string[]>;

/** What only the website has: its endpoints, recordings, pictures and films. */
const OF_THE_WEBSITE = /^\/api\/|\.(mp3|mp4|webm|jpe?g|webp)$/;

export async function visit(storage: StorageState, options: PageOptions = {}): Promise<Visit> {
  // The icon runs no script, so the watch is set before the page begins.
  const page = await openPage('/favicon.svg', {
    ...options,
    storage: { ...options.storage, ...storage.values },
  });
  const isSignedIn = 'zan-auth-v1' in { ...options.storage, ...storage.values };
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
  await storage.prepare?.(page);

  return {
    page,
    sources,
    faults: () => [...firstSeenIn].map(([fault, view]) => `${view}: ${fault}`),
    async go(address, frame = page.mainFrame()) {
      // Not by "load", which never comes for a page that leads on before it.
      await frame.goto(origin + address, { waitUntil: 'commit' });
      const [path = ''] = address.split(/[?#]/);
      const leadsOn = FORWARDS.includes(path) || (FOR_MEMBERS.includes(path) && !isSignedIn);
      await frame.waitForURL(({ pathname }) => !leadsOn || pathname !== path);
      await untilAllHasCome(250);
    },
    async inspect(view, checks = [], frame = page.mainFrame()) {
      await untilAllHasCome(0);
      for (const check of checks) for (const fault of await check(frame)) note(view, fault);
      const markup = await markupIn(frame);
      for (const source of markup.sources) sources.add(source);
      for (const fault of markup.faults) note(view, fault);
    },
  };
}

/** The browser's own "network idle" sometimes never comes: a frame that leaves may not report its requests' end. */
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
    return expect.poll(isQuiet, { timeout: 30_000, message: 'the page goes on loading' }).toBe(true);
  };
}
