/*
 * Plays whole collaboration sessions in real browser pages against a running service, with several
 * users, devices and tabs. Most tests open a bare page through `openAs`, whose script notes the
 * events it hears and holds each wrap-up open until the test ends it; the last two use a full page
 * with the real panel and wrap-up. Small helpers drive a page or read its state, and since news
 * travels between pages, most checks ask repeatedly until the state is reached. Where the page's
 * clock has to move on, the tests push it themselves.
 */
import type { Page } from 'playwright-core';
import { expect, onTestFinished, test } from 'vitest';
import { newClient, type TestUser } from '../../../backend/testing';
import { openModule, openPage, press, textsIn } from '../../../tools/testing/page';
import { service, signedIn, signUpAs } from '../../../tools/testing/service';
import { weakLine } from '../../../tools/testing/weak-line';
import type { QvCollab as Collab } from '../shared/collab';

declare const QvCollab: Collab;
/** What the page has heard: messages, tool events, the session's own events. */
declare const heard: string[];
/** The wrap-ups that stand open: each ends when it is called. */
declare const wrapUps: (() => void)[];

/**
 * The script names `QvCollab` only once the document is loaded, as the modules may not have run
 * before. Its wrap-up never ends by itself: it puts `onDone` aside, so a test can look at the time
 * between leaving and being done.
 */
const PAGE = `<header class="hub-topbar"></header><script>
  heard = []; wrapUps = [];
  QvCollabWrapup = { show: ({ onDone }) => wrapUps.push(onDone) };
  addEventListener('DOMContentLoaded', () => {
    for (const name of ['session_started', 'session_joined', 'session_rejoined', 'session_cleared'])
      QvCollab.on(name, () => heard.push(name));
    QvCollab.onMessage(({ eventType, new: row }) => heard.push(eventType + ' ' + row.body));
    QvCollab.on('broadcast', ({ type, from_display }) => heard.push(type + ' by ' + from_display));
  });
</script>`;

/**
 * Starting and joining are refused without a user, so the page is handed over only when the
 * account is ready.
 */
async function openAs(user: TestUser): Promise<Page> {
  const page = await openModule(['shared/account', 'shared/collab'], {
    body: PAGE,
    ...(await signedIn(user)),
  });
  await page.evaluate(() => window.CloudAccount?.ready);
  return page;
}

const start = (page: Page, title = 'Romans 8 Deep Study') =>
  page.evaluate(async (title) => (await QvCollab.startSession({ title })).session.invite_code, title);
/**
 * Gives the title or the refusal's message, so both outcomes can be compared as plain text.
 */
const join = (page: Page, code: string) =>
  page.evaluate(
    (code) =>
      QvCollab.joinSession(code).then(
        ({ session }) => session.title,
        (error) => error.message,
      ),
    code,
  );
const say = (page: Page, body: string) => page.evaluate((body) => QvCollab.postMessage({ body }), body);
const told = (page: Page) => () => page.evaluate(() => heard);
/**
 * Empties the list as it reads it: a later check sees only what came afterwards. `told` leaves the
 * list as it is.
 */
const news = (page: Page) => page.evaluate(() => heard.splice(0));
const openWrapUps = (page: Page) => page.evaluate(() => wrapUps.length);
const finish = (page: Page) =>
  page.evaluate(() => {
    // The list is emptied before the wrap-ups end, so a later count holds only those opened since.
    for (const done of wrapUps.splice(0)) done();
  });
/**
 * Sorted, so that the order in which people appear doesn't matter.
 */
const people = (page: Page) => async () => (await textsIn(page, '.qv-collab-avatar')).sort();
const bar = (page: Page) => page.locator('#qvCollabBar');
/** Looks again and again while the page's time goes on; no faster, or a busy machine's answers would come too late. */
const inTime = (page: Page, look: () => Promise<unknown>) =>
  expect.poll(() => page.clock.runFor(1000).then(look), { interval: 250, timeout: 90_000 });

