import { phrase, t } from '../../page/translate';
import { isForgetful } from '../../store/storage';
import { focusWhole } from '../keep-focus';
import { showOnTop } from './on-top';

export const NOTICE_MS = 2400;
/** Long enough to read the notice, and to reach its button. */
export const ACTION_MS = 10_000;
/** Marks the page's notice while it tells of a failure. */
const FAILURE = 'data-failure';
/** Whoever fills in a form wants the next field from the Tab key. */
const FIELDS = 'input, textarea, select, [contenteditable]';

/** What a notice offers to do next: "Undo", "Open in Builder". */
export type NoticeAction = { label: string; run(): void } | { label: string; href: string };

/** Shows a short notice as plain text. The page has one place for them, whichever module speaks: the latest stands there. */
export function showNotice(message: string, duration = NOTICE_MS, ...actions: NoticeAction[]): void {
  const element = document.querySelector<HTMLElement>('.hub-toast') ?? createElement();
  let focusedBefore: HTMLElement | undefined;
  const hide = () => {
    const hadFocus = element.querySelector(':focus-visible') !== null;
    if (hadFocus && focusedBefore) focusWhole(focusedBefore);
    if (element.id) element.remove();
    takeAway(element);
  };
  element.removeAttribute('id');
  element.removeAttribute(FAILURE);
  showOnTop(element);
  element.textContent = phrase(message);
  element.append(...actions.map((action) => actionElement(action, hide)));
  if (isForgetful()) element.append(forgetsElement());
  const control = element.querySelector<HTMLElement>('a, button');
  if (control) {
    // One press of Tab leads to "Undo", also from where the focus goes when the thing that had it is removed.
    const leadIn = () => {
      const focused = document.activeElement;
      if (!control.isConnected || focusedBefore?.isConnected || element.contains(focused)) return;
      if (!(focused instanceof HTMLElement) || focused.matches(`body, ${FIELDS}`)) return;
      focusedBefore = focused;
      showOnTop(element, focused);
    };
    leadIn();
    document.addEventListener('focusin', leadIn, { signal: AbortSignal.timeout(duration) });
  }
  element.classList.add('show');
  clearTimeout(Number(element.dataset.timer));
  element.dataset.timer = String(setTimeout(hide, isForgetful() ? Math.max(duration, ACTION_MS) : duration));
}

/** Takes away a notice whose button has nothing left to do. */
export function endNotice(message: string): void {
  const element = document.querySelector('.hub-toast.show');
  if (element?.firstChild?.textContent !== phrase(message)) return;
  takeAway(element);
}

function takeAway(element: Element): void {
  element.classList.remove('show');
  for (const control of element.querySelectorAll('a, button')) control.remove();
}

/** A notice that others can look for: it is in the page under its id for as long as it shows. */
export function showNoticeAs(id: string, message: string, duration: number): void {
  showNotice(message, duration);
  document.querySelector('.hub-toast')?.setAttribute('id', id);
}

/** A notice by way of the page's chrome, which other modules may wrap; by itself on a page without one. */
export function toast(message: string): void {
  if (window.Hub) window.Hub.toast(message);
  else showNotice(message);
}

/** A notice with a button, such as "Undo", in the same way. It lasts until the next notice, or for its time. */
export function toastAction(
  message: string,
  label: string,
  run: () => void,
  ...others: NoticeAction[]
): void {
  if (window.Hub) window.Hub.toastAction(message, label, run, ...others);
  else showNotice(message, ACTION_MS, { label, run }, ...others);
}

/** "Cancel" is an answer, but stands beside "Save": what had been typed can still be had back. */
export const tellOfDiscarded = (bringBack: () => void) => toastAction('Text discarded', 'Undo', bringBack);

/** A failure that has the last word: neither another tool's "Sent" nor the store's own news of it can cover it. */
export function toastFailure(message: string): void {
  queueMicrotask(() => {
    toast(message);
    document.querySelector('.hub-toast')?.setAttribute(FAILURE, '');
  });
}

export function isFailureShown(): boolean {
  return document.querySelector(`.hub-toast.show[${FAILURE}]`) !== null;
}

function createElement(): HTMLElement {
  const element = document.createElement('div');
  element.className = 'hub-toast zan-toast qva-toast zan-eov-toast bn-toast dbx-toast qv-collab-bar-toast';
  element.role = 'status';
  element.ariaLive = 'polite';
  return element;
}

/** While the browser forgets what is written, each notice says so: "Saved" holds no longer than until it closes. */
function forgetsElement(): HTMLElement {
  const textContent = t(
    'common.diskFull',
    'Your disk is full, so this browser forgets what you write when it closes.',
  );
  return Object.assign(document.createElement('strong'), { textContent });
}

function actionElement(action: NoticeAction, hide: () => void): HTMLElement {
  if ('href' in action) {
    return Object.assign(document.createElement('a'), {
      href: action.href,
      textContent: phrase(action.label),
    });
  }
  const button = Object.assign(document.createElement('button'), {
    type: 'button',
    textContent: phrase(action.label),
  });
  button.addEventListener('click', () => {
    hide();
    action.run();
  });
  return button;
}
