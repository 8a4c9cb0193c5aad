/*
 * Plays study evenings with real signed-up users, each in a browser page of their own, and checks
 * what one sees of the other's doings. A test opens its pages, brings them into one session, acts
 * through the interface or through the page's global objects, and polls the other page until the
 * effect has come through the service. Some tests write to or delete from the tables directly,
 * past the page, to reach a state quickly or without the page's knowledge. Timers run on the
 * page's clock, which the tests push on themselves where a wait matters, so the order of clock
 * steps and checks counts.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { newClient, type TestUser } from '../../../backend/testing';
import { saveFound } from '../../../tools/testing/collab';
import { openModule, openPage, press, stopClock } from '../../../tools/testing/page';
import { service, settle, signedIn, signUpAs } from '../../../tools/testing/service';
import { asStorage, exhaustDevice } from '../../../tools/testing/storage';
import { weakLine } from '../../../tools/testing/weak-line';

/**
 * The markup holds no bar, panel, dialog or toast, so whatever of these a test looks for has to be
 * made by the scripts.
 */
const PAGE = `<link rel="stylesheet" href="/shared/tokens.css"><link rel="stylesheet" href="/shared/hub-chrome.css">
  <header class="hub-topbar"></header>`;
/**
 * The tests reach these scripts through globals with optional chaining. If one is dropped from the
 * list, a call such as QvCollabBringStudy?.show() does nothing instead of throwing, and the test
 * fails later, at whatever it waits for next.
 */
const SCRIPTS = [
  'shared/safe-storage',
  'shared/account',
  'shared/collab',
  'shared/collab-modals',
  'shared/collab-panel',
  'shared/collab-wrapup',
  'shared/collab-bringyourstudy',
  'shared/hub-chrome',
];

/** A page with nothing but the session on it. */
async function openAs(user: TestUser, storage: Record<string, object> = {}): Promise<Page> {
  // The storage is given as plain objects by their storage keys. Two users opened this way have
  // separate storage, so what one page knows of the other has to pass through the service.
  const options = await signedIn(user, { storage: asStorage(storage) });
  const page = await openModule(SCRIPTS, { body: PAGE, ...options });
  // A promise returned to evaluate is awaited, so the account is ready before the caller starts or
  // joins a session.
  await page.evaluate(() => window.CloudAccount?.ready);
  return page;
}

/** Two people in a session that the first has started. */
async function openTwo(ann: Page, ben: Page): Promise<void> {
  // The code has to travel by way of the test, since the two pages share no variables. If no
  // session starts, it comes back empty and nothing throws here; the failure then shows in the
  // calling test.
  const code = await ann.evaluate(async () => {
    const started = await window.QvCollab?.startSession({ title: 'Romans 8 Deep Study' });
    return started?.session.invite_code ?? '';
  });
  // The callback runs in the page and can't see the test's variables, so the code is handed over
  // as an argument. The join is awaited, but its result isn't looked at.
  await ben.evaluate((code) => window.QvCollab?.joinSession(code), code);
}

/** Brings notes to be read. */
const bringNotes = (page: Page, ...titles: string[]) =>
  page.evaluate(async (titles) => {
    // One after another, for the order shows: the panel lists each note twice, once in a list that
    // keeps the order brought and once in a list with the newest first. So 'Goliath', 'Saul' reads
    // as Goliath, Saul, Saul, Goliath.
    for (const title of titles) {
      // The title doubles as the resource's id, which lets tests delete a note from the service by
      // the title they know.
      const note = { resourceType: 'notebook_note', resourceId: title, title };
      await window.QvCollab?.shareResource({ ...note, snapshot: { body: 'A secret' } });
      // The tray item names the resource it belongs to. Tests that take a note back expect both of
      // its cards to go, this one too.
      await window.QvCollab?.trayAdd({ kind: 'shared_resource', ref: title, meta: { resourceId: title } });
    }
  }, titles);

/**
 * Waits until there is a toast, and throws if two stand there at once, as the locator must match a
 * single element.
 */
const notice = (page: Page) => page.locator('.hub-toast').textContent();
const panelOf = (page: Page) => page.getByRole('dialog', { name: 'Collaborative Study Panel' });
/**
 * Gives back a function, so that expect.poll can read again and again; for a single look it is
 * called on the spot, as in feedOf(ben)(). It doesn't wait: with no messages the list is simply
 * empty.
 */
const feedOf = (page: Page) => () => page.locator('.qv-collab-feed .hub-typed').allTextContents();
const badges = (page: Page) => () => page.locator('.qv-collab-tabs .hub-count').allTextContents();
const showTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();
const openPanel = (page: Page) => press(page, 'Open collab panel');

/**
 * Sends the field a made-up paste event, so the system clipboard isn't touched. A browser inserts
 * no text for such an event, so whatever appears in the boxes was put there by the page's own
 * handler. It bubbles, in case the handler sits on an element further out.
 */
function paste(page: Page, label: string, text: string): Promise<void> {
  return page.getByLabel(label).evaluate((field, text) => {
    const clipboardData = new DataTransfer();
    clipboardData.setData('text', text);
    field.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
  }, text);
}

