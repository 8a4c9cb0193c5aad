/*
 * Checks reading plans from the stored value to what is shown: the readings of a day, marks that
 * follow their readings through an edit, the current day and its label, and the merging of several
 * devices' copies. Most states come from `parse`, so they have the shape that the store works
 * with. The copies named home, office and phone serve both the general merge check and the last
 * test, so changing one affects both.
 */
import { expect, test } from 'vitest';
import { checkMerge } from '../../../../tools/testing/merge';
import { DAY } from '../../lib/basics/dates';
import { findRecords } from '../../lib/store/records';
import { edited } from './changes';
import { readingPlansStore } from './form';
import { planProgressLabel, progressOf, standingOf } from './progress';
import { planDay, readingLink, refsOf } from './readings';

const { parse, merge, records, empty } = readingPlansStore;
/**
 * One reading with spaces around it, one blank and one null: the table below expects the first
 * trimmed and nothing to read for the other two.
 */
const own = parse({ custom_plans: [{ id: 'own', days: [' Acts 2, Acts 3 ', { reading: ' ' }, null] }] });

// The rows sit on edges: a day that crosses books, a last day, and days outside the plan. For the
// monthly plan, day 40 gives 5 × 40 = 200, and 200 % 150 + 1 = 51, so the Psalms have begun again
// while Proverbs stays at 31.
test.each([
  ['biy', 0, ['Genesis 1–3']],
  ['biy', 147, ['Job 42', 'Psalm 1–2']],
  ['biy', 273, ['Amos 8–9', 'Obadiah', 'Jonah 1']],
  ['biy', 365, ['Revelation 19–22']],
  ['biy', 366, []],
  ['nt90', 82, ['3 John', 'Jude', 'Revelation 1']],
  ['gospels30', 7, ['Matthew 28', 'Mark 1–3']],
  ['gospels30', 29, ['Acts 25–28']],
  ['psalms31', 29, ['Proverbs 30', 'Psalm 146–150']],
  ['psalms31', 40, ['Proverbs 31', 'Psalm 51–55']],
  ['psalms31', -1, []],
  ['chron52', 7, ['Judges 6–7']],
  ['chron52', 52, []],
  ['own', 0, ['Acts 2, Acts 3']],
  ['own', 1, []],
  ['own', 2, []],
  ['unknown', 0, []],
])('%s reads on day %i: %j', (id, day, readings) => {
  expect(planDay(own, id, day)).toEqual(readings);
});

/**
 * Five readings, of which the test marks the first three, so that edits can touch read and unread
 * days alike.
 */
const ACTS = ['Acts 1', 'Acts 2', 'Acts 3', 'Acts 4', 'Acts 5'];

// The last column holds the marked days after the edit. When "Acts 1" moves to the end, its mark
// goes from day 0 to 4 and the other two move up to 0 and 1.
test.each([
  ['a day less', ACTS.toSpliced(1, 1), '0 1'],
  ['an unread day less', ACTS.toSpliced(3, 1), '0 1 2'],
  ['all that was read less', ACTS.slice(3), ''],
  ['a reading written anew', ACTS.with(0, 'Acts 1:1–11'), '0 1 2'],
  ['a reading before them', ['Luke 24', ...ACTS], '1 2 3'],
  ['the last one first', ['Acts 5', ...ACTS.slice(0, 4)], '1 2 3'],
  ['one that was read last', [...ACTS.slice(1), 'Acts 1'], '0 1 4'],
])('who has read three days of a plan has still read them with %s', (_, days, done) => {
  const state = parse({ custom_plans: [{ id: 'own', days: ACTS }], own: { done: { 0: 1, 1: 1, 2: 1 } } });
  // Joining needs no sorting, because JavaScript lists whole-number keys in ascending order.
  expect(Object.keys(progressOf(edited(state, 'own', { days }).state, 'own')?.done ?? {}).join(' ')).toBe(
    done,
  );
});

test("the user's own words for a day open the passage that they name, and nothing where they name none", () => {
  // The link carries the user's whole text, encoded, and not just the passage found in it.
  const links = ['Acts 2 and 3', 'acts 2, slowly', 'The sermon notes', 'Pray'].map(readingLink);
  expect(links).toEqual([
    '/read/?ref=Acts%202%20and%203',
    '/read/?ref=acts%202%2C%20slowly',
    undefined,
    undefined,
  ]);
});

test('a gap in a book begins a new reference', () => {
  expect(refsOf([23, 24, 51].map((c) => ({ b: 'PSA', c })))).toEqual(['Psalm 23–24', 'Psalm 51']);
});

/**
 * A fixed moment, passed in as `now`, keeps the results independent of the clock.
 */
const now = Date.UTC(2026, 2, 1);
// After 400 days the day is held at 366 - 1 = 365. A start one day ahead gives -1, which is raised
// to 0.
test.each([
  { story: 'a minute short of 24 hours', days: 30, startedAt: now - DAY + 60_000, day: 0 },
  { story: 'ten days into a year', days: 366, startedAt: now - 10 * DAY, day: 10 },
  { story: 'long past its end', days: 366, startedAt: now - 400 * DAY, day: 365 },
  { story: 'started on a clock that was ahead', days: 30, startedAt: now + DAY, day: 0 },
  { story: 'without a start', days: 30, startedAt: 0, day: 0 },
  { story: 'without days', days: 0, startedAt: now - DAY, day: 0 },
])('the day of a plan $story', ({ days, startedAt, day }) => {
  expect(standingOf({ startedAt, done: {} }, days, now).day).toBe(day);
});

