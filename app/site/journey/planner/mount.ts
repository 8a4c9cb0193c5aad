import { keyed } from 'lit-html/directives/keyed.js';
import { askBeforeLeaving } from '../../lib/page/leaving';
import { atNextSignIn } from '../../lib/page/next-sign-in';
import { elementById, html, nothing } from '../../lib/page/page';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { isStillWanted, watchUser } from '../../lib/ui/late';
import type { StudyPlans } from '../../shared/study-plans';
import { createMeaning } from '../../topics/core/own-work';
import { isHereNow, sayNotHere } from '../core/not-here';
import { isOwnPlanId, type StudyPlan } from '../core/plans/records';
import { drawList } from '../core/views/parts';
import { readPlanHash, stripPlanHash, writePlanHash } from './address';
import {
  composerView,
  isGoalAstray,
  narrowWindow,
  showComposerForEditing,
  syncComposerCollapse,
} from './composer/composer';
import { createPipeline, type Outcome, PLAN_GONE } from './generation/pipeline';
import { apiRequest } from './generation/protocol';
import { libraryView } from './library/library';
import { isCollectionNamed } from './library/new-collection';
import { focusOn, scrollToTop, whileWriting } from './parts';
import { initialState, type Planner } from './state';
import { standingFilter } from './view-model';
import { followHeadHeight, workspaceView } from './workspace/workspace';

function frameView(planner: Planner, all: StudyPlan[], open?: StudyPlan) {
  return html`<div class="pl-root hub-stack ${open ? 'is-workspace' : ''}">
    <header class="pl-header">
      <p class="hub-eyebrow hub-accent">Study studio</p>
      <h2>Planner</h2>
      <p class="hub-hint">Shape a passage, person, or theme into a day-by-day study arc.</p>
    </header>
    <div class="pl-studio">
      <section class="pl-rail" aria-label="Plan composer" ?hidden=${!!open}>${composerView(planner)}</section>
      <div>
        <section class="hub-stack" id="plLibrary" aria-label="Planner library" ?hidden=${!!open}>
          ${libraryView(planner, all)}
        </section>
        <div id="plWorkspace" ?hidden=${!open}>${open ? keyed(open.id, workspaceView(planner, open)) : nothing}</div>
      </div>
    </div>
  </div>`;
}

/** The second half of a double click on a plan's card must not tick what has come to lie under the pointer. */
function guardDoubleClicks(container: HTMLElement, shown: () => unknown): void {
  let shownAtFirstClick: unknown;
  function onClick(event: MouseEvent): void {
    if (event.detail < 2) shownAtFirstClick = shown();
    else if (shown() !== shownAtFirstClick) ignoreSecondClick.handleEvent(event);
  }
  container.addEventListener('click', onClick, { capture: true });
}

/**
 * Draws the planner, and keeps it in step with the plans and with the page's address. `hasGoneOn` tells whether the user has
 * begun something else since the page opened.
 */
