import { withFingerprint } from '../../lib/page/load-script';
import type { Answer } from '../quick-answers/answers';

/**
 * Looks for the verses and topics that answer what is typed. One text is looked up at a time, and then the latest: whoever
 * types on waits for no earlier one. The worker, with all that it reads, comes when it is first needed.
 */
export function createAnswerSearch(found: (answers: Answer[]) => void) {
  let worker: Worker | undefined;
  /** The latest text, until it is answered. */
  let wanted = '';
  /** The one that the worker has. */
  let underWay = '';

  function next(): void {
    underWay = wanted;
    if (wanted) worker?.postMessage(wanted);
  }

  function receive(answers: Answer[]): void {
    const isLatest = underWay === wanted;
    if (isLatest) wanted = '';
    next();
    if (isLatest) found(answers);
  }

  function start(): Worker {
    const started = new Worker(withFingerprint('/shared/quick-answers.js'));
    started.onmessage = ({ data }: MessageEvent<Answer[]>) => receive(data);
    started.onerror = () => {
      started.terminate();
      worker = undefined;
      [wanted, underWay] = ['', ''];
      found([]);
    };
    return started;
  }

  return {
    isLooking: () => wanted !== '',
    /** Has the worker read what it needs, while somebody is still typing. */
    prepare(): void {
      worker ??= start();
    },
    lookFor(text: string): void {
      wanted = text;
      if (!text) return;
      worker ??= start();
      if (!underWay) next();
    },
  };
}
