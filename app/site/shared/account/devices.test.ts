/*
 * Tests, in a real browser, how work written in one signed-in page reaches the user's rows in the
 * service and from there their other devices. The tests write through the globals that the page
 * scripts put on `window`, then look either at the `user_saves` table with the user's own client
 * or at what another page holds. Work waits on timers in the page, so a test moves that page's
 * clock on, or calls `settle` or `lookAgain`, before it expects anything to have travelled. The
 * later tests cover what can go wrong between write and arrival: lost storage, expired tokens,
 * closed or killed windows, and a second user on the same device.
 */
import type { Page } from 'playwright-core';
import { beforeAll, expect, test } from 'vitest';
import { signUp, type TestUser } from '../../../../backend/testing';
import { firstNotes, openBuilder } from '../../../../tools/testing/builder';
import { expectText, openModule, openPage } from '../../../../tools/testing/page';
import { fillParts, onDevice } from '../../../../tools/testing/parts';
import {
  lookAgain,
  service,
  settle,
  signedIn,
  signInOn,
  withAccount,
} from '../../../../tools/testing/service';
import { tenYears } from '../../../../tools/testing/ten-years';
import { aNote, aNotebook } from '../../notebook/core/test-notes';

/**
 * Serves the first test alone, through the default of `openDevice`. The others sign up users of
 * their own because they compare whole lists of refs, which rows left by an earlier test would
 * upset.
 */
let user: TestUser;
beforeAll(async () => {
  user = await signUp(service);
});

/** A device on which the user is signed in, with a store that follows the account. */
async function openDevice(who: TestUser = user): Promise<Page> {
  // The tests call these scripts through `window.X?.`, so one that is missing from this list gives
  // undefined or does nothing, instead of raising an error.
  const scripts = ['shared/safe-storage', 'shared/account', 'shared/activity-log', 'shared/library'];
  const page = await openModule(scripts, await signedIn(who));
  // The first exchange with the service has to be over, or a test that goes offline or logs
  // something right away would mix with it.
  await expect.poll(() => syncState(page)).toBe('synced');
  return page;
}

/**
 * Undefined while the page has no `CloudAccount` yet, so a poll simply asks again.
 */
const syncState = (page: Page) => page.evaluate(() => window.CloudAccount?.getSyncStatus().state);

/** Logs a passage; what waits for a pause then goes up at once. */
async function log(page: Page, ref: string): Promise<void> {
  // The function runs in the page and can't see the test's variables, so the ref is handed over as
  // an argument.
  await page.evaluate((passage) => window.ActivityLog?.log('reader_open', { ref: passage }), ref);
  await page.clock.runFor(1000);
}

/**
 * Sorted, since the order in which entries of two devices come together doesn't matter here. The
 * `map` has made a new array by then, so the sort leaves the log's own list alone.
 */
const logged = (page: Page) =>
  page.evaluate(() =>
    window.ActivityLog?.list()
      .map(({ payload }) => payload.ref)
      .sort(),
  );
/**
 * Asks the service itself, so it tells what has arrived and not what a page believes. Before the
 * first save there is no row: `maybeSingle` then gives null data, and the result is undefined.
 */
const savedRefs = async (who: TestUser) => {
  const { data } = await who.client
    .from('user_saves')
    .select('data')
    .eq('tool', 'activity_log')
    .maybeSingle();
  return data?.data.events.map(({ payload }: { payload: { ref: string } }) => payload.ref).sort();
};

