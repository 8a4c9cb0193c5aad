/*
 * Drives the notebook page in a browser and checks what its editor makes of typing, moving,
 * pasting, dragging, undoing and reloading. A test opens the page with prepared notes, acts by
 * keys, mouse or events that it dispatches itself, then compares the text field, the preview or
 * what is stored. Bodies are plain text in which signs such as ** and tabs carry the look, so the
 * expected strings spell out signs, spaces and line ends. Some tests open a second page on the
 * same storage, to see how a change travels.
 */
import { expect, test } from 'vitest';
import { compose, firstNotes, keys, notesSketch, paste } from '../../../../tools/testing/builder';
import {
  act,
  another,
  card,
  expectToast,
  folderRow,
  fromCardMenu,
  fromMoreMenu,
  KEY,
  listed,
  openNotebookPage,
  press,
  shownTitle,
  stored,
  storedNote,
  storedText,
  withNotes,
} from '../../../../tools/testing/notebook-page';
import { openPage } from '../../../../tools/testing/page';
import { exhaustDevice, exhaustStorage } from '../../../../tools/testing/storage';
import { aNote } from '../core/test-notes';

test('what nobody has named is called in the page’s language, and kept in English for other devices', async () => {
  const names = ['Romans 8:28, 38-39', 'El cruce del mar Rojo'];
  // This is what the references' names give when joined by "; ", the form that a note's title has
  // while nobody has typed one. So it may be shown translated, Romans as Romanos, though the
  // stored string stays English.
  const title = names.join('; ');
  const refs = names.map((ref) => ({ ref, text: '', sourceTool: '', addedAt: 1 }));
  const sent = aNote('a', { title, refs });
  const page = await openNotebookPage([sent], { storage: { zan_lang_v1: 'es' } });
  const shown = 'Romanos 8:28, 38-39; El cruce del mar Rojo';
  expect(await shownTitle(page)).toBe(shown);
  await act(page, 'new');
  expect(await shownTitle(page)).toBe('Nota sin título');
  expect(await listed(page)).toEqual(['Nota sin título', shown]);
  const kept = async () => (await stored(page)).notes.map((note) => note.title);
  // The list says "Nota sin título" while storage holds the English words; a stored translation
  // would reach devices that are set to another language.
  expect(await kept()).toEqual(['Untitled note', title]);
  // A new note has its title focused, so the keys go there without a click. What was typed is
  // shown letter for letter, even where it reads like a reference that the page could translate.
  await page.keyboard.type('John 3:16');
  expect(await shownTitle(page)).toBe('John 3:16');
  expect(await kept()).toEqual(['John 3:16', title]);
});

test('in a note as it reads, an event’s name leads back to it, and a copy leads nobody astray', async () => {
  const event = { ref: 'Pentecost', text: 'The Spirit came.', link: '/timeline/#event=pentecost' };
  const refs = [{ ...event, sourceTool: 'Timeline', addedAt: 1 }];
  // The body holds the reference's name on one line and its text on the next, just as the
  // reference has them, and the preview makes the name a link.
  const page = await openNotebookPage([aNote('a', { body: 'Then:\nPentecost\nThe Spirit came.', refs })]);
  await press(page, 'Preview');
  const link = page.locator('#nb-preview').getByRole('link', { name: 'Pentecost' });
  expect(await link.getAttribute('href')).toBe(event.link);
  const copied = await page.locator('#nb-preview').evaluate((preview) => {
    getSelection()?.selectAllChildren(preview);
    // An event made by script leaves the system clipboard alone. The page's own copy handler
    // writes into the DataTransfer that comes with the event, and the test reads it from there.
    const clipboardData = new DataTransfer();
    preview.dispatchEvent(new ClipboardEvent('copy', { clipboardData, bubbles: true, cancelable: true }));
    return clipboardData.getData('text/html');
  });
  // Here no website is named that has the page.
  expect(copied).toContain('Pentecost');
  // The link is a path without a host, so it would lead to a wrong place once pasted into a
  // document elsewhere. The name is copied, its address is not.
  expect(copied).not.toContain('href');
});

test('Enter in a note’s title begins a line above its text, which is there once something is typed', async () => {
  // The third body already begins with an empty line. The typed words take that one, so its result
  // has no second line break before "They ate."
  for (const [body, written] of [
    ['They ate.', 'So.\nThey ate.'],
    ['- manna\n- quails', 'So.\n- manna\n- quails'],
    ['\nThey ate.', 'So.\nThey ate.'],
  ]) {
    const page = await openNotebookPage([aNote('a', { body })]);
    await page.locator('#nb-title').click();
    await keys(page, '{End}{Enter}');
    // Enter has moved the caret by now, but the stored text must not have gained an empty line
    // from it.
    expect((await storedNote(page, 'a'))?.body).toBe(body);
    // Two letters are typed and both erased, after which the line that was begun for them has to
    // be gone from the stored text as well.
    await keys(page, 'At{Backspace*2}');
    expect((await storedNote(page, 'a'))?.body, 'erased again').toBe(body);
    await keys(page, 'So.');
    expect((await storedNote(page, 'a'))?.body).toBe(written);
    // One undo takes back the words together with their line; if these were two steps, a line
    // break would be left at the top.
    await keys(page, '{Control+z}');
    expect((await storedNote(page, 'a'))?.body).toBe(body);
  }
});

test('what is cut and pasted keeps its spaces, and a last line its end', async () => {
  const page = await openNotebookPage([aNote('a', { body: 'one two three\nlast' })]);
  // The third number is an offset in the text as it is after the cut, not before it.
  const moved = (from: number, to: number, at: number) =>
    page.locator('#nb-body').evaluate(
      (field: HTMLTextAreaElement, [start = 0, end = 0, place = 0]) => {
        // Cut and paste share one DataTransfer, so the paste finds what the cut handler has put
        // there, including kinds of data beside the plain text.
        const clipboardData = new DataTransfer();
        const fire = (type: string) =>
          field.dispatchEvent(new ClipboardEvent(type, { clipboardData, bubbles: true, cancelable: true }));
        field.setSelectionRange(start, end);
        fire('cut');
        field.setSelectionRange(place, place);
        fire('paste');
        return field.value;
      },
      [from, to, at],
    );
  // Cutting "two" takes one space along and leaves "one three", nine characters long. Offset 9 is
  // thus the end of that line, and the pasted word gets a space before it.
  expect(await moved(4, 7, 9)).toBe('one three two\nlast');
  // "last" stands at 14 to 18 and has no line break of its own. Put at the top it needs one, or it
  // would run into "one".
  expect(await moved(14, 18, 0)).toBe('last\none three two');
  await page.keyboard.press('Control+z');
  // An empty line stays for whoever goes on there.
  expect((await stored(page)).notes[0]?.body).toBe('one three two\n');
});

test('copied words keep their look in a note, and come to other fields without signs', async () => {
  const page = await openNotebookPage([aNote('a', { body: 'God is **good**.' })]);
  const copied = await page.locator('#nb-body').evaluate((field: HTMLTextAreaElement) => {
    const clipboardData = new DataTransfer();
    const fire = (type: string) =>
      field.dispatchEvent(new ClipboardEvent(type, { clipboardData, bubbles: true, cancelable: true }));
    // Offsets 9 to 13 are the four letters of "good" without the asterisks around them. The plain
    // text has just these letters, yet the paste at the end, offset 16, brings the bold signs back
    // and a space before them.
    field.setSelectionRange(9, 13);
    fire('copy');
    field.setSelectionRange(16, 16);
    fire('paste');
    return [clipboardData.getData('text/plain'), field.value];
  });
  expect(copied).toEqual(['good', 'God is **good**. **good**']);
});

test('who writes on below a pasted quotation has a line of their own', async () => {
  const page = await openNotebookPage([aNote('a', { body: 'Read:' })]);
  const field = page.locator('#nb-body');
  await field.focus();
  await keys(page, '{Control+End}');
  // The caret stands behind "Read:", so the quotation has to go to a line below it; its > would be
  // no sign in the middle of a line.
  await paste(page, '> For God so loved\n> — John 3:16 (KJV)', 'text/plain');
  // The space typed before "Amen" is dropped, because the word begins a new line instead of going
  // on behind the citation.
  await keys(page, ' Amen');
  expect(await field.inputValue()).toBe('Read:\n> For God so loved\n> — John 3:16 (KJV)\nAmen');
  await keys(page, '{Control+a}{Delete}');
  await paste(page, 'Read:\n> Jesus wept.', 'text/plain');
  // The new line for what follows has to outlast an undo and a redo of the paste, not just the
  // moment after it.
  await keys(page, '{Control+z}{Control+y}Amen');
  expect(await field.inputValue(), 'among other words').toBe('Read:\n> Jesus wept.\nAmen');
});

