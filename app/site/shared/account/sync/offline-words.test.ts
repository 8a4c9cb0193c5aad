/*
 * Checks that changes made apart, whether offline, signed out, in several windows or during slow
 * and broken requests, are joined without losing words or members. The usual course is to write an
 * entry, meet so that both devices know it, part them through the network, the clock or a spied
 * service call, change both sides, then meet and compare. Windows opened with openWindow share the
 * device's storage and network but have a sync of their own, so one can act on older knowledge
 * than another. The lengths given to rest matter, as they decide which request overtakes which.
 */
import { expect, test, vi } from 'vitest';
import { openWorks, type Work, type WorkStore, type Works } from '../../../../../tools/testing/every-work';
import { onPage, type Page } from '../../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../../tools/testing/two-devices';
import { after } from '../../../lib/basics/timing';
import { meetOtherTools } from './first-meeting';
import { handleOnline } from './page-events';

/**
 * Sermons and goals are left out here. Tests further down name them directly and compare their
 * members, not the joined text in all.
 */
const tools = ['notebook', 'verseNotes', 'wordStudy', 'strongs', 'messages'] as const;
const ID = 'RUT.2.3';
const AHEAD = 5 * 60_000;

/** Who writes last, and whose clock is ahead. */
const days = [
  ['the train last', false, 0],
  ['home last', true, 0],
  ['home last, by a clock that is behind the train’s', true, AHEAD],
] as const;

// Five tools times three orders give 15 cases. In the last order the train writes first with its
// clock 300,000 ms ahead, and home follows 60,000 ms later, so the later text carries a time four
// minutes earlier.
test.each(tools.flatMap((tool) => days.map((day) => [tool, ...day] as const)))(
  '%s: two devices write in one text, %s, and no word is lost, nor by a deletion that knew nothing of it',
  async (tool, _, isHomeLast, ahead) => {
    const { home, away: train, meet, rest } = openTwoDevices(() => openWorks([tool]));
    const write = (page: typeof home, text: string) => onPage(page, () => page.stores[tool]?.write(ID, text));
    const found = () => onBoth([home, train], (stores) => stores[tool]?.read().get(ID)?.all);
    // Asks only that the text on each device contains every phrase, so neither their order nor
    // what stands between them is fixed. An entry that is gone gives undefined and doesn't match.
    const both = (...texts: string[]) =>
      Array(2).fill(expect.toSatisfy((all) => texts.every((text) => all?.includes(text))));
    train.device.clock = ahead;
    await meet();
    write(home, 'Ruth gleans.');
    await meet();

    train.device.network = 'none';
    const pages = isHomeLast ? ([train, home] as const) : ([home, train] as const);
    for (const page of pages) {
      write(page, page === home ? 'Written at home.' : 'Written on the train.');
      await rest(60_000);
    }
    await meet();
    expect(found()).toEqual(both('Written at home.', 'Written on the train.'));

    train.device.network = 'none';
    write(train, 'What Boaz said.');
    await rest(60_000);
    // Home deletes a minute after the train has written, but has never seen that text. Being later
    // is not enough for the deletion to win.
    onPage(home, () => home.stores[tool]?.remove(ID));
    await meet();
    expect(found()).toEqual(both('What Boaz said.'));

    // Now home has met the text it deletes, so the deletion must hold on both devices.
    onPage(home, () => home.stores[tool]?.remove(ID));
    await meet();
    expect(found()).toEqual([undefined, undefined]);
  },
);

test('what a page without the tool has fetched joins, member by member, what is changed in the tool offline', async () => {
  // The callback passed to openTwoDevices reads this variable whenever it is called, so what is
  // assigned before openWindow decides which tools the new window has.
  let kinds: ['sermons'] | [] = ['sermons'];
  const { home, away, meet, rest, openWindow } = openTwoDevices(() => openWorks(kinds), ['ruth', undefined]);
  const set = (page: typeof home, member: string, value: string) =>
    onPage(page, () => page.stores.sermons?.set?.(ID, member, value));
  await meet();
  onPage(home, () => home.stores.sermons?.write(ID, 'Boaz at the gate'));
  await meet();

  kinds = [];
  away.device.user = 'ruth';
  const launcher = openWindow(away);
  await rest();
  // Not awaited, since it is the rest after it that lets time pass for the requests.
  void onPage(launcher, () => meetOtherTools(launcher.sync));
  await rest();
  kinds = ['sermons'];
  // Cut before the builder opens, so that the builder can only start from what the launcher has
  // left on the device.
  away.device.network = 'none';
  const builder = openWindow(away);
  await rest();
  set(builder, 'theme', 'Redemption');
  set(home, 'speaker', 'Naomi');
  await rest();
  builder.device.network = 'good';
  onPage(builder, () => handleOnline(builder.sync));
  await meet();
  const members = onBoth([home, builder], (stores) => stores.sermons?.read().get(ID)?.members);
  expect(members).toEqual(Array(2).fill({ theme: 'Redemption', speaker: 'Naomi' }));
});

