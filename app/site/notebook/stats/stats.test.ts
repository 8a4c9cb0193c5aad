/*
 * Checks statsOf with a fixed "today" passed in, so the results don't depend on the day of the
 * run. The cases cover an empty notebook, ties and odd names in the rankings, and streaks across a
 * month's end.
 */
import { expect, test } from 'vitest';
import { aNote } from '../core/test-notes';
import { statsOf } from './stats';

/**
 * Noon without a zone is local time, well away from midnight on either side.
 */
const at = (day: string) => new Date(`2026-${day}T12:00`).getTime();
const card = (ref: string) => ({ ref, text: '', sourceTool: '', addedAt: 1 });

// Stepping back from 31 March by month alone would ask for 31 February and land in March again.
test('an empty notebook has six empty months, also on a day that most months lack', () => {
  const stats = statsOf([], at('03-31'));
  expect(stats).toMatchObject({
    avgWords: 0,
    topFolder: '—',
    maxMonth: 1,
    currentStreak: 0,
    longestStreak: 0,
  });
  expect(stats.months.map(({ key }) => key).join(' ')).toBe(
    '2025-10 2025-11 2025-12 2026-01 2026-02 2026-03',
  );
});

test('all notes count, and of equals the one first met comes first', () => {
  const notes = [
    aNote('a', {
      body: ' one  two ',
      folder: 'Sermons',
      tags: ['z', '7', 'constructor'],
      createdAt: at('01-05'),
    }),
    aNote('b', {
      body: 'three',
      status: 'archived',
      tags: ['constructor', ...'abcdef'],
      updatedAt: at('03-01'),
    }),
    aNote('c', { body: '1 2 3', refs: ['John 3:16-17', 'John 3:16', '', 'John 3:16'].map(card) }),
    aNote('d', { createdAt: at('01-05'), updatedAt: at('03-02') }),
  ];
  // The bodies hold 2, 1, 3 and 0 words: 6 over 4 notes is 1.5, rounded to 2.
  const stats = statsOf(notes, at('03-31'));
  expect(stats).toMatchObject({
    totalNotes: 4,
    totalWords: 6,
    avgWords: 2,
    topFolder: '(Uncategorised)',
    maxMonth: 2,
  });
  // 'constructor' is used twice and leads; the rest tie in the order met, and e and f fall past
  // the limit of seven. In a plain object '7' would move to the front.
  expect(stats.topTags.map(([tag]) => tag).join(' ')).toBe('constructor z 7 a b c d');
  expect(stats.topRefs.join(' ')).toBe('John 3:16,2 John 3:16-17,1');
  expect(stats.months.map(({ count }) => count)).toEqual([0, 0, 0, 1, 0, 2]);
});

// February 2026 has 28 days, so 02-27, 02-28 and 03-01 adjoin.
test.each([
  ['03-02', undefined, 0, 3],
  ['03-02', '03-02', 4, 4],
  ['03-03', '03-03', 1, 3],
  ['03-01', '03-09', 3, 3],
])(
  'after three days in a row, on %s with a change on %s, the streaks are %i and %i',
  (today, changed, current, longest) => {
    const notes = ['03-01', '02-27', '02-28', '02-28'].map((day) =>
      aNote(day, { createdAt: at(day), updatedAt: at(changed ?? day) }),
    );
    expect(statsOf(notes, at(today))).toMatchObject({ currentStreak: current, longestStreak: longest });
  },
);
