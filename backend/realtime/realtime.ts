import { randomUUID } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { type WebSocket, WebSocketServer } from 'ws';
import type { Backend } from '../backend';
import { claimsOf, MAX_BODY_BYTES, Refusal, refusalOf, type Service } from '../http';
import { readToken } from '../tokens';
import { Channels, type Member, type Subscription } from './channels';
import { followTables, rowQuery } from './table-changes';

export interface Realtime {
  /** Takes over a connection that asks to become a web socket. */
  connect(request: IncomingMessage, connection: Duplex, head: Buffer): void;
  service: Service;
  close(): void;
}

/** What a client says: the reference comes back with the answer. */
type Message = [joinRef: string, ref: string, topic: string, event: string, payload: Payload];

interface Payload {
  config?: {
    private?: boolean;
    presence?: { key?: string };
    postgres_changes?: Omit<Subscription, 'id'>[];
  };
  access_token?: string;
  event?: string;
  payload?: object;
}

/** Channels with presence, broadcasts and table changes: what stands below /realtime/v1. */
export async function createRealtime(backend: Backend): Promise<Realtime> {
  const { keys } = backend;
  const channels = new Channels();
  await followTables(backend, channels);
  const sockets = new WebSocketServer({ noServer: true, maxPayload: MAX_BODY_BYTES });

  sockets.on('connection', (socket) => {
    socket.on('message', (data: Buffer, isBinary) => {
      try {
        if (isBinary) relayBroadcast(channels, socket, data);
        else answer(backend, channels, socket, JSON.parse(String(data)));
      } catch {
        socket.close(1003, 'The message is malformed.');
      }
    });
    socket.on('error', () => socket.terminate());
    socket.on('close', () => channels.leaveAll(socket));
  });

  return {
    connect(request, connection, head) {
      const { searchParams } = new URL(request.url ?? '/', backend.origin);
      if (readToken(searchParams.get('apikey') ?? '', keys.secret)) {
        sockets.handleUpgrade(request, connection, head, (socket) => sockets.emit('connection', socket));
      } else {
        connection.end('HTTP/1.1 401 Unauthorized\r\n\r\n');
      }
    },
    /** Broadcasts of clients that haven't joined the channel yet. */
    async service(call) {
      if (call.path.join('/') !== 'api/broadcast')
        throw new Refusal(404, 'not_found', 'There is nothing here.');
      const { messages = [] } = await call.json<{
        messages?: { topic: string; event: string; payload: object }[];
      }>();
      for (const { topic, event, payload } of messages) {
        channels.tell(`realtime:${topic}`, 'broadcast', { type: 'broadcast', event, payload });
      }
      return { status: 202 };
    },
    close() {
      for (const socket of sockets.clients) socket.terminate();
    },
  };
}

function answer(backend: Backend, channels: Channels, socket: WebSocket, message: Message): void {
  const [joinRef, ref, topic, event, payload] = message;
  const reply = (status: 'ok' | 'error', response: object = {}) =>
    socket.send(JSON.stringify([joinRef, ref, topic, 'phx_reply', { status, response }]));

  const member = channels.find(topic, socket);
  if (event === 'heartbeat') {
    reply('ok');
  } else if (event === 'phx_join') {
    if (member) channels.leave(topic, member);
    try {
      const newcomer = newMember(backend, socket, payload);
      reply('ok', { postgres_changes: newcomer.subscriptions });
      channels.join(topic, newcomer);
    } catch (error) {
      reply('error', { reason: refusalOf(error).message });
    }
  } else if (!member) {
    reply('error', { reason: 'The channel was not joined.' });
  } else if (event === 'access_token') {
    member.claims = readToken(payload.access_token ?? '', backend.keys.secret) ?? member.claims;
  } else {
    if (event === 'phx_leave') channels.leave(topic, member);
    if (event === 'presence') {
      channels.track(topic, member, payload.event === 'track' ? payload.payload : undefined);
    }
    reply('ok');
  }
}

function newMember({ keys, catalog }: Backend, socket: WebSocket, { config, access_token }: Payload): Member {
  const claims = claimsOf(access_token ?? '', keys.secret);
  if (config?.private) throw new Refusal(403, 'unauthorized', 'There are no private channels.');
  const subscriptions = (config?.postgres_changes ?? []).map((wanted, index) => ({
    ...wanted,
    id: index + 1,
  }));
  // Says now, and not at the first change, that a table or column doesn't exist.
  for (const subscription of subscriptions) rowQuery(catalog, subscription, {});
  return { socket, claims, subscriptions, presenceKey: config?.presence?.key || randomUUID() };
}

/**
 * Broadcasts come in frames of their own: seven bytes (the kind, five lengths, the payload's encoding), then join
 * and message reference, topic, event, notes and payload. They go on to the others without the references.
 */
function relayBroadcast(channels: Channels, socket: WebSocket, frame: Buffer): void {
  const [, joinLength = 0, refLength = 0, topicLength = 0, ...rest] = frame.subarray(0, 7);
  const content = frame.subarray(7 + joinLength + refLength);
  const topic = content.subarray(0, topicLength).toString();
  if (!channels.find(topic, socket)) return;
  channels.relay(topic, Buffer.concat([Buffer.from([4, topicLength, ...rest]), content]), socket);
}
