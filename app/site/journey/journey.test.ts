/*
 * Drives the journey page and the message bank in a browser, against a service where users are
 * signed up as a test needs them. Tests put data in place as stored records, as rows of the
 * account or through the page's window stores, then act as a user would and read what shows.
 * Results that arrive late are polled or waited for; a plain expectation right after an action
 * holds that the page has drawn already.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../backend/testing';
import { keys } from '../../../tools/testing/builder';
import {
  expectText,
  openPage,
  type PageOptions,
  press,
  stopClock,
  textsIn,
} from '../../../tools/testing/page';
import { lateSaves, service, settle, signedIn, withAccount } from '../../../tools/testing/service';
import { asStorage } from '../../../tools/testing/storage';
import { dayKey } from '../lib/basics/dates';

/**
 * Each call signs up a user of its own, so one test never finds another's work in the account. The
 * options are spread last and may therefore replace the viewport.
 */
async function openJourney(address = '/journey/', options: PageOptions = {}): Promise<Page> {
  const viewport = { width: 1440, height: 900 };
  return openPage(address, await signedIn(await signUp(service), { viewport, ...options }));
}

const showTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

// The address names the study from the start, while the row can only come with the account. That
// the dialog opens after signing in shows that the link has outlasted the gate.
test('the gate stands until the user signs in, and a linked study opens when the account has brought it', async () => {
  const user = await signUp(service);
  // The tags belong to the title. They must show as plain text, so the dialog is looked up by a
  // name that still has them.
  const data = { studies: [{ id: 'sty_1', title: 'Ruth <b>1</b>', updated: 5 }] };
  await user.client.from('user_saves').insert({ user_id: user.id, tool: 'study_journeys', data });
  await user.client.rpc('qv_set_username', { p_username: 'Priscilla' });
  const page = await openPage('/journey/?study=sty_1', withAccount());
  await page.locator('#jnGate').getByRole('button', { name: 'Sign in' }).click();
  expect(await page.locator('#jnApp').isVisible()).toBe(false);
  await page.locator('dialog[open] input[type=email]').fill(user.email);
  await page.locator('dialog[open] input[type=password]').fill(user.password);
  await page.keyboard.press('Enter');

  await page.getByRole('dialog', { name: 'Ruth <b>1</b>' }).waitFor();
  expect(await page.locator('#jnGate').isVisible()).toBe(false);
  await expect.poll(() => page.locator('#jnGreeting').innerText()).toBe('Welcome back, Priscilla');
  await page.keyboard.press('Escape');
  // A change in the store redraws the page and refreshes the study dialog. The study that Escape
  // has closed must not come back with it.
  await page.evaluate(() => window.JourneyStudies?.create());
  expect(await page.locator('#jnStudyDialog').isVisible()).toBe(false);
});

test('what another device has written or deleted shows, also of the tools that aren’t on the page', async () => {
  const user = await signUp(service);
  const now = Date.now();
  // The notes are keyed by verse, with the text in t and the time of change in m. An empty text
  // with a time stands for a deleted note.
  const rows = {
    sermon_builder_docs: [{ id: 'd1', title: 'Watchnight', updated: now }],
    topic_saved_searches: [{ id: 's1', type: 'search', q: 'new birth', created: now, updated: now }],
    bible_notes: { 'JHN.3.16': { t: '', m: now }, 'JHN.3.3': { t: 'From above', m: now } },
  };
  await user.client
    .from('user_saves')
    .insert(Object.entries(rows).map(([tool, data]) => ({ user_id: user.id, tool, data })));
  // This device's note is one millisecond older than the empty one in the account, so the deletion
  // wins and the text must not show.
  const storage = asStorage({ bible_user_notes_v1: { 'JHN.3.16': { t: 'Deleted since', m: now - 1 } } });
  const page = await openPage('/journey/', await signedIn(user, { storage }));
  await showTab(page, 'Activity');

  const activity = page.locator('[data-tab-body=activity]');
  for (const text of ['Watchnight', 'new birth', 'From above']) await activity.getByText(text).waitFor();
  expect(await activity.innerText()).not.toContain('Deleted since');
  // No tab is clicked after the reload: switching to Activity has put the tab into the address,
  // and the page turns to it by itself.
  await page.reload();
  await activity.getByText('Watchnight').waitFor();
});

