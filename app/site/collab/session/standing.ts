import type { SupabaseClient } from '@supabase/supabase-js';
import { asTime } from '../../lib/basics/values';
import { answerOf } from '../core/answer';
import type { CollabParticipant, CollabSession } from '../core/rows';

/**
 * How the user stands with a session. 'gone': the seat was given up, on another device or by a code that is no more. Only
 * a real answer says so; without one it is 'unknown'.
 */
export type Standing = { is: 'on'; now: number } | { is: 'ended' | 'gone' | 'unknown' };

/** Shows the service that the user is still there, and hears whether the session is. */
export async function showLife(
  client: SupabaseClient,
  { session_id, user_id }: CollabParticipant,
): Promise<Standing> {
  try {
    const seats = await answerOf<{ last_seen: string }[]>(
      client
        .from('gw_collab_participants')
        .update({ last_seen: new Date().toISOString() })
        .match({ session_id, user_id })
        .select('last_seen'),
    );
    if (seats[0]) return { is: 'on', now: asTime(seats[0].last_seen) };
    const sessions = await answerOf<{ status: string }[]>(
      client.from('gw_collab_sessions').select('status').eq('id', session_id),
    );
    if (!sessions[0]) return { is: 'gone' };
    return { is: sessions[0].status === 'ended' ? 'ended' : 'unknown' };
  } catch {
    return { is: 'unknown' };
  }
}

/** The code that lets others in now. It may have been renewed on another device; without an answer, nothing is known. */
export async function currentCode(
  client: SupabaseClient,
  { id }: CollabSession,
): Promise<Partial<CollabSession>> {
  const codes = answerOf<Partial<CollabSession>[]>(
    client.from('gw_collab_sessions').select('invite_code, code_expires_at').eq('id', id),
  );
  return (await codes.catch(() => []))[0] ?? {};
}

/** Gives up the seat. Where that doesn't get through, silence frees it. */
export async function giveUpSeat(
  client: SupabaseClient,
  { session_id, user_id }: CollabParticipant,
): Promise<void> {
  await client.from('gw_collab_participants').update({ has_left: true }).match({ session_id, user_id });
}
