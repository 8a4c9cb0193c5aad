/*
 * Checks how changes that two devices make apart are joined when they meet again. Most tests let
 * both devices meet, cut a connection, make the changes a second apart in one order and then in
 * the other, and expect both devices to read the same afterwards; `meet` also ends the time
 * offline. What one device has added, filed or read outlives a deletion by another that had not
 * seen it. Many tests then delete once more after the meeting, to show that a deletion made with
 * full knowledge does hold.
 */
import { expect, test } from 'vitest';
import { onPage } from '../../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../../tools/testing/two-devices';
import {
  type LibraryItem,
  libraryStore,
  visibleItems,
  withNewMark,
  withoutMarks,
  withRecoloured,
} from '../../../highlights/core/items';
import { collectionOperations, planOperations } from '../../../journey/core/plans/operations';
import { plansStore } from '../../../journey/core/plans/store';
import { createStore } from '../../../lib/store/synced-store';
import { openCollections } from '../../../my-library/data/collections';
import { asChange, createFolder, moveNote, removeFolder } from '../../../notebook/core/folders';
import { openNotebook } from '../../../notebook/core/store';
import { aNote } from '../../../notebook/core/test-notes';
import { noteOn, userNotesStore, withTags, withText } from '../../../read/core/user-notes';
import {
  edited,
  marked,
  newCustomPlan,
  started,
  stopped,
  withCustomPlan,
  withoutCustomPlan,
} from '../../../reading-plans/core/changes';
import { readingPlansStore } from '../../../reading-plans/core/form';
import { markedInGroup, newGroup, withGroup } from '../../../reading-plans/core/groups';
import { customPlanById } from '../../../reading-plans/core/plans';
import { progressIn, progressOf } from '../../../reading-plans/core/progress';
import type { GroupPlan, PlansChange, ReadingPlanState } from '../../../reading-plans/core/types';
import { listEntries } from '../../../research/core/entries';
import { freshFolder, moved, removed, tagged, withoutFolder } from '../../../research/core/organise';
import { withSaved } from '../../../research/core/saved';
import { openResearch } from '../../../research/core/store';
import type { Library } from '../../../research/core/types';
import { liveRecords, savedId } from '../../../topics/core/saved-items';

/**
 * Names a place and no id, so a removal by it applies to whatever highlights lie there.
 */
const mark = { type: 'highlight', ref: 'Ruth 2:12' };

test('a verse that two devices have highlighted apart loses both highlights at once, and takes a new one', async () => {
  const { home, away, meet, rest } = openTwoDevices(() => createStore(libraryStore));
  // Only `items` is replaced; the rest of the library's state is written back as it was read.
  const change = (page: typeof home, make: (items: LibraryItem[]) => LibraryItem[]) =>
    onPage(page, () => {
      const { read, write } = page.stores;
      write({ ...read(), items: make(read().items) });
    });
  const highlight = (page: typeof home, id: string) =>
    change(page, (items) =>
      withNewMark(items, { ...mark, id, color: 'yellow', note: '', tool: 'read', at: Date.now() }),
    );
  const shown = () => onBoth([home, away], ({ read }) => visibleItems(read().items).map(({ id }) => id));
  await meet();
  for (const { device } of [home, away]) device.network = 'none';
  highlight(home, 'a');
  await rest(1000);
  highlight(away, 'b');
  await rest(1000);
  // Home has seen 'a' alone, yet its removal must also take 'b', which lies on the same verse and
  // was made before it.
  change(home, (items) => withoutMarks(items, [mark], Date.now()));
  await meet();
  expect(shown()).toEqual([[], []]);
  // Away's clock now runs an hour behind, so 'c' bears a time before the removal. It must show all
  // the same, as it was made by a device that already knew of the removal.
  away.device.clock = -3_600_000;
  highlight(away, 'c');
  await meet();
  expect(shown()).toEqual([['c'], ['c']]);
});

