/*
 * Measures typing delay in a sermon that is shared with a session. Setup puts the document into
 * page storage, signs in, starts a session, shares the sermon through the dialog and types one
 * letter to get the joining under way. Only when local storage holds a joined document is the
 * measurement handed out, and its runs go on typing into that same page.
 */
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
  await page.evaluate(() => window.QvCollab?.startSession());
  await page.getByRole('checkbox', { name: doc.title }).check();
  await page.getByRole('combobox').and(page.locator('dialog *')).selectOption('collaborate');
  await page.getByRole('button', { name: 'Share 1 item' }).click();
  await page.locator(NOTES).click();
  await page.keyboard.type('a');
  // The copy here and the session's text have been joined.
  await page.waitForFunction(() =>
    localStorage.getItem('qv_collab_documents_v1')?.includes('"documents":{"'),
  );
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
        // The time is taken from when the key was due, not from when the timer fired. If other
        // work holds the page 20 ms past that moment and the insertion takes 5, the key counts as
        // 25 ms.
        const due = performance.now() + pause;
        await new Promise((next) => setTimeout(next, pause));
        document.execCommand('insertText', false, 'a');
        // Reading the box forces layout now, so its cost falls within this key's time.
        element.getBoundingClientRect();
        times.push(performance.now() - due);
      }
      // The median: of 25 sorted times, the one at index 12.
      return times.sort((one, other) => one - other)[Math.floor(count / 2)] ?? 0;
    },
    [KEYS, PAUSE_MS] as const,
  );
}
