/*
 * Drives the reading plans in a browser page and checks both what is shown and what is stored. One
 * test opens the reader itself, while the others load just the modules they need and reach them
 * through `window.ZanPlans`; one of these runs two signed-in pages against a service. Stored days
 * are counted from 0 and shown days from 1, so “day 2” is key 1.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { keys, paste } from '../../../../tools/testing/builder';
import { button, expectText, openModule, openPage, press } from '../../../../tools/testing/page';
import { lookAgain, service, settle, signedIn } from '../../../../tools/testing/service';
import { exhaustAll, stored } from '../../../../tools/testing/storage';
import { DAY } from '../../lib/basics/dates';

const KEY = 'zan_reading_plans_v1';
const cardsUnder = (page: Page, label: string) =>
  page.locator('.zan-plans-section', { has: page.getByRole('heading', { name: label }) }).locator('article');

test('a plan is started and marked in the reader, whose rail follows it', async () => {
  const page = await openPage('/read/#b=JHN&c=3', { viewport: { width: 1440, height: 900 } });
  await page.locator('#v-1').waitFor();
  await page.keyboard.press('Shift+P');
  await page.getByRole('heading', { name: 'Reading Plans' }).waitFor();
  expect(await cardsUnder(page, 'Start a plan').count()).toBe(5);
  const card = page.getByRole('article', { name: 'Bible in a Year' });
  expect(await card.locator('.zan-plan-today').textContent()).toContain('Day 1');
  // The en dash becomes %E2%80%93, and the 3 behind it is the chapter.
  expect(await card.getByRole('link', { name: 'Genesis 1–3 ↗' }).getAttribute('href')).toBe(
    '/read/?ref=Genesis%201%E2%80%933',
  );

  // The first click moves the card to another section. The second must not land on whatever has
  // moved under the pointer, so exactly one plan may be active.
  await card.getByRole('button', { name: 'Start plan' }).dblclick();
  expect(await cardsUnder(page, 'Active plans').allTextContents()).toEqual([
    expect.stringContaining('Day 1 / 366'),
  ]);
  await press(page, 'Mark today done');
  expect((await stored(page, KEY)).biy.done).toEqual({ 0: true });
  await press(page, '✓ Today done');
  expect((await stored(page, KEY)).biy.done).toEqual({});

  await page.keyboard.press('Escape');
  await page.getByRole('tab', { name: 'Plans' }).click();
  await press(page, 'Today’s reading → Open');
  await expect.poll(() => page.url()).toContain('b=GEN&c=1');
  await press(page, '⌂ Reading Plans');
  // Pressed by key, since the focus is what counts: the card is drawn anew in another section, and
  // its first button must have the focus.
  await card.getByRole('button', { name: 'Stop plan' }).press('Enter');
  expect(await stored(page, KEY)).toEqual({});
  await expectText(page, '.zan-plan-card[data-plan=biy] :focus').toBe('Start plan');
});

test('a plan that was stopped by a slip is as it was after Undo, also beside a new start', async () => {
  const biy = { startedAt: Date.UTC(2025, 8, 1), done: { 0: true, 180: true } };
  const page = await openModule(['shared/hub-chrome', 'shared/reading-plans'], {
    storage: { [KEY]: JSON.stringify({ biy }) },
  });
  await page.evaluate(() => window.ZanPlans?.open());
  await press(page, 'Stop plan');
  expect(await stored(page, KEY)).toEqual({});
  await expectText(page, '.hub-toast').toContain('Bible in a Year stopped.');
  await press(page, 'Undo');
  expect((await stored(page, KEY)).biy).toEqual(biy);

  // This time the plan is started again before Undo. The new start has only marked day 1, which is
  // key 0 and part of the old record too, so the united record has to equal the old one, with its
  // earlier start.
  await press(page, 'Stop plan');
  const card = page.getByRole('article', { name: 'Bible in a Year' });
  await card.getByRole('button', { name: 'Start plan' }).click();
  await press(page, 'Mark today done');
  await press(page, 'Undo');
  expect((await stored(page, KEY)).biy).toEqual(biy);
});

test('a plan is written at one go, and the lines of a pasted list are its days', async () => {
  const page = await openModule(['shared/reading-plans', 'shared/hub-chrome']);
  await page.evaluate(() => window.ZanPlans?.openCustomEditor());
  // Enter goes from the name over the description to day 1. Behind a last day that has text, Enter
  // and Tab each add another, so the cursor ends in an empty day 3.
  await keys(page, 'Ruth{Enter}{Enter}Ruth 1{Enter}Ruth 2{Tab}');
  // Only the list numbers go: “2. 1 John 3” must become “1 John 3”, not “John 3”. The two lines
  // replace the empty day 3.
  await paste(page, '1. Jonah 1\r\n2. 1 John 3\r\n', 'text/plain');
  const written = () =>
    page
      .locator('.zan-cpe-day input')
      .evaluateAll((all) => all.map((field) => (field as HTMLInputElement).value));
  await keys(page, '{Control+z}');
  expect(await written()).toEqual(['Ruth 1', 'Ruth 2', '']);
  await keys(page, '{Control+y}');
  await press(page, 'Remove day 2');
  // The days move up after each removal: the first press takes Ruth 2, the second Jonah 1. Both
  // come back one by one below.
  await press(page, 'Remove day 2');
  await page.getByLabel('Day 2', { exact: true }).click();
  await keys(page, '{Control+z}');
  expect(await written()).toEqual(['Ruth 1', 'Jonah 1', '1 John 3']);
  await keys(page, '{Control+z}');
  expect(await written()).toEqual(['Ruth 1', 'Ruth 2', 'Jonah 1', '1 John 3']);
  await page.getByLabel('Day 4', { exact: true }).click();
  await keys(page, '{Enter}Jude');
  await press(page, 'Save plan');
  const [plan] = (await stored(page, KEY)).custom_plans;
  const days = plan.days.map(({ reading }: { reading: string }) => reading);
  expect([plan.name, ...days]).toEqual(['Ruth', 'Ruth 1', 'Ruth 2', 'Jonah 1', '1 John 3', 'Jude']);
});

test('an open form changes only what was changed in it', async () => {
  const plan = {
    id: 'custom_1',
    name: 'Lent',
    desc: 'with Mark',
    days: [{ reading: 'Mark 1' }, { reading: 'Mark 2' }],
  };
  const page = await openModule(['shared/reading-plans', 'shared/hub-chrome'], {
    storage: {
      [KEY]: JSON.stringify({ custom_plans: [plan], custom_1: { startedAt: 1, done: { 1: true } } }),
    },
  });
  // The form is opened on the old plan. The name and day 1 are changed in it, while the
  // description and a third day arrive from outside; saving has to keep all four.
  await page.evaluate(() => window.ZanPlans?.openCustomEditor('custom_1'));
  await page.getByLabel('Plan name').fill('Lent with Mark');
  await page.getByLabel('Day 1', { exact: true }).fill('Mark 1:1–20');
  await page.evaluate(() =>
    window.ZanPlans?.updateCustom('custom_1', { desc: 'for all', days: ['Mark 1', 'Mark 2', 'Isaiah 53'] }),
  );
  await press(page, 'Save plan');
  const days = [{ reading: 'Mark 1:1–20' }, { reading: 'Mark 2' }, { reading: 'Isaiah 53' }];
  expect((await stored(page, KEY)).custom_plans).toMatchObject([
    { name: 'Lent with Mark', desc: 'for all', days },
  ]);

  await page.evaluate(() => window.ZanPlans?.openCustomEditor('custom_1'));
  // The stored mark is key 1, Mark 2. With the first day gone that reading is day 1 itself, so its
  // mark has to move to key 0.
  await press(page, 'Remove day 1');
  await press(page, 'Save plan');
  expect((await stored(page, KEY)).custom_1.done, 'Mark 2 is still read').toEqual({ 0: true });
});

test('the user writes a plan, changes it and deletes it', async () => {
  const page = await openModule(['shared/reading-plans', 'shared/hub-chrome']);
  await page.evaluate(() => window.ZanPlans?.open());
  await press(page, '+ Custom plan');
  await page.getByLabel('Day 1', { exact: true }).fill('Acts 2');
  // Day 2 stays empty: typing goes to day 3, which took the focus when it was added. Saving drops
  // the empty day.
  await press(page, '+ Add day');
  await press(page, '+ Add day');
  await page.keyboard.type('Acts 4');
  await page.keyboard.press('Escape');
  await page.mouse.click(5, 5);
  await press(page, 'Save plan');
  // Without a name nothing is saved. The focus has gone to the name field, so the typing that
  // follows lands there.
  expect(await stored(page, KEY)).toBeNull();
  await page.keyboard.type('Acts <b>Series');
  await press(page, 'Save plan');
  await page.getByRole('status').getByText('“Acts <b>Series” is saved.').waitFor();
  await page.getByRole('article', { name: 'Acts <b>Series' }).locator('button:focus').waitFor();
  expect((await stored(page, KEY)).custom_plans).toEqual([
    {
      id: expect.stringMatching(/^custom_\d{13}_[0-9a-z]{5}$/),
      name: 'Acts <b>Series',
      desc: '',
      days: [{ reading: 'Acts 2' }, { reading: 'Acts 4' }],
    },
  ]);
  const card = cardsUnder(page, 'My custom plans');
  expect(await card.textContent()).toMatch(/✎\s*Acts <b>Series.*Start plan\s*Edit/s);

  await press(page, 'Edit');
  await press(page, 'Remove day 1');
  expect(await page.getByLabel('Day 1', { exact: true }).inputValue()).toBe('Acts 4');
  await press(page, 'Cancel');
  // Undo reopens the discarded draft, still without Acts 2. After the second Cancel the card shows
  // that the stored plan was never changed.
  await press(page, 'Undo');
  expect(await page.getByLabel('Day 1', { exact: true }).inputValue()).toBe('Acts 4');
  await press(page, 'Cancel');
  expect(await card.getByRole('link').textContent()).toBe('Acts 2 ↗');
  await press(page, 'Edit');
  await press(page, 'Delete plan');
  expect(await card.count()).toBe(0);
  await press(page, 'Undo');
  expect(await card.getByRole('link').textContent()).toBe('Acts 2 ↗');
  await press(page, 'Edit');
  // An untouched form does close on a click beside it, which leaves the card's Edit free to be
  // pressed again.
  await page.mouse.click(5, 5);
  await press(page, 'Edit');
  await press(page, 'Delete plan');

  await page.evaluate(() => window.ZanPlans?.createGroup({ hostType: 'team', planId: 'nt90' }));
  expect(await cardsUnder(page, 'Group plans').textContent()).toMatch(
    /Team · 1 member\s.*You Day 1\/90 · 0% · today open/s,
  );
  await press(page, 'Leave');
  expect((await stored(page, KEY)).group_plans).toEqual([]);
  await press(page, 'Undo');
  await expectText(page, '.zan-rp-members').toContain('You Day 1/90');

  await exhaustAll(page);
  // The first may still find room in what the page notes about its versions.
  for (let plan = 0; plan < 2; plan++) await page.getByRole('button', { name: 'Start plan' }).first().click();
  await expect.poll(() => page.locator('.hub-toast').textContent()).toContain('Storage is full');
});

test('two devices unite their days, and what is taken back on one stays so', async () => {
  const user = await signUp(service);
  async function device(): Promise<Page> {
    const page = await openModule(['shared/account', 'shared/reading-plans'], await signedIn(user));
    await page.evaluate(() => window.CloudAccount?.ready);
    await settle(page);
    return page;
  }
  const [home, office] = [await device(), await device()];
  const daysOn = async (page: Page) => Object.keys((await stored(page, KEY))?.biy?.done ?? {});
  async function bothShow(days: string[]): Promise<void> {
    async function afterMeeting(): Promise<string[][]> {
      // Home looks twice: first it hands over its own days, then the office takes and adds to
      // them, and only the second look brings home what the office had.
      for (const page of [home, office, home]) await lookAgain(page);
      return [await daysOn(home), await daysOn(office)];
    }
    await expect.poll(afterMeeting).toEqual([days, days]);
  }

  await home.evaluate(() => window.ZanPlans?.markDay('biy', 0, true));
  await office.evaluate(() => window.ZanPlans?.markDay('biy', 1, true));
  await bothShow(['0', '1']);

  // Each device changes a different day. The mark for key 1 was already on both, and mustn't
  // return from the office.
  await home.evaluate(() => window.ZanPlans?.markDay('biy', 1, false));
  await office.evaluate(() => window.ZanPlans?.markDay('biy', 2, true));
  await bothShow(['0', '2']);

  // A plan that was started again has neither the old start nor a day that the other device hadn't told of yet.
  await office.evaluate(() => window.ZanPlans?.markDay('biy', 3, true));
  // Home's clock runs two minutes ahead, so its stop is later than the office's mark for key 3,
  // which home hasn't seen.
  await home.clock.fastForward(120_000);
  await home.evaluate(() => window.ZanPlans?.stop('biy'));
  // Keeps the stop and the new start from falling on the same instant.
  await home.clock.runFor(10);
  await home.evaluate(() => window.ZanPlans?.markDay('biy', 5, true));
  const { startedAt } = (await stored(home, KEY)).biy;
  await bothShow(['5']);
  for (const page of [home, office]) expect((await stored(page, KEY)).biy.startedAt).toBe(startedAt);
});

test('whoever has fallen behind catches up day by day', async () => {
  // Keys 0 and 2 are read and today is key 4, so keys 1 and 3 are missed: “2 days behind: day 2”.
  const nt90 = { startedAt: Date.UTC(2026, 1, 25), done: { 0: true, 2: true } };
  const page = await openModule(['shared/hub-chrome', 'shared/reading-plans'], {
    storage: { [KEY]: JSON.stringify({ nt90 }) },
  });
  const daysDone = async () => Object.keys((await stored(page, KEY)).nt90.done);
  await page.evaluate(() => window.ZanPlans?.open());
  await page.getByText('2 days behind: day 2').waitFor();
  await page.getByRole('link', { name: 'Matthew 3–5 ↗' }).waitFor();
  // After the first click the button for day 4 stands in the same place. The second click must not
  // mark that as well.
  await button(page, 'Mark day 2 done').dblclick();
  await page.getByText('1 day behind: day 4').waitFor();
  expect(await daysDone()).toEqual(['0', '1', '2']);
  await press(page, 'Undo');
  await page.getByText('2 days behind: day 2').waitFor();
  for (const day of [2, 4]) await press(page, `Mark day ${day} done`);
  expect(await page.getByText('behind').count()).toBe(0);
  expect(await daysDone()).toEqual(['0', '1', '2', '3']);

  await press(page, 'Mark today done');
  // A day passes while the dialog stays open. It has to move to day 6 by itself, and the button
  // must mark key 5 rather than the day it was first drawn for.
  await page.clock.fastForward(DAY);
  await page.getByText('Day 6 / 90').waitFor();
  await press(page, 'Mark today done');
  expect(await daysDone(), 'on a dialog that stood open overnight').toEqual(['0', '1', '2', '3', '4', '5']);
});
