/*
 * Makes one record old by writing much longer ones after it, so that it leaves its tool's row for
 * a part, and then has two devices, or two windows of one, change it under bad timing. A change
 * runs on one page through onPage, and rest lets time pass so that timers and requests can do
 * their work. Tests end by letting the devices meet and comparing what the stores read. Network,
 * storage and service calls are disturbed in between, so the order of the steps is what each test
 * is about.
 */
import { expect, test, vi } from 'vitest';
import { openWorks, type WorkStore } from '../../../../../tools/testing/every-work';
import { onPage } from '../../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../../tools/testing/two-devices';
import { marksStore } from '../../../lib/store/removals';
import { createStore } from '../../../lib/store/synced-store';
import { handleOnline } from './page-events';
import { loadOfflineQueue } from './queue';

const ID = 'RUT.2.3';
const both = { theme: 'Kindness', speaker: 'Boaz' };

/** Two devices with a sermon of which each changes something else, after longer ones have made it one of the older. */
function openSermons(users?: (string | undefined)[]) {
  const devices = openTwoDevices(() => openWorks(['sermons']), users);
  const { home, away, rest } = devices;
  // The default wait of 30 seconds is far longer than the 900 ms of PAUSE_MS, so a change normally
  // has time to go up before the next step. A test that passes a few milliseconds keeps the change
  // unsent on purpose.
  const on = async (page: typeof home, change: (sermons: WorkStore | undefined) => unknown, ms = 30_000) => {
    onPage(page, () => change(page.stores.sermons));
    await rest(ms);
  };
  const others = ['a', 'b', 'c', 'd'];
  return {
    ...devices,
    write: (ms?: number) => on(home, (sermons) => sermons?.write(ID, 'Ruth gleans.'), ms),
    async writeOthers() {
      // Each text has 5 × 60,000 = 300,000 characters. One fits into a row of at most 524,288, but
      // two make 600,000, so records have to move into parts.
      for (const id of others) await on(home, (sermons) => sermons?.write(id, 'word '.repeat(60_000)));
    },
    async removeOthers() {
      for (const id of others) await on(home, (sermons) => sermons?.remove(id));
    },
    setTheme: (ms?: number) => on(home, (sermons) => sermons?.set?.(ID, 'theme', both.theme), ms),
    setSpeaker: (ms?: number) => on(away, (sermons) => sermons?.set?.(ID, 'speaker', both.speaker), ms),
    // The answers come in the order home, away. A device that has lost the sermon gives undefined
    // here, so comparing the members also notices a missing record.
    found: () => onBoth([home, away], ({ sermons }) => sermons?.read().get(ID)?.members),
  };
}

test.each([true, false])(
  'an older sermon that two devices change in the same second has both changes (home first: %s)',
  async (isHomeFirst) => {
    const { meet, write, writeOthers, removeOthers, setTheme, setSpeaker, found } = openSermons();
    await write();
    await writeOthers();
    await removeOthers();
    await meet();
    const changes = [setTheme, setSpeaker];
    // With 10 ms after each change, the second is made long before the 900 ms pause of the first
    // has ended: neither device has sent anything that the other could know of. The array is built
    // anew for each run, so reversing it in place is harmless.
    for (const change of isHomeFirst ? changes : changes.reverse()) await change(10);
    await meet();
    expect(found()).toEqual([both, both]);
  },
);

test('a window that opens while the account is out of reach doesn’t take what is saved for unsaved', async () => {
  const { home, rest, meet, openWindow, write, writeOthers } = openSermons();
  await write();
  await writeOthers();
  await meet();
  // The network goes before the window opens, so its first pull can't reach the account.
  home.device.network = 'none';
  const { sync } = openWindow(home);
  await rest();
  // All three are checked in one list: a tool in failed or in the queue would add an element after
  // the first. A tool that couldn't be read belongs in unread, because nothing of it waits to be
  // saved.
  expect([sync.unread.size > 0, ...sync.failed, ...loadOfflineQueue(sync)]).toEqual([true]);
});

test('an older sermon that came before a sign-in expired joins what is changed there and elsewhere', async () => {
  const { away, rest, meet, signIn, expire, write, writeOthers, setTheme, setSpeaker, found } = openSermons([
    'ruth',
    undefined,
  ]);
  await write();
  await writeOthers();
  signIn(away);
  // Stops as soon as the first part lies on the device, so the sign-in expires after older records
  // have begun to arrive. The speaker is then set without a sign-in, and the second one has to
  // join it with the theme from home.
  while (away.device.parts.size === 0) await rest(10);
  expire(away);
  await setTheme();
  await setSpeaker();
  signIn(away);
  await meet();
  expect(found()).toEqual([both, both]);
});