test.each([true, false])(
  'a highlight stays that one device has given another colour, though another removes it (coloured later: %s)',
  async (isColouredLater) => {
    const { home, away, meet, rest } = openTwoDevices(() => createStore(libraryStore));
    const change = async (page: typeof home, make: (items: LibraryItem[]) => LibraryItem[]) => {
      onPage(page, () => {
        const { read, write } = page.stores;
        write({ ...read(), items: make(read().items) });
      });
      // The second between changes gives them different times, so that "later" has a meaning.
      await rest(1000);
    };
    const remove = (page: typeof home) => change(page, (items) => withoutMarks(items, [mark], Date.now()));
    const shown = () =>
      onBoth([home, away], ({ read }) => visibleItems(read().items).map(({ color }) => color));
    await meet();
    const item = { ...mark, id: 'a', color: 'yellow', note: '', tool: 'read', at: 1 };
    await change(home, (items) => withNewMark(items, item));
    await meet();
    away.device.network = 'none';
    // Listed with the removal first; reversed, the new colour comes first. The outcome must be
    // blue either way.
    const changes = [
      () => remove(home),
      () => change(away, (items) => withRecoloured(items, mark.ref, 'blue', Date.now())),
    ];
    for (const make of isColouredLater ? changes : changes.reverse()) await make();
    await meet();
    expect(shown()).toEqual([['blue'], ['blue']]);
    // Home has received the blue highlight by now, so this removal covers it and must hold.
    await remove(home);
    await meet();
    expect(shown(), 'removed again').toEqual([[], []]);
  },
);

/** What things are filed in. `filed` tells where the one thing lies that every device has. */
interface Shelf {
  /** May also file another thing there. */
  make(): string;
  /**
   * Puts the one thing that every device has into the collection or folder with this id.
   */
  file(id: string): unknown;
  /**
   * Deletes the collection or folder itself, not the things in it.
   */
  remove(id: string): unknown;
  filed(): string[];
}

/**
 * The sermon is the thing that gets filed later; the note is filed by `make` already and shows
 * whether the other contents come back too.
 */
function openCollectionsShelf(): Shelf {
  const data = openCollections(() => {});
  return {
    make() {
      const { id } = data.createCollection('Lent');
      data.setMemberships('note', [id]);
      return id;
    },
    file: (id) => data.setMemberships('sermon', [id]),
    remove: data.deleteCollection,
    // Goes through the collections that exist, so a membership in a deleted one does not count.
    // With both items in one collection its id appears twice.
    filed: () =>
      data
        .getCollections()
        .flatMap(({ id }) =>
          ['sermon', 'note'].flatMap((item) => data.getMemberships(item)).filter((one) => one === id),
        ),
  };
}

function openPlannerShelf(): Shelf {
  const { read, write } = createStore(plansStore);
  // Both sets of operations share one reader and writer, so a collection made by one is seen by
  // the other.
  const shelf = { read, save: write };
  const planner = { ...planOperations(shelf), ...collectionOperations(shelf) };
  return {
    make() {
      planner.createFromOutline({ title: 'Ruth' }, {});
      const other = planner.createFromOutline({ title: 'Esther' }, {});
      planner.createCollection('Lent');
      const id = planner.collections()[0]?.id ?? '';
      // Esther is filed at once, while Ruth stays outside until `file` is called.
      planner.moveToCollection(other.id, id);
      return id;
    },
    // The plan is looked up by title, since the device that files it is not the one that made it
    // and was only given the collection's id.
    file: (id) =>
      planner.moveToCollection(planner.list().find(({ title }) => title === 'Ruth')?.id ?? '', id),
    remove: planner.removeCollection,
    filed: () => planner.list().flatMap(({ collectionId }) => collectionId ?? []),
  };
}

