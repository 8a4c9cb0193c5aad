/*
 * Drives the builder in a browser page and checks what arrives in a document from the tray, the
 * clipboard and streamed AI replies. The tests here seed stored documents, and tray items or
 * replies where they need them, act through visible controls or page events, and then compare a
 * compact sketch of the notes, the toast or the saved documents. Verse texts and replies come
 * asynchronously, so results that depend on them are mostly polled rather than read once. Undo is
 * pressed in several tests to prove where one step ends and the next begins.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import {
  firstNotes,
  notesSketch,
  openBuilder,
  paste,
  savedDocs,
  savedSnapshots,
  sketch,
  slowVerses,
} from '../../../../tools/testing/builder';
import { openPage } from '../../../../tools/testing/page';
import { streamed } from '../../../../tools/testing/stream';
import { contentsOf } from '../core/contents';
import { verseParagraph, withBlocks } from '../core/rich-text/tree';
import type { Doc } from '../core/types';

/**
 * Gives a function instead of the text, because `expect.poll` has to read the toast anew at each
 * try.
 */
const toast = (page: Page) => () => page.locator('#toast').textContent();
/**
 * Playwright matches the name as a part of the button's name, whatever the case, and the first
 * match is pressed. With several tray items this is the button of the topmost one.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name }).first().click();
/**
 * The item is spread last, so its own `kind` wins over the default verse. `addedAt` falls with the
 * index: the first item gets 9 and is the newest, the thirtieth gets 9 - 29 = -20.
 */
const tray = (...items: object[]) => ({
  builder_tray: JSON.stringify(
    items.map((item, index) => ({
      id: `t${index}`,
      kind: 'verse',
      source: 'Reader',
      addedAt: 9 - index,
      ...item,
    })),
  ),
});
/**
 * Placed in a section, this word reads “G26 — love: affection”: the name is made with the gloss,
 * the definition follows the colon, and only the number carries the link.
 */
const love = { kind: 'word', payload: { strong: 'G26', gloss: 'love', def: 'affection' } };
/**
 * One chunk of a streamed reply. Several of them passed to `streamed` make up one answer, so a
 * test can cut the text wherever it likes.
 */
const says = (content: string) => ({ choices: [{ delta: { content } }] });

test('all verses arrive with their texts, and a collapsed section keeps its formatting', async () => {
  const notes = withBlocks('', [
    { type: 'paragraph', content: [{ type: 'text', text: 'Grace', marks: [{ type: 'bold' }] }] },
  ]);
  // Two stored trays are read together. John 11:35 is in both but must arrive once, the Spanish
  // name is resolved through its canonical reference, and 3 John 1:15 stays in the tray without
  // counting among the three verses added.
  const storage = {
    ...tray(love, { ref: 'John 11:35' }, { ref: 'Hechos 2:38', meta: { canonical: 'ACT.2.38' } }),
    bx_tray_v1: JSON.stringify([
      { ref: '1 Thess 5:17' },
      { ref: 'John 11:35' },
      { ref: '3 John 1:15', text: 'Peace be to thee.' },
    ]),
  };
  const page = await openBuilder([{ title: 'Mercy', sections: [{ title: 'One', notes }] }], { storage });
  await press(page, 'Add all verses');
  await expect.poll(toast(page)).toBe('Added 3 verses to “One” of “Mercy”');
  // The oldest comes first. Acts was given `addedAt` 7 and John 8, so the tray lists John above
  // Acts, and `addAllVerses` reverses that before it places them.
  expect(await notesSketch(page)).toMatch(
    /verse\(Acts 2:38 — Then .*\) verse\(John 11:35 — Jesus wept\.\) verse\(1 Thessalonians 5:17 — Pray without ceasing\.\)/,
  );
  // One undo takes back all three verses, since they are added within a single `asOneStep`; a step
  // for each verse would leave two of them here.
  await page.keyboard.press('Control+z');
  await expect.poll(() => notesSketch(page)).toBe('p([bold:Grace])');
  await page.keyboard.press('Control+Shift+Z');
  expect(await page.locator('.bx-verse-chip').count()).toBe(3);
  // The second store is emptied once its entries have been taken over; the next line checks that
  // they still show in the tray.
  expect(await page.evaluate(() => localStorage.getItem('bx_tray_v1'))).toBe('[]');
  await page.locator('.bx-tray-item', { hasText: '3 John 1:15' }).getByText('Peace be to thee.').waitFor();
  await press(page, 'Add all verses');
  await expect.poll(toast(page)).toBe('All verses already in “One” of “Mercy”');

  // The word is added while the section is collapsed. The bold mark on “Grace” must survive that,
  // which it would not if the notes went through plain text.
  await page
    .locator('.bx-sec-head')
    .getByTitle(/collapse/i)
    .click();
  await page.locator('.bx-tray-item', { hasText: 'G26' }).getByText('Add to section').click();
  await expect
    .poll(() => notesSketch(page))
    .toMatch(/^p\(\[bold:Grace\]\).* p\(\[link:G26\] — love: affection\)$/);
});

