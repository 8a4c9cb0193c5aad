/*
 * Drives the synced stores in real browser pages against a backend service, and checks what other
 * scripts, pages, devices and the account hold in the end. One bundle is built when the tests load
 * and answers for `stores.js`, so the helpers can reach the stores as globals inside
 * `page.evaluate`. Where an account takes part, each test signs up its own user, lets the page
 * that made a change settle, and has the other page look again before its value is compared. The
 * last two tests do without an account and rest on page storage alone.
 */
import { buildSync } from 'esbuild';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp, type TestUser } from '../../../../backend/testing';
import { openModule, type PageOptions } from '../../../../tools/testing/page';
import { lookAgain, service, settle, signedIn } from '../../../../tools/testing/service';
import { stored } from '../../../../tools/testing/storage';
import type { changeTime as ChangeTime } from './latest';
import type { TestStores } from './test-stores';

/**
 * Used both as the key in page storage, where tests read and write past the store, and as the
 * tool's name in the account.
 */
const PINS = 'qv_atlas_notes_v1';

/** The page's stores, as the last script and the one before it carry them. */
declare const stores: TestStores;
declare const earlierStores: TestStores;
declare const changeTime: typeof ChangeTime;

/**
 * The object is built before it is assigned, so `window.stores` still means what the previous run
 * left. After a single run `earlierStores` is undefined.
 */
const contents = `
  import { changeTime } from './latest';
  import { createTestStores } from './test-stores';
  Object.assign(window, { earlierStores: window.stores, stores: createTestStores(), changeTime });`;
/**
 * Code given as text has no folder of its own: without `resolveDir` its relative imports would
 * lead nowhere. The output stays in memory.
 */
const script = buildSync({
  stdin: { contents, resolveDir: import.meta.dirname },
  bundle: true,
  write: false,
});

/**
 * A name may be given twice: the bundle then runs twice in the same page.
 */
function openStores(scripts: string[], options: PageOptions = {}): Promise<Page> {
  const reply = (route: { fulfill(answer: object): unknown }) =>
    route.fulfill({ body: script.outputFiles[0]?.text });
  // The reply for the bundle comes last, so that replies from a test add to it and can't replace
  // it.
  return openModule(['shared/safe-storage', ...scripts], {
    ...options,
    replies: { ...options.replies, '**/stores.js': reply },
  });
}

async function openDevice(user: TestUser, options: PageOptions = {}): Promise<Page> {
  const page = await openStores(['shared/account', 'stores'], await signedIn(user, options));
  await settle(page);
  return page;
}

/**
 * Puts the record first, in the place of one with the same id, and passes on whether page storage
 * took it. The function runs in the browser, so it sees nothing of this module but the argument.
 */
const pin = (page: Page, id: string, text: string) =>
  page.evaluate(
    (edit) => {
      const pins = stores.pins.read();
      // Built on the time of the record it replaces, since a change has to carry a later time to
      // prevail in a merge.
      const ts = changeTime(pins.find(({ id }) => id === edit.id)?.ts);
      return stores.pins.write([...pins.filter(({ id }) => id !== edit.id), { ...edit, ts }]);
    },
    { id, text },
  );
const unpin = (page: Page, id: string) => page.evaluate((gone) => stores.pins.remove(gone), id);
/**
 * Sorted, so the tests compare which texts are there and not their order.
 */
const pins = (page: Page) =>
  page.evaluate(() =>
    stores.pins
      .read()
      .map(({ text }) => text)
      .sort(),
  );

/**
 * Undefined where the tool has no row yet, which differs from the empty list that is left when its
 * last record is removed.
 */
async function saved(user: TestUser, tool: string): Promise<unknown> {
  const { data } = await user.client.from('user_saves').select('data').eq('tool', tool).maybeSingle();
  return data?.data;
}

test('a removal lasts, beside a change made offline, down to the last record', async () => {
  const user = await signUp(service);
  const home = await openDevice(user);
  await pin(home, 'x', 'X');
  await pin(home, 'y', 'Y');
  await settle(home);
  const office = await openDevice(user);
  expect(await pins(office)).toEqual(['X', 'Y']);

  // From here the office still holds `x` and can't hear of its removal. Its later write contains
  // `x` and must not bring it back.
  await office.context().setOffline(true);
  await unpin(home, 'x');
  await settle(home);
  await pin(office, 'y', 'new Y');
  await settle(office, 'offline');
  await office.context().setOffline(false);
  await lookAgain(office);
  await lookAgain(home);
  expect([await pins(home), await pins(office)]).toEqual([['new Y'], ['new Y']]);
  expect(await stored(office, PINS), 'as other tools read it').toEqual([
    { id: 'y', text: 'new Y', ts: expect.any(Number) },
  ]);

  // An emptied list must replace the one in the account, and not pass for a value that is merely
  // missing.
  await unpin(home, 'y');
  await settle(home);
  await lookAgain(office);
  expect(await saved(user, PINS)).toEqual([]);
  expect([await pins(office), await pins(await openDevice(user))]).toEqual([[], []]);

  await home.evaluate(() => window.CloudAccount?.signOut());
  expect(await stored(home, 'qv_removed_v1')).toBeNull();
});

