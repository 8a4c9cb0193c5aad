/*
 * Checks what becomes of data that somebody makes or removes on a device while signed out, once
 * they sign in to an account that another device has filled. In each test `home` belongs to the
 * account and `away` is mostly a guest; changes run inside `onPage`, `rest` lets time pass, and
 * `signIn` followed by `meet` brings both together before their values are compared. The size
 * limits live in one mutable object that all tests share. It keeps its values from one test to the
 * next, so a test that depends on a limit must set it before it opens its devices.
 */
import { expect, test, vi } from 'vitest';
import { everyStore } from '../../../../../tools/testing/every-store';
import { onPage } from '../../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../../tools/testing/two-devices';
import { filledStores } from '../../../../../tools/testing/well-filled';
import { type LibraryState, withoutMarks } from '../../../highlights/core/items';
import { DAY } from '../../../lib/basics/dates';
import { after } from '../../../lib/basics/timing';
import { recordsOf } from '../../../lib/store/parts';
import { findRecords, withoutRecords } from '../../../lib/store/records';
import { writeText } from '../../../lib/store/storage';
import { createStore, type StoreParts } from '../../../lib/store/synced-store';
import { createTestStores, type Pin } from '../../../lib/store/test-stores';
import { pinsStore } from '../../../read/core/kept-places';
import { type UserNotes, userNotesStore, withText } from '../../../read/core/user-notes';
import { removed } from '../../../research/core/organise';
import type { ChatHistoryState } from '../../../research/core/types';
import { type SavedRecord, savedId, withDeletion } from '../../../topics/core/saved-items';
import { OFFLINE_QUEUE_KEY } from '../core/offline-queue';
import { syncedTools } from '../tools';

/**
 * `vi.mock` is moved above the imports, so its factory can only use what `vi.hoisted` has made by
 * then. `sizes` is a copy of `many`: assigning `few` to it must leave `many` as it was for later
 * runs.
 */
const { many, few, sizes } = vi.hoisted(() => {
  const many = { MOST_RECENT: 100_000, LEAST_RECENT: 50_000, LONGEST_RECENT: 500_000 };
  return { many, few: { MOST_RECENT: 10, LEAST_RECENT: 5, LONGEST_RECENT: 500_000 }, sizes: { ...many } };
});
vi.mock('../../../lib/store/sizes', () => sizes);

const ids = (records: { id: string }[]) => records.map(({ id }) => id);

/** How tools take back what leaves a note in the value itself. */
const takenBack = new Map<string, (value: never) => unknown>([
  [
    'library',
    (library: LibraryState) => ({
      ...library,
      items: withoutMarks(library.items, library.items, Date.now()),
    }),
  ],
  [
    'qv_chat_sessions_v1',
    (state: ChatHistoryState) =>
      removed({ state, saved: [] }, ids([...state.sessions, ...state.folders]), Date.now()).state,
  ],
  [
    'topic_saved_searches',
    (list: SavedRecord[]) => list.reduce((left, record) => withDeletion(left, savedId(record), true), list),
  ],
  [
    'bible_notes',
    (notes: UserNotes) =>
      Object.keys(notes).reduce((left, verse) => withText(left, verse, '', Date.now()), notes),
  ],
]);

/** Takes back everything that the store holds, as its tool does. */
function takeBackAll(store: StoreParts<unknown>): void {
  // This opens a further store over the page's own storage, so the function has to be called
  // inside `onPage` of the device that is meant.
  const { read, write } = createStore(store);
  const { records = (value) => value, tool } = store;
  // The ids are gathered before anything is written, as afterwards there would be none to find.
  const all = [...findRecords(records, read()).keys()];
  const noted = takenBack.get(tool)?.(read() as never);
  // A tool with an entry in `takenBack` carries its removals in the value, so no ids are passed.
  // For the others the emptied value alone would not tell what was removed, so the ids go along.
  write(noted ?? withoutRecords(records, read(), () => true), noted ? [] : all);
}

/**
 * Gives a row for each synced tool whose removals can be told, through records or through
 * `takenBack`. Tools without a store here and those marked `perUser` drop out.
 */
const tools = syncedTools.flatMap(({ name, title, key, perUser }) => {
  const store = everyStore.get(name);
  const isRemovable = store?.records || takenBack.has(name);
  return store && isRemovable && !perUser ? [[title, store, key] as const] : [];
});

test.each(
  tools.flatMap(([title, ...tool]) => [
    [title, 'among the recent records', many, false, ...tool] as const,
    [title, 'among the older ones', few, false, ...tool] as const,
    [title, 'among the older ones that another window is reading', few, true, ...tool] as const,
  ]),
)(
  '%s: what somebody makes and takes back before they sign in, %s, takes nothing from their account',
  async (_, __, kept, isBeingRead, store, key) => {
    Object.assign(sizes, kept);
    const { home, away, meet, rest, signIn, openWindow } = openTwoDevices(
      () => createStore(store),
      ['ruth', undefined],
    );
    const value = store.parse(filledStores()[key]);
    onPage(home, () => home.stores.write(value));
    await meet();
    const before = onPage(home, home.stores.read);
    const beside = openWindow(away);
    // The guest writes the very records that the account holds, with the same ids. Were their
    // removal sent along at sign-in, it would empty the account too.
    onPage(away, () => away.stores.write(value));
    await rest(30_000);
    onPage(away, () => takeBackAll(store));
    await rest(30_000);
    if (isBeingRead) {
      // `read` is taken out before the spy replaces it, so the delayed version calls the real one
      // and not itself. Only the next read waits two seconds, which leaves it unfinished while the
      // other window signs in.
      const { parts } = beside.sync;
      const { read } = parts;
      vi.spyOn(parts, 'read').mockImplementationOnce((...asked) => after(2000).then(() => read(...asked)));
      // Removing an unknown id sets this window to work without changing a record.
      onPage(beside, () => beside.stores.remove('what is not there'));
    }
    signIn(away);
    await meet();
    expect(onBoth([home, away, beside], ({ read }) => read())).toEqual([before, before, before]);
  },
);

