import { readSession, writeSession } from '../../lib/store/storage';
import { clearLeftovers } from './sync/session';
import type { Sync } from './sync/state';

const SIGNED_OUT_KEY = 'qv_signed_out_v1';

/** Opens the page anew after its user has left. */
export function leaveSignedOut(): void {
  noteSignOut();
  location.reload();
}

/** Has the next page of this window finish the sign-out. */
export function noteSignOut(): void {
  writeSession(SIGNED_OUT_KEY, true);
}

/** Removes what the page before this one still wrote on its way out, such as the place of a reading. */
export function finishSignOut(sync: Sync): void {
  if (!readSession(SIGNED_OUT_KEY)) return;
  writeSession(SIGNED_OUT_KEY, false);
  clearLeftovers(sync);
}
