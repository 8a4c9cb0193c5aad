/*
 * Checks in a real browser that what is typed gets stored, and that nothing is lost when something
 * else happens at the same time: another tab or pane writes, storage runs full, the line is cut,
 * the account brings other versions. The tests act through the page as a writer would, or change
 * storage behind its back, and then compare the stored documents and snapshots with what the page
 * shows. Many stop the page's clock, so that a save which waits for a pause stays waiting until
 * the test wants it.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { newClient, signUp } from '../../../../backend/testing';
import {
  firstNotes,
  keys,
  openBuilder,
  savedDocs,
  savedSnapshots,
  sketch,
  withDocs,
  written,
} from '../../../../tools/testing/builder';
import { expectText, stopClock } from '../../../../tools/testing/page';
import { lookAgain, service, settle, signedIn } from '../../../../tools/testing/service';
import { openSplit } from '../../../../tools/testing/split';
import { exhaustDevice, fillDisk } from '../../../../tools/testing/storage';
import { weakLine } from '../../../../tools/testing/weak-line';
import { paragraph, withBlocks } from '../core/rich-text/tree';
import type { Doc } from '../core/types';

const docA = { id: 'a', title: 'A', sections: [{ id: 'one' }, { id: 'two' }] };
const status = (page: Page) => page.locator('#metaSaved').textContent();
const ids = async (page: Page) => (await savedDocs(page)).map(({ id }) => id).sort();
/**
 * Notes that have been written in the editor are stored as a tree, which is sketched here as
 * “p(mine)”. Others are still the plain text they were given as. The expected values therefore
 * also show which sections the editor has stored anew.
 */
const notesOf = (doc: unknown) =>
  (doc as Doc | undefined)?.sections.map(({ notes }) => (notes.startsWith('{') ? sketch(notes) : notes));

/** Changes the stored list from another page, as a tool without the builder would. */
async function writeElsewhere(page: Page, change: (docs: Doc[]) => object[]): Promise<void> {
  // A page of the same origin shares the storage but runs no builder, so nothing there merges or
  // normalises what is written.
  const other = await page.context().newPage();
  await other.goto('/favicon.svg');
  const stored = await other.evaluate(() => localStorage.getItem('bx_docs_v1') ?? '[]');
  const text = JSON.stringify(change(JSON.parse(stored)));
  await other.evaluate((value) => localStorage.setItem('bx_docs_v1', value), text);
  // The open page has heard of the change once its list contains this word. Whatever a test writes
  // through here must therefore have “elsewhere” in it somewhere, or the wait fails.
  await expect.poll(() => page.evaluate(() => JSON.stringify(window.BX_App?.docs()))).toContain('elsewhere');
  await other.close();
}

test('a save keeps what another page has stored, and a deleted document stays away', async () => {
  const page = await openBuilder([docA]);
  // With the clock stopped, “mine” is typed but not yet saved when the other page writes its list.
  // The save that follows has to join the two.
  await stopClock(page);
  await firstNotes(page).fill('mine');
  await writeElsewhere(page, (docs) => [{ id: 'b', title: 'elsewhere' }, ...docs]);
  const docs = await savedDocs(page);
  expect([docs[0], notesOf(docs[1])]).toEqual([{ id: 'b', title: 'elsewhere' }, ['p(mine)', '']]);

  await page.evaluate(() => window.BX_App?.deleteDoc('a'));
  // The list from before the deletion is put back, as a page that hadn't heard of it might do.
  // That a document was deleted must thus be known from something other than its absence from the
  // list.
  await page.evaluate((old) => localStorage.setItem('bx_docs_v1', JSON.stringify(old)), docs);
  await page.reload();
  expect(await ids(page)).toEqual(['b']);
});

test('whoever comes back to a document that was deleted elsewhere is told, and writes in no other', async () => {
  const page = await openBuilder([{ ...docA, title: 'Sunday' }, { id: 'b' }]);
  await firstNotes(page).click();
  const other = await page.context().newPage();
  await other.goto('/builder/');
  await firstNotes(other).waitFor();
  await other.evaluate(() => window.BX_App?.deleteDoc('a'));
  await expectText(page, '.hub-toast').toContain('“Sunday” was deleted elsewhere.');
  // The focus was in the document that is gone. These letters must not go on into the one that is
  // left.
  await keys(page, 'lost');
  expect(JSON.stringify(await page.evaluate(() => window.BX_App?.docs()))).not.toContain('lost');
});

