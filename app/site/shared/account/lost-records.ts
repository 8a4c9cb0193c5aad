import { phrase } from '../../lib/page/translate';
import { showNotice } from '../../lib/ui/overlays/notice';
import { getLocalOwner, noteOlderComing } from './sync/stamps';
import type { Sync } from './sync/state';
import { syncedTools } from './tools';

const LONG_NOTICE_MS = 15_000;

/** Older records that the disk has lost come from the account. Where that never had them, the user is told, once. */
export function followLostRecords(sync: Sync): void {
  window.addEventListener('qv:records-lost', ({ detail: { tool, areInAccount } }) => {
    if (getLocalOwner(sync)) noteOlderComing(sync, tool);
    if (areInAccount) return;
    const title = syncedTools.find(({ name }) => name === tool)?.title ?? '';
    showNotice(
      phrase`Some older entries in “${phrase(title)}” can’t be read on this device any more, and there is no copy of them.`,
      LONG_NOTICE_MS,
    );
  });
}