test('so has who pastes one that was copied out of a text, where its line goes on', async () => {
  const verse = '> Jesus wept.  — John 11:35';
  const page = await openNotebookPage([aNote('a', { body: `${verse}\nSee,` })]);
  const field = page.locator('#nb-body');
  await field.evaluate((field: HTMLTextAreaElement, { length }) => {
    const clipboardData = new DataTransfer();
    // The copied range is the first line without its line break. The text has 32 characters, and a
    // selection set beyond the end is moved to the end, so 99 puts the caret behind "See,".
    for (const [type, from, to] of [['copy', 0, length] as const, ['paste', 99, 99] as const]) {
      field.setSelectionRange(from, to);
      field.dispatchEvent(new ClipboardEvent(type, { clipboardData, bubbles: true, cancelable: true }));
    }
  }, verse);
  await field.focus();
  await keys(page, 'Mine');
  // Neither the copied piece nor the place of the paste has a line break at hand. Both are added:
  // one between "See," and the quotation, one between that and "Mine".
  expect(await field.inputValue()).toBe(`${verse}\nSee,\n${verse}\nMine`);
});

test('a verse that is pasted where a word was just cut is a quotation, and no sign within the line', async () => {
  const page = await openNotebookPage([aNote('a', { body: 'See this' })]);
  await page.locator('#nb-body').focus();
  // The selection covers "this", and cutting it takes the space before it along, which leaves
  // "See". A single word would get that space back when pasted; a verse must get a new line
  // instead.
  await keys(page, '{Control+End}{Control+Shift+ArrowLeft}{Control+x}');
  await paste(page, '{"ref":"John 11:35","text":"Jesus wept."}', 'application/x-bx-verse', 'Jesus wept.');
  // The quotation is built from the data with reference and text. The plain words that come with
  // it have no reference and would give no citation.
  expect(await page.locator('#nb-body').inputValue()).toBe('See\n> Jesus wept.  — John 11:35\n');
});

test('a verse that is pasted behind a heading is a quotation below it, and Enter behind that begins one’s own line', async () => {
  const page = await openNotebookPage([aNote('a', { body: '# Love' })]);
  const field = page.locator('#nb-body');
  await field.focus();
  await keys(page, '{Control+End}');
  await paste(page, '{"ref":"John 11:35","text":"Jesus wept."}', 'application/x-bx-verse', 'Jesus wept.');
  // "So" lands on the line below the quotation. The caret then goes up to the quotation's end, and
  // Enter there begins a line without the > sign, so "did Mary" comes between the two.
  await keys(page, 'So{ArrowUp}{End}{Enter}did Mary');
  expect(await field.inputValue()).toBe('# Love\n> Jesus wept.  — John 11:35\ndid Mary\nSo');
});

test('a part of a verse goes on with the sentence in which it is pasted, and cites it elsewhere', async () => {
  const page = await openNotebookPage([aNote('a', { body: '- Amen.' })]);
  // The flag marks the words as less than the whole verse. Without it they would not be fitted
  // into a sentence, as the whole verses of the tests above are not.
  const part = JSON.stringify({ ref: 'John 3:16', text: 'God so loved the world', isPart: true });
  const cited = 'God so loved the world  — John 3:16';
  const field = page.locator('#nb-body');
  await field.focus();
  await keys(page, '{Control+End}');
  // The same piece is pasted at three places: behind a finished sentence, behind a begun one in a
  // new point, and behind an open bracket.
  for (const begun of ['', '{Enter}For ', ', as John says (']) {
    await keys(page, begun);
    await paste(page, part, 'application/x-bx-verse', cited);
  }
  await keys(page, ').');
  // Behind "Amen." the words come with dash and reference, and behind "For" with the reference in
  // brackets. Within the bracket that the user has opened they come alone, since brackets within
  // brackets would read badly.
  expect(await field.inputValue()).toBe(
    `- Amen. ${cited}\n- For God so loved the world (John 3:16), as John says (God so loved the world).`,
  );
});

test('Home leads to the first word of a line, however often it is pressed', async () => {
  const long = 'word '.repeat(60);
  const page = await openNotebookPage([aNote('a', { body: `- one\n- ${long}` })]);
  const field = page.locator('#nb-body');
  await field.focus();
  // The first Home puts "a " before "one", and Shift with End selects "one", which b replaces.
  // Home pressed twice must still stop behind "- ", so c comes before a and the sign stays whole.
  await keys(page, '{Control+Home}{End}{Home}a {Shift+End}b{Home*2}c {Control+End}{Home}!');
  const [first, second = ''] = (await field.inputValue()).split('\n');
  expect(first).toBe('- c a b');
  // The second line fills several rows on the screen, and Home leads to the beginning of the row
  // where the caret is. An index of 2 would mean that it had jumped to the beginning of the whole
  // line.
  expect(second.indexOf('!'), 'amid a long line').toBeGreaterThan(2);
});

test('who begins at the top of a text leaves its heading one', async () => {
  const page = await openNotebookPage([aNote('a', { body: '# Rest\none' })]);
  await page.locator('#nb-body').focus();
  // The first jump to the top stops behind "# ", so "True " joins the heading. Enter at that place
  // pushes the heading down with its sign, and the last jump finds an empty line above it for
  // "Luke 4".
  await keys(page, '{Control+Home}True {Control+Home}{Enter}{Control+Home}Luke 4');
  expect((await storedNote(page, 'a'))?.body).toBe('Luke 4\n# True Rest\none');
});

test('Up and Down lead to the words of a point', async () => {
  const page = await openNotebookPage([aNote('a', { body: 'one\n- two\n- three\nfour' })]);
  const field = page.locator('#nb-body');
  await field.focus();
  // From column 0 of "four", Up arrives before the sign of "- three" and is led on to its words.
  // Down from "one" does the same at "- two", where b already stands, hence "c b two".
  await keys(page, '{Control+End}{Home}{ArrowUp}a {ArrowUp}{Home}b {Control+Home}{ArrowDown}c ');
  expect(await field.inputValue()).toBe('one\n- c b two\n- a three\nfour');
});

test('Shift with Up or Down selects whole lines from the beginning of one, however far in the others are', async () => {
  const page = await openNotebookPage([aNote('a')]);
  const field = page.locator('#nb-body');
  // Home and the jump to the top stop behind a sign, so a selection that began at the caret would
  // leave "# " or a number behind. Deleting removes such a line with its sign, its tab and its
  // line end, while a letter typed over it replaces the words and keeps the sign.
  for (const [body, script, text] of [
    ['# Rest\nText.', '{Control+Home}{Shift+ArrowDown}{Delete}', 'Text.'],
    ['1. a\n\t1. one\n2. Haste', '{ArrowUp}{Home}{Shift+ArrowDown}{Delete}', '1. a\n2. Haste'],
    ['1. a\n\t1. one\n2. Haste', '{Home}{Shift+ArrowUp}{Delete}', '1. a\n2. Haste'],
    [
      '1. a\n\t1. one\n2. Haste',
      '{Control+Home}{Shift+ArrowDown*2}{Shift+ArrowUp}x',
      '1. x\n\t1. one\n2. Haste',
    ],
    ['- a\n- b\n\nText.', '{Control+Home}{ArrowDown}{Shift+ArrowDown*2}{Delete}', '- a\nText.'],
    ['- a\n- b\nText.', '{Control+Home}{Shift+ArrowDown*2}{Shift+ArrowUp*2}x', '- xa\n- b\nText.'],
    ['- a\n- b', '{Home}{Shift+ArrowDown}x', '- a\n- x'],
  ] as const) {
    await field.fill(body);
    // The caret starts at the end of the text. That is why a script with Home or ArrowUp first
    // begins in the last line, and others jump to the top by themselves.
    await keys(page, `{Control+End}${script}`);
    expect(await field.inputValue(), `${body} ${script}`).toBe(text);
  }
  // A line of sixty words takes several rows. Shift with Down selects one row here and not the
  // whole line, so a part of the words is left, and the sign is still before them.
  await field.fill(`- ${'word '.repeat(60)}`);
  await keys(page, '{Control+Home}{Shift+ArrowDown}{Delete}');
  expect(await field.inputValue(), 'up to where a long line is broken').toMatch(/^- (word ){9,50}$/);
});

