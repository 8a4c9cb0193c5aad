/*
 * Runs the same three searches on four lists of the user's own work. Each query has to be matched
 * by meaning: the entry to be found has the reference Luke 15:20 but neither “prodigal” nor
 * “repentance” in its words, and “projector cable” must find nothing.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { withDocs } from '../../../tools/testing/builder';
import { openPage } from '../../../tools/testing/page';
import { signedInOffline } from '../../../tools/testing/well-filled';

const mark = { id: 'm', type: 'highlight', ref: 'Luke 15:20', color: 'green', note: '', tool: 'read', at: 1 };
const message = {
  id: 'msg',
  title: 'Coming home',
  body: 'Read Luke 15:20 first',
  createdAt: 1,
  updatedAt: 1,
};
/**
 * The archive, the messages and the highlights each get one entry with Luke 15:20 and one on Ruth,
 * which shows that a search leaves out what doesn't fit.
 */
const storage = {
  ...signedInOffline(),
  ...withDocs({ id: 'a', title: 'Coming home', mainText: 'Luke 15:20' }, { id: 'b', title: 'Ruth' }),
  zan_library_v1: JSON.stringify({ items: [mark, { ...mark, id: 'n', ref: 'Ruth 1:16' }] }),
  qv_message_bank_v1: JSON.stringify({ messages: [message, { ...message, id: 'other', body: 'Ruth' }] }),
};

const openMessages = (page: Page) => page.getByRole('tab', { name: 'Message Bank' }).click();
const openMarks = (page: Page) => page.evaluate(() => window.ZanLibrary?.open());
const openNotes = (page: Page) => page.evaluate(() => window.QvNotesPanel?.open());

test.each<[string, string, string, string, string, ((page: Page) => Promise<void>)?]>([
  ['the sermon archive', '/sermon/', '#sa-q', '.sa-row h2', 'Coming home'],
  ['the messages', '/journey/', '#jnMessageBank [type=search]', '.mb-card p', message.body, openMessages],
  ['the highlights', '/read/', '.zan-lib-search', '.zan-lib-item a', 'Luke 15:20', openMarks],
  ['the verse notes', '/read/', '.qv-ntp-tools input', '.qv-ntp-list a', 'Luke 15:20', openNotes],
])(
  'a search of %s knows which passage a story is, and which ones treat of a subject',
  async (_, address, field, rows, found, open) => {
    const page = await openPage(address, { storage });
    // The archive shows its list at its address. The other three have a tab or a panel to open
    // first.
    await open?.(page);
    // The query without a result stands between the two others, so the row expected for the third
    // has to be found anew and can't be left over from the first.
    for (const [query, expected] of [
      ['the prodigal son', [found]],
      ['projector cable', []],
      ['repentance', [found]],
    ] as const) {
      await page.locator(field).fill(query);
      await expect.poll(() => page.locator(rows).allInnerTexts()).toEqual(expected);
    }
  },
);
