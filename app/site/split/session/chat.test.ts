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
  vi.useFakeTimers();
  vi.stubGlobal('window', { localStorage: undefined });
  const said: object[] = [];
  let trouble = status;
  const answer = (name: string, { p_id: id, p_text: body }: Record<string, string>) => {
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
  await vi.advanceTimersByTimeAsync(60_000);
  expect(chat.thread()).toMatchObject([{ text: 'We went on to Acts' }]);
  trouble = 0;
  await vi.advanceTimersByTimeAsync(10_000);
  expect(said).toHaveLength(isSent ? 1 : 0);
  expect(chat.thread().map(({ state }) => state)).toEqual([isSent ? undefined : 'unsent']);
  chat.end();
});
