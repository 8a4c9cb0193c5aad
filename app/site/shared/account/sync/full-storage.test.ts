/*
 * Checks that work isn't lost when page storage refuses it, on two simulated devices with an
 * account between them. A test fills the storage of one device, writes there, often cuts the
 * network or closes the window, and then reads from a later window or from the other device.
 * Windows of one device share its storage and network, so settings made on home.device hold for
 * the next window too. What a closed window leaves can reach the next one only through the device
 * or the account. Two window events tell the page how it went: 'qv:storage-taken' where another
 * place has the work, 'qv:storage-full' where none has.
 */
import { expect, test, vi } from 'vitest';
import { openWorks, type Works } from '../../../../../tools/testing/every-work';
import { onPage, type Page } from '../../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../../tools/testing/two-devices';
import { openDocs } from '../../../builder/core/store/docs';
import { openSnapshots } from '../../../builder/core/store/snapshots';
import type { Doc } from '../../../builder/core/types';
import { ROOM_KEY } from '../../../lib/store/account';
import { MARKS_ROOM_KEY } from '../../../lib/store/room-for-marks';
import { removeKey, writeText } from '../../../lib/store/storage';
import { createStore } from '../../../lib/store/synced-store';
import { freshNote } from '../../../notebook/core/notes';
import { openNotebook } from '../../../notebook/core/store';
import { pinsStore } from '../../../read/core/kept-places';
import { handleOnline, handleUnload } from './page-events';

const ID = 'RUT.2.3';

/**
 * Changes one member and leaves the text alone, so that two devices can change different members
 * of the same note and a merge can keep both.
 */
const set = (page: Page<Works>, name: string, value: string) =>
  onPage(page, () => page.stores.notebook?.set?.(ID, name, value));

test.each(['notebook', 'sermons', 'verseNotes', 'strongs', 'messages'] as const)(
  '%s: whoever writes with full storage is told of it only where neither the account nor the device’s database gets it',
  async (tool) => {
    const { home, away, meet, rest, openWindow } = openTwoDevices(() => openWorks([tool]));
    const told: string[] = [];
    // Repeats of the same event are dropped, so the list holds only the turns: full, full, taken
    // becomes [full, taken].
    for (const type of ['qv:storage-full', 'qv:storage-taken'])
      home.window.addEventListener(type, () => told.at(-1) !== type && told.push(type));
    const write = (text: string) => onPage(home, () => home.stores[tool]?.write(ID, text));
    const found = () => onBoth([home, away], (stores) => stores[tool]?.read().get(ID)?.text);
    write('Ruth gleans.');
    await meet();

    home.device.isFull = true;
    const long = `Ruth gleans ${'and gleans '.repeat(50)}until even.`;
    // False says only that page storage didn't take the 573 characters. That they are kept all the
    // same shows in the event and in what both devices read afterwards.
    expect(write(long)).toBe(false);
    await meet();
    expect([told, ...found()]).toEqual([['qv:storage-taken'], long, long]);

    // Without a network only the device's database is left, and the new window has to find the
    // longer text there.
    home.device.network = 'none';
    const longer = `${long} And she beat out that she had gleaned.`;
    write(longer);
    await rest();
    const next = openWindow(home);
    await rest();
    expect([told, onPage(next, () => next.stores[tool]?.read().get(ID)?.text)]).toEqual([
      ['qv:storage-taken'],
      longer,
    ]);

    // Now the database fails as well while the network is still off, which is the one case where
    // the page has to hear 'qv:storage-full'.
    const disk = vi.spyOn(home.sync.parts, 'write').mockRejectedValue(new Error('The disk is full.'));
    const longest = `${longer} ${'It was an ephah. '.repeat(50)}`;
    write(longest);
    await rest();
    expect(told).toEqual(['qv:storage-taken', 'qv:storage-full']);
    disk.mockRestore();
    await meet();
    // Once the database writes again the message is taken back, so the last word is
    // 'qv:storage-taken'.
    expect(told).toEqual(['qv:storage-taken', 'qv:storage-full', 'qv:storage-taken']);
  },
);

