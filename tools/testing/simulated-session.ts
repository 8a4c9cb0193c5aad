import type { CollabEvents, ToolEvent } from '../../app/site/collab/core/events';
import type { CollabParticipant, CollabResource } from '../../app/site/collab/core/rows';
import type { DocumentsRoom } from '../../app/site/collab/documents/documents';
import { createEmitter } from '../../app/site/lib/basics/listeners';
import { onPage, type Page } from './simulated-devices';

/** A session without its service: what its pages tell each other about one shared text, and what they keep of it. */
/** A document in which whoever enters can write. */
export const SHARED = {
  id: 'row',
  owner_id: 'ann',
  resource_type: 'builder_doc',
  share_mode: 'collaborate',
  snapshot: { sections: [{ id: 's', notes: 'Abide.' }] },
} as unknown as CollabResource;

export function createSession(resource: CollabResource, delay: () => number) {
  const rows = new Map<string, Record<string, unknown>>();
  const rooms = new Map<
    Page<unknown>,
    { hear(event: ToolEvent): void; connect(): void; hearOfSeat(seat: CollabParticipant): void; end(): void }
  >();
  let isOver = false;
  const isCut = ({ device }: Page<unknown>) => device.network === 'none';

  /** What the service answers after a moment; nothing reaches it over a line that is cut. */
  const ask = (page: Page<unknown>, answer: () => unknown) =>
    new Promise((resolve) => {
      const fail = () => resolve({ data: null, error: { message: 'Failed to fetch' }, status: 0 });
      setTimeout(() => {
        if (isCut(page)) return fail();
        const data = structuredClone(answer());
        setTimeout(() => (isCut(page) ? fail() : resolve({ data, error: null, status: 200 })), delay());
      }, delay());
    });

  function tableFor(page: Page<unknown>, userId: string) {
    const query = {
      eq: () => query,
      order: () => query,
      range: () => ({ abortSignal: () => ask(page, () => [...rows.values()]) }),
    };
    function upsert(row: { page: string; save: number }) {
      const save = () => {
        // What comes after the end stands apart.
        const page = isOver ? `last ${row.page}` : row.page;
        const key = `${userId} ${page}`;
        if (Number(rows.get(key)?.save ?? 0) >= row.save) return [];
        rows.set(key, { ...row, page, writer_id: userId });
        return [{ save: row.save }];
      };
      return { select: () => ({ abortSignal: () => ask(page, save) }) };
    }
    return { select: () => query, upsert };
  }

  return {
    client: (page: Page<unknown>, userId: string) => ({
      from(name: string) {
        if (name === 'gw_collab_texts') return tableFor(page, userId);
        const row = name === 'gw_collab_shared_resources' ? resource : { ended_at: null };
        return { select: () => ({ eq: () => ask(page, () => [row]) }) };
      },
    }),
    /** A page's way into the session, as its documents see it. */
    roomFor(page: Page<unknown>, userId: string): DocumentsRoom {
      const { on, emit } = createEmitter<CollabEvents>();
      const arrivals = new Map<Page<unknown>, number>();
      rooms.set(page, {
        hear: (event) => onPage(page, () => emit('broadcast', event)),
        connect: () => onPage(page, () => emit('connected', {})),
        hearOfSeat: (seat) =>
          onPage(page, () => emit('db:participants', { eventType: 'UPDATE', new: seat, old: {} })),
        end: () => onPage(page, () => emit('session_ended', {})),
      });
      return {
        participant: () => ({ user_id: userId }) as never,
        session: () => ({ id: `session of ${resource.id}` }) as never,
        broadcast(type, data = {}) {
          if (isCut(page) || !rooms.has(page)) return;
          const event = {
            type,
            data: { ...data },
            from_uid: userId,
            from_display: userId,
            isVouchedFor: true,
          };
          for (const [other, room] of rooms) {
            if (other === page) continue;
            // The line keeps the order of what somebody says.
            const at = Math.max(Date.now() + delay(), arrivals.get(other) ?? 0);
            arrivals.set(other, at);
            const arrive = () => !isCut(other) && rooms.has(other) && room.hear(structuredClone(event));
            setTimeout(arrive, at - Date.now());
          }
        },
        on,
        onSectionLocks: () => () => {},
        lockSection() {},
        releaseSection() {},
        getSharedResources: async () => [resource],
        onResourceShared: () => () => {},
      };
    },
    /** The page's line is there again. */
    connect: (page: Page<unknown>) => rooms.get(page)?.connect(),
    /** Somebody gives up their seat: the service tells the others. */
    leave(user_id: string): void {
      const seat = { user_id, left_at: new Date().toISOString() } as CollabParticipant;
      for (const { hearOfSeat } of rooms.values()) hearOfSeat(seat);
    },
    end(): void {
      isOver = true;
    },
    /** The page hears that the session is over. */
    tellEnd: (page: Page<unknown>) => rooms.get(page)?.end(),
    /** The page's way to the others is closed. */
    hangUp: (page: Page<unknown>) => void rooms.delete(page),
  };
}