test('what two devices write, one of them offline, comes together', async () => {
  const home = await openDevice();
  const office = await openDevice();
  await office.context().setOffline(true);
  await log(office, 'Ruth 2');
  await log(home, 'Ruth 1');
  // Only home's entry may be there: office has logged its own by now, but has no connection to
  // send it with.
  await expect.poll(() => savedRefs(user)).toEqual(['Ruth 1']);
  await expect.poll(() => syncState(office)).toBe('offline');

  await office.context().setOffline(false);
  // Office has to join its list with the row that home wrote meanwhile. If it simply wrote its
  // own, only Ruth 2 would be left.
  await expect.poll(() => savedRefs(user)).toEqual(['Ruth 1', 'Ruth 2']);
  expect(await logged(office)).toEqual(['Ruth 1', 'Ruth 2']);
  // The same the other way round: home wrote its last save before Ruth 2 arrived, so its next one
  // must take that entry in and not drop it.
  await log(home, 'Ruth 3');
  await expect.poll(() => savedRefs(user)).toEqual(['Ruth 1', 'Ruth 2', 'Ruth 3']);
  expect(await logged(home)).toEqual(['Ruth 1', 'Ruth 2', 'Ruth 3']);
});

test('a page that stayed in sight has the other device’s work when somebody reaches for it', async () => {
  const boaz = await signUp(service);
  const [desk, laptop] = [await openDevice(boaz), await openDevice(boaz)];
  await log(laptop, 'Ruth 1');
  await expect.poll(() => savedRefs(boaz)).toEqual(['Ruth 1']);
  // Nothing but the clock moves on the desk for a minute. The mouse then stands for somebody who
  // reaches for the page, without any reload or change of window.
  await desk.clock.runFor(60_000);
  await desk.mouse.move(50, 50);
  await expect.poll(() => logged(desk)).toEqual(['Ruth 1']);
});

test('highlights reach the other device, and one whose storage was lost has them again', async () => {
  const naomi = await signUp(service);
  const [home, office] = [await openDevice(naomi), await openDevice(naomi)];
  const highlight = (ref: string) => home.evaluate((verse) => window.ZanLibrary?.toggleHighlight(verse), ref);
  const count = (page: Page) => page.evaluate(() => window.ZanLibrary?.list('highlight').length);
  for (const ref of ['Ruth 1:16', 'Ruth 2:12', 'Ruth 3:11']) await highlight(ref);
  // Office looks only after home has settled, because the count below is taken once and not
  // polled.
  await settle(home);
  await lookAgain(office);
  expect(await count(office)).toBe(3);

  // Not valid JSON, so after the reload the page can't read its own copy, and the three highlights
  // can only come from the account.
  await home.evaluate(() => localStorage.setItem('zan_library_v1', '{broken'));
  await home.reload();
  await expect.poll(() => count(home)).toBe(3);
  await highlight('Ruth 4:14');
  await settle(home);
  await lookAgain(office);
  // Three that came back and one new. A device that had started again from an empty list and sent
  // it would leave 1 here instead of 4.
  expect(await count(office)).toBe(4);
});

test('a laptop that has been away for hours still knows its user, and sends their work once it is back', async () => {
  const priscilla = await signUp(service);
  const page = await openDevice(priscilla);
  // Cuts off the service alone. The page's own files still load, which the reload below needs.
  const anyOfService = `${service.origin}/**`;
  await page.context().route(anyOfService, (route) => route.abort());
  // The token that it has is good for an hour.
  await page.clock.setSystemTime(Date.now() + 3 * 3_600_000);
  // Three hours on, the token is two hours past its end, and with the service out of reach it
  // can't be renewed. That must not count as a sign-out.
  await page.reload();
  // `isSignedIn` is handed to `then` without its object, so it has to work without `this`.
  expect(await page.evaluate(() => window.CloudAccount?.ready.then(window.CloudAccount.isSignedIn))).toBe(
    true,
  );
  await log(page, 'Acts 18');
  await page.context().unroute(anyOfService);
  await lookAgain(page);
  expect(await savedRefs(priscilla)).toEqual(['Acts 18']);
});