test('Ann starts a session from the reader, and Ben joins it from the concordance by pasting the code', async () => {
  const ann = await openPage('/read/#b=ROM&c=8', await signedIn(await signUpAs('Ann Lee')));
  const menu = async (page: Page, row: string) => {
    await page.locator('.hub-tools-btn').click();
    await page.getByRole('menuitem', { name: row }).click();
  };
  await menu(ann, 'Start Collaboration');
  const dialog = ann.getByRole('dialog');
  // Enter on an empty title must be refused and leave the cursor in the field, because the next
  // line types to wherever the focus is. The spaces around the title are there to be trimmed:
  // Ben's notice further down shows it without them.
  await dialog.getByLabel('Session Title').press('Enter');
  await dialog.getByText('Please enter a session title.').waitFor();
  await ann.keyboard.type('  Romans 8 Deep Study ');
  // Loosely written on purpose: Ben's panel must show it as a link named “Romans 8” that leads to
  // the reader.
  await dialog.getByLabel('Passage Focus').fill('rom 8');
  await dialog.getByLabel('Study Objective').fill('Who groans?');
  await dialog.getByLabel('Max Participants').press('Enter');
  await dialog.getByText('Session Started!').waitFor();
  // Kept for later, since Ben first tries this code after it has been replaced. It is shown with
  // an en dash, while the button that opens it again has a space there and the boxes take bare
  // digits; hence the different replacements.
  const first = await ann.locator('.qv-collab-code').innerText();
  await press(ann, 'Begin Studying');
  // The code is good for a day, and the session may go on longer.
  await press(ann, first.replace('–', ' '));
  await press(ann, 'Regenerate code');
  // The new code comes from the service, so the old one may still be on show for a moment. Reading
  // it without this poll could hand Ben the replaced code.
  await expect.poll(() => ann.locator('.qv-collab-code').innerText()).not.toBe(first);
  const code = await ann.locator('.qv-collab-code').innerText();
  expect(code).toMatch(/^\d{3}–\d{3}$/);
  await press(ann, 'Done');

  const ben = await openPage('/strongs/', await signedIn(await signUpAs('Ben')));
  await menu(ben, 'Join Session…');
  await ben.getByLabel('Digit 1 of 6').waitFor();
  // Nobody presses “Join”: the sixth digit is enough, once the page's clock has moved on a little.
  await ben.keyboard.type(first.replace('–', ''));
  await ben.clock.runFor(100);
  await ben.getByText('No session has this code. Check the six digits.').waitFor();
  const digits = () =>
    ben
      .locator('.qv-collab-digit')
      .evaluateAll((all) => all.map((box) => (box as HTMLInputElement).value).join(''));
  // After a refusal the digits stay, to be compared with what was meant, and the focus is back in
  // the first box, so that typing starts over from there.
  expect(await digits()).toBe(first.replace('–', ''));
  expect(await ben.evaluate(() => document.activeElement?.ariaLabel)).toBe('Digit 1 of 6');

  // Pasted into the fifth box, a whole code still fills all six from the first. The hyphen stands
  // in for the en dash, as somebody might send it.
  await paste(ben, 'Digit 5 of 6', code.replace('–', '-'));
  await ben.clock.runFor(120);
  await expect.poll(() => notice(ben)).toBe('✓ Joined “Romans 8 Deep Study”');
  await openPanel(ben);
  await panelOf(ben).getByText('Who groans?').waitFor();
  expect(await panelOf(ben).getByRole('link', { name: 'Romans 8' }).getAttribute('href')).toContain('/read/');
  // Both pages show both people, oneself included, by initials: “AL” for Ann Lee, “B” for Ben.
  // They are sorted because the order may differ between the pages.
  for (const page of [ann, ben]) {
    await expect
      .poll(async () => (await page.locator('.qv-collab-avatar').allTextContents()).sort())
      .toEqual(['AL', 'B']);
  }
});

test('a tool that takes no part in sessions still lets the user begin one', async () => {
  const page = await openPage('/journey/', await signedIn(await signUpAs('Ann')));
  await page.locator('.hub-tools-btn').click();
  await page.getByRole('menuitem', { name: 'Start Collaboration' }).click();
  await page.getByLabel('Session Title').fill('Romans 9');
  await page.keyboard.press('Enter');
  await page.getByText('Session Started!').waitFor();
  expect(await page.locator('#qvCollabBar').innerText()).toContain('Romans 9');
});