test('who leaves while a verse is still on its way into a section is asked', async () => {
  const page = await openBuilder([{ sections: [{ notes: 'Grace' }] }], {
    storage: tray({ ref: 'John 11:35' }),
  });
  // Holds back the verse texts until `answer` is called, which leaves time to try leaving while
  // `quoteOf` is still waiting.
  const answer = await slowVerses(page);
  // `dispatchEvent` returns false when a listener has cancelled the event, so false means that the
  // browser would ask, and true that the page may be left without a question.
  const leaves = () => page.evaluate(() => dispatchEvent(new Event('beforeunload', { cancelable: true })));
  // The second round finds the verse in place and says “Already in this section”, yet it has to
  // wait for the text too, because the comparison with `haveWhole` needs it.
  for (const name of ['Add all verses', 'Add to section']) {
    await press(page, name);
    await expect.poll(leaves, { message: name }).toBe(false);
    await answer();
    await expect.poll(toast(page)).toMatch(/Added 1 verse|Already/);
    expect(await leaves(), `${name}, when it is there`).toBe(true);
  }
});

test('verses that stand apart are told apart, and are known in a text that has them under an older name', async () => {
  const storage = tray({ ref: 'Romans 8:28, 38-39' });
  const page = await openBuilder([{ sections: [{ notes: 'One' }] }], { storage });
  await press(page, 'Add to section');
  // A number in brackets marks where a further verse begins. The gap between 28 and 38 must not be
  // filled, and the name keeps its comma.
  await expect
    .poll(() => notesSketch(page))
    .toMatch(
      /verse\(Romans 8:28, 38-39 — And we know .* his purpose\. \[38\] For I .* come, \[39\] Nor height/,
    );

  // The text is taken from the first page, so the older quotation differs from the new one in
  // nothing but its name. Only then does the second page test the recognition of names.
  const txt = (await page.evaluate(() => window.BX_App?.doc()?.sections[0]?.verses[0]?.txt)) ?? '';
  const older = { ref: 'Romans 8:28; Romans 8:38-39', txt };
  const notes = withBlocks('', [verseParagraph(older.ref, older.txt)]);
  const again = await openBuilder([{ sections: [{ notes, verses: [older] }] }], { storage });
  await press(again, 'Add to section');
  await expect.poll(toast(again)).toBe('Already in this section');
});

test('a claim stands in a section above the verses on which it is founded', async () => {
  // The label ends with a full stop, so `joinName` sets it on a line of its own. A label such as
  // “Nineveh” would stand in brackets before the text instead.
  const claim = { kind: 'text', label: 'Grace is free.', text: 'Romans 3:24 — Being justified' };
  const page = await openBuilder([{ sections: [{ notes: '' }] }], { storage: tray(claim) });
  await press(page, 'Add to section');
  await expect.poll(() => notesSketch(page)).toBe('p(Grace is free.) p(Romans 3:24 — Being justified)');
});

test('a place comes into a section with all its lines, and an undo takes it back whole', async () => {
  const meta = { link: '/atlas/#tool=ane&place=Nineveh' };
  const place = { kind: 'text', label: 'Nineveh', text: 'That great city\nJonah 3:1-10', meta };
  const notes = withBlocks('', [{ type: 'paragraph', content: [{ type: 'text', text: 'Own' }] }]);
  const page = await openBuilder([{ sections: [{ title: 'One', notes }] }], { storage: tray(place) });
  await press(page, 'Add to section');
  // The outer brackets are characters in the text, put there by `joinName`; the inner ones are the
  // sketch's way of showing a link. The line break in the item becomes a second paragraph.
  await expect
    .poll(() => notesSketch(page))
    .toMatch(/p\(\[\[link:Nineveh\]\] That great city\) p\(Jonah 3:1-10\)$/);
  await press(page, 'Add to section');
  await expect.poll(toast(page)).toBe('Already in this section');
  // Its name leads back to it, and what is typed around that is the writer's own.
  const link = page.locator('.bx-editor-content a');
  // The wait begins before the click, as a popup that opens at once would otherwise be missed.
  const opened = page.waitForEvent('popup');
  await link.click({ modifiers: ['Control'] });
  expect(new URL((await opened).url()).hash).toBe('#tool=ane&place=Nineveh');
  // Without Control the click only sets the caret. One pixel from the left edge puts it before the
  // name, so “O ” lands between the bracket and the link.
  await link.click({ position: { x: 1, y: 5 } });
  await page.keyboard.type('O ');
  await expect.poll(() => notesSketch(page)).toMatch(/O \[link:Nineveh\]\]/);
  // It is known by that name, also with other words around it: there is no second one to take back.
  await press(page, 'Add to section');
  // Two undos must suffice, one for “O ” and one for the place. Typing is a step of its own
  // because `markPlaced` ends the phrase, and a second copy of the place would need a third undo.
  for (const _ of ['what is typed', 'the place']) await page.keyboard.press('Control+z');
  await expect.poll(() => notesSketch(page)).toBe('p(Own)');
});

