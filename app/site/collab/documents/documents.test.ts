/*
 * Drives several browser pages through one shared sermon: Ann writes in the builder's rich editor,
 * Ben in the plain text field of the panel on the reading page. The tests sign users up, bring
 * them into a session, share the sermon for writing and then type on both sides. Polls compare
 * Ben's field, Ann's editor and what the builder has stored until they agree. Page clocks are
 * moved on by hand, so that saving and other timed work comes due within a test. Expected texts
 * are whole strings or sorted word lists, so that a lost word fails as surely as a doubled one.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { TestUser } from '../../../../backend/testing';
import { withDocs } from '../../../../tools/testing/builder';
import { saveFound, shareToWrite, studyTogether } from '../../../../tools/testing/collab';
import { openPage, press } from '../../../../tools/testing/page';
import { lookAgain, settle, signedIn, signUpAs } from '../../../../tools/testing/service';
import { weakLine } from '../../../../tools/testing/weak-line';

/**
 * The marks key is left out altogether when there are none, because spreading false adds nothing.
 * It stands before text, and this order counts wherever notes are compared as strings.
 */
const line = (text: string, ...marks: string[]) => ({
  type: 'paragraph',
  content: [{ type: 'text', ...(marks.length > 0 && { marks: marks.map((type) => ({ type })) }), text }],
});
/**
 * As plain text this is two lines: notes(3) reads “Bold 3”, then “Point 3”. Control+Home therefore
 * lands in the bold paragraph and Control+End in the list item, which lets two people write in one
 * section at opposite ends.
 */
const notes = (number: number) =>
  JSON.stringify({
    type: 'doc',
    content: [
      line(`Bold ${number}`, 'bold'),
      { type: 'bulletList', content: [{ type: 'listItem', content: [line(`Point ${number}`)] }] },
    ],
  });
/**
 * Section s_n holds notes(n), for n from 0 to 19, so a test can take a fresh section for each
 * purpose and derive the expected text from its number.
 */
const sermon = {
  id: 'd_grace',
  type: 'sermon',
  title: 'Grace',
  writingStyle: 'standard',
  sections: Array.from({ length: 20 }, (_, index) => ({
    id: `s_${index}`,
    kind: 'point',
    title: `Part ${index}`,
    notes: notes(index),
    verses: [{ ref: 'John 3:16', txt: 'For God so loved' }],
  })),
  created: 1,
  updated: 1,
};

/** Ann shares this to be read. */
const psalm = {
  ...sermon,
  id: 'd_psalm',
  title: 'Psalm 23',
  sections: [{ id: 'p_0', kind: 'point', notes: 'The Lord is my shepherd' }],
};

/**
 * Waits for the account before it hands the page over, since evaluate waits for a promise that it
 * is given. On a page without CloudAccount it goes on at once.
 */
async function openAs(user: TestUser, address: string, storage = {}): Promise<Page> {
  const page = await openPage(
    address,
    await signedIn(user, { storage, viewport: { width: 1440, height: 900 } }),
  );
  await page.evaluate(() => window.CloudAccount?.ready);
  return page;
}

/** What the builder has stored of a section. */
const stored = (page: Page, id: string) => () =>
  page.evaluate((wanted) => {
    // Looks in the first document alone, so the sermon has to stand first in the list. The helper
    // gives back a function that expect.poll can call again and again; for a single reading it is
    // called on the spot, as in stored(ann, 's_5')().
    const docs = JSON.parse(localStorage.getItem('bx_docs_v1') ?? '[]');
    return docs[0].sections.find((section: { id: string }) => section.id === wanted).notes as string;
  }, id);
/**
 * The two views of a section are read differently: the field by inputValue, the editor by
 * innerText. The latter may put several line breaks between blocks, so they are squeezed into one
 * before the two are compared.
 */
const editor = (page: Page, id: string) => page.locator(`[data-sid="${id}"] .bx-editor-content`);
const field = (page: Page, id: string) => page.locator(`.qv-collab-panel [data-section="${id}"]`);

