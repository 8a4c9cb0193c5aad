import type { SupabaseClient } from '@supabase/supabase-js';
import { isRefusal } from '../../lib/basics/errors';
import { asTime } from '../../lib/basics/values';
import { answerOf } from '../core/answer';
import type { CollabParticipant, CollabSession } from '../core/rows';

type Seat = Pick<CollabParticipant, 'last_seen' | 'is_leaving'>;

/**
 * How the user stands with a session. 'gone': they have left on another device, or their seat is no more. Only a real answer
 * says so; without one it is 'unknown'.
 */
export type Standing = { is: 'on'; now: number } | { is: 'ended' | 'gone' | 'leaving' | 'unknown' };

/** Shows the service that the user is still there, unless they are leaving, and hears whether the session is. */
export async function showLife(
  client: SupabaseClient,
  { session_id, user_id }: CollabParticipant,
  isLeaving = false,
): Promise<Standing> {
  try {
    const sign = () =>
      client
        .from('gw_collab_participants')
        .update({ last_seen: new Date().toISOString() })
        .match({ session_id, user_id })
        .select('last_seen, is_leaving');
    const seats = isLeaving ? [] : await answerOf<Seat[]>(sign());
    if (seats[0]?.is_leaving) return { is: 'gone' };
    if (seats[0]) return { is: 'on', now: asTime(seats[0].last_seen) };
    const sessions = await answerOf<{ status: string }[]>(
      client.from('gw_collab_sessions').select('status').eq('id', session_id),
    );
    if (!sessions[0]) return { is: 'gone' };
    if (sessions[0].status === 'ended') return { is: 'ended' };
    return { is: isLeaving ? 'leaving' : 'unknown' };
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

/**
 * Tells the service that the user is leaving, and so their other devices, or that they have left: then the seat is free. False
 * where that didn't get through.
 */
export async function tellOfLeaving(
  client: SupabaseClient,
  { session_id, user_id }: CollabParticipant,
  how: 'is_leaving' | 'has_left',
): Promise<boolean> {
  const seat = client
    .from('gw_collab_participants')
    .update({ [how]: true })
    .match({ session_id, user_id });
  const { error, status } = await seat;
  return !error || isRefusal(status);
}
