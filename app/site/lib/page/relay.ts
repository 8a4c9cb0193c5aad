import { isRecord } from '../store/storage';
import { isSplitPane } from './page';

export function postToSplitView(message: object): void {
  try {
    window.parent.postMessage(message, location.origin);
  } catch {
    // It held something that can't be copied to another page.
  }
}

/** Hears the flagged messages of the frames inside this page, unless it is a pane itself. */
export function hearPanes(flag: string, listener: (message: Record<string, unknown>) => void): void {
  if (isSplitPane()) return;
  window.addEventListener('message', ({ origin, source, data }) => {
    const isFromPane = origin === location.origin && source && source !== window && source !== window.parent;
    if (isFromPane && isRecord(data) && data[flag]) listener(data);
  });
}

/** Whether one of the frames inside this page has a page open: "/notebook/". */
export const hasPaneOf = (path: string): boolean =>
  [...document.querySelectorAll('iframe')].some(
    ({ contentDocument }) => contentDocument?.location.pathname === path,
  );
