/*
 * Shows a loading state in the planner's container, waits until the study plans are ready, and
 * then mounts the planner there.
 */
import { elementById, render } from '../lib/page/page';
import { watchUser } from '../lib/ui/late';
import { loadingState } from '../lib/ui/states';
import type { StudyPlans } from '../shared/study-plans';
import { mount } from './planner/mount';

declare global {
  interface Window {
    __qvPlannerLoaded?: true;
    __qvPlannerMounted?: true;
  }
}

async function boot(plans: StudyPlans): Promise<void> {
  const container = elementById('jnPlannerWrap');
  // The watch begins before the wait, so mount can learn what the user did meanwhile.
  const hasGoneOn = watchUser();
  render(loadingState(), container);
  await plans.ready;
  mount(container, plans, hasGoneOn);
  window.__qvPlannerMounted = true;
}

// Without the plans nothing starts. The flag is set before the wait, so a second run of this
// script cannot mount another planner.
if (window.StudyPlans && !window.__qvPlannerLoaded) {
  window.__qvPlannerLoaded = true;
  void boot(window.StudyPlans);
}