test('two write in a sermon over a weak line; both have every word once, and what nobody touched looks as before', async () => {
  const [ann, ben] = [
    await openAs(await signUpAs('Ann'), '/builder/', { bx_docs_v1: JSON.stringify([sermon, psalm]) }),
    await openAs(await signUpAs('Ben'), '/read/'),
  ];
  // The page is loaded again once weakLine has it. The account must then be awaited a second time,
  // as openAs waited on the page before the reload.
  const weak = await weakLine(ben);
  await ben.reload();
  await ben.evaluate(() => window.CloudAccount?.ready);
  await studyTogether(ann, ben);
  await shareToWrite(ann, 'Grace');
  await ann.evaluate(async ({ id: resourceId, title, sections }) => {
    const snapshot = { sections };
    await window.QvCollab?.shareResource({ resourceType: 'builder_doc', resourceId, title, snapshot });
  }, psalm);
  // This message names a docId but no row. Documents are looked up by row alone when an update is
  // heard, so nobody's text takes it in; the end of the test reads the psalm in Ann's builder to
  // prove it.
  await ben.evaluate(() => {
    const sections = [{ id: 'p_0', notes: 'Nothing' }];
    window.QvCollab?.broadcast('builder_draft_update', { docId: 'd_psalm', sections, update: 'AAA=' });
    window.QvCollabPanel?.open('mirror');
  });
  await field(ben, 's_3').press('Control+End');
  await editor(ann, 's_3').press('Control+Home');
  // Ben's 36 characters at 50 ms and Ann's 17 at 100 ms take about 1.8 and 1.7 seconds, so the two
  // overlap nearly all the way.
  await Promise.all([
    ben.keyboard.type(' of Ben, who writes at the same time', { delay: 50 }),
    ann.keyboard.type('Ann writes, too. ', { delay: 100 }),
  ]);
  await expect.poll(stored(ann, 's_3')).toContain('Point 3 of Ben, who writes at the same time');
  // What Ann typed in front of bold text has become bold too, and Ben's writing in a plain field
  // has cost the paragraph none of its marks.
  await expect
    .poll(async () => JSON.parse(await stored(ann, 's_3')()).content[0])
    .toEqual(line('Ann writes, too. Bold 3', 'bold'));
  // What she has typed with pauses is taken back piece by piece.
  for (const [key, text] of [
    ['Control+z', /^Bold 3\n.* the same time$/],
    ['Control+y', /^Ann writes, too. Bold 3\n.* the same time$/],
  ] as const) {
    // One press may take back just a part, so the key is pressed anew with every try until the
    // text fits. Both patterns want Ben's line whole: undoing is for Ann's own words.
    const press = () => ann.keyboard.press(key).then(() => field(ben, 's_3').inputValue());
    await expect.poll(press).toMatch(text);
  }

  for (const round of [1, 2]) {
    // With the line cut, both write in s_3, and Ann also in s_7. Nobody else writes in s_7, so her
    // words appearing there tell that Ben's page has caught up.
    await weak.cut();
    // Ben's caret isn't placed again: it has to have stayed at the end of s_3 while Ann's words
    // came in before it.
    await ben.keyboard.type(` away${round}`);
    await editor(ann, 's_3').press('Control+Home');
    await ann.keyboard.type(`Ann${round} `);
    await editor(ann, 's_7').press('Control+End');
    await ann.keyboard.type(` more${round}`);
    // Twenty seconds pass on Ben's page before the line is mended, so that timers due in that time
    // run while nothing gets through.
    await ben.clock.runFor(20_000);
    weak.mend();
    // Every try moves Ben's clock on by a second, which lets whatever waits for a timer on his
    // page come due.
    await expect
      .poll(() => ben.clock.runFor(1000).then(() => field(ben, 's_7').inputValue()), {
        timeout: 60_000,
        interval: 100,
      })
      .toContain(`more${round}`);
    await expect.poll(stored(ann, 's_3')).toContain(`away${round}`);
  }
  // Ann went to the very beginning in each round, so “Ann2” stands before “Ann1”; Ben kept on at
  // the end, so “away1” comes before “away2”.
  const text = 'Ann2 Ann1 Ann writes, too. Bold 3\nPoint 3 of Ben, who writes at the same time away1 away2';
  await expect.poll(() => field(ben, 's_3').inputValue()).toBe(text);
  expect((await editor(ann, 's_3').innerText()).replace(/\n+/g, '\n')).toBe(text);
  // Compared as a string and not parsed: sharing mustn't even write the notes of an untouched
  // section anew in another form.
  expect(await stored(ann, 's_5')()).toBe(notes(5));
  const readOnly = await ann.evaluate(() => window.BX_Data?.loadDocs()[1]?.sections[0]?.notes);
  expect(readOnly).toBe('The Lord is my shepherd');
});

