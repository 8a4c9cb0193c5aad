/*
 * Tests accounts, passwords, sessions and mailed links through real clients that talk to a running
 * service. Tests on the shared service make fresh accounts, so the attempts counted for one
 * address don't disturb another. Where a test needs its own limit, password cost or data folder,
 * it starts a backend and closes it again. Mails are read back from the service, which is how a
 * test comes by a link or a mailed password.
 */
import { randomUUID } from 'node:crypto';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { service } from '../test-service';
import {
  choosePassword,
  lastMail,
  mailedLink,
  newClient,
  openLink,
  type ServiceAddress,
  signUp,
  startTestBackend,
} from '../testing';
import { Passwords } from './passwords';

test('an account signs in with its address in any case, and with its password alone', async () => {
  const { email, password } = await signUp(service);
  const client = newClient(service);
  const wrong = await client.auth.signInWithPassword({ email, password: 'correct house' });
  expect(wrong.error?.message).toBe('Invalid login credentials');
  // The service trims the address and puts it in lower case before it looks it up, so the capitals
  // find the same account, and the answer bears the stored spelling.
  const { data } = await client.auth.signInWithPassword({ email: email.toUpperCase(), password });
  expect(data.user?.email).toBe(email);

  // The address alone decides: signUp finds the account before it hashes the new password, so
  // another password makes no difference.
  const again = await newClient(service).auth.signUp({ email, password: 'another one' });
  expect(again.error?.message).toBe('User already registered');
});

test('guessing a password ends after ten attempts, also when they come at once', async () => {
  const { email, password } = await signUp(service);
  // Twelve guesses against a limit of ten. Each gets a number of its own even when they are
  // counted together, so just numbers 11 and 12 are refused, whichever guesses those are.
  const guesses = Array.from({ length: 12 }, (_, guess) =>
    newClient(service).auth.signInWithPassword({ email, password: `guess ${guess}` }),
  );
  const statuses = (await Promise.all(guesses)).map(({ error }) => error?.status);
  expect(statuses.filter((status) => status === 429)).toHaveLength(2);
  const signIn = async (secret: string) =>
    (await newClient(service).auth.signInWithPassword({ email, password: secret })).error?.status;
  // The right password is refused as well, since the count is judged before the password is
  // compared. Otherwise the status would tell a guesser which one was right.
  expect(await signIn(password)).toBe(429);

  const mail = lastMail(service, email);
  // The mail ends with the password for one sign-in, on a line of its own.
  const mailed = mail.trim().split('\n').at(-1) ?? '';
  expect(await openLink(`${service.origin}/auth/v1/verify?token=${mailed}`), 'no link').toContain('error');
  // A further guess is refused but sends no second mail, so the password in the first one remains
  // the last that the owner got.
  expect(await signIn('another guess')).toBe(429);
  expect(lastMail(service, email), 'one mail for all guesses').toBe(mail);
  const { email: stranger } = await signUp(service);
  // The mailed password belongs to one address. With another it is merely a wrong password, hence
  // 400 and not 429.
  const elsewhere = await newClient(service).auth.signInWithPassword({ email: stranger, password: mailed });
  expect(elsewhere.error?.status).toBe(400);
  // Mailed passwords are taken before attempts are counted, and their callers are left out of the
  // count. That is why this one gets in while the address is over its limit.
  expect(await signIn(mailed), 'the owner, who has the mail').toBeUndefined();
  // It was used up by the first sign-in, so this try is counted like a guess. Signing in by mail
  // doesn't clear the count; only a proven account password does.
  expect(await signIn(mailed), 'a second time').toBe(429);
});

test('accounts are made in numbers, but not without end', async () => {
  const crowded = await startTestBackend({ mostSignUps: 3 });
  onTestFinished(crowded.close);
  const signUpAs = (person: number) =>
    newClient(crowded).auth.signUp({ email: `person${person}@example.org`, password: 'correct horse' });
  await signUpAs(0);
  // These fail before the count is reached, as the address is found first. If they counted, the
  // limit of 3 would be used up before the next people come.
  for (let attempt = 0; attempt < 5; attempt++)
    expect((await signUpAs(0)).error?.message).toBe('User already registered');
  // One account is made, so there is room for two more: of four people at once, two get in and two
  // are refused, in no fixed order.
  const signUps = Array.from({ length: 4 }, (_, person) => signUpAs(person + 1));
  const messages = (await Promise.all(signUps)).map(({ error }) => error?.message);
  expect(messages.filter(Boolean)).toEqual(Array(2).fill('Too many attempts. Please wait a few minutes.'));
});

