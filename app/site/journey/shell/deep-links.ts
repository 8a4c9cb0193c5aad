import { unescaped } from '../../lib/links/resource';
import { elementById } from '../../lib/page/page';
import { toastFailure } from '../../lib/ui/overlays/notice';
import { isOwnPlanId } from '../core/plans/records';
import { beginGoal, showGoal } from '../goals/goals';
import { openStudy } from '../studies/study-dialog';

/** A value in the address's query or, failing that, in its fragment. */
function readUrlParam(name: 'study' | 'plan' | 'goal'): string | undefined {
  const value = new RegExp(`[?&#]${name}=([^&#]*)`).exec(location.search + location.hash)?.[1];
  return value && unescaped(value);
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
  else toastFailure('This goal isn’t there. It may have been deleted.');
}

let stopWaiting: (() => void) | undefined;

export function handleDeepLink(): void {
  const [study, plan, goal] = [readUrlParam('study'), readUrlParam('plan'), readUrlParam('goal')];
  stopWaiting?.();
  if (study && !openStudy(study)) {
    // It may be an older one, or on a new device still on its way from the account.
    const stop = window.JourneyStudies?.onChange(() => openStudy(study) && stop?.());
    stopWaiting = stop;
    void window.JourneyStudies?.seek(study).then((found) => {
      if (!found && stopWaiting === stop) toastFailure('This study isn’t there. It may have been deleted.');
    });
  }
  // Goals have no place over the gate.
  if (goal && !elementById('jnApp').hidden) {
    if (goal === NEW) {
      // Back or a reload would begin another one.
      history.replaceState(history.state, '', location.pathname + location.search);
      beginGoal();
    } else void openGoal(goal);
  }
  if (plan && !isPlannerPlanId(plan)) window.ZanPlans?.openPicker(plan);
}
