import { isSplitPane } from '../../lib/page/page';
import { isStorageCleared, OWNER_KEY } from '../../lib/store/account';
import { readSession, readText, writeSession } from '../../lib/store/storage';
import { showNotice } from '../../lib/ui/overlays/notice';
import { SIGN_IN_ENDED } from './core/failures';
import { clearLeftovers } from './sync/session';
import type { Sync } from './sync/state';

const SIGNED_OUT_KEY = 'qv_signed_out_v1';

/** What the next page says where nobody has signed out. */
const CLEARED =
  'This browser’s storage was cleared, and you are signed out with it. Sign in again for all that your account has.';
const LONG_NOTICE_MS = 12_000;

/** Opens the page anew after its user has left, or the browser's storage was cleared. */
export function leaveSignedOut(): void {
  const isCleared = isStorageCleared();
  writeSession(SIGNED_OUT_KEY, isCleared ? CLEARED : true);
  // The address names what they had open, and the next page would note that as a guest's. Who has come since may need it.
  if (isCleared || readText(OWNER_KEY) !== null) location.reload();
  else location.replace(location.pathname + (isSplitPane() ? '?embed=split' : ''));
}

/** Tells whoever is signed out without their wish. In a split view, the page around its panes says it. */
export function tellOfEnd(): void {
  if (!isSplitPane()) showNotice(SIGN_IN_ENDED, LONG_NOTICE_MS);
}

/** Has the next page of this window finish the sign-out. */
export function noteSignOut(): void {
  writeSession(SIGNED_OUT_KEY, true);
}

/** Removes what the page before this one still wrote on its way out, such as the place of a reading. */
export function finishSignOut(sync: Sync): void {
  const found = readSession(SIGNED_OUT_KEY);
  if (!found) return;
  writeSession(SIGNED_OUT_KEY, false);
  clearLeftovers(sync);
  if (found === CLEARED) showNotice(CLEARED, LONG_NOTICE_MS);
}