test('whoever signs in waits for no crowd that signs up, and what is too much of a crowd is refused', async () => {
  const passwords = new Passwords(2 ** 12);
  const stored = await passwords.hash('correct horse');
  let hashed = 0;
  // Gives undefined for a finished hash and the status for a refused one. It doesn't reject for a
  // refusal, so Promise.all below can collect all forty.
  const signUp = () =>
    passwords.hash('Legion').then(
      () => void hashed++,
      ({ status }) => status,
    );
  const crowd = Array.from({ length: 40 }, signUp);
  // Asked after the crowd has queued up, yet answered while fewer than ten of its hashes are done:
  // checking a password doesn't wait behind the sign-ups.
  expect(await passwords.isRight('correct horse', stored)).toBe(true);
  expect(hashed).toBeLessThan(10);
  // Of the forty, thirty are hashed in the end and ten are turned away.
  expect((await Promise.all(crowd)).filter((status) => status === 429)).toHaveLength(10);
});

test('no crowd that goes on keeps anybody from signing in, be it of invented addresses or of accounts', async () => {
  const besieged = await startTestBackend({ passwordCost: 2 ** 12 });
  onTestFinished(besieged.close);
  const signIn = async (email: string, password = 'correct horse') =>
    (await newClient(besieged).auth.signInWithPassword({ email, password })).error?.code;
  const accounts = await Promise.all(Array.from({ length: 5 }, () => signUp(besieged)));
  // The first account stays out of the loops below, so its address gathers no attempts from them.
  const [owner = '', ...legion] = accounts.map(({ email }) => email);
  const crowd: Promise<unknown>[] = [];
  let isOver = false;
  const attack = async (nextAddress: () => string) => {
    // The sign-in isn't awaited, so unanswered ones pile up. Awaiting the plain request only gives
    // the other loops their turn.
    while (!isOver) {
      crowd.push(signIn(nextAddress()));
      // Others come before anybody has an answer.
      await fetch(besieged.origin);
    }
  };
  const attacks = [
    attack(() => `${randomUUID()}@example.org`),
    // The database can't even read it, and is asked about others with it.
    attack(() => '\0@example.org'),
    ...legion.map((email) => attack(() => email)),
  ];
  // Ends the loops before it waits for them, or they would run on. Vitest runs these hooks in
  // reverse order, so this is done before the backend closes.
  onTestFinished(async () => {
    isOver = true;
    await Promise.all([...attacks, ...crowd]);
  });
  // The owner comes only when the crowd has sent more than 300 sign-ins.
  await expect.poll(() => crowd.length).toBeGreaterThan(300);
  expect(await signIn(owner)).toBeUndefined();
  // A wrong password still gets the ordinary refusal, so the crowd hasn't led the service to let
  // people in unchecked.
  expect(await signIn(owner, 'correct house')).toBe('invalid_credentials');
});

test('a sign-in renews itself, also after a lost answer, but not with a token that was stolen earlier', async () => {
  const { client } = await signUp(service);
  const first = (await client.auth.getSession()).data.session?.refresh_token ?? '';
  const renew = (refresh_token: string) => newClient(service).auth.refreshSession({ refresh_token });

  const second = (await renew(first)).data.session?.refresh_token ?? '';
  // The first token again, as from a device that never got its answer. It receives the same
  // successor, not a second line of tokens.
  const repeated = (await renew(first)).data.session?.refresh_token;
  expect(repeated).toBe(second);
  const third = (await renew(second)).data.session?.refresh_token ?? '';
  expect(third).not.toBe(second);

  // Once the second token has been used, the first can't stand for a lost answer any more. Showing
  // it ends the whole sign-in, and with it the third token, which was good until then.
  expect((await renew(first)).error).toBeTruthy();
  expect((await renew(third)).error, 'the sign-in that the thief shared').toBeTruthy();
});

