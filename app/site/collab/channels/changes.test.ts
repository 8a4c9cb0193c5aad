import type { SupabaseClient } from '@supabase/supabase-js';
import { expect, test, vi } from 'vitest';
import { createBus } from '../session/bus';
import { createChanges } from './changes';

test('a change is told as one of its own table, also while the client has every listener hear it', async () => {
  vi.stubGlobal('window', {});
  const listeners: ((change: object) => void)[] = [];
  const on = (type: string, _wanted: object, listener: (change: object) => void) =>
    type === 'postgres_changes' && listeners.push(listener);
  const client = { channel: () => ({ on, subscribe() {} }) } as unknown as SupabaseClient;
  const bus = createBus();
  const heard: string[] = [];
  bus.on('db:*', ({ table }) => void heard.push(table));
  createChanges(bus, () => {}).open(client, 'session', 0);
  await vi.waitFor(() => expect(listeners).not.toHaveLength(0));
  for (const listener of listeners)
    listener({ table: 'gw_collab_participants', eventType: 'UPDATE', new: { user_id: 'ann' }, old: {} });
  expect(heard).toEqual(['gw_collab_participants']);
});
