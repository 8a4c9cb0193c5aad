/*
 * Tries undo and redo in a browser page, by keys and clicks as a writer would use them. What other
 * people do is played inside the page: their words go through the editor's receive, and their
 * sections are put into or taken out of the open document, which is then marked dirty and drawn
 * again. Most checks read the notes from the document in memory, in the short form that sketch
 * gives, where each paragraph is p(…). The common rule is that an undo takes back the writer's own
 * steps in turn and leaves the words of others alone.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { copy, keys, openBuilder, paste, savedDocs, sketch } from '../../../../tools/testing/builder';
import { press } from '../../../../tools/testing/page';

/**
 * Gives the notes as the JSON of an editor's tree, with one paragraph for each line.
 */
const notes = (...lines: string[]) =>
  JSON.stringify({
    type: 'doc',
    content: lines.map((text) => ({ type: 'paragraph', content: [{ type: 'text', text }] })),
  });
const sermon = {
  sections: [
    { id: 'intro', title: 'Introduction', notes: notes('Abide in me.') },
    { id: 'end', title: 'Conclusion', notes: notes('Bear fruit.', 'Go and love. So be it.') },
  ],
};

const editor = (page: Page, id: string) => page.locator(`#rich_${id} .bx-editor-content`);
/**
 * Reads from the document and not from what is drawn, so a change that reached only the editor
 * would show here as a difference. The sketching is done outside evaluate, because a function that
 * runs in the page can't reach what this module imports.
 */
const written = async (page: Page) =>
  (await page.evaluate(() => window.BX_App?.doc()?.sections.map((section) => section.notes) ?? [])).map(
    sketch,
  );

/** Somebody else adds words at the beginning or the end of a section, as they come from a session. */
const othersWrite = (page: Page, id: string, change: 'before' | 'after', words: string) =>
  page.evaluate(
    ([id, change, words = '']) => {
      // The words go into the first or the last paragraph of the tree, at its outer end, and the
      // whole tree is then received as one version.
      const editor = document.getElementById(`rich_${id}`)?._editor;
      const tree = editor?.getJSON();
      const line = change === 'before' ? tree?.content?.[0] : tree?.content?.at(-1);
      const isBefore = change === 'before';
      line?.content?.splice(isBefore ? 0 : line.content.length, 0, { type: 'text', text: words });
      // Words at the beginning push the caret along: with “Dan. ”, which has five characters, a
      // caret at 8 goes to 13. Words at the end leave it where it is.
      const grown = isBefore ? words.length : 0;
      editor?.receive(JSON.stringify(tree), ({ anchor, focus }) => ({
        anchor: anchor + grown,
        focus: focus + grown,
      }));
    },
    [id, change, words],
  );

test('while others write, an undo takes back the writer’s own last step, in whichever section that was', async () => {
  const page = await openBuilder([sermon]);
  await othersWrite(page, 'intro', 'after', ' Ben.');
  await othersWrite(page, 'end', 'after', ' Cara.');
  await editor(page, 'end').locator('p').last().click();
  // Selects the whole last line, so the cut also takes the words that somebody else has just added
  // to it.
  await keys(page, '{Home}{Shift+End}');
  const markup = await copy(page, 'cut');
  await othersWrite(page, 'end', 'before', 'Dan. ');
  await editor(page, 'intro').click();
  await keys(page, '{Control+End}{Enter}');
  await paste(page, markup);
  await othersWrite(page, 'intro', 'before', 'Eve. ');
  // The second section is matched only at its beginning, which leaves open whether the cut leaves
  // an empty paragraph behind.
  const moved = [
    'p(Eve. Abide in me. Ben.) p(Go and love. So be it. Cara.)',
    expect.stringMatching(/^p\(Dan\. Bear fruit\.\)/),
  ];
  expect(await written(page)).toEqual(moved);
  await keys(page, '{Control+z*3}');
  // The line is back in its old section with the foreign words at its end, and the words that came
  // in at the beginning of both sections during the move are still there.
  const before = ['p(Eve. Abide in me. Ben.)', 'p(Dan. Bear fruit.) p(Go and love. So be it. Cara.)'];
  expect(await written(page)).toEqual(before);
  await keys(page, '{Control+y*3}');
  expect(await written(page)).toEqual(moved);
  await keys(page, '{Control+z*3}');

  await page.getByTitle('Delete', { exact: true }).last().click();
  await press(page, 'OK');
  // Comes between the removal and its undo, in another section. The undo must bring the section
  // back and keep these words.
  await othersWrite(page, 'intro', 'after', ' Ben, too.');
  await editor(page, 'intro').click();
  await keys(page, '{Control+z}');
  expect(await written(page)).toEqual(['p(Eve. Abide in me. Ben. Ben, too.)', before[1]]);
});

