import type { Page } from 'playwright-core';
import { asStorage } from '../../testing/storage';
import type { Measurements } from '../measurement';
import { timeToOpen } from '../timing';

const WORDS = 'For by grace are ye saved through faith; and that not of yourselves: it is the gift of God. ';

function threeThousandItems(): Record<string, string> {
  const many = (count: number, prefix: string, make: (index: number, time: number) => object) =>
    Array.from({ length: count }, (_, index) => ({
      id: `${prefix}${index}`,
      tags: ['grace', `series ${index % 12}`],
      ...make(index, Date.now() - index * 3_600_000),
    }));
  const paragraph = { type: 'paragraph', content: [{ type: 'text', text: WORDS.repeat(4) }] };
  const sections = Array(4).fill({ notes: JSON.stringify({ type: 'doc', content: [paragraph] }) });
  const stores = {
    bx_docs_v1: many(200, 'd', (index, updated) => ({ title: `Sermon ${index}`, sections, updated })),
    bible_study_notebook_v1: {
      notes: many(300, 'n', (index, updatedAt) => ({
        title: `Note ${index}`,
        body: WORDS.repeat(12),
        updatedAt,
      })),
    },
    zan_library_v1: { items: many(1500, 'h', (index, at) => ({ ref: `Psalms ${index}:1`, at })) },
    qv_message_bank_v1: {
      messages: many(1000, 'm', (_, updatedAt) => ({ body: WORDS.repeat(2), updatedAt })),
    },
  };
  return asStorage(stores);
}

export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage({ storage: threeThousandItems() });
  const open = () => timeToOpen(page, '/my-library/', '.ml-card');
  return [
    { name: 'open My Library with 3,000 items', target: 400, run: open },
    {
      name: 'search 3,000 items of My Library',
      target: 50,
      async run() {
        await open();
        return timeToSearch(page, 'gift');
      },
    },
  ];
};

/** From the end of the pause that the search waits for, until its cards are laid out. */
function timeToSearch(page: Page, query: string): Promise<number> {
  return page.locator('#mlSearch').evaluate(async (field, text) => {
    await document.fonts.ready;
    await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
    Object.assign(window, { setTimeout: (search: () => void) => search() });
    field.focus();
    const start = performance.now();
    document.execCommand('insertText', false, text);
    field.getBoundingClientRect();
    return performance.now() - start;
  }, query);
}