/**
 * 24 characters 50 times, 1200 in all.
 */
const LONG = 'Ruth gleans until even. '.repeat(50);

test('what was changed without room is joined with what another device changes until there is some again', async () => {
  const { home, away, meet, rest } = openTwoDevices(() => openWorks(['notebook']));
  onPage(home, () => home.stores.notebook?.write(ID, 'Ruth gleans.'));
  await meet();
  // Both are offline before either changes anything, so neither can build on the other's change.
  home.device.network = away.device.network = 'none';
  home.device.isFull = true;
  onPage(home, () => home.stores.notebook?.write(ID, LONG));
  await rest();
  // The status is set with room again, but on top of a text that was written without any.
  home.device.isFull = false;
  set(home, 'status', 'done');
  set(away, 'color', 'blue');
  await rest();
  for (const page of [home, away]) {
    page.device.network = 'good';
    onPage(page, () => handleOnline(page.sync));
  }
  await meet();
  const members = { status: 'done', color: 'blue' };
  // Each device must end with both members. Taking one device's whole note over the other's would
  // lose either the status or the colour.
  expect(onBoth([home, away], ({ notebook }) => notebook?.read().get(ID)?.members)).toEqual([
    members,
    members,
  ]);
});

test('a note that the account has taken counts as kept, also where the disk was full before it could be noted', async () => {
  const { home, meet, rest } = openTwoDevices(() => openWorks(['notebook']));
  const told: string[] = [];
  home.window.addEventListener('qv:storage-full', () => told.push('full'));
  await meet();
  onPage(home, () => home.stores.notebook?.write(ID, 'Ruth gleans.'));
  // Writes through the sync's storage vanish without an error, so nothing it notes there about the
  // save can be read back.
  vi.spyOn(home.sync.storage, 'setItem').mockImplementation(() => {});
  vi.spyOn(home.sync.vault, 'readUnstored').mockResolvedValue(null);
  // With the database failing too, the account is the only place left that can take the note, and
  // its answer alone has to be enough to keep the page from being told.
  vi.spyOn(home.sync.parts, 'write').mockRejectedValue(new Error('The disk is full.'));
  home.device.isFull = true;
  onPage(home, () => home.stores.notebook?.write(ID, LONG));
  await rest();
  expect(told).toEqual([]);
});

// An empty list of users opens the devices for a guest; undefined leaves the choice to
// openTwoDevices.
test.each([
  ['a guest’s note', 'notebook', []],
  ['a note without a connection', 'notebook', undefined],
  ['a plan without a connection', 'plans', undefined],
  ['a collection without a connection', 'collections', undefined],
] as const)('%s that page storage refuses is there in the next window', async (_, tool, users) => {
  const { home, meet, rest, openWindow, closeWindow } = openTwoDevices(
    () => openWorks([tool]),
    users && [...users],
  );
  // A set, because only the kinds of event matter here and not their number or order.
  const told = new Set<string>();
  for (const type of ['qv:storage-full', 'qv:storage-taken'])
    home.window.addEventListener(type, () => told.add(type));
  const write = (id: string, text: string) => onPage(home, () => home.stores[tool]?.write(id, text));
  await meet();
  home.device.isFull = true;
  write('RUT.2.1', LONG);
  await rest();
  // From here on there is neither an account to reach nor any room that was made in the meantime,
  // so the second write can be kept only in the database.
  Object.assign(home.device, { network: 'none', freed: 0 });
  expect(write(ID, LONG)).toBe(false);
  await rest();
  // Closed before the next one opens, so that no open window can hand the note over.
  closeWindow(home);
  const next = openWindow(home);
  await rest();
  expect([...told]).toEqual(['qv:storage-taken']);
  expect(onPage(next, () => next.stores[tool]?.read().has(ID))).toBe(true);
});

