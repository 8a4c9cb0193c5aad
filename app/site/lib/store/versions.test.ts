/*
 * Checks how two versions of a record become one, given the version both began from. Small made-up
 * records go through mergeSince, joinVersions and joinTitles first, with the expected text, order
 * or name spelled out; then filled examples of the real stores go through the same merge. Many
 * cases are run with the sides exchanged, because two devices that join the same versions must
 * come to the same result. Some results are merged again with what they were made from, since a
 * device may meet an older version later.
 */
import { expect, test } from 'vitest';
import { everyStore, stamps } from '../../../../tools/testing/every-store';
import { filledStores, PREACHER_ID } from '../../../../tools/testing/well-filled';
import { syncedTools } from '../../shared/account/tools';
import { withBothTexts } from './origin';
import { mapOf } from './records';
import { isRecord } from './storage';
import { joinTextsOf, joinTitles, joinVersions, mergeSince, versionsIn, withVersions } from './versions';

interface Note {
  text: string;
  at: number;
}

const notes = mapOf<Note>(() => undefined, { time: 'at', join: withBothTexts('at') });

test('where three devices write in one text, who wrote it is told of the text that counts', () => {
  const written = (by: string, at: number) => ({ by, ts: at, body: `By ${by}.` });
  const [home, train, office] = [written('home', 3), written('train', 4), written('office', 5)];
  const base = { n: { text: 'Before.', at: 1, writers: { home: 1 } } };
  // This version has no list of texts, as the office wrote over "Before." alone. What it received
  // is already a joined text, with the parts of train and home in its list, newest first.
  const own = { n: { text: office.body, at: 5, writers: { home: 1, office: 5 } } };
  // The other two have met before.
  const received = {
    n: { text: 'By train.\n\nBy home.', at: 4, writers: { home: 3, train: 4 }, texts: [train, home] },
  };
  // The office's text has the latest time, 5, and goes before the two others. For each writer the
  // later time counts, so home has 3 from the received version and not the 1 that the office knew.
  const all = {
    text: 'By office.\n\nBy train.\n\nBy home.',
    writers: { home: 3, train: 4, office: 5 },
    texts: [office, train, home],
  };
  expect(mergeSince(notes, base, own, received)).toEqual({ n: expect.objectContaining(all) });
});

test('what one device has written in a text of two stays when the other, which hasn’t seen it, writes over the rest', () => {
  const form = { ...notes, written: 'text' };
  const [home, office] = ['home', 'office'].map((by, index) => ({
    by,
    ts: 1 + index * 8,
    body: `By ${by}.`,
  }));
  const base = { n: { text: 'By home.', at: 1, writers: { home: 1 } } };
  // Home changes its own part at 2, without knowing that the office has put a text above it at 9.
  // The old "By home." in the received version must give way to the new wording and not stand
  // beside it.
  const own = { n: { text: 'By home, anew.', at: 2, writers: { home: 2 } } };
  const writers = { home: 1, office: 9 };
  const received = { n: { text: 'By office.\n\nBy home.', at: 9, writers, texts: [office, home] } };
  const both = mergeSince(form, base, own, received);
  expect(both.n?.text).toBe('By office.\n\nBy home, anew.');
  // The office writes over everything at 10, but its record knows home only up to 1. Home's text
  // from 2 is news to it and stays, although the office's version is the later one.
  const later = { n: { text: 'By office alone.', at: 10, writers: { home: 1, office: 10 } } };
  expect(form.merge(both, later).n?.text).toBe('By office alone.\n\nBy home, anew.');
});

