import { afterAll, expect, test } from 'vitest';
import { lastMail, mailedLink, newClient, startTestBackend } from '../testing';

const service = await startTestBackend({ confirmSignUps: true });
afterAll(() => service.close());

const password = 'correct horse';
const signIn = async (email: string) =>
  (await newClient(service).auth.signInWithPassword({ email, password })).error?.code;
/** Where the browser goes from the newest mail to the address. */
const open = async (link: string) => (await fetch(link, { redirect: 'manual' })).headers.get('location');

test('an account counts once its owner opened the link, and nobody else takes it meanwhile', async () => {
  const email = 'lydia@example.org';
  const signUp = (secret: string) => newClient(service).auth.signUp({ email, password: secret });
  expect((await signUp(password)).data.session).toBeNull();
  expect((await signUp('not hers')).error).toBeNull();
  expect(await signIn(email)).toBe('email_not_confirmed');
  expect(await open(mailedLink(service, email))).toContain('type=signup');
  expect(await signIn(email)).toBeUndefined();

  const mail = lastMail(service, email);
  expect((await signUp('not hers')).error, 'no word of who has an account').toBeNull();
  expect(lastMail(service, email)).toBe(mail);
});

test('a new address counts once its link was opened, and links to the former one are void', async () => {
  const client = newClient(service);
  await client.auth.signUp({ email: 'saul@example.org', password });
  await open(mailedLink(service, 'saul@example.org'));
  await client.auth.signInWithPassword({ email: 'saul@example.org', password });
  expect((await client.auth.updateUser({ email: 'lydia@example.org' })).error?.code).toBe('email_exists');
  await client.auth.updateUser({ email: 'paul@example.org' });
  expect(await signIn('saul@example.org')).toBeUndefined();

  await client.auth.resetPasswordForEmail('saul@example.org');
  expect(await open(mailedLink(service, 'paul@example.org'))).not.toContain('error');
  expect(await signIn('paul@example.org')).toBeUndefined();
  expect(await signIn('saul@example.org')).toBe('invalid_credentials');
  expect(await open(mailedLink(service, 'saul@example.org'))).toContain('error_code=otp_expired');
});

test('a link signs in on this machine alone', async () => {
  const redirectTo = 'https://elsewhere.example/';
  await newClient(service).auth.resetPasswordForEmail('lydia@example.org', { redirectTo });
  const target = await open(mailedLink(service, 'lydia@example.org'));
  expect(target).toMatch(new RegExp(`^${service.origin}/auth/v1/new-password#access_token=`));
  expect(await (await fetch(target ?? '')).text()).toContain('Choose a new password');
});
