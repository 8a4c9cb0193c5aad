import { Refusal } from '../http';

/** As many passwords are checked at once. Of Node's four threads, one is left for new passwords and one for files. */
const MOST_AT_ONCE = 2;
/** Nobody signs in on more devices at one moment. */
const MOST_OF_ONE = 20;

export const TOO_BUSY = new Refusal(
  429,
  'over_request_rate_limit',
  'Many people are signing in at the moment. Please try again in a minute.',
);

/** Whose password is checked next: each account in its turn, however often somebody signs in to theirs. */
export class Turns {
  private running = 0;
  /** What waits, by account. The next one's stands first. */
  private readonly waiting = new Map<string, (() => void)[]>();

  async take<T>(account: string, check: () => Promise<T>): Promise<T> {
    if (this.running === MOST_AT_ONCE) await this.turnOf(account);
    else this.running++;
    try {
      return await check();
    } finally {
      this.callNext();
    }
  }

  private turnOf(account: string): Promise<void> {
    const own = this.waiting.get(account) ?? [];
    if (own.length === MOST_OF_ONE) throw TOO_BUSY;
    this.waiting.set(account, own);
    return new Promise((begin) => own.push(begin));
  }

  private callNext(): void {
    const [next] = this.waiting;
    if (!next) {
      this.running--;
      return;
    }
    const [account, [begin, ...others]] = next;
    // The account's others go behind everybody else's.
    this.waiting.delete(account);
    if (others.length > 0) this.waiting.set(account, others);
    begin?.();
  }
}
