import { once } from 'node:events';
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import { type AddressInfo, createServer as createDoor, type Server as Door } from 'node:net';
import { join } from 'node:path';
import { setTimeout as delay } from 'node:timers/promises';
import { isLoopbackHost } from '../app/host/loopback';
import { MOST_SIGN_UPS } from './auth/accounts';
import { authService } from './auth/auth';
import { createEntrance } from './auth/entrance';
import { Guesses } from './auth/guesses';
import { PASSWORD_COST, Passwords } from './auth/passwords';
import type { Backend } from './backend';
import { Database } from './database/database';
import { keepCopy, needsCopy, openFolder } from './database/folder';
import { keepOnDisk } from './database/on-disk';
import type { Watchdog } from './database/watchdog';
import { functionService } from './functions/functions';
import {
  type Answer,
  allowPages,
  Call,
  claimsOf,
  isLoopback,
  MAX_BODY_BYTES,
  Refusal,
  refusalOf,
  type Service,
  SMALL_BODY_BYTES,
  send,
} from './http';
import { identityOf } from './identity';
import { type BackendKeys, backendKeys } from './keys';
import { Memory } from './memory';
import { Outbox } from './outbox';
import { createRealtime, LONGEST_BROADCAST } from './realtime/realtime';
import { readCatalog } from './rest/catalog';
import { restService } from './rest/rest';
import { removeOrphans, storageService } from './storage';
import { type Claims, readToken } from './tokens';

const UPKEEP_MINUTES = 5;
/** Until there is a copy, a power cut may cost all accounts. At first, other things keep the machine busy. */
const FIRST_UPKEEP_SECONDS = 30;
/** A copy of the database that fails, as for want of room, would fail again at once. */
const COPY_RETRY_MINUTES = 60;

export interface BackendOptions {
  port: number;
  /** Holds everything: keys, database, files and mails. */
  dataFolder: string;
  /** Whether an account counts only once its owner has opened a link in a mail. */
  confirmSignUps?: boolean;
  /** Tests lower it: they make hundreds of accounts that guard nothing. */
  passwordCost?: number;
  /** Within a few minutes. */
  mostSignUps?: number;
  /** The database stays closed so long, unless somebody asks: opening it keeps every core busy. */
  holdBackMs?: number;
  log?: (line: string) => void;
  /** Is told when the database has broken down: every request fails from then on. */
  onBroken?: (error: Error) => void;
  /** Ends the process when a user's statement never ends; whoever starts it again has to be there. */
  watchdog?: Watchdog;
  /** An open database, in place of the one in the data folder. */
  database?: Database;
}

export interface RunningBackend extends BackendKeys {
  origin: string;
  /** By this, pages know the service. */
  identity: string;
  /** Answers at another port of this machine, too, from now on. */
  answerAt(port: number): Promise<void>;
  /** Runs by itself every few minutes. */
  tidy(): Promise<void>;
  close(): Promise<void>;
}

/**
 * Takes the hosted service's place for this machine alone. It listens at once; whoever asks while the database still
 * opens, which takes seconds the first time, waits for the answer.
 */
export async function startBackend(options: BackendOptions): Promise<RunningBackend> {
  const server = createServer();
  await listen(server, options.port);
  const origin = originAt((server.address() as AddressInfo).port);
  const keys = backendKeys(options.dataFolder);
  const identity = identityOf(keys.secret);
  const opening = whenWanted(server, options).then(() => openParts(options, origin, keys));

  server.on('request', (request, response) => {
    if (!isLoopbackHost(request.headers.host)) return send(response, FOREIGN_HOST.answer);
    allowPages(request, response);
    if (request.method === 'OPTIONS') return send(response, { status: 204 });
    const [, challenge] = IDENTITY_CHECK.exec(request.url ?? '') ?? [];
    if (challenge) {
      return send(response, { json: identity.answer(challenge, originAt(request.socket.localPort)) });
    }
    opening
      .then((parts) => answer(request, response, new URL(request.url ?? '/', origin), keys.secret, parts))
      .catch((error) => refusalOf(error).answer)
      .then((result) => send(response, result))
      .catch(() => response.destroy());
  });
  server.on('upgrade', (request, connection, head) => {
    // The server has let go of the connection: a reset that nobody hears would end the process.
    connection.on('error', () => connection.destroy());
    if (!mayOpenSocket(request)) return void connection.end('HTTP/1.1 403 Forbidden\r\n\r\n');
    opening
      .then(({ realtime }) => realtime.connect(request, connection, head))
      .catch(() => connection.destroy());
  });

  const doors = new Map<number, Door>();
  const stopListening = () => {
    for (const door of [server, ...doors.values()]) door.close();
    server.closeAllConnections();
  };
  try {
    const { database, realtime, close } = await opening;
    let nextCopy = 0;
    const tidy = async () => {
      await database.tidy();
      await removeOrphans(database, options.dataFolder);
      const folder = databaseFolder(options);
      if (options.database || !needsCopy(folder) || Date.now() < nextCopy) return;
      nextCopy = Date.now() + COPY_RETRY_MINUTES * 60_000;
      // A damaged database must not take the place of its last sound copy.
      await database.check();
      await keepCopy(folder);
    };
    const complain = (error: Error) => console.error('The database could not be tended:', error.message);
    const upkeep = () => void tidy().catch(complain);
    const first = setTimeout(upkeep, FIRST_UPKEEP_SECONDS * 1000).unref();
    const timer = setInterval(upkeep, UPKEEP_MINUTES * 60_000).unref();
    return {
      ...keys,
      origin,
      identity: identity.publicKey,
      tidy,
      async answerAt(port) {
        if (originAt(port) === origin || doors.has(port)) return;
        const door = createDoor((connection) => server.emit('connection', connection));
        await listen(door, port);
        doors.set(port, door);
      },
      async close() {
        clearTimeout(first);
        clearInterval(timer);
        realtime.close();
        // The port stays taken until the database is closed: two must never have it open.
        await close();
        stopListening();
      },
    };
  } catch (error) {
    stopListening();
    throw error;
  }
}