test('a newer copy of the open document takes nothing from what is being typed, and loses nothing either', async () => {
  const page = await openBuilder([docA]);
  await stopClock(page);
  // Only the document in memory gets this title. It isn't stored yet when the other version
  // arrives with a title of its own.
  await page.evaluate(() => Object.assign(window.BX_App?.doc() ?? {}, { title: 'Mine' }));
  await firstNotes(page).click();
  await keys(page, 'mine');
  const sections = [
    { id: 'one', notes: 'theirs' },
    { id: 'two', notes: 'elsewhere' },
  ];
  // This time lies far ahead of the clock. The joined version is expected to have 4e12 + 1, for
  // with the present time it would count as older than the one it has taken in.
  await writeElsewhere(page, ([doc]) => [{ ...doc, title: 'Theirs', sections, updated: 4e12 }]);
  await keys(page, ' too');
  const [doc] = await savedDocs(page);
  // Both texts of the first section stay, side by side. Of the second, which was not touched here,
  // the version from elsewhere is taken.
  expect([doc?.title, notesOf(doc)]).toEqual(['Mine', ['p(theirs mine too)', 'elsewhere']]);
  expect(doc?.updated).toBe(4e12 + 1);
  // Of two titles only one can stand.
  const kept = (await savedSnapshots(page)).a?.find(({ name }) => name.startsWith('Changed elsewhere'));
  expect(notesOf(kept?.doc)).toEqual(['theirs', 'elsewhere']);
});

test('a line that comes in from elsewhere leaves the caret among its words', async () => {
  const notes = (...lines: string[]) => withBlocks('', lines.map(paragraph));
  const page = await openBuilder([{ id: 'a', sections: [{ id: 'one', notes: notes('Grace and truth') }] }]);
  await stopClock(page);
  await firstNotes(page).click();
  // The caret goes after “Grace”. A line is then put in above it, so a caret kept by its distance
  // from the start of the text would end up among the wrong words.
  await keys(page, '{Control+Home}{ArrowRight*5}');
  const sections = [{ id: 'one', notes: notes('Read elsewhere', 'Grace and truth') }];
  await writeElsewhere(page, ([doc]) => [{ ...doc, sections, updated: 4e12 }]);
  await keys(page, '!');
  expect(notesOf((await savedDocs(page))[0])).toEqual(['p(Read elsewhere) p(Grace! and truth)']);
});

test('who writes in a paragraph goes on in it where it was moved to, and in a line of their own when it is gone', async () => {
  const sectionsOf = (...notes: string[]) =>
    notes.map((lines, index) => ({ id: `s${index}`, notes: written(lines) }));
  const page = await openBuilder([{ id: 'a', sections: sectionsOf('Abide.', 'Ruth gleans.|Bear fruit.') }]);
  await stopClock(page);
  const receive = async (...notes: string[]) => {
    const news = { title: 'elsewhere', sections: sectionsOf(...notes) };
    // Each version is one later than the stored one, so that it counts as news, and its title
    // carries the word that writeElsewhere waits for.
    await writeElsewhere(page, ([doc]) => [{ ...doc, ...news, updated: (doc?.updated ?? 0) + 1 }]);
    const shown = async () => notesOf(await page.evaluate(() => window.BX_App?.doc()));
    await expect.poll(shown).toEqual(notesOf(news));
  };
  await page.locator('.bx-editor-content p').nth(1).click();
  // The caret stands before the full stop of “Ruth gleans.”, the second paragraph of the page.
  await keys(page, '{End}{ArrowLeft}');
  // The paragraph is moved in two steps: it goes from the second section, and comes back in the
  // first with the next version. In between it is nowhere, and the caret must still find it again.
  await receive('Abide.', 'Bear fruit.');
  await receive('Abide.|Ruth gleans.', 'Bear fruit.');
  await keys(page, ' here');
  expect(notesOf((await savedDocs(page))[0])).toEqual(['p(Abide.) p(Ruth gleans here.)', 'p(Bear fruit.)']);
  await receive('Abide.', 'Bear fruit.');
  // This time the paragraph stays away. The words must not run into “Abide.” or “Bear fruit.”, but
  // start a paragraph where the lost one was.
  await keys(page, ' and there');
  expect(notesOf((await savedDocs(page))[0])).toEqual(['p(Abide.) p(and there)', 'p(Bear fruit.)']);
});

