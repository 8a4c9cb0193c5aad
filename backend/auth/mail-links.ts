import { createHash, randomBytes } from 'node:crypto';
import { PORT } from '../../app/settings';
import type { Backend } from '../backend';
import type { Transaction } from '../database';
import { type Answer, type Call, isLoopback } from '../http';
import { startSession } from './sessions';

type LinkType = 'signup' | 'recovery' | 'email_change';

const MAILS: Record<LinkType, { subject: string; text: string }> = {
  signup: { subject: 'Confirm your Quorvel account', text: 'Open this link to confirm your address:' },
  recovery: { subject: 'Choose a new Quorvel password', text: 'Open this link to choose a new password:' },
  email_change: {
    subject: 'Confirm your new address for Quorvel',
    text: 'Open this link, and from then on you sign in with this address:',
  },
};

/** Mails a link that works once, within an hour. */
export async function sendLink(
  sql: Transaction,
  { origin, outbox }: Backend,
  call: Call,
  { type, userId, email }: { type: LinkType; userId: string; email: string },
): Promise<void> {
  const token = randomBytes(32).toString('base64url');
  await sql.query(
    'insert into auth.one_time_tokens (token_hash, user_id, token_type, relates_to) values ($1, $2, $3, $4)',
    [hashOf(token), userId, type, email],
  );
  const details = { token, type, redirect_to: call.query.get('redirect_to') ?? '' };
  const { subject, text } = MAILS[type];
  outbox.send({
    to: email,
    subject,
    text: `${text}\n\n${origin}/auth/v1/verify?${new URLSearchParams(details)}`,
  });
}

const EXPIRED = {
  error: 'access_denied',
  error_code: 'otp_expired',
  error_description: 'Email link is invalid or has expired',
};

/** Does what the mail promised and sends the browser on; the page there reads the outcome from its address. */
export async function openMailLink(backend: Backend, call: Call): Promise<Answer> {
  const outcome = await backend.database.asService((sql) =>
    redeem(sql, backend, call.query.get('token') ?? ''),
  );
  const target = new URL(returnAddress(backend, call));
  target.hash = String(new URLSearchParams(outcome ?? EXPIRED));
  return { status: 303, headers: { Location: String(target) } };
}

async function redeem(
  sql: Transaction,
  { keys }: Backend,
  token: string,
): Promise<Record<string, string> | undefined> {
  const { rows } = await sql.query<{ user_id: string; token_type: LinkType; relates_to: string }>(
    `delete from auth.one_time_tokens
     where token_hash = $1 and created_at > now() - interval '1 hour' returning *`,
    [hashOf(token)],
  );
  const [link] = rows;
  if (!link) return undefined;
  // Whoever opens the link has the address, unless somebody else took it meanwhile.
  const { rows: users } = await sql.query(
    `update auth.users set email = $2, email_confirmed_at = coalesce(email_confirmed_at, now())
     where id = $1 and not exists (select from auth.users where email = $2 and id <> $1) returning id`,
    [link.user_id, link.relates_to],
  );
  if (users.length === 0) return undefined;
  if (link.token_type === 'email_change') {
    // Links that went to the former address are void.
    await sql.query('delete from auth.one_time_tokens where user_id = $1', [link.user_id]);
    return {};
  }
  const { access_token, refresh_token, expires_in } = await startSession(
    sql,
    keys.secret,
    link.user_id,
    'otp',
  );
  return {
    access_token,
    refresh_token,
    expires_in: String(expires_in),
    token_type: 'bearer',
    type: link.token_type,
  };
}

/**
 * The link carries a sign-in, so it leads to pages on this machine alone. The website's page for new passwords
 * couldn't reach this service anyway, which therefore has one of its own.
 */
function returnAddress({ origin }: Backend, { query }: Call): string {
  const wanted = query.get('redirect_to') ?? '';
  if (URL.canParse(wanted) && isLoopback(new URL(wanted).origin)) return wanted;
  return query.get('type') === 'recovery' ? `${origin}/auth/v1/new-password` : `http://127.0.0.1:${PORT}/`;
}

function hashOf(token: string): string {
  return createHash('sha256').update(token).digest('hex');
}
