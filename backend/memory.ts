import type { ServerResponse } from 'node:http';
import { nameOf } from './database/database';
import { type Answer, MAX_BODY_BYTES, SMALL_BODY_BYTES } from './http';
import type { Claims } from './tokens';

/** No person leaves that much unread: an account's work is less than half of it. */
const MOST_UNREAD = 128 * 1024 * 1024;

/** Of small requests, everybody's together: each comes within a moment. */
const MOST_ARRIVING = 32 * 1024 * 1024;

interface Waiting {
  bytes: number;
  enter: () => void;
}

/** Bounds what each account has in this process's memory at once, over all its requests and answers. */
export class Memory {
  private readonly sent = new Map<string, number>();
  private readonly unread = new Map<string, Passage>();
  private readonly arriving = new Passage(MOST_ARRIVING);
  private readonly waiting = new Map<string, Waiting[]>();

  /**
   * Waits until there is room for a request, and gives what ends its stay. Until then nobody reads it, so it waits with its
   * sender. One that is larger than the room has it to itself.
   */
  async enter(claims: Claims, bytes: number): Promise<() => void> {
    // So a sign-in, and a closing page's last save, have room beside whatever others send.
    if (bytes <= SMALL_BODY_BYTES) return () => {};
    const owner = nameOf(claims);
    await new Promise<void>((enter) => {
      const queue = this.waiting.get(owner) ?? [];
      queue.push({ bytes, enter });
      this.waiting.set(owner, queue);
      this.admit(owner);
    });
    return () => {
      this.add(owner, -bytes);
      this.admit(owner);
    };
  }

  private admit(owner: string): void {
    const queue = this.waiting.get(owner) ?? [];
    for (let first = queue[0]; first && this.hasRoom(owner, first.bytes); first = queue[0]) {
      queue.shift();
      this.add(owner, first.bytes);
      first.enter();
    }
    if (queue.length === 0) this.waiting.delete(owner);
  }

  private hasRoom(owner: string, bytes: number): boolean {
    const sent = this.sent.get(owner) ?? 0;
    return sent === 0 || sent + bytes <= MAX_BODY_BYTES;
  }

  private add(owner: string, bytes: number): void {
    const sum = (this.sent.get(owner) ?? 0) + bytes;
    if (sum > 0) this.sent.set(owner, sum);
    else this.sent.delete(owner);
  }

  /** Keeps an answer until it is read. */
  keep(claims: Claims, { body = '' }: Answer, response: ServerResponse): void {
    if (body.length <= SMALL_BODY_BYTES || response.destroyed) return;
    const owner = nameOf(claims);
    const passage = this.unread.get(owner) ?? new Passage(MOST_UNREAD);
    this.unread.set(owner, passage);
    response.once(
      'close',
      passage.enter(body.length, () => response.destroy()),
    );
  }

  /** Has the bytes of a request in memory until all have come, and gives what is to be called then. */
  receive(bytes: number, giveWay: () => void): () => void {
    return bytes <= SMALL_BODY_BYTES ? this.arriving.enter(bytes, giveWay) : () => {};
  }
}

/**
 * Room for what stays a moment. Where there is too much, what has been there longest gives way: nothing tells one visitor from
 * another, but whoever means well has gone long before.
 */
class Passage {
  private readonly sizes = new Map<() => void, number>();
  private sum = 0;

  constructor(private readonly most: number) {}

  /** Gives what ends the stay. */
  enter(size: number, giveWay: () => void): () => void {
    this.sizes.set(giveWay, size);
    this.sum += size;
    for (const oldest of this.sizes.keys()) {
      if (this.sum <= this.most || oldest === giveWay) break;
      this.leave(oldest);
      oldest();
    }
    return () => this.leave(giveWay);
  }

  private leave(one: () => void): void {
    this.sum -= this.sizes.get(one) ?? 0;
    this.sizes.delete(one);
  }
}
