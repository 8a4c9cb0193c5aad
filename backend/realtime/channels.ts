import type { WebSocket } from 'ws';
import { Refusal } from '../http';
import type { Claims } from '../tokens';
import type { Rights } from './rights';

/** One client on one channel. */
export interface Member {
  socket: WebSocket;
  claims: Claims;
  rights: Rights;
  /** The name under which others see this client's state. */
  presenceKey: string;
  /** What the client tells of itself, while it tells anything. */
  state?: PresenceState;
  subscriptions: Subscription[];
}

interface PresenceState {
  phx_ref: string;
  [member: string]: unknown;
}

/** The changes of a table that a client wants to hear of. */
export interface Subscription {
  id: number;
  event: '*' | 'INSERT' | 'UPDATE' | 'DELETE';
  schema: string;
  table: string;
  /** "session_id=eq.7" */
  filter?: string;
  select?: string[];
}

/** So much may wait for a user who doesn't read it, on all connections together. */
export const MOST_UNREAD = 16 * 1024 * 1024;
/** What a connection that is read from may have waiting at any moment. */
const USUAL_UNREAD = 64 * 1024;

/** What a user may send to others at once, and how much of that comes back each second. */
const MOST_SENT = 8 * 1024 * 1024;
const MORE_EACH_SECOND = 1024 * 1024;
/** Even a short message is work for everybody on the channel. */
const LEAST_COUNTED = 8 * 1024;

/** Who is on which channel, and who is told what. Channels begin and end with their members. */
export class Channels {
  private readonly members = new Map<string, Set<Member>>();
  private changes = 0;
  /** What each user has sent lately, in bytes. */
  private readonly sent = new Map<string | undefined, { bytes: number; at: number }>();

  *all(): Iterable<[topic: string, member: Member]> {
    for (const [topic, members] of this.members) for (const member of members) yield [topic, member];
  }

  /** The connections that are on any channel. */
  sockets(): Set<WebSocket> {
    return new Set([...this.all()].map(([, { socket }]) => socket));
  }

  find(topic: string, socket: WebSocket): Member | undefined {
    return this.on(topic).find((member) => member.socket === socket);
  }

  join(topic: string, member: Member): void {
    this.members.set(topic, (this.members.get(topic) ?? new Set()).add(member));
    const present = this.on(topic).filter(({ state }) => state);
    this.send(member, topic, 'presence_state', grouped(present));
  }

  leave(topic: string, member: Member): void {
    this.track(topic, member, undefined);
    const members = this.members.get(topic);
    members?.delete(member);
    if (members?.size === 0) this.members.delete(topic);
  }

  /** Takes a member off the channel. Its client tries to join again, with the token that it has by then. */
  dismiss(topic: string, member: Member): void {
    this.leave(topic, member);
    this.send(member, topic, 'phx_error', {});
  }

  dismissExpired(): void {
    for (const [topic, member] of [...this.all()]) {
      if (member.claims.exp < Date.now() / 1000) this.dismiss(topic, member);
    }
  }

  leaveAll(socket: WebSocket): void {
    for (const [topic, member] of [...this.all()]) if (member.socket === socket) this.leave(topic, member);
  }

  /** Tells everyone on the channel, the client itself included, what it now says of itself. */
  track(topic: string, member: Member, state: object | undefined): void {
    const leaves = member.state ? grouped([member]) : {};
    member.state = state && { ...state, phx_ref: String(++this.changes) };
    const joins = member.state ? grouped([member]) : {};
    if (member.state || Object.keys(leaves).length > 0) this.tell(topic, 'presence_diff', { joins, leaves });
  }

  tell(topic: string, event: string, payload: object): void {
    for (const member of this.on(topic)) this.send(member, topic, event, payload);
  }

  send(member: Member, topic: string, event: string, payload: object): void {
    this.pass(member, JSON.stringify([null, null, topic, event, payload]));
  }

  /** Whether a user may send so much now. Whoever speaks on and on would leave the others no room. */
  maySend({ sub }: Claims, length: number): boolean {
    const at = Date.now();
    const last = this.sent.get(sub) ?? { bytes: 0, at };
    const waiting = Math.max(last.bytes - ((at - last.at) / 1000) * MORE_EACH_SECOND, 0);
    const bytes = waiting + Math.max(length, LEAST_COUNTED);
    const isAllowed = bytes <= MOST_SENT;
    this.sent.set(sub, { bytes: isAllowed ? bytes : waiting, at });
    return isAllowed;
  }

  /** Refuses what would be more than that: each is a question to the database, or work for the others. */
  refuseFlood(claims: Claims, length = 0): void {
    if (!this.maySend(claims, length))
      throw new Refusal(429, 'too_many_requests', 'You send too much at once.');
  }

  /** Takes everybody off who has joined by a sign-in that has ended. */
  dismissSignIn(id: string): void {
    for (const [topic, member] of [...this.all()]) {
      if (member.claims.session_id === id) this.dismiss(topic, member);
    }
  }

  /** Passes a message on to everyone else. */
  relay(topic: string, message: Buffer, sender: WebSocket): void {
    for (const member of this.on(topic)) if (member.socket !== sender) this.pass(member, message);
  }

  /** Sends to whoever reads. The connection of others ends, or what they leave unread would fill the memory. */
  private pass({ socket, claims }: Member, message: string | Buffer): void {
    if (socket.bufferedAmount > USUAL_UNREAD && this.unreadBy(claims.sub) > MOST_UNREAD) socket.terminate();
    else socket.send(message);
  }

  private unreadBy(userId: string | undefined): number {
    const own = [...this.all()].filter(([, { claims }]) => claims.sub === userId);
    const sockets = [...new Set(own.map(([, { socket }]) => socket))];
    return sockets
      .filter(({ readyState, OPEN }) => readyState === OPEN)
      .reduce((sum, { bufferedAmount }) => sum + bufferedAmount, 0);
  }

  /** What a user's other connections tell of themselves on the channel. */
  statesBeside({ socket, claims }: Member, topic: string): PresenceState[] {
    const others = this.on(topic).filter(
      (other) => other.socket !== socket && other.claims.sub === claims.sub,
    );
    return others.flatMap(({ state }) => state ?? []);
  }

  on(topic: string): Member[] {
    return [...(this.members.get(topic) ?? [])];
  }
}

/** What members tell of themselves, by their names. Several may be present under one: all windows of a user. */
function grouped(members: Member[]): Record<string, { metas: PresenceState[] }> {
  const groups = new Map<string, { metas: PresenceState[] }>();
  for (const { presenceKey, state } of members) {
    if (state) groups.set(presenceKey, { metas: [...(groups.get(presenceKey)?.metas ?? []), state] });
  }
  return Object.fromEntries(groups);
}