test('whoever has written as a guest sees an older sermon after the sign-in as it was changed last, and never as it was before', async () => {
  const { away, rest, signIn, write, writeOthers, setTheme } = openSermons(['ruth', undefined]);
  await write();
  await writeOthers();
  await setTheme();
  // With something of the guest's own in the store, the pull can't simply take the account's row
  // as it does on an empty device; it has to bring the two together.
  onPage(away, () => away.stores.sermons?.write('own', 'Naomi returns.'));
  await rest();
  signIn(away);
  // A set keeps each different value once, in the order of its first appearance. The 2000 looks, 5
  // ms apart, cover ten seconds after the sign-in, and any third value on the way would show up in
  // the list.
  const seen = new Set<unknown>();
  for (let looks = 0; looks < 2000; looks++) {
    await rest(5);
    seen.add(onPage(away, () => away.stores.sermons?.read().get(ID)?.members?.theme));
  }
  expect([...seen]).toEqual([undefined, both.theme]);
});

test('a window joins what has moved to the older sermons since another one met the account, and was closed', async () => {
  const { home, away, rest, meet, openWindow, closeWindow, write, writeOthers, setTheme, setSpeaker } =
    openSermons();
  await write();
  await meet();
  away.device.network = 'none';
  // Opened without a network, this window can't have met the account before the sermon grows old.
  const other = openWindow(away);
  await setSpeaker();
  await setTheme();
  await writeOthers();
  away.device.network = 'good';
  for (const page of [away, other]) {
    onPage(page, () => handleOnline(page.sync));
    await rest(5);
  }
  // The first window closes about 110 ms after it began to pull, before the 900 ms pause that
  // follows a pull is over. What it has joined by then must reach the account through the other
  // window.
  await rest(100);
  closeWindow(away);
  await rest();
  await meet();
  expect(onBoth([home, other], ({ sermons }) => sermons?.read().get(ID)?.members)).toEqual([both, both]);
});

test.each([false, true])(
  'what has grown old before it could be sent meets what another device sends at that moment (after full storage: %s)',
  async (isFull) => {
    const { home, away, rest, meet, write, writeOthers, setTheme, setSpeaker, found } = openSermons();
    await write();
    await meet();
    Object.assign(home.device, { network: 'none', isFull });
    await setTheme();
    // There is room again before the long sermons are written, so only the theme is set while
    // storage is full.
    home.device.isFull = false;
    await writeOthers();
    const { partTimes } = home.sync.service;
    // A pull reads the tool's row before it asks for the times of the parts. Holding that question
    // for 3 seconds lets the other device's pause of 900 ms end in between, so the speaker can go
    // up after the row was read. The real times are asked for only then.
    vi.spyOn(home.sync.service, 'partTimes').mockImplementationOnce(async (tool) => {
      onPage(away, () => void setSpeaker(0));
      await new Promise((resolve) => setTimeout(resolve, 3000));
      return partTimes(tool);
    });
    home.device.network = 'good';
    onPage(home, () => handleOnline(home.sync));
    await rest();
    await meet();
    expect(found()).toEqual([both, both]);
  },
);

test('what a device was sending of an older plan costs nothing that another has changed a moment before', async () => {
  const { home, away, rest, meet } = openTwoDevices(() => openWorks(['studyPlans']));
  const on = async (page: typeof home, change: (plans: WorkStore | undefined) => unknown, ms = 30_000) => {
    onPage(page, () => change(page.stores.studyPlans));
    await rest(ms);
  };
  await on(home, (plans) => plans?.write(ID, 'Ruth gleans.'));
  for (const id of ['a', 'b', 'c', 'd']) await on(home, (plans) => plans?.write(id, 'word '.repeat(60_000)));
  await meet();
  const { saveBatch } = away.sync.service;
  // The entries were collected before this call, so they don't know of the text that home writes
  // now. The 3 seconds outlast home's pause, which lets its change leave before these entries do.
  vi.spyOn(away.sync.service, 'saveBatch').mockImplementationOnce(async (entries) => {
    await on(home, (plans) => plans?.write(ID, 'Ruth meets Boaz.'), 0);
    await new Promise((resolve) => setTimeout(resolve, 3000));
    return saveBatch(entries);
  });
  await on(away, (plans) => plans?.set?.(ID, 'title', 'Kindness'));
  await meet();
  const plan = expect.objectContaining({ text: 'Ruth meets Boaz.', members: { title: 'Kindness' } });
  expect(onBoth([home, away], ({ studyPlans }) => studyPlans?.read().get(ID))).toEqual([plan, plan]);
});

