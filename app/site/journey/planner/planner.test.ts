/*
 * Drives the planner in a real page, from building a plan to filing, printing, deleting and
 * opening it by its address. Plans come from browser storage, from a row in the user's account, or
 * from a planner service whose replies the test hands out one at a time. Holding those replies
 * lets a test look at the page between two steps of a build. Where the page waits by the clock,
 * the test moves the clock forward itself.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp, type TestUser } from '../../../../backend/testing';
import {
  asksBeforeLeaving,
  expectText,
  openPage,
  type PageOptions,
  press,
  textsIn,
} from '../../../../tools/testing/page';
import { lateSaves, service, signedIn, signInOn, withAccount } from '../../../../tools/testing/service';
import { stored } from '../../../../tools/testing/storage';
import { outlineOfPaul, storedPlans, weekOfPaul } from '../core/plans/test-plans';
import type { PlannerRequest } from './generation/protocol';

/**
 * Signs up a new user on each call, so no test finds plans that another has saved. Options given
 * by the test come last and can replace the viewport.
 */
async function openJourney(address: string, options: PageOptions = {}): Promise<Page> {
  const viewport = { width: 1440, height: 900 };
  const page = await openPage(address, await signedIn(await signUp(service), { viewport, ...options }));
  // Without motion, no click has to wait for the last smooth scroll or fade.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  return page;
}

/**
 * Controls with a data-focus-key are named by that, such as 'gen:cancel', and others by their id.
 */
const focused = (page: Page) =>
  page.evaluate(() => document.activeElement?.getAttribute('data-focus-key') ?? document.activeElement?.id);
/**
 * The count stands before the cards on the page, so it is the first entry, followed by the titles
 * in the order shown.
 */
const cards = (page: Page) => textsIn(page, '#plCount, .pl-card > .hub-title');
const hashOf = (page: Page) => page.evaluate(() => location.hash);

async function choose(page: Page, action: string): Promise<void> {
  await press(page, 'Plan actions');
  await page.getByRole('menuitem', { name: action }).click();
}

/** Holds every request to the planner's service, by the name "outline" or "1-2", until the test answers it. */
async function plannerService(page: Page) {
  // Holds just the requests that are still unanswered, whereas sent keeps them all, in order of
  // arrival.
  const waiting = new Map<string, Route>();
  const sent: PlannerRequest[] = [];
  await page.route('**/api/qv-ai-study-planner/', (route) => {
    const body: PlannerRequest = route.request().postDataJSON();
    sent.push(body);
    waiting.set(body.action === 'weeks' ? `${body.fromWeek}-${body.toWeek}` : 'outline', route);
  });
  const open = () => [...waiting.keys()].sort();
  async function answer(name: string, json: unknown): Promise<void> {
    // The request may not have gone out yet, so this waits for it. It is taken off the list before
    // the reply, because the same range can be asked for again, as '3-4' is below.
    await expect.poll(open).toContain(name);
    const route = waiting.get(name);
    waiting.delete(name);
    await route?.fulfill({ json });
  }
  return { sent, open, answer };
}

