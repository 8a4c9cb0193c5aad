import type { Browser } from '../browser/browser';
import type { Session } from '../browser/pipe';

export interface Closing {
  /**
   * Fulfils with true when all that pages stored is on the disk, and with false when the page asked whether to leave
   * and the user chose to stay.
   */
  close(): Promise<boolean>;
  /** From now on the page's question is answered with "Leave", one that is open already too. */
  stopAsking(): void;
}

/** For what pages do last, in milliseconds. The time that the user takes to answer doesn't count. */
const TIME_TO_CLOSE = 5000;

/** Closes a window by its page, which can then save what it holds. */
export function controlClosing(browser: Browser, page: Promise<Session>): Closing {
  let mayAsk = true;
  let isAsking = false;
  /** Set while the window is to close. */
  let settle: ((closed: boolean) => void) | undefined;
  let limit: NodeJS.Timeout | undefined;

  /** A page that hangs has to end with the browser. */
  function watchTime(): void {
    clearTimeout(limit);
    if (settle && !(isAsking && mayAsk)) limit = setTimeout(browser.end, TIME_TO_CLOSE);
  }

  function followQuestion(): void {
    watchTime();
    if (!isAsking || mayAsk) return;
    page.then(({ send }) => send('Page.handleJavaScriptDialog', { accept: true }));
  }

  function finish(closed: boolean): void {
    settle?.(closed);
    settle = undefined;
    clearTimeout(limit);
  }

  page.then(({ on }) => {
    on('Page.javascriptDialogOpening', ({ type }) => {
      if (type !== 'beforeunload') return;
      isAsking = true;
      followQuestion();
    });
    on('Page.javascriptDialogClosed', ({ result: leaves }) => {
      if (!isAsking) return;
      isAsking = false;
      if (leaves || !mayAsk) watchTime();
      else finish(false);
    });
  });

  return {
    close: () =>
      new Promise((fulfil) => {
        settle = fulfil;
        browser.ended.then(() => finish(true));
        page.then(({ send }) => send('Page.close'));
        watchTime();
      }),
    stopAsking() {
      mayAsk = false;
      followQuestion();
    },
  };
}
