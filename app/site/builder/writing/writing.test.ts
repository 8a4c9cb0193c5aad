/*
 * Drives the builder in a browser page as a writer would, by keys, mouse and clipboard, and
 * compares what is shown and what is stored. Texts are compared as sketches, in which `p(…)` is a
 * paragraph, `verse(ref — text)` a quotation, `ul(li(…))` a list and `[bold:…]` a mark. Where a
 * test needs the time between a request and its verse, `slowVerses` gives it a function that lets
 * the answer come; what is typed before that call is typed during the wait. Results of a lookup
 * are polled for, since they arrive after the keys. Many tests build on their own earlier steps,
 * so the order within a test matters.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import {
  compose,
  copy,
  firstNotes,
  keys,
  notesSketch,
  openBuilder,
  paste,
  savedDocs,
  savedSnapshots,
  sketch,
  slowVerses,
  written,
} from '../../../../tools/testing/builder';
import { printedSheets } from '../../../../tools/testing/paper';
import { paragraph, type RichNode, verseParagraph, withBlocks } from '../core/rich-text/tree';

const toast = (page: Page) => page.locator('#toast').textContent();

async function newFromMenu(page: Page, menu: string, item: string): Promise<void> {
  await page.locator(menu).click();
  await page.getByRole('menuitem', { name: item }).click();
}

/**
 * Takes the first verse field on the page, so with several sections it asks on behalf of the
 * first. `fill` also puts the focus into the field, which is why Enter submits its form.
 */
async function ask(page: Page, ref: string): Promise<void> {
  await page.locator('.bx-add-verse input').first().fill(ref);
  await page.keyboard.press('Enter');
}

test('a verse that is added to a section joins its list and its notes, once', async () => {
  const page = await openBuilder([{ sections: [{ notes: 'Hello' }] }]);
  const answer = await slowVerses(page);
  // One round gives the text, the listed references and what is left in the field. An empty field
  // means that the verse was taken; a reference that is still there means that it was refused.
  const add = async () => {
    await ask(page, 'Job 1:1');
    await answer();
    return [
      await notesSketch(page),
      await page.locator('.bx-verse-chip-ref').allTextContents(),
      await page.inputValue('.bx-add-verse input'),
    ];
  };
  expect(await add()).toEqual(['p(Hello) verse(Job 1:1 — text) p()', ['Job 1:1'], '']);
  expect(await page.locator('p.bx-verse-inline').getAttribute('data-ref')).toBe('Job 1:1');
  // The second round finds the verse both quoted and listed, so nothing is fresh and `take`
  // returns false. That keeps the text as it was and gives the reference back to its field.
  expect(await add()).toEqual(['p(Hello) verse(Job 1:1 — text) p()', ['Job 1:1'], 'Job 1:1']);
  expect(await toast(page)).toBe('Already added');

  // Three clicks select the whole quotation. Deleting it from the text has to empty the list as
  // well, or the next round would be refused as "Already added".
  await page.locator('p.bx-verse-inline').click({ clickCount: 3 });
  await page.keyboard.press('Delete');
  expect(await notesSketch(page)).toBe('p(Hello) p()');
  expect((await savedDocs(page))[0]?.sections[0]?.verses, 'deleted from the text').toEqual([]);
  expect(await add(), 'and added again').toEqual(['p(Hello) verse(Job 1:1 — text) p()', ['Job 1:1'], '']);

  await ask(page, 'Job 1:2');
  // The focus is still in the field during the wait, so these words are handed on to the text,
  // line by line, once the verse stands there. The dash begins a list, and ` man` is then typed
  // straight into its item.
  await keys(page, 'Ran!{Enter}- An old');
  await answer();
  await expect.poll(() => page.locator('.bx-verse-chip').count()).toBe(2);
  await keys(page, ' man');
  expect(await notesSketch(page), 'written while the verse was on its way').toMatch(
    / verse\(Job 1:2 — text\) p\(Ran!\) ul\(li\(p\(An old man\)\)\)$/,
  );
});

test('after a verse one goes on in the text, with another or with words, and what is cut there leaves the list, until it is back', async () => {
  const page = await openBuilder([{ sections: [{ notes: 'Hello' }, {}] }]);
  await page.locator('.bx-add-verse input').first().click();
  // Only the first reference is typed into the field. After that the caret stands in the text
  // below the verse, so the second is a line there, which Enter turns into a verse. The chip count
  // is polled before going on, as the second line needs the first verse above it.
  for (const [index, ref] of ['John 11:35', 'Song of Solomon 2:4'].entries()) {
    await keys(page, `${ref}{Enter}`);
    await expect.poll(() => page.locator('.bx-verse-chip').count()).toBe(index + 1);
  }
  await keys(page, 'So he wept');
  expect(await notesSketch(page)).toMatch(
    /^p\(Hello\) verse\(John 11:35 .+\) verse\(Song.+\) p\(So he wept\)$/,
  );
  await keys(page, '{Control+z}');
  expect(await notesSketch(page)).toMatch(/ p\(\)$/);

  const refs = async () =>
    (await savedDocs(page))[0]?.sections.map(({ verses }) => verses.map(({ ref }) => ref));
  // The lists follow the texts: the cut takes John 11:35 off the first section's list, and the
  // paste puts it on the second's. Two undos take back the paste and then the cut, and the first
  // list has both verses again in their old order.
  await page.locator('.bx-verse-inline').first().click({ clickCount: 3 });
  const cut = await copy(page, 'cut');
  expect(await refs()).toEqual([['Song of Solomon 2:4'], []]);
  await page.locator('.bx-editor-content').last().click();
  await paste(page, cut);
  expect(await refs()).toEqual([['Song of Solomon 2:4'], ['John 11:35']]);
  await keys(page, '{Control+z*2}');
  expect(await refs()).toEqual([['John 11:35', 'Song of Solomon 2:4'], []]);
});

test('a title takes the words of others as they are seen, and those of the text as words', async () => {
  const page = await openBuilder([
    { title: 'The story', sections: [{ title: 'The story', notes: 'It is told' }] },
  ]);
  // Both kinds of title are put through the same steps, the document's and a section's.
  for (const title of ['#docTitle', '.bx-title-in']) {
    const field = page.locator(title).first();
    await field.fill('');
    await field.focus();
    // The same letter comes in two forms: in the HTML it has a symbol font and is seen as an
    // arrow, in the plain text it is a bare `à`. The title must show the arrow, and the two
    // paragraphs have to become one line with a space between them.
    const arrow = '<p>Sin <span style="font-family:Wingdings">à</span> grace</p><p>Two</p>';
    await paste(page, arrow, 'text/html', 'Sin à grace\r\nTwo');
    await paste(page, ' \uf0e0 Three', 'text/plain');
    expect.soft(await field.inputValue(), title).toBe('Sin → grace Two → Three');

    // Selects and copies the last word of the notes, `told`, so that the paste below is of words
    // from the builder's own text.
    await firstNotes(page).focus();
    await keys(page, '{Control+End}{Control+Shift+ArrowLeft}');
    await copy(page);
    await field.fill('The story');
    await field.press('Home');
    // The caret is behind `The`. The pasted word gets a space before it and stands against the one
    // that is there: `The told story`.
    await keys(page, '{ArrowRight*3}');
    // By Control, Shift and V no more than the words comes.
    await paste(page, 'told', 'text/plain');
    expect.soft(await field.inputValue(), title).toBe('The told story');
    // Selects `told` behind the first four characters and cuts it. The expected result has single
    // spaces throughout, so one of the two around the word goes with it, and a new one is put in
    // before it at the end of the title.
    await keys(page, '{Home}{ArrowRight*4}{Shift+ArrowRight*4}');
    await copy(page, 'cut');
    await keys(page, '{End}');
    await paste(page, 'told', 'text/plain');
    expect.soft(await field.inputValue(), title).toBe('The story told');
  }
});

test('a reference becomes its verse only where it is typed right below one that was added', async () => {
  // Four plain lines, two of which are references that were there before any verse was added. They
  // have to stay words, even though one of them ends up right below a verse.
  const notes = withBlocks('', ['The king comes.', 'Romans 8:28', 'Reading:', 'Luke 19:28'].map(paragraph));
  const page = await openBuilder([{ sections: [{ notes }] }]);
  const at = (line: string) => firstNotes(page).getByText(line, { exact: true });
  // Cuts the verse texts out of the sketch, so that `verse(John 11:35 — …)` is compared as
  // `verse(John 11:35)`.
  const shown = async () => (await notesSketch(page)).replace(/ — .*?\)/g, ')');
  await at('The king comes.').click();
  await page.locator('.bx-add-verse input').first().fill('John 11:35');
  await keys(page, '{Enter}');
  await expect.poll(() => page.locator('.bx-verse-chip').count()).toBe(1);
  // None of these may become a verse. Enter before Romans 8:28 puts a blank line above it, and
  // behind it the line above is then that blank and not the verse. Luke 19:28 and the new Acts
  // 2:38 have ordinary lines above them.
  for (const [line, script] of [
    ['Romans 8:28', '{Home}{Enter}'],
    ['Romans 8:28', '{End}{Enter}'],
    ['Luke 19:28', '{End}{Enter}Acts 2:38{Enter}'],
  ] as const) {
    await at(line).click();
    await keys(page, script);
  }
  const rest = 'p() p(Romans 8:28) p() p(Reading:) p(Luke 19:28) p(Acts 2:38) p()';
  expect(await shown()).toBe(`p(The king comes.) verse(John 11:35) ${rest}`);
  // ArrowUp leads to the blank line right below John 11:35. A reference that is typed there
  // fulfils the conditions: the verse is above it, it differs from the line that stood there at
  // first, and the caret is at its end. The blank at the start of `rest` is then the line that
  // Enter has made.
  await at('Romans 8:28').click();
  await keys(page, '{ArrowUp}1 Thess 5:16{Enter}');
  await expect.poll(shown).toBe(`p(The king comes.) verse(John 11:35) verse(1 Thessalonians 5:16) ${rest}`);
});

