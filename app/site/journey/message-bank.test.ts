/*
 * Drives the message bank in a browser page, both on the journey's tab and on the page of its own,
 * and checks what the user sees against what window.MessageBank holds. The tests open their own
 * pages, most of them with a newly signed-up user. Drafts and messages live in the browser's
 * storage, so a reload, or a second window of the same context, shows what has really been kept.
 * Within a test the steps build on one another: later expectations count on the cards, drafts and
 * filters that earlier steps left behind.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../backend/testing';
import { keys, paste } from '../../../tools/testing/builder';
import { storedMessages } from '../../../tools/testing/journey';
import { asksBeforeLeaving, openPage, type PageOptions, press, stopClock } from '../../../tools/testing/page';
import { service, signedIn } from '../../../tools/testing/service';
import { exhaustDevice } from '../../../tools/testing/storage';

/**
 * Signs up a new user on each call, so no test meets the account of another. The options are
 * spread last, so a caller that passes its own permissions replaces this list as a whole, and the
 * clipboard could then no longer be read.
 */
async function openSignedIn(address: string, options: PageOptions = {}): Promise<Page> {
  const permissions = ['local-network-access', 'clipboard-read', 'clipboard-write'];
  return openPage(address, await signedIn(await signUp(service), { permissions, ...options }));
}

/**
 * The titles come in the order of the cards on the page, so comparing them with a list also checks
 * the sorting.
 */
const titles = (page: Page) => page.locator('.mb-card h2').allInnerTexts();
/**
 * Looks inside the compose dialog only, so the quick field on the page behind it is never matched.
 */
const field = (page: Page, name: string) => page.locator(`#mbComposeDialog [name=${name}]`);

