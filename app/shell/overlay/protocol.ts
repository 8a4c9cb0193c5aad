/**
 * Between the shell and the script it draws with. The script runs on every page of the window and in every
 * frame of it, in a world of its own that the page can't reach, and draws the menu bar and message boxes over
 * the page.
 *
 * The shell evaluates `quorvelShell.show(state)` in that world of the page's top frame, on every new page and
 * whenever the state changes; the script answers through the binding `quorvelShellEvent`, with one
 * OverlayEvent as JSON text.
 */
export interface OverlayState {
  menus: MenuView[];
  /** The message box on screen. It stays until the shell shows a state without it, over any change of page. */
  box?: BoxView;
}

export interface MenuView {
  label: string;
  items: ('separator' | MenuItemView)[];
}

export interface MenuItemView {
  /** Comes back when the item is chosen, or its shortcut pressed. */
  id: string;
  label: string;
  /** As it is pressed: 'Ctrl+Shift+U'. */
  shortcut?: string;
  /** The browser acts on the shortcut by itself, so the script leaves it alone. */
  browserShortcut?: boolean;
}

export interface BoxView {
  id: number;
  kind: 'info' | 'warning';
  title: string;
  message: string;
  detail?: string;
  buttons: string[];
  defaultButton: number;
  cancelButton: number;
}

export type OverlayEvent =
  /** The script stands and wants its state. */
  { type: 'ready' } | { type: 'menuItem'; id: string } | { type: 'boxAnswer'; id: number; button: number };
