import { fork } from 'node:child_process';
import type { EventEmitter } from 'node:events';
import { BACKEND_PORT, SUPABASE_URL } from '../app/settings';
import { CANNOT_START } from '../backend/exit-codes';

/** Runs the service in a process of its own, which ends with this one. */
export function startService(): void {
  if (SUPABASE_URL === `http://127.0.0.1:${BACKEND_PORT}`)
    keepRunning(() => fork('tools/run.mjs', ['backend']));
}

const FIRST_PAUSE_MS = 1000;
const LONGEST_PAUSE_MS = 60_000;

/**
 * Starts the process again whenever it ends: soon where it had come to work, and after a pause that grows where it
 * hadn't. What kept it from starting, such as a program at its port, may go as well.
 */
export function keepRunning(start: () => EventEmitter, pause = FIRST_PAUSE_MS): void {
  let worked = false;
  const service = start();
  service.once('message', () => {
    worked = true;
  });
  service.once('exit', (code) => {
    const wait = code === CANNOT_START ? LONGEST_PAUSE_MS : worked ? FIRST_PAUSE_MS : pause;
    const restart = () => {
      console.error('The service for accounts had ended, and starts again.');
      keepRunning(start, Math.min(wait * 2, LONGEST_PAUSE_MS));
    };
    setTimeout(restart, wait).unref();
  });
}
