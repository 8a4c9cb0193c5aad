import { Refusal } from '../http';

const MOST = 10;
const MINUTES = 5;

/** Keeps anyone from guessing a password or a code by trying them all, and from flooding somebody with mails. */
export class Attempts {
  private readonly made = new Map<string, { count: number; until: number }>();

  /** Counts before the answer is known, or many guesses at once would all slip through. */
  count(target: string): void {
    if (this.isTooMany(target)) {
      throw new Refusal(429, 'over_request_rate_limit', 'Too many attempts. Please wait a few minutes.');
    }
  }

  /** Counts as well, and leaves it to the caller what follows from one too many. */
  isTooMany(target: string): boolean {
    const now = Date.now();
    for (const [key, { until }] of this.made) if (until < now) this.made.delete(key);
    const entry = this.made.get(target) ?? { count: 0, until: now + MINUTES * 60_000 };
    this.made.set(target, entry);
    return ++entry.count > MOST;
  }

  succeeded(target: string): void {
    this.made.delete(target);
  }
}
