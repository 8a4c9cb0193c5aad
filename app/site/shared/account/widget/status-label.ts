/*
 * Turns a sync status into the words and dot colour shown on the account's button and menu. The
 * state picks the look; for an error, the causes are tried in a fixed order and the first that
 * fits gives the text.
 */
import { relativeTime } from '../../../lib/basics/dates';
import { ACCOUNT_FULL, NEEDS_ITS_PAGE, type SyncStatus, TOO_LARGE } from '../sync/state';

/** What the account's button tells of the saving. */
export interface StatusLabel {
  /** Chooses the colour of the dot. */
  look: 'synced' | 'syncing' | 'error' | 'offline';
  label: string;
  detail?: string;
}

export function statusLabel(status: SyncStatus, now = Date.now()): StatusLabel {
  switch (status.state) {
    case 'syncing':
      return { look: 'syncing', label: 'Syncing…' };
    case 'synced':
      return { look: 'synced', label: 'All changes saved', detail: relTime(status.lastSyncAt, now) };
    case 'error':
      return { look: 'error', ...failure(status) };
    case 'offline':
      return { look: 'offline', label: 'Offline', detail: 'changes will sync when online' };
    default:
      return { look: 'synced', label: 'Signed in' };
  }
}

function failure({ retryIn, permanentFailure, lastError }: SyncStatus): Omit<StatusLabel, 'look'> {
  // Stands before retryIn, so a full account with a retry due in 9 seconds still says what the
  // user has to do.
  if (lastError === ACCOUNT_FULL)
    return { label: 'Your account is full', detail: 'delete something in any tool' };
  if (retryIn) return { label: 'Sync error', detail: `retrying in ${retryIn}s…` };
  if (permanentFailure) return { label: 'Sync failed', detail: 'will retry when online' };
  // Nothing is tried again before the tool has shrunk.
  if (lastError === TOO_LARGE) return { label: 'Sync error', detail: 'too much in one tool to save' };
  if (lastError === NEEDS_ITS_PAGE) return { label: 'Not all saved yet', detail: 'open these tools once' };
  return { label: 'Sync error', detail: 'retrying…' };
}

export function relTime(time: number | null, now = Date.now()): string {
  // An age of 4.9 seconds reads "just now", 5 reads "5s ago", and 30 hours stay "30h ago", as
  // hours are the largest unit.
  return relativeTime(time, { now, justNow: 5, upTo: 'hours' });
}
