import { waitAtMost } from '../basics/timing';
import { finishBeforeLeaving } from '../page/leaving';
import { allArrived } from '../store/arrival';
import { isStillWanted, watchUser } from './late';
import { endNotice, showNotice, toastFailure } from './overlays/notice';
import { confirm } from './overlays/questions';

const PREPARING = 'Preparing … Some of your work is still on its way.';
/** Most work is here sooner, and nobody needs to read of it. */
const PATIENCE_MS = 400;
/** Until the end takes it away. */
const LASTING_MS = 3_600_000;

/**
 * Whether all is there, or within the moment that nobody minds. Whatever then asks something, or clears what is shown, does so
 * at once: later it would come in the midst of what the user has gone on to write.
 */
export const isSoonWhole = async (arrived = allArrived()): Promise<boolean> =>
  (await waitAtMost(PATIENCE_MS, arrived)) === true;

/**
 * Fulfils when all of the user's work is there, or what is given of it; with false where some is out of reach. Meanwhile the
 * page says that it prepares what they have asked for.
 */
export async function prepareAll(arrived = allArrived()): Promise<boolean> {
  const timer = setTimeout(() => showNotice(PREPARING, LASTING_MS), PATIENCE_MS);
  const isWhole = await arrived;
  clearTimeout(timer);
  endNotice(PREPARING);
  return isWhole;
}

const NOT_ALL = 'Some of your work can’t be reached just now. Go on without it?';

/**
 * Whatever exports, shares or clears all of something waits for this first, and goes on only if it is true: where some of
 * the work is out of reach, the user is asked. What asks something itself does so before, for whoever waits goes on to other
 * work. What has to wait before it opens says so by `thenOpens`, and is offered to whoever has gone on.
 */
export async function allPrepared({ thenOpens = false } = {}): Promise<boolean> {
  const hasGoneOn = watchUser();
  const isWhole = await prepareAll();
  const goesOnWithout = () => confirm({ message: NOT_ALL });
  if (!hasGoneOn()) return isWhole || goesOnWithout();
  if (isWhole) return !thenOpens || isStillWanted();
  return isStillWanted(NOT_ALL, 'Go on', goesOnWithout);
}

/**
 * The same for a change of all that `arrived` waits for, to which the user has said yes: it would be lost if they left the page
 * meanwhile. Where some is out of reach, nothing is changed, and they are told.
 */
export async function preparedToChange(arrived: Promise<boolean>): Promise<boolean> {
  const isWhole = await finishBeforeLeaving(prepareAll(arrived));
  if (!isWhole) toastFailure('Some of your work can’t be reached just now, so nothing was changed.');
  return isWhole;
}
