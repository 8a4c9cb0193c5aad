import { expect, test } from 'vitest';
import { withBothTexts } from './origin';
import { mapOf } from './records';
import { mergeSince } from './versions';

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