test('a device that a new password elsewhere has thrown out says so, and keeps its work for the next sign-in', async () => {
  const martha = await signUp(service);
  const page = await openDevice(martha);
  const closed = await openDevice(martha);
  // Takes this device off the app before the password changes, so that it can't hear of the change
  // until it comes back.
  await closed.goto('about:blank');
  await martha.client.auth.updateUser({ password: 'another horse' });
  await log(page, 'Luke 10');
  // Each poll moves the page's clock by a second, so that its timers go on between two questions.
  const isSignedIn = async () => {
    await page.clock.runFor(1000);
    return page.evaluate(() => window.CloudAccount?.isSignedIn());
  };
  await expect.poll(isSignedIn).toBe(false);
  const notice = 'Your sign-in has ended. Please sign in again.';
  await expectText(page, '.hub-toast.show').toBe(notice);
  // Losing the sign-in must not empty the device, unlike a sign-out that the user asks for.
  expect(await logged(page)).toEqual(['Luke 10']);
  // The toast is gone after a reload, so the dialog has to tell the user again why they are signed
  // out.
  await page.reload();
  await page.getByRole('button', { name: 'Sign In' }).click();
  await expectText(page, '#acctMsg').toBe(notice);
  // By now its token is too old.
  await closed.clock.setSystemTime(Date.now() + 3 * 3_600_000);
  // This device returns with a token past its hour, while the other one still had a fresh token
  // when it was thrown out. Both have to end with the same notice.
  await closed.goBack();
  await expectText(closed, '.hub-toast.show').toBe(notice);

  await signInOn(page, { email: martha.email, password: 'another horse' });
  await expect.poll(isSignedIn).toBe(true);
  await settle(page);
  // The entry was logged under the sign-in that had ended, and goes up only with the new one.
  expect(await savedRefs(martha)).toEqual(['Luke 10']);
});

test('years of a guest’s work follow them into an account that has some, whichever page they sign in on', async () => {
  const lydia = await signUp(service);
  await lydia.client.from('user_saves').insert({
    user_id: lydia.id,
    tool: 'bible_notes',
    data: { 'ACT.16.14': { t: 'Whose heart the Lord opened', m: 5 } },
    updated_at: new Date().toISOString(),
  });
  const device = onDevice({ ...tenYears(), zan_library_v1: { items: [], recent: [] } });
  // An image from the same site has the site's storage but runs none of its scripts, so the device
  // can be filled before a page of the app reads it.
  const page = await openPage('/favicon.svg', withAccount({ storage: device.storage }));
  await fillParts(page, device);
  // A page other than the ones where the notes or sermons were written. The sign-in there still
  // has to send everything.
  await page.goto('/timeline/');
  await signInOn(page, lydia);

  const rows = async () => {
    await page.clock.runFor(1000);
    const { data } = await lydia.client.from('user_saves').select('tool');
    return new Set(data?.map(({ tool }) => tool));
  };
  const all = [...device.parts.map(({ name }) => name), 'sermon_builder_docs', 'qv_chat_sessions_v1'];
  // Polls for the names that are still absent, so a failure lists what didn't arrive, and rows
  // beyond the expected ones do no harm.
  const missing = async () => {
    const found = await rows();
    return all.filter((name) => !found.has(name));
  };
  await expect.poll(missing, { timeout: 150_000 }).toEqual([]);
  await settle(page);
  const { data } = await lydia.client.from('user_saves').select('data').eq('tool', 'bible_notes').single();
  // The account began with a single note, so more than one key shows that notes from the device
  // got into a row that was there before.
  expect(Object.keys(data?.data).length).toBeGreaterThan(1);
});

/**
 * Closes the page for all that the account knows. It stays open, because what a closing page sends can't be let through to the
 * test's service. To be asked again until that has arrived: nothing leaves for a service that hasn't shown who it is within five
 * seconds, which the page's clock may have run through at once.
 */
const leave = (page: Page) => page.evaluate(() => void window.dispatchEvent(new Event('pagehide')));

test('a page closed right after a change loses nothing', async () => {
  const other = await signUp(service);
  const page = await openDevice(other);
  // Both happen in one call, so no timer of the page can fire between them and send the change in
  // the usual way.
  await page.evaluate(() => {
    window.ActivityLog?.log('reader_open', { ref: 'Ruth 3' });
    window.dispatchEvent(new Event('pagehide'));
  });
  const afterClosing = async () => {
    await leave(page);
    return savedRefs(other);
  };
  await expect.poll(afterClosing).toEqual(['Ruth 3']);
});

