import { randomUUID } from 'node:crypto';
import type { Backend } from '../backend';
import type { Transaction } from '../database/database';
import { type Answer, type Call, Refusal, unsupported } from '../http';
import { derive } from '../keys';
import { forgetAttempts, isTooMany, TOO_MANY } from './attempts';
import { findUsers } from './entrance';
import { sendLink, voidLinks } from './mail-links';
import { NO_PASSWORD } from './passwords';
import { currentUser, renewSession, requireSecondFactor, startSession } from './sessions';

/** A name, a picture's address, and room for more. */
const LONGEST_DETAILS = 10_000;
const FEWEST_CHARACTERS = 6;
/** Mail servers take none that is longer. */
const LONGEST_ADDRESS = 254;

const TOO_MANY_PASSWORDS =
  'Too many attempts. Please wait a few minutes, or enter the password for one sign-in that is in your mail.';

/**
 * So many people may sign up within a few minutes, together: nothing tells a program that makes accounts without end from a
 * church that does so on one evening.
 */
export const MOST_SIGN_UPS = 100;

/** What a client may say of an account. */
interface Account {
  email?: string;
  password?: string;
  data?: object;
}

export async function signUp(backend: Backend, call: Call): Promise<Answer> {
  const { email, password, data = {} } = await call.json<Account>();
  const newcomer = {
    email: readAddress(email),
    password: checkPassword(password),
    data: joinDetails({}, data),
  };
  if (backend.confirmSignUps) return askToConfirm(backend, call, newcomer);
  if (await findUser(backend, newcomer.email)) throw ALREADY_REGISTERED;
  const hash = await backend.passwords.hash(newcomer.password);
  return backend.database.asService(async (sql) => {
    const { rows } = await sql.query<{ id: string }>(
      `insert into auth.users (id, email, encrypted_password, raw_user_meta_data, email_confirmed_at)
       values (auth.free_id($4), $1, $2, $3, now()) on conflict (email) do nothing returning id`,
      [newcomer.email, hash, newcomer.data, idOf(backend, newcomer.email)],
    );
    const [user] = rows;
    if (!user) throw ALREADY_REGISTERED;
    // Only accounts that are made count. By mere attempts, anybody could close the door to everybody.
    if (await isTooMany(sql, 'sign-ups', backend.mostSignUps)) throw TOO_MANY;
    return { json: await startSession(sql, backend.keys.secret, user.id, 'password') };
  });
}

/**
 * An address has the same id each time. If the service has lost its accounts, people sign up anew, and their devices know whose
 * the work on them is: else it would go as a stranger's.
 */
function idOf({ keys }: Backend, email: string): string {
  const id = derive(keys.secret, 'account', email).subarray(0, 16);
  // Marked as an id of one's own making.
  id[6] = ((id[6] ?? 0) & 0x0f) | 0x80;
  id[8] = ((id[8] ?? 0) & 0x3f) | 0x80;
  return id.toString('hex').replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}

const ALREADY_REGISTERED = new Refusal(422, 'user_already_exists', 'User already registered');

/**
 * Mails a link that confirms an address. The answer is the same where that has an account already: it tells nobody who
 * has one. Where two ask for one address, its owner can't tell their mails apart: then neither password counts, and the
 * link asks for a new one.
 */
async function askToConfirm(
  backend: Backend,
  call: Call,
  { email, password, data }: Required<Account>,
): Promise<Answer> {
  // Before anything is looked up, or the refusal would tell who has an account.
  const isFlooded = await backend.database.asService(
    async (sql) =>
      (await isTooMany(sql, `sign-up of ${email}`)) || isTooMany(sql, 'sign-ups', backend.mostSignUps),
  );
  if (isFlooded) throw TOO_MANY;
  const former = (await findUser(backend, email))?.encrypted_password;
  const hash = await backend.passwords.hash(password, former ?? NO_PASSWORD);
  await backend.database.asService(async (sql) => {
    const { rows } = await sql.query<{ id: string }>(
      `insert into auth.users as former (id, email, encrypted_password, raw_user_meta_data)
       values (auth.free_id($5), $1, $2, $3)
       on conflict (email) do update set
         encrypted_password = case when former.encrypted_password = $2 then $2 else $4 end,
         raw_user_meta_data = case when former.encrypted_password = $2 then $3 else '{}' end
       where former.email_confirmed_at is null returning id`,
      [email, hash, data, NO_PASSWORD, idOf(backend, email)],
    );
    for (const { id } of rows) await sendLink(sql, backend, call, { type: 'signup', userId: id, email });
  });
  return { json: { id: randomUUID(), aud: 'authenticated', email, created_at: new Date() } };
}

async function findUser({ database }: Backend, email: string) {
  return (await database.asService((sql) => findUsers(sql, [email]))).get(email);
}

export async function signIn(backend: Backend, call: Call): Promise<Answer> {
  const grant = call.query.get('grant_type');
  if (grant === 'refresh_token') return renew(backend, call);
  if (grant !== 'password') throw unsupported(`signing in by ${grant}`);
  const { email, password: typed } = await call.json<Account>();
  const [address, password] = [readAddress(email), String(typed)];
  const { session, isRefused, user } = await backend.entrance({ address, password });
  if (session) return { json: session };
  if (isRefused) throw new Refusal(429, 'over_request_rate_limit', TOO_MANY_PASSWORDS);
  const proven = await backend.passwords.isRight(password, user?.encrypted_password);
  if (!user || !proven) throw new Refusal(400, 'invalid_credentials', 'Invalid login credentials');
  const json = await backend.database.asService(async (sql) => {
    await forgetAttempts(sql, address);
    return user.email_confirmed_at && startSession(sql, backend.keys.secret, user.id, 'password');
  });
  if (json) return { json };
  throw new Refusal(400, 'email_not_confirmed', 'Email not confirmed');
}

