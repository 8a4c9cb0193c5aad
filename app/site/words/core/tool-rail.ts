import { addStyle, html, nothing, render, whenParsed } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { followStored } from '../../lib/store/storage';
import { closeRailsFromOutside } from '../../lib/ui/rails';
import { tabList } from '../../lib/ui/tabs';
import { createExploreTab, createXrefTab, type ExploreTabOptions } from './explorer-tabs';
import css from './tool-rail.css';
import { createTrayTab, type TrayTabOptions, trayItems } from './tray-tab';

export interface ToolRailOptions {
  tray: TrayTabOptions;
  explore: ExploreTabOptions;
  /** A click anywhere else closes the page's rails where they are drawers. */
  closesOnOutsideClick?: boolean;
}

type TabName = 'tray' | 'explorer' | 'xref';

/** Fills the right rail of a page about words: the Builder Tray, and two ways into the explorer overlay. */
export function mountToolRail(rail: HTMLElement, options: ToolRailOptions): void {
  let current: TabName = 'tray';
  const explore = createExploreTab(options.explore, draw);
  const views = {
    tray: createTrayTab(options.tray, draw),
    explorer: explore.view,
    xref: createXrefTab(draw),
  };

  function select(name: TabName): void {
    current = name;
    draw();
    if (name === 'explorer') explore.onShow();
  }

  function draw(): void {
    const count = trayItems().length;
    const badge = count > 0 ? html` <span class="hub-count">${count}</span>` : nothing;
    const tabs = tabList<TabName>({
      label: 'Study tools',
      selected: current,
      onSelect: select,
      tabs: [
        { name: 'tray', label: html`${t('lexicon.rail.tray', 'Tray')}${badge}` },
        { name: 'explorer', label: t('lexicon.rail.explore', 'Explore') },
        { name: 'xref', label: t('lexicon.rail.xrefs', 'X-Refs') },
      ],
    });
    render(
      html`${tabs}<div class="tool-rail-body hub-stack" role="tabpanel">${views[current]()}</div>`,
      rail,
    );
  }

  addStyle('tool-rail-style', css);
  rail.classList.add('tool-rail');
  // The rail is first drawn when the deferred scripts have run, among them the tray.
  whenParsed(draw);
  window.addEventListener('buildertray:changed', draw);
  followStored('builder_tray', draw);
  document.addEventListener('i18n:changed', draw);
  if (options.closesOnOutsideClick) closeRailsFromOutside();
}
