/*
 * Runs the builder in a browser page and checks its search dialog, its library and checklist, and
 * the Word and Markdown exports. A test hands its documents to openBuilder, works the page by keys
 * and clicks as a writer would, and then compares a sketch of the notes, the saved documents or
 * the downloaded file. Within a test the steps build on one another: the caret, the typed search
 * and earlier replacements carry over, so a step moved or left out changes what the later ones
 * expect.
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
} from '../../../../tools/testing/builder';
import { paragraph, type RichNode, verseParagraph, withBlocks, withLink } from '../core/rich-text/tree';

/**
 * Exact, or "Find" would also match longer names that contain it. The last one is taken because
 * Playwright refuses to click when a name fits several buttons.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click();

async function exportToWord(page: Page): Promise<{ name: string; text: string }> {
  await page.click('#btnExport');
  // The wait for the download begins before the click, since an event that comes before anyone
  // listens is lost.
  const [word] = await Promise.all([page.waitForEvent('download'), page.getByText('Word (.doc)').click()]);
  const text = String(Buffer.concat(await (await word.createReadStream()).toArray()));
  return { name: word.suggestedFilename(), text };
}

test('the searched text is literal; replacing leaves trees whole, and takes a snapshot first', async () => {
  // The word "text" is also a key and a type in this tree, so a search through the stored form
  // would count far more than the two in the first paragraph. The last paragraph is split into a
  // plain and a bold piece.
  const notes = withBlocks('', [
    paragraph('a paragraph of text, a type of text'),
    verseParagraph('John 11:35', 'Jesus wept.'),
    {
      ...paragraph(),
      content: [
        { type: 'text', text: 'a name: ' },
        { type: 'text', text: 'the Lord', marks: [{ type: 'bold' }] },
      ],
    },
  ]);
  const page = await openBuilder([{ id: 'a', sections: [{ notes }] }]);
  await page.keyboard.press('Control+f');
  // Both fields are filled on each run, so a run without a replacement empties what the one before
  // has left there.
  const run = async (button: string, find: string, replacement = '') => {
    await page.getByPlaceholder('Search text…').fill(find);
    await page.getByPlaceholder('Replacement text…').fill(replacement);
    await press(page, button);
    return page.locator('.bx-find-status').innerText();
  };
  expect(await run('Find', 'text')).toBe('2 matches found across all sections.');
  expect(await run('Find', 'doc')).toBe('No matches found.');
  // Words replaced by themselves change no field, and that is reported like a search without
  // matches.
  expect(await run('Replace all', 'text', 'text')).toBe('No matches found.');
  expect(await run('Replace all', 'text', 'word')).toBe('2 replacements made.');
  // As a pattern, "w.rd" would match "word", which by now stands in the text twice.
  expect(await run('Find', 'w.rd')).toBe('No matches found.');
  // The search ignores case here, and the replacement knows two signs: $& puts in what was found
  // and $$ a single dollar. So "type" becomes "types at $1".
  expect(await run('Replace all', 'TYPE', '$&s at $$1')).toBe('1 replacement made.');
  // The match begins in the plain piece and ends in the bold one, so it is found only if the
  // pieces are read as one run of words.
  expect(await run('Find', 'name: the Lord'), 'words of two looks').toBe(
    '1 match found across all sections.',
  );
  expect(await run('Find', 'Jesus')).toBe('1 match found across all sections.');
  // A search finds words in a verse that is set apart, but a replacement leaves them, and the
  // status says why nothing happened.
  expect(await run('Replace all', 'Jesus', 'He')).toBe('Verses that are set apart stay as they are.');
  expect(await notesSketch(page)).toBe(
    'p(a paragraph of word, a types at $1 of word) verse(John 11:35 — Jesus wept.) p(a name: [bold:the Lord])',
  );
  // These words have been gone from the notes since "text" became "word", so they can only come
  // from a snapshot taken before that.
  expect(JSON.stringify(await savedSnapshots(page))).toContain('a type of text');
});

test('a dialog leaves the caret where it was, and a search takes it to the next place', async () => {
  const notes = withBlocks('', [paragraph('Grace and truth, and more grace')]);
  const page = await openBuilder([{ sections: [{ notes }, { title: 'Grace', notes: 'By grace' }] }]);
  await firstNotes(page).click();
  // Five steps to the right put the caret behind "Grace". Opening and closing the dialog without a
  // search must leave it there for the exclamation mark.
  await keys(page, '{Control+Home}{ArrowRight*5}{Control+f}{Escape}!');
  expect(await notesSketch(page)).toBe('p(Grace! and truth, and more grace)');
  // Each run opens and closes the dialog anew, so the next one can start only from the selection
  // that the last one has left. The result is the text before the selection, a bar, and the
  // selected words.
  const find = async () => {
    await page.keyboard.press('Control+f');
    await page.keyboard.type('grace');
    await page.keyboard.press('Enter');
    await page.keyboard.press('Escape');
    return page.evaluate(() => {
      const { anchorNode, anchorOffset } = getSelection() ?? {};
      return `${anchorNode?.textContent?.slice(0, anchorOffset)}|${getSelection()}`;
    });
  };
  // The first search starts behind "Grace!" and finds the later word, the second goes on into the
  // next section, and the third comes round to the beginning.
  expect([await find(), await find(), await find()]).toEqual([
    'Grace! and truth, and more |grace',
    'By |grace',
    '|Grace',
  ]);
  await page.keyboard.press('Control+f');
  expect(await page.getByPlaceholder('Search text…').inputValue(), 'the selected word').toBe('Grace');

  await page.reload();
  // The caret is in a title now, not in notes. A search that began at the top would find "Grace!"
  // in the first section instead.
  await page.locator('.bx-sec-title').last().click();
  expect(await find(), 'from the section whose title has the focus').toBe('By |grace');
});

test('after a replacement, and once more after it is undone and redone, one goes on at the same words', async () => {
  const notes = withBlocks('', [paragraph('A psalm, and a psalm'), paragraph('So much for Luther')]);
  const page = await openBuilder([{ sections: [{ notes }] }]);
  await firstNotes(page).click();
  // Seven steps back from the end pass "Luther" and the space before it, so the caret stands right
  // behind "for", in a paragraph that the replacement doesn't touch.
  await keys(page, '{Control+End}{ArrowLeft*7}{Control+f}psalm{Tab}song of ascents');
  await press(page, 'Replace all');
  // Undo and redo both change the first paragraph, yet what is typed afterwards must land behind
  // "for" in the second.
  await keys(page, '{Escape}{Control+z}{Control+Shift+z}, then,');
  expect(await notesSketch(page)).toBe(
    'p(A song of ascents, and a song of ascents) p(So much for, then, Luther)',
  );
});

test('after a replacement one goes on where one was, though a match was selected or shown', async () => {
  const page = await openBuilder([{ sections: [{ notes: 'A shepherd finds his sheep' }] }]);
  await firstNotes(page).click();
  // The selected "sheep" becomes the search text by itself, so only the replacement is typed.
  // Afterwards the caret must stand behind "flock": if the word were still selected, the full stop
  // would overwrite it.
  await keys(page, '{Control+End}{Control+Shift+ArrowLeft}{Control+f}{Tab}flock{Enter}{Escape}.');
  // Here Enter first shows "shepherd" near the beginning. The writer was behind the full stop,
  // though, and that is where " Joy!" must go, not to the match that was shown.
  await keys(page, '{Control+f}shepherd{Enter}{Tab}keeper{Enter}{Escape} Joy!');
  expect(await notesSketch(page)).toBe('p(A keeper finds his flock. Joy!)');
});

test('beside the search one writes where one clicks, and an undo right behind a replacement takes it back', async () => {
  const page = await openBuilder([{ sections: [{ notes: 'My neighbour' }, { notes: 'A neighbour' }] }]);
  await firstNotes(page).click();
  // The second Enter moves on to the match in the other section, so a match is being shown when
  // the writer clicks into the text.
  await keys(page, '{Control+Home}{Control+f}neighbour{Enter*2}');
  // The click lands at the very start of the line, with the dialog still open. From then on the
  // writer's own caret counts, not the match.
  await page.getByText('A neighbour').click({ position: { x: 1, y: 9 } });
  await keys(page, '1{Control+Home}2');
  await page.locator('#docTheme').click();
  await keys(page, 'Love');
  const texts = async () => [
    ...(await page.locator('.bx-editor-content').allTextContents()),
    await page.locator('#docTheme').inputValue(),
  ];
  expect(await texts()).toEqual(['My neighbour', '21A neighbour', 'Love']);
  // The search field still holds "neighbour", so only the replacement is missing.
  await page.getByPlaceholder('Replacement text…').click();
  await keys(page, 'friend{Enter}');
  expect(await texts()).toEqual(['My friend', '21A friend', 'Love']);
  // The focus is still in the replacement field, where an undo would normally take back the typed
  // "friend". It has to take back the replacement in the document instead, and leave the theme
  // alone.
  await keys(page, '{Control+z}');
  expect(await texts()).toEqual(['My neighbour', '21A neighbour', 'Love']);
});

test('an undo of the second replacement in one dialog leads to the same words, too', async () => {
  const notes = withBlocks('', [paragraph('Her cat has wet feet')]);
  const page = await openBuilder([{ sections: [{ notes }, { notes: 'Warm socks' }] }]);
  await firstNotes(page).click();
  // The caret stands before "feet", at offset 16. Once "cat" has become "neighbour", six letters
  // longer, the same spot is at offset 22.
  await keys(page, '{Control+End}{ArrowLeft*4}{Control+f}cat{Tab}neighbour');
  await press(page, 'Replace all');
  await page.getByPlaceholder('Search text…').fill('socks');
  await press(page, 'Replace all');
  // Only the second replacement is undone: "neighbour" stays in the first section, and the caret
  // must be at 22 there, not at the old 16.
  await keys(page, '{Escape}{Control+z}cold ');
  expect(await notesSketch(page)).toBe('p(Her neighbour has wet cold feet)');
});

test('an undone replacement that is out of sight is shown, and so is one that is done again', async () => {
  // Sixty lines between the two ends make the notes long enough for the first line to scroll out
  // of sight when the caret is at the end.
  const lines = ['A song', ...Array.from({ length: 60 }, () => 'Line'), 'The end'];
  const page = await openBuilder([
    {
      sections: [
        {
          notes: withBlocks(
            '',
            lines.map((line) => paragraph(line)),
          ),
        },
      ],
    },
  ]);
  await firstNotes(page).click();
  await keys(page, '{Control+End}{Control+f}song{Tab}psalm');
  await press(page, 'Replace all');
  await page.keyboard.press('Escape');
  for (const [key, word] of [
    ['Control+z', 'song'],
    ['Control+Shift+z', 'psalm'],
  ] as const) {
    // The caret goes back to the end before both the undo and the redo, so the first line has to
    // be brought into sight anew each time.
    await keys(page, `{Control+End}{${key}}`);
    const isInSight = await firstNotes(page)
      .locator('p')
      .first()
      .evaluate((line) => line.getBoundingClientRect().top > 0);
    // A line that has scrolled away above has a negative top. Besides being visible, the changed
    // word must be selected: "song" after the undo, "psalm" after the redo.
    expect([isInSight, await page.evaluate(() => String(getSelection()))]).toEqual([true, word]);
  }
});

test('each place that is found shows in the text, also in a collapsed section, and the last one is selected', async () => {
  const notes = withBlocks('', [paragraph('Grace and more grace')]);
  const page = await openBuilder([{ sections: [{ notes }, { notes: 'By grace', _collapsed: true }] }]);
  // Painted matches are no elements but ranges in the browser's highlight registry, so they are
  // read from there, as the text that comes before each.
  const shown = () =>
    page.evaluate(() =>
      [...(CSS.highlights.get('bx-found-one') ?? [])].map(
        ({ startContainer, startOffset }) => `${startContainer.textContent?.slice(0, startOffset)}|`,
      ),
    );
  await page.keyboard.press('Control+f');
  const seen: unknown[] = [];
  // With three matches, the fourth Enter comes round to the first, and Shift+Enter from there goes
  // back to the third.
  for (const script of ['grace{Enter}', '{Enter}', '{Enter}', '{Enter}', '{Shift+Enter}']) {
    await keys(page, script);
    seen.push(...(await shown()), await page.locator('.bx-find-result small').innerText());
  }
  const [first, second, third] = [
    ['|', '1 / 3'],
    ['Grace and more |', '2 / 3'],
    ['By |', '3 / 3'],
  ];
  expect(seen).toEqual([first, second, third, first, third].flat());
  // The last match lies in the collapsed section. It is selected after closing, so typing "faith"
  // replaces it.
  await keys(page, '{Escape}faith');
  expect((await savedDocs(page))[0]?.sections[1]?.notes).toContain('By faith');
  // Closing must also take the paint off the text.
  expect(await shown()).toEqual([]);

  await firstNotes(page).click();
  // The caret stands at the end, offset 20, right behind a match. Both matches grow from 5 to 16
  // letters, so the end moves to 42. The capital of "Grace" passes on to "Mercy".
  await keys(page, '{Control+End}{Control+f}grace{Tab}mercy, and peace{Enter}{Escape}!');
  expect(await notesSketch(page), 'the caret stays').toBe('p(Mercy, and peace and more mercy, and peace!)');
});

test('a word processor goes on with a sermon’s lists, and has its headings in the outline', async () => {
  const page = await openBuilder([{ title: 'Grace', sections: [{ title: 'Truth', notes: '' }] }]);
  await firstNotes(page).click();
  // A second Enter on an empty item leaves the list, so "three" is a plain paragraph between two
  // lists. Tab moves "six" one level in.
  await keys(page, '1. one{Enter}two{Enter*2}three{Enter}- four{Enter*2}3. five{Enter}{Tab}six');
  await keys(page, '{Enter*4}- seven{Enter}{Tab}eight');
  const { text } = await exportToWord(page);
  // Outline levels count from 0 in RTF, so this heading is on the second level.
  expect(text).toMatch(/\\outlinelevel1\S* Truth\\par/);
  const gaps = [...text.matchAll(/pard\\sa(\d+)\S* [^\n]*(one|two|three|four|five)\\par/g)];
  // The space after a paragraph is 60 while its list goes on, as after "one" and "five", and 140
  // where a list or plain paragraph ends.
  expect(gaps.map(([, gap]) => gap)).toEqual(['60', '140', '140', '140', '60']);
  // The number is written out as text, and the paragraph is also tied to its list and level. By
  // that tie a word processor can go on counting.
  expect(text).toMatch(/\{\\listtext 2\.\\tab\}\\ls1\\ilvl0 two\\par/);
  expect(text).toMatch(/\\levelnfc4.*\{\\listtext a\.\\tab\}\\ls\d\\ilvl1 six\\par/s);
  expect(text, 'the bullets of a page').toMatch(
    /listtext \\u8226\?.* seven\\par.*listtext \\u9702\?.* eight\\par/s,
  );
});

test('in a word processor, verse stands as far in as it was written, and a blank line is one', async () => {
  const page = await openBuilder([{ title: 'Grace', sections: [{ title: 'Truth', notes: '' }] }]);
  await firstNotes(page).click();
  await keys(page, 'Abide{Enter}{Tab}fast  falls{Enter}{Enter}10:00{Tab}Welcome{Enter}');
  const { text } = await exportToWord(page);
  // The slice starts within the heading, behind its own settings, so the first match is "Abide",
  // which is skipped. The blank line in the middle is kept, but the one that the last Enter leaves
  // at the end is not exported.
  const [, ...lines] = text.slice(text.indexOf(' Truth')).matchAll(/\\pard\S* (.*)\\par\}/g);
  expect(lines.map(([, line]) => line)).toEqual(['\\tab fast  falls', '', '10:00\\tab Welcome']);
});

test('in a word processor, a list has all its signs on one side, and an item’s further lines stand below its words', async () => {
  const listOf = (...items: string[][]) => ({
    type: 'bulletList',
    content: items.map((lines) => ({ type: 'listItem', content: lines.map((line) => paragraph(line)) })),
  });
  const notes = withBlocks('', [
    listOf(['חֶסֶד: love that stays'], ['אֱמֶת'], ['truth', 'and more']),
    paragraph('Then'),
    listOf(['שָׁלוֹם עוֹלָם'], ['אֱמֶת'], ['peace']),
  ]);
  const page = await openBuilder([{ title: 'Grace', sections: [{ title: 'Truth', notes }] }]);
  const { text } = await exportToWord(page);
  // A negative first-line indent, "fi-", lets the sign hang beside the words. "and more" has none,
  // as it is the second line of an item and carries no sign.
  const lines = [...text.slice(text.indexOf(' Truth')).matchAll(/\\pard(\S*)/g)].map(([, settings = '']) =>
    ['rtlpar', 'fi-'].filter((setting) => settings.includes(setting)).join(' '),
  );
  // One Hebrew word stands in both lists, and it follows its list: left to right in the first,
  // right to left in the second. There even "peace" goes along.
  expect(lines).toEqual(['fi-', 'fi-', 'fi-', '', '', 'rtlpar fi-', 'rtlpar fi-', 'rtlpar fi-']);
});

test('in a word processor, a verse and a quotation stand further in than the point that they explain', async () => {
  const list = (...content: RichNode[]) => ({
    type: 'orderedList',
    content: [{ type: 'listItem', content }],
  });
  const quote = { type: 'blockquote', content: [paragraph('quote')] };
  const within = list(paragraph('b'), verseParagraph('Job 1:1', 'text'), paragraph('own'), quote);
  const notes = withBlocks('', [list(paragraph('a'), within), verseParagraph('Job 1:2', 'text')]);
  const page = await openBuilder([{ title: 'Grace', sections: [{ title: 'Truth', notes }] }]);
  const { text } = await exportToWord(page);
  const indents = [...text.slice(text.indexOf(' Truth')).matchAll(/\\pard\S*\\li(\d+)/g)];
  // One list level is 360. The verse under "b" stands 400 further in, at 720 + 400 = 1120, and the
  // quotation 500 further, at 1220. Outside the list a verse has just its own 400.
  expect(indents.map(([, indent]) => Number(indent))).toEqual([360, 720, 1120, 720, 1220, 400]);
});

test('in a word processor, the name of what was added is no link where no website has its page', async () => {
  const notes = withBlocks(
    '',
    withLink([paragraph('Jericho fell')], 'Jericho', '/atlas/#tool=exodus&place=jericho'),
  );
  // The address starts at the site's root and has no host, so it leads nowhere from a file. A link
  // around "Jericho" would part it from "fell".
  const page = await openBuilder([{ title: 'Faith', sections: [{ notes }] }]);
  const { text } = await exportToWord(page);
  expect(text).toContain('Jericho fell\\par');
});

test('a word processor numbers review questions as the page does', async () => {
  // The blank second question isn't printed but keeps its number, so "Why?" is 3 and needs a list
  // of its own that starts there.
  const teachingOutline = { reviewQuestions: ['Who?', '', 'Why?', 'How?'] };
  const page = await openBuilder([{ type: 'study', writingStyle: 'teaching', teachingOutline }]);
  const { text } = await exportToWord(page);
  expect(text).toContain('\\levelstartat3');
  expect(text).toMatch(/listtext 3\.\\tab\}\\ls2\\ilvl0 Why\?/);
  expect(text).toMatch(/listtext 4\.\\tab\}\\ls2\\ilvl0 How\?/);
});

test('the library finds, duplicates and deletes; the checklist publishes; an export is named after the title', async () => {
  const page = await openBuilder([
    { id: 'a', title: 'Grace & Truth!', gift: 'From Tom Becker' },
    {
      id: 'b',
      type: 'study',
      title: 'Morning',
      mainText: 'Luke 18:9-14',
      writingStyle: 'devotional',
      devotional: { prayer: 'Keep me humble' },
      liveText: 'a session’s',
    },
  ]);
  await page.click('#btnExport');
  const [file] = await Promise.all([page.waitForEvent('download'), page.getByText('Markdown (.md)').click()]);
  expect(file.suggestedFilename()).toBe('grace-truth.md');
  const { name, text } = await exportToWord(page);
  expect(name).toBe('grace-truth.doc');
  // Word processors know a .doc by its first bytes, and the title must be the first thing in it.
  expect(text).toMatch(/^\{\\rtf1[ -~\n]+\}$/);
  // The title is the first paragraph of the file, and its ampersand goes through unchanged.
  expect(text.split('\n').filter((line) => line.includes('\\par}'))[0]).toContain(' Grace & Truth!\\par}');

  await page.evaluate(() => window.BX_Checklist?.open());
  await page.getByLabel('Mark as Published').check();
  expect(await page.locator('.bx-checklist p').innerText()).toBe('9% ready');
  expect((await savedDocs(page)).find(({ id }) => id === 'a')?.status).toBe('published');
  await press(page, 'Close');

  await page.click('#btnLibrary');
  const rows = page.locator('.bx-lib-row');
  expect(await rows.filter({ hasText: 'From Tom Becker' }).getAttribute('data-id')).toBe('a');
  // An abbreviated book and a single verse must find the document whose passage, Luke 18:9-14,
  // includes that verse.
  await page.getByLabel('Search documents').fill('lk 18:13');
  expect(await rows.count()).toBe(1);
  await page.getByLabel('Search documents').fill('humble');
  // The three words are those of the prayer, so neither title nor passage is counted.
  expect(await rows.innerText()).toContain('Bible study · Personal · 3 words');
  // The copy has the same prayer, so it passes the search that is still typed in.
  await rows.getByTitle('Duplicate').click();
  expect(await rows.count()).toBe(2);
  await page.locator('.bx-lib-row[data-id=b]').getByTitle('Delete').click();
  const question = page.getByRole('alertdialog');
  // This sentence appears only because the document has a liveText.
  expect(await question.innerText()).toContain('Those who write in it with you keep it.');
  await question.getByRole('button', { name: 'Delete' }).click();
  // The deletion waits for the answer to the question, so the list may shrink a moment after the
  // click. The copy remains.
  await expect.poll(() => rows.count()).toBe(1);
  expect((await savedDocs(page)).map(({ id }) => id)).not.toContain('b');
});