test.each([
  ['/journey/', '#jnGate', '#jnApp'],
  ['/journey/message-bank.html', '#mbGate', '#mbBody'],
])(
  'while the account does not answer, neither gate nor content of %s shows, for two seconds',
  async (address, gate, content) => {
    // An account whose ready never settles and whose onAuthChange calls nobody back, so only the
    // page's own time limit can end the wait.
    const silent = `window.CloudAccount = { ready: new Promise(() => {}), isSignedIn: () => false, getUser: () => null,
    getMailbox: () => null, onAuthChange() {}, bindSync() {}, getSupabaseClient: () => null }`;
    // Another address of the same site comes first, so that the clock is already stopped when the
    // page under test loads and starts its timers.
    const page = await openPage('/favicon.svg', {
      replies: { '**/shared/account.js*': (route: Route) => route.fulfill({ body: silent }) },
    });
    await stopClock(page);
    await page.goto(address);
    // 1900 ms and then 100 more make 2000: nothing shows just before the limit, and the gate
    // stands when it is reached.
    await page.clock.runFor(1900);
    expect(await page.locator(`${gate}:visible, ${content}:visible`).count()).toBe(0);
    await page.clock.runFor(100);
    expect(await page.locator(gate).isVisible()).toBe(true);
  },
);

test('a study is created, filled, searched for, emptied and deleted', async () => {
  const page = await openJourney();
  await page.getByText('No studies yet').waitFor();
  await page.locator('#jnNewStudy').click();
  // Two blanks and Enter must not make a study. The form stays open, and the next line is typed
  // into it.
  await page.keyboard.type('  \n');
  await page.keyboard.type('Acts 2:38  \n');
  const dialog = page.getByRole('dialog', { name: 'Acts 2:38' });
  expect(await dialog.innerText()).toMatch(/TODAY \d.* · 0 ITEMS[\s\S]*Nothing here yet/);
  // The array must match in length too, so this one study also shows that the blank title has made
  // none. The blanks after “Acts 2:38” are gone from the stored title.
  const { studies } = JSON.parse(await page.evaluate(() => localStorage.qv_journey_studies_v1));
  expect(studies).toMatchObject([
    { id: expect.stringMatching(/^sty_/), title: 'Acts 2:38', color: 'burgundy' },
  ]);

  // The verse goes in twice, first with a note and then without, followed by a link that has
  // nothing but its kind.
  await page.evaluate((id) => {
    const verse = { kind: 'verse', ref: 'John 3:16', canonical: 'JHN.3.16', label: 'John 3:16' };
    for (const item of [{ ...verse, note: 'For God so loved' }, verse, { kind: 'link' }])
      window.JourneyStudies?.addItem(id, item);
  }, studies[0].id);
  // Three were added and two show, as the same verse makes no second item. The newest stands
  // first, and the link, having no label, is named after its kind. The first verse's note has
  // survived the second adding, as the text opened below shows.
  expect(await textsIn(page, '.jn-item-title')).toEqual(['link item', 'John 3:16']);
  expect(await dialog.getByRole('link', { name: 'Open' }).getAttribute('href')).toBe('/read/#b=JHN&c=3&v=16');
  await dialog.getByText('Text', { exact: true }).click();
  await dialog.getByText('For God so loved').waitFor();
  await dialog.getByRole('button', { name: 'Remove' }).last().click();
  expect(await textsIn(page, '.jn-item-title')).toEqual(['link item']);
  await page.getByRole('button', { name: 'Undo' }).click();
  await expect.poll(() => textsIn(page, '.jn-item-title')).toEqual(['link item', 'John 3:16']);
  // Once the first item is gone, the next moves up under the pointer. The second click of the pair
  // must not remove it as well.
  await dialog.getByRole('button', { name: 'Remove' }).first().dblclick();
  expect(await textsIn(page, '.jn-item-title')).toEqual(['John 3:16']);
  await dialog.getByRole('button', { name: 'Remove' }).click();
  await page.getByRole('button', { name: 'Undo' }).click();
  // The undone item has to come back whole, with its note, and not only with its title.
  await dialog.getByText('Text', { exact: true }).waitFor();

  await page.keyboard.press('Escape');
  await page.getByPlaceholder('Search your studies…').fill('romans');
  await page.getByText('No studies match').waitFor();
  // The blank in front and the capitals must make no difference to the search.
  await page.getByPlaceholder('Search your studies…').fill(' ACTS');
  await press(page, 'Open study: Acts 2:38');
  await press(page, 'Delete study');
  await press(page, 'Delete');
  await page.locator('#jnCardStudy').getByText('No study yet').click();
  await page.getByRole('dialog', { name: 'Active study' }).waitFor();
});

