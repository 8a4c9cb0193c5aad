import { html, nothing } from '../../../lib/page/page';
import { phrase, t } from '../../../lib/page/translate';
import { isSaveKey } from '../../../lib/ui/command-key';
import { type FormFields, followFields } from '../../../lib/ui/form-fields';
import { type DialogButton, type OpenDialog, openDialog } from '../../../lib/ui/overlays/dialog';
import { whileBusy } from '../../../lib/ui/while-busy';

interface FormDialog {
  id: string;
  title: string;
  fields: unknown;
  submitLabel: string;
  /** Stands before the other two. */
  extraButton?: DialogButton;
  /** Closes the dialog, or gives the reason why that stays. */
  submit(fields: FormFields, close: () => void): string | undefined | Promise<undefined>;
  /** Hears of whatever is typed or chosen. */
  onInput?(fields: FormFields): void;
  /** Whether anything would be lost, for a form that opens with what was typed before. Without it, whatever is typed counts. */
  holdsText?: () => boolean;
  /** As a dialog has it. */
  isKept?: () => boolean;
  /** The user has left it without sending it. */
  onCancel?(): void;
}

/** Opens a dialog that is one form, and gives that. A click beside it doesn't throw away what was typed. */
export function openFormDialog({
  id,
  title,
  fields,
  submitLabel,
  extraButton,
  submit,
  onInput,
  holdsText,
  isKept,
  onCancel,
}: FormDialog): HTMLFormElement {
  let isDone = false;
  function finish(): void {
    isDone = true;
    dialog.close();
  }
  const onSubmit = whileBusy(async () => {
    const fault = await submit(sent, finish);
    if (fault) dialog.update({ body: form(fault) });
  });
  function onKey(event: KeyboardEvent): void {
    if (!isSaveKey(event)) return;
    event.preventDefault();
    (event.currentTarget as HTMLFormElement).requestSubmit();
  }
  // Enter in a field needs a button within the form, and presses the hidden one.
  const form = (
    fault = '',
  ) => html`<form class="hub-stack" autocomplete="off" @submit=${onSubmit} @keydown=${onKey}
    @input=${() => onInput?.(sent)}>
    ${fields}
    <p class="hub-field-error" role="alert">${fault || nothing}</p>
    <button hidden></button>
  </form>`;
  const dialog = openDialog({
    id,
    title,
    backdrop: false,
    holdsText: holdsText ?? 'name',
    isKept,
    onClose: () => isDone || onCancel?.(),
    boxClass: 'jn-dialog',
    body: form(),
    foot: [
      ...(extraButton ? [extraButton] : []),
      { label: t('common.cancel', 'Cancel') },
      {
        label: submitLabel,
        primary: true,
        action: () => formOf(dialog).requestSubmit(),
      },
    ],
  });
  const sent = followFields(formOf(dialog));
  return formOf(dialog);
}

const formOf = ({ element }: OpenDialog) => element.querySelector('form') as HTMLFormElement;

/** A control under its label, with a remark such as "(optional)" beside that. */
export function field(label: string, control: unknown, remark?: string) {
  return html`<label class="hub-field">
    <span>${phrase(label)} ${remark ? html`<small>${phrase(remark)}</small>` : nothing}</span>${control}
  </label>`;
}
