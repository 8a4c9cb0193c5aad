/*
 * Drives the whole builder in a browser, as a writer would, and checks both what the page shows
 * and what it has stored. Each test opens a page of its own with the documents, storage and window
 * size it needs, then acts by mouse and keys. Results are read back from the outline, the fields
 * and the toast, and from the saved documents and snapshots. Within a test the steps build on one
 * another: the caret, the undo history and the order of sections carry over from one to the next,
 * so a step put in between can change what later ones mean.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import {
  firstNotes,
  keys,
  notesSketch,
  openBuilder,
  savedDocs,
  savedSnapshots,
  sketch,
  withDocs,
} from '../../../tools/testing/builder';
import { button, openPage } from '../../../tools/testing/page';
import { collectToasts, exhaustDevice } from '../../../tools/testing/storage';
import { paragraph, withBlocks } from './core/rich-text/tree';
import type { Doc } from './core/types';

const textOf = (page: Page, selector: string) => page.locator(selector).textContent();
const outline = (page: Page) => page.locator('.bx-outline-title').allTextContents();
/**
 * Takes the last button of that name, because a dialog may repeat a name that the page behind it
 * has too.
 */
const click = (page: Page, name: string) => button(page, name).last().click();
/**
 * The title serves as the id as well, so a test can reach a section as `#block_a` and find it in
 * the outline as "a".
 */
const sections = (...titles: string[]) => titles.map((title) => ({ id: title, title }));

test('the first letter of a title begins a sermon', async () => {
  const page = await openBuilder();
  expect([await textOf(page, '.bx-empty .hub-state-title'), await textOf(page, '#metaSaved')]).toEqual([
    'Start something new',
    'Ready',
  ]);
  // A single key is enough to make the document, with all six default sections, before the title
  // is finished.
  await page.locator('#docTitle').pressSequentially('G');
  expect(await outline(page)).toEqual([
    'Introduction',
    'Point I',
    'Point II',
    'Point III',
    'Application',
    'Conclusion',
  ]);
  const docs = await savedDocs(page);
  expect(docs).toMatchObject([{ title: 'G', type: 'sermon', status: 'draft', writingStyle: 'standard' }]);
  expect(await textOf(page, '#metaSaved')).toBe('All changes saved');
  expect(await page.evaluate(() => localStorage.getItem('bx_current_v1'))).toBe(docs[0]?.id);
  expect(Object.values(await savedSnapshots(page))).toMatchObject([[{ auto: true }]]);

  // Four pieces between the commas become three tags: the empty one is dropped, and the spaces
  // around the others are trimmed.
  await page.locator('#docTags').fill(' grace,,faith ,  hope');
  await page.locator('#bxStatusPill').click();
  await page.getByRole('menuitemradio', { name: 'Published' }).click();
  expect(await savedDocs(page)).toMatchObject([{ tags: ['grace', 'faith', 'hope'], status: 'published' }]);
  expect(Object.values(await savedSnapshots(page))[0], 'not again so soon').toHaveLength(1);
  // Time alone takes no snapshot here. The clock goes on by 90 seconds, and the change of theme
  // after it brings the second one.
  await page.clock.fastForward(90_000);
  await page.locator('#docTheme').fill('Grace');
  await savedDocs(page);
  expect(Object.values(await savedSnapshots(page))[0]).toHaveLength(2);
});

test('a long title wraps in a narrow window, and has no breaks of its own', async () => {
  const title = 'The Lord Is My Shepherd – Peace in';
  const page = await openBuilder([{ title }], { viewport: { width: 1024, height: 768 } });
  const field = page.locator('#docTitle');
  await field.press('End');
  await keys(page, ' want');
  // The text comes in as one insertion, not key by key, and its line break has to turn into a
  // space: ", and\nin plenty" is saved as ", and in plenty".
  await page.keyboard.insertText(', and\nin plenty');
  expect(await savedDocs(page)).toMatchObject([{ title: `${title} want, and in plenty` }]);
  // What the field would have to scroll, across and down. Both are zero if the wrapped title fits
  // entirely in its box.
  const hidden = await field.evaluate((element) => [
    element.scrollWidth - element.clientWidth,
    element.scrollHeight - element.clientHeight,
  ]);
  expect(hidden).toEqual([0, 0]);
  // Undo takes back the insertion alone. The " want" typed before it is a step of its own and
  // stays.
  await keys(page, '{Control+z}');
  expect(await field.inputValue()).toBe(`${title} want`);
});

