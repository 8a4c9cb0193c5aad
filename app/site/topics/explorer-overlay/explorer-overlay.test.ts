/*
 * Drives the overlay in a browser as a user would, and checks what is seen on the page, what is
 * stored on the device and what comes back with an account. The steps of a test build on one
 * another: the same page carries its search text, lists and drafts from one step to the next, so
 * they can't be reordered freely. Outages and late replies are staged by answering requests in
 * place of the server, and a second page in the same context stands for another window, as both
 * share their storage.
 */
import { text } from 'node:stream/consumers';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { openModule, openPage, outage, type PageOptions } from '../../../../tools/testing/page';
import { lateSaves, service, signedIn } from '../../../../tools/testing/service';
import { asStorage, exhaustDevice, stored } from '../../../../tools/testing/storage';
import { type JournalNote, noteId } from '../core/journal';
import type { ZanExplorerOverlay } from './types';

type Opening = Parameters<ZanExplorerOverlay['open']>[0];

const body =
  '<link rel="stylesheet" href="/shared/tokens.css"><link rel="stylesheet" href="/shared/hub-chrome.css">';

/** Opens the overlay on a page without the topic search and the question parser, unless `others` names them. */
async function openOverlay(
  opening: Opening,
  options: PageOptions = {},
  others: string[] = [],
): Promise<Page> {
  // The other modules are named before the overlay. Options come after the default body and may
  // replace it.
  const page = await openModule([...others, 'shared/explorer-overlay'], { body, ...options });
  await open(page, opening);
  return page;
}

/**
 * If the overlay is absent this does nothing, and the test fails at the next thing it waits for.
 */
const open = (page: Page, opening: Opening) =>
  page.evaluate((how) => window.ZanExplorerOverlay?.open(how), opening);
/**
 * Takes the first match, as many cards carry the same buttons. A name given as text matches any
 * part of the label, regardless of case.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name }).first().click();
const notice = (page: Page) => page.textContent('.hub-toast');
/**
 * Gives undefined while nothing is stored under the key, so a poll can wait for the first value.
 */
const storedRefs = async (page: Page, key: string) =>
  (await stored(page, key))?.map(({ ref }: { ref: string }) => ref);

async function enter(page: Page, field: string, text: string): Promise<void> {
  await page.fill(field, text);
  await page.press(field, 'Enter');
}

/**
 * Makes one data file fail until end is called, which lets a test check the failure and the
 * recovery on the same page.
 */
function withoutFile(file: string) {
  const { reply, end } = outage();
  return { replies: { [`**/sermon/${file}`]: reply }, end };
}

test('a question leads to a topic, and its verse into the reader', async () => {
  // The permissions are needed to read back what the Copy button has written.
  const page = await openPage('/read/', { permissions: ['clipboard-read', 'clipboard-write'] });
  await page.locator('#v-1').waitFor();
  await open(page, undefined);
  // Typed without choosing a field first, so this also checks that the search box has the focus on
  // opening.
  await page.keyboard.type('what does the bible say about forgiveness');
  await page.locator('.zan-eov-match', { hasText: 'FORGIVENESS' }).click();

  const verse = page.locator('.zan-eov-verse', { hasText: 'Matthew 18:21-35' });
  await verse.getByRole('button', { name: 'Copy' }).click();
  // The s flag lets the dots run across the line breaks between the copied verses.
  expect(await page.evaluate(() => navigator.clipboard.readText())).toMatch(
    /^Matthew 18:21-35 — 21\. Then came Peter .*\n22\. Jesus saith .* every one his brother their trespasses\. \(KJV\)$/s,
  );
  await verse.getByRole('button', { name: 'Open in reader' }).click();
  await page.waitForURL('**/read/#b=MAT&c=18&v=21-35');
  // A mark that a fresh load of the page would wipe out. It is still there after going to Luke, so
  // the reader changed its place without loading again.
  await page.evaluate('window.isSamePage = true');
  await open(page, undefined);
  await page.locator('.zan-eov-ref', { hasText: 'Luke 17:3' }).first().click();
  await page.waitForURL('**/read/#b=LUK&c=17&v=3*');
  expect(await page.evaluate('window.isSamePage'), 'a page that reads aloud goes on').toBe(true);
  // The overlay has closed and given the page its scrolling back.
  expect(await page.evaluate(() => document.body.style.overflow)).toBe('');

  // Opened without a wish, the overlay shows the topic last seen, which has the link to ENEMY.
  await open(page, undefined);
  await press(page, 'See also: ENEMY →');
  await page.getByRole('heading', { name: 'ENEMY', exact: true }).waitFor();
  await press(page, '← Back to search');
  // The search text has outlasted the visits to the topics.
  expect(await page.inputValue('#eqbox')).toBe('what does the bible say about forgiveness');
  await enter(page, '#eqbox', 'law -grace');
  await expect.poll(() => page.locator('.zan-eov-match .hub-title').first().textContent()).toBe('LAW');
});