/** Ann at her desk and at her laptop, and Ben. */
async function openTwoDevices() {
  const annUser = await signUpAs('Ann');
  const [desk, ben] = [
    await openAs(annUser, '/builder/', withDocs(sermon)),
    await openAs(await signUpAs('Ben'), '/read/'),
  ];
  // The laptop is opened without any stored documents, so the sermon can reach it by the account
  // alone. The desk has to be settled first, and the wait for an editor shows that the sermon has
  // arrived.
  await settle(desk);
  const laptop = await openAs(annUser, '/builder/');
  await editor(laptop, 's_1').waitFor();
  return { desk, laptop, ben };
}

test('Ann’s other device is only signed in: it writes in the same text, and no word is lost or comes twice', async () => {
  const { desk, laptop, ben } = await openTwoDevices();
  await studyTogether(desk, ben);
  await shareToWrite(desk, 'Grace');
  await ben.evaluate(() => window.QvCollabPanel?.open('mirror'));

  // The laptop hasn't heard of the session yet, and writes in the very sentence in which Ben does.
  await field(ben, 's_1').press('Control+End');
  await ben.keyboard.type(' from Ben');
  await expect.poll(stored(desk, 's_1')).toContain('Point 1 from Ben');
  await settle(desk);
  await editor(laptop, 's_1').press('Control+Home');
  await laptop.keyboard.type('On the way: ');
  await settle(laptop);
  // The whole text is compared: the laptop's sentence has to be merged with Ben's words, and
  // neither may replace the other.
  await expect
    .poll(() => laptop.clock.runFor(1000).then(() => field(ben, 's_1').inputValue()))
    .toBe('On the way: Bold 1\nPoint 1 from Ben');

  // The caret is placed once, before the first word. After that it has to hold its place while the
  // words of the others arrive around it.
  const type = async (page: Page, place: typeof editor, words: string) => {
    await place(page, 's_3').press('Control+End');
    for (const word of words.split(' ')) {
      await page.keyboard.type(` ${word}`);
      // Each pause is long enough to be saved, and for the account to hear of it.
      await page.clock.runFor(2000);
    }
  };
  await Promise.all([
    type(desk, editor, 'd1 d2 d3 d4'),
    type(laptop, editor, 'l1 l2 l3 l4'),
    type(ben, field, 'b1 b2 b3 b4'),
  ]);
  // The desk looks a second time, after the laptop, so that it can also take in what the laptop
  // had to add.
  for (const page of [desk, laptop, desk]) await lookAgain(page);
  const lines = async (page: Page) => (await editor(page, 's_3').innerText()).replace(/\n+/g, '\n');
  // Three write at the same spot, so the order of their words isn't fixed. Sorting leaves it open
  // but still shows a missing or repeated word; the “3” belongs there twice, from “Bold 3” and
  // “Point 3”. The next step asks that everyone has the same order.
  const words = 'Bold 3 Point 3 b1 b2 b3 b4 d1 d2 d3 d4 l1 l2 l3 l4'.split(' ').sort();
  for (const page of [desk, laptop]) {
    await expect.poll(async () => (await lines(page)).split(/\s+/).sort()).toEqual(words);
    await expect.poll(() => lines(page)).toBe(await field(ben, 's_3').inputValue());
    expect(await editor(page, 's_1').innerText()).toMatch(/^On the way: Bold 1\n+Point 1 from Ben$/);
  }
  // The laptop has no session to the end, so all that it gave and got went by the account.
  expect(await laptop.evaluate(() => window.QvCollab?.session())).toBeNull();

  // Nobody touches the laptop while a section is added at the desk.
  await desk.getByText('+ Add section').click();
  // Typed without choosing a place: the new section has to have taken the focus in its title,
  // which is what lastTitle reads.
  await desk.keyboard.type('Added at the desk');
  await settle(desk);
  const lastTitle = () => laptop.evaluate(() => window.BX_App?.doc()?.sections.at(-1)?.title);
  await expect.poll(() => laptop.clock.runFor(1000).then(lastTitle)).toBe('Added at the desk');
});