test('in a narrow window the longest names leave the last menu in sight', async () => {
  const page = await openBuilder([], {
    viewport: { width: 360, height: 700 },
    storage: { zan_lang_v1: 'es' },
  });
  // Measuring has to wait until the Spanish names are drawn, as they set the width that is tested.
  await page.getByText('Exportar').waitFor();
  const right = await page.locator('#bxOverflowBtn').evaluate((menu) => menu.getBoundingClientRect().right);
  expect(right).toBeLessThanOrEqual(360);
});

test('a sermon begins with whatever is written first, and keeps it', async () => {
  const page = await openBuilder();
  await page.locator('#docTheme').click();
  // Tab leads from the theme to the main text, where the short "Eph 2:8" is written out as
  // "Ephesians 2:8".
  await keys(page, 'Grace{Tab}Eph 2:8');
  await page.locator('#docTags').fill('faith');
  // The title comes last on purpose: by then the theme has begun the sermon, and what was entered
  // before must still be in the same, single document.
  await page.locator('#docTitle').fill('Saved');
  expect(await savedDocs(page)).toMatchObject([
    { type: 'sermon', title: 'Saved', theme: 'Grace', mainText: 'Ephesians 2:8', tags: ['faith'] },
  ]);
});

test('a template fills an empty document, and makes a new one beside any other', async () => {
  // A document with headings but nothing written under them still counts as empty, so the first
  // template goes into this one.
  const page = await openBuilder([{ id: 'a', title: 'A', sections: sections('My own outline') }]);
  const choose = async () => {
    await page.locator('#btnTemplates').click();
    await page.getByRole('button', { name: 'Expository Sermon' }).click();
    return textOf(page, '#toast');
  };
  await page.getByLabel('Section title').click();
  await keys(page, '{End} of grace');
  expect(await choose()).toBe('Applied template: Expository Sermon');
  // One undo takes back the whole template, yet leaves the words " of grace" that were typed into
  // the heading before it.
  await keys(page, '{Control+z}');
  expect(await outline(page), 'after an undo').toEqual(['My own outline of grace']);
  await keys(page, '{Control+y}');
  // The template replaces the sections, but the document keeps its id and its title.
  expect(await savedDocs(page)).toMatchObject([{ id: 'a', title: 'A' }]);
  expect((await outline(page))[0]).toBe('Introduction & Context');
  expect((await savedSnapshots(page)).a?.at(-1), 'the headings that it replaced').toMatchObject({
    doc: { sections: [{ title: 'My own outline of grace' }] },
  });

  // The verse is pushed straight into the open document. With it the document is no longer empty,
  // so the same template now has to make a new one.
  await page.evaluate(() =>
    window.BX_App?.doc()?.sections[0]?.verses.push({ uid: 'v', ref: 'Job 1:1', txt: 'There' }),
  );
  expect(await choose()).toBe('Created Expository Sermon');
  // Typed without a click: a new document has to put the caret into its title by itself.
  await page.keyboard.type('Walking by faith');
  await page.locator('#bxSermonBtn').click();
  await page.getByRole('menuitem', { name: 'Topical' }).click();
  expect(await textOf(page, '#toast')).toBe('New Topical Sermon (3-Point) created');
  await page.keyboard.type('Grace');
  // The newest comes first, and "A" is still there behind the two made from templates.
  expect((await savedDocs(page)).map(({ title }) => title)).toEqual(['Grace', 'Walking by faith', 'A']);
});

test('a snapshot is restored, after one was taken of what it replaces', async () => {
  // The open document is the second in the list, so a restore that went to the first record would
  // show.
  const page = await openBuilder([{ id: 'first' }, { id: 'a', sections: [{}] }], {
    storage: { bx_current_v1: 'a' },
  });
  const openSnapshots = async () => {
    await page.locator('#bxOverflowBtn').click();
    await page.locator('#btnSnapshot').click();
  };
  await firstNotes(page).fill('old');
  await openSnapshots();
  await click(page, '✦ Save named snapshot…');
  await keys(page, 'v1{Enter}');
  await page.locator('#bxModalX').click();
  await firstNotes(page).fill('new');
  await openSnapshots();
  await page.locator('.bx-snapshot', { hasText: 'v1' }).getByText('Restore').click();
  await click(page, 'OK');
  expect([await textOf(page, '#toast'), await firstNotes(page).textContent()]).toEqual(['Restored', 'old']);
  // The document beside it has no notes and its sketch is empty, hence "first " with nothing after
  // the space. The order of the two stays as it was.
  expect((await savedDocs(page)).map(({ id, sections }) => `${id} ${sketch(sections[0]?.notes)}`)).toEqual([
    'first ',
    'a p(old)',
  ]);
  // Restoring takes a snapshot of its own first, known by the start of its name. It must hold
  // "new", the text that "old" has just replaced.
  const before = (await savedSnapshots(page)).a?.find(({ name }) => name.startsWith('Before restore · '));
  expect(sketch((before?.doc as Doc | undefined)?.sections[0]?.notes)).toBe('p(new)');

  await firstNotes(page).press('!');
  expect(
    sketch((await savedDocs(page))[1]?.sections[0]?.notes),
    'typing goes into the restored record',
  ).toContain('!');
});

