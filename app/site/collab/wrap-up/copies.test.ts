/*
 * Plays the end of a session in browser pages of several users, and compares the documents that
 * each is left with. An owner shares one sermon, others write in it through the session's panel,
 * and a page may lose its line, close or reload around the end. What counts in the end is what
 * each page has in its localStorage. The copies catch up by timers, so the tests run the pages'
 * clocks forward and poll until the answers of the service are in.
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
 * Both sections say the same, so an untouched text reads "Abide. Abide." and each added word shows
 * in which section it landed.
 */
const vine = {
  id: 'd_vine',
  type: 'sermon',
  title: 'The True Vine',
  writingStyle: 'standard',
  sections: ['s_1', 's_2'].map((id) => ({ id, kind: 'point', title: id, notes: 'Abide.', verses: [] })),
};

/**
 * Waits until the account is ready, since the id of a copy is made from the user's id. Tests that
 * reload a page to put it on a weak line wait for it once more.
 */
async function openAs(user: TestUser, address: string, storage = {}): Promise<Page> {
  const options = await signedIn(user, { storage, viewport: { width: 1440, height: 900 } });
  const page = await openPage(address, options);
  await page.evaluate(() => window.CloudAccount?.ready);
  return page;
}
const field = (page: Page, id: string) => page.locator(`.qv-collab-panel [data-section="${id}"]`);
const editor = (page: Page, id: string) => page.locator(`[data-sid="${id}"] .bx-editor-content`);

/** Starts a session, lets all write in the host's document, and brings the others in. */
async function begin(host: Page, others: Page[]): Promise<void> {
  await studyTogether(host, ...others);
  await shareToWrite(host, 'The True Vine');
}

/**
 * With no words it only opens the panel and leaves the caret at the end of the section. A test
 * does so before it cuts the line, and then types on the keyboard without opening anything.
 */
async function write(page: Page, id: string, words: string): Promise<void> {
  await page.evaluate(() => window.QvCollabPanel?.open('mirror'));
  await field(page, id).press('Control+End');
  await page.keyboard.type(words);
}

/**
 * Fits only a wrap-up that finds exactly one document to keep, as the text it looks for says so.
 * It returns once the dialog is gone, so that the next step meets the page itself.
 */
async function save(page: Page): Promise<void> {
  await saveFound(page, '1 document saved to Builder');
  await page.clock.runFor(3000);
  await page.getByRole('dialog', { name: 'Session Complete' }).waitFor({ state: 'detached' });
}

/** The user's documents, each as its id and what its sections say. */
const docs = (page: Page) =>
  page.evaluate(() => {
    // Joins the text parts of notes that are stored as JSON: parts with "Abide." and " Cara" give
    // "Abide. Cara".
    const letters = (notes: string) =>
      [...notes.matchAll(/"text":"([^"]*)"/g)].map(([, text]) => text).join('');
    const stored: { id: string; sections: { notes: string }[] }[] = JSON.parse(
      localStorage.bx_docs_v1 ?? '[]',
    );
    // Plain notes have no such parts and are given as they are. So are JSON notes without any
    // words, which then show as raw JSON and not as an empty string.
    return stored.map(({ id, sections }) => [id, ...sections.map(({ notes }) => letters(notes) || notes)]);
  });
/**
 * Gives one string for each document, its sections joined by a space: "Abide. Cara Abide. Ben" is
 * s_1 with Cara's word, then s_2 with Ben's.
 */
const texts = async (page: Page) => (await docs(page)).map(([, ...sections]) => sections.join(' '));

