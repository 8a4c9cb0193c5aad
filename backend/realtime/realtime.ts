import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { type WebSocket, WebSocketServer } from 'ws';
import type { Backend } from '../backend';
import { type Answer, type Call, MAX_BODY_BYTES, Refusal, refuseDeepJson, type Service } from '../http';
import { readToken } from '../tokens';
import { Channels, MOST_UNREAD } from './channels';
import { answer, relayBroadcast } from './messages';
import { requirePrivate, requireRight, rightsOn } from './rights';
import { followTables } from './table-changes';

export interface Realtime {
  /** Takes over a connection that asks to become a web socket. */
  connect(request: IncomingMessage, connection: Duplex, head: Buffer): void;
  service: Service;
  close(): void;
}

/** Channels with presence, broadcasts and table changes: what stands below /realtime/v1. */
export async function createRealtime(backend: Backend): Promise<Realtime> {
  const channels = new Channels();
  await followTables(backend, channels);
  const sockets = new WebSocketServer({ noServer: true, maxPayload: MAX_BODY_BYTES });

  return {
    connect(request, connection, head) {
      const { searchParams } = new URL(request.url ?? '/', backend.origin);
      if (readToken(searchParams.get('apikey') ?? '', backend.keys.secret)) {
        sockets.handleUpgrade(request, connection, head, (socket) => serve(backend, channels, socket));
      } else {
        connection.end('HTTP/1.1 401 Unauthorized\r\n\r\n');
      }
    },
    service: (call) => broadcast(backend, channels, call),
    close() {
      for (const socket of sockets.clients) socket.terminate();
    },
  };
}

function serve(backend: Backend, channels: Channels, socket: WebSocket): void {
  // A join waits for the database, and nothing may overtake it, least of all the socket's end.
  let turn = Promise.resolve();
  const inTurn = (work: () => void | Promise<void>) => {
    turn = turn.then(work).catch(() => socket.close(1003, 'The message is malformed.'));
  };
  socket.on('message', (data: Buffer, isBinary) =>
    inTurn(() => {
      // Whoever asks on and on has to read the answers.
      if (socket.bufferedAmount > MOST_UNREAD) return socket.terminate();
      channels.dismissExpired();
      if (isBinary) return relayBroadcast(channels, socket, data);
      const text = String(data);
      refuseDeepJson(text);
      return answer(backend, channels, socket, JSON.parse(text));
    }),
  );
  socket.on('error', () => socket.terminate());
  socket.on('close', () => inTurn(() => channels.leaveAll(socket)));
}

interface Broadcast {
  topic: string;
  event: string;
  payload: object;
  private?: boolean;
}

/** Broadcasts of clients that haven't joined the channel yet. */
async function broadcast({ database }: Backend, channels: Channels, call: Call): Promise<Answer> {
  if (call.path.join('/') !== 'api/broadcast') throw new Refusal(404, 'not_found', 'There is nothing here.');
  const { messages = [] } = await call.json<{ messages?: Broadcast[] }>();
  for (const message of messages) {
    const { event, payload } = message;
    const topic = `realtime:${message.topic}`;
    requirePrivate(message.private);
    requireRight(await rightsOn(database, topic, call.claims), 'broadcast');
    channels.dismissExpired();
    channels.tell(topic, 'broadcast', { type: 'broadcast', event, payload });
  }
  return { status: 202 };
}
