import { Refusal } from '../http';

/** As many passwords are checked at once. Of Node's four threads, one is left for new passwords and one for files. */
const MOST_INSIDE = 2;
const PATIENCE_MS = 30_000;

export const TOO_BUSY = new Refusal(
  429,
  'over_request_rate_limit',
  'Many people are signing in at the moment. Please try again in a minute.',
);

/**
 * Where people wait who sign in with a password. Anybody may send a crowd, under addresses that have no account, and all
 * may come from one machine: nothing tells who belongs to it. So the latest goes first, and finds the crowd behind them.
 */
export class Entrance {
  private inside = 0;
  private readonly waiting: (() => void)[] = [];

  async pass<T>(signIn: () => Promise<T>): Promise<T> {
    if (this.inside === MOST_INSIDE) await this.turn();
    else this.inside++;
    try {
      return await signIn();
    } finally {
      const next = this.waiting.pop();
      if (next) next();
      else this.inside--;
    }
  }

  /** Refuses nobody at once: a crowd would only come again the sooner. */
  private turn(): Promise<void> {
    return new Promise((resolve, reject) => {
      const patience = setTimeout(() => {
        // Whose patience ends has waited longest.
        this.waiting.shift();
        reject(TOO_BUSY);
      }, PATIENCE_MS);
      this.waiting.push(() => {
        clearTimeout(patience);
        resolve();
      });
    });
  }
}