/** "/identity/<challenge>": what a page asks before all else. */
const IDENTITY_CHECK = /^\/identity\/([\w-]{1,100})$/;

const originAt = (port: number | undefined) => `http://127.0.0.1:${port}`;

async function listen(door: Door, port: number): Promise<void> {
  door.listen(port, '127.0.0.1');
  await once(door, 'listening');
}

async function whenWanted(server: Server, { holdBackMs }: BackendOptions): Promise<void> {
  if (holdBackMs) await Promise.race([once(server, 'request'), once(server, 'upgrade'), delay(holdBackMs)]);
}

const FOREIGN_HOST = new Refusal(403, 'forbidden', 'This service answers to this machine alone.');

/**
 * Keeps foreign pages out: browsers let any page open a socket anywhere, and only say whose it is. Programs name none.
 */
function mayOpenSocket({ headers: { host, origin } }: IncomingMessage): boolean {
  return isLoopbackHost(host) && (origin === undefined || isLoopback(origin));
}

function databaseFolder({ dataFolder }: BackendOptions): string {
  return join(dataFolder, 'database');
}

async function openParts(options: BackendOptions, origin: string, keys: BackendKeys) {
  const { dataFolder, confirmSignUps = false, log = console.log } = options;
  const { mostSignUps = MOST_SIGN_UPS, passwordCost = PASSWORD_COST } = options;
  const database = options.database ?? (await Database.on(await openFolder(databaseFolder(options))));
  // Before anybody is told that something is kept.
  const close = options.database
    ? () => database.close()
    : await keepOnDisk(databaseFolder(options), database);
  if (options.onBroken) database.onBroken = options.onBroken;
  database.watchdog = options.watchdog;
  const catalog = await readCatalog(database);
  const outbox = new Outbox(join(dataFolder, 'outbox'), log);
  const backend: Backend = {
    origin,
    dataFolder,
    keys,
    database,
    catalog,
    outbox,
    entrance: createEntrance({ database, keys, outbox }),
    guesses: new Guesses(),
    confirmSignUps,
    mostSignUps,
    passwords: new Passwords(passwordCost),
  };
  const realtime = await createRealtime(backend);
  const services = new Map<string, Service>([
    ['auth', authService(backend)],
    ['rest', restService(backend)],
    ['realtime', realtime.service],
    ['storage', storageService(backend)],
    ['functions', functionService(backend)],
  ]);
  return { database, realtime, services, memory: new Memory(), close };
}

/** What browsers open by themselves: links in mails, files, and the last save of a page that closes. */
const WITHOUT_KEY =
  /^\/(auth\/v1\/(verify|new-password)|storage\/v1\/object\/(public|sign)|functions\/v1\/(beacon-save|jx-library-url))\b/;

/** What accounts may send to the parts of the service that keep their work, or pass it on. All else is short. */
const LIMITS = new Map([
  ['rest', MAX_BODY_BYTES],
  ['realtime', LONGEST_BROADCAST],
]);

async function answer(
  request: IncomingMessage,
  response: ServerResponse,
  url: URL,
  secret: string,
  { services, memory }: { services: Map<string, Service>; memory: Memory },
): Promise<Answer> {
  const [, name = ''] = url.pathname.split('/');
  const service = services.get(name);
  if (!service) throw new Refusal(404, 'not_found', 'There is nothing at this address.');
  const [, bearer] = /^Bearer (.+)$/i.exec(request.headers.authorization ?? '') ?? [];
  const token = bearer ?? String(request.headers.apikey);
  const claims = WITHOUT_KEY.test(url.pathname)
    ? (readToken(token, secret) ?? NOBODY)
    : claimsOf(token, secret);
  const limit = claims.role === 'anon' ? SMALL_BODY_BYTES : (LIMITS.get(name) ?? SMALL_BODY_BYTES);
  const call = new Call(request, url, claims, memory, limit);
  const result = await service(call).finally(() => call.end());
  memory.keep(claims, result, response);
  return result;
}

const NOBODY: Claims = { role: 'anon', exp: 0 };