test('what is joined from two versions prevails over both, also where all are as old as what they began from', () => {
  const form = mapOf<{ title: string; note: string; at: number }>(() => undefined, { time: 'at' });
  const base = { n: { title: 'Before', note: '', at: 5 } };
  // With equal times something other than the time has to decide. "After" sorts before the old
  // title and "Zeal" behind it, so a mere comparison of the texts can't give the right answer in
  // both rounds.
  for (const title of ['After', 'Zeal']) {
    const [own, received] = [
      { n: { title, note: '', at: 5 } },
      { n: { title: 'Before', note: 'Pray', at: 5 } },
    ];
    const both = mergeSince(form, base, own, received);
    for (const earlier of [own, received])
      expect(form.merge(earlier, both)).toEqual({ n: expect.objectContaining({ title, note: 'Pray' }) });
  }
});

// One side turns "abc" into "bac" in each row; the second column is what the other side made of
// "abc". In the third row n was put before b, and it stays there when a moves behind b.
test.each([
  ['adds one', 'abcn', 'bacn'],
  ['adds one at the beginning', 'nabc', 'nbac'],
  ['adds one beside what has moved', 'anbc', 'nbac'],
  ['deletes one', 'ab', 'ba'],
  ['deletes what has moved', 'ac', 'ac'],
])('an order that one side has changed stays where the other %s', (_name, changed, both) => {
  const asNames = (letters: string) => [...letters];
  const asRecords = (letters: string) => asNames(letters).map((id) => ({ id }));
  for (const list of [asNames, asRecords] as ((letters: string) => unknown[])[]) {
    const [base, moved, other] = ['abc', 'bac', changed].map(list) as [unknown, unknown, unknown];
    // Whichever version is chosen and whichever comes first, the order must be the same. Names and
    // records with ids are both tried, which makes eight comparisons for each row.
    for (const chosen of [moved, other]) {
      expect(joinVersions({ base, one: moved, other, chosen })).toEqual(list(both));
      expect(joinVersions({ base, one: other, other: moved, chosen })).toEqual(list(both));
    }
  }
});

test.each([
  ['Read Ruth. Pray.', 'Read Ruth slowly. Pray.', 'Read Ruth. Pray daily.', 'Read Ruth slowly. Pray daily.'],
  ['', 'At home.', 'On the train.', 'On the train.\nAt home.'],
  ['Before.', 'At home.', 'On the train.', 'On the train.\n\nAt home.'],
  ['Before.', '', 'On the train.', 'On the train.'],
  ['Before.', 'At home.', 'On the train.\n\nAt home.', 'On the train.\n\nAt home.'],
])('a short text, “%s”, of which two devices made “%s” and “%s”, has both', (was, here, there, both) => {
  // The title has the same words as the note, but only the note is named as a text to be joined.
  // The title therefore comes from the chosen version, while the note has both texts whichever is
  // chosen.
  const [base, one, other] = [was, here, there].map((note) => ({ id: 'g', title: note, note }));
  const join = joinTextsOf({ texts: ['note'] });
  for (const [mine, theirs] of [
    [one, other],
    [other, one],
  ]) {
    const joined = joinVersions({ base, one: mine, other: theirs, chosen: mine }, join);
    expect(joined).toEqual({ id: 'g', title: mine?.title, note: both });
  }
});

test('a tag that two devices spell apart stands there once', () => {
  const [one, other] = [{ tags: ['Grace'] }, { tags: ['faith', 'grace'] }];
  // The version to begin from has no tags, so both lists count as added. "Grace" and "grace" are
  // one tag, and the spelling of the longer list is kept although the other version is the chosen
  // one.
  expect(joinVersions<{ tags?: string[] }>({ base: {}, one, other, chosen: one }).tags).toEqual([
    'faith',
    'grace',
  ]);
});

