import type { Page } from 'playwright-core';
import { signUp, startTestBackend } from '../../../backend/testing';
import { pointAt } from '../../testing/point-at';
import type { Measurements } from '../measurement';
import { timeToType } from '../notebook';
import { sermon } from './builder';

const NOTES = '#rich_s10 .bx-editor-content';
/** Until then, a key has been joined with the others' text, sent, saved and kept. */
const FOLLOWS_MS = 2500;

export const measurements: Measurements = async ({ newPage }) => {
  const service = await startTestBackend();
  const { data } = await (await signUp(service)).client.auth.getSession();
  const doc = sermon('Grace', 20);
  const storage = { 'zan-auth-v1': JSON.stringify(data.session), bx_docs_v1: JSON.stringify([doc]) };
  const page = await newPage({ storage, permissions: ['local-network-access'] });
  await page.route('**/shared/account.js*', pointAt(service));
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
    { name: 'type a key into a shared sermon of 10,000 words', target: 16, run: () => longestWait(page) },
  ];
};

/** The longest that the next key may have to wait, whenever it comes. */
async function longestWait(page: Page): Promise<number> {
  const key = await timeToType(page, NOTES, 'a');
  const later = await page.evaluate(async (duration) => {
    const end = performance.now() + duration;
    let longest = 0;
    for (let last = performance.now(); last < end; ) {
      await new Promise((next) => setTimeout(next));
      longest = Math.max(longest, performance.now() - last);
      last = performance.now();
    }
    return longest;
  }, FOLLOWS_MS);
  return Math.max(key, later);
}