test('signing out ends the sign-ins of other devices unless it is asked to stay local', async () => {
  const { client, email, password } = await signUp(service);
  const tablet = newClient(service);
  await tablet.auth.signInWithPassword({ email, password });
  // With the local scope, only the session named in the caller's claims is deleted.
  await tablet.auth.signOut({ scope: 'local' });
  expect((await client.auth.getUser()).data.user?.email).toBe(email);

  await tablet.auth.signInWithPassword({ email, password });
  // Without a scope it is global: the account's other sessions go first, then this one.
  await tablet.auth.signOut();
  expect((await client.auth.getUser()).data.user).toBeNull();
});

test('a mailed link works once, and the new password shuts out whoever knew the old one', async () => {
  const { client: thief, email, password } = await signUp(service);
  // Leaves a change of address open, whose link must not outlive the old password.
  await thief.auth.updateUser({ email: 'thief@example.org' });
  await newClient(service).auth.resetPasswordForEmail(email);
  const link = mailedLink(service, email);
  expect(await choosePassword(service, await openLink(link), 'new password')).toBe(200);

  expect((await thief.auth.getUser()).data.user).toBeNull();
  expect((await newClient(service).auth.signInWithPassword({ email, password })).error).toBeTruthy();
  // This link was mailed before the new password was chosen, and has lost its force with it.
  expect(await openLink(mailedLink(service, 'thief@example.org'))).toContain('#error=access_denied');
  expect(await openLink(link)).toContain('#error=access_denied');
});

test("an account's details and factors have an end, however many calls add to them", async () => {
  const { client } = await signUp(service);
  const add = async (name: string) =>
    (await client.auth.updateUser({ data: { [name]: 'x'.repeat(6000) } })).error?.code;
  // Each call adds 6000 characters under the given name; the bound is 10,000 for all details
  // together, as JSON.
  expect(await add('one')).toBeUndefined();
  // The same name replaces its former value, so the total stays near 6000. A second name would
  // bring it past 12,000, and is refused.
  expect(await add('one'), 'in its own place').toBeUndefined();
  expect(await add('two')).toBe('validation_failed');
  // The refused call has left the stored details as they were.
  expect(Object.keys((await client.auth.getUser()).data.user?.user_metadata ?? {})).toEqual(['one']);

  const name = 'x'.repeat(50_000);
  for (const names of [{ issuer: name }, { friendlyName: name }]) {
    const { error } = await client.auth.mfa.enroll({ factorType: 'totp', ...names });
    expect(error?.code).toBe('validation_failed');
  }
  expect((await client.auth.getUser()).data.user?.factors ?? []).toEqual([]);
});

test('a service that has lost its accounts knows who signs up anew, but not whose account was deleted', async () => {
  const dataFolder = mkdtempSync(join(tmpdir(), 'quorvel-lost-'));
  onTestFinished(() => rmSync(dataFolder, { recursive: true }));
  const ann = { email: 'ann@example.org', password: 'correct horse' };
  const idOn = async (service: ServiceAddress) => {
    const client = newClient(service);
    const { data } = await client.auth.signUp(ann);
    return { id: data.user?.id, client };
  };
  // Both backends get the same data folder but no database, so the second knows nothing of the
  // accounts of the first.
  const first = await startTestBackend({ dataFolder });
  const { id } = await idOn(first);
  expect(id).toMatch(/^[-\da-f]{36}$/);
  await first.close();

  const next = await startTestBackend({ dataFolder });
  onTestFinished(next.close);
  const again = await idOn(next);
  // The id is derived from the address and the service's secret, not drawn at random, so the same
  // person gets the same one.
  expect(again.id).toBe(id);
  await again.client.rpc('qv_delete_my_account');
  // The derived id would be the same once more, but the insert passes it through auth.free_id,
  // which gives another after a deletion.
  const last = await idOn(next);
  expect(last.id).toMatch(/^[-\da-f]{36}$/);
  expect(last.id).not.toBe(id);
});
