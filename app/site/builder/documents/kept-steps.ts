import { editBetween } from '../../lib/live/text-edit';
import { leaveHere, takeLeft } from '../../lib/store/left-here';
import { listIn, recordIn } from '../../lib/store/storage';

// A writer looks something up in another tool, and comes back to the same window: then their last steps can still be taken back.

const KEY = 'bx_steps_v1';
/** So many letters are compared as the page goes. */
const MOST_LETTERS = 3_000_000;
const MOST_STEPS = 60;

interface Versions<Version> {
  before: Version;
  after: Version;
}

interface Steps<Step> {
  steps: Step[];
  /** How many of them are done, and not taken back. */
  done: number;
}

/** One version as a change of the one behind it: where that is, how much goes, and what comes. */
type Change = [at: number, removed: number, inserted: string];

function changeOf(text: string, next: string): Change {
  if (text === next) return [0, 0, ''];
  const { at, removed, inserted } = editBetween(text, next);
  return [at, removed, inserted];
}

/** Keeps the last steps of a document as its page goes. */
export function keepSteps<Step extends Versions<object>>(docId: string, { steps, done }: Steps<Step>): void {
  const last = steps.at(-1);
  if (!last) return;
  const latest = JSON.stringify(last.after);
  const count = Math.min(MOST_STEPS, Math.ceil(MOST_LETTERS / latest.length));
  let text = latest;
  const kept = steps.slice(-count).toReversed();
  const changes = kept.map(({ before, after, ...step }) => {
    const versions = [after, before].map((version) => {
      const next = JSON.stringify(version);
      const change = changeOf(text, next);
      text = next;
      return change;
    });
    return { step, versions };
  });
  leaveHere(KEY, { docId, latest, changes, done: done - (steps.length - kept.length) });
}

/** Takes the steps that this window has kept of a document. */
export function takeSteps<Step extends Versions<object>>(docId: string): Steps<Step> | undefined {
  const kept = takeLeft(KEY);
  if (kept?.docId !== docId) return undefined;
  let text = String(kept.latest);
  const steps = listIn(kept.changes).map((entry) => {
    const { step, versions } = recordIn(entry);
    const [after, before] = (versions as Change[]).map(([at, removed, inserted]) => {
      text = text.slice(0, at) + inserted + text.slice(at + removed);
      return JSON.parse(text) as object;
    });
    return { ...recordIn(step), before, after } as Step;
  });
  return { steps: steps.reverse(), done: Math.max(0, Number(kept.done)) };
}
