/*
 * Draws the reading plan's card: a ring, the day's text, a badge for its state, chips for the
 * day's readings and a button that marks the day. A press on the button goes through toggleDay,
 * which changes the plan, drops the dashboard data read so far and redraws the cards that depend
 * on the plan. renderPlan draws this card alone, while renderAllOfPlan also refreshes the hero,
 * the agenda and the first steps.
 */
import { dotted } from '../../lib/basics/wording';
import { html, nothing } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { progressRing } from '../../lib/ui/ring';
import { readingLink } from '../../reading-plans/core/readings';
import { type PlanContext, planDayText } from '../day';
import { attempt, getPlanContext, invalidateDashboard } from '../sources';
import { daysText } from '../words';
import { renderOnboarding } from './onboarding';
import { draw } from './parts';
import { renderAgenda, renderHero } from './today';

const MOST_CHIPS = 3;

/** Draws the plan's card, and all else that speaks of the plan. */
export function renderAllOfPlan(): void {
  renderPlan();
  renderHero();
  renderAgenda();
  renderOnboarding();
}

/** Marks or unmarks the day that the card shows, even if the next one has begun since. */
function toggleDay({ id, dayIdx, doneToday }: PlanContext): void {
  // The new mark is the opposite of what the card showed when it was drawn, not of what is stored
  // now.
  attempt(() => window.ZanPlans?.markDay(id, dayIdx, !doneToday));
  // Must come before the drawing, so that the cards read the plan as it is after the change.
  invalidateDashboard();
  renderAllOfPlan();
}

/**
 * A complete plan is never called behind, whatever the number of missed days. An empty result
 * means there is nothing to report, and renderPlan then hides the badge.
 */
function statusOf({ allDone, missed }: PlanContext): string {
  if (allDone) return t('dashboard.plan.complete', 'Plan complete');
  return missed > 0 ? t('dashboard.plan.behind', '{days} behind', { days: daysText(missed) }) : '';
}

function chips(refs: string[]) {
  const chip = (text: string, href?: string) =>
    href ? html`<a class="hub-chip" href=${href}>${text}</a>` : html`<span class="hub-chip">${text}</span>`;
  // Five readings give three chips and "+2 more". With three or fewer, n is zero or negative and
  // the last chip is left out.
  const n = refs.length - MOST_CHIPS;
  return [
    refs.slice(0, MOST_CHIPS).map((ref) => chip(ref, readingLink(ref))),
    n > 0 ? chip(t('dashboard.plan.more', '+{n} more', { n }), '/journey/') : nothing,
  ];
}

export function renderPlan(): void {
  // Undefined plan data is a normal case: the ring shows 0, the texts invite the user to choose a
  // plan, and the button is hidden.
  const plan = getPlanContext();
  const pct = plan?.pct ?? 0;
  const label = t('dashboard.plan.ring', 'Plan progress: {pct}%', { pct });
  const line = plan
    ? dotted(planDayText(plan), t('dashboard.plan.done', '{n} done', { n: plan.doneCount }))
    : t('dashboard.plan.emptySub', 'Choose a plan to begin');
  const status = plan ? statusOf(plan) : '';
  draw(
    'dbxPlan',
    html`<div class="dbx-plan">
        ${progressRing(pct, { label, id: 'dbxPlanRing' })}
        <div>
          <p class="hub-title hub-excerpt" id="dbxPlanName">${plan?.name ?? t('dashboard.plan.empty', 'Start a plan')}</p>
          <p class="hub-hint" id="dbxPlanProgress">${line}</p>
          <span class="hub-badge hub-warn" id="dbxPlanStatus" ?hidden=${!status}>${status}</span>
        </div>
      </div>
      <div class="dbx-foot hub-actions" @click=${ignoreSecondClick}>
        <div class="hub-chips" id="dbxPlanRefs">${chips(plan?.refs ?? [])}</div>
        <button type="button" class="hub-btn-small" id="dbxPlanDone" ?hidden=${!plan || plan.allDone}
          aria-pressed=${plan?.doneToday ?? false} @click=${() => plan && toggleDay(plan)}>
          ${plan?.doneToday ? t('dashboard.plan.undo', 'Undo today') : t('dashboard.plan.mark', 'Mark today done')}
        </button>
      </div>`,
  );
}
