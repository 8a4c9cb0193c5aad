import { after } from '../../lib/basics/timing';
import { showNotice, showNoticeAs } from '../../lib/ui/overlays/notice';
import { onFirstSignup } from './first-signup';
import { pulled } from './sync/binding';
import { clearRetryState, scheduleRetry } from './sync/retries';
import { areOlderComing, hasArrived } from './sync/stamps';
import type { Sync } from './sync/state';
import { syncedTools } from './tools';

const NOTICE_ID = 'acctArrival';
const isOtherShown = () => document.querySelector(`.hub-toast.show:not(#${NOTICE_ID})`) !== null;
/** What has arrived by then needs no notice. */
const PAUSE_MS = 1000;
/** Until the end replaces it. */
const LASTING_MS = 3_600_000;
/** How long another notice, which may offer to undo something, has its place before the end is told. */
const LOOKS_AGAIN_MS = 500;

/** Why a tool failed of which nothing came. */
const UNREAD_REASONS = ['pull', 'network'];

/** The connection broke off, and the user was told that the rest comes once it is back. */
let isPromised = false;

/**
 * Tells whoever has just signed in on a new device that their work is on its way. Years of it take a while, and until
 * then the page's lists say that there is nothing. One page says it, whatever others a split view shows. `met` tells whether
 * the account could be asked for all; where it couldn't, `meetAgain` runs later.
 */
export async function tellOfArrival(sync: Sync, met: Promise<boolean>, meetAgain: () => void): Promise<void> {
  const hasAny = syncedTools.some(({ name }) => hasArrived(sync, name));
  if (hasAny && !areOlderComing(sync) && !isPromised) return;
  const arrive = async () => {
    const wasReached = await met.catch((error) => {
      console.warn('[Account] left for a later page:', error);
      return false;
    });
    await Promise.all([...sync.bindings.keys()].map((tool) => pulled(sync, tool)));
    return wasReached;
  };
  const arrived = arrive();
  let [isOver, hasTold] = [false, false];
  // A new account holds nothing yet: all goes there from here.
  const stopListening = onFirstSignup(() => {
    isOver = true;
  });
  const tell = (lock: Lock | null) => {
    if (!lock || isOver || isOtherShown()) return undefined;
    showNoticeAs(NOTICE_ID, 'Fetching your work from your account …', LASTING_MS);
    hasTold = true;
    return arrived;
  };
  const timer = setTimeout(
    () => void navigator.locks.request(NOTICE_ID, { ifAvailable: true }, tell),
    PAUSE_MS,
  );
  const wasReached = await arrived;
  isOver = true;
  stopListening();
  clearTimeout(timer);
  if (!hasTold && !isPromised) return;
  while (isOtherShown()) await after(LOOKS_AGAIN_MS);
  const isBroken = !wasReached || !sync.isOnline() || isAnyUnread(sync) || areOlderComing(sync);
  const broken = 'Your account can’t be reached. Your work comes as soon as it can.';
  if (!isBroken) showNotice('All that your account holds is here.');
  else if (hasTold || !isPromised) showNoticeAs(NOTICE_ID, broken, 6000);
  isPromised = isBroken;
  // The browser may say that the connection is back before anything gets through, and says so only once.
  if (isBroken && sync.isOnline()) scheduleRetry(sync, NOTICE_ID, meetAgain);
  else clearRetryState(sync, NOTICE_ID);
}

/** Whether the account was last asked for anything in vain. What couldn't be saved there may have been read all the same. */
const isAnyUnread = ({ unread, failed }: Sync) =>
  [...unread.values(), ...failed.values()].some((reason) => UNREAD_REASONS.includes(reason));