test.each([
  ['a guest', []],
  ['somebody without a connection', undefined],
])('of many older notes that %s deletes while storage is full, none comes back', async (_, users) => {
  const { home, away, meet, rest, openWindow, closeWindow } = openTwoDevices(() => openNotebook(), users);
  // 140 notes of 3000 characters each. The first 125 are deleted below, which leaves n125 to n139,
  // the 15 that are expected.
  const ids = Array.from({ length: 140 }, (_, index) => `n${index}`);
  for (const id of ids) onPage(home, () => home.stores.add(freshNote({ id, body: 'Ruth'.repeat(750) })));
  // A guest has no account to meet, so time just passes; otherwise both devices get all notes
  // before the network goes.
  await (users ? rest(30_000) : meet());
  Object.assign(home.device, { isFull: true, network: 'none' });
  // Asked in the same turn as the removal, but awaited only after the rest, which gives the work
  // behind it time to finish.
  const isKept = onPage(home, () => {
    home.stores.remove(...ids.slice(0, 125));
    return home.stores.isKept();
  });
  await rest();
  expect(await isKept).toBe(true);
  closeWindow(home);
  const next = openWindow(home);
  await rest();
  home.device.network = 'good';
  onPage(next, () => handleOnline(next.sync));
  await meet();
  // A guest's notes never reach the other device, so only the next window is counted there.
  const pages = users ? [next] : [next, away];
  expect(onBoth(pages, (notebook) => notebook.load().notes.length)).toEqual(pages.map(() => 15));
});

test('a guest’s note that was begun with full storage, and is deleted again, comes back from no other window', async () => {
  const { home, away, meet, rest, openWindow, signIn } = openTwoDevices(() => openWorks(['verseNotes']), []);
  home.device.isFull = true;
  onPage(home, () => home.stores.verseNotes?.write(ID, LONG));
  await rest();
  // Opened after the note was begun, so this window may hold it too and could bring it back.
  const other = openWindow(home);
  await rest();
  // Something else has taken what room there was.
  home.device.freed = 0;
  onPage(home, () => home.stores.verseNotes?.remove(ID));
  await rest(15_000);
  home.device.isFull = false;
  // The sign-in is the test: a note that any window still held would now go up to the account and
  // come down on the other device.
  for (const page of [home, away]) signIn(page);
  await meet();
  const found = onBoth([home, other, away], ({ verseNotes }) => verseNotes?.read().has(ID));
  expect(found).toEqual([false, false, false]);
});

test('of two windows that remove something at once, one is told where full storage can’t note both', async () => {
  const { home, rest, openWindow } = openTwoDevices(() => openWorks(['goals', 'messages']), []);
  const other = openWindow(home);
  await rest();
  // Two tools, so that each window can remove a record from a different one.
  for (const tool of ['goals', 'messages'] as const) onPage(home, () => home.stores[tool]?.write(ID, 'Ruth'));
  await rest();
  let told = 0;
  for (const { window } of [home, other]) window.addEventListener('qv:storage-full', () => told++);
  // Earlier removals have used up what was kept for them.
  onPage(home, () => removeKey(MARKS_ROOM_KEY));
  await rest();
  home.device.isFull = true;
  // Both removals come before any time passes, so neither window can know of the other's when it
  // makes its own.
  const areRemoved = [
    onPage(home, () => home.stores.goals?.remove(ID)),
    onPage(other, () => other.stores.messages?.remove(ID)),
  ];
  // Something else takes what room they have made.
  home.device.freed = -1000;
  await rest();
  // Both calls report success, so an event is the only sign that one removal couldn't be noted.
  // Which window gets it is left open.
  expect([areRemoved, told > 0]).toEqual([[true, true], true]);
});

