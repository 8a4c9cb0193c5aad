import { renderSVG } from 'uqr';
import type { Backend } from '../backend';
import type { Transaction } from '../database/database';
import { type Answer, type Call, Refusal } from '../http';
import { derive } from '../keys';
import { currentUser, raiseSession, requireSecondFactor } from './sessions';
import { base32, sixDigits, stepAt, totp } from './totp';

const CHALLENGE_MINUTES = 5;

interface Factor {
  id: string;
  factor_type: 'totp' | 'email';
  status: 'unverified' | 'verified';
  last_step: number;
}

interface Enrolment {
  factor_type?: string;
  friendly_name?: string;
  /** The name under which authenticator apps list the account. */
  issuer?: string;
}

/** Begins to add a second factor; it counts once a code has proved it. */
export async function enrol({ database, keys }: Backend, call: Call): Promise<Answer> {
  const { factor_type, friendly_name, issuer = 'Quorvel' } = await call.json<Enrolment>();
  if (factor_type !== 'totp' && factor_type !== 'email') {
    throw new Refusal(400, 'validation_failed', 'factor_type needs to be totp or email');
  }
  return database.asService(async (sql) => {
    const user = await currentUser(sql, call.claims);
    requireSecondFactor(user, call.claims);
    // What an earlier attempt left unfinished goes.
    await sql.query(
      "delete from auth.mfa_factors where user_id = $1 and factor_type = $2 and status = 'unverified'",
      [user.id, factor_type],
    );
    const { rows } = await sql.query<Factor>(
      'insert into auth.mfa_factors (user_id, factor_type, friendly_name) values ($1, $2, $3) returning *',
      [user.id, factor_type, friendly_name],
    );
    const id = rows[0]?.id ?? '';
    const answer = { id, type: factor_type, friendly_name };
    if (factor_type === 'email') return { json: answer };
    const secret = base32(totpSecret(keys.secret, id));
    const name = `${encodeURIComponent(issuer)}:${encodeURIComponent(user.email)}`;
    const uri = `otpauth://totp/${name}?secret=${secret}&issuer=${encodeURIComponent(issuer)}`;
    return { json: { ...answer, totp: { qr_code: renderSVG(uri, { border: 4 }), secret, uri } } };
  });
}

/** Opens a question that a code answers; for an e-mail factor it also sends the code. */
export async function challenge({ database, keys, outbox, attempts }: Backend, call: Call): Promise<Answer> {
  return database.asService(async (sql) => {
    const user = await currentUser(sql, call.claims);
    const factor = await readFactor(sql, user.id, call.path[1]);
    if (factor.factor_type === 'email') attempts.count(`codes mailed to ${user.id}`);
    const { rows } = await sql.query<{ id: string }>(
      'insert into auth.mfa_challenges (factor_id) values ($1) returning id',
      [factor.id],
    );
    const id = rows[0]?.id ?? '';
    if (factor.factor_type === 'email') {
      const text = `Your code is ${mailedCode(keys.secret, id)}. It is good for ${CHALLENGE_MINUTES} minutes.`;
      outbox.send({ to: user.email, subject: 'Your Quorvel sign-in code', text });
    }
    const expires_at = Math.floor(Date.now() / 1000) + CHALLENGE_MINUTES * 60;
    return { json: { id, type: factor.factor_type, expires_at } };
  });
}

/** The right code proves the factor and lifts the session to the second level. */
export async function verify({ database, keys, attempts }: Backend, call: Call): Promise<Answer> {
  const { claims } = call;
  const { challenge_id, code } = await call.json<{ challenge_id?: string; code?: string }>();
  const guesses = `codes of ${claims.sub}`;
  attempts.count(guesses);
  const session = await database.asService(async (sql) => {
    const user = await currentUser(sql, claims);
    const factor = await readFactor(sql, user.id, call.path[1]);
    // Whoever knows the password may have begun this one before the owner had any: it proves nothing yet.
    if (factor.status === 'unverified') requireSecondFactor(user, claims);
    const { rows } = await sql.query<{ id: string }>(
      `select id from auth.mfa_challenges
       where id = $1 and factor_id = $2 and created_at > now() - make_interval(mins => $3)`,
      [challenge_id, factor.id, CHALLENGE_MINUTES],
    );
    const [question] = rows;
    if (!question) throw new Refusal(422, 'mfa_challenge_expired', 'The code has expired.');
    const step = acceptedStep(keys.secret, factor, question.id, String(code));
    if (step === undefined) throw new Refusal(422, 'mfa_verification_failed', 'Invalid code — try again.');

    await sql.query('delete from auth.mfa_challenges where factor_id = $1', [factor.id]);
    await sql.query(
      "update auth.mfa_factors set status = 'verified', last_step = $2, updated_at = now() where id = $1",
      [factor.id, step],
    );
    // A sign-in elsewhere that never showed a second factor ends when the account gets its first.
    if (factor.status === 'unverified') {
      await sql.query("delete from auth.sessions where user_id = $1 and id <> $2 and aal = 'aal1'", [
        user.id,
        claims.session_id,
      ]);
    }
    return raiseSession(sql, keys.secret, claims.session_id, factor.factor_type === 'totp' ? 'totp' : 'otp');
  });
  attempts.succeeded(guesses);
  return { json: session };
}

export async function unenrol({ database }: Backend, call: Call): Promise<Answer> {
  return database.asService(async (sql) => {
    const user = await currentUser(sql, call.claims);
    const { id, status } = await readFactor(sql, user.id, call.path[1]);
    if (status === 'verified') requireSecondFactor(user, call.claims);
    await sql.query('delete from auth.mfa_factors where id = $1', [id]);
    return { json: { id } };
  });
}

async function readFactor(sql: Transaction, userId: string, id: string | undefined): Promise<Factor> {
  const { rows } = await sql.query<Factor>('select * from auth.mfa_factors where id = $1 and user_id = $2', [
    id,
    userId,
  ]);
  const [factor] = rows;
  if (!factor) throw new Refusal(404, 'mfa_factor_not_found', 'Factor not found');
  return factor;
}

/** The half minute that an app's code belongs to, 0 for a mailed code, and nothing for a wrong one. */
function acceptedStep(secret: string, factor: Factor, challengeId: string, code: string): number | undefined {
  if (factor.factor_type === 'email') return code === mailedCode(secret, challengeId) ? 0 : undefined;
  const now = stepAt(Date.now());
  const appSecret = totpSecret(secret, factor.id);
  // Clocks differ a little, and typing takes a while.
  return [now - 1, now, now + 1].find((step) => step > factor.last_step && code === totp(appSecret, step));
}

function totpSecret(secret: string, factorId: string): Buffer {
  return derive(secret, 'totp', factorId).subarray(0, 20);
}

function mailedCode(secret: string, challengeId: string): string {
  return sixDigits(derive(secret, 'mailed code', challengeId));
}
