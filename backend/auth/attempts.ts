import { createHash } from 'node:crypto';
import type { Transaction } from '../database/database';
import { Refusal } from '../http';

const MOST = 10;
const MINUTES = 5;

export const TOO_MANY = new Refusal(
  429,
  'over_request_rate_limit',
  'Too many attempts. Please wait a few minutes.',
);

/**
 * Counts one more attempt, and gives how many there are. This keeps anyone from guessing a password or a code by trying
 * them all, and from flooding somebody with mails. The count has to be kept before the answer is known, or many guesses at
 * once would all slip through.
 */
export async function countAttempt(sql: Transaction, target: string, minutes = MINUTES): Promise<number> {
  await sql.query('delete from auth.attempts where until < now()');
  const { rows } = await sql.query<{ made: number }>(
    `insert into auth.attempts as former (target, until) values ($1, now() + make_interval(mins => $2))
     on conflict (target) do update set made = former.made + 1 returning made`,
    [hashOf(target), minutes],
  );
  return rows[0]?.made ?? 0;
}

/** Counts as well, and leaves it to the caller what follows from one too many. */
export async function isTooMany(sql: Transaction, target: string, most = MOST): Promise<boolean> {
  return (await countAttempt(sql, target)) > most;
}

export async function forgetAttempts(sql: Transaction, target: string): Promise<void> {
  await sql.query('delete from auth.attempts where target = $1', [hashOf(target)]);
}

function hashOf(target: string): string {
  return createHash('sha256').update(target).digest('hex');
}
