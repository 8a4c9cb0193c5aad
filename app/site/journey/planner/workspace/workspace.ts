/*
 * Draws one study plan as a workspace: a head, a banner if weeks are missing, a roadmap of stops,
 * and the weeks as folding sections. `workspaceView` works out the current week, the missing weeks
 * and the unfolded ones once, and hands them to stops and sections as one `Shown`, so both agree.
 * The set of unfolded weeks is the state they share: a stop adds to it, a section's heading
 * toggles it, and each then calls the planner's `update`. `followHeadHeight` stands apart from the
 * drawing and measures the head in the page.
 */
import { html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { icon } from '../../../lib/ui/icon';
import * as icons from '../../../lib/ui/icons';
import { isAllDone, missingWeekNumbers } from '../../core/plans/progress';
import type { PlanWeek, StudyPlan } from '../../core/plans/records';
import { scrollToTop } from '../parts';
import type { Planner } from '../state';
import { currentWeekNumber, weekStats, workspaceWeeks } from '../view-model';
import { partialBanner } from './banner';
import { dayCard } from './day-card';
import { workspaceHead } from './head';

/** How much of the window's height the head may cover. */
const MAX_HEAD_SHARE = 1 / 3;

/** A plan as it stands in the workspace. */
interface Shown {
  plan: StudyPlan;
  currentWeek: number;
  /**
   * Where this is empty no banner is drawn. A section whose week is listed gets the class
   * `is-missing`.
   */
  missing: number[];
  /**
   * Off paper this is the very set kept in the planner's state, not a copy, so what the handlers
   * change in it is still there at the next drawing.
   */
  openWeeks: Set<number>;
}

/**
 * The section's id and the target of a stop's scrolling both come from here and have to match.
 * Characters other than ASCII letters, digits, `_` and `-` become `_`: plan `a:b` and week 3 give
 * `pl-w-a_b-3`.
 */
const weekId = (planId: string, week: number) => `pl-w-${planId.replace(/[^\w-]/g, '_')}-${week}`;

/** A plan's unfolded weeks: at first the current one, and from then on as the user leaves them. */
function ensureOpenWeeks({ state }: Planner, planId: string, currentWeek: number): Set<number> {
  // The current week counts only when a plan has no set yet. If it moves from 2 to 3 later on,
  // week 3 is not unfolded by itself.
  const openWeeks = state.openWeeks.get(planId) ?? new Set([currentWeek]);
  state.openWeeks.set(planId, openWeeks);
  return openWeeks;
}

function roadmapStop({ update }: Planner, { plan, currentWeek, openWeeks }: Shown, planWeek: PlanWeek) {
  const { week, theme } = planWeek;
  const stats = weekStats(planWeek);
  const isBuilt = stats.total > 0;
  const progress = isBuilt ? phrase`${stats.done} of ${stats.total} sessions complete` : phrase('not built');
  function goThere(): void {
    // Adding, unlike the toggle of the heading, leaves a week open that is open already.
    openWeeks.add(week);
    update();
    scrollToTop(weekId(plan.id, week));
  }
  return html`<li>
    <button type="button" class="pl-stop ${isAllDone(stats) ? 'is-complete' : ''} ${isBuilt ? '' : 'is-unbuilt'}"
      aria-current=${week === currentWeek ? 'step' : nothing} aria-label="Week ${week}${theme && `: ${theme}`}, ${progress}"
      @click=${goThere}>
      <span class="pl-stop-dot"></span>
      <strong>Week ${week}</strong>
      <small>${theme || phrase(isBuilt ? 'Open week' : 'Not built yet')}</small>
    </button>
  </li>`;
}

/**
 * Stands in an open week that has no sessions. The button asks for this week alone, but is
 * disabled while any repair of the same plan runs, so the skeletons of one plan are blocked
 * together.
 */
function weekSkeleton({ pipeline }: Planner, plan: StudyPlan, week: number) {
  const isRetrying = pipeline.repair()?.planId === plan.id;
  const lines = html`<div class="pl-placeholder"><span></span><span></span><span></span></div>`;
  return html`<div class="pl-skeleton">
    <div class="hub-row-main">
      <h4>This week is still being shaped</h4>
      <small>The outline is saved. Build this week when you are ready.</small>
    </div>
    <button type="button" ?disabled=${isRetrying}
      @click=${() => pipeline.retryMissingWeeks(plan.id, [week])}>${phrase(isRetrying ? 'Retrying…' : 'Retry week')}</button>
    <div class="pl-pair" aria-hidden="true">${lines}${lines}</div>
  </div>`;
}

function weekSection(planner: Planner, { plan, currentWeek, missing, openWeeks }: Shown, planWeek: PlanWeek) {
  const { week, theme, days } = planWeek;
  const id = weekId(plan.id, week);
  const stats = weekStats(planWeek);
  const isOpen = openWeeks.has(week);
  const marks = [
    isOpen && 'is-open',
    isAllDone(stats) && 'is-complete',
    missing.includes(week) && 'is-missing',
  ];
  function toggle(): void {
    // `delete` tells whether the week was in the set, so one line does both ways: {1, 2} toggled
    // at 2 becomes {1}, and toggled again {1, 2}.
    if (!openWeeks.delete(week)) openWeeks.add(week);
    planner.update();
  }
  // A function, so that day cards are built for open weeks only. What it shows depends on the
  // number of sessions, not on `missing`.
  const body = () =>
    stats.total > 0
      ? days.map((day) => dayCard(planner, plan, week, day))
      : weekSkeleton(planner, plan, week);
  return html`<section class="pl-week hub-card ${marks.filter(Boolean).join(' ')}" id=${id}>
    <button type="button" class="pl-toggle" data-week-toggle=${id} aria-expanded=${isOpen} aria-controls="${id}-body"
      @click=${toggle}>
      <span class="pl-week-number" aria-hidden="true">${String(week).padStart(2, '0')}</span>
      <span class="hub-row-main">
        <span class="hub-eyebrow ${week === currentWeek ? 'hub-accent' : ''}">Week ${week}${week === currentWeek ? ' · Current' : ''}</span>
        <span class="hub-title">${theme || phrase('Week theme')}</span>
      </span>
      <small class="pl-tally">${stats.total > 0 ? `${stats.done} / ${stats.total}` : phrase('Not built')}</small>
      ${icon(icons.chevronDown)}
    </button>
    <div id="${id}-body" ?hidden=${!isOpen}>${isOpen ? body() : nothing}</div>
  </section>`;
}

export function workspaceView(planner: Planner, plan: StudyPlan) {
  const weeks = workspaceWeeks(plan);
  const currentWeek = currentWeekNumber(weeks);
  const missing = missingWeekNumbers(plan);
  // Paper cannot be unfolded, so every week is open there. That set is made for one drawing and
  // not stored, which leaves the user's own choice untouched.
  const openWeeks = planner.state.isOnPaper
    ? new Set(weeks.map(({ week }) => week))
    : ensureOpenWeeks(planner, plan.id, currentWeek);
  const shown = { plan, currentWeek, missing, openWeeks };
  return html`<section class="hub-stack" aria-label="Study plan workspace">
    ${workspaceHead(planner, plan)}
    ${missing.length > 0 ? partialBanner(planner.pipeline, plan, missing) : nothing}
    <div class="pl-ws-body">
      <nav class="pl-roadmap" aria-label="Week roadmap">
        <p class="hub-eyebrow">Roadmap</p>
        <ol>${weeks.map((week) => roadmapStop(planner, shown, week))}</ol>
      </nav>
      <div class="pl-weeks">${weeks.map((week) => weekSection(planner, shown, week))}</div>
    </div>
  </section>`;
}

/** Tells the styles how much the head covers. One that would leave the weeks too little room scrolls away with them. */
export function followHeadHeight(host: HTMLElement): void {
  // In a window 900 pixels high the limit is 300: a head of 280 sets `--pl-head` to 280px, one of
  // 320 sets the class and 0px. Without a header the height is 0.
  function measure(): void {
    const height = host.querySelector('header')?.offsetHeight ?? 0;
    const isTall = height > innerHeight * MAX_HEAD_SHARE;
    host.classList.toggle('has-tall-head', isTall);
    document.documentElement.style.setProperty('--pl-head', `${isTall ? 0 : height}px`);
  }
  // Observing also reports the size at the start, which gives the first measure. The window needs
  // a listener of its own, since a change of its height moves the limit even where the host keeps
  // its size. Neither is taken off again, so this is to be called once for a host.
  new ResizeObserver(measure).observe(host);
  window.addEventListener('resize', measure);
}
