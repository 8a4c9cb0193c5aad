/*
 * Plays co-study through in browser pages, with a separate test user for each person. The helpers
 * start a session in one page and bring another into it by its code, and the tests then act in one
 * page and look at the other. What crosses between pages takes time, so it is mostly polled for,
 * while the pages' own timers are moved on by hand where a test depends on them. Within a test the
 * steps build on each other: the thread, the place and the documents of one step are the start of
 * the next.
 */
import type { Page } from 'playwright-core';
import { expect, onTestFinished, test } from 'vitest';
import { newClient, signUp, type TestUser } from '../../../backend/testing';
import { keys } from '../../../tools/testing/builder';
import { button, openPage, stopClock } from '../../../tools/testing/page';
import { service, signedIn, signUpAs, withAccount } from '../../../tools/testing/service';
import { addressIn, expectToast, paneOf, postFrom, splitAddress } from '../../../tools/testing/split';
import { weakLine } from '../../../tools/testing/weak-line';

/**
 * The clipboard permissions let a test read back the invite link that the page has copied.
 */
const permissions = ['local-network-access', 'clipboard-read', 'clipboard-write'];
/**
 * The code goes into the query, before the `#` behind which the panes' addresses stand. `x=1` is a
 * bystander: it must still be there when an answered invitation has been taken out of the address.
 */
const invitation = (code: string, L?: string) => splitAddress(L).replace('#', `?x=1&costudy=${code}#`);

async function openAs(user: TestUser, address = splitAddress()): Promise<Page> {
  return openPage(address, await signedIn(user, { permissions }));
}

/** Opens the session's invitation, and accepts it. */
async function openInvited(user: TestUser, code: string, L?: string): Promise<Page> {
  const page = await openAs(user, invitation(code, L));
  // Opening the link joins nobody yet. The page asks first, so this press is what brings the user
  // in.
  await press(page, 'Join');
  return page;
}

/**
 * Gives back the code that others need. The panel is awaited first, because the code is read from
 * it just once.
 */
async function startSession(page: Page): Promise<string> {
  await page.locator('#split-costudy-btn').click();
  await page.locator('#csm-start-btn').click();
  await page.locator('#costudy-panel').waitFor();
  return page.locator('#cs-code-value').innerText();
}

/**
 * Filling the input also focuses it, so Enter goes there. The focus stays in it afterwards, which
 * the first test relies on when it checks that a pane hasn't taken it.
 */
async function say(page: Page, text: string): Promise<void> {
  await page.locator('#cs-chat-input').fill(text);
  await page.keyboard.press('Enter');
}

/**
 * Takes the first button of that name. Where several rows or a dialog have the same one, the tests
 * look for it inside that row or dialog instead.
 */
const press = (page: Page, name: string) => button(page, name).first().click();
const showTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();
/**
 * Gives a function and not the texts, so that `expect.poll` can look again and again. A single
 * look is `await threadOf(page)()`.
 */
const threadOf = (page: Page) => () => page.locator('.cs-message p').allTextContents();
const bodyOf = (page: Page) => page.getByLabel('Document body');
const panelToast = (page: Page, text: string) =>
  page.locator('.csd-toast').getByText(text, { exact: true }).first().waitFor();