test('a long topic goes on where a book failed, and words that name no topic are searched for', async () => {
  const { replies, end } = withoutFile('v/96-REV.json');
  const page = await openOverlay({ topic: 'xyzzy' }, { replies });
  // A name that is no topic lands in the search box instead of ending in an error.
  await expect.poll(() => page.inputValue('#eqbox')).toBe('xyzzy');
  await open(page, { topic: 'love' });
  await page.getByText('Could not load verse text.').waitFor();
  end();
  await press(page, 'Retry');
  // Counting any sooner would miss the verses that are still to be drawn.
  await page.getByText('Loading verses…').waitFor({ state: 'detached' });
  // The line under the title gives the number of references and then of sub-topics. Both must
  // agree with what is drawn, so that nothing is lost or doubled where the loading went on after
  // the failure.
  const [references, subTopics] =
    (await page.textContent('.zan-eov-title p'))?.match(/\d+/g)?.map(Number) ?? [];
  expect(await page.locator('.zan-eov-verse').count()).toBe(references);
  expect(await page.locator('.zan-eov-sub-topic').count()).toBe(subTopics);

  // Misspelt on purpose: it matches no topic exactly, yet the search must still offer the right
  // one.
  await open(page, { topic: 'forgivness' });
  await page
    .getByRole('button', { name: /^FORGIVENESS/ })
    .first()
    .click();
  await page.getByRole('heading', { name: 'FORGIVENESS', exact: true }).waitFor();
  // Presses the first such button on the page, which belongs to Ephesians 4:32.
  await press(page, '▼ To Builder Tray');
  await expect.poll(() => notice(page)).toBe('Added Ephesians 4:32 to Builder Tray');
});

test('four passages are compared, and nothing is kept of one that could not be loaded', async () => {
  const KEY = 'zan_eov_compare_v1';
  const { replies, end } = withoutFile('v/75-ROM.json');
  // Neither stored entry has a textual reference, so both must be passed over and the list begins
  // empty.
  const page = await openOverlay({ tab: 'compare' }, { replies, storage: { [KEY]: '[null, {"ref": 7}]' } });
  // All the calls start at once; that the verses are still stored in the order asked for is owed
  // to the queue in createCompare.
  const add = (...refs: string[]) =>
    page.evaluate((all) => Promise.all(all.map((ref) => window.ZanExplorerOverlay?.addToCompare(ref))), refs);

  await enter(page, '#eovCmpIn', '1 Cor 13:4-');
  expect(await notice(page)).toMatch('Could not parse that reference.');
  expect(await page.inputValue('#eovCmpIn')).toBe('1 Cor 13:4-');
  // It stays to be corrected, and gives way to another one.
  await page.keyboard.type('1 Cor 13:4-7');
  await page.keyboard.press('Enter');
  expect(await page.inputValue('#eovCmpIn')).toBe('');
  // Refused for three different reasons: there is no such book, the verse is already listed, and
  // the file for Romans fails.
  expect(await add('Hezekiah 3:16', '1 Cor 13:4-7', 'Rom 8:28')).toEqual([false, false, false]);
  expect(await notice(page)).toMatch('Could not load verse text.');
  // The reference typed into the form is stored with the book's full name, while those given to
  // addToCompare below stay as they were written.
  expect(await stored(page, KEY)).toEqual([
    {
      ref: '1 Corinthians 13:4-7',
      txt: expect.stringMatching(/^Charity suffereth long.*iniquity.*endureth all things\.$/),
    },
  ]);

  end();
  // One verse is there already, so three more make four and the last is refused.
  expect(await add('Ps 119:105', 'Rom 8:28', 'Jude 24', '1 Cor 1:1')).toEqual([true, true, true, false]);
  expect(await notice(page)).toBe('Compare holds 4 verses. Remove one to add another.');
  // After the first click the next column moves under the pointer; the second click must not
  // remove it as well.
  await page.getByRole('button', { name: 'Remove Ps 119:105' }).dblclick();
  expect(await storedRefs(page, KEY)).toEqual(['1 Corinthians 13:4-7', 'Rom 8:28', 'Jude 24']);

  // Three verses are left, so there is room. A verse that doesn't exist is kept with an empty text
  // and says so in its column.
  await add('John 3:99');
  expect(await page.locator('.zan-eov-column p').last().innerText()).toBe('(verse unavailable)');
});

