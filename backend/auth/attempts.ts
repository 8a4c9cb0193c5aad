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
  const [made = 0] = await countAttempts(sql, [target], minutes);
  return made;
}

async function countAttempts(sql: Transaction, targets: string[], minutes: number): Promise<number[]> {
  await sql.query('delete from auth.attempts where until < now()');
  const hashes = targets.map(hashOf);
  const { rows } = await sql.query<{ target: string; made: number }>(
    `insert into auth.attempts as former (target, made, until)
     select target, count(*), now() + make_interval(mins => $2) from unnest($1::text[]) as target group by target
     on conflict (target) do update set made = former.made + excluded.made returning target, made`,
    [hashes, minutes],
  );
  const counts = new Map(rows.map(({ target, made }) => [target, made]));
  return hashes.map((hash) => {
    const made = counts.get(hash) ?? 0;
    // Of those at one target, each has a number of its own.
    counts.set(hash, made - 1);
    return made;
  });
}

/** Counts as well, and leaves it to the caller what follows from one too many. */
export async function isTooMany(sql: Transaction, target: string, most = MOST): Promise<boolean> {
  return (await countAttempt(sql, target)) > most;
}

/** The same of many targets, in their order. */
export async function areTooMany(sql: Transaction, targets: string[]): Promise<boolean[]> {
  return (await countAttempts(sql, targets, MINUTES)).map((made) => made > MOST);
}

export async function forgetAttempts(sql: Transaction, target: string): Promise<void> {
  await sql.query('delete from auth.attempts where target = $1', [hashOf(target)]);
}

function hashOf(target: string): string {
  return createHash('sha256').update(target).digest('hex');
}