test.each(
  tools.flatMap(([title, store, key]) =>
    store.lasting
      ? [
          [title, 'from no older record', false, store.lasting, store, key] as const,
          [title, 'from no other window where storage is full', true, store.lasting, store, key] as const,
        ]
      : [],
  ),
)(
  '%s: what somebody takes back right before they sign in comes into their account %s',
  async (_, __, isFull, lasting, store, key) => {
    // With full storage the limits are large, so that older records play no part and each row
    // tests one cause alone.
    Object.assign(sizes, isFull ? many : few);
    const { home, away, meet, rest, signIn, openWindow } = openTwoDevices(
      () => createStore(store),
      ['ruth', undefined],
    );
    // In the full case the sign-in happens in a second window, which did not make the removal
    // itself.
    const next = isFull ? openWindow(away) : away;
    await meet();
    onPage(away, () => away.stores.write(store.parse(filledStores()[key])));
    await rest(30_000);
    // Storage fills up only after the records have been stored, so that just the removal meets the
    // lack of room.
    away.device.isFull = isFull;
    onPage(away, () => takeBackAll(store));
    await rest(3000);
    signIn(next);
    await meet();
    // Only the records under `lasting` are compared; whatever else the value holds may differ.
    const left = onBoth([home, away], ({ read }) => [...recordsOf(lasting, read()).keys()]);
    expect(left).toEqual([[], []]);
  },
);

test.each([
  ['another window has written an older value since', false, many],
  ['another window has written an older value since, and older records lie apart', false, few],
  ['page storage was full', true, many],
])('what a guest has removed stays away, though %s', async (_, isFull, size) => {
  Object.assign(sizes, size);
  const { home, away, meet, rest, signIn, openWindow } = openTwoDevices(
    () => createTestStores().pins,
    ['ruth', undefined],
  );
  const beside = openWindow(away);
  const [kept, gone] = [1, 2].map((ts) => ({ id: `pin ${ts}`, text: 'Ruth', ts })) as [Pin, Pin];
  onPage(away, () => away.stores.write([kept, gone]));
  await rest(30_000);
  // This is the stored text with both pins still in it. The other window puts it back shortly
  // after the removal, as a window with an outdated value would.
  const before = away.device.storage.get('qv_atlas_notes_v1') ?? '';
  away.device.isFull = isFull;
  onPage(away, () => away.stores.remove(gone.id));
  await rest(20);
  if (!isFull) onPage(beside, () => writeText('qv_atlas_notes_v1', before));
  await rest();
  signIn(away);
  await meet();
  expect(onBoth([home, away, beside], ({ read }) => read())).toEqual([[kept], [kept], [kept]]);
});

test('what a member removes without a connection still goes, also after their sign-in has run out', async () => {
  const { home, away, meet, rest, signIn, expire } = openTwoDevices(() => createStore(pinsStore));
  const pins = ['ROM', 'JHN'].map((bid) => ({ bid, c: 8, at: Date.now() }));
  onPage(home, () => home.stores.write(pins));
  await meet();
  away.device.network = 'none';
  // The first removal happens while signed in but offline, the second after the sign-in has run
  // out. Both must wait for the new sign-in. The id joins `bid` and `c`: 'ROM' and 8 give 'ROM.8'.
  onPage(away, () => away.stores.remove('ROM.8'));
  expire(away);
  await rest();
  onPage(away, () => away.stores.remove('JHN.8'));
  signIn(away);
  await meet();
  expect(onBoth([home, away], ({ read }) => read())).toEqual([[], []]);
});

test('a guest’s note reaches an account that has rested for months, also where the queue has lost its note', async () => {
  const { home, away, meet, rest, signIn } = openTwoDevices(
    () => createStore(userNotesStore),
    ['ruth', undefined],
  );
  const write = (page: typeof home, verse: string) =>
    onPage(page, () => page.stores.write(withText(page.stores.read(), verse, 'Ruth', Date.now())));
  write(home, 'RUT.1.1');
  await meet();
  // Both clocks move on together, so the account's note is 80 days old while the devices still
  // agree on the time.
  for (const { device } of [home, away]) device.clock += 80 * DAY;
  write(away, 'RUT.2.3');
  await rest();
  // Another window writes over it each time.
  const { setItem } = away.sync.storage;
  // Whatever is written to the queue is stored as an empty one, while other keys are stored as
  // usual.
  vi.spyOn(away.sync.storage, 'setItem').mockImplementation((key, text) =>
    setItem(key, key === OFFLINE_QUEUE_KEY ? '{}' : text),
  );
  // The queue's copy in memory takes nothing in either, so the note can reach the account only
  // from the stored notes themselves.
  vi.spyOn(away.sync.unstoredQueue, 'set').mockReturnThis();
  signIn(away);
  await meet();
  const found = onBoth([home, away], ({ read }) => Object.keys(read()).sort());
  expect(found).toEqual(Array(2).fill(['RUT.1.1', 'RUT.2.3']));
});