test.each([true, false])(
  'what a device changes after its sign-in has expired joins what others have changed meanwhile (home last: %s)',
  async (isHomeLast) => {
    const { home, away, meet, rest, signIn, expire } = openTwoDevices(() => openWorks(['notebook']));
    const set = (page: typeof home, member: string, value: string) =>
      onPage(page, () => page.stores.notebook?.set?.(ID, member, value));
    await meet();
    onPage(home, () => home.stores.notebook?.write(ID, 'Ruth gleans.'));
    await meet();
    expire(away);
    // The changes touch different members, so there is no conflict to settle. If the device sent
    // its whole note as it knew it after signing in again, home's status would be gone.
    const changes = [() => set(home, 'status', 'done'), () => set(away, 'color', 'blue')];
    for (const change of isHomeLast ? changes.reverse() : changes) {
      change();
      await rest(60_000);
    }
    signIn(away);
    await meet();
    const found = { status: 'done', color: 'blue' };
    expect(onBoth([home, away], ({ notebook }) => notebook?.read().get(ID)?.members)).toEqual([found, found]);
  },
);

// In the 'first' row the unanswered save is the one that creates the entry. In the 'later' rows
// both devices know the entry already, and the unanswered save sets one member to 'Boaz'.
test.each([
  ['first', 'sermons', 'speaker', 'theme'],
  ['later', 'sermons', 'speaker', 'theme'],
  ['later', 'goals', 'scope', 'note'],
  ['later', 'notebook', 'status', 'color'],
] as const)(
  'what follows on a %s save that was never answered outlasts what another device has made of it: %s',
  async (save, tool, one, other) => {
    const { home, away, meet, rest, openWindow, closeWindow } = openTwoDevices(() => openWorks([tool]));
    const set = (page: typeof home, member: string, value: string) =>
      onPage(page, () => page.stores[tool]?.set?.(ID, member, value));
    await meet();
    const write = () => onPage(home, () => home.stores[tool]?.write(ID, 'Ruth'));
    if (save === 'later') write();
    await meet();
    const window = openWindow(home);
    await rest();
    if (save === 'later') set(home, one, 'Boaz');
    else write();
    // The save has arrived by then, and its answer is on the way.
    await rest(930);
    // The page that waits for the answer goes away, and the network with it. The account has the
    // save, but the window that is left can't have heard so, and makes its next change without
    // knowing.
    closeWindow(home);
    home.device.network = 'none';
    await rest(50);
    set(window, one, 'Naomi');
    await rest();
    onPage(away, () => handleOnline(away.sync));
    await rest();
    set(away, other, 'Gleaning');
    await rest();
    home.device.network = 'good';
    // The window has a second turn because away may send something joined only after the window's
    // first one.
    for (const page of [window, away, window]) {
      onPage(page, () => handleOnline(page.sync));
      await rest();
    }
    const found = { [one]: 'Naomi', [other]: 'Gleaning' };
    expect(onBoth([window, away], (stores) => stores[tool]?.read().get(ID)?.members)).toEqual([found, found]);
  },
);

/**
 * A change as a function of the store lets a table row name it before any device is open. The
 * result is unknown because callers don't use it.
 */
type Change = (store: WorkStore) => unknown;

const text = 'Ruth meets Boaz.';
const write: Change = (store) => store.write(ID, text);
const set =
  (member: string, value: string): Change =>
  (store) =>
    store.set?.(ID, member, value);

