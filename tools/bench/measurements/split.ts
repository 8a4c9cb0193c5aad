import type { Page } from 'playwright-core';
import { startTestBackend } from '../../../backend/testing';
import type { Bench, Measurements } from '../measurement';
import { pageOfSomebody } from '../signed-in';

/** A pause that is enough for what the pages fetch and prepare once they stand. */
const REST_MS = 2000;
const TWO_READERS = '/split/#L=%2Fread%2F%23b%3DACT%26c%3D1&R=%2Fread%2F%23b%3DACT%26c%3D3';

export const measurements: Measurements = async (bench) => {
  const page = await bench.newPage({ viewport: { width: 1440, height: 900 } });
  const [writer, reader] = await openCostudy(bench);
  return [
    { name: 'open the split view, both panes readable', target: 600, run: () => timeToBothPanes(page) },
    { name: 'follow a linked verse', target: 50, run: () => timeToFollow(page) },
    // A screen of 60 frames a second is counted as a little less.
    { name: 'drag the divider, frames', unit: '/s', target: 59, run: () => framesOfDrag(page) },
    { name: 'a typed letter reaches the peer', target: 100, run: () => timeToPeer(writer, reader) },
  ];
};

async function timeToBothPanes(page: Page): Promise<number> {
  await page.goto('about:blank');
  await page.goto('/split/', { waitUntil: 'commit' });
  const ready = await page.waitForFunction(() => {
    const pane = (id: string) => document.querySelector<HTMLIFrameElement>(id)?.contentDocument;
    const isReadable =
      pane('#frame-L')?.querySelector('#v-1') && pane('#frame-R')?.querySelector('.hub-chip');
    return isReadable && performance.now();
  });
  return Number(await ready.jsonValue());
}

async function openAtRest(page: Page, address: string): Promise<void> {
  await page.goto('about:blank');
  await page.goto(address);
  // The browser's own "network idle" sometimes never comes for a page with panes.
  await page.waitForTimeout(REST_MS);
}

/** From the message of one pane to the frame in which the other has the verse, in another chapter. */
async function timeToFollow(page: Page): Promise<number> {
  await openAtRest(page, TWO_READERS);
  const [, left] = page.frames();
  if (!left) throw new Error('The page has no panes.');
  return left.evaluate(async () => {
    const other = parent.document.querySelector<HTMLIFrameElement>('#frame-R')?.contentDocument;
    const start = performance.now();
    parent.postMessage({ type: 'qv:verse-open', ref: 'Acts 2:38', canonical: 'ACT.2.38' }, location.origin);
    while (!other?.querySelector('#v-38')) await new Promise((next) => setTimeout(next));
    await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
    return performance.now() - start;
  });
}

/** Frames a second while the divider between the reader and the explorer is dragged, with a move in every frame. */
async function framesOfDrag(page: Page): Promise<number> {
  await openAtRest(page, '/split/');
  await page.mouse.move(720, 400);
  await page.mouse.down();
  const rate = await page.evaluate(async (frames) => {
    const start = await new Promise<number>(requestAnimationFrame);
    let end = start;
    for (let frame = 0; frame < frames; frame++) {
      dispatchEvent(new PointerEvent('pointermove', { clientX: 720 + 300 * Math.sin(frame / 10) }));
      end = await new Promise<number>(requestAnimationFrame);
    }
    return (1000 * frames) / (end - start);
  }, 120);
  await page.mouse.up();
  return rate;
}

/** Two users of a service made for the benchmark, with a document of some pages open. */
async function openCostudy({ newPage }: Bench): Promise<[Page, Page]> {
  const service = await startTestBackend();
  async function openAsSomebody(): Promise<Page> {
    const page = await pageOfSomebody(newPage, service);
    await page.goto('/split/?costudy=BENCH2#L=%2F&R=%2F');
    await page.getByRole('button', { name: 'Join', exact: true }).click();
    await page.getByRole('tab', { name: 'Docs' }).click();
    return page;
  }
  const pages: [Page, Page] = [await openAsSomebody(), await openAsSomebody()];
  await pages[0].evaluate(() =>
    window.CostudyDocs?.createDoc({ body: 'Grace be unto you, and peace. '.repeat(300) }),
  );
  for (const page of pages) await page.getByRole('button', { name: 'Open', exact: true }).click();
  return pages;
}

async function timeToPeer(writer: Page, reader: Page): Promise<number> {
  const field = (page: Page) => page.getByLabel('Document body');
  const { length } = await field(writer).inputValue();
  const arrival = field(reader).evaluate(async (body: HTMLTextAreaElement, before) => {
    while (body.value.length <= before) await new Promise((next) => setTimeout(next));
    return Date.now();
  }, length);
  const start = await field(writer).evaluate((body) => {
    const now = Date.now();
    body.focus();
    document.execCommand('insertText', false, 'a');
    return now;
  });
  return (await arrival) - start;
}
