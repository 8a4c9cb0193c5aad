/*
 * Checks in a browser how the notebook works beside other pages: which note takes what pushRef
 * sends, how dragged, dropped and pasted verses are worded in a note, and that panes keep their
 * notes over a reload. Most tests open two panes, #frame-L on the left and #frame-R on the right,
 * on notes given beforehand. What a pane shows is mostly polled, since it follows an action a
 * moment later.
 */
import type { Locator } from 'playwright-core';
import { expect, test } from 'vitest';
import { another, expectToast, press, stored, withNotes } from '../../../tools/testing/notebook-page';
import { openPage } from '../../../tools/testing/page';
import { openSplit, paneOf } from '../../../tools/testing/split';
import { aNote } from './core/test-notes';
import { encryptBody } from './locking/cipher';

test('after a reload each pane has its own note again', async () => {
  const notes = ['Ruth', 'Boaz', 'Naomi'].map((id) => aNote(id));
  // The left pane starts on Naomi and the right one on no named note. Both then move to other
  // notes, so the reload has to bring back what was chosen last, not what the first addresses
  // said.
  const page = await openSplit('/notebook/?note=Naomi', '/notebook/', withNotes(notes));
  const pane = (side: 'L' | 'R') => page.frameLocator(`#frame-${side}`);
  const titles = () =>
    Promise.all([pane('L'), pane('R')].map((one) => one.locator('#nb-title').inputValue()));
  await pane('L').locator('.nb-card[data-id="Ruth"]').dispatchEvent('click');
  await pane('R').locator('.nb-card[data-id="Boaz"]').dispatchEvent('click');
  await expect.poll(titles).toEqual(['Ruth', 'Boaz']);
  // The layout takes the panes' places in a moment later.
  await expect.poll(() => page.url()).toMatch(/Ruth.*Boaz/);
  await page.reload();
  await expect.poll(titles).toEqual(['Ruth', 'Boaz']);
});

test('what is sent goes into the note in the other pane, or the one last written in, not into one that was looked at', async () => {
  const gift = aNote('Naomi', { gift: 'From Ruth', updatedAt: 1, createdAt: 1 });
  const page = await openSplit('/', '/notebook/?note=Ruth', withNotes([aNote('Ruth'), aNote('Boaz'), gift]));
  const pane = page.frameLocator('#frame-R');
  // Boaz is opened and closed again before each sending, so he is always the note that was only
  // looked at and would be the wrong one to receive the verse. What happens in between is run
  // after the closing.
  const lookAndSend = async (ref: string, meanwhile = async () => {}) => {
    await page.evaluate(() => window.BibleNotebook?.openNoteById('Boaz'));
    await press(page, 'Close');
    await meanwhile();
    await page.evaluate((verse) => window.BibleNotebook?.pushRef(verse), ref);
  };
  // The pane must already show Ruth, or the verse could be sent before there is an open note to
  // take it.
  await expect.poll(() => pane.locator('#nb-title').inputValue()).toBe('Ruth');
  await lookAndSend('Ruth 1:16');
  await expectToast(page, 'Added Ruth 1:16 to “Ruth”');
  // It is seen there, and no drawer covers that.
  await expect.poll(() => pane.locator('.nb-refs').innerText()).toMatch('Ruth 1:16');
  expect(await page.locator('.bn-panel').isVisible()).toBe(false);
  // The receiver follows the pane: once Naomi is open there, the next verse goes to her.
  await pane.locator('.nb-card[data-id="Naomi"]').dispatchEvent('click');
  await lookAndSend('Ruth 1:20');
  await expectToast(page, 'Added Ruth 1:20 to “Naomi”');

  // From here on no pane lies beside the reader. The notebook is open in a page of its own, and
  // typing in it is what makes Ruth the note last written in.
  await page.goto('/read/');
  const other = await another(page, '/notebook/?note=Ruth');
  await lookAndSend('Ruth 2:4', async () => {
    await other.locator('#nb-body').pressSequentially('Go');
    // Waits until the typing has reached the storage, from which the sending page can learn of it.
    await expect.poll(async () => (await stored(page)).activeNoteId).toBe('Ruth');
  });
  await expectToast(page, 'Added Ruth 2:4 to “Ruth”');
});

