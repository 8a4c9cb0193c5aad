import type { SupabaseClient } from '@supabase/supabase-js';
import { createChanges } from '../channels/changes';
import { createLive } from '../channels/live';
import { answerOf } from '../core/answer';
import type { Attendance } from '../core/events';
import type { CollabParticipant, CollabSession } from '../core/rows';
import type { DocumentsRoom } from '../documents/documents';
import { createBus } from '../session/bus';
import { HEARTBEAT_MS, LAST_WORDS_MS, showLife } from '../session/standing';
import { createTables } from '../tables/tables';

const from = <Row>(
  client: SupabaseClient,
  table: string,
  columns: string,
  column: string,
  values: string[],
) => answerOf<Row[]>(client.from(`gw_collab_${table}`).select(columns).in(column, values));

/** The sessions with these rows. */
export async function sessionsWith(client: SupabaseClient, rows: string[]): Promise<string[]> {
  const shared = await from<{ session_id: string }>(client, 'shared_resources', 'session_id', 'id', rows);
  return shared.map(({ session_id }) => session_id);
}

/** Of some sessions, the one that goes on, or has ended, in which the user has a seat by whichever device. */
export async function findSession(
  client: SupabaseClient,
  userId: string,
  ids: string[],
  status: CollabSession['status'],
): Promise<Attendance | undefined> {
  if (ids.length === 0) return undefined;
  const [sessions, seats] = await Promise.all([
    from<CollabSession>(client, 'sessions', '*', 'id', ids),
    from<CollabParticipant>(client, 'participants', '*', 'session_id', ids),
  ]);
  const session = sessions.find((session) => session.status === status);
  const participant = seats.find((seat) => seat.user_id === userId && seat.session_id === session?.id);
  return session && participant && { session, participant };
}

/**
 * Lets a device that isn't in the session itself hear and tell of its texts, and no more than that. `onEnd` is called when
 * the session is over, or only the user's part in it. In one that had ended before, nobody hears or tells anything.
 */
export function openBeside(
  client: SupabaseClient,
  attendance: Attendance,
  onEnd = (_isOver: boolean) => {},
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
    setTimeout(() => onEnd(is === 'over'), is === 'over' ? LAST_WORDS_MS : 0);
  }

  const live = createLive(bus, () => attendance, roster.seatOf, { end: () => void check(), code() {} });
  const changes = createChanges(bus, roster.refresh);
  let heartbeat: ReturnType<typeof setInterval> | undefined;
  if (session.status === 'active') {
    live.open(client, attendance);
    changes.open(client, session.id, Date.now());
    heartbeat = setInterval(check, HEARTBEAT_MS);
  }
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
