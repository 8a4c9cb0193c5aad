/*
 * Opens a note and then a sermon that were stored with a friend's words inside their text, and
 * checks that the page parts the words off into an element of their own. The tests then compare
 * what is shown with what leaves the page: the printed sheets for both, and the clipboard for the
 * note. The note is tried plain and locked, as its words can be parted off only once the body is
 * readable.
 */
import { expect, test } from 'vitest';
import { openBuilder } from '../../../tools/testing/builder';
import { act, expectToast, fromMoreMenu, openNotebookPage } from '../../../tools/testing/notebook-page';
import { printedSheets } from '../../../tools/testing/paper';
import { aNote } from '../notebook/core/test-notes';
import { encryptBody } from '../notebook/locking/cipher';

const share = '1e'.repeat(16);
/**
 * The blank line within the quotation matters: the words end at the closing quotation mark, not at
 * the first empty line.
 */
const gift = 'From Ann: “She is failing.\n\nTell nobody.”';

test.each([false, true])(
  'a friend’s words that came in a note’s text are beside it, and neither printed nor copied (locked: %s)',
  async (isLocked) => {
    const text = `My start.\n${gift}\n\nRuth gleans.`;
    const body = isLocked ? await encryptBody(text, 'password1') : text;
    const permissions = ['clipboard-read', 'clipboard-write'];
    const page = await openNotebookPage([aNote(`n_${share}`, { body, encrypted: isLocked })], {
      permissions,
    });
    if (isLocked) {
      await act(page, 'unlockbtn');
      await page.locator('dialog[open] input').fill('password1');
      await page.keyboard.press('Enter');
    }
    await page.locator('.hub-gift').waitFor();
    expect(await page.locator('.hub-gift p').innerText()).toBe(gift);
    // Cutting out the gift alone would leave three line breaks in a row; two are expected, so the
    // text closes up around the gap.
    expect(await page.locator('#nb-body').inputValue()).toBe('My start.\n\nRuth gleans.');
    const [sheet] = await printedSheets(page);
    expect(sheet).toContain('Ruth gleans.');
    expect(sheet).not.toMatch(/From Ann|failing|nobody/);
    await fromMoreMenu(page, 'copy');
    await expectToast(page, 'Note copied to clipboard');
    const copied = await page.evaluate(() => navigator.clipboard.readText());
    expect(copied).toContain('My start.\n\nRuth gleans.');
    expect(copied).not.toMatch(/From Ann|failing|nobody/);
  },
);

test('a friend’s words that came in a sermon stand beside it, and aren’t printed', async () => {
  // The first section's id carries this same time in base 36, which ties it to the sermon's own
  // `created`.
  const created = Date.parse('2026-03-01');
  const page = await openBuilder([
    {
      ...{ id: `d_${share}`, created, title: 'Ruth' },
      sections: [
        { id: `d_a_${created.toString(36)}`, kind: 'text', title: 'From Ann', notes: 'Tell nobody.' },
        { id: 'own', kind: 'text', title: 'Bethlehem', notes: 'Ruth gleans.' },
      ],
    },
  ]);
  expect(await page.locator('.hub-gift p').innerText()).toBe('From Ann: “Tell nobody.”');
  const printed = (await printedSheets(page)).join(' ');
  expect(printed).toContain('Ruth gleans.');
  expect(printed).not.toMatch(/From Ann|nobody/);
});
