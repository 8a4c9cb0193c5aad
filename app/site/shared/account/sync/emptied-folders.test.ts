/*
 * Checks on two simulated devices that going back to an earlier save point restores folders or
 * collections together with what lay in them. Each shelf wraps one store in the same small set of
 * calls, so that one test body can run against four of them; the later tests use the two research
 * shelves directly. A step changes something on the home page, lets both devices meet and then
 * takes a save point or restores one. What is shown is a map from names to counts, so a folder
 * left behind empty appears as 0, while one that is gone has no key at all.
 */
import { expect, test } from 'vitest';
import { onPage } from '../../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../../tools/testing/two-devices';
import { collectionOperations, planOperations } from '../../../journey/core/plans/operations';
import { plansStore } from '../../../journey/core/plans/store';
import { createStore } from '../../../lib/store/synced-store';
import { openCollections } from '../../../my-library/data/collections';
import { listEntries } from '../../../research/core/entries';
import { freshFolder, liveFolders, moved, withoutFolder } from '../../../research/core/organise';
import { withSaved } from '../../../research/core/saved';
import { openResearch } from '../../../research/core/store';
import { session } from '../../../research/core/test-library';

/** Folders or collections, and one thing that lies in any of them. */
interface Shelf {
  make(name: string): string;
  file(id: string): unknown;
  remove(id: string): unknown;
  /** By name, how much each holds. */
  shown(): Record<string, number>;
}

/**
 * What is filed nowhere (null), or in a folder that isn't listed, counts for none. Folders Judges
 * (j) and Ruth (r) with [j, null, j] filed give { Judges: 2, Ruth: 0 }. Names have to differ,
 * because a second folder of the same name would take over the key.
 */
const counted = (folders: { id: string; name: string }[], filed: (string | null)[]) =>
  Object.fromEntries(folders.map(({ id, name }) => [name, filed.filter((one) => one === id).length]));

function openCollectionsShelf(): Shelf {
  const data = openCollections(() => {});
  return {
    make: (name) => data.createCollection(name).id,
    file: (id) => data.setMemberships('sermon', [id]),
    remove: data.deleteCollection,
    shown: () => counted(data.getCollections(), data.getMemberships('sermon')),
  };
}

function openPlannerShelf(): Shelf {
  const { read, write } = createStore(plansStore);
  const shelf = { read, save: write };
  const planner = { ...planOperations(shelf), ...collectionOperations(shelf) };
  return {
    make(name) {
      // The plan is made once and then reused, so that list()[0] has something to file when the
      // first collection is there.
      if (planner.list().length === 0) planner.createFromOutline({ title: 'Ruth' }, {});
      planner.createCollection(name);
      // The id is looked up by name after the creation, so a test must not use a name twice on
      // this shelf.
      return planner.collections().find((one) => one.name === name)?.id ?? '';
    },
    file: (id) => planner.moveToCollection(planner.list()[0]?.id ?? '', id),
    remove: planner.removeCollection,
    shown: () =>
      counted(
        planner.collections(),
        planner.list().map(({ collectionId }) => collectionId),
      ),
  };
}

function openResearchShelf() {
  const { state, saved, write } = openResearch();
  // Read anew at each call: a library kept from before a write would put the old state back with
  // the next one.
  const library = () => ({ state: state(), saved: saved() });
  return {
    make(name: string) {
      const folder = freshFolder(state(), name, Date.now()) ?? expect.unreachable();
      // The session 'a' is what file moves by default, so it has to exist as soon as there is a
      // folder.
      const sessions = state().sessions.length > 0 ? state().sessions : [session('a')];
      write({ state: { ...state(), sessions, folders: [...state().folders, folder] } });
      return folder.id;
    },
    save: (id: string) => write({ saved: withSaved(saved(), { id, q: id }, Date.now()).list }),
    file: (id: string, items = ['a']) => write(moved(library(), items, id, Date.now())),
    remove: (id: string) => write(withoutFolder(library(), id, Date.now())),
    shown: () =>
      counted(
        liveFolders(state()),
        listEntries(library()).map(({ folderId }) => folderId),
      ),
  };
}