// Each case gives `go`, what the user does in the remaining window once the service can be reached
// again. The end of the test is the same for both.
test.each([
  {
    name: 'another one, which doesn’t call it saved before',
    async go(page: Page) {
      await page.clock.runFor(6000);
      await expectText(page, '#acctStatus').toContain('All changes saved');
    },
  },
  {
    name: 'a sign-out in another one',
    async go(page: Page) {
      // The text must be in the row by the time the button is back, because the test reads it
      // straight afterwards and doesn't poll.
      await page.getByRole('button', { name: 'Sign Out' }).click();
      await page.getByRole('button', { name: 'Sign In' }).waitFor();
    },
  },
])('what a window couldn’t send before it was closed is sent by $name', async ({ go }) => {
  const who = await signUp(service);
  const begun = { id: 'd1', sections: [{ id: 's1', type: 'point', title: 'One', notes: 'Ruth gleans.' }] };
  const builder = await openBuilder([begun], await signedIn(who));
  await settle(builder);
  const page = await builder.context().newPage();
  await page.goto('/strongs/');
  await settle(page);
  const anyOfService = `${service.origin}/**`;
  // The route is set on the context, so it holds for both windows: neither can send what is typed
  // next.
  await page.context().route(anyOfService, (route) => route.abort());
  await firstNotes(builder).click();
  await builder.keyboard.type('Boaz asks. ');
  await builder.clock.runFor(3000);
  // From here on, the typed text exists only in the storage that the two windows share.
  await builder.close();
  await page.getByRole('button', { name: 'Account' }).click();
  // The remaining window made no change itself, yet it has to know that something is unsent.
  await expectText(page, '#acctStatus').not.toContain('All changes saved');

  await page.context().unroute(anyOfService);
  await go(page);
  const { data } = await who.client
    .from('user_saves')
    .select('data')
    .eq('tool', 'sermon_builder_docs')
    .single();
  // Searches the whole row as text, so the test doesn't depend on how a sermon is laid out.
  expect(JSON.stringify(data)).toContain('Boaz asks.');
});

test('a window that is killed right after a save leaves what later changes are joined by', async () => {
  const page = await openDevice(await signUp(service));
  await log(page, 'Ruth 1');
  await settle(page);
  // Shares the first page's storage but runs none of the app's scripts, so it can watch without
  // writing anything itself.
  const next = await page.context().newPage();
  await next.goto('/favicon.svg');
  const stamp = 'zan_sync_ts_v1_activity_log';
  const savedAt = () => next.evaluate((key) => Date.parse(localStorage.getItem(key) ?? ''), stamp);
  const before = await savedAt();

  // As soon as it has noted the save, the window is too busy for anything else.
  await page.evaluate((key) => {
    const { setItem } = Storage.prototype;
    // A message through a channel arrives as a task of its own. The code that called `setItem`
    // therefore finishes its current run, and only then does the handler block the page.
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => {
      // The empty loop holds the page's thread, so no timer, answer or later step of the save gets
      // a turn.
      for (const end = performance.now() + 30_000; performance.now() < end; );
    };
    // Writes first and posts afterwards, so the stamp is really stored when the window gets stuck.
    // Other keys pass through unchanged.
    Storage.prototype.setItem = function (name, value) {
      setItem.call(this, name, value);
      if (name === key) port2.postMessage('');
    };
    window.ActivityLog?.log('reader_open', { ref: 'Ruth 2' });
  }, stamp);
  const session = await page.context().newCDPSession(page);
  // Asked through `next`, because the busy page can't answer. A changed stamp means that the save
  // has been noted and the window can be killed.
  await expect.poll(savedAt).not.toBe(before);
  // Not awaited, and its failure is ignored: the target dies of this command and may never answer
  // it. The crash event below is what counts.
  session.send('Page.crash').catch(() => {});
  await page.waitForEvent('crash');

  const copy = await next.evaluate(async () => {
    // Listens for success only, so a request that fails leaves the test waiting until it times
    // out.
    const answer = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve) => request.addEventListener('success', () => resolve(request.result)));
    const vault = await answer(indexedDB.open('qv-vault-v1'));
    return answer(vault.transaction('saves').objectStore('saves').get('activity_log'));
  });
  // The stored copy has to belong to the very save that the stamp names. If the stamp were written
  // before its copy, a kill between the two would leave a new stamp beside an old copy.
  expect(copy.savedAt).toBe(await savedAt());
});