// The foreign words are written into the pasted line, in the section it was moved to. They must
// travel with it, back to the old place on undo and over again on redo.
test('what was cut and pasted goes back with the words that others have written in it since', async () => {
  const page = await openBuilder([sermon]);
  await editor(page, 'end').locator('p').last().click();
  await keys(page, '{Home}{Shift+End}');
  const markup = await copy(page, 'cut');
  await editor(page, 'intro').click();
  await keys(page, '{Control+End}{Enter}');
  await paste(page, markup);
  await othersWrite(page, 'intro', 'after', ' Ben.');
  // One press takes back the whole move, both the cut and the paste.
  await keys(page, '{Control+z}');
  expect(await written(page)).toEqual(['p(Abide in me.)', 'p(Bear fruit.) p(Go and love. So be it. Ben.)']);
  await keys(page, '{Control+y}');
  expect(await written(page)).toEqual(['p(Abide in me.) p(Go and love. So be it. Ben.)', 'p(Bear fruit.)']);
});

test('what is taken back and done again stands as before among the words of others', async () => {
  const page = await openBuilder([sermon]);
  await editor(page, 'intro').click();
  await keys(page, '{Control+End} Ann came. She saw it. She stayed.');
  await page.evaluate(() => {
    const editor = document.getElementById('rich_intro')?._editor;
    // The words come in directly before those the writer typed, so her steps no longer lie where
    // they were made. The caret stands behind them and moves by the ten characters of “ Ben
    // left.”.
    const notes = JSON.stringify(editor?.getJSON()).replace('in me.', 'in me. Ben left.');
    const grown = ' Ben left.'.length;
    editor?.receive(notes, ({ anchor, focus }) => ({ anchor: anchor + grown, focus: focus + grown }));
  });
  // Three presses for three sentences, after which nothing of the writer's is left.
  await keys(page, '{Control+z*3}');
  expect((await written(page))[0]).toBe('p(Abide in me. Ben left.)');
  await keys(page, '{Control+y*3}');
  expect((await written(page))[0]).toBe('p(Abide in me. Ben left. Ann came. She saw it. She stayed.)');
});

test('whoever has looked something up in another tool can still take back what they did before', async () => {
  const page = await openBuilder([sermon]);
  const before = await written(page);
  // A triple click selects the paragraph, so the deletion is one step in the second section and
  // the typing that follows is another in the first.
  await editor(page, 'end').locator('p').first().click({ clickCount: 3 });
  await keys(page, '{Delete}');
  await editor(page, 'intro').click();
  await keys(page, '{Control+End} Amen.');
  const after = await written(page);
  expect(after).toEqual(['p(Abide in me. Amen.)', 'p(Go and love. So be it.)']);
  await page.goto('/dictionary/');
  await page.goto('/builder/');
  // Polled, as the document may not be open yet when the page has loaded.
  await expect.poll(() => written(page)).toEqual(after);
  await editor(page, 'intro').click();
  await keys(page, '{Control+z*2}');
  expect(await written(page)).toEqual(before);
  await keys(page, '{Control+y*2}');
  expect(await written(page)).toEqual(after);

  // A second page in the same browser context has the same stored documents, but the steps of the
  // first window must not be undone from here.
  const another = await page.context().newPage();
  await another.goto('/builder/');
  await expect.poll(() => written(another)).toEqual(after);
  await editor(another, 'intro').click();
  await keys(another, '{Control+z}');
  expect(await written(another), 'another window has its own').toEqual(after);
});

test('words that go on after a section was moved are a step of their own', async () => {
  const page = await openBuilder([{ sections: [{ notes: 'one' }, { notes: 'two' }] }]);
  await page.locator('.bx-editor-content').last().click();
  // The full stop is typed at the end of the first line, so that the next words follow it directly
  // and only the move of the section lies between them.
  await keys(page, '{Enter}three{ArrowUp}{End}.');
  await page.getByTitle('Move up').last().click();
  await keys(page, ' Now{Control+z}!');
  // The section now stands first. The undo has taken out “ Now” but not the full stop from before
  // the move, and the caret is back behind it.
  expect(await page.locator('.bx-editor-content').first().innerText()).toMatch(/^two\.!\s+three$/);
});

