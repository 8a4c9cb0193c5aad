import { REDRAW_MS } from '../../lib/ask/answer';
import { ask } from '../../lib/ask/ask';
import { AskError, NO_ANSWER } from '../../lib/ask/request';
import { throttled } from '../../lib/basics/timing';
import { isMember } from '../../lib/page/members';

/** What the Ask tab shows. */
export type Answer =
  | { kind: 'hint' | 'error'; text: string }
  /** With a failure where the answer broke off. */
  | { kind: 'thinking' | 'arriving' | 'ended'; question: string; text: string; failure?: string };

const IDLE: Answer = {
  kind: 'hint',
  text: 'Type a question and press Enter. Answers cite KJV scripture — tap a reference to open it in the Reader.',
};

/** Asks the AI one question at a time. A request that was aborted changes nothing any more. */
export function createAsker(changed: () => void) {
  let answer = IDLE;
  let running: AbortController | undefined;

  function abort(): void {
    running?.abort();
    running = undefined;
  }

  function show(shown: Answer): void {
    answer = shown;
    changed();
  }

  function endWith(shown: Answer): void {
    abort();
    show(shown);
  }

  async function start(question: string): Promise<void> {
    if (!isMember()) return endWith({ kind: 'error', text: 'Sign in to ask AI questions.' });
    abort();
    // Asked anew, a question keeps its answer until there is a better one.
    const earlier = answer.kind === 'ended' && answer.question === question ? answer : undefined;
    running = new AbortController();
    const { signal } = running;
    show({ kind: 'thinking', question, text: '' });
    let text = '';
    const showSoon = throttled(REDRAW_MS, () => signal.aborted || show({ kind: 'arriving', question, text }));
    const options = {
      signal,
      headers: { accept: 'text/event-stream' },
      onDelta(_: string, soFar: string) {
        text = soFar;
        showSoon();
      },
    };
    const failure = await ask({ question, verses: [] }, options).then(
      () => (text.trim() ? undefined : NO_ANSWER),
      failureText,
    );
    showSoon.cancel();
    if (signal.aborted) return;
    if (failure && earlier) return endWith({ ...earlier, failure });
    // What has been read so far mustn't be taken from under one's eyes.
    if (failure && !text.trim()) endWith({ kind: 'error', text: failure });
    else endWith({ kind: 'ended', question, text, failure });
  }

  return {
    answer: () => answer,
    isRunning: () => running !== undefined,
    ask: start,
    abort,
    reset: () => endWith(IDLE),
    cancel: () => endWith({ kind: 'hint', text: 'Cancelled. Press Esc again to close.' }),
  };
}

function failureText(error: unknown): string {
  if (error instanceof AskError) {
    if (error.kind === 'status') return `Sorry — the AI service is unavailable (HTTP ${error.status}).`;
    if (error.kind === 'service') return error.detail ? `${error.message} — ${error.detail}` : error.message;
  }
  return 'Sorry — could not reach the AI service.';
}
