import { keepMenuToText } from './context-menu';
import { chord, isTyping, keepInside } from './keys';
import { type MenuActions, menuBar, type Place } from './menu-bar';
import { pressInMenu } from './menu-keys';
import { type BoxActions, messageBox, pressInBox } from './message-box';
import type { OverlayEvent, OverlayState } from './protocol';
import { hideSheet, showSheet, watchFocus } from './sheet';

interface QuorvelShell {
  show(state: OverlayState): void;
  /** Listens to a frame of the page. */
  watch(frame: Window): void;
}

declare global {
  var quorvelShell: QuorvelShell;
  function quorvelShellEvent(event: string): void;
}

/** How long typing must have paused before a message box takes keys, in milliseconds. */
const TYPING_PAUSE = 1000;

const MENU_BUTTON = '[data-opens-menu]';

let state: OverlayState = { menus: [] };
/** Set while the menu bar shows. */
let place: Place | undefined;
let focusedButton = 0;

/** Alt went down, and nothing else has happened since. */
let altAlone = false;
let typedAt = -TYPING_PAUSE;
/** Keys that went down for the menu or a box. Their release is none of the page's business either. */
const taken = new Set<string>();

const menuActions: MenuActions = {
  go(to) {
    place = to;
    draw();
  },
  choose(item) {
    menuActions.go();
    tell({ type: 'menuItem', id: item.id });
  },
};

const boxActions: BoxActions = {
  focus(button) {
    focusedButton = button;
    draw();
  },
  answer(button) {
    if (state.box) tell({ type: 'boxAnswer', id: state.box.id, button });
  },
};

function show(next: OverlayState): void {
  if (next.box && next.box.id !== state.box?.id) focusedButton = next.box.defaultButton;
  state = next;
  place = undefined;
  draw();
}

function draw(): void {
  if (state.box) showSheet(state.box.title, messageBox(state.box, focusedButton, boxActions));
  else if (place) showSheet('Menu', menuBar(state.menus, place, menuActions));
  else hideSheet();
}

function tell(event: OverlayEvent): void {
  quorvelShellEvent(JSON.stringify(event));
}

function onKeyDown(event: KeyboardEvent): void {
  if (!event.isTrusted) return;
  if (!event.repeat) altAlone = chord(event) === 'Alt+Alt';
  keepInside(event);
  if (!press(event)) return;
  taken.add(event.code);
  event.stopImmediatePropagation();
}

/** Does what a key does here; false for one that is the page's. */
function press(event: KeyboardEvent): boolean {
  // The shell carries out menu items by pressing nameless keys, which are for the browser alone.
  if (event.key === '') return true;
  if (!state.box && !place) return pressOnPage(event);
  pressOnSheet(event);
  return true;
}

function pressOnSheet(event: KeyboardEvent): void {
  // Closing the window and copying a message stay possible.
  if (event.altKey || ['Ctrl+C', 'Cmd+C'].includes(chord(event))) return;
  event.preventDefault();
  if (event.repeat && !event.key.startsWith('Arrow')) return;
  if (place) {
    const next = pressInMenu(event, state.menus, place);
    if (next && 'id' in next) menuActions.choose(next);
    else menuActions.go(next);
  } else if (state.box && !isTypingOn()) {
    pressInBox(event, state.box, focusedButton, boxActions);
  }
}

/** Whoever types doesn't see a box come up at once; what was meant for the text must not answer it. */
function isTypingOn(): boolean {
  const now = performance.now();
  if (now - typedAt > TYPING_PAUSE) return false;
  typedAt = now;
  return true;
}

function pressOnPage(event: KeyboardEvent): boolean {
  const pressed = chord(event);
  const item = state.menus
    .flatMap(({ items }) => items)
    .filter((entry) => entry !== 'separator')
    .find(({ shortcut, browserShortcut }) => shortcut === pressed && !browserShortcut);
  if (pressed !== 'F10' && !item) {
    if (isTyping(event)) typedAt = performance.now();
    return false;
  }
  event.preventDefault();
  if (item) menuActions.choose(item);
  else toggleMenu();
  return true;
}

function onKeyUp(event: KeyboardEvent): void {
  if (event.key === 'Alt' && altAlone && event.isTrusted) {
    event.preventDefault();
    toggleMenu();
  }
  if (event.key === '' || taken.delete(event.code)) event.stopImmediatePropagation();
}

function toggleMenu(): void {
  if (place) menuActions.go();
  else if (!state.box && state.menus.length > 0) menuActions.go({ menu: 0 });
}

function watch(frame: Window): void {
  watchFocus(frame);
  frame.addEventListener('keydown', onKeyDown, true);
  frame.addEventListener('keyup', onKeyUp, true);
  for (const type of ['pointerdown', 'pointermove', 'wheel', 'blur']) {
    frame.addEventListener(type, () => (altAlone = false), { capture: true, passive: true });
  }
}

/** Opens the menu for a press on the page's own button for it, as the menu bar of any other window would. */
function watchMenuButton(): void {
  const isMenuButton = (event: Event) =>
    event.isTrusted &&
    event.composedPath().some((node) => node instanceof Element && node.matches(MENU_BUTTON));
  // The focus stays where the user writes: that is where "Paste" goes.
  addEventListener('mousedown', (event) => isMenuButton(event) && event.preventDefault(), true);
  addEventListener('click', (event) => {
    if (isMenuButton(event) && !state.box && state.menus.length > 0) menuActions.go({ menu: 0, item: 0 });
  });
}

addEventListener('contextmenu', keepMenuToText, true);

if (window === top) {
  globalThis.quorvelShell = { show, watch };
  watch(window);
  watchMenuButton();
  tell({ type: 'ready' });
} else {
  try {
    (top as unknown as typeof globalThis).quorvelShell.watch(window);
  } catch {
    // The frame shows another site, which may not speak with the top one.
    addEventListener('keydown', keepInside, true);
  }
}
