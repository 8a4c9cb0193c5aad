/*
 * Draws the card of first steps for a new user and remembers when it is dismissed. The steps are
 * worked out from the reading statistics and the plan on each drawing, so none of them is stored
 * as done. Drawing waits until allArrived resolves, and the card then hides itself if every step
 * is done or the user has closed it.
 */
import { percentOf } from '../../lib/basics/values';
import { elementById, html, nothing } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { allArrived } from '../../lib/store/arrival';
import { readText, writeText } from '../../lib/store/storage';
import { getPlanContext, readStats } from '../sources';
import { bar, draw } from './parts';

const DISMISSED_KEY = 'dbx_onboarding_dismissed_v1';

/** The user has closed the card. It stays closed on this page also where storage is full. */
let isDismissed = false;

/**
 * Both marks are set before the drawing, which reads them to hide the card.
 */
export function dismissOnboarding(): void {
  isDismissed = true;
  writeText(DISMISSED_KEY, '1');
  renderOnboarding();
}

function firstSteps() {
  const { chapters, highlights, bookmarks, notes } = readStats();
  return [
    { label: t('dashboard.setup.read', 'Read a chapter'), isDone: chapters > 0, href: '/read/' },
    {
      label: t('dashboard.setup.mark', 'Highlight or bookmark a verse'),
      isDone: highlights + bookmarks > 0,
      href: '/read/',
    },
    { label: t('dashboard.setup.note', 'Write a note'), isDone: notes > 0, href: '/notebook/' },
    {
      label: t('dashboard.setup.plan', 'Start a reading plan'),
      isDone: !!getPlanContext(),
      href: '/journey/',
    },
  ];
}

/**
 * Returns at once; the card changes only after the promise resolves, so a caller can't count on it
 * being drawn yet.
 */
export function renderOnboarding(): void {
  void allArrived().then(showFirstSteps);
}

function showFirstSteps(): void {
  const steps = firstSteps();
  const [done, all] = [steps.filter(({ isDone }) => isDone).length, steps.length];
  // Worked out anew each time, so a card that hid because all was done comes back when a step is
  // undone, for instance when the only bookmark is removed. A dismissed card stays hidden.
  elementById('dbx-onboarding').hidden = done === all || isDismissed || readText(DISMISSED_KEY) === '1';
  const rows = steps.map(
    ({ label, isDone, href }) => html`<a class="dbx-step hub-row ${isDone ? 'is-done' : ''}" href=${href}
      aria-label=${isDone ? t('dashboard.setup.complete', '{label} — complete', { label }) : nothing}>
      <span class="dbx-check" aria-hidden="true">${isDone ? '✓' : ''}</span><span>${label}</span>
    </a>`,
  );
  draw(
    'dbxOnboarding',
    html`<p class="hub-hint" id="dbxOnboardingProgress">${t('dashboard.setup.progress', '{done} of {all} complete', { done, all })}</p>
      ${bar(percentOf(done, all), 'dbxOnboardingBar')}
      <div id="dbxOnboardingList">${rows}</div>`,
  );
}
