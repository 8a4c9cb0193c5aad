import { after } from '../../lib/basics/timing';
import { loadScript } from '../../lib/page/load-script';
import { pulled } from './sync/binding';
import { confirmLastSaves, unsavedTools } from './sync/session';
import { areOlderComing, currentUser } from './sync/stamps';
import { NEEDS_ITS_PAGE, type Sync, settleStatus } from './sync/state';

/** They bring the stores of nearly all tools to a page that lacks them. */
const STORES = ['my-library-data', 'activity-log', 'reading-progress', 'qv-guide-memory', 'other-stores'];
/** Other pages may be about to send what they have left in the queue. */
const PATIENCE_MS = 5000;

export const openAllStores = () => Promise.all(STORES.map((name) => loadScript(`/shared/${name}.js`)));

/**
 * Sends what the account lacks of tools that this page doesn't have: another page was closed before it could, or both the
 * device and the account had something at the sign-in. What it takes the tool's own page for, the status tells.
 */
export async function sendForOtherPages(sync: Sync): Promise<void> {
  const left = () => unsavedTools(sync).filter((tool) => !sync.bindings.has(tool));
  if (left().length > 0) await after(PATIENCE_MS);
  if (left().length > 0) await confirmLastSaves(sync);
  if (left().length === 0 || !currentUser(sync) || !sync.isOnline()) return;
  await openAllStores();
  for (const tool of left()) sync.failed.set(tool, NEEDS_ITS_PAGE);
  settleStatus(sync);
}

const FETCHING_LOCK = 'qv-fetching-older';

/**
 * Fetches the older records of tools that this page doesn't have: a new device may go where there is no connection before
 * each of them was opened. One page does it for all, and the next one goes on where it was closed.
 */
export async function fetchForOtherPages(sync: Sync): Promise<void> {
  if (!areOlderComing(sync)) return;
  await navigator.locks.request(FETCHING_LOCK, async () => {
    if (!areOlderComing(sync) || !currentUser(sync) || !sync.isOnline()) return;
    await openAllStores();
    await Promise.all([...sync.bindings.keys()].map((tool) => pulled(sync, tool)));
  });
}