// Ben's half-written objection has to outlive a change of tab, an incoming message and a second
// one before he finishes and posts it.
test('what Ann says stands once with Ben, who types on, and counts it while he looks elsewhere', async () => {
  const [ann, ben] = [await openAs(await signUpAs('Ann Lee')), await openAs(await signUpAs('Ben'))];
  await openTwo(ann, ben);
  for (const page of [ann, ben]) await openPanel(page);
  await ben.getByLabel('Type of message').selectOption('Objection');
  await ben.getByLabel('Message', { exact: true }).fill('But what of ');
  await showTab(ben, 'Research');

  // If the feed took this for markup, there would be an image and no text. Finding the very same
  // string in the list shows that it was written out as text, and that the spaces around it were
  // trimmed.
  const markup = '<img src=x onerror=alert(1)>';
  await ann.getByLabel('Type of message').selectOption('Question');
  await ann.getByLabel('Message', { exact: true }).fill(` ${markup} `);
  await ann.keyboard.press('Control+Enter');
  await expect.poll(badges(ben)).toEqual(['1']);
  await showTab(ben, 'Discussion');
  // Opening the tab shows the message once and takes the count away: no badge at all, not a zero.
  expect([await feedOf(ben)(), await badges(ben)()]).toEqual([[markup], []]);
  expect(await ben.locator('.qv-collab-message-head').innerText()).toMatch(/^Ann Lee\s+Question\s+just now$/);

  await ben.getByLabel('Message', { exact: true }).focus();
  await ben.keyboard.press('End');
  await ben.keyboard.type('verse 23?');
  // A Tab within a list moves an item. Any other leads to the button, which the next space would press: words go on in the text.
  for (const key of ['- a', 'Enter', 'Tab', 'b c', 'Enter', 'Enter', 'Enter', 'd', 'Tab', 'e f'])
    await (/^[A-Z]/.test(key) ? ann.keyboard.press(key) : ann.keyboard.type(key));
  // The keys, traced: Enter after “- a” starts a new item and Tab indents it, for “\t- b c”. Of
  // the three Enters that follow, one goes into ending the list, so two line breaks remain.
  // Outside the list, Tab after “d” moves to the button, but typing “e” brings the focus back and
  // leaves a tab in the text.
  expect(await ann.getByLabel('Message', { exact: true }).inputValue()).toBe('- a\n\t- b c\n\nd\te f');
  await ann.getByLabel('Message', { exact: true }).fill('Anybody?');
  // The same Tab as before, now followed by Enter instead of a letter: this time the button is
  // pressed and the message posted.
  await ann.keyboard.press('Tab');
  await ann.keyboard.press('Enter');
  await expect.poll(feedOf(ben)).toEqual([markup, 'Anybody?']);
  // Ann's own message could reach her twice, as what she posted and as what the service reports.
  // It must stand there once.
  expect(await feedOf(ann)()).toEqual([markup, 'Anybody?']);
  await press(ben, 'Post Message');
  await expect.poll(feedOf(ann)).toEqual([markup, 'Anybody?', 'But what of verse 23?']);
  // Typed without a click: after posting, the focus has to be back in the emptied field.
  await ben.keyboard.type('And 24');
  expect(await ben.getByLabel('Message', { exact: true }).inputValue(), 'typed on').toBe('And 24');
  expect(await ann.locator('.qv-collab-type').last().innerText()).toBe('Objection');

  // The service gets it, but its answer is lost.
  await ben.context().route('**/gw_collab_discussion*', async (route) => {
    // Reads pass on untouched. A post is really carried out by the service, and then its answer is
    // thrown away, so to the page it looks like a failure although the message exists.
    if (route.request().method() !== 'POST') return route.fallback();
    await route.fetch();
    await route.abort();
  });
  await ben.getByLabel('Message', { exact: true }).fill('Nothing can part us.');
  await press(ben, 'Post Message');
  // The field empties, and the message stands in the feed, only if the page finds out that it did
  // get through. Otherwise Ben would send it a second time.
  await expect.poll(() => ben.getByLabel('Message', { exact: true }).inputValue()).toBe('');
  expect((await feedOf(ben)()).at(-1)).toBe('Nothing can part us.');

  await showTab(ben, 'People');
  // Each row is read as a whole with its whitespace collapsed. The patterns are tied to the end
  // alone, so something may stand before the name, and they show that “Follow” is offered for Ann
  // but not for Ben himself.
  const people = () => panelOf(ben).getByRole('tabpanel', { name: 'People' }).locator('li').allInnerTexts();
  await expect
    .poll(async () => (await people()).map((row) => row.replace(/\s+/g, ' ')))
    .toEqual([
      expect.stringMatching(/Ann Lee Facilitator Quorvel Follow$/),
      expect.stringMatching(/Ben \(you\) Quorvel$/),
    ]);
});

test('of a long discussion the end is there at once, and what came before as one scrolls up', async () => {
  const annUser = await signUpAs('Ann Lee');
  const [ann, ben] = [await openAs(annUser), await openAs(await signUpAs('Ben'))];
  await openTwo(ann, ben);
  const session_id = await ann.evaluate(() => window.QvCollab?.session()?.id);
  // “to” is not included: said(1, 201) makes Verse 1 to Verse 200, and said(201, 202) just Verse
  // 201. Each is a minute later than the one before, which fixes their order; Date.UTC carries
  // minutes past 59 over into hours, so number 200 falls at 03:20.
  const said = (from: number, to: number) =>
    Array.from({ length: to - from }, (_, n) => ({
      ...{ session_id, author_id: annUser.id, body: `Verse ${from + n}` },
      created_at: new Date(Date.UTC(2025, 0, 1, 0, from + n)),
    }));
  // Written with the service key in Ann's name, which spares two hundred posts through the page.
  const messages = newClient(service, service.serviceKey).from('gw_collab_discussion');
  expect((await messages.insert(said(1, 201))).error).toBeNull();
  await openPanel(ben);
  await expect.poll(async () => (await feedOf(ben)()).at(-1)).toBe('Verse 200');
  // Fewer than 100 of the 200: the panel has loaded the end and not the whole.
  expect((await feedOf(ben)()).length).toBeLessThan(100);

  const feed = ben.getByRole('list', { name: 'Discussion' });
  const first = (await feedOf(ben)())[0] as string;
  await feed.evaluate((list) => {
    list.scrollTop = 0;
  });
  // The message that stood first gets a higher index as soon as older ones are put before it.
  await expect.poll(async () => (await feedOf(ben)()).indexOf(first)).toBeGreaterThan(0);
  // How far the message stands below the upper edge of the list, in whole pixels. Older messages
  // inserted above would push it down by their height unless the list scrolls along with them.
  const placeOf = (text: string) =>
    feed.evaluate((list, text) => {
      const message = [...list.children].find((each) => each.textContent?.includes(text));
      return Math.round((message?.getBoundingClientRect().top ?? 0) - list.getBoundingClientRect().top);
    }, text);
  expect(await placeOf(first), 'what he reads stays in its place').toBeLessThan(5);
  await messages.insert(said(201, 202));
  await expect.poll(async () => (await feedOf(ben)()).at(-1)).toBe('Verse 201');
  expect(await placeOf(first), 'also when somebody speaks').toBeLessThan(5);
});