test('two panes write in one document, and neither takes anything from the other', async () => {
  const page = await openSplit('/builder/', '/builder/', { storage: withDocs(docA) });
  const notes = (side: 'L' | 'R', id: string) =>
    page.frameLocator(`#frame-${side}`).locator(`#rich_${id} .bx-editor-content`);
  await notes('R', 'two').waitFor();
  await stopClock(page);
  await notes('L', 'one').fill('left');
  await page.clock.runFor(300);
  await notes('R', 'two').fill('right');
  await page.clock.runFor(300);
  await expect.poll(() => notes('R', 'one').textContent()).toBe('left');
  // The letter goes wherever the focus is. It must still be at the end of “right”, although this
  // pane has just taken in the other's text.
  await keys(page, '!');
  expect(notesOf((await savedDocs(page))[0])).toEqual(['p(left)', 'p(right!)']);
  await expect.poll(() => notes('L', 'two').textContent()).toBe('right!');

  // The left pane draws anew where its own caret is, and leaves the focus in the right one.
  await notes('R', 'one').fill('again');
  await savedDocs(page);
  await expect.poll(() => notes('L', 'one').textContent()).toBe('again');
  await keys(page, '!');
  expect(await notes('R', 'one').textContent()).toBe('again!');
});

test('what is typed into one section in two panes at the same time is all there, in both', async () => {
  const notes = withBlocks('', [paragraph('He came.')]);
  const docs = withDocs({ id: 'a', sections: [{ id: 'one', notes }] });
  const page = await openSplit('/builder/', '/builder/', { storage: docs });
  const [left, right] = ['L', 'R'].map((side) =>
    page.frameLocator(`#frame-${side}`).locator('.bx-editor-content').first(),
  );
  // Both panes write at the end of the same paragraph, and the left one goes on after the right
  // has written, where its own caret was.
  await left?.click();
  await keys(page, '{Control+End} Early');
  await right?.click();
  await keys(page, '{Control+End} Others');
  await left?.click();
  await keys(page, ' too');
  // Which of them stand first depends on when each pane has heard of the other.
  const words = async (pane = left) => (await pane?.textContent())?.split(' ').sort().join(' ');
  // The words are sorted before they are compared, capitals first: “He came.” with “Early”,
  // “Others” and “too” gives the line expected here, in whatever order they stand.
  for (const pane of [left, right]) await expect.poll(() => words(pane)).toBe('Early He Others came. too');
});

test('undo and redo give back one’s own words, also where the other pane has written in the same sentence', async () => {
  const docs = withDocs({ id: 'a', sections: [{ id: 'one' }] });
  const page = await openSplit('/builder/', '/builder/', { storage: docs });
  const [left, right] = ['L', 'R'].map((side) =>
    page.frameLocator(`#frame-${side}`).locator('.bx-editor-content').first(),
  );
  await left?.click();
  // The two sentences are taken back one at a time: the first undo removes “He saw little.”, the
  // second “Eli was old.”. What Samuel does was written in the other pane, and stays through all
  // of it.
  await keys(page, 'Eli was old. He saw little.');
  await expect.poll(() => right?.textContent()).toContain('little.');
  await right?.click();
  await keys(page, '{Control+End} Samuel slept.');
  await expect.poll(() => left?.textContent()).toContain('slept.');
  await left?.click();
  for (const [script, text] of [
    ['{Control+z}', 'Eli was old. Samuel slept.'],
    ['{Control+z}', 'Samuel slept.'],
    ['{Control+y*2}', 'Eli was old. He saw little. Samuel slept.'],
  ] as const) {
    await keys(page, script);
    // Which of the two at one place stands first is left open.
    const sentences = (await left?.textContent())?.match(/\w[^.]+\./g);
    expect.soft(sentences?.sort().join(' '), script).toBe(text);
  }
});