test('messages are jotted, composed, copied, filtered, archived and deleted on the journey’s tab', async () => {
  const page = await openSignedIn('/journey/');
  await page.getByRole('tab', { name: 'Message Bank' }).click();
  await page.getByText('No messages yet').waitFor();
  // Three characters of markup and a hundred digits are cut to 100 characters. That is longer than
  // the 80 that a title takes, and the tag must show up as plain text.
  const jotted = `<i>${'0123456789'.repeat(10)}`.slice(0, 100);
  // Enter carries the list on: behind "- milk" it writes the next "- " itself, so only "bread" is
  // typed. A second Enter on an empty item ends the list and leaves an empty line.
  await page.getByLabel('Quick capture').fill('- milk');
  await page.keyboard.press('Enter');
  await page.keyboard.type('bread');
  await page.keyboard.press('Enter');
  await page.keyboard.press('Enter');
  for (const key of ['so', 'Tab', 'far so']) {
    // Tab has to be pressed as a key, since typing it would write the three letters. In this field
    // it writes a tab between words and does not move the focus.
    if (key === 'Tab') await page.keyboard.press(key);
    else await page.keyboard.type(key);
  }
  // Nothing has been saved yet, so only a stored draft can bring the text back after this.
  await page.reload();
  await page.getByRole('tab', { name: 'Message Bank' }).click();
  expect(await page.getByLabel('Quick capture').inputValue()).toBe('- milk\n- bread\n\nso\tfar so');
  // Goes to the end, selects the last word and deletes it, so that "so" gives way to "off." in the
  // restored draft.
  for (const key of ['Control+End', 'Control+Shift+ArrowLeft', 'Backspace'])
    await page.getByLabel('Quick capture').press(key);
  await page.keyboard.type('off.');
  expect(await page.getByLabel('Quick capture').inputValue()).toBe('- milk\n- bread\n\nso\tfar off.');
  await page.getByLabel('Quick capture').fill('Shopping\n- bread');
  // Leaves an empty "- " at the end of the list, which must be missing from the saved message.
  await page.keyboard.press('Enter');
  await press(page, 'Save');
  // Typed without a click, so saving must have left the focus in the quick field.
  await page.keyboard.type(jotted);
  await page.keyboard.press('Control+Enter');
  // The newer message stands first. Each title is the first line of its text, cut to 80
  // characters, while the paragraph shows the text with its line break folded into a space.
  expect(await page.locator('.mb-card :is(.mb-badge, h2, p)').allInnerTexts()).toEqual([
    ...['Note', jotted.slice(0, 80), jotted],
    ...['Note', 'Shopping', 'Shopping - bread'],
  ]);
  // Removes the older message, "Shopping", which is the last of the list. The later expectations
  // count on the jotted one alone.
  await page.evaluate(() => window.MessageBank?.remove(window.MessageBank.list().at(-1)?.id ?? ''));

  await page.keyboard.type('Wait');
  await press(page, '⊕ Details');
  // The words have moved into the dialog, so the quick field must not hold them a second time.
  expect(await page.getByLabel('Quick capture').inputValue()).toBe('');
  await field(page, 'title').fill('Hope');
  // Enter in the title leads to the end of the body, where the next keys make "Wait" into "Wait.
  // ".
  await page.keyboard.press('Enter');
  await page.keyboard.type('. ');
  await page.reload();
  await page.getByRole('tab', { name: 'Message Bank' }).click();
  // After a reload the dialog is closed, and its body is back in the quick field without the space
  // at its end. The title waits until the details are opened again.
  expect(await page.getByLabel('Quick capture').inputValue(), 'what was added there').toBe('Wait.');
  await press(page, '⊕ Details');
  expect(await field(page, 'title').inputValue(), 'its details').toBe('Hope');
  await page.getByRole('button', { name: 'Cancel' }).click();
  await page.getByLabel('Quick capture').fill('');
  await press(page, '+ Full compose');
  await field(page, 'title').fill('Hope');
  await field(page, 'body').focus();
  // At the start of a line Tab indents, so the body gets a tab before "unashamed".
  await keys(page, 'He runs{Enter}{Tab}unashamed');
  expect(await field(page, 'body').inputValue()).toBe('He runs\n\tunashamed');
  await keys(page, '{Tab}John 3');
  expect(await field(page, 'verseRefs').inputValue(), 'behind words Tab leads on').toBe('John 3');
  await field(page, 'body').fill('Wait.');
  await field(page, 'category').selectOption('Prayer');
  // The empty entry between the commas is dropped, and "jhon 3 16" is read as John 3:16. The tags
  // lose their capitals and the empty entry at the end, as the copied text shows further down.
  await field(page, 'verseRefs').fill('Romans 8:28, , jhon 3 16');
  await field(page, 'tags').fill('Faith, GRACE ,');
  // The draft is in storage, so leaving loses nothing and no question is due. The last test shows
  // the opposite case.
  expect(await asksBeforeLeaving(page), 'asks about what is kept').toBe(false);
  await page.reload();
  await page.getByRole('tab', { name: 'Message Bank' }).click();
  await press(page, '+ Full compose');
  // The second click must not save a second message: the list later shows a single "Hope".
  await page.getByRole('button', { name: 'Save message' }).dblclick();
  // Records each type that the page puts on the clipboard, since readText gives back the plain
  // text only. The original setData is still called, so the copy itself works as before. The map
  // stays in the page and is read through the handle.
  const forms = await page.evaluateHandle(() => {
    const copied = new Map<string, string>();
    const { setData } = DataTransfer.prototype;
    DataTransfer.prototype.setData = function (type, text) {
      copied.set(type, text);
      setData.call(this, type, text);
    };
    return copied;
  });
  // The clock stands still, since the button says "Copied" for a moment only.
  await stopClock(page);
  await press(page, '⎘ Copy');
  await page.getByText('✓ Copied').waitFor();
  await page.clock.resume();
  // The date is written in the page, because the browser's language and time zone decide how it
  // looks there.
  const [copied, today] = await page.evaluate(async () => [
    await navigator.clipboard.readText(),
    new Date().toLocaleDateString(),
  ]);
  expect(copied).toBe(
    `# Hope\nCategory: prayer\nVerses: Romans 8:28, John 3:16\nTags: faith, grace\n\nWait.\n\n— ${today}`,
  );
  // The same copy carries a shorter form for notes under a type of its own, without category, tags
  // and date.
  const forNotes = await forms.evaluate((copied) => copied.get('application/x-qv-note'));
  expect(forNotes).toBe('## Hope\nWait.\nRomans 8:28; John 3:16');

  // A tag on a card filters as well, but it is none of the filter buttons, so none of those may
  // look pressed.
  await press(page, 'grace');
  expect(await titles(page)).toEqual(['Hope']);
  expect(await page.locator('.mb-filters [aria-pressed=true]').count()).toBe(0);
  // The jotted message is a note, not a prayer, and is found all the same: the search reaches
  // beyond the chosen category.
  await press(page, 'Prayer');
  await page.getByPlaceholder('Search messages…').fill('012');
  expect(await titles(page)).toEqual([jotted.slice(0, 80)]);
  await page.getByPlaceholder('Search messages…').fill('');

  await press(page, 'All');
  // The last star belongs to the older, jotted message, which moves to the front when starred. Its
  // card changes place, yet the focus must stay on the same button, now called "Unstar".
  await page.getByRole('button', { name: 'Star', exact: true }).last().press('Enter');
  expect(await titles(page)).toEqual([jotted.slice(0, 80), 'Hope']);
  expect(await page.evaluate(() => document.activeElement?.ariaLabel)).toBe('Unstar');
  await press(page, 'Hope');
  // A pinned message stands before a starred one, so "Hope" takes the lead again.
  await press(page, '⊛ Pin');
  expect(await page.getByRole('button', { name: '⊛ Unpin' }).getAttribute('title')).toBe('Unpin');
  expect(await titles(page)).toEqual(['Hope', jotted.slice(0, 80)]);
  await press(page, '⊘ Archive');
  // An archived message is reached through this filter. Once it is deleted the filter has nothing
  // to show, though the jotted message still exists, so the page says that none match.
  await press(page, '⊘ Archived');
  await press(page, 'Hope');
  await press(page, 'Delete');
  const question = page.getByRole('alertdialog', { name: 'Delete "Hope"? This cannot be undone.' });
  await question.getByRole('button', { name: 'Delete' }).click();
  await page.getByText('No messages match').waitFor();
});

