import type { RealtimeChannel, SupabaseClient } from '@supabase/supabase-js';
import { asText } from '../basics/values';
import { recordIn } from '../store/storage';

export interface LineParts<Event extends string> {
  /** The name under which all who are to meet ask for the channel. */
  channel: string;
  /** Whether the service lets in only whom its rules allow. */
  isPrivate: boolean;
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
  /**
   * What peers send. Each payload is their word: to be checked like all that comes from outside. The sender's user id is
   * the service's, where that tells it.
   */
  broadcasts?: {
    events: readonly Event[];
    onHeard(event: Event, payload: unknown, sender: string | undefined): void;
  };
  /** Asks a channel for what else is to be heard of it, such as the changes of tables. */
  listen?(channel: RealtimeChannel): void;
  onConnecting?(): void;
  onConnected?(): void;
  /** The channel has failed. `status` is the service's name for the reason. */
  onFailure?(status: string): void;
}

/** The pause before each attempt to connect anew. */
const PAUSE_MS = 3000;

/**
 * A way to one's peers through the hosted service: one channel, and another in its place when that one has failed, however
 * long an outage lasts.
 */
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
      own.on('broadcast', { event }, ({ payload, meta }) => {
        if (channel === own) broadcasts?.onHeard(event, payload, asText(recordIn(meta).sender) || undefined);
      });
    }
    parts.listen?.(own);
    own.subscribe((status) => channel === own && (status === 'SUBSCRIBED' ? confirmed() : failed(status)));
  }

  function confirmed(): void {
    // The client also tries again by itself. Where it has got through during the pause, the channel stays.
    stopTimers();
    state = 'connected';
    publishPresence();
    if (presence?.heartbeat) heartbeat = setInterval(publishPresence, presence.heartbeat);
    parts.onConnected?.();
  }

  function failed(status: string): void {
    state = 'waiting';
    pause ??= setTimeout(connect, PAUSE_MS);
    parts.onFailure?.(status);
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
