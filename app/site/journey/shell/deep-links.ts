import { noteInAddress } from '../../lib/links/parameters';
import { decoded } from '../../lib/links/resource';
import { elementById } from '../../lib/page/page';
import { allArrived } from '../../lib/store/arrival';
import { sayNotHere } from '../core/not-here';
import { isOwnPlanId } from '../core/plans/records';
import { beginGoal, showGoal } from '../goals/goals';
import { openStudy } from '../studies/study-dialog';
import { messagesTab } from './messages-tab';

/** What an address may name here: a study, a plan, a goal or a message. */
const NAMES = ['study', 'plan', 'goal', 'msg'] as const;

/** A value in the address's query or, failing that, in its fragment. */
function readUrlParam(name: (typeof NAMES)[number]): string | undefined {
  const value = new RegExp(`[?&#]${name}=([^&#]*)`).exec(location.search + location.hash)?.[1];
  return value && decoded(value);
}

/** Whether the address's `plan` is one of the planner's, which opens it itself, and not a reading plan. */
function isPlannerPlanId(id: string): boolean {
  return isOwnPlanId(id) || Boolean(window.StudyPlans?.get(id));
}

/** Stands for a goal that is yet to be set. */
const NEW = 'new';

async function openGoal(id: string): Promise<void> {
  const goal = await window.JourneyGoals?.seek(id);
  // The user may have gone on to another meanwhile.
  if (readUrlParam('goal') !== id) return;
  if (goal) showGoal(goal);
  else sayNotHere('goal');
}

async function openMessage(id: string): Promise<void> {
  const message = await window.MessageBank?.seek(id);
  if (message && readUrlParam('msg') === id) messagesTab.openMbView(id);
}

/** All reading plans, at one that may still be on its way here. */
async function openReadingPlan(id: string): Promise<void> {
  const plans = window.ZanPlans;
  const isHere = () => plans?.list().some((plan) => plan.id === id) || plans?.getGroup(id);
  const open = () => plans?.openPicker(id, () => noteInAddress({ plan: '' }));
  open();
  if (isHere()) return;
  await allArrived();
  if (readUrlParam('plan') !== id) return;
  if (isHere()) open();
  else sayNotHere('plan');
}

let stopWaiting: (() => void) | undefined;

export function handleDeepLink(): void {
  const [study, plan, goal, message] = NAMES.map(readUrlParam);
  stopWaiting?.();
  if (study && !openStudy(study)) {
    // It may be an older one, or on a new device still on its way from the account.
    const stop = window.JourneyStudies?.onChange(() => openStudy(study) && stop?.());
    stopWaiting = stop;
    void window.JourneyStudies?.seek(study).then((found) => {
      if (!found && stopWaiting === stop) sayNotHere('study');
    });
  }
  // Goals and messages have no place over the gate.
  const isShown = !elementById('jnApp').hidden;
  if (goal === NEW && isShown) {
    // Back or a reload would begin another one.
    noteInAddress({ goal: '' });
    beginGoal();
  } else if (goal && isShown) void openGoal(goal);
  if (message && isShown) void openMessage(message);
  if (plan && !isPlannerPlanId(plan)) void openReadingPlan(plan);
}