test('the first thing that is sent to an empty notebook is seen in the pane that has it open', async () => {
  const page = await openSplit('/read/#b=JHN&c=3', '/notebook/', {});
  const pane = page.frameLocator('#frame-R');
  // The notebook has to be open before anything is sent, for the test is about a pane that is
  // already there.
  await pane.locator('#nb-editor').waitFor();
  // The verse is sent from the left pane's own window, as a reader in that pane would do it, and
  // not from the page around both panes.
  await (await paneOf(page, 'L')).evaluate(() => window.BibleNotebook?.pushRef('John 3:16'));
  await expectToast(page, 'Added John 3:16 to a new note');
  await expect.poll(() => pane.locator('.nb-refs').innerText()).toMatch('John 3:16');
  expect(await page.locator('.bn-panel').isVisible()).toBe(false);
});

test('what is sent goes into no note that came into the editor as another was put away', async () => {
  const page = await openPage('/notebook/?note=Ruth', withNotes([aNote('Boaz'), aNote('Ruth')]));
  const title = () => page.locator('#nb-title').inputValue();
  await expect.poll(title).toBe('Ruth');
  // Archiving Ruth brings Boaz into the editor without anybody having chosen him. The verse must
  // therefore make a new note instead of going to Boaz.
  await page.getByLabel('Status').selectOption('Archived');
  await expect.poll(title).toBe('Boaz');
  await page.goto('/read/');
  await page.evaluate(() => window.BibleNotebook?.pushRef('Hosea 14:1'));
  await expectToast(page, 'Added Hosea 14:1 to a new note');
});

test('a note that the notebook only showed as it opened takes what is sent once somebody has clicked into it', async () => {
  const page = await openPage('/notebook/', withNotes([aNote('Boaz')]));
  // Leaves the notebook for the reader first, so what is sent has to find its note without an open
  // editor.
  const send = async (ref: string, place: string) => {
    await page.goto('/read/');
    await page.evaluate((verse) => window.BibleNotebook?.pushRef(verse), ref);
    await expectToast(page, `Added ${ref} to ${place}`);
  };
  await page.locator('#nb-body').waitFor();
  await send('Ruth 2:4', 'a new note');
  // Takes the first sending back, so that the click into the body is what sets the second round
  // apart.
  await press(page, 'Undo');
  await page.goto('/notebook/');
  await page.locator('#nb-body').click();
  await send('Ruth 2:5', '“Boaz”');
});

test('whoever sends a long passage from the reader sees it arrive below the sentence that they wrote', async () => {
  const page = await openSplit('/read/#b=JHN&c=3', '/notebook/?note=Ruth', withNotes([aNote('Ruth')]));
  const pane = page.frameLocator('#frame-R');
  await pane.locator('#nb-body').pressSequentially('Grace comes first.');
  // The click takes the focus out of the note and into the reader before the passage is sent.
  await page.frameLocator('#frame-L').locator('.verse').first().click();
  await (await paneOf(page, 'L')).evaluate(() => window.BibleNotebook?.pushRef('John 3:16-21'));
  await pane.locator('.nb-ref').waitFor();
  // Tests the point 5 pixels inside the element's top left corner. If something covers it, another
  // element is found there; if it is scrolled out of the window, elementFromPoint gives null. Both
  // make this false.
  const inSight = (selector: string) =>
    pane.locator(selector).evaluate((element) => {
      const { left, top } = element.getBoundingClientRect();
      return element.contains(document.elementFromPoint(left + 5, top + 5));
    });
  // Both must hold at once: the new reference has come into view, and the sentence written before
  // it hasn't been pushed out.
  expect([await inSight('#nb-body'), await inSight('.nb-ref-name')]).toEqual([true, true]);
});

