import type { CollabParticipant } from '../core/rows';
import type { Bus } from '../session/bus';

/** Who belongs to the session. The list is read only when somebody has come or gone, however often it is asked for. */
export function createRoster(bus: Bus, read: () => Promise<CollabParticipant[]>) {
  const followers = new Set<() => void>();
  let list: Promise<CollabParticipant[]> | undefined;
  /** What is known of each seat, by its id. */
  const seats = new Map<string, string>();

  function get(): Promise<CollabParticipant[]> {
    if (list) return list;
    const asked = read();
    list = asked;
    asked.then(
      (rows) => {
        for (const row of rows) seats.set(row.id, essence(row));
      },
      () => {
        if (list === asked) list = undefined;
      },
    );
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

  bus.on('db:participants', ({ new: row }) => {
    // Most changes are mere signs of life.
    if (row.id && seats.get(row.id) === essence(row)) return;
    if (row.id) seats.set(row.id, essence(row));
    refresh();
  });
  bus.on('presence', () => {
    for (const tell of followers) tell();
  });

  return {
    get,
    follow,
    refresh,
    forget(): void {
      list = undefined;
      seats.clear();
    },
  };
}

function essence({ user_id, role, display_name, color, left_at }: Partial<CollabParticipant>): string {
  return JSON.stringify([user_id, role, display_name, color, Boolean(left_at)]);
}
