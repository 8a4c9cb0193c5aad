/*
 * Draws the parts of the dashboard that speak of today: the hero with its greeting and two main
 * links, the daily goal with its picker, and the agenda. Each renderer calls readDay for itself,
 * so they can be drawn alone and in any order. A choice in the picker is stored first and then
 * redraws all three, since the hero and the agenda are built from the same day.
 */
import { dateWriter } from '../../lib/basics/dates';
import { percentOf } from '../../lib/basics/values';
import { html } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { progressRing } from '../../lib/ui/ring';
import { readingLink } from '../../reading-plans/core/readings';
import { nameOf } from '../../shared/friends/core/presence';
import { buildAgenda } from '../agenda';
import { continueLink, type Day, statusLine } from '../day';
import { GOAL_CHOICES, keepDailyGoal, openGoals, readDay } from '../sources';
import { chaptersText, streakText } from '../words';
import { draw, sign, twoLines } from './parts';

const longDate = dateWriter({ weekday: 'long', month: 'long', day: 'numeric' });

/** Empty in a release without accounts: it knows nobody by name. */
function resolveName(): string {
  const user = window.CloudAccount?.getUser();
  // Someone signed in without a usable name is greeted as "there". With no user the result is
  // empty, and renderHero drops it together with the comma.
  return user ? nameOf(user) || t('dashboard.greeting.nobody', 'there') : '';
}

/**
 * Takes the local hour from 0 to 23. Hour 11 is still morning, 12 to 17 are afternoon, and 18
 * onwards is evening; the hours after midnight count as morning.
 */
function greetingWord(hour: number): string {
  if (hour < 12) return t('dashboard.greeting.morning', 'Good morning');
  if (hour < 18) return t('dashboard.greeting.afternoon', 'Good afternoon');
  return t('dashboard.greeting.evening', 'Good evening');
}

function planLink({ plan }: Day): { title: string; href: string } {
  // Only the first reading is named. A plan that is complete, or has no reading for the day, gets
  // the general link to the plan, and a missing plan the offer to start one.
  const ref = plan?.refs[0];
  if (ref && !plan.allDone) {
    return {
      title: t('dashboard.hero.today', 'Today: {ref}', { ref }),
      href: readingLink(ref) ?? '/journey/',
    };
  }
  const title = plan
    ? t('dashboard.hero.openPlan', 'Open reading plan')
    : t('dashboard.plan.empty', 'Start a plan');
  return { title, href: '/journey/' };
}

export function renderHero(): void {
  const day = readDay();
  // The day may offer nothing to continue, and the main button still needs a target.
  const primary = continueLink(day) ?? { title: t('dashboard.hero.start', 'Start reading'), href: '/read/' };
  const secondary = planLink(day);
  const greeting = [greetingWord(new Date().getHours()), resolveName()].filter(Boolean).join(', ');
  const streak = day.streak > 0 ? streakText(day.streak) : t('dashboard.hero.newStreak', 'New streak');
  draw(
    'dbxHero',
    html`<div class="hub-actions">
        <span class="hub-eyebrow" id="dbxDate">${longDate(Date.now())}</span>
        <span class="hub-badge ${day.streak > 0 ? 'is-live hub-accent' : ''}" id="dbxHeroStreak">${streak}</span>
      </div>
      <h2 id="dbxGreeting" tabindex="-1">${greeting}</h2>
      <p id="dbxHeroStatus" class="hub-excerpt">${statusLine(day)}</p>
      <div class="hub-actions">
        <a class="hub-btn-primary hub-one-line" id="dbxHeroPrimary" href=${primary.href}>${primary.title}</a>
        <a class="hub-btn-secondary hub-one-line" id="dbxHeroSecondary" href=${secondary.href}>${secondary.title}</a>
      </div>`,
  );
}

function setDailyGoal(goal: number): void {
  // Must come before the drawing, because the renderers take the goal from readDay and not from
  // this argument.
  keepDailyGoal(goal);
  renderDailyGoal();
  renderHero();
  renderAgenda();
}

export function renderDailyGoal(): void {
  const { chapters, goal } = readDay();
  // The goal carries its noun and the count does not, which gives "1 of 5 chapters today".
  const counts = { chapters, goal: chaptersText(goal) };
  const label = t('dashboard.goal.ring', 'Daily goal: {chapters} of {goal}', counts);
  // Reading more than the goal also counts as complete. The text then tells the real number: 6
  // chapters with a goal of 5 give "6 chapters today".
  const text =
    chapters >= goal
      ? t('dashboard.goal.complete', 'Goal complete · {chapters} today', { chapters: chaptersText(chapters) })
      : t('dashboard.goal.open', '{chapters} of {goal} today', counts);
  // The button for the current goal is marked as pressed. A stored goal that is not among the
  // choices would leave them all unpressed.
  const choice = (value: number) =>
    html`<button type="button" value=${value} aria-pressed=${value === goal} @click=${() => setDailyGoal(value)}>${value}</button>`;
  draw(
    'dbxDailyGoal',
    html`${progressRing(percentOf(chapters, goal), { label, id: 'dbxGoalRing', textId: 'dbxGoalRingText' })}
      <div>
        <p class="hub-eyebrow">${t('dashboard.goal.label', 'Daily goal')}</p>
        <p id="dbxGoalText">${text}</p>
        <div class="segments" id="dbxGoalPicker" role="group" aria-label=${t('dashboard.goal.picker', 'Daily chapter goal')}>
          ${GOAL_CHOICES.map(choice)}
        </div>
      </div>`,
  );
}

export function renderAgenda(): void {
  // The agenda is built from the day and from all open goals, not just the two that the goals card
  // shows.
  draw(
    'dbxAgendaList',
    buildAgenda(readDay(), openGoals()).map(
      ({ icon, title, meta, href, label }) => html`<li class="hub-row">
        ${sign(icon)} ${twoLines(title, meta)}
        <a class="hub-btn-secondary hub-btn-small" href=${href} aria-description=${title}>${label}</a>
      </li>`,
    ),
  );
}