test('verses that are selected by hand, from the title on, arrive in a note with their numbers and their reference', async () => {
  const notes = withNotes([aNote('Ruth', { body: 'Who may come?' })]);
  const page = await openSplit('/read/#b=PSA&c=24', '/notebook/?note=Ruth', notes);
  const [reader, body] = [await paneOf(page, 'L'), page.frameLocator('#frame-R').locator('#nb-body')];
  await reader.locator('#v-2').waitFor();
  await body.waitFor();
  await reader.evaluate(() => {
    // The selection starts in the chapter's title and ends after the last child of verse 2. The
    // title is thus part of what is dragged, yet the text expected below begins with verse 1.
    const [title, end] = ['chapterTitle', 'vt-2'].map((id) => document.getElementById(id));
    if (title && end) getSelection()?.setBaseAndExtent(title, 0, end, end.childNodes.length);
  });
  // Playwright gives boxes in the coordinates of the whole page, even for elements within a frame,
  // so one mouse can go from pane to pane with them.
  const placeOf = async (place: Locator) => {
    const { x = 0, y = 0 } = (await place.boundingBox()) ?? {};
    return [x + 200, y + 20] as const;
  };
  await page.mouse.move(...(await placeOf(reader.locator('#vt-1'))));
  await page.mouse.down();
  // The moves in between let the browser begin a drag and carry it across the border of the
  // frames; a single jump might not.
  await page.mouse.move(...(await placeOf(body)), { steps: 9 });
  await page.mouse.up();
  await expect
    .poll(() => body.inputValue())
    .toMatch(/^Who may come\?\n> 1\.\s.* therein\.\n> 2\.\s.* floods\. {2}— Psalms 24:1-2\n$/);
  // The caret goes up to the last quoted line, to its end, and on to a new line. The x must stand
  // there alone, without a quotation mark carried over from the line above.
  for (const key of ['ArrowUp', 'End', 'Enter', 'x']) await body.press(key);
  expect(await body.inputValue()).toMatch(/24:1-2\nx\n$/);

  // The second item has its number already, so the pasted verse loses its leading 16, and the 17
  // within the text is put in brackets. Left as they were, the numbers would read as further items
  // of the list.
  await body.fill('1. One\n2. ');
  await body.evaluate((field) => {
    const clipboardData = new DataTransfer();
    // The custom type marks the data but holds only an empty object here, so the words expected
    // below can come from the plain text alone.
    clipboardData.setData('application/x-bx-verse', '{}');
    clipboardData.setData('text/plain', '16. For God\n17. For God  — John 3:16-17');
    field.dispatchEvent(new ClipboardEvent('paste', { clipboardData, cancelable: true }));
  });
  expect(await body.inputValue()).toBe('1. One\n2. For God [17] For God  — John 3:16-17');
  await body.fill('1. One\n2. Two');
  await body.evaluate((field) => {
    const dataTransfer = new DataTransfer();
    dataTransfer.setData('application/x-bx-verse', '{}');
    dataTransfer.setData('text/plain', '16. For God\n17. For God  — John 3:16-17');
    const { left, top } = field.getBoundingClientRect();
    // The point lies in the first line, somewhere among or after its words. That is why the
    // pattern below allows text on both sides of the verse, but wants the second item unchanged.
    const [clientX, clientY] = [left + 200, top + 20];
    field.dispatchEvent(new DragEvent('drop', { dataTransfer, clientX, clientY, cancelable: true }));
  });
  expect(await body.inputValue()).toMatch(/^1\. .*For God \[17\] For God {2}— John 3:16-17.*\n2\. Two$/);
});