test('Ben reads what Ann has brought, and is told that her longest sermon was not shared', async () => {
  // Seven characters 40,000 times make 280,000, which is over the 262,144 bytes of 256 KB.
  const longText = 'Grace. '.repeat(40_000);
  const docs = [
    {
      id: 'd_1',
      title: 'The <b>True</b> Vine',
      sections: [{ id: 's', kind: 'point', title: 'Abide', notes: 'In me.' }],
    },
    { id: 'd_2', title: 'Everything', sections: [{ id: 's', notes: longText }] },
    { id: 'd_3', title: 'Morning', writingStyle: 'devotional' },
  ];
  // Without a title, the note goes by “Note 1” in the dialog and with Ben.
  const notes = [{ id: 'n_1', title: '', body: 'The **branches**' }];
  const ann = await openAs(await signUpAs('Ann Lee'), {
    bx_docs_v1: docs,
    bible_study_notebook_v1: { notes },
  });
  const ben = await openAs(await signUpAs('Ben'));
  await openTwo(ann, ben);
  // The question comes by itself, a little after the session has begun, so the clock is moved on
  // for it.
  await ann.clock.runFor(1500);
  const dialog = ann.getByRole('dialog', { name: 'Bring Your Study' });
  await press(dialog, 'Share Selected');
  expect(await notice(ann)).toBe('Select at least one item to share');
  // The others would write in sections that it doesn't show.
  expect(await dialog.getByLabel(/^How “.*” is shared$/).count(), 'all but the devotional').toBe(2);
  // Exact, because a document's title is also part of the label “How “…” is shared”.
  for (const title of ['The <b>True</b> Vine', 'Everything', 'Note 1'])
    await dialog.getByLabel(title, { exact: true }).check();
  await press(dialog, 'Share 3 items');
  await expect
    .poll(() => notice(ann))
    .toBe(
      '2 items shared with session · “Everything” was not shared: This item is too large to share (256 KB max).',
    );
  // The dialog stays open after the refusal, with the item that failed still selected: the button
  // now counts one instead of three.
  await press(dialog, 'Share 1 item');
  await press(dialog, 'Skip for now');
  await expect.poll(() => notice(ben)).toBe('Ann Lee shared: "Note 1" (read-only)');

  await openPanel(ben);
  expect(await badges(ben)()).toEqual(['2']);
  await showTab(ben, 'Research');
  const cards = ben.locator('.qv-collab-cards').first().getByRole('listitem');
  await expect.poll(() => cards.count()).toBe(2);
  await cards.first().click();
  const vine = ben.getByRole('dialog', { name: 'The <b>True</b> Vine' });
  // The title must appear with its tags written out, while the note opened next does turn its **
  // into bold type.
  expect((await vine.innerText()).split(/\n+/)).toEqual(
    expect.arrayContaining(['The <b>True</b> Vine', 'Abide', 'In me.']),
  );
  await ben.keyboard.press('Escape');
  await cards.last().click();
  expect(await ben.getByRole('dialog', { name: 'Note 1' }).locator('strong').innerText()).toBe('branches');
  expect(await ben.getByRole('button', { name: 'Open in Notebook' }).count(), 'it is not his').toBe(0);

  await ann.reload();
  await ann.evaluate(() => window.CloudAccount?.ready);
  // The session isn't started again after the reload: the page has to pick it up by itself.
  await ann.waitForFunction(() => window.QvCollab?.isActive());
  // Twice as long as the question took above, so its absence afterwards means something. From the
  // menu she can still open it, with “Everything” left to share.
  await ann.clock.runFor(3000);
  expect(await dialog.count(), 'Ann is asked once').toBe(0);
  await openPanel(ann);
  await showTab(ann, 'Research');
  await ann.locator('.qv-collab-cards').first().getByRole('listitem').last().click();
  await ann.getByRole('button', { name: 'Open in Notebook' }).waitFor();
  await ann.keyboard.press('Escape');
  await press(ann, 'Bring Your Study…');
  await dialog.getByLabel('Everything', { exact: true }).waitFor();
});