test('a waiting save is finished before another document opens, and before the page goes', async () => {
  const page = await openBuilder([docA, { id: 'b', sections: [{}] }]);
  await stopClock(page);
  await firstNotes(page).fill('first');
  await page.evaluate(() => window.BX_App?.openDoc('b'));
  // The first text was still waiting for its save when the other document opened, and the second
  // one is waiting as the page reloads. With the clock stopped, no timer can have saved either of
  // them.
  await firstNotes(page).fill('second');
  expect(await status(page)).toBe('Saving…');
  await page.reload();
  expect((await savedDocs(page)).map(notesOf)).toEqual([['p(first)', ''], ['p(second)']]);
});

test('whoever writes on without a pause has most of it saved', async () => {
  const page = await openBuilder([docA]);
  await stopClock(page);
  await firstNotes(page).click();
  for (const key of 'In the beginning') {
    await keys(page, key);
    // Sixteen letters at 200 ms each take 3.2 seconds without a longer pause. A save that each
    // letter put off anew would not have run by then.
    await page.clock.runFor(200);
  }
  // Storage is read directly, so that reading doesn't bring about the very save that is looked
  // for. At least the first ten letters, those of two seconds, must be in it.
  const stored = await page.evaluate(() => JSON.parse(localStorage.getItem('bx_docs_v1') ?? '[]'));
  expect(notesOf(stored[0])?.[0]).toMatch(/^p\(In the beg/);
});

test('in full storage the oldest automatic snapshots make room; then the page says that it has not saved', async () => {
  const snapshot = (ts: number, name = '') => ({
    id: `s${ts}`,
    ts,
    name,
    auto: !name,
    doc: { title: 'x'.repeat(3000) },
  });
  // The newest comes first. The oldest of the three has a name and isn't automatic, so it has to
  // outlive the others.
  const storage = { bx_snapshots_v1: JSON.stringify({ a: [snapshot(3), snapshot(2), snapshot(1, 'v1')] }) };
  const page = await openBuilder([docA], { storage });
  const left = async () => (await savedSnapshots(page)).a?.map(({ id }) => id);
  // The last snapshot is said to be of this moment, for the lists below reckon with these three
  // and no new one.
  await page.evaluate(() => Object.assign(window.BX_App?._state ?? {}, { _lastSnap: Date.now() }));
  await exhaustDevice(page);
  await firstNotes(page).fill('a'.repeat(1000));
  // The thousand letters, and the three signs that the sketch puts around them.
  expect(notesOf((await savedDocs(page))[0])?.[0]).toHaveLength(1003);
  // Of the two automatic ones the older, s2, has gone. s1 is older still, but stays because it has
  // a name.
  expect([await status(page), await left()]).toEqual(['All changes saved', ['s3', 's1']]);

  // Twenty thousand letters are more than the last automatic snapshot can make room for. It goes
  // as well, and the save fails all the same.
  await firstNotes(page).fill('b'.repeat(20_000));
  await savedDocs(page);
  await keys(page, '{Control+s}');
  await expect.poll(() => status(page)).toBe('Not saved');
  await page.locator('.hub-toast', { hasText: 'Storage is full' }).waitFor();
  expect(await left()).toEqual(['s1']);
  // dispatchEvent gives false when a listener has prevented the default. For this event, that
  // means the browser asks before the page is left.
  expect(
    await page.evaluate(() => window.dispatchEvent(new Event('beforeunload', { cancelable: true }))),
    'leaves without a question',
  ).toBe(false);

  await page.evaluate(() => localStorage.removeItem('ballast'));
  await keys(page, '!');
  await expect.poll(async () => notesOf((await savedDocs(page))[0])?.[0]).toBe(`p(${'b'.repeat(20_000)}!)`);
  expect(await status(page)).toBe('All changes saved');
});

test('on a full disk, where no snapshot could make room, none goes, and all that is typed is saved once there is some', async () => {
  const snapshots = [3, 2, 1].map((ts) => ({ id: `s${ts}`, ts, name: '', auto: true, doc: { title: 'x' } }));
  const page = await openBuilder([docA], { storage: { bx_snapshots_v1: JSON.stringify({ a: snapshots }) } });
  await page.evaluate(() => Object.assign(window.BX_App?._state ?? {}, { _lastSnap: Date.now() }));
  const makeRoom = await fillDisk(page);
  // Both parts are typed while nothing can be stored. The second must not replace or outrun the
  // first: once there is room, the whole sentence has to be saved.
  for (const words of ['In the beginning', ' was the Word']) {
    await firstNotes(page).press('End');
    await keys(page, words);
    await expect.poll(() => status(page)).toBe('Not saved');
  }
  await makeRoom();
  await expect.poll(() => status(page)).toBe('All changes saved');
  expect(notesOf((await savedDocs(page))[0])?.[0]).toBe('p(In the beginning was the Word)');
  // Removing snapshots would not have helped here, so all three must still be there.
  expect((await savedSnapshots(page)).a?.map(({ id }) => id)).toEqual(['s3', 's2', 's1']);
});

test('what is typed while older words find their room at last is kept, too', async () => {
  const page = await openBuilder([docA]);
  await exhaustDevice(page);
  await firstNotes(page).fill('b'.repeat(20_000));
  await expect.poll(() => status(page)).toBe('Not saved');
  // These three lines run in one go, so nothing in the page that waits can be finished between
  // them. The letter is typed after the page was prompted to look again, and before that save can
  // have been settled.
  await page.evaluate(() => {
    document.dispatchEvent(new Event('visibilitychange'));
    localStorage.removeItem('ballast');
    document.execCommand('insertText', false, '!');
  });
  await expect.poll(() => status(page)).toBe('All changes saved');
  expect(notesOf((await savedDocs(page))[0])?.[0]?.slice(-4)).toBe('bb!)');
});

test('once another window has made room, what was refused is saved, and said to be', async () => {
  const page = await openBuilder([docA]);
  await exhaustDevice(page);
  await firstNotes(page).fill('b'.repeat(20_000));
  await expect.poll(() => status(page)).toBe('Not saved');
  const other = await page.context().newPage();
  await other.goto('/offline.html');
  // Nothing is typed in the first page after this. The change of storage made by the other window
  // is enough to have the refused save tried again.
  await other.evaluate(() => localStorage.removeItem('ballast'));
  await expect.poll(() => status(page)).toBe('All changes saved');
});

test('the documents of the older builder are taken over once', async () => {
  const older = [
    {
      id: 'old',
      teacher: 'Ruth',
      status: 'published',
      sections: [{ verses: [{ ref: 'Job 1:1', text: 'There' }] }],
    },
  ];
  const page = await openBuilder([], {
    storage: { bx_docs_v1: '{broken', sermon_builder: JSON.stringify(older) },
  });
  expect(await savedDocs(page)).toMatchObject([
    { id: 'old', speaker: 'Ruth', status: 'draft', sections: [{ verses: [{ txt: 'There' }] }] },
  ]);
  // After the only document is deleted, the older list must not be taken over a second time at the
  // reload.
  await page.evaluate(() => window.BX_App?.deleteDoc('old'));
  await page.reload();
  expect([await ids(page), await status(page)]).toEqual([[], 'Ready']);
});

test('what the first change of a visit replaces is among the snapshots, of which a visit that only adds words leaves one', async () => {
  const page = await openBuilder([{ ...docA, sections: [{ id: 'one', notes: written('Ruth gleans.') }] }]);
  await stopClock(page);
  await firstNotes(page).fill('Naomi');
  await page.reload();
  for (const words of [' returns', ' to Bethlehem', ' in spring']) {
    await firstNotes(page).click();
    await keys(page, `{Control+End}${words}`);
    await savedDocs(page);
    await keys(page, ',');
    await page.reload();
  }
  // The newest comes first. “Ruth gleans.” is what the first change replaced. The three later
  // visits only add words, and the list holds one entry for each of them, though each visit
  // changed the text twice.
  expect((await savedSnapshots(page)).a?.map(({ doc }) => notesOf(doc)?.[0])).toEqual([
    'p(Naomi returns, to Bethlehem, in spring)',
    'p(Naomi returns, to Bethlehem,)',
    'p(Naomi returns,)',
    'p(Naomi)',
    'p(Ruth gleans.)',
  ]);
});

test('another script saves the list that it has changed in place', async () => {
  const page = await openBuilder([docA, { id: 'b' }]);
  await page.evaluate(() => {
    // The change is made in the very object that the builder holds, so the builder can't tell it
    // by comparing that object with itself. Typing in the first section afterwards must not undo
    // it in the second.
    Object.assign(window.BX_App?.doc()?.sections[1] ?? {}, { notes: 'theirs' });
    window.BX_Data?.saveDocs(window.BX_App?.docs() ?? []);
    window.BX_App?.rerenderEditor();
  });
  await firstNotes(page).fill('mine');
  const [a, b] = await savedDocs(page);
  // The time of b is still 1: a save of the whole list leaves the documents that haven't changed
  // as they were.
  expect([notesOf(a), b?.updated, (await savedSnapshots(page)).a?.length]).toEqual([
    ['p(mine)', 'theirs'],
    1,
    2,
  ]);
});

test('documents follow the account, and what is typed at the sign-out is not left for the next user', async () => {
  const user = await signUp(service);
  const desk = await openBuilder([docA, { id: 'b' }], await signedIn(user));
  await settle(desk);
  // The laptop starts with nothing stored and gets both documents from the account. Then its
  // deletion of b and its new text have to reach the desk.
  const laptop = await openBuilder([], await signedIn(user));
  await settle(laptop);
  await laptop.evaluate(() => window.BX_App?.deleteDoc('b'));
  await firstNotes(laptop).fill('from the laptop');
  await savedDocs(laptop);
  await settle(laptop);
  await lookAgain(desk);
  expect([await ids(desk), await firstNotes(desk).textContent()]).toEqual([['a'], 'from the laptop']);

  // The list is taken away without the builder's doing, and the recovery brings it back from the
  // account. The deleted b must not return with it.
  await laptop.evaluate(() => localStorage.removeItem('bx_docs_v1'));
  await laptop.evaluate(() => window.BX_DebugRecovery?.());
  await expect.poll(() => ids(laptop)).toEqual(['a']);

  await stopClock(desk);
  // With the clock stopped, this text is still waiting to be saved when the sign-out begins.
  await firstNotes(desk).fill('private');
  await desk.evaluate(() => void window.CloudAccount?.signOut());
  // The other pages have a second to tell of what is typed there.
  await desk.clock.runFor(1000);
  await expect
    .poll(() => desk.evaluate(() => localStorage.getItem('zan_sync_owner_v1')).catch(() => 'reloading'))
    .toBe(null);
  await desk.clock.runFor(2000);
  await desk.goto('/builder/');
  expect([await ids(desk), await savedSnapshots(desk), await status(desk)]).toEqual([[], {}, 'Ready']);
});

test('an evening’s work that the other device never saw is kept when that device’s later version arrives', async () => {
  const user = await signUp(service);
  const desk = await openBuilder([{ ...docA, title: 'Renamed', updated: 3 }], await signedIn(user));
  await settle(desk);
  // The time is 2 and that of the desk's version 3, so the desk's is the one that opens. The
  // evening's text has to be found among the snapshots.
  const evening = { ...docA, sections: [{ id: 'one', notes: 'written offline' }], updated: 2 };
  const laptop = await openBuilder([evening], await signedIn(user));
  await expect.poll(() => laptop.locator('#docTitle').inputValue()).toBe('Renamed');
  expect((await savedSnapshots(laptop)).a?.map(({ doc }) => notesOf(doc))).toEqual([['written offline']]);
});

test('what is written offline joins what another device has written meanwhile, also after a crash', async () => {
  const user = await signUp(service);
  const notes = withBlocks('', [paragraph('You came. You may stay.'), paragraph('Amen.')]);
  const desk = await openBuilder([{ ...docA, sections: [{ id: 'one', notes }] }], await signedIn(user));
  await settle(desk);
  const train = await openBuilder([], await signedIn(user));
  await settle(train);
  const line = await weakLine(train);
  await line.cut();
  await train.reload();
  await firstNotes(train).click();
  // The words go to the end of the first paragraph, not of the text, while the line is cut. The
  // reload then drops all that was only in memory.
  await keys(train, '{Control+Home}{End} A lamp burned.');
  await savedDocs(train);
  await train.reload();

  await firstNotes(desk).click();
  // “Today y” is typed before “You”, and Delete takes its capital. So the desk changes the start
  // of the very paragraph to whose end the other device has added a sentence.
  await keys(desk, '{Control+Home}Today y{Delete}{Control+End} Come in.');
  await savedDocs(desk);
  await settle(desk);
  // The wait for the message begins before the line is mended, as the message may be gone again by
  // the time both texts have been compared.
  const told = train.locator('.hub-toast', { hasText: 'together with what you wrote here' }).waitFor();
  line.mend();
  await lookAgain(train);
  await lookAgain(desk);
  const both = 'p(Today you came. You may stay. A lamp burned.) p(Amen. Come in.)';
  // On both devices, what is stored and what is open must agree, and each sentence must be there
  // once.
  for (const page of [train, desk]) {
    await expect.poll(async () => notesOf((await savedDocs(page))[0])).toEqual([both]);
    expect(sketch(await page.evaluate(() => window.BX_App?.doc()?.sections[0]?.notes))).toBe(both);
  }
  await told;
});

test('documents too many for one row of the account follow it all the same', async () => {
  const user = await signUp(service);
  // Each of these has 150,000 letters of notes, 600,000 for the four together.
  const long = (id: string) => ({ id, title: id, updated: 1, sections: [{ notes: 'word '.repeat(30_000) }] });
  const desk = await openBuilder(
    [docA, ...['Old', 'Older', 'Oldest', 'First'].map(long)],
    await signedIn(user),
  );
  await firstNotes(desk).fill('for Sunday');
  await settle(desk);
  const laptop = await openBuilder([], await signedIn(user));
  const count = () => laptop.evaluate(() => window.BX_App?.docs().length);
  await expect.poll(count, { timeout: 60_000 }).toBe(5);
  // All five are in the builder's list on the laptop, but the stored list of recent ones must stay
  // short on both devices.
  for (const page of [desk, laptop])
    expect((await savedDocs(page)).length, 'the recent ones').toBeLessThan(3);
});

test('an empty list from the account never takes the place of a full one', async () => {
  // This is added to the end of the account's script. It wraps bindSync so that an event with the
  // tool's name hands the builder an empty list, just as an answer from the account would.
  const listen = `{
    const { bindSync } = CloudAccount;
    CloudAccount.bindSync = (tool, binding) => (addEventListener(tool, () => binding.setLocal([])), bindSync(tool, binding));
  }`;
  const withListener = async (route: Route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: `${await response.text()}\n${listen}` });
  };
  const page = await openBuilder([docA], { replies: { '**/shared/account.js': withListener } });
  // The listener has to be there before the event is sent, or the warning could pass unheard.
  const warning = page.waitForEvent('console', (message) => message.type() === 'warning');
  await page.evaluate(() => window.dispatchEvent(new Event('sermon_builder_docs')));
  expect([(await warning).text(), await ids(page)]).toEqual([
    expect.stringContaining('refusing to overwrite 1 local'),
    ['a'],
  ]);
});