test.each(['standard', 'quickpoints'])(
  'who begins a part once more writes its title (%s)',
  async (writingStyle) => {
    const page = await openBuilder([{ ...sermon, writingStyle }]);
    await page.locator('.bx-editor-content').first().click();
    // The redo must put the focus into the title of the part it brings back, as adding it did.
    // Otherwise “Grace” would be typed somewhere else.
    await keys(page, '{Control+Enter}{Control+z}{Control+y}Grace');
    expect(await page.locator('.bx-title-in:focus').inputValue()).toBe('Grace');
  },
);

test("the document's title is changed back in its turn", async () => {
  const page = await openBuilder([{ ...sermon, title: 'Vine' }]);
  const title = page.locator('#docTitle');
  await editor(page, 'intro').click();
  await keys(page, '{Control+End} Stay.');
  await title.click();
  await keys(page, '{End} and branches');
  await editor(page, 'intro').click();
  // The two presses take back the last words in the section and then the title, which lies between
  // two changes to the notes.
  await keys(page, '{Control+End} Rest.{Control+z*2}');
  expect([await title.inputValue(), (await written(page))[0]]).toEqual(['Vine', 'p(Abide in me. Stay.)']);
  // The focus has followed the undo into the title field. The next press is made from there and
  // must still reach the older change in the section.
  expect(await title.evaluate((field) => field === document.activeElement)).toBe(true);
  await keys(page, '{Control+z}');
  expect((await written(page))[0]).toBe('p(Abide in me.)');
  await keys(page, '{Control+y*3}');
  expect([await title.inputValue(), (await written(page))[0]]).toEqual([
    'Vine and branches',
    'p(Abide in me. Stay. Rest.)',
  ]);
});

test('each field in the head of a document is changed back in its turn, and done again', async () => {
  // A value for each field but the main text, so that an undo has something other than an empty
  // field to go back to.
  const head = { theme: 'Vine', tags: ['fruit'], audience: 'men', date: '2026-03-01', status: 'draft' };
  const page = await openBuilder([{ ...sermon, type: 'study', ...head }]);
  await page.locator('#docTheme').click();
  await keys(page, '{Control+a}Branch');
  await editor(page, 'intro').click();
  await keys(page, '{Control+End} Stay.');
  await page.locator('#docTags').click();
  await keys(page, '{End}, love');
  await page.locator('#docMainText').click();
  await keys(page, 'John 15');
  await page.locator('#docAudience').focus();
  await page.locator('#docAudience').selectOption('women');
  await page.locator('#docDate').fill('2026-03-08');
  await page.locator('#bxStatusPill').click();
  await page.locator('[data-status="review"]').click();
  const read = async () => {
    // The fields are read from the saved documents and the notes from the open one, so an undo
    // that changed only the page would be noticed in the fields.
    const { theme, tags, mainText, audience, date, status } = (await savedDocs(page))[0] ?? {};
    return [theme, (await written(page))[0], tags?.join(), mainText, audience, date, status];
  };
  const before = ['Vine', 'p(Abide in me.)', 'fruit', '', 'men', '2026-03-01', 'draft'];
  const after = ['Branch', 'p(Abide in me. Stay.)', 'fruit,love', 'John 15', 'women', '2026-03-08', 'review'];
  expect(await read()).toEqual(after);
  // Goes back from the last change to the first. After the first press, with left at 6, six values
  // are still new and only the status is “draft” again; at 0 all seven are the old ones.
  for (let left = after.length - 1; left >= 0; left--) {
    await keys(page, '{Control+z}');
    // A soft expectation lets the loop go on, so that one run shows each field that is out of
    // turn.
    expect.soft(await read()).toEqual([...after.slice(0, left), ...before.slice(left)]);
  }
  // The theme was changed first and is therefore taken back last, which leaves the focus in its
  // field.
  expect(await page.locator('#docTheme').evaluate((field) => field === document.activeElement)).toBe(true);
  await keys(page, `{Control+y*${after.length}}`);
  expect(await read()).toEqual(after);
});

