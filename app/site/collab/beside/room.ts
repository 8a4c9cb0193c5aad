import type { SupabaseClient } from '@supabase/supabase-js';
import { createChanges } from '../channels/changes';
import { createLive } from '../channels/live';
import { answerOf } from '../core/answer';
import type { Attendance } from '../core/events';
import type { CollabParticipant, CollabSession } from '../core/rows';
import type { DocumentsRoom } from '../documents/documents';
import { createBus } from '../session/bus';
import { showLife } from '../session/standing';
import { createTables } from '../tables/tables';

const HEARTBEAT_MS = 8000;
/** What others were just writing when the session ended still comes in. */
const LAST_WORDS_MS = 5000;

/** The session that goes on with one of these rows, in which the user has a seat by another of their devices. */
export async function findSession(
  client: SupabaseClient,
  userId: string,
  rows: string[],
): Promise<Attendance | undefined> {
  const from = <Row>(table: string, columns: string, column: string, values: string[]) =>
    answerOf<Row[]>(client.from(`gw_collab_${table}`).select(columns).in(column, values));
  const shared = await from<{ session_id: string }>('shared_resources', 'session_id', 'id', rows);
  const ids = shared.map(({ session_id }) => session_id);
  if (ids.length === 0) return undefined;
  const [sessions, seats] = await Promise.all([
    from<CollabSession>('sessions', '*', 'id', ids),
    from<CollabParticipant>('participants', '*', 'session_id', ids),
  ]);
  const session = sessions.find(({ status }) => status === 'active');
  const participant = seats.find((seat) => seat.user_id === userId && seat.session_id === session?.id);
  return session && participant && { session, participant };
}

/**
 * Lets a device that isn't in the session itself hear and tell of its texts, and no more than that. `onEnd` is called when
 * the session, or the user's part in it, is over.
 */
export function openBeside(
  client: SupabaseClient,
  attendance: Attendance,
  onEnd: () => void,
): { room: DocumentsRoom; close(): void } {
  const { session, participant } = attendance;
  const bus = createBus();
  const { members, roster } = createTables(bus, () => attendance);
  let hasEnded = false;

  async function check(): Promise<void> {
    const { is } = await showLife(client, participant);
    if (hasEnded || is === 'on' || is === 'unknown') return;
    hasEnded = true;
    bus.emit('session_ended', {});
    setTimeout(onEnd, is === 'ended' ? LAST_WORDS_MS : 0);
  }

  const live = createLive(bus, () => attendance, roster.seatOf, { end: () => void check(), code() {} });
  const changes = createChanges(bus, roster.refresh);
  live.open(client, attendance);
  changes.open(client, session.id, Date.now());
  const heartbeat = setInterval(check, HEARTBEAT_MS);
  return {
    room: {
      participant: () => participant,
      session: () => session,
      broadcast: live.broadcast,
      on: bus.on,
      onSectionLocks: (listener) => bus.on('section_locks', listener),
      lockSection: live.lockSection,
      releaseSection: live.releaseSection,
      getSharedResources: members.getSharedResources,
      onResourceShared: members.onResourceShared,
    },
    close(): void {
      clearInterval(heartbeat);
      live.close();
      changes.close();
    },
  };
}