test('what a late window of the last user stores, and takes away again, isn’t the next one’s', async () => {
  const { home, rest, openWindow } = openTwoDevices(() => createStore(pinsStore), []);
  const late = openWindow(home);
  // The sign-out found no room to leave this.
  onPage(late, () => removeKey(ROOM_KEY));
  // Goes past the store straight to its key, while nobody is signed in, as a window that missed
  // the sign-out would leave it.
  onPage(late, () => writeText(pinsStore.key, '[{"bid":"RUT","c":2,"at":1}]'));
  await rest();
  onPage(late, () => removeKey(pinsStore.key));
  await rest();
  // Neither window may show the place, although it was stored for a while under the very key they
  // read.
  expect(onBoth([home, late], ({ read }) => read())).toEqual([[], []]);
});

test('a page that opens with full storage says nothing of a change that the account takes', async () => {
  const { home, away, meet, rest, openWindow, closeWindow } = openTwoDevices(() => openWorks(['notebook']));
  onPage(home, () => home.stores.notebook?.write(ID, 'Ruth gleans.'));
  await meet();
  home.device.isFull = true;
  closeWindow(home);
  const next = openWindow(home);
  let told = 0;
  // Listens before the write below, so that even a message sent at once would be counted.
  next.window.addEventListener('qv:storage-full', () => told++);
  // Nobody knows yet who is signed in.
  onPage(next, () => next.stores.notebook?.write(ID, 'Ruth gleans until even.'));
  await rest();
  // Makes the other device ask the account again, so that it can prove the text has arrived there.
  onPage(away, () => handleOnline(away.sync));
  await rest();
  expect([told, onPage(away, () => away.stores.notebook?.read().get(ID)?.text)]).toEqual([
    0,
    'Ruth gleans until even.',
  ]);
});

test('what came while storage was full is known as the account’s when the window closes right after a change', async () => {
  const { home, away, meet, rest, openWindow, closeWindow } = openTwoDevices(() => openWorks(['sermons']));
  // Hides the function of the same name above, because this test works on a sermon instead of a
  // note.
  const set = (page: typeof home, name: string, value: string) =>
    onPage(page, () => page.stores.sermons?.set?.(ID, name, value));
  home.device.isFull = true;
  onPage(away, () => away.stores.sermons?.write(ID, 'Ruth gleans.'));
  await meet();
  // Only this device is cut off, so the theme reaches the account but not this device before it
  // makes its own change.
  home.device.network = 'none';
  set(away, 'theme', 'Kindness');
  await rest();

  home.device.isFull = false;
  set(home, 'speaker', 'Naomi');
  // A short wait on purpose: the window closes 50 ms after the change, and the next one must still
  // know which state of the sermon came from the account.
  await rest(50);
  closeWindow(home);
  home.device.network = 'good';
  const next = openWindow(home);
  await rest(30_000);
  const found = onPage(next, () => next.stores.sermons?.read().get(ID)?.members);
  // Had the first sermon been taken for this device's own work, the theme could be lost in the
  // merge.
  expect(found).toEqual({ theme: 'Kindness', speaker: 'Naomi' });
});

test.each([
  ['', false],
  [', and was saved from here with something new', true],
])('what came while storage was full%s, isn’t taken back by a later window', async (_, isSaved) => {
  const { home, away, meet, rest, openWindow, closeWindow } = openTwoDevices(() => openWorks(['notebook']));
  const write = (page: typeof home, id: string, text: string) =>
    onPage(page, () => page.stores.notebook?.write(id, text));
  write(away, ID, 'Ruth gleans.');
  await meet();
  // Something short would still find its place.
  Object.assign(home.device, { isFull: true, freed: 1500 });
  // 34 characters 100 times make 3400, more than the 1500 left, while the short changes around it
  // would fit.
  write(away, 'RUT.1.1', 'In the days when the judges ruled '.repeat(100));
  set(away, 'color', 'red');
  await meet();
  // In the second case this device also saves something of its own, after the long note has come
  // and before the window closes.
  if (isSaved) write(home, 'RUT.1.2', 'Elimelech');
  await meet();
  closeWindow(home);
  home.device.network = 'none';
  const next = openWindow(home);
  await rest();
  set(next, 'status', 'draft');
  // In the first case the other device saves once more instead, so the account has moved on when
  // the next window comes back online.
  if (!isSaved) write(away, 'RUT.4.1', 'Boaz went up to the gate.');
  await rest();
  home.device.network = 'good';
  onPage(next, () => handleOnline(next.sync));
  await rest();
  onPage(away, () => handleOnline(away.sync));
  await rest();
  const found = onBoth([next, away], ({ notebook }) => notebook?.read().get(ID)?.members);
  // A window that took its older stored copy for the latest would read the missing colour as a
  // removal and take it from the account as well.
  expect(found).toEqual(Array(2).fill({ color: 'red', status: 'draft' }));
});