test.each([
  ['message_bank', 'title'],
  ['qv_chat_sessions_v1', 'customTitle'],
  ['qv_chat_sessions_v1', 'name'],
  ['topic_saved_searches', 'customTitle'],
  ['study_journeys', 'title'],
  ['journey_goals', 'title'],
  ['my_library_meta', 'name'],
  ['ai_study_plans_v1', 'title'],
  ['ai_study_plans_v1', 'name'],
  ['reading_plans', 'name'],
  ['qv_atlas_measurements_v1', 'notes'],
])('%s: where two devices give a record another %s, it shows both', (tool, member) => {
  const store = everyStore.get(tool) ?? expect.unreachable();
  const { key = '', perUser } = syncedTools.find(({ name }) => name === tool) ?? {};
  const base = store.parse(filledStores()[perUser ? key + PREACHER_ID : key]);
  const named = (title: string, later: number) =>
    withVersions(store, base, (_, { record, changedAt = 0 }) => {
      // Records without the member stay as they are, for a store can hold several kinds. Only
      // customTitle is set where it is absent, too.
      if (!isRecord(record) || (member !== 'customTitle' && !(member in record))) return record;
      // The times to move on are found by their value: members equal to the record's time of
      // change, except those that tell when it was created. If both are 100, only the time of
      // change becomes 101.
      const times = Object.keys(record).filter(
        (name) => record[name] === changedAt && !/^created/.test(name),
      );
      const changes = Object.fromEntries(times.map((name) => [name, changedAt + later]));
      const after = { ...record, [member]: title, ...changes };
      return stamps.get(tool)?.(record as never, after as never) ?? after;
    });
  const [one, other] = [named('Gleaning', 1), named('At the harvest', 2)];
  const joined = mergeSince(store, base, one, other);
  expect(mergeSince(store, base, other, one)).toEqual(joined);
  // The joined name must outlast being read again and being merged with either of the versions it
  // came from. The quotation marks in the searched text make sure that it is the whole value, with
  // nothing repeated before or behind it.
  for (const value of [joined, store.parse(joined), store.merge(one, joined), store.merge(joined, other)])
    expect(JSON.stringify(value)).toContain('"Gleaning / At the harvest"');
});

// The columns are the old name, the two new ones and the result. In the first row "Ruth" goes
// because one side put "Boaz" in its place; in the last, each side dropped the name the other
// kept, so both stay.
test.each([
  [
    'a name stays away that one side has replaced and the other has kept beside another',
    'Ruth',
    'Gleaning / Ruth',
    'Boaz',
    'Gleaning / Boaz',
  ],
  [
    'a name stays that both have kept beside another',
    'Ruth',
    'Gleaning / Ruth',
    'Boaz / Ruth',
    'Gleaning / Ruth / Boaz',
  ],
  [
    'a name stays away that one side has replaced and the other has kept beside a new one',
    'Gleaning / Ruth',
    'Boaz',
    'Naomi / Ruth',
    'Naomi / Boaz',
  ],
  [
    'of two names both stay where each side has chosen another',
    'Gleaning / Ruth',
    'Gleaning',
    'Ruth',
    'Ruth / Gleaning',
  ],
])('%s', (_, base, one, other, joined) => {
  expect([joinTitles(base, one, other), joinTitles(base, other, one)]).toEqual([joined, joined]);
});

test.each([
  'library',
  'notebook',
  'message_bank',
  'journey_goals',
  'study_journeys',
  'builder_tray',
  'qv_atlas_measurements_v1',
])('%s: records that have lost their ids stay, and have the same ones wherever they are read', (tool) => {
  const store = everyStore.get(tool) ?? expect.unreachable();
  const stored = filledStores()[store.key];
  // A replacer that returns undefined leaves the member out, at any depth, so nested records lose
  // their ids as well.
  const damaged = JSON.stringify(stored, (name, member) => (name === 'id' ? undefined : member));
  const read = () => store.parse(JSON.parse(damaged));
  const idsIn = (value: unknown) => [...versionsIn(store, value).keys()];
  // The damaged data is read twice and merged with itself. If the two readings gave a record
  // different ids, it would be counted twice; if records without an id were dropped, there would
  // be too few.
  expect(idsIn(store.merge(read(), read()))).toHaveLength(idsIn(store.parse(stored)).length);
});