test('pasted verses have lines of their own in a quick note, and so have the next words', async () => {
  const page = await openSignedIn('/journey/message-bank.html');
  const note = page.getByLabel('Quick note');
  await note.fill('Grace:');
  const [ref, text] = ['Ephesians 2:8-9', '8. For by grace\n9. Not of works'];
  const passage = JSON.stringify({ ref, text });
  // The passage comes in two forms, as JSON under a type of its own and as plain text. Though the
  // caret stands right behind "Grace:", the verses must begin on a new line, and "Amen" must not
  // stick to the reference.
  await paste(page, passage, 'application/x-bx-verse', `${text}  — ${ref}`);
  await page.keyboard.type('Amen');
  // Non-breaking spaces are made plain ones, so that the comparison is about words and line breaks
  // only.
  const lines = (await note.inputValue()).replaceAll('\u00a0', ' ').split('\n');
  expect(lines).toEqual(['Grace:', '8. For by grace', `9. Not of works  — ${ref}`, 'Amen']);
});

test('what another window adds to a note while its details are written stays in it', async () => {
  const page = await openSignedIn('/journey/message-bank.html');
  // A second page of the same context shares the storage of the first, as two windows of one
  // browser do.
  const other = await page.context().newPage();
  await other.goto('/journey/message-bank.html');
  // Gives back a function, because expect.poll has to read the field afresh until the other
  // window's change has arrived.
  const noteIn = (one: Page) => () => one.getByLabel('Quick note').inputValue();
  await page.getByLabel('Quick note').fill('Call Anna');
  await expect.poll(noteIn(other)).toBe('Call Anna');
  await press(page, '⊕ Details');
  await other.getByLabel('Quick note').press('Control+End');
  await other.keyboard.type(' and Ben');
  // The other window wrote into its quick note, and the words must reach the dialog that is open
  // here.
  await expect.poll(() => field(page, 'body').inputValue()).toBe('Call Anna and Ben');
  await field(page, 'body').fill('Call Anna and Ben on Sunday');
  // Cancel drops " on Sunday", which was written in the dialog, but not " and Ben", which came
  // from the other window.
  await page.getByRole('button', { name: 'Cancel' }).click();
  expect(await noteIn(page)()).toBe('Call Anna and Ben');
  await expect.poll(noteIn(other)).toBe('Call Anna and Ben');
  // Undo brings the cancelled dialog back with its words. Saving them then empties the note in
  // both windows.
  await press(page, 'Undo');
  await press(page, 'Save message');
  await page.getByRole('dialog', { name: 'Call Anna and Ben on Sunday' }).waitFor();
  await expect.poll(noteIn(other)).toBe('');
});