test('what Ann takes back is gone from Ben’s open panel, or at the latest when he asks for it', async () => {
  const annUser = await signUpAs('Ann Lee');
  const [ann, ben] = [await openAs(annUser), await openAs(await signUpAs('Ben'))];
  await openTwo(ann, ben);
  await bringNotes(ann, 'Goliath', 'Saul');
  await openPanel(ben);
  await showTab(ben, 'Research');
  const cards = () => ben.locator('.qv-collab-cards .hub-title').allTextContents();
  await expect.poll(cards).toEqual(['Goliath', 'Saul', 'Saul', 'Goliath']);
  // Deletes the row through Ann's account without her page taking part. The request goes out once
  // it is awaited, so each call needs its await.
  const takeBack = (title: string) =>
    annUser.client.from('gw_collab_shared_resources').delete().eq('resource_id', title);
  await ben.getByRole('button', { name: '→ View' }).first().click();
  await ben.getByRole('dialog', { name: 'Goliath' }).getByText('A secret').waitFor();
  await takeBack('Goliath');
  // Nobody closes this dialog. It goes away by itself, and the notice tells Ben why.
  await ben.getByRole('dialog', { name: 'Goliath' }).waitFor({ state: 'hidden' });
  expect(await notice(ben)).toBe('Ann Lee no longer shares “Goliath”.');
  await expect.poll(cards).toEqual(['Saul', 'Saul']);

  // His channel tells nothing of it.
  await ben.evaluate(() => window.CloudAccount?.getSupabaseClient()?.removeAllChannels());
  await takeBack('Saul');
  // With his channels removed, the card for Saul is still there. Pressing it is what makes the
  // page learn that the note is gone; one of its two cards goes with that.
  await press(ben, '→ View');
  await expect.poll(() => notice(ben)).toBe('Ann Lee no longer shares “Saul”.');
  expect(await cards()).toEqual(['Saul']);
});

test('what Ann changes in what she has brought is changed for Ben, who has it open, and stands there once', async () => {
  const note = { id: 'n_1', title: 'Goliath', body: 'A secret' };
  const ann = await openAs(await signUpAs('Ann Lee'), { bible_study_notebook_v1: { notes: [note] } });
  const ben = await openAs(await signUpAs('Ben'));
  await openTwo(ann, ben);
  // There is a single checkbox, as Ann has a single note; with more, check() would throw. The wait
  // at the end makes sure that the sharing is done before the test goes on.
  const bring = async () => {
    await ann.evaluate(() => window.QvCollabBringStudy?.show());
    await ann.getByRole('dialog', { name: 'Bring Your Study' }).getByRole('checkbox').check();
    await press(ann, 'Share 1 item');
    await ann.getByText('1 item shared with session').waitFor();
  };
  await bring();
  await openPanel(ben);
  await showTab(ben, 'Research');
  const cards = () => ben.locator('.qv-collab-cards .hub-title').allTextContents();
  await expect.poll(cards).toEqual(['Goliath', 'Goliath']);
  await press(ben, '→ View');
  await ben.getByText('A secret').waitFor();
  await ann.evaluate(
    (note) => {
      localStorage.bible_study_notebook_v1 = JSON.stringify({ notes: [note] });
      // A browser sends 'storage' to the other open pages and not to the one that made the change,
      // so the page is told by hand. The note keeps its id, n_1, by which the second sharing can
      // replace the first.
      window.dispatchEvent(new Event('storage'));
    },
    { ...note, title: 'David', body: 'A sling', updatedAt: Date.now() },
  );
  await bring();
  await ben.getByText('A sling').waitFor();
  expect(await ben.getByText('A secret').count()).toBe(0);
  // Two cards, as before, and not four: the changed note took the place of the old one.
  await expect.poll(cards).toEqual(['David', 'David']);
});

test('what Ben reads of the session closes with it, for nobody tells him later that Ann takes it back', async () => {
  const [ann, ben] = [await openAs(await signUpAs('Ann Lee')), await openAs(await signUpAs('Ben'))];
  await openTwo(ann, ben);
  await bringNotes(ann, 'Goliath');
  await openPanel(ben);
  await showTab(ben, 'Research');
  await press(ben, '→ View');
  await ben.getByText('A secret').waitFor();
  await ann.evaluate(() => window.QvCollab?.endSession());
  // The wrap-up must have come before the next check, since isVisible() answers at once and
  // doesn't wait.
  await ben.getByText('1 Research Tray Item').waitFor();
  expect(await ben.getByText('A secret').isVisible()).toBe(false);
});

test('what Ann takes back while Ben has no line leaves his panel when he has one again', async () => {
  const annUser = await signUpAs('Ann Lee');
  const [ann, ben] = [await openAs(annUser), await openAs(await signUpAs('Ben'))];
  await openTwo(ann, ben);
  await bringNotes(ann, 'Goliath', 'Saul');
  // Set up before the reload, so that the page opens its connections anew with the line already in
  // place.
  const line = await weakLine(ben);
  await ben.reload();
  await ben.waitForFunction(() => window.QvCollab?.isActive());
  await openPanel(ben);
  await showTab(ben, 'Research');
  const cards = () => ben.locator('.qv-collab-cards .hub-title').allTextContents();
  await expect.poll(cards).toEqual(['Goliath', 'Saul', 'Saul', 'Goliath']);
  // The deletion falls between the cut and the mending, so no live message about it can reach Ben.
  // He has to notice it by asking again afterwards.
  await line.cut();
  await annUser.client.from('gw_collab_shared_resources').delete().eq('resource_id', 'Goliath');
  line.mend();
  // Each try moves the page's clock on by a second but takes about a quarter of one, so waits
  // before a new connection pass more quickly.
  await expect.poll(() => ben.clock.runFor(1000).then(cards), { interval: 250 }).toEqual(['Saul', 'Saul']);
});

