export function after(ms: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, ms));
}

/** Lets the page draw and answer in the midst of long work. */
export async function breathe(): Promise<void> {
  await after(0);
}

/** Whoever writes on without a pause loses no more than this when the power fails. */
const MOST_UNSAVED_MS = 2000;

/** How long a save waits for a pause in the writing, of which the first letter that isn't saved yet was typed at a given time. */
export const untilSave = (pause: number, since: number): number =>
  Math.min(pause, since + MOST_UNSAVED_MS - Date.now());

/** Waits until what has changed on the page is in sight. Behind other windows that may be never. */
export async function drawn(): Promise<void> {
  await new Promise(requestAnimationFrame);
  await after(0);
}

/** Waits until the user can see the page: it may lie behind another tab. */
export function inSight(): Promise<void> {
  return new Promise((resolve) => {
    const look = () => {
      if (document.hidden) return;
      document.removeEventListener('visibilitychange', look);
      resolve();
    };
    document.addEventListener('visibilitychange', look);
    look();
  });
}

/** Waits for some work, and gives nothing when the time is up. The work itself goes on. */
export function waitAtMost<Result>(ms: number, work: Result): Promise<Awaited<Result> | undefined> {
  return Promise.race([work, new Promise<undefined>((resolve) => setTimeout(resolve, ms))]);
}

/**
 * Calls when another hour has begun by the clock: a page may stay in sight overnight. A timer for the hour itself would
 * be late by as long as the computer has slept.
 */
export function onNewHour(run: () => void): void {
  const present = () => new Date().setMinutes(0, 0, 0);
  let hour = present();
  setInterval(() => {
    if (present() === hour) return;
    hour = present();
    run();
  }, 60_000);
}

export interface Debounced<Args extends unknown[]> {
  (...args: Args): void;
  cancel(): void;
}

/**
 * Makes a function that runs at once, and then no more often than every so many milliseconds, with the arguments of the
 * last call: for what is drawn whole at every piece that arrives.
 */
export function throttled<Args extends unknown[]>(
  ms: number,
  run: (...args: Args) => unknown,
): Debounced<Args> {
  let next: Args | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  function runNext(): void {
    const args = next;
    next = undefined;
    timer = args && setTimeout(runNext, ms);
    if (args) run(...args);
  }
  function call(...args: Args): void {
    next = args;
    if (timer === undefined) runNext();
  }
  function cancel(): void {
    clearTimeout(timer);
    timer = undefined;
    next = undefined;
  }
  return Object.assign(call, { cancel });
}

/** Makes a function that runs once its calls have paused for so long, with the arguments of the last. */
export function debounced<Args extends unknown[]>(
  ms: number,
  run: (...args: Args) => unknown,
): Debounced<Args> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const cancel = () => clearTimeout(timer);
  function schedule(...args: Args): void {
    cancel();
    timer = setTimeout(() => run(...args), ms);
  }
  return Object.assign(schedule, { cancel });
}