test('a document is shared with a friend, unless it is too large', async () => {
  const [user, friend] = [await signUp(service), await signUp(service)];
  const friendship = { requester_id: user.id, addressee_id: friend.id, status: 'accepted' };
  // The friendship is entered as accepted with the service's own key, which spares the test the
  // request and the answer to it.
  await newClient(service, service.serviceKey).from('friendships').insert(friendship);
  const page = await openBuilder([docA, { id: 'large', theme: 'x'.repeat(270_000) }], await signedIn(user));
  const says = (text: string) => expect.poll(() => page.locator('.hub-toast').textContent()).toBe(text);
  await page.locator('#btnShareFriend').click();
  // Nobody is chosen yet, so this first click must send nothing.
  await page.locator('#bxShareFriendBtn').click();
  await says('Please select a friend');
  await page.getByRole('radio').check();
  await page.locator('#bxShareFriendBtn').click();
  await says('Shared with friend!');

  // Its theme alone has 270,000 letters, more than the 262,144 bytes of 256 KB.
  await page.evaluate(() => window.BX_App?.openDoc('large'));
  await page.locator('#btnShareFriend').click();
  await page.getByRole('radio').check();
  await page.locator('#bxShareFriendBtn').click();
  await says('This item is too large to share (256 KB max).');

  // Without a connection, nobody is told that they have no friends.
  await page.route('**/friendships*', (route) => route.abort());
  await page.keyboard.press('Escape');
  await page.locator('#btnShareFriend').click();
  await says("Couldn't load your friends. Please try again.");
  const { data } = await friend.client.from('document_shares').select('doc_type, doc_snapshot');
  // The list has to match in length too: one document has arrived, and neither the click without a
  // friend nor the large document has left a row.
  expect(data).toMatchObject([{ doc_type: 'builder_doc', doc_snapshot: { id: 'a' } }]);
});