test('what is written over after a save without an answer stays away, though storage was full', async () => {
  const { home, away, meet, rest, openWindow, closeWindow } = openTwoDevices(() => openWorks(['goals']));
  const setNote = (page: typeof home, note: string) =>
    onPage(page, () => page.stores.goals?.set?.(ID, 'note', note));
  onPage(home, () => home.stores.goals?.write(ID, 'Read Ruth'));
  setNote(home, 'By Easter.');
  await meet();
  home.device.isFull = true;
  setNote(home, 'By Advent.');
  // Starts a save as the page goes. The window closes 20 ms later, so it may never learn whether
  // the account has taken 'By Advent.'.
  onPage(home, () => handleUnload(home.sync));
  await rest(20);
  closeWindow(home);
  home.device.network = 'none';
  const next = openWindow(home);
  await rest();
  // Written by a window that can't ask what became of the last save. It is the newer wish and must
  // win on both devices, whether or not that save arrived.
  setNote(next, 'In August.');
  home.device.network = 'good';
  onPage(next, () => handleOnline(next.sync));
  await meet();
  const notes = onBoth([next, away], ({ goals }) => goals?.read().get(ID)?.members?.note);
  expect(notes).toEqual(['In August.', 'In August.']);
});

test.each([
  ['', false],
  [', also after the sign-in has expired', true],
])(
  'what came while storage was full is known as the account’s once it has found room there by itself%s',
  async (_, isExpired) => {
    const { home, away, meet, rest, openWindow, expire, signIn } = openTwoDevices(() =>
      openWorks(['notebook', 'goals']),
    );
    // A second window of the same device, which later writes while the first does nothing.
    const other = openWindow(home);
    home.device.isFull = true;
    onPage(away, () => away.stores.notebook?.write(ID, 'Ruth gleans.'));
    await meet();
    if (isExpired) for (const page of [home, other]) expire(page);
    home.device.isFull = false;
    // A change in another tool, made once there is room. The notebook gets none here, so what came
    // for it has to find its place without a new write of its own.
    onPage(other, () => other.stores.goals?.write('goal', 'Read Ruth'));
    await rest();

    home.device.network = 'none';
    set(away, 'color', 'red');
    await rest();
    // Opens offline, so all it knows of the note is what the device has kept.
    const next = openWindow(home);
    await rest();
    set(next, 'status', 'draft');
    await rest();
    home.device.network = 'good';
    // Only the new window signs in again; the two older ones stay expired.
    if (isExpired) signIn(next);
    onPage(next, () => handleOnline(next.sync));
    await meet();
    const found = onBoth([next, away], ({ notebook }) => notebook?.read().get(ID)?.members);
    expect(found).toEqual(Array(2).fill({ color: 'red', status: 'draft' }));
  },
);