test('a whole line that is moved by nothing but Up and Down stands between others, and those keep their words', async () => {
  const page = await openNotebookPage([aNote('a')]);
  const field = page.locator('#nb-body');
  // The second line of the body is cut and then pasted after moving. The script starts where the
  // cut left the caret, at the beginning of the line that followed; the pasted line goes above the
  // line that the caret has reached.
  for (const [body, script, text] of [
    ['Thanks.\nBring:\n1. bread\nwine', '{ArrowUp}', 'Bring:\nThanks.\n1. bread\nwine'],
    ['- beta\n\t- first\n\t- second\n- gamma', '{ArrowDown}', '- beta\n\t- second\n\t- first\n- gamma'],
    // from the last line, Down leads to the end
    ['One.\nTwo.\nThree.', '{ArrowDown}', 'One.\nThree.\nTwo.'],
    // a point that has been begun for it is meant
    ['- one\n- two\n- three', '{Home}{Enter}{ArrowUp}', '- one\n- two\n- three'],
    ['1. one\n2. two\n3. three', '{ArrowUp}{Home}{Enter}{ArrowUp}', '1. two\n2. one\n3. three'],
  ] as const) {
    await field.fill(body);
    // Selects the whole second line with its line end, from wherever the caret was.
    await keys(page, '{Control+Home}{ArrowDown}{Home}{Shift+ArrowDown}');
    const line = await field.evaluate((text) => {
      const clipboardData = new DataTransfer();
      text.dispatchEvent(new ClipboardEvent('cut', { clipboardData, bubbles: true, cancelable: true }));
      return clipboardData.getData('text/plain');
    });
    await keys(page, script);
    // Its plain text alone, as by Control, Shift and V, is enough.
    await paste(page, line, 'text/plain');
    // In the fourth case the cut "- two" fills the empty point begun for it and brings no second
    // sign. In the last one it takes the place above "one", and the numbers are counted anew: 1.
    // two, 2. one, 3. three.
    expect(await field.inputValue()).toBe(text);
  }
});

test('below a pasted line, where the caret is seen, the arrows go on from there', async () => {
  const page = await openNotebookPage([aNote('a', { body: '- one\n- two' })]);
  const field = page.locator('#nb-body');
  // The x tells where a key has led. Up and Left lead behind "new", and Down leads before "two".
  // Home stays below the pasted line, where x then begins a point of its own.
  for (const [key, text] of [
    ['ArrowUp', '- one\n- newx\n- two'],
    ['ArrowLeft', '- one\n- newx\n- two'],
    ['Home', '- one\n- new\n- x\n- two'],
    ['ArrowDown', '- one\n- new\n- xtwo'],
  ]) {
    await field.focus();
    await keys(page, '{Control+Home}{End}');
    await paste(page, 'lines', 'application/x-qv-was', '- new\n');
    await keys(page, `{${key}}x`);
    expect(await field.inputValue(), key).toBe(text);
    // One undo for the x and one for the paste bring back the two points with which the next key
    // starts.
    await keys(page, '{Control+z*2}');
  }
});

test('a sign is one step for the caret, and none for whoever goes, or erases, by words', async () => {
  const page = await openNotebookPage([aNote('a', { body: 'God is **near**\n- to **all of** us' })]);
  const field = page.locator('#nb-body');
  await field.focus();
  // Going by words stops behind "near" and still before its closing asterisks, so a is bold. One
  // step to the right passes both asterisks, and the next one passes the line end together with "-
  // ".
  await keys(page, '{Control+Home}{Control+ArrowRight*3}a{ArrowRight}b{ArrowRight}c ');
  expect(await field.inputValue()).toBe('God is **neara**b\n- c to **all of** us');
  // Three steps back pass the space, c and the line end, so the first Backspace meets b. One step
  // then passes the asterisks, and the second Backspace meets a. Below, erasing by a word from
  // before "us" reaches over the closing sign to "of" and leaves the sign close behind "all".
  await keys(
    page,
    '{ArrowLeft*3}{Backspace}{ArrowLeft}{Backspace}{ArrowDown}{End}{ArrowLeft*2}{Control+Backspace}',
  );
  expect(await field.inputValue()).toBe('God is **near**\n- c to **all** us');
});

test('a word that comes for erased ones is parted from its neighbours, whatever was done in between', async () => {
  const page = await openNotebookPage([aNote('a')]);
  const field = page.locator('#nb-body');
  // The first entry is the text behind which the caret is put. An erased word may take its space
  // with it, so the word typed next must get one again, also when an undo, a redo, another
  // deletion or a new selection came in between.
  for (const [before, script, after] of [
    ['plays', '{Control+Backspace*2}Tom has', 'Tom has the organ.'],
    ['plays', '{Control+Backspace}hates{Control+z}loves', 'Ben loves the organ.'],
    ['plays', '{Control+Backspace}{Control+z}{Control+y}loves', 'Ben loves the organ.'],
    ['organ', '{Control+Backspace}piano{Control+z}flute', 'Ben plays the flute.'],
    ['organ', '{Control+Backspace}{Delete}piano!', 'Ben plays the piano!'],
    ['the ', '{Control+Delete*2}piano!', 'Ben plays the piano!'],
    ['the', '{Control+Backspace}{Control+Shift+ArrowLeft}tunes an', 'Ben tunes an organ.'],
    ['the', '{Control+Backspace}{Control+Shift+ArrowLeft}{Delete}tunes an', 'Ben tunes an organ.'],
  ] as const) {
    const text = 'Ben plays the organ.';
    await field.fill(text);
    // For "plays", which begins at 4 and has five letters, the caret is put at 9.
    await field.evaluate(
      (element: HTMLTextAreaElement, at) => element.setSelectionRange(at, at),
      text.indexOf(before) + before.length,
    );
    // In the second case the undo takes back "hates" and not the deletion before it. The caret
    // stands where "plays" was, and "loves" has to be parted from "Ben" and from "the".
    await keys(page, script);
    expect(await field.inputValue(), script).toBe(after);
  }
});

test('who erases behind bold words erases their letters, but a sign that they have typed themselves', async () => {
  const page = await openNotebookPage([aNote('a')]);
  const field = page.locator('#nb-body');
  await field.focus();
  // The second Control+b leads out behind the closing asterisks. Backspace there erases the f and
  // no asterisk, and the d that follows is bold again, so "goof" becomes "good".
  await keys(page, 'God is {Control+b}goof{Control+b}{Backspace}d{Control+b}!');
  expect(await field.inputValue()).toBe('God is **good**!');
  // Backspace removes the exclamation mark. Erasing the word then empties the bold part, and
  // "just" comes in its place with the signs still around it.
  await keys(page, '{Backspace}{Control+Backspace}just');
  expect(await field.inputValue()).toBe('God is **just**');
  // These asterisks were typed by hand and not set by a command, so Backspace takes the last one
  // as an ordinary character.
  await keys(page, '{End} **too**{Backspace}');
  expect(await field.inputValue()).toBe('God is **just** **too*');
});

test('bold goes on in the next line, also behind an undo, until it is switched off', async () => {
  const page = await openNotebookPage([aNote('a')]);
  const field = page.locator('#nb-body');
  await field.focus();
  // Bold is carried from line to line as a state of typing, but each line gets its own pair of
  // asterisks. The signs "- " and the tab stay outside of them, and the undo of "two" must not end
  // the state.
  await keys(
    page,
    '{Control+b}one{Enter}two{Control+z}- three{Enter}{Tab}four{Control+b} {Control+i}alm{Control+i}s',
  );
  expect(await field.inputValue()).toBe('**one**\n- **three**\n\t- **four** _alm_s');
});

test('whoever has looked something up in another tool can still take back what they did before', async () => {
  const page = await openNotebookPage([aNote('a', { body: 'One.\nTwo.\nThree.' })]);
  const body = page.locator('#nb-body');
  await body.press('Control+Home');
  await keys(page, '{ArrowDown}{Shift+End}{Delete}');
  // This makes a second change, behind the deletion, so that the undo has to go back past it to
  // reach "Two."
  await keys(page, '{Control+End} Amen.');
  const after = await body.inputValue();
  expect(after).not.toContain('Two');
  // Both are full page loads, which empty the page's memory. The earlier steps can be taken back
  // only if they were kept somewhere that outlasts it.
  await page.goto('/dictionary/');
  await page.goto('/notebook/');
  await expect.poll(() => body.inputValue()).toBe(after);
  await body.focus();
  await expect
    .poll(async () => {
      // The number of steps is left open: the poll presses undo again and again and ends as soon
      // as the first text is there.
      await keys(page, '{Control+z}');
      return body.inputValue();
    })
    .toBe('One.\nTwo.\nThree.');
});