test('whose sign-in ends elsewhere can still save the message that they are writing', async () => {
  // The user is kept in a variable here, since the test has to end the session from outside the
  // page.
  const user = await signUp(service);
  const page = await openPage('/journey/', await signedIn(user));
  await page.getByRole('tab', { name: 'Message Bank' }).click();
  await page.getByLabel('Quick capture').fill('Call Anna');
  await press(page, '⊕ Details');
  await field(page, 'body').fill('Call Anna on Sunday');
  // The global scope ends all sessions of the user. The page learns of it only when it tries to
  // refresh its own, and then shows the gate.
  await user.client.auth.signOut({ scope: 'global' });
  await page.evaluate(async () => (await window.CloudAccount?.connect())?.auth.refreshSession());
  await page.locator('#jnGate').waitFor();
  await press(page, 'Save message');
  await page.getByRole('dialog', { name: 'Call Anna on Sunday' }).waitFor();
  await page.keyboard.press('Escape');
  // Shows that the message was stored and not merely drawn, and that its draft does not come back
  // beside it.
  await page.reload();
  await page.getByText('Call Anna on Sunday').first().waitFor();
  expect(await titles(page)).toEqual(['Call Anna on Sunday']);
  expect(await page.getByLabel('Quick capture').inputValue()).toBe('');
});

test('a message that is longer than people type can be changed, and leads back to the word that it is about', async () => {
  // Six characters repeated 4,000 times make 24,000, less the space that trim takes from the end.
  const body = 'Amen. '.repeat(4000).trim();
  const messages = [{ id: 'm', title: 'Long', body, link: '/strongs/?s=G281', updatedAt: 5 }];
  const page = await openSignedIn('/journey/message-bank?msg=m', {
    storage: { qv_message_bank_v1: JSON.stringify({ messages }) },
  });
  await press(page, 'Edit');
  // Typed without a click: editing must put the caret at the end of the text.
  await page.keyboard.type(' Selah');
  await press(page, 'Save message');
  // "Amen. Selah" has 11 characters, so the end of the long text is enough to compare.
  const end = () => page.evaluate(() => window.MessageBank?.get('m')?.body.slice(-11));
  await expect.poll(end).toBe('Amen. Selah');
  await page.getByRole('link', { name: "Open in Strong's" }).click();
  await page.waitForURL('**/strongs/?s=G281');
});

