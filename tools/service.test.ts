/*
 * Checks on a fake clock how long keepRunning waits before each restart, with a bare EventEmitter
 * in place of the process.
 */
import { EventEmitter } from 'node:events';
import { expect, onTestFinished, test, vi } from 'vitest';
import { CANNOT_START } from '../backend/exit-codes';
import { keepRunning } from './service';

test('a service that ends starts again: at once if it worked, else ever more patiently, and once a minute when it says that it cannot', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  vi.spyOn(console, 'error').mockReturnValue();
  let running = new EventEmitter();
  keepRunning(() => {
    running = new EventEmitter();
    return running;
  });
  const pauseAfter = (code: number | null) => {
    const [ended, time] = [running, Date.now()];
    ended.emit('exit', code);
    vi.runAllTimers();
    expect(running).not.toBe(ended);
    return Date.now() - time;
  };

  // None of these has sent a message, so the pause doubles each time, whatever the exit code.
  expect([1, null, 0].map(pauseAfter)).toEqual([1000, 2000, 4000]);
  // Without this message the next pause would be 8000.
  running.emit('message', 'started');
  expect([1, CANNOT_START, CANNOT_START].map(pauseAfter)).toEqual([1000, 60_000, 60_000]);
});
