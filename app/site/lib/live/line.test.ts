/*
 * Runs createLine over a fake client and fake timers, and compares the log of what it does with
 * its channels. `after` reports to the latest subscriber, lets time pass, then returns the log and
 * empties it, so each expectation covers only what came since the last.
 */
import type { SupabaseClient } from '@supabase/supabase-js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createLine } from './line';

beforeEach(() => {
  vi.useFakeTimers();
  // The line keeps its leaving channels on `window`; a new object for each test carries none over.
  vi.stubGlobal('window', {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** A line over a client whose channels report what they are told to, and take a second to be removed. */
async function openLine() {
  const log: string[] = [];
  let report = (_status: string) => {};
  const channel = () => ({
    on: () => {},
    subscribe(callback: typeof report) {
      log.push('opened');
      report = callback;
    },
    track: async () => log.push('present'),
    send: async () => {},
  });
  const removeChannel = () =>
    new Promise((resolve) => setTimeout(resolve, 1000)).then(() => log.push('removed'));
  const line = createLine({ channel, removeChannel } as unknown as SupabaseClient, {
    channel: 'study:ABC234',
    isPrivate: true,
    presence: { key: 'ann', own: () => ({}), heartbeat: 8000, onChange: () => {} },
  });
  line.open();
  await vi.advanceTimersByTimeAsync(2000);
  log.length = 0;
  return {
    line,
    /** What happens in the time after the channel has reported these. */
    async after(statuses: string[], ms: number): Promise<string[]> {
      for (const status of statuses) report(status);
      await vi.advanceTimersByTimeAsync(ms);
      return log.splice(0);
    },
  };
}

test('a channel that gets through by itself during the pause stays, and nothing is sent until then', async () => {
  const { line, after } = await openLine();
  // Told at once, then by the heartbeat at 8000 and 16000 ms.
  expect(await after(['SUBSCRIBED'], 16_000)).toEqual(['present', 'present', 'present']);
  expect(await after(['CHANNEL_ERROR'], 2000)).toEqual([]);
  expect(line.send('chat_msg', {})).toBe(false);
  expect(await after(['SUBSCRIBED'], 7000)).toEqual(['present']);
  expect(line.send('chat_msg', {})).toBe(true);
});

test('however long an outage lasts, it connects anew, each time after the last channel has gone', async () => {
  const { after } = await openLine();
  for (const status of [...Array(100).fill('TIMED_OUT'), 'CHANNEL_ERROR']) {
    // The pause ends at 3000 ms and the removal at 4000, so both just fit. The second failure
    // starts no second pause.
    expect(await after([status, 'CHANNEL_ERROR'], 4000)).toEqual(['removed', 'opened']);
  }
  expect(await after(['SUBSCRIBED'], 5000)).toEqual(['present']);
});

// 1000 ms falls within the pause, which closing clears; 3500 falls within the removal, after which
// `connect` finds the line closed.
test.each([1000, 3500])('closed %i ms into a reconnection, it opens nothing more', async (ms) => {
  const { line, after } = await openLine();
  await after(['CHANNEL_ERROR'], ms);
  line.close();
  expect(await after(['SUBSCRIBED'], 20_000)).toEqual(['removed']);
});
