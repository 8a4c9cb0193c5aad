/*
 * Reads the newest results shared with one session, at most 20 and latest first, and gives an
 * empty list without a client or a session.
 */
import { answerOf } from '../core/answer';
import type { CollabAiResult } from '../core/rows';

const MOST_RESULTS = 20;

/** The latest answers of research that were shared with the session. */
export async function readResults(sessionId: string | undefined): Promise<CollabAiResult[]> {
  const client = window.CloudAccount?.getSupabaseClient();
  if (!client || !sessionId) return [];
  const latest = client
    .from('gw_collab_ai_results')
    .select()
    .match({ session_id: sessionId, shared_to_session: true })
    .order('created_at', { ascending: false })
    .limit(MOST_RESULTS);
  // A failed read gives an empty list too, so callers can't tell it from a session without
  // results.
  return answerOf<CollabAiResult[]>(latest).catch(() => []);
}
