import type { WebSocket } from 'ws';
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

/** Who is on which channel, and who is told what. Channels begin and end with their members. */
export class Channels {
  private readonly members = new Map<string, Set<Member>>();
  private changes = 0;

  *all(): Iterable<[topic: string, member: Member]> {
    for (const [topic, members] of this.members) for (const member of members) yield [topic, member];
  }

  find(topic: string, socket: WebSocket): Member | undefined {
    return this.on(topic).find((member) => member.socket === socket);
  }

  join(topic: string, member: Member): void {
    this.members.set(topic, (this.members.get(topic) ?? new Set()).add(member));
    const present = this.on(topic).filter(({ state }) => state);
    send(member, topic, 'presence_state', grouped(present));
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
    send(member, topic, 'phx_error', {});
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
    for (const member of this.on(topic)) send(member, topic, event, payload);
  }

  /** Passes a message on to everyone else. */
  relay(topic: string, message: Buffer, sender: WebSocket): void {
    for (const { socket } of this.on(topic)) if (socket !== sender) socket.send(message);
  }

  private on(topic: string): Member[] {
    return [...(this.members.get(topic) ?? [])];
  }
}

export function send({ socket }: Member, topic: string, event: string, payload: object): void {
  socket.send(JSON.stringify([null, null, topic, event, payload]));
}

/** What members tell of themselves, by their names. Several may be present under one: all windows of a user. */
function grouped(members: Member[]): Record<string, { metas: PresenceState[] }> {
  const groups = new Map<string, { metas: PresenceState[] }>();
  for (const { presenceKey, state } of members) {
    if (state) groups.set(presenceKey, { metas: [...(groups.get(presenceKey)?.metas ?? []), state] });
  }
  return Object.fromEntries(groups);
}