test('a rail looks up cross-references; without the curated ones there are still the topics', async () => {
  const { replies, end } = withoutFile('xrefs.js');
  const page = await openPage('/strongs/', { replies });
  await page.getByRole('tab', { name: 'X-Refs' }).click();
  await page.getByPlaceholder('e.g. John 3:16').fill('John 3:16');
  await press(page, 'Find related verses');
  const notes = page.locator('.zan-eov-verse small');
  expect(await page.textContent('.zan-eov-title h3')).toBe('John 3:16');
  expect(await page.textContent('.zan-eov-tab.active')).toBe('Cross-Refs');
  // With the curated file failing, even the first verse comes from the topics.
  expect(await notes.first().textContent()).toMatch(/^shares \d+ topics$/);

  end();
  // The same reference is looked up again, and this time the curated list must be fetched anew,
  // not remembered as empty.
  await page.click('#eovXrGo');
  await page.getByText('curated cross-reference').first().waitFor();
  // Joins the first letters of the notes, c for curated and s for shares: there must be exactly
  // 25, the limit of the ranking, with all the curated ones in front.
  expect((await notes.allTextContents()).map((note) => note[0]).join('')).toMatch(/^(?=.{25}$)c+s*$/);

  // Two passages in one reference share a title, but each is quoted on its own.
  await enter(page, '#eovXrIn', 'Romans 8:28, 38-39');
  await expect.poll(() => page.textContent('.zan-eov-title h3')).toBe('Romans 8:28, 38-39');
  expect(await page.locator('.zan-eov-anchor b').allTextContents()).toEqual([
    'Romans 8:28:',
    'Romans 8:38-39:',
  ]);

  // The bold part of a chip is the topic's name, which must become the title once the overlay has
  // changed to the topics tab.
  const chip = page.locator('.zan-eov-topics button').first();
  const topic = await chip.locator('b').textContent();
  await chip.click();
  await expect.poll(() => page.textContent('.zan-eov-title h3')).toBe(topic);
  expect(await page.textContent('.zan-eov-tab.active')).toBe('Search / Topics');
});