function openResearchShelf(): Shelf {
  const { state, saved, write } = openResearch();
  // Read anew at each call, because a change must start from what the store holds at that moment
  // and not from when the shelf was opened.
  const library = () => ({ state: state(), saved: saved() });
  return {
    make() {
      // `freshFolder` may give nothing, and the test then stops here instead of going on without a
      // folder.
      const folder = freshFolder(state(), 'Lent', Date.now()) ?? expect.unreachable();
      const other = withSaved(saved(), { id: 'other', q: 'mercy', folderId: folder.id }, Date.now()).list;
      // The folder and both searches are written together. 'other' lies in the folder from the
      // start, 's' in none.
      write({
        state: { ...state(), folders: [folder] },
        saved: withSaved(other, { id: 's', q: 'grace' }, Date.now()).list,
      });
      return folder.id;
    },
    file: (id) => write(moved(library(), ['s'], id, Date.now())),
    remove: (id) => write(withoutFolder(library(), id, Date.now())),
    filed: () => listEntries(library()).flatMap(({ folderId }) => folderId ?? []),
  };
}

function openNotebookShelf(): Shelf {
  const notebook = openNotebook(undefined, () => {});
  return {
    make() {
      // Notebook folders go by their name, so 'Lent' serves as the id that the other functions
      // take.
      notebook.save(asChange((db) => createFolder(db, 'Lent')));
      notebook.add(aNote('a'));
      return 'Lent';
    },
    file: (name) => notebook.save(asChange((db) => moveNote(db, 'a', name))),
    remove: (name) => notebook.save(asChange((db) => removeFolder(db, name))),
    // `||` and not `??`, as an empty folder name also means that the note lies in no folder.
    filed: () => notebook.load().notes.flatMap(({ folder }) => folder || []),
  };
}

const shelves = { openCollectionsShelf, openPlannerShelf, openResearchShelf, openNotebookShelf };

// Four shelves in two orders make eight runs. The opener's name is both part of the title and the
// key by which it is found.
test.each(
  Object.keys(shelves).flatMap((name) => [true, false].map((isFiledLater) => [name, isFiledLater] as const)),
)(
  'what one device files in a collection or folder stays there, though another deletes that (%s, filed later: %s)',
  async (name, isFiledLater) => {
    const { home, away, meet, rest } = openTwoDevices<Shelf>(shelves[name as keyof typeof shelves]);
    const filed = () => onBoth([home, away], (shelf) => shelf.filed());
    await meet();
    const id = onPage(home, () => home.stores.make());
    // What was filed from the start, plus the one thing filed later. For collections that is [id,
    // id]; for the notebook, whose only note starts outside, it is ['Lent'].
    const all = [...onPage(home, home.stores.filed), id];
    await meet();
    away.device.network = 'none';
    const changes = [
      () => onPage(home, () => home.stores.remove(id)),
      () => onPage(away, () => away.stores.file(id)),
    ];
    for (const make of isFiledLater ? changes : changes.reverse()) {
      make();
      await rest(1000);
    }
    await meet();
    expect(filed()).toEqual([all, all]);
    // Home knows by now what away has filed, so this time nothing stands against the deletion and
    // both devices end with nothing filed.
    onPage(home, () => home.stores.remove(id));
    await meet();
    expect(filed(), 'deleted again').toEqual([[], []]);
  },
);

/** Two devices with reading plans, and what changes them. */
function openReaders() {
  const { home, away, meet, rest } = openTwoDevices(() => createStore(readingPlansStore));
  // A change yields the next state together with what it removed. Both must go to `write`, for the
  // state alone does not tell a removal from something never seen.
  const change = async (page: typeof home, make: (state: ReadingPlanState) => PlansChange) => {
    onPage(page, () => {
      const { state, removed } = make(page.stores.read());
      page.stores.write(state, removed);
    });
    await rest(1000);
  };
  // Gives a list of plans for each device, and for each plan the indexes of its read days as
  // strings. One plan with the first and fourth days read is [['0', '3']]; no plan at all is [].
  const days = () =>
    onBoth([home, away], (plans) =>
      Object.values(progressIn(plans.read())).map(({ done }) => Object.keys(done)),
    );
  return { home, away, meet, change, days };
}

