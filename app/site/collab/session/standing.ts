import type { SupabaseClient } from '@supabase/supabase-js';
import { isRefusal } from '../../lib/basics/errors';
import { asTime } from '../../lib/basics/values';
import { answerOf } from '../core/answer';
import type { CollabParticipant, CollabSession } from '../core/rows';

/** So often each page shows that it is there. */
export const HEARTBEAT_MS = 8000;
/** So long after the end the way to the others stays open, for what somebody was just writing. */
export const LAST_WORDS_MS = 5000;

/**
 * How the user stands with a session. 'over': it has ended, or they have left it here, and what was found can be kept. 'gone':
 * they have left it on another device. Only a real answer says so; without one it is 'unknown'.
 */
export type Standing = { is: 'on'; now: number } | { is: 'over' | 'gone' | 'unknown' };

/** Shows the service that the user is still there, unless they are leaving, and hears whether the session is. */
export async function showLife(
  client: SupabaseClient,
  { id, session_id }: CollabParticipant,
  isLeaving = false,
): Promise<Standing> {
  try {
    const sign = () =>
      client
        .from('gw_collab_participants')
        .update({ last_seen: new Date().toISOString() })
        .match({ id, is_leaving: false })
        .select('last_seen');
    const seats = isLeaving ? [] : await answerOf<{ last_seen: string }[]>(sign());
    if (seats[0]) return { is: 'on', now: asTime(seats[0].last_seen) };
    const sessions = await answerOf<{ status: string }[]>(
      client.from('gw_collab_sessions').select('status').eq('id', session_id),
    );
    return { is: sessions[0] && (isLeaving || sessions[0].status === 'ended') ? 'over' : 'gone' };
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
  { id }: CollabParticipant,
  how: 'is_leaving' | 'has_left',
): Promise<boolean> {
  const seat = client
    .from('gw_collab_participants')
    .update({ [how]: true })
    .eq('id', id);
  const { error, status } = await seat;
  return !error || isRefusal(status);
}
