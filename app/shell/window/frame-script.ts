import { takeBinding } from '../browser/take-binding';

/** What a frame tells the shell. */
export type FrameMessage =
  | { type: 'ask'; id: number; channel: string; argument?: unknown }
  /** `leave` is for an address that no page can show, such as an e-mail address. */
  | { type: 'openWindow' | 'leave'; address: string }
  | { type: 'resize' };

/** The detail of the event `quorvel:answer`, which follows each `ask`. */
export type FrameAnswer = { id: number; value?: unknown; error?: string };

type Tell = (message: FrameMessage) => void;

/** Runs in every frame before the frame's own scripts, with the shell listening to the binding. */
export function frameScript(binding: string, platform: NodeJS.Platform): string {
  return `{
    const tell = (${takeBinding})('${binding}');
    (${publishBridge})(tell, '${platform}');
    (${keepOneWindow})(tell);
    (${reportLeaving})(tell);
    (${reportSize})(tell);
  }`;
}

// The functions below travel to the page as text, so they can use nothing from outside themselves.

function publishBridge(tell: Tell, platform: string): void {
  const questions = new Map<number, { resolve(value: unknown): void; reject(error: Error): void }>();
  let lastId = 0;

  const ask = (channel: string, argument?: unknown) =>
    new Promise((resolve, reject) => {
      const id = ++lastId;
      tell({ type: 'ask', id, channel, argument });
      questions.set(id, { resolve, reject });
    });

  addEventListener('quorvel:answer', (event) => {
    const { id, value, error } = (event as CustomEvent<FrameAnswer>).detail;
    const question = questions.get(id);
    questions.delete(id);
    if (error === undefined) question?.resolve(value);
    else question?.reject(new Error(error));
  });

  Object.defineProperty(window, 'qvDesktop', {
    enumerable: true,
    value: Object.freeze({
      isDesktop: true,
      platform,
      openExternal: (url: unknown) => ask('qv:open-external', url),
      home: () => ask('qv:home'),
      appInfo: () => ask('qv:app-info'),
      checkForUpdates: () => ask('qv:check-for-updates'),
      restoreParts: () => ask('qv:restore-parts'),
    }),
  });
}

/** Stops requests for new windows in the page: the browser would flash one up, only to have it closed. */
function keepOneWindow(tell: Tell): void {
  const hasFrame = (frame: Window, name: string): boolean => {
    try {
      if (frame.name === name) return true;
    } catch {
      // Another site's frame doesn't tell its name.
    }
    return Array.from({ length: frame.length }, (_, index) => frame[index] as Window).some((inner) =>
      hasFrame(inner, name),
    );
  };
  const exists = (name: string) => /^_(self|parent|top)$/i.test(name) || hasFrame(top ?? window, name);

  const isOurs = (address: string): boolean => {
    try {
      return new URL(address).origin === top?.location.origin;
    } catch {
      return false;
    }
  };
  /** A page in a pane gives its own place to the next one, and leaves the panes beside it where they are. */
  const openInstead = (address: string) => {
    if (window !== top && isOurs(address)) location.assign(address);
    else tell({ type: 'openWindow', address });
  };

  const openInFrame = window.open.bind(window);
  window.open = (address = '', name = '', features = '') => {
    if (name && exists(name)) return openInFrame(address, name, features);
    openInstead(new URL(address || 'about:blank', document.baseURI).href);
    return null;
  };

  const onClick = (event: MouseEvent) => {
    const link = event.composedPath().find((node) => node instanceof HTMLAnchorElement);
    if (!link?.href || link.hasAttribute('download') || event.defaultPrevented || event.button > 1) return;
    const forNewWindow = event.button === 1 || event.ctrlKey || event.metaKey || event.shiftKey;
    if (!forNewWindow && (!link.target || exists(link.target))) return;
    event.preventDefault();
    openInstead(link.href);
  };
  addEventListener('click', onClick);
  addEventListener('auxclick', onClick);
}

/** Tells of navigations that make no request, which the shell could not see otherwise. */
function reportLeaving(tell: Tell): void {
  const pages = window === top ? /^(https?|blob):/ : /^(https?|blob|data|about):/;
  window.navigation.addEventListener('navigate', (event) => {
    if (pages.test(event.destination.url) || event.downloadRequest !== null) return;
    event.preventDefault();
    tell({ type: 'leave', address: event.destination.url });
  });
}

/** Reports when the user has let go of the window's edge, and when the window is minimised or comes back. */
function reportSize(tell: Tell): void {
  if (window !== top) return;
  const report = () => tell({ type: 'resize' });
  let pause = 0;
  addEventListener('resize', () => {
    clearTimeout(pause);
    pause = window.setTimeout(report, 200);
  });
  document.addEventListener('visibilitychange', report);
}