/** After a time that is ahead of all clocks, the next change has the same one on each device. */
test.each<[tool: keyof Works, lost: Change, arrived: Change, found: Partial<Work>]>([
  ['verseNotes', write, ({ touch }) => touch?.(ID), { text }],
  ['notebook', set('status', 'done'), set('color', 'blue'), { members: { status: 'done', color: 'blue' } }],
  ['goals', set('note', 'Daily'), write, { text, members: { note: 'Daily', scope: '' } }],
  ['studyPlans', set('title', 'Grace'), write, { text, members: { title: 'Grace' } }],
])(
  '%s: a save that never arrived isn’t taken for what another device has changed at the same time',
  async (tool, lost, arrived, found) => {
    const { home, away, meet, rest } = openTwoDevices(() => openWorks([tool]));
    const change = (page: typeof home, act: Change) =>
      onPage(page, () => page.stores[tool] && act(page.stores[tool]));
    await meet();
    change(home, (store) => store.write(ID, 'Ruth gleans.'));
    await meet();
    // The clock is ahead for this one change and is put back after the meeting, so both devices
    // then hold an entry that is an hour ahead of them.
    home.device.clock = 3_600_000;
    // A tool without touch gets a write instead, as does one whose touch gives back undefined or
    // null. Either way the entry has a new change made by the fast clock.
    change(home, (store) => store.touch?.(ID) ?? store.write(ID, 'Ruth gleans barley.'));
    await meet();
    home.device.clock = 0;

    change(away, lost);
    // The save has left by then.
    await rest(910);
    away.device.network = 'none';
    // Where the tool has touch, this changes the entry once more after the lost save. Home's
    // change comes next, so the account gets a change that away must not mistake for its own.
    change(away, (store) => store.touch?.(ID));
    change(home, arrived);
    await rest();
    await meet();
    expect(onBoth([home, away], (stores) => stores[tool]?.read().get(ID))).toMatchObject([found, found]);
  },
);

test('an answer that another window’s has overtaken takes nothing back', async () => {
  const { home, away, meet, rest, openWindow } = openTwoDevices(() => openWorks(['sermons']));
  const set = (page: typeof home, member: string, value: string) =>
    onPage(page, () => page.stores.sermons?.set?.(ID, member, value));
  const other = openWindow(home);
  await meet();
  onPage(away, () => away.stores.sermons?.write(ID, 'Ruth'));
  await meet();
  // The question takes a second, and so does the answer.
  home.device.network = 'bad';
  onPage(home, () => handleOnline(home.sync));
  // Home asks at 0 ms and the question arrives at about 1000. Away's change at 100 leaves some 900
  // ms later, just too late for that answer. The other window asks at 1100 and hears of the theme,
  // then changes the speaker at 1900, shortly before home's older answer lands at about 2000.
  await rest(100);
  set(away, 'theme', 'Gleaning');
  await rest(1000);
  home.device.network = 'good';
  onPage(other, () => handleOnline(other.sync));
  await rest(800);
  set(other, 'speaker', 'Boaz');
  await meet();
  const found = { speaker: 'Boaz', theme: 'Gleaning' };
  expect(onBoth([home, away], ({ sermons }) => sermons?.read().get(ID)?.members)).toEqual([found, found]);
});

test('what a window changes after an answer that another’s has overtaken joins what the account has since', async () => {
  const { home, away, meet, rest, openWindow } = openTwoDevices(() => openWorks(['goals']));
  const set = (page: typeof home, member: string, value: string) =>
    onPage(page, () => page.stores.goals?.set?.(ID, member, value));
  const late = openWindow(home);
  onPage(home, () => home.stores.goals?.write(ID, 'Read Ruth'));
  await meet();
  // The save arrives, but nobody hears of that, and it goes once more. Between the two, the other window asks.
  const { saveBatch } = home.sync.service;
  // The real save runs first and the error comes after it, so the account has the change while the
  // page believes it failed. Once only, so that the repeated save goes through.
  vi.spyOn(home.sync.service, 'saveBatch').mockImplementationOnce(async (entries) => {
    await saveBatch(entries);
    throw new TypeError('Failed to fetch');
  });
  set(home, 'note', 'By Easter.');
  await rest(1000);
  const { read } = late.sync.service;
  // The row is read at once and only its delivery waits 4 seconds. What arrives is therefore the
  // state between the two saves, not the state at the time of arrival.
  const slowly = vi.spyOn(late.sync.service, 'read').mockImplementation(async (tool) => {
    const row = await read(tool);
    await after(4000);
    return row;
  });
  onPage(late, () => handleOnline(late.sync));
  await rest(100);
  // The read under way keeps its delay, while later reads are quick again. The 10 seconds that
  // follow cover both the repeated save and the late answer.
  slowly.mockRestore();
  await rest(10_000);
  set(away, 'scope', 'Family');
  await rest();
  // The late window changes the same member as before, while the account has a new scope that it
  // hasn't asked for. If it took its own old answer for the latest state, 'Family' could be lost.
  set(late, 'note', 'By Advent.');
  await meet();
  const found = { note: 'By Advent.', scope: 'Family' };
  expect(onBoth([home, away], ({ goals }) => goals?.read().get(ID)?.members)).toEqual([found, found]);
});