test('Ann starts and Ben joins by the code; both see who is there, and what one says stands once with both', async () => {
  const benUser = await signUpAs('<b>Ben</b>');
  const [ann, ben] = [await openAs(await signUpAs('Ann Lee')), await openAs(benUser)];
  const code = await start(ann);
  expect(await join(ben, '12345')).toBe('Please enter a 6-digit code.');
  // For the code 123456 this asks for 700000: it has six digits, so the page lets it through and
  // the refusal comes from the service.
  expect(await join(ben, `${(Number(code) + 1) % 10}00000`)).toBe(
    'No session has this code. Check the six digits.',
  );
  // `joinSession` drops everything but digits, so a code may be typed with a hyphen.
  expect(await join(ben, `${code.slice(0, 3)}-${code.slice(3)}`)).toBe('Romans 8 Deep Study');
  // `<` is the first character of Ben's name, which has to be shown as text and not become markup.
  for (const page of [ann, ben]) await expect.poll(people(page)).toEqual(['<', 'AL']);
  expect(await bar(ann).innerText()).toContain(`${code.slice(0, 3)} ${code.slice(3)}`);
  expect(await bar(ben).innerText()).not.toContain(code.slice(3));
  expect([await news(ann), await news(ben)]).toEqual([['session_started'], ['session_joined']]);

  const markup = '<img src=x onerror=alert(1)>';
  await say(ben, markup);
  await ann.evaluate(() => QvCollab.broadcast('strongs_lookup', { id: 'G25' }));
  const both = [`INSERT ${markup}`, 'strongs_lookup by Ann Lee'];
  // Only the service ends a session, whoever says that it has.
  const id = await ann.evaluate(() => QvCollab.session()?.id);
  // Ben's own client speaks on the session's channel, past the page's code. The false end makes
  // the pages ask the service, which still has the session running. The object in the last message
  // can't be turned into text, and no event may come of it. So `both` stays the full list of what
  // is heard.
  const channel = benUser.client.channel(`collab:${id}:live`, { config: { private: true } });
  onTestFinished(() => void benUser.client.removeAllChannels());
  await new Promise((resolve) => channel.subscribe(resolve));
  await channel.send({ type: 'broadcast', event: 'session_ended', payload: {} });
  await channel.send({ type: 'broadcast', event: 'verse_sync', payload: { chapter: { toString: 1 } } });
  // Sorted, since the message and the tool event may arrive in either order.
  for (const page of [ann, ben])
    await expect.poll(() => page.evaluate(() => [...heard].sort())).toEqual(both);

  await press(ben, 'Leave');
  await expect.poll(() => openWrapUps(ben)).toBe(1);
  // `leave` does nothing once the session is over, so the second call opens no second wrap-up.
  await ben.evaluate(() => QvCollab.leaveSession());
  expect(await openWrapUps(ben), 'after a second click').toBe(1);
  await finish(ben);
  expect([await bar(ben).count(), await ben.evaluate(() => QvCollab.session())]).toEqual([0, null]);
  await expect.poll(people(ann)).toEqual(['AL']);
  await expect.poll(() => ann.evaluate(async () => (await QvCollab.getParticipants()).length)).toBe(1);
  // Ben is no longer among the participants, but his id must still lead to his name.
  const author = await ann.evaluate((id) => QvCollab.personOf(id).name, benUser.id);
  expect(author, 'what he has said stays his').toBe('<b>Ben</b>');

  await start(ben, 'Another');
  expect(await bar(ben).innerText()).toContain('Another');
  expect([await openWrapUps(ann), await openWrapUps(ben)]).toEqual([0, 0]);
});

