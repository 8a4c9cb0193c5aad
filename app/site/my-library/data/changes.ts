import { fingerprintOf } from './items';
import type { UnifiedItem } from './types';

const CHECK_MS = 30_000;

/** Tells of changes in the stores that tell nobody themselves. */
export function watchForChanges(list: () => UnifiedItem[], isHeard: () => boolean, notify: () => void): void {
  let fingerprint = '';

  function check(): void {
    // Quick Jump has brought the module to a page on which nothing listens.
    if (!isHeard()) return;
    const last = fingerprint;
    fingerprint = fingerprintOf(list());
    if (fingerprint !== last) notify();
  }

  window.addEventListener('focus', check);
  document.addEventListener('visibilitychange', () => document.hidden || check());
  setInterval(check, CHECK_MS);
}

/** Each user has collections of their own. */
export function followSignIn(notify: () => void): void {
  if (window.CloudAccount) window.CloudAccount.onAuthChange(notify);
  else window.addEventListener('qv:account-ready', () => followSignIn(notify), { once: true });
}
