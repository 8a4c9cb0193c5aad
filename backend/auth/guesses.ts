/** After so many wrong codes, a single right one may have been guessed. */
const MOST_WRONG = 5;

/**
 * Wrong codes of each account's second factor since it was last shown. Whoever types them knows the password. The owner
 * must get in all the same, so nobody is ever turned away: instead two right codes in a row are asked for, and that
 * nobody guesses.
 */
export class Guesses {
  private readonly wrong = new Map<string, number>();
  private readonly firstCodes = new Map<string, number>();

  /** Counts a code before it is judged, or many at once would all slip through. */
  count(userId: string): { needsTwo: boolean; isLastFree: boolean } {
    const before = this.wrong.get(userId) ?? 0;
    this.wrong.set(userId, before + 1);
    return { needsTwo: before >= MOST_WRONG, isLastFree: before === MOST_WRONG - 1 };
  }

  /** Keeps the first of two codes for the sign-in's next try, and for no other. */
  keepFirst(sessionId: string, step: number): void {
    this.firstCodes.set(sessionId, step);
  }

  takeFirst(sessionId: string): number | undefined {
    const step = this.firstCodes.get(sessionId);
    this.firstCodes.delete(sessionId);
    return step;
  }

  succeeded(userId: string): void {
    this.wrong.delete(userId);
  }
}