test.each([
  ['goes when it is stopped on one', [], []],
  ['stays with all its days when the other has read one alone', [3], ['0', '3']],
])('a reading plan that two devices have started apart %s', async (_, read, left) => {
  const { home, away, meet, change, days } = openReaders();
  await meet();
  for (const { device } of [home, away]) device.network = 'none';
  // Each device starts the plan and marks day 0 without knowing of the other, so both hold a run
  // of the same plan.
  for (const page of [home, away]) {
    await change(page, (state) => started(state, 'psalms'));
    await change(page, (state) => marked(state, 'psalms', 0, true));
  }
  for (const day of read) await change(away, (state) => marked(state, 'psalms', day, true));
  await change(home, (state) => stopped(state, 'psalms'));
  await meet();
  // An empty `left` means that the plan itself is gone, which is [] and not [[]].
  const expected = left.length > 0 ? [left] : [];
  expect(days()).toEqual([expected, expected]);
  await change(away, (state) => stopped(state, 'psalms'));
  await change(away, (state) => started(state, 'psalms'));
  await meet();
  // One plan without a read day: the marks from before the stop must not return with the new
  // start.
  expect(days(), 'started anew').toEqual([[[]], [[]]]);
});

test.each([true, false])(
  'what was read on one device stays, though another stops or deletes the plan (read later: %s)',
  async (isReadLater) => {
    const { home, away, meet, change, days } = openReaders();
    await meet();
    const own = onPage(home, () => newCustomPlan({}, { name: 'Ruth', days: ['Ruth 1', 'Ruth 2', 'Ruth 3'] }));
    await change(home, (state) => withCustomPlan(state, own));
    // One plan comes with the app and is stopped; the other is the user's own and is deleted.
    // Reading must outlive both.
    const ids = ['psalms', own.id];
    // Day 0 is known to both devices before they part, while day 1 is read on away alone.
    for (const id of ids) await change(home, (state) => marked(state, id, 0, true));
    await meet();
    away.device.network = 'none';
    const read = async () => {
      for (const id of ids) await change(away, (state) => marked(state, id, 1, true));
    };
    if (!isReadLater) await read();
    await change(home, (state) => stopped(state, 'psalms'));
    await change(home, (state) => withoutCustomPlan(state, own.id));
    if (isReadLater) await read();
    await meet();
    // Day 0 comes back along with day 1, although home had dropped it and away did not mark it
    // again.
    expect(days()).toEqual([
      [
        ['0', '1'],
        ['0', '1'],
      ],
      [
        ['0', '1'],
        ['0', '1'],
      ],
    ]);
    // The plan's own days must return as well, and just once, or its marks would belong to
    // nothing.
    expect(onBoth([home, away], (plans) => plans.read().custom_plans)).toEqual([[own], [own]]);

    // Taking away the mark that kept the plan alive does not end the plan; day 0 stays read.
    for (const id of ids) await change(away, (state) => marked(state, id, 1, false));
    await meet();
    expect(days(), 'unmarked again').toEqual([
      [['0'], ['0']],
      [['0'], ['0']],
    ]);
    await change(home, (state) => stopped(state, 'psalms'));
    await change(home, (state) => withoutCustomPlan(state, own.id));
    await meet();
    expect(days(), 'stopped again').toEqual([[], []]);
    expect(onBoth([home, away], (plans) => plans.read().custom_plans)).toEqual([[], []]);
  },
);