// Four ways to go home: Ben stays to the end, Cara is on another page when it comes, Dan has no
// line, and Ben's second device changes the copy before Dan's words arrive.
test('the evening goes home with everybody, also with who was in the notebook or had no line', async () => {
  const ann = await openAs(await signUpAs('Ann'), '/builder/', withDocs(vine));
  const userBen = await signUpAs('Ben');
  const ben = await openAs(userBen, '/read/');
  const cara = await openAs(await signUpAs('Cara'), '/read/');
  const dan = await openAs(await signUpAs('Dan'), '/read/');
  const weak = await weakLine(dan);
  await dan.reload();
  await dan.evaluate(() => window.CloudAccount?.ready);
  await begin(ann, [ben, cara, dan]);
  await write(cara, 's_1', ' Cara');
  // She leaves in mid-word, for a tool that takes no part in sessions.
  await cara.goto(new URL('/notebook/', cara.url()).href);
  await expect.poll(() => editor(ann, 's_1').innerText()).toBe('Abide. Cara');
  await write(dan, 's_1', '');
  // Dan must have Cara's word before his line is cut, so that his own follows it in the text.
  await expect.poll(() => field(dan, 's_1').inputValue()).toBe('Abide. Cara');
  await weak.cut();
  await dan.keyboard.type(' Dan');
  await write(ben, 's_2', ' Ben');
  await ann.evaluate(() => window.QvCollab?.endSession());
  await press(ann, 'Skip — close session');
  await ann.clock.runFor(1000);
  await save(ben);
  expect(await texts(ben)).toEqual(['Abide. Cara Abide. Ben']);
  const title = await ben.evaluate(() => JSON.parse(localStorage.bx_docs_v1)[0].title);
  expect(title).toMatch(/^The True Vine · Ann, .*\d{4}/);

  // The wrap-up is still offered when she comes back to a tool that takes part in sessions, though
  // the session ended without her.
  await cara.goto(new URL('/read/', cara.url()).href);
  await save(cara);
  expect(await texts(cara)).toEqual(['Abide. Cara Abide. Ben']);
  // Ben goes on at another device.
  await settle(ben);
  await ben.goto('about:blank');
  // The same user at a second device finds the copy that was saved on the first. By writing in it
  // they make it a touched copy, which gets additions only and is not renewed as a whole.
  const laptop = await openAs(userBen, '/builder/');
  await editor(laptop, 's_1').press('Control+End');
  await laptop.keyboard.type(' For me.');
  // A section emptied on purpose must stay empty when the last words come.
  await editor(laptop, 's_2').fill('');
  await laptop.clock.runFor(3000);
  weak.mend();
  await dan.clock.runFor(10_000);
  await save(dan);
  expect(await texts(dan)).toEqual(['Abide. Cara Dan Abide. Ben']);

  // What Dan wrote without a line follows, beside what somebody has written for themselves.
  await cara.goto(new URL('/builder/', cara.url()).href);
  // Cara has not written in her copy since she saved it, so it is brought up to the shared text as
  // a whole.
  await expect.poll(() => texts(cara)).toEqual(['Abide. Cara Dan Abide. Ben']);
  // A minute is the longest pause that is set between two looks, so each round lets one fall due.
  // Only the beginning is compared, because the emptied section may show as raw JSON; the two
  // lines after this read both sections from the screen.
  await expect
    .poll(() => laptop.clock.runFor(60_000).then(() => texts(laptop)), { interval: 1000 })
    .toEqual([expect.stringContaining('Abide. Cara Dan For me. ')]);
  expect(await editor(laptop, 's_1').innerText()).toBe('Abide. Cara Dan For me.');
  expect((await editor(laptop, 's_2').innerText()).trim()).toBe('');
});

// Ben's last word is held only by his browser when the session ends. It has to enter his copy when
// he returns, and then Ann's own document, in which she has written meanwhile.
test('what Ben wrote without a line before his page closed stays in his copy, and reaches Ann after the end', async () => {
  const ann = await openAs(await signUpAs('Ann'), '/builder/', withDocs(vine));
  const ben = await openAs(await signUpAs('Ben'), '/read/');
  const weak = await weakLine(ben);
  await ben.reload();
  await ben.evaluate(() => window.CloudAccount?.ready);
  await begin(ann, [ben]);
  await write(ben, 's_1', '');
  await weak.cut();
  await ben.keyboard.type(' Ben');
  const address = ben.url();
  await ben.goto('about:blank');
  await ann.evaluate(() => window.QvCollab?.endSession());
  await press(ann, 'Skip — close session');
  await ann.clock.runFor(10_000);
  // Ann writes at the start of the section that Ben has added to at its end, so a merge that
  // replaced the whole section would lose one of the two.
  await editor(ann, 's_1').press('Control+Home');
  await ann.keyboard.type('Ann: ');
  await ann.clock.runFor(10_000);

  weak.mend();
  await ben.goto(address);
  await save(ben);
  await ben.clock.runFor(20_000);
  await ann.clock.runFor(30_000);
  await expect.poll(() => texts(ann)).toEqual(['Ann: Abide. Ben Abide.']);
  expect(await editor(ann, 's_1').innerText()).toBe('Ann: Abide. Ben');
  await ann.reload();
  // Another minute after a reload shows that Ben's word isn't added a second time, and that "Ann:
  // " doesn't reach his copy.
  await ann.clock.runFor(60_000);
  expect([await texts(ann), await texts(ben)]).toEqual([['Ann: Abide. Ben Abide.'], ['Abide. Ben Abide.']]);
});

