import { fork } from 'node:child_process';
import { clearOutdated, isDue, prepare } from '../study-data/prepare';
import type { Step } from '../study-data/step';
import { LATER_STEPS } from '../study-data/steps';

const place = { site: 'build/app/site', work: 'build/study-data' };

/** Brings the built site's study data up to date. Fulfils with the steps that failed; the console says why. */
export function prepareStudyData(steps: Step[]): Promise<Step[]> {
  return prepare(steps, place, console.log);
}

/** Whether nothing is left to do for these steps. */
export const areMade = (steps: Step[]) => !steps.some((step) => isDue(step, place));

/** Prepares what the window doesn't wait for, in a process of its own: this one serves the pages meanwhile. */
export function prepareTheRest(): void {
  if (!clearOutdated(LATER_STEPS, place)) return;
  const child = fork('tools/run.mjs', ['later-study-data']);
  process.once('exit', () => child.kill());
}