// Two choices each for the order of reading, the order of meeting and the clock make eight runs.
test.each(
  [true, false].flatMap((isReadLater) =>
    [true, false].flatMap((isAwayFirst) =>
      [0, 3_600_000].map((ahead) => [isReadLater, isAwayFirst, ahead] as const),
    ),
  ),
)(
  'of a plan that one device begins anew, the other keeps what it reads afterwards alone (afterwards: %s, meets first: %s, ahead: %i ms)',
  async (isReadLater, isAwayFirst, ahead) => {
    const { home, away, meet, change, days } = openReaders();
    await change(home, (state) => started(state, 'psalms'));
    await meet();
    // With away an hour ahead, its marks on days 0 and 1 bear times later than home's new start
    // below. They belong to the old run and must go nevertheless, so comparing times alone would
    // not do.
    away.device.clock = ahead;
    for (const day of [0, 1]) await change(away, (state) => marked(state, 'psalms', day, true));
    await meet();
    for (const { device } of [home, away]) device.network = 'none';
    // The clock is set right before day 2 is read, so the order of that mark and the new start is
    // the real one.
    away.device.clock = 0;
    const read = () => change(away, (state) => marked(state, 'psalms', 2, true));
    if (!isReadLater) await read();
    await change(home, (state) => stopped(state, 'psalms'));
    await change(home, (state) => started(state, 'psalms'));
    await change(home, (state) => marked(state, 'psalms', 0, true));
    if (isReadLater) await read();
    // Gives away its connection before the common meeting, so that it can be the first to bring
    // its changes.
    if (isAwayFirst) away.device.network = 'good';
    await meet();
    // The second round lets the device that came first take in what the other brought after it.
    await meet();
    // Day 0 is from home's new run. Day 2 joins it only when read after the new start, and day 1,
    // read in the old run, is gone in both cases.
    const left = isReadLater ? ['0', '2'] : ['0'];
    expect(days()).toEqual([[left], [left]]);
  },
);

const RUTH = ['Ruth 1', 'Ruth 2', 'Ruth 3', 'Ruth 4'];
const without = (reading: string) => RUTH.filter((other) => other !== reading);

/** What one device makes of the plan's days, and what the other does meanwhile: it may add a day before them. */
interface Apart {
  /**
   * The whole list of days as the editing device leaves it.
   */
  days: string[];
  /**
   * A reading that the other device puts before all days of its own copy.
   */
  added?: string;
  /**
   * Readings to mark, named by their text, because their index differs between the two devices.
   */
  read?: string[];
  unread?: string[];
}

// The last column lists the readings that stay marked, in the order of the joined days; 'Ruth 2'
// is marked before the devices part. When Ruth 4 is moved, the days become Ruth 4, 1, 2, 3 with
// the first and third read, hence ['Ruth 4', 'Ruth 2']. In the last row they become Judges 21,
// Ruth 2, 3, 4 with all but Ruth 3 read.
test.each<[string, Apart, string[]]>([
  ['removes it', { days: without('Ruth 1'), read: ['Ruth 1'] }, ['Ruth 2']],
  ['removes one before it', { days: without('Ruth 1'), read: ['Ruth 3'] }, ['Ruth 2', 'Ruth 3']],
  ['adds one before it', { days: ['Judges 21', ...RUTH], read: ['Ruth 1'] }, ['Ruth 1', 'Ruth 2']],
  ['moves it', { days: ['Ruth 4', ...without('Ruth 4')], read: ['Ruth 4'] }, ['Ruth 4', 'Ruth 2']],
  ['removes one before it, when it is taken away', { days: without('Ruth 1'), unread: ['Ruth 2'] }, []],
  [
    'removes one, and this one adds one',
    { days: without('Ruth 1'), added: 'Judges 21', read: ['Ruth 4', 'Judges 21'] },
    ['Judges 21', 'Ruth 2', 'Ruth 4'],
  ],
])('the mark of a reading stays with it, though another device %s', async (_, apart, done) => {
  for (const [isEditedLater, isEditedAway] of [
    [true, true],
    [true, false],
    [false, true],
    [false, false],
  ]) {
    // Each combination opens its own pair of devices, so nothing is carried over from the one
    // before.
    const shown = await readApart(apart, isEditedLater, isEditedAway);
    expect(shown, `edited later: ${isEditedLater}, away: ${isEditedAway}`).toEqual([
      [done, done],
      [done, done],
    ]);
  }
});