test('Ann leaves a session, writes on, and comes back by its code: all have that once, and both of her devices stay in the text', async () => {
  const { desk, laptop, ben } = await openTwoDevices();
  // Ben starts this session, not Ann, so it goes on while she is away and the same code lets her
  // in twice.
  const code = await ben.evaluate(async () => (await window.QvCollab?.startSession())?.session.invite_code);
  const enter = () => desk.evaluate((typed) => window.QvCollab?.joinSession(typed ?? ''), code);
  await enter();
  await shareToWrite(desk, 'Grace');
  await ben.evaluate(() => window.QvCollabPanel?.open('mirror'));
  const write = async (page: Page, place: typeof editor, words: string) => {
    await place(page, 's_3').press('Control+End');
    await page.keyboard.type(words);
  };
  // Both of Ann's clocks are moved on with every try, since her words may have to pass from one
  // device to the other before they reach Ben.
  const has = (words: string) =>
    expect
      .poll(async () => {
        for (const page of [desk, laptop]) await page.clock.runFor(1000);
        return field(ben, 's_3').inputValue();
      })
      .toContain(words);
  await write(laptop, editor, ' Begun.');
  await lookAgain(laptop);
  await has('Begun.');

  // The promise isn't handed back, so the test can go on to press the button that leaving brings
  // up instead of waiting here.
  await desk.evaluate(() => void window.QvCollab?.leaveSession());
  await press(desk, 'Skip — close session');
  await expect.poll(() => desk.evaluate(() => window.QvCollab?.session())).toBeNull();
  await write(desk, editor, ' Alone.');
  // Her laptop hears that she has left, and takes what she has written since.
  await laptop.clock.runFor(20_000);
  for (const page of [desk, laptop, desk]) await lookAgain(page);
  // The two sides have now grown apart: “Alone.” was written outside the session, “ Ben.” inside
  // it. When she enters again, both have to be kept.
  await write(ben, field, ' Ben.');
  await enter();
  await has('Alone.');
  for (const page of [desk, laptop, desk, laptop]) await lookAgain(page);
  await write(desk, editor, ' Desk.');
  await has('Desk.');
  await write(laptop, editor, ' Laptop.');
  await has('Laptop.');
  const words = async () => (await field(ben, 's_3').inputValue()).split(/\s+/).sort().join(' ');
  // The default sort puts digits before capitals, hence “3 3” in front. Each of the five added
  // words stands here exactly once.
  expect(await words()).toBe('3 3 Alone. Begun. Ben. Bold Desk. Laptop. Point');
  for (const page of [desk, laptop])
    await expect
      .poll(async () => (await editor(page, 's_3').innerText()).replace(/\n+/g, '\n'))
      .toBe(await field(ben, 's_3').inputValue());
});