async function renew({ database, keys }: Backend, call: Call): Promise<Answer> {
  const { refresh_token } = await call.json<{ refresh_token?: string }>();
  const session = await database.asService((sql) => renewSession(sql, keys.secret, String(refresh_token)));
  if (session) return { json: session };
  throw new Refusal(400, 'refresh_token_not_found', 'Invalid Refresh Token: Refresh Token Not Found');
}

/**
 * Ends this sign-in, all others, or (unless the client says otherwise) every one of the account. Who knows the password
 * alone throws nobody out who has shown more.
 */
export async function signOut({ database }: Backend, { claims, query }: Call): Promise<Answer> {
  const scope = query.get('scope') ?? 'global';
  await database.asService(async (sql) => {
    if (scope !== 'local') {
      const user = await currentUser(sql, claims);
      requireSecondFactor(user, claims);
      await sql.query('delete from auth.sessions where user_id = $1 and id <> $2', [
        user.id,
        claims.session_id,
      ]);
    }
    if (scope !== 'others') await sql.query('delete from auth.sessions where id = $1', [claims.session_id]);
  });
  return { status: 204 };
}

/** Mails a link to a new password. Says the same whether or not the address has an account. */
export async function recover(backend: Backend, call: Call): Promise<Answer> {
  const { email, code_challenge } = await call.json<Account & { code_challenge?: string }>();
  if (code_challenge) throw unsupported('a reset link that is bound to one browser');
  const address = readAddress(email);
  await backend.database.asService(async (sql) => {
    // Anybody may have asked for all these mails. The owner has got them, too, and opens the last.
    const isFlooded = await isTooMany(sql, `recovery of ${address}`);
    const { rows } = await sql.query<{ id: string }>(
      `select id from auth.users where email = $1 and not ($2 and exists (
         select from auth.one_time_tokens
         where user_id = users.id and token_type = 'recovery' and created_at > now() - interval '30 minutes'
       ))`,
      [address, isFlooded],
    );
    for (const { id } of rows) {
      await sendLink(sql, backend, call, { type: 'recovery', userId: id, email: address });
    }
  });
  return { json: {} };
}

/** Answers a single sign-on: nobody's university has its sign-in on this machine. */
export async function refuseSingleSignOn(): Promise<Answer> {
  throw new Refusal(404, 'sso_provider_not_found', 'No SSO provider is configured for that domain.');
}

export async function showUser({ database }: Backend, call: Call): Promise<Answer> {
  return { json: await database.asService((sql) => currentUser(sql, call.claims)) };
}

export async function updateUser(backend: Backend, call: Call): Promise<Answer> {
  const { email, password, data } = await call.json<Account>();
  const isFlooded = await backend.database.asService(async (sql) => {
    const user = await currentUser(sql, call.claims);
    requireSecondFactor(user, call.claims);
    return Boolean(email) && isTooMany(sql, `new addresses of ${user.id}`);
  });
  if (isFlooded) throw TOO_MANY;
  const hash = password === undefined ? undefined : await backend.passwords.hash(checkPassword(password));
  return backend.database.asService(async (sql) => {
    const user = await currentUser(sql, call.claims);
    requireSecondFactor(user, call.claims);
    if (hash) {
      await sql.query('update auth.users set encrypted_password = $2, updated_at = now() where id = $1', [
        user.id,
        hash,
      ]);
      // Whoever knew the old password is out, and so is an address that they asked to move the account to.
      await sql.query('delete from auth.sessions where user_id = $1 and id <> $2', [
        user.id,
        call.claims.session_id,
      ]);
      await voidLinks(sql, user.id);
    }
    if (data) {
      await sql.query('update auth.users set raw_user_meta_data = $2, updated_at = now() where id = $1', [
        user.id,
        joinDetails(user.user_metadata, data),
      ]);
    }
    if (email) await sendEmailChange(sql, backend, call, user.id, readAddress(email));
    return { json: await currentUser(sql, call.claims) };
  });
}

/** Mails a link to a user's new address, which holds once its owner has opened the link. */
async function sendEmailChange(
  sql: Transaction,
  backend: Backend,
  call: Call,
  userId: string,
  email: string,
): Promise<void> {
  const { rows } = await sql.query('select from auth.users where email = $1', [email]);
  if (rows.length > 0) {
    throw new Refusal(422, 'email_exists', 'A user with this email address has already been registered');
  }
  await sendLink(sql, backend, call, { type: 'email_change', userId, email });
}

function readAddress(email: unknown): string {
  const address = String(email).trim().toLowerCase();
  // The database takes no text with control characters, and is asked about many addresses at once.
  if (address.length <= LONGEST_ADDRESS && /^[^\s@\p{Cc}]+@[^\s@\p{Cc}]+$/u.test(address)) return address;
  throw new Refusal(400, 'email_address_invalid', 'Unable to validate email address: invalid format');
}

function checkPassword(password: unknown): string {
  if (typeof password === 'string' && password.length >= FEWEST_CHARACTERS) return password;
  throw new Refusal(422, 'weak_password', `Password should be at least ${FEWEST_CHARACTERS} characters.`);
}

/**
 * An account's details with what a client adds to them, which has to be an object: the database would read a text as JSON,
 * however deeply that is nested. The bound is for all of it, or details would pile up call by call.
 */
function joinDetails(former: object, added: unknown): object {
  if (typeof added !== 'object' || added === null || Array.isArray(added)) {
    throw new Refusal(400, 'validation_failed', 'data needs to be an object');
  }
  const details = { ...former, ...added };
  if (JSON.stringify(details).length > LONGEST_DETAILS) {
    throw new Refusal(413, 'validation_failed', 'data is too long');
  }
  return details;
}
