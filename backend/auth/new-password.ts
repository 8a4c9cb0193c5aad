/*
 * Answers with a single page whose inline script does the rest in the browser. The script takes
 * the access token from the address's fragment, asks for the user's factors and, where one is
 * verified, has its code shown first, which yields a new token. With the latest token it saves the
 * password, then clears the address and ends the session. Without a token it shows the error from
 * the fragment, or a hint to open the link.
 */
import type { Backend } from '../backend';
import type { Answer } from '../http';

/** Where a mailed link leads that asks for a new password. */
export async function showNewPasswordPage({ keys }: Backend): Promise<Answer> {
  // The policy names frame-ancestors alone, so the inline script and style still run. A
  // default-src or script-src added here would have to allow them.
  const headers = {
    'Content-Type': 'text/html; charset=utf-8',
    // Nobody else's page may lie over it.
    'Content-Security-Policy': "frame-ancestors 'none'",
  };
  // The key is the one thing filled in, so every visitor gets the same text. The access token
  // stays in the fragment, which browsers don't send to the server.
  return { headers, body: page(keys.anonKey) };
}

/**
 * This is a template literal, so a backtick, a backslash or a dollar sign with a brace in the
 * script would be taken by the server; that is why the script joins its strings with plus signs.
 * The order of KINDS decides which factor is asked for first: with both verified, totp is, and
 * email waits behind the other button, which swaps the two. Once a code is accepted, due is
 * cleared and the new token kept, so a password that is then refused can be sent again without
 * another code. An expired challenge is replaced at once, and the thrown message asks for the new
 * code.
 */
const page = (anonKey: string) => `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>Choose a new password</title>
<style>
  :root { color-scheme: light dark; font: 1.05rem/1.6 "Source Sans 3", system-ui, sans-serif; }
  body { display: grid; place-items: center; min-height: 100vh; margin: 0; }
  form { display: grid; gap: 1rem; width: min(22rem, 90vw); }
  h1 { margin: 0; font: 500 1.7rem/1.25 "EB Garamond", Georgia, serif; }
  label { display: grid; gap: 0.25rem; }
  [hidden] { display: none; }
  input, button { padding: 0.6rem 0.8rem; font: inherit; }
  [name=other] { padding: 0; border: 0; background: none; text-decoration: underline; cursor: pointer; }
  p { min-height: 3.2rem; margin: 0; }
</style>
<form>
  <h1>Choose a new password</h1>
  <label>New password
    <input type="password" name="password" minlength="8" required autofocus autocomplete="new-password">
  </label>
  <label id="second-factor" hidden><span></span>
    <input name="code" autocomplete="one-time-code" inputmode="numeric" maxlength="8" placeholder="6-digit code">
  </label>
  <button name="save">Save password</button>
  <button name="other" type="button" hidden></button>
  <p role="status"></p>
</form>
<script type="module">
  const KINDS = {
    totp: { label: 'Authenticator Code', choose: 'Use authenticator app instead' },
    email: { label: 'Email Code', choose: 'Use email code instead' },
  };
  const [form, status, codeField] = ['form', '[role=status]', '#second-factor'].map((name) => document.querySelector(name));
  const { save } = form;
  const details = new URLSearchParams(location.hash.slice(1));
  let token = details.get('access_token');
  /** The second factor that is still to be shown, and the question that its code answers. */
  let due;

  async function ask(method, path, body) {
    const answer = await fetch('/auth/v1/' + path, {
      method,
      headers: { apikey: '${anonKey}', Authorization: 'Bearer ' + token },
      body: JSON.stringify(body),
    });
    const result = await answer.json();
    if (!answer.ok) throw Object.assign(new Error(result.msg), { code: result.code });
    return result;
  }

  async function askForCode(factor, other) {
    const { id } = await ask('POST', 'factors/' + factor.id + '/challenge');
    due = { factor, other, challenge_id: id };
    codeField.firstChild.textContent = KINDS[factor.factor_type].label;
    codeField.hidden = false;
    form.code.required = true;
    form.code.value = '';
    form.other.hidden = !other;
    form.other.textContent = other ? KINDS[other.factor_type].choose : '';
  }

  async function showCode({ factor, other, challenge_id }) {
    try {
      const code = form.code.value.replaceAll(' ', '');
      token = (await ask('POST', 'factors/' + factor.id + '/verify', { challenge_id, code })).access_token;
      due = undefined;
    } catch (error) {
      if (error.code !== 'mfa_challenge_expired') throw error;
      await askForCode(factor, other);
      throw new Error('That took too long. Enter a new code.');
    }
  }

  /** One step at a time, with its failure told. */
  async function run(step) {
    save.disabled = true;
    status.textContent = '';
    await step().catch((error) => (status.textContent = error.message));
    save.disabled = false;
  }

  /** Nothing is left to do on this page. */
  function finish(text) {
    form.replaceChildren(form.querySelector('h1'), status);
    status.textContent = text;
  }

  form.other.onclick = () => run(() => askForCode(due.other, due.factor));
  form.onsubmit = (event) => {
    event.preventDefault();
    run(async () => {
      if (due) await showCode(due);
      await ask('PUT', 'user', { password: form.password.value });
      // Whoever uses this browser next finds no way into the account in its history.
      history.replaceState(null, '', location.pathname);
      await ask('POST', 'logout?scope=local').catch(() => {});
      finish('Your new password is saved. You can sign in to Quorvel with it now.');
    });
  };
  run(async () => {
    if (!token) return finish(details.get('error_description') ?? 'Open the link in your mail to choose a password.');
    const { factors } = await ask('GET', 'user');
    const [factor, other] = Object.keys(KINDS).flatMap(
      (kind) => factors.find(({ factor_type, status }) => factor_type === kind && status === 'verified') ?? [],
    );
    if (factor) await askForCode(factor, other);
  });
</script>
</html>
`;
