import type { ShellWindow, WindowOptions } from '../host/shell';
import { installBridge } from './bridge';
import { type Browser, type BrowserOptions, startBrowser } from './browser';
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

const DOCUMENTS = { patterns: [{ resourceType: 'Document' as const }] };

/** Opens a browser with one window, empty until `load`. */
export function openBrowserWindow(
  place: BrowserOptions,
  options: WindowOptions,
  { overlay, ask, prepare }: WindowParts,
): BrowserWindow {
  const { minWidth, minHeight, onNavigate, onWindowRequest, onClosed } = options;
  const browser = startBrowser({ ...place, switches: [...place.switches, ...windowSwitches(options)] });
  let trustedOrigin = '';

  const page = firstPage(browser, onWindowRequest).then(async ({ session, frame }) => {
    controlNavigation(session, frame, onNavigate);
    reloadAfterCrash(session);
    // The browser takes these over to the next page only once they are answered.
    await Promise.all([
      session.send('Page.enable'),
      session.send('Runtime.enable'),
      session.send('Fetch.enable', DOCUMENTS),
      installBridge(session, () => trustedOrigin, {
        ask,
        openWindow: onWindowRequest,
        leave: onNavigate,
        resize,
      }),
      overlay.install(session),
      passStartPage(session, options.background),
      prepare(browser.main, session),
    ]);
    return session;
  });
  const send = (async (method, params) => (await page).send(method, params)) as Session['send'];

  async function resize(): Promise<void> {
    const { windowId, bounds } = await send('Browser.getWindowForTarget');
    const { windowState, width = minWidth, height = minHeight } = bounds;
    window.isMinimized = windowState === 'minimized';
    if (windowState !== 'normal' || (width >= minWidth && height >= minHeight)) return;
    const allowed = { width: Math.max(width, minWidth), height: Math.max(height, minHeight) };
    await send('Browser.setWindowBounds', { windowId, bounds: allowed });
  }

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

/** Fulfils with the window's page, whose end is the end of the browser. */
function firstPage(browser: Browser, onWindowRequest: (address: string) => void) {
  return new Promise<{ session: Session; frame: string }>((fulfil) => {
    let first = '';
    browser.main.on('Target.attachedToTarget', ({ sessionId, targetInfo: { targetId, url } }) => {
      const session = browser.session(sessionId);
      const close = () => browser.main.send('Target.closeTarget', { targetId });
      if (!first) {
        first = sessionId;
        fulfil({ session, frame: targetId });
      } else if (url) {
        onWindowRequest(url);
        close();
      } else {
        session.on('Fetch.requestPaused', ({ request }) => {
          onWindowRequest(addressOf(request));
          close();
        });
        session.send('Fetch.enable', DOCUMENTS);
        session.send('Runtime.runIfWaitingForDebugger');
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

function controlNavigation(page: Session, frame: string, onNavigate: (address: string) => boolean): void {
  page.on('Fetch.requestPaused', ({ requestId, frameId, request }) => {
    if (frameId !== frame || onNavigate(addressOf(request)))
      page.send('Fetch.continueRequest', { requestId });
    else page.send('Fetch.failRequest', { requestId, errorReason: 'Aborted' });
  });
}

function addressOf({ url, urlFragment = '' }: { url: string; urlFragment?: string }): string {
  return url + urlFragment;
}

/**
 * Keeps the start colour until the first page has drawn itself, and then forgets the start page: going back from
 * the first page would lead to an empty window.
 */
async function passStartPage(page: Session, background: string): Promise<void> {
  page.on('Page.frameNavigated', function pass({ frame }) {
    if (frame.url.startsWith('data:')) return;
    page.off('Page.frameNavigated', pass);
    page.once('Page.loadEventFired', () => {
      page.send('Emulation.setDefaultBackgroundColorOverride');
      page.send('Page.resetNavigationHistory');
    });
  });
  const [r = 0, g = 0, b = 0] = Buffer.from(background.slice(1), 'hex');
  await page.send('Emulation.setDefaultBackgroundColorOverride', { color: { r, g, b } });
}

/** A page that crashes again at once stays as the browser shows it, with its own offer to reload. */
function reloadAfterCrash(page: Session): void {
  let last = Number.NEGATIVE_INFINITY;
  page.on('Inspector.targetCrashed', () => {
    if (performance.now() - last > 60_000) page.send('Page.reload');
    last = performance.now();
  });
}
