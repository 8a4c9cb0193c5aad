import { fork } from 'node:child_process';
import { rmSync, writeFileSync } from 'node:fs';
import { laterFile } from '../app/host/preparation';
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
  const mark = laterFile(place.site);
  const unmark = () => rmSync(mark, { force: true });
  // A start that was cut off has left it.
  unmark();
  if (!clearOutdated(LATER_STEPS, place)) return;
  writeFileSync(mark, '');
  const child = fork('tools/run.mjs', ['later-study-data']);
  child.once('close', unmark);
  process.once('exit', () => {
    child.kill();
    unmark();
  });
}
