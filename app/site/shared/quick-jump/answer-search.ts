import { withFingerprint } from '../../lib/page/load-script';
import type { Asked } from '../quick-answers';
import type { Found } from '../quick-answers/answers';

/**
 * A field's search for the verses and topics that answer what is typed. One text is looked up at a time, and then the
 * latest: whoever types on waits for no earlier one.
 */
export interface AnswerSearch {
  isLooking(): boolean;
  /** Has the worker read what it needs, while somebody is still typing. */
  prepare(): void;
  /** Looks for the answers to a text in place of the one before; for none, without a text. */
  lookFor(text: string): void;
}

/** Makes the search of one field. */
export type CreateAnswerSearch = (found: (found: Found) => void, within?: Asked['within']) => AnswerSearch;

/** Makes the searches of all the page's fields. Their one worker, with all that it reads, comes when it is first needed. */
export function createAnswerSearches(): CreateAnswerSearch {
  let worker: Worker | undefined;
  /** It answers one after the other. */
  let waiting: ((found: Found) => void)[] = [];

  function start(): Worker {
    const started = new Worker(withFingerprint('/shared/quick-answers.js'), {
      // It understands questions in the page's language.
      name: document.documentElement.lang,
    });
    started.onmessage = ({ data }: MessageEvent<Found>) => waiting.shift()?.(data);
    started.onerror = () => {
      started.terminate();
      worker = undefined;
      const left = waiting;
      waiting = [];
      for (const receive of left) receive({ answers: [] });
    };
    return started;
  }

  function ask(asked: Asked, receive: (found: Found) => void): void {
    worker ??= start();
    waiting.push(receive);
    worker.postMessage(asked);
  }

  return (found, within) => {
    /** The latest text, until it is answered. */
    let wanted = '';
    /** The one that the worker has. */
    let underWay = '';

    function next(): void {
      underWay = wanted;
      if (wanted) ask({ text: wanted, within }, receive);
    }

    function receive(answer: Found): void {
      const isLatest = underWay === wanted;
      if (isLatest) wanted = '';
      next();
      if (isLatest) found(answer);
    }

    return {
      isLooking: () => wanted !== '',
      prepare() {
        worker ??= start();
      },
      lookFor(text) {
        wanted = text;
        if (text && !underWay) next();
      },
    };
  };
}