export function mount(container: HTMLElement, plans: StudyPlans, hasGoneOn: () => boolean): void {
  const state = initialState();
  const tab = elementById('jnTabPlan');
  const pipeline = createPipeline({ plans, request: apiRequest, onProgress: refreshAll }, onBuildEnd);
  let suppressChange = 0;
  /** As they were after the last change: to copy them all would take too long for a key. */
  let all: StudyPlan[] = [];

  const planner: Planner = {
    plans,
    pipeline,
    state,
    meaningOf: createMeaning('#plSearch', draw),
    update(changes) {
      Object.assign(state, changes);
      draw();
    },
    changePlans(change) {
      suppressChange++;
      try {
        change();
      } finally {
        suppressChange--;
        refreshAll();
      }
    },
    openPlan(id) {
      writePlanHash(id);
      showPlan(id);
    },
    closeWorkspace() {
      stripPlanHash();
      planner.update({ activePlanId: undefined });
      container.closest('.hub-content')?.scrollTo(0, 0);
      scrollToTop('plLibrary');
      focusOn('plLibraryTitle');
    },
  };

  function refreshAll(): void {
    all = plans.list();
    const built = state.formStatus?.planId;
    // Another device has deleted it, of which this one may hear only after the last week.
    if (built && !all.some(({ id }) => id === built)) state.formStatus = PLAN_GONE;
    draw();
  }

  /** Draws everything. What stays keeps its element, and with it the focus, the scroll offset and what was typed. */
  function draw(): void {
    const open = all.find(({ id }) => id === state.activePlanId);
    if (state.activePlanId && !open) stripPlanHash();
    Object.assign(state, { activePlanId: open?.id }, standingFilter(state, all, plans.collections()));
    syncComposerCollapse(planner, all.length > 0);
    drawList(frameView(planner, all, open), container);
  }

  function showPlan(id: string): void {
    Object.assign(state, { activePlanId: id, tagError: '' });
    // Another page may just have filed it.
    refreshAll();
    scrollToTop('plWorkspace');
    focusOn('plTitle');
  }

  /** Opens a plan that has been built, once that takes no half-typed word from under the user's hands. */
  async function showBuilt(id: string): Promise<void> {
    refreshAll();
    await whileWriting();
    if (plans.get(id) && !pipeline.gen() && state.activePlanId !== id) planner.openPlan(id);
  }

  function onBuildEnd(outcome: Outcome): void {
    state.formStatus = outcome;
    if (outcome.planId) {
      void showBuilt(outcome.planId);
      return;
    }
    const hadFocus = elementById('plGenPanel').contains(document.activeElement);
    refreshAll();
    if (hadFocus) showComposerForEditing(planner);
  }

  function openPlanFromHash(id: string): void {
    // The tab brings back the address of the plan that was open there.
    if (tab.ariaSelected !== 'true') tab.click();
    writePlanHash(id);
    if (state.activePlanId !== id) showPlan(id);
  }

  /** The plan may be an older one, or still on its way from the account. */
  async function openLinked(id: string, hasGoneOn = watchUser()): Promise<void> {
    const plan = await plans.seek(id);
    // The user may have gone on to another meanwhile.
    if (readPlanHash() !== id) return;
    if (plan && hasGoneOn() && !(await isStillWanted())) {
      if (readPlanHash() === id && state.activePlanId !== id) stripPlanHash();
    } else if (plan) {
      openPlanFromHash(id);
      isHereNow('plan');
    } else if (isOwnPlanId(id)) {
      sayNotHere('plan');
      atNextSignIn(() => void openLinked(id));
    }
  }

  function handleHash({ newURL }: HashChangeEvent): void {
    const id = readPlanHash();
    if (id) void openLinked(id);
    else if (!new URL(newURL).hash) planner.update({ activePlanId: undefined });
  }

  refreshAll();
  askBeforeLeaving(() => isGoalAstray(planner) || isCollectionNamed(planner));
  followHeadHeight(elementById('plWorkspace'));
  guardDoubleClicks(container, () => state.activePlanId ?? pipeline.gen());
  plans.onChange(() => suppressChange > 0 || refreshAll());
  narrowWindow.addEventListener('change', draw);
  window.addEventListener('hashchange', handleHash);
  // The address opens the plan again only for those who were at it.
  elementById('jnTabs').addEventListener('click', () => {
    if (tab.ariaSelected !== 'true') stripPlanHash();
    else if (state.activePlanId) writePlanHash(state.activePlanId);
  });
  window.addEventListener('beforeprint', () => planner.update({ isOnPaper: true }));
  window.addEventListener('afterprint', () => planner.update({ isOnPaper: false }));
  // An outline that came after its user has left would be filed for the next one.
  window.CloudAccount?.onAuthChange(() => window.CloudAccount?.isSignedIn() || pipeline.cancelGeneration());

  const linked = readPlanHash();
  if (linked) void openLinked(linked, hasGoneOn);
}
