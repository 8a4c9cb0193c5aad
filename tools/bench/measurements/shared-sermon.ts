import type { Page } from 'playwright-core';
import { startTestBackend } from '../../../backend/testing';
import type { Measurements } from '../measurement';
import { pageOfSomebody } from '../signed-in';
import { sermon } from './builder';

const NOTES = '#rich_s10 .bx-editor-content';
const KEYS = 25;
const PAUSE_MS = 110;

export const measurements: Measurements = async ({ newPage }) => {
  const doc = sermon('Grace', 20);
  const page = await pageOfSomebody(newPage, await startTestBackend(), { bx_docs_v1: JSON.stringify([doc]) });
  await page.goto('/builder/');
  await page.evaluate(() => window.CloudAccount?.ready);
  await page.evaluate(async ({ id, title, sections }) => {
    await window.QvCollab?.startSession();
    const shared = sections.map(({ id, kind, title, notes }) => ({
      id,
      type: kind,
      title,
      notes,
      verses: [],
    }));
    await window.QvCollab?.shareResource({
      resourceType: 'builder_doc',
      resourceId: id,
      title,
      shareMode: 'collaborate',
      snapshot: { sections: shared },
    });
  }, doc);
  // The copy here and the session's text have been joined.
  await page.waitForFunction(() => localStorage.getItem('qv_collab_documents_v1')?.includes('"agreed":{"'));
  return [
    { name: 'type a key into a shared sermon of 10,000 words', target: 16, run: () => timeOfKey(page) },
  ];
};

/** What a key takes from the moment when it is pressed, while those before it are being joined, sent, saved and kept. */
function timeOfKey(page: Page): Promise<number> {
  return page.locator(NOTES).evaluate(
    async (element, [count, pause]) => {
      element.focus();
      const times: number[] = [];
      for (let key = 0; key < count; key++) {
        const due = performance.now() + pause;
        await new Promise((next) => setTimeout(next, pause));
        document.execCommand('insertText', false, 'a');
        element.getBoundingClientRect();
        times.push(performance.now() - due);
      }
      return times.sort((one, other) => one - other)[Math.floor(count / 2)] ?? 0;
    },
    [KEYS, PAUSE_MS] as const,
  );
}