test.each(['#docTitle', '#docTheme', '.bx-sec-title'])(
  'an undo leads back to where %s was changed, and a redo behind its words',
  async (selector) => {
    const name = 'Short sermon';
    const page = await openBuilder([{ title: name, theme: name, sections: [{ title: name }] }]);
    const field = page.locator(selector);
    await field.click();
    // “ winter” goes in behind “Short” and the caret is sent to the end. The undo must bring it
    // back behind “Short”, or “ summer” would land after “sermon”. The redo then puts the caret
    // behind “ summer”, where the exclamation mark follows.
    await keys(page, '{Home}{ArrowRight*5} winter{End}{Control+z} summer{End}{Control+z}{Control+y}!');
    expect(await field.inputValue()).toBe('Short summer! sermon');
  },
);

test('a date is changed back as a whole, though it was typed key by key', async () => {
  const page = await openBuilder([{ date: '2027-01-03' }]);
  const date = page.locator('#docDate');
  await date.focus();
  // The arrow goes on to the day. The 1 alone already makes a valid date, the first of January,
  // which must not become a step of its own.
  await keys(page, '{ArrowRight}1');
  // Five seconds pass on the page's clock between the two digits, so the date has to hold together
  // as one step over a long pause, too.
  await page.clock.runFor(5000);
  await keys(page, '0');
  expect(await date.inputValue()).toBe('2027-01-10');
  await keys(page, '{Control+z}');
  expect(await date.inputValue()).toBe('2027-01-03');
});

test('an undo tells of a changed status, and brings a field that is shut away into sight', async () => {
  // The window is narrow, so the outline with the theme field lies over the page and can be shut.
  const page = await openBuilder([{ ...sermon, theme: 'Vine' }], { viewport: { width: 600, height: 680 } });
  await page.locator('#btnOutline').click();
  const theme = page.locator('#docTheme');
  await theme.fill('Branch');
  // A click beside the outline shuts it, which puts the theme field out of sight before its change
  // is undone.
  await page.mouse.click(590, 400);
  await page.locator('#bxStatusPill').click();
  await page.locator('[data-status="review"]').click();
  await editor(page, 'intro').click();
  await keys(page, '{Control+z}');
  // The status was changed last and goes back first. The writer is in the text by then, so a
  // notice has to say what the undo did.
  await page.getByText('Status: Draft').waitFor();
  await keys(page, '{Control+z}');
  expect(await theme.inputValue()).toBe('Vine');
  expect(await theme.isVisible()).toBe(true);
});

test('an undo leads back to its own section, though others have put one before it', async () => {
  const page = await openBuilder([sermon]);
  await editor(page, 'end').click();
  await keys(page, '{Control+End} Amen.');
  await page.evaluate(() => {
    const doc = window.BX_App?.doc();
    const [first] = doc?.sections ?? [];
    // A copy of the first section under a new id is put in front, so that each section moves down
    // by one. An undo that went by position would look for its words in the wrong one.
    if (first) doc?.sections.unshift({ ...first, id: 'new' });
    window.BX_App?.markDirty(doc?.id);
    window.BX_App?.rerenderEditor();
  });
  await keys(page, '{Control+z}!');
  expect(await written(page)).toEqual([
    'p(Abide in me.)',
    'p(Abide in me.)',
    'p(Bear fruit.) p(Go and love. So be it.!)',
  ]);
});

test('what somebody else has deleted comes back by no undo of the words that were written in it', async () => {
  const page = await openBuilder([sermon]);
  // Takes the section out of the document in memory, without the Delete button, so that it isn't a
  // step of the writer's.
  const deleteLast = () =>
    page.evaluate(() => {
      const doc = window.BX_App?.doc();
      doc?.sections.pop();
      window.BX_App?.markDirty(doc?.id);
      window.BX_App?.rerenderEditor();
    });
  await editor(page, 'intro').click();
  await keys(page, '{Control+End} Amen.');
  await editor(page, 'end').click();
  await keys(page, '{Control+End}{Enter}And{Enter}all');
  await deleteLast();
  expect(await written(page)).toEqual(['p(Abide in me. Amen.)']);
  // The latest steps were made in the section that is gone. A single press must pass over them and
  // reach the words in the first section.
  await keys(page, '{Control+z}');
  expect(await written(page), 'the last step in what is left').toEqual(['p(Abide in me.)']);
  // More presses than there are steps, in both directions: neither the undos nor the redos may
  // bring the deleted section back.
  await keys(page, '{Control+z*5}{Control+y*9}');
  expect(await written(page)).toEqual(['p(Abide in me. Amen.)']);
});