test('the next user of a device finds nothing of the last one', async () => {
  const naomi = await signUp(service);
  const page = await openDevice(naomi);
  await log(page, 'Ruth 4');
  await expect.poll(() => savedRefs(naomi)).toEqual(['Ruth 4']);
  await page.evaluate(() => window.CloudAccount?.signOut());
  expect(await logged(page)).toEqual([]);

  const boaz = await signUp(service);
  // A page that has held another user's work opens anew, a moment after it knows the next one.
  const reopened = page.waitForEvent('load');
  await signInOn(page, boaz);
  // The wait was set up before the sign-in. Begun only here, it could miss a load that had already
  // happened.
  await reopened;
  await expect.poll(() => page.evaluate(() => window.CloudAccount?.getUser()?.email)).toBe(boaz.email);
  await log(page, 'Ruth 5');
  await expect.poll(() => savedRefs(boaz)).toEqual(['Ruth 5']);
  // Naomi's row is neither emptied by her sign-out nor mixed with what Boaz wrote on the same
  // device.
  expect(await savedRefs(naomi)).toEqual(['Ruth 4']);
});

test('whoever signs in where another account has left unsent work is asked, and the work waits for its own', async () => {
  const [naomi, boaz] = [await signUp(service), await signUp(service)];
  const note = aNotebook([aNote('Gleaning')]);
  // Sets up by hand what an earlier user leaves behind: the owner's id, their notebook, and a
  // queue that names it as unsent.
  const storage = {
    zan_sync_owner_v1: naomi.id,
    bible_study_notebook_v1: JSON.stringify(note),
    zan_offline_queue_v1: '{"notebook":1}',
  };
  const page = await openPage('/notebook/', withAccount({ storage }));
  const isSignedIn = () => page.evaluate(() => window.CloudAccount?.isSignedIn());
  await signInOn(page, boaz);
  await page.getByText('Another account has unsaved changes here').waitFor();
  await page.getByText('• Notebook').waitFor();
  await page.getByRole('button', { name: 'Don’t sign in' }).click();
  // Refusing has to remove the stored sign-in as well, or the next page would open as Boaz.
  await expect.poll(() => page.evaluate(() => localStorage.getItem('zan-auth-v1'))).toBeNull();
  expect(await isSignedIn()).toBe(false);
  // The client answers once it has ended the sign-in, which would take the next one along.
  await page.evaluate(async () => {
    const client = await window.CloudAccount?.connect();
    await client?.auth.getSession();
  });

  // The work is Naomi's own, so her sign-in needs no answer to the question and sends the
  // notebook.
  await signInOn(page, naomi);
  const titles = async ({ client }: TestUser) => {
    await page.clock.runFor(1000);
    const { data } = await client.from('user_saves').select('data').eq('tool', 'notebook').maybeSingle();
    return data?.data.notes.map(({ title }: { title: string }) => title);
  };
  await expect.poll(() => titles(naomi)).toEqual(['Gleaning']);
  await settle(page);
  // Takes away only the sign-in. A proper sign-out would clear the notebook too, and nothing would
  // be left to ask about.
  await page.evaluate(() => localStorage.removeItem('zan-auth-v1'));
  await page.reload();
  await page.locator('#nb-body').fill('Nobody has sent this');
  await signInOn(page, boaz);
  await page.getByRole('button', { name: 'Sign in and lose them' }).click();
  await expect.poll(() => page.evaluate(() => window.CloudAccount?.getUser()?.email)).toBe(boaz.email);
  await expect.poll(() => page.getByText('Gleaning').count()).toBe(0);
  // Undefined means that Boaz has no notebook row at all, so nothing of Naomi's went up under his
  // name.
  expect(await titles(boaz)).toBeUndefined();
});

