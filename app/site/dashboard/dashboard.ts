import { debounced, onNewHour } from '../lib/basics/timing';
import { isMember } from '../lib/page/members';
import { elementById, whenParsed } from '../lib/page/page';
import { sendHome } from '../lib/page/sent-home';
import { createStore } from '../lib/store/synced-store';
import { bookmarksStore } from '../read/core/kept-places';
import { renderGoals, renderStudy } from './cards/goals';
import { renderHeatmap } from './cards/heatmap';
import { dismissOnboarding, renderOnboarding } from './cards/onboarding';
import { renderAllOfPlan, renderPlan } from './cards/plan';
import { renderLibrary, renderRecent } from './cards/recent';
import { renderStats } from './cards/stats';
import { renderAgenda, renderDailyGoal, renderHero } from './cards/today';
import { renderVotd } from './cards/verse';
import { showPlaceholder } from './count-up';
import { attempt, invalidateDashboard } from './sources';

const LIVE_DEBOUNCE_MS = 150;

type Cards = (() => void)[];

const ALL_CARDS: Cards = [
  renderHero,
  renderDailyGoal,
  renderStats,
  renderAgenda,
  renderPlan,
  renderVotd,
  renderGoals,
  renderStudy,
  renderHeatmap,
  renderRecent,
  renderLibrary,
  renderOnboarding,
];

/** A card that fails leaves the others standing. */
function drawCards(cards: Cards): void {
  for (const renderCard of cards) attempt(renderCard);
}

function redraw(cards: Cards): void {
  invalidateDashboard();
  drawCards(cards);
}

/**
 * Draws these cards again when a source changes. Each source has a timer of its own, so that a burst of its changes
 * draws once.
 */
function follow(source: { onChange(listener: () => void): unknown } | undefined, cards: Cards): void {
  attempt(() => source?.onChange(debounced(LIVE_DEBOUNCE_MS, () => redraw(cards))));
}

function wireLive(): void {
  const advice = [renderAgenda, renderOnboarding];
  follow(window.JourneyData, ALL_CARDS);
  follow(window.ActivityLog, [renderRecent]);
  follow(window.ZanLibrary, [renderStats, renderLibrary, renderVotd, renderOnboarding]);
  follow({ onChange: (onNews) => createStore({ ...bookmarksStore, onNews }) }, [renderStats]);
  follow(window.ZanPlans, [renderAllOfPlan]);
  follow(window.QvReadingProgress, [renderStats, renderDailyGoal, renderHeatmap, renderHero, ...advice]);
  follow(window.JourneyGoals, [renderGoals, ...advice]);
  follow(window.JourneyStudies, [renderStudy, ...advice]);
  // When the page comes back into sight, it may be another day, as it may be when nobody has closed it overnight.
  const showToday = () => redraw(ALL_CARDS);
  document.addEventListener('visibilitychange', () => document.hidden || showToday());
  onNewHour(showToday);
}

function start({ focusGreeting }: { focusGreeting: boolean }): void {
  const app = elementById('dbxApp');
  const isFirst = app.hidden;
  app.hidden = false;
  app.querySelectorAll<HTMLElement>('.dbx-stat strong').forEach(showPlaceholder);
  redraw(ALL_CARDS);
  if (!isFirst) return;
  window.QvI18n?.onReady(() => drawCards(ALL_CARDS));
  wireLive();
  elementById('dbxOnboardingDismiss').addEventListener('click', dismissOnboarding);
  if (focusGreeting) document.getElementById('dbxGreeting')?.focus({ preventScroll: true });
}

/** Sends visitors back to the launcher with a message: without one, its card would seem dead. */
function turnVisitorAway(): void {
  sendHome('The dashboard needs an account. Choose “Sign In” at the top of any tool.');
}

function boot(): void {
  const { CloudAccount: account } = window;
  if (!account) {
    elementById('dbxGate').hidden = false;
    return;
  }
  void account.ready.then(() => (isMember() ? start({ focusGreeting: false }) : turnVisitorAway()));
  account.onAuthChange((user) => (user ? start({ focusGreeting: true }) : sendHome()));
}

whenParsed(boot);