test('what Ann says while Ben has no connection reaches him after it, once; so does the end of the session', async () => {
  const [ann, ben] = [await openAs(await signUpAs('Ann')), await openAs(await signUpAs('Ben'))];
  const line = await weakLine(ben);
  await ben.reload();
  await ben.evaluate(() => window.CloudAccount?.ready);
  await join(ben, await start(ann));
  await say(ann, 'before');
  await expect.poll(told(ben)).toContain('INSERT before');
  await news(ben);

  await line.cut();
  const said = Array.from({ length: 10 }, (_, index) => `INSERT ${index}`);
  for (const index of said.keys()) await say(ann, String(index));
  await ben.clock.runFor(60_000);
  // The first may just have got through.
  expect(await told(ben)()).not.toContain('INSERT 9');
  // Without an answer from the service `leaveSession` only shows a notice. The session goes on,
  // and the bar says that it is reconnecting.
  await press(ben, 'Leave');
  expect(await openWrapUps(ben), 'nothing could be kept now').toBe(0);
  expect(await bar(ben).innerText()).toContain('Reconnecting…');
  line.mend();
  // Compares the whole list, so a message that is missing, doubled or out of order fails.
  await inTime(ben, told(ben)).toEqual(said);
  await inTime(ben, () => bar(ben).innerText()).not.toContain('Reconnecting…');
  await say(ann, 'after');
  await expect.poll(told(ben)).toEqual([...said, 'INSERT after']);

  // Opened anew without a connection, the page waits for an answer before it gives the session up.
  await line.cut();
  // Here `rejoin` gets no answer: it keeps what is stored and tries again later. That is why there
  // is no bar yet, though the session isn't lost.
  await ben.reload();
  await ben.clock.runFor(20_000);
  expect(await bar(ben).count()).toBe(0);
  line.mend();
  await inTime(ben, () => bar(ben).count()).toBe(1);
  // The reload has emptied `heard`, so this also shows that old messages aren't announced again.
  expect(await news(ben)).toEqual(['session_rejoined']);

  await line.cut();
  await press(ann, 'End');
  await expect.poll(() => openWrapUps(ann)).toBe(1);
  await ben.clock.runFor(20_000);
  // Ann's end can't reach Ben, and silence alone must not count as an end.
  expect(await openWrapUps(ben)).toBe(0);
  line.mend();
  await inTime(ben, () => openWrapUps(ben)).toBe(1);
  // More time passes, in which the end may be noticed again; `end` ignores a session that is over
  // already.
  await ben.clock.runFor(20_000);
  expect(await openWrapUps(ben)).toBe(1);
  const refusal = await ben.evaluate(() => QvCollab.postMessage({ body: 'late' }).catch(String));
  expect(refusal).toBe('Error: This session has ended, or you have left it.');
});

test('Ann ends the session on both of her devices at once: each wraps up, and neither is told of a fault', async () => {
  const user = await signUpAs('Ann');
  // Each page of Ann's is opened on its own and has to join by code, unlike a second tab, which
  // finds the session in storage.
  const [desk, laptop, ben] = [await openAs(user), await openAs(user), await openAs(await signUpAs('Ben'))];
  const code = await start(desk);
  for (const page of [laptop, ben]) await join(page, code);
  // `endSession` logs a failed call as an error, so this list shows whether the later of the two
  // calls was refused.
  const faults: string[] = [];
  for (const page of [desk, laptop])
    page.on('console', (message) => message.type() === 'error' && faults.push(message.text()));
  await Promise.all([desk, laptop].map((page) => page.evaluate(() => QvCollab.endSession())));
  for (const page of [desk, laptop, ben]) {
    await inTime(page, () => openWrapUps(page)).toBe(1);
    await finish(page);
    expect([await bar(page).count(), await page.evaluate(() => QvCollab.session())]).toEqual([0, null]);
  }
  expect(faults).toEqual([]);
});

test('two pages of Ben are one presence, and one of them wraps up for both', async () => {
  const [ann, ben] = [await openAs(await signUpAs('Ann')), await openAs(await signUpAs('Ben'))];
  await join(ben, await start(ann));
  const renewed = await ann.evaluate(async () => (await QvCollab.regenCode()).invite_code);
  await expect.poll(() => ben.evaluate(() => QvCollab.session()?.invite_code)).toBe(renewed);
  // A tab in the same browser context shares its storage, and from there it takes up the session
  // without a code, and with the renewed one.
  const other = await ben.context().newPage();
  await other.goto('/empty/');
  await bar(other).waitFor();
  expect(await other.evaluate(() => QvCollab.session()?.invite_code)).toBe(renewed);
  await other.evaluate(() => QvCollab.setContext('reader', 'verse', 'JHN.3.16'));
  const contexts = () => ann.evaluate(() => QvCollab.presenceList().map(({ context }) => context));
  // One entry is Ann's, without a context, and the other stands for both of Ben's pages: the
  // context set last counts, whichever page set it.
  await expect.poll(contexts).toEqual(['', 'verse:JHN.3.16']);
  await ben.evaluate(() => QvCollab.setContext('reader', 'verse', 'JHN.3.17'));
  await expect.poll(contexts).toEqual(['', 'verse:JHN.3.17']);

  await press(ann, 'End');
  await expect.poll(async () => (await openWrapUps(ben)) + (await openWrapUps(other))).toBe(1);
  // Either page may get the lock for the wrap-up, so the test looks which one did.
  const [first, second] = (await openWrapUps(ben)) ? [ben, other] : [other, ben];
  await finish(first);
  // When the first is done, the stored session is gone, and the waiting page clears its own
  // without showing a wrap-up.
  await bar(second).waitFor({ state: 'detached' });
  expect(await openWrapUps(second)).toBe(0);

  await finish(ann);
  await join(second, await start(ann));
  // The join on the second page reaches the first through storage; so does signing out below.
  await bar(first).waitFor();
  await second.evaluate(() => window.CloudAccount?.signOut());
  for (const page of [first, second]) await bar(page).waitFor({ state: 'detached' });
});