test('a section that others have brought back, with words of their own, keeps these when its removal is undone', async () => {
  const [intro, end] = sermon.sections;
  const gone = { id: 'gone', title: '', notes: notes('Remain. I am the vine.') };
  const page = await openBuilder([{ sections: [intro, gone, end] }]);
  await page.getByTitle('Delete', { exact: true }).nth(1).click();
  await press(page, 'OK');
  await page.evaluate(
    (section) => {
      const doc = window.BX_App?.doc();
      const [first] = doc?.sections ?? [];
      // Takes the remaining fields from the first section and then sets id, title and notes, so
      // the section comes back under its old id, but at the front and with more words.
      if (first) doc?.sections.unshift({ ...first, ...section });
      window.BX_App?.markDirty(doc?.id);
      window.BX_App?.rerenderEditor();
    },
    { ...gone, notes: notes('Remain. I am the vine. Ben, too.') },
  );
  await keys(page, '{Control+z}');
  // Asks only that the longer text is there, wherever the section stands. An undo that put the
  // removed version in its place would lose the added words.
  expect(await written(page)).toContain('p(Remain. I am the vine. Ben, too.)');
});

test('a text that was taken out comes back before what others have written in its place', async () => {
  const page = await openBuilder([sermon]);
  await editor(page, 'end').click();
  await keys(page, '{Control+a}{Delete}');
  await page.evaluate((text) => {
    // The words are received into an editor that was just emptied, and the caret is left at its
    // position.
    document.getElementById('rich_end')?._editor?.receive(text, (at) => at);
  }, notes('Ben came.'));
  await keys(page, '{Control+z}');
  // Both texts stay: the restored paragraphs come first, and the foreign one follows as a
  // paragraph of its own.
  expect((await written(page))[1]).toBe('p(Bear fruit.) p(Go and love. So be it.) p(Ben came.)');
});

test('a phrase is one step though others write meanwhile, also before it, and the caret comes back to its place', async () => {
  const page = await openBuilder([sermon]);
  await editor(page, 'end').click();
  await keys(page, '{Control+End} And all');
  await othersWrite(page, 'end', 'before', 'Dan. ');
  await othersWrite(page, 'intro', 'after', ' Ben.');
  // Goes on with the phrase after others have written in both sections. It must still join the
  // words typed before, so that one undo takes back “ And all of us”.
  await keys(page, ' of us');
  await othersWrite(page, 'end', 'before', 'Eve. ');
  const others = ['p(Abide in me. Ben.)', 'p(Eve. Dan. Bear fruit.) p(Go and love. So be it.)'];
  await keys(page, '{Control+z}');
  expect(await written(page)).toEqual(others);
  await keys(page, ' Amen.');
  // “ Amen.” lands behind “be it.”, which shows that the caret came back to where the phrase had
  // begun, although words were put in before it twice.
  expect(await written(page)).toEqual([others[0], others[1]?.replace('be it.', 'be it. Amen.')]);
  await keys(page, '{Control+z*5}');
  expect(await written(page), 'nothing else is hers').toEqual(others);
});

test('after an undo of words that somebody else has taken out, what all write goes on in the document', async () => {
  const page = await openBuilder([sermon]);
  await editor(page, 'end').click();
  // Kept from before the typing, to be received later as the version of somebody who has taken the
  // new words out.
  const before = await page.evaluate(() => window.BX_App?.doc()?.sections.at(-1)?.notes ?? '');
  await keys(page, '{Control+End} Amen.');
  await page.evaluate(
    (notes) => document.getElementById('rich_end')?._editor?.receive(notes, (at) => at),
    before,
  );
  // The words of this step are already gone, so there is nothing left for it to take out. What
  // matters is that the editors stay tied to the document, which the words typed and received next
  // must both reach.
  await keys(page, '{Control+z}');
  await othersWrite(page, 'intro', 'after', ' Ben.');
  await keys(page, '{Control+End} Selah.');
  expect(await written(page)).toEqual([
    'p(Abide in me. Ben.)',
    'p(Bear fruit.) p(Go and love. So be it. Selah.)',
  ]);
});

test('the first letter of a title that begins a sermon can be undone', async () => {
  // Opened without a document, so the first letter in the title is also what begins one.
  const page = await openBuilder();
  const title = page.locator('#docTitle');
  await title.press('G');
  await title.press('Control+z');
  expect(await title.inputValue()).toBe('');
});