test('Ann writes in two windows of the shared sermon: all of it stays, once, and the others have it', async () => {
  // As in a sermon that was made from a template, and in a new section.
  const begun: Record<string, string> = { s_9: 'Repent, and be baptized.', s_11: '' };
  // The ?? matters for s_11: its empty string is kept, where || would fall back to the notes with
  // a bold line and a point.
  const sections = sermon.sections.map((section) => ({
    ...section,
    notes: begun[section.id] ?? section.notes,
  }));
  const [first, ben] = [
    await openAs(await signUpAs('Ann'), '/builder/', withDocs({ ...sermon, sections })),
    await openAs(await signUpAs('Ben'), '/read/'),
  ];
  await studyTogether(first, ben);
  await shareToWrite(first, 'Grace');
  await ben.evaluate(() => window.QvCollabPanel?.open('mirror'));
  // A page of the same browser context shares localStorage and locks with the first, unlike a
  // second device.
  const second = await first.context().newPage();
  await second.goto('/builder/');
  await editor(second, 's_3').waitFor();
  // Locks are shared by the pages of one origin in a context, so the second window sees the first
  // one's, too. Ben's page has a context of its own and isn't counted.
  const windows = async () =>
    (await navigator.locks.query()).held?.filter(({ name }) => /^qv-collab-copy:\S+$/.test(name ?? ''))
      .length;
  await expect.poll(() => second.evaluate(windows)).toBe(2);
  await second.clock.runFor(1000);

  // Ben must have the words of one window before the other begins, which fixes their order for the
  // comparison further down.
  for (const [page, words] of [
    [second, ' In the second window.'],
    [first, ' In the first.'],
    [second, ' In the second again.'],
  ] as const) {
    await editor(page, 's_3').press('Control+End');
    await page.keyboard.type(words, { delay: 30 });
    await expect.poll(() => field(ben, 's_3').inputValue()).toContain(words);
  }
  // With pauses in which she is saved, while somebody else is typing.
  const typing = field(ben, 's_5')
    .press('Control+End')
    .then(() => ben.keyboard.type(' Ben writes on and on and on.', { delay: 120 }));
  // Ben's 29 characters at 120 ms take about three and a half seconds, so Ann's four pieces at the
  // other end fall in the midst of his typing.
  await editor(second, 's_5').press('Control+Home');
  for (const word of ['She ', 'stops ', 'and ', 'thinks. ']) {
    await second.keyboard.type(word);
    await second.clock.runFor(900);
  }
  await typing;
  const both = 'She stops and thinks. Bold 5\nPoint 5 Ben writes on and on and on.';
  await expect.poll(() => field(ben, 's_5').inputValue()).toBe(both);
  // What she takes back there takes nothing of his along. The same words at once in another section would pass for moved.
  for (const [id, text, words] of [
    ['s_7', 'Bold 7\nPoint 7', ' This goes again.'],
    ['s_9', 'Repent, and be baptized.', ' She wants none of it.'],
    ['s_11', '', ' Nor do these words stay.'],
  ] as const) {
    // The three cases differ in what the notes were: rich text with a list, a plain string, and
    // nothing at all.
    await editor(second, id).press('Control+End');
    await second.keyboard.type(words);
    await expect.poll(() => field(ben, id).inputValue()).toContain(words.trim());
    // Ben's caret stands right behind the words that Ann is about to take back, so his own are
    // attached to text that disappears while he types.
    await field(ben, id).press('Control+End');
    await Promise.all([
      ben.keyboard.type(' Kept by Ben after all.', { delay: 60 }),
      second.clock.runFor(200).then(() => second.keyboard.press('Control+z')),
    ]);
    // Three seconds are also KEPT_MS, after which a window takes in what another has kept. If that
    // could bring the undone words back, it would have happened by the time of the comparison.
    await second.clock.runFor(3000);
    await first.clock.runFor(3000);
    await expect.poll(() => field(ben, id).inputValue()).toBe(`${text} Kept by Ben after all.`);
  }
  const text = 'Bold 3\nPoint 3 In the second window. In the first. In the second again.';
  const shown = async (page: Page) => (await editor(page, 's_3').innerText()).replace(/\n+/g, '\n');
  for (const page of [first, second]) await expect.poll(() => shown(page)).toBe(text);
  expect(await field(ben, 's_3').inputValue()).toBe(text);
  // A window that goes in mid-word, without a farewell, leaves its letters to the other one, and that tells them.
  await editor(second, 's_3').press('Control+End');
  await second.keyboard.type(' Ann went to the kettle in the mid');
  // A moment for keeping them, which is longer on a slow machine.
  await second.clock.runFor(900);
  await second.close();
  // The first window waits KEPT_MS after a change of the kept texts before it takes them in, so
  // its clock has to run that long before it can show the letters and pass them on.
  await first.clock.runFor(3000);
  await expect
    .poll(() => shown(first), { timeout: 10_000 })
    .toBe(`${text} Ann went to the kettle in the mid`);
  await expect.poll(() => field(ben, 's_3').inputValue()).toContain('in the mid');
});

