import { renderSVG } from 'uqr';
import type { Backend } from '../backend';
import type { Transaction } from '../database/database';
import { type Answer, type Call, Refusal } from '../http';
import { derive } from '../keys';
import type { Outbox } from '../outbox';
import { isTooMany } from './attempts';
import { currentUser, raiseSession, requireSecondFactor, type User } from './sessions';
import { base32, sixDigits, stepAt, totp } from './totp';

const CHALLENGE_MINUTES = 5;
/** An app for each device, and some to spare. */
const MOST_FACTORS = 10;
/** Authenticator apps show some twenty letters, and what is longer fits in no picture that they read. */
const LONGEST_NAME = 100;

const WARNING = {
  subject: 'Wrong codes for your Quorvel account',
  text: "Somebody who knows your password has typed wrong sign-in codes. If that wasn't you, choose a new password.",
};

/** What is said to a first right code where two are asked for. */
const ONE_MORE = {
  totp: 'That is right. After many wrong codes we ask for two: enter the next one that your app shows.',
  email: 'That is right. After many wrong codes we ask for two: another one is in your mail.',
};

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
  const { factor_type, friendly_name = '', issuer = 'Quorvel' } = await call.json<Enrolment>();
  if (factor_type !== 'totp' && factor_type !== 'email') {
    throw new Refusal(400, 'validation_failed', 'factor_type needs to be totp or email');
  }
  if (![friendly_name, issuer].every((name) => typeof name === 'string' && name.length <= LONGEST_NAME)) {
    throw new Refusal(400, 'validation_failed', 'friendly_name and issuer need to be short texts');
  }
  const { id, email } = await database.asService(async (sql) => {
    const user = await currentUser(sql, call.claims);
    requireSecondFactor(user, call.claims);
    if (user.factors.filter(({ status }) => status === 'verified').length >= MOST_FACTORS) {
      throw new Refusal(
        422,
        'too_many_enrolled_mfa_factors',
        'Remove a second factor before you add another.',
      );
    }
    // What an earlier attempt left unfinished goes.
    await sql.query(
      "delete from auth.mfa_factors where user_id = $1 and factor_type = $2 and status = 'unverified'",
      [user.id, factor_type],
    );
    const { rows } = await sql.query<Factor>(
      'insert into auth.mfa_factors (user_id, factor_type, friendly_name) values ($1, $2, $3) returning *',
      [user.id, factor_type, friendly_name],
    );
    return { id: rows[0]?.id ?? '', email: user.email };
  });
  const answer = { id, type: factor_type, friendly_name };
  if (factor_type === 'email') return { json: answer };
  const secret = base32(totpSecret(keys.secret, id));
  const name = `${encodeURIComponent(issuer)}:${encodeURIComponent(email)}`;
  const uri = `otpauth://totp/${name}?secret=${secret}&issuer=${encodeURIComponent(issuer)}`;
  return { json: { ...answer, totp: { qr_code: renderSVG(uri, { border: 4 }), secret, uri } } };
}

/** Opens a question that a code answers; for an e-mail factor it also sends the code. */
export async function challenge({ database, keys, outbox }: Backend, call: Call): Promise<Answer> {
  return database.asService(async (sql) => {
    const user = await currentUser(sql, call.claims);
    const factor = await readFactor(sql, user.id, call.path[1]);
    const isMailed = factor.factor_type === 'email';
    const open = await openQuestions(sql, factor);
    // Whoever knows the password may have asked for all these mails. The owner has got them, too, and answers the last.
    const isFlooded = isMailed && (await isTooMany(sql, `codes mailed to ${user.id}`));
    const question = (isFlooded && open[0]) || (await ask(sql, factor));
    if (isMailed && !open.includes(question)) sendCode(outbox, user, mailedCode(keys.secret, question.id, 0));
    const expires_at = Math.floor(question.created_at.getTime() / 1000) + CHALLENGE_MINUTES * 60;
    return { json: { id: question.id, type: factor.factor_type, expires_at } };
  });
}

interface Question {
  id: string;
  created_at: Date;
}