// The laptop is a second device of the owner. Its " away" belongs to the session and its "
// Private." doesn't, though both are sent only after the end.
test('what Ann’s laptop wrote without a line before its page closed reaches Ben after the end, and nothing that she writes for herself', async () => {
  const user = await signUpAs('Ann');
  const [desk, ben] = [
    await openAs(user, '/builder/', withDocs(vine)),
    await openAs(await signUpAs('Ben'), '/read/'),
  ];
  // The document has to reach the account first, or the laptop would open a builder without it.
  await settle(desk);
  const laptop = await openAs(user, '/builder/');
  const weak = await weakLine(laptop);
  await laptop.reload();
  await editor(laptop, 's_1').waitFor();
  await begin(desk, [ben]);
  await write(ben, 's_2', '');
  await settle(desk);
  await editor(laptop, 's_1').press('Control+End');
  await laptop.keyboard.type(' Laptop');
  await settle(laptop);
  await expect
    .poll(() => laptop.clock.runFor(1000).then(() => field(ben, 's_1').inputValue()))
    .toBe('Abide. Laptop');

  // Cut only once Ben has " Laptop", so that " away" alone is outstanding.
  await weak.cut();
  await laptop.keyboard.type(' away');
  await laptop.clock.runFor(3000);
  const address = laptop.url();
  await laptop.goto('about:blank');
  await desk.evaluate(() => window.QvCollab?.endSession());
  await press(desk, 'Skip — close session');
  await save(ben);
  expect(await texts(ben)).toEqual(['Abide. Laptop Abide.']);
  // Still without a line, the laptop opens the document again after the session was ended at the
  // desk, and writes on in it.
  await laptop.goto(address);
  await editor(laptop, 's_2').press('Control+End');
  await laptop.keyboard.type(' Private.');
  await laptop.clock.runFor(3000);
  weak.mend();
  await lookAgain(laptop);
  await expect
    .poll(() => ben.clock.runFor(60_000).then(() => texts(ben)), { interval: 1000 })
    .toEqual(['Abide. Laptop away Abide.']);
  // The devices look in turn, so that each gets what the other has brought to the account; both
  // must end with the late word and the private one.
  for (const page of [laptop, desk, laptop]) await lookAgain(page);
  for (const page of [laptop, desk])
    await expect.poll(() => texts(page)).toEqual(['Abide. Laptop away Abide. Private.']);
});