test('what a window changes after a late answer to its save joins what the account has since', async () => {
  const { home, away, meet, rest, openWindow } = openTwoDevices(() => openWorks(['goals']));
  const set = (page: typeof home, member: string, value: string) =>
    onPage(page, () => page.stores.goals?.set?.(ID, member, value));
  const late = openWindow(home);
  onPage(home, () => home.stores.goals?.write(ID, 'Read Ruth'));
  await meet();
  const { saveBatch } = late.sync.service;
  // The save is done without delay, but this window hears of it 8 seconds later. By then home has
  // saved a scope for the same device, so the answer describes an older row than the device
  // already knows.
  vi.spyOn(late.sync.service, 'saveBatch').mockImplementationOnce(async (entries) => {
    const answers = await saveBatch(entries);
    await after(8000);
    return answers;
  });
  set(late, 'note', 'By Easter.');
  await rest(2000);
  set(home, 'scope', 'Family');
  await rest(10_000);
  onPage(away, () => handleOnline(away.sync));
  await rest();
  // Replaces the 'Family' that home saved while the answer was out. Late's next change must bring
  // back neither that scope nor the empty state before it.
  set(away, 'scope', 'Friends');
  await rest();
  set(late, 'note', 'By Advent.');
  await meet();
  const found = { note: 'By Advent.', scope: 'Friends' };
  expect(onBoth([home, away], ({ goals }) => goals?.read().get(ID)?.members)).toEqual([found, found]);
});

test('what one window changes while another fetches a row joins what that row has', async () => {
  const { home, away, meet, rest, openWindow } = openTwoDevices(() => openWorks(['notebook']));
  const set = (page: typeof home, id: string, member: string) =>
    onPage(page, () => page.stores.notebook?.set?.(id, member, 'anew'));
  const other = openWindow(home);
  // The answers of the service come 40 ms apart.
  const moments = [30, 50, 70, 90, 110, 130];
  for (const ms of moments) onPage(home, () => home.stores.notebook?.write(`n${ms}`, 'Ruth gleans.'));
  await meet();
  for (const ms of moments) {
    set(away, `n${ms}`, 'color');
    await rest(2000);
    onPage(other, () => handleOnline(other.sync));
    await rest(ms);
    set(home, `n${ms}`, 'status');
    await rest(5000);
  }
  await meet();
  // Read on away, which set the colors itself, so each status found there has come by way of the
  // account.
  const found = onPage(away, () => moments.map((ms) => away.stores.notebook?.read().get(`n${ms}`)?.members));
  expect(found).toEqual(moments.map(() => ({ status: 'anew', color: 'anew' })));
});

/** Notes that two people would write in the same place. */
const places = ['verseNotes', 'wordStudy', 'strongs'] as const;

/** An older Quorvel notes no writers, as one does that has no name. */
const nameless = (page: Page<unknown>, isSo: boolean) =>
  onPage(page, () =>
    isSo ? window.safeLS?.setItem('qv_device_v1', '') : window.safeLS?.removeItem('qv_device_v1'),
  );

// Three tools, two orders and two kinds of writer give 12 cases.
test.each(
  places.flatMap((tool) =>
    [true, false].flatMap((isGuestLast) => [true, false].map((isOld) => [tool, isGuestLast, isOld] as const)),
  ),
)(
  '%s: whoever signs in keeps what they wrote before, beside what the account has there (written last: %s, by an older version: %s)',
  async (tool, isGuestLast, isOld) => {
    const {
      home,
      away: guest,
      meet,
      rest,
      signIn,
    } = openTwoDevices(() => openWorks([tool]), ['ruth', undefined]);
    const pages = isGuestLast ? ([home, guest] as const) : ([guest, home] as const);
    for (const page of pages) {
      nameless(page, isOld);
      onPage(page, () => page.stores[tool]?.write(ID, page === home ? 'Of the account.' : 'Of the guest.'));
      await rest(60_000);
      // Only the write itself is made without a name. Signing in and meeting go on as they would
      // in the present version.
      nameless(page, false);
    }
    signIn(guest);
    await meet();
    const both = expect.toSatisfy((all) =>
      ['Of the account.', 'Of the guest.'].every((text) => all?.includes(text)),
    );
    expect(onBoth([home, guest], (stores) => stores[tool]?.read().get(ID)?.all)).toEqual([both, both]);
  },
);

