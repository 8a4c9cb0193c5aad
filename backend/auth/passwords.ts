import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { setTimeout as delay } from 'node:timers/promises';
import { promisify } from 'node:util';
import { TOO_BUSY, Turns } from './turns';

const derive = promisify<string, Buffer, number, { N: number; r: number; p: number }, Buffer>(scrypt);

/** How much memory and time a hash takes, and with it each guess. Stored hashes are good for this cost alone. */
export const PASSWORD_COST = 2 ** 14;

/** Stands for the hash of an account that no password opens. */
export const NO_PASSWORD = '';

/** So many new passwords may wait for their hash: the last of them for some seconds. */
const MOST_WAITING = 30;

/** So long the last check of nobody's password tells how long one takes. */
const MEASURED_FOR_MS = 1000;

export class Passwords {
  private waiting = 0;
  private last: Promise<unknown> = Promise.resolve();
  private readonly turns = new Turns();
  /** How long the last check has taken, with its waiting. */
  private tookMs = 100;
  private measuredAt = Number.NEGATIVE_INFINITY;

  constructor(private readonly cost: number) {}

  /**
   * The hash of a new password; the former one where that is of the same password. Anybody may ask for any number, so one
   * is made after the other: of Node's few threads, the others are free for whoever signs in.
   */
  async hash(password: string, former?: string): Promise<string> {
    if (this.waiting === MOST_WAITING) throw TOO_BUSY;
    this.waiting++;
    const hash = this.last.then(async () => {
      if (former !== undefined && (await this.isRight(password, former))) return former;
      const salt = randomBytes(16);
      return `${salt.toString('base64')}.${(await this.derive(password, salt)).toString('base64')}`;
    });
    this.last = hash.catch(() => {}).then(() => this.waiting--);
    return hash;
  }

  /**
   * Checks a password. For an account that doesn't exist it takes as long, so that the wait tells nobody who has one. But
   * that is mere waiting: a crowd under invented addresses would keep out everybody who has an account.
   */
  async isRight(password: string, stored = NO_PASSWORD): Promise<boolean> {
    const began = performance.now();
    if (stored === NO_PASSWORD) {
      if (began < this.measuredAt + MEASURED_FOR_MS) return delay(this.tookMs, false);
      this.measuredAt = began;
    }
    const [salt = '', hash = ''] = (stored || NOBODY).split('.').map((part) => Buffer.from(part, 'base64'));
    const derived = await this.turns.take(stored, () => this.derive(password, Buffer.from(salt)));
    this.tookMs = performance.now() - began;
    return timingSafeEqual(derived, Buffer.from(hash));
  }

  private derive(password: string, salt: Buffer): Promise<Buffer> {
    return derive(password, salt, 32, { N: this.cost, r: 8, p: 5 });
  }
}

const NOBODY = `${randomBytes(16).toString('base64')}.${randomBytes(32).toString('base64')}`;
