import type { SupabaseClient } from '@supabase/supabase-js';
import { isRefusal } from '../../lib/basics/errors';
import type { UserProfile } from './types';

export const hostedClient = () => window.CloudAccount?.getSupabaseClient() ?? null;
export const ownId = () => window.CloudAccount?.getUser()?.id;

/** The client for what writes. Fails where there is none, and leaves the rest to the service's rules. */
export function readyClient(): SupabaseClient {
  const client = hostedClient();
  if (!client) throw new Error('not_ready');
  return client;
}

/** The client and who is signed in; nothing while nobody is. */
export function connection(): { client: SupabaseClient; userId: string } | undefined {
  const [client, userId] = [hostedClient(), ownId()];
  return client && userId ? { client, userId } : undefined;
}

/** Users' profiles by their ids, without the missing and the refused. Fails where the service can't answer. */
export async function profilesOf(client: SupabaseClient, ids: string[]): Promise<Map<string, UserProfile>> {
  if (ids.length === 0) return new Map();
  const { data, error, status } = await client.rpc('qv_get_friend_profiles', { p_ids: [...new Set(ids)] });
  if (error && !isRefusal(status)) throw error;
  return new Map(((data ?? []) as UserProfile[]).map((profile) => [profile.user_id, profile]));
}