// Each kind of thing is opened, left by a link or closed in turn: a study, a message, a goal and a
// reading plan.
test('Back opens what was left open, and nothing that was closed', async () => {
  const verse = { id: 'i', kind: 'verse', ref: 'Ruth 1:16', canonical: 'RUT.1.16', label: 'Entreat me not' };
  const storage = asStorage({
    qv_journey_studies_v1: { studies: [{ id: 'the study', title: 'Ruth', items: [verse], updated: 5 }] },
    qv_journey_goals_v1: { goals: [{ id: 'g', title: 'Gospels', updatedAt: 1 }] },
    qv_message_bank_v1: { messages: [{ id: 'm', title: 'Gleaning', verseRefs: ['Ruth 2:3'], updatedAt: 5 }] },
  });
  const page = await openJourney('/journey/', { storage });
  await press(page, 'Open study: Ruth');
  const study = page.getByRole('dialog', { name: 'Ruth' });
  await study.getByRole('link', { name: 'Open' }).click();
  // The new address is awaited before going back, or the step back could be taken before the link
  // has been followed.
  await page.waitForURL('**/read/**');
  await page.goBack();
  await study.waitFor();
  await page.keyboard.press('Escape');

  await showTab(page, 'Message Bank');
  await press(page, 'Gleaning');
  await page.getByRole('link', { name: 'Ruth 2:3' }).click();
  await page.waitForURL('**/read/**');
  await page.goBack();
  await page.getByRole('dialog', { name: 'Gleaning' }).waitFor();
  await page.keyboard.press('Escape');

  // Only the hash changes, so the page isn't loaded again; it must hear the change and move the
  // focus to the goal's card.
  await page.evaluate(() => location.assign('#goal=g'));
  await expect
    .poll(() => page.evaluate(() => document.activeElement?.querySelector('h2')?.textContent))
    .toBe('Gospels');
  await showTab(page, 'Activity');
  await page.evaluate(() => location.assign('#plan=biy'));
  await page.getByRole('dialog', { name: 'Reading Plans' }).waitFor();
  await page.keyboard.press('Escape');
  // What was closed has left no trace in the address. Switching to Activity clears the goal,
  // closing the picker clears the plan, and only the tab remains.
  await expect.poll(() => new URL(page.url())).toMatchObject({ search: '?tab=activity', hash: '' });
});

test('a page that stays open overnight shows the next day', async () => {
  const page = await openPage('/journey/');
  await press(page, 'Continue as guest');
  // Reading today gives a streak of 1 and one event under Today, the state that must have changed
  // after the night.
  await page.evaluate(() => {
    window.QvReadingProgress?.trackChapter('RUT', 1);
    window.ActivityLog?.log('reader_open', { ref: 'Ruth 1' });
  });
  await showTab(page, 'Activity');
  await expect.poll(() => textsIn(page, '.jn-day h2')).toEqual(['Today']);
  await expect.poll(() => page.locator('#jnStats .streak').innerText()).toContain('1');
  await page.evaluate(() => window.JourneyStudies?.create({ title: 'Ruth' }));
  await expect.poll(() => textsIn(page, '#jnStats a:first-of-type')).toEqual(['1 study']);
  // The page draws what is new at once, and anew after a pause.
  await page.clock.runFor(1000);
  // The test touches no store after this point, so the change of heading and the fall of the
  // streak from 1 to 0 must come from the page's own hourly redraw. Two days pass, so that not
  // even yesterday has any reading.
  await page.clock.fastForward('48:00:00');
  await expect.poll(() => textsIn(page, '.jn-day h2')).not.toEqual(['Today']);
  expect(await page.locator('#jnStats .streak').innerText()).toMatch(/^0/);
});

