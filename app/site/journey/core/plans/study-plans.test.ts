/*
 * Checks how stored plans are read, merged, deleted, cut into batches and edited. Sparse objects
 * go through migratePayload, which makes whole plans of them; the merge tests then compare such
 * payloads, while the tests of the operations work on a shelf in memory. Ages are counted back
 * from a single NOW, so the copy with the smaller age is the later one.
 */
import { expect, test } from 'vitest';
import { checkMerge } from '../../../../../tools/testing/merge';
import { filterPlans } from './lists';
import { mergePayload, renewPayload } from './merge';
import { migratePayload, normalizeConfig } from './normalize';
import { collectionOperations, planOperations } from './operations';
import { makeBatches, sessionsOf } from './progress';
import { plansStore } from './store';
import { outlineOfPaul, shelfWith, weekOfPaul } from './test-plans';

const NOW = Date.now();
/**
 * A payload with the one plan "p", last changed `age` milliseconds ago, whose only day holds the
 * sessions. What is in `more` is spread last, so it can replace even the id.
 */
const holding = (age: number, sessions: object[], more = {}) =>
  migratePayload([
    { id: 'p', createdAt: 1, updatedAt: NOW - age, weeks: [{ days: [{ sessions }] }], ...more },
  ]);
/**
 * Holds no plan, only the mark of a deletion: the time is that of the deleted version's last
 * change.
 */
const deletedAgo = (age: number) => migratePayload({ deleted: { plans: { p: NOW - age } } });

test('the first stored form becomes a week, and ids become unique', () => {
  const sessions = [{ day: 2 }, { day: 1, action: 'Journal' }, { day: 2, done: 'true' }, null];
  // The 7 is dropped but still counts as a position, so the entry after it is named pln_legacy_1.
  // The second "a" is at position 3 and gets a new id from that, with an ending of its own.
  const { plans } = migratePayload([7, { sessions }, { id: 'a', status: 'generating' }, { id: 'a' }]);
  expect(plans.map(({ id, status }) => `${id} ${status}`).join()).toMatch(
    /^pln_legacy_1 complete,a partial,pln_legacy_3_\w+ partial$/,
  );
  // Day 1 comes first although it was stored second, and the null is gone. Both sessions of day 2
  // would be s_w1_d2_read, so the later one gets _2; its done was the text "true", which counts as
  // a tick.
  expect(plans[0]?.weeks.flatMap(sessionsOf).map(({ id, done }) => [id, done])).toEqual([
    ['s_w1_d1_note', false],
    ['s_w1_d2_read', false],
    ['s_w1_d2_read_2', true],
  ]);
});

test('settings are held to what is allowed', () => {
  // 20 weeks are cut to MAX_WEEKS, 4 days aren't among the 3, 5 and 7 allowed and give way to 5,
  // and a date without its leading zeros is refused. Reading is among the session types although
  // it wasn't asked for.
  const raw = {
    weeks: 20,
    daysPerWeek: 4,
    audience: 'Youth ',
    startDate: '2024-2-3',
    sessionTypes: ['notes', 'explore'],
  };
  expect(normalizeConfig(raw)).toMatchObject({
    weeks: 12,
    daysPerWeek: 5,
    audience: 'youth',
    startDate: null,
    sessionTypes: ['read', 'note', 'explorer'],
  });
});

test.each([
  [{ weeks: 5 }, '1-2 3-4 5-5'],
  [{ weeks: 2, daysPerWeek: 7 }, '1-1 2-2'],
  [{ weeks: 2, depth: 'deep' }, '1-1 2-2'],
  [{ weeks: 0 }, ''],
])('%o is built as "%s"', (config, runs) => {
  expect(
    makeBatches(config)
      .map((run) => `${run.fromWeek}-${run.toWeek}`)
      .join(' '),
  ).toBe(runs);
});

/**
 * The tag "b" is in both copies, in another case, and session B is only in the earlier one, so the
 * merge has to take something from each.
 */
const later = holding(100, [{ id: 'A', done: true }], { tags: ['a', 'b'] });
const earlier = holding(200, [{ id: 'A' }, { id: 'B', done: true }], { tags: ['B', 'c'] });
const form = {
  empty: plansStore.empty,
  merge: plansStore.merge,
  ids: ({ plans }: typeof later) => plans.map(({ id }) => id),
};
checkMerge('study plans', form, { later, earlier, other: holding(5, [], { id: 'q' }) });
// Both copies have the age 100, so time can't decide between them, and the title and the tick
// differ.
checkMerge('study plans changed at the same time', form, {
  later,
  renamed: holding(100, [{ id: 'A' }], { title: 'Acts' }),
});
/**
 * Each place gives the week session ids of its own. The two copies from one place differ only in
 * the first tick, and all four are of the same age.
 */
const built = (place: string, done = false) =>
  holding(100, [{ id: `${place} 1`, done }, { id: `${place} 2` }]);
checkMerge('a week that was built on several devices', form, {
  home: built('home'),
  'home, begun': built('home', true),
  away: built('away'),
  'away, begun': built('away', true),
});