test('what is opened in the builder is in sight, also when it was collected long ago', async () => {
  // The item asked for, `t29`, has the lowest `addedAt` of the thirty and so stands at the bottom
  // of a tray that shows the newest first.
  const refs = Array.from({ length: 30 }, (_, index) => ({ ref: `Psalms 119:${index + 1}` }));
  const page = await openPage('/builder/?tray=1&item=t29', { storage: tray(...refs) });
  const item = page.locator('.bx-tray-item[aria-current=true]');
  await expect.poll(() => item.locator('strong').innerText()).toBe('Psalms 119:30');
  const height = page.viewportSize()?.height ?? 0;
  // An item without a box counts as out of sight: its position falls back to the height itself,
  // which isn't less than the height.
  await expect.poll(async () => ((await item.boundingBox())?.y ?? height) < height).toBe(true);
});

test('a verse from the tray goes to the section that one has clicked into, and one writes on behind it', async () => {
  const storage = tray({ ref: 'John 11:35', text: 'Jesus wept.' });
  const page = await openBuilder([{ sections: [{ notes: 'One' }, { notes: 'Two' }] }], { storage });
  // Typing in the first section before clicking into the last shows that the click decides on the
  // target, not the latest change.
  await page.locator('.bx-editor-content').first().pressSequentially('!');
  await page.locator('.bx-editor-content').last().click();
  await press(page, 'Add to section');
  // Two sections make the chooser open. The current one has the focus there, so Enter picks it
  // without a click.
  await page.keyboard.press('Enter');
  await expect.poll(toast(page)).toMatch(/^Added to/);
  await page.keyboard.type('So did they.');
  expect((await savedDocs(page))[0]?.sections.map(({ notes }) => sketch(notes)).at(-1)).toBe(
    'p(Two) verse(John 11:35 — Jesus wept.) p(So did they.)',
  );
});

// The first three documents offer a single place, which `chooseTarget` takes without asking. The
// devotional has several parts, hence the extra click on the chooser below.
test.each([
  ['standard', { sections: [{}] }],
  ['teaching', { teachingOutline: { points: [{}] } }],
  ['quickpoints', { quickPoints: [{ bullets: [''] }] }],
  ['devotional', {}],
])('in a document that is %s, one writes on below what comes from the tray', async (writingStyle, parts) => {
  const page = await openBuilder([{ writingStyle, ...parts }], { storage: tray(love) });
  await press(page, 'Add to section');
  if (writingStyle === 'devotional') await page.locator('.bx-pick').first().click();
  await expect.poll(toast(page)).toMatch(/^Added to/);
  await page.keyboard.type('So do I.');
  // `contentsOf` lists the written fields whatever the style of the document, so one expectation
  // serves all four rows.
  const fields = contentsOf((await savedDocs(page))[0] as Doc).fields.map(({ value }) => sketch(value));
  expect(fields.join(' ')).toContain('p([link:G26] — love: affection) p(So do I.)');
});