test('goals are set, ticked off, completed and deleted', async () => {
  const page = await openJourney();
  await showTab(page, 'Goals');
  await page.getByText('No active goals').waitFor();
  await press(page, '+ New goal');
  await page.keyboard.type('Finish Ruth');
  await page.getByLabel('Target date').fill(dayKey(new Date()));
  await page.keyboard.press('Enter');
  // setHours(-12) counts back from today's midnight to noon yesterday. Noon is far from either end
  // of the day, so a change to or from summer time can't move it to another date.
  await page.evaluate(
    (yesterday) => {
      window.JourneyGoals?.create({ title: 'Some day' });
      window.JourneyGoals?.create({ title: 'Gospels', milestones: ['Mark', 'Luke', 'John'] });
      window.JourneyGoals?.create({ title: 'Late', targetDate: yesterday });
    },
    dayKey(new Date(new Date().setHours(-12))),
  );
  // Four goals are active and the strip holds three, so “Some day” is left out. Those with a date
  // come first, the earliest at the head; of the two without one, the newer goes before, and
  // neither has a badge.
  expect(await textsIn(page, '.jn-goal-chip')).toEqual([
    'Late 1d overdue',
    'Finish Ruth Due today',
    'Gospels',
  ]);

  const card = (title: string) => page.locator('.jn-goal', { hasText: title });
  await card('Gospels').getByRole('button', { name: 'Check off' }).first().click();
  // One milestone of three is 33.3 percent, shown as 33.
  expect(await card('Gospels').innerText()).toContain('33%');
  // The list ignores the second click of a double one. If it counted, it could tick the goal that
  // has moved up into the place of “Late”. Afterwards three goals are still active, and “Some day”
  // takes the free place in the strip.
  await card('Late').getByRole('button', { name: 'Mark complete' }).dblclick();
  expect(await textsIn(page, '.jn-goal-chip')).toEqual(['Finish Ruth Due today', 'Gospels', 'Some day']);
  await press(page, 'Completed');
  expect(await textsIn(page, '.jn-goal')).toEqual([expect.stringMatching(/^Late Done Today \d/)]);

  await press(page, 'Delete');
  await page
    .getByRole('alertdialog', { name: 'Delete goal “Late”?' })
    .getByText('Delete', { exact: true })
    .click();
  // The filter is still on Completed, so the empty list speaks of completed goals although three
  // active ones remain.
  await page.getByText('No completed goals').waitFor();
});

// Both forms are put through the same steps, as each has a title followed by a longer text field
// under a different label.
test.each([
  ['Studies', '+ New study', 'Description'],
  ['Goals', '+ New goal', 'Notes'],
])(
  '%s: an undo in the notes of a new one leaves its title, and a list there goes on',
  async (tab, button, notes) => {
    const page = await openJourney();
    await showTab(page, tab);
    await page.getByRole('button', { name: button }).first().click();
    await keys(page, 'Ruth');
    const field = page.getByLabel(notes);
    await field.click();
    // Only the first dash is typed. Enter has to add the second, as the value below shows.
    await keys(page, '- gleans{Enter}rests');
    expect(await field.inputValue()).toBe('- gleans\n- rests');
    // Nine undos take the notes back to empty. None of them may reach on into the title, which was
    // typed before.
    await keys(page, '{Control+z*9}');
    expect(await field.inputValue()).toBe('');
    expect(await page.getByLabel('Title').inputValue()).toBe('Ruth');
  },
);

test('a goal opens by its address, a completed one too', async () => {
  const goal = (id: string, doneAt: number | null) => ({ id, title: `Goal ${id}`, doneAt, updatedAt: 1 });
  // The thirty active goals put g25 far down the list. The completed one isn't under the Active
  // filter, so to reach it the page must change the filter before it looks for the card.
  const goals = [...Array.from({ length: 30 }, (_, n) => goal(`g${n}`, null)), goal('done', 5)];
  const page = await openJourney('/journey/#goal=g25', {
    storage: asStorage({ qv_journey_goals_v1: { goals } }),
  });
  // The focus goes to the card itself, so the heading inside the focused element tells which goal
  // was reached.
  const shown = () => page.evaluate(() => document.activeElement?.querySelector('h2')?.textContent);
  await expect.poll(shown).toBe('Goal g25');
  await page.evaluate(() => location.assign('#goal=done'));
  await expect.poll(shown).toBe('Goal done');
  // No goal has this id, and the page must say so instead of leaving the link unanswered.
  await page.evaluate(() => location.assign('#goal=gone'));
  await page.getByText('This goal isn’t here.').waitFor();
});

