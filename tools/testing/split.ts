import type { Frame, Page } from 'playwright-core';
import { expect } from 'vitest';
import { openPage, type PageOptions } from './page';

type Side = 'L' | 'R';

/** An address of the split page. The site's root is a pane that costs nothing. */
export function splitAddress(L = '/', R = '/', rest = ''): string {
  return `/split/#L=${encodeURIComponent(L)}&R=${encodeURIComponent(R)}${rest}`;
}

export function openSplit(L?: string, R?: string, options: PageOptions = {}): Promise<Page> {
  return openPage(splitAddress(L, R), options);
}

export async function paneOf(page: Page, side: Side): Promise<Frame> {
  const frame = await (await page.$(`#frame-${side}`))?.contentFrame();
  if (!frame) throw new Error(`The page has no pane ${side}.`);
  return frame;
}

/** Where a pane is, to be polled. */
export function addressIn(page: Page, side: Side): () => Promise<string | undefined> {
  return () =>
    page.evaluate((id) => {
      const pane = document.querySelector<HTMLIFrameElement>(id)?.contentWindow;
      return pane?.location.href.replace(location.origin, '');
    }, `#frame-${side}`);
}

/** Sends the shell messages, in one burst, as the page in that pane would. */
export async function postFrom(page: Page, side: Side, ...messages: object[]): Promise<void> {
  const pane = await paneOf(page, side);
  await pane.evaluate((all) => {
    for (const message of all) parent.postMessage(message, location.origin);
  }, messages);
}

export function expectToast(page: Page, message: string): Promise<void> {
  return expect.poll(() => page.locator('.hub-toast').textContent()).toBe(message);
}
