import type { SupabaseClient } from '@supabase/supabase-js';
import { afterAll, expect, test } from 'vitest';
import { choosePassword, lastMail, mailedLink, newClient, openLink, startTestBackend } from '../testing';

const service = await startTestBackend({ confirmSignUps: true });
afterAll(() => service.close());

const password = 'correct horse';
/**
 * Gives the error code, so undefined means that the sign-in worked. A new client each time keeps
 * one session from hiding the failure of the next.
 */
const signIn = async (email: string, secret = password) =>
  (await newClient(service).auth.signInWithPassword({ email, password: secret })).error?.code;
const signUp = (email: string, secret = password) =>
  newClient(service).auth.signUp({ email, password: secret });

test('an account counts once its owner opened the link, and nobody else takes it after that', async () => {
  const email = 'lydia@example.org';
  expect((await signUp(email)).data.session).toBeNull();
  expect((await signUp(email)).error, 'asking again').toBeNull();
  expect(await signIn(email)).toBe('email_not_confirmed');
  // An account that has a password gets no access token from its sign-up link, so the type stands
  // alone after the hash.
  expect(await openLink(mailedLink(service, email))).toMatch(/#type=signup$/);

  const mail = lastMail(service, email);
  expect((await signUp(email, 'not hers')).error, 'no word of who has an account').toBeNull();
  expect(lastMail(service, email)).toBe(mail);
  expect(await signIn(email)).toBeUndefined();
});

/** Somebody who has signed up, opened the link and signed in. */
async function newUser(email: string): Promise<SupabaseClient> {
  const client = newClient(service);
  await signUp(email);
  await openLink(mailedLink(service, email));
  await client.auth.signInWithPassword({ email, password });
  return client;
}

const stranger = (email: string) => signUp(email, 'not hers');
const reset = (email: string) => newClient(service).auth.resetPasswordForEmail(email);

// A sign-up link leads to the password page only if redeem finds NO_PASSWORD stored, unlike in the
// first test, where both sign-ups gave the same password. In the reset case redeem itself
// overwrites the stranger's password, because the address is still unconfirmed.
test.each([
  ['before', [stranger, signUp]],
  ['after', [signUp, stranger]],
  ['before-a-reset', [stranger, reset]],
])(
  "a stranger's sign-up (%s) gets no password into the account that the owner confirms",
  async (name, steps) => {
    const email = `${name}@example.org`;
    for (const step of steps) await step(email);
    const page = await openLink(mailedLink(service, email));
    expect(await signIn(email, 'not hers')).toBe('invalid_credentials');
    expect(page).toContain('/new-password#');
    await choosePassword(service, page, password);
    expect(await signIn(email)).toBeUndefined();
  },
);

test('a new address counts once its link was opened, and links to the former one are void', async () => {
  const client = await newUser('saul@example.org');
  expect((await client.auth.updateUser({ email: 'lydia@example.org' })).error?.code).toBe('email_exists');
  await client.auth.updateUser({ email: 'paul@example.org' });
  expect(await signIn('saul@example.org')).toBeUndefined();

  await client.auth.resetPasswordForEmail('saul@example.org');
  // Has to be read before the new address is confirmed, since that sends saul another mail, with
  // the way back.
  const reset = mailedLink(service, 'saul@example.org');
  expect(await openLink(mailedLink(service, 'paul@example.org'))).not.toContain('error');
  expect(await signIn('paul@example.org')).toBeUndefined();
  expect(await signIn('saul@example.org')).toBe('invalid_credentials');
  expect(await openLink(reset)).toContain('error_code=otp_expired');
});

test('whose account a thief has moved to another address gets it back from the mail that tells of it', async () => {
  const [own, stolen, hidden] = ['mary@example.org', 'judas@example.org', 'barabbas@example.org'];
  const thief = await newUser(own);
  for (const email of [stolen, hidden]) {
    await thief.auth.updateUser({ email });
    await openLink(mailedLink(service, email));
  }
  expect((await thief.auth.updateUser({ password: 'thirty pieces' })).error).toBeNull();

  // The second move voided other links but spared this one, as voidLinks leaves those to former
  // addresses alone. Opening it ends the thief's session and deletes tokens made since, among them
  // the link that went to the stolen address.
  const page = await openLink(mailedLink(service, own));
  expect(page).toContain('/new-password#');
  expect((await thief.auth.getUser()).error).not.toBeNull();
  expect(await openLink(mailedLink(service, stolen))).toContain('error_code=otp_expired');
  await choosePassword(service, page, 'precious ointment');
  expect(await signIn(own, 'precious ointment')).toBeUndefined();
  expect(await signIn(hidden, 'thirty pieces')).toBe('invalid_credentials');
});

test('nobody is flooded with mails', async () => {
  const client = await newUser('silas@example.org');
  const askForMail = {
    'a sign-up': () => signUp('eutychus@example.org'),
    'a new address': () => client.auth.updateUser({ email: 'silvanus@example.org' }),
  };
  for (const [mail, ask] of Object.entries(askForMail)) {
    const statuses: unknown[] = [];
    for (let count = 0; count < 11; count++) statuses.push((await ask()).error?.status);
    // Ten tries give undefined for want of an error, and the eleventh gives 429. The second kind
    // of mail starts again with ten, though the first has used up its own.
    expect(statuses, mail).toEqual([...Array(10), 429]);
  }
});

test('an address is no longer than any can be', async () => {
  const { error } = await reset(`${'x'.repeat(300)}@example.org`);
  expect(error?.code).toBe('email_address_invalid');
});

test('a link signs in on this machine alone', async () => {
  const redirectTo = 'https://elsewhere.example/';
  await newClient(service).auth.resetPasswordForEmail('lydia@example.org', { redirectTo });
  const target = await openLink(mailedLink(service, 'lydia@example.org'));
  // For a recovery link openMailLink takes the service's own page without reading redirect_to, so
  // the access token after the hash never reaches the other site.
  expect(target).toMatch(new RegExp(`^${service.origin}/auth/v1/new-password#access_token=`));
  expect(await (await fetch(target)).text()).toContain('Choose a new password');
});
