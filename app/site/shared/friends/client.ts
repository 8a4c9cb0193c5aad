import type { SupabaseClient } from '@supabase/supabase-js';
import type { UserProfile } from './types';

export const hostedClient = () => window.CloudAccount?.getSupabaseClient() ?? null;
export const ownId = () => window.CloudAccount?.getUser()?.id;

/** For what writes: it fails without a client, and leaves the rest to the service's rules. */
export function readyClient(): SupabaseClient {
  const client = hostedClient();
  if (!client) throw new Error('not_ready');
  return client;
}

/** Nothing while nobody is signed in. */
export function connection(): { client: SupabaseClient; userId: string } | undefined {
  const [client, userId] = [hostedClient(), ownId()];
  return client && userId ? { client, userId } : undefined;
}

/** By user id. Those whose profile is missing or refused are left out; fails where the service isn't reached. */
export async function profilesOf(client: SupabaseClient, ids: string[]): Promise<Map<string, UserProfile>> {
  if (ids.length === 0) return new Map();
  const { data, error, status } = await client.rpc('qv_get_friend_profiles', { p_ids: [...new Set(ids)] });
  if (error && !status) throw error;
  return new Map(((data ?? []) as UserProfile[]).map((profile) => [profile.user_id, profile]));
}