// The first build runs before plannerService has taken over the address, so its request gets an
// answer that the planner cannot read. The second one is answered by the test.
test('a plan is refused by the host, then built by a service that drops a week, and repaired', async () => {
  const page = await openJourney('/journey/');
  await page.getByRole('tab', { name: 'Planner' }).click();
  await press(page, 'Build study plan');
  await expectText(page, '.pl-form-status').toBe('Describe what you want to study first.');
  await page.getByLabel('What do you want to study?').fill('The tabernacle');
  // A goal that is written but not yet built must not be lost without a question.
  expect(await asksBeforeLeaving(page)).toBe(true);
  await press(page, 'Life of Paul');
  await press(page, 'Build study plan');
  await expectText(page, '.pl-gen-status').toBe('The planner returned an unreadable response.');
  expect(await textsIn(page, '#plGenPanel button')).toEqual(['Close', 'Try again', 'Edit details']);
  expect(await focused(page)).toBe('gen:cancel');
  // The failed outline has left no empty plan behind.
  expect(await page.evaluate(() => window.StudyPlans?.list())).toEqual([]);

  const { sent, open, answer } = await plannerService(page);
  await press(page, 'Edit details');
  // Five weeks are asked for in ranges of two, '1-2', '3-4' and '5-5'. Only two of them are under
  // way at once, so the last goes out when one of the others has been answered.
  await page.getByLabel('Custom length in weeks').fill('5');
  await page.getByRole('checkbox', { name: 'Explore' }).uncheck();
  await page.getByLabel('Start date (optional)').fill('');
  await press(page, 'Build study plan');
  await expectText(page, '.pl-gen-status').toBe('Shaping the outline…');
  await answer('outline', { plan: outlineOfPaul });
  await expect.poll(open).toEqual(['1-2', '3-4']);
  const config = { weeks: 5, daysPerWeek: 5, startDate: null, sessionTypes: ['read', 'note', 'builder'] };
  expect(sent[0]).toMatchObject({ goal: 'Life of Paul', config });
  expect(await stored(page, 'qv_planner_prefs_v1')).toMatchObject({ weeks: 5, depth: 'standard' });

  await answer('1-2', { weeks: [weekOfPaul(1), weekOfPaul(2)] });
  // Two of five weeks are ready, which is 40%, and the request for week 5 has taken the place of
  // the one just answered.
  await expectText(page, '.pl-gen-status').toBe('Building weeks 5…');
  expect(await textsIn(page, '.pl-gen-figures, .pl-gen-weeks .hub-badge, .pl-card .hub-badge')).toEqual([
    '2 of 5 weeks ready 40%',
    ...['Ready', 'Ready', 'Building', 'Building', 'Building'],
    'Building',
  ]);
  await answer('5-5', { week: weekOfPaul(5) });
  // Leaves out week 4, so four of five weeks are ready. After the pause the planner asks for the
  // same range again, and the second reply lacks week 4 too.
  await answer('3-4', { weeks: [weekOfPaul(3)] });
  await expectText(page, '.pl-gen-figures').toContain('4 of 5 weeks ready');
  await page.clock.runFor(2000);
  await answer('3-4', { weeks: [weekOfPaul(3)] });
  await expectText(page, '.pl-banner p').toBe('Week 4 is still empty. Your saved weeks are safe.');
  const [plan] = (await stored(page, 'qv_study_plans_v1')).plans;
  // The five requests are the outline, '1-2', '3-4', '5-5' and the second '3-4'. After that the
  // planner gives up on week 4 and calls the plan partial.
  expect([plan.status, sent.length]).toEqual(['partial', 5]);
  expect([await hashOf(page), await focused(page)]).toEqual([`#plan=${plan.id}`, 'plTitle']);

  await press(page, 'Retry missing weeks');
  // The retry asks for nothing but the missing week, hence "of 1" and the range '4-4'.
  await expectText(page, '.pl-banner p').toBe('0 of 1 weeks rebuilt.');
  await answer('4-4', { week: weekOfPaul(4) });
  // The banner's selector is there to show that the banner has gone: only the line of figures is
  // left.
  await expect
    .poll(() => textsIn(page, '.pl-banner, .pl-meta'))
    .toEqual(['Unfiled Not started 0 of 50 sessions complete']);

  // As another device would.
  await page.evaluate((id) => window.StudyPlans?.remove(id), plan.id);
  await expectText(page, '.pl-form-status').toBe('The plan is no longer available.');
});

test('a plan that is finished while another is being tagged opens after that', async () => {
  const page = await openJourney('/journey/', { storage: storedPlans() });
  const { answer } = await plannerService(page);
  await page.getByRole('tab', { name: 'Planner' }).click();
  await press(page, 'Life of Paul');
  await page.getByLabel('Custom length in weeks').fill('1');
  await press(page, 'Build study plan');
  await answer('outline', { plan: outlineOfPaul });
  // The other plan is opened while the week is still being built, and a tag is left half written.
  await press(page, 'Open plan: Antioch');
  await page.getByLabel('Add a tag').pressSequentially('Missi');
  await answer('1-1', { week: weekOfPaul(1) });
  const statuses = () => page.evaluate(() => window.StudyPlans?.list().map(({ status }) => status));
  await expect.poll(statuses).not.toContain('generating');
  // Long enough for whileWriting to look again, which it does every 500 ms. The finished plan must
  // still wait.
  await page.clock.runFor(1000);
  await page.keyboard.type('on');
  // Enter files the tag and empties the field, but the focus stays in it, so 'Antioch' is still
  // the open plan.
  await page.keyboard.press('Enter');
  expect(await textsIn(page, '#plTitle, .pl-tags > .hub-chip')).toEqual(['Antioch', 'Mission ×']);
  // Leaving the field ends the waiting, and the finished plan opens at the next look.
  await page.keyboard.press('Tab');
  await page.clock.runFor(1000);
  await expectText(page, '#plTitle').toBe(outlineOfPaul.title);
});

test('a guest’s plan opens by its address', async () => {
  // Opened without signing in, with the plan in the browser's storage.
  const page = await openPage('/journey/#plan=pln_paul', { storage: storedPlans() });
  await page.getByRole('heading', { name: 'The Life of Paul' }).waitFor();
});