/** The factor's questions that may still be answered, the latest first. Older ones go. */
async function openQuestions(sql: Transaction, { id }: Factor): Promise<Question[]> {
  await sql.query(
    `delete from auth.mfa_challenges
     where factor_id = $1 and created_at <= now() - make_interval(mins => $2)`,
    [id, CHALLENGE_MINUTES],
  );
  const { rows } = await sql.query<Question>(
    'select id, created_at from auth.mfa_challenges where factor_id = $1 order by created_at desc',
    [id],
  );
  return rows;
}

async function ask(sql: Transaction, { id }: Factor): Promise<Question> {
  const { rows } = await sql.query<Question>(
    'insert into auth.mfa_challenges (factor_id) values ($1) returning id, created_at',
    [id],
  );
  return rows[0] as Question;
}

function sendCode(outbox: Outbox, { email }: User, code: string): void {
  const text = `Your code is ${code}. It is good for ${CHALLENGE_MINUTES} minutes.`;
  outbox.send({ to: email, subject: 'Your Quorvel sign-in code', text });
}

/** The right code proves the factor and lifts the session to the second level. */
export async function verify(backend: Backend, call: Call): Promise<Answer> {
  const { database, keys, outbox, guesses } = backend;
  const { claims } = call;
  const [userId, sessionId] = [String(claims.sub), String(claims.session_id)];
  const { challenge_id, code } = await call.json<{ challenge_id?: string; code?: string }>();
  const { needsTwo, isLastFree } = await database.asService((sql) => guesses.count(sql, userId));
  const isSecond = guesses.takeFirst(sessionId);
  const session = await database.asService(async (sql) => {
    const user = await currentUser(sql, claims);
    const factor = await readFactor(sql, user.id, call.path[1]);
    // Whoever knows the password may have begun this one before the owner had any: it proves nothing yet.
    if (factor.status === 'unverified') requireSecondFactor(user, claims);
    const question = (await openQuestions(sql, factor)).find(({ id }) => id === challenge_id);
    if (!question) throw new Refusal(422, 'mfa_challenge_expired', 'The code has expired.');
    // An app's codes go by the clock, whatever is asked; those in the mail belong to their question.
    const asked = factor.factor_type === 'totp' ? factor.id : question.id;
    const step = acceptedStep(keys.secret, factor, question.id, String(code), guesses.lastShown(asked));
    if (step === undefined) {
      if (isLastFree) outbox.send({ to: user.email, ...WARNING });
      throw new Refusal(422, 'mfa_verification_failed', 'Invalid code — try again.');
    }
    if (needsTwo && !isSecond) {
      guesses.keepFirst(sessionId, asked, step);
      if (factor.factor_type === 'email') sendCode(outbox, user, mailedCode(keys.secret, question.id, step));
      throw new Refusal(422, 'mfa_verification_failed', ONE_MORE[factor.factor_type]);
    }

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
    await guesses.succeeded(sql, userId);
    return raiseSession(sql, keys.secret, claims.session_id, factor.factor_type === 'totp' ? 'totp' : 'otp');
  });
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

/**
 * The half minute that an app's code belongs to, the number of a mailed code, and nothing for a wrong one. Only a later
 * code than the last one that was shown is right.
 */
function acceptedStep(
  secret: string,
  factor: Factor,
  challengeId: string,
  code: string,
  shown: number,
): number | undefined {
  if (factor.factor_type === 'email')
    return code === mailedCode(secret, challengeId, shown) ? shown + 1 : undefined;
  const now = stepAt(Date.now());
  const appSecret = totpSecret(secret, factor.id);
  const last = Math.max(factor.last_step, shown);
  // Clocks differ a little, and typing takes a while.
  return [now - 1, now, now + 1].find((step) => step > last && code === totp(appSecret, step));
}

function totpSecret(secret: string, factorId: string): Buffer {
  return derive(secret, 'totp', factorId).subarray(0, 20);
}

/** The code in a challenge's mail. A second one may follow, once the first was shown. */
function mailedCode(secret: string, challengeId: string, shown: number): string {
  return sixDigits(derive(secret, 'mailed code', challengeId, shown));
}
