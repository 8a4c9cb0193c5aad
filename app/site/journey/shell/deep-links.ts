import { noteInAddress } from '../../lib/links/parameters';
import { decoded } from '../../lib/links/resource';
import { elementById } from '../../lib/page/page';
import { allArrived } from '../../lib/store/arrival';
import { isStillWanted, watchUser } from '../../lib/ui/late';
import { type Link, openLinked } from '../core/linked';
import { sayNotHere } from '../core/not-here';
import { isOwnPlanId } from '../core/plans/records';
import { beginGoal, showGoal } from '../goals/goals';
import { openStudy } from '../studies/study-dialog';
import { messagesTab } from './messages-tab';

/** What an address may name here beside a plan. */
const KINDS = { study: 'study', goal: 'goal', msg: 'message' } as const;

/** A value in the address's query or, failing that, in its fragment. */
function readUrlParam(name: keyof typeof KINDS | 'plan'): string | undefined {
  const value = new RegExp(`[?&#]${name}=([^&#]*)`).exec(location.search + location.hash)?.[1];
  return value && decoded(value);
}

/** Whether the address's `plan` is one of the planner's, which opens it itself, and not a reading plan. */
function isPlannerPlanId(id: string): boolean {
  return isOwnPlanId(id) || Boolean(window.StudyPlans?.get(id));
}

/** Stands for a goal that is yet to be set. */
const NEW = 'new';

/** All reading plans, at one that may still be on its way here. */
async function openReadingPlan(id: string, hasGoneOn: () => boolean): Promise<void> {
  const plans = window.ZanPlans;
  const isHere = () => plans?.list().some((plan) => plan.id === id) || plans?.getGroup(id);
  const open = () => plans?.openPicker(id, () => noteInAddress({ plan: '' }));
  if (hasGoneOn() && !(await isStillWanted())) return;
  open();
  if (isHere()) return;
  const hasTurnedAway = watchUser();
  await allArrived();
  if (readUrlParam('plan') !== id || isPlannerPlanId(id)) return;
  if (!isHere()) sayNotHere('plan');
  else if (!hasTurnedAway() || (await isStillWanted())) open();
}

let search = new AbortController();

/** `hasGoneOn` tells whether the user has begun something else since they have followed the link. */
export function handleDeepLink(hasGoneOn = watchUser()): void {
  search.abort();
  search = new AbortController();
  const { signal } = search;
  function follow<Found>(
    name: keyof typeof KINDS,
    store: Link<Found>['store'] | undefined,
    open: Link<Found>['open'],
  ) {
    const id = readUrlParam(name);
    if (!id || !store) return;
    const isAsked = () => !signal.aborted && readUrlParam(name) === id;
    void openLinked({ kind: KINDS[name], id, store, open, isAsked }, hasGoneOn);
  }

  const plan = readUrlParam('plan');
  if (plan && !isPlannerPlanId(plan)) void openReadingPlan(plan, hasGoneOn);
  // All else has no place over the gate.
  if (elementById('jnApp').hidden) return;
  follow('study', window.JourneyStudies, ({ id }) => openStudy(id));
  follow('msg', window.MessageBank, ({ id }) => messagesTab.openMbView(id));
  if (readUrlParam('goal') === NEW) {
    // Back or a reload would begin another one.
    noteInAddress({ goal: '' });
    beginGoal();
  } else follow('goal', window.JourneyGoals, showGoal);
}
