/*
 * Draws the form for a second-factor code and takes the sign-in through that step. Asking for a
 * factor starts a challenge and puts it in frame.mfa, and the form stays hidden while that is
 * unset. A submitted code waits for the challenge's id and goes to signIn.verify with it; then the
 * dialog either succeeds or empties the field for another try.
 */
import { html } from '../../../lib/page/page';
import type { Factor } from '../core/factors';
import { type Frame, field, run, say, startAnew, succeed } from './frame';

/** The second factor that is asked for. */
export interface MfaStep {
  factor: Factor;
  /** What the user may take in its place. */
  other: Factor | undefined;
  /** The id of the question that the code answers. */
  challenge: Promise<string>;
}

const kinds = {
  totp: {
    subtitle: 'Enter the 6-digit code from your authenticator app.',
    label: 'Authenticator Code',
    choose: 'Use authenticator app instead',
  },
  email: {
    subtitle: 'Enter the code sent to your email.',
    label: 'Email Code',
    choose: 'Use email code instead',
  },
};

export function mfaTexts({ factor }: MfaStep) {
  return { title: 'Two-Step Verification', ...kinds[factor.type] };
}

export function mfaStep(frame: Frame) {
  const { mfa, tasks } = frame;
  const { factor, other } = mfa ?? {};
  const isVerifying = tasks.has('verify');
  const sendCode = (event: Event) => {
    event.preventDefault();
    void verify(frame);
  };
  return html`<form id="acctMfaStep" ?hidden=${!mfa} @submit=${sendCode}>
    <label class="hub-field"><span id="acctMfaLabel">${factor && kinds[factor.type].label}</span>
      <input id="acctMfaCode" class="hub-code-input" autocomplete="one-time-code" inputmode="numeric" maxlength="8" placeholder="6-digit code">
    </label>
    <button class="hub-btn-primary" id="acctMfaSubmit" ?disabled=${isVerifying}>
      ${isVerifying ? 'Verifying…' : 'Verify'}
    </button>
    <button type="button" class="acct-link hub-btn-text hub-accent" id="acctMfaAlt" ?hidden=${!other} @click=${() => switchFactor(frame)}>
      ${other && kinds[other.type].choose}
    </button>
    <button type="button" class="acct-link hub-btn-text hub-accent" id="acctMfaBack" @click=${() => goBack(frame)}>Back to sign in</button>
  </form>`;
}

/** Asks for a code; the service sends it now where it goes by e-mail. */
export function askForFactor(frame: Frame, factor: Factor, other?: Factor): void {
  // Started before run, so that frame.mfa holds the promise at once: a code that is submitted
  // early waits in verify for the same challenge instead of starting a second one.
  const challenge = startChallenge(frame, factor);
  frame.mfa = { factor, other, challenge };
  void run(frame, 'challenge', async () => void (await challenge));
  emptyCode(frame);
}

async function startChallenge({ account }: Frame, { id }: Factor): Promise<string> {
  const answer = await account.client?.auth.mfa.challenge({ factorId: id });
  if (answer?.error) throw answer.error;
  return answer?.data.id ?? '';
}

async function verify(frame: Frame): Promise<void> {
  const { mfa, signIn } = frame;
  const { client } = frame.account;
  // Codes are often shown in groups: "123 456" is sent as "123456".
  const code = field(frame, 'acctMfaCode').value.replace(/\s/g, '');
  if (!mfa || !client) return;
  if (!code) return say(frame, 'Enter the verification code.');
  const isProven = await run(frame, 'verify', async () => {
    // A challenge that failed is asked for once more here. Storing the new promise lets a later
    // try use its id rather than meet the old failure again; one that succeeded passes through
    // unchanged.
    mfa.challenge = mfa.challenge.catch(() => startChallenge(frame, mfa.factor));
    const challengeId = await mfa.challenge;
    try {
      await signIn.verify(client, { factorId: mfa.factor.id, challengeId, code });
    } catch (error) {
      // An expired challenge can't take another code, so a new one replaces frame.mfa. The throw
      // still ends this try as failed, since the code belonged to the old one.
      if ((error as { code?: string }).code !== 'mfa_challenge_expired') throw error;
      askForFactor(frame, mfa.factor, mfa.other);
      throw new Error('That took too long. Enter a new code.');
    }
  });
  if (isProven) succeed(frame);
  else emptyCode(frame);
}

function switchFactor(frame: Frame): void {
  const { factor, other } = frame.mfa ?? {};
  // The two change places, so the user can switch back: from totp with email as the other, to
  // email with totp as the other.
  if (factor && other) askForFactor(frame, other, factor);
}

function goBack(frame: Frame): void {
  startAnew(frame, 'signin');
  say(frame, 'Sign-in cancelled. Enter your password and verification code to continue.', 'info');
}

function emptyCode(frame: Frame): void {
  const code = field(frame, 'acctMfaCode');
  code.value = '';
  code.focus();
}
