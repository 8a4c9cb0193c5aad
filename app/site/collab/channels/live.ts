/*
 * Ties a session's realtime channel to the page's bus. What peers broadcast goes through `onHeard`
 * and `hear` to the bus, the locks or the caller's callbacks, and what the user does goes out
 * through `send`. `open` has to come first, since it makes the line and the queue that holds
 * messages until `connected` sends them. `setContext` changes what `ownPresence` tells the peers.
 * `close` puts the shared state back, so that another `open` starts afresh.
 */
import type { SupabaseClient } from '@supabase/supabase-js';
import { asText, cut } from '../../lib/basics/values';
import { inWholePassages } from '../../lib/basics/wording';
import { createLine, type Line } from '../../lib/live/line';
import { recordIn } from '../../lib/store/storage';
import type { Attendance, PresencePayload, ToolEvent, VerseInsert } from '../core/events';
import { GREY, type Person } from '../core/person';
import { presenceOf, toolAt } from '../core/presence';
import type { CollabParticipant } from '../core/rows';
import type { Bus } from '../session/bus';
import { ownFace, ownId, ownName } from '../session/user';
import { createLocks, type Sender } from './locks';

const BROADCASTS = [
  'section_lock',
  'verse_sync',
  'verse_insert',
  'session_ended',
  'code_renewed',
  'tool_event',
] as const;
type Broadcast = (typeof BROADCASTS)[number];

/** Of a book's id, or a reference. */
const MAX_PLACE_LENGTH = 100;

