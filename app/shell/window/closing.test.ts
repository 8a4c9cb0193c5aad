/*
 * Plays quitting, dialogs and the user's answers against `controlClosing` under fake timers, and
 * checks whether the browser is ended by force. That happens where the window is to close and the
 * page neither goes nor waits for the user's answer to its question.
 */
import { EventEmitter } from 'node:events';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Browser } from '../browser/browser';
import type { Session } from '../browser/pipe';
import { controlClosing } from './closing';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

type Step = 'quit' | 'question' | 'alert' | 'Cancel' | 'Leave' | 'stop asking';

test.each<[string, Step[], boolean]>([
  ['hangs', ['quit'], true],
  ['shows an alert', ['quit', 'alert'], true],
  ['asks, and the user takes time to think', ['quit', 'question'], false],
  ['asks, and the user stays', ['quit', 'question', 'Cancel'], false],
  ['asks, and hangs when the user leaves', ['quit', 'question', 'Leave'], true],
  ['asks, and the computer shuts down', ['quit', 'question', 'stop asking'], true],
  ['asks before it gives way to another page', ['question', 'Leave'], false],
  ['asks again after the user has stayed', ['quit', 'question', 'Cancel', 'question', 'Leave'], false],
])('whether the browser is ended by force when its page %s', async (_, steps, forced) => {
  const events = new EventEmitter();
  // `controlClosing` takes `on` out of the session and calls it bare, so it has to be bound.
  const page = Promise.resolve({ on: events.on.bind(events), send() {} } as unknown as Session);
  const end = vi.fn();
  const closing = controlClosing({ end, ended: new Promise(() => {}) } as unknown as Browser, page);
  const take: Record<Step, () => unknown> = {
    quit: closing.close,
    question: () => events.emit('Page.javascriptDialogOpening', { type: 'beforeunload' }),
    alert: () => events.emit('Page.javascriptDialogOpening', { type: 'alert' }),
    Cancel: () => events.emit('Page.javascriptDialogClosed', { result: false }),
    Leave: () => events.emit('Page.javascriptDialogClosed', { result: true }),
    'stop asking': closing.stopAsking,
  };
  // Lets `controlClosing` register its listeners first; events emitted earlier would be lost.
  await page;
  for (const step of steps) take[step]();
  // Far beyond the limit of 5000 ms, so a limit still running after the last step has fired.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(end.mock.calls.length > 0).toBe(forced);
});
