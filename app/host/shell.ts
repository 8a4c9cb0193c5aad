/**
 * What the host asks of the desktop shell it runs in. The host knows no browser: tests run it on a shell
 * without any window.
 */
export interface Shell {
  /** Adds a command-line switch of the web view; only before the first window. */
  addSwitch(name: string, value: string): void;
  /** Fulfils false when another instance of this user runs; that one hears `secondInstance`. */
  requestSingleInstanceLock(): Promise<boolean>;
  on<E extends keyof ShellEvents>(event: E, listener: ShellEvents[E]): void;
  whenReady(): Promise<void>;
  /** Ends the application after the `willQuit` listeners have run, unless a page asks and the user chooses to stay. */
  quit(): void;

  openWindow(options: WindowOptions): ShellWindow;
  focusedWindow(): ShellWindow | undefined;
  /** Answers every permission request and check of every page with no. */
  denyPermissions(): void;
  setMenu(menus: Menu[]): void;

  /** Fulfils with the index of the chosen button; closing the box counts as `cancelButton`. */
  showMessage(box: MessageBox, parent?: ShellWindow): Promise<number>;
  /** A box that needs no window, for failures at start. */
  showError(title: string, text: string): Promise<void>;

  /** Answers the pages' requests on a channel; a throwing answer rejects the page's promise. */
  handle(channel: string, answer: (sender: ShellWindow | undefined, argument: unknown) => unknown): void;
  /** Hands an address to the system's default program. */
  openExternal(address: string): void;
}

export interface ShellEvents {
  secondInstance: () => void;
  /** macOS: the application's icon was clicked. */
  activate: () => void;
  windowAllClosed: () => void;
  willQuit: () => void | Promise<void>;
}

export interface ShellWindow {
  readonly isDestroyed: boolean;
  readonly isMinimized: boolean;
  load(address: string): void;
  restore(): void;
  show(): void;
  focus(): void;
}

export interface WindowOptions {
  /** Until a page brings its own. A shell that opens on the first page has no use for it, nor for `background`. */
  title: string;
  width: number;
  height: number;
  minWidth: number;
  minHeight: number;
  /** Shown until the first page has drawn itself. */
  background: string;
  onClosed(): void;
  /** A page asked for a new window. None is ever opened by the shell itself. */
  onWindowRequest(address: string): void;
  /** The page is about to leave for another address; false keeps it where it is. */
  onNavigate(address: string): boolean;
}

export interface Menu {
  label: string;
  items: MenuItem[];
}

/** A shortcut is written as it is pressed: 'Ctrl+H', on macOS 'Cmd+H'. */
export type MenuItem = 'separator' | { role: MenuRole } | { label: string; shortcut?: string; click(): void };

/** Items whose label, shortcut and action are the shell's own. */
export type MenuRole =
  | 'services'
  | 'hide'
  | 'hideOthers'
  | 'showAll'
  | 'quit'
  | 'undo'
  | 'redo'
  | 'cut'
  | 'copy'
  | 'paste'
  | 'delete'
  | 'selectAll'
  | 'reload'
  | 'forceReload'
  | 'toggleDevTools'
  | 'resetZoom'
  | 'zoomIn'
  | 'zoomOut'
  | 'toggleFullScreen'
  | 'minimize'
  | 'close';

export interface MessageBox {
  kind: 'info' | 'warning';
  title: string;
  message: string;
  detail?: string;
  buttons: string[];
  /** The button that Enter presses; the first when left out. */
  defaultButton?: number;
  /** The answer when the box is closed without a choice; the last button when left out. */
  cancelButton?: number;
}
