/*
 * Signs a user in from the form by password, then by `requireVerified`, and writes the outcome as
 * one sentence.
 */
import { elementById } from '../../lib/page/page';

const news = elementById('signInNews');

async function signIn(form: HTMLFormElement): Promise<string> {
  const client = await window.CloudAccount?.connect();
  // Both are looked for before the password is sent, since the second step can't be taken without
  // them.
  if (!client || !window.QVMfaSignIn) return 'The account service can’t be reached.';
  const { email, password } = Object.fromEntries(new FormData(form)) as { email: string; password: string };
  const { error } = await client.auth.signInWithPassword({ email, password });
  if (error) return error.message;
  return (await window.QVMfaSignIn.requireVerified(client))
    ? `You are signed in as ${email}.`
    : 'You are not signed in.';
}

elementById('signInForm').addEventListener('submit', async (event) => {
  event.preventDefault();
  // Read before the `await`: `currentTarget` is null once the event has been dispatched.
  const form = event.currentTarget as HTMLFormElement;
  const button = form.querySelector('button');
  if (!button || button.disabled) return;
  button.disabled = true;
  news.textContent = await signIn(form);
  button.disabled = false;
});