test.each(['the same window', 'one that was open beside it', 'one opened later'])(
  'what is changed after a pull was broken off outlasts what another device changes beside it (in %s)',
  async (place) => {
    const { home, away, meet, rest, openWindow, closeWindow } = openTwoDevices(() => openWorks(['sermons']));
    // Opened before the first write, so this window has been there for everything that follows. In
    // the other two cases the value is false, and the choice of next below passes over it.
    const beside = place === 'one that was open beside it' && openWindow(home);
    const set = async (page: typeof home, member: string, value: string) => {
      onPage(page, () => page.stores.sermons?.set?.(ID, member, value));
      await rest();
    };
    onPage(home, () => home.stores.sermons?.write(ID, 'Ruth gleans.'));
    await meet();
    home.device.network = 'none';
    await set(home, 'theme', 'Kindness');
    await set(away, 'speaker', 'Boaz');

    // Each call fails until mockRestore, so the row can come in while the pull as a whole never
    // finishes. The device is then left with part of the news and no completed pull.
    const times = vi.spyOn(home.sync.service, 'partTimes').mockRejectedValue(new Error('broken off'));
    home.device.network = 'good';
    onPage(home, () => handleOnline(home.sync));
    await rest(1000);
    home.device.network = 'none';
    times.mockRestore();
    const next = beside || (place === 'one opened later' ? openWindow(home) : home);
    // With home closed, the next window has only the device's storage and its own memory to tell
    // it what the broken pull brought.
    if (next !== home) closeWindow(home);
    await rest();
    await set(next, 'speaker', 'Naomi');
    await set(away, 'theme', 'Harvest');
    next.device.network = 'good';
    onPage(next, () => handleOnline(next.sync));
    await meet();
    // The later change of each member wins: 'Harvest' was set after 'Kindness', and 'Naomi' after
    // 'Boaz'. Taking either device's sermon as a whole would get one of the two wrong.
    const members = { theme: 'Harvest', speaker: 'Naomi' };
    expect(onBoth([next, away], (stores) => stores.sermons?.read().get(ID)?.members)).toEqual([
      members,
      members,
    ]);
  },
);

test('what came in a pull that was broken off, and has moved to the older ones since, is joined member by member', async () => {
  const { home, away, meet, rest } = openTwoDevices(() => openWorks(['sermons']));
  const on = async (page: typeof home, change: (sermons: WorkStore | undefined) => unknown, ms = 5000) => {
    onPage(page, () => change(page.stores.sermons));
    await rest(ms);
  };
  await on(home, (sermons) => sermons?.write('first', 'Ruth'));
  await meet();
  home.device.network = 'none';
  // Leaves home with a change of its own that is still unsent while the pulls are broken off.
  await on(home, (sermons) => sermons?.set?.('first', 'theme', 'Kindness'));
  const times = vi.spyOn(home.sync.service, 'partTimes').mockRejectedValue(new Error('broken off'));
  // Half a second online is enough to fetch something, and is over before a change would usually
  // be sent. The failing partTimes keeps the pull from being completed.
  const look = async () => {
    home.device.network = 'good';
    onPage(home, () => handleOnline(home.sync));
    await rest(500);
    home.device.network = 'none';
  };
  await on(away, (sermons) => sermons?.write(ID, 'Ruth gleans.'));
  await look();
  // Four texts of 300,000 characters push the small sermon out of the recent ones. The second look
  // therefore finds a row without it, though the first one had brought it.
  for (let count = 0; count < 4; count++)
    await on(away, (sermons) => sermons?.write(`later${count}`, 'word '.repeat(60_000)), 30_000);
  await look();
  times.mockRestore();
  // Home builds on the copy from the first broken pull, while away changes another member of the
  // same sermon. Both must be there in the end.
  await on(home, (sermons) => sermons?.set?.(ID, 'speaker', 'Naomi'));
  await on(away, (sermons) => sermons?.set?.(ID, 'theme', 'Harvest'));
  await meet();
  const members = { theme: 'Harvest', speaker: 'Naomi' };
  expect(onBoth([home, away], (stores) => stores.sermons?.read().get(ID)?.members)).toEqual([
    members,
    members,
  ]);
});

