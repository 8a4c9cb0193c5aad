import { createHash, randomBytes } from 'node:crypto';
import { PORT } from '../../app/settings';
import type { Backend } from '../backend';
import type { Transaction } from '../database/database';
import { type Answer, type Call, isLoopback } from '../http';
import type { Outbox } from '../outbox';
import { NO_PASSWORD } from './passwords';
import { startSession } from './sessions';

type LinkType = 'signup' | 'recovery' | 'email_change' | 'former_address';

const MAILS: Record<LinkType, { subject: string; text: string }> = {
  signup: { subject: 'Confirm your Quorvel account', text: 'Open this link to confirm your address:' },
  recovery: { subject: 'Choose a new Quorvel password', text: 'Open this link to choose a new password:' },
  email_change: {
    subject: 'Confirm your new address for Quorvel',
    text: 'Open this link, and from then on you sign in with this address:',
  },
  former_address: {
    subject: 'Your Quorvel account has another address now',
    text: "You no longer sign in with this address, but with the new one. If that wasn't your wish, open this link within a week. It ends all sign-ins, brings this address back and asks for a new password:",
  },
};

/** Mails a link that works once, within an hour or, from a former address, a week. */
export async function sendLink(
  sql: Transaction,
  { origin, outbox }: Backend,
  call: Call,
  { type, userId, email }: { type: LinkType; userId: string; email: string },
): Promise<void> {
  const token = await newToken(sql, type, userId, email);
  const details = { token, type, redirect_to: call.query.get('redirect_to') ?? '' };
  const { subject, text } = MAILS[type];
  outbox.send({
    to: email,
    subject,
    text: `${text}\n\n${origin}/auth/v1/verify?${new URLSearchParams(details)}`,
  });
}

async function newToken(
  sql: Transaction,
  type: LinkType | 'sign_in',
  userId: string,
  email: string,
): Promise<string> {
  const token = randomBytes(32).toString('base64url');
  await sql.query(
    'insert into auth.one_time_tokens (token_hash, user_id, token_type, relates_to) values ($1, $2, $3, $4)',
    [hashOf(token), userId, type, email],
  );
  return token;
}

/** Mails each a password that nobody guesses, good for one sign-in within an hour, unless the last one still waits. */
export async function sendPasswords(sql: Transaction, outbox: Outbox, addresses: string[]): Promise<void> {
  const { rows } = await sql.query<{ id: string; email: string }>(
    `select id, email from auth.users where email = any($1) and email_confirmed_at is not null and not exists (
       select from auth.one_time_tokens
       where user_id = users.id and token_type = 'sign_in' and created_at > now() - interval '1 hour'
     )`,
    [addresses],
  );
  for (const { id, email } of rows) {
    const password = await newToken(sql, 'sign_in', id, email);
    const text = `Somebody has typed many wrong passwords for your Quorvel account, so your own has to wait for some minutes. To sign in at once, enter this one in its place. It works once, within an hour:\n\n${password}`;
    outbox.send({ to: email, subject: 'A password for one sign-in to Quorvel', text });
  }
}

/** Who signs in with a password. */
export interface Caller {
  address: string;
  password: string;
}

/** Whose the mailed passwords are among these. They work no second time. */
export async function takePasswords(sql: Transaction, callers: Caller[]): Promise<Map<Caller, string>> {
  const hashes = callers.map(({ password }) => hashOf(password.trim()));
  const { rows } = await sql.query<{ token_hash: string; relates_to: string; user_id: string }>(
    `delete from auth.one_time_tokens using unnest($1::text[], $2::text[]) as caller (hash, address)
     where token_hash = hash and relates_to = address and token_type = 'sign_in'
       and created_at > now() - interval '1 hour'
     returning token_hash, relates_to, user_id`,
    [hashes, callers.map(({ address }) => address)],
  );
  const owners = new Map<Caller, string>();
  for (const { token_hash, relates_to, user_id } of rows) {
    const owner = callers.find(
      ({ address }, place) => address === relates_to && hashes[place] === token_hash,
    );
    if (owner) owners.set(owner, user_id);
  }
  return owners;
}

