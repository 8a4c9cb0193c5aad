/*
 * Builds a drawer with a title, a row of tabs and one body, and puts a floating button on the page
 * that calls `toggle`. The current tab, the subtitle and the body element are its state, and
 * `draw` renders all three into the drawer. Opening and clicking a tab both go through
 * `switchTab`, which puts a new body in place and then hands it to that tab's `show` to fill.
 */
import { followInReader } from '../../../lib/links/open';
import { addStyle, html, render, whenParsed } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { createDrawer } from '../../../lib/ui/overlays/drawer';
import { focusInside } from '../../../lib/ui/overlays/layers';
import { type Tab, tabList } from '../../../lib/ui/tabs';
import { pageContext } from '../context';
import journalCss from '../journal/journal.css';
import memorizeCss from '../memorize/memorize.css';
import searchCss from '../search/search.css';
import type { OverlayTab, ShowTab } from '../types';
import css from './overlay.css';

export interface Shell {
  /** Opens on the tab that was shown last, unless one is named. */
  open(tab?: OverlayTab): void;
  close(): void;
  isOpen(): boolean;
}

const tabs: Tab<OverlayTab>[] = [
  { name: 'search', label: 'Search / Topics' },
  { name: 'compare', label: '⇄ Compare' },
  { name: 'xref', label: 'Cross-Refs' },
  { name: 'mem', label: 'Memorize' },
  { name: 'journal', label: 'Journal' },
];

/** The panel with its title and its tabs, and the floating button that toggles it. */
export function createShell(toggle: () => void, views: Record<OverlayTab, ShowTab>): Shell {
  let currentTab: OverlayTab = 'search';
  let subtitle = 'Overlay — pull in verses without leaving this tool';
  let box = createBox();
  const drawer = createDrawer({
    className: 'zan-eov-panel',
    label: 'Explorer',
    scrim: { className: 'zan-eov-root zan-eov-overlay' },
    // Undoes the scroll lock that `open` puts on the page.
    onClose: () => document.body.style.removeProperty('overflow'),
  });

  function draw(): void {
    const view = html`<header class="hub-drawer-head zan-eov-head">
        <hgroup>
          <h2>✧ Explorer</h2>
          <p class="hub-hint">${phrase(subtitle)}</p>
        </hgroup>
        <button type="button" class="hub-btn-quiet zan-eov-close" @click=${() => drawer.close()}>Close ✕</button>
      </header>
      ${tabList({ tabs, selected: currentTab, onSelect: switchTab, label: 'Tools', className: 'zan-eov-tabs', tabClass: 'zan-eov-tab' })}
      ${box}`;
    render(view, drawer.element);
  }

  function switchTab(name: OverlayTab): void {
    currentTab = name;
    // Only the record's own keys count, so a name such as "constructor" finds no view, and the
    // body stays as it is.
    const show = Object.hasOwn(views, name) ? views[name] : undefined;
    // A fresh element for each showing: a tab that finishes its work late still holds the old one
    // and can't draw over its successor.
    if (show) box = createBox();
    draw();
    // Comes after the draw, so that the body is already inside the drawer when the tab fills it.
    show?.(box);
  }

  function open(tab = currentTab): void {
    // Read at each opening, so the title goes with the page as it is now.
    subtitle = pageContext().subtitle;
    document.body.style.overflow = 'hidden';
    switchTab(tab);
    // An open drawer has only changed its tab, so the focus is moved into it.
    if (drawer.isOpen()) focusInside(drawer.element);
    else drawer.open();
  }

  drawer.element.addEventListener('click', (event) => followInReader(event, drawer.close));
  addStyle('zan-eov-style', css + searchCss + memorizeCss + journalCss);
  draw();
  // The body must exist before the button can be appended.
  whenParsed(() => document.body.append(createFloatingButton(toggle)));
  return { open, close: drawer.close, isOpen: drawer.isOpen };
}

function createBox(): HTMLElement {
  return Object.assign(document.createElement('div'), {
    className: 'hub-drawer-body zan-eov-body',
    role: 'tabpanel',
  });
}

/** The button that toggles the panel. The chrome of the tool pages hides it, so it asks for no room in their dock. */
function createFloatingButton(toggle: () => void): HTMLElement {
  const button = Object.assign(document.createElement('button'), {
    type: 'button',
    className: 'zan-eov-fab',
    title: phrase('Explorer'),
    ariaLabel: phrase('Open Explorer'),
  });
  button.addEventListener('click', toggle);
  render(html`✧<span>Explorer</span>`, button);
  return button;
}
