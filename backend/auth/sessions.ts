import { timingSafeEqual } from 'node:crypto';
import type { Transaction } from '../database/database';
import { Refusal } from '../http';
import { derive } from '../keys';
import { type Claims, signToken } from '../tokens';

const TOKEN_SECONDS = 3600;

interface SessionRow {
  id: string;
  user_id: string;
  aal: 'aal1' | 'aal2';
  amr: { method: string; timestamp: number }[];
  refresh_number: number;
}

/** What the client gets when somebody has signed in, in the words that it knows. */
export interface Session {
  access_token: string;
  refresh_token: string;
  token_type: 'bearer';
  /** In seconds. A time by the service's clock would be over at once, or never, where the device's clock is wrong. */
  expires_in: number;
  user: User;
}

export interface User {
  id: string;
  email: string;
  user_metadata: Record<string, unknown>;
  factors: { id: string; factor_type: 'totp' | 'email'; status: 'verified' | 'unverified' }[];
  [member: string]: unknown;
}

/** Starts a session for someone who has just proved who they are. */
export async function startSession(
  sql: Transaction,
  secret: string,
  userId: string,
  method: string,
): Promise<Session> {
  await sql.query('update auth.users set last_sign_in_at = now() where id = $1', [userId]);
  const { rows } = await sql.query<SessionRow>(
    "insert into auth.sessions (user_id, aal, amr) values ($1, 'aal1', $2) returning *",
    [userId, [proof(method)]],
  );
  return withTokens(sql, secret, rows);
}

/** Lifts the session to the second level. */
export async function raiseSession(
  sql: Transaction,
  secret: string,
  sessionId: string | undefined,
  method: string,
): Promise<Session> {
  const { rows } = await sql.query<SessionRow>(
    `update auth.sessions set aal = 'aal2', amr = amr || $2::jsonb, refresh_number = refresh_number + 1
     where id = $1 returning *`,
    [sessionId, [proof(method)]],
  );
  return withTokens(sql, secret, rows);
}

/**
 * Trades a refresh token for a new pair, or gives nothing when it isn't good any more. The one before the newest
 * still is, because an answer may have been lost, or two pages may have asked at once. An older one must have been
 * stolen: the session ends.
 */
export async function renewSession(
  sql: Transaction,
  secret: string,
  token: string,
): Promise<Session | undefined> {
  const [id = '', number = ''] = token.split('.');
  const due = Buffer.from(refreshToken(secret, id, Number(number)));
  const given = Buffer.from(token);
  const genuine = given.length === due.length && timingSafeEqual(given, due);
  if (!genuine) return undefined;

  const { rows } = await sql.query<SessionRow>(
    `update auth.sessions set refresh_number = greatest(refresh_number, $2 + 1)
     where id = $1 and refresh_number <= $2 + 1 returning *`,
    [id, Number(number)],
  );
  if (rows.length > 0) return withTokens(sql, secret, rows);
  await sql.query('delete from auth.sessions where id = $1', [id]);
  return undefined;
}

/** The user of a token whose session hasn't ended. */
export async function currentUser(sql: Transaction, claims: Claims): Promise<User> {
  const { rows } = await sql.query<SessionRow>('select user_id from auth.sessions where id = $1', [
    claims.session_id,
  ]);
  const [session] = rows;
  if (!session) throw sessionNotFound();
  return readUser(sql, session.user_id);
}

/** Refuses a session that has shown only a password although the account has a second factor. */
export function requireSecondFactor(user: User, claims: Claims): void {
  if (claims.aal === 'aal2' || user.factors.every(({ status }) => status !== 'verified')) return;
  throw new Refusal(401, 'insufficient_aal', 'This needs a sign-in with your second factor.');
}

function sessionNotFound(): Refusal {
  return new Refusal(403, 'session_not_found', 'Session from session_id claim in JWT does not exist');
}

async function readUser(sql: Transaction, id: string): Promise<User> {
  const { rows } = await sql.query<Record<string, unknown>>(
    `select u.*, coalesce(json_agg(f order by f.created_at) filter (where f.id is not null), '[]') as factors
     from auth.users u left join auth.mfa_factors f on f.user_id = u.id
     where u.id = $1 group by u.id`,
    [id],
  );
  const { encrypted_password, raw_user_meta_data, ...row } = rows[0] ?? {};
  return {
    ...row,
    aud: 'authenticated',
    role: 'authenticated',
    app_metadata: { provider: 'email', providers: ['email'] },
    user_metadata: raw_user_meta_data,
  } as unknown as User;
}

async function withTokens(sql: Transaction, secret: string, [row]: SessionRow[]): Promise<Session> {
  if (!row) throw sessionNotFound();
  const user = await readUser(sql, row.user_id);
  const now = Math.floor(Date.now() / 1000);
  const claims: Claims = {
    aud: 'authenticated',
    role: 'authenticated',
    sub: user.id,
    email: user.email,
    user_metadata: user.user_metadata,
    session_id: row.id,
    aal: row.aal,
    amr: row.amr,
    iat: now,
    exp: now + TOKEN_SECONDS,
  };
  return {
    access_token: signToken(claims, secret),
    refresh_token: refreshToken(secret, row.id, row.refresh_number),
    token_type: 'bearer',
    expires_in: TOKEN_SECONDS,
    user,
  };
}

/** A session's refresh token. Nothing of it is stored: the session knows its number, and only the service the rest. */
function refreshToken(secret: string, sessionId: string, number: number): string {
  return `${sessionId}.${number}.${derive(secret, 'refresh', sessionId, number).toString('base64url')}`;
}

function proof(method: string): { method: string; timestamp: number } {
  return { method, timestamp: Math.floor(Date.now() / 1000) };
}
