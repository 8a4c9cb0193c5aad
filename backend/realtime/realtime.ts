import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { type WebSocket, WebSocketServer } from 'ws';
import type { Backend } from '../backend';
import { MAX_BODY_BYTES, refuseDeepJson, type Service } from '../http';
import { readToken } from '../tokens';
import { broadcast, relayBroadcast } from './broadcasts';
import { Channels, MOST_UNREAD } from './channels';
import { answer, reviewRights } from './messages';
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
  // Row rules are asked when somebody joins. Where a right ends later, the database says on which channel.
  await backend.database.listen('channel_rights', (name) => {
    reviewRights(backend, channels, `realtime:${name}`).catch((error) =>
      console.error("A channel's rights weren't asked again:", error.message),
    );
  });
  await backend.database.listen('ended_sign_ins', (id) => channels.dismissSignIn(id));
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
