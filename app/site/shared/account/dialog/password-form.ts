/*
 * Draws the email and password form for both tabs and sends what it holds. The tab decides whether
 * a submit signs in or signs up; a sign-in either succeeds at once or hands over to the step for
 * the second factor, which hides this form. The link for a forgotten password uses the same email
 * field but runs as a task of its own, so its button is disabled apart from the submit button.
 */
import { html } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { isAddress } from '../core/address';
import { sendResetLink } from '../service/hosted-client';
import { resetAddress } from '../website';
import { clientOf, type Frame, field, run, say, succeed } from './frame';
import { askForFactor } from './mfa-step';
import { singleSignOn } from './single-sign-on';

/** How the form differs from tab to tab. */
export const tabs = {
  signin: {
    name: 'Sign In',
    busy: 'Signing In…',
    title: 'Welcome Back',
    subtitle: 'Sign in to sync your notes across devices.',
    password: 'current-password',
  },
  signup: {
    name: 'Sign Up',
    busy: 'Signing Up…',
    title: 'Create Account',
    subtitle: 'Sign up to save your study notes to the cloud.',
    password: 'new-password',
  },
} as const;

export function passwordForm(frame: Frame) {
  const { tab, tasks, mfa } = frame;
  const { name, busy, password } = tabs[tab];
  const isSending = tasks.has('reset');
  const sendForm = (event: Event) => {
    event.preventDefault();
    void submit(frame);
  };
  return html`<form id="acctForm" ?hidden=${mfa} @submit=${sendForm}>
    <label class="hub-field">Email <input id="acctEmail" name="email" type="email" autocomplete="email" required></label>
    <label class="hub-field">Password
      <input id="acctPassword" name="password" type="password" autocomplete=${password} minlength="6" required>
    </label>
    <button class="hub-btn-primary" id="acctSubmit" ?disabled=${tasks.has('submit')}>
      ${tasks.has('submit') ? busy : name}
    </button>
    <div id="acctForgotRow" ?hidden=${tab === 'signup'}>
      <button type="button" class="acct-link hub-btn-text hub-accent" id="acctForgot" ?disabled=${isSending}
        @click=${() => resetPassword(frame)}>${isSending ? 'Sending…' : 'Forgot password?'}</button>
    </div>
    ${singleSignOn(frame)}
  </form>`;
}

async function submit(frame: Frame): Promise<void> {
  // The tab is read before the first wait, so the request stays the kind that was submitted even
  // if the frame's tab changes meanwhile.
  const { signIn, tab } = frame;
  const client = await clientOf(frame);
  if (!client) return say(frame, 'Still loading — try again in a moment.');
  const email = field(frame, 'acctEmail').value.trim();
  // Unlike the email, the password isn't trimmed: spaces may belong to it.
  const password = field(frame, 'acctPassword').value;
  await run(frame, 'submit', async () => {
    if (tab === 'signup') {
      if (await signIn.signUp(client, { email, password })) succeed(frame);
      else say(frame, 'Account created! Check your email to confirm, then sign in.', 'ok');
    } else {
      // An empty list means that the user is signed in. With [totp, email] the code from the app
      // is asked for and email is offered in its place; with one factor, other is undefined and no
      // switch is offered.
      const [factor, other] = await signIn.withPassword(client, { email, password });
      if (factor) askForFactor(frame, factor, other);
      else succeed(frame);
    }
  });
}

async function resetPassword(frame: Frame): Promise<void> {
  const client = await clientOf(frame);
  const email = field(frame, 'acctEmail').value.trim();
  if (!client) return say(frame, 'Password reset unavailable — try again in a moment.');
  // The button for this is no submit button, so the browser doesn't apply the field's required and
  // type checks. An empty field and a malformed address are therefore caught here, before a
  // request is made.
  if (!email) {
    field(frame, 'acctEmail').focus();
    return say(frame, 'Enter your email above first, then click Forgot password.');
  }
  if (!isAddress(email)) {
    return say(frame, "That email address doesn't look right.");
  }
  await run(frame, 'reset', async () => {
    await sendResetLink(email, resetAddress());
    say(frame, phrase`Reset link sent to ${email}. Check your inbox.`, 'ok');
  });
}
