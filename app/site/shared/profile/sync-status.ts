import { relativeTime } from '../../lib/basics/dates';
import { phrase } from '../../lib/page/translate';
import { isAnyQueued } from '../account/core/offline-queue';
import { part, showPart } from '../account/core/page-parts';
import type { SyncStatus } from '../account/sync/state';

/** How the saving stands, in the words of the profile. */
export function syncStatusText(status: SyncStatus | null | undefined, now = Date.now()): string {
  switch (status?.state) {
    case 'syncing':
      return 'Syncing…';
    case 'synced': {
      const age = relativeTime(status.lastSyncAt, { now, justNow: 5, upTo: 'hours' });
      return status.lastSyncAt ? `All changes saved · ${age}` : 'All changes saved';
    }
    case 'error':
      if (status.retryIn) return `Sync error · retrying in ${status.retryIn}s…`;
      return status.permanentFailure ? 'Sync failed · will retry when online' : 'Sync error · will retry';
    case 'offline':
      return 'Offline · changes will sync when online';
    default:
      return 'Not yet synced';
  }
}

export function followSyncStatus(): void {
  const text = part('infoSyncStatus');
  if (!text || !part('infoSyncRow')) return;
  const show = () => {
    const status = window.CloudAccount?.getSyncStatus();
    // The engine speaks for this window alone. In another one, something may still wait to be sent.
    const isUnderWay = status?.state === 'synced' && isAnyQueued();
    text.textContent = phrase(syncStatusText(isUnderWay ? { ...status, state: 'syncing' } : status));
  };
  showPart('infoSyncRow', true);
  window.CloudAccount?.onSyncStatusChange(show);
  // The time since the last save moves on.
  setInterval(() => window.CloudAccount?.getSyncStatus().state === 'synced' && show(), 1000);
}