test('an undo leads to where it changes something', async () => {
  const page = await openNotebookPage([aNote('a', { body: 'A line of a long note\n'.repeat(90) })]);
  // The typed word is at the very top, so it counts as in sight while the box is scrolled by less
  // than its own height.
  const isInSight = () =>
    page.locator('.nb-editor-body').evaluate(({ scrollTop, clientHeight }) => scrollTop < clientHeight);
  await page.locator('#nb-body').focus();
  await keys(page, '{Control+Home}word');
  // Scrolling by script leaves the caret at the top. The undo must scroll back by itself, or the
  // user would not see what it changed.
  await page.locator('.nb-editor-body').evaluate((body) => body.scrollTo(0, body.scrollHeight));
  expect(await isInSight()).toBe(false);
  await keys(page, '{Control+z}');
  expect(await isInSight()).toBe(true);
});

test('no other note takes the place of one that is deleted elsewhere', async () => {
  const page = await openNotebookPage([aNote('Ruth', { body: 'gleans' }), aNote('Boaz')]);
  await card(page, 'Ruth').click();
  await page.locator('#nb-body').focus();
  const other = await another(page);
  await fromCardMenu(other, 'Ruth', 'Delete note');
  await press(other, 'Delete');
  await expectToast(page, '“Ruth” was deleted elsewhere.');
  await page.getByText('This note was deleted elsewhere').waitFor();
  // The list still has Boaz, but the editor shows no text field at all. If it opened Boaz instead,
  // whoever was typing in Ruth would go on in the wrong note without noticing.
  expect([await page.locator('#nb-body').count(), await listed(page)]).toEqual([0, ['Boaz']]);
  // The search finds nothing and is cleared from within the editor, after which a note chosen by
  // hand opens as usual.
  await page.locator('#nb-search').fill('Naomi');
  await page.locator('#nb-editor [data-nb=clearsearch]').click();
  await card(page, 'Boaz').click();
  expect(await shownTitle(page)).toBe('Boaz');
});

test('who has selected a whole line selects the words below anew', async () => {
  const page = await openNotebookPage([aNote('a', { body: 'Notice three things:\nIt begins with God.' })]);
  const field = page.locator('#nb-body');
  const [left = 0, top = 0, line = 0] = await field.evaluate((text) => {
    const { paddingLeft, paddingTop, lineHeight } = getComputedStyle(text);
    return [paddingLeft, paddingTop, lineHeight].map(Number.parseFloat);
  });
  // A triple click selects the first line as a whole. Half a line height below the padding is the
  // middle of that row.
  await field.click({ clickCount: 3, position: { x: left + 20, y: top + line / 2 } });
  // The press comes at the left edge of the second row, right where the selection of the first
  // line ends. It has to begin a new selection; taken as a grip on the old one, it would drag the
  // first line away.
  await field.hover({ position: { x: left + 1, y: top + line * 1.5 } });
  await page.mouse.down();
  await field.hover({ position: { x: left + 60, y: top + line * 1.5 } });
  await page.mouse.up();
  expect(await page.evaluate(() => String(getSelection()))).toMatch(/^It b/);
  expect(await field.inputValue()).toBe('Notice three things:\nIt begins with God.');
});

test('a line that is dragged onto the title stays in the text, too, and a word of the title is moved', async () => {
  const page = await openNotebookPage([aNote('a', { title: 'Rest', body: 'one\ntwo\nthree' })]);
  const [field, title] = [page.locator('#nb-body'), page.locator('#nb-title')];
  await field.focus();
  // Offsets 0 to 4 are "one" with its line end.
  await field.evaluate((text: HTMLTextAreaElement) => text.setSelectionRange(0, 4));
  const box = await field.boundingBox();
  const padding = await field.evaluate((text) => Number.parseFloat(getComputedStyle(text).paddingTop));
  await page.mouse.move((box?.x ?? 0) + padding + 8, (box?.y ?? 0) + padding + 10);
  await page.mouse.down();
  // Two moves are needed: a browser begins a drag once the pointer moves with the button down, and
  // the target has to hear of it before the drop.
  await title.hover({ position: { x: 3, y: 10 } });
  await title.hover({ position: { x: 1, y: 10 } });
  await page.mouse.up();
  expect(await title.inputValue()).toContain('one');
  // Dragging text from one field to another usually moves it. Here it is copied, so a note does
  // not lose a line to its title.
  expect(await field.inputValue()).toBe('one\ntwo\nthree');

  await title.fill('Rest in God');
  await title.evaluate((text: HTMLInputElement) => text.setSelectionRange(0, 4));
  await title.hover({ position: { x: 10, y: 10 } });
  await page.mouse.down();
  for (const x of [200, 300]) await title.hover({ position: { x, y: 10 } });
  await page.mouse.up();
  // Within the title the word is moved. The space that stood behind "Rest" goes from the front,
  // and one is put before it at the end.
  expect(await title.inputValue()).toBe('in God Rest');
});

test('what is dropped from another program comes as if it were pasted, and tears no sign', async () => {
  const page = await openNotebookPage([aNote('a', { body: 'By **grace** alone' })]);
  const field = page.locator('#nb-body');
  const drop = (words: string, at: number) =>
    field.evaluate(
      (text, [data, offset]) => {
        const { left, top } = text.getBoundingClientRect();
        const clientY = top + Number.parseFloat(getComputedStyle(text).paddingTop) + 8;
        let clientX = left;
        // Goes to the right pixel by pixel until the browser reports the wanted offset, since a
        // drop is placed by coordinates. The height is fixed within the first row, so the offset
        // has to be one of that row.
        while (document.caretPositionFromPoint(clientX, clientY)?.offset !== offset) clientX++;
        const dataTransfer = new DataTransfer();
        dataTransfer.setData('text/plain', data);
        const options = { dataTransfer, clientX, clientY, bubbles: true, cancelable: true };
        text.dispatchEvent(new DragEvent('drop', options));
      },
      [words, at] as const,
    );
  // Offset 4 lies between the two opening asterisks. The words are put before the pair, because
  // between them they would break the bold.
  await drop('free ', 4);
  expect(await field.inputValue()).toBe('By free **grace** alone');
  await keys(page, '{Control+z}');
  expect(await field.inputValue()).toBe('By **grace** alone');
  // Offset 10 is behind "grace" and before the closing asterisks. The words become bold, and their
  // last space moves to the front, since it would otherwise stand before the sign.
  await drop('and truth ', 10);
  expect(await field.inputValue()).toBe('By **grace and truth** alone');
});