test('the later copy keeps its ticks and gains sessions and tags', () => {
  // The later copy is passed second: it is the time that decides, not the order of the arguments.
  // Its spelling "b" holds against the "B" of the earlier one.
  const [plan] = mergePayload(earlier, later).plans;
  expect(plan?.tags).toEqual(['a', 'b', 'c']);
  expect(plan?.weeks.flatMap(sessionsOf)).toMatchObject([
    { id: 'A', done: true },
    { id: 'B', done: true },
  ]);
});

test('a deleted plan stays away, unless it was changed afterwards or is recovered', () => {
  // The mark lies between the two copies: the plan changed 200 ago falls to it, and the one
  // changed 100 ago outlives it.
  const gone = deletedAgo(150);
  // Renewed up to NOW, the plan is later than the mark of 150 ago and returns; renewed only up to
  // 160 ago, it is still older and stays away.
  const recovered = (until: number) => mergePayload(gone, renewPayload(earlier, gone, until));
  const results = [
    mergePayload(earlier, gone),
    mergePayload(later, gone),
    recovered(NOW),
    recovered(NOW - 160),
  ];
  expect(results.map(({ plans }) => plans.length)).toEqual([0, 1, 1, 0]);
  // 91 days are more than TOMBSTONE_MAX_AGE, so the mark is dropped on reading.
  expect(deletedAgo(91 * 86_400_000).deleted.plans).toEqual({});
});

test('a plan is generating only where it is built, and a week built again keeps its ticks', () => {
  const shelf = shelfWith();
  const plans = planOperations(shelf);
  const { id, updatedAt } = plans.createFromOutline(outlineOfPaul, { weeks: 2 });
  expect(plans.replaceWeek(id, weekOfPaul(1))?.status).toBe('generating');
  // Other operations on the same shelf read only what was saved, and there a plan that lacks week
  // 2 is partial.
  expect(planOperations(shelf).get(id)?.status).toBe('partial');
  expect(plans.toggleSession(id, 's_w1_d1_read')?.status).toBe('partial');
  // The week is sent again without ticks. Its session has the same id as before, by which the tick
  // is found again.
  expect(plans.replaceWeek(id, weekOfPaul(1))?.weeks[0]?.days[0]?.sessions[0]?.done).toBe(true);
  expect(plans.replaceWeek(id, weekOfPaul(2))?.status).toBe('complete');
  expect(plans.get(id)?.updatedAt).toBeGreaterThan(updatedAt);
});

test('tags and collections keep their limits, and pinned plans lead', () => {
  const shelf = shelfWith([
    { id: 'p', title: 'A', tags: [...'abcdefgh'] },
    { id: 'q', title: 'Z', pinned: true, collectionId: 'deleted elsewhere' },
  ]);
  const store = { ...planOperations(shelf), ...collectionOperations(shelf) };
  expect(store.get('q')?.collectionId).toBe(null);
  // "p" has its eight tags already, so a ninth is refused with null. "A" is the "a" that it has,
  // so that call succeeds and the number stays.
  expect([store.addTag('p', 'i'), store.addTag('p', 'A')?.tags.length]).toEqual([null, 8]);
  store.createCollection(' New  Testament');
  expect(store.createCollection('new testament')).toEqual({
    ok: false,
    error: 'A collection with that name already exists',
  });
  const id = store.collections()[0]?.id ?? '';
  expect([store.moveToCollection('p', 'none'), store.moveToCollection('p', id)?.collectionId]).toEqual([
    null,
    id,
  ]);
  expect([store.removeCollection(id), store.get('p')?.collectionId]).toEqual([{ ok: true, moved: 1 }, null]);
  // By name alone "A" would lead; the pin of "Z" outranks the sorting.
  expect(filterPlans(store.list(), { sort: 'name' }).map(({ title }) => title)).toEqual(['Z', 'A']);
});

test('collections that two devices have made under one name are one, and their plans keep what they name', () => {
  const device = (id: string, createdAt: number, name: string) => ({
    plans: [
      { id: `plan of ${id}`, collectionId: id, createdAt, weeks: [{ days: [{ sessions: [{ id: 's' }] }] }] },
    ],
    collections: [{ id, name, createdAt }],
  });
  // The collection of "home" is the older by a millisecond, and its id and spelling are the ones
  // shown for both.
  const [home, away] = [device('home', NOW - 2, 'Advent'), device('away', NOW - 1, 'advent')];
  const shelf = shelfWith(mergePayload(away, home));
  const store = { ...planOperations(shelf), ...collectionOperations(shelf) };
  const places = () => [
    store.collections().map(({ id, name }) => [id, name]),
    store.list().map(({ collectionId }) => collectionId),
  ];
  expect(places()).toEqual([[['home', 'Advent']], ['home', 'home']]);
  store.toggleSession('plan of away', 's');
  // Another device may have moved it meanwhile, which a tick mustn't take back.
  expect(
    shelf
      .read()
      .plans.map(({ collectionId }) => collectionId)
      .sort(),
  ).toEqual(['away', 'home']);
  store.renameCollection('home', 'Lent');
  expect(places()).toEqual([[['home', 'Lent']], ['home', 'home']]);
  // Removing the collection that is shown frees the plan that names its twin as well, so two are
  // moved and "advent" doesn't come up again.
  expect([store.removeCollection('home'), ...places()]).toEqual([{ ok: true, moved: 2 }, [], [null, null]]);
});
