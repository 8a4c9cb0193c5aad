/*
 * Checks the timers against a fake clock, so that whole hours pass at once and a single
 * millisecond can decide a case. Each test moves the time itself and then looks at what has run.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { after, debounced, onNewHour, waitAtMost } from './timing';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('of a burst of calls only the last runs, a full pause after it, unless it is called off', () => {
  const searched: string[] = [];
  const search = debounced(100, (text: string) => searched.push(text));
  search('gr');
  vi.advanceTimersByTime(99);
  search('grace');
  vi.advanceTimersByTime(99);
  expect(searched).toEqual([]);
  vi.advanceTimersByTime(1);
  search('faith');
  search.cancel();
  vi.runAllTimers();
  expect(searched).toEqual(['grace']);
});

test('an answer counts only within its time', async () => {
  const answers = [99, 101].map((ms) =>
    waitAtMost(
      100,
      after(ms).then(() => 'answer'),
    ),
  );
  await vi.runAllTimersAsync();
  expect(await Promise.all(answers)).toEqual(['answer', undefined]);
});

// The third tick falls at 23:00 a day later. It counts because whole times are compared, not hour
// numbers; the fourth, at 23:01, adds nothing.
test('a page that stays open hears of each new hour, also when the computer has slept through midnight', () => {
  vi.setSystemTime(new Date(2026, 2, 1, 22, 59, 30));
  const run = vi.fn();
  onNewHour(run);
  vi.advanceTimersByTime(60_000);
  expect(run).toHaveBeenCalledTimes(1);
  vi.setSystemTime(new Date(2026, 2, 2, 22, 59, 30));
  vi.advanceTimersByTime(120_000);
  expect(run).toHaveBeenCalledTimes(2);
});