test('a verse that comes late leaves the writer where they have gone on, and an undo takes back only their next words', async () => {
  const storage = tray({ ref: 'John 11:35' });
  const page = await openBuilder([{ sections: [{ notes: 'One' }, { notes: 'Two' }] }], { storage });
  // Wraps the page's own lookup so that it answers only after the event `verse-may-come`. The test
  // thus decides when the verse arrives, instead of relying on a delay.
  await page.evaluate(() => {
    const verses = window.BX_Verse;
    const fetchQuotes = verses?.fetchQuotes;
    if (!verses || !fetchQuotes) return;
    const isAwaited = new Promise((resolve) => addEventListener('verse-may-come', resolve));
    verses.fetchQuotes = (ref) => isAwaited.then(() => fetchQuotes(ref));
  });
  await press(page, 'Add to section');
  await page.locator('.bx-pick').last().click();
  // This click comes after the section was picked, from which point `watchUser` is watching. The
  // late verse must therefore redraw without taking the focus to the second section.
  await page.locator('.bx-editor-content').first().click();
  await page.keyboard.press('Control+End');
  await page.keyboard.type(' is');
  await page.evaluate(() => dispatchEvent(new Event('verse-may-come')));
  await expect.poll(toast(page)).toMatch(/^Added to/);
  await page.keyboard.type(' here');
  const written = async () => (await savedDocs(page))[0]?.sections.map(({ notes }) => sketch(notes));
  // The empty paragraph at the end is where one could write on behind the verse.
  const two = 'p(Two) verse(John 11:35 — Jesus wept.) p()';
  expect(await written()).toEqual(['p(One is here)', two]);
  // “ is” and “ here” are typed in the same editor, but the placing between them ends the phrase.
  // The undo removes only “ here” and leaves both “ is” and the verse in the other section.
  await page.keyboard.press('Control+z');
  expect(await written()).toEqual(['p(One is)', two]);
});

/** Copies the first item, and gives what the clipboard has of that type. */
async function copyFromTray(page: Page, type: string): Promise<string> {
  // What the page writes to the clipboard is caught in `setData` and kept on the root element,
  // from where a later `evaluate` can read it. The original method is still called, so copying
  // goes on as usual.
  await page.evaluate((wanted) => {
    const set = DataTransfer.prototype.setData;
    DataTransfer.prototype.setData = function (type, text) {
      if (type === wanted) document.documentElement.dataset.copied = text;
      set.call(this, type, text);
    };
  }, type);
  await page.locator('.bx-tray-item').first().getByRole('button', { name: 'Copy' }).click();
  return page.evaluate(() => document.documentElement.dataset.copied ?? '');
}

// A copied word comes as two paragraphs, name and definition, whereas “Add to section” puts both
// on one line. The link must survive the way through HTML in both rows.
test.each([
  [love, 'p([link:G26] — love) p(affection)'],
  [
    { kind: 'text', label: 'Nineveh', text: 'Great', meta: { link: '/atlas/#tool=ane&place=Nineveh' } },
    'p([link:Nineveh]: Great)',
  ],
])(
  'what is copied in the tray leads back from the sermon into which it is pasted: %#',
  async (item, pasted) => {
    const page = await openBuilder([{ sections: [{}] }], { storage: tray(item) });
    const markup = await copyFromTray(page, 'text/html');
    await firstNotes(page).click();
    await paste(page, markup);
    await expect.poll(() => notesSketch(page)).toBe(pasted);
  },
);

test('a verse that is copied in the tray and pasted between words is a quotation', async () => {
  const storage = tray({ ref: 'John 11:35', text: 'Jesus wept.' });
  const page = await openBuilder([{ sections: [{ notes: 'So he. Others' }] }], { storage });
  const copied = await copyFromTray(page, 'application/x-bx-verse');
  // “So he. ” has seven characters, so the caret stands right before “Others”. The paragraph is
  // split there, and the quotation goes between its halves.
  await page.evaluate(() =>
    document.querySelector<HTMLElement>('.bx-notes-rich')?._editor?.focus({ anchor: 7, focus: 7 }),
  );
  await paste(page, copied, 'application/x-bx-verse');
  // The caret has to be behind the verse after the paste: what is typed gets a paragraph of its
  // own and doesn't run into “Others”.
  await page.keyboard.type('Why?');
  expect(await notesSketch(page)).toBe('p(So he. ) verse(John 11:35 — Jesus wept.) p(Why?) p(Others)');
  expect((await savedDocs(page))[0]?.sections[0]?.verses).toMatchObject([{ ref: 'John 11:35' }]);
});