test('a linked plan is worked through, tagged, renamed and deleted', async () => {
  const page = await openJourney('/journey/#plan=pln_paul', { storage: storedPlans() });
  await expectText(page, '#plTitle').toBe('The Life of Paul');
  expect(await hashOf(page), 'for whoever reloads the page at once').toBe('#plan=pln_paul');
  expect(await textsIn(page, '.pl-week.is-open > button')).toEqual([
    '02 Week 2 · Current Sent out from Antioch 0 / 10',
  ]);
  expect(await page.getByRole('link', { name: 'Open Read: Read Acts 9' }).getAttribute('href')).toBe(
    '/read/#ref=Acts%209',
  );

  const day = page.getByLabel('Mark all sessions on week 2, day 1, Mon, Mar 16 done');
  // Typed but not entered until later, to show that the ticks and redraws in between leave the
  // half-written tag alone.
  await page.getByLabel('Add a tag').fill('Antioch');
  await page.getByLabel('Mark “Read Acts 9” done').check();
  expect(await focused(page)).toBe('session:s_w2_d1_read');
  // One of the day's two sessions is done, so its box is neither ticked nor empty. Ticking it adds
  // both to the ten done before, which makes 12 of 50.
  expect(await day.evaluate((box: HTMLInputElement) => box.indeterminate)).toBe(true);
  await day.check();
  expect(await textsIn(page, '.pl-meta')).toEqual(['Acts In progress 12 of 50 sessions complete']);
  await page.getByLabel('Add a tag').press('Enter');
  await choose(page, 'Rename');
  await page.getByLabel('Plan title').fill('Paul of Tarsus');
  // Escape with a changed title asks first, and "Keep writing" leads back to the dialog with its
  // field.
  await page.keyboard.press('Escape');
  await press(page, 'Keep writing');
  await page.getByLabel('Plan title').fill('  ');
  await press(page, 'Save');
  // Typed on the keyboard without choosing a field, so this works only if the refused blank title
  // has left the focus there.
  await page.keyboard.type('Paul');
  await page.keyboard.press('Enter');
  await expectText(page, '#plTitle').toBe('Paul');

  expect(await textsIn(page, '.pl-tags > .hub-chip')).toEqual([
    'Mission ×',
    'Grace ×',
    'Rome ×',
    'Antioch ×',
  ]);

  await choose(page, 'Delete plan');
  await page
    .getByRole('alertdialog', { name: 'Delete plan?' })
    .getByRole('button', { name: 'Delete' })
    .click();
  // The tags in the second title must appear as plain characters, not turn into bold text.
  await expect.poll(() => cards(page)).toEqual(['2 plans', 'The road to <b>Damascus</b> ★', 'Antioch']);
  expect([await hashOf(page), await focused(page)]).toEqual(['', 'plLibraryTitle']);
});

test('a plan is found by its tag and filed in a new collection, which is deleted again', async () => {
  const page = await openJourney('/journey/', { storage: storedPlans() });
  await page.getByRole('tab', { name: 'Planner' }).click();
  await expect
    .poll(() => cards(page))
    .toEqual(['3 plans', 'The Life of Paul', 'The road to <b>Damascus</b> ★', 'Antioch']);
  await page.getByLabel('Filter by tag').selectOption('Rome');
  expect(await cards(page)).toEqual(['1 of 3 plans', 'The Life of Paul']);
  await press(page, '+ New collection');
  await page.getByLabel('New collection name').fill('ACTS');
  // 'ACTS' is refused because of the collection 'Acts': names are compared without regard to case.
  await page.keyboard.press('Enter');
  await expectText(page, '.pl-new-collection p').toBe('A collection with that name already exists');
  await page.getByLabel('New collection name').fill('Apostles');
  await page.keyboard.press('Enter');
  // A new collection is selected at once. As it holds no plan, the library shows its empty view,
  // which has the "Clear filters" button pressed next.
  expect(await textsIn(page, '#plCollectionFilter :checked')).toEqual(['Apostles (0)']);
  await press(page, 'Clear filters');

  // The second click lands where the opened plan now lies. The figure of 10 sessions shows that it
  // has ticked nothing.
  await page.getByRole('button', { name: 'Open plan: The Life of Paul' }).dblclick();
  expect(await textsIn(page, '.pl-meta')).toEqual(['Acts In progress 10 of 50 sessions complete']);
  await choose(page, 'Move to collection');
  await page.getByRole('dialog').getByRole('combobox').selectOption('Apostles');
  await press(page, 'Move');
  await press(page, 'Library');
  await page.getByLabel('Filter by collection').selectOption('Apostles (1)');
  await press(page, 'Edit collection');
  await press(page, 'Delete');
  await press(page, 'Delete collection');
  // Deleting the collection keeps its plan, which is counted as unfiled again. 'Acts' stays empty,
  // as the plan had been moved out of it.
  await expect
    .poll(() => textsIn(page, '#plCollectionFilter option'))
    .toEqual(['All plans (3)', 'Unfiled (3)', 'Acts (0)']);
});

