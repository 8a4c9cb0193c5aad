/*
 * Copies and drags passages out of several tools, and checks what a reference field on the site or
 * another program receives. Mostly the selection is set by script and the events are made by hand
 * around a `DataTransfer`, which the page's handlers fill and the test reads back. The test of the
 * explorer's list uses the real clipboard through a key press instead.
 */
import { expect, test } from 'vitest';
import { openPage } from '../../../tools/testing/page';

test.each([
  ['/explorer/?mode=search&q=born again', '.exp-hit .hub-quote', 'John 3:3, 7'],
  ['/explorer/?topic=SHEPHERD', '.exp-verse-row .hub-quote', 'Psalms 23:1; John 10:11'],
  ['/strongs/?s=G26', '.tool-rail-item [data-passage]', 'Luke 15:20-21'],
  ['/journey/?msg=m1', '.mb-view-body [data-passage]', 'Romans 8:28, 38'],
])(
  'verses that are copied out of %s are known wherever a reference is asked for',
  async (at, verses, ref) => {
    // Both stores are filled for every row, though the tray matters to `/strongs/` and the message
    // to `/journey/`.
    const tray = [{ id: 't1', kind: 'verse', ref: 'Luke 15:20-24', source: 'Reader', addedAt: 1 }];
    const text = '28. And we know\n38. For I am';
    const verseRefs = [{ ref: 'Romans 8:28, 38', text }];
    // The body repeats the verses with a no-break space after each number and adds a line of its
    // own. Romans 8:28, 38 must be recognised all the same, without “Mine” getting into the
    // reference.
    const messages = [
      { id: 'm1', title: 'Hope', body: `${text.replaceAll('. ', '.\u00a0')}\nMine`, verseRefs },
    ];
    const page = await openPage(at, {
      storage: { builder_tray: JSON.stringify(tray), qv_message_bank_v1: JSON.stringify({ messages }) },
    });
    await page.locator(verses).nth(1).waitFor();
    const pasted = await page.evaluate((selector) => {
      const [first, second] = document.querySelectorAll(selector);
      if (!first || !second) return '';
      const field = document.createElement('input');
      field.dataset.takes = 'references';
      // While a modal dialog is open everything outside it is inert, so the field goes into the
      // dialog that holds the verses, if there is one.
      (first.closest('dialog') ?? document.body).append(field);
      // Runs from the start of the first verse to the end of the second. From a passage stored as
      // Luke 15:20-24 this leaves 15:20-21.
      getSelection()?.setBaseAndExtent(first, 0, second, second.childNodes.length);
      // Both events share this one `DataTransfer`, so the paste finds exactly what the copy has
      // written.
      const how = { clipboardData: new DataTransfer(), bubbles: true, cancelable: true };
      first.dispatchEvent(new ClipboardEvent('copy', how));
      field.dispatchEvent(new ClipboardEvent('paste', how));
      return field.value;
    }, verses);
    expect(pasted).toBe(ref);
  },
);

test('other programs get the verses of a list with the references between them, and without its buttons', async () => {
  const page = await openPage('/explorer/?mode=search&q=born again');
  const verses = page.locator('.exp-hit [data-passage]');
  await verses.nth(1).waitFor();
  await verses.evaluateAll(([first, second]) => {
    if (first && second) getSelection()?.setBaseAndExtent(first, 0, second, second.childNodes.length);
  });
  await page.keyboard.press('ControlOrMeta+c');
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(
    'John 3:3\nJesus answered and said unto him, Verily, verily, I say unto thee, Except a man be born again, he cannot see the kingdom of God.\n\nJohn 3:7\nMarvel not that I said unto thee, Ye must be born again.',
  );
});

test.each([
  ['/strongs/?s=G26', 'G26 · ἀγάπη'],
  ['/timeline/#event=pentecost', 'Day of Pentecost'],
  ['/atlas/#tool=ancient-near-east&place=nineveh', 'Nineveh'],
])(
  'what %s says has its name in a sermon or a note where all of it is dragged, and others get the words',
  async (at, name) => {
    const page = await openPage(at);
    const text = page.locator(`[data-about^="${name}"]`).first();
    await text.waitFor();
    const [note = '', plain] = await text.evaluate((said) => {
      getSelection()?.selectAllChildren(said);
      const dataTransfer = new DataTransfer();
      // Sent from the first child so that it bubbles up through the text, as a drag begun inside
      // it would.
      said.firstChild?.dispatchEvent(new DragEvent('dragstart', { dataTransfer, bubbles: true }));
      // `getData` gives an empty string for a type that was not set, so a missing note fails the
      // comparison with the name.
      return ['application/x-qv-note', 'text/plain'].map((type) => dataTransfer.getData(type));
    });
    expect(note.startsWith(name)).toBe(true);
    expect(note.endsWith(`: ${plain}`)).toBe(true);
  },
);

test('a link to a passage brings its whole reference where it is dragged or copied alone, and its own text amid other words', async () => {
  const page = await openPage('/atlas/#tool=ancient-near-east&place=nineveh');
  const link = page.getByRole('link', { name: '3:1–4:11' });
  await link.waitFor();
  const texts = await link.evaluate((passage: HTMLElement) => {
    const textOf = (type: 'copy' | 'dragstart', selected: Node) => {
      getSelection()?.selectAllChildren(selected);
      const data = new DataTransfer();
      // One object serves both kinds of event: each constructor takes the member it knows and
      // ignores the other.
      const how = { clipboardData: data, dataTransfer: data, bubbles: true, cancelable: true };
      passage.dispatchEvent(type === 'copy' ? new ClipboardEvent(type, how) : new DragEvent(type, how));
      return data.getData('text/plain');
    };
    // The parent holds the link amid other words. Dragging the link still gives its whole
    // reference when all of that is selected, whereas copying then leaves the data empty.
    const around = passage.parentElement ?? passage;
    return [textOf('dragstart', around), textOf('copy', passage), textOf('copy', around)];
  });
  // What is copied as it is shown is the browser's.
  expect(texts).toEqual(['Jonah 3:1-4:11', 'Jonah 3:1-4:11', '']);
});