// The number says how often the full text stands in the notes after adding twice. The tray button
// and the field refuse a verse that is there whole, while dragging is taken as a wish for another
// copy.
test.each([
  ['the tray, once', 1, (page: Page) => press(page, 'Add to section')],
  [
    'its field, once',
    1,
    async (page: Page) => {
      await page.getByLabel('Add a verse').fill('John 11:35');
      await page.keyboard.press('Enter');
    },
  ],
  [
    'the tray by the mouse, each time',
    2,
    (page: Page) =>
      page.locator('.bx-tray-item').dragTo(firstNotes(page), { sourcePosition: { x: 20, y: 20 } }),
  ],
])('whoever has quoted a part of a verse gets the whole of it from %s', async (_, times, add) => {
  // Only “Jesus” of “Jesus wept.” is quoted, so the first adding must not be refused as already
  // there, although the reference is the same.
  const part = { ref: 'John 11:35', txt: 'Jesus' };
  const notes = withBlocks('', [verseParagraph(part.ref, part.txt)]);
  const page = await openBuilder([{ sections: [{ notes, verses: [part] }] }], {
    storage: tray({ ref: part.ref }),
  });
  await add(page);
  await expect.poll(() => notesSketch(page)).toMatch(/verse\(John 11:35 — Jesus wept\.\)/);
  await add(page);
  await expect.poll(toast(page)).toMatch(times === 1 ? /^Already / : / inserted$/);
  // Counts the word that the partial quotation lacks. Before it appears `match` gives null, which
  // fails the check, and the poll tries again.
  await expect.poll(async () => (await notesSketch(page)).match(/wept/g)).toHaveLength(times);
  // The saved list holds one entry for the reference, now with the whole text, even where dragging
  // has put two quotations into the notes.
  expect((await savedDocs(page))[0]?.sections[0]?.verses).toMatchObject([{ txt: 'Jesus wept.' }]);
});

test('a verse that is pasted within a sentence is words there, and leaves the sentence whole', async () => {
  const page = await openBuilder([{ sections: [{ notes: 'It goes on: "". So it does.' }] }]);
  // Pastes the verse in both forms, as data of the builder's own type and as plain text, since the
  // editor chooses between quotation and words by what stands around the caret. An infinite
  // position stands for the end of the text.
  const pasteAt = (at: number, copied = { ref: 'John 11:35', text: 'Jesus wept.' }) =>
    page.evaluate(
      ([caret, verse]) => {
        const editor = document.querySelector<HTMLElement>('.bx-notes-rich')?._editor;
        editor?.focus({ anchor: caret, focus: caret });
        const clipboardData = new DataTransfer();
        clipboardData.setData('application/x-bx-verse', JSON.stringify(verse));
        clipboardData.setData('text/plain', verse.text);
        editor?.el.dispatchEvent(new ClipboardEvent('paste', { clipboardData, cancelable: true }));
      },
      [at, copied] as const,
    );
  // The caret is at 13, between the two quotation marks, so only the words go in. At the end of
  // the finished sentence, further down, the same verse becomes a quotation.
  await pasteAt('It goes on: "'.length);
  const whole = 'It goes on: "Jesus wept.". So it does.';
  expect(await notesSketch(page)).toBe(`p(${whole})`);
  await pasteAt(whole.length);
  expect(await notesSketch(page)).toBe(`p(${whole}) verse(John 11:35 — Jesus wept.) p()`);
  await page.keyboard.type('He writes: “');
  await pasteAt(Number.POSITIVE_INFINITY);
  await page.keyboard.type('”, and means it.');
  expect(await notesSketch(page)).toContain('p(He writes: “Jesus wept.”, and means it.)');
  // After “For ” the sentence is still open and the part goes in as words; once the full stop is
  // typed, the same paste makes a quotation.
  const part = { ref: 'John 3:16', text: 'God so loved the world', isPart: true };
  await page.keyboard.type(' For ');
  await pasteAt(Number.POSITIVE_INFINITY, part);
  await page.keyboard.type('.');
  await pasteAt(Number.POSITIVE_INFINITY, part);
  expect(await notesSketch(page)).toMatch(
    /means it. For God so loved the world.\) verse\(John 3:16 — God so loved the world\) p\(\)$/,
  );
  // Within a sentence the verse numbers and the line break have to go: “35. Jesus wept.\n36. Then
  // said the Jews” becomes “Jesus wept. Then said the Jews”.
  const two = { ref: 'John 11:35-36', text: '35. Jesus wept.\n36. Then said the Jews' };
  // Each row gives what is typed before, what is pasted, what is typed after and the expected
  // line. An open bracket, a dash, a semicolon or an open quotation mark keeps the verse in the
  // sentence; a bare colon introduces a quotation, so that row's line closes the paragraph itself.
  for (const [begun, copied, after, line] of [
    ['Paul is sure (', part, '), and', 'Paul is sure (God so loved the world), and'],
    ['Paul is sure—', part, '—and', 'Paul is sure—God so loved the world—and'],
    ['Paul is sure; ', part, ', and', 'Paul is sure; God so loved the world, and'],
    ['We know: “', two, '”, and', 'We know: “Jesus wept. Then said the Jews”, and'],
    ['We know (', two, '), and', 'We know (Jesus wept. Then said the Jews), and'],
    ['We know:', part, 'and', 'We know:) verse(John 3:16 — God so loved the world) p(and'],
  ] as const) {
    await page.keyboard.press('Control+End');
    // The line break starts a fresh paragraph, so a row isn't judged by what the one before it
    // left behind.
    await page.keyboard.type(`\n${begun}`);
    await pasteAt(Number.POSITIVE_INFINITY, copied);
    await page.keyboard.type(after);
    // A soft expectation lets the remaining rows run when one fails.
    expect.soft(await notesSketch(page)).toContain(`p(${line})`);
  }
});