test.each([
  ['study_journeys', 'studies', '/journey/?study=late', '#jnStudyDialog'],
  ['journey_goals', 'goals', '/journey/?goal=late', '.jn-goal'],
  ['message_bank', 'messages', '/journey/?msg=late', '#mbViewDialog'],
  ['message_bank', 'messages', '/journey/message-bank?msg=late', '#mbViewDialog'],
])(
  'what a link names in %s takes nobody away from what they write when it arrives late',
  async (tool, list, address, opened) => {
    const user = await signUp(service);
    // Studies keep their time of change in updated, goals and messages in updatedAt. One record
    // with both serves all the rows of the table.
    const data = { [list]: [{ id: 'late', title: 'Gleaning', updated: 5, updatedAt: 5 }] };
    await user.client.from('user_saves').insert({ user_id: user.id, tool, data });
    // The account's saves are held back until letThrough is called, so the writing has begun
    // before the linked record can reach the page.
    const { replies, letThrough } = lateSaves();
    const page = await openPage(address, await signedIn(user, { replies }));
    // Only the address of the bank's own page contains “bank”; the message link on the journey
    // page has just msg and starts from a new study like the others.
    await press(page, address.includes('bank') ? '+ New message' : '+ New study');
    await page.keyboard.type('Rom');
    letThrough();
    await expectText(page, '.hub-toast').toContain('What you asked for is ready.');
    await page.keyboard.type('ans');
    // “Rom” was typed before the arrival and “ans” after it. Together in the focused field they
    // show that neither the focus nor the text was lost.
    expect(await page.locator(':focus').inputValue()).toBe('Romans');
    await press(page, 'Open');
    await page.locator(opened).getByText('Gleaning').waitFor();
  },
);

test('the tray is listed newest first, and a reading plan shows its day and opens by its address', async () => {
  // Only the first item has a time, 86,400,000 ms or one day ago. The others must find their place
  // and a title without one.
  const builder_tray = [
    { id: 'a', kind: 'verse', ref: 'Ruth 1:16', source: 'Reader', addedAt: Date.now() - 86_400_000 },
    { id: 'b', kind: 'word', payload: { lemma: 'Ruth' } },
    { id: 'c', kind: 'text', text: 'x'.repeat(200) },
  ];
  const page = await openJourney('/journey/', { storage: asStorage({ builder_tray }) });
  await showTab(page, 'Saved');
  // The tray holds a, b, c and the list shows c, b, a. The 200 letters are cut to 80, and an item
  // without a source is said to come from the tray.
  expect(await textsIn(page, '#jnSaved .hub-row-main')).toEqual([
    `Saved item Tray · ${'x'.repeat(80)}`,
    'Ruth Tray · Hebrew',
    'Ruth 1:16 Reader Yesterday',
  ]);
  const links = () =>
    page.locator('#jnSaved .hub-list a').evaluateAll((all) => all.map((link) => link.getAttribute('href')));
  // Two addresses for three items: the plain text has nowhere to lead and gets no link.
  expect(await links()).toEqual(['/wordstudy/#lemma=Ruth', '/read/?ref=Ruth%201%3A16']);
  // Counting starts at zero, so this removes the middle item, the word, and its neighbours must
  // stay.
  await page.getByRole('button', { name: 'Remove from tray' }).nth(1).click();
  expect(await textsIn(page, '#jnSaved .jn-event-title')).toEqual(['Saved item', 'Ruth 1:16']);

  await page.evaluate(`
    ZanPlans.start('chron52');
    ActivityLog.log('reader_open', { ref: 'Ruth 2', url: '/read/#b=RUT&c=2' });
  `);
  await expect
    .poll(() => textsIn(page, '#jnCardPlan'))
    .toEqual(['Reading plan Chronological Highlights (52 weeks) Today: Genesis 1–3, Job 1–2']);
  await expect.poll(() => page.locator('#jnCardPassage').getAttribute('href')).toBe('/read/#b=RUT&c=2');
  // The page's listener was added earlier and so runs before this one. Once the promise settles
  // the page has heard of the address, and finding no picker means more than that it hasn't opened
  // yet.
  await page.evaluate(`new Promise((heard) => {
    addEventListener('hashchange', () => heard());
    location.hash = '#plan=pln_1';
  })`);
  const picker = page.getByRole('dialog', { name: 'Reading Plans' });
  expect(await picker.count()).toBe(0);
  await page.evaluate(`location.hash = '#plan=biy'`);
  await picker.waitFor();
  await page.evaluate(`location.hash = '#plan=deleted'`);
  await page.getByText('This plan isn’t here.').waitFor();
});