test('what is pasted from a web page keeps its lists and strong words, and an asterisk begins a list, too', async () => {
  const page = await openNotebookPage([aNote('a', { body: 'Bring:' })]);
  const field = page.locator('#nb-body');
  await field.press('Control+End');
  const inner = '<ol><li>new <b>wine</b></li></ol>';
  await paste(page, `<ul><li><p>bread</p></li><li>two${inner}</li></ul><p><b>3</b> <i>Go</i> on<br>now</p>`);
  // Bullets become •, a list within a point gets a tab, and the br becomes a line end. "wine"
  // keeps its bold, but the number 3, though bold on the page, comes without signs.
  expect(await field.inputValue()).toBe('Bring:\n• bread\n• two\n\t1. new **wine**\n3 _Go_ on\nnow');
  await keys(page, '{Control+a}{Delete}');
  await paste(page, '<h2>Bread</h2><p>and wine</p>');
  expect(await field.inputValue()).toBe('## Bread\nand wine');
  await keys(page, '{Control+a}{Delete}');
  // Beside the markup there is plain text now, and it tells what the markup does not: an empty
  // line between the two, and a line end after the last one, so that "So." begins a new line.
  await paste(page, '<h2>Bread</h2><p>and wine.</p>', 'text/html', 'Bread\n\nand wine.\n');
  await keys(page, 'So.');
  expect(await field.inputValue(), 'a last line that came with its end').toBe('## Bread\n\nand wine.\nSo.');
  await keys(page, '{Control+a}{Delete}');
  // The two elements touch in the markup, while the plain text has a line end between them. They
  // are parted by a space; without it the word and the number would run together.
  await paste(page, '<i>charis</i><a>G5485</a>', 'text/html', 'charis\nG5485');
  expect(await field.inputValue(), 'two boxes of a row').toBe('_charis_ G5485');
  await keys(page, '{Control+a}{Delete}');
  await paste(page, '<h2>Bread</h2><h3>and wine</h3>');
  // Two levels of headings are shifted up together, h2 to # and h3 to ##, whereas the single h2
  // above stays ##.
  expect(await field.inputValue()).toBe('# Bread\n## and wine');
  await keys(page, '{Control+a}{Delete}');
  await paste(page, '<p style="white-space: pre-wrap">The <b>first</b> line\nand the second</p>');
  expect(await field.inputValue()).toBe('The **first** line\nand the second');
  await keys(page, '{Control+a}{Delete}');
  // Word writes a point of a list as a paragraph with a style of its own, and the number as
  // ordinary text in a span. The number must be read from there, without being repeated among the
  // words.
  const item = (sign: string) =>
    `<p style="mso-list:l0 level1 lfo1"><span style="mso-list:Ignore">${sign}</span>point</p>`;
  await paste(page, `${item('1.')}<p>Text</p>${item('2.')}`);
  expect(await field.inputValue()).toBe('1. point\nText\n2. point');
  await keys(page, '{Control+a}{Delete}');
  const explained = '<li><p>two</p><blockquote>John</blockquote><ul><li>three<br>so</li></ul><p>on</p></li>';
  await paste(page, `<ol><li><p>one</p><p>why</p></li>${explained}</ol>`);
  // What else belongs to a point goes on below it with one tab more than its number: "why" and
  // "on" with one, "so" within the inner point with two. The quotation has its > before the tab.
  expect(await field.inputValue()).toBe('1. one\n\twhy\n2. two\n> \tJohn\n\t• three\n\t\tso\n\ton');
  await keys(page, '{Control+a}{Delete}');
  const outline = '<ol type="A"><li>source<ol><li>one</li></ol></li></ol>';
  await paste(page, `<ol type="I"><li>call${outline}</li><li>cost</li></ol>`);
  expect(await field.inputValue()).toBe('I. call\n\tA. source\n\t\t1. one\nII. cost');
  await keys(page, '{Control+a}{Delete}');
  await paste(page, 'The <span style="font-variant: small-caps">Lord</span> is my shepherd');
  expect(await field.inputValue()).toBe('The LORD is my shepherd');
  await keys(page, '{Control+a}{Delete}');
  const points = '<ul><li><p>bread</p></li><li>wine</li></ul>';
  // Browsers put a picture's description into the plain text, and an empty line between the points
  // of a list. Neither may get into the note, but the empty lines around the list are kept.
  const plain = 'A table\n\nBring:\n\nbread\n\nwine\n\nBob';
  await paste(page, `<img alt="A table"><p>Bring:</p>${points}<p>Bob</p>`, 'text/html', plain);
  expect(await field.inputValue(), 'a picture has no line').toBe('Bring:\n\n• bread\n• wine\n\nBob');
  await keys(page, '{Control+a}{Delete}');
  // The least indented point counts as the outermost, so two spaces give no tab and four give one.
  await paste(page, 'Bring:\n\n  * bread\n    * white\n  * wine', 'text/plain');
  expect(await field.inputValue()).toBe('Bring:\n\n• bread\n\t• white\n• wine');
  await keys(page, '{Control+a}{Delete}');
  const row = '<tr><td>lost</td><td>1</td></tr>';
  await paste(page, `<table>${row}${row}</table>`, 'text/html', 'lost\t1\nlost\t1');
  await keys(page, 'So.');
  // The table comes as its plain text, with tabs between the cells, and typing goes on below it
  // though that text has no line end.
  expect(await field.inputValue(), 'nobody goes on with a row').toBe('lost\t1\nlost\t1\nSo.');
  // An asterisk and a space at the beginning of a line become •, and Enter then begins the next
  // point with the same sign.
  await keys(page, '{Control+a}{Delete}* one{Enter}two');
  expect((await stored(page)).notes[0]?.body).toBe('• one\n• two');
  // The change into • is a step of its own. One undo gives the typed asterisk back, and it stays
  // one while the line is written on.
  await keys(page, '{Control+a}{Delete}* {Control+z}one');
  expect((await stored(page)).notes[0]?.body).toBe('* one');
  // Enter behind this line adds no sign, as the user has declined the list.
  await keys(page, '{Enter}{Control+a}{End}two');
  expect((await stored(page)).notes[0]?.body, 'from all, End leads to the end').toBe('* one\ntwo');
});

test('an arrow out of a symbol font is one, and the empty line above it stays', async () => {
  const page = await openNotebookPage([aNote('a')]);
  await page.locator('#nb-body').focus();
  // The letter à stands for an arrow in that font, so the font decides what it becomes. The
  // paragraph with nothing but a fixed space is an empty line.
  const markup =
    '<p>One.</p><p>&nbsp;</p><p>Sin <span style="font-family:Wingdings">à</span> grace</p><p>Two.</p>';
  await paste(page, markup, 'text/html', 'One.\n\nSin à grace\nTwo.');
  expect(await page.locator('#nb-body').inputValue()).toBe('One.\n\nSin → grace\nTwo.');
  await page.locator('#nb-body').fill('');
  // Here no font is named. The two characters themselves, from Unicode's private use area, are
  // turned into • and →.
  await paste(page, '\uf0b7 a\n\uf0b7 b \uf0e0 c', 'text/plain');
  expect(await page.locator('#nb-body').inputValue(), 'out of a PDF').toBe('• a\n• b → c');
});

test('a deleted word takes a space along, which the next one gets back, also where one has been elsewhere', async () => {
  const page = await openNotebookPage([aNote('a', { body: 'a big dog' })]);
  const field = page.locator('#nb-body');
  // Inside, keys is the list of keys to press and hides the helper of that name. Offsets 2 to 5
  // have to cover the middle word, so a word of three letters must stand there at every call.
  const typed = async (...keys: string[]) => {
    await field.evaluate((text: HTMLTextAreaElement) => text.focus());
    await field.evaluate((text: HTMLTextAreaElement) => text.setSelectionRange(2, 5));
    for (const key of keys) {
      await page.keyboard.press(key);
      // The browser tells of the caret's moves once in each frame.
      await page.evaluate(() => new Promise(requestAnimationFrame));
    }
    return field.inputValue();
  };
  expect(await typed('Delete')).toBe('a dog');
  await page.keyboard.type('bad');
  expect(await field.inputValue()).toBe('a bad dog');
  expect(await typed('Control+x', 'o', 'l', 'd')).toBe('a old dog');
  // The word and the space put back with it go in one undo, which leaves "a dog". The next undo
  // gives back "bad", so that the last case has three letters to select again.
  await page.keyboard.press('Control+z');
  expect(await field.inputValue(), 'the new word is one step').toBe('a dog');
  await page.keyboard.press('Control+z');
  // The caret leaves the place and returns before the x is typed, and the space is still owed
  // there.
  expect(await typed('Backspace', 'ArrowLeft', 'ArrowRight', 'x')).toBe('a x dog');
});

test('points that are cut and put back at once leave the numbers below as they were', async () => {
  const body = 'why\n1. a\nso\n2. b\nx\n3. c';
  const page = await openNotebookPage([aNote('a', { body })]);
  const field = page.locator('#nb-body');
  await field.focus();
  await keys(page, '{Control+Home}{Shift+ArrowDown*2}{Control+x}');
  // Without "1. a" the points below are counted anew, so b and c become 1 and 2.
  expect(await field.inputValue()).toBe('so\n1. b\nx\n2. c');
  // The browser tells of the caret's moves once in each frame.
  await page.evaluate(() => new Promise(requestAnimationFrame));
  await keys(page, '{Control+v}');
  // Put back at the same place, the points get 2 and 3 again; counting on from a wrong start would
  // change lines that the user did not touch.
  expect(await field.inputValue()).toBe(body);
});

test('a composed letter is an edit at its place, as any other is', async () => {
  const page = await openNotebookPage([aNote('a', { body: '' })]);
  const text = () => page.locator('#nb-body').inputValue();
  await page.locator('#nb-body').focus();
  // Types two lines, goes back and deletes "bad" with one of its spaces, which leaves "a cat" and
  // the caret between the two words.
  await keys(page, 'a bad cat{Enter}two{ArrowUp}{Home}{ArrowRight*2}{Shift+ArrowRight*3}{Delete}');
  // An accent first stands alone and is then replaced by the finished letter. A browser does not
  // let a page cancel such input as it can an ordinary key, so this way of typing needs its own
  // test.
  await compose(page, '´', 'é');
  expect(await text(), 'with the space that went with the word').toBe('a é cat\ntwo');
  await keys(page, '{Control+z}');
  expect(await text()).toBe('a cat\ntwo');
  await keys(page, '{Home}{Shift+ArrowDown}');
  await compose(page, '´', 'é');
  // The selection included the line end, but the letter replaces just the words, so "two" keeps
  // its own line.
  expect(await text(), 'in the place of a line').toBe('é\ntwo');
  await keys(page, '{Control+z}');
  expect(await text()).toBe('a cat\ntwo');
});

