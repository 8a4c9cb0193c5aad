/*
 * Runs one story over many tools: a device writes at length while offline, another changes or
 * deletes the same record, and the long words must turn up on both once they meet. A table pairs
 * tools with what the other device does, in both orders of time. A last test puts an older save
 * point back and looks for the words written since.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWorks, type WorkStore } from '../../../../../tools/testing/every-work';
import { onPage } from '../../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../../tools/testing/two-devices';

beforeEach(() => {
  for (const method of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, method).mockImplementation(() => {});
});

const ID = 'RUT.2.3';
const WORDS = 'An hour of work on the train.';

/** Where people write at length. */
const tools = ['notebook', 'verseNotes', 'wordStudy', 'strongs', 'messages'] as const;

/** What another device does with a record, of which this one has written meanwhile. */
type End = [name: string, act: (store: WorkStore) => unknown];

const deletion: End = ['deletes it', ({ remove }) => remove(ID)];
/**
 * A store without `touch` returns undefined here and goes on to the deletion; just an outright
 * false stops it.
 */
const laterDeletions: End[] = [
  [
    'writes something else and deletes it',
    ({ write, remove }) => write(ID, 'Ruth meets Boaz.') && remove(ID),
  ],
  ['pins and deletes it', ({ touch, remove }) => touch?.(ID) !== false && remove(ID)],
];
const others: End[] = [
  ['writes something else', ({ write }) => write(ID, 'Ruth meets Boaz.')],
  ['locks it', ({ lock }) => lock?.(ID)],
  ['locks and deletes it', ({ lock, remove }) => lock?.(ID) && remove(ID)],
];

/**
 * Five tools with six ends each make 30 pairs, the sermons add three and the last tools one each.
 * These 36, in both orders, come to 72 cases. `act` stands last so that the three placeholders of
 * the title meet the tool, the end and the order.
 */
const cases = [
  ...tools.flatMap((tool) => [deletion, ...laterDeletions, ...others].map((end) => [tool, end] as const)),
  // Of two versions, the builder keeps one as a snapshot.
  ...[deletion, ...laterDeletions].map((end) => ['sermons', end] as const),
  ['goals', deletion] as const,
  ['studyPlans', deletion] as const,
  ['research', deletion] as const,
].flatMap(([tool, [end, act]]) => [true, false].map((isLast) => [tool, end, isLast, act] as const));

test.each(cases)(
  '%s: what only one device has written is found there and elsewhere, though another %s (later: %s)',
  async (tool, _, isLast, act) => {
    const { home, away: train, meet, rest } = openTwoDevices(() => openWorks([tool]));
    const at = (page: typeof home, change: (store: WorkStore) => unknown) =>
      onPage(page, () => page.stores[tool] && change(page.stores[tool]));
    // Looks through all records of the tool, not just the one with this ID, so words kept in a
    // copy under another ID count as found.
    const areFound = () =>
      onBoth([home, train], (stores) =>
        [...(stores[tool]?.read().values() ?? [])].some(({ all }) => all.includes(WORDS)),
      );
    await meet();
    at(home, ({ write }) => write(ID, 'Ruth gleans.'));
    await meet();

    train.device.network = 'none';
    // In this order the other device acts last; reversed, the long words are the later ones. The
    // minute after each change keeps their times well apart.
    const changes = [() => at(train, ({ write }) => write(ID, WORDS)), () => at(home, act)];
    for (const change of isLast ? changes : changes.reverse()) {
      change();
      await rest(60_000);
    }
    await meet();
    expect(areFound()).toEqual([true, true]);
  },
);

test.each(tools)('%s: what was written since a save point is found after that is back', async (tool) => {
  const { home, away, meet, savePoint, restore } = openTwoDevices(() => openWorks([tool]));
  const write = (text: string) => onPage(home, () => home.stores[tool]?.write(ID, text));
  await meet();
  write('Ruth gleans.');
  await meet();
  const before = savePoint();
  write(WORDS);
  await meet();
  // The second round puts the same save point back into a store that already holds both texts,
  // where a careless merge would double them. Two pieces after a split mean exactly once.
  for (let times = 0; times < 2; times++) {
    await restore(home, before);
    await meet();
    const all = expect.toSatisfy((found) =>
      [WORDS, 'Ruth gleans.'].every((text) => found.split(text).length === 2),
    );
    expect(onBoth([home, away], (stores) => stores[tool]?.read().get(ID)?.all)).toEqual([all, all]);
  }
});
