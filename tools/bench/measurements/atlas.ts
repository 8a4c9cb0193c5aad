import type { Page } from 'playwright-core';
import type { Measurements } from '../measurement';
import { timeToOpen } from '../timing';

/** The frames a second that count as smooth: a screen that shows sixty is measured a little below. */
const SMOOTH = 57;

export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage({ viewport: { width: 1440, height: 900 } });
  return [
    {
      name: 'open the atlas',
      target: 400,
      run: () => timeToOpen(page, '/atlas/', '#map:has(.painted) .place-dot'),
    },
    { name: 'switch to the slowest map', target: 100, run: () => slowestSwitch(page) },
    { name: 'drag the map', unit: '/s', target: SMOOTH, run: () => framesWhile(page, 'dragging') },
    { name: 'zoom the map', unit: '/s', target: SMOOTH, run: () => framesWhile(page, 'zooming') },
    { name: 'play a tour', unit: '/s', target: SMOOTH, run: () => framesWhile(page, 'touring') },
  ];
};

async function openAtlas(page: Page, set: string): Promise<void> {
  await page.goto('about:blank');
  await page.goto(`/atlas/#tool=${set}`);
  await page.locator('#map .painted').first().waitFor();
}

/** From the wish for a set to its first frame, in milliseconds. */
async function slowestSwitch(page: Page): Promise<number> {
  await openAtlas(page, 'geography');
  return page.evaluate(async () => {
    let slowest = 0;
    for (const { id } of window.TOOLS ?? []) {
      await new Promise((rested) => setTimeout(rested, 300));
      const start = performance.now();
      window.loadTool?.(id);
      await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
      slowest = Math.max(slowest, performance.now() - start);
    }
    return slowest;
  });
}

/** Frames a second over two seconds on Paul's map, the fullest. */
async function framesWhile(page: Page, doing: 'dragging' | 'zooming' | 'touring'): Promise<number> {
  await openAtlas(page, 'paul');
  return page.evaluate(async (doing) => {
    const map = window._atlasMap;
    if (doing === 'touring') {
      window.AtlasPlayback?.start();
      // The tour begins with a rest. When that is over, the marker is on its way.
      await new Promise((rested) => setTimeout(rested, 1800));
    }
    const start = performance.now();
    if (doing === 'dragging') map?.panBy([900, 200], { duration: 2, easeLinearity: 1 });
    if (doing === 'zooming')
      for (const [turn, step] of [1, 1, -1, -1].entries()) setTimeout(() => map?.zoomIn(step), turn * 500);
    let frames = 0;
    for (; performance.now() - start < 2000; frames++) await new Promise(requestAnimationFrame);
    return (frames * 1000) / (performance.now() - start);
  }, doing);
}