test('a verse, a word and a place go into the active study and lead back; the timeline has the day’s work', async () => {
  const journey = await openJourney();
  await press(journey, 'Change');
  await journey.keyboard.type('Corinth\n');
  await showTab(journey, 'Activity');
  await journey.getByText('No activity yet').waitFor();

  // A second tab in the same browser context shares storage and sign-in with the first. The
  // journey page stays open and has to show what is added over there without being reloaded.
  const tool = await journey.context().newPage();
  // The count is read from the journey page after each adding, so one item has arrived before the
  // next tool is opened.
  async function addFrom(address: string, menu: string, count: string): Promise<void> {
    await tool.goto(address);
    // A scroll closes the menu, and the driver would scroll the map to catch a popup that is still gliding into sight.
    await tool.locator(menu).waitFor();
    await tool.locator('.leaflet-pan-anim').waitFor({ state: 'detached' });
    await tool.locator(menu).click();
    await tool.getByRole('menuitem', { name: 'Add to Journey study' }).click();
    await expect.poll(() => journey.locator('#jnCardStudy').innerText()).toContain(count);
  }
  // The address names the first verse: to any other the reader would still be scrolling.
  await addFrom('/read/#b=1CO&c=13&v=1', '.qv-verse-action', '1 item');
  await tool.evaluate(() => {
    window.BibleNotebook?.newNote({ title: 'Charity' });
    window.BuilderTray?.pushVerse('1 Corinthians 13:13', 'Reader');
  });
  await addFrom('/strongs/?s=G26', '#lexQvaSlot button', '2 items');
  await addFrom('/atlas/#tool=paul&place=Corinth', '.atlas-qv-btn', '3 items');
  await tool.close();

  expect(await textsIn(journey, '.jn-day h2')).toEqual(['Today']);
  // The order isn't tested here, only that each piece of work has its event, be it a word, a tray
  // item, a note or a verse.
  expect(await textsIn(journey, '.jn-event-title')).toEqual(
    expect.arrayContaining(['G26', '1 Corinthians 13:13', 'Charity', '1 Corinthians 13:1']),
  );
  await press(journey, 'Words');
  expect(await textsIn(journey, '.jn-event-title')).toEqual(['G26']);
  await press(journey, '+ Study');
  await press(journey, 'Add to: Corinth');
  // G26 was added from the lexicon before. Adding it again from the timeline must be answered with
  // a notice, and the three links below show that no fourth item was made.
  await expectText(journey, '.hub-toast').toMatch(/^G26 · ἀγάπη .* is already in Corinth$/);
  await settle(journey);

  await journey.locator('#jnCardStudy').click();
  const links = journey.getByRole('dialog', { name: 'Corinth' }).getByRole('link', { name: 'Open' });
  const addresses = await links.evaluateAll((all) => all.map((link) => link.getAttribute('href')));
  // Sorting takes the order of the study out of the comparison. The place is matched without
  // regard to capitals, as the address may write it either way.
  expect(addresses.sort()).toEqual([
    expect.stringMatching(/^\/atlas\/#tool=paul&place=corinth$/i),
    '/read/#b=1CO&c=13&v=1',
    '/strongs/?s=G26',
  ]);
  await links.and(journey.locator('[href^="/atlas"]')).click();
  await journey.locator('.atlas-qv-btn').waitFor();
});