test('a day is ticked, unticked and ticked again from anywhere, whatever the clocks say', async () => {
  const user = await signUp(service);
  const home = await openDevice(user);
  // Half an hour behind: 1,800,000 ms.
  const slow = await openDevice(user, { now: new Date(Date.now() - 1_800_000).toISOString() });
  const tick = (page: Page, day: number) =>
    page.evaluate((done) => {
      const plans = stores.plans.read();
      stores.plans.write({ ...plans, days: { year: { ...plans.days.year, [done]: true } } });
    }, day);
  const untick = (page: Page, day: number) => page.evaluate((id) => stores.plans.remove(id), `year/${day}`);

  // Each row gives the days that the other page must show afterwards. In the third, the slow clock
  // unticks day 1, which was ticked by a clock 30 minutes ahead, and `['1', '2']` still becomes
  // `['2']`. The last ticks day 2 again after a removal with the later clock.
  for (const [change, page, day, days] of [
    [tick, home, 1, ['1']],
    [tick, slow, 2, ['1', '2']],
    [untick, slow, 1, ['2']],
    [untick, home, 2, []],
    [tick, slow, 2, ['2']],
  ] as const) {
    await change(page, day);
    await settle(page);
    const other = page === home ? slow : home;
    await lookAgain(other);
    expect(await other.evaluate(() => Object.keys(stores.plans.read().days.year ?? {}))).toEqual(days);
  }
});

test('what belongs to one device stays there, and is nothing to save', async () => {
  const user = await signUp(service);
  const [home, office] = [await openDevice(user), await openDevice(user)];
  await home.evaluate(() => stores.plans.write({ open: 'year', days: {}, folders: ['Psalms'] }));
  await settle(home);
  // The state is read in the same task as the write, before any saving could finish and hide that
  // a change had been reported.
  const state = await office.evaluate(() => {
    stores.plans.write({ ...stores.plans.read(), open: 'gospels' });
    return window.CloudAccount?.getSyncStatus().state;
  });
  expect(state).toBe('synced');
  await lookAgain(office);
  expect(await stored(office, 'zan_reading_plans_v1')).toEqual({
    open: 'gospels',
    days: {},
    folders: ['Psalms'],
  });
  // `open` goes out with the value it has in the store's `empty`, whatever either device has open.
  expect(await saved(user, 'reading_plans')).toEqual({ open: null, days: {}, folders: ['Psalms'] });
});

test('a key that is lost takes nothing from the account', async () => {
  const user = await signUp(service);
  const page = await openDevice(user);
  await pin(page, 'x', 'X');
  await settle(page);
  // Goes past the store and so leaves no mark of removal: `x` is only missing, and has to survive
  // the next write.
  await page.evaluate((key) => localStorage.removeItem(key), PINS);
  await pin(page, 'y', 'Y');
  await settle(page);
  expect(await saved(user, PINS)).toMatchObject([{ id: 'y' }, { id: 'x' }]);
});

test('a store of one user lies under their id, and keeps nothing without one', async () => {
  const user = await signUp(service);
  const page = await openDevice(user);
  const keep = () => page.evaluate(() => stores.mine.write([{ id: 'x', text: 'X', ts: 1 }]));
  expect(await keep()).toBe(true);
  expect(await stored(page, `qv_my_library_meta_v1_${user.id}`)).toHaveLength(1);
  await page.evaluate(() => window.CloudAccount?.signOut());
  // Nothing has waited for a save before the sign-out, which must not cost the account this
  // record.
  expect(await saved(user, 'my_library_meta')).toHaveLength(1);
  expect(await keep()).toBe(false);
  expect(await page.evaluate(() => stores.mine.read())).toEqual([]);
});

test('two scripts of a page share one value, also while storage is full', async () => {
  const page = await openStores(['stores', 'stores']);
  await pin(page, 'x', 'X');
  await page.evaluate(() => {
    // Replaced on the prototype, so it holds for both scripts in this page.
    Storage.prototype.setItem = () => {
      throw new DOMException('full', 'QuotaExceededError');
    };
  });
  expect(await pin(page, 'y', 'Y')).toBe(false);
  const heard = await page.evaluate(() => {
    const news = () => [earlierStores.news, stores.news];
    const [before, isKept, after] = [news(), earlierStores.pins.remove('x'), news()];
    return [isKept, ...after.map((count, index) => count - (before[index] ?? 0))];
  });
  // The removal isn't kept, hence false. The script that removes is left out of the news, so its
  // count grows by 0 and the other's by 1.
  expect(heard, 'each hears of the other').toEqual([false, 0, 1]);
  expect(await pins(page)).toEqual(['Y']);
});

test('what another page writes over unseen comes back; what it removes or wipes doesn’t', async () => {
  const page = await openStores(['stores'], { storage: { zan_sync_owner_v1: 'ruth' } });
  // A page of the same context, so both share one page storage.
  const other = await page.context().newPage();
  await other.goto(page.url());
  const only = (id: string) => JSON.stringify([{ id, text: id, ts: 1 }]);

  await pin(page, 'x', 'x');
  await expect.poll(() => stored(other, PINS)).toHaveLength(1);
  // Overwrites the whole key with `y` alone and no mark for `x`. The first page has to put `x`
  // back, which makes two records.
  await other.evaluate((texts) => void Object.assign(localStorage, texts), { [PINS]: only('y') });
  await expect.poll(() => stored(other, PINS)).toHaveLength(2);
  await unpin(other, 'x');
  await expect.poll(() => pins(page)).toEqual(['y']);

  // From here on it has no store of its own.
  await other.goto('/favicon.svg');
  await other.evaluate((key) => localStorage.removeItem(key), PINS);
  await expect.poll(() => pins(page)).toEqual([]);
  await pin(page, 'z', 'of Ruth');
  // As a page finds it that was busy while one user left and the next came.
  const meanwhile = { zan_sync_owner_v1: 'boaz', [PINS]: only('of Boaz') };
  // A window gets no storage event for what it writes itself, so the store has to notice the new
  // owner when it is read.
  await page.evaluate((texts) => void Object.assign(localStorage, texts), meanwhile);
  expect(await pins(page)).not.toContain('of Ruth');
});