const EXPIRED = {
  error: 'access_denied',
  error_code: 'otp_expired',
  error_description: 'Email link is invalid or has expired',
};

/** What a link has come to: the page that it leads to reads this from its address. */
type Outcome = Record<string, string>;

/** Does what the mail promised and sends the browser on. */
export async function openMailLink(backend: Backend, call: Call): Promise<Answer> {
  const { origin, database } = backend;
  const outcome = await database.asService((sql) => redeem(sql, backend, call));
  // The website's page for new passwords couldn't reach this service, which therefore has one of its own.
  const asksForPassword = /recovery|former_address/.test(outcome?.type ?? call.query.get('type') ?? '');
  const target = new URL(asksForPassword ? `${origin}/auth/v1/new-password` : returnAddress(call));
  target.hash = String(new URLSearchParams(outcome ?? EXPIRED));
  return { status: 303, headers: { Location: String(target) } };
}

interface Link {
  user_id: string;
  token_type: LinkType;
  relates_to: string;
  created_at: Date;
}

async function redeem(sql: Transaction, backend: Backend, call: Call): Promise<Outcome | undefined> {
  const { rows } = await sql.query<Link>(
    `delete from auth.one_time_tokens
     where token_hash = $1 and token_type <> 'sign_in'
       and created_at > now() - case token_type when 'former_address' then interval '1 week' else '1 hour' end
     returning *`,
    [hashOf(call.query.get('token') ?? '')],
  );
  const [link] = rows;
  if (!link) return undefined;
  const { user_id, token_type: type, relates_to, created_at } = link;
  // Anybody may have signed up with the address: its owner, who asks for a new password, confirms none of theirs.
  if (type === 'recovery') {
    await sql.query(
      'update auth.users set encrypted_password = $2 where id = $1 and email_confirmed_at is null',
      [user_id, NO_PASSWORD],
    );
  }
  // Whoever opens the link has the address, unless somebody else took it meanwhile.
  const { rows: users } = await sql.query<{ encrypted_password: string; former: string }>(
    `update auth.users set email = $2, email_confirmed_at = coalesce(users.email_confirmed_at, now())
     from auth.users as before
     where users.id = $1 and before.id = $1 and not exists (select from auth.users where email = $2 and id <> $1)
     returning users.encrypted_password, before.email as former`,
    [user_id, relates_to],
  );
  const [user] = users;
  if (!user) return undefined;
  if (type === 'email_change') {
    // Links that went to the former address are void.
    await voidLinks(sql, user_id);
    await sendLink(sql, backend, call, { type: 'former_address', userId: user_id, email: user.former });
  }
  if (type === 'former_address') {
    await sql.query('delete from auth.sessions where user_id = $1', [user_id]);
    await voidLinks(sql, user_id);
    // Those to later addresses are the thief's.
    await sql.query('delete from auth.one_time_tokens where user_id = $1 and created_at >= $2', [
      user_id,
      created_at,
    ]);
  } else if (type !== 'recovery' && user.encrypted_password !== NO_PASSWORD) return { type };
  const { access_token } = await startSession(sql, backend.keys.secret, user_id, 'otp');
  return { access_token, type: 'recovery' };
}

/** No link that was mailed for the account so far works any more, but for the way back to a former address. */
export async function voidLinks(sql: Transaction, userId: string): Promise<void> {
  await sql.query("delete from auth.one_time_tokens where user_id = $1 and token_type <> 'former_address'", [
    userId,
  ]);
}

/** Where a link leads in the end: to a page on this machine, and nowhere else. */
function returnAddress({ query }: Call): string {
  const wanted = query.get('redirect_to') ?? '';
  return URL.canParse(wanted) && isLoopback(new URL(wanted).origin) ? wanted : `http://127.0.0.1:${PORT}/`;
}

function hashOf(token: string): string {
  return createHash('sha256').update(token).digest('hex');
}
