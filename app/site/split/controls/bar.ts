/*
 * Brings the split page's bar to life: wireBar draws the icons, connects the buttons, fills the
 * overflow menu and starts the button that changes the view on a phone. The bar and the menu call
 * the same functions, so an action behaves alike from either place. The layout itself is kept
 * elsewhere and is read at the moment of a press.
 */
import { goWithPlace } from '../../lib/links/held-place';
import { elementById, html, render } from '../../lib/page/page';
import { type Drawing, icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { createMenu } from '../../lib/ui/overlays/menu';
import { toggleCompare } from '../compare/compare';
import { layout } from '../layout/live-layout';
import { closeDrawers } from '../panes/drawers';
import { historyStateIn } from '../panes/frames';
import { labelButton, toast } from '../shell';
import { openWorkspaces } from '../workspaces/workspaces';
import { cycleOrientation, setLink, swapPanes } from './arrange';
import { openShortcuts } from './shortcuts';

declare global {
  interface Window {
    /** Closes the split page's overflow menu. */
    __qvCloseMoreMenu?(): void;
  }
}

/** The drawings of the page's buttons, by their `data-icon`. */
const DRAWINGS = {
  search: icons.search,
  orient: icons.rows,
  swap: icons.swap,
  compare: icons.languages,
  workspaces: icons.grid,
  costudy: icons.users,
  shortcuts: icons.keyboard,
  theme: icons.sunMoon,
  more: icons.more,
  exit: icons.close,
  collapse: icons.chevronUp,
} satisfies Record<string, Drawing>;

/**
 * The action is also the key of the row's drawing, so a row without a drawing doesn't compile.
 */
type Entry = [action: keyof typeof DRAWINGS, label: string, run: () => void];

/**
 * Presses the bar's button instead of calling a function, so whatever listens to that button
 * serves the menu too. This works while the button is hidden.
 */
const COSTUDY: Entry = ['costudy', 'Live Co-Study', () => elementById('split-costudy-btn').click()];

/** The menu of what a narrow window has no room for in the bar. */
const MORE: Entry[] = [
  ['compare', 'Compare translations', toggleCompare],
  ['workspaces', 'Workspaces', openWorkspaces],
  // Without accounts, nobody could be met there.
  ...(SUPABASE_URL ? [COSTUDY] : []),
  ['shortcuts', 'Keyboard shortcuts', openShortcuts],
  ['orient', 'Toggle orientation', cycleOrientation],
  ['swap', 'Swap panels', swapPanes],
];

/** What a window as narrow as a phone can show. Its button goes from each view to the next. */
const MOBILE_VIEWS = {
  both: { label: 'Showing both panels', drawing: icons.columns, next: 'L' },
  L: { label: 'Showing left panel', drawing: icons.panelLeft, next: 'R' },
  R: { label: 'Showing right panel', drawing: icons.panelRight, next: 'both' },
} as const;

export function wireBar(): void {
  for (const [name, drawing] of Object.entries(DRAWINGS)) {
    // One name may stand on several buttons, and each gets the drawing. A name that the page
    // doesn't use is passed over.
    for (const button of document.querySelectorAll<HTMLElement>(`#split-root [data-icon="${name}"]`)) {
      render(icon(drawing), button);
    }
  }
  elementById('split-costudy-btn').hidden = !SUPABASE_URL;
  onClick('split-quickjump', openQuickJump);
  onClick('split-orient', cycleOrientation);
  onClick('split-swap', swapPanes);
  onClick('split-compare', toggleCompare);
  onClick('split-workspaces', openWorkspaces);
  onClick('split-shortcuts', openShortcuts);
  // Reads the left pane's address and history state at the press. Values taken while wiring would
  // be out of date after the first move.
  onClick('split-exit', () => goWithPlace(layout().L, historyStateIn('L')));
  const link = elementById('split-link-toggle') as HTMLInputElement;
  // The box has already changed when this event comes, so its checked value is the new setting.
  link.addEventListener('change', () => setLink(link.checked));
  wireMoreMenu();
  wireMobileToggle();
}

function onClick(id: string, listener: () => void): void {
  elementById(id).addEventListener('click', listener);
}

function openQuickJump(): void {
  // Looked up at each press, because QuickJump may be set on the window after the bar is wired.
  if (window.QuickJump) window.QuickJump.open();
  else toast('Quick Jump is still loading…');
}

function wireMoreMenu(): void {
  const button = elementById('split-more-btn');
  // Uses the menu that is declared below it. That holds because it runs only on Escape, after
  // createMenu has returned.
  const clearDesk = () => {
    menu.close();
    closeDrawers();
  };
  const menu = createMenu({ align: 'end', inPlace: true, escape: clearDesk }, elementById('split-more-menu'));
  const row = ([action, label, run]: Entry) =>
    html`<button type="button" class="hub-menu-item" role="menuitem" tabindex="-1" data-action=${action} @click=${run}>
      <span class="hub-menu-sign">${icon(DRAWINGS[action])}</span><span class="hub-menu-label">${label}</span>
    </button>`;
  render(MORE.map(row), menu.element);
  button.addEventListener('click', () => menu.toggle(button));
  // The function is handed over without its menu, so it must not depend on `this`.
  window.__qvCloseMoreMenu = menu.close;
}

function wireMobileToggle(): void {
  const button = elementById('split-mobile-toggle');
  // Kept only in this closure, so each load of the page starts with both panes. Presses then lead
  // to L, R and back to both.
  let view: keyof typeof MOBILE_VIEWS = 'both';
  function show(): void {
    elementById('split-root').dataset.mobileView = view;
    labelButton(button, MOBILE_VIEWS[view].label);
    // Counts as pressed while a single pane is shown, whichever it is.
    button.ariaPressed = String(view !== 'both');
    render(icon(MOBILE_VIEWS[view].drawing), button);
  }
  button.addEventListener('click', () => {
    view = MOBILE_VIEWS[view].next;
    show();
    toast(MOBILE_VIEWS[view].label);
  });
  // Sets the attribute, label and drawing for the first view. The toast stays in the click
  // listener, so loading the page announces nothing.
  show();
}