test('a snapshot of a document in points tells how many these are', async () => {
  // The second point has no title and the first no bullets, but both count as points. The two
  // words are those of "Bear fruit"; the title "Abide" isn't among them.
  const doc = { writingStyle: 'quickpoints', quickPoints: [{ title: 'Abide' }, { bullets: ['Bear fruit'] }] };
  const snapshot = { id: 's1', ts: 1, name: 'v1', auto: false, doc };
  // The stored document itself has no points, so the count has to come from the document within
  // the snapshot.
  const page = await openBuilder([{ id: 'a' }], {
    storage: { bx_snapshots_v1: JSON.stringify({ a: [snapshot] }) },
  });
  await page.locator('#bxOverflowBtn').click();
  await page.locator('#btnSnapshot').click();
  expect(await page.locator('.bx-snapshot').innerText()).toContain('2 words · 2 points · ');
});

test('nothing is restored in full storage, and the user is told that alone', async () => {
  const snapshot = { id: 's1', ts: 1, name: 'v1', auto: false, doc: { title: 'Earlier' } };
  const page = await openBuilder([{ id: 'a', title: 'A' }], {
    storage: { bx_snapshots_v1: JSON.stringify({ a: [snapshot] }) },
  });
  // Storage is filled after the page has opened, so that the document and its snapshot are there
  // and the restore is what fails.
  await exhaustDevice(page);
  const told = await collectToasts(page);
  await page.locator('#bxOverflowBtn').click();
  await page.locator('#btnSnapshot').click();
  await click(page, 'Restore');
  await click(page, 'OK');
  await expect.poll(() => textOf(page, '#toast')).toContain('so nothing was restored');
  // The title is still "A" and not the snapshot's "Earlier": a restore that can't be stored must
  // not change the open document either.
  expect([await told.jsonValue(), await page.inputValue('#docTitle')]).toEqual([[], 'A']);
});

test('sections are added, moved, copied, branched and deleted', async () => {
  const page = await openBuilder([{ title: 'S', series: 'Lent', sections: sections('a', 'b', 'c', 'd') }]);
  // Finds the section by its id, so it still hits the right one after moves. The title is matched
  // exactly, as one may be part of another.
  const act = (id: string, title: string) =>
    page.locator(`#block_${id}`).getByTitle(title, { exact: true }).click();
  const entry = (id: string) => page.locator(`.bx-outline-item[data-id="${id}"]`);
  // The first section can't go further up, and a move that changes nothing must not leave the
  // document waiting to be saved.
  await act('a', 'Move up');
  expect(await textOf(page, '#metaSaved')).toBe('All changes saved');
  // The dragged section lands behind its target, so a, b, c, d becomes b, c, a, d. With d moved up
  // it is b, c, d, a; the copy of b and the loss of c then give b, b (copy), d, a.
  await entry('a').dragTo(entry('c'));
  await act('d', 'Move up');
  await act('b', 'Duplicate');
  await act('c', 'Delete');
  await click(page, 'OK');
  await page.getByRole('button', { name: 'Undo' }).waitFor();
  // Undoing by key also has to take away the toast's button, which would otherwise offer an undo
  // already done. The redo that follows deletes c again.
  await page.keyboard.press('Control+z');
  expect(await page.getByRole('button', { name: 'Undo' }).count(), 'done by the key').toBe(0);
  await page.keyboard.press('Control+y');
  await act('a', 'Change kind');
  await page.getByRole('menuitemradio', { name: 'Prayer' }).click();
  await act('b', 'Collapse section');
  // With b collapsed, the first notes on the page are those of its copy, so the new section comes
  // after "b (copy)".
  await firstNotes(page).click();
  await keys(page, '{Control+Enter}new');
  expect(await outline(page)).toEqual(['b', 'b (copy)', 'new', 'd', 'a']);
  expect(await entry('a').locator('small').textContent()).toBe('Prayer · 0 words');

  await act('a', 'Branch to new doc');
  await click(page, 'OK');
  // The branch becomes the first document and takes the series and the kind along. It is a copy:
  // the old document still has all five sections, with a at the end.
  expect(await savedDocs(page)).toMatchObject([
    { title: 'a', series: 'Lent', sections: [{ kind: 'prayer' }] },
    { title: 'S', sections: [{ _collapsed: true }, {}, { title: 'new' }, {}, {}] },
  ]);
});

