import { unescaped } from '../../lib/links/resource';
import { openStudy } from '../studies/study-dialog';

/** A value in the address's query or, failing that, in its fragment. */
function readUrlParam(name: 'study' | 'plan'): string | undefined {
  const value = new RegExp(`[?&#]${name}=([^&#]*)`).exec(location.search + location.hash)?.[1];
  return value && unescaped(value);
}

/** Whether the address's `plan` is one of the planner's, which opens it itself, and not a reading plan. */
function isPlannerPlanId(id: string): boolean {
  return /^(pln_|\d+$)/.test(id) || Boolean(window.StudyPlans?.get(id));
}

let stopWaiting: (() => void) | undefined;

export function handleDeepLink(): void {
  const [study, plan] = [readUrlParam('study'), readUrlParam('plan')];
  stopWaiting?.();
  if (study && !openStudy(study)) {
    // On a new device the study is still on its way from the account.
    stopWaiting = window.JourneyStudies?.onChange(() => openStudy(study) && stopWaiting?.());
  }
  if (plan && !isPlannerPlanId(plan)) window.ZanPlans?.openPicker();
}