test('after a reload one types on where one was', async () => {
  const page = await openNotebookPage([aNote('a', { body: 'one two' })]);
  await page.locator('#nb-body').focus();
  for (const key of ['Control+Home', 'ArrowRight', 'ArrowRight', 'ArrowRight'])
    await page.keyboard.press(key);
  await page.reload();
  // Nothing is clicked or focused after the reload, so the page itself must have brought back both
  // the focus and the place behind "one".
  await page.keyboard.type(',');
  expect((await stored(page)).notes[0]?.body).toBe('one, two');

  await keys(page, '{Control+a}{Control+c}');
  await page.goto('/builder/');
  await page.goto('/notebook/');
  await expect.poll(() => page.locator('#nb-body:focus').count()).toBe(1);
  // The whole text was selected on leaving. If that selection came back too, the exclamation mark
  // would replace the note, so the caret is put at its end.
  await keys(page, '!');
  expect((await stored(page)).notes[0]?.body, 'what was selected stays').toBe('one, two!');
});

test('Tab leads from a title to the text, and whoever comes back to a note writes on where they were', async () => {
  const page = await openNotebookPage([aNote('Old', { body: 'one four\n'.repeat(90) })]);
  await act(page, 'new');
  // Coming back to the title by Shift+Tab must not select it, or "er" would replace "New" instead
  // of making it "Newer".
  await keys(page, 'New{Tab}{Shift+Tab}er{Tab}And he believed');
  expect(await shownTitle(page), 'Shift+Tab leads back').toBe('Newer');
  const wayDown = () => page.locator('.nb-editor-body').evaluate(({ scrollTop }) => scrollTop);
  const [old, other] = [card(page, 'Old'), page.locator('.nb-card').first()];
  await old.click();
  // Leaves the caret behind "two" in the first of ninety lines, where " thre" goes on after the
  // visit to the other note. The e typed after the second visit completes "three" with no space
  // put before it.
  await keys(page, '{Control+Home}{ArrowRight*3} two');
  await other.click();
  await old.click();
  await keys(page, ' thre{ArrowLeft}');
  expect(await wayDown()).toBe(0);
  await other.click();
  await old.click();
  await keys(page, 'e');
  const bodies = (await stored(page)).notes.map(({ body }) => body.split('\n')[0]);
  expect(bodies, 'not within a word').toEqual(['And he believed', 'one two three four']);

  await keys(page, '{Control+End}');
  const end = await wayDown();
  expect(end).toBeGreaterThan(0);
  for (const turn of [other, old]) await turn.click();
  // The place is kept together with how far the note was scrolled, and that is the same after a
  // visit to another note.
  expect(await wayDown()).toBe(end);
  for (const turn of ['prevtab', 'writetab']) await act(page, turn);
  // Preview and text differ in layout, so a change to the preview and back may be off by a pixel
  // or so.
  expect(Math.abs((await wayDown()) - end)).toBeLessThan(2);
});

test('after a preview, and after a click on the toolbar, the next words are the text’s', async () => {
  const page = await openNotebookPage([aNote('Old', { body: 'one' })]);
  await act(page, 'prevtab');
  await act(page, 'new');
  await page.locator('#nb-title').click();
  // Two of the entries are no text: "Enter" is pressed and leads from the title to the text, and
  // "pin" is a click on the toolbar. The words after the click must still go to the text, hence
  // "two so on".
  for (const words of ['New', 'Enter', 'two', 'pin', ' so on']) {
    if (words === 'Enter') await page.keyboard.press(words);
    else if (words === 'pin') await act(page, words);
    else await page.keyboard.type(words);
  }
  expect((await stored(page)).notes).toMatchObject([{ title: 'New', body: 'two so on', pinned: true }, {}]);
  await act(page, 'prevtab');
  // Enter in the title leaves the preview and begins a line at the top of the text.
  await page.locator('#nb-title').press('Enter');
  await page.keyboard.type('!');
  expect((await stored(page)).notes[0]?.body).toBe('!\ntwo so on');
  // Selects the exclamation mark. The question mark typed after the next Enter must not replace
  // it, and once it is erased the text is as it was.
  await page.keyboard.press('Control+Shift+ArrowLeft');
  await page.locator('#nb-title').press('Enter');
  await keys(page, '?{Backspace}');
  expect((await stored(page)).notes[0]?.body, 'what was selected stays').toBe('!\ntwo so on');
});

test('every key is stored, and its text becomes a version; "Saved" is said only when it was', async () => {
  const page = await openNotebookPage();
  const [body, saveState] = [page.locator('#nb-body'), page.locator('#nb-save-state')];
  await expect.poll(() => page.locator('#nb-editor button').allInnerTexts()).toEqual(['New note']);
  // A double click must still make one note; the comparison below expects a list with a single
  // entry.
  await page.locator('[data-nb="new"]').first().dblclick();
  // Waits until the new note's title has the focus by itself before it is filled.
  await page.locator('#nb-title:focus').fill('Grace');
  await page.keyboard.press('Enter');
  await page.keyboard.type('abc');
  expect(await saveState.textContent()).toBe('Saved just now');
  const history = [{ body: 'abc', wc: 1 }];
  expect((await stored(page)).notes).toMatchObject([{ title: 'Grace', body: 'abc', history }]);
  expect(await page.locator('#nb-word-count').textContent()).toBe('1 word · 3 chars');
  await expect.poll(() => listed(page)).toEqual(['Grace']);
  // The page runs on a clock that the test moves, so the message's time passes at once.
  await page.clock.runFor(2500);
  expect(await saveState.textContent()).toBe('');

  // The version that the user sees is restored, whatever they have typed since.
  await body.fill('other');
  await act(page, 'history');
  await page.locator('.nb-version').last().click();
  // Twenty more keys come while an old version is on view. They do not add a version each, and the
  // comparison still shows the words with which it was opened.
  await body.pressSequentially('x'.repeat(20));
  expect((await stored(page)).notes[0]?.history).toHaveLength(2);
  expect(await page.locator('.nb-diff-line').allTextContents()).toEqual(['− abc', '+ other']);
  await press(page, '↩ Restore');
  await expectToast(page, 'Version restored');
  expect(await body.inputValue()).toBe('abc');

  await exhaustDevice(page);
  const long = 'words for which there is no room '.repeat(20);
  await body.fill(long);
  await expectToast(page, 'Storage is full');
  await page.clock.runFor(5000);
  // Five seconds and a click on a folder must not remove the warning or the text, which at this
  // moment is nowhere but in the field.
  await folderRow(page, '__unfiled__').click();
  expect([await saveState.textContent(), await body.inputValue()]).toEqual([
    'Not saved: storage is full',
    long,
  ]);
  await page.evaluate(() => localStorage.removeItem('ballast'));
  // There is room again. The edit is in the title, but storing it has to bring the waiting body
  // along as well.
  await page.locator('#nb-title').fill('Room');
  expect(await saveState.textContent()).toBe('Saved just now');
  expect((await stored(page)).notes[0]?.body).toBe(long);
});

test('a long text that finds its room only once older notes have left page storage is said to be saved', async () => {
  // Nine notes of 10,000 characters each, all changed before the one that is open, which has the
  // highest time.
  const older = Array.from({ length: 9 }, (_, i) =>
    aNote(`n${i}`, { body: `${i} `.repeat(5000), updatedAt: i }),
  );
  const page = await openNotebookPage([aNote('a', { updatedAt: 10 }), ...older]);
  await card(page, 'a').click();
  // Notes down each text that the line has shown. A warning that stood there for a moment would be
  // missed by looking at the line now and then.
  const told = await page.locator('#nb-save-state').evaluateHandle((line) => {
    const texts: (string | null)[] = [];
    const note = () => texts.push(line.textContent);
    new MutationObserver(note).observe(line, { childList: true, characterData: true, subtree: true });
    return texts;
  });
  await exhaustStorage(page, 20_000);
  const long = 'grace '.repeat(5000);
  await page.locator('#nb-body').fill(long);
  await expect.poll(() => told.jsonValue()).toContain('Saved just now');
  // Checked after the success has come, since by then a warning on the way to it would be in the
  // list.
  expect(await told.jsonValue()).not.toContain('Not saved: storage is full');
  expect((await storedNote(page, 'a'))?.body).toBe(long);
});

