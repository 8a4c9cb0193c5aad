import type { Backend } from '../backend';
import type { Answer } from '../http';

/** Where a mailed link leads that asks for a new password. */
export async function showNewPasswordPage({ keys }: Backend): Promise<Answer> {
  return { headers: { 'Content-Type': 'text/html; charset=utf-8' }, body: page(keys.anonKey) };
}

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
  input, button { padding: 0.6rem 0.8rem; font: inherit; }
  p { min-height: 3.2rem; margin: 0; }
</style>
<form>
  <h1>Choose a new password</h1>
  <label>New password
    <input type="password" name="password" minlength="8" required autofocus autocomplete="new-password">
  </label>
  <button>Save password</button>
  <p role="status"></p>
</form>
<script>
  const [form, status] = [document.querySelector('form'), document.querySelector('[role=status]')];
  const details = new URLSearchParams(location.hash.slice(1));
  status.textContent = details.get('error_description') ?? '';
  form.onsubmit = async (event) => {
    event.preventDefault();
    const answer = await fetch('/auth/v1/user', {
      method: 'PUT',
      headers: { apikey: '${anonKey}', Authorization: 'Bearer ' + details.get('access_token') },
      body: JSON.stringify({ password: form.password.value }),
    });
    const { msg } = await answer.json();
    status.textContent = answer.ok ? 'Your new password is saved. You can sign in to Quorvel with it now.' : msg;
  };
</script>
</html>
`;