test('Ben follows an invitation, and the two chat and read the same verse and chapter', async () => {
  // The tags in this name, like those in the message further down, must come out as plain
  // characters and not as markup.
  const ann = await openAs(await signUpAs('<b>Ann</b>'));
  expect(await ann.evaluate(() => 'Y' in window), 'the library before any session').toBe(false);
  const code = await startSession(ann);
  // Six characters, with I, O, 0 and 1 left out, since these are easily taken for one another.
  expect(code).toMatch(/^[A-HJ-NP-Z2-9]{6}$/);
  await ann.locator('#cs-link-btn').click();
  await expectToast(ann, 'Invite link copied. Others paste it where they enter a code.');
  expect(await ann.evaluate(() => navigator.clipboard.readText())).toMatch(
    new RegExp(`/split/\\?costudy=${code}$`),
  );

  // The code is handed over in lower case, so this also shows that its case doesn't matter.
  const ben = await openAs(await signUpAs('Ben'), invitation(code.toLowerCase(), '/read/'));
  await ben.getByText('Those who are in it will see you as “Ben”, and which verse you read.').waitFor();
  // Ben has only been asked so far. Until he accepts, Ann must not see him.
  expect(await ann.locator('#cs-presence-list').innerText()).toContain('Waiting for others to join…');
  await press(ben, 'Join');
  await expectToast(ben, 'Joined Co-Study session');
  // The answered invitation is gone from the address and `x=1` has stayed. Decoded, the left pane
  // is `/read/#b=GEN&c=1`, so Ben begins in Genesis 1 and every later place is one that he was led
  // to.
  await expect.poll(() => ben.url()).toMatch(/\/split\/\?x=1#L=%2Fread%2F%23b%3DGEN%26c%3D1&/);
  await expect.poll(threadOf(ann)).toEqual(['joined the session']);
  await say(ann, ' <i>Welcome</i> ');
  await say(ben, '  ');
  // Ann's text loses the spaces around it but keeps its tags as text. Ben's two spaces are no
  // message: they reach no thread and stay in his input, whereas a sent text empties it.
  await expect.poll(threadOf(ben)).toEqual(['<i>Welcome</i>']);
  expect([await ann.inputValue('#cs-chat-input'), await ben.inputValue('#cs-chat-input')]).toEqual([
    '',
    '  ',
  ]);

  // As a link names it: by its key alone. Her reader has followed it, and reports its chapter.
  await (await paneOf(ben, 'L')).waitForLoadState();
  const chapter = (number: number) => ({ type: 'qv:chapter-open', book: 'ROM', chapter: number });
  // The chapter report comes right after the verse and must not widen the place: both people still
  // stand at Romans 8:28. The report of chapter 9 further down names another chapter, and that one
  // does move them.
  await postFrom(ann, 'R', { type: 'qv:verse-open', ref: '', canonical: 'ROM.8.28' }, chapter(8));
  await expect.poll(addressIn(ben, 'L')).toBe('/read/?embed=split#b=ROM&c=8&v=28');
  const people = () => ben.locator('#cs-presence-list li').allInnerTexts();
  await expect
    .poll(async () => (await people()).sort())
    .toEqual(['<b>Ann</b>\nRomans 8:28', 'Ben (you)\nRomans 8:28']);
  // Nobody puts words beside his name.
  await ann.evaluate(() => window.CostudySession?.broadcastVerseNav('L', 'ROM.8.1', 'is a fool'));
  // The words sent along are dropped, and the place is named from the key alone: `ROM.8.1` gives
  // Romans 8:1.
  await expect.poll(people).toContain('Ben (you)\nRomans 8:1');
  await postFrom(ann, 'L', chapter(9));
  await expect.poll(addressIn(ben, 'L')).toBe('/read/?embed=split#b=ROM&c=9');
  // Lets the timers of the next half second run, so that a pane which takes the focus late, after
  // it has followed, would be noticed.
  await ben.clock.runFor(500);
  const focused = () => ben.evaluate(() => document.activeElement?.id);
  expect(await focused(), 'he types on').toBe('cs-chat-input');
  // On a busy machine, the pane is done with a click only when he is typing again.
  await stopClock(ben);
  await (await paneOf(ben, 'L')).locator('#readWrap').click({ position: { x: 2, y: 2 } });
  await ben.locator('#cs-chat-input').focus();
  // With the clock stopped, whatever the click in the pane has put on a timer runs only now, when
  // the chat input has the focus again. It must not take the focus away.
  await ben.clock.runFor(500);
  expect(await focused()).toBe('cs-chat-input');
  await ben.clock.resume();

  // Holds Ann's message back on its way to the server until `sayIt` is called, so that she leaves
  // before it is through. The promise's function runs at once, so `sayIt` is the real one by the
  // time it is needed.
  let sayIt = () => {};
  const held = new Promise<void>((resolve) => {
    sayIt = resolve;
  });
  await ann.route('**/rpc/qv_costudy_say', (route) => held.then(() => route.fallback()));
  await say(ann, 'Good night');
  await ann.locator('#cs-leave-btn').click();
  await expectToast(ann, 'Left Co-Study session.');
  expect(await ann.locator('#costudy-panel').isVisible()).toBe(false);
  // Ann is off the list while her message is still held, and Ben keeps the place that she led him
  // to.
  await expect.poll(people).toEqual(['Ben (you)\nRomans 9', 'Waiting for others to join…']);
  sayIt();
  await expect.poll(threadOf(ben)).toEqual(['<i>Welcome</i>', 'Good night']);

  await ann.locator('#split-costudy-btn').click();
  // One letter and three letters are both refused, each with its own words. The dialog stays open
  // after either, so the right code can be typed next.
  for (const [typed, status] of [
    ['a', 'Enter a valid code.'],
    ['abc', 'Invalid code.'],
  ] as const) {
    await ann.locator('#csm-join-input').fill(typed);
    await ann.keyboard.press('Enter');
    await expect.poll(() => ann.locator('#csm-status.error').textContent()).toBe(status);
  }
  await ann.locator('#csm-join-input').fill(code);
  await ann.keyboard.press('Enter');
  await expect.poll(threadOf(ben)).toEqual(['<i>Welcome</i>', 'Good night', 'joined the session']);
  // Back in the session, Ann has the whole talk again, and the message that she sent while leaving
  // stands there once.
  await expect.poll(threadOf(ann)).toEqual(['joined the session', '<i>Welcome</i>', 'Good night']);
});

test('a message that hasn’t been sent isn’t left unasked', async () => {
  const page = await openAs(await signUpAs('Ann'));
  await startSession(page);
  // `dispatchEvent` gives false when a listener has called `preventDefault` on a cancelable event,
  // so this is true just when the page would hold the user back. An open session with an empty
  // input is no reason for that, but half a message is.
  const isAsked = () =>
    page.evaluate(() => !window.dispatchEvent(new Event('beforeunload', { cancelable: true })));
  expect(await isAsked()).toBe(false);
  await page.locator('#cs-chat-input').fill('Dear all, half a sent');
  expect(await isAsked()).toBe(true);
});

test('who joins sees what the others have open already, and then each passage whole', async () => {
  // Ann is in Isaiah before Ben arrives and doesn't move while he joins, so he must be brought
  // there by what is already open and not by a new step of hers.
  const ann = await openAs(await signUpAs('Ann'), splitAddress('/read/#b=ISA&c=53&v=7-9'));
  const ben = await openInvited(await signUpAs('Ben'), await startSession(ann), '/read/');
  const people = async () => (await ben.locator('#cs-presence-list li').allInnerTexts()).sort();
  await expect.poll(people).toEqual(['Ann\nIsaiah 53:7-9', 'Ben (you)\nIsaiah 53:7-9']);
  await expect.poll(addressIn(ben, 'L')).toBe('/read/?embed=split#b=ISA&c=53&v=7-9');

  const reader = await paneOf(ann, 'L');
  // A click takes verse 3, and the shift-click on verse 6 then makes it 3-6. Ben must get the
  // whole range and not just the verse clicked last.
  await reader.locator('#v-3').click();
  await expect.poll(addressIn(ben, 'L')).toMatch(/&v=3$/);
  // The study drawer lies over the verses.
  await reader.locator('#v-6').dispatchEvent('click', { shiftKey: true });
  await expect.poll(addressIn(ben, 'L')).toMatch(/&v=3-6$/);
  // A passage in pieces must arrive with all of them: `28, 38-39` becomes `v=28,38-39` in the
  // address and keeps its spaces in the list of people.
  await reader.evaluate(() => location.assign('#ref=Romans 8:28, 38-39'));
  await expect.poll(addressIn(ben, 'L')).toMatch(/#b=ROM&c=8&v=28,38-39$/);
  await expect.poll(people).toEqual(['Ann\nRomans 8:28, 38-39', 'Ben (you)\nRomans 8:28, 38-39']);
});

test('the six digits of a study session lead to that, and not into an empty room of their own', async () => {
  const ann = await openPage('/progress/', await signedIn(await signUpAs('Ann')));
  await ann.evaluate(() => window.CloudAccount?.ready);
  // This code comes from a study session, which is another kind than co-study though its code goes
  // into the same input.
  const code = await ann.evaluate(async () => (await window.QvCollab?.startSession())?.session.invite_code);
  const ben = await openAs(await signUpAs('Ben'), splitAddress('/read/'));
  // The study session opens inside the pane, so the pane must have its `QvCollab` before the code
  // is entered.
  await (await paneOf(ben, 'L')).waitForFunction(() => window.QvCollab);
  await ben.locator('#split-costudy-btn').click();
  // Typed in two groups of three with a space between, which the input has to put up with.
  await ben.locator('#csm-join-input').pressSequentially(`${code?.slice(0, 3)} ${code?.slice(3)}`);
  await ben.keyboard.press('Enter');
  await (await paneOf(ben, 'L')).locator('#qvCollabBar').waitFor();
  expect(await ben.locator('#costudy-panel').isVisible()).toBe(false);
});

test('a document is written by two, stands once after a reload, and goes with a sign-out', async () => {
  const ann = await openAs(await signUpAs('Ann'));
  const code = await startSession(ann);
  await showTab(ann, 'Docs');
  // The double click must still make one document and not two.
  await ann.getByRole('button', { name: 'New Doc' }).dblclick();
  expect(await ann.evaluate(() => window.CostudyDocs?.list())).toHaveLength(1);
  const verse = ann.locator('.csd-refs').getByText(/^For God so loved/);
  // A verse past the end of the chapter is refused with the chapter's length, a short form is
  // accepted, and the same verse in another spelling is known to be there already. An empty toast
  // means that the text of the verse is awaited instead.
  for (const [typed, toast] of [
    ['John 3:99', 'John 3 has 36 verses.'],
    ['jn 3:16', ''],
    ['John 3.16', 'Already attached'],
  ] as const) {
    await ann.getByLabel('Add reference').fill(typed);
    await ann.keyboard.press('Enter');
    if (toast) await panelToast(ann, toast);
    else await verse.waitFor();
  }
  await bodyOf(ann).pressSequentially('Grace');

  // Ben joins after Ann has written, so he must be given the text as it stands and not just the
  // changes from then on.
  const ben = await openInvited(await signUpAs('Ben'), code);
  async function bensText(text: string): Promise<void> {
    await showTab(ben, 'Docs');
    await press(ben, 'Open');
    await expect.poll(() => bodyOf(ben).inputValue()).toBe(text);
    await ben.locator('.csd-refs').getByText('John 3:16').waitFor();
  }
  await bensText('Grace');
  await ben.keyboard.press('End');
  await ben.keyboard.type(' and peace');
  await expect.poll(() => bodyOf(ann).inputValue()).toBe('Grace and peace');
  expect(await ben.locator('.csd-meta-note').textContent()).toBe('Owner: Ann · Live text sync ready.');

  // Ben loads the page anew and comes back to a document that Ann still has open. Whatever his
  // browser has kept and whatever she sends must merge into one text, and not into `Grace and
  // peace` twice over.
  await ben.goto(invitation(code));
  await press(ben, 'Join');
  await bensText('Grace and peace');
  // The focus view must put the caret at the end of the text, as the `!` is typed without a click
  // and is expected last.
  await press(ben, 'Focus');
  await ben.keyboard.type('!');
  await expect.poll(() => bodyOf(ann).inputValue()).toBe('Grace and peace!');
  // The reference, too, must stand once after the reload.
  expect(await ann.locator('.csd-refs strong').allInnerTexts()).toEqual(['John 3:16']);
  await press(ann, 'Save to Notebook');
  await panelToast(ann, 'Saved to Notebook');
  // The document was never given a title, so the note is called `Untitled note`. Its reference
  // takes the words of the verse along.
  expect(await ann.evaluate(() => window.BibleNotebook?.list())).toMatchObject([
    {
      title: 'Untitled note',
      body: 'Grace and peace!',
      refs: [{ ref: 'John 3:16', text: expect.stringContaining('For God so loved') }],
    },
  ]);

  await press(ann, 'Back');
  await press(ann, 'Delete');
  await ann.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();
  // Ben still has the document open in the focus view. Ann's deletion must close that for him,
  // without a step of his own.
  await ben.locator('#csd-focus-overlay').waitFor({ state: 'hidden' });
  await ben.getByText('No documents yet. Create one to start collaborating.').waitFor();
  // Otherwise a sign-out would ask for it.
  await press(ben, 'Let go');

  await press(ben, 'New Doc');
  await showTab(ben, 'Chat');
  await say(ben, 'Good night');
  const kept = () =>
    ben.evaluate(() =>
      Object.keys(localStorage)
        .filter((key) => key.includes('costudy'))
        .sort(),
    );
  // The talk is kept under a key with the session's code, the documents under one without it. The
  // sign-out must remove both.
  await expect.poll(kept).toEqual([`zan_costudy_chat_v1:${code}`, 'zan_costudy_docs_v1']);
  // The title changes right before the sign-out, so that a save may still be due when everything
  // is cleared.
  await ben.evaluate(() => {
    window.CostudyDocs?.setTitle('The last word');
    return window.CloudAccount?.signOut();
  });
  await ben.locator('#costudy-panel').waitFor({ state: 'hidden' });
  // Two seconds let a delayed save run. It must not write back what the sign-out has removed.
  await ben.clock.runFor(2000);
  expect(await kept()).toEqual([]);
  expect(await ben.evaluate(() => [window.CostudySession?.isActive(), window.CostudyDocs?.list()])).toEqual([
    false,
    [],
  ]);
});

test('a document is written as a note is, and no key that is meant for it runs a command of the page', async () => {
  const page = await openAs(await signUpAs('Ann'));
  await startSession(page);
  await showTab(page, 'Docs');
  await press(page, 'New Doc');
  const address = page.url();
  // The first Tab goes from the title to the body. Enter after `- she` begins the next line with a
  // dash as well, and the Tab there indents it, which gives `\t- gleaned`.
  await keys(page, 'Ruth{Tab}so{Enter}- she{Enter}{Tab}gleaned');
  await press(page, 'Focus');
  // After the first Escape the caret is still in the text, as ` on` lands there. After the second,
  // Tab leaves the text and doesn't indent, so the last `so` isn't part of it.
  await keys(page, '{Escape} on{Escape}{Tab}so');
  // Undo in the reference field must not take back anything in the body.
  await page.getByLabel('Add reference').press('Control+Z');
  expect(await page.getByLabel('Document title').inputValue()).toBe('Ruth');
  expect(await bodyOf(page).inputValue()).toBe('so\n- she\n\t- gleaned on');
  expect(page.url(), 'no pane was swapped or turned').toBe(address);
});

test('one account writes in two windows, loses a document to the other, and finds the rest after leaving', async () => {
  const left = await openAs(await signUpAs('Ann'));
  const code = await startSession(left);
  // A page of the same browser context shares its sign-in and its `localStorage`, so the two
  // windows are one user over one store.
  const right = await left.context().newPage();
  await right.goto(invitation(code));
  await press(right, 'Join');
  await expectToast(right, 'Joined Co-Study session');
  await showTab(left, 'Docs');
  await press(left, 'New Doc');
  await left.keyboard.type('Ruth');
  await bodyOf(left).pressSequentially('Whither thou goest');
  await press(left, 'Back');
  await press(left, 'New Doc');
  await left.keyboard.type('Slip');
  await showTab(right, 'Docs');
  await right.locator('.csd-list li', { hasText: 'Ruth' }).getByRole('button', { name: 'Open' }).click();
  await expect.poll(() => bodyOf(right).inputValue()).toBe('Whither thou goest');
  await press(right, 'Back');

  // The left window has this document open, with text in it, when the right one deletes it.
  await bodyOf(left).pressSequentially('typing');
  const address = left.url();
  await right.locator('.csd-list li', { hasText: 'Slip' }).getByRole('button', { name: 'Delete' }).click();
  await right.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();
  await left.getByText('Ann has deleted “Slip” for everybody.').waitFor();
  // These keys come after the deletion. They must run no command and open no dialog, and they
  // don't count as text either: the note saved further down says just `typing`.
  await left.keyboard.type('also');
  expect(left.url(), 'no pane was swapped or turned').toBe(address);
  expect(await left.locator('dialog[open]').count()).toBe(0);
  await left.goto(invitation(code));
  await press(left, 'Join');
  await showTab(left, 'Docs');
  // The deleted document and its notice outlast a fresh load. Saving it to the notebook is what
  // lets them go.
  await left.getByText('Deleted for everybody by Ann').waitFor();
  await press(left, 'Save to Notebook');
  await left.getByText('Deleted for everybody by Ann').waitFor({ state: 'detached' });
  expect(await left.evaluate(() => window.BibleNotebook?.list())).toMatchObject([
    { title: 'Slip', body: 'typing' },
  ]);

  // The button and a reload must both leave a way back under the session's code. The text is read
  // before joining again, so it has to come from what the browser kept. Joining at the end gives
  // the second round a session to leave.
  for (const away of [() => left.locator('#cs-leave-btn').click(), () => left.reload()]) {
    await left.clock.runFor(1500);
    await away();
    await left.locator('#split-costudy-btn').click();
    const kept = left.locator('.csm-kept li', { hasText: 'Ruth' });
    expect(await kept.innerText()).toContain(code);
    await kept.getByRole('button', { name: 'Open' }).click();
    await left.locator('.csd-list').getByRole('button', { name: 'Open' }).click();
    expect(await bodyOf(left).inputValue()).toBe('Whither thou goest');
    await press(left, 'Join again');
    await expectToast(left, 'Joined Co-Study session');
  }
});

test('an outage of minutes ends nothing: the place, the talk and the documents go on, and who comes late has them too', async () => {
  const ann = await openAs(await signUpAs('Ann'), splitAddress('/read/'));
  const code = await startSession(ann);
  await ann.evaluate(() => window.CostudyDocs?.openDoc(window.CostudyDocs.createDoc({ body: 'Grace' })));
  // Ben begins on a mere image, so that his line is under the test's control before the split page
  // opens any connection.
  const ben = await openAs(await signUpAs('Ben'), '/favicon.svg');
  const line = await weakLine(ben);
  await ben.goto(invitation(code, '/read/'));
  await press(ben, 'Join');
  await expectToast(ben, 'Joined Co-Study session');
  await say(ben, 'Hello');
  await expect.poll(threadOf(ann)).toEqual(['joined the session', 'Hello']);
  await showTab(ben, 'Docs');
  await press(ben, 'Open');
  await expect.poll(() => bodyOf(ben).inputValue()).toBe('Grace');

  await line.cut();
  await ben.getByText('Connection lost. Reconnecting…').waitFor();
  // During the cut both go on: Ben changes the text and writes a message, Ann moves to Acts 2:38
  // and writes one too. Nothing of this may be lost when the line is back.
  await bodyOf(ben).fill('Grace abounds');
  await showTab(ben, 'Chat');
  await say(ben, 'Still there?');
  await ben.getByText('Not sent.').waitFor();
  await (await paneOf(ann, 'L')).evaluate(() => window.goToBook?.('ACT', 2, null));
  await (await paneOf(ann, 'L')).locator('#v-38').click();
  await say(ann, 'We went on to Acts');
  // Three minutes on Ben's clock, after which his session must still count as active.
  await ben.clock.runFor(180_000);
  expect(await ben.evaluate(() => window.CostudySession?.isActive())).toBe(true);

  line.mend();
  // No faster, or a busy machine's answers come after the page has given them up.
  const inTime = (look: () => Promise<unknown>) =>
    expect.poll(() => ben.clock.runFor(1000).then(look), { interval: 250, timeout: 90_000 });
  // Each look first moves Ben's clock on by a second, so that what his page has put on a timer to
  // try again comes due.
  await inTime(() => bodyOf(ann).inputValue()).toBe('Grace abounds');
  await inTime(threadOf(ben)).toContain('We went on to Acts');
  await inTime(addressIn(ben, 'L')).toBe('/read/?embed=split#b=ACT&c=2&v=38');
  // Ben wrote `Still there?` before Ann wrote about Acts, yet it stands last in both threads, for
  // it got through only after the cut.
  const said = ['Hello', 'We went on to Acts', 'Still there?'];
  await expect
    .poll(async () => (await threadOf(ann)()).filter((text) => !text.startsWith('joined')))
    .toEqual(said);
  expect(await threadOf(ben)()).toEqual(said);
  expect(await ben.getByText('Not sent.').count()).toBe(0);

  // Ann, who led the way to Acts, is gone before Cara comes. Cara must get the talk and the place
  // all the same.
  await ann.locator('#cs-leave-btn').click();
  const cara = await openInvited(await signUpAs('Cara'), code, '/read/');
  await expect.poll(threadOf(cara)).toEqual(said);
  await expect.poll(addressIn(cara, 'L')).toBe('/read/?embed=split#b=ACT&c=2&v=38');

  // Whoever goes while the line is cut is told what the others lack, and finds it again.
  await line.cut();
  await ben.getByText('Connection lost. Reconnecting…').waitFor();
  await showTab(ben, 'Docs');
  await bodyOf(ben).fill('Grace abounds still');
  await ben.locator('#cs-leave-btn').click();
  await expectToast(
    ben,
    'Left without a connection. The others get your last words once you join them again.',
  );
  await ben.locator('#split-costudy-btn').click();
  // The line is still cut, so the text that was typed without a connection must come from what
  // Ben's own browser has kept.
  await ben.locator('.csm-kept').getByRole('button', { name: 'Open' }).click();
  await expect.poll(() => bodyOf(ben).inputValue()).toBe('Grace abounds still');
});

test('somebody comes and goes, and turns the pages, on and on: that is said once, and all end where he does', async () => {
  const ann = await openAs(await signUpAs('Ann'), splitAddress('/read/'));
  const code = await startSession(ann);
  const { client, id: key } = await signUpAs('Mal');
  // Mal has no page but speaks on the session's channel directly, so he can come and go faster
  // than a person could by clicking. His presence goes by his user id.
  const channel = client.channel(`split-costudy:${code}:live`, {
    config: { private: true, presence: { key } },
  });
  onTestFinished(() => void client.removeAllChannels());
  await new Promise((resolve) => channel.subscribe(resolve));
  for (let chapter = 1; chapter <= 50; chapter++) {
    // He has another name each time, so his comings can't be recognised as one by the name.
    await channel.track({ name: `Mal ${chapter}` });
    const payload = {
      side: 'L',
      canonical: `PSA.${chapter}`,
      ref: `Psalm ${chapter}`,
      at: Date.now() + chapter,
    };
    await channel.send({ type: 'broadcast', event: 'verse_nav', payload });
    await channel.untrack();
  }
  await expect.poll(addressIn(ann, 'L')).toBe('/read/?embed=split#b=PSA&c=50');
  expect(await threadOf(ann)()).toEqual(['joined the session']);
});

test('a code is read out of a pasted link, a mistyped one says that nobody is there, and nobody joins by a mere link', async () => {
  const ann = await openAs(await signUpAs('Ann'));
  const code = await startSession(ann);
  const ben = await openAs(await signUpAs('Ben'), invitation(code));
  // Declining takes the code out of the address, too, and leaves Ann alone in her list.
  await press(ben, 'Not Now');
  await expect.poll(() => ben.url()).toMatch(/\/split\/\?x=1#/);
  // Two lines for one person: Ann herself, and the notice that others are awaited.
  expect(await ann.locator('#cs-presence-list li').count(), 'Ann, who waits').toBe(2);

  // Opens the dialog anew each time, so the step before must have ended: by the close button after
  // a refusal, by leaving after a joining.
  const join = async (typed: string) => {
    await ben.locator('#split-costudy-btn').click();
    await ben.locator('#csm-join-input').fill(typed);
    await ben.keyboard.press('Enter');
  };
  await join('https://example.org/');
  await ben.getByText('Invalid code.').waitFor();
  await ben.locator('#csm-close').click();
  // Six characters are accepted as a code even if nobody has started a session with it. Ben then
  // stands alone in one, and the hint is all that tells him of the mistake.
  await join('WRONG2');
  await ben.getByText('Nobody else is here now. If you expected somebody, check the code.').waitFor();
  await ben.locator('#cs-leave-btn').click();
  // The code is found in the `costudy` part of the link, with words around it. The address tried
  // first had no such part and was refused.
  await join(`Come! http://127.0.0.1:31102/split/?costudy=${code}#L=%2F`);
  await expect.poll(() => ann.locator('#cs-presence-list').innerText()).toContain('Ben');
});

test('a note becomes a document and goes to a friend, whose inbox adds it, keeps it or lets it go', async () => {
  const [annUser, benUser] = [await signUpAs('Ann'), await signUpAs('Ben')];
  // The friendship is written straight into the table with the service's key, so neither of them
  // has to ask or accept in a page.
  await newClient(service, service.serviceKey)
    .from('friendships')
    .insert({ requester_id: annUser.id, addressee_id: benUser.id, status: 'accepted' });
  const ann = await openAs(annUser);
  await startSession(ann);
  await ann.evaluate(() => {
    window.BibleNotebook?.newNote({ title: 'Diary', body: '__ENC__:{}', encrypted: true });
    window.BibleNotebook?.newNote({ title: 'Ruth', body: 'Whither thou goest' });
  });
  await showTab(ann, 'Docs');
  // The locked note is refused, the open one is taken, and the same one again is recognised and
  // not added twice.
  for (const [note, toast] of [
    ['Diary', 'This note is locked, so its text can’t be read here.'],
    ['Ruth', 'Imported from Notebook'],
    ['Ruth', 'Already in the session'],
  ] as const) {
    await press(ann, 'From Notebook');
    await ann.locator('#cs-notebook-modal').getByText(note).click();
    await panelToast(ann, toast);
  }
  await press(ann, 'Open');
  await press(ann, 'Share');
  await ann.getByRole('radio', { name: 'Ben' }).waitFor();
  // Without a friend chosen, this only asks for one and sends nothing: Ben's badge later counts
  // two, the real document and the odd one below.
  await press(ann, 'Send');
  await ann.getByText('Choose a friend to share with.').waitFor();
  await ann.getByRole('radio', { name: 'Ben' }).check();
  await ann.getByPlaceholder('Add a message (optional)').fill('For Sunday');
  await press(ann, 'Send');
  await panelToast(ann, 'Shared with Ben');
  // A share past the form, with an object for a title and a list for a body. It counts in Ben's
  // inbox, and must not keep the good card from being shown and used.
  await ann.evaluate(
    (id) => window.QvFriends?.shareDocument(id, 'builder_doc', { title: { x: 1 }, body: [] }),
    benUser.id,
  );

  const ben = await openAs(benUser);
  await startSession(ben);
  const badge = ben.locator('#cs-inbox-badge');
  await expect.poll(() => badge.textContent()).toBe('2');
  await showTab(ben, 'Inbox');
  const card = ben.locator('.csi-card', { hasText: 'For Sunday' });
  await card.getByText('From Ann · just now').waitFor();
  // Adding leaves the card where it is, so it can be pressed again. The second press is answered
  // by a notice and not by a second document.
  for (const toast of ['Added to Co-Study', 'Already in the session']) {
    await card.getByText('Add to Co-Study').click();
    await panelToast(ben, toast);
  }
  // The added document is Ben's own. That it came from Ann is told by the line with her message.
  expect(await ben.evaluate(() => window.CostudyDocs?.list())).toMatchObject([
    { title: 'Ruth', ownerName: 'Ben' },
  ]);
  await showTab(ben, 'Docs');
  await press(ben, 'Open');
  await ben.getByText('From Ann: “For Sunday”').waitFor();
  await showTab(ben, 'Inbox');
  // The double click must make one note. Saving takes the card out of the inbox, so the badge goes
  // from 2 to 1.
  await card.getByText('Save to Notebook').dblclick();
  await expect.poll(() => badge.textContent()).toBe('1');
  expect(await ben.evaluate(() => window.BibleNotebook?.list())).toMatchObject([
    { body: 'Whither thou goest', gift: 'From Ann: “For Sunday”' },
  ]);

  // The card that is left is the malformed one, and it must be possible to dismiss that as well.
  await press(ben, 'Dismiss');
  await ben.getByText('No shared documents yet.').waitFor();
  expect(await badge.isVisible()).toBe(false);
  expect(await ben.evaluate(() => window.QvFriends?.getInbox())).toEqual([]);

  await ann.evaluate(
    (id) => window.QvFriends?.shareDocument(id, 'notebook_note', { title: 'Naomi', body: 'Call me Mara' }),
    benUser.id,
  );
  await press(ben, 'Refresh');
  await ben.locator('.csi-card', { hasText: 'Naomi' }).waitFor();
  // Ann's shares are deleted after Ben's card has been drawn, so his press comes too late. He is
  // told so, no note is added to the one he has, and the card goes.
  await annUser.client.from('document_shares').delete().eq('sender_id', annUser.id);
  await press(ben, 'Save to Notebook');
  await panelToast(ben, 'Ann no longer shares “Naomi”.');
  expect(await ben.evaluate(() => window.BibleNotebook?.list().length)).toBe(1);
  await ben.getByText('No shared documents yet.').waitFor();
  // With the requests cut off, the inbox must say that it couldn't load, and not that it is empty.
  // This comes last, as no later request for shares would get through.
  await ben.context().route('**/document_shares*', (route) => route.abort());
  await press(ben, 'Refresh');
  await ben.getByText('Could not load shared documents.').waitFor();
});

test('an invited visitor joins after signing in, here by a pane’s own button', async () => {
  const code = await startSession(await openAs(await signUpAs('Ann')));
  // A bare sign-up with its email and password, because this visitor signs in through the form.
  const { email, password } = await signUp(service);
  const page = await openPage(invitation(code, '/journey/'), withAccount());
  await expectToast(page, 'Supabase not available. Sign in to use Co-Study.Sign In');

  const journey = page.frameLocator('#frame-L');
  // The button is inside the pane, but the form opens in the page around it. After that the page
  // must ask about the invitation again by itself, without the link being followed a second time.
  await journey.getByRole('button', { name: 'Sign in', exact: true }).click();
  await page.getByLabel('Email').fill(email);
  await page.getByLabel('Password').fill(password);
  await page.keyboard.press('Enter');
  await press(page, 'Join');
  await expect.poll(() => page.locator('#cs-presence-list li').count()).toBe(2);
  expect(page.url()).not.toContain('costudy=');
  await journey.getByRole('tab', { name: 'Goals' }).waitFor();
  // The code is gone from the address, so a reload no longer brings the invitation up. The list of
  // kept sessions must offer the way back.
  await page.reload();
  await page.locator('#split-costudy-btn').click();
  expect(await page.locator('.csm-kept li').innerText(), 'the way back').toContain(code);
});
