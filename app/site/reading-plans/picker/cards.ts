/*
 * Draws a card for a reading plan and one for a group, worked out afresh from the operations that
 * are passed in. Nothing is remembered between two draws, and no button redraws a card: it calls
 * an operation or `edit`, and whoever placed the card has to draw it again. Days are counted from
 * 0 in the calls and from 1 in what is shown. Stopping and leaving happen at once, and the
 * function they return becomes the toast's Undo.
 */
import { countOf, dotted, nounFor } from '../../lib/basics/wording';
import { html, nothing } from '../../lib/page/page';
import { asWritten, phrase } from '../../lib/page/translate';
import { toast, toastAction } from '../../lib/ui/overlays/notice';
import { progressRing } from '../../lib/ui/ring';
import type { GroupProgressView, MemberStatus } from '../core/groups';
import { missedDays, progressOf, standingOf } from '../core/progress';
import { readingLink } from '../core/readings';
import type { ReadingPlanDef } from '../core/types';
import type { GroupOperations, PlanOperations } from './types';

const tile = (sign: string) => html`<span class="zan-plan-tile" aria-hidden="true">${sign}</span>`;
const description = (desc: string) => (desc ? html`<p class="hub-hint">${desc}</p>` : nothing);

function button(label: string, action: () => void, className = 'hub-btn-quiet') {
  return html`<button type="button" class="hub-btn-small ${className}" @click=${action}>${label}</button>`;
}

function readingsLine(label: string, readings: string[]) {
  // A day without readings shows no line at all, so that the label never stands alone.
  if (readings.length === 0) return nothing;
  const chip = (reading: string) => {
    const link = readingLink(reading);
    if (!link) return html`<span class="hub-chip">${reading}</span>`;
    return html`<a class="hub-chip" href=${link} target="_blank" rel="noopener">${reading} ↗</a>`;
  };
  return html`<p class="zan-plan-today hub-chips">
    <span class="hub-eyebrow">${label}</span> ${readings.map(chip)}
  </p>`;
}

/**
 * The way to catch up: the first of the days that were missed, with its readings. When it is marked, the next one
 * stands in its place.
 */
function missedLine(plans: PlanOperations, planId: string, [day, ...others]: number[]) {
  // An empty list leaves `day` undefined. Day 0 is a real day, so a mere test for falsiness would
  // hide a missed first day.
  if (day === undefined) return nothing;
  const name = phrase`day ${day + 1}`;
  // `day` stays bound to this drawing, so Undo unmarks the same day even after the next missed one
  // has taken its place.
  const mark = () => {
    plans.markDay(planId, day, true);
    toastAction(phrase`Marked ${name} done.`, 'Undo', () => plans.markDay(planId, day, false));
  };
  // The day taken off the front counts too: from [1, 3] come `day` 1 and one other, which reads “2
  // days behind: day 2”.
  const missed = others.length + 1;
  const behind = phrase(`${missed} ${nounFor(missed, 'day behind', 'days behind')}`);
  return html`${readingsLine(`${behind}: ${name}`, plans.planDay(planId, day))}
    ${button(phrase`Mark ${name} done`, mark, '')}`;
}

export function planCard(plan: ReadingPlanDef, plans: PlanOperations, edit: (planId: string) => void) {
  const { id, name, desc, days, custom } = plan;
  const progress = progressOf(plans.getProgress(), id);
  const { day, pct, todayDone } = standingOf(progress, days);
  // The argument `plans.stop(id)` runs before `toastAction` does, so the plan is already stopped
  // when the toast appears. The mark button sends the opposite of `todayDone`, so a second press
  // takes the mark back.
  const buttons = progress
    ? [
        button(
          todayDone ? '✓ Today done' : 'Mark today done',
          () => plans.markDay(id, day, !todayDone),
          todayDone ? 'zan-btn-mark is-done' : 'zan-btn-mark hub-btn-primary',
        ),
        button('Stop plan', () => toastAction(phrase`${name} stopped.`, 'Undo', plans.stop(id))),
      ]
    : [button('Start plan', () => plans.start(id), 'zan-btn-start')];
  return html`<article class="zan-plan-card hub-card ${progress ? 'active' : ''}" data-plan=${id} aria-label=${asWritten(name)}>
    ${progress ? progressRing(pct, { label: `${pct}% done` }) : tile(custom ? '✎' : '⌂')}
    <div class="zan-plan-main">
      <div class="hub-head">
        <h4 class="hub-title hub-excerpt">${asWritten(name)}</h4>
        ${progress ? html`<small>Day ${day + 1} / ${days}</small>` : nothing}
      </div>
      ${description(desc)}
      <div class="zan-plan-foot">
        ${readingsLine(progress ? 'Today' : 'Day 1', plans.planDay(id, day))}
        <div class="hub-actions">${buttons} ${custom ? button('Edit', () => edit(id)) : nothing}</div>
        ${progress ? missedLine(plans, id, missedDays(progress, day)) : nothing}
      </div>
    </div>
  </article>`;
}

function memberLine({ name, day, pct, todayDone }: MemberStatus, days: number) {
  // A group whose plan is gone has 0 days, and then shows a question mark instead of a total.
  const standing = dotted(
    phrase`Day ${day + 1}/${days || '?'}`,
    `${pct}%`,
    phrase(todayDone ? '✓ today' : 'today open'),
  );
  return html`<li><b>${name}</b> ${standing}</li>`;
}

export function groupCard(group: GroupProgressView, groups: GroupOperations) {
  const { id, name, desc, days, members } = group;
  const isFamily = group.hostType === 'family';
  function openReading(): void {
    // Goes by the day of whoever is first in the list, or day 0 without members, and takes only
    // the first reading of that day.
    const [reading] = groups.groupPlanDay(id, members[0]?.day ?? 0);
    const link = reading && readingLink(reading);
    // With `noopener` the call returns null even on success, so its result can't tell whether a
    // window opened. A day without readings does nothing.
    if (link) window.open(link, '_blank', 'noopener');
    else if (reading) toast(`Could not open “${reading}”`);
  }
  return html`<article class="zan-plan-card hub-card active" data-plan=${id} aria-label=${asWritten(name)}>
    ${tile(isFamily ? '⌂' : '❖')}
    <div class="zan-plan-main">
      <div class="hub-head">
        <h4 class="hub-title hub-excerpt">${asWritten(name)}</h4>
        <small>${phrase(isFamily ? 'Family' : 'Team')} · ${countOf(members.length, 'member')}</small>
      </div>
      ${description(desc)}
      <ul class="zan-rp-members">${members.map((member) => memberLine(member, days))}</ul>
      <div class="hub-actions">
        ${button('Open', openReading, 'zan-btn-open')} ${button('Leave', () => toastAction(phrase`${name} left.`, 'Undo', groups.removeGroup(id)))}
      </div>
    </div>
  </article>`;
}