test('in points and devotions, things go where they are seen', async () => {
  const docs = [
    { id: 'q', writingStyle: 'quickpoints', quickPoints: [{ bullets: [''] }] },
    { id: 'd', type: 'study', writingStyle: 'devotional' },
  ];
  const page = await openBuilder(docs, {
    storage: { ...tray(love, { ref: 'Nowhere 1:1' }), bx_current_v1: 'q' },
  });
  // Waits until the lookup of the verse that doesn't exist has failed and the tray shows it; the
  // word above it must still be addable.
  await page.getByText('Retry text').waitFor();
  await press(page, 'Add to section');
  await expect.poll(() => firstNotes(page).innerText()).toBe('G26 — love: affection');
  await page.evaluate(() => window.BX_App?.openDoc('d'));
  await press(page, 'Add to section');
  await page.locator('.bx-pick', { hasText: 'Deeper Look' }).click();
  // The toast names no document here, because `nameOf` adds the title only where there is a single
  // place and nobody was asked.
  await expect.poll(toast(page)).toBe('Added to “Deeper Look”');
  expect(sketch((await savedDocs(page)).find(({ id }) => id === 'd')?.devotional.deeperLook)).toBe(
    'p([link:G26] — love: affection)',
  );
});

test('an event of several lines is one note of a point', async () => {
  const event = { kind: 'text', label: 'Haggai', text: '520 BC\nHe speaks.\nHaggai 1:8; 2:9' };
  const quickPoints = [{ bullets: [''] }];
  const page = await openBuilder([{ writingStyle: 'quickpoints', quickPoints }], { storage: tray(event) });
  await press(page, 'Add to section');
  await expect.poll(toast(page)).toMatch(/^Added to/);
  const [doc] = await savedDocs(page);
  // A slash in the sketch is a line break within one paragraph. The three lines share one bullet
  // instead of becoming three, and an empty bullet follows.
  expect(doc?.quickPoints[0]?.bullets.map(sketch)).toEqual([
    'p([Haggai] 520 BC/He speaks./Haggai 1:8; 2:9)',
    '',
  ]);
});

test('a suggestion is asked for the point that one writes in, and comes there', async () => {
  const replies = { '**/api/builder-ai': streamed(says('Of water.')) };
  const quickPoints = ['One', 'Two', 'Three'].map((title) => ({ title, bullets: [''] }));
  const page = await openBuilder([{ writingStyle: 'quickpoints', quickPoints }], {
    replies,
    storage: tray(love),
  });
  await page.click('.bx-tab[data-tab=ai]');
  // Each point has one bullet, so the third editor belongs to the point “Three”.
  await page.locator('.bx-qp-bullet-editor .bx-editor-content').nth(2).click();
  await page.keyboard.type('Born');
  await press(page, 'Suggest next paragraph');
  await press(page, 'Insert into section');
  const bullets = async () =>
    (await savedDocs(page))[0]?.quickPoints.map((point) => point.bullets.map(sketch).join(' ').trim());
  expect(await bullets()).toEqual(['', '', 'p(Born) p(Of water.)']);
  // The insertion is a step apart from the typing before it, so “Born” remains.
  await page.keyboard.press('Control+z');
  expect(await bullets(), 'the writer’s own words stay').toEqual(['', '', 'p(Born)']);
  // Being in a point's title is enough to make it the current one, though no text editor has the
  // focus.
  await page.getByLabel('Point title…').nth(1).click();
  await page.click('.bx-tab[data-tab=tray]');
  await press(page, 'Add to section');
  expect(await page.locator('.bx-pick[aria-current=true] strong').innerText()).toBe('Two');
});

test('on a Spanish page, too, one writes on in the part of a devotional that was given something', async () => {
  const page = await openBuilder([{ type: 'study', writingStyle: 'devotional' }], {
    storage: { ...tray(love), zan_lang_v1: 'es' },
  });
  // Found by its class, since the button's name is translated on this page. The focus is checked
  // by class as well, as the editor must be found whatever the part is called.
  await page.locator('.bx-tray-actions button').first().click();
  await page.locator('.bx-pick', { hasText: 'Oración' }).click();
  await page.locator('.bx-dev-field-editor-prayer .bx-editor-content:focus').waitFor();
});

