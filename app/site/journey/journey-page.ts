import { onNewHour, throttled } from '../lib/basics/timing';
import { noteInAddress } from '../lib/links/parameters';
import { elementById } from '../lib/page/page';
import { oneTabStopInRows } from '../lib/ui/tab-stop';
import { markTab, tabKeys } from '../lib/ui/tabs';
import { renderActivity } from './activity/activity';
import { renderSaved } from './activity/saved';
import { followSignIn } from './core/views/gate';
import { renderGoals, renderGoalsStrip } from './goals/goals';
import { handleDeepLink } from './shell/deep-links';
import { renderHero } from './shell/hero';
import { messagesTab } from './shell/messages-tab';
import { openNewStudy } from './studies/new-study';
import { renderStudies } from './studies/studies';
import { refreshStudy } from './studies/study-dialog';

/** A note that is being written beside this page is stored at each key. */
const NEWS_EVERY_MS = 500;

const [gate, app] = [elementById('jnGate'), elementById('jnApp')];

/** What draws each tab. The planner's is missing, as it draws its own. */
const tabs: Record<string, () => void> = {
  studies: renderStudies,
  goals: renderGoals,
  activity: renderActivity,
  saved: renderSaved,
  messages: messagesTab.renderMessages,
};
const FIRST_TAB = 'studies';
let currentTab = FIRST_TAB;

function renderTab(): void {
  tabs[currentTab]?.();
}

/** Draws parts of the page. One that fails leaves the others standing. */
function renderParts(parts: Record<string, () => void>): void {
  if (app.hidden) return;
  for (const [name, renderPart] of Object.entries(parts)) {
    try {
      renderPart();
    } catch (error) {
      console.error(name, error);
    }
  }
}

const holdsAny = (store: { list(): unknown[] } | undefined) => (store?.list() ?? []).length > 0;

function renderAll(): void {
  renderParts({ renderHero, renderTab, renderGoalsStrip, refreshStudy });
}

function switchTab({ target }: Event): void {
  const button = (target as Element).closest<HTMLElement>('[data-tab]');
  if (!button?.dataset.tab) return;
  currentTab = button.dataset.tab;
  noteInAddress({ tab: currentTab === FIRST_TAB ? '' : currentTab });
  // Whoever has gone on from a linked goal comes back to where they went.
  if (currentTab !== 'goals') noteInAddress({ goal: '' });
  markTab(button);
  for (const body of app.querySelectorAll<HTMLElement>('[data-tab-body]')) {
    body.hidden = body.dataset.tabBody !== currentTab;
  }
  renderParts({ renderTab });
}

const updateGate = followSignIn({
  gate,
  content: app,
  hasWork: () =>
    [window.JourneyStudies, window.JourneyGoals, window.StudyPlans, window.MessageBank].some(holdsAny) ||
    Boolean(window.JourneyData?.dashboard().planStatus),
  onShown(hasGoneOn) {
    renderAll();
    handleDeepLink(hasGoneOn);
  },
});
// A reading plan opens over the gate.
void window.CloudAccount?.ready.then(() => app.hidden && handleDeepLink());

const rowsOfActivity = { rows: '.jn-event', main: '.jn-event .hub-card-link', more: '.jn-event button' };
oneTabStopInRows(elementById('jnActivity'), { ...rowsOfActivity, way: 'column' });
elementById('jnTabs').addEventListener('click', switchTab);
elementById('jnTabs').addEventListener('keydown', tabKeys);
elementById('jnNewStudy').addEventListener('click', openNewStudy);
const asked = new URLSearchParams(location.search).get('tab');
if (asked) document.querySelector<HTMLElement>(`#jnTabs [data-tab="${CSS.escape(asked)}"]`)?.click();

window.JourneyData?.onChange(
  throttled(NEWS_EVERY_MS, () => {
    // A guest's older work arrives late.
    if (!gate.hidden) updateGate();
    renderAll();
  }),
);
window.JourneyStudies?.onChange(() => renderParts({ renderTab, refreshStudy }));
window.JourneyGoals?.onChange(() => renderParts({ renderTab, renderGoalsStrip }));
window.MessageBank?.onChange(() => renderParts({ renderTab }));

document.addEventListener('i18n:changed', renderAll);
// The page may stay open overnight, and what was read today is then yesterday's.
onNewHour(renderAll);
for (const type of ['hashchange', 'popstate']) window.addEventListener(type, () => handleDeepLink());