test('who comes from a word processor finds what the hands know', async () => {
  const page = await openBuilder([{ sections: [{ title: 'One' }, { title: 'Two' }] }]);
  const notes = async () => (await savedDocs(page))[0]?.sections.map((section) => sketch(section.notes));
  const titles = async () => (await savedDocs(page))[0]?.sections.map(({ title }) => title);
  await page.locator('#docTitle').click();
  // Enter in the document's title leads into the first section's text, and below, Enter in a
  // section's title leads into that section's.
  await keys(page, 'Grace{Enter}He is dressed.');
  await page.getByLabel('Section title').nth(1).click();
  await keys(page, '{End}!{Enter}below');
  expect([await titles(), await notes()]).toEqual([
    ['One', 'Two!'],
    ['p(He is dressed.)', 'p(below)'],
  ]);

  await firstNotes(page).click();
  // Eight steps from the start put the caret inside "dressed", behind "He is dr". The verse must
  // still come after the whole paragraph and not split the word.
  await keys(page, '{Home}{ArrowRight*8}');
  await page.locator('.bx-add-verse input').first().fill('John 11:35');
  await page.keyboard.press('Enter');
  // Polled, because the words of the verse may come later than the key. An empty paragraph follows
  // the verse, so that there is a place to write on.
  await expect.poll(notes).toEqual(['p(He is dressed.) verse(John 11:35 — Jesus wept.) p()', 'p(below)']);

  await page.getByTitle('Move down').first().click();
  expect(await titles()).toEqual(['Two!', 'One']);
  await page.getByTitle('Delete', { exact: true }).first().click();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  expect(await titles()).toEqual(['One']);
  await keys(page, '{Control+z}');
  expect(await titles()).toEqual(['Two!', 'One']);
  // With the deletion taken back, further undos reach the move before it, and the sections are in
  // their first order again.
  await keys(page, '{Control+z}{Control+z}');
  expect(await titles()).toEqual(['One', 'Two!']);

  // Listening starts before the keys are pressed and is awaited after them; otherwise the print
  // frame could be attached before anyone waits for it.
  const sheet = page.waitForEvent('frameattached');
  await firstNotes(page).click();
  await keys(page, '{Control+p}');
  await sheet;

  const copied = await page.evaluate(async () => {
    let types: readonly string[] = [];
    // Stands in for the real clipboard and notes which types are offered, so the test needs no
    // permission to write or read it.
    navigator.clipboard.write = async ([item]) => {
      types = item?.types ?? [];
    };
    const doc = window.BX_App?.doc();
    if (doc) window.BX_Exports?.emailHtml(doc);
    await Promise.resolve();
    return types;
  });
  expect(copied).toEqual(['text/html', 'text/plain']);
});

test('focus mode, the caret and undo all outlast a redraw', async () => {
  const page = await openBuilder([{ sections: sections('a', 'b') }]);
  // The second class of a block tells whether it is focused or dimmed. Without focus mode there is
  // none, which gives undefined.
  const classes = () =>
    page.locator('.bx-sec-block').evaluateAll((all) => all.map(({ classList }) => classList[1]));
  await page.locator('[data-focus-btn="a"]').click();
  await firstNotes(page).click();
  // The caret is left between "a" and "c". After the redraw the "b" must fall there, giving "abc"
  // and not "acb" or "bac".
  await keys(page, 'ac{ArrowLeft}');
  await page.evaluate(() => window.BX_App?.rerenderEditor());
  await keys(page, 'b');
  expect([await classes(), await notesSketch(page)]).toEqual([['bx-focus-on', 'bx-focus-dim'], 'p(abc)']);
  await keys(page, '{Control+z}');
  expect(await notesSketch(page)).toBe('p(ac)');

  await page.locator('[data-focus-btn="b"]').click();
  expect(await classes()).toEqual(['bx-focus-dim', 'bx-focus-on']);
  await keys(page, 'On.');
  expect(sketch((await savedDocs(page))[0]?.sections[1]?.notes), 'written without a click').toBe('p(On.)');
  // Focus goes to a button first, so that the question mark opens the shortcuts and isn't written
  // into the text.
  await page.locator('[data-focus-btn="b"]').focus();
  await keys(page, '{Shift+?}');
  await page.locator('#modalRoot').getByText('Force save now').waitFor();
  // After this one key neither the dialog nor focus mode may be left.
  await keys(page, '{Escape}');
  expect([await classes(), await page.locator('#modalRoot > *').count()]).toEqual([
    [undefined, undefined],
    0,
  ]);
});

