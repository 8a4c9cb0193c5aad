/*
 * Runs a whole host in memory, so that a test can play the user, the pages, the system and the
 * update feed. Shell and updater each keep an event emitter of their own: the host adds its
 * listeners through `on`, and a test's `fire` calls them before it returns, without waiting for
 * asynchronous ones. Much of what the host asks for is recorded on the same objects for a test to
 * read. Message boxes stay pending until the test answers them. The HTTP server is a real one.
 */
import { EventEmitter, once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { createHost, type Host } from './host';
import type { LocalSiteServer } from './server';
import type { Menu, MessageBox, Shell, ShellEvents, ShellWindow, WindowOptions } from './shell';
import type { Updater, UpdaterEvents } from './updater';

/** A shell without any window: keeps what the host asked of it, and lets a test act as the user. */
export interface TestShell extends Shell {
  isFirstInstance: boolean;
  hasQuit: boolean;
  /** The open windows. */
  windows: TestWindow[];
  /** Every message and error box so far, answered or not. */
  boxes: TestBox[];
  menus: Menu[];
  /** Addresses handed to the system. */
  opened: string[];
  fire(event: keyof ShellEvents): void;
  /** Asks as a page would. */
  request(channel: string, argument?: unknown, sender?: ShellWindow): unknown;
}

export interface TestWindow extends ShellWindow, WindowOptions {
  isDestroyed: boolean;
  isMinimized: boolean;
  isFocused: boolean;
  address: string;
  close(): void;
}

export interface TestBox extends MessageBox {
  parent?: ShellWindow;
  answer(button: number): void;
}

export interface TestUpdater extends Updater {
  checks: number;
  hasInstalled: boolean;
  fire<E extends keyof UpdaterEvents>(event: E, ...details: Parameters<UpdaterEvents[E]>): void;
}

/** A host on a test shell; its server is real, but empty and on a port of its own. */
export function createTestHost(parts: Partial<Host> = {}) {
  const shell = createTestShell();
  const updater = createTestUpdater();
  const about = { name: 'Quorvel', version: '1.0.0', packaged: true, build: 'test' };
  // Parts given by a test replace the defaults whole, without merging inside `about`. The returned
  // shell and updater are the ones made here, even when `parts` brings others for the host.
  const host = createHost({ shell, updater, about, platform: 'linux', startServer, ...parts });
  return { host, shell, updater };
}

function createTestShell(): TestShell {
  const events = new EventEmitter();
  const channels = new Map<string, Parameters<Shell['handle']>[1]>();

  const shell: TestShell = {
    isFirstInstance: true,
    hasQuit: false,
    windows: [],
    boxes: [],
    menus: [],
    opened: [],
    fire: (event) => events.emit(event),
    // A channel without a handler gives undefined. The answer comes back as it is, not wrapped in
    // a promise, and a throwing handler throws here.
    request: (channel, argument, sender) => channels.get(channel)?.(sender, argument),

    addSwitch() {},
    denyPermissions() {},
    requestSingleInstanceLock: async () => shell.isFirstInstance,
    whenReady: async () => {},
    on: (event, listener) => events.on(event, listener),
    quit() {
      shell.hasQuit = true;
      events.emit('willQuit');
    },
    openWindow(options) {
      const window = createTestWindow(options, () => {
        shell.windows = shell.windows.filter((other) => other !== window);
        if (shell.windows.length === 0) events.emit('windowAllClosed');
      });
      shell.windows.push(window);
      return window;
    },
    focusedWindow: () => shell.windows.find((window) => window.isFocused),
    setMenu(menus) {
      shell.menus = menus;
    },
    showMessage: (box, parent) =>
      new Promise((answer) => {
        // The promise's own resolve becomes `answer`: the host waits until a test calls it, and a
        // second call changes nothing.
        shell.boxes.push({ ...box, parent, answer });
      }),
    async showError(title, text) {
      await shell.showMessage({ kind: 'warning', title, message: text, buttons: ['OK'] });
    },
    handle: (channel, answer) => channels.set(channel, answer),
    openExternal: (address) => shell.opened.push(address),
  };
  return shell;
}

function createTestWindow(options: WindowOptions, closed: () => void): TestWindow {
  const window: TestWindow = {
    ...options,
    address: '',
    isDestroyed: false,
    isMinimized: false,
    isFocused: false,
    load(address) {
      window.address = address;
    },
    restore() {
      window.isMinimized = false;
    },
    show() {},
    focus() {
      window.isFocused = true;
    },
    close() {
      window.isDestroyed = true;
      // By the time `windowAllClosed` fires, the window is marked destroyed, the host's `onClosed`
      // has run and the list no longer holds it.
      window.onClosed();
      closed();
    },
  };
  return window;
}

function createTestUpdater(): TestUpdater {
  const events = new EventEmitter();
  const updater: TestUpdater = {
    checks: 0,
    hasInstalled: false,
    // An emitter throws on an 'error' event that has no listener, so fire that one only after the
    // host has attached its own.
    fire: (event, ...details) => events.emit(event, ...details),

    autoDownload: false,
    autoInstallOnQuit: false,
    logger: console,
    on: (event, listener) => events.on(event, listener),
    async check() {
      updater.checks++;
    },
    quitAndInstall() {
      updater.hasInstalled = true;
    },
  };
  return updater;
}

async function startServer(): Promise<LocalSiteServer> {
  // Port 0 lets the system pick a free one, known only once the server listens. Without `unref`
  // the open server would keep the test process alive.
  const server = createServer().listen(0, '127.0.0.1').unref();
  await once(server, 'listening');
  return { server, origin: `http://127.0.0.1:${(server.address() as AddressInfo).port}` };
}
