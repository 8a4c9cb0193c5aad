/*
 * Checks what `createChanges` tells the bus, with hand-made clients standing in for the service.
 * One test sends the same change to every listener, the other connects to empty tables after the
 * page has read a row.
 */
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
  // Eight tables make eight listeners, and each is handed the same participants' change; only the
  // one that asked for that table may pass it on.
  for (const listener of listeners)
    listener({ table: 'gw_collab_participants', eventType: 'UPDATE', new: { user_id: 'ann' }, old: {} });
  expect(heard).toEqual(['gw_collab_participants']);
});

test('what was taken back before the line first came is told as gone, if the page has shown it', async () => {
  vi.stubGlobal('window', {});
  // The service has no row left, whatever it is asked for.
  const answer = { abortSignal: async () => ({ data: [], error: null, status: 200 }) };
  // A chain of query methods leads back to this proxy until `abortSignal` gives the answer.
  // Awaiting the proxy itself would hang, since `then` is answered like other unknown names.
  const query: object = new Proxy(answer, {
    get: (target, name) => (name in target ? target.abortSignal : () => query),
  });
  let connect = () => {};
  const channel: object = {
    on: () => channel,
    subscribe: (tell: (status: string) => void) => (connect = () => tell('SUBSCRIBED')),
  };
  const client = { channel: () => channel, from: () => query } as unknown as SupabaseClient;
  const bus = createBus();
  const gone: unknown[] = [];
  bus.on('db:research_tray', ({ eventType, old }) => void gone.push([eventType, old.id]));
  createChanges(bus, () => {}).open(client, 'session', 0);
  bus.emit('rows_read', { table: 'research_tray', ids: ['pin'] });
  await vi.waitFor(() => {
    // Does nothing until `subscribe` has run, hence again on each try.
    connect();
    expect(gone).toEqual([['DELETE', 'pin']]);
  });
});
