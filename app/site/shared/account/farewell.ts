import { readSession, writeSession } from '../../lib/store/storage';
import { clearLeftovers } from './sync/session';
import type { Sync } from './sync/state';

const SIGNED_OUT_KEY = 'qv_signed_out_v1';

/** Opens the page anew after its user has left. */
export function leaveSignedOut(): void {
  writeSession(SIGNED_OUT_KEY, true);
  location.reload();
}

/** What the page still wrote on its way out, such as the place of a reading, goes when the next one opens. */
export function finishSignOut(sync: Sync): void {
  if (!readSession(SIGNED_OUT_KEY)) return;
  writeSession(SIGNED_OUT_KEY, false);
  clearLeftovers(sync);
}