test('whoever has clicked into another text still gets a deleted section back by undo', async () => {
  const page = await openBuilder([{ sections: sections('a', 'b') }]);
  await page.getByTitle('Delete', { exact: true }).first().click();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  await firstNotes(page).click();
  // The first undo belongs to the "c" just typed, so the section is still gone. The next one goes
  // on past the text to the deletion.
  await keys(page, 'c{Control+z}');
  expect(await page.locator('.bx-sec-block').count()).toBe(1);
  await keys(page, '{Control+z}');
  expect(await page.locator('.bx-sec-block').count()).toBe(2);
});

test('a title is undone as a part of its document, and Tab leads from it to the text, and back', async () => {
  const page = await openBuilder([{ sections: sections('a') }]);
  await page.getByText('+ Add section').click();
  // The title is written in two parts, "Grac" and "e", with a visit to the text between them. Two
  // undos have to take back "abc" and the title entirely.
  await keys(page, 'Grac{Tab}{Shift+Tab}e{Tab}abc{Control+z*2}');
  // The list is typed as plain elements, which have no `value`, so it is read by name.
  const titles = () =>
    page.locator('.bx-sec-title').evaluateAll((all) => all.map((one) => Reflect.get(one, 'value')));
  expect((await titles()).at(-1)).toBe('');
  await page.locator('.bx-sec-title').last().press('!');
  // The capital is what the key reports with Caps Lock on. Without Shift it still has to mean
  // undo, not redo.
  await keys(page, '{Control+Z}');
  expect((await titles()).at(-1), 'with Caps Lock on').toBe('');
  // Now that the title is empty again, the next undo takes back the adding of the section itself.
  await keys(page, '{Control+z}');
  expect(await titles()).toHaveLength(1);
});

test('whoever comes into a text by the outline or from its title has nothing selected there', async () => {
  const notes = withBlocks('', [paragraph('Jesus was there early')]);
  const page = await openBuilder([
    {
      sections: [
        { id: 'a', title: 'a', notes },
        { id: 'b', title: 'b', notes },
      ],
    },
  ]);
  const text = page.locator('#rich_a .bx-editor-content');
  const shown: string[] = [];
  // Three ways into the text. Before each, "early" is selected and the caret then goes to the
  // other section, so a selection that came back would show.
  for (const come of [
    () => page.locator('.bx-outline-item').first().click(),
    () => page.locator('.bx-sec-title').first().press('Tab'),
    () => page.locator('#block_a').getByTitle('Focus this section').click(),
  ]) {
    await text.click();
    await keys(page, '{End}{Control+Shift+ArrowLeft}');
    await page.locator('#rich_b .bx-editor-content').click();
    await come();
    // If "early" were still selected, the mark would replace it and Backspace would leave "Jesus
    // was there ". With nothing selected the two keys cancel out.
    await keys(page, '!{Backspace}');
    shown.push(await text.innerText());
  }
  expect(shown).toEqual(Array.from({ length: 3 }, () => 'Jesus was there early'));
  await text.click();
  // The caret is left behind "Je". Coming from the title must not return it there, where the mark
  // would give "Je!sus", but set it at the end.
  await keys(page, '{Home}{ArrowRight*2}');
  await page.locator('.bx-sec-title').first().press('Tab');
  await keys(page, '!');
  expect(await text.innerText(), 'not within a word').toBe('Jesus was there early!');
  await keys(page, '{Backspace}{Home}{ArrowRight*2}');
  // Goes away to the second section and back by the outline. The caret was at 2, inside "Jesus",
  // and is expected at 5, the end of that word.
  for (const index of [1, 0]) await page.locator('.bx-outline-item').nth(index).click();
  await keys(page, '!{Backspace}');
  const place = await text.evaluate((one) => one.parentElement?._editor?.caret());
  expect(place, 'behind the word where one was').toBe('Jesus'.length);
  // A dialog is different: once it is closed the selection is back, so "late" replaces "early".
  await keys(page, '{End}{Control+Shift+ArrowLeft}{Control+f}{Escape}late');
  expect(await text.innerText(), 'after a dialog').toBe('Jesus was there late');
});