/** The readings that each device then shows as read: the user's, and those of a member of a group. */
async function readApart({ days, added, read = [], unread = [] }: Apart, isLater = false, isAway = false) {
  const { home, away, meet, change } = openReaders();
  // Only the roles change places. The plan and the group are always made on home and reach away
  // through the first meeting.
  const [editor, reader] = isAway ? [away, home] : [home, away];
  await meet();
  const own = onPage(home, () => newCustomPlan({}, { name: 'Ruth', days: RUTH }));
  await change(home, (state) => withCustomPlan(state, own));
  const draft = { hostType: 'team', planId: own.id };
  // The group follows the same custom plan, so one edit of its days has to move the marks of two
  // separate runs.
  await change(home, (state) => withGroup(state, newGroup(state, draft, { id: 'ann' }) as GroupPlan));
  const readings = (state: ReadingPlanState) =>
    customPlanById(state, own.id)?.days.map(({ reading }) => reading) ?? [];
  async function mark(page: typeof home, reading: string, isDone: boolean): Promise<void> {
    // Marks are kept by index, which is looked up in this page's current list: 'Ruth 2' has index
    // 1, but 2 once 'Judges 21' stands before it. The reading must be in that list, or the index
    // would be -1.
    await change(page, (state) => marked(state, own.id, readings(state).indexOf(reading), isDone));
    await change(page, (state) => {
      const member = { groupId: state.group_plans?.[0]?.id ?? '', memberId: 'ann' };
      return markedInGroup(state, member, readings(state).indexOf(reading), isDone);
    });
  }

  await mark(home, 'Ruth 2', true);
  await meet();
  for (const { device } of [home, away]) device.network = 'none';
  const edit = () => change(editor, (state) => edited(state, own.id, { days }));
  if (!isLater) await edit();
  // The added day has to be there before the marks are set, as it may be among the readings to
  // mark.
  if (added) await change(reader, (state) => edited(state, own.id, { days: [added, ...RUTH] }));
  for (const reading of read) await mark(reader, reading, true);
  for (const reading of unread) await mark(reader, reading, false);
  if (isLater) await edit();
  await meet();
  return onBoth([home, away], (plans) => {
    const state = plans.read();
    const runs = [progressOf(state, own.id), state.group_plans?.[0]?.progress.ann];
    // Turns the indexes back into readings using this device's own list, so a mark that has
    // slipped to a neighbouring day shows up as a wrong reading. Keys that are whole numbers come
    // in ascending order, which gives the order of the days.
    return runs.map((run) => Object.keys(run?.done ?? {}).map((day) => readings(state)[Number(day)]));
  });
}

test.each([true, false])(
  'a saved search stays that one device has filed, though another deletes it (filed later: %s)',
  async (isFiledLater) => {
    const { home, away, meet, rest } = openTwoDevices(() => openResearch());
    const change = async (page: typeof home, make: (library: Library) => Library) => {
      onPage(page, () => {
        const { state, saved, write } = page.stores;
        write(make({ state: state(), saved: saved() }));
      });
      await rest(1000);
    };
    await meet();
    await change(home, ({ state, saved }) => ({
      state,
      saved: withSaved(saved, { id: 's', q: 'grace' }, Date.now()).list,
    }));
    await meet();
    away.device.network = 'none';
    // A tag is what counts as filing here. The search must survive with its tag in both orders.
    const changes = [
      () => change(home, (library) => removed(library, ['s'], Date.now())),
      () => change(away, (library) => tagged(library, ['s'], ['Sunday'])),
    ];
    for (const make of isFiledLater ? changes : changes.reverse()) await make();
    await meet();
    const tags = () => onBoth([home, away], ({ saved }) => liveRecords(saved()).map((record) => record.tags));
    expect(tags()).toEqual([[['Sunday']], [['Sunday']]]);
    // Away deletes this time, the device that set the tag, and nothing unseen is left to keep the
    // search.
    await change(away, (library) => removed(library, ['s'], Date.now()));
    await meet();
    expect(tags(), 'deleted again').toEqual([[], []]);
  },
);