test('a sermon that moves to the older ones while two devices change it has the latest of each', async () => {
  const { home, away, meet, rest } = openTwoDevices(() => openWorks(['sermons']));
  const on = async (page: typeof home, change: (sermons: WorkStore | undefined) => unknown) => {
    onPage(page, () => change(page.stores.sermons));
    await rest();
  };
  // Away's changes carry times an hour ahead, so its copy looks newer than whatever home does
  // later. If the sermon with the latest time won as a whole, 'Kindness' would outlast 'Harvest'.
  away.device.clock = 3_600_000;
  await on(home, (sermons) => sermons?.write(ID, 'Ruth gleans.'));
  await meet();
  away.device.network = 'none';
  await on(away, (sermons) => sermons?.set?.(ID, 'speaker', 'Naomi'));
  await on(home, (sermons) => sermons?.set?.(ID, 'theme', 'Kindness'));

  // The row comes at once, and the older ones take their time.
  const { partTimes } = away.sync.service;
  // Holds this pull open for five minutes, long enough for home to change the theme again and push
  // the sermon out of the recent ones.
  const slow = vi.spyOn(away.sync.service, 'partTimes').mockImplementation(async (tool) => {
    await new Promise((resolve) => setTimeout(resolve, 300_000));
    return partTimes(tool);
  });
  away.device.network = 'good';
  onPage(away, () => handleOnline(away.sync));
  await rest(1000);
  slow.mockRestore();
  await on(home, (sermons) => sermons?.set?.(ID, 'theme', 'Harvest'));
  for (let count = 0; count < 4; count++) {
    await on(home, (sermons) => sermons?.write(`later${count}`, 'word '.repeat(60_000)));
    await rest(30_000);
  }
  // Lets the held request run out, so that away finishes the old pull before the devices meet.
  await rest(300_000);
  await meet();
  const members = { theme: 'Harvest', speaker: 'Naomi' };
  expect(onBoth([home, away], (stores) => stores.sermons?.read().get(ID)?.members)).toEqual([
    members,
    members,
  ]);
});

test.each([0, 4])(
  'an older sermon that two devices change at once has both changes, though one was about to send its older ones (and wrote %i others since)',
  async (count) => {
    const { home, away, meet, rest } = openTwoDevices(() => openWorks(['sermons']));
    const on = async (
      page: typeof home,
      change: (sermons: WorkStore | undefined) => unknown,
      ms = 30_000,
    ) => {
      onPage(page, () => change(page.stores.sermons));
      await rest(ms);
    };
    await on(home, (sermons) => sermons?.write(ID, 'Ruth gleans.'));
    const writeOthers = async (names: string[]) => {
      for (const name of names) await on(home, (sermons) => sermons?.write(name, 'word '.repeat(60_000)));
    };
    // These four are large enough to move the first sermon to the older ones, which both devices
    // then know.
    await writeOthers(['a', 'b', 'c', 'd']);
    await meet();
    home.device.network = 'none';
    await on(home, (sermons) => sermons?.set?.(ID, 'theme', 'Kindness'));
    // With 0 the list is empty, and the sermon just changed stays among the recent ones. With 4 it
    // is pushed back to the older ones before home has sent anything.
    await writeOthers(['e', 'f', 'g', 'h'].slice(0, count));

    const { partTimes } = home.sync.service;
    // Home asks at 0 ms and gets its answer after 3000. Away's change at 1000 leaves at about
    // 1900, so it reaches the account while home is still preparing what it will send.
    const slow = vi.spyOn(home.sync.service, 'partTimes').mockImplementation(async (tool) => {
      await new Promise((resolve) => setTimeout(resolve, 3000));
      return partTimes(tool);
    });
    home.device.network = 'good';
    onPage(home, () => handleOnline(home.sync));
    await rest(1000);
    await on(away, (sermons) => sermons?.set?.(ID, 'speaker', 'Boaz'));
    slow.mockRestore();
    await meet();
    const members = { theme: 'Kindness', speaker: 'Boaz' };
    expect(onBoth([home, away], (stores) => stores.sermons?.read().get(ID)?.members)).toEqual([
      members,
      members,
    ]);
  },
);