test('the figures follow what is written', async () => {
  const page = await openBuilder([{ sections: [{ notes: 'one' }] }]);
  await page.click('.bx-tab[data-tab=stats]');
  await firstNotes(page).click();
  await page.keyboard.type(' two three');
  // The result isn't used. The call stands between typing and the figures, which are then read
  // only once: “one two three” makes three words and no verses.
  await savedDocs(page);
  expect(await page.locator('#railBody').innerText()).toContain('3w · 0v');
});

test('an undo of a generated outline brings back the points, as they were last', async () => {
  const replies = { '**/api/builder-ai': streamed(says('[{"title":"Born"}]')) };
  const quickPoints = [{ title: 'One', bullets: ['Grace'] }];
  const page = await openBuilder([{ writingStyle: 'quickpoints', quickPoints }], { replies });
  await page.click('.bx-tab[data-tab=ai]');
  await page.getByLabel('Topic or verse').fill('The New Birth');
  await press(page, 'Generate Outline');
  await firstNotes(page).click();
  // Typed after the outline was generated but before it is inserted. The undo must return to the
  // points as they stood at the insertion, “Grace abounds”, not as they were when the outline was
  // asked for.
  await page.keyboard.type(' abounds');
  await press(page, 'Insert outline');
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  const outline = () => page.locator('.bx-outline-title').allTextContents();
  await expect.poll(outline).toEqual(['Born']);
  await page.keyboard.press('Control+z');
  expect([await outline(), await firstNotes(page).textContent()]).toEqual([['One'], 'Grace abounds']);
  await page.keyboard.press('Control+y');
  expect(await outline()).toEqual(['Born']);
});

test('research stays through a redraw, relates verses, and tells why there is no commentary', async () => {
  const replies = { '**/api/builder-ai': streamed({ error: 'Busy' }) };
  const page = await openBuilder([{ sections: [{ verses: [{ ref: 'Genesis 1:1, 3', txt: 'In' }] }] }], {
    replies,
  });
  await page.getByTitle('Research this verse').click();
  // The first four words come from verse 1 and “light” from verse 3, so both parts of the
  // reference have been looked up.
  await expect
    .poll(() => page.locator('#bxResStrongs a').allInnerTexts())
    .toEqual(['beginning', 'created', 'heaven', 'earth', 'light']);
  await press(page, 'Load AI commentary');
  await page.getByRole('button', { name: 'Retry' }).waitFor();
  // The redraw comes after the failure, and the message must still be there without a new request.
  await page.evaluate(() => window.BX_App?.rerenderEditor());
  expect(await page.locator('.bx-ai-stream').innerText()).toBe('Error: Busy');
  await page.locator('#bxResXrefs button').first().click();
  await press(page, '← Back');
  await expect.poll(() => page.locator('.bx-tray-text').innerText()).not.toMatch(/Loading|unavailable/);
  await page.click('.bx-tab[data-tab=xref]');
  await page.fill('#bxXrIn', 'John 3:16');
  await page.click('#bxXrGo');
  await expect.poll(() => page.locator('#eovXrOut').innerText()).toContain('Romans 5:8');
});

test('a redraw leaves half-typed fields alone, and another document begins with fresh ones', async () => {
  const keyVerse = { ref: 'Job 1:1', txt: 'There' };
  const study = { type: 'study', writingStyle: 'devotional', devotional: { keyVerse } };
  const page = await openBuilder([{ id: 'a', ...study }, { id: 'b' }]);
  await page.click('.bx-tab[data-tab=ai]');
  await page.getByLabel('Topic or verse').fill('The New Bi');
  await page.getByText('Change verse').click();
  await page.getByLabel('Enter a verse reference').fill('Rom');
  // Collects the fields of the editor and the rail in page order, so the verse reference comes
  // before the topic.
  const typed = () =>
    page
      .locator('#editorInner input, #railBody input')
      .evaluateAll((all) => all.map((field) => (field as HTMLInputElement).value));
  await page.evaluate(() => window.BX_App?.rerenderEditor());
  expect(await typed()).toEqual(['Rom', 'The New Bi']);
  // Goes to the other document and back. One blank field is left: the topic is cleared, and the
  // field for changing the verse is closed again.
  for (const id of ['b', 'a']) await page.evaluate((other) => window.BX_App?.openDoc(other), id);
  expect(await typed()).toEqual(['']);
});

