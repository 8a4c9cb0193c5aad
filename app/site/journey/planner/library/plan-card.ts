/*
 * Draws one plan as a card for the library. The whole card is a single button that calls the given
 * open function, so nothing inside it can be clicked by itself. Figures come from the plan's
 * sessions and the chips from its configuration and tags; the card keeps no state.
 */
import { countOf } from '../../../lib/basics/wording';
import { html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { progressRing } from '../../../lib/ui/ring';
import { computeProgress, settledStatus } from '../../core/plans/progress';
import type { PlanCollection, StudyPlan } from '../../core/plans/records';
import { colorOf } from '../parts';
import { planStatus, STATUS_LABELS, STYLE_LABELS } from '../view-model';

const TAGS_SHOWN = 2;

/**
 * The space after the element keeps neighbouring chips apart when the card is read as text.
 */
const chip = (text: string) => html`<span class="hub-chip">${phrase(text)}</span> `;

function metaChips(plan: StudyPlan) {
  const { weeks, daysPerWeek, minutesPerDay, style } = plan.config;
  const facts = [
    countOf(weeks, 'week'),
    `${daysPerWeek} days/wk`,
    `${minutesPerDay} min`,
    STYLE_LABELS[style],
  ];
  const warning = html`<span class="hub-badge hub-warn">${STATUS_LABELS[planStatus(plan)]}</span>`;
  // The settled status decides whether there is a badge, and planStatus what it says: a plan still
  // being built can show "Building" here.
  return html`<span class="hub-chips">${facts.map(chip)}${settledStatus(plan) === 'partial' ? warning : nothing}</span>`;
}

function tagChips(tags: string[]) {
  if (tags.length === 0) return nothing;
  // Four tags give the first two and "+2"; with exactly two there is no further chip.
  const further = tags.length > TAGS_SHOWN ? [`+${tags.length - TAGS_SHOWN}`] : [];
  return html`<span class="pl-card-tags hub-chips">${[...tags.slice(0, TAGS_SHOWN), ...further].map(chip)}</span>`;
}

export function planCard(plan: StudyPlan, collection: PlanCollection | undefined, open: () => void) {
  // A total of zero is worded apart, as "Not started" and "No sessions yet". With 0 of 50 sessions
  // done the card says "0% complete".
  const { done, total, pct } = computeProgress(plan);
  return html`<button type="button" class="pl-card hub-card hub-edge" data-pl-color=${colorOf(collection)}
    aria-label="Open plan: ${plan.title}" @click=${open}>
    <span class="hub-title">${plan.title} ${plan.pinned ? html`<span class="pl-pin" title="Pinned">★</span>` : nothing}</span>
    ${plan.overview ? html`<span class="pl-overview hub-excerpt">${plan.overview}</span>` : nothing}
    ${metaChips(plan)}
    <span class="pl-card-progress">
      ${progressRing(pct, { label: `${pct}% complete` })}
      <span class="pl-card-figures">
        <strong>${total > 0 ? phrase`${pct}% complete` : phrase('Not started')}</strong>
        <small>${total > 0 ? phrase`${done} / ${total} sessions` : phrase('No sessions yet')}</small>
      </span>
      ${tagChips(plan.tags)}
    </span>
  </button>`;
}