test('whoever has left is out of the session, whatever page they go on with, and keeps there what was found', async () => {
  const benUser = await signUpAs('Ben');
  const [ann, ben] = [await openAs(await signUpAs('Ann')), await openAs(benUser)];
  await join(ben, await start(ann));
  const other = await ben.context().newPage();
  await other.goto('/empty/');
  await bar(other).waitFor();
  await press(ben, 'Leave');
  await expect.poll(() => openWrapUps(ben)).toBe(1);
  await bar(other).waitFor({ state: 'detached' });
  // Still open, this page could take over the wrap-up as soon as the reload gives up the lock.
  await other.close();
  await ben.reload();
  // The stored session is marked as being left, so the new page goes straight to the wrap-up. It
  // doesn't take part again: it is not active, has heard no event and shows no bar.
  await expect.poll(() => openWrapUps(ben)).toBe(1);
  await expect.poll(people(ann)).toEqual(['A']);
  expect(await ben.evaluate(() => [QvCollab.isActive(), ...heard])).toEqual([false]);
  expect(await bar(ben).count()).toBe(0);

  // The page closes before the service has heard of it.
  await ben.context().route('**/gw_collab_participants*', (route) => route.abort());
  // Being done gives up the seat, but that request is cut off here. `freeSeat` has stored the rest
  // beforehand, so the reloaded page can tell the service, without a bar or another wrap-up.
  await finish(ben);
  await ben.reload();
  await ben.context().unroute('**/gw_collab_participants*');
  const seats = newClient(service, service.serviceKey).from('gw_collab_participants');
  const seat = async () => (await seats.select('has_left').eq('user_id', benUser.id).single()).data;
  await inTime(ben, seat).toEqual({ has_left: true });
  expect([await openWrapUps(ben), await ben.evaluate(() => QvCollab.session())]).toEqual([0, null]);
});

test('whoever leaves on one device is out on the other at once, and can still keep what was found', async () => {
  const benUser = await signUpAs('Ben');
  const [ann, desk, phone] = [
    await openAs(await signUpAs('Ann')),
    await openAs(benUser),
    await openAs(benUser),
  ];
  const code = await start(ann);
  for (const page of [desk, phone]) await join(page, code);
  // Puts an unsent text into storage as if Ben had been typing on this device. When the desk
  // learns that he has left, the text must move to his notebook and the draft must go.
  await desk.evaluate(() => {
    const drafts = { session: QvCollab.session()?.id, texts: { discussion: 'Half a letter' } };
    localStorage.setItem('qv_collab_drafts_v1', JSON.stringify(drafts));
  });
  await press(phone, 'Leave');
  await expect.poll(() => openWrapUps(phone)).toBe(1);
  await inTime(desk, () => bar(desk).count()).toBe(0);
  // While the wrap-up is open Ben can still read both seats: he is leaving, but hasn't given up
  // his place yet.
  expect((await benUser.client.from('gw_collab_participants').select('user_id')).data).toHaveLength(2);
  await desk.getByText('“Romans 8 Deep Study”. What you were writing there is in your Notebook.').waitFor();
  const kept = await desk.evaluate(() => [
    localStorage.bible_study_notebook_v1,
    localStorage.qv_collab_drafts_v1,
  ]);
  expect(kept).toEqual([expect.stringContaining('Half a letter'), undefined]);

  // The code leads back, whatever is still done about the seat that was left.
  await join(desk, code);
  // The phone gives up the seat only now, after the desk has come back by the code. That late
  // notice must not put the desk out, which is why it speaks again after a while.
  await phone.reload();
  await expect.poll(() => openWrapUps(phone)).toBe(1);
  await finish(phone);
  await expect.poll(() => phone.evaluate(() => localStorage.qv_collab_session_v1)).toBeUndefined();
  await desk.clock.runFor(20_000);
  await say(desk, 'Back again');
  await expect.poll(told(ann)).toContain('INSERT Back again');
  expect(await bar(desk).count()).toBe(1);
});

