import { join } from 'node:path';
import type { ShellWindow, WindowOptions } from '../../host/shell';
import { type Browser, type BrowserOptions, startBrowser } from '../browser/browser';
import type { Session } from '../browser/pipe';
import type { Overlay } from '../overlay-link';
import { keepStorageCopy, type StorageCopy } from '../storage/storage-copy';
import { installBridge } from './bridge';
import { type Closing, controlClosing } from './closing';
import { controlNavigation, refuseWindow } from './navigation';
import { denyPermissions } from './permissions';

export interface BrowserWindow extends ShellWindow, Closing {
  /** Sends a command of the debugging protocol to the page. */
  send: Session['send'];
}

/** The title bar shows the title of the page, and the browser its own colour until the page has drawn itself. */
export type BrowserWindowOptions = Omit<WindowOptions, 'title' | 'background'>;

export interface WindowParts {
  overlay: Overlay;
  deniesPermissions: boolean;
  /** Answers a page's request on a channel. */
  ask(channel: string, argument: unknown): unknown;
  /** Where copies of page storage are kept, if they are. */
  copies?: { folder: string; areRecent: boolean };
  /** Where the browser may run already. */
  start?(options: BrowserOptions): Browser;
}

/**
 * A window with a browser process of its own. That starts with the first address: an empty page before it would
 * only flicker, and stay behind the first one for whoever goes back.
 */
export function openBrowserWindow(
  place: BrowserOptions,
  options: BrowserWindowOptions,
  { overlay, deniesPermissions, ask, copies, start = startBrowser }: WindowParts,
): BrowserWindow {
  const { width, height, onNavigate, onWindowRequest, onClosed } = options;
  let closing: Closing | undefined;
  let page = new Promise<Session>(() => {});
  let trustedOrigin = '';

  function open(address: string): void {
    const switches = [...place.switches, `window-size=${width},${height}`, `app=${address}`];
    const browser = start({ ...place, switches });
    // While the browser starts, there is time to read.
    const copy = copies && openCopy(copies, address, overlay);
    const ended = browser.ended.then(() => copy?.finish());
    ended.then(() => {
      window.isDestroyed = true;
      overlay.cancelBoxes();
      onClosed();
    });
    page = preparePage(browser, copy);
    closing = controlClosing({ ...browser, ended }, page);
  }

  async function preparePage(browser: Browser, copy?: StorageCopy): Promise<Session> {
    if (deniesPermissions) denyPermissions(browser.main);
    const { session, frame } = await firstPage(browser, onWindowRequest);
    reloadAfterCrash(session);
    await Promise.all([
      session.send('Page.enable'),
      session.send('Runtime.enable'),
      controlNavigation(session, frame, onNavigate),
      installBridge(session, () => trustedOrigin, {
        ask: (channel, argument) =>
          channel === 'qv:restore-parts' ? copy?.restoreParts() : ask(channel, argument),
        openWindow: onWindowRequest,
        leave: onNavigate,
        async resize() {
          window.isMinimized = await checkSize(session, options);
        },
      }),
      copy?.install(session, frame, trustedOrigin),
      overlay.install(session),
    ]);
    await reloadIfUnprepared(session);
    return session;
  }

  const send = (async (method, params) => (await page).send(method, params)) as Session['send'];
  /** Brings the window to the front, also out of the task bar. */
  const bringToFront = () => send('Page.bringToFront');

  const window = {
    isDestroyed: false,
    isMinimized: false,
    load(address: string) {
      trustedOrigin = new URL(address).origin;
      if (closing) send('Page.navigate', { url: address });
      else open(address);
    },
    restore: bringToFront,
    show: bringToFront,
    focus: bringToFront,
    send,
    close: async () => closing?.close() ?? true,
    stopAsking: () => closing?.stopAsking(),
  };
  return window;
}

/** Each port is an origin of its own, and has its own storage. */
function openCopy({ folder, areRecent }: Required<WindowParts>['copies'], address: string, { ask }: Overlay) {
  const file = join(folder, `page-storage-${new URL(address).port}.json`);
  return keepStorageCopy({ file, isRecent: areRecent, warn: ask });
}

/** Loads the first page again in the rare case that it came before all this was prepared. */
async function reloadIfUnprepared(page: Session): Promise<void> {
  const expression = 'location.href !== "about:blank" && !window.qvDesktop';
  const { result } = await page.send('Runtime.evaluate', { expression });
  if (!result.value) return;
  page.send('Page.reload');
  await new Promise((loaded) => page.once('Page.loadEventFired', loaded));
}

/** The browser knows no smallest size, so a window that has become too small grows again. */
async function checkSize(page: Session, { minWidth, minHeight }: BrowserWindowOptions): Promise<boolean> {
  const { windowId, bounds } = await page.send('Browser.getWindowForTarget');
  const { windowState, width = minWidth, height = minHeight } = bounds;
  if (windowState === 'normal' && (width < minWidth || height < minHeight)) {
    const allowed = { width: Math.max(width, minWidth), height: Math.max(height, minHeight) };
    await page.send('Browser.setWindowBounds', { windowId, bounds: allowed });
  }
  return windowState === 'minimized';
}

/** Fulfils with the window's page, whose end is the end of the browser. */
function firstPage(browser: Browser, onWindowRequest: (address: string) => void) {
  return new Promise<{ session: Session; frame: string }>((fulfil) => {
    let first = '';
    browser.main.on('Target.attachedToTarget', ({ sessionId, targetInfo: { targetId, url } }) => {
      const session = browser.session(sessionId);
      if (first) {
        refuseWindow(session, url, (address) => {
          onWindowRequest(address);
          browser.main.send('Target.closeTarget', { targetId });
        });
      } else {
        first = sessionId;
        fulfil({ session, frame: targetId });
      }
    });
    browser.main.on('Target.detachedFromTarget', ({ sessionId }) => {
      if (sessionId === first) browser.end();
    });
    browser.main.send('Target.setAutoAttach', {
      autoAttach: true,
      waitForDebuggerOnStart: true,
      flatten: true,
      filter: [{ type: 'page' }],
    });
  });
}

/**
 * Loads a crashed page again. One that crashes again at once stays as the browser shows it, with an offer to reload.
 */
function reloadAfterCrash(page: Session): void {
  let last = Number.NEGATIVE_INFINITY;
  page.on('Inspector.targetCrashed', () => {
    if (performance.now() - last > 60_000) page.send('Page.reload');
    last = performance.now();
  });
}