test('a generated outline replaces the sections after a snapshot; a suggestion is one more paragraph', async () => {
  // The JSON is cut in the middle of an object and fenced with a label in capitals, so it can be
  // read only after the chunks are joined and the fence is taken off.
  const replies = {
    '**/api/builder-ai': streamed(says('```JSON\n[{"title":"Born",'), says('"notes":"Again"}]\n```')),
  };
  const page = await openBuilder([{ sections: [{ title: 'Mine', notes: 'My own words' }] }], { replies });
  await page.click('.bx-tab[data-tab=ai]');
  await page.getByLabel('Topic or verse').fill('The New Birth');
  await press(page, 'Generate Outline');
  await press(page, 'Insert outline');
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await expect.poll(toast(page)).toBe('Outline inserted — 1 sections added');
  expect(JSON.stringify(await savedSnapshots(page))).toContain('My own words');
  // Playwright asks the route added last first, so this reply takes the place of the outline for
  // the requests that follow.
  await page.route('**/api/builder-ai', streamed(says('Of water.')));
  await press(page, 'Suggest next paragraph');
  await press(page, 'Insert into section');
  expect(await notesSketch(page)).toBe('p(Again) p(Of water.)');
});

test('an empty, unreadable or failed reply leaves the good one, which still goes where it was meant to', async () => {
  const page = await openBuilder([{ sections: [{ title: 'One' }, { title: 'Two' }] }]);
  await page.click('.bx-tab[data-tab=ai]');
  await page.getByLabel('Topic or verse').fill('The New Birth');
  // Waits for the text that the reply should bring up before going on, so the next request can't
  // overtake this one.
  const ask = async (button: string, reply: object, shown: string) => {
    await page.route('**/api/builder-ai', streamed(reply));
    await press(page, button);
    await page.getByText(shown).waitFor();
  };
  const [suggest, generate] = ['Suggest next paragraph', 'Generate Outline'];
  await ask(suggest, says('Of water.'), 'Of water.');
  // The good suggestion was asked for before this click. It must still go into the first section,
  // although the second is current by then and the later requests came from there.
  await page.locator('.bx-editor-content').nth(1).click();
  await ask(suggest, says(''), 'No suggestion returned.');
  await ask(suggest, { error: 'Busy' }, 'Error: Busy');
  await ask(generate, says('[{"title":"Born"}]'), 'Born');
  await ask(generate, says('Sorry'), 'Could not parse the outline.');
  expect(await page.getByRole('button', { name: 'Insert outline' }).count()).toBe(1);
  await press(page, 'Insert into section');
  expect(await notesSketch(page)).toBe('p(Of water.)');
  expect(await page.getByText('Error: Busy').count()).toBe(0);
});

test('an outline and a suggestion come into the text formatted, after what is written there', async () => {
  const chunk = (content: string) => ({ choices: [{ delta: { content } }] });
  // Notes may come as one Markdown text or as a list of lines, and a title may carry asterisks
  // that must not show in the section.
  const outline = [
    { title: '**The gift**', kind: 'point', notes: 'Grace is **free**.\n- It saves\n- It teaches' },
    { title: 'The call', notes: ['1. Repent', '2. Believe'] },
  ];
  const replies = {
    '**/api/builder-ai': (route: Route) =>
      streamed(
        chunk(
          route.request().postDataJSON().mode === 'outline'
            ? `Here it is:\n\`\`\`json\n${JSON.stringify(outline)}\n\`\`\`\nAmen.`
            : '## Today\nHe **calls**.\n* Come\n* Stay',
        ),
      )(route),
  };
  const page = await openBuilder([{ sections: [{}] }], { replies });
  await page.click('[data-tab=ai]');
  await page.getByLabel('Topic or verse').fill('Grace');
  await page.keyboard.press('Enter');
  await press(page, 'Insert outline');
  await expect
    .poll(() => notesSketch(page))
    .toBe('p(Grace is [bold:free].) ul(li(p(It saves))li(p(It teaches)))');

  await page.getByRole('button', { name: 'Suggest next paragraph' }).click();
  await press(page, 'Insert into section');
  // The suggestion goes below the list that the outline brought, and its second-level heading
  // becomes an `h3` in the notes.
  await expect
    .poll(() => notesSketch(page))
    .toMatch(/teaches\)\)\) h3\(Today\) p\(He \[bold:calls\]\.\) ul\(li/);
  const [doc] = await savedDocs(page);
  expect(doc?.sections.map(({ title }) => title)).toEqual(['The gift', 'The call']);
  expect(sketch(doc?.sections[1]?.notes)).toBe('ol(li(p(Repent))li(p(Believe)))');
});
