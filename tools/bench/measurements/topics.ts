import type { Page } from 'playwright-core';
import type { Measurements } from '../measurement';

export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage();
  const afresh = async () => {
    await page.goto('about:blank');
    await page.goto('/read/', { waitUntil: 'networkidle' });
  };
  /** The time of the second of two searches on a new page: the first has loaded the files. */
  const second = async (measure: (page: Page, text: string) => Promise<number>, texts: [string, string]) => {
    await afresh();
    await measure(page, texts[0]);
    return measure(page, texts[1]);
  };
  return [
    {
      name: 'search the topics',
      target: 30,
      run: () => second(timeToSearch, ['grace', 'rightousness and forgivness of enemies']),
    },
    { name: 'open the largest topic', target: 200, run: () => second(timeToTopic, ['ABBA', 'JESUS']) },
    {
      name: "a verse's cross-references, the first time",
      target: 300,
      run: () => afresh().then(() => timeToXrefs(page, 'John 3:16')),
    },
    {
      name: "a verse's cross-references, afterwards",
      target: 100,
      run: () => second(timeToXrefs, ['John 3:16', 'Romans 5:8']),
    },
  ];
};

function timeToSearch(page: Page, text: string): Promise<number> {
  return page.evaluate(async (query) => {
    const start = performance.now();
    const result = await window.ZanTopicExplorer?.search(query);
    if (!result?.matches.length) throw new Error(`Nothing was found for "${query}".`);
    return performance.now() - start;
  }, text);
}

/** From the wish for a topic to the first frame with its verses; those further down follow. */
async function timeToTopic(page: Page, name: string): Promise<number> {
  const start = await page.evaluate((topic) => {
    const now = performance.now();
    window.ZanExplorerOverlay?.open({ topic });
    return now;
  }, name);
  return (await whenVersesShow(page, name)) - start;
}

/** How long after opening the overlay a rail presses "Find"; nobody types a reference faster. */
const RAIL_WAITS_MS = 300;

/** From the moment when "Find" is due to the frame with the related verses. */
async function timeToXrefs(page: Page, ref: string): Promise<number> {
  const start = await page.evaluate(
    ([value, wait]) => {
      const due = performance.now() + wait;
      setTimeout(() => {
        Object.assign(document.getElementById('eovXrIn') ?? {}, { value });
        document.getElementById('eovXrGo')?.click();
      }, wait);
      window.ZanExplorerOverlay?.open({ tab: 'xref' });
      return due;
    },
    [ref, RAIL_WAITS_MS] as const,
  );
  return (await whenVersesShow(page, ref)) - start;
}

/** The page's time once it has drawn verses under that title. */
function whenVersesShow(page: Page, title: string): Promise<number> {
  return page.evaluate(async (awaited) => {
    const isShown = () =>
      document.querySelector('.zan-eov-title h3')?.textContent === awaited &&
      document.querySelector('.zan-eov-verse');
    do await new Promise(requestAnimationFrame);
    while (!isShown());
    await new Promise((drawn) => setTimeout(drawn));
    return performance.now();
  }, title);
}
