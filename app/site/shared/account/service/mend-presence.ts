import type { RealtimeChannel, SupabaseClient } from '@supabase/supabase-js';

type Report = (key: string, held: unknown, change: unknown) => void;

/** What the client library keeps to itself. */
interface Inside {
  presenceAdapter?: { presence?: { caller?: Record<'onJoin' | 'onLeave', Report> } };
}

/**
 * As it reports a change of presence, the client library strips the records that it holds of their references, and
 * can't remove them any more: whoever has told of themselves twice keeps their first state, and never leaves. So the
 * reports get copies. Its versions for Node 22 make these themselves; with one of them, this file goes.
 */
export function mendPresence(client: SupabaseClient): SupabaseClient {
  const open = client.channel.bind(client);
  client.channel = (...args) => reportCopies(open(...args));
  return client;
}

function reportCopies(channel: RealtimeChannel): RealtimeChannel {
  const reports = (channel.presence as unknown as Inside).presenceAdapter?.presence?.caller;
  if (!reports) return channel;
  for (const name of ['onJoin', 'onLeave'] as const) {
    const report = reports[name];
    reports[name] = (key, held, change) => report(key, structuredClone(held), change);
  }
  return channel;
}