test('whoever has looked into a drawer of a narrow window writes on in the text', async () => {
  const page = await openBuilder([{ sections: [{ id: 'a', title: 'a' }] }], {
    viewport: { width: 700, height: 680 },
  });
  const text = page.locator('#rich_a .bx-editor-content');
  await text.press('A');
  // Closes the drawer by key, then by a click near the right edge of the 700 pixel window. After
  // each, "b" must reach the text without a click into it, which makes "Abb".
  for (const close of [() => page.keyboard.press('Escape'), () => page.mouse.click(680, 400)]) {
    await click(page, 'Outline');
    await page.locator('.hub-rail.open').waitFor();
    await close();
    await keys(page, 'b');
  }
  expect([await text.innerText(), await page.locator('.hub-rail.open').count()]).toEqual(['Abb', 0]);
});

test('after a devotional’s key verse comes its next part', async () => {
  const page = await openBuilder([{ type: 'study', writingStyle: 'devotional' }]);
  await page.locator('#dev_openingThought .bx-editor-content').press('A');
  await page.locator('.bx-add-verse input').fill('Ps 23:1');
  await page.keyboard.press('Enter');
  await page.locator('.bx-key-verse').waitFor();
  // Typed with no click. The caret has to have gone on to the next part, or the saved opening
  // thought would be "AB".
  await keys(page, 'B');
  const [{ devotional } = {}] = await savedDocs(page);
  expect([devotional?.openingThought, devotional?.deeperLook].map(sketch)).toEqual(['p(A)', 'p(B)']);
});

test('the builder reopens where the writer was at work', async () => {
  // Sixty lines make each section long, so the place in the second one lies far below the top of
  // the page.
  const notes = withBlocks(
    '',
    Array.from({ length: 60 }, () => paragraph('Line')),
  );
  const page = await openBuilder([{ sections: ['a', 'b', 'c'].map((id) => ({ id, title: id, notes })) }]);
  await page.locator('#rich_b .bx-editor-content').press('!');
  await savedDocs(page);
  await page.reload();
  // Runs the page's clock past the 700 milliseconds after which the builder lays out the sections
  // out of sight. The place has to hold through that as well.
  await page.clock.runFor(1000);
  // Measured from the top of the window, so the bounds below say that the caret is in view and not
  // at its very top.
  const caret = await page.evaluate(() => getSelection()?.getRangeAt(0).getBoundingClientRect().top);
  expect(caret).toBeLessThan(900);
  expect(caret).toBeGreaterThan(100);
  expect(await page.locator('.bx-outline-item.active').getAttribute('data-id')).toBe('b');
});

test('the builder opens with the user’s own newest document, before a copy that a session has left', async () => {
  // This mark is what makes a document a copy. The copy stands first in the list, so going by
  // order alone would open it.
  const copyOf = { owner: 'mal', id: 'd_mal', row: 'r', kept: '' };
  const page = await openBuilder([
    { id: 'copy', title: 'The True Vine', copyOf },
    { id: 'own', title: 'Grace' },
  ]);
  expect(await page.locator('#docTitle').inputValue()).toBe('Grace');
});

test('an address opens its document, in the language of the page', async () => {
  // The title looks like markup and has to come through as plain characters. The other document
  // stands first, so it is the address that picks b.
  const storage = {
    ...withDocs({ id: 'a' }, { id: 'b', type: 'study', title: '<b>B</b>' }),
    zan_lang_v1: 'es',
  };
  const page = await openPage('/builder/?doc=b&tray=1', { storage });
  await expect.poll(() => textOf(page, '#metaSaved')).toBe('Todos los cambios guardados');
  expect([await page.inputValue('#docTitle'), await textOf(page, '#lblSpeaker')]).toEqual([
    '<b>B</b>',
    'Maestro / Autor del diario',
  ]);
  // Once opened, the document is taken out of the address, so that a reload doesn't ask for it
  // again. Other parameters stay.
  expect(new URL(page.url()).search).toBe('?tray=1');
});
