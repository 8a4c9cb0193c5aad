import type { CollabParticipant } from '../core/rows';
import type { Bus } from '../session/bus';

/**
 * Who belongs to the session. The list is read only when somebody has come or gone, however often it is asked for. `read`
 * gives the seats of those who have left, too: what they said stays theirs.
 */
export function createRoster(bus: Bus, read: () => Promise<CollabParticipant[]>) {
  const followers = new Set<() => void>();
  let list: Promise<CollabParticipant[]> | undefined;
  /** Everybody's seat, by their user id. */
  const seats = new Map<string, CollabParticipant>();

  async function readThose(): Promise<CollabParticipant[]> {
    const rows = await read();
    for (const row of rows) seats.set(row.user_id, row);
    return rows.filter(({ left_at }) => !left_at);
  }

  function get(): Promise<CollabParticipant[]> {
    if (list) return list;
    const asked = readThose();
    list = asked;
    asked.catch(() => {
      if (list === asked) list = undefined;
    });
    return asked;
  }

  function follow(listener: (participants: CollabParticipant[]) => void): () => void {
    const tell = () => {
      const asked = get();
      // Only the latest answer counts.
      asked.then((rows) => list === asked && followers.has(tell) && listener(rows)).catch(() => {});
    };
    followers.add(tell);
    return () => void followers.delete(tell);
  }

  function refresh(): void {
    list = undefined;
    for (const tell of followers) tell();
  }

  bus.on('db:participants', (change) => {
    if (change.eventType !== 'DELETE') {
      const { new: row } = change;
      const known = seats.get(row.user_id);
      seats.set(row.user_id, row);
      // Most changes are mere signs of life.
      if (known && essence(known) === essence(row)) return;
    }
    refresh();
  });
  bus.on('presence', () => {
    for (const tell of followers) tell();
  });

  return {
    get,
    seatOf: (userId: string) => seats.get(userId),
    follow,
    refresh,
    forget(): void {
      list = undefined;
      seats.clear();
    },
  };
}

function essence({ user_id, role, display_name, color, left_at }: CollabParticipant): string {
  return JSON.stringify([user_id, role, display_name, color, Boolean(left_at)]);
}