test('a printed plan has all its weeks, and on the screen only the open ones', async () => {
  const page = await openJourney('/journey/#plan=pln_paul', { storage: storedPlans() });
  // Counts only weeks whose days are drawn; a closed week has its heading but no day.
  const weeks = () => page.locator('.pl-week:has(.pl-day)').count();
  await expect.poll(weeks).toBe(1);
  // The events are sent by hand, so no print dialog opens. All five weeks have to be there as soon
  // as the first has been handled.
  await page.evaluate(() => dispatchEvent(new Event('beforeprint')));
  expect(await weeks()).toBe(5);
  await page.evaluate(() => dispatchEvent(new Event('afterprint')));
  expect(await weeks()).toBe(1);
});

/**
 * Puts the plan into the account's own row and not into the browser, so that a page can get it
 * only by signing in and loading it.
 */
async function userWithPlan(): Promise<TestUser> {
  const user = await signUp(service);
  const weeks = [1, 2].map(weekOfPaul);
  const plan = { ...outlineOfPaul, id: 'pln_paul', weeks, createdAt: 1, updatedAt: 1 };
  const { error } = await user.client.from('user_saves').insert({
    user_id: user.id,
    tool: 'ai_study_plans_v1',
    data: { version: 2, plans: [plan], collections: [], deleted: { plans: {}, collections: {} } },
    updated_at: new Date().toISOString(),
  });
  // A failed insert is reported in the answer. Without this check it would show up only later, as
  // a plan that never opens.
  expect(error).toBeNull();
  return user;
}

test('a plan that a link names opens once its user has signed in', async () => {
  const user = await userWithPlan();
  const page = await openPage('/journey/#plan=pln_paul', withAccount());
  // The notice has to appear before the sign-in, which shows that the page has looked for the plan
  // and not found it.
  await expectText(page, '.hub-toast').toContain('This plan isn’t here.');
  await signInOn(page, user);
  await expect.poll(() => page.locator('#plWorkspace').textContent()).toContain(outlineOfPaul.title);
  // The notice must not stay on the screen next to the plan it says is missing.
  expect(await page.locator('.hub-toast.show', { hasText: 'isn’t here' }).count()).toBe(0);
});

test('a linked plan stays in the address while it is on its way, for whoever loads the page again', async () => {
  let letThrough = () => {};
  // The function given to a promise runs at once, so letThrough is set before anything can call
  // it.
  const isOpen = new Promise<void>((resolve) => {
    letThrough = resolve;
  });
  // Every request for the saves waits for the same promise; once that is resolved, later ones pass
  // without delay.
  const hold = (route: Route) => isOpen.then(() => route.continue());
  const replies = { '**/rest/v1/user_saves*': hold };
  const page = await openPage('/journey/#plan=pln_paul', await signedIn(await userWithPlan(), { replies }));
  // Before the planner has loaded, the address would be unchanged in any case, and the next check
  // would prove nothing.
  await page.waitForFunction(() => window.__qvPlannerLoaded);
  expect(await hashOf(page)).toBe('#plan=pln_paul');
  letThrough();
  await expectText(page, '#plTitle').toBe(outlineOfPaul.title);
});

test('a linked plan that arrives late takes nobody away from what they write by then', async () => {
  const { replies, letThrough } = lateSaves();
  const page = await openPage('/journey/#plan=pln_paul', await signedIn(await userWithPlan(), { replies }));
  // Starting a new study counts as having gone on to something else, so the late plan is offered
  // in a notice and not opened.
  await press(page, '+ New study');
  await page.keyboard.type('Rom');
  letThrough();
  await expectText(page, '.hub-toast').toContain('What you asked for is ready.');
  // The rest of the word goes wherever the focus is. 'Romans' in one field shows that neither the
  // plan's arrival nor the notice has moved it.
  await page.keyboard.type('ans');
  expect(await page.locator(':focus').inputValue()).toBe('Romans');
  await press(page, 'Open');
  await expectText(page, '#plTitle').toBe(outlineOfPaul.title);
});