interface Tagged {
  /** Begins a record that has the same id on all devices, with this tag or in this collection. */
  begin(tag: string): unknown;
  /**
   * The tags, or the names of the collections, that the record has on this device.
   */
  tags(): string[];
}

function openVerseNote(): Tagged {
  const { read, write } = createStore(userNotesStore);
  return {
    // The verse is the note's id, so both devices write to one record. Their texts differ as well,
    // but only the tags are compared.
    begin: (tag) =>
      write(withTags(withText(read(), 'RUT.2.3', `On ${tag}.`, Date.now()), 'RUT.2.3', [tag], Date.now())),
    tags: () => noteOn(read(), 'RUT.2.3')?.tags ?? [],
  };
}

function openSavedTopic(): Tagged {
  const { state, saved, write } = openResearch();
  // The id is derived from the topic by `savedId`, so both devices arrive at the same one without
  // having met.
  const topic = { type: 'topic', n: 'Ruth' };
  return {
    begin: (tag) =>
      write(
        tagged(
          { state: state(), saved: withSaved(saved(), topic, Date.now()).list },
          [savedId(topic)],
          [tag],
        ),
      ),
    tags: () => listEntries({ state: state(), saved: saved() }).flatMap(({ tags }) => tags),
  };
}

function openFiledItem(): Tagged {
  const data = openCollections(() => {});
  return {
    // Each device makes a collection of its own, but both file the same sermon. Its list of
    // memberships is thus what has to be joined.
    begin: (name) => data.setMemberships('sermon', [data.createCollection(name).id]),
    // Names are compared, since the ids of the collections are only known once they are made.
    tags: () =>
      data
        .getCollections()
        .flatMap(({ id, name }) => (data.getMemberships('sermon').includes(id) ? name : [])),
  };
}

const places = { openVerseNote, openSavedTopic, openFiledItem };
const moments = ['without a connection', 'before the account has answered', 'before they sign in'] as const;

// Verse notes and saved topics run at three moments, filed items at two, each in both orders:
// sixteen runs.
test.each(
  Object.entries(places).flatMap(([name, open]) =>
    moments
      // Collections are a member's.
      .filter((moment) => open !== openFiledItem || moment !== 'before they sign in')
      .flatMap((moment) => [true, false].map((isLater) => [name, moment, isLater, open] as const)),
  ),
)(
  '%s: what one device has begun %s joins what another has (begun later: %s)',
  async (_, moment, isLater, open) => {
    const user = moment === 'before they sign in' ? undefined : 'ruth';
    const { home, away, meet, rest, signIn } = openTwoDevices<Tagged>(open, ['ruth', user]);
    // Without this first meeting away is signed in but has heard nothing from the account when it
    // begins its record. In the other cases the devices meet first, and a guest's device still
    // gets nothing of the account by that.
    if (moment === 'before the account has answered') away.device.network = 'none';
    else await meet();
    await rest(1000);
    if (moment === 'without a connection') away.device.network = 'none';
    // The order changes, but home always writes 'grace' and away 'harvest', so the expected result
    // is the same.
    for (const page of isLater ? [home, away] : [away, home]) {
      onPage(page, () => page.stores.begin(page === home ? 'grace' : 'harvest'));
      await rest(1000);
    }
    if (!user) signIn(away);
    await meet();
    // The joined order is left open. `toSorted` makes a copy, so the list that the store handed
    // out is not rearranged.
    const tags = onBoth([home, away], (stores) => stores.tags().toSorted());
    expect(tags).toEqual(Array(2).fill(['grace', 'harvest']));
  },
);