/** The channel on which the pages of a session see each other, and tell each other what no table keeps. */
export function createLive(
  bus: Bus,
  seat: () => Attendance | undefined,
  seatOf: (userId: string) => CollabParticipant | undefined,
  onAnnounced: { end(): void; code(): void },
) {
  let line: Line<Broadcast> | undefined;
  /** What is said before the channel has opened, and goes out then. In an outage nothing is said. */
  let waiting: [event: Broadcast, payload: object][] | undefined;
  // Together with `waiting` this makes three states: a queue while the channel first opens, `true`
  // once it is open, and neither before `open`, in an outage or after `close`, when `send` drops
  // what it gets.
  let isConnected = false;
  let present = new Map<string, PresencePayload>();
  let context = '';
  let passage = '';

  const locks = createLocks((held) => bus.emit('section_locks', held));
  // Whoever also changes something on this page asks this first, so that the page doesn't show a
  // lock or an event that `send` would drop.
  const canSpeak = () => isConnected || waiting !== undefined;

  function send(event: Broadcast, payload: object): void {
    if (isConnected) line?.send(event, payload);
    else waiting?.push([event, payload]);
  }

  function ownPresence(): PresencePayload {
    return {
      ...ownFace(seat()?.participant),
      tool: toolAt(location.pathname),
      context,
      passage,
      ts: Date.now(),
    };
  }

  function setPresent(now: Map<string, PresencePayload>): void {
    // Has to be taken before `present` is replaced: afterwards both texts would be equal, and no
    // change would ever be told.
    const before = essence(present);
    present = now;
    if (essence(now) !== before) bus.emit('presence', [...now.values()]);
  }

  /** The list has the user's own entry before the service tells of it. */
  function putOwnEntry(): void {
    const own = ownPresence();
    present.set(own.userId, own);
    bus.emit('presence', [...present.values()]);
  }

  function connected(): void {
    isConnected = true;
    // Goes out in the order in which it was said. The queue is given up right after, or the next
    // reconnection would send it all a second time.
    for (const [event, payload] of waiting ?? []) line?.send(event, payload);
    waiting = undefined;
    // `onFailure` doesn't empty the list, so after an outage the user's entry may still be there
    // and needs no second telling.
    if (!present.has(ownId() ?? '')) putOwnEntry();
    bus.emit('connected', {});
  }

  /**
   * What peers send, each told in the form in which the page's tools expect it. Whatever a message says of its sender, `by`
   * is who has sent it.
   */
  const hear: Record<Broadcast, (said: Record<string, unknown>, by: Sender, isVouchedFor: boolean) => void> =
    {
      section_lock: locks.hear,
      // Anybody could say so: the service knows.
      session_ended: onAnnounced.end,
      code_renewed: onAnnounced.code,
      // A number that can't be read becomes 0: "x" gives NaN, and `NaN || 0` is 0. Name and colour
      // come from `personOf`, not from the `byName` and `byColor` in the message.
      verse_sync: ({ book, chapter, verse }, { name, color }) =>
        bus.emit('verse_sync', {
          book: cut(asText(book), MAX_PLACE_LENGTH),
          chapter: Number(asText(chapter)) || 0,
          verse: Number(asText(verse)) || 0,
          byName: name,
          byColor: color,
        }),
      verse_insert: ({ docId, sectionId, verseRef, verseText }, { name }) =>
        bus.emit('verse_insert', {
          byName: name,
          docId: asText(docId),
          sectionId: asText(sectionId),
          verseRef: inWholePassages(asText(verseRef), MAX_PLACE_LENGTH),
          verseText: asText(verseText),
        }),
      // The message carries an `isVouchedFor` of its own, which is ignored: what counts is whether
      // the service named the sender to `onHeard`.
      tool_event: ({ type, data }, { userId, name }, isVouchedFor) =>
        bus.emit('broadcast', {
          type: asText(type),
          data: recordIn(data),
          from_uid: userId,
          from_display: name,
          isVouchedFor,
        }),
    };

  function personOf(userId: string, otherwise = 'Member'): Person {
    // This `seat` hides the outer function of the same name. Because of `||`, an empty name or
    // colour counts as none: the seat comes first, then the person's presence, then the fallback.
    const [seat, known] = [seatOf(userId), present.get(userId)];
    return {
      name: seat?.display_name || known?.name || otherwise,
      color: seat?.color || known?.color || GREY,
    };
  }

  /** The service names the sender. Where it can't, there is only what the message says. */
  function onHeard(event: Broadcast, payload: unknown, sender: string | undefined): void {
    const said = recordIn(payload);
    // `tool_event` carries its sender as `from_uid`, the messages about locks and verses as
    // `userId`.
    const userId = sender ?? asText(said.userId ?? said.from_uid);
    hear[event](said, { userId, ...personOf(userId, 'A participant') }, sender !== undefined);
  }

  return {
    open(client: SupabaseClient, { session, participant }: Attendance): void {
      // Set before the line opens, so that what is said meanwhile is queued and not dropped.
      waiting = [];
      line = createLine<Broadcast>(client, {
        channel: `collab:${session.id}:live`,
        isPrivate: true,
        presence: {
          key: participant.user_id,
          own: ownPresence,
          onChange: (pages) =>
            setPresent(new Map([...pages].map(([userId, said]) => [userId, presenceOf(userId, said)]))),
        },
        broadcasts: { events: BROADCASTS, onHeard },
        onConnected: connected,
        onFailure(status) {
          // The line and the list of people stay, so that `connected` can take up again without
          // another `open`.
          isConnected = false;
          waiting = undefined;
          bus.emit('disconnected', {});
          console.warn('[QvCollab] Realtime channel error:', status, '— reconnecting in 3s');
        },
      });
      line.open();
    },
    close(): void {
      line?.close();
      line = undefined;
      waiting = undefined;
      isConnected = false;
      present = new Map();
      context = '';
      passage = '';
      locks.clear();
    },
    isConnected: () => isConnected,
    // Has to be said before `close`, after which `send` has neither a line nor a queue. The same
    // goes for a renewed code.
    announceEnd: () => send('session_ended', {}),
    announceCode: () => send('code_renewed', {}),

    presenceList: () => [...present.values()],
    personOf,
    setContext(tool: string, contextType: string, contextKey: string, selected = ''): void {
      // A type "verse" and a key "John 1:14" give "verse:John 1:14".
      const next = `${contextType}:${contextKey}`;
      // Tools also say it when they have merely drawn anew, and they draw anew when somebody's context changes.
      if (next === context && selected === passage) return;
      // `ownPresence` reads both, so they are set before the presence is published and the user's
      // entry renewed. Without a line nothing is published, but the values stay for later.
      context = next;
      passage = selected;
      line?.publishPresence();
      putOwnEntry();
      bus.emit('my_context_changed', { tool, contextType, contextKey });
    },

    // Has to be repeated while the user writes: a sweep every 3 seconds removes locks older than
    // 12, so one that isn't renewed is gone after about 15. Document "d" and section "s" give the
    // key "d/s", which `releaseSection` has to build in the same way.
    lockSection(docId: string, sectionId: string): void {
      if (!canSpeak()) return;
      const { userId, name, color } = ownFace(seat()?.participant);
      const key = `${docId}/${sectionId}`;
      send('section_lock', { sectionId: key, userId, name, color, release: false });
      locks.take(key, { userId, name, color });
    },
    releaseSection(docId: string, sectionId: string): void {
      if (!canSpeak()) return;
      const userId = ownId() ?? '';
      const key = `${docId}/${sectionId}`;
      send('section_lock', { sectionId: key, userId, release: true });
      locks.release(key, userId);
    },

    broadcastVerseInsert(insert: Partial<VerseInsert>): void {
      // `insert` comes last, so its fields win over the two before it. Receivers name the sender
      // by `personOf` all the same.
      send('verse_insert', { userId: ownId(), byName: ownName(), ...insert });
    },
    broadcastVerseSync(book: string, chapter: number, verse: number): void {
      const byColor = seat()?.participant.color ?? '';
      send('verse_sync', { userId: ownId(), book, chapter, verse, byName: ownName(), byColor });
    },
    broadcast(type: string, data: object = {}): void {
      if (!canSpeak()) return;
      const event: ToolEvent = {
        type,
        data: data as ToolEvent['data'],
        from_uid: ownId() ?? '',
        from_display: ownName(),
        isVouchedFor: true,
      };
      // The user's own page hears the event too, in the form in which `hear` passes on those of
      // others.
      bus.emit('broadcast', event);
      send('tool_event', event);
    },
  };
}

/** All that matters of who is there: the times change by themselves. */
function essence(present: Map<string, PresencePayload>): string {
  // Compared as text, so the order of the people counts: two entries that swap places are a
  // change, while times of 1000 and 2000 both become 0 and are none.
  return JSON.stringify([...present.values()].map((entry) => ({ ...entry, ts: 0 })));
}
