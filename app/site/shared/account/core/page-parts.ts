import { addStyle } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { createDialog, type DialogOptions } from '../../../lib/ui/overlays/dialog';
import { hasSignInEnded } from './failures';
import css from './page-parts.css';

/**
 * The account's pages have markup of their own, and their scripts find its parts by id. What a page lacks is passed
 * over.
 */
export function part<Type extends HTMLElement = HTMLElement>(id: string): Type | null {
  return document.getElementById(id) as Type | null;
}

/** The look of what the scripts say and mark. */
export function stylePageParts(): void {
  addStyle('acct-page-style', css);
}

export function showPart(id: string, isShown: boolean): void {
  const element = part(id);
  if (element) element.style.display = isShown ? '' : 'none';
}

/** The text of a field; empty where the page has none. */
export function textOf(id: string): string {
  return part<HTMLInputElement>(id)?.value ?? '';
}

export function fill(id: string, text: string): void {
  const field = part<HTMLInputElement>(id);
  if (field) field.value = text;
}

export type MessageKind = 'ok' | 'err' | 'info';

/** Writes into a message line; without a text, it is emptied. */
export function sayIn(id: string, text = '', kind?: MessageKind): void {
  const line = part(id);
  if (!line) return;
  line.className = text && kind ? `acct-msg ${kind}` : 'acct-msg';
  line.textContent = phrase(text);
}

export function onPress(id: string, action: (button: HTMLButtonElement) => unknown): void {
  const button = part<HTMLButtonElement>(id);
  button?.addEventListener('click', () => void action(button));
}

/** Presses the button for whoever presses Enter in a field. */
export function enterPresses(fieldId: string, buttonId: string): void {
  part(fieldId)?.addEventListener('keydown', (event) => {
    if (event.key !== 'Enter' || event.isComposing) return;
    event.preventDefault();
    part(buttonId)?.click();
  });
}

/** Nobody can press the button while its work lasts, and it may say what is going on. */
export async function whileBusy<Result>(
  button: HTMLButtonElement | null,
  work: () => Promise<Result>,
  label?: string,
): Promise<Result> {
  if (!button) return work();
  const before = button.textContent;
  button.disabled = true;
  if (label) button.textContent = phrase(label);
  try {
    return await work();
  } catch (error) {
    // The client finds out when it asks for the user, and tells all pages.
    if (hasSignInEnded(error)) await window.CloudAccount?.getSupabaseClient()?.auth.getUser();
    throw error;
  } finally {
    button.disabled = false;
    if (label) button.textContent = before;
  }
}

/** A dialog of the page's markup. It bears the class "open" while it shows; one that is no `<dialog>` has only that. */
export function ownDialog(id: string, options: DialogOptions) {
  const element = part(id);
  if (element instanceof HTMLDialogElement) return createDialog(options, element);
  return {
    open: () => element?.classList.add('open'),
    close() {
      element?.classList.remove('open');
      options.onClose?.();
    },
  };
}
