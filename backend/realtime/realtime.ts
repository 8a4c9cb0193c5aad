import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { setTimeout as delay } from 'node:timers/promises';
import { type WebSocket, WebSocketServer } from 'ws';
import type { Backend } from '../backend';
import { arrival, refuseUnwieldyJson, type Service } from '../http';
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

/** Who somebody is, what they follow, and what they tell of themselves. */
const LONGEST_TEXT = 128 * 1024;
const MOST_MEMBERS = 2000;
/**
 * How long a message holds back the next ones of its connection, and how much of that a page has free: it says much when it
 * opens, and later something now and then. Broadcasts have their own measure.
 */
const EACH_TAKES_MS = 20;
const KILOBYTE_TAKES_MS = 5;
const FREE_MS = 1000;
/** A whole text in which many write, with all that was ever deleted in it. */
export const LONGEST_BROADCAST = 4 * 1024 * 1024;
/** So many connections may be on no channel: a page joins its own at once. */
const MOST_STRANGERS = 100;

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
  const sockets = new WebSocketServer({ noServer: true, maxPayload: LONGEST_BROADCAST });

  return {
    connect(request, connection, head) {
      const { searchParams } = new URL(request.url ?? '/', backend.origin);
      if (readToken(searchParams.get('apikey') ?? '', backend.keys.secret)) {
        const members = channels.sockets();
        const strangers = [...sockets.clients].filter(
          (socket) => socket.readyState === socket.OPEN && !members.has(socket),
        );
        if (strangers.length >= MOST_STRANGERS) strangers[0]?.terminate();
        sockets.handleUpgrade(request, connection, head, (socket) => {
          boundArrivals(channels, socket, connection);
          serve(backend, channels, socket);
        });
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

/** A message that never ends would stay in memory, and only members of a channel have anything long to say. */
function boundArrivals(channels: Channels, socket: WebSocket, connection: Duplex): void {
  let bytes = 0;
  let end: (() => void) | undefined;
  // Before the socket itself reads them, and says that a message is whole.
  connection.prependListener('data', ({ length }: Buffer) => {
    bytes += length;
    end ??= arrival(0, () => socket.terminate());
    if (bytes > LONGEST_TEXT && !channels.sockets().has(socket)) socket.terminate();
  });
  const begin = () => {
    end?.();
    end = undefined;
    bytes = 0;
  };
  socket.on('message', begin);
  socket.on('ping', begin);
  socket.on('close', begin);
}

function serve(backend: Backend, channels: Channels, socket: WebSocket): void {
  // A join waits for the database, and nothing may overtake it, least of all the socket's end.
  let turn = Promise.resolve();
  let waiting = 0;
  /** When all that was said would have been, one thing after the other. */
  let due = 0;
  const slowDown = async (bytes: number) => {
    const now = performance.now();
    due = Math.max(due, now) + EACH_TAKES_MS + (bytes / 1024) * KILOBYTE_TAKES_MS;
    const early = due - now - FREE_MS;
    if (early > 0 && socket.readyState === socket.OPEN) await delay(early);
  };
  const inTurn = (work: () => void | Promise<void>) => {
    // Meanwhile what else is sent waits with its sender.
    waiting++;
    socket.pause();
    turn = turn
      .then(work)
      .catch(() => socket.close(1003, 'The message is malformed.'))
      .then(() => {
        if (--waiting === 0) socket.resume();
      });
  };
  socket.on('message', (data: Buffer, isBinary) =>
    inTurn(async () => {
      // Whoever asks on and on has to read the answers.
      if (socket.bufferedAmount > MOST_UNREAD) return socket.terminate();
      channels.dismissExpired();
      const isPassedOn = isBinary && relayBroadcast(channels, socket, data);
      if (!isPassedOn) await slowDown(data.length);
      if (isBinary) return;
      if (data.length > LONGEST_TEXT) return socket.close(1009, 'The message is too long.');
      const text = String(data);
      refuseUnwieldyJson(text, MOST_MEMBERS);
      return answer(backend, channels, socket, JSON.parse(text));
    }),
  );
  socket.on('error', () => socket.terminate());
  socket.on('close', () => inTurn(() => channels.leaveAll(socket)));
}
