import type { RealtimeChannel, SupabaseClient } from '@supabase/supabase-js';
import { expect, onTestFinished, test, vi } from 'vitest';
import { service } from '../test-service';
import { signUp } from '../testing';

/** Patient, because other tests may keep the machine busy. */
const eventually = (check: () => void) => vi.waitFor(check, { timeout: 10_000 });

/** Fulfils with the status that the channel reports first. */
function subscribe(client: SupabaseClient, channel: RealtimeChannel): Promise<string> {
  onTestFinished(() => void client.removeAllChannels());
  return new Promise((resolve) => channel.subscribe(resolve));
}

test('everyone on a channel sees who is there, one name for all windows of a user, until they leave', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const join = async ({ id, client }: typeof ann) => {
    const channel = client.channel('qv:friends:presence', { config: { presence: { key: id } } });
    channel.on('presence', { event: 'sync' }, () => {});
    expect(await subscribe(client, channel)).toBe('SUBSCRIBED');
    await channel.track({ userId: id });
    return channel;
  };
  const annsChannel = await join(ann);
  const bensChannel = await join(ben);
  const both = [ann.id, ben.id].sort();
  await eventually(() => expect(Object.keys(annsChannel.presenceState()).sort()).toEqual(both));
  await eventually(() => expect(Object.keys(bensChannel.presenceState()).sort()).toEqual(both));

  ben.client.realtime.disconnect();
  await eventually(() => expect(Object.keys(annsChannel.presenceState())).toEqual([ann.id]));
});

test('a broadcast reaches the others on its channel and nobody else', async () => {
  const heard: string[] = [];
  const join = async (name: string, topic: string) => {
    const { client } = await signUp(service);
    const channel = client.channel(topic).on('broadcast', { event: 'verse' }, ({ payload }) => {
      heard.push(`${name}: ${payload.ref}`);
    });
    await subscribe(client, channel);
    return channel;
  };
  const sender = await join('sender', 'study:1');
  const friend = await join('friend', 'study:1');
  await join('stranger', 'study:2');
  await sender.send({ type: 'broadcast', event: 'verse', payload: { ref: 'Römer 8:28' } });
  await friend.send({ type: 'broadcast', event: 'verse', payload: { ref: 'John 3:16' } });
  await eventually(() => expect(heard).toEqual(['friend: Römer 8:28', 'sender: John 3:16']));
});

test('table changes reach those who may see the row and asked for it, a deleted one as it was', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const heard: string[] = [];
  const follow = (name: string, { client }: typeof ann, filter?: string) =>
    subscribe(
      client,
      client
        .channel(`changes for ${name}`)
        .on(
          'postgres_changes',
          { event: '*', schema: 'public', table: 'test_comments', filter },
          (change) => {
            const row = (change.eventType === 'DELETE' ? change.old : change.new) as { body: string };
            heard.push(`${name}: ${change.eventType} ${row.body}`);
          },
        ),
    );
  expect(await follow('thief', ben, 'id=eq.1;drop table test_comments')).toBe('SUBSCRIBED');
  await follow('ann', ann);
  await follow('ben', ben);
  await follow('ann in session 2', ann, 'session_id=eq.2');
  expect(await follow('burglar', ben, '1=1 or id=eq.1')).toBe('CHANNEL_ERROR');

  const comments = ann.client.from('test_comments');
  const row = { id: 1, session_id: 1, author_id: ann.id, body: 'first', extra: { cut: '\ud83d' } };
  await comments.insert(row);
  await comments.update({ body: 'second' }).eq('id', 1);
  await comments.delete().eq('id', 1);
  await comments.insert({ ...row, id: 2, session_id: 2, body: 'last' });
  await eventually(() =>
    expect(heard).toEqual([
      'ann: INSERT first',
      'ann: UPDATE second',
      'ann: DELETE second',
      'ann: INSERT last',
      'ann in session 2: INSERT last',
    ]),
  );
});
