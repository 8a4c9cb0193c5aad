import { addStyle, html, isSplitPane, render, whenParsed } from '../../lib/page';
import css from './panel.css';
import { panelView, type Shelves, type Tab } from './panel-view';

export interface Panel {
  open(): void;
  close(): void;
  toggle(): void;
  /** Brings the star's count up to date, and the list while it is in sight. */
  refresh(): void;
}

/** The star button in the page's corner, and the side panel "My Library" that it opens. */
export function createPanel(shelves: Shelves): Panel {
  let tab: Tab = 'highlight';
  let filter = '';
  let star: HTMLElement | undefined;
  let panel: HTMLElement | undefined;
  let opener: Element | null = null;

  const isOpen = () => panel?.classList.contains('open') ?? false;

  function refresh(): void {
    const count = shelves.list().length;
    if (star) render(starView(count), star);
    if (panel && isOpen()) drawList(panel);
  }

  function drawList(panel: HTMLElement): void {
    const chooseTab = (name: Tab) => {
      tab = name;
      drawList(panel);
    };
    const search = (text: string) => {
      filter = text;
      drawList(panel);
    };
    const hadFocus = panel.contains(document.activeElement);
    render(panelView({ tab, filter, shelves, chooseTab, search, close }), panel);
    // The focused row may have been removed.
    if (hadFocus && !panel.contains(document.activeElement)) panel.focus({ preventScroll: true });
  }

  function open(): void {
    panel ??= addPanel(close);
    if (isOpen()) return;
    opener = document.activeElement;
    panel.classList.add('open');
    refresh();
    panel.focus({ preventScroll: true });
  }

  /** The focus goes back to where it was, unless it has moved on. */
  function close(): void {
    if (!panel || !isOpen()) return;
    const hadFocus = panel.contains(document.activeElement);
    panel.classList.remove('open');
    if (hadFocus && opener instanceof HTMLElement) opener.focus({ preventScroll: true });
  }

  addStyle('zan-lib-style', css);
  if (!isSplitPane()) {
    whenParsed(() => {
      star = addStar(open);
      panel = addPanel(close);
      refresh();
    });
  }
  return { open, close, refresh, toggle: () => (isOpen() ? close() : open()) };
}

function addStar(open: () => void): HTMLElement {
  const button = document.createElement('button');
  button.type = 'button';
  button.className = 'zan-lib-fab';
  button.title = button.ariaLabel = 'My Library — highlights & bookmarks';
  button.addEventListener('click', open);
  document.body.append(button);
  return button;
}

function starView(count: number) {
  return html`★<span class="zan-lib-badge" ?hidden=${count === 0}>${count > 99 ? '99+' : count}</span>`;
}

function addPanel(close: () => void): HTMLElement {
  const panel = document.createElement('aside');
  panel.className = 'zan-lib-panel hub-drawer';
  panel.role = 'dialog';
  panel.ariaLabel = 'My Library';
  panel.tabIndex = -1;
  panel.addEventListener('keydown', (event) => {
    if (event.key !== 'Escape') return;
    // The page itself would close one thing more.
    event.stopPropagation();
    close();
  });
  document.body.append(panel);
  return panel;
}