test.each([
  ['', true],
  [', and still is at the next sign-in', false],
])(
  'what came while storage was full%s is known as the account’s though the sign-in expires',
  async (_, hasRoom) => {
    const { home, away, meet, rest, expire, signIn } = openTwoDevices(() => openWorks(['notebook']));
    home.device.isFull = true;
    onPage(away, () => away.stores.notebook?.write(ID, 'Ruth gleans.'));
    await meet();
    expire(home);
    // With room, what came earlier can be stored while nobody is signed in. Without, it still has
    // none when the user returns.
    home.device.isFull = !hasRoom;
    // Changed while the other device is signed out, so that its status and this colour have to be
    // joined at the next sign-in.
    set(away, 'color', 'red');
    await rest();
    set(home, 'status', 'draft');
    await rest();
    signIn(home);
    await meet();
    const found = onBoth([home, away], ({ notebook }) => notebook?.read().get(ID)?.members);
    expect(found).toEqual(Array(2).fill({ color: 'red', status: 'draft' }));
  },
);

// Four tools, two reasons and two waits give 16 cases. Each triple has the order of the
// placeholders in the title.
test.each(
  (['notebook', 'verseNotes', 'strongs', 'messages'] as const).flatMap((tool) =>
    ['the account is out of reach', 'the sign-in has expired'].flatMap((how) =>
      [0, 50].map((ms) => [tool, ms, how] as const),
    ),
  ),
)(
  '%s: what page storage refused stays beside what the next window writes after %i ms, while %s',
  async (tool, ms, how) => {
    const { home, away, meet, rest, openWindow, closeWindow, expire, signIn } = openTwoDevices(() =>
      openWorks([tool]),
    );
    // Gives the whole record: text is what stands now, while all is searched for words of either
    // version.
    const find = (page: Page<Works>) => onPage(page, () => page.stores[tool]?.read().get(ID));
    const write = (page: Page<Works>, text: string) => onPage(page, () => page.stores[tool]?.write(ID, text));
    write(home, 'Ruth gleans.');
    await meet();
    home.device.isFull = true;
    const refused = `Ruth gleans ${'and gleans '.repeat(50)}until even.`;
    write(home, refused);
    await meet();
    if (how === 'the sign-in has expired') expire(home);
    else home.device.network = 'none';
    closeWindow(home);
    const next = openWindow(home);
    // With 0 ms the new window writes before any time has passed, so it may not know the refused
    // text yet. With 50 ms it must.
    if (ms > 0) await rest(ms);
    write(next, `${find(next)?.text} Boaz asks.`);
    await rest();
    if (how === 'the sign-in has expired') signIn(next);
    home.device.network = 'good';
    onPage(next, () => handleOnline(next.sync));
    await meet();
    for (const page of [next, away]) {
      // Whatever the wait, the words of both windows have to be found in the record, even where
      // they couldn't be joined into one text.
      expect(find(page)?.all).toContain('and gleans and gleans');
      expect(find(page)?.all).toContain('Boaz asks.');
      // After the wait the new window has built on the refused text, so the two have to stand in
      // one piece: 573 characters, then ' Boaz asks.'.
      if (ms > 0) expect(find(page)?.text).toBe(`${refused} Boaz asks.`);
    }
  },
);

test.each([0, 50])(
  'a sermon that page storage refused keeps its words beside what the next window writes after %i ms',
  async (ms) => {
    const { home, away, meet, rest, openWindow, closeWindow } = openTwoDevices(() => ({
      docs: openDocs(undefined, () => {}),
      snapshots: openSnapshots(),
    }));
    const doc = (page: typeof home) => onPage(page, () => page.stores.docs.load()[0]) as Doc;
    const write = (page: typeof home, add: string) =>
      onPage(page, () => {
        // Inside this callback rest is the remainder of the document and hides the function that
        // lets time pass.
        const { sections, ...rest } = doc(page);
        const longer = sections.map((section) => ({ ...section, notes: `${section.notes}${add}` }));
        return page.stores.docs.save({ ...rest, sections: longer });
      });
    const section = { id: 's1', type: 'point', title: 'One', notes: 'Ruth gleans.' };
    onPage(home, () => home.stores.docs.add({ id: 'd1', title: 'Ruth', sections: [section] }));
    await meet();
    home.device.isFull = true;
    write(home, ` She gathers ${'among the sheaves '.repeat(50)}until even.`);
    await meet();
    home.device.network = 'none';
    closeWindow(home);
    const next = openWindow(home);
    if (ms > 0) await rest(ms);
    write(next, ' Boaz asks.');
    await rest();
    home.device.network = 'good';
    onPage(next, () => handleOnline(next.sync));
    await meet();
    for (const page of [next, away]) {
      // The document and its snapshots are searched together, since the words of one window may
      // end up in a snapshot instead of the document itself.
      const all = JSON.stringify([doc(page), onPage(page, () => page.stores.snapshots.forDoc('d1'))]);
      expect(all).toContain('She gathers among');
      expect(all).toContain('Boaz asks.');
    }
  },
);

