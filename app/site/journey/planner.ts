import { elementById, render } from '../lib/page/page';
import { loadingState } from '../lib/ui/states';
import type { StudyPlans } from '../shared/study-plans';
import { isOwnPlanId } from './core/plans/records';
import { readPlanHash, stripPlanHash } from './planner/address';
import { mount } from './planner/mount';

declare global {
  interface Window {
    __qvPlannerLoaded?: true;
    __qvPlannerMounted?: true;
  }
}

async function boot(plans: StudyPlans): Promise<void> {
  const container = elementById('jnPlannerWrap');
  const linked = readPlanHash();
  // On a new device the plan is still on its way from the account.
  const initialPlanId = linked && (isOwnPlanId(linked) || plans.get(linked)) ? linked : undefined;
  if (initialPlanId) stripPlanHash();
  render(loadingState(), container);
  await plans.ready;
  mount(container, plans, initialPlanId);
  window.__qvPlannerMounted = true;
}

if (window.StudyPlans && !window.__qvPlannerLoaded) {
  window.__qvPlannerLoaded = true;
  void boot(window.StudyPlans);
}