test('what Ben was just writing when Ann ends the session stands in her sermon, and he takes the text home', async () => {
  const [ann, ben] = [
    await openAs(await signUpAs('Ann'), '/builder/', withDocs(sermon)),
    await openAs(await signUpAs('Ben'), '/read/'),
  ];
  await studyTogether(ann, ben);
  await shareToWrite(ann, 'Grace');
  await ben.evaluate(() => window.QvCollabPanel?.open('mirror'));
  const setAside = () => ann.evaluate(() => window.BX_Snapshots?.forDoc('d_grace').map(({ name }) => name));
  expect(await setAside(), 'whatever the others take away').toContain('Before the session');

  // Which sections there are is hers alone to say.
  await ben.evaluate(async () => {
    // An outline without sections would empty the sermon, and its time, more than eleven days
    // ahead, would make it the latest one. That Ben can write in s_2 right afterwards shows that
    // it wasn't followed.
    const [shared] = (await window.QvCollab?.getSharedResources()) ?? [];
    const outline = { at: Date.now() + 1e9, sections: [] };
    window.QvCollab?.broadcast('builder_draft_update', { row: shared?.id, outline });
  });

  // Ann removes the section in which he is writing: the next one doesn't get his words.
  await field(ben, 's_2').press('Control+End');
  await ben.keyboard.type(' of Ben');
  await ann.evaluate(() => window.BX_App?.deleteSection('s_2'));
  await field(ben, 's_2').waitFor({ state: 'detached' });
  // The field is gone, so these keys have no section to go to. The checks below want them neither
  // in s_3 nor in the note that Ben keeps.
  await ben.keyboard.type(' and more');
  await ben.getByText('“Part 2” has been removed for everybody.').waitFor();
  expect(await field(ben, 's_3').inputValue()).toBe('Bold 3\nPoint 3');
  await field(ben, 's_3').press('Control+End');
  // Nothing waits for these words to arrive before Ann ends the session: sending what is still on
  // its way is part of the ending.
  await ben.keyboard.type(' and my last words');

  await press(ann, 'End');
  await press(ann, 'End for everyone');
  await expect.poll(stored(ann, 's_3')).toContain('Point 3 and my last words');
  await saveFound(ben, '1 research item saved to Journey Study · 1 document saved to Builder');
  // The words from the removed section aren't lost to Ben: they are in his notebook as they stood
  // when the field went away, with “of Ben” but without “and more”.
  expect(await ben.evaluate(() => window.BibleNotebook?.list()[0]?.body)).toBe('Bold 2\nPoint 2 of Ben');
  const home = await ben.evaluate(() => window.JourneyStudies?.list()[0]?.items[0]);
  expect(home?.label).toBe('Grace');
  await ben.goto(String(home?.extra?.url));
  // Index 2 is s_3 here, as s_2 was removed: the editors are those of s_0, s_1, s_3 and so on.
  await expect.poll(() => ben.locator('.bx-editor-content').nth(2).innerText()).toContain('my last words');
  // Compared parsed, unlike in the first test: a copy has to have the same structure, not the same
  // string.
  expect(JSON.parse(await stored(ben, 's_5')())).toEqual(JSON.parse(notes(5)));
});

