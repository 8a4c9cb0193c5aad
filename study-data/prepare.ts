import { forget, isWritten, type Place, stateOf, write } from './output';
import type { Source, Step } from './step';

type Log = (line: string) => void;

/** Beside their sources, the files depend on the code that makes them, and on the forms it shares with the pages. */
const CODE = ['study-data', 'app/site/lib/bible', 'app/site/lib/map'];

/**
 * Runs those of the steps that are due, one by one, and says so. A step that fails is told of and doesn't stop the
 * others. Fulfils with the ones that failed.
 */
export async function prepare(steps: Step[], place: Place, log: Log): Promise<Step[]> {
  const failed: Step[] = [];
  for (const step of steps) {
    try {
      if (isDue(step, place)) await run(step, place, log);
    } catch (error) {
      log(`Could not prepare ${step.title}. ${messageOf(error)}`);
      failed.push(step);
    }
  }
  return failed;
}

/**
 * Removes what these steps made from other sources or with other code, for the time until they have run: an old
 * concordance would point at the wrong words of a new text. Tells whether any of them is due.
 */
export function clearOutdated(steps: Step[], place: Place): boolean {
  const due = steps.filter((step) => isDue(step, place));
  for (const step of due) forget(step.name, place);
  return due.length > 0;
}

/** Whether a step has not run yet, or with other code or another source. */
export function isDue(step: Step, place: Place): boolean {
  const folders = Object.values(step.sources).map((source) => source.find(place.site));
  // What was made stays good when its source has left the machine.
  const state = folders.every((folder) => folder !== undefined) ? stateOf([...folders, ...CODE]) : undefined;
  return !isWritten(step.name, place, state);
}

async function run(step: Step, place: Place, log: Log): Promise<void> {
  const folders: Record<string, string> = {};
  for (const [name, source] of Object.entries(step.sources)) folders[name] = await get(source, place, log);
  log(`Preparing ${step.title} …`);
  const state = stateOf([...Object.values(folders), ...CODE]);
  write(step.name, place, await step.make(folders), state);
}

async function get(source: Source, place: Place, log: Log): Promise<string> {
  const folder =
    source.find(place.site) ??
    (await source.fetch?.(log).catch((error) => {
      throw new Error(`${messageOf(error)} ${source.remedy}`);
    }));
  if (!folder) throw new Error(source.remedy);
  return folder;
}

function messageOf(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}
