/*
 * Draws one day of a plan as a card, with a checkbox for the whole day and a row for each session.
 * Both kinds of checkbox share one handler maker, which writes the ticks to the store. What the
 * boxes show is worked out anew from the sessions at each drawing.
 */
import { live } from 'lit-html/directives/live.js';
import { html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { whileBusy } from '../../../lib/ui/while-busy';
import { isAllDone, tally } from '../../core/plans/progress';
import type { PlanDay, PlanSession, StudyPlan } from '../../core/plans/records';
import { isTicked } from '../parts';
import type { Planner } from '../state';
import { dayDateLabel, SESSION_TYPES, sessionDetail, sessionOpenHref } from '../view-model';
import { openWriting } from './writing';

function sessionRow(planId: string, session: PlanSession, onTick: (event: Event) => void) {
  const { id, type, title, done } = session;
  const { icon, label } = SESSION_TYPES[type];
  const detail = sessionDetail(session);
  // Notes and builder sessions have no address, so their row gets a button that opens the writing,
  // where the others get a link.
  const address = sessionOpenHref(session);
  // A click changes the checkbox without the template knowing. live() compares with what the box
  // really shows, so a drawing corrects it even when the value is the same as last time.
  return html`<li class="pl-session ${done ? 'is-done' : ''}">
    <input type="checkbox" aria-label="Mark “${title || 'session'}” done" data-focus-key="session:${id}"
      .checked=${live(done)} @change=${onTick}>
    <span class="pl-type" data-type=${type}><span aria-hidden="true">${icon}</span> ${phrase(label)}</span>
    <div class="hub-row-main">
      <p class="pl-session-title">${title || phrase(label)}</p>
      ${detail ? html`<small>${phrase(detail)}</small>` : nothing}
    </div>
    ${
      address
        ? html`<a class="pl-open hub-btn-text hub-accent" href=${address}
            aria-label="Open ${label}: ${title || 'session'}">Open <span aria-hidden="true">→</span></a>`
        : html`<button type="button" class="pl-open hub-btn-text hub-accent"
            aria-label="Open ${label}: ${title || 'session'}"
            @click=${whileBusy(() => openWriting(planId, session))}>Open <span aria-hidden="true">→</span></button>`
    }
  </li>`;
}

export function dayCard({ plans, changePlans }: Planner, plan: StudyPlan, week: number, planDay: PlanDay) {
  const { day, theme, sessions } = planDay;
  const stats = tally(sessions);
  const isDone = isAllDone(stats);
  // Empty without a usable start date, and the label and heading then leave out the separator too.
  const date = dayDateLabel(plan, week, day);
  // The day's box passes all its sessions, a row just its own. Running inside changePlans draws
  // once for the whole day rather than after each tick.
  const ticking = (ticked: PlanSession[]) => (event: Event) =>
    changePlans(() => {
      const done = isTicked(event);
      // Sessions already in the wanted state are passed over: with 1 of 3 done, ticking the day
      // changes two. The explicit value makes them all end up alike, where plain toggling would
      // flip each one.
      for (const one of ticked) if (one.done !== done) plans.toggleSession(plan.id, one.id, done);
    });
  // With 1 of 3 done the day's box is indeterminate, and with 3 of 3 it is checked. A day without
  // sessions says so instead of showing 0 / 0.
  return html`<div class="pl-day ${isDone ? 'is-complete' : ''}">
    <div class="pl-day-head">
      <input type="checkbox" data-focus-key="day:${week}:${day}"
        aria-label="Mark all sessions on week ${week}, day ${day}${date && `, ${date}`} done"
        .checked=${live(isDone)} .indeterminate=${live(stats.done > 0 && !isDone)} @change=${ticking(sessions)}>
      <div class="hub-row-main">
        <p class="hub-eyebrow">Day ${day}${date && ` · ${date}`}</p>
        <h4>${theme || 'Study day'}</h4>
      </div>
      <small class="pl-tally">${stats.total > 0 ? `${stats.done} / ${stats.total}` : phrase('No sessions')}</small>
    </div>
    <ul class="pl-sessions">${sessions.map((session) => sessionRow(plan.id, session, ticking([session])))}</ul>
  </div>`;
}