test('while nothing happens, a page with the panel open asks for nothing but shows that it is there', async () => {
  const users = [await signUpAs('Ann'), await signUpAs('Ben')];
  const [ann, ben] = (await Promise.all(
    users.map(async (user) => openPage('/progress/', await signedIn(user))),
  )) as [Page, Page];
  for (const page of [ann, ben]) await page.evaluate(() => window.CloudAccount?.ready);
  const asked: string[] = [];
  ann.on('request', (request) => {
    // Notes only requests that name one of the session's tables, such as `PATCH participants` for
    // `gw_collab_participants`.
    const [, table] = /gw_collab_(\w+)/.exec(request.url()) ?? [];
    if (table) asked.push(`${request.method()} ${table}`);
  });
  await join(ben, await start(ann));
  await ann.evaluate(() => window.QvCollabPanel?.open('presence'));
  await ann.locator('.qv-collab-panel').getByText('Ben').waitFor();
  // Once its channels are there, the page looks at everything again.
  await expect.poll(() => asked).toContain('GET suggestions');
  await ann.clock.runFor(10_000);
  await expect.poll(() => asked).toContain('PATCH participants');
  // Empties the very array that the listener fills, so that only the quiet time is counted.
  asked.length = 0;
  // Five steps of eight seconds each. After them more than 0, 1, 2, 3 and 4 requests must have
  // been made, so at least five in forty seconds, and the last check allows seven at most. Both
  // pages move on together, so neither seems to have gone silent to the other.
  for (let seconds = 0; seconds < 40; seconds += 8) {
    await Promise.all([ann, ben].map((page) => page.clock.runFor(8000)));
    await expect.poll(() => asked.length).toBeGreaterThan(seconds / 8);
  }
  expect(new Set(asked)).toEqual(new Set(['PATCH participants']));
  expect(asked.length).toBeLessThan(8);
});

test('after many evenings in one session, the discussion shows what was said last, and all can be kept', async () => {
  const user = await signUpAs('Ann');
  const page = await openPage('/progress/', await signedIn(user));
  await page.evaluate(() => window.CloudAccount?.ready);
  await start(page);
  const session_id = await page.evaluate(() => QvCollab.session()?.id);
  // One row more than a thousand, the usual limit of a single Supabase answer. They lie a second
  // apart: the first is 2000 seconds old and the last 1000, so their order is clear and none is in
  // the future.
  const rows = Array.from({ length: 1001 }, (_, index) => ({
    session_id,
    author_id: user.id,
    body: `Message ${index}`,
    created_at: new Date(Date.now() - 2_000_000 + 1000 * index).toISOString(),
  }));
  const hosted = newClient(service, service.serviceKey);
  const { error } = await hosted.from('gw_collab_discussion').insert(rows);
  expect(error).toBeNull();
  // An answer cut off after the oldest thousand would end with `Message 999`.
  expect(await page.evaluate(async () => (await QvCollab.getDiscussion()).at(-1)?.body)).toBe('Message 1000');

  // With its code expired, the reloaded page has to offer a new one before there is a code to
  // copy.
  await hosted.from('gw_collab_sessions').update({ code_expires_at: '2026-01-01' }).eq('id', session_id);
  await page.reload();
  await press(page, 'New code…');
  await press(page, 'Done');
  await press(page, 'Copy invite code');
  await press(page, 'End');
  // The real wrap-up must count every post, beyond what one answer may hold.
  await page.getByText('1001 Discussion Posts').waitFor();
});