/** Of a folder that holds nothing but a saved search. */
function openSearchesShelf() {
  // Both are taken out of the spread because they get replacements below that still call them.
  const { make, file, ...shelf } = openResearchShelf();
  return {
    ...shelf,
    make(name: string) {
      // Saved only while no folder is shown. The session 'a' that the inner make adds stays
      // unfiled here, so the search alone is counted.
      if (Object.keys(shelf.shown()).length === 0) shelf.save('mercy');
      return make(name);
    },
    file: (id: string) => file(id, ['mercy']),
  };
}

const shelves = { openCollectionsShelf, openPlannerShelf, openResearchShelf, openSearchesShelf };

test.each(Object.keys(shelves))(
  'recovery leaves no collection or folder of another time empty, and fills none that was deleted (%s)',
  async (name) => {
    const { home, away, meet, savePoint, restore } = openTwoDevices<Shelf>(
      shelves[name as keyof typeof shelves],
    );
    await meet();
    // Each save point is kept with what both devices must show once it is restored.
    const points: [Record<string, unknown>, Record<string, number>][] = [];
    async function change(make: (shelf: Shelf) => unknown, shown: Record<string, number>): Promise<void> {
      onPage(home, () => make(home.stores));
      await meet();
      points.push([savePoint(), shown]);
    }
    let [judges, ruth] = ['', ''];
    // Nothing is ever filed here. It was empty at every point by itself, so recovery must keep it
    // at 0 and can't just drop whatever is empty.
    onPage(home, () => home.stores.make('Unused'));
    await change(
      (shelf) => {
        judges = shelf.make('Judges');
        shelf.file(judges);
      },
      { Judges: 1, Unused: 0 },
    );
    await change(
      (shelf) => {
        ruth = shelf.make('Ruth');
        shelf.file(ruth);
        // Judges goes after its content has moved to Ruth, so going back to the first point has to
        // bring it back filled.
        shelf.remove(judges);
      },
      { Ruth: 1, Unused: 0 },
    );
    await change((shelf) => shelf.remove(ruth), { Unused: 0 });
    // Starting from the state of point 2, this order takes each of the six ways between two
    // different points once: 2 to 0, 0 to 1, 1 to 2, 2 to 1, 1 to 0 and 0 to 2.
    for (const index of [0, 1, 2, 1, 0, 2]) {
      const [point, shown] = points[index] ?? expect.unreachable();
      await restore(home, point);
      await meet();
      expect(onBoth([home, away], (shelf) => shelf.shown())).toEqual([shown, shown]);
    }
  },
);

// In both cases the session 'a' was unfiled at the save point and leaves Ruth again. A search
// saved before was unfiled too, so Ruth ends up empty and goes. One saved since isn't known to
// that point and stays, which leaves 1 in Ruth and not 2.
test.each([
  ['goes', 'before', {}],
  ['stays', 'since', { Ruth: 1 }],
])('a folder of research %s that recovery leaves with what was saved %s', async (_, time, shown) => {
  const { home, meet, savePoint, restore } = openTwoDevices(openResearchShelf);
  await meet();
  const { make, save, file, remove } = home.stores;
  onPage(home, () => {
    // Leaves no live folder, but brings the session 'a' in before the save point.
    remove(make('Judges'));
    if (time === 'before') save('mercy');
  });
  await meet();
  const before = savePoint();
  onPage(home, () => {
    save('mercy');
    file(make('Ruth'), ['a', 'mercy']);
  });
  await meet();
  await restore(home, before);
  await meet();
  expect(onPage(home, () => home.stores.shown())).toEqual(shown);
});

test('a folder of research goes that recovery leaves empty, also where there was no research then', async () => {
  const { home, meet, savePoint, restore } = openTwoDevices(openSearchesShelf);
  await meet();
  onPage(home, () => home.stores.save('mercy'));
  await meet();
  // At this point there is a saved search, but neither a session nor a folder; both come with
  // Ruth.
  const before = savePoint();
  onPage(home, () => home.stores.file(home.stores.make('Ruth')));
  await meet();
  await restore(home, before);
  await meet();
  expect(onPage(home, () => home.stores.shown())).toEqual({});
});