// Ten days in is index 10. Four days hold it at index 3, shown as 4, while without a length
// nothing holds it and it is shown as 11.
test.each([
  [4, 'Day 4 of 4 · 1 done'],
  [0, 'Day 11 · 1 done'],
])('ten days into a plan of %i days: "%s"', (days, label) => {
  expect(planProgressLabel({ startedAt: now - 10 * DAY, done: { 0: true } }, days, now)).toBe(label);
});

test('what is broken in a stored value is left out', () => {
  expect([parse(null), parse([1])]).toEqual([{}, {}]);
  // A plan that is no object is dropped, a false mark is left out, a missing start becomes 0, and
  // a list of the wrong type becomes an empty one.
  expect(parse({ biy: 5, nt90: { done: { 0: 1, 1: false } }, custom_plans: {}, group_plans: [{}] })).toEqual({
    nt90: { startedAt: 0, done: { 0: true } },
    custom_plans: [],
    group_plans: [],
  });
});

const ann = { id: 'ann', name: 'Ann', joinedAt: 1 };
const home = parse({
  biy: { startedAt: 5, done: { 0: true } },
  custom_plans: [{ id: 'custom_2', name: 'Acts' }],
  group_plans: [
    { id: 'g', updatedAt: 4, members: [ann], progress: { ann: { startedAt: 3, done: { 0: true } } } },
  ],
});
/**
 * Differs from home in both directions: its own start of `biy` is later, 9 against 5, but Ann's
 * run starts earlier, 2 against 3.
 */
const office = parse({
  biy: { startedAt: 9, done: { 1: true } },
  nt90: { startedAt: 2 },
  custom_plans: [{ id: 'custom_1' }, { id: 'custom_2', name: 'Acts again', updatedAt: 8 }],
  group_plans: [
    {
      id: 'g',
      updatedAt: 7,
      members: [
        { ...ann, name: 'Anna', updatedAt: 6 },
        { id: 'abe', joinedAt: 2 },
      ],
      progress: { ann: { startedAt: 2, done: { 2: true } } },
    },
  ],
});
/**
 * Shares its times with office, 8 for the plan and 7 for the group, under other names, so the time
 * alone can't settle which version holds.
 */
const phone = parse({
  biy: { done: { 2: true } },
  custom_plans: [{ id: 'custom_2', name: 'Another', updatedAt: 8 }],
  group_plans: [{ id: 'g', name: 'Ours', updatedAt: 7 }],
});

// The merged records are compared by their ids, not by their times: of two starts the earlier one holds.
checkMerge(
  'reading plans',
  { empty, merge, ids: (state) => [...findRecords(records, state).keys()] },
  { home, office, phone },
);

/**
 * The three versions share one id, so merging has to combine them into a single plan.
 */
const plan = (name: string, readings: string[], times: object) =>
  parse({ custom_plans: [{ id: 'ruth', name, days: readings, ...times }] });
const renamed = plan('Harvest', ['Ruth 1'], { updatedAt: 6, namedAt: 6, writers: { home: 5 } });
const longer = plan('Ruth', ['Ruth 1', 'Ruth 2'], { updatedAt: 7, writers: { home: 5, train: 7 } });
const rewritten = plan('Ruth', ['Ruth 1', 'Ruth 4'], { updatedAt: 8, writers: { home: 8 } });

checkMerge(
  'plans that were written apart',
  { empty, merge, ids: (state) => [...findRecords(records, state).keys()] },
  { renamed, longer, rewritten },
);

test('a plan keeps the name and the readings that two devices gave it apart', () => {
  const days = (...readings: string[]) => readings.map((reading) => ({ reading }));
  // "Harvest" holds although the other version was edited later, 7 against 6: only the renamed one
  // has a `namedAt`.
  expect(merge(renamed, longer)).toMatchObject({
    custom_plans: [{ name: 'Harvest', days: days('Ruth 1', 'Ruth 2') }],
  });
  // "Ruth 4" and "Ruth 2" were written apart after the same first reading, and both are kept.
  expect(merge(merge(longer, renamed), rewritten)).toMatchObject({
    custom_plans: [{ name: 'Harvest', days: days('Ruth 1', 'Ruth 4', 'Ruth 2') }],
  });
});

test('two devices unite their days from the earlier start, and the later edit holds', () => {
  // Of each run the earlier start holds and the marks are united, while Ann's new name comes from
  // the copy with the later change.
  expect(merge(home, office)).toMatchObject({
    biy: { startedAt: 5, done: { 0: true, 1: true } },
    custom_plans: [{ id: 'custom_1' }, { name: 'Acts again' }],
    group_plans: [
      {
        updatedAt: 7,
        members: [{ name: 'Anna' }, { id: 'abe' }],
        progress: { ann: { startedAt: 2, done: { 0: true, 2: true } } },
      },
    ],
  });
});
