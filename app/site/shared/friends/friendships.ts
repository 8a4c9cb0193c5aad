/*
 * Reads and changes the rows of the `friendships` table, where one row ties a requester to an
 * addressee and goes from `pending` to `accepted`. Updates and deletes also match on the user's
 * own side of the row, so an id alone isn't enough to change one. Both lists come from one reader,
 * which works out the other party of each row and then joins the profiles in a second step.
 */
import { connection, hostedClient, ownId, profilesOf, readyClient } from './client';
import type { FriendEntry, FriendRequest, QvFriends, ServiceResponse, UserProfile } from './types';

const friendships = () => readyClient().from('friendships');
/**
 * In an `or` filter the comma separates alternatives, so a row counts whichever side of it the
 * user is on.
 */
const asParty = (userId: string | undefined) => `requester_id.eq.${userId},addressee_id.eq.${userId}`;

export async function searchUsers(query: string): Promise<UserProfile[]> {
  const [client, p_query] = [hostedClient(), String(query ?? '').trim()];
  // A query of nothing but spaces ends here, without a call to the service.
  if (!client || !p_query) return [];
  const { data, error } = await client.rpc('qv_search_users', { p_query });
  if (error) console.error('[Friends] search failed', error.code, error.message, error.details, error.hint);
  return data ?? [];
}

export async function sendRequest(addressee_id: string): Promise<ServiceResponse> {
  const response = await friendships().insert({ requester_id: ownId(), addressee_id, status: 'pending' });
  // Here the service's error is thrown; the writes below hand it back inside the response, so
  // their callers have to look at `error`.
  if (response.error) throw response.error;
  return response;
}

export async function acceptRequest(id: string): Promise<ServiceResponse> {
  // A request addressed to somebody else matches no row: nothing changes, and the service doesn't
  // call that an error.
  return friendships().update({ status: 'accepted' }).match({ id, addressee_id: ownId() });
}

export async function declineRequest(id: string): Promise<ServiceResponse> {
  return friendships().delete().match({ id, addressee_id: ownId() });
}

export async function cancelRequest(id: string): Promise<ServiceResponse> {
  return friendships().delete().match({ id, requester_id: ownId() });
}

export async function removeFriend(id: string): Promise<ServiceResponse> {
  return friendships().delete().eq('id', id).or(asParty(ownId()));
}

/** The user's friends. Fails where the list can't be had, which is something else than having none. */
export async function loadFriends(): Promise<FriendEntry[]> {
  const found = await loadFriendships('accepted');
  return found.map(({ entry: { created_at, ...friend } }) => ({ ...friend, status: 'accepted', created_at }));
}

export const getPendingRequests: QvFriends['getPendingRequests'] = async () => {
  // Unlike in `loadFriends`, a failure ends as two empty lists here.
  const found = await loadFriendships('pending').catch(() => []);
  return {
    sent: found.filter(({ isSent }) => isSent).map(({ entry }) => entry),
    received: found.filter(({ isSent }) => !isSent).map(({ entry }) => entry),
  };
};

async function loadFriendships(
  status: 'pending' | 'accepted',
): Promise<{ entry: FriendRequest; isSent: boolean }[]> {
  const { client, userId } = connection() ?? {};
  if (!client) return [];
  const { data, error } = await client
    .from('friendships')
    .select('id, requester_id, addressee_id, status, created_at')
    .eq('status', status)
    .or(asParty(userId));
  if (error) throw error;
  const otherOf = (row: (typeof data)[number]): string =>
    row.requester_id === userId ? row.addressee_id : row.requester_id;
  const profiles = await profilesOf(client, data.map(otherOf));
  return data.map((row) => {
    const profile = profiles.get(otherOf(row));
    const entry = {
      id: row.id,
      other_user_id: otherOf(row),
      full_name: profile?.full_name || 'Unknown',
      avatar_url: profile?.avatar_url || null,
      created_at: row.created_at,
    };
    return { entry, isSent: row.requester_id === userId };
  });
}
