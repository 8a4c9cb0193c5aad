/*
 * Asks for a passphrase in a dialog and settles a promise with the answer. Enter in a field and
 * the primary button run the same check. A refused entry redraws the form with its fault and
 * leaves the dialog open; an accepted one resolves the promise and then closes the dialog.
 */
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { openDialog } from '../../lib/ui/overlays/dialog';

const MIN_LENGTH = 8;

interface PassphraseQuestion {
  title: string;
  /** Whether to ask twice, for a passphrase that is being chosen. */
  confirmField?: boolean;
  /** What to know before answering. */
  hint?: string;
}

/** Asks for a passphrase. Gives it as it was typed; nothing when the user has thought better of it. */
export function passphraseDialog({
  title,
  confirmField,
  hint,
}: PassphraseQuestion): Promise<string | undefined> {
  return new Promise((resolve) => {
    function submit(): void {
      const fields = [...dialog.element.querySelectorAll('input')];
      // With a single field `repeated` falls back to `passphrase`, so the comparison below can
      // only fail where the form asks twice.
      const [passphrase = '', repeated = passphrase] = fields.map(({ value }) => value);
      if (passphrase.length < MIN_LENGTH) {
        refuse(`Passphrase must be at least ${MIN_LENGTH} characters`, fields[0]);
      } else if (repeated !== passphrase) {
        refuse('Passphrases do not match', fields[1]);
      } else {
        // Resolving has to come before closing: `onClose` resolves with undefined, and a promise
        // keeps only its first result.
        resolve(passphrase);
        dialog.close();
      }
    }

    function refuse(fault: string, field: HTMLInputElement | undefined): void {
      dialog.update({ body: form(fault) });
      field?.focus();
    }

    function onKey(event: KeyboardEvent): void {
      // While an input method is composing, Enter confirms the composed text and must not submit
      // the form.
      if (event.key !== 'Enter' || event.isComposing) return;
      event.preventDefault();
      submit();
    }

    const field = (label: string) =>
      html`<input type="password" placeholder=${label} aria-label=${label} autocomplete="new-password" autofocus>`;
    const form = (fault = '') => html`<div class="hub-question" @keydown=${onKey}>
      ${hint ? html`<p class="hub-hint">${phrase(hint)}</p>` : nothing}
      ${field(`Passphrase (min ${MIN_LENGTH} chars)`)} ${confirmField ? field('Confirm passphrase') : nothing}
      <p role="alert" ?hidden=${!fault}>${phrase(fault)}</p>
    </div>`;
    const dialog = openDialog({
      title,
      boxClass: 'narrow',
      closeButton: false,
      body: form(),
      foot: [
        { label: 'Cancel' },
        { label: confirmField ? 'Encrypt & Lock' : 'Unlock', primary: true, action: submit },
      ],
      onClose: () => resolve(undefined),
    });
  });
}
