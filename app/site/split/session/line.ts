import type { RealtimeChannel, SupabaseClient } from '@supabase/supabase-js';
import { isRecord } from '../../lib/store/storage';

const HB_MS = 8000;
const MAX_RECONNECT = 3;
const RECONNECT_DELAY = 3000;
const BROADCASTS = ['verse_nav', 'chat_msg', 'csbus'] as const;

export type Broadcast = (typeof BROADCASTS)[number];

export interface LineListener {
  /** What the user tells the others of themselves. */
  presence(): object;
  onConnecting(): void;
  onConnected(): void;
  /** The channel has failed. `status` is the service's name for the reason. */
  onFailure(status: string): void;
  /** The last attempt to connect has failed, too, and there will be no other. */
  onLost(): void;
  /** Tells who is there, by their keys. */
  onPresence(present: Map<string, unknown>): void;
  onBroadcast(event: Broadcast, payload: Record<string, unknown>): void;
}

/** A session's way to its peers: one channel, and another in its place when that one has failed. */
export interface Line {
  open(): void;
  /** False while there is no connection. */
  send(event: Broadcast, payload: object): boolean;
  publishPresence(): void;
  close(): void;
}

/** Fulfils when the last channel has gone: only then does the client give out another of the same name. */
let leaving: Promise<unknown> = Promise.resolve();

export function createLine(client: SupabaseClient, code: string, key: string, listener: LineListener): Line {
  let channel: RealtimeChannel | undefined;
  let state: 'waiting' | 'connected' | 'closed' = 'waiting';
  /** How often connecting was tried since the channel last worked. */
  let attempts = 0;
  let pause: ReturnType<typeof setTimeout> | undefined;
  let heartbeat: ReturnType<typeof setInterval> | undefined;

  async function connect(): Promise<void> {
    dropChannel();
    listener.onConnecting();
    await leaving;
    if (state === 'closed') return;
    const own = client.channel(`split-costudy:${code}:live`, {
      config: { private: true, presence: { key } },
    });
    channel = own;
    own.on('presence', { event: 'sync' }, () => {
      const present = Object.entries(own.presenceState());
      if (channel === own) listener.onPresence(new Map(present.map(([name, [first]]) => [name, first])));
    });
    for (const event of BROADCASTS) {
      own.on('broadcast', { event }, ({ payload }) => {
        if (channel === own && isRecord(payload)) listener.onBroadcast(event, payload);
      });
    }
    own.subscribe((status) => channel === own && (status === 'SUBSCRIBED' ? confirmed() : failed(status)));
  }

  function confirmed(): void {
    // The client also tries again by itself. Where it has got through during the pause, the channel stays.
    stopTimers();
    state = 'connected';
    attempts = 0;
    publishPresence();
    heartbeat = setInterval(publishPresence, HB_MS);
    listener.onConnected();
  }

  function failed(status: string): void {
    state = 'waiting';
    const isLost = pause === undefined && attempts === MAX_RECONNECT;
    if (pause === undefined && !isLost) {
      attempts += 1;
      pause = setTimeout(connect, RECONNECT_DELAY);
    }
    listener.onFailure(status);
    if (isLost) listener.onLost();
  }

  function publishPresence(): void {
    if (state === 'connected') channel?.track(listener.presence()).catch(() => {});
  }

  function stopTimers(): void {
    clearTimeout(pause);
    clearInterval(heartbeat);
    pause = undefined;
  }

  function dropChannel(): void {
    const last = channel;
    channel = undefined;
    stopTimers();
    if (last) leaving = client.removeChannel(last).catch(() => {});
  }

  return {
    open: () => void connect(),
    publishPresence,
    send(event, payload) {
      if (state !== 'connected') return false;
      channel?.send({ type: 'broadcast', event, payload }).catch(() => {});
      return true;
    },
    close() {
      state = 'closed';
      dropChannel();
    },
  };
}