test('what others delete in a session comes back for good, and what they delete after its end goes from nobody', async () => {
  const ann = await openAs(await signUpAs('Ann'), '/builder/', withDocs(vine));
  const [ben, mal] = [
    await openAs(await signUpAs('Ben'), '/read/'),
    await openAs(await signUpAs('Mal'), '/read/'),
  ];
  const weak = await weakLine(mal);
  await mal.reload();
  await mal.evaluate(() => window.CloudAccount?.ready);
  await begin(ann, [ben, mal]);
  await write(ben, 's_1', ' Remain in the vine, and bear much fruit.');
  // Ann's document must have held the words before Mal deletes them, or there would be nothing to
  // restore.
  await expect.poll(() => texts(ann)).toEqual([expect.stringContaining('much fruit.')]);
  await write(mal, 's_1', '');
  await expect.poll(() => field(mal, 's_1').inputValue()).toContain('much fruit.');
  await field(mal, 's_1').fill('');
  await expect.poll(() => texts(ann)).not.toEqual([expect.stringContaining('fruit')]);
  await weak.cut();
  // Without a line, Mal replaces "Abide." by "Nothing.", which is a deletion and an addition in
  // one.
  await field(mal, 's_2').fill('Nothing.');

  await ann.evaluate(() => window.QvCollab?.endSession());
  await press(ann, 'Skip — close session');
  await ann.clock.runFor(10_000);
  await save(ben);
  await ann.evaluate(() => window.BX_App?.openSnapshots());
  // This snapshot was taken when words of the document went by somebody else's hand during the
  // session.
  const deleted = ann.locator('.bx-snapshot', { hasText: 'Before others deleted text' });
  await deleted.getByText('Restore').click();
  await press(ann, 'OK');
  const restored = 'Abide. Remain in the vine, and bear much fruit.';
  await expect.poll(() => texts(ann)).toEqual([`${restored} Abide.`]);

  weak.mend();
  await mal.clock.runFor(20_000);
  // Shortly after the end, a look that finds a changed text only notes it, and a later one takes
  // it in once it has rested for ten seconds. Hence two rounds for each page.
  for (const page of [ann, ben, ann, ben]) await page.clock.runFor(60_000);
  // Of Mal's late change only the addition arrives: s_2 reads "Abide. Nothing.", and the restored
  // s_1 stays.
  await expect.poll(() => texts(ann)).toEqual([`${restored} Abide. Nothing.`]);
  await expect.poll(() => texts(ben)).toEqual([expect.stringMatching(/ Abide\. Nothing\.$/)]);
});

// Here Ben is the host and Ann, who shares her document, leaves while the session goes on.
test('what Ann writes for herself once she has left reaches nobody, also where her page closed before the wrap-up', async () => {
  const ann = await openAs(await signUpAs('Ann'), '/builder/', withDocs(vine));
  const ben = await openAs(await signUpAs('Ben'), '/read/');
  await studyTogether(ben, ann);
  await shareToWrite(ann, 'The True Vine');
  await write(ben, 's_1', ' In him.');
  await expect.poll(() => editor(ann, 's_1').innerText()).toBe('Abide. In him.');
  await ann.evaluate(() => window.QvCollab?.leaveSession());
  const wrapUp = ann.getByRole('dialog', { name: 'Session Complete' });
  await wrapUp.waitFor();

  // The wrap-up is open but not closed at this point, and what she types next must already count
  // as her own.
  await ann.reload();
  await editor(ann, 's_1').press('Control+End');
  await ann.keyboard.type(' For me.');
  await ann.clock.runFor(10_000);
  await press(wrapUp, 'Skip — close session');
  await ann.clock.runFor(1000);
  await editor(ann, 's_1').press('Control+End');
  await ann.keyboard.type(' Alone.');
  await settle(ann);
  await expect.poll(() => texts(ann)).toEqual(['Abide. In him. For me. Alone. Abide.']);
  await ben.reload();
  await write(ben, 's_2', ' Ben');
  await ben.clock.runFor(5000);
  // Ben goes on in the shared text as Ann left it. Her document takes nothing from him either,
  // since last words are awaited for it only when the session has ended.
  expect(await field(ben, 's_1').inputValue()).toBe('Abide. In him.');
  expect(await texts(ann)).toEqual(['Abide. In him. For me. Alone. Abide.']);
});

