import { appendFileSync, existsSync, readFileSync, rmSync } from 'node:fs';
import { Worker } from 'node:worker_threads';

/** So long may a statement keep the processor busy. The largest that is allowed takes a fraction of it. */
const LIMIT_SECONDS = 5;
/** So long the service turns away whoever's statement has ended it. */
const PENALTY_MINUTES = 10;

/**
 * PostgreSQL has this process to itself until a statement ends, and nothing in the process can interrupt it: no timer
 * fires, so its own time limits don't either. So another thread watches. It ends the process where a user's statement
 * takes too long, and adds the user's id to a file. The application starts the service anew, and the database has all
 * that it had confirmed.
 */
export class Watchdog {
  /** 1 while a user's statement runs, and the number of the last one that began. */
  private readonly state = new Int32Array(new SharedArrayBuffer(8));
  private readonly user = new Uint8Array(new SharedArrayBuffer(128));
  /** Until when each user is turned away. */
  private readonly offenders = new Map<string, number>();

  constructor(private readonly file: string) {
    const lines = existsSync(file) ? readFileSync(file, 'utf8').split('\n') : [];
    for (const [id = '', endedAt] of lines.map((line) => line.split(' '))) {
      const until = Number(endedAt) + PENALTY_MINUTES * 60_000;
      if (until > Date.now()) this.offenders.set(id, until);
    }
    if (this.offenders.size === 0) rmSync(file, { force: true });
    const { state, user } = this;
    new Worker(WATCH, { eval: true, workerData: { state, user, file, limit: LIMIT_SECONDS * 1e6 } }).unref();
  }

  /** Whether a statement of this user has ended the service a short while ago. */
  isTurnedAway(userId: string): boolean {
    return Date.now() < (this.offenders.get(userId) ?? 0);
  }

  /** The database has broken down, as when it runs out of memory: whose statement was the last is turned away, too. */
  blame(): void {
    const id = Buffer.from(this.user).toString().replaceAll('\0', '');
    appendFileSync(this.file, `${id} ${Date.now()}\n`, { mode: 0o600 });
  }

  /** Runs a user's statement. */
  async watch<T>(userId: string, statement: () => Promise<T>): Promise<T> {
    this.user.fill(0);
    new TextEncoder().encodeInto(userId, this.user);
    Atomics.add(this.state, 1, 1);
    Atomics.store(this.state, 0, 1);
    try {
      return await statement();
    } finally {
      Atomics.store(this.state, 0, 0);
    }
  }
}

/**
 * The processor's time counts, and not the clock's alone: a machine may sleep, or be busy with other things. But other
 * threads of the process use it, too, to hash passwords. So a statement has taken no more of it than the clock shows.
 */
const WATCH = `
  const { workerData: { state, user, file, limit } } = require('node:worker_threads');
  const { appendFileSync } = require('node:fs');
  const busyFor = () => process.cpuUsage().user + process.cpuUsage().system;
  let watched = 0;
  let began = 0;
  let busyBefore = 0;
  setInterval(() => {
    const [isRunning, number] = state;
    const now = performance.now() * 1000;
    if (!isRunning || number !== watched) [watched, began, busyBefore] = [number, now, busyFor()];
    else if (Math.min(now - began, busyFor() - busyBefore) > limit) {
      const id = Buffer.from(user).toString().replaceAll('\\0', '');
      appendFileSync(file, id + ' ' + Date.now() + '\\n', { mode: 0o600 });
      process.kill(process.pid, 'SIGKILL');
    }
  }, 200);
`;
