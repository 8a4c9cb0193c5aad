import { after } from '../../lib/basics/timing';
import { loadScript } from '../../lib/page/load-script';
import { isSameTime } from '../../lib/store/latest';
import { toolsToWithdraw } from '../../lib/store/withdrawal';
import { OFFLINE_QUEUE_KEY } from './core/offline-queue';
import { pulled } from './sync/binding';
import { loadOfflineQueue } from './sync/queue';
import { confirmLastSaves, unsavedTools } from './sync/session';
import { areOlderComing, currentUser, getLocalTs } from './sync/stamps';
import { NEEDS_ITS_PAGE, type Sync, setSyncStatus, settleStatus } from './sync/state';
import { type SyncedTool, syncedTools } from './tools';

/** They bring the stores of all tools to a page that lacks them. */
const STORES = ['my-library-data', 'activity-log', 'reading-progress', 'qv-guide-memory', 'other-stores'];
/** Other pages may be about to send what they have left in the queue. */
const PATIENCE_MS = 5000;

export const openAllStores = () => Promise.all(STORES.map((name) => loadScript(`/shared/${name}.js`)));

/** Whether a tool that this page doesn't have waits to be sent. Another window may be about to do that, or may be closed. */
export function isAnyLeftBehind(sync: Sync): boolean {
  return [...loadOfflineQueue(sync).keys()].some((tool) => !sync.bindings.has(tool));
}

/** Has this page send what another window has left when it was closed, as soon as nobody seems to be at work on it. */
export function followLeftBehind(sync: Sync): void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  window.addEventListener('storage', ({ key }) => {
    if (key !== OFFLINE_QUEUE_KEY) return;
    clearTimeout(timer);
    if (currentUser(sync) && isAnyLeftBehind(sync)) {
      timer = setTimeout(() => void sendLeftBehind(sync), PATIENCE_MS);
    }
    // What the page says of the saving is about the whole device.
    setSyncStatus(sync, {});
  });
}

const toolsLeft = (sync: Sync) => unsavedTools(sync).filter((tool) => !sync.bindings.has(tool));

/**
 * Sends what the account lacks of tools that this page doesn't have: another page was closed before it could, or both the
 * device and the account had something at the sign-in. What it takes the tool's own page for, the status tells. Their stores also
 * take back what others may still read of something that was deleted there.
 */
export async function sendForOtherPages(sync: Sync): Promise<void> {
  if (toolsLeft(sync).length > 0) await after(PATIENCE_MS);
  await sendLeftBehind(sync);
}

async function sendLeftBehind(sync: Sync): Promise<void> {
  if (toolsLeft(sync).length > 0) await confirmLastSaves(sync);
  setSyncStatus(sync, {});
  const isAnyToWithdraw = toolsToWithdraw().some((tool) => !sync.bindings.has(tool));
  if (toolsLeft(sync).length === 0 && !isAnyToWithdraw) return;
  if (!currentUser(sync) || !sync.isOnline()) return;
  await openAllStores();
  for (const tool of toolsLeft(sync)) sync.failed.set(tool, NEEDS_ITS_PAGE);
  settleStatus(sync);
}

/** Brings the stores of what closed windows have left, so that a sign-out can send that. False where there is nothing to send. */
export async function openLeftBehind(sync: Sync): Promise<boolean> {
  if (toolsLeft(sync).length === 0 || !sync.isOnline()) return false;
  await openAllStores();
  return true;
}

const FETCHING_LOCK = 'qv-fetching-older';

/**
 * Fetches what other devices have changed in tools that this page doesn't have, and older records that are still to come: the
 * device may go where there is no connection before each of them was opened. One page does it for all, and the next one goes on
 * where it was closed.
 */
export async function fetchForOtherPages(sync: Sync, known?: Map<string, string>): Promise<void> {
  const times = known ?? (await sync.service.times().catch(() => undefined));
  const isNews = ({ name, log }: SyncedTool) =>
    log !== true && !sync.bindings.has(name) && !isSameTime(getLocalTs(sync, name), times?.get(name));
  const isAnyToCome = () => areOlderComing(sync) || (times !== undefined && syncedTools.some(isNews));
  if (!isAnyToCome()) return;
  await navigator.locks.request(FETCHING_LOCK, async () => {
    if (!isAnyToCome() || !currentUser(sync) || !sync.isOnline()) return;
    await openAllStores();
    await Promise.all([...sync.bindings.keys()].map((tool) => pulled(sync, tool)));
  });
}
