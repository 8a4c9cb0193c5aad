/*
 * Tests what a second factor, from an app or by mail, protects when somebody else knows the
 * password. A sign-in by password alone gives a session at level aal1, and the right answer to its
 * challenge lifts that session to aal2. The shared helper goes as far as the open challenge and
 * hands back a function that answers it, so owner and intruder start from the same point. Some
 * tests use up the limits on purpose, and then check that the owner still gets in.
 */
import { mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { PGlite } from '@electric-sql/pglite';
import { expect, onTestFinished, test, vi } from 'vitest';
import { Database } from '../database/database';
import { service } from '../test-service';
import {
  authenticatorApp,
  codeFor,
  emptyPostgres,
  lastMail,
  newClient,
  signUp,
  startTestBackend,
} from '../testing';

/** As the sign-in dialog does it: the password first, then a challenge for the account's factor. */
async function signInWithPassword({ email, password }: { email: string; password: string }, at = service) {
  const client = newClient(at);
  const { data } = await client.auth.signInWithPassword({ email, password });
  // Wrong passwords and accounts without a factor come through here too, so there may be no id to
  // take.
  const factorId = data.user?.factors?.[0]?.id ?? '';
  const { data: challenge } = await client.auth.mfa.challenge({ factorId });
  const challengeId = challenge?.id ?? '';
  // Each answer goes to the same challenge, so a test can try several codes on one sign-in.
  return { client, answer: (code: string) => client.auth.mfa.verify({ factorId, challengeId, code }) };
}

test.each(['totp', 'email'] as const)(
  'a password alone reads nothing of an account with a factor (%s)',
  async (secondFactor) => {
    const user = await signUp(service, { secondFactor });
    // Written by the owner's own client, to have something that a password alone must not show.
    await user.client.from('user_saves').insert({ user_id: user.id, tool: 'notebook', data: 'secret' });

    const { client, answer } = await signInWithPassword(user);
    const { data: level } = await client.auth.mfa.getAuthenticatorAssuranceLevel();
    expect(level).toMatchObject({ currentLevel: 'aal1', nextLevel: 'aal2' });
    // What is withheld looks empty and gives no error, while the changes below are refused
    // outright.
    expect((await client.from('user_saves').select()).data).toEqual([]);
    expect((await client.rpc('qv_get_my_profile')).data).toEqual([]);
    const renamed = await client.rpc('qv_set_username', { p_username: 'Herodias' });
    expect(renamed.error?.message).toBe('Sign in again to change your username.');
    // A new password, removing the factor and adding another would each be a way round it, so all
    // three ask for the second factor first.
    expect((await client.auth.updateUser({ password: 'taken over' })).error?.code).toBe('insufficient_aal');
    expect((await client.auth.mfa.unenroll({ factorId: user.factorId })).error?.code).toBe(
      'insufficient_aal',
    );
    expect((await client.auth.mfa.enroll({ factorType: 'totp' })).error?.code).toBe('insufficient_aal');

    expect((await answer('000000')).error?.message).toBe('Invalid code — try again.');
    // The answer lifts the session of this very client, which then reads the row that was hidden
    // from it.
    expect((await answer(user.code())).error).toBeNull();
    expect((await client.from('user_saves').select('data').single()).data).toEqual({ data: 'secret' });
  },
);

test("a factor that was begun with a stolen password is no way past the owner's", async () => {
  const owner = await signUp(service);
  const thief = newClient(service);
  await thief.auth.signInWithPassword(owner);
  // Allowed at this moment, as the account has no finished factor yet. This one is begun but never
  // confirmed.
  const { data: left } = await thief.auth.mfa.enroll({ factorType: 'totp' });
  // The cast is for the compiler only: the service gets 'email' as the type.
  const { data: own } = await owner.client.auth.mfa.enroll({ factorType: 'email' as 'totp' });
  const factorId = own?.id ?? '';
  const challengeId = (await owner.client.auth.mfa.challenge({ factorId })).data?.id ?? '';
  await owner.client.auth.mfa.verify({ factorId, challengeId, code: codeFor(service, owner.email) });

  await thief.auth.signInWithPassword(owner);
  // The code is right for the unfinished factor. It is refused all the same, because the owner's
  // factor is in force by now and this session hasn't shown it.
  const code = authenticatorApp(left?.totp.secret ?? '')();
  const { error } = await thief.auth.mfa.challengeAndVerify({ factorId: left?.id ?? '', code });
  expect(error?.code).toBe('insufficient_aal');
});

test('a code of the authenticator app counts once', async () => {
  const user = await signUp(service, { secondFactor: 'totp' });
  // Taken once and used in two sign-ins. The second has a challenge of its own, so it is the code
  // that is spent, not the challenge.
  const code = user.code();
  expect((await (await signInWithPassword(user)).answer(code)).error).toBeNull();
  expect((await (await signInWithPassword(user)).answer(code)).error?.code).toBe('mfa_verification_failed');
});

test.each(['totp', 'email'] as const)(
  'wrong codes of somebody with the password keep no owner out, who then shows two (%s)',
  async (secondFactor) => {
    const owner = await signUp(service, { secondFactor });
    // Only Date is faked: timers go on as usual, or requests that wait for one would hang.
    vi.useFakeTimers({ toFake: ['Date'] });
    onTestFinished(() => void vi.useRealTimers());
    /** An app shows another one every half minute. */
    const nextCode = () => {
      // A code counts once, so the clock has to move on half a minute before the app can show
      // another.
      vi.setSystemTime(Date.now() + 30_000);
      return owner.code();
    };
    const thief = await signInWithPassword(owner);
    // Far more wrong codes than are let pass, so that the account asks for two right ones from
    // here on.
    for (let guess = 0; guess < 30; guess++) await thief.answer(`wrong ${guess}`);
    expect(lastMail(service, owner.email)).toContain('choose a new password');

    const { client, answer } = await signInWithPassword(owner);
    const code = nextCode();
    // The first right code comes back as an error too, with a message that says it was right: the
    // sign-in isn't finished until another follows.
    expect((await answer(code)).error?.message).toMatch(/^That is right\./);
    // Else whoever has guessed the first could guess the second by itself.
    for (const time of ['second', 'third'])
      expect((await answer(code)).error?.message, `for the ${time} time`).toMatch(/^Invalid code/);
    // The repeated code counted as wrong and undid the first success. So this code is the first of
    // a pair again, and the one straight after it completes the sign-in.
    expect((await answer(nextCode())).error?.message).toMatch(/^That is right\./);
    expect((await answer(nextCode())).error).toBeNull();
    expect((await client.auth.mfa.getAuthenticatorAssuranceLevel()).data?.currentLevel).toBe('aal2');
    // After that success a single code is enough again.
    expect((await (await signInWithPassword(owner)).answer(nextCode())).error).toBeNull();
  },
);

test('wrong passwords and codes count on when the service has started again', async () => {
  const dataFolder = mkdtempSync(join(tmpdir(), 'quorvel-restart-'));
  onTestFinished(() => rmSync(dataFolder, { recursive: true }));
  const former = await emptyPostgres();
  // The test holds on to its own Postgres, since it needs to copy the contents for the second
  // start.
  const before = await startTestBackend({ dataFolder, database: await Database.on(former) });
  const [owner, other] = [await signUp(before, { secondFactor: 'totp' }), await signUp(before)];
  const thief = await signInWithPassword(owner, before);
  for (let guess = 0; guess < 5; guess++) await thief.answer(`wrong ${guess}`);
  // Ten is the most that is let through for one address. The next attempt is the eleventh, and is
  // refused whatever its password.
  for (let guess = 0; guess < 10; guess++) await signInWithPassword({ ...other, password: 'wrong' }, before);
  const loadDataDir = await former.dumpDataDir('none');
  await before.close();

  const postgres = await PGlite.create({ loadDataDir });
  // The same folder and the copied database, as after a restart; only what was kept in memory is
  // gone.
  const after = await startTestBackend({ dataFolder, database: await Database.on(postgres) });
  onTestFinished(after.close);
  const { answer } = await signInWithPassword(owner, after);
  // A single right code would do if the five wrong ones had been forgotten. That a second is asked
  // for shows they still count.
  expect((await answer(owner.code())).error?.message).toMatch(/^That is right\./);
  // The password is right, but the ten wrong ones from before the restart still stand.
  expect((await newClient(after).auth.signInWithPassword(other)).error?.status).toBe(429);
});

test('mails that somebody with the password has asked for keep no owner out', async () => {
  const owner = await signUp(service, { secondFactor: 'email' });
  const mails = () => readdirSync(join(service.dataFolder, 'outbox')).length;
  const before = mails();
  // Each round opens a challenge, which asks for a mail with a code; of fifteen, at most ten are
  // sent.
  for (let count = 0; count < 15; count++) await signInWithPassword(owner);
  expect(mails() - before).toBeLessThanOrEqual(10);
  // The limit on mails doesn't bar the owner, who gets in with a mailed code twice in a row.
  expect((await (await signInWithPassword(owner)).answer(owner.code())).error).toBeNull();
  expect((await (await signInWithPassword(owner)).answer(owner.code())).error).toBeNull();
});

test('a password alone ends no sign-in that has shown more', async () => {
  const owner = await signUp(service, { secondFactor: 'totp' });
  const thief = await signInWithPassword(owner);
  // Both scopes reach beyond the caller's own session, so both ask for the second factor before
  // anything is deleted.
  for (const scope of ['others', 'global'] as const) {
    await thief.client.auth.signOut({ scope });
    expect((await owner.client.auth.getUser()).data.user?.id).toBe(owner.id);
    // Starts the next round with a fresh session, whatever the sign-out has left of the old one.
    await thief.client.auth.signInWithPassword(owner);
  }
  // The owner has shown the second factor, so the same request now ends the other session and
  // keeps this one.
  await owner.client.auth.signOut({ scope: 'others' });
  expect((await thief.client.auth.getUser()).data.user).toBeNull();
  expect((await owner.client.auth.getUser()).data.user?.id).toBe(owner.id);
});
