import { onNewHour } from '../../lib/basics/timing';
import { html, nothing, render, whenParsed } from '../../lib/page/page';
import { asWritten, phrase, t } from '../../lib/page/translate';
import { onceWhole } from '../../lib/ui/none-yet';
import { toast } from '../../lib/ui/overlays/notice';
import { isAllRead, progressOf, standingOf } from '../../reading-plans/core/progress';
import type { PlanProgress, ReadingPlanDef } from '../../reading-plans/core/types';
import { placeNamed } from '../core/address';
import { element } from '../elements';
import { openPlace } from '../search/search';
import { planTodayRefs } from './plan-day';

const SHOWN_PLANS = 3;

/** Shows the plans as soon as their module is there: it comes later than the page's own script. */
export function initPlansWidget(): void {
  render('Loading…', element('railPlans'));
  whenParsed(() => window.ZanPlans?.onChange(renderRailPlans));
  onNewHour(renderRailPlans);
}

/** Draws the plans that the user follows, and the way to today's reading. */
export function renderRailPlans(): void {
  const { ZanPlans: plans } = window;
  if (!plans) return;
  const state = plans.getProgress();
  const isRead = ({ id, days }: ReadingPlanDef) => isAllRead(progressOf(state, id), days);
  // A plan that is all read keeps its last day for good: it hides no running one.
  const active = plans
    .list()
    .filter(({ id }) => progressOf(state, id))
    .toSorted((a, b) => Number(isRead(a)) - Number(isRead(b)))
    .slice(0, SHOWN_PLANS);
  const next = active.find((plan) => !isRead(plan) && todaysReading(plan).length > 0);
  render(
    html`
      ${
        active.length > 0
          ? active.map((plan) => planRow(plan, progressOf(state, plan.id)))
          : html`<p class="hub-hint">${onceWhole(() => t('reader.rail.noActivePlan', 'No active reading plan.'))}</p>`
      }
      ${next ? readingButton(next) : nothing}
      <button type="button" class="rail-action" @click=${() => plans.openPicker()}>
        ${t('reader.rail.openPlans', '⌂ Reading Plans')}
      </button>
    `,
    element('railPlans'),
  );
}

function todaysReading({ id, days }: ReadingPlanDef): string[] {
  const { ZanPlans: plans } = window;
  if (!plans) return [];
  const today = standingOf(progressOf(plans.getProgress(), id), days).day;
  return planTodayRefs(days, today, (day) => plans.planDay(id, day));
}

function planRow(plan: ReadingPlanDef, progress?: PlanProgress) {
  const { name, days } = plan;
  const { pct, todayDone } = standingOf(progress, days);
  const today = todayDone ? '✓ Today done' : todaysReading(plan).join(', ');
  return html`<div class="plan-row">
    <span>${name}</span> <small>${pct}%</small>
    <progress max="100" value=${pct} aria-label=${asWritten(name)}></progress>
    ${today ? html`<small class="plan-today">${today}</small>` : nothing}
  </div>`;
}

function readingButton(plan: ReadingPlanDef) {
  const label = [t('reader.rail.todayReading', 'Today’s reading'), t('reader.rail.open', 'Open')].join(' → ');
  const title = phrase`Open today’s passage: ${todaysReading(plan).join(', ')}`;
  return html`<button type="button" class="rail-action" title=${title} @click=${() => openTodayReading(plan)}>
    ${label}
  </button>`;
}

/** Opens the first of the day's passages. The user's own plans may hold any text for a day. */
function openTodayReading(plan: ReadingPlanDef): void {
  const [ref] = todaysReading(plan);
  const place = ref && placeNamed(ref);
  if (place) openPlace(place);
  else toast(ref ? `Could not open “${ref}”` : 'No reading found for this plan day');
}
