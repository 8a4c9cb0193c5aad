import { tellAll } from '../../lib/basics/listeners';
import type { AccountUser } from './types';

const MARKER_KEY = 'zan_first_signup_v1';

let listeners: ((user: AccountUser) => void)[] = [];

export function onFirstSignup(listener: (user: AccountUser) => void): () => void {
  listeners.push(listener);
  return () => {
    listeners = listeners.filter((other) => other !== listener);
  };
}

/** Remembers that somebody signed up here: the address may have to be confirmed before the first sign-in. */
export function markFirstSignup(email: string): void {
  try {
    localStorage.setItem(MARKER_KEY, JSON.stringify({ email, at: Date.now() }));
  } catch {
    // Only a welcome is lost.
  }
}

/** Tells the listeners, once, when this is the first sign-in after that sign-up. */
export function consumeFirstSignupIfPresent(user: AccountUser): void {
  let marker: { email?: string } | null;
  try {
    marker = JSON.parse(localStorage.getItem(MARKER_KEY) ?? 'null');
  } catch {
    marker = null;
  }
  if (!marker) return;
  localStorage.removeItem(MARKER_KEY);
  if (marker.email && marker.email.toLowerCase() !== user.email?.toLowerCase()) return;
  tellAll(listeners, user);
}