test('a part of a verse arrives with its reference, but amid a sentence as its words, and a few of them between spaces', async () => {
  const notes = withNotes([aNote('Ruth', { body: 'He tells them gladly' })]);
  const page = await openSplit('/read/#b=JHN&c=3', '/notebook/?note=Ruth', notes);
  const [reader, body] = [await paneOf(page, 'L'), page.frameLocator('#frame-R').locator('#nb-body')];
  await reader.locator('#v-16').waitFor();
  await body.waitFor();
  /** Drags what is selected of a verse, of which the ends may be within words, to a letter of the note. */
  const drag = async (verse: number, [from, to]: [number, number], letter: number) => {
    // Runs within the reader's frame and gives back the point at which the mouse takes hold of the
    // selection.
    const start = await reader.evaluate(
      ([number, first = 0, last = 0]) => {
        const verse = document.getElementById(`vt-${number}`) as HTMLElement;
        verse.scrollIntoView({ block: 'center' });
        const selection = getSelection() as Selection;
        // The selection is built by counting characters from the start of the verse. In verse 16,
        // 45 to 58 covers “only begotten”.
        selection.collapse(verse, 0);
        for (let at = 0; at < first; at++) selection.modify('move', 'forward', 'character');
        for (let at = first; at < last; at++) selection.modify('extend', 'forward', 'character');
        const range = selection.getRangeAt(0);
        const { left, top } = range.getClientRects()[0] ?? new DOMRect();
        // Rectangles are measured from the frame's own corner, while the mouse moves in the outer
        // page, so the frame's place is added. The 12 and 8 pixels put the press inside the
        // selected words: beside them it would start a new selection instead of a drag.
        const pane = frameElement?.getBoundingClientRect() ?? new DOMRect();
        return [pane.left + left + 12, pane.top + top + 8] as const;
      },
      [verse, from, to],
    );
    const end = await body.evaluate((field, at) => {
      const { left, top } = field.getBoundingClientRect();
      const pane = frameElement?.getBoundingClientRect() ?? new DOMRect();
      let x = left;
      // Goes right pixel by pixel until the caret under the point has reached the wanted letter.
      // Where no caret is found, the fallback equals the target and ends the loop.
      while ((document.caretPositionFromPoint(x, top + 14)?.offset ?? at) < at) x++;
      return [pane.left + x, pane.top + top + 14] as const;
    }, letter);
    await page.mouse.move(...start);
    await page.mouse.down();
    await page.mouse.move(...end, { steps: 9 });
    await page.mouse.up();
  };
  // Two words, into the midst of another.
  await drag(16, [45, 58], 5);
  await expect.poll(() => body.inputValue()).toBe('He only begotten tells them gladly');
  // All but the first word, and a few letters, where no sentence goes on.
  await body.fill('He tells them gladly.');
  // Both ends lie within words, after the G of “God” and after “sav”, and are widened to whole
  // words. Letter 21 is the end of the note, behind a full stop, so the verse becomes a quotation
  // with its reference.
  await drag(17, [5, 105], 21);
  await expect
    .poll(() => body.inputValue())
    .toMatch(/^He tells them gladly\.\n> God sent not .* saved {2}— John 3:17\n$/);
  await body.fill('We read that he and rejoiced');
  // Letter 16 lies just before “and”, so the words need a space added behind them and none in
  // front.
  await drag(17, [4, 24], 16);
  await expect.poll(() => body.inputValue()).toBe('We read that he God sent not his Son and rejoiced');
  await body.fill('He says “”, no more');
  // Letter 9 lies between the two quotation marks, where no spaces are wanted around the words.
  await drag(17, [4, 24], 9);
  await expect.poll(() => body.inputValue()).toBe('He says “God sent not his Son”, no more');
});

test('what is sent arrives in an unlocked note beside the reader, but in none that somebody left the day before', async () => {
  const locked = { body: await encryptBody('gleans', 'password1'), encrypted: true };
  const notes = withNotes([aNote('Ruth', locked), aNote('Boaz')]);
  const page = await openSplit('/read/#b=JHN&c=3', '/notebook/?note=Ruth', notes);
  const pane = page.frameLocator('#frame-R');
  const send = async (ref: string) =>
    (await paneOf(page, 'L')).evaluate((sent) => window.BibleNotebook?.pushRef(sent), ref);
  await pane.getByRole('button', { name: 'Unlock Note' }).click();
  await pane.locator('dialog[open] input').fill('password1');
  await page.keyboard.press('Enter');
  // These words replace the unlocked text in the editor, and the reference that is sent next must
  // leave them as they are.
  await pane.locator('#nb-body').fill('gleans all day');
  await send('John 3:16');
  await expectToast(page, 'Added John 3:16 to “Ruth”');
  await pane.locator('.nb-ref').waitFor();
  expect(await pane.locator('#nb-body').inputValue()).toBe('gleans all day');
  // Both the first text and the typed one contain this word, so finding it would mean that either
  // had been stored unencrypted.
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('gleans');
});
