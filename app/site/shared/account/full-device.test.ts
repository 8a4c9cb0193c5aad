import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { openBuilder, withDocs } from '../../../../tools/testing/builder';
import { openNotebookPage } from '../../../../tools/testing/notebook-page';
import type { PageOptions } from '../../../../tools/testing/page';
import { lookAgain, service, settle, signedIn } from '../../../../tools/testing/service';
import { exhaustStorage } from '../../../../tools/testing/storage';
import { aNote } from '../../notebook/core/test-notes';

const begun = 'Ruth gleans in the field.';
const section = { id: 's1', type: 'point', title: 'One', notes: begun };

test.each([
  {
    tool: 'notebook',
    open: (options: PageOptions) => openNotebookPage([aNote('ruth', { body: begun })], options),
    text: '#nb-body',
  },
  {
    tool: 'sermon_builder_docs',
    open: (options: PageOptions) =>
      openBuilder([], {
        ...options,
        storage: { ...options.storage, ...withDocs({ id: 'd1', sections: [section] }) },
      }),
    text: '.bx-editor-content',
  },
])(
  '$tool: what is written while storage is full is there after a reload without a connection, and stays',
  async ({ tool, open, text }) => {
    const user = await signUp(service);
    const page = await open(await signedIn(user));
    const type = async (words: string) => {
      await page.locator(text).first().click();
      await page.keyboard.press('Control+End');
      await page.keyboard.type(words);
    };
    const shown = (where: Page) =>
      where
        .locator(text)
        .first()
        .evaluate((field) => (field as HTMLTextAreaElement).value ?? field.textContent);
    const inAccount = async () =>
      JSON.stringify(
        (await user.client.from('user_saves').select('data').eq('tool', tool).maybeSingle()).data,
      );
    await settle(page);
    await exhaustStorage(page);
    const long = ` She gathers among the sheaves ${'after the reapers '.repeat(3)}until even.`;
    await type(long);
    await settle(page);
    expect(await inAccount()).toContain(long);

    const anyOfService = `${service.origin}/**`;
    await page.context().route(anyOfService, (route) => route.abort());
    await page.reload();
    await expect.poll(() => shown(page)).toContain(long.trim());
    await type(' Boaz asks.');
    await page.clock.runFor(3000);
    await page.context().unroute(anyOfService);
    await lookAgain(page);
    const all = `${begun}${long} Boaz asks.`;
    expect((await shown(page)).trim()).toBe(all);
    expect(await inAccount()).toContain(all);
  },
);
