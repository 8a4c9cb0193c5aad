import type { Page } from 'playwright-core';
import type { Measurements } from '../measurement';

export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage();
  const afresh = async () => {
    await page.goto('about:blank');
    await page.goto('/read/', { waitUntil: 'networkidle' });
  };
  /** The second of two, on a new page: the first has loaded the files. */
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

const timeToTopic = (page: Page, name: string) => timeToVerses(page, 'topic', name);
const timeToXrefs = (page: Page, ref: string) => timeToVerses(page, 'xref', ref);

/** From opening the overlay to the first frame with the verses under that title, in milliseconds. */
function timeToVerses(page: Page, kind: 'topic' | 'xref', title: string): Promise<number> {
  return page.evaluate(
    async ([kind, title]) => {
      const start = performance.now();
      window.ZanExplorerOverlay?.open(kind === 'topic' ? { topic: title } : { tab: 'xref' });
      Object.assign(document.getElementById('eovXrIn') ?? {}, { value: title });
      document.getElementById('eovXrGo')?.click();
      const isShown = () =>
        document.querySelector('.zan-eov-title h3')?.textContent === title &&
        document.querySelector('.zan-eov-verse');
      do await new Promise(requestAnimationFrame);
      while (!isShown());
      await new Promise((drawn) => setTimeout(drawn));
      return performance.now() - start;
    },
    [kind, title],
  );
}
