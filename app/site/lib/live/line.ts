import type { RealtimeChannel, SupabaseClient } from '@supabase/supabase-js';

export interface LineParts<Event extends string> {
  /** The name under which all who are to meet ask for the channel. */
  channel: string;
  /** Whether the service lets in only whom its rules allow. */
  isPrivate: boolean;
  /** The pause before each attempt to connect anew, and how many of them may fail in a row. */
  reconnection: { pause: number; attempts: number };
  presence?: {
    /** The user's name among those present. Several pages of one key are one. */
    key: string;
    /** What the user tells the others of themselves. */
    own(): object;
    /** How often that is told anew, in milliseconds; else only when it has changed. */
    heartbeat?: number;
    /** Tells who is there, by their keys, with what each of their pages says. */
    onChange(present: Map<string, unknown[]>): void;
  };
  /** What peers send. Each payload is their word: to be checked like all that comes from outside. */
  broadcasts?: { events: readonly Event[]; onHeard(event: Event, payload: unknown): void };
  /** Asks a channel for what else is to be heard of it, such as the changes of tables. */
  listen?(channel: RealtimeChannel): void;
  onConnecting?(): void;
  onConnected?(): void;
  /** The channel has failed. `status` is the service's name for the reason. */
  onFailure?(status: string): void;
  /** The last attempt to connect has failed, too, and there will be no other. */
  onLost?(): void;
}

/** A way to one's peers through the hosted service: one channel, and another in its place when that one has failed. */
export interface Line<Event extends string> {
  open(): void;
  /** False while there is no connection. */
  send(event: Event, payload: object): boolean;
  publishPresence(): void;
  close(): void;
}

declare global {
  interface Window {
    /**
     * The channels that are being given up, by name: the client gives out one of the same name anew only when the last
     * has gone. Each script carries its own copy of this code, but they share the client.
     */
    __qvLeavingChannels?: Map<string, Promise<unknown>>;
  }
}

export function createLine<Event extends string>(
  client: SupabaseClient,
  parts: LineParts<Event>,
): Line<Event> {
  const { presence, broadcasts } = parts;
  let channel: RealtimeChannel | undefined;
  let state: 'waiting' | 'connected' | 'closed' = 'waiting';
  /** How often connecting was tried since the channel last worked. */
  let attempts = 0;
  let pause: ReturnType<typeof setTimeout> | undefined;
  let heartbeat: ReturnType<typeof setInterval> | undefined;

  async function connect(): Promise<void> {
    dropChannel();
    parts.onConnecting?.();
    await window.__qvLeavingChannels?.get(parts.channel);
    if (state === 'closed') return;
    const own = client.channel(parts.channel, {
      config: { private: parts.isPrivate, ...(presence && { presence: { key: presence.key } }) },
    });
    channel = own;
    if (presence) {
      own.on('presence', { event: 'sync' }, () => {
        if (channel === own) presence.onChange(new Map(Object.entries(own.presenceState())));
      });
    }
    for (const event of broadcasts?.events ?? []) {
      own.on('broadcast', { event }, ({ payload }) => {
        if (channel === own) broadcasts?.onHeard(event, payload);
      });
    }
    parts.listen?.(own);
    own.subscribe((status) => channel === own && (status === 'SUBSCRIBED' ? confirmed() : failed(status)));
  }

  function confirmed(): void {
    // The client also tries again by itself. Where it has got through during the pause, the channel stays.
    stopTimers();
    state = 'connected';
    attempts = 0;
    publishPresence();
    if (presence?.heartbeat) heartbeat = setInterval(publishPresence, presence.heartbeat);
    parts.onConnected?.();
  }

  function failed(status: string): void {
    state = 'waiting';
    const isLost = pause === undefined && attempts === parts.reconnection.attempts;
    if (pause === undefined && !isLost) {
      attempts += 1;
      pause = setTimeout(connect, parts.reconnection.pause);
    }
    parts.onFailure?.(status);
    if (isLost) parts.onLost?.();
  }

  function publishPresence(): void {
    if (presence && state === 'connected') channel?.track(presence.own()).catch(() => {});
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
    if (!last) return;
    window.__qvLeavingChannels ??= new Map();
    window.__qvLeavingChannels.set(
      parts.channel,
      client.removeChannel(last).catch(() => {}),
    );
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