test('undo goes back phrase by phrase, in each field by itself, and not into what has been saved', async () => {
  const page = await openSignedIn('/journey/');
  await page.getByRole('tab', { name: 'Message Bank' }).click();
  await press(page, '+ Full compose');
  await field(page, 'title').click();
  // Enter leads from the title to the body. The first undo takes back "Anna" only, since the
  // phrase before it ended at the comma.
  await keys(page, 'Hope{Enter}Dear all, we read John 15.{Enter}Yours, Anna{Control+z}');
  expect(await field(page, 'body').inputValue()).toBe('Dear all, we read John 15.\nYours, ');
  // One step takes back "Yours, " and the other the line break. The two redos below restore just
  // these, so "Anna" stays away.
  await keys(page, '{Control+z*2}');
  expect(await field(page, 'body').inputValue()).toBe('Dear all, we read John 15.');
  await keys(page, '{Control+y*2}');
  await field(page, 'title').click();
  // Empties the title and leaves the body alone, though the body was changed last.
  await keys(page, '{Control+z}');
  expect([await field(page, 'title').inputValue(), await field(page, 'body').inputValue()]).toEqual([
    '',
    'Dear all, we read John 15.\nYours, ',
  ]);
  await page.getByRole('button', { name: 'Cancel' }).click();

  await page.getByLabel('Quick capture').click();
  // Saving empties the quick field, and undo must not fetch the saved word back into it.
  await keys(page, 'Hope{Control+Enter}{Control+z}');
  expect(await page.getByLabel('Quick capture').inputValue()).toBe('');
});

test('an address opens its message; editing keeps the words of its verses, and outlasts a deletion elsewhere', async () => {
  const verseRefs = [
    { ref: 'John 11:35', text: 'Jesus wept.' },
    { ref: 'John 11:36', text: 'Behold' },
  ];
  // The space in the id has to be encoded in the address as %20. The line break in the title
  // becomes a space, since the title field holds one line.
  const messages = [{ id: 'm 1', title: 'At the\ngrave', body: 'He came', verseRefs, updatedAt: 5 }];
  const page = await openSignedIn('/journey/message-bank?msg=m%201', {
    storage: { qv_message_bank_v1: JSON.stringify({ messages }) },
  });
  await press(page, 'Edit');
  expect(await field(page, 'title').inputValue()).toBe('At the grave');
  await field(page, 'title').fill('');
  // John 11:35 stays and keeps its words, John 11:36 goes, and John 11:25 is new and so has an
  // empty text. The order is that of the field.
  await field(page, 'verseRefs').fill('John 11:25, John 11:35');
  await page.keyboard.press('Enter');
  await page.getByRole('dialog', { name: '(untitled)' }).waitFor();
  expect(await page.evaluate(() => window.MessageBank?.get('m 1')?.verseRefs)).toEqual([
    { ref: 'John 11:25', text: '' },
    verseRefs[0],
  ]);

  await press(page, 'Edit');
  await field(page, 'body').fill('He came late');
  // Changes the stored message while its old text is being edited. The form began with "He came"
  // and adds "late", so saving puts only that addition below the new "Four days", and the new
  // category survives.
  await page.evaluate(() => window.MessageBank?.update('m 1', { body: 'Four days', category: 'prayer' }));
  await press(page, 'Save message');
  await page.getByText('Four days').first().waitFor();
  expect(await page.evaluate(() => window.MessageBank?.get('m 1'))).toMatchObject({
    body: 'Four days\n\nlate',
    category: 'prayer',
  });

  await press(page, 'Edit');
  await field(page, 'body').fill('He came late');
  // The message is gone when the form is saved. It comes back under its old id, with the whole
  // text of the form, as there is nothing left to merge it with.
  await page.evaluate(() => window.MessageBank?.remove('m 1'));
  await press(page, 'Save message');
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'He came late — click to open' }).press('Enter');
  expect(await page.evaluate(() => window.MessageBank?.get('m 1')?.body)).toBe('He came late');

  // Makes both ways of copying fail. The page then has to offer the text in a box, from which the
  // user can copy it by hand.
  await page.evaluate(() => {
    navigator.clipboard.writeText = () => Promise.reject();
    document.execCommand = () => false;
  });
  await press(page, '⎘ Copy');
  expect(await page.getByRole('textbox', { name: 'Copy:' }).inputValue()).toMatch(
    /^# Untitled\nCategory: prayer\n/,
  );
  // The first Escape closes the box with the text, the second the message behind it.
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');

  await page.evaluate(() => window.MessageBank?.remove(window.MessageBank.list()[0]?.id ?? ''));
  await page.clock.runFor(1500);
  await page.getByText('Nothing here yet').waitFor();

  await page.locator('#acctBtn').click();
  // Only visible entries are compared, so whatever the menu hides on this page does not count.
  expect(await page.locator('#acctDd > :visible').allInnerTexts()).toEqual(['🛡 Data recovery', 'Sign Out']);
});