test('what Ann takes back while Ben looks at what the session has brought doesn’t go home with him', async () => {
  const annUser = await signUpAs('Ann Lee');
  const [ann, ben] = [await openAs(annUser), await openAs(await signUpAs('Ben'))];
  await openTwo(ann, ben);
  await bringNotes(ann, 'Goliath', 'Saul');
  await ben.evaluate(() => window.QvCollab?.leaveSession());
  await ben.getByText('2 Research Tray Items').waitFor();
  // The wrap-up has already counted two items when this one is taken back. Saving has to ask
  // again, and keeps one.
  await annUser.client.from('gw_collab_shared_resources').delete().eq('resource_id', 'Goliath');
  await saveFound(ben, '1 research item saved to Journey Study');
  expect(await notice(ben)).toBe('Ann Lee no longer shares “Goliath”.');
  // Both stores in one string: the note could have gone into the notebook as a copy or into the
  // study as an item, and must be in neither.
  const kept = await ben.evaluate(
    () => localStorage.bible_study_notebook_v1 + localStorage.qv_journey_studies_v1,
  );
  expect([kept.includes('Goliath'), kept.includes('Saul')]).toEqual([false, true]);
});

test('the question what one brings waits until the invite code has been read, and nobody is typing', async () => {
  const ann = await openAs(await signUpAs('Ann Lee'), {
    bx_docs_v1: [{ id: 'd_1', title: 'The True Vine' }],
  });
  await ann.evaluate(() => window.QvCollabModals?.showStart());
  await ann.getByLabel('Session Title').fill('John 15');
  await ann.getByLabel('Session Title').press('Enter');
  await ann.getByText('Session Started!').waitFor();
  // From here on, time passes for the page by runFor alone, so a slow machine can't bring the
  // question early.
  await stopClock(ann);
  const question = ann.getByRole('dialog', { name: 'Bring Your Study' });
  expect(await question.count()).toBe(0);
  await press(ann, 'Begin Studying');
  // Eight seconds with input once a second, so there is never a pause longer than one. That is
  // well beyond the time after which the question would otherwise come; the three quiet seconds
  // that follow are enough for it.
  for (let key = 0; key < 8; key++) {
    await ann.evaluate(() => window.dispatchEvent(new Event('input')));
    await ann.clock.runFor(1000);
  }
  expect(await question.count(), 'in the midst of a sentence').toBe(0);
  await ann.clock.runFor(3000);
  await question.waitFor();
});

test('what the evening has brought is kept, also where storage is full, and stands on another device', async () => {
  const benUser = await signUpAs('Ben');
  const [ann, ben] = [await openAs(await signUpAs('Ann Lee')), await openAs(benUser)];
  await openTwo(ann, ben);
  // Two annotations on one verse, which the note has to gather under a single heading.
  await ann.evaluate(async () => {
    const place = { contextType: 'verse', contextKey: 'ROM.8.26' };
    await window.QvCollab?.addAnnotation({ ...place, annotationType: 'question', body: 'Who groans?' });
    await window.QvCollab?.addAnnotation({ ...place, annotationType: 'key_claim', body: 'The Spirit' });
    await window.QvCollab?.pinToTray({ kind: 'strongs_entry', ref: 'G26', sourceTool: "Strong's" });
  });
  await press(ann, 'End');
  await press(ann, 'End for everyone');
  await press(ann, 'Skip — close session');
  await ann.locator('#qvCollabBar').waitFor({ state: 'detached' });
  expect(await ann.locator('.qv-collab-panel').count()).toBe(0);
  // A new session right after the old one: Ann's panel must be built afresh, with the new title
  // and an empty discussion.
  await ann.evaluate(() => window.QvCollab?.startSession({ title: 'Galatians' }));
  await openPanel(ann);
  await panelOf(ann).getByRole('heading', { name: 'Galatians' }).waitFor();
  await panelOf(ann).getByText('Start the discussion below.').waitFor();

  const dialog = ben.getByRole('dialog', { name: 'Session Complete' });
  await dialog.waitFor();
  // Escape must not close the wrap-up, or what was found would be lost by a slip. The figures are
  // read from it afterwards.
  await ben.keyboard.press('Escape');
  const figures = await dialog.locator('.hub-stats > div').allInnerTexts();
  expect(figures.slice(1).map((figure) => figure.replace(/\s+/g, ' '))).toEqual([
    '2 Annotations',
    '1 Research Item',
    '0 Discussion Posts',
  ]);
  await exhaustDevice(ben);
  // With the title left empty, the note gets one made from the session's, as the second device
  // shows at the end.
  await dialog.locator('#qvwu-nb-title').fill('');
  await saveFound(ben, '2 annotations saved to Notebook · 1 research item saved to Journey Study');
  await settle(ben);
  await ben.locator('#qvCollabBar').waitFor({ state: 'detached' });
  expect(await ben.evaluate(() => window.QvCollab?.session())).toBeNull();

  // Opened without any storage of its own, so what it lists has come by way of the account,
  // although the first device had no room.
  const second = await openPage('/journey/', await signedIn(benUser));
  const kept = () =>
    second.evaluate(() => [
      window.BibleNotebook?.list().map(({ title, body }) => `${title}: ${body}`),
      window.JourneyStudies?.list().map(({ title, items }) => [
        title,
        ...items.map(({ kind, label, extra }) => [kind, label, extra?.url]),
      ]),
    ]);
  // The heading “Romans 8:26” is made from the key ROM.8.26, and G26 has been given its word and a
  // link into the concordance.
  await expect
    .poll(kept)
    .toEqual([
      [
        'Romans 8 Deep Study — Annotations: ** Romans 8:26 **\n[question] Who groans?\n— Ann Lee\n[key_claim] The Spirit\n— Ann Lee',
      ],
      [['Romans 8 Deep Study', ['word', 'G26 · ἀγάπη (agápē) — love · charity · dear', '/strongs/?s=G26']]],
    ]);
});