test('an older sermon that one window fetches slowly takes nothing back that another has fetched since', async () => {
  const { home, away, meet, rest, openWindow, closeWindow } = openTwoDevices(() => openWorks(['sermons']));
  const writeOthers = async (name: string) => {
    for (let count = 0; count < 4; count++) {
      onPage(away, () => away.stores.sermons?.write(`${name}${count}`, 'word '.repeat(60_000)));
      await rest(30_000);
    }
  };
  const set = (value: string) => onPage(away, () => away.stores.sermons?.set?.(ID, 'theme', value));
  const look = (page: typeof home) => onPage(page, () => handleOnline(page.sync));
  onPage(away, () => away.stores.sermons?.write(ID, 'Ruth gleans.'));
  await writeOthers('a');
  await meet();
  const other = openWindow(home);
  await rest();
  set('Kindness');
  await writeOthers('b');

  const { read } = home.sync.service;
  // The function given to a Promise runs at once, so arrive is the real resolver before anything
  // can call it. The empty one only gives the variable a value until then.
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  // The part is read before the wait, so it holds the theme of that time, 'Kindness', however late
  // it is delivered. Names without '~' aren't held up, so the row itself comes through.
  const slow = vi.spyOn(home.sync.service, 'read').mockImplementation(async (tool) => {
    const row = await read(tool);
    if (tool.includes('~')) await arrival;
    return row;
  });
  look(home);
  await rest();
  slow.mockRestore();
  // The other window fetches this newer theme and adds a speaker to it, all while home's older
  // part is still held.
  set('Harvest');
  await writeOthers('c');
  look(other);
  await rest();
  onPage(other, () => other.stores.sermons?.set?.(ID, 'speaker', 'Boaz'));
  await rest();
  arrive();
  // Long enough for home to take in the old part, but short of the 900 ms or so after which a save
  // leaves. What home has done to the shared storage stays behind when it closes.
  await rest(400);
  closeWindow(home);
  for (const page of [other, away, other]) {
    look(page);
    await rest();
  }
  const members = { theme: 'Harvest', speaker: 'Boaz' };
  expect(onBoth([other, away], (stores) => stores.sermons?.read().get(ID)?.members)).toEqual([
    members,
    members,
  ]);
});

test('what two windows take in at once leaves what was changed in both of them before', async () => {
  const { home, away, meet, rest, openWindow } = openTwoDevices(() => openWorks(['sermons']));
  const other = openWindow(home);
  onPage(home, () => home.stores.sermons?.write(ID, 'Ruth gleans.'));
  await meet();
  home.device.network = 'none';
  onPage(home, () => home.stores.sermons?.write(ID, 'Ruth comes home.'));
  await rest();
  onPage(away, () => away.stores.sermons?.set?.(ID, 'theme', 'Harvest'));
  await rest();
  home.device.network = 'good';
  // Only 10 ms apart, so both windows of the device are taking in the same row at once, each with
  // the offline text still to be sent.
  for (const page of [home, other]) {
    onPage(page, () => handleOnline(page.sync));
    await rest(10);
  }
  await meet();
  // All three pages are compared, as the two windows of one device could otherwise end up with
  // different copies.
  expect(onBoth([home, away, other], (stores) => stores.sermons?.read().get(ID))).toEqual(
    Array(3).fill(
      expect.objectContaining({ text: 'Ruth comes home.', members: { theme: 'Harvest', speaker: '' } }),
    ),
  );
});

test('a sermon that is among the older ones again joins what was changed since it was among the recent', async () => {
  const { home, away, meet, rest } = openTwoDevices(() => openWorks(['sermons']));
  const set = (page: typeof home, name: string, value: string) =>
    onPage(page, () => page.stores.sermons?.set?.(ID, name, value));
  const writeOthers = async (names: string[]) => {
    for (const name of names) {
      onPage(away, () => away.stores.sermons?.write(name, 'word '.repeat(60_000)));
      await rest(30_000);
    }
  };
  onPage(away, () => away.stores.sermons?.write(ID, 'Ruth gleans.'));
  await writeOthers(['a', 'b', 'c', 'd']);
  await meet();
  // Changing an older sermon brings it back among the recent ones, and the meeting makes sure that
  // both devices know it there.
  set(home, 'theme', 'Kindness');
  await meet();
  home.device.network = 'none';
  set(home, 'theme', 'Harvest');
  await rest();
  set(away, 'speaker', 'Boaz');
  // The sermon goes back to the older ones while home is offline. Home's unsent theme still rests
  // on the copy it knew among the recent ones, and has to be joined with a copy from elsewhere.
  await writeOthers(['e', 'f', 'g', 'h']);
  await meet();
  const members = { theme: 'Harvest', speaker: 'Boaz' };
  expect(onBoth([home, away], (stores) => stores.sermons?.read().get(ID)?.members)).toEqual([
    members,
    members,
  ]);
});