test('the 2,001st message is kept, too, and the cards come as the user scrolls', async () => {
  // The storage starts with 2,000 messages, so the one saved below is the 2,001st and must not be
  // turned away.
  const page = await openSignedIn('/journey/message-bank.html', { storage: storedMessages(2000) });
  await page.getByLabel('Quick note').fill('One more');
  await press(page, 'Save');
  await page.locator('.mb-card', { hasText: 'One more' }).waitFor();

  await page.getByRole('tab', { name: 'Prayer' }).click();
  // Only some of the cards are drawn at first. Bringing the last one into view calls for more,
  // which arrive a little later, hence the poll.
  const drawn = await page.locator('.mb-card').count();
  await page.locator('.mb-card').last().scrollIntoViewIfNeeded();
  await expect.poll(() => page.locator('.mb-card').count()).toBeGreaterThan(drawn);
});

test('signed out there is the gate, and on a phone an offer to install, until it is taken', async () => {
  const page = await openPage('/journey/message-bank.html');
  expect(await page.getByRole('link', { name: 'Back to Journey' }).getAttribute('href')).toBe('/journey/');
  expect(await page.locator('#mbBody').isVisible()).toBe(false);
  const manifest = await page.request.get(
    (await page.locator('link[rel=manifest]').getAttribute('href')) ?? '',
  );
  // An icon that the manifest names but the site does not serve would spoil the installation, so
  // each one is fetched.
  for (const { src } of (await manifest.json()).icons)
    expect((await page.request.get(src)).status()).toBe(200);

  // Pretends to be another device and sends the event with which a browser offers to install. The
  // property is configurable, as a second call has to define it again. The user's choice is
  // settled as accepted from the start, so pressing "Add" counts as taken.
  async function isOffered(userAgent: string): Promise<boolean> {
    await page.evaluate((value) => {
      Object.defineProperty(navigator, 'userAgent', { value, configurable: true });
      const offer = { prompt() {}, userChoice: Promise.resolve({ outcome: 'accepted' }) };
      dispatchEvent(Object.assign(new Event('beforeinstallprompt'), offer));
    }, userAgent);
    return page.locator('#mbInstallBanner').isVisible();
  }
  expect(await isOffered('X11; Linux')).toBe(false);
  expect(await isOffered('Android')).toBe(true);
  await press(page, 'Add');
  await page.locator('#mbInstallBanner').waitFor({ state: 'hidden' });
  // A reload drops everything that was faked in the page, so the offer can stay away only because
  // its acceptance was stored.
  await page.reload();
  expect(await isOffered('Android')).toBe(false);
});

test('what storage has no room for stays in its form', async () => {
  const page = await openPage('/journey/message-bank.html', {
    storage: storedMessages(1),
  });
  await exhaustDevice(page);
  // Ten characters repeated 500 times, nearly 5,000, are more than the room that is left.
  const long = 'Call Anna '.repeat(500).trim();
  await page.getByLabel('Quick note').fill(long);
  await press(page, 'Save');
  await page.locator('.hub-toast', { hasText: 'Storage is full' }).waitFor();
  await expect.poll(() => page.getByLabel('Quick note').inputValue()).toBe(long);
  await press(page, '+ New message');
  await field(page, 'body').fill(long);
  // Here the draft cannot be stored, so leaving would lose it and the page has to ask.
  expect(await asksBeforeLeaving(page)).toBe(true);
  await press(page, 'Save message');
  await expect.poll(() => titles(page)).toHaveLength(1);
  expect(await field(page, 'body').inputValue()).toBe(long);
  // Makes room again. The form still holds its words, so the same button now saves them as the
  // second message.
  await page.evaluate(() => localStorage.removeItem('ballast'));
  await press(page, 'Save message');
  await expect.poll(() => titles(page)).toHaveLength(2);
});