test('references that are entered one after the other become verses, also in a short note, and from a new point', async () => {
  const quick = { writingStyle: 'quickpoints', quickPoints: [{ bullets: ['One.', 'Two.'] }] };
  const listed = { sections: [{ notes: written('- One.') }] };
  // Written without spaces, as the blocks within one list item are sketched. The cases below
  // rewrite it: blocks at the top level have a space between them, and in a list each verse has an
  // item of its own.
  const verses = 'verse(John 11:35)verse(Acts 2:38)verse(Luke 19:28)';
  // The first case starts at the end of a short note, and its second note must stay untouched
  // behind the `|`. The second case starts from a new, still empty item, which the first verse
  // fills.
  for (const [doc, script, expected] of [
    [quick, '{End}', `p(One.) ${verses.replaceAll(')v', ') v')} p()|Two.`],
    [listed, '{End}{Enter}', `ul(li(p(One.))li(${verses.replaceAll(')v', '))li(v')})li(p()))`],
  ] as const) {
    const page = await openBuilder([doc]);
    await firstNotes(page).getByText('One.').click();
    await keys(page, script);
    await page.locator('.bx-add-verse input').first().click();
    for (const [index, ref] of ['John 11:35', 'Acts 2:38', 'Luke 19:28'].entries()) {
      await keys(page, `${ref}{Enter}`);
      await expect.poll(() => page.locator('.bx-verse-chip').count()).toBe(index + 1);
    }
    const [saved] = await savedDocs(page);
    const texts = saved?.quickPoints[0]?.bullets ?? [saved?.sections[0]?.notes];
    // A stored text is either a tree in JSON, which begins with a brace and is sketched, or plain
    // words, which are compared as they are. `Two.` is still plain, because nobody wrote in that
    // note.
    const shown = texts.map((text) => (text?.startsWith('{') ? sketch(text) : text)).join('|');
    expect(shown.replace(/ — .*?\)/g, ')')).toBe(expected);
  }
});

