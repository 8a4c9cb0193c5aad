/*
 * Measures how long a posted message takes to appear for everyone in a shared session. Setup opens
 * the pages against one test backend, lets the first start a session and the others join by its
 * code, and waits until all see each other. Each run then posts from the first page and watches
 * every page, the writer's own included.
 */
import type { Page } from 'playwright-core';
import { type ServiceAddress, startTestBackend } from '../../../backend/testing';
import type { Bench, Measurements } from '../measurement';
import { pageOfSomebody } from '../signed-in';

const PEOPLE = 10;

export const measurements: Measurements = async (bench) => {
  const service = await startTestBackend();
  const pages = await Promise.all(Array.from({ length: PEOPLE }, () => openAsSomebody(bench, service)));
  const [first, ...others] = pages as [Page, ...Page[]];
  const code = await first.evaluate(async () => (await window.QvCollab?.startSession())?.session.invite_code);
  for (const page of others) await page.evaluate((typed) => window.QvCollab?.joinSession(typed ?? ''), code);
  for (const page of pages) {
    // Presence must be complete on each page first, or a run could include the time of somebody
    // still joining.
    await page.waitForFunction((all) => window.QvCollab?.presenceList().length === all, PEOPLE);
    await page.evaluate(() => window.QvCollabPanel?.open('discussion'));
  }
  return [{ name: 'a message shows to ten people', target: 300, run: () => timeToAll(first, pages) }];
};

async function openAsSomebody({ newPage }: Bench, service: ServiceAddress): Promise<Page> {
  const page = await pageOfSomebody(newPage, service);
  await page.goto('/progress/');
  await page.evaluate(() => window.CloudAccount?.ready);
  return page;
}

/** From the service's answer to the writer until the last page has drawn the message. */
async function timeToAll(writer: Page, pages: Page[]): Promise<number> {
  // The time in the text sets this message apart from those of earlier runs, which may still be in
  // the panel.
  const body = `Message ${Date.now()}`;
  // Watching begins before the message is posted, so that no arrival is noticed late.
  const arrivals = pages.map((page) =>
    page.evaluate(async (text) => {
      const panel = () => document.querySelector('.qv-collab-panel')?.textContent;
      while (!panel()?.includes(text)) await new Promise((next) => setTimeout(next));
      return Date.now();
    }, body),
  );
  const answered = await writer.evaluate(async (text) => {
    await window.QvCollab?.postMessage({ body: text });
    // Date.now() is comparable between pages, whereas performance.now() counts from each page's
    // own start.
    return Date.now();
  }, body);
  return Math.max(...(await Promise.all(arrivals))) - answered;
}
