import { randomUUID } from 'node:crypto';
import type { WebSocket } from 'ws';
import type { Backend } from '../backend';
import { claimsOf, Refusal, refusalOf, unsupported } from '../http';
import type { Channels, Member, Subscription } from './channels';
import { refuseOtherUser, requirePrivate, requireRight, rightsOn, usersIn } from './rights';
import { checkSubscription } from './table-changes';

/** What a client says: the reference comes back with the answer. */
type Message = [joinRef: string, ref: string, topic: string, event: string, payload: Payload];

interface Payload {
  config?: {
    private?: boolean;
    broadcast?: { self?: boolean; ack?: boolean; replay?: object };
    presence?: { key?: string };
    postgres_changes?: Omit<Subscription, 'id'>[];
  };
  access_token?: string;
  event?: string;
  payload?: Record<string, unknown>;
}

/** Does what a client asks for, and tells it whether that went well. */
export async function answer(
  backend: Backend,
  channels: Channels,
  socket: WebSocket,
  [joinRef, ref, topic, event, payload]: Message,
): Promise<void> {
  const reply = (status: 'ok' | 'error', response: object = {}) =>
    socket.send(JSON.stringify([joinRef, ref, topic, 'phx_reply', { status, response }]));

  const member = channels.find(topic, socket);
  try {
    if (event === 'phx_join') {
      if (member) channels.leave(topic, member);
      const newcomer = await newMember(backend, channels, socket, topic, payload);
      refuseTooMany(channels, newcomer);
      reply('ok', { postgres_changes: newcomer.subscriptions });
      return channels.join(topic, newcomer);
    }
    if (event === 'heartbeat') return reply('ok');
    if (!member) throw new Refusal(400, 'not_joined', 'The channel was not joined.');
    if (event === 'phx_leave') channels.leave(topic, member);
    else if (event === 'presence') {
      const state = stateOf(member, payload, channels.statesBeside(member, topic));
      channels.refuseFlood(member.claims, JSON.stringify(state ?? {}).length);
      channels.track(topic, member, state);
    } else if (event !== 'access_token') throw unsupported(`the message "${event}"`);
    else {
      channels.refuseFlood(member.claims);
      if (!(await renew(backend, topic, member, payload))) channels.dismiss(topic, member);
    }
    reply('ok');
  } catch (error) {
    reply('error', { reason: refusalOf(error).message });
  }
}

/** For each change, the database is asked about each of these. A user's page follows some ten tables. */
const MOST_SUBSCRIPTIONS = 100;
const MOST_CHANNELS = 200;
/** Each page of a user has one. */
const MOST_CONNECTIONS = 50;

/** On whatever channels, and from however many devices: one user mustn't hold up everybody's news. */
function refuseTooMany(channels: Channels, newcomer: Member): void {
  const others = [...channels.all()].map(([, member]) => member);
  const own = others.filter(({ claims }) => claims.sub === newcomer.claims.sub);
  const subscriptions = [newcomer, ...own].flatMap((member) => member.subscriptions);
  const { size } = new Set([newcomer, ...own].map(({ socket }) => socket));
  if (own.length < MOST_CHANNELS && size <= MOST_CONNECTIONS && subscriptions.length <= MOST_SUBSCRIPTIONS)
    return;
  throw new Refusal(429, 'too_many_channels', 'You follow too much at once.');
}

const LONGEST_TOPIC = 200;

async function newMember(
  { keys, catalog, database }: Backend,
  channels: Channels,
  socket: WebSocket,
  topic: string,
  { config = {}, access_token = '' }: Payload,
): Promise<Member> {
  const claims = claimsOf(access_token, keys.secret);
  channels.refuseFlood(claims);
  if (topic.length > LONGEST_TOPIC)
    throw new Refusal(413, 'too_large', 'The name of the channel is too long.');
  requirePrivate(config.private);
  const { self, ack, replay } = config.broadcast ?? {};
  if (self || ack || replay) throw unsupported('broadcasts that come back, are confirmed or replayed');
  const rights = await rightsOn(database, topic, claims);
  const { key } = config.presence ?? {};
  if (key && key !== claims.sub)
    throw new Refusal(403, 'unauthorized', 'Others see you under your own id, and no other name.');
  if ((config.postgres_changes?.length ?? 0) > MOST_SUBSCRIPTIONS)
    throw new Refusal(429, 'too_many_channels', 'You follow too much at once.');
  // Nothing else of what is asked for stays in memory.
  const subscriptions = (config.postgres_changes ?? []).map(
    ({ event, schema, table, filter, select }, index) => ({
      id: index + 1,
      event,
      schema,
      table,
      filter,
      select,
    }),
  );
  for (const subscription of subscriptions) checkSubscription(catalog, subscription);
  return { socket, claims, rights, subscriptions, presenceKey: key || randomUUID() };
}

/** Of all that a user's connections tell of themselves on one channel. */
const LONGEST_STATES = 64 * 1024;

/** What a member says of itself from now on, if anything. */
function stateOf(
  { claims, rights }: Member,
  { event, payload = {} }: Payload,
  others: object[],
): object | undefined {
  if (event !== 'track') return undefined;
  requireRight(rights, 'presence');
  // Everybody who joins is told all of them.
  if (JSON.stringify([payload, ...others]).length > LONGEST_STATES)
    throw new Refusal(413, 'too_large', 'The presence is too large.');
  for (const name of usersIn(payload)) refuseOtherUser(name, claims);
  return payload;
}

/** Whether the member may stay with its new token: it has to be the same user's, and is judged anew. */
async function renew(
  { keys, database }: Backend,
  topic: string,
  member: Member,
  { access_token = '' }: Payload,
): Promise<boolean> {
  try {
    const claims = claimsOf(access_token, keys.secret);
    if (claims.sub !== member.claims.sub) return false;
    Object.assign(member, { claims, rights: await rightsOn(database, topic, claims) });
    return true;
  } catch {
    return false;
  }
}

/** Asks again what everybody may do on a channel. Whoever may no longer listen is off it. */
export async function reviewRights({ database }: Backend, channels: Channels, topic: string): Promise<void> {
  for (const member of channels.on(topic)) {
    try {
      member.rights = await rightsOn(database, topic, member.claims);
    } catch {
      channels.dismiss(topic, member);
    }
  }
}
