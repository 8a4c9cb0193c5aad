/*
 * Keeps the user's presence in two places: a realtime channel, whose members make up the `online`
 * set that listeners hear of, and a `last_seen` time in the `user_presence` table, renewed by a
 * heartbeat. `init` starts both and `stop` ends the beat and leaves the channel. When the page
 * comes back into sight, both are renewed at once. A channel that drops is given up and joined
 * anew after a pause.
 */
import type { RealtimeChannel } from '@supabase/supabase-js';
import { tellAll } from '../../lib/basics/listeners';
import { connection, hostedClient, ownId } from './client';
import type { OnlineSet, QvFriends } from './types';

const PRESENCE_CHANNEL = 'qv:friends:presence';
/**
 * A third of `ONLINE_TTL_MS`, so a single beat that fails doesn't make the user look offline.
 */
const HB_INTERVAL_MS = 30_000;
/** Whoever reads the table counts a user as online for so long after `last_seen`. */
const ONLINE_TTL_MS = 90_000;
const RECONNECT_MS = 5000;

/** Tells others that the user is here while the page is in sight, and knows who else is. */
export interface Presence extends Pick<QvFriends, 'init' | 'onOnlineChange' | 'getOnlineFriendIds'> {
  stop(): void;
}

export function createPresence(): Presence {
  const listeners = new Set<(online: OnlineSet) => void>();
  let online = new Set<string>();
  let isInitialised = false;
  let channel: RealtimeChannel | undefined;
  /** The client takes a channel of the same name only when the last one has gone. */
  let leaving: Promise<unknown> = Promise.resolve();
  let heartbeat: ReturnType<typeof setInterval> | undefined;
  let reconnection: ReturnType<typeof setTimeout> | undefined;

  const getOnlineFriendIds = (): OnlineSet => Object.fromEntries([...online].map((id) => [id, true]));

  function setOnline(ids: string[]): void {
    // The user's own id is left out, since the channel reports its own member as well.
    online = new Set(ids.filter((id) => id !== ownId()));
    tellAll(listeners, getOnlineFriendIds());
  }

  async function connectPresence(): Promise<void> {
    // The conditions are read only after this wait, because `stop` may have run or another call
    // may have joined by then.
    await leaving;
    const { client, userId } = connection() ?? {};
    if (!client || !isInitialised || channel) return;
    const own = client.channel(PRESENCE_CHANNEL, { config: { private: true, presence: { key: userId } } });
    channel = own;
    // Drops what a channel still reports after it was given up, which would otherwise overwrite
    // the set of its successor.
    const hear = (ids: string[]) => channel === own && setOnline(ids);
    // The presence keys are user ids, as set in the config above. A sync replaces the whole set,
    // while a join or leave changes it by one key.
    own
      .on('presence', { event: 'sync' }, () => hear(Object.keys(own.presenceState())))
      .on('presence', { event: 'join' }, ({ key }) => key !== userId && hear([...online, key]))
      .on('presence', { event: 'leave' }, ({ key }) => hear([...online].filter((id) => id !== key)))
      .subscribe((status) => {
        // Removing a channel reports a status too. `disconnectPresence` has unset `channel` by
        // then, so giving one up on purpose doesn't set off a reconnect.
        if (channel !== own) return;
        // Several bad statuses in a row start one timer only, as `??=` keeps the one that's
        // running.
        if (status !== 'SUBSCRIBED') reconnection ??= setTimeout(reconnect, RECONNECT_MS);
        else if (!document.hidden) track();
      });
  }

  function disconnectPresence(): void {
    const last = channel;
    channel = undefined;
    // Listeners aren't told of this: `stop` does so itself, and after a reconnect the next sync
    // does.
    online = new Set();
    clearTimeout(reconnection);
    reconnection = undefined;
    // The caught failure keeps `leaving` from rejecting, which would end `connectPresence` at its
    // first line.
    if (last) leaving = Promise.resolve(hostedClient()?.removeChannel(last)).catch(() => {});
  }

  function reconnect(): void {
    disconnectPresence();
    void connectPresence();
  }

  function track(): void {
    channel?.track({ userId: ownId(), ts: Date.now() }).catch(() => {});
  }

  document.addEventListener('visibilitychange', () => {
    if (!isInitialised) return;
    if (document.hidden) {
      markOfflineInDB();
      channel?.untrack().catch(() => {});
    } else {
      upsertPresence();
      track();
    }
  });
  window.addEventListener('beforeunload', markOfflineInDB);

  return {
    init() {
      // Without a user id `isInitialised` stays false, so a later call can still start it.
      if (isInitialised || !ownId()) return;
      isInitialised = true;
      void connectPresence();
      upsertPresence();
      heartbeat = setInterval(() => upsertPresence(), HB_INTERVAL_MS);
    },
    stop() {
      isInitialised = false;
      clearInterval(heartbeat);
      disconnectPresence();
      // The set is empty already; this call is there to tell the listeners.
      setOnline([]);
    },
    onOnlineChange(listener) {
      listeners.add(listener);
      // A new listener hears the present state at once and needn't wait for the next change.
      tellAll([listener], getOnlineFriendIds());
      return () => void listeners.delete(listener);
    },
    getOnlineFriendIds,
  };
}

/** Tells the service that the user is here. Nobody waits: the next beat makes up for one that failed. */
function upsertPresence(lastSeen = Date.now()): void {
  const { client, userId } = connection() ?? {};
  const times = { last_seen: new Date(lastSeen).toISOString(), updated_at: new Date().toISOString() };
  // The query goes out only when `then` is called on it, so this last call is what sends it,
  // besides swallowing a failure.
  client
    ?.from('user_presence')
    .upsert({ user_id: userId, ...times })
    .then(undefined, () => {});
}

function markOfflineInDB(): void {
  // Dates `last_seen` back by 2 × 90 s = 180 s, past the time for which a reader still counts the
  // user as online.
  upsertPresence(Date.now() - 2 * ONLINE_TTL_MS);
}
