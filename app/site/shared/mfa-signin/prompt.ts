/*
 * Shows the dialog that asks for a second factor's code and has the service judge it. One `Prompt`
 * object holds what is on view, and `change` is the way to alter it, since it also redraws.
 * `startChallenge` gets the question, `submit` answers it, and `switchFactor` starts over with the
 * other factor. Every way out goes through `settle`, which fulfils the promise once.
 */
import type { SupabaseClient } from '@supabase/supabase-js';
import { addStyle, html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { createDialog } from '../../lib/ui/overlays/dialog';
import type { Factor } from '../account/core/factors';
import { failureText } from '../account/core/failures';
import css from './prompt.css';

interface Prompt {
  factor: Factor;
  /** What the user may take in its place. */
  other: Factor | undefined;
  /** The question that a code answers; null until the service has put it. */
  challengeId: string | null;
  /** The service is being asked for a challenge, or to judge a code. */
  task: 'challenge' | 'verify' | undefined;
  message: string;
}

/**
 * Keyed by `factor.type`; a factor of another type would make `promptView` fail, so a new type
 * needs its entry here.
 */
const KINDS = {
  totp: {
    help: 'Enter the 6-digit code from your authenticator app.',
    label: 'Authenticator code',
    choose: 'Use authenticator app instead',
  },
  email: {
    help: 'Enter the code sent to your email.',
    label: 'Email code',
    choose: 'Use email code instead',
  },
};

const TOO_LATE = 'That took too long. Enter a new code.';

/** Asks for the code of a second factor, and fulfils with whether it has proven the session. */
export function promptFactor(client: SupabaseClient, primary: Factor, alternate?: Factor): Promise<boolean> {
  addStyle('qvmfa-style', css);
  return new Promise((resolve) => {
    const prompt: Prompt = {
      factor: primary,
      other: alternate,
      challengeId: null,
      task: undefined,
      message: '',
    };
    // Set before the dialog is closed in `settle`, so that an `onClose` call coming from there
    // can't answer a second time with false.
    let isSettled = false;
    const dialog = createDialog({
      className: 'hub-modal-backdrop qvmfa',
      escape: cancel,
      backdrop: cancel,
      onClose: () => settle(false),
    });
    const { element } = dialog;
    element.setAttribute('aria-labelledby', 'qvmfaTitle');

    function change(news: Partial<Prompt>): void {
      Object.assign(prompt, news);
      render(promptView(prompt, { submit, switchFactor, cancel }), element);
    }

    function settle(isProven: boolean): void {
      if (isSettled) return;
      isSettled = true;
      dialog.close();
      element.remove();
      resolve(isProven);
    }

    function cancel(): void {
      // While a code is being judged, cancelling does nothing: the service may be about to accept
      // it, and the caller would be told the opposite.
      if (prompt.task !== 'verify') settle(false);
    }

    async function startChallenge(message = ''): Promise<void> {
      const { factor } = prompt;
      // The old question goes first, so a code entered in the meantime can't be sent against it;
      // `submit` then says that verification isn't ready.
      change({ challengeId: null, task: 'challenge', message });
      // The user may choose the other factor meanwhile, and then only its question counts.
      const isWanted = () => !isSettled && prompt.factor === factor;
      try {
        const { data, error } = await client.auth.mfa.challenge({ factorId: factor.id });
        if (error) throw error;
        if (!isWanted()) return;
        // The new question and the end of the task arrive in one redraw, so the Verify button is
        // enabled only once there is something to answer.
        change({ task: undefined, challengeId: data.id });
        emptyCode();
      } catch (error) {
        if (isWanted())
          change({ task: undefined, message: failureText(error, 'Could not start verification.') });
      }
    }

    async function submit(): Promise<void> {
      const { factor, challengeId, task } = prompt;
      // Enter reaches this even while the button is disabled, so a second press during
      // verification has to be stopped here.
      if (isSettled || task === 'verify') return;
      // Codes are often shown or pasted in groups: `123 456` is sent as `123456`.
      const code = codeField().value.replace(/\s/g, '');
      if (!code) {
        change({ message: 'Enter the verification code.' });
        return codeField().focus();
      }
      if (!challengeId) {
        return change({ message: 'Verification is not ready yet — please wait a moment.' });
      }
      // Stands before the first `await`, so the guards in `submit`, `cancel` and `switchFactor`
      // hold from the moment the code is sent.
      change({ task: 'verify', message: '' });
      try {
        const { error } = await client.auth.mfa.verify({ factorId: factor.id, challengeId, code });
        if (error) {
          change({ task: undefined, message: failureText(error, 'Invalid code — try again.') });
          emptyCode();
          // No code answers such a question any more.
          if (error.code === 'mfa_challenge_expired') await startChallenge(TOO_LATE);
          return;
        }
        // An accepted code alone doesn't settle it; the session itself must now be at `aal2`,
        // which is what the promise vouches for.
        const { data } = await client.auth.mfa.getAuthenticatorAssuranceLevel();
        if (data?.currentLevel === 'aal2') return settle(true);
        change({ task: undefined, message: 'Verification did not complete. Please try again.' });
      } catch (error) {
        change({ task: undefined, message: failureText(error, 'Verification failed.') });
      }
    }

    function switchFactor(): void {
      const { factor, other, task } = prompt;
      if (isSettled || task === 'verify' || !other) return;
      // The two change places, so the user can switch back. This must precede `startChallenge`,
      // which reads the factor from `prompt`, and it makes a late answer for the former factor
      // unwanted.
      change({ factor: other, other: factor });
      void startChallenge();
    }

    function codeField(): HTMLInputElement {
      // The field exists only after the first drawing, hence the cast and the empty `change`
      // before the dialog opens.
      return element.querySelector('#qvmfaCode') as HTMLInputElement;
    }

    function emptyCode(): void {
      // Emptied by hand, because the template doesn't bind the value; for the same reason a redraw
      // leaves alone what the user is typing.
      codeField().value = '';
      codeField().focus();
    }

    // Draws the dialog before it opens, so that its heading, field and buttons are there from the
    // start.
    change({});
    dialog.open();
    void startChallenge();
  });
}

interface Actions {
  submit(): void;
  switchFactor(): void;
  cancel(): void;
}

function promptView({ factor, other, task, message }: Prompt, { submit, switchFactor, cancel }: Actions) {
  const { help, label } = KINDS[factor.type];
  const isVerifying = task === 'verify';
  // Enter also answers while the button can't be pressed, so it doesn't send a form.
  const onKey = (event: KeyboardEvent) => event.key === 'Enter' && submit();
  // Verify is disabled during either task, but Cancel only while a code is judged, so a slow
  // challenge can still be left.
  return html`<div class="hub-modal narrow qvmfa-card">
    <h2 id="qvmfaTitle">Two-step verification</h2>
    <p>${help}</p>
    <p class="hub-message hub-danger" role="status" ?hidden=${!message}>${phrase(message)}</p>
    <label class="hub-field" for="qvmfaCode">${label}</label>
    <input id="qvmfaCode" class="hub-code-input" inputmode="numeric" autocomplete="one-time-code" maxlength="8" placeholder="6-digit code"
      autofocus @keydown=${onKey}>
    <button type="button" class="hub-btn-primary" ?disabled=${task !== undefined} @click=${submit}>
      ${isVerifying ? 'Verifying…' : 'Verify'}
    </button>
    <button type="button" class="hub-btn-text hub-accent" ?hidden=${!other} @click=${switchFactor}>
      ${other && KINDS[other.type].choose}
    </button>
    <button type="button" class="hub-btn-secondary" ?disabled=${isVerifying} @click=${cancel}>Cancel</button>
  </div>`;
}
