import { EventEmitter } from 'node:events';
import { readFileSync } from 'node:fs';
import type { Server } from 'node:net';
import { join } from 'node:path';
import type { Menu, MessageBox, Shell, ShellWindow, WindowOptions } from '../host/shell';
import { endBrowserAhead, lockOnce, startBrowserOnce } from './browser/ahead';
import { browserFolder } from './browser-folder';
import { cacheFolder, ranLast } from './http-cache';
import { chooseItem, menuView } from './menu';
import { openExternal } from './open-external';
import { createOverlay, type Overlay } from './overlay-link';
import { NO_PROMPTS } from './window/permissions';
import { type BrowserWindow, type BrowserWindowOptions, openBrowserWindow } from './window/window';

/** For a message while no other window is open. */
const SMALL_WINDOW: BrowserWindowOptions = {
  width: 560,
  height: 360,
  minWidth: 0,
  minHeight: 0,
  onClosed() {},
  onWindowRequest() {},
  onNavigate: () => false,
};

export interface ShellOptions {
  name: string;
  /** Folder of this user's data, the browser's own files among them. */
  userData: string;
  /** The browser program that draws the window. */
  browser: string;
  /** The program that opens outside addresses; the system's own when empty. */
  openCommand: string;
  /** Changes with every build, whose pages the browser must then fetch anew. */
  build: string;
  /** The script that draws menu and message boxes; the one of the build when left out. */
  overlay?: string;
}

export interface BrowserShell extends Shell {
  /** Fulfils only when the user chose to stay. */
  quit(): Promise<void>;
  /** Quits where nobody is there to answer a page's question. */
  quitUnasked(): void;
}

/** Has one window at a time. `activate` never comes: on macOS the icon in the Dock is the browser's. */
export function createShell(options: ShellOptions): BrowserShell {
  const { name, userData, browser: program, openCommand, build } = options;
  const script = options.overlay ?? readFileSync(join(import.meta.dirname, 'overlay.js'), 'utf8');
  const browserData = browserFolder(program, userData);
  const events = new EventEmitter();
  const channels = new Map<string, Parameters<Shell['handle']>[1]>();
  const switches = [`class=${name}`];
  let menus: Menu[] = [];
  let deniesPermissions = false;
  let lock: Server | undefined;
  let main: { window: BrowserWindow; overlay: Overlay } | undefined;
  let quitting: Promise<void> | undefined;

  function quit(): Promise<void> {
    quitting ??= closeAndExit();
    return quitting;
  }

  async function closeAndExit(): Promise<void> {
    if (main && !(await main.window.close())) {
      quitting = undefined;
      return;
    }
    await Promise.all(events.listeners('willQuit').map((listener) => listener()));
    lock?.close();
    process.exit();
  }

  function openWindow(options: WindowOptions): ShellWindow {
    const overlay = createOverlay(script, (id) => chooseItem(menus, id, { send: window.send, quit }));
    overlay.showMenus(menuView(menus));
    // An earlier build keeps no copies, and leaves them behind what is stored.
    const copies = { folder: browserData, areRecent: ranLast(browserData, build) };
    const cache = `disk-cache-dir=${cacheFolder(browserData, build)}`;
    const window = openBrowserWindow(
      { program, profile: join(browserData, 'browser'), switches: [...switches, cache] },
      {
        ...options,
        onClosed() {
          main = undefined;
          options.onClosed();
          events.emit('windowAllClosed');
        },
      },
      {
        overlay,
        deniesPermissions,
        ask: (channel, argument) => channels.get(channel)?.(window, argument),
        copies,
        start: (options) => startBrowserOnce(userData, options),
      },
    );
    main = { window, overlay };
    return window;
  }

  /** Shows a box in a small window of its own, while there is no other. */
  async function showAlone(box: MessageBox): Promise<number> {
    endBrowserAhead();
    const overlay = createOverlay(script, () => {});
    const answer = overlay.ask(box);
    const window = openBrowserWindow(
      // Another folder: this window may still be closing when the next one opens.
      { program, profile: join(browserData, 'message'), switches },
      SMALL_WINDOW,
      { overlay, deniesPermissions, ask() {} },
    );
    window.load(`data:text/html,<title>${encodeURIComponent(box.title)}</title>`);
    answer.then(() => window.close());
    return answer;
  }

  const showMessage = (box: MessageBox) => main?.overlay.ask(box) ?? showAlone(box);

  return {
    addSwitch: (name, value) => switches.push(`${name}=${value}`),
    async requestSingleInstanceLock() {
      lock = await lockOnce(userData, async () => {
        await quitting;
        events.emit('secondInstance');
      });
      return lock !== undefined;
    },
    on: (event, listener) => events.on(event, listener),
    whenReady: async () => {},
    quit,
    quitUnasked() {
      main?.window.stopAsking();
      quit();
    },
    openWindow,
    focusedWindow: () => main?.window,
    denyPermissions() {
      deniesPermissions = true;
      switches.push(NO_PROMPTS);
    },
    setMenu(next) {
      menus = next;
      main?.overlay.showMenus(menuView(menus));
    },
    showMessage,
    async showError(title, text) {
      await showMessage({ kind: 'warning', title, message: title, detail: text, buttons: ['OK'] });
    },
    handle: (channel, answer) => channels.set(channel, answer),
    openExternal: (address) => openExternal(address, openCommand),
  };
}
