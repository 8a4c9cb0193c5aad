import { showNotice, showNoticeAs } from '../../lib/ui/overlays/notice';
import { pulled } from './sync/binding';
import { areOlderComing, hasArrived } from './sync/stamps';
import type { Sync } from './sync/state';
import { syncedTools } from './tools';

const NOTICE_ID = 'acctArrival';
/** What has arrived by then needs no notice. */
const PAUSE_MS = 1000;
/** Until the end replaces it. */
const LASTING_MS = 3_600_000;

/**
 * Tells whoever has just signed in on a new device that their work is on its way. Years of it take a while, and until
 * then the page's lists say that there is nothing. One page says it, whatever others a split view shows.
 */
export async function tellOfArrival(sync: Sync, met: Promise<void>): Promise<void> {
  const hasAny = syncedTools.some(({ name }) => hasArrived(sync, name));
  if (hasAny && !areOlderComing(sync)) return;
  const arrived = met
    .catch((error) => console.warn('[Account] left for a later page:', error))
    .then(() => Promise.all([...sync.bindings.keys()].map((tool) => pulled(sync, tool))));
  let isOver = false;
  const tell = (lock: Lock | null) => {
    if (!lock || isOver || document.querySelector('.hub-toast.show')) return undefined;
    showNoticeAs(NOTICE_ID, 'Fetching your work from your account …', LASTING_MS);
    return arrived;
  };
  const timer = setTimeout(
    () => void navigator.locks.request(NOTICE_ID, { ifAvailable: true }, tell),
    PAUSE_MS,
  );
  await arrived;
  isOver = true;
  clearTimeout(timer);
  const isHere = ['synced', 'syncing'].includes(sync.status.state) && !areOlderComing(sync);
  // Another notice may have taken its place, and offer to undo something.
  if (!document.getElementById(NOTICE_ID)) return;
  if (isHere) showNotice('All that your account holds is here.');
  else showNotice('Your account can’t be reached. Your work comes as soon as it can.', 6000);
}