test('a sign-out reaches every open page, also when the service can’t be told', async () => {
  const naomi = await signUp(service);
  const page = await openDevice(naomi);
  const other = await page.context().newPage();
  await other.goto('/empty/');
  await expect.poll(() => syncState(other)).toBe('synced');
  await log(other, 'Ruth 6');
  await expect.poll(() => savedRefs(naomi)).toEqual(['Ruth 6']);
  // Until a page has heard that its change arrived, a sign-out asks whether to throw it away.
  for (const each of [other, page]) await settle(each);

  await page.context().route(`${service.origin}/**`, (route) => route.abort());
  // `void` keeps `evaluate` from waiting for the sign-out, which can't reach the service.
  await page.evaluate(() => void window.CloudAccount?.signOut());
  // The other page opens anew meanwhile.
  await expect.poll(() => other.evaluate(() => window.CloudAccount?.isSignedIn())).toBe(false);
  await expect.poll(() => logged(other)).toEqual([]);
  // A page opened afterwards has heard no message from the others, so it shows whether the stored
  // sign-in is gone too.
  const next = await page.context().newPage();
  await next.goto('/empty/');
  expect(await next.evaluate(() => window.CloudAccount?.ready.then(window.CloudAccount.isSignedIn))).toBe(
    false,
  );
});

test('a device whose clock is ahead stays signed in on every page', async () => {
  // By a clock two hours ahead, a token that is good for an hour seems to have ended an hour
  // before it was issued. Renewing doesn't help, as the next one looks just as old.
  const now = new Date(Date.now() + 2 * 3_600_000).toISOString();
  const page = await openModule(
    ['shared/safe-storage', 'shared/account'],
    await signedIn(await signUp(service), { now }),
  );
  // Opens the page several times, since a sign-in might survive one visit and be lost on a later
  // one. The message names the visit that failed.
  for (let visit = 0; visit < 5; visit++) {
    await page.reload();
    const isSignedIn = () => window.CloudAccount?.ready.then(() => Boolean(window.CloudAccount?.getUser()));
    expect(await page.evaluate(isSignedIn), `visit ${visit}`).toBe(true);
  }
});

test('what another device has written over since a page was closed stays so', async () => {
  const orpah = await signUp(service);
  const scripts = ['shared/safe-storage', 'shared/account', 'shared/journey-goals'];
  const [home, office] = [
    await openModule(scripts, await signedIn(orpah)),
    await openModule(scripts, await signedIn(orpah)),
  ];
  const write = (page: Page, note: string) =>
    page.evaluate((text) => {
      const [goal] = window.JourneyGoals?.list() ?? [];
      window.JourneyGoals?.update(goal?.id ?? '', { note: text });
    }, note);
  const notes = (page: Page) => page.evaluate(() => window.JourneyGoals?.list().map(({ note }) => note));
  await home.evaluate(() => window.JourneyGoals?.create({ title: 'Read Ruth' }));
  await settle(home);
  const address = home.url();
  await write(home, 'By Easter.');
  await expect
    .poll(async () => {
      await leave(home);
      await lookAgain(office);
      return notes(office);
    })
    .toEqual(['By Easter.']);
  // Home is away while office writes, so it can't hear of the newer note before it returns.
  await home.goto('about:blank');
  await write(office, 'By Pentecost.');
  await settle(office);
  await home.goto(address);
  await settle(home);
  // Home sent its note while leaving. If it still took that note for unsent, it could put “By
  // Easter.” back over the later one.
  expect(await notes(home)).toEqual(['By Pentecost.']);
});
