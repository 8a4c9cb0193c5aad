/*
 * Fits the main button and the note to the account, and sends signed-in users from the landing
 * page to the dashboard. `followAccount` waits for the account object, then for its `ready`, draws
 * once, and leaves later changes to `showAccount`. Such a change only redraws; leaving the page is
 * up to the first check and the `qv:auth-complete` event.
 */
import { asText } from '../../lib/basics/values';
import type { AccountUser } from '../../shared/account/types';

/** The main button and its note follow the account, and whoever is signed in goes on to the dashboard. */
export async function followAccount(): Promise<void> {
  // Registered before the first `await`, so a sign-in that completes during the wait is still
  // noticed.
  window.addEventListener('qv:auth-complete', sendOn);
  // Waits only when the object is missing: if it is there, the event may be over and would never
  // come.
  if (!window.CloudAccount) await new Promise((ready) => window.addEventListener('qv:account-ready', ready));
  const account = window.CloudAccount;
  await account?.ready;
  const user = account?.getUser() ?? null;
  showAccount(user);
  if (user) sendOn();
  account?.onAuthChange(showAccount);
}

function sendOn(): void {
  const isLanding = ['/', '/index.html'].includes(location.pathname);
  const mayStay = new URLSearchParams(location.search).get('stay') === '1';
  // `replace` drops the landing page from the history, so Back doesn't return to it and get sent
  // on again.
  if (isLanding && !mayStay) location.replace('/dashboard/');
}

function showAccount(user: AccountUser | null): void {
  const button = document.getElementById('heroPrimary');
  if (!(button instanceof HTMLAnchorElement)) return;
  const [address, label] = user ? ['/dashboard/', 'Continue your study'] : ['/read/', 'Open the Bible'];
  const arrow = Object.assign(document.createElement('span'), {
    className: 'home-btn-arrow',
    textContent: '→',
  });
  button.href = address;
  button.replaceChildren(`${label} `, arrow);
  const note = document.getElementById('homeSignedInNote');
  if (!note) return;
  note.hidden = !user;
  if (user) note.replaceChildren(...noteFor(user));
}

function noteFor(user: AccountUser): (string | Node)[] {
  const name = nameOf(user);
  const strong = Object.assign(document.createElement('strong'), { textContent: name });
  const link = Object.assign(document.createElement('a'), {
    href: '/dashboard/',
    textContent: 'Open your dashboard →',
  });
  return name ? ['Signed in as ', strong, '. ', link] : ['Signed in. ', link];
}

function nameOf({ user_metadata, email }: AccountUser): string {
  const name = asText(user_metadata?.name) || asText(user_metadata?.full_name) || asText(email).split('@')[0];
  return (name ?? '').replace(/[<>&"]/g, '');
}
