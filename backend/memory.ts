import type { ServerResponse } from 'node:http';
import { nameOf } from './database/database';
import { type Answer, MAX_BODY_BYTES, SMALL_BODY_BYTES } from './http';
import type { Claims } from './tokens';

/** No person leaves that much unread: an account's work is less than half of it. */
const MOST_UNREAD = 128 * 1024 * 1024;

interface Waiting {
  bytes: number;
  enter: () => void;
}

/** Bounds what each account has in this process's memory at once, over all its requests and answers. */
export class Memory {
  private readonly sent = new Map<string, number>();
  /** The length of each owner's answers, the oldest first. */
  private readonly unread = new Map<string, Map<ServerResponse, number>>();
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

  /**
   * Keeps an answer until it is read. Where too much lies unread, what has lain longest gives way: all visitors are one owner,
   * and whoever reads has done so long before.
   */
  keep(claims: Claims, { body = '' }: Answer, response: ServerResponse): void {
    if (body.length <= SMALL_BODY_BYTES || response.destroyed) return;
    const owner = nameOf(claims);
    const answers = this.unread.get(owner) ?? new Map<ServerResponse, number>();
    this.unread.set(owner, answers.set(response, body.length));
    const forget = (answer: ServerResponse) => {
      answers.delete(answer);
      if (answers.size === 0) this.unread.delete(owner);
    };
    response.once('close', () => forget(response));
    let sum = [...answers.values()].reduce((sum, length) => sum + length, 0);
    for (const [oldest, length] of answers) {
      if (sum <= MOST_UNREAD || oldest === response) break;
      sum -= length;
      forget(oldest);
      oldest.destroy();
    }
  }
}
