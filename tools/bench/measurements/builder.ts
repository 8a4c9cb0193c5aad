import type { Page } from 'playwright-core';
import { normDoc } from '../../../app/site/builder/core/normalise';
import type { Measurements } from '../measurement';
import { timeToOpen, timeToType } from '../timing';

const NOTES = '#rich_s10 .bx-editor-content';

/** Five paragraphs of a hundred words, with some formatting. */
function notes(): string {
  const words = 'The father saw him a great way off and ran. ';
  const runs = [
    { type: 'text', text: words.repeat(4) },
    { type: 'text', text: words, marks: [{ type: 'bold' }] },
    { type: 'text', text: words.repeat(5) },
  ];
  return JSON.stringify({ type: 'doc', content: Array(5).fill({ type: 'paragraph', content: runs }) });
}

/** Every section has 500 words. */
export function sermon(title: string, length: number) {
  const section = (_: unknown, index: number) => ({
    id: `s${index}`,
    title: `Point ${index}`,
    notes: notes(),
  });
  return normDoc({ title, sections: Array.from({ length }, section) });
}

/** A sermon of 10,000 words, and 99 of 2,000. */
function library(): string {
  return JSON.stringify(
    Array.from({ length: 100 }, (_, index) => sermon(`Sermon ${index}`, index === 0 ? 20 : 4)),
  );
}

export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage({ storage: { bx_docs_v1: library() } });
  const open = () => page.goto('/builder/', { waitUntil: 'networkidle' });
  return [
    {
      name: 'open a sermon of 10,000 words among 100',
      target: 300,
      run: () => timeToOpen(page, '/builder/', NOTES),
    },
    { name: 'type a key into it', target: 16, run: () => open().then(() => timeToType(page, NOTES, 'a')) },
    { name: 'save it', run: () => open().then(() => timeToSave(page)) },
  ];
};

/** How long a save takes: a key that falls into it waits as long. */
async function timeToSave(page: Page): Promise<number> {
  await timeToType(page, NOTES, 'a');
  return page.evaluate(() => {
    const start = performance.now();
    document.dispatchEvent(new KeyboardEvent('keydown', { key: 's', ctrlKey: true }));
    return performance.now() - start;
  });
}