test.each([
  ['while the two are joined', false],
  ['after full storage has refused what was joined', true],
])(
  'whoever changes an older note at once in a new window keeps what two devices have changed: %s',
  async (_, isFull) => {
    const { home, away, rest, meet, openWindow, closeWindow } = openTwoDevices(() => openWorks(['notebook']));
    const on = async (
      page: typeof home,
      change: (notebook: WorkStore | undefined) => unknown,
      ms = 30_000,
    ) => {
      onPage(page, () => change(page.stores.notebook));
      await rest(ms);
    };
    const members = { status: 'read in church '.repeat(50), color: 'blue' };
    await on(home, (notebook) => notebook?.write(ID, 'Ruth gleans.'));
    await meet();
    away.device.network = 'none';
    await on(home, (notebook) => notebook?.set?.(ID, 'status', members.status));
    for (const id of ['a', 'b', 'c', 'd'])
      await on(home, (notebook) => notebook?.write(id, 'word '.repeat(60_000)));
    away.device.network = 'good';
    // After 50 ms the pause before sending is still running, so the color is known only on this
    // device when the window goes on.
    await on(away, (notebook) => notebook?.set?.(ID, 'color', members.color), 50);
    away.device.isFull = isFull;
    // Looks every millisecond, so that the window closes right after the color has reached a part
    // on the device, and not at some later, quieter moment.
    while (![...away.device.parts.values()].some(({ text }) => text.includes('"blue"'))) await rest(1);
    if (isFull) await rest();
    closeWindow(away);
    const next = openWindow(away);
    // The change comes directly after opening, before the new window has been given time to pull.
    await on(next, (notebook) => notebook?.touch?.(ID));
    await meet();
    const found = onBoth([home, next], ({ notebook }) => notebook?.read().get(ID)?.members);
    expect(found).toEqual([members, members]);
  },
);

test.each(['line', 'window'])(
  'the account hears of an older note’s lock, whose past it is to lock too, after a broken %s',
  async (broken) => {
    const { home, rest, meet, savePoint, closeWindow, openWindow } = openTwoDevices(() =>
      openWorks(['notebook']),
    );
    const on = async (change: (notebook: WorkStore | undefined) => unknown, ms = 30_000) => {
      onPage(home, () => change(home.stores.notebook));
      await rest(ms);
    };
    await on((notebook) => notebook?.write(ID, 'Ruth gleans.'));
    for (const id of ['a', 'b', 'c', 'd'])
      await on((notebook) => notebook?.write(id, 'word '.repeat(60_000)));
    await meet();
    // Makes sure of the premise: the note has left the notebook's own row, so the lock concerns a
    // record in a part.
    expect(JSON.stringify(savePoint().notebook)).not.toContain(ID);
    const { save } = home.sync.service;
    // Only the row of the notebook itself fails; its parts are saved under names of their own and
    // still get through. A tool with unsaved parts is sent alone, which uses save and not
    // saveBatch.
    vi.spyOn(home.sync.service, 'save').mockImplementation(async (user, entry) => {
      if (entry.tool === 'notebook') throw new Error('broken');
      return save(user, entry);
    });
    await on((notebook) => notebook?.lock?.(ID), 2000);
    vi.mocked(home.sync.service.save).mockRestore();
    // A page that stays open still has the failed change in memory. A new window has to learn of
    // it from what the old one left on the device.
    if (broken === 'window') {
      closeWindow(home);
      openWindow(home);
      await rest();
    }
    await meet();
    expect(JSON.stringify(savePoint().notebook)).toContain('"encrypted":true');
  },
);

test('an older message that another device removes and gives back is there again, whatever was written here in between', async () => {
  const { home, rest } = openTwoDevices(() => ({
    ...openWorks(['messages']),
    marks: createStore(marksStore),
  }));
  const on = async (change: (stores: typeof home.stores) => unknown, ms = 30_000) => {
    onPage(home, () => change(home.stores));
    await rest(ms);
  };
  const find = () => onPage(home, () => home.stores.messages?.read().has(ID));
  // Another device's removal arrives as a mark, so writing one here has the same effect on this
  // page: an empty mark removes the message, and one with back gives it back.
  const hear = (mark: object) =>
    on(({ marks }) => marks.write({ [`message_bank/${ID}`]: { at: Date.now(), ...mark } }), 10);
  await on(({ messages }) => messages?.write(ID, 'Ruth gleans.'));
  for (const id of ['a', 'b', 'c', 'd'])
    await on(({ messages }) => messages?.write(id, 'word '.repeat(60_000)));
  await hear({});
  // This write happens while the older message is hidden. It mustn't make the device forget that
  // message, or the later mark would have nothing to bring back.
  await on(({ messages }) => messages?.write('e', 'Naomi returns.'), 10);
  expect(find()).toBe(false);
  await hear({ back: true });
  expect(find()).toBe(true);
});