test('a collection that page storage refused stays when the sign-in expires, and reaches the account when its user comes back', async () => {
  const { home, away, meet, rest, expire, signIn } = openTwoDevices(() => openWorks(['collections']));
  const found = () => onBoth([home, away], ({ collections }) => collections?.read().get(ID)?.text);
  await meet();
  home.device.isFull = true;
  onPage(home, () => home.stores.collections?.write(ID, 'Harvest'));
  // Expires before any time passes, so the collection can't have gone up yet; undefined for the
  // other device confirms that.
  expire(home);
  await rest();
  expect(found()).toEqual(['Harvest', undefined]);
  signIn(home);
  await meet();
  // The same collection has to go up after the return, without being written again.
  expect(found()).toEqual(['Harvest', 'Harvest']);
});

const SENTENCES = [
  'Pharaoh dreams of seven cows.',
  'The lean ones eat the fat ones.',
  'Joseph is brought from the pit.',
  'He speaks of seven years of plenty.',
  'Pharaoh sets him over the land.',
];

// The number is the pause in ms before each sentence. The last two cases change something at index
// 3, that is before the fourth sentence.
test.each([
  ['', 300, {}],
  [', when the last one had just been saved', 900, {}],
  [', until there is room', 300, { roomAfter: 3 }],
  [', and a third that opens meanwhile', 500, { opensAfter: 3 }],
])(
  'sentences that are typed in two windows in turn stay in their order while storage is full%s',
  async (_, pause, { roomAfter, opensAfter }: { roomAfter?: number; opensAfter?: number }) => {
    const { home, away, meet, rest, openWindow } = openTwoDevices(() => openNotebook(undefined, () => {}));
    const pages = [home, openWindow(home)];
    await meet();
    home.device.isFull = true;
    onPage(home, () => home.stores.add(freshNote({ id: 'n', body: '' })));
    await rest();
    const bodyOn = (page: typeof home) => onPage(page, () => page.stores.find('n')?.body);
    for (const [index, sentence] of SENTENCES.entries()) {
      // Where an option is left out it is undefined and equals no index, so the step is skipped.
      if (index === roomAfter) home.device.isFull = false;
      // Put in front, so that the new window types at once: index 3 of three pages gives page 0,
      // and index 4 then gives the first window.
      if (index === opensAfter) pages.unshift(openWindow(home));
      // The time in which the other window has to learn of the last sentence before it goes on
      // typing.
      await rest(pause);
      const page = pages[index % pages.length] as typeof home;
      for (const letter of `${sentence} `) {
        // Each letter is added to the body as this window sees it. If the window lagged behind,
        // the letter would follow an older text and the sentences would lose their order or their
        // end.
        onPage(page, () => page.stores.touch('n', { body: bodyOn(page) + letter }));
        await rest(40);
      }
    }
    await meet();
    // Every window and the other device must agree, down to the blank that was typed after the
    // last sentence.
    for (const page of [...pages, away]) expect(bodyOn(page)).toBe(`${SENTENCES.join(' ')} `);
  },
);