test('verses are learnt card by card, however many there are', async () => {
  const KEY = 'zan_eov_mem_v1';
  const list = Array.from({ length: 100 }, (_, index) => ({
    ref: `Ps 119:${index + 1}`,
    txt: 'Blessed',
    added: index,
  }));
  const page = await openOverlay({ tab: 'mem' }, { storage: { [KEY]: JSON.stringify(list) } });
  const card = page.locator('.zan-eov-flashcard');
  // The text is on the page even while hidden, so the blur in its computed style is what tells
  // whether it can be read.
  const blur = () => card.locator('p').evaluate((text) => getComputedStyle(text).filter);

  await page.evaluate(() => window.ZanExplorerOverlay?.addToMemorize('John 11:35'));
  // The same verse in another spelling: the list grows from 100 to 101, not to 102.
  await enter(page, '#eovMemIn', 'jn 11:35');
  await page.getByRole('button', { name: 'Remove John 11:35' }).waitFor();
  expect(await storedRefs(page, KEY)).toMatchObject({ length: 101, 0: 'Ps 119:1', 100: 'John 11:35' });

  // Going back from the first card leads round to the last.
  await press(page, '← Prev');
  expect(await card.innerText()).toMatch(/^John 11:35 101 \/ 101\s+Jesus wept\./);
  expect(await blur()).toMatch('blur');
  await press(page, 'Reveal');
  await expect.poll(blur).toBe('none');
  await press(page, 'Remove John 11:35');
  // With the last card removed, the view goes on at the first.
  expect(await card.getByRole('heading').innerText()).toBe('Ps 119:1 1 / 100');
  // One entry may name several verses, which are appended in the order given: 100 and two make
  // 102.
  await enter(page, '#eovMemIn', 'jn 14:6; acts 4:12');
  await expect
    .poll(() => storedRefs(page, KEY))
    .toMatchObject({ length: 102, 100: 'John 14:6', 101: 'Acts 4:12' });

  // The chapter ends before verse 15, so the entry is refused with the reason, stays in the field
  // to be corrected, and leaves the list as it was.
  await enter(page, '#eovMemIn', '1 Cor 13:15');
  expect(await notice(page)).toBe('1 Corinthians 13 has 13 verses.');
  expect(await page.inputValue('#eovMemIn')).toBe('1 Cor 13:15');
  expect(await storedRefs(page, KEY)).toHaveLength(102);
});

test('the journal is exported, and comes back with the account, as do the verses to learn', async () => {
  const user = await signUp(service);
  const page = await openOverlay({ tab: 'journal' }, await signedIn(user), ['shared/account']);
  await page.fill('#eovJrRef', 'romans 5 6 to 8');
  await page.fill('#eovJrTxt', 'Love <b>gives</b>.');
  // Closes the overlay with the note unsaved; the Save note button pressed after reopening works
  // on the draft that was kept.
  await page.keyboard.press('Escape');
  await open(page, undefined);
  expect(await page.innerText('.zan-eov-streak strong')).toBe('1');
  await press(page, 'Save note');
  // The waiting starts together with the click, as a download that begins sooner would be missed.
  const [file] = await Promise.all([page.waitForEvent('download'), press(page, '⤓ Export all')]);
  expect(file.suggestedFilename()).toBe('study-journal.md');
  // The loosely typed reference has been put in order, and the markup in the note is exported as
  // the plain characters that were typed.
  expect(await text(await file.createReadStream())).toMatch(
    /^# Study Journal\n\n## .+ — Romans 5:6-8\n\nLove <b>gives<\/b>\.\n$/,
  );
  const about = page.locator('.zan-eov-note').getByRole('link', { name: 'Romans 5:6-8' });
  expect(await about.getAttribute('href')).toBe('/read/?ref=Romans%205%3A6-8');
  await page.evaluate(() => window.ZanExplorerOverlay?.addToMemorize('Rom 8:28'));
  await expect.poll(() => storedRefs(page, 'zan_eov_mem_v1')).toEqual(['Rom 8:28']);

  // Begun but not saved, to check that a draft doesn't outlast the account that wrote it.
  await page.fill('#eovJrTxt', 'For nobody else');
  // The void keeps evaluate from waiting for the sign-out, which goes on only when the question
  // pressed next has been answered.
  await page.evaluate(() => void window.CloudAccount?.signOut());
  await press(page, 'Sign out and lose them');
  await page.getByText('No notes yet.').waitFor();
  await expect.poll(() => page.inputValue('#eovJrTxt')).toBe('');
  await page.keyboard.press('Escape');
  await press(page, 'Sign In');
  await page.getByLabel('Email').fill(user.email);
  await page.getByLabel('Password').fill(user.password);
  await page.keyboard.press('Enter');
  await page.getByLabel('Password').waitFor({ state: 'hidden' });
  // Both the note and the verse were cleared or left behind at the sign-out, so what is seen from
  // here on has come with the account.
  await open(page, undefined);
  await page.getByText('Love <b>gives</b>.').waitFor();
  await expect.poll(() => storedRefs(page, 'zan_eov_mem_v1')).toEqual(['Rom 8:28']);
});