test('scripture is attached by hand and by other windows, inserted and cross-referenced', async () => {
  const page = await openNotebookPage();
  const post = (message: object) => page.evaluate((data) => window.postMessage(data, '/'), message);
  // This message lacks the mark that the next one has, and is ignored: John 1:1 is missing from
  // the title below.
  await post({ action: 'pushRef', refStr: 'John 1:1' });
  await post({ zanNotebook: true, action: 'pushRef', refStr: 'John 11:35', source: 'Reader' });
  await expectToast(page, 'Added John 11:35');
  await post({ zanNotebook: true, action: 'pushWord', payload: { strong: 'G26', lang: 'G' } });
  // A book that does not exist is refused and adds nothing. Jude has one chapter, so "Jude 3"
  // means verse 3 of it. The last entry names the same whole psalm twice and adds it once.
  for (const [typed, message] of [
    ['John 3:16, 18', 'Added John 3:16, 18'],
    ['Hezekiah 3:16', 'Could not parse "Hezekiah 3:16"'],
    ['Jude 3', 'Added Jude 1:3'],
    ['Ps 23; Psalm 23:1-6', 'Added Psalms 23'],
  ] as const) {
    await page.getByLabel('Add scripture').fill(typed);
    await page.keyboard.press('Enter');
    await expectToast(page, message);
  }
  const { title, refs = [] } = (await stored(page)).notes[0] ?? {};
  expect(title).toBe('John 11:35; G26; John 3:16, 18; Jude 1:3; Psalms 23');
  expect(refs.map(({ sourceTool }) => sourceTool)).toEqual(['Reader', "Strong's", '', '', '']);
  // Verses that do not follow each other are fetched separately and parted by an empty line, each
  // with its number before it.
  expect(refs[2]?.text).toMatch(/^3:16 For God so loved.*\n\n3:18 .*$/);
  expect(refs[3]?.text).toMatch(/^1:3 Beloved/);
  // No click comes between the two entries, so the second can arrive only if the field is still
  // focused after the first.
  await keys(page, 'Jude 4{Enter}Mark 1:1{Enter}');
  const added = async () => (await stored(page)).notes[0]?.refs.slice(5).map(({ ref }) => ref);
  await expect.poll(added, { message: 'the field keeps the focus' }).toEqual(['Jude 1:4', 'Mark 1:1']);

  await page.locator('#nb-body').fill('one. two');
  // Puts the caret before "two". The passage is inserted from the preview, where no caret is seen,
  // and has to find that place and stand as a paragraph between the two words.
  await page.keyboard.press('Control+ArrowLeft');
  await act(page, 'prevtab');
  await act(page, 'insert');
  expect(await page.locator('#nb-preview p').allInnerTexts()).toEqual([
    'one.',
    'John 11:35 — Jesus wept.',
    'two',
  ]);
  // Whoever copies its words cites them.
  expect(await page.locator('[data-passage="John 11:35"]').first().innerText()).toBe('Jesus wept.');

  await act(page, 'xrefstoggle');
  await page.getByLabel('Cross-reference', { exact: true }).fill('John 3:16');
  await page.keyboard.press('Enter');
  await page.getByText('Cross-References (1)').waitFor();
  expect(await page.getByTitle('Open in Reader').getAttribute('href')).toBe('/bible/?ref=John%203%3A16');
});

test('lists that are copied from the preview keep their levels, and numbers follow each other', async () => {
  const page = await openNotebookPage([
    aNote('a', { body: '- One\n\t- within\n- Two\n1. First\n2. Second' }),
  ]);
  await act(page, 'prevtab');
  const copied = await page.locator('#nb-preview').evaluate((preview) => {
    getSelection()?.selectAllChildren(preview);
    return String(getSelection());
  });
  // Numbers that a browser draws for a list are not part of a selection. They are found here, so
  // the preview has them as text.
  expect(copied).toContain('1. First\n2. Second');
  expect(await page.locator('#nb-preview li li').allInnerTexts()).toEqual(['within']);
});

test('so do numbers within numbers, beside bullets and a link, in a note and in a sermon', async () => {
  const event = { ref: 'Pentecost', text: 'Came.', link: '/timeline/#event=pentecost' };
  const refs = [{ ...event, sourceTool: 'Timeline', addedAt: 1 }];
  // Puts together what could break the counting or the levels: a number within a number, a second
  // line of a point, a bullet, an indented quotation and a linked name.
  const body = '1. one\n\t1. x\n\t\twhy\n\t2. y\n2. two\n• z\n> \tquoted\nPentecost\nCame.';
  const page = await openNotebookPage([aNote('a', { body, refs })]);
  await act(page, 'prevtab');
  const [html = '', plain = ''] = await page.locator('#nb-preview').evaluate((preview) => {
    getSelection()?.selectAllChildren(preview);
    const clipboardData = new DataTransfer();
    preview.dispatchEvent(new ClipboardEvent('copy', { clipboardData, bubbles: true, cancelable: true }));
    return ['text/html', 'text/plain'].map((type) => clipboardData.getData(type));
  });
  await act(page, 'new');
  await page.locator('#nb-body').focus();
  await paste(page, html, 'text/html', plain);
  const pasted = await page.locator('#nb-body').inputValue();
  // Runs of line ends are reduced to one before the comparison, so empty lines between the parts
  // do not count, but signs, numbers and tabs do.
  expect(pasted.replace(/\n+/g, '\n')).toBe(body);
  const builder = await another(page, '/builder/');
  await builder.getByRole('button', { name: 'Blank sermon' }).click();
  await firstNotes(builder).focus();
  await paste(builder, html, 'text/html', plain);
  // The sermon's editor makes real lists of the same data: "why" is a second paragraph within x,
  // and "two" is back on the outer level.
  expect(await notesSketch(builder)).toBe(
    'ol(li(p(one)ol(li(p(x)p(why))li(p(y))))li(p(two))) ul(li(p(z))) quote(p(quoted)) p(Pentecost) p(Came.)',
  );
});

test('the words of a numbered point stand below each other in the preview', async () => {
  const page = await openNotebookPage([aNote('a', { body: `1. a\n\t10. ${'grace '.repeat(40)}upon` })]);
  await act(page, 'prevtab');
  const lefts = await page
    .locator('.nb-pnumber')
    .last()
    .evaluate((point) => {
      const words = document.createTreeWalker(point, NodeFilter.SHOW_TEXT).nextNode() as Text;
      const range = new Range();
      // Starts at the first "grace", so that what stands before the words is not measured. The
      // range gives a rectangle for each row.
      range.setStart(words, words.data.indexOf('grace'));
      range.setEnd(words, words.length);
      return [...range.getClientRects()].map(({ left }) => left);
    });
  // With a single row the comparison below would hold by itself.
  expect(lefts.length).toBeGreaterThan(1);
  expect(Math.abs((lefts[0] ?? 0) - (lefts.at(-1) ?? 0))).toBeLessThan(4);
});

test('Hebrew lines stand at the right, but a Hebrew point beside the others, with its number', async () => {
  const body = 'תקוה means hope\nקוי יהוה\n1. Hope\n2. קוי יהוה\n> קוי יהוה';
  const page = await openNotebookPage([aNote('a', { body })]);
  expect(await page.locator('#nb-body').getAttribute('dir')).toBe('ltr');
  await act(page, 'prevtab');
  const directions = page
    .locator('#nb-preview > *')
    .evaluateAll((lines) => lines.map((line) => line.getAttribute('dir')));
  // A line with words in both scripts goes from left to right, though it begins with a Hebrew
  // word. The points do so too, even the one in Hebrew, so that their numbers stand below each
  // other; the quotation follows its own words.
  expect(await directions).toEqual(['ltr', 'rtl', 'ltr', 'ltr', 'rtl']);
  const rule = page.locator('.nb-pbq').evaluate((quotation) => getComputedStyle(quotation).borderRightWidth);
  expect(await rule, 'a quotation has its rule where it begins').toBe('2px');
});