test('what Ann has brought to be read goes home with Ben, and leads Ann to her own', async () => {
  // The study links to two notes: n_1, which Ann shares as well, and n_2, which she doesn't. Ben's
  // copy must treat them differently: the first link leads to his own copy of the note, the second
  // keeps its label and loses its address.
  const ann = await openAs(await signUpAs('Ann Lee'), {
    bible_study_notebook_v1: {
      notes: [
        {
          ...{ id: 'n_1', title: 'Goliath', body: 'Five stones', tags: ['giants'] },
          refs: [{ ref: 'Ruth 1:1', text: 'Now' }],
        },
      ],
    },
    qv_journey_studies_v1: {
      studies: [
        {
          id: 's_1',
          title: 'The shepherd',
          description: 'Of David',
          items: [
            { id: 'i', kind: 'word', ref: 'G26' },
            { id: 'j', kind: 'link', label: 'Goliath', extra: { url: '/notebook/?note=n_1' } },
            { id: 'k', kind: 'link', label: 'Saul', extra: { url: '/notebook/?note=n_2' } },
          ],
        },
      ],
    },
    bx_docs_v1: [{ id: 'd_1', title: 'The Vine', sections: [{ id: 's', title: 'Abide', notes: 'In me.' }] }],
  });
  const ben = await openAs(await signUpAs('Ben'));
  await openTwo(ann, ben);
  await ann.clock.runFor(1500);
  const question = ann.getByRole('dialog', { name: 'Bring Your Study' });
  for (const title of ['Goliath', 'The shepherd', 'The Vine'])
    await question.getByLabel(title, { exact: true }).check();
  await press(question, 'Share 3 items');
  // Ben's page must count all three before the session ends, or the wrap-up might offer fewer.
  const pinned = () => ben.evaluate(async () => (await window.QvCollab?.getTrayItems())?.length);
  await expect.poll(pinned).toBe(3);
  await ann.evaluate(() => window.QvCollab?.endSession());

  /** What the study's items lead to, by their labels. */
  const keep = async (page: Page, choice: string, count: number) => {
    await page.getByLabel('Journey Study', { exact: true }).selectOption(choice);
    await saveFound(page, `${count} research items saved to Journey Study`);
    return page.evaluate(() => {
      const stored = (key: string) => JSON.parse(localStorage.getItem(key) ?? '{}');
      const { studies } = stored('qv_journey_studies_v1');
      const { notes = [] } = stored('bible_study_notebook_v1');
      // Object.values takes the documents whether they are stored as a list or by key.
      const all = [...studies, ...notes, ...Object.values<{ id: string }>(stored('bx_docs_v1'))];
      const items: { label: string; extra?: { url: string } }[] = studies[0].items;
      // An address such as /notebook/?note=n_1 ends in “=n_1”, which finds the record with that
      // id. The result leads from each label to the record itself, so a link to nowhere shows as
      // undefined.
      return Object.fromEntries(
        items.map(({ label, extra }) => [label, all.find(({ id }) => extra?.url.endsWith(`=${id}`))]),
      );
    });
  };
  // A copy's title says whose it was and when: the title, “Ann Lee” and a date with a four-digit
  // year.
  const from = (title: string) => expect.stringMatching(new RegExp(`^${title} · Ann Lee, .*\\d{4}`));
  expect(await keep(ben, '__new__', 3)).toMatchObject({
    Goliath: {
      ...{ title: from('Goliath'), body: 'Five stones', tags: ['giants'] },
      refs: [{ ref: 'Ruth 1:1', text: 'Now' }],
    },
    'The shepherd': {
      title: from('The shepherd'),
      description: 'Of David',
      items: [
        { kind: 'word', label: 'G26', extra: { url: '/strongs/?s=G26' } },
        {
          kind: 'notebook_note',
          label: 'Goliath',
          extra: { url: expect.stringMatching(/^\/notebook\/\?note=d_/) },
        },
        // It stays with Ann.
        { kind: 'notebook_note', label: 'Saul', extra: null },
      ],
    },
    'The Vine': { title: from('The Vine'), sections: [{ title: 'Abide', notes: 'In me.' }] },
  });
  // Ann keeps her finds in s_1, which is itself one of the three things she shared, so two are
  // left to save. They link to her own n_1 and d_1 instead of to copies.
  expect(await keep(ann, 's_1', 2)).toMatchObject({ Goliath: { id: 'n_1' }, 'The Vine': { id: 'd_1' } });
});

