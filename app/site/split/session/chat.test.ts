/*
 * Checks how `createChat` sends and reads, against a made-up service and a faked clock. The first
 * test lets a line fail and then has the service recover; the second floods the chat with calls to
 * `refresh`.
 */
import type { SupabaseClient } from '@supabase/supabase-js';
import { afterEach, expect, test, vi } from 'vitest';
import { createChat } from './chat';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test.each([
  ['was out of reach', 0, true],
  ['took too long', 500, true],
  ['was overloaded', 429, true],
  ['refused it', 400, false],
])('a line that is said while the service %s goes out later, or never', async (_, status, isSent) => {
  // Timers are faked before the chat exists, so its retries and throttled reads move only when the
  // test advances the clock.
  vi.useFakeTimers();
  vi.stubGlobal('window', { localStorage: undefined });
  const said: object[] = [];
  let trouble = status;
  const answer = (name: string, { p_id: id, p_text: body }: Record<string, string>) => {
    // Reading works throughout; only saying fails. That matters, since a line is sent again only
    // after a read has succeeded.
    if (name === 'qv_costudy_chat') return { data: said, status: 200 };
    if (trouble) return { error: {}, status: trouble };
    said.push({ id, body, said_at: new Date().toISOString() });
    return { status: 204 };
  };
  const rpc = (name: string, members: Record<string, string>) => ({
    abortSignal: async () => answer(name, members),
  });
  const chat = createChat({
    code: 'CODE22',
    self: { userId: 'ann', name: 'Ann', color: '#888', key: 'ann' },
    client: { rpc } as unknown as SupabaseClient,
    onNew() {},
    onChange() {},
    onSaid() {},
  });
  chat.say('We went on to Acts');
  // With 500, a retry comes about every 3 seconds, and each fails. With 400 the line is marked as
  // refused and isn't sent again.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(chat.thread()).toMatchObject([{ text: 'We went on to Acts' }]);
  trouble = 0;
  // Longer than the 3-second pause, so a waiting retry surely falls within it.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(said).toHaveLength(isSent ? 1 : 0);
  expect(chat.thread().map(({ state }) => state)).toEqual([isSent ? undefined : 'unsent']);
  chat.end();
});

test('what others say is read though somebody tells without a pause that there is something new', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('window', { localStorage: undefined });
  const data = [{ id: 'm1', body: 'Turn to Acts', author_id: 'ann', said_at: new Date().toISOString() }];
  const rpc = vi.fn(() => ({ abortSignal: async () => ({ data, status: 200 }) }));
  const chat = createChat({
    code: 'CODE22',
    self: { userId: 'ben', name: 'Ben', color: '#888', key: 'ben' },
    client: { rpc } as unknown as SupabaseClient,
    onNew() {},
    onChange() {},
    onSaid() {},
  });
  // Calls come 20 ms apart for 2 seconds. A delay that each call restarted would never run out;
  // one read per 300 ms makes about seven.
  for (let count = 0; count < 100; count++) {
    chat.refresh();
    await vi.advanceTimersByTimeAsync(20);
  }
  expect(chat.thread()).toMatchObject([{ text: 'Turn to Acts' }]);
  expect(rpc.mock.calls.length).toBeLessThan(10);
  chat.end();
});
