/*
 * Types, pastes and composes in the fields of real pages, then checks their text, undo, scroll
 * position and drawn caret. Where two windows matter, the second is a page of the first one's
 * context, so both share storage and what one writes can reach the other. Those tests depend on
 * their order: the first text is written before the second window loads, and a caret is placed
 * before the other window's words arrive. Changes from the other window come at no fixed moment,
 * so they are polled for.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { keys, openBuilder, paste } from '../../../../tools/testing/builder';
import { openPage } from '../../../../tools/testing/page';
import { service, signedIn } from '../../../../tools/testing/service';
import { WAS_TYPE } from './clipboard';

const openSignedIn = async (address: string) => openPage(address, await signedIn(await signUp(service)));
const openVerse = (page: Page) => page.getByRole('button', { name: /Add my study note/ }).click();
const openJournal = (page: Page) => page.evaluate(() => window.ZanExplorerOverlay?.open({ tab: 'journal' }));
const openMapNotes = (page: Page) => page.evaluate(() => window.AtlasNotes?.open());

// After the selector come up to two steps: the first opens the field in the first window, the
// second does so in the other once it has loaded. A row without a step needs none there, as with
// the verse, whose second window shows its note by itself.
test.each<[string, () => Promise<Page>, string, ...((page: Page) => Promise<void>)[]]>([
  ['a jotted note', () => openSignedIn('/journey/message-bank.html'), '.mb-quick textarea'],
  ['a verse’s note', () => openPage('/read/#b=JHN&c=3&v=16'), '#unote-area', openVerse],
  ['the journal', () => openPage('/read/'), '#eovJrTxt', openJournal, openJournal],
  ['a note on a map', () => openPage('/atlas/'), '#notesText', openMapNotes, openMapNotes],
  ['a sermon’s title', () => openBuilder([{ id: 'd', title: 'A' }]), '.bx-title-in >> nth=0'],
])(
  'who writes %s goes on at their place when another window adds to it',
  async (_, open, field, ...steps) => {
    const here = await open();
    const there = await here.context().newPage();
    // Gives a function and not a text, because `expect.poll` calls it again until the value fits.
    const textIn = (page: Page) => () => page.inputValue(field);
    await steps[0]?.(here);
    await here.fill(field, 'First. Last.');
    // Timers due within this second fire now, before the other window loads the text.
    await here.clock.runFor(1000);
    await there.goto(here.url());
    await steps[1]?.(there);
    await expect.poll(textIn(there)).toBe('First. Last.');
    await here.focus(field);
    // Seven back from the end of these 12 letters is place 5, between `First` and its full stop.
    await keys(here, '{Control+End}{ArrowLeft*7}');
    await there.focus(field);
    await keys(there, '{Control+End} More.');
    await there.clock.runFor(1000);
    await expect.poll(textIn(here)).toBe('First. Last. More.');
    // All of this is one stretch: the comma has no letter before it, so the space behind it
    // doesn't end a phrase, and one undo takes back the whole.
    await here.keyboard.type(', I think');
    expect(await textIn(here)()).toBe('First, I think. Last. More.');
    await here.keyboard.press('Control+z');
    expect(await textIn(here)()).toBe('First. Last. More.');
  },
);

test('the end of a long paragraph is in sight once it is pasted, also where a field scrolls its own text', async () => {
  const page = await openPage('/read/');
  await openJournal(page);
  const journal = page.locator('#eovJrTxt');
  await journal.fill('He says:');
  await paste(page, 'In the beginning was the Word. '.repeat(60), 'text/plain');
  // What is still left to scroll below the visible part: 0 at the very end, with some pixels
  // allowed for padding.
  const left = await journal.evaluate((text) => text.scrollHeight - text.clientHeight - text.scrollTop);
  expect(left).toBeLessThan(20);
});

test('behind a whole line that was pasted, the caret is seen where the next letter begins another', async () => {
  const page = await openPage('/read/');
  await openJournal(page);
  const journal = page.locator('#eovJrTxt');
  await journal.fill('- one\n- ');
  await paste(page, 'lines', WAS_TYPE, '- one\n');
  // The caret below the line is drawn as a background of the field, so its style is the only place
  // to see it.
  const bar = () => journal.evaluate((text) => getComputedStyle(text).backgroundImage);
  await expect.poll(bar).toContain('gradient');
  await keys(page, 'two');
  expect(await journal.inputValue()).toBe('- one\n- one\n- two');
  await expect.poll(bar).toBe('none');
});

test('whoever comes back to a text begins a new step', async () => {
  const page = await openPage('/read/');
  await openJournal(page);
  // Without the visit to the other field, ` and truth` would go on with `Grace`: same kind of key,
  // same place, and no phrase ended. Leaving the field ends the stretch.
  for (const [field, words] of [
    ['#eovJrTxt', 'Grace'],
    ['#eovJrRef', 'John 1'],
    ['#eovJrTxt', ' and truth'],
  ] as const) {
    await page.focus(field);
    await page.keyboard.type(words);
  }
  await page.keyboard.press('Control+z');
  expect(await page.inputValue('#eovJrTxt')).toBe('Grace');
});

test('who adds to a text’s end in another window goes on behind that', async () => {
  const here = await openPage('/read/');
  const there = await here.context().newPage();
  await openJournal(here);
  await here.fill('#eovJrTxt', 'First.');
  await there.goto(here.url());
  await openJournal(there);
  // Playwright has each page believe that it is the one in front.
  await here.evaluate(() => Object.assign(document, { hasFocus: () => false }));
  await there.focus('#eovJrTxt');
  await keys(there, '{Control+End} Second.');
  // The caret stood at the end, place 6, and the window counts as not in front, so it moves on to
  // place 14. If it stayed beside its old words, ` Third.` would land before ` Second.`.
  await expect.poll(() => here.inputValue('#eovJrTxt')).toBe('First. Second.');
  await here.keyboard.type(' Third.');
  expect(await here.inputValue('#eovJrTxt')).toBe('First. Second. Third.');
});

test('who composes a word while another window adds to the text loses no letter of either', async () => {
  const here = await openPage('/read/');
  const there = await here.context().newPage();
  const textIn = (page: Page) => () => page.inputValue('#eovJrTxt');
  await openJournal(here);
  await here.fill('#eovJrTxt', 'Grace. Last.');
  await there.goto(here.url());
  await openJournal(there);
  await here.focus('#eovJrTxt');
  await keys(here, '{Control+End}{ArrowLeft*7}');
  // Playwright's own keyboard can't hold a composition open, so the test speaks to Chromium's
  // protocol directly.
  const keyboard = await here.context().newCDPSession(here);
  const compose = (text: string) =>
    keyboard.send('Input.imeSetComposition', {
      text,
      selectionStart: text.length,
      selectionEnd: text.length,
    });
  await compose('ni');
  // Not awaited yet: the listener has to be there before the other window types. A storage event
  // reaches only the windows that didn't write the change.
  const isHeard = here.evaluate(
    () =>
      new Promise<void>((resolve) => {
        window.addEventListener('storage', ({ newValue }) => newValue?.includes('More.') && resolve());
      }),
  );
  await there.focus('#eovJrTxt');
  await keys(there, '{Control+Home}Now: {Control+End} More.');
  await isHeard;
  // The other window's text is waiting by now, and the composition has to go on undisturbed by it.
  for (const text of ['nih', 'niha']) await compose(text);
  // Committing ends the composition, and only then are both texts joined. `Now: ` has moved the
  // place behind `Grace` from 5 to 10, where the composed word must stand.
  await keyboard.send('Input.insertText', { text: '你好' });
  await expect.poll(textIn(here)).toBe('Now: Grace你好. Last. More.');
  await expect.poll(textIn(there)).toBe('Now: Grace你好. Last. More.');
});