test('what Ben was writing stands on his next page, and can be kept when the session ends', async () => {
  const [ann, ben] = [await openAs(await signUpAs('Ann Lee')), await openAs(await signUpAs('Ben'))];
  await openTwo(ann, ben);
  await openPanel(ben);
  const message = ben.getByLabel('Message', { exact: true });
  await message.fill('Nothing can ');
  const address = ben.url();
  // With the page gone, what Ben was writing has to be stored somewhere to survive, and Ann's
  // message has to be fetched and counted when he returns.
  await ben.goto('about:blank');
  await ann.evaluate(() => window.QvCollab?.postMessage({ body: 'Said between two pages' }));
  await ben.goto(address);
  await expect.poll(badges(ben)).toEqual(['1']);
  await openPanel(ben);
  expect(await message.inputValue()).toBe('Nothing can ');
  await message.press('End');
  await ben.keyboard.type('part us.');

  await ann.evaluate(() => window.QvCollab?.endSession());
  const dialog = ben.getByRole('dialog', { name: 'Session Complete' });
  await dialog.getByText('What You Were Still Writing').waitFor();
  await saveFound(ben, 'What you were writing saved to Notebook');
  const notebook = await ben.evaluate(() => localStorage.getItem('bible_study_notebook_v1'));
  expect(notebook).toContain('Nothing can part us.');
});

test('who leaves at the break and comes back has one note at the end, and is offered nothing twice', async () => {
  const [ann, ben] = [await openAs(await signUpAs('Ann Lee')), await openAs(await signUpAs('Ben'))];
  await openTwo(ann, ben);
  const code = (await ann.evaluate(() => window.QvCollab?.session()?.invite_code)) ?? '';
  const annotate = (body: string) =>
    ben.evaluate(
      (body) => window.QvCollab?.addAnnotation({ contextType: 'verse', contextKey: 'ROM.8.26', body }),
      body,
    );
  // On a busy machine he is asked, by then, to bring the note that he has kept.
  await ben.addLocatorHandler(ben.getByRole('dialog', { name: 'Bring Your Study' }), () =>
    press(ben, 'Skip for now'),
  );
  const dialog = ben.getByRole('dialog', { name: 'Session Complete' });
  const keep = async () => {
    // Leaving brings up the wrap-up. What it offers is read before saving, and the bar must be
    // gone before he can join again.
    await ben.evaluate(() => window.QvCollab?.leaveSession());
    await dialog.waitFor();
    const offered = await dialog.locator('.hub-check strong').allTextContents();
    await saveFound(ben, 'saved to Notebook');
    await ben.clock.runFor(3000);
    await ben.locator('#qvCollabBar').waitFor({ state: 'detached' });
    return offered;
  };
  await annotate('Who groans?');
  await openPanel(ben);
  await ben.getByLabel('Message', { exact: true }).fill('Nothing can');
  expect(await keep()).toEqual(['1 Session Annotation', 'What You Were Still Writing']);

  await ben.evaluate((code) => window.QvCollab?.joinSession(code), code);
  await annotate('The Spirit');
  await openPanel(ben);
  // The draft was saved to the notebook at the first leaving, so it is neither put back into the
  // field nor offered again.
  expect(await ben.getByLabel('Message', { exact: true }).inputValue()).toBe('');
  expect(await keep()).toEqual(['2 Session Annotations']);
  const notes = await ben.evaluate(() => JSON.parse(localStorage.bible_study_notebook_v1).notes);
  // Two notes and not three: the second saving wrote both annotations into the note that the first
  // had made.
  expect(notes.map(({ body }: { body: string }) => body)).toEqual([
    'Nothing can',
    '** Romans 8:26 **\n[observation] Who groans?\n— Ben\n[observation] The Spirit\n— Ben',
  ]);
});

test('a code is typed digit by digit, and mended', async () => {
  const page = await openAs(await signUpAs('Ann'));
  await page.evaluate(() => window.QvCollabModals?.showJoin());
  const join = page.getByRole('button', { name: 'Join →' });
  await join.waitFor();
  // Empty boxes read as “_”, so the result shows where the digits stand as well as which they are.
  const digits = () =>
    page
      .locator('.qv-collab-digit')
      .evaluateAll((all) => all.map((box) => (box as HTMLInputElement).value || '_').join(''));
  // The letter is passed over, which leaves 123, and Backspace takes away the 3.
  await page.keyboard.type('1a23');
  await page.keyboard.press('Backspace');
  expect(await digits()).toBe('12____');
  // This text changes nothing, whereas “98 76” is taken and written from the first box on, over
  // the 12 that stood there.
  await paste(page, 'Digit 5 of 6', '9 8-7');
  expect(await digits()).toBe('12____');
  await paste(page, 'Digit 5 of 6', '98 76');
  expect([await digits(), await join.isEnabled()]).toEqual(['9876__', false]);
  // Lands in the fifth box and moves on to the sixth. The arrow leads back, and the 4 replaces the
  // 5: 98764_.
  await page.keyboard.type('5');
  await page.keyboard.press('ArrowLeft');
  await page.keyboard.type('4');
  expect([await digits(), await join.isEnabled()]).toEqual(['98764_', false]);

  const refusal = page.getByText('No session has this code. Check the six digits.');
  // The sixth digit completes 987643, which is tried at once and refused.
  await page.keyboard.type('3');
  await page.clock.runFor(100);
  await refusal.waitFor();
  // Typed over, a refused code isn't tried again with each digit.
  await page.keyboard.type('12');
  await page.clock.runFor(1000);
  // The 1 and the 2 went into the first two boxes: 987643 became 127643. All six are filled the
  // whole time, yet a second later there is no new refusal; the user has to press “Join →”.
  expect([await digits(), await join.isEnabled(), await refusal.count()]).toEqual(['127643', true, 0]);
});
