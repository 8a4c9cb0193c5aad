/*
 * Checks that a page reached by the Back button shows the present storage and not the field values
 * a browser may restore.
 */
import { expect, test } from 'vitest';
import { withDocs } from '../../../tools/testing/builder';
import { KEY } from '../../../tools/testing/notebook-drawer';
import { openPage } from '../../../tools/testing/page';
import { aNote } from '../notebook/core/test-notes';

test.each([
  [
    '/notebook/',
    '#nb-body',
    (body: string) => ({ [KEY]: JSON.stringify({ notes: [aNote('1', { body })] }) }),
  ],
  ['/builder/', '.bx-sec-title', (title: string) => withDocs({ id: '1', sections: [{ id: '1', title }] })],
])(
  'who goes back to %s finds what is stored by now, not what its fields held before',
  async (address, field, storing) => {
    const page = await openPage(address, { storage: storing('Joel') });
    const shown = () => page.locator(field).first().inputValue();
    await expect.poll(shown).toBe('Joel');
    await page.goto('/favicon.svg');
    // The image has the same origin and so the same localStorage, while the tool itself isn't open
    // and can't write its own state over the change.
    await page.evaluate((entries) => Object.assign(localStorage, entries), storing('Hosea'));
    await page.goBack();
    await expect.poll(shown).toBe('Hosea');
  },
);