test('a week later Ben suggests what he has added to his copy, and Ann’s words of the meantime stay', async () => {
  const ann = await openAs(await signUpAs('Ann'), '/builder/', withDocs(vine));
  const ben = await openAs(await signUpAs('Ben'), '/read/');
  await begin(ann, [ben]);
  await write(ben, 's_1', ' In him.');
  await expect.poll(() => editor(ann, 's_1').innerText()).toBe('Abide. In him.');
  await ann.evaluate(() => window.QvCollab?.endSession());
  await press(ann, 'Skip — close session');
  await save(ben);
  // Drops " In him.", which Ben's copy keeps. Accepting his suggestion later must add " Much
  // fruit." without bringing this back.
  await editor(ann, 's_1').fill('Ann: Abide.');
  await ann.clock.runFor(3000);

  await ben.goto(new URL('/builder/', ben.url()).href);
  await begin(ann, [ben]);
  await ben.clock.runFor(2000);
  await press(ben, 'Skip for now');
  await editor(ben, 's_1').press('Control+End');
  await ben.keyboard.type(' Much fruit.');
  await editor(ben, 's_2').click();
  await ben.locator('#block_s_1').getByRole('button', { name: 'Suggest to Ann' }).click();
  await ann.locator('.qv-collab-suggest-words ins').getByText('Much fruit.').waitFor();
  await ann.locator('.qv-collab-suggest-accept').click();
  await expect.poll(() => editor(ann, 's_1').innerText()).toBe('Ann: Abide. Much fruit.');
});

// Ann changes both sections after Dan has gone, so both differ from his copy, but only s_2 has
// words of his.
test('Dan, who left the first evening early, is asked to suggest only what he has written', async () => {
  const ann = await openAs(await signUpAs('Ann'), '/builder/', withDocs(vine));
  const dan = await openAs(await signUpAs('Dan'), '/read/');
  await begin(ann, [dan]);
  await write(dan, 's_1', '');
  // With void, evaluate gets no promise to wait for, and save then waits for the wrap-up itself.
  await dan.evaluate(() => void window.QvCollab?.leaveSession());
  await save(dan);
  await ann.evaluate(() => window.QvCollab?.endSession());
  await press(ann, 'Skip — close session');
  for (const id of ['s_1', 's_2']) await editor(ann, id).fill('Ann: Abide.');
  await ann.clock.runFor(3000);

  await dan.goto(new URL('/builder/', dan.url()).href);
  await begin(ann, [dan]);
  await dan.clock.runFor(2000);
  await press(dan, 'Skip for now');
  await editor(dan, 's_2').press('Control+End');
  await dan.keyboard.type(' Much fruit.');
  await editor(dan, 's_1').click();
  const suggest = (id: string) => dan.locator(`#block_${id}`).getByRole('button', { name: 'Suggest to Ann' });
  // The button of s_2 has to be there first. Otherwise none at s_1 might only mean that the page
  // had not got so far.
  await suggest('s_2').waitFor();
  expect(await suggest('s_1').count()).toBe(0);
});

test('Ben shares his copy a week later, and what Cara writes in hers stays there', async () => {
  const [ann, ...users] = await Promise.all(['Ann', 'Ben', 'Cara'].map(signUpAs));
  // Ben and Cara each have a copy of Ann's document with the same title, and Ann takes no part.
  // Only the recorded owner and id tell that Cara's copy wasn't made from what Ben shares.
  const copyOf = { owner: ann?.id, id: 'd_vine', row: 'earlier', kept: '' };
  const [ben, cara] = (await Promise.all(
    users.map((user) => openAs(user, '/builder/', withDocs({ ...vine, id: `d_${user.id}`, copyOf }))),
  )) as [Page, Page];
  await begin(ben, [cara]);
  await cara.clock.runFor(2000);
  await press(cara, 'Skip for now');
  await editor(ben, 's_1').press('Control+End');
  await ben.keyboard.type(' again');
  await editor(cara, 's_1').press('Control+End');
  await cara.keyboard.type(' for me');
  await editor(cara, 's_2').click();
  const later = async (page: Page) => {
    await page.clock.runFor(3000);
    return texts(page);
  };
  await expect.poll(() => later(ben), { interval: 1000 }).toEqual(['Abide. again Abide.']);
  await expect.poll(() => later(cara), { interval: 1000 }).toEqual(['Abide. for me Abide.']);
  // Ben's page was read before Cara's was polled, so it is read again to catch a word of hers that
  // came late.
  await ben.clock.runFor(3000);
  expect(await texts(ben)).toEqual(['Abide. again Abide.']);
  expect(await cara.locator('.qv-collab-suggest-actions').count(), 'it is no copy of Ben’s').toBe(0);
});
