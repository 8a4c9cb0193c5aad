import type { SupabaseClient } from '@supabase/supabase-js';
import type { Account } from '../auth';
import { failureText } from '../core/failures';
import type { MfaStep } from './mfa-step';
import type { SignIn } from './sign-in';

export type Tab = 'signin' | 'signup';
/** What the dialog asks of the service. The button of a running task says so, and can't be pressed again. */
export type Task = 'submit' | 'reset' | 'sso' | 'challenge' | 'verify';

/** All that the dialog holds, but for what its fields do. */
export interface Frame {
  account: Account;
  signIn: SignIn;
  element: HTMLDialogElement;
  draw(): void;
  close(): void;
  tab: Tab;
  message: { text: string; kind: 'err' | 'ok' | 'info' } | undefined;
  tasks: Set<Task>;
  ssoOpen: boolean;
  /** The password was right, and a second factor is asked for. */
  mfa: MfaStep | undefined;
}

/** What the user is told when a task fails and the service gives no reason. */
const failures: Record<Task, string> = {
  submit: 'Something went wrong.',
  reset: 'Could not send reset email.',
  sso: 'No SSO provider is configured for that domain.',
  challenge: 'Could not start MFA challenge.',
  verify: 'Invalid code — try again.',
};

/** The client, which begins to load when the dialog opens. Nothing when it can't be had, or the user has left. */
export async function clientOf({ account, element }: Frame): Promise<SupabaseClient | undefined> {
  if (!account.client) await account.connection;
  return (element.open && account.client) || undefined;
}

export function field({ element }: Frame, id: string): HTMLInputElement {
  return element.querySelector(`#${id}`) as HTMLInputElement;
}

export function say(frame: Frame, text: string, kind: 'err' | 'ok' | 'info' = 'err'): void {
  frame.message = { text, kind };
  frame.draw();
  frame.element.querySelector('#acctMsg')?.scrollIntoView({ block: 'nearest' });
}

/** Asks the service for something, and tells the user when it fails. True when it worked. */
export async function run(frame: Frame, task: Task, request: () => Promise<void>): Promise<boolean> {
  const focused = document.activeElement;
  frame.message = undefined;
  frame.tasks.add(task);
  frame.draw();
  try {
    await request();
    return true;
  } catch (error) {
    const hasLeft = error instanceof DOMException && error.name === 'AbortError';
    if (!hasLeft) say(frame, failureText(error, failures[task]));
    return false;
  } finally {
    frame.tasks.delete(task);
    frame.draw();
    // A button loses the focus while it can't be pressed.
    if (document.activeElement === document.body && focused instanceof HTMLElement) focused.focus();
  }
}

export function setTab(frame: Frame, tab: Tab): void {
  Object.assign(frame, { tab, message: undefined, ssoOpen: false });
  frame.tasks.delete('sso');
  frame.draw();
  field(frame, 'acctSsoDomain').value = '';
}

/** Shows the empty form again. A sign-in that isn't finished ends here. */
export function startAnew(frame: Frame, tab: Tab): void {
  leaveSignIn(frame);
  setTab(frame, tab);
  for (const form of frame.element.querySelectorAll('form')) form.reset();
  field(frame, 'acctEmail').focus();
}

export function leaveSignIn(frame: Frame): void {
  frame.signIn.leave();
  frame.mfa = undefined;
}

/** Closes the dialog, and tells the page of a user who is signed in: they may have left another account's work its place. */
export function succeed(frame: Frame): void {
  frame.close();
  if (frame.account.session) window.dispatchEvent(new Event('qv:auth-complete'));
}
