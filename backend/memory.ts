import type { ServerResponse } from 'node:http';
import { nameOf } from './database/database';
import { type Answer, MAX_BODY_BYTES, Refusal } from './http';
import type { Claims } from './tokens';

/** What is no larger counts for nothing: a sign-in has room beside whatever other visitors send. */
const SMALL = 16 * 1024;
/** No person leaves that much unread: an account's work is less than half of it. */
const MOST_UNREAD = 128 * 1024 * 1024;

interface Waiting {
  bytes: number;
  enter: () => void;
}

/** Bounds what each account has in this process's memory at once, over all its requests and answers. */
export class Memory {
  private readonly sent = new Map<string, number>();
  private readonly unread = new Map<string, number>();
  private readonly waiting = new Map<string, Waiting[]>();

  /**
   * Waits until there is room for a request, and gives what ends its stay. Until then nobody reads it, so it waits with its
   * sender. One that is larger than the room has it to itself.
   */
  async enter(claims: Claims, bytes: number): Promise<() => void> {
    if (bytes <= SMALL) return () => {};
    const owner = nameOf(claims);
    await new Promise<void>((enter) => {
      const queue = this.waiting.get(owner) ?? [];
      queue.push({ bytes, enter });
      this.waiting.set(owner, queue);
      this.admit(owner);
    });
    return () => {
      add(this.sent, owner, -bytes);
      this.admit(owner);
    };
  }

  private admit(owner: string): void {
    const queue = this.waiting.get(owner) ?? [];
    for (let first = queue[0]; first && this.hasRoom(owner, first.bytes); first = queue[0]) {
      queue.shift();
      add(this.sent, owner, first.bytes);
      first.enter();
    }
    if (queue.length === 0) this.waiting.delete(owner);
  }

  private hasRoom(owner: string, bytes: number): boolean {
    const sent = this.sent.get(owner) ?? 0;
    return sent === 0 || sent + bytes <= MAX_BODY_BYTES;
  }

  /** Keeps an answer until it is read, and refuses it where too much of its reader's lies there already. */
  keep(claims: Claims, { body = '' }: Answer, response: ServerResponse): void {
    if (body.length <= SMALL || response.destroyed) return;
    const owner = nameOf(claims);
    if ((this.unread.get(owner) ?? 0) + body.length > MOST_UNREAD) {
      throw new Refusal(429, 'too_many_requests', 'Read the answers to your earlier requests first.');
    }
    add(this.unread, owner, body.length);
    response.once('close', () => add(this.unread, owner, -body.length));
  }
}

function add(bytes: Map<string, number>, owner: string, more: number): void {
  const sum = (bytes.get(owner) ?? 0) + more;
  if (sum > 0) bytes.set(owner, sum);
  else bytes.delete(owner);
}
