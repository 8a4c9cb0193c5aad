/*
 * Adds a second factor to the signed-in account, either an authenticator app or codes by e-mail. A
 * start button enrols a factor at Supabase and opens the panel of its kind; the code typed there
 * proves it, after which new backup codes are made and the caller's `finish` runs. The variable
 * `enrolment` carries the factor from the start to its confirmation or cancelling. Both kinds
 * share these handlers and differ in how they begin and in the prefix of their elements' ids.
 */
import type { SupabaseClient } from '@supabase/supabase-js';
import { phrase } from '../../lib/page/translate';
import { failureText } from '../account/core/failures';
import {
  enterPresses,
  fill,
  type MessageKind,
  onPress,
  part,
  sayIn,
  showPart,
  textOf,
  whileBusy,
} from '../account/core/page-parts';
import { showNewBackupCodes } from './backup-codes';

/** The factor that is being added. */
interface Enrolment {
  factorId: string;
  /** The question that the mailed code answers. An app's codes get a new one each time. */
  challengeId?: string;
}

/** The parts of the two ways to set one up. */
const SETUPS = { totp: 'mfaTotp', email: 'mfaEmail' } as const;
/**
 * Each value is the beginning of ids on the page: "mfaEmail" leads to mfaEmailSetup, mfaEmailCode,
 * mfaEmailMsg, mfaEmailConfirm and mfaEmailCancel.
 */
type Setup = (typeof SETUPS)[keyof typeof SETUPS];

const FOCUS_MS = 80;
const CONFIRM = 'Confirm & enable';

export function wireEnrolment({ finish }: { finish(): Promise<void> }): void {
  // Set only when a start has fully succeeded. While it is undefined, `confirm` sends nothing and
  // `cancel` has no factor to remove.
  let enrolment: Enrolment | undefined;
  const say = (text?: string, kind?: MessageKind) => sayIn('mfaEnrollMsg', text, kind);

  /** Begins a set-up; each step may fail with words of its own. */
  async function begin(
    setup: Setup,
    button: HTMLButtonElement,
    failure: string,
    work: (client: SupabaseClient) => Promise<Enrolment>,
  ): Promise<void> {
    const client = window.CloudAccount?.getSupabaseClient();
    if (!client) return;
    say();
    enrolment = undefined;
    try {
      // Both start buttons are kept busy, since a second start would compete for the one
      // `enrolment`.
      const other = part<HTMLButtonElement>(setup === SETUPS.totp ? 'mfaStartEmail' : 'mfaStartTotp');
      enrolment = await whileBusy(other, () => whileBusy(button, () => work(client)));
    } catch (error) {
      return say(failureText(error, failure), 'err');
    }
    // The panel may have been used before, so its old code and message go before it is shown.
    fill(`${setup}Code`, '');
    sayIn(`${setup}Msg`);
    showPart('mfaEnrollSection', false);
    showPart(`${setup}Setup`, true);
    setTimeout(() => part(`${setup}Code`)?.focus(), FOCUS_MS);
  }

  const startTotp = (button: HTMLButtonElement) =>
    begin(SETUPS.totp, button, 'Could not start TOTP setup.', async (client) => {
      const { data, error } = await client.auth.mfa.enroll({ factorType: 'totp', issuer: 'Quorvel' });
      if (error) throw error;
      const picture = part<HTMLImageElement>('mfaTotpQr');
      // Supabase gives the QR code in a form that an image's `src` takes as it is.
      if (picture) picture.src = data.totp.qr_code;
      const secret = part('mfaTotpSecret');
      if (secret) secret.textContent = data.totp.secret;
      return { factorId: data.id };
    });

  const startEmail = (button: HTMLButtonElement) =>
    begin(SETUPS.email, button, 'Could not start email OTP setup.', async (client) => {
      // The client's types don't know the e-mail factor.
      const { data, error } = await client.auth.mfa.enroll({ factorType: 'email' as 'totp' });
      if (error) throw error;
      // For this factor the challenge is what sends the mail. Its id is kept because the mailed
      // code answers this challenge and no other.
      const challenge = await client.auth.mfa.challenge({ factorId: data.id });
      if (challenge.error)
        throw challenge.error.message ? challenge.error : new Error('Could not send email code.');
      return { factorId: data.id, challengeId: challenge.data.id };
    });

  async function confirm(setup: Setup, button: HTMLButtonElement): Promise<void> {
    const client = window.CloudAccount?.getSupabaseClient();
    // Apps often show codes in groups, so "123 456" is sent as "123456". A field of mere spaces
    // counts as empty.
    const code = textOf(`${setup}Code`).replace(/\s/g, '');
    if (!code) return sayIn(`${setup}Msg`, 'Enter the verification code.', 'err');
    if (!client || !enrolment) return;
    // Copied before anything is awaited, so the proof keeps to this factor whatever happens to the
    // shared variable meanwhile.
    const { factorId, challengeId } = enrolment;
    const work = () => prove(client, factorId, challengeId, code);
    sayIn(`${setup}Msg`);
    try {
      // Whoever cancelled now would remove what is just being proven.
      await whileBusy(part(`${setup}Cancel`), () => whileBusy(button, work, 'Verifying…'));
    } catch (error) {
      button.textContent = phrase(CONFIRM);
      sayIn(`${setup}Msg`, failureText(error, 'Verification failed.'), 'err');
      // An error from `verify` empties the field for a new code. If the challenge before it
      // failed, the typed code stays and can be sent again.
      if (!(error instanceof WrongCode)) return;
      fill(`${setup}Code`, '');
      return part(`${setup}Code`)?.focus();
    }
    button.textContent = phrase(CONFIRM);
    // Forgotten before the backup codes come up: a later `cancel` would otherwise unenrol the
    // factor that has just been proven.
    enrolment = undefined;
    await showNewBackupCodes();
    await finish();
  }

  // The id is read before the variable is cleared, and the page goes back to the choice of methods
  // without waiting for the service. A rejected removal is ignored.
  async function cancel(setup: Setup): Promise<void> {
    const factorId = enrolment?.factorId;
    enrolment = undefined;
    showPart(`${setup}Setup`, false);
    showPart('mfaEnrollSection', true);
    say();
    if (factorId)
      await window.CloudAccount?.getSupabaseClient()
        ?.auth.mfa.unenroll({ factorId })
        .catch(() => {});
  }

  onPress('mfaStartTotp', startTotp);
  onPress('mfaStartEmail', startEmail);
  for (const setup of Object.values(SETUPS)) {
    onPress(`${setup}Confirm`, (button) => confirm(setup, button));
    onPress(`${setup}Cancel`, () => cancel(setup));
    enterPresses(`${setup}Code`, `${setup}Confirm`);
  }
}

/**
 * Lets `confirm` tell a refused code from a failure on the way to checking it.
 */
class WrongCode extends Error {}

async function prove(
  client: SupabaseClient,
  factorId: string,
  mailed: string | undefined,
  code: string,
): Promise<void> {
  // A mailed code is checked against its own challenge on each try; an app's code gets a fresh
  // challenge each time.
  const challengeId = mailed ?? (await challengeOf(client, factorId));
  const { error } = await client.auth.mfa.verify({ factorId, challengeId, code });
  if (error) throw new WrongCode(failureText(error, 'Invalid code — try again.'));
}

async function challengeOf(client: SupabaseClient, factorId: string): Promise<string> {
  const { data, error } = await client.auth.mfa.challenge({ factorId });
  if (error) throw error.message ? error : new Error('Challenge failed.');
  return data.id;
}