test('what a device joins of an older sermon goes to the account with the recent ones, and not as it was before', async () => {
  const { home, away, meet, rest, openWindow, closeWindow } = openTwoDevices(() => openWorks(['sermons']));
  const on = async (page: typeof home, change: (sermons: WorkStore | undefined) => unknown) => {
    onPage(page, () => change(page.stores.sermons));
    await rest(30_000);
  };
  const writeOthers = async (name: string) => {
    for (let count = 0; count < 4; count++)
      await on(home, (sermons) => sermons?.write(`${name}${count}`, 'word '.repeat(60_000)));
  };
  await on(home, (sermons) => sermons?.write(ID, 'Ruth gleans.'));
  await meet();
  home.device.network = 'none';
  await on(home, (sermons) => sermons?.set?.(ID, 'theme', 'Kindness'));
  // Pushes the sermon to the older ones before home has sent its theme, so the account learns of
  // that change only when home is online again.
  await writeOthers('a');
  await on(away, (sermons) => sermons?.set?.(ID, 'speaker', 'Boaz'));

  // A new window has the recent ones at once, and the older ones as they were sent first.
  closeWindow(away);
  const late = openWindow(away);
  const { partTimes, save } = late.sync.service;
  const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
  // Only the first call waits, so that home's new state can reach the account before this window
  // hears about the older ones.
  vi.spyOn(late.sync.service, 'partTimes').mockImplementationOnce((tool) =>
    wait(10_000).then(() => partTimes(tool)),
  );
  // Keeps back the first thing this window sends for 200 seconds. By the time it arrives, home has
  // written four more sermons, and an outdated copy in it could undo the join.
  vi.spyOn(late.sync.service, 'save').mockImplementationOnce((...entry) =>
    wait(200_000).then(() => save(...entry)),
  );
  await rest();
  home.device.network = 'good';
  onPage(home, () => handleOnline(home.sync));
  await rest(20_000);
  // 20 seconds, four times 30 and then 100 make 240, more than the 200 for which the save is held.
  // The last turns thus start with its effect in the account.
  await writeOthers('b');
  await rest(100_000);
  for (const page of [home, late, home]) {
    onPage(page, () => handleOnline(page.sync));
    await rest();
  }
  const members = { theme: 'Kindness', speaker: 'Boaz' };
  expect(onBoth([home, late], (stores) => stores.sermons?.read().get(ID)?.members)).toEqual([
    members,
    members,
  ]);
});

test('what is changed on a device whose storage had no room for the time of the row joins what others change', async () => {
  const { home, away, meet, rest, openWindow, closeWindow } = openTwoDevices(() => openWorks(['sermons']));
  const set = (page: typeof home, name: string, value: string) =>
    onPage(page, () => page.stores.sermons?.set?.(ID, name, value));
  onPage(home, () => home.stores.sermons?.write(ID, 'Ruth gleans.'));
  await meet();
  // Closed before the key is deleted, so that no open window still has the time in memory or
  // writes it back.
  closeWindow(away);
  away.device.storage.delete('zan_sync_ts_v1_sermon_builder_docs');
  // Without a network the new window can't fetch the time again before its change, and has to make
  // that change knowing the sermon but not how old its row is.
  away.device.network = 'none';
  const late = openWindow(away);
  await rest();
  set(home, 'theme', 'Kindness');
  await rest();
  set(late, 'speaker', 'Boaz');
  away.device.network = 'good';
  // Late sends first, without the missing time, which is when home's theme would be at risk. Its
  // second turn fetches what home has added.
  for (const page of [late, home, late]) {
    onPage(page, () => handleOnline(page.sync));
    await rest();
  }
  const members = { theme: 'Kindness', speaker: 'Boaz' };
  expect(onBoth([home, late], ({ sermons }) => sermons?.read().get(ID)?.members)).toEqual([members, members]);
});
