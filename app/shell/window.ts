import type { ShellWindow, WindowOptions } from '../host/shell';
import { installBridge } from './bridge';
import { type Browser, type BrowserOptions, startBrowser } from './browser';
import { controlNavigation, refuseWindow } from './navigation';
import type { Overlay } from './overlay-link';
import type { Session } from './pipe';

export interface BrowserWindow extends ShellWindow {
  /** Sends a command of the debugging protocol to the page. */
  send: Session['send'];
  /** Fulfils when all that pages stored is on the disk. */
  close(): Promise<void>;
}

export interface WindowParts {
  overlay: Overlay;
  /** Answers a page's request on a channel. */
  ask(channel: string, argument: unknown): unknown;
  /** Settles the browser before the first page loads. */
  prepare(browser: Session, page: Session): Promise<unknown>;
}

/** For what pages do last, in milliseconds. */
const TIME_TO_CLOSE = 2000;

/** Opens a browser with one window, empty until `load`. */
export function openBrowserWindow(
  place: BrowserOptions,
  options: WindowOptions,
  { overlay, ask, prepare }: WindowParts,
): BrowserWindow {
  const { onNavigate, onWindowRequest, onClosed } = options;
  const browser = startBrowser({ ...place, switches: [...place.switches, ...windowSwitches(options)] });
  let trustedOrigin = '';

  const page = firstPage(browser, onWindowRequest).then(async ({ session, frame }) => {
    forgetStartPage(session);
    reloadAfterCrash(session);
    // The browser takes these over to the next page only once they are answered.
    await Promise.all([
      session.send('Page.enable'),
      session.send('Runtime.enable'),
      controlNavigation(session, frame, onNavigate),
      installBridge(session, () => trustedOrigin, {
        ask,
        openWindow: onWindowRequest,
        leave: onNavigate,
        async resize() {
          window.isMinimized = await checkSize(session, options);
        },
      }),
      overlay.install(session),
      prepare(browser.main, session),
    ]);
    return session;
  });
  const send = (async (method, params) => (await page).send(method, params)) as Session['send'];

  /** Out of the task bar too. */
  const bringToFront = () => send('Page.bringToFront');

  const window = {
    isDestroyed: false,
    isMinimized: false,
    load(address: string) {
      trustedOrigin = new URL(address).origin;
      send('Page.navigate', { url: address });
    },
    restore: bringToFront,
    show: bringToFront,
    focus: bringToFront,
    send,
    async close() {
      send('Page.close');
      // A page that hangs has to end with the browser.
      const limit = setTimeout(browser.end, TIME_TO_CLOSE);
      await browser.ended;
      clearTimeout(limit);
    },
  };
  browser.ended.then(() => {
    window.isDestroyed = true;
    overlay.cancelBoxes();
    onClosed();
  });
  return window;
}

/** The browser's window without its controls, in the start colour until the first page has drawn itself. */
function windowSwitches({ title, width, height, background }: WindowOptions): string[] {
  const start = `<title>${title}</title><body style="background:${background}">`;
  return [`window-size=${width},${height}`, `app=data:text/html,${encodeURIComponent(start)}`];
}

/** The browser knows no smallest size, so a window that has become too small grows again. */
async function checkSize(page: Session, { minWidth, minHeight }: WindowOptions): Promise<boolean> {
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

/** Otherwise going back from the first page would lead to an empty window. */
function forgetStartPage(page: Session): void {
  page.on('Page.frameNavigated', function forget({ frame }) {
    if (frame.url.startsWith('data:')) return;
    page.off('Page.frameNavigated', forget);
    page.once('Page.loadEventFired', () => page.send('Page.resetNavigationHistory'));
  });
}

/** A page that crashes again at once stays as the browser shows it, with its own offer to reload. */
function reloadAfterCrash(page: Session): void {
  let last = Number.NEGATIVE_INFINITY;
  page.on('Inspector.targetCrashed', () => {
    if (performance.now() - last > 60_000) page.send('Page.reload');
    last = performance.now();
  });
}
