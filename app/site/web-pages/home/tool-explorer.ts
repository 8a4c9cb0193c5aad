/*
 * Keeps tabs, panels, filters and the address in step. Clicks, arrow keys, filters and the address
 * at the start all end in `select`, the only place that changes `active`. Filters work by hiding
 * tabs, and the arrow keys then pass over the hidden ones.
 */
import { scrollBehavior } from '../../lib/page/page';
import { markOnly, showOnly } from '../core/marked';

const NARROW_PX = 760;
const STEPS = new Map([
  ['ArrowRight', 1],
  ['ArrowDown', 1],
  ['ArrowLeft', -1],
  ['ArrowUp', -1],
]);

/** The tools as tabs, which filters narrow. The address names the chosen one: "#tools/atlas". */
export function startToolExplorer(): void {
  const box = document.getElementById('homeToolExplorer');
  if (!box) return;
  const tabs = [...box.querySelectorAll<HTMLElement>('[data-tool-tab]')];
  const panels = [...box.querySelectorAll<HTMLElement>('[data-tool-panel]')];
  const filters = document.querySelectorAll<HTMLElement>('[data-tool-filter]');
  const toolOf = ({ dataset }: HTMLElement) => dataset.toolTab;
  // A tab's category stands on its panel; a tab without a panel is shown only under "all".
  const categoryOf = (tab: HTMLElement) =>
    panels.find(({ dataset }) => dataset.toolPanel === toolOf(tab))?.dataset.category;
  const shownTabs = () => tabs.filter((tab) => !tab.hidden);
  let active = 'reader';

  function select(tool = ''): void {
    // An unknown or empty name changes nothing, so without a tool in the address the markup's own
    // state stays.
    if (!tabs.some((tab) => toolOf(tab) === tool)) return;
    active = tool;
    markOnly(tabs, (tab) => toolOf(tab) === tool);
    // Only the chosen tab can be reached with the Tab key; the arrows lead to the others.
    for (const tab of tabs) tab.tabIndex = toolOf(tab) === tool ? 0 : -1;
    showOnly(panels, ({ dataset }) => dataset.toolPanel === tool);
    // Replacing the entry keeps Back from stepping through every tool looked at.
    history.replaceState(history.state, '', `#tools/${tool}`);
  }

  function choose(tab: HTMLElement): void {
    select(toolOf(tab));
    if (innerWidth >= NARROW_PX) return;
    box?.querySelector('.home-tool-detail')?.scrollIntoView({ block: 'nearest', behavior: scrollBehavior() });
  }

  function move(event: KeyboardEvent, from: HTMLElement): void {
    const step = STEPS.get(event.key);
    const shown = shownTabs();
    // `at` counts negative places from the end: from the first tab, (0 - 1) % 5 is -1, the last.
    // Other keys give no step and keep their usual effect.
    const next = step && shown.at((shown.indexOf(from) + step) % shown.length);
    if (!next) return;
    event.preventDefault();
    next.focus();
    select(toolOf(next));
  }

  function narrow(filter: HTMLElement): void {
    const wanted = filter.dataset.toolFilter;
    markOnly(filters, (one) => one === filter);
    for (const tab of tabs) tab.hidden = wanted !== 'all' && categoryOf(tab) !== wanted;
    const shown = shownTabs();
    // The choice moves only if the filter has hidden it; with no tab left it stays.
    if (shown[0] && !shown.some((tab) => toolOf(tab) === active)) select(toolOf(shown[0]));
  }

  for (const tab of tabs) {
    tab.addEventListener('click', () => choose(tab));
    tab.addEventListener('keydown', (event) => move(event, tab));
  }
  for (const filter of filters) filter.addEventListener('click', () => narrow(filter));
  select(/^#\/?tools\/(.+)$/.exec(location.hash)?.[1]);
}
