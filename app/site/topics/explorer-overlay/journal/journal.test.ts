/*
 * Checks how two copies of the journal merge, how its notes are exported, and how days add up to a
 * streak.
 */
import { expect, test } from 'vitest';
import { checkMerge } from '../../../../../tools/testing/merge';
import { journalForm, journalMarkdown } from '../../core/journal';
import { type StudyStreak, withDay } from './streak';

const hope = { ref: 'Romans 5:5', text: 'Hope\nmaketh not ashamed', at: 1000 };
const prayer = { ref: '', text: 'Teach me', at: 2000 };

checkMerge('the journal', journalForm, {
  home: [hope, prayer],
  office: [hope, { ...prayer, text: 'Written in the same millisecond' }],
});

test('the export has the notes oldest first, with a line between', () => {
  // Written with the machine's own locale and time zone, so the test holds wherever it runs.
  const [first, second] = [hope, prayer].map(({ at }) => new Date(at).toLocaleString());
  expect(journalMarkdown([hope, prayer])).toBe(
    `# Study Journal\n\n## ${first} — Romans 5:5\n\nHope\nmaketh not ashamed\n\n---\n\n## ${second}\n\nTeach me\n`,
  );
});

/** Opens the overlay on these days of 2026, just after midnight and just before. */
function streakOf(days: number[]): StudyStreak {
  // Days beyond 31 roll over: 32 is February 1 and 34 is February 3. The second time on each day
  // must not count again.
  const times = days.flatMap((day) => [new Date(2026, 0, day, 0, 1), new Date(2026, 0, day, 23, 59)]);
  return times.reduce(withDay, { days: [], streak: 0, best: 0 });
}

test('a missed day ends the streak, and the best one stays', () => {
  // Days 30 to 32 make three in a row; 33 is missing, so 34 starts again at one.
  expect(streakOf([30, 31, 32, 34])).toEqual({
    days: ['2026-01-30', '2026-01-31', '2026-02-01', '2026-02-03'],
    streak: 1,
    best: 3,
  });
});

test('a streak goes on for as long as the user does', () => {
  expect(streakOf(Array.from({ length: 400 }, (_, index) => index + 1))).toMatchObject({
    streak: 400,
    best: 400,
  });
});