test('a note is formatted, tagged and coloured, and its preview shows markup as text', async () => {
  const body = '# Title\n> quote\n- a\n• b\n----\n<img src=x onerror=alert(1)>';
  const page = await openNotebookPage([aNote('A', { body: 'grace' }), aNote('B', { body })]);
  await page.locator('#nb-body').selectText();
  await page.getByTitle('Bold (wrap selection)').click();
  await page.keyboard.press('Control+i');
  await page.keyboard.press('Control+z');
  expect((await storedNote(page, 'A'))?.body).toBe('**grace**');
  // Undoing what was typed in italics takes the signs away with it and leaves just the space.
  await keys(page, '{End} {Control+i}alone{Control+z}');
  expect((await storedNote(page, 'A'))?.body, 'no example comes back').toBe('**grace** ');
  await keys(page, '{Backspace}');

  // Tags are trimmed, put in small letters and taken once, so GRACE adds nothing. Enter, a comma
  // and Tab finish a tag, while Escape drops the "no" that was begun.
  for (const script of [' Grace {Enter}GRACE,no{Escape}', `${'t'.repeat(25)}{Tab}`, 'x, y{Enter}']) {
    await page.locator('#nb-body').focus();
    await act(page, 'addtag');
    await keys(page, script);
  }
  // Removes the long tag. The next one moves up under the pointer, and the second click of the
  // pair must not remove it as well: x is still there below.
  await page.locator('[data-nb="rmtag"]').nth(1).dblclick();
  await keys(page, '{Escape}!{Backspace}');
  expect(await page.locator('#nb-body:focus').inputValue(), 'one writes on').toBe('**grace**');
  // This tag is not finished by a key before the reload, and it is kept all the same.
  await act(page, 'addtag');
  await page.keyboard.type('hope');
  await page.reload();
  await act(page, 'colorpicker');
  await press(page, 'Sapphire');
  await act(page, 'pin');
  expect(await storedNote(page, 'A')).toMatchObject({
    tags: ['grace', 'x', 'y', 'hope'],
    color: 'sapph',
    pinned: true,
  });
  expect(await page.locator('#nb-save-state').textContent()).toBe('');

  await act(page, 'prevtab');
  await card(page, 'B').click();
  const tags = await page
    .locator('#nb-preview *')
    .evaluateAll((all) => all.map(({ localName }) => localName));
  // Both kinds of bullets end up in one list, and the line with the img tag is a plain paragraph.
  // An img in this row of names would mean that a note's text was taken as markup.
  expect(tags.join(' ')).toBe('h3 blockquote ul li div li div hr p');
  expect(await page.locator('#nb-preview p').innerText()).toBe('<img src=x onerror=alert(1)>');
  await act(page, 'writetab');
  await page.getByLabel('Status').selectOption('Archived');
  // The archived note leaves the list, and the editor goes on to the one that remains.
  expect([await listed(page), await shownTitle(page)]).toEqual([['A'], 'A']);
});

test('a note that is addressed or linked is brought to light', async () => {
  const notes = [
    aNote('A', { folder: 'Sermons' }),
    aNote('Old', { status: 'archived' }),
    aNote('C', { folder: 'Prayer' }),
  ];
  const page = await openPage(
    '/notebook/?note=C',
    withNotes(notes, { storage: { zan_nb_folder_v1: 'Sermons' } }),
  );
  // The stored folder is Sermons, which would hide C. The address wins, and the view changes to
  // one that has C in it; the archived note is not listed there.
  expect([await shownTitle(page), await listed(page)]).toEqual(['C', ['A', 'C']]);
  await page.locator('#nb-body').pressSequentially('see [[ol');
  await page.keyboard.press('Enter');
  await page.goto('/notebook/?note=Old');
  // For an archived note the view changes to the archive, where it is the only one.
  expect([await shownTitle(page), await listed(page)]).toEqual(['Old', ['Old']]);
  await page.locator('#nb-search').fill('old');
  await act(page, 'selectnote');
  await keys(page, '!');
  // The search for "old" also finds the note that links to Old. Enter had completed the link from
  // its first two letters, and the caret is behind it.
  expect(await page.locator('#nb-body').inputValue()).toBe('see [[Old]]!');
});

test('after a reload the chosen note is open again, also where a link had opened another', async () => {
  const page = await openPage(
    '/notebook/?note=A',
    withNotes([aNote('A'), aNote('B', { folder: 'Sermons' })]),
  );
  // The page was opened by an address that names A. The later choice of a folder, and of B with
  // it, must win over that address when the page is loaded again.
  await folderRow(page, 'Sermons').click();
  expect(await shownTitle(page)).toBe('B');
  await page.reload();
  expect([await shownTitle(page), await listed(page)]).toEqual(['B', ['B']]);
});

test('two pages leave each other in peace, and each writes to the note that it shows', async () => {
  const first = await openNotebookPage([aNote('a', { folder: 'A' }), aNote('b', { folder: 'B' })]);
  const second = await another(first);
  await folderRow(first, 'A').click();
  await folderRow(second, 'B').click();
  // The stored choice is shared, and the page that chose last has set it. The first page must go
  // on showing its own note nevertheless.
  await expect.poll(async () => (await stored(first)).activeNoteId).toBe('b');
  // A storage event reaches the other pages of a site but not the one that wrote. A plain picture
  // of the same site can listen without writing anything itself.
  const watcher = await another(first, '/favicon.svg');
  const writes = await watcher.evaluateHandle((key) => {
    const heard: string[] = [];
    window.addEventListener('storage', (event) => event.key === key && heard.push(event.newValue ?? ''));
    return heard;
  }, KEY);
  // Lets what is still waiting to be written be done first, so that the count below has just the
  // edit in it.
  await first.clock.runFor(2000);
  await first.locator('#nb-body').fill('for a');
  await expect.poll(async () => (await stored(second)).notes.map(({ body }) => body)).toEqual(['for a', '']);
  await first.clock.runFor(2000);
  // One edit makes one write. If the second page wrote back what it had just heard, there would be
  // more, and two pages could go on answering each other.
  expect(await writes.jsonValue()).toHaveLength(1);
  expect([await shownTitle(first), await shownTitle(second)]).toEqual(['a', 'b']);

  await second.getByLabel('Options for A').click();
  await second.getByRole('menuitem', { name: 'Delete folder' }).click();
  await press(second, 'Delete');
  await expect.poll(() => listed(first)).toEqual(['a', 'b']);
  // The folder that the first page was showing is gone, so its view falls back to all notes. Its
  // note stays open with the caret in it, as the next key shows.
  expect(await storedText(first, 'zan_nb_folder_v1')).toBe('__all__');
  await first.keyboard.type('!');
  expect((await storedNote(first, 'a'))?.body).toBe('for a!');
});

test('a note leaves as Word, Markdown and PDF, and comes back from the PDF', async () => {
  const note = aNote('n', { title: 'Psalm 23: Notes!', body: '**bold** and _italic_', folder: 'Psalms' });
  const page = await openNotebookPage([note], { storage: { zan_nb_folder_v1: 'Psalms' } });
  const files = [];
  for (const action of ['docx', 'md', 'pdf']) {
    // The wait for the download begins together with the click; begun after it, it could miss the
    // event.
    files.push((await Promise.all([page.waitForEvent('download'), fromMoreMenu(page, action)]))[0]);
  }
  expect(files.map((file) => file.suggestedFilename())).toEqual([
    'Psalm_23_Notes.docx',
    'Psalm_23_Notes.md',
    'Psalm-23-Notes.pdf',
  ]);
  const buffer = Buffer.concat((await (await files[2]?.createReadStream())?.toArray()) ?? []);
  // Gives the first note another name, so that the one that is imported can be told from it in the
  // list.
  await page.locator('#nb-title').fill('Another title');
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), fromMoreMenu(page, 'import')]);
  await chooser.setFiles({ name: 'note.pdf', mimeType: 'application/pdf', buffer });
  await expect.poll(() => listed(page)).toEqual([note.title, 'Another title']);
  // The bold and italic signs have come through the PDF. The folder has not, and since the note is
  // listed nevertheless, the view has left Psalms.
  expect((await stored(page)).notes[0]).toMatchObject({ body: note.body, folder: '', tags: [] });
});

test('a note that was corrected out of the search stays under the caret when news comes', async () => {
  const page = await openNotebookPage([aNote('a', { body: 'grase' }), aNote('b', { body: 'grase too' })]);
  const other = await another(page);
  await page.getByPlaceholder('Search notes').fill('grase');
  await page.locator('#nb-body').fill('grace');
  await act(other, 'new');
  // The count of three shows that the other page's new note has arrived, so the list has been
  // drawn anew by the time the next key is pressed.
  await expect.poll(() => folderRow(page, '__all__').innerText()).toContain('3');
  // The note no longer matches the search, while b still does. The key must go to the note being
  // corrected and not to the one that the search would choose.
  await page.keyboard.type('!');
  expect((await storedNote(page, 'a'))?.body).toBe('grace!');
});
