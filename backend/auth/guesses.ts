import type { Transaction } from '../database/database';
import { countAttempt, forgetAttempts } from './attempts';

/** After so many wrong codes, a single right one may have been guessed. */
const MOST_WRONG = 5;
/** Wrong codes count for a year, unless the second factor is shown. */
const MINUTES = 365 * 24 * 60;

/**
 * Wrong codes of each account's second factor since it was last shown. Whoever types them knows the password. The owner
 * must get in all the same, so nobody is ever turned away: instead two right codes in a row are asked for, and that
 * nobody guesses.
 */
export class Guesses {
  /** The sign-ins whose last try was right, and that need another such one. */
  private readonly halfway = new Set<string>();
  /** The last right code of each question. None is right twice, or one could be guessed after the other. */
  private readonly shown = new Map<string, number>();

  /** Counts a code before it is judged. */
  async count(sql: Transaction, userId: string): Promise<{ needsTwo: boolean; isLastFree: boolean }> {
    const made = await countAttempt(sql, codesOf(userId), MINUTES);
    return { needsTwo: made > MOST_WRONG, isLastFree: made === MOST_WRONG };
  }

  /** Keeps the first of two codes, for the sign-in's next try alone. */
  keepFirst(sessionId: string, question: string, step: number): void {
    this.halfway.add(sessionId);
    this.shown.set(question, step);
  }

  /** Whether the sign-in's last try was the first of two codes. */
  takeFirst(sessionId: string): boolean {
    return this.halfway.delete(sessionId);
  }

  lastShown(question: string): number {
    return this.shown.get(question) ?? 0;
  }

  succeeded(sql: Transaction, userId: string): Promise<void> {
    return forgetAttempts(sql, codesOf(userId));
  }
}

const codesOf = (userId: string) => `codes of ${userId}`;