test('a quotation that one writes into is listed by its halves, by their English names on a Spanish page', async () => {
  const page = await openBuilder([{ sections: [{}] }], { storage: { zan_lang_v1: 'es' } });
  const refs = async () => (await savedDocs(page))[0]?.sections[0]?.verses.map(({ ref }) => ref);
  await page.locator('.bx-add-verse input').first().click();
  await keys(page, 'Juan 11:35-36{Enter}');
  // The text shows the Spanish name of the book, while the list keeps the English one, whatever
  // was typed.
  await expect.poll(refs).toEqual(['John 11:35-36']);
  // Sets the caret right before `[36]`, the sign that parts the two verses within the quotation.
  await firstNotes(page).evaluate((surface) => {
    const at = surface.textContent.indexOf('[36]');
    surface.parentElement?._editor?.focus({ anchor: at, focus: at });
  });
  // Words between the two verses split the quotation: `Juan 11:35` stays above them and `Juan
  // 11:36` goes below. The list has to follow with two entries for the one range, and a single
  // undo joins both the text and the list again.
  await keys(page, '¿Por qué?');
  expect(await notesSketch(page)).toMatch(
    /^verse\(Juan 11:35 — Jesus wept. \) p\(¿Por qué\?\) verse\(Juan 11:36 — Then/,
  );
  expect(await refs()).toEqual(['John 11:35', 'John 11:36']);
  await keys(page, '{Control+z}');
  expect(await refs()).toEqual(['John 11:35-36']);
});

test('a verse that was made a point or a heading leaves the list with its words', async () => {
  const page = await openBuilder([{ sections: [{}] }], { storage: { zan_lang_v1: 'es' } });
  const refs = async () => (await savedDocs(page))[0]?.sections[0]?.verses.map(({ ref }) => ref);
  // The buttons are found by their Spanish titles, as the page is in that language. Both rounds
  // share a page: the second can add the same verse because the first has left the list empty.
  for (const button of ['Lista con viñetas', 'Título 2']) {
    await page.locator('.bx-add-verse input').first().click();
    await keys(page, 'Juan 11:35{Enter}');
    await expect.poll(refs).toEqual(['John 11:35']);
    await firstNotes(page).getByText('Jesus wept.').click();
    await page.getByTitle(button).first().click();
    // Bold words are added behind the quotation, after it has become a list item or a heading. It
    // must still count as listed with them; it leaves the list only when its own words are
    // deleted.
    await keys(page, '{End}{Control+b} So.');
    expect(await refs()).toEqual(['John 11:35']);
    await firstNotes(page).getByText('Jesus wept.').click({ clickCount: 3 });
    await keys(page, '{Delete}');
    expect(await refs(), button).toEqual([]);
  }
});

test('verses are put into the point that one writes, and below everything where nobody has written yet', async () => {
  const list = { type: 'bulletList', content: [{ type: 'listItem', content: [paragraph('one')] }] };
  const notes = withBlocks('', [list]);
  const page = await openBuilder([{ sections: [{ notes }] }]);
  const chips = page.locator('.bx-verse-chip');
  const field = page.locator('.bx-add-verse input').first();
  // Nobody has put a caret into the text yet, so the verse goes below the whole list, with a blank
  // line behind it, and not into the item `one`.
  await field.click();
  await keys(page, 'John 11:35{Enter}');
  await expect.poll(() => chips.count()).toBe(1);
  await expect.poll(() => notesSketch(page)).toBe('ul(li(p(one))) verse(John 11:35 — Jesus wept.) p()');
  await keys(page, '{Control+z}');

  await firstNotes(page).getByText('one').click();
  // Now the writer is in a second item, and the verse belongs into that one, below `two`. The next
  // reference is typed without a click on the field, so it is entered in the text, and stays
  // within the same item.
  await keys(page, '{End}{Enter}two');
  await field.click();
  await keys(page, 'John 11:35{Enter}');
  await expect.poll(() => chips.count()).toBe(1);
  await keys(page, '1 Thess 5:16{Enter}');
  await expect.poll(() => chips.count()).toBe(2);
  // Enter on the blank line below the verses ends the item, and `three` begins a new one.
  await keys(page, '{Enter}three');
  expect(await notesSketch(page)).toBe(
    'ul(li(p(one))li(p(two)verse(John 11:35 — Jesus wept.)verse(1 Thessalonians 5:16 — Rejoice evermore.))li(p(three)))',
  );
});

test('a verse that comes late cuts no sentence that is being written meanwhile', async () => {
  // The columns are what stands there when the verse is asked for, what is typed during the wait,
  // what follows its arrival, and the outcome. In the first row the sentence `One two three.` is
  // still open when the verse comes, so the verse goes behind it as a whole. In lists the verse
  // stays in the item where it was asked for, and items that were begun since follow it.
  const cases: [before: string, meanwhile: string, after: string, notes: string][] = [
    ['One', ' two thr', 'ee.{Enter}Four', 'p(One two three.) verse(Job 1:1 — text) p(Four)'],
    // what has been begun since stands below it, as if it had come at once
    ['One.', ' Two thr', 'ee', 'p(One. ) verse(Job 1:1 — text) p(Two three)'],
    ['One', ' two. Thr', 'ee', 'p(One two. ) verse(Job 1:1 — text) p(Three)'],
    ['One.', '{Enter}Two. Thr', 'ee', 'p(One.) verse(Job 1:1 — text) p(Two. Three)'],
    ['- one', ' or tw', 'o', 'ul(li(p(one or two)verse(Job 1:1 — text)))'],
    ['- one', ' or tw', 'o{Enter}three', 'ul(li(p(one or two)verse(Job 1:1 — text))li(p(three)))'],
    ['- one', '{Enter}tw', 'o{Enter}three', 'ul(li(p(one)verse(Job 1:1 — text))li(p(two))li(p(three)))'],
    ['- one', '{Enter}', 'two', 'ul(li(p(one)verse(Job 1:1 — text))li(p(two)))'],
    ['One', '', ' two', 'p(One two) verse(Job 1:1 — text) p()'],
  ];
  for (const [before, meanwhile, after, notes] of cases) {
    const page = await openBuilder([{ sections: [{}] }]);
    const answer = await slowVerses(page);
    await firstNotes(page).click();
    await keys(page, before);
    await ask(page, 'Job 1:1');
    // Brings the writer back from the field into the text, so that the next words go to the caret
    // there and not to the field.
    await firstNotes(page).focus();
    await keys(page, meanwhile);
    await answer();
    // The last keys have to come after the verse. Without this wait they could still be typed
    // before it, and the row would test another order.
    await expect.poll(() => notesSketch(page)).toMatch('Job');
    await keys(page, after);
    expect.soft(await notesSketch(page), before + meanwhile).toBe(notes);
    await page.close();
  }
});

test('verses that are asked for one after the other come in that order, below what is being composed', async () => {
  const page = await openBuilder([{ sections: [{ notes: 'Caf' }] }]);
  const answer = await slowVerses(page);
  await ask(page, 'Job 1:1');
  // Entered in the same field while Job 1:1 is still on its way. `lookUp` waits for the earlier
  // request, so the order holds whichever answer comes first.
  await ask(page, 'Job 1:2');
  await firstNotes(page).focus();
  const session = await page.context().newCDPSession(page);
  // An accent that still waits for its letter is a composition, which ordinary key presses don't
  // make, hence the browser's own protocol. Both verses arrive while `´` is open. If their arrival
  // ended it, `é` and `s` wouldn't complete the word as `Cafés`.
  await session.send('Input.imeSetComposition', { text: '´', selectionStart: 1, selectionEnd: 1 });
  await answer();
  await expect.poll(() => page.locator('.bx-verse-chip').count()).toBe(2);
  await session.send('Input.insertText', { text: 'é' });
  await keys(page, 's');
  expect(await notesSketch(page)).toBe('p(Cafés) verse(Job 1:1 — text) verse(Job 1:2 — text) p()');
});

test('whoever takes back the words behind a verse goes on there', async () => {
  const notes = withBlocks('', [paragraph('one'), paragraph('two')]);
  const page = await openBuilder([{ sections: [{ notes }] }]);
  await firstNotes(page).getByText('one').click();
  const answer = await slowVerses(page);
  await ask(page, 'Job 1:1');
  await answer();
  // Between two lines that have text, the verse brings no blank line of its own.
  await expect.poll(() => notesSketch(page)).toBe('p(one) verse(Job 1:1 — text) p(two)');
  // `so` makes a new line behind the verse, and the undo takes that line away again. The next word
  // must open it anew; were the caret left elsewhere, `then` would run into `two` or into the
  // quotation.
  await keys(page, 'so{Control+z}then');
  expect(await notesSketch(page)).toBe('p(one) verse(Job 1:1 — text) p(then) p(two)');
});

test('after a button, and after an undo, the next words go on in the text', async () => {
  // The steps are also the id of the case's document, so that each case has one of its own with
  // the same two sections. A step in braces is typed as keys, and another is the name of a button
  // or, for `Prayer`, of a menu item.
  const cases: [steps: string, texts: string[]][] = [
    ['Move up', ['two so on', 'one']],
    ['Move up, {Control+z}', ['one', 'two so on']],
    ['Move up, {Control+z}, {Control+y}', ['two so on', 'one']],
    ['Duplicate', ['one', 'two', 'two so on']],
    ['Change kind, Prayer', ['one', 'two so on']],
    ['Collapse section, Expand section', ['one', 'two so on']],
    ['Library, Close', ['one', 'two so on']],
    ['Branch to new doc, OK', ['two so on']],
    ['Delete, OK', ['one so on']],
    ['Delete, OK, {Control+z}', ['one', 'two so on']],
    ['Delete, OK, Undo', ['one', 'two so on']],
    ['+ Add section, {Control+z}', ['one', 'two so on']],
  ];
  const sections = [{ notes: 'one' }, { notes: 'two' }];
  const page = await openBuilder(cases.map(([id]) => ({ id, sections })));
  const texts = page.locator('.bx-editor-content');
  // The writer is put into the last section, and `.last()` takes that section's button where both
  // have one. So `Move up` brings `two` to the top, and `Delete` leaves the writer in `one`.
  for (const [id, wanted] of cases) {
    await page.evaluate((docId) => window.BX_App?.openDoc(docId), id);
    await texts.last().click();
    for (const step of id.split(', ')) {
      if (step.startsWith('{')) await keys(page, step);
      else
        await page
          .getByRole(step === 'Prayer' ? 'menuitemradio' : 'button', { name: step })
          .last()
          .click();
    }
    // The words are typed without another click: where they land shows where the caret was left by
    // the steps. The section that counts as active has to be that same one, which is checked by
    // its text.
    await keys(page, '{End} so on');
    const current = await page.evaluate(() => window.BX_App?.activeSectionId());
    const inCurrent = await page.locator(`#block_${current} .bx-editor-content`).textContent();
    expect
      .soft([await texts.allTextContents(), inCurrent], id)
      .toEqual([wanted, wanted.find((text) => text.includes('so on'))]);
  }
});

test('in a section that was collapsed one goes on where one was', async () => {
  const page = await openBuilder([{ sections: [{ notes: 'one three' }] }]);
  await firstNotes(page).click();
  // Leaves the caret behind `one`. The section is then collapsed and expanded by its button, and `
  // two` must still come between the words, not at either end.
  await keys(page, '{Home}{Control+ArrowRight}');
  await page.getByTitle('Collapse section').click();
  await page.getByTitle('Expand section').click();
  await keys(page, ' two');
  expect(await firstNotes(page).textContent()).toBe('one two three');
});

test('whoever takes back a verse stays in the section that had it', async () => {
  const page = await openBuilder([{ sections: [{ notes: 'one' }, { notes: 'two' }] }]);
  await firstNotes(page).click();
  await keys(page, '{End}!');
  const answer = await slowVerses(page);
  // The last field belongs to the second section, while the caret was last in the first. The verse
  // therefore comes into a text that nobody has been in yet.
  const field = page.locator('.bx-add-verse input').last();
  await field.fill('Job 1:1');
  await field.press('Enter');
  await answer();
  const texts = () => page.locator('.bx-editor-content').allTextContents();
  await expect.poll(async () => (await texts())[1]).toContain('Job 1:1');
  // The undo takes the verse back, and the question mark shows where the caret is then. It has to
  // be in the second section, at whichever end, and `one!` must keep its own last change.
  await keys(page, '{Control+z}?');
  const [first, second] = await texts();
  expect(first).toBe('one!');
  expect(second).toMatch(/^(\?two|two\?)$/);
});

test('Enter in a title begins a line below it, which is there once something is typed', async () => {
  const item = { type: 'listItem', content: [paragraph('manna')] };
  const list = { type: 'bulletList', content: [item] };
  // Four kinds of first block: a paragraph, a list, a quotation and a blank line. A line above a
  // list or a quotation must not become part of it, and a blank line is to be used rather than
  // have another put above it.
  for (const block of [paragraph('They ate.'), list, verseParagraph('Job 1:1', 'text'), paragraph()]) {
    const notes = withBlocks('', [block, paragraph('Last.')]);
    const page = await openBuilder([{ sections: [{ title: 'Bread', notes }] }]);
    const before = await notesSketch(page);
    await firstNotes(page).click();
    await page.getByLabel('Section title').click();
    // Enter alone changes nothing in the text, and neither do two letters that are erased again.
    // So a writer who only passes from the title into the notes leaves no blank line behind.
    await keys(page, '{End}{Enter}');
    expect(await notesSketch(page)).toBe(before);
    await keys(page, 'At{Backspace*2}');
    expect(await notesSketch(page), 'erased again').toBe(before);
    await keys(page, 'So.');
    // True for the last kind alone: there `So.` fills the blank line. In the others a new
    // paragraph appears before what was there.
    const isBlank = before.startsWith('p()');
    expect(await notesSketch(page)).toBe(isBlank ? before.replace('p()', 'p(So.)') : `p(So.) ${before}`);
    await keys(page, '{Control+z}');
    expect(await notesSketch(page)).toBe(before);
  }
});

test('the arrows lead on through titles and texts, and the tabs beside them leave the writer there', async () => {
  const sections = [
    { title: 'A', notes: 'one' },
    { title: 'B', notes: 'two' },
  ];
  const page = await openBuilder([{ sections }]);
  await page.locator('.bx-editor-content').last().click();
  // The digits mark the stops: 1 in the title B, 2 in the first text, 3 in the title A, and 4 in
  // the first text again. From the short title A the caret comes back at the start of the line, so
  // 4 stands before `one` and 2 behind it.
  await keys(page, '{ArrowUp}1{ArrowUp}2{ArrowUp}3{ArrowDown}4');
  await page.getByRole('tab', { name: 'AI' }).click();
  // The click on the tab leaves the focus in the text, so 5 follows 4. The arrow then leads on to
  // the title B, and the tab names that section as the active one.
  await keys(page, '5{ArrowDown}');
  await page.getByText('Active section: B1').waitFor();
  await page.locator('.bx-editor-content').last().click();
  // The column is kept through a title.
  await keys(page, '{Home}{ArrowUp*2}6');
  expect([
    await page.locator('.bx-editor-content').allTextContents(),
    await page.getByLabel('Section title').first().inputValue(),
  ]).toEqual([['645one2', 'two'], 'A3']);
});

test('in focus mode the arrows stay in the section, and an undo or the outline take the focus along', async () => {
  const sections = ['a', 'b'].map((id) => ({ id, title: id, notes: id }));
  const page = await openBuilder([{ sections }]);
  await page.locator('.bx-editor-content').last().click();
  await keys(page, '1');
  await page.locator('[data-focus-btn="a"]').click();
  // Neither the arrows nor PageDown may lead out of the focused section at its end, so both digits
  // go into `a`, and `b1` stays as it is.
  await keys(page, '{Control+End}{ArrowDown*2}2{PageDown}3');
  expect(await page.locator('.bx-editor-content').allTextContents()).toEqual(['a23', 'b1']);
  const focused = page.locator('.bx-focus-on .bx-editor-content');
  // The first two undos take back 3 and 2. The third takes back the 1 in the other section, and
  // the focus has to move there, or the change would happen in a dimmed text.
  await keys(page, '{Control+z*3}');
  expect(await focused.textContent()).toBe('b');
  await page.locator('.bx-outline-item').first().click();
  expect(await focused.textContent()).toBe('a');
});

test.each([
  ['sections', { sections: [{ notes: 'Grace and truth' }, {}] }],
  ['quick points', { writingStyle: 'quickpoints', quickPoints: [{ bullets: ['Grace and truth'] }, {}] }],
  ['a devotional', { writingStyle: 'devotional', devotional: { openingThought: 'Grace and truth' } }],
  ['a teaching outline', { writingStyle: 'teaching', teachingOutline: { introduction: 'Grace and truth' } }],
])('whoever clicks beside, below a text, or below all, goes on at the nearest end: %s', async (_, doc) => {
  const page = await openBuilder([doc]);
  const texts = page.locator('.bx-editor-content');
  const line = await firstNotes(page).locator('p').boundingBox();
  const sheet = await page.locator('#editor').boundingBox();
  // `boundingBox` gives null for what isn't visible. The test then fails with a plain reason
  // before any click is placed.
  if (!line || !sheet) throw new Error('There is no text on the page');
  // The first click is below the line, and its mark has to come at the end of the text. The second
  // is in the left margin at the height of the line, and leads to its beginning: `“Grace and
  // truth!`.
  await page.mouse.click(line.x + 40, line.y + line.height + 20);
  await keys(page, '!');
  await page.mouse.click(sheet.x + 9, line.y + 9);
  await keys(page, '“');
  // Scrolled to its end, the sheet shows what is below everything. A click there goes to the last
  // text, whichever kind of document this is.
  await page.locator('#editor').evaluate((editor) => editor.scrollBy(0, editor.scrollHeight));
  await page.mouse.click(sheet.x + 200, sheet.y + sheet.height - 20);
  await keys(page, 'Amen');
  expect([await texts.first().textContent(), await texts.last().textContent()]).toEqual([
    '“Grace and truth!',
    'Amen',
  ]);
});

test('the title over an outline leads to its field, and a second click on the paper leaves nobody without a text', async () => {
  const devotional = { openingThought: 'One' };
  const page = await openBuilder([{ title: 'Grace', writingStyle: 'devotional', devotional }]);
  // A double click selects a word in a text field. If that happened in the title, ` abounds` would
  // replace `Grace` rather than follow it.
  await page.locator('.bx-stripe h2').dblclick();
  await keys(page, ' abounds');
  await page
    .locator('.bx-part h3')
    .first()
    .dblclick({ position: { x: 300, y: 8 } });
  await keys(page, '!');
  expect([await page.inputValue('#docTitle'), await firstNotes(page).textContent()]).toEqual([
    'Grace abounds',
    'One!',
  ]);
});

test('where a line is wrapped, the arrows lead to the line that one sees', async () => {
  // Sixty words make one paragraph but several lines on the screen. The arrows have to go by the
  // lines that are seen, and lead into a title only from the first or the last of them.
  const notes = 'word '.repeat(60);
  const page = await openBuilder([{ sections: [{ title: 'A', notes }, { title: 'B' }] }]);
  await firstNotes(page).click();
  // Down and up again stay within the paragraph, so 1 comes at its start. From the start of the
  // second line ArrowUp leads before the 1, which gives `21word`. From the end of the first line
  // one more ArrowUp leaves the text, and 3 lands in the title A.
  await keys(page, '{Control+Home}{ArrowDown}{ArrowUp}1{ArrowDown}{Home}{ArrowUp}2{End}{ArrowUp}3');
  await firstNotes(page).click();
  // `Home` goes to the start of the last visible line, not of the paragraph. ArrowDown from there
  // leads to the start of the title B, hence `4B`.
  await keys(page, '{Control+End}{Home}{ArrowDown}4');
  const titles = page.getByLabel('Section title');
  expect([
    (await firstNotes(page).textContent())?.slice(0, 6),
    await titles.first().inputValue(),
    await titles.last().inputValue(),
  ]).toEqual(['21word', 'A3', '4B']);
});

test('from note to note the arrows lead as in one text, and keep the column', async () => {
  const note = 'Rooted in love';
  const wrapped = 'word '.repeat(60);
  const bullets = [note, 'In', note, `${wrapped}end`, 'שלום', 'Amen'];
  const page = await openBuilder([{ writingStyle: 'quickpoints', quickPoints: [{ id: 'p', bullets }] }]);
  const texts = page.locator('.bx-qp-bullet-editor .bx-editor-content');
  await texts.first().click();
  // The caret starts before `in`. Two steps down pass the short note `In`, where that column
  // doesn't exist, and yet reach it again in the third: `Rooted 1in love`. From the start of a
  // note ArrowLeft leads to the end of the one above, and ArrowRight back again.
  await keys(
    page,
    '{Home}{ArrowRight*7}{ArrowDown*2}1{Home}{ArrowLeft}2{ArrowRight}3{ArrowUp*2}{End}4{ArrowDown*3}5',
  );
  // The Hebrew note runs from right to left, so ArrowLeft goes forward in it: four steps pass its
  // four letters, and a fifth leads on to `Amen`. There the direction is the usual one again, and
  // ArrowRight goes behind the `A`.
  await keys(page, '{Control+End}{ArrowRight}6{ArrowLeft*4}7{ArrowLeft}8{ArrowRight}9');
  expect(await texts.allTextContents()).toEqual([
    'Rooted in love4',
    'In2',
    '3Rooted 1in love',
    `word word wor5d ${wrapped.slice(15)}end`,
    '6שלום7',
    '8A9men',
  ]);
  await texts.first().click();
  // With a whole line selected, ArrowDown still leads to the next note and replaces nothing. A Tab
  // behind words adds a space there and doesn't leave the note.
  await keys(page, '{Home}{Shift+End}{ArrowDown}!{Tab}?');
  expect(await texts.nth(1).textContent(), 'from what is selected, and by a Tab between words').toBe(
    'In2! ?',
  );
});

test('PageUp leaves the caret in sight, also where there is no text at its height', async () => {
  const notes = (length: number) =>
    withBlocks(
      '',
      Array.from({ length }, () => paragraph('Line')),
    );
  // The first four sections have 36 lines and the fifth has seven. The lines from 43 to 50 are
  // therefore the sixth section, and 51 and 52 begin the seventh, so the page is turned from ten
  // heights in a row, across a gap between two texts.
  const page = await openBuilder([
    { sections: [9, 9, 9, 9, 7, 8, 9, 10, 11].map((length) => ({ notes: notes(length) })) },
  ]);
  const isInSight = () =>
    page.evaluate(() => {
      // `window` is here the box of `#editor`, which scrolls, and not the browser's window. The
      // caret is in sight if its line lies wholly within that box.
      const [caret, window] = [getSelection()?.getRangeAt(0), document.querySelector('#editor')];
      const [line, box] = [caret?.getBoundingClientRect(), window?.getBoundingClientRect()];
      return !!line && !!box && line.top >= box.top && line.bottom <= box.bottom;
    });
  const lines = page.locator('.bx-editor-content p');
  for (let line = 43; line < 53; line++) {
    await lines.nth(line).click();
    // The line is brought to the lower edge first, so that each turn starts from the same place in
    // the box.
    await lines.nth(line).evaluate((paragraph) => paragraph.scrollIntoView({ block: 'end' }));
    await keys(page, '{PageUp}');
    expect.soft(await isInSight(), `from line ${line}`).toBe(true);
  }
});

test('quick points', async () => {
  const page = await openBuilder();
  await newFromMenu(page, '#bxSermonBtn', 'Quick Points');
  expect([await toast(page), await page.locator('.bx-qp-card .hub-badge').textContent()]).toEqual([
    'New Quick Points created',
    'Point 01',
  ]);
  // A new document of quick points is drawn with a first point, but that alone must not count as
  // something to save.
  expect(await page.locator('#metaSaved').textContent(), 'the first point is no change').toBe(
    'All changes saved',
  );
  const bullets = async () => (await savedDocs(page))[0]?.quickPoints[0]?.bullets.map(sketch);
  await firstNotes(page).click();
  await keys(page, 'one{Enter}two');
  expect(await bullets()).toEqual(['p(one)', 'p(two)']);
  await keys(page, '{Enter}{Tab}{Shift+Tab}three');
  expect(await bullets()).toEqual(['p(one)', 'p(two)', 'p(three)']);
  // Selects the five letters of `three` backwards. Escape lets the Tab key leave the text, so that
  // Shift and Tab reach the formatting buttons, and Enter presses the one for bold.
  await keys(page, '{Shift+ArrowLeft*5}{Escape}{Shift+Tab}{Enter}');
  expect(await bullets(), 'the formatting buttons by keyboard').toEqual([
    'p(one)',
    'p(two)',
    'p([bold:three])',
  ]);
  expect(await page.getByTitle('Bullet list').count(), 'a note has its sign').toBe(0);
  await page.locator('.bx-qp-bullet-editor .bx-editor-content').last().click();
  await keys(page, '{Escape}{Tab}');
  expect(await page.getByText('+ note').evaluate((button) => button === document.activeElement)).toBe(true);
  // It is the only point: no question is asked, and its card stays.
  await page.getByTitle('Delete point').click();
  expect([await page.getByRole('alertdialog').count(), await page.locator('.bx-qp-card').count()]).toEqual([
    0, 1,
  ]);

  await firstNotes(page).click();
  // The second Enter makes another note, which the Backspace takes away again, so the `!` follows
  // `between`. The verse is then asked for from that note and has to come into it, not into the
  // last one or a new one.
  await keys(page, '{Enter}between{Enter}{Backspace}!');
  const answer = await slowVerses(page);
  await ask(page, 'Job 1:1');
  await answer();
  expect(await bullets()).toEqual([
    'p(one)',
    'p(between!) verse(Job 1:1 — text) p()',
    'p(two)',
    'p([bold:three])',
  ]);
  // The new point takes the writer into its title. It is then moved up, and the outline must show
  // the new order, with a name of its own for the point without a title.
  await page.getByText('+ Add Point').click();
  await keys(page, 'Second');
  await page.getByTitle('Move up').last().click();
  expect(await page.locator('.bx-outline-title').allTextContents()).toEqual(['Second', 'Untitled point']);
  expect(await page.locator('#metaWords').textContent()).toBe('8 words');
});

test('a note that is joined to another behind an erased word is parted from the words before that', async () => {
  const page = await openBuilder();
  await newFromMenu(page, '#bxSermonBtn', 'Quick Points');
  const bullets = async () => (await savedDocs(page))[0]?.quickPoints[0]?.bullets.map(sketch);
  await page.locator('#docTitle').fill('Rooted');
  await keys(page, '{Enter}In love{Tab}Roots{Enter}alpha first{Enter}beta');
  // The first Delete takes the selected word `first` and leaves `alpha `; the second joins the
  // next note to it. The caret then stands between the two words.
  await keys(page, '{ArrowUp}{End}{Control+Shift+ArrowLeft}{Delete*2}');
  expect(await bullets()).toEqual(['p(alpha beta)']);
  // The space that parts the notes must be there behind the typed word too. Otherwise this would
  // give `alpha andbeta`.
  await keys(page, 'and');
  expect(await bullets()).toEqual(['p(alpha and beta)']);
});

test('quick points are written by keyboard alone, from title to title, and their notes as in one list', async () => {
  const page = await openBuilder();
  await newFromMenu(page, '#bxSermonBtn', 'Quick Points');
  const point = async () => (await savedDocs(page))[0]?.quickPoints[0];
  const bullets = async () => (await point())?.bullets.map(sketch);
  await page.locator('#docTitle').fill('Rooted');
  // Enter leads from the title to the line below it, Tab to the point's title, and Enter again
  // into its first note. The dash before `two` is taken for the sign of a note, so it doesn't stay
  // in the words.
  await keys(page, '{Enter}In love{Tab}Roots{Enter}one{Enter}- two');
  const { preachingTitle } = (await savedDocs(page))[0] ?? {};
  expect([preachingTitle, (await point())?.title, await bullets()]).toEqual([
    'In love',
    'Roots',
    ['p(one)', 'p(two)'],
  ]);
  // Backspace at the start of a note joins it to the one above, with the caret at the seam, where
  // the comma goes. The typing and the join are two steps for the undo, so two are needed to part
  // the notes again.
  await keys(page, '{Home}{Backspace}, ');
  expect(await bullets()).toEqual(['p(one, two)']);
  await keys(page, '{Control+z}{Control+z}');
  expect(await bullets()).toEqual(['p(one)', 'p(two)']);
  await keys(page, '{ArrowUp}{End}{Delete};');
  expect(await bullets()).toEqual(['p(one;two)']);
  await keys(page, '{End}{Enter}');
  // Both list items and the paragraph behind them become notes of their own. The first of them
  // fills the blank note that Enter has made, so no blank is left between.
  await paste(page, '<ul><li>three</li><li>four</li></ul><p>five</p>');
  await keys(page, '!');
  expect(await bullets()).toEqual(['p(one;two)', 'p(three)', 'p(four)', 'p(five!)']);
  // Takes back the `!` and then the whole paste. The note from Enter remains, and is stored as an
  // empty string because nothing is written in it.
  await keys(page, '{Control+z}{Control+z}');
  expect(await bullets()).toEqual(['p(one;two)', '']);
  await keys(page, '{Control+y}{Control+y}?');
  expect(await bullets()).toEqual(['p(one;two)', 'p(three)', 'p(four)', 'p(five!?)']);
  await keys(page, '{Enter}');
  // The drop is built by hand to give it plain text of two lines. These have to become two notes,
  // just as in a paste, and go together by one undo.
  await page.evaluate(() => {
    const dataTransfer = new DataTransfer();
    dataTransfer.setData('text/plain', 'six\nseven');
    const options = { dataTransfer, bubbles: true, cancelable: true };
    document.activeElement?.dispatchEvent(new DragEvent('drop', options));
  });
  expect((await bullets())?.slice(4)).toEqual(['p(six)', 'p(seven)']);
  await keys(page, '{Control+z}');
  expect((await bullets())?.slice(4)).toEqual(['']);
  // A note goes along with its words.
  const texts = page.locator('.bx-qp-bullet-editor .bx-editor-content');
  await texts.first().click({ clickCount: 3 });
  const cut = await copy(page, 'cut');
  await texts.last().click();
  // The cut leaves its note blank, and the paste elsewhere is what takes the blank away. That is
  // why two undos, of the full stop and of the paste, bring back `p()` at the top, where the cut
  // has left it.
  await paste(page, cut);
  await keys(page, '.');
  expect(await bullets()).toEqual(['p(three)', 'p(four)', 'p(five!?)', 'p(one;two.)']);
  await keys(page, '{Control+z*2}');
  expect(await bullets()).toEqual(['p()', 'p(three)', 'p(four)', 'p(five!?)', '']);
  await texts.nth(1).click({ clickCount: 3 });
  // A whole note that is dragged to the right end of another becomes the note below that one, and
  // doesn't run into its words. The blank notes at either end stay where they are.
  await texts
    .nth(1)
    .dragTo(texts.nth(3), { sourcePosition: { x: 10, y: 10 }, targetPosition: { x: 300, y: 10 } });
  expect(await bullets()).toEqual(['p()', 'p(four)', 'p(five!?)', 'p(three)', '']);
});

test('Enter within a note takes the words behind it into the next, and notes that are joined keep a space', async () => {
  const page = await openBuilder();
  await newFromMenu(page, '#bxSermonBtn', 'Quick Points');
  const bullets = async () => (await savedDocs(page))[0]?.quickPoints[0]?.bullets.map(sketch);
  await firstNotes(page).click();
  // Six steps left go behind `afraid`, before ` of it`. Enter parts the note there, and the space
  // goes along with the words behind it.
  await keys(page, 'He is afraid of it{ArrowLeft*6}{Enter}');
  expect(await bullets()).toEqual(['p(He is afraid)', 'p( of it)']);
  // After the undo the same six characters are selected and Enter is pressed: they are erased, and
  // the new note starts empty.
  await keys(page, '{Control+z}{Shift+End}{Enter}So am I');
  expect(await bullets(), 'what is selected goes').toEqual(['p(He is afraid)', 'p(So am I)']);
  // Joining the notes puts a space between them. The typed ` and ` brings spaces of its own, and
  // the result must have no double ones.
  await keys(page, '{Home}{Backspace} and ');
  expect(await bullets()).toEqual(['p(He is afraid and So am I)']);
  await keys(page, '{Control+z*2}');
  expect(await bullets()).toEqual(['p(He is afraid)', 'p(So am I)']);
  // The notes are joined and parted again at the seam. The space from the join stays with the
  // upper note, and `Yes,` gets one before the words that follow it.
  await keys(page, '{Backspace}{Enter}Yes,');
  expect(await bullets()).toEqual(['p(He is afraid )', 'p(Yes, So am I)']);
  await keys(page, '{End}{Enter}');
  // A dash from a paste is dropped as one that is typed. Numbers are kept, since in notes they may
  // be part of what is said.
  await paste(page, '- And you', 'text/plain');
  expect((await bullets())?.at(-1), 'a note has its own sign').toBe('p(And you)');
  await keys(page, '{Enter}- We{Enter}1. Grace{Enter}2. Faith');
  expect((await bullets())?.slice(-3), 'numbers are words of theirs').toEqual([
    'p(We)',
    'p(1. Grace)',
    'p(2. Faith)',
  ]);
});

test('a note that was cut and then joined to the next takes no other along when it is pasted', async () => {
  const page = await openBuilder();
  await newFromMenu(page, '#bxSermonBtn', 'Quick Points');
  await firstNotes(page).click();
  await keys(page, 'alpha{Enter}beta{Enter}gamma{Enter}delta');
  const texts = page.locator('.bx-qp-bullet-editor .bx-editor-content');
  await texts.first().click({ clickCount: 3 });
  const cut = await copy(page, 'cut');
  // The cut has left a blank first note, and Delete draws `beta` up into it. The paste must not
  // remove that note as the emptied one of `alpha`, for it now holds other words.
  await keys(page, '{Delete}{End}{Enter}');
  await paste(page, cut);
  const [doc] = await savedDocs(page);
  expect(doc?.quickPoints[0]?.bullets.map(sketch)).toEqual(['p(beta)', 'p(alpha)', 'p(gamma)', 'p(delta)']);
});

test('Enter between two verses of a quotation parts it within its note, as it does in a section', async () => {
  const notes = withBlocks('', [verseParagraph('John 1:50-51', 'one two [51] three')]);
  // The same text is written once as a section and once as a note. In a note Enter would otherwise
  // begin the next one, so the second case shows that here both halves stay in it.
  for (const doc of [
    { sections: [{ notes }] },
    { writingStyle: 'quickpoints', quickPoints: [{ id: 'p', bullets: [notes] }] },
  ] as const) {
    const page = await openBuilder([doc]);
    await firstNotes(page).click();
    // `[51] three` has ten characters, so ten steps left put the caret right before the sign. The
    // quotation is then parted into John 1:50 and John 1:51, and the sign itself goes.
    await keys(page, '{Control+End}{ArrowLeft*10}{Enter}So it is.');
    const [saved] = await savedDocs(page);
    const texts = 'sections' in doc ? [saved?.sections[0]?.notes] : saved?.quickPoints[0]?.bullets;
    expect(texts?.map(sketch)).toEqual(['verse(John 1:50 — one two ) p(So it is.) verse(John 1:51 — three)']);
  }
});

test('several notes are selected as in one list, by keys and by the mouse, to be erased, cut, copied or replaced', async () => {
  const bullets = ['one', 'two', 'three', 'four', 'five'].map(written);
  const page = await openBuilder([{ writingStyle: 'quickpoints', quickPoints: [{ id: 'p', bullets }] }]);
  const notes = async () => (await savedDocs(page))[0]?.quickPoints[0]?.bullets.map(sketch).join(' ');
  const texts = page.locator('.bx-qp-bullet-editor .bx-editor-content');
  await texts.nth(1).click();
  // From `tw|o` three steps select the `o`, the border between the notes and the `t` of the next.
  // Deleting them joins what is left: `tw` and `hree`.
  await keys(page, '{End}{ArrowLeft}{Shift+ArrowRight*3}{Delete}');
  expect(await notes()).toBe('p(one) p(twhree) p(four) p(five)');
  // After both changes are taken back, the selection goes two notes down and one up, from `tw|o`
  // to `th|ree`. The typed letter replaces it: `twxree`.
  await keys(page, 'x{Control+z*2}{Shift+ArrowDown*2}{Shift+ArrowUp}x');
  expect(await notes()).toBe('p(one) p(twxree) p(four) p(five)');
  // From the start of `two` to the start of `four`, the selection holds exactly two whole notes.
  // Cut and pasted, they have to leave no blank behind and come as two notes again.
  await keys(page, '{Control+z*2}{Home}{Shift+ArrowDown*2}');
  const cut = await copy(page, 'cut');
  expect(await notes()).toBe('p(one) p(four) p(five)');
  await texts.last().click();
  await keys(page, '{End}{Enter}');
  await paste(page, cut);
  expect(await notes()).toBe('p(one) p(four) p(five) p(two) p(three)');
  // Two steps back from the start of `three` cross the border and take the `o` of `two`. Bold has
  // to mark that letter and leave the notes apart.
  await keys(page, '{Home}{Shift+ArrowLeft*2}{Control+b}');
  expect(await notes()).toBe('p(one) p(four) p(five) p(tw[bold:o]) p(three)');
  // Three steps are taken back here, the dash, the deletion and the bold, which leaves the five
  // notes as they were before.
  await keys(page, '{Delete}-{Control+z*3}');
  expect(await notes()).toBe('p(one) p(four) p(five) p(two) p(three)');

  const [from, to] = await Promise.all([0, 2].map((index) => texts.nth(index).boundingBox()));
  if (!from || !to) return;
  await page.mouse.move(from.x + 1, from.y + from.height / 2);
  // The press is in the first note and the release at the right end of the third, so the mouse
  // crosses the borders of two editors. The copy must reach as far as `five`, and typing replaces
  // all three notes at once.
  await page.mouse.down();
  await page.mouse.move(to.x + 5, to.y + to.height / 2, { steps: 5 });
  await page.mouse.move(to.x + to.width - 5, to.y + to.height / 2);
  await page.mouse.up();
  expect(await copy(page)).toContain('five');
  await keys(page, 'all{Enter}new');
  expect(await notes()).toBe('p(all) p(new) p(two) p(three)');

  const all = await notes();
  // Four ways to replace everything: typing, Enter, a paste and a composed letter. Enter leaves
  // two notes, of which the second is an empty string, hence the space at the end of `p() `. Each
  // has to be a single step, as one undo must bring back every note.
  for (const [replace, made] of [
    [() => keys(page, 'So'), 'p(So)'],
    [() => keys(page, '{Enter}'), 'p() '],
    [() => paste(page, 'So', 'text/plain'), 'p(So)'],
    [() => compose(page, '´', 'É'), 'p(É)'],
  ] as const) {
    await texts.nth(1).click();
    // Pressed once, the keys select the note that one is in; the second time they select the whole
    // list.
    await keys(page, '{Control+a*2}');
    await replace();
    expect(await notes()).toBe(made);
    await keys(page, '{Control+z}');
    expect(await notes(), 'taken back at once').toBe(all);
  }
  await texts.first().click();
  await keys(page, '{Shift+ArrowDown}{Control+a}So');
  expect(await notes(), 'all of them, from some').toBe('p(So)');
  // Everything is still selected when another document is opened. If the selection outlived that,
  // `Another` would replace notes in the wrong place or be followed by old ones.
  await keys(page, '{Enter}on{Control+a*2}');
  await newFromMenu(page, '#bxSermonBtn', 'Quick Points');
  await firstNotes(page).click();
  await keys(page, 'Another');
  await expect.poll(() => texts.allInnerTexts()).toEqual(['Another']);
});

test('bold goes along from note to note, until it is switched off', async () => {
  const page = await openBuilder([
    { writingStyle: 'quickpoints', quickPoints: [{ id: 'p', bullets: [written('one')] }] },
  ]);
  await firstNotes(page).click();
  // Bold is on when `two` is left by Enter, so `three` starts bold. It is switched off before
  // `four` and on again behind it, where it marks no word yet, and still has to reach `five`.
  await keys(page, '{End} {Control+b}two{Enter}three{Enter}{Control+b}four{Control+b}{Enter}five');
  const bullets = (await savedDocs(page))[0]?.quickPoints[0]?.bullets.map(sketch);
  expect(bullets).toEqual(['p(one [bold:two])', 'p([bold:three])', 'p(four)', 'p([bold:five])']);
});

test('a note that is moved by keys, or comes as a list of one, is one note with one sign', async () => {
  const bullets = ['one', 'two', 'three'].map(written);
  const page = await openBuilder([{ writingStyle: 'quickpoints', quickPoints: [{ id: 'p', bullets }] }]);
  const notes = async () => (await savedDocs(page))[0]?.quickPoints[0]?.bullets.map(sketch).join(' ');
  const texts = page.locator('.bx-qp-bullet-editor .bx-editor-content');
  await texts.nth(1).click();
  // Takes the note `two` together with the border behind it. The border must not come along as a
  // blank note when it is pasted.
  await keys(page, '{Home}{Shift+ArrowDown}');
  const cut = await copy(page, 'cut');
  await texts.last().click();
  await keys(page, '{End}{Enter}');
  await paste(page, cut);
  expect(await notes()).toBe('p(one) p(three) p(two)');
  await keys(page, '!{Enter}');
  // A list with a single item goes into the blank note as its words. A list within the note would
  // give it a second sign beside its own.
  await paste(page, '<ul><li>four</li></ul>');
  await keys(page, '!');
  expect(await notes()).toBe('p(one) p(three) p(two!) p(four!)');
});

test('the first note of a sermon comes back by a redo in the point that had it', async () => {
  const page = await openBuilder();
  // The second round has something typed before the note, so that the two undos and redos go
  // through a history that holds more than the one word.
  for (const title of ['', 'Hope']) {
    await newFromMenu(page, '#bxSermonBtn', 'Quick Points');
    await keys(page, title);
    await firstNotes(page).click();
    await keys(page, 'Grace{Control+z*2}');
    expect(await firstNotes(page).textContent()).toBe('');
    await keys(page, '{Control+Shift+Z*2}');
    const points = (await savedDocs(page))[0]?.quickPoints.map(({ bullets }) => bullets.map(sketch));
    // One point with one note is expected. A redo that brought the word into a point or a note of
    // its own beside the first would show up as a second entry here.
    expect(points, title).toEqual([['p(Grace)']]);
  }
});

test('whoever undoes and redoes a change of notes goes on in the note where it has led', async () => {
  const page = await openBuilder();
  await newFromMenu(page, '#bxSermonBtn', 'Quick Points');
  const bullets = async () => (await savedDocs(page))[0]?.quickPoints[0]?.bullets.map(sketch);
  await firstNotes(page).click();
  await keys(page, 'one{Enter}two{Enter}three{Enter}four');
  const texts = page.locator('.bx-qp-bullet-editor .bx-editor-content');
  await texts.nth(1).click();
  // The `x` shows where the caret is after the redo: at the seam of the joined notes, between
  // `one` and `two`, and not at an end.
  await keys(page, '{Home}{Backspace}{Control+z}{Control+y}x');
  expect(await bullets()).toEqual(['p(onextwo)', 'p(three)', 'p(four)']);
  await texts.nth(1).click();
  // Here the redo brings back a new blank note, and the `y` has to go into it and not into
  // `three`.
  await keys(page, '{End}{Enter}{Control+z}{Control+y}y');
  expect(await bullets()).toEqual(['p(onextwo)', 'p(three)', 'p(y)', 'p(four)']);
  await texts.first().click({ clickCount: 3 });
  const cut = await copy(page, 'cut');
  await texts.nth(2).click();
  await keys(page, '{End}{Enter}');
  await paste(page, cut);
  // After the redo of a paste the writer is behind the pasted words, in the note that they have
  // made.
  await keys(page, '{Control+z}{Control+y}z');
  expect(await bullets()).toEqual(['p(three)', 'p(y)', 'p(onextwoz)', 'p(four)']);
});

test('a note that is cut and brought back by an undo stays, wherever its words are pasted', async () => {
  const page = await openBuilder();
  await newFromMenu(page, '#bxSermonBtn', 'Quick Points');
  const bullets = async () => (await savedDocs(page))[0]?.quickPoints[0]?.bullets.map(sketch);
  await firstNotes(page).click();
  await keys(page, 'one{Enter}two{Enter}three{ArrowUp}{Control+a}');
  const cut = await copy(page, 'cut');
  // The undo puts the note back, so the words on the clipboard are now a copy. The paste must make
  // another note and leave the one in the middle, although it began as a cut.
  await keys(page, '{Control+z}');
  await page.locator('.bx-qp-bullet-editor .bx-editor-content').last().click();
  await keys(page, '{End}');
  await paste(page, cut);
  await keys(page, '!');
  expect(await bullets()).toEqual(['p(one)', 'p(two)', 'p(three)', 'p(two!)']);
});

test('a devotional keeps its key verse until another is found', async () => {
  const page = await openBuilder();
  await newFromMenu(page, '#bxStudyBtn', 'Devotional');
  const answer = await slowVerses(page);
  await ask(page, 'Job 1:1');
  await answer();
  await page.getByText('Change verse').click();
  // Escape gives up the change, and what was typed in the field doesn't touch the verse that is
  // stored.
  await keys(page, 'Job{Escape}');
  await page.getByText('Change verse').click();
  // Leaving the field while nothing is typed in it closes it again, so its button is gone.
  await page.getByRole('textbox', { name: 'Prayer' }).click();
  expect(await page.getByText('Look up').count(), 'who thinks better of it').toBe(0);
  await page.getByText('Change verse').click();
  // With words in it the field stays open, even when the writer goes on in the prayer. The stored
  // key verse is the old one until a lookup gives another.
  await keys(page, 'Job');
  await page.getByRole('textbox', { name: 'Prayer' }).fill('Amen');
  const [doc] = await savedDocs(page);
  expect(doc).toMatchObject({ type: 'study', devotional: { keyVerse: { ref: 'Job 1:1', txt: 'text' } } });
  expect([sketch(doc?.devotional.prayer), await page.getByText('Look up').count()]).toEqual(['p(Amen)', 1]);
});

test('a key verse may be several passages', async () => {
  const page = await openBuilder([{ type: 'study', writingStyle: 'devotional' }]);
  await page.getByLabel('Enter a verse reference').fill('John 14:6; Acts 4:12');
  await page.keyboard.press('Enter');
  await page.getByText('John 14:6; Acts 4:12').waitFor();
  const [doc] = await savedDocs(page);
  // The passages are kept as one text. The second is marked by its reference in brackets, while
  // the first needs no mark.
  expect(doc?.devotional.keyVerse.txt).toMatch(
    /^Jesus saith .* by me\. \[Acts 4:12\] Neither is there .* be saved\.$/,
  );
});

test('a verse that is added below a long text comes into sight, where one goes on', async () => {
  const notes = withBlocks('', Array<RichNode>(99).fill(paragraph('one')));
  const page = await openBuilder([{ sections: [{ notes }] }]);
  // The caret is put at the top of 99 lines, while the field to be filled is below them. The page
  // is therefore scrolled away from the place where the verse will stand.
  await firstNotes(page).locator('p').first().click();
  await page.getByLabel('Add a verse').fill('John 11:35');
  await page.keyboard.press('Enter');
  const isInSight = () =>
    page.locator('.bx-verse-inline').evaluate((verse) => {
      const { x, y } = verse.getBoundingClientRect();
      // At a point outside the window there is no element, and where something covers the verse it
      // is another one. So this holds only if the verse can really be seen.
      return document.elementFromPoint(x + 9, y + 9) === verse;
    });
  await expect.poll(isInSight).toBe(true);
});

test('a verse from its field comes behind words that were selected before, and takes none away', async () => {
  const page = await openBuilder([{ sections: [{ notes: 'I was lost. God found me. That is all.' }] }]);
  await firstNotes(page).click();
  await keys(page, '{Home}{ArrowRight*12}{Shift+ArrowRight*13}{Control+b}');
  await page.getByLabel('Add a verse').fill('John 11:35');
  await page.keyboard.press('Enter');
  await expect
    .poll(() => notesSketch(page))
    .toBe('p(I was lost. [bold:God found me.] ) verse(John 11:35 — Jesus wept.) p(That is all.)');
});

test('words that are no verse stay in its field, also after a reload', async () => {
  const page = await openBuilder([{ sections: [{ id: 'one' }, { id: 'two' }] }]);
  const fields = page.getByLabel('Add a verse');
  await fields.last().fill('Thank the choir');
  await page.keyboard.press('Enter');
  // Waits until the field has answered Enter with options, so that the reload doesn't come in the
  // middle of it.
  await page.getByRole('option').first().waitFor();
  await page.reload();
  // The words have to be kept for their own section: the last field has them again, and the first
  // stays empty.
  await expect.poll(() => fields.last().inputValue()).toBe('Thank the choir');
  expect(await fields.first().inputValue()).toBe('');
});

test('verses that were typed as one list come and go together', async () => {
  const page = await openBuilder([{ sections: [{ notes: 'one' }] }]);
  await page.getByLabel('Add a verse').fill('John 11:35; 1 Thess 5:17; Acts 2:38');
  await page.keyboard.press('Enter');
  await expect.poll(() => page.locator('.bx-verse-inline').count()).toBe(3);
  // One undo has to take all three quotations and their chips. That rests on `take` running as one
  // step and putting the verses into the text in one go.
  await page.keyboard.press('Control+z');
  await expect.poll(() => firstNotes(page).textContent()).toBe('one');
  expect(await page.locator('.bx-verse-chip').count()).toBe(0);
  await page.keyboard.press('Control+Shift+Z');
  await expect.poll(() => page.locator('.bx-verse-inline').count()).toBe(3);
});

test('a teaching outline', async () => {
  const page = await openBuilder([{ type: 'study', writingStyle: 'teaching' }]);
  const saved = async () => (await savedDocs(page))[0]?.teachingOutline;
  // `teachingView` adds the missing point while it draws and marks the document for saving, so the
  // stored outline has it before anything is typed.
  expect((await saved())?.points, 'its first point is a change').toHaveLength(1);
  await page.evaluate(() => window.BuilderTray?.pushVerse('John 11:35', 'Reader'));
  const tray = page.locator('.bx-tray-item', { hasText: 'Jesus wept.' });
  // The introduction is a text without chips of its own, unlike the points. A dropped verse has to
  // come into it all the same.
  await tray.dragTo(page.getByRole('textbox', { name: 'Introduction' }), {
    sourcePosition: { x: 20, y: 20 },
  });
  await expect.poll(() => toast(page)).toBe('John 11:35 inserted');
  expect(sketch((await saved())?.introduction)).toBe('verse(John 11:35 — Jesus wept.) p()');

  const answer = await slowVerses(page);
  // The second request finds the verse both in the point's text and on its list, so it is refused
  // with a notice and the text has it once.
  for (const _ of ['once', 'twice']) {
    await ask(page, 'Acts 2:38');
    await answer();
  }
  expect([await toast(page), sketch((await saved())?.points[0]?.body)]).toEqual([
    'Already added',
    'verse(Acts 2:38 — text) p()',
  ]);

  const removeQuestion = () => page.locator('.bx-to-question').first().getByTitle('Remove').click();
  await page.getByRole('textbox', { name: 'Review question 1' }).fill('Who?');
  // The second Enter opens a third question, and Backspace closes it, so `Why?` ends up in the
  // second.
  await keys(page, '{Enter}{Enter}{Backspace}Why?');
  await removeQuestion();
  // The second click finds a single question, which can't be removed. As it changes nothing, one
  // undo is enough to bring back `Who?`.
  await removeQuestion();
  expect((await saved())?.reviewQuestions.map(sketch)).toEqual(['p(Why?)']);
  await keys(page, '{Control+z}');
  expect((await saved())?.reviewQuestions.map(sketch)).toEqual(['p(Who?)', 'p(Why?)']);
  await page.getByRole('textbox', { name: 'Review question 1' }).click();
  await keys(page, '{Home}{Shift+ArrowDown*2}');
  // Questions that are copied together come as a numbered list, as they are seen on the page.
  expect(await copy(page)).toContain('<ol><li>');

  await page.getByText('+ Add Point').click();
  await keys(page, 'Second');
  await page.getByTitle('Delete').first().click();
  await page.getByRole('alertdialog', { name: 'Delete this teaching point?' }).getByText('OK').click();
  const outline = () => page.locator('.bx-outline-title').allTextContents();
  const around = (...points: string[]) => ['Introduction', ...points, 'Conclusion', 'Review Questions'];
  // The points are numbered by their place, so `Second` becomes the first once the other is
  // deleted.
  expect(await outline()).toEqual(around('1. Second'));
  // A snapshot of the document from before the deletion must still hold the deleted point with its
  // verse, since the notice with its Undo is gone after a while.
  const [latest] = Object.values(await savedSnapshots(page)).flat();
  expect(JSON.stringify(latest?.doc), 'whoever misses the point tomorrow').toContain('Acts 2:38 — text');
  await page.getByRole('button', { name: 'Undo' }).click();
  expect(await outline()).toEqual(around('1. Teaching Point', '2. Second'));
  expect(sketch((await saved())?.points[0]?.body)).toBe('verse(Acts 2:38 — text) p()');
});

test('a late verse goes to the document that asked for it', async () => {
  // Both documents have a section with the id `s`. If the late verse were placed by that id alone
  // in the document that is open, it would end up in `b`.
  const page = await openBuilder([
    { id: 'a', sections: [{ id: 's' }] },
    { id: 'b', sections: [{ id: 's', verses: [{ ref: 'Ruth 1:1' }] }] },
  ]);
  const answer = await slowVerses(page);
  await ask(page, 'Job 1:1');
  await page.evaluate(() => window.BX_App?.openDoc('b'));
  // Ruth 1:1 was stored without a text, so opening `b` starts a lookup for it, and its chip shows
  // the stand-by words until the answer comes. Both answers are let through together, and each
  // must find its own document.
  expect(await page.locator('.bx-verse-chip-txt').textContent()).toBe('(loading…)');
  await answer();
  expect((await savedDocs(page)).map(({ sections }) => sections[0])).toMatchObject([
    { verses: [{ ref: 'Job 1:1', txt: 'text' }] },
    { verses: [{ ref: 'Ruth 1:1', txt: 'text' }], notes: '' },
  ]);
});

test('a dragged verse lands between the lines where it is dropped, and other words within one', async () => {
  const page = await openBuilder([{ sections: [{}] }]);
  await firstNotes(page).click();
  await keys(page, 'one line{Enter}two');
  const drop = (type: string, data: string) =>
    firstNotes(page).evaluate(
      (surface, [format = '', text = '']) => {
        const dataTransfer = new DataTransfer();
        dataTransfer.setData(format, text);
        // The point of the drop is near the right edge, at the height of the first line, so that
        // dropped words land at that line's end.
        const { right, top } = surface.getBoundingClientRect();
        return surface.dispatchEvent(
          new DragEvent('drop', { dataTransfer, clientX: right - 20, clientY: top + 10, cancelable: true }),
        );
      },
      [type, data],
    );
  // `dispatchEvent` gives false when a handler has prevented the browser's own drop, which shows
  // that the editor took the words.
  expect(await drop('text/plain', ' more')).toBe(false);
  expect(await notesSketch(page)).toBe('p(one line more) p(two)');
  await keys(page, '{Control+z}');

  // A verse is dragged from the tray by the mouse, into the middle of the first word.
  await page.evaluate(() => window.BuilderTray?.pushVerse('John 11:35', 'Reader'));
  await page
    .locator('.bx-tray-item', { hasText: 'Jesus wept.' })
    .dragTo(firstNotes(page).locator('p').first(), {
      sourcePosition: { x: 20, y: 20 },
      targetPosition: { x: 14, y: 12 },
    });
  await expect.poll(() => notesSketch(page)).toBe('p(one line) verse(John 11:35 — Jesus wept.) p(two)');
  await drop('application/x-bx-verse', '{"ref":"John 11:35","text":"Jesus wept."}');
  // A verse that is dropped again is quoted again, since it was put there on purpose. The list
  // holds it once, however often it stands in the text.
  expect(await notesSketch(page), 'a second time').toMatch(/John 11:35 .*John 11:35 /);
  expect(await page.locator('.bx-verse-chip').count()).toBe(1);
  await keys(page, '{Control+z}');
  // Both drops have the same reference but different words, so neither may be taken for a
  // repetition of the other. Either order will do, as the place of the second depends on how the
  // lines have moved.
  for (const text of ['For God so loved the world', 'that he gave his only begotten Son'])
    await drop('application/x-bx-verse', JSON.stringify({ ref: 'John 3:16', text }));
  expect(await notesSketch(page), 'two parts of a verse').toMatch(
    /3:16 — For God .*3:16 — that he|3:16 — that he .*3:16 — For God/,
  );
  await keys(page, '{Control+z*2}');

  // Whatever way a verse comes back that was taken off the list, its quotation is there.
  const counts = async () => [
    await page.locator('.bx-verse-inline').count(),
    await page.locator('.bx-verse-chip').count(),
  ];
  // Two ways back onto the list: from the tray, and by the reference in the field. In both the
  // quotation still stands in the text, so the verse is listed again but not quoted a second time.
  for (const bringBack of [
    () => page.getByText('Add to section').click(),
    () =>
      page
        .getByPlaceholder('Add a verse')
        .fill('John 11:35')
        .then(() => page.keyboard.press('Enter')),
  ]) {
    await page.locator('.bx-verse-chip').getByTitle('Remove').click();
    expect(await counts()).toEqual([1, 0]);
    await bringBack();
    await expect.poll(() => toast(page)).toBe('Already in the text, and now listed again');
    expect(await counts()).toEqual([1, 1]);
    // The notice is emptied, as otherwise the second round would find the message of the first and
    // pass without one of its own.
    await page.locator('#toast').evaluate((notice) => notice.replaceChildren());
  }
});

test('a verse that is dragged straight to the caret leaves the writer there', async () => {
  const page = await openBuilder([{ sections: [{}] }]);
  await page.evaluate(() => window.BuilderTray?.pushVerse('John 11:35', 'Reader'));
  const card = page.locator('.bx-tray-item', { hasText: 'Jesus wept.' });
  await firstNotes(page).click();
  // The caret is already on the blank line where the verse will be dropped. The press on the card
  // takes the focus away, and setting the caret to the same place wouldn't bring it back, so the
  // next words test that the text gets it again.
  await keys(page, 'So he says:{Enter}');
  await card.dragTo(firstNotes(page).locator('p').last(), { sourcePosition: { x: 20, y: 20 } });
  await expect.poll(() => notesSketch(page)).toContain('verse');
  await keys(page, 'He did.');
  expect(await notesSketch(page)).toBe('p(So he says:) verse(John 11:35 — Jesus wept.) p(He did.)');
});

test('on paper no section is pale, highlights have their colour, and a title stays with its text', async () => {
  const marks = [{ type: 'highlight', attrs: { color: '#FFF176' } }];
  const notes = (index: number) =>
    withBlocks('', [
      { type: 'paragraph', content: [{ type: 'text', text: 'Grace and truth. '.repeat(20), marks }] },
      ...Array.from({ length: index % 5 }, () => paragraph('They went home.')),
    ]);
  const sections = Array.from({ length: 60 }, (_, index) => ({ title: 'Title.', notes: notes(index) }));
  const page = await openBuilder([{ sections }]);
  // Focus mode pales the other sections on the screen, and is left on to show that paper doesn't
  // follow it.
  await page.getByTitle('Focus this section').first().click();
  const sheets = await printedSheets(page);
  // A sheet whose last words are `Title.`, with or without a page number behind it, has a title
  // that was parted from its text.
  expect(sheets.filter((sheet) => /Title\.( \d+)?$/.test(sheet))).toEqual([]);
  await page.emulateMedia({ media: 'print' });
  // The last section is one of those that are pale on the screen, so its full opacity can only
  // come from the print styles. `exact` makes the browser print the colour behind highlighted
  // words, which it may otherwise leave out.
  const looks = await page
    .locator('.bx-sec-block')
    .last()
    .evaluate((section) => [
      getComputedStyle(section).opacity,
      getComputedStyle(section.querySelector('mark') ?? section).printColorAdjust,
    ]);
  expect(looks).toEqual(['1', 'exact']);
});
