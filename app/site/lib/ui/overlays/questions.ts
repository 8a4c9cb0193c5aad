import { html, nothing } from '../../page/page';
import { phrase, t } from '../../page/translate';
import { type DialogButton, type DialogOptions, openDialog } from './dialog';

export interface Question extends Omit<DialogOptions, 'onClose'> {
  /** Without one, the message stands as the title. */
  title?: string;
  message?: string;
  ok?: string;
  cancel?: string;
  /** Saying yes destroys something. */
  danger?: boolean;
  /** The button that Enter presses: the cancelling one where there is danger, unless this says otherwise. */
  focus?: 'ok' | 'cancel';
}

export interface TextQuestion extends Omit<Question, 'focus'> {
  /** What stands there today. Sent as it was it is no wish: another device may have changed it meanwhile. */
  value?: string;
  placeholder?: string;
  type?: 'text' | 'password' | 'url';
  maxLength?: number;
  /** Makes it a field of so many lines, in which Enter begins a new one. */
  rows?: number;
  /** What is wrong with an answer; the dialog then stays, and says so. */
  check?(answer: string): string | undefined;
}

/** Tells something, and fulfils when it has been read. */
export function alert(question: string | Question): Promise<void> {
  const { ok = t('common.ok', 'OK'), ...rest } = asQuestion(question);
  return new Promise((resolve) => {
    ask(rest, [{ label: ok, primary: true, autofocus: true }], resolve);
  });
}

/**
 * Asks a yes-or-no question. Whatever isn't a plain yes is a no. Given `next`, the question follows what is true: that has it as
 * it is a moment later, and nothing once nobody has to be asked, which is as good as a yes.
 */
export function confirm(
  question: string | Question,
  next?: () => Promise<Question | undefined>,
): Promise<boolean> {
  const asked = asQuestion(question);
  const { focus = asked.danger ? 'cancel' : 'ok' } = asked;
  return new Promise((resolve) => {
    let isOpen = true;
    const yes = (close: () => void) => {
      resolve(true);
      close();
    };
    const dialog = ask(asked, choices(asked, yes, focus), () => {
      isOpen = false;
      resolve(false);
    });
    async function follow(): Promise<void> {
      while (next && isOpen) {
        const present = await next();
        if (isOpen && present) dialog.update({ body: textOf(present) });
        else if (isOpen) yes(dialog.close);
      }
    }
    void follow();
  });
}

/** Asks for a text. Gives it as it was typed, or null when the user didn't want to answer, or to change anything. */
export function prompt(question: string | TextQuestion): Promise<string | null> {
  const asked: TextQuestion = asQuestion(question);
  const { title, message, value = '', placeholder, type = 'text', maxLength, rows, check } = asked;
  return new Promise((resolve) => {
    const field = () =>
      dialog.element.querySelector<HTMLInputElement | HTMLTextAreaElement>('input, textarea');
    function submit(): void {
      const answer = field()?.value ?? '';
      const isTouched = answer !== asked.value;
      const fault = isTouched && check?.(answer);
      if (fault) {
        dialog.update({ body: form(fault) });
        field()?.focus();
      } else {
        if (isTouched) resolve(answer);
        dialog.close();
      }
    }
    const onSubmit = (event: Event) => {
      event.preventDefault();
      submit();
    };
    const label = phrase(message ?? title ?? '');
    const line = (
      fault?: string,
    ) => html`<input type=${type} value=${value} placeholder=${placeholder ? phrase(placeholder) : nothing}
      maxlength=${maxLength ?? nothing} aria-label=${label} aria-invalid=${fault !== undefined} autocomplete="off" autofocus>`;
    const lines = (
      fault?: string,
    ) => html`<textarea rows=${rows} .value=${value} placeholder=${placeholder ? phrase(placeholder) : nothing}
      maxlength=${maxLength ?? nothing} aria-label=${label} aria-invalid=${fault !== undefined} autofocus></textarea>`;
    const form = (fault?: string) => html`<form class="hub-question" novalidate @submit=${onSubmit}>
      ${title && message ? html`<p>${phrase(message)}</p>` : nothing}
      ${rows ? lines(fault) : line(fault)}
      ${fault ? html`<p role="alert">${phrase(fault)}</p>` : nothing}
    </form>`;
    const dialog = ask({ role: 'dialog', ...asked }, choices(asked, submit), () => resolve(null), form());
    field()?.select();
  });
}

function asQuestion(question: string | Question): Question {
  return typeof question === 'string' ? { message: question } : question;
}

function choices(
  { ok, cancel, danger }: Question,
  action: DialogButton['action'],
  focus?: Question['focus'],
) {
  return [
    // Whoever has asked has their answer.
    {
      label: cancel ?? t('common.cancel', 'Cancel'),
      autofocus: focus === 'cancel',
      action: (close: () => void) => close(),
    },
    { label: ok ?? t('common.ok', 'OK'), primary: !danger, danger, autofocus: focus === 'ok', action },
  ];
}

const textOf = ({ title, message = '' }: Question) =>
  title && message ? html`<div class="hub-question"><p>${phrase(message)}</p></div>` : nothing;

function ask(question: Question, foot: DialogButton[], onClose: () => void, form?: unknown) {
  const { title, message = '', ...options } = question;
  return openDialog({
    role: 'alertdialog',
    ...options,
    title: title ?? message,
    body: form ?? textOf(question),
    foot,
    boxClass: 'narrow',
    closeButton: false,
    onClose,
  });
}