test('a note that is being written is the same in all windows', async () => {
  const KEY = 'zan_eov_journal_draft_v1';
  const one = await openOverlay({ tab: 'journal' });
  // A page of the same context shares the storage of the first, and so acts as its second window.
  const other = await one.context().newPage();
  await other.goto('/read/');
  await other.evaluate(() => window.ZanExplorerOverlay?.open({ tab: 'journal' }));
  await one.fill('#eovJrTxt', 'Begun here');
  await expect.poll(() => other.inputValue('#eovJrTxt')).toBe('Begun here');

  // One window has written, and the other hasn't heard of it yet.
  await one.evaluate(
    (key) => localStorage.setItem(key, '{"ref":"John 3:16","text":"Begun here, ended there"}'),
    KEY,
  );
  // Both changes to "Begun here" must survive: this window puts "Well" in front, the stored text
  // has ", ended there" at its end, and the reference comes from storage too.
  await one.fill('#eovJrTxt', 'Well begun here');
  expect(await stored(one, KEY)).toMatchObject({ ref: 'John 3:16', text: 'Well begun here, ended there' });

  // Saving in one window empties the field in the other, so the same draft can't be saved a second
  // time there.
  await press(other, 'Save note');
  await expect.poll(() => one.inputValue('#eovJrTxt')).toBe('');
  expect(await stored(one, 'zan_eov_journal_v1')).toHaveLength(1);
});

test('no note gives way to a new one, and a full storage is told', async () => {
  const KEY = 'zan_eov_journal_v1';
  // A long journal, to show that a new note pushes none of the old ones out: 500 become 501.
  const notes = Array.from({ length: 500 }, (_, index) => ({ ref: '', text: `Note ${index}`, at: index }));
  const page = await openOverlay({ tab: 'journal' }, { storage: { [KEY]: JSON.stringify(notes) } }, [
    'shared/hub-chrome',
  ]);
  await page.fill('#eovJrTxt', 'One more');
  // The second click of the pair must not save another note, which the count of 501 confirms.
  await page.getByRole('button', { name: 'Save note' }).dblclick();
  expect([await notice(page), (await stored(page, KEY)).length]).toEqual(['Note saved', 501]);
  // Typed without a click, so the field must have kept or regained the focus after saving.
  await page.keyboard.type('Another');
  expect(await page.inputValue('#eovJrTxt')).toBe('Another');
  await page.getByRole('button', { name: 'Remove this note' }).first().click();
  // The note returns to its old place at the top, not merely to the list.
  await press(page, 'Undo');
  expect(await page.locator('.zan-eov-note').first().innerText()).toMatch('One more');

  // From here on nothing more can be stored. The text must stay in the field, and no note may
  // appear that hasn't been kept.
  await exhaustDevice(page);
  await page.fill('#eovJrTxt', 'One too many');
  await press(page, 'Save note');
  await expect.poll(() => notice(page)).toMatch('Storage is full');
  await expect.poll(() => page.inputValue('#eovJrTxt')).toBe('One too many');
  expect(await page.getByText('One too many').count()).toBe(0);
});

test('a linked note stays in the address while it is on its way, for whoever loads the page again', async () => {
  const user = await signUp(service);
  const data = [{ ref: '', text: 'Teach me', at: 1 }];
  const row = { user_id: user.id, tool: 'zan_eov_journal_v1', data };
  // Written straight into the account's table, so the device knows nothing of the note until its
  // saves arrive.
  expect((await user.client.from('user_saves').insert(row)).error).toBeNull();
  // Holds back the reply with the account's saves until letThrough is called.
  const { replies, letThrough } = lateSaves();
  const address = `/progress/#journal=${data.map(noteId)}`;
  const page = await openPage(address, await signedIn(user, { replies }));
  // The journal is drawn by now but the note hasn't come; the address is checked in just this
  // state.
  await page.locator('#eovJrTxt').waitFor();
  expect(page.url()).toMatch(address);
  letThrough();
  await page.locator('.zan-eov-note[aria-current]', { hasText: 'Teach me' }).waitFor();
  // Once the note has been found, the address is cleared of it.
  await expect.poll(() => page.url()).toMatch(/progress\/$/);
});