test('Ann takes an earlier version back while Ben writes: his sentence stays whole, and nobody is said to have deleted anything', async () => {
  const [ann, ben] = [
    await openAs(await signUpAs('Ann'), '/builder/', withDocs(sermon)),
    await openAs(await signUpAs('Ben'), '/read/'),
  ];
  await studyTogether(ann, ben);
  await shareToWrite(ann, 'Grace');
  await ben.evaluate(() => window.QvCollabPanel?.open('mirror'));
  await field(ben, 's_1').press('Control+End');
  await ben.keyboard.type(' Ben is in the midst');
  await expect.poll(stored(ann, 's_1')).toContain('in the midst');
  await editor(ann, 's_1').press('Control+Home');
  await ann.keyboard.type('What Ann regrets. ');
  await expect.poll(() => field(ben, 's_1').inputValue()).toContain('regrets.');
  await ann.evaluate(() => window.BX_App?.openSnapshots());
  // This version is older than anything the two have written, so putting it back as it stands
  // would also remove the half sentence at which Ben is typing.
  await ann.locator('.bx-snapshot', { hasText: 'Before the session' }).getByText('Restore').click();
  await press(ann, 'OK');
  // Ben types on without placing his caret again, so it has to have survived the restoring, too.
  await ben.keyboard.type(' of a sentence.');
  const text = 'Bold 1\nPoint 1 Ben is in the midst of a sentence.';
  await expect.poll(() => field(ben, 's_1').inputValue()).toBe(text);
  await expect.poll(async () => (await editor(ann, 's_1').innerText()).replace(/\n+/g, '\n')).toBe(text);
  const names = await ann.evaluate(() => window.BX_Snapshots?.forDoc('d_grace').map(({ name }) => name));
  expect(names).not.toContain('Before others deleted text');

  const shown = async () => (await editor(ann, 's_1').innerText()).replace(/\n+/g, '\n');
  await editor(ann, 's_1').press('Control+z');
  // Undoing the restoring brings back Ann's sentence and leaves what Ben has added since.
  await expect.poll(shown).toBe(`What Ann regrets. ${text}`);
  await editor(ann, 's_1').press('Control+Shift+z');
  await expect.poll(shown).toBe(text);
  await expect.poll(() => field(ben, 's_1').inputValue()).toBe(text);

  // A section that she deletes comes back by the same key, with what he was writing there.
  await field(ben, 's_2').press('Control+End');
  await ben.keyboard.type(' Ben is here.');
  await ann.evaluate(() => window.BX_App?.deleteSection('s_2'));
  await field(ben, 's_2').waitFor({ state: 'detached' });
  await ben.clock.runFor(3000);
  // Pressed in s_1, because the deleted section has no editor left: undoing reaches beyond the
  // section that has the focus.
  await editor(ann, 's_1').press('Control+z');
  const back = 'Bold 2\nPoint 2 Ben is here.';
  await expect.poll(() => field(ben, 's_2').inputValue()).toBe(back);
  await expect.poll(async () => (await editor(ann, 's_2').innerText()).replace(/\n+/g, '\n')).toBe(back);
  const drafts = await ben.evaluate(() => localStorage.qv_collab_drafts_v1 ?? '');
  expect(drafts, 'nothing is left to be sent').not.toContain('Ben is here.');

  // What he has moved to another section comes back to where it was.
  await field(ben, 's_3').press('Control+End');
  // Selects from the end of the last line to its beginning, which is “Point 3”. The line break
  // before it stays.
  await ben.keyboard.press('Shift+Home');
  await ben.keyboard.press('Delete');
  await ben.clock.runFor(1000);
  await field(ben, 's_5').press('Control+End');
  // The same words turning up in another section soon after they were deleted count as moved. The
  // two undos then have to restore both sections, though the focus is in s_5.
  await ben.keyboard.type(' Point 3');
  await ben.keyboard.press('Control+z');
  await ben.keyboard.press('Control+z');
  expect(await field(ben, 's_3').inputValue()).toBe('Bold 3\nPoint 3');
  expect(await field(ben, 's_5').inputValue()).toBe('Bold 5\nPoint 5');
  // It is selected again.
  await ben.keyboard.press('ArrowRight');
  await ben.keyboard.type('!');
  await expect.poll(stored(ann, 's_3')).toContain('Point 3!');
});
