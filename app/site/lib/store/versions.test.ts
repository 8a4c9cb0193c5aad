import { expect, test } from 'vitest';
import { withBothTexts } from './origin';
import { mapOf } from './records';
import { joinTextsOf, joinVersions, mergeSince } from './versions';

interface Note {
  text: string;
  at: number;
}

const notes = mapOf<Note>(() => undefined, { time: 'at', join: withBothTexts('at') });

test('where three devices write in one text, who wrote it is told of the text that counts', () => {
  const written = (by: string, at: number) => ({ by, ts: at, body: `By ${by}.` });
  const [home, train, office] = [written('home', 3), written('train', 4), written('office', 5)];
  const base = { n: { text: 'Before.', at: 1, writers: { home: 1 } } };
  const own = { n: { text: office.body, at: 5, writers: { home: 1, office: 5 } } };
  // The other two have met before.
  const received = {
    n: { text: 'By train.\n\nBy home.', at: 4, writers: { home: 3, train: 4 }, texts: [train, home] },
  };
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
  const own = { n: { text: 'By home, anew.', at: 2, writers: { home: 2 } } };
  const writers = { home: 1, office: 9 };
  const received = { n: { text: 'By office.\n\nBy home.', at: 9, writers, texts: [office, home] } };
  const both = mergeSince(form, base, own, received);
  expect(both.n?.text).toBe('By office.\n\nBy home, anew.');
  const later = { n: { text: 'By office alone.', at: 10, writers: { home: 1, office: 10 } } };
  expect(form.merge(both, later).n?.text).toBe('By office alone.\n\nBy home, anew.');
});

test('what is joined from two versions prevails over both, also where all are as old as what they began from', () => {
  const form = mapOf<{ title: string; note: string; at: number }>(() => undefined, { time: 'at' });
  const base = { n: { title: 'Before', note: '', at: 5 } };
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

test.each([
  ['adds one', 'abcn', 'bacn'],
  ['adds one at the beginning', 'nabc', 'nbac'],
  ['adds one beside what has moved', 'anbc', 'banc'],
  ['deletes one', 'ab', 'ba'],
  ['deletes what has moved', 'ac', 'ac'],
])('an order that one side has changed stays where the other %s', (_name, changed, both) => {
  const asNames = (letters: string) => [...letters];
  const asRecords = (letters: string) => asNames(letters).map((id) => ({ id }));
  for (const list of [asNames, asRecords] as ((letters: string) => unknown[])[]) {
    const [base, moved, other] = ['abc', 'bac', changed].map(list) as [unknown, unknown, unknown];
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
  const [base, one, other] = [was, here, there].map((note) => ({ id: 'g', title: note, note }));
  const join = joinTextsOf('note');
  for (const [mine, theirs] of [
    [one, other],
    [other, one],
  ]) {
    const joined = joinVersions({ base, one: mine, other: theirs, chosen: mine }, join);
    expect(joined).toEqual({ id: 'g', title: mine?.title, note: both });
  }
});
