import { elementById, railsAreDrawers } from '../../lib/page/page';
import { followStored } from '../../lib/store/storage';
import { openRail } from '../../lib/ui/rails';
import { markTab, tabKeys } from '../../lib/ui/tabs';
import { renderAI } from './ai-tab';
import { renderResearch } from './research';
import { renderExplorer, renderStats, renderXref } from './small-tabs';
import { refreshTray, renderTray } from './tray';
import { migrateLegacyTray, TRAY_KEY } from './tray-entries';

let currentTab = 'tray';
let researchRef = '';
/** The shown tab. Each showing has a box of its own, so that a late answer draws into one that has left the page. */
let shown: { tab: string; box: HTMLElement } | undefined;

const TABS: Record<string, (box: HTMLElement) => void> = {
  tray: renderTray,
  explorer: renderExplorer,
  xref: renderXref,
  ai: renderAI,
  stats: renderStats,
  research: (box) => renderResearch(box, researchRef, choose),
};

/** The tabs that a redraw brings up to date. The others would lose what was typed or loaded in them. */
const FOLLOWING = ['tray', 'ai', 'stats'];

const tabButtons = () => [...document.querySelectorAll<HTMLElement>('.bx-tab')];

function show(tab: string): void {
  const box = Object.assign(document.createElement('div'), { className: 'bx-rail-stack' });
  shown = { tab, box };
  elementById('railBody').replaceChildren(box);
  if (Object.hasOwn(TABS, tab)) TABS[tab]?.(box);
}

function choose(tab: string): void {
  currentTab = tab;
  const chosen = tabButtons().find(({ dataset }) => dataset.tab === tab);
  for (const button of tabButtons()) {
    button.classList.remove('active');
    button.ariaSelected = 'false';
  }
  if (chosen) markTab(chosen);
  show(tab);
}

function openTab(tab: string): void {
  if (railsAreDrawers()) openRail('right');
  choose(tab);
}

export const rail: NonNullable<Window['BX_Rail']> = {
  init() {
    for (const button of tabButtons())
      button.addEventListener('click', () => choose(button.dataset.tab ?? ''));
    document.querySelector<HTMLElement>('.bx-rail-tabs')?.addEventListener('keydown', tabKeys);
    show(currentTab);
    refreshTray();
    for (const key of ['builder_tray', TRAY_KEY]) followStored(key, refreshTray);
    window.addEventListener('buildertray:changed', refreshTray);
    migrateLegacyTray();
  },
  render(tab) {
    if (tab) show(tab);
    else if (shown && shown.tab !== currentTab) show(currentTab);
    else if (shown && FOLLOWING.includes(currentTab)) TABS[currentTab]?.(shown.box);
  },
  openResearch(ref) {
    researchRef = ref;
    openTab('research');
  },
  openTray: () => openTab('tray'),
};

/** Brings the tab up to what is being typed, of which the tray has nothing. */
export function followWords(): void {
  if (currentTab !== 'tray') rail.render();
}