test('the note or verse to which a link has led stays in sight while others arrive', async () => {
  const notes = Array.from({ length: 300 }, (_, index) => ({
    ref: `Ps 119:${index + 1}`,
    text: `Note ${index}`,
    at: index + 1,
  }));
  // The same references as the notes, so that one linked entry can serve for both tabs.
  const verses = notes.map(({ ref, at }) => ({ ref, txt: 'Blessed', streak: 0, added: at }));
  // Index 20 is "Note 20" on Ps 119:21. It is among the first 100 notes, and is the first of the
  // verses when they are cut from 20 on.
  const linked = notes[20] as JournalNote;
  const page = await openOverlay(
    { tab: 'journal', record: noteId(linked) },
    { storage: asStorage({ zan_eov_journal_v1: notes.slice(0, 100), zan_eov_mem_v1: verses.slice(20) }) },
  );
  // Asks what really lies at the note's place on the screen. Being in the page isn't enough:
  // scrolled out of view or covered, it gives "nothing".
  const seen = () =>
    page.locator('.zan-eov-note[aria-current]').evaluate((note) => {
      const { x, y } = note.getBoundingClientRect();
      return note.contains(document.elementFromPoint(x + 20, y + 10)) ? note.textContent : 'nothing';
    });
  await expect.poll(seen).toMatch('Note 20');
  // The changes are made in another window because a window gets no storage event for its own.
  const other = await page.context().newPage();
  await other.goto('/read/');
  const arrive = (values: Record<string, unknown>) =>
    other.evaluate((texts) => Object.assign(localStorage, texts), asStorage(values));
  await arrive({ zan_eov_journal_v1: notes });
  // Waits until the new notes are drawn, as before that the linked one could not have been moved.
  await page.getByText('Note 299').waitFor();
  expect(await seen()).toMatch('Note 20');

  await open(page, { tab: 'mem', record: linked.ref });
  const card = page.locator('.zan-eov-flashcard h3');
  await expect.poll(() => card.innerText()).toBe('Ps 119:21 1 / 280');
  await arrive({ zan_eov_mem_v1: verses });
  // The 20 verses put in front change the position from 1 to 21, yet the same card must stay open.
  await expect.poll(() => card.innerText()).toBe('Ps 119:21 21 / 300');
});

test('a verse goes to the tray and the notebook, and a note that was begun outlasts the way to the reader', async () => {
  // This page loads both when they are first wanted.
  const page = await openPage('/progress/');
  await open(page, { tab: 'journal' });
  await page.fill('#eovJrTxt', 'Half a thought');
  await open(page, { topic: 'forgiveness' });
  const verse = page.locator('.zan-eov-verse', { hasText: 'Exodus 23:4' }).first();
  // A double click must add the verse once; the list compared below has a single item. Its source
  // is the default, as this page is none of the tools known to pageContext.
  await verse.getByText('To Builder Tray').dblclick();
  await expect
    .poll(() => page.evaluate(() => window.BuilderTray?.items()))
    .toMatchObject([{ ref: 'Exodus 23:4', source: 'Explorer' }]);
  await verse.getByText('＋ Notebook').click();
  await page.locator('.bn-panel').getByText("thine enemy's ox").waitFor();
  // Closes the notebook's panel and leaves the overlay open, whose verse is needed for the next
  // step.
  await page.keyboard.press('Escape');

  await verse.getByText('Open Study Bible').click();
  // This is a different page, so the half-written note can have come along only through storage.
  await page.waitForURL('**/read/**');
  await open(page, { tab: 'journal' });
  await page.locator('#eovJrTxt').click();
  await page.keyboard.type(', and its end');
  await press(page, 'Save note');
  expect(await stored(page, 'zan_eov_journal_v1')).toMatchObject([{ text: 'Half a thought, and its end' }]);
  // After saving, the draft must be gone from storage too, or it would turn up again on loading
  // the page.
  await page.reload();
  await open(page, { tab: 'journal' });
  expect(await page.inputValue('#eovJrTxt')).toBe('');
});
