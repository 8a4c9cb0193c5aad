/*
 * Draws the dialog for data recovery from what it is given, and keeps no state of its own. The
 * list of save points, the state of each restore and the news about locked notes come in as
 * arguments; clicks go out through the actions. From the dialog it goes down to the list, to one
 * row for each save point, and to the messages under a row. Whoever handles an action has to draw
 * again with the changed points.
 */
import { dateWriter, MINUTE, monthDayAndYear } from '../../../lib/basics/dates';
import { countOf } from '../../../lib/basics/wording';
import { html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { icon } from '../../../lib/ui/icon';
import * as icons from '../../../lib/ui/icons';
import { emptyState, failedState, loadingState } from '../../../lib/ui/states';
import { holdsWork, titleOf } from '../tools';
import type { LockedTexts } from './locked-texts';
import type { Recovered } from './under-way';

/** How much is back by now, from 0 to 1. */
interface UnderWay {
  /**
   * Goes straight into a progress element, whose maximum is 1 by default.
   */
  share: number;
}

/** The whole account at one moment, and what has become of the wish to have it back. */
export interface SavePoint {
  id: string;
  /**
   * A date as text, which Date.parse must be able to read.
   */
  snapshot_at: string;
  /** The names of the tools that it holds. */
  tools: string[];
  /** Whether it holds what was there right before a restore. */
  precedes_restore?: boolean;
  /**
   * Absent until a restore is asked for. The view tells the two kinds apart by their fields:
   * “share” while it runs, “failed” once it has ended.
   */
  restore?: UnderWay | Recovered;
}

/**
 * An empty list means that the account has no save points yet, which is told in other words than a
 * list that couldn't be loaded.
 */
export type SavePoints = SavePoint[] | 'loading' | 'failed';

export interface RecoveryActions {
  restore(point: SavePoint): void;
  /** Whether a restore is to bring back what locked notes said, too. */
  chooseLocked(isWanted: boolean): void;
  close(): void;
}

const timeOfDay = dateWriter({ hour: '2-digit', minute: '2-digit' });
/**
 * For save points that share a minute, which would look alike without the seconds.
 */
const timeToTheSecond = dateWriter({ hour: '2-digit', minute: '2-digit', second: '2-digit' });

export function recoveryView(
  points: SavePoints,
  locked: LockedTexts | undefined,
  { restore, chooseLocked, close }: RecoveryActions,
) {
  return html`<div class="hub-modal acct-recovery">
    <div class="hub-modal-head">
      ${icon(icons.shield, 28)}
      <div>
        <h2>Data Recovery</h2>
        <p>Your 5 most recent full-account save points — restores every tool at once.</p>
      </div>
    </div>
    <div class="hub-modal-body">
      ${listView(points, locked, restore)}
      ${locked ? lockedView(locked, chooseLocked) : nothing}
    </div>
    <div class="hub-modal-foot">
      <button type="button" class="hub-btn-secondary" autofocus @click=${close}>Close</button>
    </div>
  </div>`;
}

/** For whoever finds notes locked that they haven't locked. */
function lockedView({ until, isProven }: LockedTexts, choose: RecoveryActions['chooseLocked']) {
  const day = monthDayAndYear(until);
  // Without a new sign-in there is no box to tick, only the way to get one.
  if (!isProven)
    return html`<p class="hub-hint">Notes were locked lately. If that wasn’t you, sign out and in again, and return
      here within 15 minutes: until ${day} you can have back what they said.</p>`;
  return html`<label class="hub-check">
    <input type="checkbox" @change=${(event: Event) => choose((event.target as HTMLInputElement).checked)}>
    Also bring back what notes said before they were locked, each as a note of its own (possible until ${day})
  </label>`;
}

function listView(points: SavePoints, locked: LockedTexts | undefined, restore: RecoveryActions['restore']) {
  if (points === 'loading') return loadingState();
  if (points === 'failed')
    return failedState('Failed to load snapshots. Check your connection and try again.');
  if (points.length === 0)
    return emptyState('No account snapshots yet. One is created automatically each time you save.');
  // Two at once would each undo the other.
  const isBusy = points.some(({ restore }) => restore && 'share' in restore);
  // The list runs from the latest to the earliest, so the point at place - 1 is the next later
  // one. The first has none: points[-1] is undefined.
  const view = (point: SavePoint, place: number) =>
    pointView(point, momentOf(point, points[place - 1]), locked, isBusy, restore);
  return html`<ul class="hub-list">${points.map(view)}</ul>`;
}

/**
 * A date that can't be read counts as 0, so the row still gets a moment to show.
 */
const timeIn = ({ snapshot_at }: SavePoint) => Date.parse(snapshot_at) || 0;

/**
 * The account has one save point for each minute. Any earlier one of the same minute is from right before a deletion, or before a
 * restore.
 */
function momentOf(point: SavePoint, later?: SavePoint) {
  const time = timeIn(point);
  // Whole minutes are compared, not the distance: 09:18:40 and 09:18:07 are in the same one,
  // 09:19:02 and 09:18:40 aren't, though only 22 seconds apart.
  const isSameMinute = later && Math.floor(time / MINUTE) === Math.floor(timeIn(later) / MINUTE);
  const moment = html`${monthDayAndYear(time)} · ${isSameMinute ? timeToTheSecond(time) : timeOfDay(time)}`;
  // Comes first, since a point from before a restore can also share its minute with a later one,
  // and would then be told as one from before a deletion.
  if (point.precedes_restore) return html`${moment} · before a restore`;
  return isSameMinute ? html`${moment} · before a deletion` : moment;
}

function pointView(
  point: SavePoint,
  moment: unknown,
  locked: LockedTexts | undefined,
  isBusy: boolean,
  restore: RecoveryActions['restore'],
) {
  // A save point may also hold entries that are no work of the user's; the number leaves those
  // out.
  const count = point.tools.filter(holdsWork).length;
  const underWay = point.restore && 'share' in point.restore ? point.restore : undefined;
  const result = point.restore && 'failed' in point.restore ? point.restore : undefined;
  // False without a result too, as undefined isn't 0. A restore with failures isn't done, so its
  // button stays enabled and says “Retry”.
  const isDone = result?.failed.length === 0;
  // Where something is back here but not saved in the account, “All Restored” would promise too
  // much.
  const restored = result?.unsaved.length === 0 ? '✓ All Restored' : '✓ Restored on this device';
  const done = result?.hasChanged ? restored : 'Nothing to restore';
  // The order matters: a result that isn't done is a failure, and only without any result does it
  // count whether a restore runs.
  const label = isDone ? done : result ? 'Retry' : underWay ? 'Restoring…' : 'Restore All';
  return html`<li data-id=${point.id}>
    <div class="hub-row">
      <div class="hub-row-main">
        <p>Full Account — ${countOf(count, 'tool')}</p>
        <small>${moment}</small>
      </div>
      <button type="button" class="hub-btn-secondary ${isDone && result?.hasChanged ? 'acct-restored' : ''}" ?disabled=${isBusy || isDone}
        @click=${() => restore(point)}>${label}</button>
    </div>
    ${underWay ? html`<progress value=${underWay.share} aria-label="Progress"></progress>` : nothing}
    <div role="status">${result ? resultView(result, locked) : nothing}</div>
  </li>`;
}

/**
 * Several messages may stand together. “lacking” has three cases: undefined where the restore went
 * ahead, names where their changes couldn't be sent first, and an empty list where all was sent
 * but no save point could be made of it.
 */
function resultView(
  { hasChanged, failed, unsaved, waiting, incomplete, lockedTexts, lacking }: Recovered,
  locked: LockedTexts | undefined,
) {
  // Draws nothing for an empty list. The names follow the translated text, which therefore ends
  // with a colon.
  const note = (tone: string, text: string, tools: string[]) =>
    tools.length > 0
      ? html`<p class="hub-message ${tone}">${phrase(text)} ${tools.map(titleOf).join(', ')}.</p>`
      : nothing;
  // They may wait for a new sign-in that seals what is locked beside them.
  const missing =
    locked?.isProven === false
      ? 'Without some older entries that lay beside a locked one. They may come back once you sign out and in again:'
      : 'Without some older entries, whose past went when one beside them was locked:';
  return [
    !hasChanged && failed.length === 0 && !lockedTexts
      ? html`<p class="hub-message">All that this save point holds is still as it was then. For what you miss, try an earlier one.</p>`
      : nothing,
    lacking
      ? note(
          'hub-danger',
          'Nothing was restored, since your account still lacks your latest changes in:',
          lacking,
        )
      : note('hub-danger', 'Could not be restored:', failed),
    lacking?.length === 0
      ? html`<p class="hub-message hub-danger">Nothing was restored, since your account couldn’t first keep what you have now.</p>`
      : nothing,
    unsaved.map((text) => html`<p class="hub-message hub-warn">${text}</p>`),
    note('', missing, incomplete),
    note('', 'Back as soon as you open them on this device:', waiting),
    lockedTexts === 'none'
      ? html`<p class="hub-message">No note that is locked now could be read at that time. Try an earlier save point.</p>`
      : nothing,
    lockedTexts === 'refused'
      ? html`<p class="hub-message hub-warn">For what notes said before they were locked, sign out and in again, and
          return here within 15 minutes.</p>`
      : nothing,
  ];
}
